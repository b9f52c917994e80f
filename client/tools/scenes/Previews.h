// The game's own screens and films outside of their modes, as far as they can be seen without one.
#pragma once

#include "client/assets/Assets.h"
#include "client/tools/Views.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Tm2.h"
#include "engine/ui/CanvasGroup.h"

namespace tools {

// A copy of what that bundle offers, in place of what stood there. It isn't seen before it is ready.
template <class T>
Answer<Ref<T>> Mount(Ref<Object> place, std::string bundle, std::string asset, std::function<Routine(Ref<T>)> setUp) {
    for (const auto before : place->Children()) DestroyNow(before);
    const auto blueprint = co_await Qm::Assets::LoadBlueprint(std::move(bundle), std::move(asset));
    if (!blueprint || !place) co_return Ref<T>();
    const auto object = Spawn(*blueprint, place);
    GetOrAdd<CanvasGroup>(object)->SetAlpha(0);
    const auto body = object->template Get<T>();
    if (body) co_await setUp(body);
    if (object) object->template Get<CanvasGroup>()->SetAlpha(1);
    co_return body;
}

// The same with the body of a screen, which then goes on as if the player had come to it. False if it has nothing to show.
Answer<bool> MountScreen(Ref<Object> place, std::string bundle, std::string body);

}    // namespace tools

namespace selbrin {

// A page on which something is mounted while it's seen: all that stands below it.
class PreviewPage : public tools::ViewBase {
    COMPONENT(PreviewPage, ViewBase)

    void OnDisabled() override;
    virtual Routine show() { co_return; }

protected:
    virtual void end() {}

public:
    void OnChange() override { Start(show()); }
};

class SelbrinMatchResult3BaseObj : public PreviewPage {
    COMPONENT(SelbrinMatchResult3BaseObj, PreviewPage)

    Routine show() override;
    void end() override;

public:
    static inline CSDEF::MATCH::RESULT Result{};
};

class SelbrinMatchStartBaseObj : public PreviewPage {
    COMPONENT(SelbrinMatchStartBaseObj, PreviewPage)

    Routine show() override;
    void end() override;

public:
    static inline CSDEF::MATCH::TYPE MatchType{};
    static inline CSDEF::TM2::MATCH_POWER_GAP TMPowerGap{};
};

}    // namespace selbrin
