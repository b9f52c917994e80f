// Which cards the directory lists: a dozen of them, by their rows.
#include "client/directory/DirectoryCards.h"
#include "engine/data/Base64.h"
#include "engine/device/Clock.h"
#include "tests/client/master/MasterTables.h"

using Constants::Card::FILTER;
using Constants::Card::ORDER;
using Constants::Card::SORT;
using DTDataManager::MODE;

namespace {

struct DirectoryCardsTest : MasterTables {
    using Ids = DirectoryCards::CardIds;
    DirectoryCards cards;

    void SetUp() override {
        MasterTables::SetUp();
        // Time stands still at noon of this day, so the dates of sale in the rows below can be
        // tested to the second.
        Clock::Drive(DateTime(2026, 4, 1, 12));
        std::string rows = "id\tbook_id\tcard_player_id\tclub_id\tcard_season_id\tcard_grade\tis_glory\tcard_number\tpos_cat_id\tcard_rarity_id\tis_visible_book\temission_start_dt\temission_end_dt\tcard_full_name\tcard_uniform_name\n";
        // Fills in the columns that most rows share. The default name is a lone tab, which leaves
        // both name columns empty while keeping their number right.
        const auto add = [&](const char* row, const char* from = "2019-01-01", const char* to = "2030-01-01", int isVisible = 1, const char* name = "\t") {
            rows += std::string(row) + "\t" + std::to_string(isVisible) + "\t" + from + "\t" + to + "\t" + name + "\n";
        };
        //   id book player club season grade glory number position rarity
        add("1\t1\t10\t7\t201901\t5\t1\t23\tMF\t5");
        add("2\t2\t10\t7\t201901\t4\t1\t23\tMF\t4");
        // The full name is a key into MasterString, the uniform name is plain text. Cards 3 and 4
        // are the same but for their numbers, to see which of two equals wins.
        add("3\t3\t11\t7\t201901\t5\t1\t7\tMF\t5", "2019-01-01", "2030-01-01", 1, "NAME\tTANAKA");
        add("4\t4\t11\t7\t201901\t5\t1\t7\tMF\t5", "2019-01-01", "2030-01-01", 1, "NAME\tTANAKA");
        add("5\t5\t12\t7\t201901\t9\t1\t1\tGK\t5");
        add("6\t6\t13\t7\t201902\t6\t1\t9\tFW\t3");
        add("7\t7\t13\t7\t201901\t9\t0\t9\tFW\t2");                    // not a glory card
        add("8\t8\t14\t7\t202001\t6\t1\t2\tDF\t5");
        add("9\t9\t15\t8\t201901\t6\t1\t3\tDF\t5");                    // of another club
        add("10\t10\t16\t7\t201901\t6\t1\t4\tDF\t5", "2019-01-01", "2026-04-01 11:59:59");    // a second ago
        add("11\t11\t17\t7\t201901\t6\t1\t5\tDF\t5", "2026-04-01 12:00:00");                 // right now
        add("12\t12\t18\t7\t201901\t6\t1\t6\tDF\t5", "2019-01-01", "2030-01-01", 0);
        use("MasterCard", rows);
        use("MasterString", "key\tvalue\nNAME\tたなか 一郎\n");
        use("MasterCountry", "id\tforeigners_class\n1\t0\n");
        cards.Mode = MODE::EJECT;
        cards.ClubId = 7;
        cards.SeasonId = 201901;
    }
    void TearDown() override {
        Clock::Release();
        MasterTables::TearDown();
    }
    // Sets one bit for each book, the lowest bit of a byte first: book 10 is bit 2 of the second
    // byte. Two bytes hold the books 0 to 15, enough for the twelve rows.
    void own(std::initializer_list<int> books) {
        std::string flags(2, '\0');
        for (const int book : books) flags[std::size_t(book / 8)] = char(flags[std::size_t(book / 8)] | 1 << book % 8);
        cards.SetFlags(ToBase64(flags));
    }
};

TEST_F(DirectoryCardsTest, TheBestOfEachPlayerComesByPositionAndNumber) {
    // Goalkeeper, defenders, midfielders, and within them by shirt number, so 7 comes before 23.
    // Card 1 beats card 2 of the same player by its grade. Of the equal cards 3 and 4 the later
    // one is taken.
    EXPECT_EQ(cards.Best(), (Ids{5, 11, 4, 1}));
    std::ranges::reverse(cards.Positions);
    // Turning the positions round leaves the numbers within them ascending: 4 still comes before
    // 1.
    EXPECT_EQ(cards.Best(), (Ids{4, 1, 11, 5}));
    cards.SeasonId = 201902;                               // with those before it, in the same year
    EXPECT_EQ(cards.Best(), (Ids{6, 4, 1, 11, 5}));
    cards.SeasonId = 202001;
    // The first four digits are the year, so nothing of 2019 is carried over.
    EXPECT_EQ(cards.Best(), Ids{8});
    EXPECT_EQ(cards.Seasons(), (std::vector<std::uint32_t>{201901, 201902, 202001}));
}

TEST_F(DirectoryCardsTest, OnlyWhatTheCardBookKnowsIsOwned) {
    // Without any flags nothing is owned, and asking is allowed.
    EXPECT_TRUE(cards.OwnedPlayers().empty() && !cards.IsOwned(1));
    cards.Mode = MODE::POSSESS;
    EXPECT_TRUE(cards.Best().empty());
    own({2, 7, 10, 12});
    // Card 2 stands for its player although card 1 has the higher grade, because that one isn't
    // owned. Card 7 is missing since it is no glory card.
    EXPECT_EQ(cards.Best(), (Ids{10, 2}));                 // also what can't be had any more, but never what is hidden
    cards.Mode = MODE::EJECT;
    // In this mode the owned card 10 doesn't count for its player, as its time is over, and
    // neither does the hidden card 12.
    EXPECT_EQ(cards.OwnedPlayers(), (std::set<std::uint32_t>{10, 13}));    // a plain card counts for its player
    cards.SetFlags("AQ==");                                // one byte: only the book 0
    EXPECT_FALSE(cards.IsOwned(1) || cards.IsOwned(8));
    // Text that can't be decoded leaves nothing owned, and the flags set before it are gone.
    cards.SetFlags("not base 64!");
    EXPECT_FALSE(cards.IsOwned(1));
}

TEST_F(DirectoryCardsTest, SearchAndFiltersNarrowBothLists) {
    // Half-width katakana has to find the hiragana of the full name.
    cards.Search = "ﾀﾅｶ";                                  // as typed on another keyboard
    EXPECT_EQ(cards.Best(), Ids{4});
    EXPECT_EQ(cards.OfPlayer(11).size(), 2u);
    // This one is found in the uniform name, whatever the case of its letters.
    cards.Search = "tana";
    EXPECT_EQ(cards.Best(), Ids{4});
    cards.Search = "suzuki";
    EXPECT_TRUE(cards.Best().empty() && cards.OfPlayer(11).empty());

    cards.Search.clear();
    // Card 1 has the higher grade but is filtered out before the best is chosen. The empty filter
    // for the type takes nothing away.
    cards.Filters = {{FILTER::RARITY, {4}}, {FILTER::TYPE, {}}};
    EXPECT_EQ(cards.Best(), Ids{2});                       // the best among those that were asked for
    EXPECT_EQ(cards.OfPlayer(10), Ids{2});
    cards.Filters = {{FILTER::CARD, {1}}};                 // plain cards: the club's page has none, and stays as it is
    EXPECT_EQ(cards.Best().size(), 4u);
    EXPECT_EQ(cards.OfPlayer(13), Ids{7});
}

TEST_F(DirectoryCardsTest, ThereIsRoomToNameThreeFiltersAndToSayThatThereAreMore) {
    // This table takes the place of the one from the set-up and holds the labels of four filters.
    // The text for foreign players isn't among them and still has to appear.
    use("MasterString", "key\tvalue\nTXT_CARD_POPUP__RARITY\tR\nTXT_CARD_POPUP__POSITION\tP\nTXT_CARD_POPUP__TYPE\tT\nTXT_CARD_SORT__GRADE\tG\n");
    using Texts = std::vector<std::string>;
    CardFilters filters{{FILTER::RARITY, {3}}, {FILTER::POSITION, {}}, {FILTER::OVERSEA, {1}}};
    // The position has no values, so it isn't named.
    EXPECT_EQ(DTDataManager::FilterTexts(filters), (Texts{"R", "外国籍"}));
    filters[FILTER::GRADE] = {1};
    EXPECT_EQ(DTDataManager::FilterTexts(filters), (Texts{"R", "G", "外国籍"}));
    // Now five filters are set. The first three keep their names and "etc" stands for the other
    // two.
    filters[FILTER::POSITION] = filters[FILTER::TYPE] = {1};
    EXPECT_EQ(DTDataManager::FilterTexts(filters), (Texts{"R", "P", "T", "etc"}));
}

TEST_F(DirectoryCardsTest, CardsOfAPlayerAreSorted) {
    cards.Sort = SORT::GRADE;
    cards.Order = ORDER::DESC;
    // The list of one player isn't bound to the page's season or to glory cards: 6 is of a later
    // season and 7 is a plain card.
    EXPECT_EQ(cards.OfPlayer(13), (Ids{7, 6}));
    EXPECT_EQ(cards.OfPlayer(11), (Ids{3, 4}));            // equals stay in the order of their rows
    cards.Order = ORDER::ASC;
    EXPECT_EQ(cards.OfPlayer(13), (Ids{6, 7}));
    // Ascending isn't simply the descending list read backwards, or the equal cards 3 and 4 would
    // change places.
    EXPECT_EQ(cards.OfPlayer(11), (Ids{3, 4}));
}

}    // namespace
