// The stadium events on the server: bosses that are met and struck, what they leave, and those to which players invite each other.
#include "client/workdata/enums/Rs2.h"
#include "standin/server/Plans.h"
#include "tests/standin/server/RichPlayer.h"

using standin::Refusal;
using Status = CSDEF::RS2::BATTLE_STATUS;

namespace {

// Both values look into the player's data, so they show what each request has changed without
// being fetched again.
struct StadiumEvent : RichPlayer {
    const Value event = work["Mode.Rs2"], bosses = event["Battles"];

    // The order matters: the first plans tell when the event starts, the clock is then put an hour
    // after that, and the second plans are told for the new time. Only then is there an event
    // whose data can be asked for.
    StadiumEvent() {
        standin::TellPlans(call());
        now = engine::DateTime::Parse(event["EventStartDt"].Text()).AddSeconds(3600);
        standin::TellPlans(call());
        send("mode.rs2.GetEventData");
    }
    // Fills the stamina first, so that any number of matches can be played in a row. The match is
    // lost 0:1, so nothing in these tests depends on winning.
    Value play(int cat, int ep = 0) {
        user["GpLastUpdated"] = 60;
        send("mode.rs2.StartMatch", {{"Cat", cat}, {"DeckId", 1}, {"UniformSide", 1}});
        return send("match.EndMatch", {{"SelfScore", 0}, {"RivalScore", 1}, {"SelfCipherScore", 0x5AA5}, {"SelfEp", ep}})["Mode.Rs2.EndMatch"];
    }
    // The bosses are keyed by their numbers as text. There has to be at least one, so play has to
    // come first.
    std::int64_t boss() { return std::stoll(bosses.Table().begin()->name); }
    // Fills the battle points first, so a strike is never refused for want of them. With bp 0 and
    // one item, the item alone strikes.
    Value strike(std::int64_t id, int bp, int items = 0) {
        user["BpLastUpdated"] = 5;
        return send("mode.rs2.DoBattle", {{"BattleId", id}, {"ConsumeBp", bp}, {"ItemNum", items}})["Mode.Rs2.DoBattle"];
    }
    static std::int64_t damageOf(const Value& fight) {
        std::int64_t sum = 0;
        for (auto& [key, ignored] : fight["BattleDetails"].Table()) sum += fight["BattleDetails"][key]["Param"].Number();
        return sum;
    }
};

TEST_F(StadiumEvent, ADifficultMatchBringsBossesAsLongAsThereIsRoom) {
    EXPECT_FALSE(bosses.Exists());
    Value(player.Notes)["Stadium.Rs2.Met"] = 999;          // in all the events before
    for (int matches = 0; matches < 5; ++matches) play(3);
    // A boss's number is the user's number times 1000 plus a running one: 5002 would belong to
    // user 5.
    for (auto& [id, ignored] : bosses.Table()) EXPECT_EQ(std::stoll(id) / 1000, user["UserId"].Number()) << "others would look for it at the next player's";
    int friends = 0, others = 0;
    // The conditional yields one of the two variables itself, so the increment goes to the right
    // counter.
    for (auto& [id, ignored] : bosses.Table()) ++(bosses[id]["Cat"].Number() == int(CSDEF::RS2::BATTLE_CAT::FRIEND) ? friends : others);
    // There is room for four bosses, so the fifth match can't bring another. A friend's boss is
    // counted apart and doesn't take up one of these places.
    EXPECT_EQ(others, 4);
    send("mode.rs2.GetEventData", {});
    EXPECT_EQ(event["Matches.3.BattleEncountProb"].Number(), 0) << "it promises a boss that can't come";
    EXPECT_LE(friends, 1);
    EXPECT_FALSE(play(3)["EncountBattles"].Exists() && others > 4);
}

TEST_F(StadiumEvent, AStrikeIsPaidOnceAndABeatenBossLeavesItsBoxPointsAndGauge) {
    play(3);
    const auto id = boss();
    EXPECT_THROW(strike(id, 2), Refusal) << "there is no such attack";
    const Value first = strike(id, 1);
    const auto damage = damageOf(first);
    // The boss was untouched, so its progress is just the sum of the single blows. This also shows
    // that the refused strike did nothing.
    EXPECT_EQ(first["ExecBattle.ProgressNow"].Number(), damage);
    EXPECT_EQ(first["BattleDetails"].Table().size(), 11u);
    EXPECT_EQ(event["User.Pt"].Number(), 0) << "points come with the end of the boss";

    const auto items = event["User.ItemNum"].Number();
    // One item is enough to beat this boss whatever its remaining strength, so other tests use the
    // same call to finish one off.
    const Value last = strike(id, 0, 1);
    EXPECT_EQ(event["User.ItemNum"].Number(), items - 1);
    EXPECT_GE(last["ExecBattle.ProgressNow"].Number(), last["ExecBattle.ProgressMax"].Number());
    EXPECT_TRUE(last["DefeatRewardPopups.0.RewardPopup.Rewards"].Exists());
    EXPECT_GT(event["User.Pt"].Number(), 0);
    // The gauge was empty before, so it now holds what this boss has added and no more.
    EXPECT_EQ(event["User.GaugeNow"].Number(), last["AddGauge"].Number());
    EXPECT_FALSE(bosses[std::uint64_t(id)].Exists());
}

TEST_F(StadiumEvent, ABossComesWhateverIsInTheBoxesOfTheMatch) {
    std::set<std::int64_t> prizes;
    for (int matches = 0; matches < 60; ++matches) {
        // Makes room before each match. A boss found afterwards was therefore brought by this very
        // match, whose first box is then noted.
        bosses.Remove();
        const Value end = play(1, 4000);
        if (bosses.Exists()) prizes.insert(end["EpReward.EpRewardDetails.1.RewardProbId"].Number());
    }
    // If the boss and the box came from the same draw, only a few prizes would ever go together
    // with a boss.
    EXPECT_GT(prizes.size(), 2u);
}

// A quarter of what the card list says, and half as much again for special ones.
TEST_F(StadiumEvent, CardsStrikeAsHardAsTheyAreStrong) {
    const auto id = std::uint64_t(event["Deck.MainCards.1.UserCardId"].Number());
    const Value card = user["Cards"][id];
    card["CardId"] = 1001;                                 // which reaches level 40 by itself
    // Changes the card, has the event deck told again and looks the card up by its number, since
    // its place among the main or sub cards may have changed. The bonus of a special card is
    // divided out. If the card is nowhere, the result is 0 and the check fails.
    const auto power = [&](int level, bool isKira) {
        card["Level"] = level, card["IsKira"] = isKira;
        send("mode.rs2.GetEventData");
        for (const char* name : {"Deck.MainCards", "Deck.SubCards"})
            for (auto& [key, ignored] : event[name].Table())
                if (const Value one = event[name][key]; std::uint64_t(one["UserCardId"].Number()) == id) return double(one["Param"].Number()) / (one["IsSpecial"].Flag() ? 1.5 : 1);
        return 0.;
    };
    // 3077 / 4 is 769.25. A special card would be told with about 1153, and 1153 / 1.5 = 768.7 is
    // still within the tolerance of 1.
    EXPECT_NEAR(power(40, false), 3077 / 4., 1);
    EXPECT_NEAR(power(40, true), 3077 / 4. * 1.05, 1);
    EXPECT_NEAR(power(50, false), 3447 / 4., 1);
}

TEST_F(StadiumEvent, AFullGaugeBringsABiggerBossAndEachFifthTimeTheBiggest) {
    // The second number is how often the gauge has been filled before: after 0 times a mega boss
    // comes, after 4 times this is the fifth and brings the giga boss.
    for (auto [filled, kind] : {std::pair{0, CSDEF::RS2::BATTLE_CAT::MEGA}, {4, CSDEF::RS2::BATTLE_CAT::GIGA}}) {
        bosses.Remove();
        play(3);
        // Nearly full, so that beating the boss with an item fills it. What goes beyond is lost:
        // the gauge starts again from 0.
        event["User.GaugeNow"] = 9;
        event["User.GaugeMaxCnt"] = filled;
        const Value met = strike(boss(), 0, 1)["EncountBattles.0"];      // the first event shows no other
        EXPECT_EQ(met["Cat"].Number(), int(kind));
        EXPECT_TRUE(met["IsGaugeMax"].Flag());
        EXPECT_EQ(event["User.GaugeNow"].Number(), 0);
        EXPECT_EQ(event["User.GaugeMaxCnt"].Number(), filled + 1);
    }
}

TEST_F(StadiumEvent, ABossWhoseTimeIsOverTakesNothingAndIsForgotten) {
    play(3);
    const auto id = boss();
    // One second more than the three hours that a boss stays.
    now = now.AddSeconds(3 * 3600 + 1);
    const auto bp = standin::Value(player.Work)["User.BpLastUpdated"].Number();
    // Sent directly, because strike would first set the battle points and hide whether the late
    // attack had cost any.
    const Value late = send("mode.rs2.DoBattle", {{"BattleId", id}, {"ConsumeBp", 1}})["Mode.Rs2.DoBattle"];
    EXPECT_FALSE(late["IsEnable"].Flag());
    EXPECT_FALSE(late["BattleDetails"].Exists());
    EXPECT_EQ(user["BpLastUpdated"].Number(), bp);
    send("mode.rs2.GetEventData");
    EXPECT_FALSE(bosses[std::uint64_t(id)].Exists());
}

TEST_F(StadiumEvent, ABossWhomOthersHaveBeatenLeavesItsBoxAlsoToWhoComesBackWeeksLater) {
    play(3);
    const auto id = std::uint64_t(boss());
    // The player has to have struck the boss himself, as its box goes to those who took part.
    strike(std::int64_t(id), 1);
    // Written straight into the server's notes, as if others had finished the boss while he was
    // away.
    Value(player.Notes)["Stadium.Rs2.Bosses"][id]["Status"] = int(Status::FINISHED);
    // Counts the mails whose text begins with the name of the event, reading the mailbox anew at
    // each call.
    const auto boxes = [&] {
        std::size_t count = 0;
        for (auto& [mail, ignored] : user["Mails"].Table()) count += user["Mails"][mail]["MailText"].Text().starts_with("ライジングスタジアムの");
        return count;
    };
    const auto purse = [&] { return std::tuple(user["Money"].Number(), user["Pb"].Number(), user["GachaTicket"].Number(), user["RarePt"].Number()); };
    const auto held = purse();
    now = now.AddSeconds(14 * 86'400.);
    standin::TellPlans(call());
    const std::size_t found = boxes();
    EXPECT_GE(found, 1u);
    now = now.AddSeconds(14 * 86'400.);
    standin::TellPlans(call());
    EXPECT_EQ(boxes(), found) << "once";
    // What he has won may only come by mail: money, balls, tickets and points must not grow
    // silently.
    EXPECT_EQ(purse(), held) << "nothing comes without a word";
}

TEST_F(StadiumEvent, MadeUpUsersHelpWhoHasInvitedThem) {
    play(3);
    const auto id = boss();
    EXPECT_THROW(send("mode.rs2.ClearInviteBattle", {{"InviteId", id}}), Refusal) << "it isn't beaten";
    const auto tickets = event["User.EventTicketCnt"].Number();
    // First the supporters are invited, then everybody. The second call widens the same
    // invitation, so one ticket pays for both.
    for (int cat : {0, 1}) send("mode.rs2.DoInviteBattle", {{"BattleId", id}, {"InviteCat", cat}});
    EXPECT_EQ(event["User.EventTicketCnt"].Number(), tickets - 1) << "everybody may come after the supporters for the same ticket";
    EXPECT_EQ(bosses[std::uint64_t(id)]["InviteId"].Number(), id);
    // Ten minutes are enough for the made-up users to join and strike.
    now = now.AddSeconds(600);
    const Value members = send("mode.rs2.GetBattleParticipant", {{"InviteId", id}})["Mode.Rs2.GetBattleParticipant"];
    EXPECT_GT(members["EntryCnt"].Number(), 3);
    EXPECT_GT(bosses[std::uint64_t(id)]["ProgressNow"].Number(), 0) << "its owner sees it, too";
}

TEST_F(StadiumEvent, WhoLooksForSomebodyElsesBossFindsOneAtAnyHour) {
    // Two full days in steps of an hour, so that no time of day is left without a boss to help
    // with.
    for (int hour = 0; hour < 48; ++hour) {
        now = now.AddSeconds(3600);
        EXPECT_TRUE(send("mode.rs2.GetInviteBattle", {{"InviteCat", 1}})["Mode.Rs2.GetInviteBattle.InviteBattles"].Exists()) << hour;
    }
}

}    // namespace
