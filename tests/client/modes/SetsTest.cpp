// The rules of Zirizuz: how a set stands, which decks it can be played with, which box comes next.
#include "client/deck/OtherDecks.h"
#include "client/modes/sets/RDCommon.h"
#include "client/modes/sets/RDRankValueObj.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Deck.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "engine/data/Json.h"
#include "engine/text/Format.h"

#include "engine/ui/Text.h"
#include "tests/engine/InWorld.h"

using namespace RDCommon;
using enum CSDEF::MATCH::RESULT;

namespace {

// Each test gets a new fixture, whose constructor empties the work data, so a test begins without
// a set, decks or thresholds. What it needs it imports as JSON through know(), and then it asks
// the RDCommon functions, which read that shared state.
struct SetsTest : testing::Test {
    SetsTest() { Qm::WorkData::Work::Init(); }
    static void know(const std::string& json) { Qm::WorkData::Work::Import(ParseJson(json)); }
};

TEST_F(SetsTest, TwoDefeatsLoseASetAndThreeDecidedMatchesWinIt) {
    // In these cases next is the first place that is still NONE, and current is the number of
    // matches won or lost so far; both are -1 when nothing is left. A draw fills its place but
    // decides nothing: WIN, DRAW, NONE has next 2 and current 1, and WIN, DRAW, WIN fills three
    // places while the set stays open with current 2. Two defeats without a win are ALL_LOSE, with
    // a win between them LOSE.
    const struct { Results results; SETS_RESULT expected; int next, current; } CASES[] = {
        {{NONE, NONE, NONE}, SETS_RESULT::NONE, 0, 0},      {{WIN, WIN, NONE}, SETS_RESULT::NONE, 2, 2},
        {{WIN, WIN, WIN}, SETS_RESULT::PERFECT, -1, -1},    {{WIN, LOSE, WIN}, SETS_RESULT::WIN, -1, -1},
        {{LOSE, LOSE, NONE}, SETS_RESULT::ALL_LOSE, 2, 2},  {{LOSE, WIN, LOSE}, SETS_RESULT::LOSE, -1, -1},
        {{WIN, DRAW, NONE}, SETS_RESULT::NONE, 2, 1},       {{LOSE, DRAW, LOSE}, SETS_RESULT::ALL_LOSE, -1, 2},
        {{WIN, DRAW, WIN}, SETS_RESULT::NONE, -1, 2}};
    for (auto& [results, expected, next, current] : CASES) {
        std::string set = R"("EntryLevel": 2)";
        for (std::size_t i = 0; i < results.size(); ++i) set += Format(R"(, "MatchResult{0}": {1})", i, int(results[i]));
        know(R"({"Mode": {"Rd": {"ConsumeGps": {"0": {"Value": 3}, "1": {"Value": 6}}, "EventUser": {"RdSet": {)" + set + "}}}}}");
        const std::string name = Format("{0} {1} {2}", int(results[0]), int(results[1]), int(results[2]));
        EXPECT_EQ(GetSetsResult(results).result, expected) << name;
        EXPECT_EQ(GetNextMatchOrder(), next) << name;
        EXPECT_EQ(GetCurrectMatchIndex(), current) << name;
    }
    // Entry level 2 costs the 6 stored under "1", so levels count from one and the list from zero.
    EXPECT_EQ(GetConsumeGp(), 6u);
}

// An index of -1 and a price of 0 are the answers for a missing set, so callers must test for -1
// before they use it as an index.
TEST_F(SetsTest, WithoutASetThereIsNoMatchAndNothingToPay) {
    EXPECT_FALSE(IsRivalTeamDetermined());
    EXPECT_EQ(GetNextMatchOrder(), -1);
    EXPECT_EQ(GetConsumeGp(), 0u);
    EXPECT_EQ(GetEventState(), EventCommon::State::None);
}

TEST_F(SetsTest, DecksNeedACaptainAndMayShareCards) {
    // Decks 8, 9 and 10 are of category 4, the kind that is asked for. Decks 8 and 10 hold the
    // same user card 5, and deck 9 has no CpPosIndex. Deck 1 holds card 5 as well but is of
    // category 1, so it isn't among the duplicates.
    know(R"({"User": {"Cards": {"5": {"UserCardId": 5, "CardId": 1005, "IsKira": true}, "6": {"UserCardId": 6, "CardId": 1006}}, "Decks": {
        "1": {"DeckId": 1, "DeckCat": 1, "Pos1UserCardId": 5, "CpPosIndex": 1},
        "8": {"DeckId": 8, "DeckCat": 4, "Pos1UserCardId": 5, "CpPosIndex": 1, "FormationId": 3},
        "9": {"DeckId": 9, "DeckCat": 4, "Pos1UserCardId": 6},
        "10": {"DeckId": 10, "DeckCat": 4, "Pos2UserCardId": 5, "CpPosIndex": 2}}}})");
    ASSERT_TRUE(GetDeckInfo(8));
    // CpPosIndex counts from one: 1 leads to Pos1UserCardId, user card 5, and from there to card
    // 1005.
    EXPECT_EQ(std::tuple(GetDeckInfo(8)->cardId, GetDeckInfo(8)->isKira, GetDeckInfo(8)->formationId), std::tuple(1005u, true, 3u));
    EXPECT_FALSE(GetDeckInfo(1)) << "of another kind";
    EXPECT_FALSE(GetDeckInfo(9)) << "without a captain";
    EXPECT_FALSE(GetDeckInfo(0));
    EXPECT_EQ(GetDuplicateEventDeckIds(), (std::vector<std::uint32_t>{8, 10})) << "empty places aren't a shared card";
    EXPECT_TRUE(IsValidEventDeck(9));
    // A missing captain doesn't make a deck invalid here, but a shared card does, as with deck 10;
    // 7 and 11 don't exist.
    for (std::uint32_t deck : {7, 10, 11}) EXPECT_FALSE(IsValidEventDeck(deck)) << deck;
}

TEST_F(SetsTest, TheRarestOfTheNextBoxesIsNamed) {
    // The cases agree with looking from the next set as many sets further as the chance says,
    // where multiples of 10 bring Gold, other multiples of 5 Silber and the rest Copper. With 7
    // sets and chance 2 that is 8 to 10, hence Gold; with 4 and 2 it is 5 to 7, hence Silber; with
    // 10 and 0 just 11, hence Copper.
    const struct { std::uint32_t sets, chance; TreasureBoxId box; std::uint32_t rest; } CASES[] = {
        {7, 0, TreasureBoxId::Copper, 1}, {7, 2, TreasureBoxId::Gold, 1}, {9, 1, TreasureBoxId::Gold, 1},
        {4, 2, TreasureBoxId::Silber, 1}, {10, 0, TreasureBoxId::Copper, 1}};
    for (auto& [sets, chance, box, rest] : CASES) {
        know(R"({"Mode": {"Rd": {"SetsThresholds": {"0": {"Value": 1}, "1": {"Value": 5}, "2": {"Value": 10}}, "EventUser": {"GgChance": )" + std::to_string(chance) +
             R"(, "Common": {"Sets": )" + std::to_string(sets) + "}}}}}");
        EXPECT_EQ(GetNextBox().box, box) << sets;
        EXPECT_EQ(GetNextBox().rest, rest) << sets;
    }
}

// Four of them, whose boards tell whether they have a character.
struct Drums : InWorld {
    Ref<RDRankValueObj> drums;
    std::string events;                                // s: it starts, c: it shows its other side, e: it stands still

    void SetUp() override {
        InWorld::SetUp();
        std::string all;
        // Each drum gets a board with a text and an object for its back, and numObjs lists them
        // from N0, the units, upwards.
        for (int i = 0; i < 4; ++i)
            all += Format(R"(<Object name='N{0}'><RDRankNumObj valueText='Board/Value' board='Board' backObj='Back'/><Object name='Back'/>
                             <Object name='Board'><Object name='Value'><Text/></Object></Object></Object>)", i);
        const auto screen = NewObject("Screen");
        screen->Attach(MakeTree(ReadLayout("<Object name='Drums'><RDRankValueObj numObjs='N0; N1; N2; N3'/>" + all + "</Object>")));
        drums = screen->GetFirstBelow<RDRankValueObj>();
        Frames(1);
    }
    // Reads from N3 down to N0, so that the text looks as on the screen. A board that is off
    // becomes a space, which keeps the result at four characters.
    std::string shown() const {
        std::string text;
        for (auto name : {"N3", "N2", "N1", "N0"}) {
            const auto board = drums->Owner()->Find(name)->Find("Board");
            text += board->IsOn() ? board->Find("Value")->Get<Text>()->GetText() : " ";
        }
        return text;
    }
    void turn(RDCommon::NumSurface surface) {
        // The event's number picks a letter from "sce", so this text depends on the order of
        // TurnEvent.
        drums->ExecTurn(surface, {drums, [this](int drum, RDRankNumObj::TurnEvent event) { events += std::to_string(drum) + " sce"[int(event)]; }});
    }
};

TEST_F(Drums, ShowNumbersAndTextsFromTheUnitsOn) {
    using enum RDCommon::NumSurface;
    // Leading places stay empty, but 0 still shows its digit. What doesn't fit in four places
    // becomes 9999, and a negative number clears the drums.
    const struct { int number; const char* expected; } NUMBERS[] = {{0, "   0"}, {42, "  42"}, {12345, "9999"}, {-1, "    "}};
    for (auto& [number, expected] : NUMBERS) {
        drums->SetValue(number, Face);
        EXPECT_EQ(shown(), expected) << number;
    }
    drums->SetText("---", Face);
    EXPECT_EQ(shown(), " ---");
    drums->SetText("12345", Face);
    // A text is aligned to the right like a number, but when it is too long it loses its first
    // characters instead of being capped.
    EXPECT_EQ(shown(), "2345");
}

TEST_F(Drums, TurnOneAfterTheOtherAndOnlyToTheirOtherSide) {
    using enum RDCommon::NumSurface;
    drums->SetValue(7, Face);
    turn(Face);
    while (drums->IsBusy()) Frames(1);
    EXPECT_EQ(events, "") << "they show it already";
    // Turns away from the side that shows; the call for Face right after it meets busy drums and
    // adds no events.
    turn(None);
    turn(Face);                                        // too early
    while (drums->IsBusy()) Frames(1);
    // A drum starts when the one before it shows its other side, not when that one has come to
    // rest: 1s stands between 0c and 0e. Every drum starts, changes and ends once.
    EXPECT_EQ(events, "0s0c1s0e1c2s1e2c3s2e3c3e");
    EXPECT_EQ(drums->Owner()->Find("N0")->Place().Rotation().Euler().y, 180);
}

}    // namespace
