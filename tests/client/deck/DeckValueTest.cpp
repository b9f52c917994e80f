// What decks of the game's own cards are worth. The figures were worked out from the tables, card by card.
#include "client/deck/CardDetail.h"
#include "client/deck/CardSorting.h"
#include "client/deck/DeckParam.h"
#include "client/deck/FormationDataManager.h"
#include "client/match/setup/StartInfo.h"
#include "client/workdata/WorkData.h"
#include "engine/data/Json.h"
#include "engine/device/Files.h"
#include "engine/text/Format.h"
#include "tests/client/master/MasterTables.h"

#include <numeric>

using namespace FormationDataManager;
using namespace LocalCardData;
using menu::formation::DeckInfo;
using Qm::WorkData::Work;

namespace {

// The player has one card of each of these rows, under the last two digits of its number, and decks 1 and 8.
struct DeckValue : MasterTables {
    // The order matters: the tables come first, then the player's data, and last the list of cards
    // that is made from both.
    void SetUp() override {
        MasterTables::SetUp();
        for (const std::string name : {"Card", "CardRarity", "CardLevel", "CardTeamSkill", "CardKnack", "CardSpSkill", "CardFilter",
                                       "Formation", "TFormationMastery", "Npc", "MatchCorrectRank", "Country"})
            use("Master" + name, Files::Read("content/master/Master" + name + ".tsv").value());
        // What stands under "Corrects" is keyed by deck, here 8, so the same cards count
        // differently in deck 1 or in no deck. Card 10 gets six values of 500 there, which the
        // lists below show as 3000. Its knack 410 also belongs to that deck alone.
        Work::Import(ParseJson(R"({"Systems": {"IsMatchCorrect": true}, "User": {"Team": {"EmblemId": 1}, "Cards": {
            "1": {"UserCardId": 1, "CardId": 1001}, "2": {"UserCardId": 2, "CardId": 1002},
            "6": {"UserCardId": 6, "CardId": 1006, "Exp": 71136, "Level": 53, "LbCnt": 5},
            "9": {"UserCardId": 9, "CardId": 1009, "Corrects": {"8": {"Index": 8, "Mode": 3, "Params": {"1": {"Value": 301},
                "2": {"Value": 302}, "3": {"Value": 303}, "4": {"Value": 304}, "5": {"Value": 305}, "6": {"Value": 306}}}}},
            "10": {"UserCardId": 10, "CardId": 1010, "SpSkill1Lv": 1, "Corrects": {"8": {"Index": 8, "Mode": 1, "LbCnt": 5, "KnackAddCnt": 5,
                "Knack1Id": 410, "SpSkill1Lv": 3, "SpSkill2Lv": 1, "Params": {"1": {"Value": 500}, "2": {"Value": 500},
                "3": {"Value": 500}, "4": {"Value": 500}, "5": {"Value": 500}, "6": {"Value": 500}}}}},
            "11": {"UserCardId": 11, "CardId": 1011, "Corrects": {"8": {"Index": 8, "Mode": 2, "Params": {"1": {"Value": 9}}}}}},
            "Decks": {"1": {"DeckId": 1, "FormationId": 1, "ClubId": 1, "CanDuplicate": true, "Pos1UserCardId": 1, "Pos12UserCardId": 2},
                "8": {"DeckId": 8, "FormationId": 1, "ClubId": 3, "Pos1UserCardId": 1, "Pos10UserCardId": 10, "Pos11UserCardId": 11,
                    "Pos13UserCardId": 9}}}})"));
        getLocalCardData(DATA_TYPE::DECK_USER);
    }
    void TearDown() override {
        // Taken down in the reverse order of the set-up, so the list of cards goes before the data
        // and tables it was made from.
        clearAllStaticData();
        Work::Init();
        MasterTables::TearDown();
    }

    // Places count from 1 and the ids from 0: {12, 2} puts card 2 at ids[11]. Places that aren't
    // named stay 0, which is nobody. A place 0 would wrap round to an index far outside the
    // eighteen.
    static UserCardIds deck(std::initializer_list<std::pair<int, std::uint64_t>> places) {
        UserCardIds ids(18);
        for (auto [place, id] : places) ids[std::size_t(place - 1)] = id;
        return ids;
    }
};

// Parts that a caller leaves out are 0, so {12055} also demands that the other six add nothing.
// Their order is that of the array below, from the base value to the cheers.
void expect(const DeckInfo& info, const ParamData& params, std::array<std::uint32_t, 7> parts, std::uint32_t skills, std::uint32_t senses) {
    EXPECT_EQ(info.Params, params);
    EXPECT_EQ((std::array{info.BaseTeamValue, info.TeamSkillValueInTotal, info.tFormationValueInTotal, info.KnackValueInTotal,
                          info.ClubKnackValueInTotal, info.YellLevelValueInTotal, info.YellBonusValueInTotal}), parts);
    // Makes sure that no value is counted outside the seven parts. In the first test 12055 + 97 +
    // 0 + 88 + 48 + 134 + 316 = 12738, which is also the sum of the six parameters expected there.
    EXPECT_EQ(std::accumulate(parts.begin(), parts.end(), 0u), info.TotalTeamValue);
    EXPECT_EQ(std::pair(info.TeamSkillNum, info.KnackNum), std::pair(skills, senses));
}

TEST_F(DeckValue, CountsPositionsSkillsSensesClubsAndCheers) {
    // This adds to the cards of the set-up: 10 and 11 keep what they had and get knacks, while 1,
    // 2 and 9 stay as they were.
    Work::Import(ParseJson(R"({"User": {"Cards": {"10": {"IsKira": true, "Knack1Id": 410, "Knack2Id": 401, "Knack3Id": 110},
                                                  "11": {"Exp": 105728, "Level": 60, "Knack1Id": 402}}}})"));
    // The list was made before this import, so it is made again to take in the new knacks and
    // levels.
    getLocalCardData(DATA_TYPE::DECK_USER);
    // Three knacks of card 10 and one of card 11 make the four senses. Card 2 sits at place 12,
    // beyond the eleven of the formation.
    DeckInfoQuery query{.targetCards = deck({{1, 1}, {3, 9}, {10, 10}, {11, 11}, {12, 2}}), .formationId = 1, .emblemId = 1,
                        .yellLevelBuff = 10, .yellGaugeBuff = 25};
    expect(getDeckInfo(query), {2289, 2208, 1960, 1638, 2356, 2287}, {12055, 97, 0, 88, 48, 134, 316}, 3, 4);
    query.emblemId = 0;                                // a team without a club
    EXPECT_EQ(getDeckInfo(query).ClubKnackValueInTotal, 0);
    // With skills, senses, cheers and the club gone, the base value of 12055 is left, the same as
    // in the first sum. The switches take away additions and don't touch what the cards are worth
    // themselves.
    query.bTeamSkill = query.bCardKnack = false;
    query.yellLevelBuff = query.yellGaugeBuff = 0;
    expect(getDeckInfo(query), {2157, 2013, 1874, 1568, 2258, 2185}, {12055}, 0, 0);
}

TEST_F(DeckValue, CountsWhatATacticalFormationHasLearnt) {
    // No senses are expected, because card 10 has its knack in deck 8 alone and this query names
    // no deck. The levels learnt bring 57: 13765 + 236 + 57 = 14058, the sum of the six
    // parameters.
    DeckInfoQuery query{.targetCards = deck({{1, 1}, {2, 2}, {6, 6}, {10, 10}, {11, 11}}), .formationId = 9,
                        .masteryLvs = std::vector<std::uint32_t>{1, 0, 5}, .emblemId = 2};
    expect(getDeckInfo(query), {2254, 2475, 2422, 2099, 2407, 2401}, {13765, 236, 57}, 3, 0);
    // The levels stay in the query, so it is the formation that decides whether they count.
    query.formationId = 1;                             // learns nothing
    EXPECT_EQ(getDeckInfo(query).tFormationValueInTotal, 0);
}

TEST_F(DeckValue, CountsWhatTheDeckMakesOfItsCards) {
    // Now is with the corrections of deck 8, Prev is the same four cards without them.
    const auto param = GetDeckParam(8, true);
    EXPECT_EQ(param.Param.Now, (ParamData{1598, 1585, 1515, 1505, 1753, 1630}));
    EXPECT_EQ(param.Param.Prev, (ParamData{1673, 1670, 1473, 1178, 1653, 1702}));
    EXPECT_EQ(param.emblemId, 3);
    EXPECT_EQ(param.TotalGrade, 61 + 78 + 92 + 61);
    // The index is the rarity: two cards of 3, one of 4 and one of 5, which makes the four cards
    // of the deck.
    EXPECT_EQ(param.RarityTotal, (std::array{0, 0, 0, 2, 1, 1}));
    EXPECT_EQ(param.TeamSkill.Now.Point, param.TeamSkill.Prev.Point + 5);           // for five limit breaks
    // The first skill of card 10 rises from 17 to 21 points, and its second one, which it has in
    // this deck alone, adds 12.
    EXPECT_EQ(std::pair(param.SpSkill.Now.Point, param.SpSkill.Prev.Point), std::pair(21u + 12, 17u));
    // None of the cards has a knack of its own, hence 0 before. The two that the deck brings are
    // worth 16 each and fall into the same cell of the tally.
    EXPECT_EQ(std::pair(param.Sense.Now.Point, param.Sense.Prev.Point), std::pair(16u + 16, 0u));
    EXPECT_EQ(param.Sense.Now.RankTotal[4][0], 2);

    menu::formation::RankTally tally;
    // Neither pair of indices has a cell, 5 being too high in the first and 11 in the second, so
    // the 7 points are dropped both times.
    tally.Add(5, 0, 7), tally.Add(1, 11, 7);
    EXPECT_EQ(tally.Point, 0);
}

TEST_F(DeckValue, ComputerTeamsStandAtTheirPlaces) {
    // This refers to the shared list and isn't a copy, so loading another kind of cards further
    // down changes what it shows.
    const auto& cards = getLocalCardData(DATA_TYPE::DECK_NPC, 1);
    ASSERT_EQ(cards.size(), 18);
    UserCardIds places(18);
    // Cards of a computer team go by their places, so the ids are simply 1 to 18.
    std::iota(places.begin(), places.end(), 1);
    expect(getDeckInfo({.targetCards = places, .formationId = 1, .emblemId = 1}), {5759, 6699, 6950, 6527, 7028, 6891},
           {39298, 526, 0, 30}, 10, 1);
    std::uint32_t total = 0;
    // Adds the team up a second time, card by card, without getDeckInfo: each card in the role of
    // its place, plus what the team skills give it. The 30 points for the knack aren't part of
    // this sum.
    for (auto& [place, card] : cards) {
        const auto bonus = getPosSkillParamData(place, RoleAt(1, place - 1), places, 1, 0, {});
        EXPECT_EQ(card.PosParamDataInDeck(0, 0), card.PosParamData(RoleAt(1, place - 1)));
        total += card.PosTotalParamData(RoleAt(1, place - 1)) + TotalOf(bonus);
    }
    EXPECT_EQ(total, 39298 + 526);
    // Copied before the list is emptied below, since it is needed again afterwards.
    const LocalCard striker = CardOf(11);
    EXPECT_TRUE(getLocalCardData(DATA_TYPE::NONE).empty());
    EXPECT_TRUE(cards.empty());
    // A card can be put into the emptied list by hand. It keeps its parameters, and place 12 makes
    // it a substitute.
    AddDebug(striker.UserCardData(), 12);
    EXPECT_EQ(std::pair(CardOf(12).NowParamData(), CardOf(12).StaSubKbn()), std::pair(striker.NowParamData(), Constants::Card::CATEGORY::SUB));
}

TEST_F(DeckValue, TeamsOfAMatchAreWorthWhatTheirCardsAre) {
    const std::string plain = R"({"Card": {"CardId": 1001, "Level": 1}})", trained = R"({"Card": {"CardId": 1006, "Level": 53, "LbCnt": 5}})";
    // The away team has the two cards the other way round and names place 2 before place 1, so the
    // key has to decide the place and not the order in the text.
    Work::Import(ParseJson(R"({"Result": {"StartMatch": {"HomeTeam": {"FormationId": 1, "Cards": {"1": )" + plain + R"(, "2": )" + trained +
                           R"(}}, "AwayTeam": {"FormationId": 1, "Cards": {"2": )" + plain + R"(, "1": )" + trained + "}}}}}"));    // in any order
    // Ids are looked up in the list that was loaded last, so each side is loaded right before it
    // is valued. The result is a copy and survives the next load.
    const auto worth = [](DATA_TYPE type, std::uint64_t first, std::uint64_t second) {
        getLocalCardData(type);
        return getDeckInfo({.targetCards = deck({{1, first}, {2, second}}), .formationId = 1, .emblemId = 1}).Params;
    };
    EXPECT_EQ(worth(DATA_TYPE::START_MATCH_WORK_HOME, 1, 2), worth(DATA_TYPE::DECK_USER, 1, 6));
    EXPECT_EQ(worth(DATA_TYPE::START_MATCH_WORK_AWAY, 1, 2), worth(DATA_TYPE::DECK_USER, 6, 1));
}

// What the match has changed of a team is compared with how it was.
TEST_F(DeckValue, TeamsOfAMatchAreSummedUpBeforeAndAfterItsRules) {
    using CSDEF::SPSKILL::LV;
    MatchDataManager::TeamInfo team{.emblemId = 3, .deckInfo = {.Params = {1, 2, 3, 4, 5, 6}}};
    // The second entry has no card number and a rarity beyond the six that are counted. It must
    // not disturb the rarities, yet its grade still counts: 92 + 1 = 93.
    team.matchCardList = {{.cardId = 1010, .rarity = 4, .grade = 92, .knackIds = {410, 0, 0, 0}, .spSkillLvs = {LV::UNLOCKED_SUPER_ENHANCED},
                           .lbCnt = 5, .prevSpSkillLvs = std::array{LV::UNLOCKED, LV::LOCKED, LV::LOCKED}},
                          {.rarity = 9, .grade = 1}};      // nobody, and of a rarity that isn't
    const auto param = GetDeckParam(team);
    EXPECT_EQ(param.Param.Prev, param.Param.Now);
    EXPECT_EQ(std::tuple(param.emblemId, param.TotalGrade, param.RarityTotal[4]), std::tuple(3u, 93u, 1));
    EXPECT_EQ(param.TeamSkill.Now.Point, param.TeamSkill.Prev.Point + 5);
    EXPECT_EQ(std::pair(param.SpSkill.Now.Point, param.SpSkill.Prev.Point), std::pair(21u, 17u));
    // Earlier levels were given for the skills but no earlier knacks, so the senses are the same
    // before and after.
    EXPECT_EQ(std::pair(param.Sense.Now.Point, param.Sense.Prev.Point), std::pair(16u, 16u));
}

TEST_F(DeckValue, ListsTellTheValueThatTheySortBy) {
    // Cuts off the label up to the first space and keeps the value. A text without a space stays
    // whole, because npos + 1 is 0.
    const auto etcOf = [](SORT sort, std::uint32_t deckId) {
        const auto etc = getSortEtcText(sort, CardOf(10), deckId);
        return std::tuple(etc.text.substr(etc.text.find(' ') + 1), etc.now, etc.prev);
    };
    EXPECT_EQ(etcOf(SORT::GRADE, 8), std::tuple(std::string("78"), 78u, 78u));
    // Six times 500 in deck 8, against the card's own total. Deck 1 has no corrections for it, so
    // there its own total counts.
    EXPECT_EQ(etcOf(SORT::TOTAL, 8), std::tuple(std::string("3000"), 3000u, CardOf(10).NowTotalParam()));
    EXPECT_EQ(std::get<1>(etcOf(SORT::TOTAL, 1)), CardOf(10).NowTotalParam());
    EXPECT_EQ(std::get<1>(etcOf(SORT::LBCNT, 8)), 5);
    EXPECT_EQ(getSortEtcText(SORT::LEVEL, CardOf(10), 8).text, "");
}

TEST_F(DeckValue, CardsAreSortedAsTheyCountInTheDeck) {
    using Ids = std::vector<std::uint64_t>;
    using Constants::Card::FILTER;
    const auto& cards = Cards();
    EXPECT_EQ(GetSortedList(cards, SORT::TOTAL, false), (Ids{6, 11, 10, 9, 2, 1}));
    // With its 3000 in deck 8 card 10 passes card 11, and card 9 falls behind card 2.
    EXPECT_EQ(GetSortedList(cards, SORT::TOTAL, false, 8), (Ids{6, 10, 11, 2, 9, 1}));
    EXPECT_EQ(GetSortedList(cards, SORT::LBCNT, true), (Ids{1, 2, 9, 6, 10, 11}));      // all equal: by rarity, from behind
    EXPECT_EQ(GetSortedList(cards, SORT::STASUB, false), (Ids{11, 10, 1, 9, 2, 6}));
    EXPECT_EQ(GetSortedList(cards, {{SORT::TEAM, ORDER::ASC}}, false, 8, 7), (Ids{1, 2, 6, 9, 10, 11}));
    EXPECT_EQ(GetGamingSortParams(SORT::RARITY).size(), 8);
    EXPECT_EQ(GetGamingSortParams(SORT::TOTAL).size(), 9);

    // Sorted by player, so that the expected ids don't depend on the order in which the cards were
    // filtered.
    const auto passing = [&](Qm::CardUtil::CardFilters filters) { return GetSortedList(Filtering(cards, filters), SORT::CARDPLAYERID, false); };
    // A filter without values lets everything through.
    EXPECT_EQ(passing({{FILTER::GRADE, {}}}).size(), cards.size());
    // Values within one filter are alternatives, while different filters must all hold: two cards
    // of deck 8 are also of rarity 3, but fail the filter beside it.
    EXPECT_EQ(passing({{FILTER::GRADE, {5, 6}}}), (Ids{6, 10, 11}));
    EXPECT_EQ(passing({{FILTER::OVERSEA, {1}}, {FILTER::RARITY, {3}}}), (Ids{2}));
}

}    // namespace
