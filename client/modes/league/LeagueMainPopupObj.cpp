/*
 * Fills and opens the windows that lie over the screens of a league: the rewards by rank, and the
 * cards of the deck that a special league doesn't admit. LeagueMainPopupObj goes by
 * LeagueDataManager::LeagueType, so the kind has to be chosen before it is asked. The second
 * special league has its own window of rewards, while the other kinds share one that gets its
 * pages built anew whenever it is opened. From the window of cards the player can go straight to
 * the formation.
 */
#include "client/modes/league/LeagueMainPopupObj.h"

#include "client/cards/views/CardView.h"
#include "client/common/events/EventRewards.h"
#include "client/common/events/ScrollFit.h"
#include "client/deck/DeckCards.h"
#include "client/deck/FormationDataManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/modes/league/League.h"
#include "client/modes/league/LeagueSpecialRewardObj.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpLeague.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(LeagueMainPlayerCardInfo, _objCardView, _imgFrame, _txtTotalEtc)
STORED(LeagueTargetPlayerPopup, _list, _card)
HANDLERS(LeagueTargetPlayerPopup, OnClickGoFormation)
STORED(LeagueMainPopupObj, _rewards, _specialRewards, _targetPlayer)

using namespace Qm;
using TextResources::GetText;
using WorkData::Work;

// ---- Cards that may not play ---------------------------------------------------------------------------------------

void LeagueMainPlayerCardInfo::setCardInfo(std::uint32_t cardId, bool bKira) {
    const auto card = MasterData::Card[cardId];
    _objCardView->SetMasterCard(cardId, bKira);
    _imgFrame->SetColor(FormationDataManager::GetRoleColor(card.PosCatId()));
    _txtTotalEtc->SetText(card.CardNickName());
}

// Takes the ids of the player's own cards, not of the master: each one is looked up in the user's
// work data, which gives the master id and the kira state for the tile. An empty list still opens
// the window, without tiles.
void LeagueTargetPlayerPopup::Show(const std::vector<std::uint64_t>& userCardIds) {
    // A second tap while the window is open must not rebuild the list under the player's eyes.
    if (IsOpened()) return;
    for (auto old : _list->Content()->Children()) Destroy(old);
    for (const auto id : userCardIds) {
        const auto card = Work::User().Cards()[id];
        // The stored card serves as the pattern for all tiles. A copy takes over its active state,
        // hence the SetActive below.
        const auto tile = Spawn(*_card->Owner(), _list->Content());
        tile->SetActive(true);
        tile->Get<LeagueMainPlayerCardInfo>()->setCardInfo(card.CardId(), card.IsKira());
    }
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    open({});
    Start(ScrollFit::checkScrollSize(_list));
}

void LeagueTargetPlayerPopup::OnClickGoFormation() {
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // Set before the scene is requested, and outside of this window, which goes away with its
    // scene.
    FormationDataManager::IsShowL2First = true;
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kFormationMain);
}

// ---- Rewards -------------------------------------------------------------------------------------------------------

namespace {

// By rank. Those of the normal league are others in each division.
std::vector<EventRewardPopup::Page> pages() {
    using EventCommon::RankRewards;
    const LeagueDataManager::LeagueDataWork shown;
    const auto league = Work::Mode().League();
    const bool isNormal = LeagueDataManager::LeagueType == LeagueType::League;
    RankRewards asked{.singleText = "TXT_LB__00001", .rangeText = "TXT_LB__RANK_RANGE", .lastText = "TXT_LB__RANK_LAST"};
    // Only divisions of the normal league narrow the group. For the open league and the special
    // ones the division keeps its default.
    if (isNormal && shown.LeagueCat != CSDEF::LEAGUE::CAT::OPEN) asked.division = std::uint32_t(shown.Div);
    // A group of 0 means that there is no such list, and the loop below skips it. So a special
    // league gets one page at most, and the normal league up to three.
    const struct { std::uint32_t group; const char *tab, *note; } LISTS[] = {
        {isNormal ? league.UserRankRewardGroupId() : Work::Mode().SpLeague().UserRankRewardGroupId(), "TXT_LB__TAB_RANK", isNormal ? "" : "TXT_LL__00043"},
        {isNormal ? league.ScorerRankRewardGroupId() : 0, "TXT_LB__TAB_SCORER", ""},
        {isNormal ? league.AssistRankRewardGroupId() : 0, "TXT_LB__TAB_ASSIST", ""}};
    std::vector<EventRewardPopup::Page> pages;
    for (auto& [group, tab, note] : LISTS) {
        if (!group) continue;
        asked.group = group;
        pages.push_back({.tab = GetText(tab), .rows = RowsFor(asked), .note = GetText(note)});
    }
    return pages;
}

}    // namespace

// Those of a season that is over are known only as long as no other one has begun.
bool LeagueMainPopupObj::HasRewards() const {
    if (LeagueDataManager::LeagueType != LeagueType::League) return LeagueDataManager::SpLeagueWork().IsRewardExists;
    const LeagueDataManager::LeagueDataWork shown;
    // The group comes from the season in the work data, so it fits only if that is the season
    // shown. With season 12 shown and 13 in the work data the answer is false.
    return Work::Mode().League().UserRankRewardGroupId() && shown.LeagueNo == Work::Mode().League().LeagueNo();
}

void LeagueMainPopupObj::ShowReward() {
    if (LeagueDataManager::LeagueType == LeagueType::SpLeague2) return void(Start(_specialRewards->Show()));
    if (_rewards->IsOpened()) return;
    // The pages are set before the window is shown, and the check above keeps them from being
    // exchanged while it is open.
    _rewards->Setup(pages());
    Start(_rewards->Show());
}

void LeagueMainPopupObj::ShowTargetPlayer() { _targetPlayer->Show(menu::league::UnadaptedCards(LeagueDataManager::LeagueType)); }
