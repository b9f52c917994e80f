/*
 * Keeps one map of the cards in use and works out their parameters for a deck and a place in it.
 * getLocalCardData empties the map and fills it from one source; Cards and CardOf then read it, so
 * references to single cards end with the next fill. The player's own cards have no team and find
 * their places in the work data, while cards of others share a Team with its formation and places.
 * Values start from a deck's corrections if the card has them there, otherwise from experience and
 * limit breaks, and are then fitted to the role.
 */
#include "client/deck/LocalCardData.h"

#include "client/common/cards/CardLevel.h"
#include "client/common/cards/CardParams.h"
#include "client/common/cards/CardSkill.h"
#include "client/deck/OtherDecks.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Formation.h"
#include "client/master/tables/Match.h"
#include "client/match/setup/StartInfo.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/StartMatch.h"
#include "client/workdata/nodes/User.h"

#include <numeric>

namespace LocalCardData {

using Constants::Card::CATEGORY;
using Qm::MasterData;
using Qm::WorkData::Work;
using Qm::WorkData::Common::DeckWork;

namespace {

constexpr std::size_t STARTERS = 11;

LocalCards cards;

// Kinds count from 1 and slots from 0, so kind 1 goes to slot 0. Kinds that are not among the
// params stay 0.
ParamData arrayOf(const Qm::CardUtil::Params& params) {
    ParamData values{};
    for (auto& [kind, value] : params) values[std::size_t(kind) - 1] = value;
    return values;
}

CATEGORY categoryAt(std::size_t place) { return place < STARTERS ? CATEGORY::MAIN : CATEGORY::SUB; }

// A key that is there already gets the new card in place of the old one.
void add(std::uint64_t key, const CardWork& work, const std::shared_ptr<const Team>& team, CATEGORY category) {
    cards.insert_or_assign(key, LocalCard(key, work, team, category));
}

void addOwnCards() {
    std::map<std::uint64_t, CATEGORY> best;        // a place among the eleven of one deck counts more than a bench elsewhere
    // All decks are gone through before any card is added, because a later deck may raise a card
    // from the bench to MAIN. Once MAIN, it stays so.
    for (auto deck : Work::User().Decks()) {
        const auto ids = deck.GetPosUserCardIds();
        for (std::size_t place = 0; place < ids.size(); ++place)
            if (auto& category = best[ids[place]]; category != CATEGORY::MAIN) category = categoryAt(place);
    }
    for (auto card : Work::User().Cards()) {
        const auto found = best.find(card.UserCardId());
        // A card that no deck uses is RESERVE, which IsDisposable relies on.
        add(card.UserCardId(), card, nullptr, found == best.end() ? CATEGORY::RESERVE : found->second);
    }
}

// Cards that are numbered by their places.
void addTeam(std::uint32_t formationId, const std::vector<CardWork>& works) {
    // The places double as the card ids of this team: the first card has key 1, and
    // PosParamDataInDeck finds it at index 0. One Team is shared by all its cards.
    auto team = std::make_shared<Team>(Team{formationId, PlacesOf(works.size())});
    for (std::size_t place = 0; place < works.size(); ++place) add(place + 1, works[place], team, categoryAt(place));
}

void addTeam(const Qm::WorkData::Result::StartMatch::MatchTeamWork& team) {
    std::vector<CardWork> works;
    // The match numbers its cards from 1 without gaps, so the count is enough to name them all.
    for (const auto place : PlacesOf(team.Cards().Count())) works.push_back(team.Cards()[place].Card());
    addTeam(ExMatchTeamWork::GetFormationId(team), works);
}

// Unlike the teams above, these cards keep their real user card ids, and the deck itself tells
// their category.
void addDeck(const DeckWork& deck, const Qm::WorkData::WorkNodeDic<CardWork>& works) {
    const auto ids = deck.GetPosUserCardIds();
    const auto team = std::make_shared<Team>(Team{ExDeckWork::GetFormationId(deck), {ids.begin(), ids.end()}});
    for (auto card : works) add(card.UserCardId(), card, team, ExDeckWork::GetCardCategory(deck, card.UserCardId()));
}

}    // namespace

std::uint32_t TotalOf(const ParamData& params) { return std::accumulate(params.begin(), params.end(), 0u); }

// For 3 it gives 1, 2, 3; for 0 nothing.
std::vector<std::uint64_t> PlacesOf(std::size_t count) {
    std::vector<std::uint64_t> places(count);
    std::iota(places.begin(), places.end(), 1);
    return places;
}

// Places count from 0 here: 10 is the last with a role of the formation, and from 11 on the bench
// has NONE.
ROLE RoleAt(std::uint32_t formationId, std::size_t place) {
    return place < STARTERS ? MasterData::Formation[formationId].GetPosRoles()[place] : ROLE::NONE;
}

// _now holds the values without any role, worked out once. PosParamData reads _cardId, _work and
// _team for that, so the class has to declare them before _now; members are initialized in the
// order of their declaration, not of this list.
LocalCard::LocalCard(std::uint64_t key, const CardWork& work, std::shared_ptr<const Team> team, CATEGORY category)
    : _userCardId(key), _cardId(work.CardId()), _work(work), _team(std::move(team)), _category(category),
      _now(PosParamData(ROLE::NONE)) {}

Qm::MasterCard LocalCard::MasterCardData() const { return MasterData::Card[_cardId]; }

bool LocalCard::ExistCorrectsParam(std::uint32_t deckId) const { return deckId && _work.Corrects().ContainsKey(deckId); }

std::uint32_t LocalCard::GetExclusiveParam(std::uint32_t valueDeckId, PARAM kind) const {
    // NONE has no slot, and the index below would fall before the first.
    if (kind == PARAM::NONE) return 0;
    // The corrections are indexed by kind itself, the array by kind less one.
    return ExistCorrectsParam(valueDeckId) ? _work.Corrects()[valueDeckId].Params()[kind].Value() : _now[std::size_t(kind) - 1];
}

// Values without a role: the deck's corrections if the card has any for valueDeckId, otherwise
// those from the constructor. With 0 they are the card's own.
ParamData LocalCard::NowParamDatas(std::uint32_t valueDeckId) const {
    if (!ExistCorrectsParam(valueDeckId)) return _now;
    const auto corrected = _work.Corrects()[valueDeckId].Params();
    ParamData values;
    for (std::size_t kind = 0; kind < values.size(); ++kind) values[kind] = corrected[kind + 1].Value();
    return values;
}

ParamData LocalCard::PosParamData(ROLE role, std::uint32_t valueDeckId) const {
    using Qm::CardUtil::GetParamsDic;
    if (ExistCorrectsParam(valueDeckId)) {
        // The corrected values serve as the base as they are; experience and limit breaks don't
        // enter, and only the role still changes them.
        Qm::CardUtil::Params base;
        const ParamData corrected = NowParamDatas(valueDeckId);
        for (std::size_t kind = 0; kind < corrected.size(); ++kind) base[PARAM(kind + 1)] = corrected[kind];
        return arrayOf(GetParamsDic(base, _cardId, false, role));
    }
    // Of other teams only the levels are known.
    const std::uint64_t exp = _team ? Qm::CardUtil::GetExp(_cardId, _work.Level()) : _work.Exp();
    return arrayOf(GetParamsDic(_cardId, exp, _work.LbCnt(), _work.IsKira(), role));
}

// deckId tells where the card stands and valueDeckId whose values it plays with; getValueDeckId
// gives 0 for the latter when the card's own apply. A card with a team ignores deckId and uses the
// team's places.
ParamData LocalCard::PosParamDataInDeck(std::uint32_t deckId, std::uint32_t valueDeckId) const {
    const auto at = [&](std::uint32_t formationId, const auto& places) {
        const auto place = std::size_t(std::ranges::find(places, _userCardId) - places.begin());
        // A card that isn't found gets an index equal to the size, and so its values without a
        // role. One on the bench is found, but its role is NONE.
        return place < places.size() ? PosParamData(RoleAt(formationId, place), valueDeckId) : NowParamDatas(valueDeckId);
    };
    if (_team) return at(_team->formationId, _team->places);
    const DeckWork deck = Work::User().Decks()[deckId];
    return at(ExDeckWork::GetFormationId(deck), deck.GetPosUserCardIds());
}

CSDEF::CARD::ROLE_APPROPRIATENESS LocalCard::PosApt(ROLE role) const { return MasterCardData().GetPosApts()[role]; }

// The category dates from the last fill, so after decks have changed the cards have to be filled
// again before this is right.
bool LocalCard::IsDisposable() const { return _category == CATEGORY::RESERVE && !_work.Locked(); }
bool LocalCard::IsTrainable() const { return Qm::CardUtil::IsTrainable(_userCardId); }
bool LocalCard::IsSkillUpable() const { return Qm::CardUtil::IsSkillUpable(_userCardId); }
bool LocalCard::HasFusionTrainer(bool checkGlorySpike) const {
    return ExUserWork::HasFusionTrainer(Work::User(), _userCardId, checkGlorySpike);
}

const LocalCards& getLocalCardData(DATA_TYPE type, std::uint32_t npcId) {
    using enum DATA_TYPE;
    // Cleared for every type, so NONE leaves an empty map and cards of two sources never mix. That
    // matters because the places of a team could equal user card ids.
    cards.clear();
    switch (type) {
        case NONE: break;
        case DECK_USER: addOwnCards(); break;
        case DECK_NPC: addTeam(MasterData::Npc[npcId].FormationId(), MasterData::Npc[npcId].GetPosNpcCardParams()); break;
        case START_MATCH_WORK_HOME: addTeam(MatchDataManager::StartedMatch().HomeTeam()); break;
        case START_MATCH_WORK_AWAY: addTeam(MatchDataManager::StartedMatch().AwayTeam()); break;
        case LEAGUE: addDeck(LeagueDataManager::OtherUserDeckWork.Deck(), LeagueDataManager::OtherUserDeckWork.Cards()); break;
        case PRAVEL: addDeck(PravelDataManager::MatchUserDeckWork.Deck(), PravelDataManager::MatchUserDeckWork.Cards()); break;
        case RD: addTeam(RDFormationData::MatchTeamWork()); break;
    }
    return cards;
}

// Fills the same map as the other overload, so it replaces whatever that one had loaded.
const LocalCards& getLocalCardData(const ExMatchTeamWork::MatchTeamWork& team) {
    cards.clear();
    addTeam(team);
    return cards;
}

const LocalCards& Cards() { return cards; }

// For ids that must be in the map. Id 0 of an empty place isn't added by the team fills, so
// callers have to sort it out first.
const LocalCard& CardOf(std::uint64_t userCardId) {
    const auto found = cards.find(userCardId);
    if (found == cards.end()) throw std::out_of_range("there is no card " + std::to_string(userCardId) + " among the cards in use");
    return found->second;
}

// Adds to the map without clearing it. The place counts from 1, so 11 is still MAIN and 12 is SUB.
// The Team is empty: experience is derived from the level as for other teams, and
// PosParamDataInDeck finds no place and gives the values without a role.
void AddDebug(const CardWork& card, std::uint64_t place) {
    add(place, card, std::make_shared<Team>(), categoryAt(std::size_t(place - 1)));
}

void Clear() { cards.clear(); }

}    // namespace LocalCardData
