// How other screens send the player to the card list: to choose one card for them, or to let a card of theirs grow.
//
//     CardListCommon::SetSelectCardMode(_userCardId, CardListCommon::Mode::ExtSelect);
//     SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kCardListTop);
//     ... = CardListCommon::SelectUserCardId();      // when the screen is back
#pragma once

#include "client/Client.h"
#include "engine/text/DateTime.h"

namespace CardListCommon {

enum class Mode { None, ExtSelect, Training, SkillUp, LimitBreak };

void SetSelectCardMode(std::uint64_t userCardId, Mode mode);
Mode GetSelectCardMode();
inline bool IsSelectCardMode() { return GetSelectCardMode() != Mode::None; }
void ClearSelectCardMode();                        // the card stays
std::uint64_t SelectUserCardId();
void SetSelectUserCardId(std::uint64_t userCardId);

// All about a card of the player, who may mark it there, which is sent, or choose how it is to grow: that is the answer.
Answer<Mode> ShowCardToEdit(std::uint64_t userCardId);

bool IsLimitBreakInheritable();                    // limit breaks of the material are passed on

// Whether growing is cheaper or better now.
struct Campaigns {
    bool training = false, skillUp = false, fusion = false;
};
Campaigns GetProgressCampaignState(DateTime time);
Campaigns GetProgressCampaignState();
bool IsProgressCampaign(DateTime time);

}    // namespace CardListCommon
