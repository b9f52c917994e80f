// The profile: players wear and show only what is theirs.
#include "client/workdata/enums/UserStats.h"
#include "tests/standin/server/RichPlayer.h"

using standin::Refusal;

namespace {

// Works on the rich player of RichPlayer and sends the same commands a client would, so a refusal
// arrives here as a thrown Refusal.
struct Profile : RichPlayer {
    std::int64_t team(const char* path) { return user["Team"][path].Number(); }
    // Both kits go in one command. The colour is used twice, as the home main colour and the away
    // sub colour, while the other two stay 1, so a bad one is tried in both kits at once.
    void wear(int home, int away, int socks = 102, int color = 3) {
        send("user.SetUserUniform", {{"HomeUniformId", home}, {"HomeSocksUniformId", socks}, {"HomeMainColorId", color}, {"HomeSubColorId", 1},
                                     {"AwayUniformId", away}, {"AwaySocksUniformId", 101},   {"AwayMainColorId", 1},      {"AwaySubColorId", color}});
    }
};

TEST_F(Profile, ClothesAreOnesOwn) {
    wear(1, 1012);                                     // what he wears already; the second kit of his club
    EXPECT_EQ(team("HomeUniform.SocksUniformId"), 102);
    EXPECT_EQ(team("AwayUniform.UniformId"), 1012);
    wear(9011, 9012);                                  // he was given the first of the two
    // The rows start from 9011, 9012, 101, 1 and change one part at a time: home kit, away kit,
    // home kit again, socks, colour. The last has zeros everywhere. A row with two wrong parts
    // wouldn't tell which check refused it.
    for (auto [home, away, socks, color] : {std::array{1021, 9012, 101, 1}, {9011, 1022, 101, 1}, {101, 9012, 101, 1}, {9011, 9012, 1011, 1}, {9011, 9012, 101, 99}, {0, 0, 0, 0}})
        EXPECT_THROW(wear(home, away, socks, color), Refusal) << home << " " << away << " " << socks << " " << color;
    // 9011 comes from the last outfit that was accepted, so the refused ones have left nothing
    // behind.
    EXPECT_EQ(team("HomeUniform.UniformId"), 9011);
}

TEST_F(Profile, ANewClubBringsItsKitsAndPlaysInTheDecks) {
    send("user.SetUserFavoriteTeam", {{"EmblemId", 4}});
    EXPECT_EQ(std::tuple(team("EmblemId"), team("HomeUniform.UniformId"), team("AwayUniform.UniformId")), std::tuple(4, 1041, 1042));
    EXPECT_EQ(user["Team.TeamName"].Text(), "星海コメット");
    // Decks 1 and 6 take the club of the new emblem, while deck 2 keeps club 1.
    EXPECT_EQ(std::tuple(user["Decks.1.ClubId"].Number(), user["Decks.6.ClubId"].Number(), user["Decks.2.ClubId"].Number()), std::tuple(4, 4, 1));
    EXPECT_THROW(send("user.SetUserFavoriteTeam", {{"EmblemId", 1386}}), Refusal);
}

TEST_F(Profile, NamesAndBadgesAreLookedAt) {
    // The first four show nothing at all. Then come the word for "official", markup, sixteen
    // characters, and a letter with four marks on it.
    for (const char* name : {"", "  ", "\u200B\u3164", "\uFE0F", "公式", "<b>", "一二三四五六七八九十一二三四五六", "e\u0323\u0323\u0323\u0323"})
        EXPECT_THROW(send("user.SetUserName", {{"name", name}}), Refusal) << name;
    const char* rainbows = "太郎\uFE0F\u200D\uFE0F\u200D";        // two flags, without what clients leave out of them
    // The other side of the same limits: fifteen characters pass, and so do two marks on one
    // letter, which Vietnamese and Thai need.
    for (const char* name : {"Vie\u0323\u0302t", "ที่นี่", rainbows, "一二三四五六七八九十一二三四五"}) send("user.SetUserName", {{"name", name}});
    // The long name is accepted in the next command, so it is the short one that is refused here:
    // both are looked at.
    EXPECT_THROW(send("user.SetUserTeamName", {{"TeamName", "みなとFC"}, {"ShortTeamName", "公式"}}), Refusal);
    send("user.SetUserTeamName", {{"TeamName", "みなとFC"}, {"ShortTeamName", "みなと"}});
    EXPECT_EQ(user["Team.ShortTeamName"].Text(), "みなと");
    EXPECT_THROW(send("user.SetUserCountryId", {{"CountryId", 999}}), Refusal);
    send("user.SetUserCountryId", {{"CountryId", 2}});
    EXPECT_EQ(team("CountryId"), 2);
    // Taken away first, so that the badge is refused for not being the player's own.
    user["BadgeIds.1003"].Remove();
    EXPECT_THROW(send("user.SetUserBadgeId", {{"BadgeId", 1003}}), Refusal);
    send("user.SetUserBadgeId", {{"BadgeId", 1000}});
    send("user.SetUserBadgeId", {{"BadgeId", 0}});
    EXPECT_EQ(team("BadgeId"), 0);
    EXPECT_THROW(send("user.SetUserEmblem", {{"EmblemId", 77}}), Refusal);
}

TEST_F(Profile, RecordsTellOfAllModes) {
    using enum CSDEF::USER_STATS::CAT;
    // Asks the server anew at each call, so the numbers before and after a match can be compared.
    const auto record = [&](CSDEF::USER_STATS::CAT kind) { return send("user.GetUserStats")["User.GetUserStats.UserStats"][std::uint64_t(kind)]["Value"].Number(); };
    const auto versus = record(TOTAL_VSMODE_PLAY), eleven = record(TOTAL_ELEVEN_MATCH_PLAY), masters = record(TOTAL_EPP_LV_5);
    EXPECT_EQ(record(BEST_TAIKAI_FINAL_RANK), 0);
    send("mode.vs.EnterMatch", {{"DeckId", 1}, {"UniformSide", 1}, {"ConsumeBp", 1}});
    // The match may be ended only after a poll has told of its start.
    while (!send("mode.vs.Polling")["StartMatch"].Exists()) {}
    send("match.EndMatch", {{"SelfScore", 1}, {"SelfCipherScore", 1 ^ 0x5AA5}});
    user["Cards"][std::uint64_t(user["Decks.1.Pos1UserCardId"].Number())]["EpLevel"] = 5;
    // All three entries count as finals, while the entries into cups come from Records.Cups, which
    // is 4. Rank 0 isn't taken for the best one, so the answer is 31, the lower of 31 and 40.
    Value(player.Notes)["CupHistory"] = Data::Table{{"1", Data::Table{{"BestRank", 0}}}, {"2", Data::Table{{"BestRank", 31}}}, {"3", Data::Table{{"BestRank", 40}}}};
    Value(player.Notes)["Records.Cups"] = 4;
    EXPECT_EQ(std::tuple(record(TOTAL_VSMODE_PLAY), record(TOTAL_ELEVEN_MATCH_PLAY), record(TOTAL_EPP_LV_5)), std::tuple(versus + 1, eleven, masters + 1));
    const auto met = record(CARD_BOOK_CNT);            // also those who have gone since
    user["Cards"] = Data::Table();
    EXPECT_EQ(record(CARD_BOOK_CNT), met);
    EXPECT_EQ(std::tuple(record(TOTAL_TAIKAI_ENTRY), record(TOTAL_TAIKAI_FINALIST), record(BEST_TAIKAI_FINAL_RANK)), std::tuple(4, 3, 31));
}

}    // namespace
