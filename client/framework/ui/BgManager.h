// The one background behind every screen: a built-in one, a picture that a screen has loaded, or an object it has made. A
// new one can fade in over the old one.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

#include <map>

namespace engine {
class CanvasGroup;
class Image;
class Sprite;
class Vanim;
}    // namespace engine

namespace Qm {

class BgManager : public SingletonBehaviour<BgManager> {
    COMPONENT(BgManager, Component)

public:
    enum class BUNDLE_BG_ID { EmptyWhite = 0, EmptyBlack = 1, Basic = 2, Basic2 = 3, MatchBefore = 4, Fest = 5 };

    using Id = BUNDLE_BG_ID;

    // One that is shown already stays. The effect layer follows in any case.
    void SetBg(BUNDLE_BG_ID id, bool fade = false, bool effect = true);
    void SetBg(std::shared_ptr<Sprite> sprite, bool fade, bool effect, BUNDLE_BG_ID effectId);
    void SetBg(Ref<Object> object, bool fade, bool effect, BUNDLE_BG_ID effectId);    // owns the object from here on
    Routine ShowPicture(std::string bundle, std::string asset, bool effect = false);    // fades in; the basic one if the bundle has none
    void SetColor(Color color);
    void ResetEffect();                              // makes the effect layers anew, at each start of the client

    bool IsFading() const { return bool(_fade); }
    bool isSameBgDisplayed(BUNDLE_BG_ID id) const { return _bgType == Type::Bundle && _activeBundleBgId == id; }

private:
    enum class Type { Bundle = 0, Sprite = 1, Other = 2 };

    Ref<Object> _BgBase, _BgWork, _BgEffect, _BgEffectFest;    // the work layer holds the old one while it fades out
    Ref<CanvasGroup> _BgEffectCvg;
    std::vector<Ref<Vanim>> _effects;
    double _touched = 0, _pace = 1;                  // when somebody last did something; how fast the effects move
    int _BgEffectCounter = 0;                        // frames until the common effect may be seen
    Type _bgType = Type::Bundle;
    BUNDLE_BG_ID _activeBundleBgId = BUNDLE_BG_ID::EmptyBlack;
    Running _fade;

    void OnCreated() override;
    void OnStart() override;
    void OnLateUpdate() override;

    Ref<Object> effectOf(BUNDLE_BG_ID id) const;
    void restEffects();
    void setEffect(BUNDLE_BG_ID id, bool on);
    void replace(Type type, std::shared_ptr<Sprite> sprite, Color color, Ref<Object> object, bool fade);
    void moveBaseToWork();
    void clearWork();
    Routine fadeProc();
};

}    // namespace Qm
