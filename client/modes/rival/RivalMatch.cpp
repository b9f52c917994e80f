/*
 * Answers what the screens of the event ask about its dates, rivals, boxes and decks, and gives
 * the common match flow its row for this mode. The answers are read from the work data at each
 * call and aren't kept here. The row finds rival and stage through Current.matchId, so that has to
 * be set before its functions are called; 0 means that nobody is chosen.
 */
#include "client/modes/rival/RivalMatch.h"

#include "client/common/cards/OwnCard.h"
#include "client/deck/DeckRules.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/ModeRow.h"
#include "client/workdata/nodes/RivalMatch.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

using Qm::TextResources::GetText;
using Qm::WorkData::Work;

namespace RivalMatchDataManager {

EventCommon::Days GetEventDays() {
    const auto event = Work::Mode().RivalMatch();
    return {event.EventStartDt(), event.EventMatchEndDt(), event.EventEndDt(), event.EventRewardEndDt()};
}

bool checkExistRival() { return Work::Mode().RivalMatch().Enemys().Exists(); }

const char* SceneOfWaitingRival() {
    // An id alone isn't enough: the rival must also be among the stored ones, or the way leads to
    // the top screen.
    return Work::Mode().RivalMatch().Enemys()[EncountRivalId].Exists() ? Qm::SceneNames::kRivalMatchEncountRival : Qm::SceneNames::kRivalMatchTop;
}

Answer<bool> IsOnOrLeave() { return EventCommon::IsOnOrLeave(GetEventState(), "TXT_RIVALM__00033", "TXT_RIVALM__00034"); }

std::string GetTreasureBoxName(CSDEF::REWARD::BOX box) {
    constexpr const char* NAMES[] = {"TXT_RIVALM__00024", "TXT_RIVALM__00025", "TXT_RIVALM__00026", "TXT_RIVALM__00027"};
    // Boxes count from 1, so box 1 takes the first name and box 4 the last. Box 0 wraps round to a
    // huge number and, like box 5, gets the common text with an empty name.
    const auto kind = std::size_t(box) - 1;
    return Format(GetText("TXT_RIVALM__00023"), kind < std::size(NAMES) ? GetText(NAMES[kind]) : "");
}

int getSpCardNum(std::uint32_t deckId) {
    const auto cards = Work::User().Decks()[deckId].GetPosUserCardIds();
    // An empty place in the deck has id 0 and is passed over before its card is looked up.
    return int(std::ranges::count_if(cards, [=](auto id) { return id && FormationDataManager::checkSpCard(Qm::CardUtil::GetUserCard(id), deckId); }));
}

}    // namespace RivalMatchDataManager

// ---- Its match -----------------------------------------------------------------------------------------------------

namespace MatchDataManager {

namespace {

constexpr std::uint32_t UNPAYABLE = 9999;          // nobody is chosen to be played

auto rival() { return Work::Mode().RivalMatch().Enemys()[Current.matchId]; }
auto stage() { return MasterData::RivalMatchStage[rival().StageId()]; }

void setInfo(StartInfo& info) {
    info.isHome = true;
    // Without a rival there is no stage to ask for its price.
    info.SetCost(CostType::GP, Current.matchId ? stage().ConsumeGp() : UNPAYABLE);
}

std::vector<std::uint32_t> challenges() {
    std::vector<std::uint32_t> ids;
    for (const auto challenge : rival().Challenges()) ids.push_back(challenge.ChallengeId());
    return ids;
}

}    // namespace

// What depends on the rival or the deck is a function here, not a value, because the row is
// constant while both change from match to match. Without a rival the other team is an empty one.
const ModeRow RIVAL_ROW{{
    .type = RIVAL_MATCH, .setInfo = setInfo, .decks = CSDEF::DECK::CAT::EVENT,
    .ownTeam = [] { return TeamOfDeck({.deckId = Work::Mode().RivalMatch().DeckId(), .hasBadge = true, .isAsStored = true}); },
    .rival = [] { return Current.matchId ? TeamOfNpc(stage().NpcId()) : TeamInfo(); }, .rivalDeck = DATA_TYPE::DECK_NPC, .challenges = challenges,
    .challenge = [](std::uint32_t id) { return ChallengeIn(MasterData::RivalMatchChallenge, id, &Qm::MasterRivalMatchChallenge::ChallengeCat); }, .checksKits = true,
    .start = [](std::uint32_t deck, Side side) {
        return Request(Send::RivalMatch::StartMatch{.EnemyId = Current.matchId, .DeckId = deck, .UniformSide = side});
    },
    .result = "RivalMatch", .hasEpReward = true, .epRewardGroup = [] { return std::uint32_t(stage().EpRewardGroupId()); },
    .beforeFormation = kRivalMatchTop, .afterRetired = kRivalMatchTop, .afterGetExp = {kRivalMatchResult}, .afterNoEpReward = {kRivalMatchTop, Follow}}};

}    // namespace MatchDataManager
