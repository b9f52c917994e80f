// A player who enters all that the server plays, and is away when it ends.
#include "client/workdata/enums/UserStats.h"
#include "engine/data/Json.h"
#include "tests/standin/server/RichPlayer.h"
#include "tests/support/Friend.h"

using namespace standin;

namespace {

// Adds leaps in time to the rich player, and short ways to ask for a page and count his mails. The
// day he starts on is kept, as the days in the tests are counted from it.
struct Away : RichPlayer {
    const engine::DateTime begin = now;

    Away() : RichPlayer({.MatchSetting = 10, .Competitions = {{"league", 0}, {"spleague", 0}, {"tm2", 0}}}) {}     // matches of twenty seconds
    Value ask(const char* command, Data::Table parameters = {}) { return send(command, std::move(parameters))["Mode"]; }
    // Gives the page as JSON text, so that two answers can be compared whole. A page without
    // entries reads "{}".
    std::string tell(const char* command, const char* page) { return engine::ToJson(ask(command)[page].Table()); }
    // Days count from the beginning, not from the last visit: 15 and then 22 are a week apart.
    // Asking for the home page is his first request after the gap, and tests look at the results
    // after it.
    void comeBackOn(int day) {
        now = begin.AddSeconds(day * 86'400.);
        ask("mode.home.GetHomeData");
    }
    // Counts the mails whose text contains the given words, wherever they stand in it.
    std::size_t mails(const std::string& text) const {
        std::size_t count = 0;
        for (auto& [id, ignored] : user["Mails"].Table()) count += user["Mails"][id]["MailText"].Text().find(text) != std::string::npos;
        return count;
    }
};

}    // namespace

TEST_F(Away, FindsWhatHeHasWonMeanwhile) {
    comeBackOn(0);
    ask("mode.spleague.Entry");
    ask("mode.tm2.EnterTaikai", {{"ClubId", 3}});
    // Refers to the server's own notes instead of copying them: the score written through it
    // counts for the cup, and Entered is read from it again much later.
    const Value cup = Value(player.Notes)["Cup"];
    // Puts in a score of 9000 without a match. It has to come back as the best score in his
    // history.
    cup["Days.1"] = engine::Write(std::vector<std::uint64_t>{9000});

    comeBackOn(15);
    EXPECT_GT(mails("特別リーグ"), 0u);
    const Value popups = ask("mode.tm2.GetNewInfo")["Tm2.GetNewInfo.RewardPopups"];
    ASSERT_FALSE(popups.Table().empty());
    EXPECT_FALSE(popups["1.Rewards"].Table().empty());
    // The popups were asked for just before, and no other request came after them, so they have to
    // be told again after the restart. Asked for once more without a restart, they are gone.
    startAnew();
    EXPECT_FALSE(ask("mode.tm2.GetNewInfo")["Tm2.GetNewInfo.RewardPopups"].Table().empty()) << "the game has ended before he has read it";
    EXPECT_TRUE(ask("mode.tm2.GetNewInfo")["Tm2.GetNewInfo.RewardPopups"].Table().empty()) << "it is told once";
    EXPECT_FALSE(cup["Entered"].Flag()) << "another one has begun";
    const Value history = ask("mode.tm2.GetUserHistory")["Tm2.GetUserHistory.UserHistories"];
    // Kept for the user's records below, which have to show the same final place.
    const std::int64_t place = history["1.BestRank"].Number();
    EXPECT_EQ(history["1.BestTotalEpHiScore"].Number(), 9000);
    EXPECT_NE(history["1.TmNo"].Number(), work["Mode.Tm2.Taikais.2.TmNo"].Number()) << "clients take it for the one that is on";
    EXPECT_EQ(work["Mode.League.LastResult.LeagueNo"].Number(), 1) << "he can still look at it, and come for its rewards";

    const Value records = send("user.GetUserStats")["User.GetUserStats.UserStats"];
    using enum CSDEF::USER_STATS::CAT;
    EXPECT_EQ(records[std::uint64_t(TOTAL_TAIKAI_ENTRY)]["Value"].Number(), 1);
    EXPECT_EQ(records[std::uint64_t(BEST_TAIKAI_FINAL_RANK)]["Value"].Number(), place);

    // Counted now to show that another week brings no second mail about the special league.
    const std::size_t special = mails("特別リーグ");
    EXPECT_EQ(mails("前のシーズン"), 0u);
    comeBackOn(22);
    // The last result goes from league 1 to league 3 within this week, and the mails about the
    // previous season, none of which were there on day 15, have to come with it.
    EXPECT_EQ(work["Mode.League.LastResult.LeagueNo"].Number(), 3);
    EXPECT_GT(mails("前のシーズン"), 0u);
    EXPECT_EQ(mails("特別リーグ"), special);
}

// In each mode that tells once what it has brought: the rewards come once, and are told again to who has stopped there.
TEST_F(Away, IsToldAgainIfTheGameEndsThen) {
    comeBackOn(0);
    ask("mode.spleague.Entry");
    // Each entry has the request that brings the rewards, the part of the answer that shows them,
    // the flag in his saved data and the day of the visit. One player goes through them all, so
    // the days have to rise.
    struct { const char *command, *told, *flag; int day; } const PAGES[] = {
        {"mode.spleague.ReceiveReward", "SpLeague.ReceiveReward.RewardPopups", "SpLeague.IsReceived", 3},
        {"mode.league.ReceiveReward", "League.ReceiveReward.RewardPopups", "League.LastResult.IsReceived", 7}};
    for (auto& [command, told, flag, day] : PAGES) {
        comeBackOn(day);
        const std::string first = tell(command, told);
        // Taken after the first telling, so that rewards paid out a second time would show up as a
        // difference below.
        const auto balls = user["Pb"].Number(), mails = std::int64_t(user["Mails"].Table().size());
        EXPECT_NE(first, "{}") << command;
        EXPECT_TRUE(work["Mode"][flag].Flag()) << command;
        startAnew();
        ask("mode.home.GetHomeData");
        // The game ended straight after the answer, so the flag is taken back and the rewards can
        // be told again.
        EXPECT_FALSE(work["Mode"][flag].Flag()) << command;
        EXPECT_EQ(tell(command, told), first) << command;
        EXPECT_EQ(std::pair(user["Pb"].Number(), std::int64_t(user["Mails"].Table().size())), std::pair(balls, mails)) << command;
        // This time a request follows the answer before the restart, which shows that he went on
        // from the page, and so the flag stays.
        ask("mode.home.GetHomeData");
        startAnew();
        EXPECT_TRUE(work["Mode"][flag].Flag()) << command;
    }
}

TEST_F(Away, FindsTheRewardsOfAnEventWhoseDaysHeHasMissed) {
    comeBackOn(0);
    ask("mode.jd.GetEventData");
    // Sets the points directly, in place of the matches that would bring them. He doesn't return
    // until day 20.
    work["Mode.Jd.User.Pt"] = 25'000;
    comeBackOn(20);
    const std::size_t found = mails("ジュエルデュエル ");
    EXPECT_GT(found, 0u);
    comeBackOn(40);
    EXPECT_EQ(mails("ジュエルデュエル "), found) << "they come once";
}

TEST(WhoComesBackLater, HasThePlaceThatHeHad) {
    standin::GameServer server({});
    engine::DateTime now{2026, 4, 1, 12};
    Friend first{server, now}, second{server, now};
    // Gives the highest reward among the mails that mention a place (位), or 0 if there is none.
    // With several events behind him, a player is measured by his best one.
    const auto balls = [](Friend& one) {
        std::int64_t count = 0;
        const Value mails = Value(one.player.Work)["User.Mails"];
        for (auto& [id, ignored] : mails.Table())
            if (mails[id]["MailText"].Text().find("位") != std::string::npos) count = std::max(count, mails[id]["Reward.RewardValue"].Number());
        return count;
    };
    for (auto [one, points] : {std::pair{&first, 50'000}, {&second, 40'000}}) {
        one->Send("mode.home.GetHomeData");
        one->Send("mode.jd.GetEventData");
        one->Mode()["Jd.User.Pt"] = points;
    }
    // Three steps of 14 days, 42 in all. The first player returns after each and has points in the
    // following events too, while the second stays away.
    for (int event = 0; event < 3; ++event) {              // he goes on playing
        now = now.AddSeconds(14 * 86'400.);
        first.Send("mode.home.GetHomeData");
        if (event < 2) first.Mode()["Jd.User.Pt"] = 10'000;
    }
    // His first visit since the points were set. His 40,000 must still earn him a place, below the
    // one for 50,000.
    second.Send("mode.home.GetHomeData");
    EXPECT_GT(balls(first), balls(second));
    EXPECT_GT(balls(second), 0);
}

TEST(WhoComesHomeLater, IsWelcomedAsOthersAre) {
    standin::GameServer server({});
    engine::DateTime now{2026, 4, 1, 12};
    server.SetClock(now);
    Friend late{server, now};
    now = now.AddSeconds(40 * 86'400.);                    // he had left the game before his first match
    late.Send("user.ReceiveMails");
    const Value mails = Value(late.player.Work)["User.Mails"];
    // The number before the daily login. The same mails are counted again afterwards, and none may
    // have been lost.
    const std::size_t found = mails.Table().size();
    late.Send("user.DoDailyLogin");
    EXPECT_GE(mails.Table().size(), found) << "they wait from now on";
}
