/*
 * Answers what the formation screen asks about the team it shows, out of three shared variables:
 * match type, side and whether the team is the player's own. SetInfo has to set them before the
 * queries, which read them anew at each call. For the player's own team the answers come from his
 * decks in the work data. For somebody else's they come from the deck that FindOtherDeck yields
 * or, if there is none, from the match's start info.
 */
#include "client/match/MatchFormationManager.h"

#include "client/common/cards/UserDeck.h"
#include "client/deck/OtherDecks.h"
#include "client/match/setup/ResultInfo.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/RivalMatch.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Tm2.h"
#include "client/workdata/nodes/User.h"

namespace MatchFormationManager {

using CSDEF::DECK::CAT;
using CSDEF::DECK::ID;
using Qm::WorkData::Work;

namespace {

constexpr std::uint32_t FIRST = std::uint32_t(ID::NORMAL_1), TOURNAMENT = std::uint32_t(ID::EVENT_PRAVEL);

bool hasDeck(std::uint32_t deckId, CAT category) {
    for (auto deck : Work::User().Decks()) if (deck.DeckId() == deckId && deck.DeckCat() == category) return true;
    return false;
}

}    // namespace

void Init() { SetInfo({}, {}, false); }

void SetInfo(CSDEF::MATCH::TYPE type, CSDEF::TEAM::SIDE shown, bool isOwn) {
    matchType = type;
    side = shown;
    canEdit = isOwn;
}

bool IsEventMatch() { return MatchDataManager::ModeOf(matchType).decks == CAT::EVENT; }
bool IsPravelMatch() { return MatchDataManager::ModeOf(matchType).decks == CAT::EVENT_P; }

// Outside of a match the deck's category decides. In a match only the one deck that the rival
// match names counts, so another deck of the same category gives false.
bool IsEventDeck(std::uint32_t deckId) {
    if (!IsMatch()) return hasDeck(deckId, CAT::EVENT);
    const auto rival = Work::Mode().RivalMatch();
    return IsEventMatch() && rival.Exists() && rival.DeckId() == deckId;
}

bool IsPravelDeck(std::uint32_t deckId) { return IsPravelMatch() && hasDeck(deckId, CAT::EVENT_P); }

// There is an id in each case: the tournament's is fixed, and without a rival match the first
// normal deck stands in.
std::uint32_t GetEventDeckId() {
    if (IsPravelMatch()) return TOURNAMENT;
    return IsEventMatch() && Work::Mode().RivalMatch().Exists() ? Work::Mode().RivalMatch().DeckId() : FIRST;
}

std::uint32_t GetFirstEventDeckId() {
    const std::uint32_t current = Work::User().CurrentDeckId();
    if (IsPravelMatch() && Work::Mode().Tm2().Exists()) {
        // 0 means that none was found yet, so the first deck of the category is taken whatever its
        // id. Ids 12, 10 and 11 give 12, then 10, and 10 stays.
        std::uint32_t lowest = 0;
        for (auto deck : Work::User().Decks())
            if (deck.DeckCat() == CAT::EVENT_P && (!lowest || deck.DeckId() < lowest)) lowest = deck.DeckId();
        return lowest ? lowest : current;
    }
    return IsEventMatch() && Work::Mode().RivalMatch().Exists() ? Work::Mode().RivalMatch().DeckId() : current;
}

// For a team that isn't the player's own this is FIRST, whatever is shown. That's why ownDeck,
// which builds on it, is used only after a check of canEdit.
std::uint32_t GetNowSelectedDeckId() { return canEdit ? Qm::UserDeck::GetMatchDefaultDeckId(matchType) : FIRST; }
void SetDeckId(std::uint32_t deckId) { Qm::UserDeck::SaveMatchDefaultDeckId(matchType, deckId); }

namespace {

// The comparison serves as the index: AWAY gives 1, any other side 0.
const MatchDataManager::TeamInfo& shownTeam() { return MatchDataManager::startInfo.teamInfo[side == CSDEF::TEAM::SIDE::AWAY]; }
Qm::WorkData::Common::DeckWork ownDeck() { return Work::User().Decks()[GetNowSelectedDeckId()]; }
std::optional<OtherDeck> otherDeck() { return FindOtherDeck(GetLocalCardDataInfo().dataType); }

}    // namespace

LocalCardDataInfo GetLocalCardDataInfo() {
    if (canEdit || !IsMatch()) return {LocalCardData::DATA_TYPE::DECK_USER};
    return {MatchDataManager::ModeOf(matchType).rivalDeck(), shownTeam().deckId};
}

Qm::WorkData::Common::CardWork GetCardWork(std::uint64_t key) {
    if (canEdit || !IsMatch()) return Work::User().Cards()[key];
    // Looked up with find, so that an unknown key yields an empty CardWork.
    const auto found = LocalCardData::Cards().find(key);
    return found == LocalCardData::Cards().end() ? Qm::WorkData::Common::CardWork() : found->second.UserCardData();
}

std::uint32_t GetNowSelectedClubId() {
    if (canEdit) return ExDeckWork::GetClubId(ownDeck(), Work::User());
    if (const auto other = otherDeck()) return other->deck.ClubId;
    // Without another deck the mode chooses which number of the start info stands for the club.
    return MatchDataManager::ModeOf(matchType).playsForClub ? shownTeam().clubId : shownTeam().emblemId;
}

std::uint32_t GetNowSelectedFormationId() {
    if (canEdit) return ExDeckWork::GetFormationId(ownDeck());
    const auto other = otherDeck();
    return other ? other->deck.FormationId : shownTeam().formationId;
}

std::optional<std::vector<std::uint32_t>> GetTFormationMasteryLevels() {
    if (canEdit) return ExDeckWork::GetTFormationMasteryLevels(ownDeck());
    const auto other = otherDeck();
    return other ? other->masteryLevels : shownTeam().masteryLevels;
}

std::string GetSceneNameBack() { return MatchDataManager::GetBackSceneFromFormation(matchType); }

int CountDecks(CAT category) {
    int count = 0;
    for (auto deck : Work::User().Decks()) count += deck.DeckCat() == category;
    return count;
}

int GetEnableDecksCount() { return canEdit ? CountDecks(CAT::NORMAL) : 1; }

}    // namespace MatchFormationManager
