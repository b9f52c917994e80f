/*
 * Checks the data a match is played back from and the statistics drawn from its events. A small
 * made-up match, whose two teams use the same cards, feeds the data tests and the search for team
 * mates. The statistics get their input from the event hub or from named objects in a scene, and
 * are then asked what they concluded. Hub, common data and our team's side are shared state, so
 * the tests that set them up quit them or set the side to Home before they end.
 */
#include "client/match/engine/AIMessageQueue.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/MatchPlayback.h"

#include "engine/render/Sprite.h"

using namespace match;
using enum defines::Side;

namespace {

std::shared_ptr<data::MatchData> twoTeams() {
    auto data = std::make_shared<data::MatchData>();
    data->UserID = match::UserID(5);
    data->AccountData = {{.ID = match::UserID(5), .AccountName = "Me"}};
    for (int id = 1; id <= 6; ++id) data->CardData.push_back(std::make_shared<data::MatchCardData>(data::MatchCardData{.ID = CardID(id)}));
    for (int no = 0; no < 6; ++no) {
        data->TeamsData[0].PlayersData.push_back({.CardID = CardID(no + 1), .PositionClass = no ? CSDEF::CARD::ROLE4::DF : CSDEF::CARD::ROLE4::GK});
        // Players 2 to 5 of the away team belong to user 5, so four players match the account; the
        // first of them is expected as its PlayerID.
        data->TeamsData[1].PlayersData.push_back({.UserID = match::UserID(no >= 2 ? 5 : 0), .CardID = CardID(no + 1)});
    }
    // Comes after all the lists are filled, because the links between players, cards and accounts
    // that the tests follow are expected from here on.
    data->Optimize();
    return data;
}

}    // namespace

TEST(MatchData, PlayersAreLinkedToCardsAndUsers) {
    const auto data = twoTeams();
    EXPECT_EQ(data->MyAccountData().PlayerID, PlayerID(Away, 2));
    EXPECT_EQ(data->GetPlayerData({Away, 3}).AccountData.AccountName, "Me");
    EXPECT_FALSE(data->GetAccountData(match::UserID(9)).IsValid());
    // An unknown skill still answers with the ID that was asked for, whereas an unknown account
    // comes back invalid.
    EXPECT_EQ(data->GetSkillData(SkillID(9)).ID, SkillID(9));
    // The rate is a percentage on top of the base: 300 + 300 * 50 / 100 = 450.
    EXPECT_EQ((data::MatchChallengeTeamData{.ApBase = 300, .ApRate = 50}.GetAp()), 450);
}

TEST(MatchData, PicturesStayWhileAnotherPlayerHasTheCard) {
    const auto data = twoTeams();
    data->ReplaceCardCutinImage(CardID(2), std::make_shared<Sprite>());
    const auto card = data->GetPlayerData({Home, 1}).CardData;
    // Card 2 is held by player 1 of both teams, so the picture may go only when the second of them
    // is cleared.
    data->ClearResources({Home, 1});
    EXPECT_TRUE(card->CutinImage);
    data->ClearResources({Away, 1});
    EXPECT_FALSE(card->CutinImage);
}

TEST(MatchStats, HearsTheMatchAndKnowsTheResult) {
    MatchEventMan::Init();
    stats::MatchStats stats;
    TeamTargetEx::SetOurTeamSide(Away);
    const auto hub = MatchEventMan::GetInstance();
    int total = 0;
    const auto heard = hub->OnTeamExcitementPointChanged.Listen([&](defines::Side, int points) { total = points; });
    hub->InvokeExcitementPointGet(PlayerID{Home, 3}, 40, 0, CSDEF::MATCH::EP_KIND::PASS);
    hub->InvokeExcitementPointGet(PlayerID{Home, 4}, 2, 0, CSDEF::MATCH::EP_KIND::PASS);
    // Listeners get the team's sum and not the last gain: 40 + 2.
    EXPECT_EQ(total, 42);
    hub->InvokeScoreChanged(Home, 2);
    EXPECT_EQ(stats.Result(), stats::MatchResult::Lose);
    hub->InvokeScoreChanged(Away, 2);
    EXPECT_EQ(stats.Result(), stats::MatchResult::Draw);
    // The score is level at 2:2, so the shoot-out decides: Home misses, Away scores, and our side
    // is Away.
    hub->InvokePenaltyShootoutKicked(PlayerID{Home, 3}, false);
    hub->InvokePenaltyShootoutKicked(PlayerID{Away, 3}, true);
    EXPECT_EQ(stats.Result(), stats::MatchResult::Win);
    TeamTargetEx::SetOurTeamSide(Home);
    MatchEventMan::Quit();
}

TEST(MatchStats, NearestTeamMatesOfTheOneInThePicture) {
    struct Everybody : playback::MatchPlayback {
        using MatchPlayback::MatchPlayback;
        bool IsPlayerExists(PlayerID) override { return true; }
    };
    World world;
    playback::aiparser::AIMessageQueue queue;
    MatchCommon::Init();
    auto& common = MatchCommon::Common();
    common.PlaybackManager = std::make_shared<Everybody>(queue);
    common.Data = twoTeams();
    const auto root = NewObject("root");
    common.RootTransform = root;
    for (int no = 0; no < 5; ++no) {
        const auto player = NewObject("player0/" + std::to_string(no), root);
        // x becomes 2.0, 1.1, 0.2, 1.3 and 2.4 for players 0 to 4. Seen from player 2, that is 0.9
        // to player 1, 1.1 to 3, 1.8 to 0 and 2.2 to 4, so no two are equally far.
        player->Place().SetPosition({float(std::abs(no - 2)) + float(no) * 0.1F, 0, 60});
    }
    stats::MatchStats stats;
    stats.TargetPlayer = {Home, 2};
    stats.SetupSubPlayers(3, false);
    std::string names;
    for (auto mate : stats.SubPlayers) if (mate) names += mate->Name() + " ";
    // Player 0 is nearer than player 4 but is left out; he is the one twoTeams() makes a
    // goalkeeper.
    EXPECT_EQ(names, "player0/1 player0/3 player0/4 ");
    stats.CorrectTargetPlayerPos();
    // The target stood at z = 60 and is brought back to 29.05.
    EXPECT_EQ(stats.FindNamedObject("player0/2")->Place().WorldPosition().z, 29.05F);
    DestroyNow(root);
    EXPECT_FALSE(stats.FindNamedObject("player0/2"));
    MatchCommon::Quit();
}
