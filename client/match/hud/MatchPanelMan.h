// The display during a match: up to three canvases with 25 layers, and the panels that are updated on them. It lives from
// the first Init to the last Quit; without it nothing here does anything.
#pragma once

#include "client/match/hud/MatchPanel.h"
#include "client/match/hud/ValueBinder.h"

namespace engine {
class Blueprint;
class Image;
}

namespace match::panel {

ENUM(PanelLayer, Filter, ExcitementPointPlayerLabel, PlayerLabel, HUD, ExcitementPointPanel, Challenge, ChallengeClearAnimation, MatchUpPanel,
     Radar, ExcitementPointCardLabel, OverlayedHUD, Panel, Fade, Stamp, OptionMenu, StampSender, PanCtrl, CutIn, Score, SpeedCtrl,
     ExcitementPointPanelAnchor, ChallengeDialog, PenaltyShootoutScore, SwitchCamera, LiveIcon)
constexpr std::size_t LAYER_COUNT = 25;

struct MatchPanelManConfig : Asset {
    std::shared_ptr<Blueprint> Canvas, FrontCanvas, OverlapCanvas;    // the first one is a must; an image "WIPE" is the fade's
    RECORD(Canvas, FrontCanvas, OverlapCanvas)
};

struct MatchPanelCutInConfig : MatchPanelConfig {
    std::shared_ptr<Blueprint> Panel;
    float BeforeTime = 0, EndTime = 0;                 // seconds until the match may go on, and until it's gone
    RECORD_ON(MatchPanelConfig, Panel, BeforeTime, EndTime)
};

class MatchPanelMan {
public:
    static void Init();
    static void Quit();
    static bool IsThere() { return instance != nullptr; }
    static void Setup(const MatchPanelManConfig& config);
    static void UpdateDelta(float deltaTime);

    static ValueBinder& Binder() { return instance->_binder; }

    static void AddPanel(PanelLayer layer, IPanel* panel);
    static void DelPanel(PanelLayer layer, const IPanel* panel);
    static void DelPanel(const IPanel* panel);         // from all layers
    static void AddUI(PanelLayer layer, Ref<Object> object);
    static Ref<Object> AddToPlayer(const Blueprint& blueprint, Ref<Object> player);    // on the pitch, where the match's camera sees it
    static void AddInfo(PanelLayer layer, Ref<Object> object);    // shown when those before it have removed themselves
    static Ref<Object> Layer(PanelLayer layer);
    static void SetVisible(PanelLayer layer, bool visible);
    static void UpdateUILayout();

    // The screen turns black and back again, from however dark it is.
    static void FadeOut(float time) { fade(1, time); }
    static void FadeIn(float time) { fade(0, time); }
    static bool IsFadeOut();
    static bool IsFadeIn();
    static bool IsFadeOutFinished();

    static void ShowCutIn(const std::string& id);      // in place of the one that is there
    static bool IsCutInTransitionTime();               // the match may go on below it

    // The back key, for each visible layer in turn. Who takes it says true.
    using BackHandler = std::function<bool()>;
    [[nodiscard]] static std::shared_ptr<const void> ListenToBack(PanelLayer layer, BackHandler handler);    // until let go of
    static bool InvokeOnBack();

    static inline bool IsTapped = false;               // the display was tapped in this frame, and no scene has ended by it

    // Points and sizes in units of the display, with 0 0 in its middle.
    static Vec3 WorldToUIScreenPoint(Vec3 world);      // of the match; z is how far it is from its camera
    static Vec3 ScreenPointToUIScreenPoint(Vec3 pixels);
    static Vec2 ScreenSizeToUIScreenSize(Vec2 pixels);

private:
    ~MatchPanelMan();

    static void fade(float goal, float time);
    void stepFade(float deltaTime);
    void fitCanvases();
    void createLayers(Ref<Object> canvas, std::initializer_list<PanelLayer> layers);

    static inline MatchPanelMan* instance = nullptr;
    static inline int users = 0;

    struct Slot {
        std::vector<IPanel*> panels;
        Ref<Object> object;
        std::vector<std::weak_ptr<const BackHandler>> onBack;
    };
    ValueBinder _binder;
    std::array<Slot, LAYER_COUNT> _layers;
    Ref<Object> _canvas, _frontCanvas, _overlapCanvas;
    Ref<Image> _wipe;
    float _fadeGoal = 1, _fadeTime = 0, _fadeDeltaTime = 0, _fadeRate = 1;
    bool _isFading = false, _isExpanded = false;
    std::unique_ptr<IPanel> _cutIn;
    float _cutInDeltaTime = 0, _cutInBeforeTime = 0, _cutInEndTime = 0;
    std::vector<Ref<Object>> _infos;
};

}    // namespace match::panel
