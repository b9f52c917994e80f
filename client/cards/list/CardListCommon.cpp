/*
 * Keeps which card and mode another screen has asked the card list for, and answers questions that
 * card screens share. The request lives in two variables of this file, so it outlasts a change of
 * scene until it is set anew, cleared or reset on starting over. The rest shows a card's details
 * and turns the button pushed there into a mode, or compares campaign periods with a given time.
 */
#include "client/cards/list/CardListCommon.h"

#include "client/common/cards/OwnCard.h"
#include "client/framework/StartingOver.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/util/Texts.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/CardGrowth.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Systems.h"

using Qm::WorkData::Work;

namespace CardListCommon {

namespace {

Mode selectCardMode{};
std::uint64_t selectUserCardId = 0;

// The way there may have ended at the title, as a new day has begun.
[[maybe_unused]] const bool JOINED = Qm::StartingOver::Join(Qm::StartingOver::HELD, [] { SetSelectCardMode(0, Mode::None); });

}    // namespace

void SetSelectCardMode(std::uint64_t userCardId, Mode mode) { selectUserCardId = userCardId, selectCardMode = mode; }
Mode GetSelectCardMode() { return selectCardMode; }
void ClearSelectCardMode() { selectCardMode = Mode::None; }
std::uint64_t SelectUserCardId() { return selectUserCardId; }
void SetSelectUserCardId(std::uint64_t userCardId) { selectUserCardId = userCardId; }

Answer<Mode> ShowCardToEdit(std::uint64_t userCardId) {
    using Popup = UserCardDetailInfoPopup;
    const auto dialogs = Qm::DialogManager::Instance();
    // The popup's callback writes its results here. Shared ownership keeps them alive for the
    // callback as well as for this routine, which reads them after the dialog.
    const auto mark = std::make_shared<Popup::FaviconChange>();
    const auto button = std::make_shared<Popup::ButtonId>();
    co_await dialogs->ShowUserCard(Qm::CardUtil::GetUserCard(userCardId),
                                   {dialogs, [=](Ref<Popup> popup) { *mark = popup->FaviconChangeStatus(), *button = popup->PushedButtonId(); }}, Popup::EditMode::Full);
    // Sent only if the mark has changed. The answer waits for the reply but doesn't depend on it:
    // a failed request still returns the mode that was picked.
    if (*mark != Popup::FaviconChange::None) {
        [[maybe_unused]] const auto reply = co_await Qm::Net::RequestInTurn(
            Qm::Net::Mode::Card::SetFavoriteCard{.UserCardId = userCardId, .IsFavorite = *mark == Popup::FaviconChange::FromOffToOn});
    }
    // Leaving the popup by other means than these three buttons gives None.
    co_return *button == Popup::ButtonId::Training ? Mode::Training : *button == Popup::ButtonId::SkillTraining ? Mode::SkillUp
            : *button == Popup::ButtonId::LimitBreak ? Mode::LimitBreak : Mode::None;
}

bool IsLimitBreakInheritable() { return Work::Systems().IsLimitBreakInheritable(); }

Campaigns GetProgressCampaignState(DateTime time) {
    const auto isAnyOn = [&](const auto& campaigns) {
        // A comparison of 0 means that the time lies within the period. One running campaign is
        // enough, and an empty list gives false.
        for (auto each : campaigns) if (Qm::Util::ComparePeriod(time, each.StartDt(), each.EndDt()) == 0) return true;
        return false;
    };
    const auto card = Work::Mode().Card();
    // The order has to match the fields of Campaigns: the limit break campaigns end up in fusion.
    return {isAnyOn(card.TrainingCampaigns()), isAnyOn(card.SkillUpCampaigns()), isAnyOn(card.LimitBreakCampaigns())};
}

Campaigns GetProgressCampaignState() { return GetProgressCampaignState(Qm::HxTime::GetNowJST()); }

bool IsProgressCampaign(DateTime time) {
    const auto [training, skillUp, fusion] = GetProgressCampaignState(time);
    return training || skillUp || fusion;
}

}    // namespace CardListCommon
