// Screens and dialogs of the cup do one thing at a time, and none while a second finger is on the screen. All buttons of one share its block:
//
//     void TopFooterMenuButtonObj::OnClick() {
//         if (ClickBlock::Of(*this).Accept()) Start(showMenu());     // it holds Take() meanwhile
//     }
#pragma once

#include "client/Client.h"
#include "client/sound/Sound.h"

namespace tm2 {

struct ClickBlock {
    virtual ~ClickBlock() = default;

    bool Accept(const char* sound = Qm::SoundManager::SE_OK) const;    // sounds like it, or like a refusal
    [[nodiscard]] Counted::Hold Take() { return _clicks.Take(); }
    bool IsBlocked() const { return !_clicks.IsFree(); }

    static ClickBlock& Of(const Component& button);    // of the nearest screen or dialog around it

private:
    Counted _clicks;
};

}    // namespace tm2
