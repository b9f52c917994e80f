/*
 * Checks the layer that all master tables share: how cells become typed values, how views find
 * their rows, and which tables the reader refuses. A view holds no copy of its row, so it follows
 * when a replay's table takes the place of the game's. Numbers and dates that can't be read give a
 * default and a complaint that names table, row and column; enums throw instead.
 */
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Profile.h"
#include "tests/client/master/MasterTables.h"

using Qm::MasterData;
using Qm::MasterDataContainer;
using Qm::MasterDataDic;

namespace {

struct Master : MasterTables {};

TEST_F(Master, CellsReadWithTheirTypes) {
    use("MasterString", "key\tvalue\nTXT_A\tone\\ntwo\n");
    use("MasterCard", "id\tclub_id\tcard_type\tis_glory\tcard_nick_name\tbirth_d\n"
                      "5\t 42 \tNONE\tfalse\tTXT_A\t2018-09-03\n6\t-1\t7\t0\tTXT_B\t43466.5\n7\tx\tnone\t\t\tnan\n");
    const auto card = MasterData::Card[5], odd = MasterData::Card[6], broken = MasterData::Card[7];
    EXPECT_EQ(card.ClubId(), 42);
    EXPECT_TRUE(card.IsGlory());                                  // anything but "0"
    EXPECT_FALSE(odd.IsGlory());
    // The cell holds a key of MasterString, whose value has \n written out as two characters.
    // TXT_B has no entry there and gives an empty text without a complaint.
    EXPECT_EQ(card.CardNickName(), "one\ntwo");
    EXPECT_EQ(odd.CardNickName(), "");
    EXPECT_EQ(card.BirthD(), engine::DateTime(2018, 9, 3));
    // Dates may also be numbers of days, as spreadsheets store them: 43466 is 1 January 2019 and
    // the half is noon.
    EXPECT_EQ(odd.BirthD(), engine::DateTime(2019, 1, 1, 12));
    EXPECT_EQ(int(odd.CardType()), 7);
    EXPECT_EQ(Told(), "");

    EXPECT_EQ(odd.ClubId(), 0);
    EXPECT_EQ(Told(), "MasterData.GetUint parse failed (name:MasterCard, id:6, column:club_id) ");
    EXPECT_EQ(broken.BirthD(), engine::DateTime());
    EXPECT_EQ(Told(), "MasterData.GetDateTime parse failed (name:MasterCard, id:7, column:birth_d) Value:[nan] ");
    // The names of enums are matched by case: NONE was fine in row 5, none isn't.
    EXPECT_THROW(broken.CardType(), std::exception);
    Told();
    EXPECT_EQ(MasterData::Card[9].LeagueId(), 0);
    EXPECT_EQ(Told(), "MasterData.GetUint failed (name:MasterCard, id:9, column:league_id) ");
    EXPECT_FALSE(MasterData::Card[9].Exists() || MasterData::Badge.IsLoaded() || MasterData::Badge.Exists(1));
}

TEST_F(Master, ViewsFollowTheTablesInUse) {
    // The id is the second column here, as columns are found by name, and it may be negative. Rows
    // are visited in the table's order, not sorted by id.
    use("MasterCard", "club_id\tid\n1\t5\n2\t-3\n");
    const auto card = MasterData::Card[5];
    EXPECT_EQ(card.ClubId(), 1);
    std::string ids;
    for (auto each : MasterData::Card) ids += std::to_string(each.Id()) + " ";
    EXPECT_EQ(ids, "5 -3 ");

    MasterDataContainer::UseReplay({{"MasterCard", table("id\tclub_id\n5\t9\n")}});
    EXPECT_EQ(card.ClubId(), 9);
    MasterDataContainer::EndReplay();
    EXPECT_EQ(card.ClubId(), 1);
}

TEST_F(Master, DamagedTablesAreRefused) {
    const std::string good = content::MakeTable("id\tclub_id\n5\t9\n6\t\n", false);
    EXPECT_EQ(MasterDataDic::Read(good)->GetKeys().size(), 2);
    int whole = 0;    // cut behind a row it is a shorter table
    // Tries every length short of the whole. Two of them are good tables, the header alone and the
    // header with row 5. Only invalid_argument is caught, so a cut that fails in another way fails
    // the test.
    for (std::size_t size = 0; size < good.size(); ++size)
        try { MasterDataDic::Read(good.substr(0, size)), ++whole; } catch (const std::invalid_argument&) {}
    EXPECT_EQ(whole, 2);
    for (auto wrong : {"id\tid\n5\t5\n", "id\n5\n5\n", "id\nfive\n"})
        EXPECT_THROW(table(wrong), std::exception) << wrong;
}

}    // namespace
