// Bars that show how many excitement points were earned: our own on the way to rewards, or both teams against each other.
#pragma once

#include "client/match/hud/PanelParts.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/workdata/enums/Reward.h"
#include "engine/asset/Blueprint.h"
#include "engine/render/Sprite.h"

namespace engine { class Canvas; }
namespace match::data { struct MatchExcitementPointNormaData; }

namespace match::panel {

class MatchPanelExcitementPointBarComponentBase : public Component {
    COMPONENT(MatchPanelExcitementPointBarComponentBase, Component)
};

// A number at rest, and the same while it counts.
struct PointTexts {
    Ref<Text> Resting, Changing;
    RECORD(Resting, Changing)

    void Rest(int points) const;
    void Count(int points) const;
    bool IsCounting() const;
};

// How many points lead to a reward, and its box.
class MatchPanelExcitementPointNormaComponent : public Component {
    COMPONENT(MatchPanelExcitementPointNormaComponent, Component)

    Ref<Text> NormaPoint;
    Ref<Image> BoxImage;
    std::vector<std::shared_ptr<Sprite>> BoxImages;    // by kind

public:
    void SetNormaPoint(const data::MatchExcitementPointNormaData& norma);
    void SetNormaPointVisible(bool visible);
    void Achieve(bool isHeard);
};

class MatchPanelExcitementPointGageComponent : public MatchPanelExcitementPointBarComponentBase {
    COMPONENT(MatchPanelExcitementPointGageComponent, MatchPanelExcitementPointBarComponentBase)

    std::shared_ptr<Blueprint> Norma;
    Ref<Object> UpperGage, NormaGage;                  // what fills up, and where the boxes stand
    PointTexts Points;
    Ref<Text> MaxPointText;
    float DeltaPointSpeed = 3;                         // seconds from empty to full
    float MinChangingPointDisplayTime = 1;

    void OnStart() override;
    void OnUpdate() override;
    void draw(int shown);

    struct NormaItem { int point; Ref<MatchPanelExcitementPointNormaComponent> box; };
    std::vector<NormaItem> _normas;                    // not reached yet, the nearest first
    int _most = 0, _earned = 0, _shown = -1;
    Vec2 _fullSize;
    double _changingUntil = 0;
};

class MatchPanelExcitementPointVSComponent : public MatchPanelExcitementPointBarComponentBase {
    COMPONENT(MatchPanelExcitementPointVSComponent, MatchPanelExcitementPointBarComponentBase)

public:
    struct Side {
        Ref<Object> Gage, EffectGage, PercentScaler;   // the last two may be missing
        PointTexts Points;
        Ref<Text> PercentText;
        RECORD(Gage, EffectGage, PercentScaler, Points, PercentText)
    };

private:
    Ref<Object> GageArea, CenterMark;
    std::vector<Side> Sides;                           // ours, theirs
    int DeltaPoint = 800;                              // that numbers count in a second
    float AchillesTarget = 0.02f;                      // what is left of the way after a second; 0: there is no way
    float MinPercentDelta = 4;                         // a second, at least
    float MinPercentScale = 0.91f, MinPercentScalePercent = 40, MaxPercentScale = 1.27f, MaxPercentScalePercent = 80;
    float MinPercent = 0, MaxPercent = 100;            // shown for nothing and for all
    std::vector<Ref<Text>> GagePercentTexts;           // below the bar
    float MinChangingPointDisplayTime = 1;

    void OnStart() override;
    void OnEnabled() override;
    void OnUpdate() override;
    void count(std::size_t index);
    void move(float goal);
    void draw(std::size_t index, float share, int percent);

    struct Points { int total = 0; float shown = 0; double changingUntil = 0; };
    std::array<Points, 2> _points;
    float _share = 0.5f;                               // ours
    bool _showsLead = false;
};

// Where a bar stands in the half-time display: it comes over as long as this is there, and lies on the canvas that this is on.
class MatchPanelExcitementPointHalfTimeAnchorComponent : public Component {
    COMPONENT(MatchPanelExcitementPointHalfTimeAnchorComponent, Component)

    void OnStart() override;
    void OnDestroyed() override;

    Ref<Object> _bar;
    Ref<Canvas> _front;
    Vec3 _before;
};

}    // namespace match::panel
