// The cards of one side, as decks and matches calculate with them: the player's own cards, a computer team, either team of
// a match, or another user's deck.
//
//     const auto& cards = LocalCardData::getLocalCardData(DATA_TYPE::DECK_USER);
//     cards.at(userCardId).PosTotalParamData(ROLE::CF)
//
// There is one map for all. Each call fills it anew, also for those who still look at it: take from it what you need, and
// don't keep it while another team may be looked up.
#pragma once

#include "client/workdata/ExDeckWork.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/nodes/Card.h"

#include <array>
#include <map>

namespace LocalCardData {

using CSDEF::CARD::PARAM;
using CSDEF::CARD::ROLE;
using Qm::WorkData::Common::CardWork;

ENUM(DATA_TYPE, NONE, DECK_USER, DECK_NPC, START_MATCH_WORK_HOME, START_MATCH_WORK_AWAY, LEAGUE, RD, PRAVEL)

// From OFFENSE to SPEED.
using ParamData = std::array<std::uint32_t, 6>;
std::uint32_t TotalOf(const ParamData& params);

// A deck of somebody else.
struct Team {
    std::uint32_t formationId = 1;
    std::vector<std::uint64_t> places;             // the keys of its cards
};

// Wherever a deck is asked for, it's the one whose corrected values count; 0 or a deck that has none for the card means the
// card's own. DeckRules.h tells which it is: getValueDeckId.
class LocalCard {
public:
    LocalCard(std::uint64_t key, const CardWork& work, std::shared_ptr<const Team> team, Constants::Card::CATEGORY category);

    std::uint64_t UserCardId() const { return _userCardId; }           // of teams: the place, from 1 on
    std::uint32_t CardId() const { return _cardId; }
    const CardWork& UserCardData() const { return _work; }
    Qm::MasterCard MasterCardData() const;
    Constants::Card::CATEGORY StaSubKbn() const { return _category; }  // the best that it has in any deck

    const ParamData& NowParamData() const { return _now; }
    std::uint32_t NowTotalParam() const { return TotalOf(_now); }
    bool ExistCorrectsParam(std::uint32_t deckId) const;
    ParamData NowParamDatas(std::uint32_t valueDeckId) const;
    std::uint32_t GetExclusiveParam(std::uint32_t valueDeckId, PARAM kind) const;
    std::uint32_t GetExclusiveTotalParam(std::uint32_t valueDeckId) const { return TotalOf(NowParamDatas(valueDeckId)); }

    // At a position, which may suit the card less. On the bench it is NONE.
    ParamData PosParamData(ROLE role, std::uint32_t valueDeckId = 0) const;
    std::uint32_t PosTotalParamData(ROLE role, std::uint32_t valueDeckId = 0) const { return TotalOf(PosParamData(role, valueDeckId)); }
    ParamData PosParamDataInDeck(std::uint32_t deckId, std::uint32_t valueDeckId) const;    // where it stands there
    CSDEF::CARD::ROLE_APPROPRIATENESS PosApt(ROLE role) const;

    // What the player may do with an own card.
    bool IsDisposable() const;
    bool IsTrainable() const;
    bool IsSkillUpable() const;
    bool HasFusionTrainer(bool checkGlorySpike) const;

private:
    std::uint64_t _userCardId;
    std::uint32_t _cardId;
    CardWork _work;
    std::shared_ptr<const Team> _team;             // none for the player's own cards
    Constants::Card::CATEGORY _category;
    ParamData _now;
};

using LocalCards = std::map<std::uint64_t, LocalCard>;

const LocalCards& getLocalCardData(DATA_TYPE type, std::uint32_t npcId = 0);
const LocalCards& getLocalCardData(const ExMatchTeamWork::MatchTeamWork& team);
const LocalCards& Cards();                         // of the latest call
const LocalCard& CardOf(std::uint64_t userCardId); // an error if it isn't among them
void AddDebug(const CardWork& card, std::uint64_t place);    // beside those that are there: for teams that simulators make up
void Clear();

std::vector<std::uint64_t> PlacesOf(std::size_t count);    // the keys of so many cards of a team

// The position of a place, counted from 0. Behind the eleven it is NONE.
ROLE RoleAt(std::uint32_t formationId, std::size_t place);

}    // namespace LocalCardData
