/*
 * Builds TeamInfo from three sources: a deck of the player, a computer team's master row, or the
 * server's answer. The TeamOf functions give what can be shown before a match; the Playing
 * functions add the parameters and senses that the match needs. Cards pass through cardOf, one for
 * each place, and setRoles then marks captain and takers among them. Team values are computed from
 * the cards that LocalCardData holds at that moment, so getLocalCardData has to choose the right
 * ones before getDeckInfo or setParams runs.
 */
#include "client/match/setup/Teams.h"

#include "client/common/cards/CardNames.h"
#include "client/common/cards/CardRole.h"
#include "client/common/cards/CardSkill.h"
#include "client/common/cards/UserDeck.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Match.h"
#include "client/match/setup/MatchMode.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Characters.h"

#include <map>
#include <set>

namespace MatchDataManager {

using Qm::MasterData;
using Qm::WorkData::Work;
using Qm::WorkData::Common::CardWork;
using Qm::WorkData::Common::DeckWork;
using Qm::WorkData::Common::UniformWork;
using Qm::WorkData::Result::StartMatch::MatchCardWork;
using Qm::WorkData::Result::StartMatch::MatchTeamWork;
using FormationDataManager::DeckInfoQuery;
using FormationDataManager::getDeckInfo;
using namespace CSDEF::CARD;

namespace {

constexpr std::uint32_t IN_MATCH = 1;              // where the server puts the values that a card plays with in place of its own
constexpr std::uint32_t UNKNOWN_COUNTRY = 999;

Kit kitOf(const UniformWork& kit) { return {kit.UniformId(), kit.SocksUniformId(), kit.MainColorId(), kit.SubColorId()}; }

// Captain and takers, of whoever numbers them from 1 on.
void setRoles(TeamInfo& team, std::uint32_t captain, std::uint32_t free, std::uint32_t corner, std::uint32_t penalty) {
    // The unsigned wrap-around is intended: number 3 becomes place 2, and 0 becomes 4294967295,
    // which no place reaches, so nobody gets the role. The cards must already be in the list, or
    // their flags stay unset.
    team.idxCP = captain - 1, team.idxFK = free - 1, team.idxCK = corner - 1, team.idxPK = penalty - 1;
    for (std::size_t place = 0; place < team.matchCardList.size(); ++place) {
        auto& card = team.matchCardList[place];
        card.isCaptain = place == team.idxCP, card.isFK = place == team.idxFK, card.isCK = place == team.idxCK, card.isPK = place == team.idxPK;
    }
}

bool isCorrected(const CardWork& work, std::uint32_t deckId = IN_MATCH) {
    // An entry alone isn't enough: corrected values count only while its mode is USE.
    return work.Corrects().ContainsKey(deckId) && work.Corrects()[deckId].Mode() == CORRECT_MODE::USE;
}

MatchCard cardOf(const CardWork& work, std::uint32_t formationId, std::size_t place, bool isDisguised = false) {
    MatchCard card;
    // An empty place still yields a card, with cardId 0, so that the index in the list remains the
    // place on the pitch.
    if (!work.CardId()) return card;
    const auto master = MasterData::Card[work.CardId()];
    card.userCardId = work.UserCardId();
    card.cardId = work.CardId();
    card.cardPlayerId = master.CardPlayerId();
    card.rarity = master.CardRarityId();
    card.grade = master.CardGrade();
    card.role4Card = master.PosCatId();
    card.posRole = LocalCardData::RoleAt(formationId, place);
    card.role4Formation = Qm::CardUtil::TransRoleToRole4(card.posRole);
    // On the pitch the place decides, so a goalkeeper's card in another position is no keeper. On
    // the bench there is no such role, and the card's own one decides.
    card.isKeeper = card.posRole == ROLE::GK || (card.posRole == ROLE::NONE && card.role4Card == ROLE4::GK);
    for (const auto& [role, apt] : master.GetPosApts()) card.posApts.at(std::size_t(role)) = apt;
    // Generic because a card and its correction are different types that offer the same getters.
    const auto take = [&](const auto& values) {
        card.exp = values.Exp(), card.level = values.Level(), card.lbCnt = values.LbCnt(), card.epLevel = values.EpLevel(), card.isKira = values.IsKira();
    };
    take(work);
    // The prev values are kept before any correction is applied. A card with an LbCnt of 1 and a
    // correction of 3 ends with prevLbCnt 1 and lbCnt 3; without a correction both are 1.
    card.prevLbCnt = card.lbCnt;
    card.prevSpSkillLvs = card.spSkillLvs = Qm::CardUtil::GetSPSkillLvs(work);
    card.prevKnackIds = card.knackIds = Qm::CardUtil::GetKnackIds(work);
    if (isCorrected(work)) {
        take(work.Corrects()[IN_MATCH]);
        card.spSkillLvs = Qm::CardUtil::GetSPSkillLvs(work, IN_MATCH);
        card.knackIds = Qm::CardUtil::GetKnackIds(work, IN_MATCH);
    }
    card.name = Qm::CardUtil::DisguiseCardFullName(card.cardId, isDisguised);
    card.nameShort = Qm::CardUtil::DisguiseCardNickName(card.cardId, isDisguised);
    return card;
}

// Tells the match AI what each card can do, with the values that it has in that deck. The cards have to be the local ones by then.
void setParams(TeamInfo& team, DeckInfoQuery query, std::uint32_t deckId = IN_MATCH) {
    // Worked out before deckId is put in, so that it can be compared with the value that the
    // corrections lead to. The query is a copy, and the caller's own keeps its deckId.
    team.prevDeckInfo = getDeckInfo(query);
    query.deckId = deckId;
    team.deckInfo = getDeckInfo(query);
    for (std::size_t place = 0; place < team.matchCardList.size(); ++place) {
        const auto key = query.targetCards.at(place);
        // A key of 0 is an empty place, whose parameters stay 0. targetCards needs an entry for
        // each card in the list, since at() throws otherwise.
        if (!key) continue;
        const auto& local = LocalCardData::CardOf(key);
        MatchCard& card = team.matchCardList[place];
        const auto own = isCorrected(local.UserCardData(), deckId) ? local.NowParamDatas(deckId) : local.NowParamData();
        const auto added = LocalCardData::getPosSkillParamData(key, ROLE::NONE, query.targetCards, query.formationId, deckId, query.masteryLvs);
        // Values start at index 1 and index 0 stays 0, which leaves room for six of them in each
        // array.
        std::ranges::copy(own, card.paramArr.begin() + 1);
        std::ranges::copy(added, card.paramArrAdd.begin() + 1);
        // Kinds index paramArrEx directly and must be below 38, or at() throws. Each value is cut
        // to one byte.
        for (const auto& [kind, value] : MasterData::CardAIParam[local.MasterCardData().PlayStyleId()].GetExParams())
            card.paramArrEx.at(std::size_t(kind)) = std::uint8_t(value);
    }
}

// Of the player's own formation, as far as it is practised.
LocalCardData::MasteryLevels masteryOf(std::uint32_t formationId) {
    // The first row with that formation decides. No value is returned both for a formation that
    // the player doesn't have and for one without mastery levels.
    for (const auto own : Work::User().Formations())
        if (own.FormationId() == formationId)
            return own.TFormation().MasteryLvs().Exists() ? std::optional(Qm::WorkData::WorkUtil::GetUintValues(own.TFormation().MasteryLvs())) : std::nullopt;
    return std::nullopt;
}

// What a sense asks for before the match begins.
bool isEnabled(const Qm::MasterCardKnack& sense, SIDE side, std::uint32_t own, std::uint32_t other) {
    using enum CSDEF::KNACK::TOTAL_PARAM;
    const auto where = CSDEF::KNACK::SIDE(sense.BeforeMatchCondHomeAway());
    // A sense bound to home or away fails on the other side, whatever the totals are; NONE fits
    // both.
    if (where != CSDEF::KNACK::SIDE::NONE && where != (side == SIDE::HOME ? CSDEF::KNACK::SIDE::HOME : CSDEF::KNACK::SIDE::AWAY)) return false;
    switch (CSDEF::KNACK::TOTAL_PARAM(sense.BeforeMatchCondTotalParam())) {
        case NONE: return true;
        // Both comparisons are strict, so with 5000 against 5000 neither condition holds.
        case ENEMY_IS_LOWER: return other < own;
        case ENEMY_IS_GREATER: return other > own;
        default: return false;
    }
}

// Its senses count for the club that its deck plays for. Computer teams have an emblem only.
DeckInfoQuery queryOf(const MatchTeamWork& team) {
    return {.targetCards = LocalCardData::PlacesOf(team.Cards().Count()), .formationId = ExMatchTeamWork::GetFormationId(team),
            .masteryLvs = ExMatchTeamWork::GetTFormationMasteryLevels(team), .emblemId = team.ClubId() ? team.ClubId() : team.EmblemId(),
            .yellLevelBuff = team.YellLevelBuff(), .yellGaugeBuff = team.YellBonusBuff()};
}

void useCardsOf(SIDE side) {
    using enum LocalCardData::DATA_TYPE;
    LocalCardData::getLocalCardData(side == SIDE::HOME ? START_MATCH_WORK_HOME : START_MATCH_WORK_AWAY);
}

MatchTeamWork answered(SIDE side) {
    if (!startInfo.startMatchWork) return {};
    return side == SIDE::HOME ? startInfo.startMatchWork->HomeTeam() : startInfo.startMatchWork->AwayTeam();
}

}    // namespace

TeamInfo TeamOfDeck(const OwnDeck& own) {
    const auto user = Work::User();
    const auto profile = user.Team();
    // A deckId of 0 stands for the default deck of the current match type.
    const DeckWork deck = user.Decks()[own.deckId ? own.deckId : Qm::UserDeck::GetMatchDefaultDeckId(Current.type)];
    TeamInfo team{.teamName = own.isTeamName ? profile.TeamName() : user.UserName(), .teamNameShort = profile.ShortTeamName(),
                  .kits = {kitOf(profile.HomeUniform()), kitOf(profile.AwayUniform())}, .deckId = deck.DeckId(), .clubId = deck.ClubId(),
                  .emblemId = profile.EmblemId(), .countryId = profile.CountryId(), .badgeId = own.hasBadge ? profile.BadgeId() : 0,
                  .formationId = own.isAsStored ? deck.FormationId() : ExDeckWork::GetFormationId(deck), .chPlanBtl = deck.ChPlanBtl(),
                  .chPlanAgg = deck.ChPlanAgg()};
    // As stored, formation and mastery both come from the deck itself. Otherwise the formation is
    // the one ExDeckWork gives, and its mastery is looked up among the player's own formations, so
    // formationId has to be set first.
    team.masteryLevels = own.isAsStored ? ExDeckWork::GetTFormationMasteryLevels(deck) : masteryOf(team.formationId);
    const auto places = deck.GetPosUserCardIds();
    for (std::size_t place = 0; place < places.size(); ++place)
        team.matchCardList.push_back(places[place] ? cardOf(user.Cards()[places[place]], team.formationId, place) : MatchCard());
    setRoles(team, deck.CpPosIndex(), deck.FkPosIndex(), deck.CkPosIndex(), deck.PkPosIndex());
    // Has to come before getDeckInfo, which is given nothing but card keys. PlayingDeck relies on
    // this choice as well when it calls setParams.
    LocalCardData::getLocalCardData(LocalCardData::DATA_TYPE::DECK_USER);
    team.deckInfo = getDeckInfo({.targetCards = {places.begin(), places.end()}, .formationId = team.formationId, .masteryLvs = team.masteryLevels,
                                 .emblemId = own.isAsStored ? deck.ClubId() : ExDeckWork::GetClubId(deck, user)});
    return team;
}

TeamInfo TeamOfNpc(std::uint32_t npcId) {
    const auto npc = MasterData::Npc[npcId];
    TeamInfo team{.teamName = npc.NpcTeamName(), .teamNameShort = npc.NpcTeamName(), .kits = {kitOf(npc.NpcUniformJs()), kitOf(npc.NpcUniform2Js())},
                  .isNPC = true, .deckId = npcId, .emblemId = npc.NpcEmblemId(), .formationId = npc.FormationId(), .chPlanBtl = npc.ChPlanBtl(),
                  .chPlanAgg = npc.ChPlanAgg()};
    const auto& cards = npc.GetPosNpcCardParams();
    for (std::size_t place = 0; place < cards.size(); ++place) team.matchCardList.push_back(cardOf(cards[place], team.formationId, place));
    setRoles(team, npc.CpPos(), npc.FkPos(), npc.CkPos(), npc.PkPos());
    // Makes this team's cards the local ones, for getDeckInfo here and for setParams in
    // PlayingNpc. Their keys are places, not ids of the player's cards.
    LocalCardData::getLocalCardData(LocalCardData::DATA_TYPE::DECK_NPC, npcId);
    team.deckInfo = getDeckInfo({.targetCards = LocalCardData::PlacesOf(cards.size()), .formationId = team.formationId, .emblemId = team.emblemId});
    return team;
}

TeamInfo TeamToCome() { return {.teamName = Qm::TextResources::GetText("TXT_NB__00084"), .countryId = UNKNOWN_COUNTRY}; }

TeamInfo TeamOfUser(const Qm::WorkData::Common::OtherUserWork& user) {
    return user.Exists() ? TeamInfo{.teamName = user.TeamName(), .emblemId = user.EmblemId(), .countryId = user.CountryId()} : TeamToCome();
}

TeamInfo PlayingNpc(std::uint32_t npcId) {
    TeamInfo team = TeamOfNpc(npcId);
    team.uniformSide = CSDEF::UNIFORM::SIDE::HOME;
    setParams(team, {.targetCards = LocalCardData::PlacesOf(team.matchCardList.size()), .formationId = team.formationId, .emblemId = team.emblemId});
    for (std::size_t place = 0; place < team.matchCardList.size(); ++place) {
        auto& card = team.matchCardList[place];
        // Computer cards belong to nobody, so the place, counted from 0, serves as their id.
        card.userCardId = place;
        card.userTeamName = card.userTeamNameShort = team.teamName;
        // Each sense that is there counts as enabled; conditions before the match are not looked
        // at for this team.
        for (std::size_t i = 0; i < card.knackIds.size(); ++i) card.knackEnableMatchBefore[i] = card.knackIds[i] != 0;
    }
    return team;
}

TeamInfo PlayingDeck(std::uint32_t deckId) {
    TeamInfo team = TeamOfDeck({.deckId = deckId, .isTeamName = true});
    const auto user = Work::User();
    // The id is used as it is, without the default that TeamOfDeck takes for 0, so it has to be
    // that of a real deck.
    const auto places = user.Decks()[deckId].GetPosUserCardIds();
    for (auto& card : team.matchCardList)
        card.userId = user.UserId(), card.userTeamName = user.Team().TeamName(), card.userTeamNameShort = user.Team().ShortTeamName();
    // Passing deckId makes setParams read the corrections filed under this deck instead of those
    // under IN_MATCH.
    setParams(team, {.targetCards = {places.begin(), places.end()}, .formationId = team.formationId, .emblemId = team.clubId}, deckId);
    return team;
}

TeamInfo PlayingTeam(SIDE side) {
    const MatchTeamWork work = answered(side), rival = answered(side == SIDE::HOME ? SIDE::AWAY : SIDE::HOME);
    // Goes by the answer's own IsHome, since startInfo.isHome can also be true just because the
    // user is host. The answer has to be there.
    const bool isRival = side != (startInfo.startMatchWork->IsHome() ? SIDE::HOME : SIDE::AWAY);
    const auto query = queryOf(work);
    using enum CSDEF::UNIFORM::SIDE;
    // Anything but AWAY becomes HOME, so a team that plays never wears NONE.
    TeamInfo team{.teamName = work.TeamName(), .uniformSide = work.UniformSide() == AWAY ? AWAY : HOME,
                  .kits = {kitOf(work.HomeUniform()), kitOf(work.AwayUniform())}, .isNPC = work.IsNpc(), .clubId = work.ClubId(),
                  .emblemId = work.EmblemId(), .countryId = work.CountryId(), .badgeId = work.BadgeId(), .formationId = query.formationId,
                  .chPlanBtl = work.ChPlanBtl(), .chPlanAgg = work.ChPlanAgg(), .masteryLevels = query.masteryLvs, .supporterNum = work.SupporterNum()};
    // Runs while matchCardList is still empty, so the mode can add to the team but not to its
    // cards.
    if (const auto add = CurrentMode().addToTeam) add(team, work);
    for (std::size_t place = 0; place < query.targetCards.size(); ++place) {
        const MatchCardWork entry = work.Cards()[query.targetCards[place]];
        MatchCard card = cardOf(entry.Card(), team.formationId, place, isRival);
        card.userId = entry.User().UserId();
        card.userTeamName = entry.User().TeamName();
        card.userTeamNameShort = std::string(FirstCharacters(entry.User().ShortTeamName(), 3));
        team.matchCardList.push_back(std::move(card));
    }
    setRoles(team, work.CpPosIndex(), work.FkPosIndex(), work.CkPosIndex(), work.PkPosIndex());
    // Chooses this side's cards for setParams on the next line; the other side's would give wrong
    // parameters.
    useCardsOf(side);
    setParams(team, query);

    // Senses that count from the start compare both teams; without an opponent there is nothing to compare.
    if (!rival.Cards().Exists()) return team;
    // The rival's total needs the rival's cards to be the local ones. This side's total is already
    // in team.deckInfo by now, so the switch can't disturb it. The rival's cards stay chosen on
    // return.
    useCardsOf(side == SIDE::HOME ? SIDE::AWAY : SIDE::HOME);
    auto other = queryOf(rival);
    // Sets the same deckId that setParams used for this side, so that both totals include
    // corrections.
    other.deckId = IN_MATCH;
    SetSenses(team, work, side, team.deckInfo.TotalTeamValue, getDeckInfo(other).TotalTeamValue);
    return team;
}

void SetSenses(TeamInfo& team, const MatchTeamWork& work, SIDE side, std::uint32_t total, std::uint32_t rivalTotal) {
    for (std::size_t place = 0; place < team.matchCardList.size(); ++place) {
        auto& card = team.matchCardList[place];
        // The answer numbers its cards from 1, the list from 0.
        const MatchCardWork entry = work.Cards()[place + 1];
        const bool areAllowed[]{entry.KnackOrgEnabled(), entry.Knack1Enabled(), entry.Knack2Enabled(), entry.Knack3Enabled()};
        // The server's permission and the sense's own condition must both hold. A sense for home
        // teams with ENEMY_IS_LOWER is enabled at home with 5200 against 5000, but not with 5000
        // against 5000, nor away. An id of 0 or one without a master row is disabled.
        for (std::size_t i = 0; i < card.knackIds.size(); ++i)
            card.knackEnableMatchBefore[i] = card.knackIds[i] && areAllowed[i] && MasterData::CardKnack.Exists(card.knackIds[i]) &&
                                             isEnabled(MasterData::CardKnack[card.knackIds[i]], side, total, rivalTotal);
    }
}

// The keys point into team.matchCardList, so the result is valid only as long as that list lives
// and isn't changed.
std::map<const MatchCard*, std::uint32_t> GetTeamUniqueUniformNumber(const TeamInfo& team) {
    constexpr std::uint32_t FIRST_FREE = 2, LAST_FREE = 98;
    std::map<std::uint32_t, std::vector<const MatchCard*>> byNumber;
    // Remembers the order in which numbers first appear, because the map sorts them; spare numbers
    // are later handed out in this order.
    std::vector<std::uint32_t> order;
    for (auto& card : team.matchCardList) {
        const auto number = MasterData::Card[card.cardId].CardNumber();
        auto& same = byNumber[number];
        if (same.empty()) order.push_back(number);
        same.push_back(&card);
    }
    std::map<const MatchCard*, std::uint32_t> numbers;
    std::vector<const MatchCard*> changing;
    std::set<std::uint32_t> taken;
    for (const auto number : order) {
        auto& same = byNumber[number];
        // The highest grade goes last and keeps the number. Equal grades are told apart by
        // address, which within one vector is list order, so the later card keeps it.
        std::ranges::sort(same, {}, [](auto* card) { return std::pair(card->grade, card); });
        numbers[same.back()] = number;
        taken.insert(number);
        changing.insert(changing.end(), same.begin(), same.end() - 1);
    }
    // Starts only after every number in use is taken, so no spare one collides with a card further
    // on. Take cards with 10 (grade 3), 10 (grade 5) and 2: the second keeps 10, the third keeps
    // 2, and the first finds 2 taken and gets 3. If 2 to 98 are all taken, a card has no entry in
    // the result.
    for (auto* card : changing)
        for (std::uint32_t number = FIRST_FREE; number <= LAST_FREE; ++number)
            if (taken.insert(number).second) {
                numbers[card] = number;
                break;
            }
    return numbers;
}

}    // namespace MatchDataManager
