// How a match stands: score, clock, goals, points, cards. It hears most of it on the event hub. Stages, panels and cut
// scenes also leave one another notes here: who is in the picture, who comes on, where the offside line was.
#pragma once

#include "client/match/engine/DravoResults.h"
#include "client/match/playback/MatchEventMan.h"

#include <map>

namespace match::stats {

struct MatchScoreInfo {
    defines::MatchHalf MatchHalf{};
    int Time = 0;                                  // seconds since the half began
    defines::Side ScoreSide{};                     // whose goal it is; in an own goal not the scorer's
    match::PlayerID PlayerID;
};
struct MatchPlayerStats { int ExcitementPoint = 0, HitPoint = 100; };
struct MatchTeamStats { int ExcitementPoint = 0; };
struct MatchMemberChange { defines::Side Side{}; int InPlayerNo = 0, OutPlayerNo = 0; };
struct MatchKickedOut { match::PlayerID PlayerID; };
struct MatchFoulCard { match::PlayerID PlayerID; CSDEF::PLAYER::WARNING CardType{}; };
struct MatchPenaltyKick { match::PlayerID Kicker; bool IsSucceeded = false; };
struct MatchInjury { match::PlayerID PlayerID; CSDEF::PLAYER::INJURY Level{}; };

enum class MatchResult { Win, Lose, Draw };

class MatchStats {
public:
    using Conditions = std::vector<CSDEF::MATCH3D::GOALDEMO_CONDITION>;
    template <class T> using BothSides = std::array<T, defines::SIDE_NUM>;

    MatchStats();                                  // once the hub is there

    std::vector<MatchScoreInfo> ScoreInfos;
    defines::MatchHalf MatchHalf = defines::MatchHalf::First;
    int Time = 0;                                  // seconds since the half began
    BothSides<int> Scores{}, PenaltyShootoutScores{};
    std::vector<MatchPenaltyKick> PenaltyShootoutKicks;
    DravoInterface::drvResultData Stats;           // the match AI's own result, at the end
    BothSides<std::array<MatchPlayerStats, defines::MEMBER_NUM>> PlayerStats;
    BothSides<MatchTeamStats> TeamStats;
    int PlayerExcitementPointRanking = 0;
    PlayerID BallPlayer, SkillInvoker;
    match::SkillID SkillId;

    // Who shows them takes them out.
    std::vector<MatchMemberChange> MemberChanges;
    std::vector<MatchKickedOut> KickedOutMembers;
    std::vector<MatchFoulCard> FoulCards;
    std::vector<MatchInjury> InjuryMembers;
    int MemberChangeInvoked = 0;                   // changes shown that the commentators have not spoken of

    PlayerID TargetPlayer;                         // who is in the picture
    std::vector<PlayerID> InPlayers, OutPlayers;
    std::array<Ref<Object>, defines::MEMBER_NUM> SubPlayers;
    Conditions GoalDemoConditions;                 // of the last goal
    float OffsideLineX = 0, OffsidePosZ = 0;
    double OffsideKickTime = 0;
    PlayerID OffsidePlayer;

    void AddScoreInfo(defines::MatchHalf half, int time, PlayerID scorer, defines::Side scoreSide, Conditions conditions);
    MatchPlayerStats& GetPlayerStats(PlayerID id) { return PlayerStats.at(std::size_t(id.Side)).at(std::size_t(id.No)); }
    MatchResult Result() const;                    // for the player of this phone

    Ref<Object> FindNamedObject(const std::string& name);    // of the match: "ball", "player1/7"
    Ref<Object> FindPlayer(PlayerID id);
    void SetupSubPlayers(int count, bool containGK);         // the team-mates nearest to the one in the picture
    void CorrectTargetPlayerPos();                           // keeps him away from the edge of the pitch

private:
    std::map<std::string, Ref<Object>> _namedObjects;
    std::vector<std::shared_ptr<const void>> _heard;
};

}    // namespace match::stats
