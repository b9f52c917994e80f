// What the home screen and the match menu decide by themselves.
#include "client/common/cards/OwnCard.h"
#include "client/home/HomeCard.h"
#include "client/home/MailBoxUtil.h"
#include "client/home/matchmenu/MTDataManager.h"
#include "client/home/review/SRLocalDataManager.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "engine/data/Json.h"
#include "engine/device/Clock.h"
#include "engine/text/Format.h"
#include "tests/client/master/MasterTables.h"
#include "tests/support/DataFolder.h"

using namespace MTDataManager;
using Qm::WorkData::Work;

namespace {

// 12:00 in Japan.
struct AtNoon : MasterTables {
    DataFolder folder;

    void SetUp() override {
        MasterTables::SetUp();
        // The clock is driven in UTC, nine hours behind Japan: 3:00 here is noon there.
        Clock::Drive(DateTime(2026, 4, 1, 3));
    }
    void TearDown() override {
        Clock::Release();
        MasterTables::TearDown();
    }
    // Hours are those of Japan on the day the clock is set to, so 12 means just now.
    static DateTime hour(int hour) { return DateTime(2026, 4, 1, hour); }
};

// ---- Match menu ----------------------------------------------------------------------------------------------------

using MatchMenu = AtNoon;

TEST_F(MatchMenu, ACampaignOfSeveralModesIsShownOnceUntilItsFirstEnd) {
    const auto line = [](std::uint32_t id, int start, int end) { return CampaignInfo{.id = id, .timeStart = hour(start), .timeEnd = hour(end)}; };
    Campaigns lines{line(1, 9, 18), line(2, 9, 20)};
    // Lines with a known id that have begun are joined, and the earlier end wins: 1 keeps its
    // start at 9 but ends at 15, 2 ends at 12. The one from 13 to 14 has not begun and becomes an
    // entry of its own.
    AddRangeCampaign(lines, {line(1, 10, 15), line(1, 13, 14), line(2, 8, 12)});    // the second one comes later; the last ends just now
    ASSERT_EQ(lines.size(), 3u);
    EXPECT_EQ(lines[0].timeEnd, hour(15));
    EXPECT_EQ(lines[0].timeStart, hour(9));
    EXPECT_EQ(lines[1].timeEnd, hour(12));
    EXPECT_EQ(lines[2].timeStart, hour(13));
}

TEST_F(MatchMenu, TellsOfWhatIsOpenElseOfWhatOpensNext) {
    const auto ids = [](auto list) {
        std::string text;
        for (auto& each : list) text += std::to_string(each.Id) + " ";
        return text;
    };
    // At noon 5 and 6 are open, as both the start and the end of a time count as inside. 4 is
    // over. The next start is 15:00, which 7 and 8 share, so 9 at 17:00 is left out. An id given
    // twice is listed once.
    const std::vector<SPInfo> times{{7, hour(15), hour(16)}, {5, hour(12), hour(13)}, {6, hour(9), hour(12)}, {5, hour(11), hour(14)},
                                    {8, hour(15), hour(17)}, {7, hour(15), hour(18)}, {9, hour(17), hour(18)}, {4, hour(8), hour(9)}};
    EXPECT_EQ(ids(GetSpInfosNow(times)), "6 5 ");
    EXPECT_EQ(ids(GetSpInfosNext(times)), "7 8 ");

    const auto line = [](std::uint32_t id, int start, int end) { return CampaignInfo{.id = id, .timeStart = hour(start), .timeEnd = hour(end)}; };
    // None is open here, so those with the earliest start to come, 13:00, are given. The one
    // without times and the one already over are passed by.
    const auto next = GetCampaignInfosRecently({line(1, 14, 15), line(2, 9, 10), {.id = 3}, line(4, 13, 15), line(5, 13, 14)});
    ASSERT_EQ(next.size(), 2u);
    EXPECT_EQ(next[0].id, 4u);
    EXPECT_EQ(next[1].id, 5u);
    // As soon as one is open, it is told of instead of the next one.
    EXPECT_EQ(GetCampaignInfosRecently({line(1, 13, 15), line(2, 11, 13)}).at(0).id, 2u);
}

// ---- Reviews -------------------------------------------------------------------------------------------------------

using Reviews = AtNoon;

TEST_F(Reviews, AreAskedForAtEachStepAndNotForAMonthAfterOne) {
    using namespace Review::SRLocalDataManager;
    // The cases below count up from nothing, so the saved counter has to be empty first.
    Qm::LocalSaveData::ClearData();
    // Sets the count at which a review was last asked for, then moves the counter on by the
    // difference to reach now. A review is due if a step lies after asked and not after now: 2 and
    // 11 are such steps, but none lies from 3 to 10.
    const auto isDueAt = [](std::uint32_t asked, std::uint32_t now) {
        UpdateCntReview(asked);
        AddCntNow(now - GetCntNow());
        return IsDisp();
    };
    EXPECT_FALSE(isDueAt(0, 1));
    EXPECT_TRUE(isDueAt(0, 2));
    EXPECT_FALSE(isDueAt(2, 10));
    EXPECT_FALSE(isDueAt(5, 10));
    EXPECT_TRUE(isDueAt(5, 11));

    UpdateDateReview(hour(12));
    // Exactly one month after the date above is still too early; one second more is enough.
    Clock::Drive(DateTime(2026, 5, 1, 3));
    EXPECT_FALSE(IsDisp());
    Clock::Drive(DateTime(2026, 5, 1, 3, 0, 1));
    EXPECT_TRUE(IsDisp());
}

// ---- Key players ---------------------------------------------------------------------------------------------------

struct KeyPlayers : AtNoon {
    // One letter a starter, by his place: g d m f. The stronger, the later.
    std::string of(const std::string& places, int captain) {
        // Each call makes its own tables, so what was loaded for the call before must go first.
        Qm::MasterDataContainer::Clear();
        std::string formation = "id", roles = "1", owned, deck, cards = "id\tcard_rarity_id\tcard_series_id\tpos_cat_id";
        for (std::string kind : {"ofe", "tec", "stm", "def", "pow", "spd"}) cards += "\t" + kind + "_min\t" + kind + "_max\t" + kind + "_lbmax";
        for (std::string role : {"gk", "cb", "rsb", "lsb", "dmf", "rmf", "lmf", "cmf", "omf", "rwg", "lwg", "st", "cf"}) cards += "\tpos_apt_" + role;
        int id = 0;
        for (char place : places) {
            ++id;
            formation += Format("\tpos{0}_role", id);
            roles += place == 'g' ? "\tGK" : place == 'd' ? "\tCB" : place == 'm' ? "\tCMF" : "\tCF";
            cards += Format("\n{0}\t1\t0\t2", id);
            // Six kinds with three columns make 18, and the 13 roles follow; both numbers must
            // match the headers built above. Values grow by 5 a card, so player 11 has 55 and is
            // the strongest.
            for (int i = 0; i < 18; ++i) cards += Format("\t{0}", id * 5);
            for (int i = 0; i < 13; ++i) cards += "\t2";
            // Card, user card and place share one number, so the returned ids can be read as
            // places in the text.
            owned += Format("\"{0}\":{{\"UserCardId\":{0},\"CardId\":{0}}},", id);
            deck += Format("\"Pos{0}UserCardId\":{0},", id);
        }
        use("MasterFormation", formation + "\n" + roles + "\n");
        use("MasterCard", cards + "\n");
        use("MasterCardRarity", "id\tcard_rarity_id\tcard_series_id\tmax_card_level\n1\t1\t0\t50\n");
        use("MasterCardLevel", "id\tcard_rarity_id\tcard_series_id\tcard_level\treq_card_exp\n1\t1\t0\t1\t0\n");
        // Drops the comma after the last card, which JSON would not take. This needs at least one
        // player. The deck keeps its comma, as more fields follow it.
        owned.pop_back();
        Work::Init();
        // Format turns the doubled braces into single ones, so the eight at the end close four
        // tables: the deck, Decks, User and the whole.
        Work::Import(ParseJson(R"({"User":{"CurrentDeckId":1,"Cards":{)" + owned + R"(},"Decks":{"1":{"DeckId":1,)" + deck +
                               Format("\"CpPosIndex\":{0},\"FormationId\":1}}}}}}}}", captain)));
        std::string text;
        for (auto player : HomeCard::get3dTargetIds()) text += std::to_string(player) + " ";
        return text;
    }
    void TearDown() override { AtNoon::TearDown(); Work::Init(); }
};

TEST_F(KeyPlayers, AreTheCaptainAndTheBestOfEachLine) {
    // After the captain come the best of attack, midfield and defence, and then the keeper. Places
    // 2 to 5 defend, 6 to 8 are midfield and 9 to 11 attack.
    EXPECT_EQ(of("gddddmmmfff", 6), "6 11 8 5 1 ");
    // Without a captain there is no list at all, not one without its first entry.
    EXPECT_EQ(of("gddddmmmfff", 0), "");
    EXPECT_EQ(of("gddddmmmfff", 1), "1 11 8 5 2 ") << "the captain keeps goal: the line with most players left helps out";
    // Only the line of defenders has a best one, 11. The empty places for keeper, midfield and
    // attack are filled with 2, 3 and 4, the first of that line not yet taken.
    EXPECT_EQ(of("ddddddddddd", 1), "1 4 3 11 2 ");
}

// ---- Presents ------------------------------------------------------------------------------------------------------

TEST(Presents, HaveTheirWordsFilledIn) {
    EXPECT_EQ(MailBoxUtil::FillIn("{0}から{1}", "A,B"), "AからB");
    // Blank words leave the text as it is, marks included.
    EXPECT_EQ(MailBoxUtil::FillIn("{0}と{1}", " "), "{0}と{1}");
    // An empty word between commas keeps its place, so {2} still gets C.
    EXPECT_EQ(MailBoxUtil::FillIn("{0}{1}{2}", "A,,C"), "AC");
}

}    // namespace
