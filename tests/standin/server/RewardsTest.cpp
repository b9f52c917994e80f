// Missions, log-in bonuses, draws and presents: each is given once, and not after its time.
#include "client/workdata/enums/Item.h"
#include "client/workdata/enums/User.h"
#include "standin/server/Deeds.h"
#include "standin/server/Mails.h"
#include "standin/server/Purse.h"
#include "standin/server/Tables.h"
#include "tests/standin/server/RichPlayer.h"

#include <set>

using namespace standin;
using engine::DateTime;

namespace {

struct Rewards : RichPlayer {
    static constexpr double DAY = 24 * 3600;
};

TEST_F(Rewards, OfMissionsFollowWhatPlayersDo) {
    const auto receive = [&] { send("mode.mission.ReceiveReward", {{"MissionId", 16}, {"NormaNo", 1}}); };
    EXPECT_THROW(receive(), Refusal) << "not done yet";
    // A Call keeps the time at which it was made. This one can be used again below because now
    // doesn't move until after the last Count.
    Call drawn = call();
    // Stands for a draw: only the count matters to the mission, so no draw command is sent.
    Count(drawn, Deed::DRAW);
    receive();
    EXPECT_THROW(receive(), Refusal) << "a second time";

    // Two dates matter: goals stop counting at the start of the results, which is set to this
    // moment, and rewards can be fetched until the end, a day later. Two days on, both are past.
    user["Mission.EventSchedule.1.EventResultStartDt"] = now.ToText();
    user["Mission.EventSchedule.1.EventEndDt"] = now.AddSeconds(DAY).ToText();
    const auto goals = user["Mission.Missions.8.Progress"].Number();
    Count(drawn, Deed::CUP_GOAL, 20);
    EXPECT_EQ(user["Mission.Missions.8.Progress"].Number(), goals) << "the event is over";
    now = now.AddSeconds(2 * DAY);
    EXPECT_THROW(send("mode.mission.ReceiveReward", {{"MissionId", 7}, {"NormaNo", 1}}), Refusal) << "and its rewards are gone";
}

// The player hears of the new day only after the match.
TEST_F(Rewards, OfMissionsAndTheCampaignAreForTheDayOnWhichAMatchEnds) {
    // Both are views, so the assignments below change the player's data, and later reads show what
    // the server has made of it.
    const Value played = user["Mission.Missions.4.Progress"], campaign = work["Mode.Tc"];
    send("mode.home.GetHomeData");
    played = 0;
    // The limit of the first day is used up. If the match were still counted for that day it would
    // bring no points, so a rise shows that the new day was recognised.
    campaign["TodayMatchCnt"] = campaign["TodayMatchCntMax"].Number();
    const std::int64_t points = campaign["Pt"].Number();
    // Noon and 15.1 hours make 3:06 on the next day. The match is counted before the player has
    // logged in on that day.
    now = now.AddSeconds(15.1 * 3600);
    Call late = call();
    Count(late, Deed::MATCH);
    EXPECT_GT(campaign["Pt"].Number(), points);
    // The log-in that follows must not begin the day a second time: the match already counted has
    // to stay, so both counts are 1 and not 0.
    send("user.DoDailyLogin");
    send("mode.home.GetHomeData");
    EXPECT_EQ(played.Number(), 1);
    EXPECT_EQ(campaign["TodayMatchCnt"].Number(), 1);
}

// Who has chosen automatic yells needn't look at his club's matches for them.
TEST_F(Rewards, OfALogInCheerTheClubOnIfThePlayerWantsIt) {
    // Adds up the yells for all matches, because it doesn't matter here which match they went to.
    const auto yells = [&] {
        std::int64_t all = 0;
        for (auto& [match, count] : Value(player.Notes)["Yells"].Table()) all += count.Whole();
        return all;
    };
    send("mode.clubsupporters.GetEventData");
    now = now.AddSeconds(DAY);
    send("user.DoDailyLogin");
    EXPECT_EQ(yells(), 0);
    send("mode.clubsupporters.InitAutoYell", {{"IsAutoYell", true}});
    // Choosing automatic yells already sends some at once, without waiting for the next log-in.
    const auto before = yells();
    EXPECT_GT(before, 0);
    now = now.AddSeconds(DAY);
    send("user.DoDailyLogin");
    EXPECT_GT(yells(), before);
}

TEST_F(Rewards, OfMissionsAreNotGivenTwiceForOneStepOrAfterTheirDay) {
    const auto receive = [&](int mission) { send("mode.mission.ReceiveReward", {{"MissionId", mission}, {"NormaNo", 1}}); };
    // Enough for the second step as well. What is refused below is asking for step 1 again, not a
    // lack of progress.
    user["Mission.Missions.3.Progress"] = 30;
    receive(3);
    EXPECT_THROW(receive(3), Refusal) << "the next step is done, too, but it is the same request";

    const auto all = [&](int category) { return send("mode.mission.AllReceiveReward", {{"MissionCategory", category}, {"EventId", 0}})["Mode.Mission.ReceiveRewardList"].Table().size(); };
    constexpr int DAILY = 3, WEEKLY = 4;
    // Set before the day changes, so that there is something that could wrongly be handed out
    // afterwards.
    user["Mission.Missions.6.Progress"] = 20;
    // 1 April 2026 is a Wednesday, and the next day still belongs to the same week: daily rewards
    // have gone, weekly ones remain.
    now = now.AddSeconds(DAY);
    EXPECT_EQ(all(DAILY), 0u) << "of yesterday";
    EXPECT_GT(all(WEEKLY), 0u);
    user["Mission.Missions.13.Progress"] = 3;
    // Seven days always lead into another week, on whatever day weeks begin.
    now = now.AddSeconds(7 * DAY);
    EXPECT_EQ(all(WEEKLY), 0u) << "of last week";
}

TEST_F(Rewards, OfDecksCountTheMostThatOneWasWorth) {
    constexpr int MISSION = 18;
    const auto receive = [&](int step) { send("mode.mission.ReceiveReward", {{"MissionId", MISSION}, {"NormaNo", step}}); };
    // The lower value comes second on purpose: the progress must stay at 49,000 and not follow the
    // last one told.
    for (const int value : {49'000, 41'000}) send("user.MissionMaxDeckValue", {{"DeckId", 1}, {"TotalValue", value}});
    EXPECT_EQ(user["Mission.Missions"][std::uint64_t(MISSION)]["Progress"].Number(), 49'000);
    receive(1);
    // 49,000 is enough for the first step only.
    EXPECT_THROW(receive(2), Refusal);
    EXPECT_EQ(user["Mission.Missions"][std::uint64_t(MISSION)]["NormaCondCat1"].Number(), 51) << "clients go on telling";
}

TEST_F(Rewards, OfLogInsComeOnceADay) {
    const auto log = [&] { send("user.DoDailyLogin"); return user["LoginBonus.LoginStampProgress"].Number(); };
    now = now.AddSeconds(DAY);
    EXPECT_EQ(log(), 1);
    // A second log-in on the same day leaves the stamp where it was.
    EXPECT_EQ(log(), 1);
    EXPECT_EQ(user["LoginBonus.SpLoginBonusId"].Number(), 1);
    for (int day = 2; day <= 8; ++day) {
        now = now.AddSeconds(DAY);
        EXPECT_EQ(log(), day);
    }
    EXPECT_EQ(user["LoginBonus.SpLoginBonusId"].Number(), 0) << "both have been given";
    EXPECT_EQ(user["LoginBonus.LoginBonusId"].Number(), 100) << "the one of the month has seven days";
    // Eight days have been logged: seven fill the monthly bonus, and the eighth is the first of
    // its next round.
    EXPECT_EQ(user["LoginBonus.LoginCnt"].Number(), 1);
}

TEST_F(Rewards, OfLogInsThatAreADrawWaitInThePresentBox) {
    now = {2026, 5, 1, 12};
    const std::size_t cards = user["Cards"].Table().size();
    for (int day = 1; day <= 7; ++day, now = now.AddSeconds(DAY)) send("user.DoDailyLogin");
    // The lottery of the seventh day is not drawn at log-in, so the number of cards stays the same
    // and the present keeps its kind.
    EXPECT_EQ(user["Cards"].Table().size(), cards) << "nobody comes unseen";
    // LastMail in the notes holds the number of the newest mail, which is how tests find what was
    // posted last.
    const Value last = user["Mails"][std::uint64_t(call().Notes["LastMail"].Number())];
    EXPECT_EQ(last["Reward.RewardCat1"].Number(), int(CATE::CARD_LOTTERY));
}

TEST_F(Rewards, OfTheCampaignCostPointsOnceNothingIsFree) {
    const Value campaign = work["Mode.Tc"];
    for (int draw = 0; draw < 3; ++draw) EXPECT_GT(send("mode.tc.DoGacha")["Mode.Tc.DoGacha.RewardPopup.Rewards"].Table().size(), 0u);
    EXPECT_EQ(campaign["Pt"].Number(), 50);
    // The 50 points that are left don't pay for another draw. A day later one is free again, which
    // shows in the points staying at 50.
    EXPECT_THROW(send("mode.tc.DoGacha"), Refusal);
    now = now.AddSeconds(DAY);
    send("mode.tc.DoGacha");
    EXPECT_EQ(campaign["Pt"].Number(), 50);
}

TEST_F(Rewards, OfANewCampaignAreToldToWhoHasBeenAway) {
    const Value campaign = work["Mode.Tc"];
    send("mode.home.GetHomeData");
    // The loop needs only the keys: the change goes through the path, so that it lands in the
    // player's data.
    for (auto& [index, ignored] : campaign["Rewards"].Table()) campaign["Rewards"][index]["IsGet"] = true;
    now = now.AddSeconds(DAY);
    send("mode.home.GetHomeData");
    // The flag is true when the home screen has no reason to lead to the campaign, be it that all
    // rewards are fetched or that he was there today.
    EXPECT_TRUE(campaign["IsDispToday"].Flag()) << "nothing is left there";
    // Long enough for the old campaign to be over, so the home screen has to begin a new one with
    // an end that lies ahead.
    now = now.AddSeconds(40 * DAY);
    send("mode.home.GetHomeData");
    EXPECT_GT(DateTime::Parse(campaign["EndDt"].Text()), now);
    EXPECT_FALSE(campaign["IsDispToday"].Flag()) << "the home screen leads there";
    now = now.AddSeconds(DAY);
    // The order matters: the visit to the campaign must come first, for the home data then tells
    // that it has happened.
    for (auto what : {"mode.tc.GetCampaignData", "mode.home.GetHomeData"}) send(what);
    EXPECT_TRUE(campaign["IsDispToday"].Flag()) << "he has been there today";
}

TEST_F(Rewards, OfNewMissionsAndDrawsAreThereForWhoHasPlayedBefore) {
    const Value draw = work["Mode.Gacha.Gachas.12"], mission = user["Mission.Missions.18"], between = user["Mission.Missions.12"], notes(player.Notes);
    // Makes the player look like one who began before the draw and the mission were there: neither
    // is in his data, and the last mission he knows is 17.
    draw.Remove();
    mission.Remove();
    notes["LastMission"] = 17;
    // The first round brings the mission and the second, after its removal, doesn't: what has been
    // offered is remembered apart from the mission itself. The draw is simply there both times.
    for (const bool isNew : {true, false}) {
        OfferDraws(call());
        BeginNewMissions(call());
        EXPECT_TRUE(draw.Exists());
        EXPECT_EQ(mission.Exists(), isNew) << "it comes once";
        mission.Remove();
    }
    // Mission 12 lies below the last number known, so that number alone can't show that it is new.
    // Its own entry under KnownMissions decides, and both have to go for it to be offered again.
    between.Remove();
    notes["KnownMissions.12"].Remove();
    BeginNewMissions(call());
    EXPECT_TRUE(between.Exists()) << "its number may lie between others";
}

TEST_F(Rewards, WaitInThePresentBoxForAMonthWhileMessagesGoTheNextDay) {
    // Posted without a reward, which makes it a mere message and gives it the shorter life.
    Post(call(), {}, "Good luck!");
    const Value message = user["Mails"][std::uint64_t(call().Notes["LastMail"].Number())];
    // A log-in is what clears the box. On the same day it must still leave the message there.
    send("user.DoDailyLogin");
    EXPECT_TRUE(message.Exists());
    now = now.AddSeconds(DAY);
    send("user.DoDailyLogin");
    EXPECT_FALSE(message.Exists());
    EXPECT_TRUE(user["Mails.1"].Exists());
    // With the day before, this makes 30 days since the presents were put there.
    now = now.AddSeconds(29 * DAY);
    send("user.DoDailyLogin");
    EXPECT_FALSE(user["Mails.1"].Exists());
}

TEST_F(Rewards, OfOneKindAreToldAsOneWhenAllPresentsAreOpened) {
    user["Mails"].Remove();
    for (const int coins : {500, 70}) Post(call(), {CATE::MONEY, 0, 0, coins}, "");
    Post(call(), {CATE::EB, 0, 0, 5}, "");
    const std::int64_t money = user["Money"].Number();
    const Value rewards = send("user.OpenMails")["User.OpenMails.Rewards"];
    EXPECT_EQ(user["Money"].Number(), money + 570);
    // Three presents make two lines: 500 and 70 coins are told as one of 570, and the other kind
    // stands alone.
    EXPECT_EQ(rewards.Table().size(), 2u);
    EXPECT_EQ(rewards["1.RewardValue"].Number(), 570);
}

TEST_F(Rewards, ThatNobodyAsksForGoIntoTheBoxOfWhoCantHoldThem) {
    // Emptied first, so that the sum below holds only what the log-in and the draw put there.
    user["Mails"].Remove();
    user["Money"] = CSDEF::USER::MONEY_MAX;
    now = now.AddSeconds(DAY);
    send("user.DoDailyLogin");
    EXPECT_TRUE(send("mode.tc.DoGacha")["Mode.Tc.DoGacha.RewardPopup.Rewards.1.IsMail"].Flag());
    // All mails are added up, 15,000 coins in the end, so the order in which they were posted
    // doesn't matter.
    std::int64_t coins = 0;
    for (auto& [id, ignored] : user["Mails"].Table())
        if (const Value reward = user["Mails"][id]["Reward"]; CATE(reward["RewardCat1"].Number()) == CATE::MONEY) coins += reward["RewardValue"].Number();
    EXPECT_EQ(coins, 1000 + 1000 + 10'000 + 3000) << "a stamp, two log-in bonuses and the campaign";
}

TEST_F(Rewards, WaitUntilTheyCanBeHeld) {
    using namespace CSDEF::USER;
    user["Mails"].Remove();
    // There is room for exactly 100 coins, and none for the others. Of the four presents only that
    // of 100 can be taken; the one of 101 stays whole and isn't given in part.
    user["Money"] = MONEY_MAX - 100;
    user["Pb"] = PB_MAX;
    user["Items.3.1.ItemNum"] = ENHANCE_ITEM_MAX;
    for (const Reward& reward : {Reward{CATE::MONEY, 0, 0, 101}, {CATE::MONEY, 0, 0, 100}, {CATE::EB}, {CATE::ITEM, 3, 1}}) Post(call(), reward, "");
    EXPECT_TRUE(send("user.OpenMails")["User.OpenMails.IsExceeded"].Flag());
    EXPECT_EQ(user["Money"].Number(), MONEY_MAX);
    EXPECT_EQ(user["Mails"].Table().size(), 3u);

    const Value mission = user["Mission.Missions.3"];
    mission["Progress"] = 10;
    // A reward that can't be held is no Refusal here but a flag in the reply. The step isn't used
    // up by it: the same request succeeds once there is room.
    const auto receive = [&] { return send("mode.mission.ReceiveReward", {{"MissionId", 3}, {"NormaNo", 1}})["Mode.Mission.ReceiveReward.IsExceeded"].Flag(); };
    EXPECT_TRUE(receive());
    user["Money"] = 0;
    EXPECT_FALSE(receive());
    EXPECT_GT(user["Money"].Number(), 0);
}

TEST_F(Rewards, FromThePresentBoxAreDrawnWhenItIsOpened) {
    const Value scratched = send("user.OpenMail", {{"UserMailId", 2}})["User.OpenMail.ScratchCardResults"];
    // The present holds two scratch cards, and their results are made at the opening and told in
    // its reply.
    EXPECT_EQ(scratched.Table().size(), 2u);
    EXPECT_EQ(scratched["2.Rewards"].Table().size(), 6u);
    EXPECT_THROW(send("user.OpenMail", {{"UserMailId", 2}}), Refusal);
    user["Mails.3.Reward.RewardCat2"] = 99;
    EXPECT_THROW(send("user.OpenMail", {{"UserMailId", 3}}), Refusal) << "there is no such mallet";
    // Put back to one that there is. That it can be opened now shows that the refused attempt
    // didn't use up the present.
    user["Mails.3.Reward.RewardCat2"] = 1;
    EXPECT_EQ(send("user.OpenMail", {{"UserMailId", 3}})["User.OpenMail.KozuchiResults.1.Rewards"].Table().size(), 13u);
    now = now.AddSeconds(40 * DAY);
    EXPECT_THROW(send("user.OpenMail", {{"UserMailId", 1}}), Refusal) << "its time is over";
}

TEST_F(Rewards, OfDrawsComeBackIntoTheBoxForWhoCantHoldThem) {
    user["Money"] = CSDEF::USER::MONEY_MAX;
    const std::size_t before = user["Mails"].Table().size();
    const Value drawn = send("user.OpenMail", {{"UserMailId", 3}})["User.OpenMail.KozuchiResults.1.Rewards"];
    std::size_t waiting = 0;
    // Each flag adds 0 or 1, so this counts the rewards that had no room.
    for (auto& [id, ignored] : drawn.Table()) waiting += drawn[id]["IsMail"].Flag();
    EXPECT_GT(waiting, 0u);
    // The opened present leaves the box, and each reward that can't be held comes in as a mail of
    // its own.
    EXPECT_EQ(user["Mails"].Table().size(), before - 1 + waiting);
}

// Everybody has some formations, emblems, stamps, kits and badges from the start.
TEST_F(Rewards, BringWhatNotEverybodyHas) {
    // Not a rich one: his kits and badges are the measure of what everybody has.
    Player fresh = NewPlayer(8, now);
    // Formations, emblems and stamps tell in their tables whether they are there from the start,
    // while kits and badges are looked up with the new player. Other kinds of reward pass
    // unchecked.
    const auto expectRare = [&](const Reward& reward) {
        for (auto& [cate, table] : {std::pair{CATE::FORMATION, "MasterFormation"}, {CATE::EMBLEM, "MasterEmblem"}, {CATE::STAMP, "MasterStamp"}})
            if (reward.Cate == cate) EXPECT_FALSE(Whole(FindRow(table, "id", std::int64_t(reward.Id)), "has_initially")) << table << " " << reward.Id;
        for (auto& [cate, list] : {std::pair{CATE::UNIFORM, "UniformIds"}, {CATE::BADGE, "BadgeIds"}})
            if (reward.Cate == cate) EXPECT_FALSE(Value(fresh.Work)["User"][list][reward.Id].Exists()) << list << " " << reward.Id;
    };
    const Value presents = Value(fresh.Notes)["NewMails"];
    // Without presents the loop would check nothing and the test would still pass.
    ASSERT_FALSE(presents.Table().empty());
    for (auto& [id, ignored] : presents.Table()) {
        const Value reward = presents[id]["Reward"];
        expectRare({CATE(reward["RewardCat1"].Number()), std::uint64_t(reward["RewardCat2"].Number())});
    }
    for (auto item = Table("MasterCoinStoreItem"); item.Next();) expectRare(ReadReward(item));
}

// Skills, limits and senses can't grow without them, and stamina is restored by them.
TEST_F(Rewards, BringEachItem) {
    // Pairs of category and item, because the same item number can occur in several categories.
    std::set<std::pair<std::uint64_t, std::uint64_t>> there;
    const auto add = [&](const Reward& reward) { if (reward.Cate == CATE::ITEM) there.emplace(reward.Id, reward.SubId); };
    for (auto table : {"MasterRewardProb", "MasterReward"}) for (auto reward = Table(table); reward.Next();) add(ReadReward(reward));
    // Wares of hidden stores don't count, since a player can't get at them.
    for (auto ware = Table("MasterCoinStoreItem"); ware.Next();)
        if (!Whole(FindRow("MasterCoinStore", "id", Whole(ware, "coin_store_id")), "hide")) add(ReadReward(ware));
    using ITEM = CSDEF::ITEM::CATE;
    for (auto [category, table] : {std::pair{ITEM::PARAM_RECOVERY, "MasterItemRecovery"}, {ITEM::SP_SKILL_MATERIAL, "MasterItemSkillMaterial"}, {ITEM::CARD_EXP, "MasterItemCardExp"}})
        for (auto item = Table(table); item.Next();) EXPECT_TRUE(there.contains({std::uint64_t(category), std::uint64_t(Whole(item, "id"))})) << table << ' ' << item.Text("id");
    // These are taken from the constants instead of a table, with both ends included. The loop
    // relies on their numbers following each other.
    for (std::uint64_t glory = CSDEF::ITEM::UNIVERSAL_GLORY_A; glory <= CSDEF::ITEM::UNIVERSAL_GLORY_C; ++glory)
        EXPECT_TRUE(there.contains({std::uint64_t(ITEM::UNIVERSAL_GLORY), glory})) << glory;
}

}    // namespace
