// What the cup's screens are made of: a body, and parts below it that each mind a piece of it. Lists of what shows when need no code: see
// Selectors.h.
//
//     class TopBodyRankTextObj : public Component, public ISubObj {
//         COMPONENT(TopBodyRankTextObj, Component)
//         void OnStateChanged() override;            // also before the screen appears
//     };
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/tm2/ClickBlock.h"

namespace tm2 {

struct ISubObj {
    virtual ~ISubObj() = default;
    virtual void OnStateChanged() {}               // the cup has gone on, or there is news
    virtual void OnSceneStart() {}                 // the screen has appeared
    virtual void OnSceneEnd() {}                   // it is about to go
};

class BaseObj : public Component, public Qm::PlainBody, public ClickBlock {
    COMPONENT(BaseObj, Component)

    using Action = Qm::SceneManager::Action;

protected:
    Answer<bool> Setup() override;

public:
    virtual void Refresh();                        // all that is shown
    void RequestScene(Action action, Qm::ScenePath scene = {});    // the first one counts: nothing else happens on this screen
    void OnAppearSceneEnd() override;
    void OnClickBackButton() override;
    bool IsBusy() const override { return IsBlocked(); }

    static BaseObj& Of(const Component& part) { return *part.Owner()->GetAbove<BaseObj>(); }
};

}    // namespace tm2
