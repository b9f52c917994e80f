// The rows of the league screens: a section of the schedule, and a team in the table.
#pragma once

#include "client/modes/league/League.h"

namespace engine { class Button; class Image; class Text; }
namespace Qm::WorkData::Common { struct LeagueUserRankingWork; struct OtherUserWork; }
namespace Qm::WorkData::Result::Mode::SpLeague::SpLeague2::GetRanking { struct RankWork; }
class FollowMark;
class ImageSelecter;
class LeagueFlap;

// A section, with the rival, the result and the match to be seen again. A result that the player hasn't seen yet is covered.
class LeagueMainMatchInfo : public Component {
    COMPONENT(LeagueMainMatchInfo, Component)

public:
    struct Section {
        Qm::WorkData::Mode::League::League::SecWork work;
        std::uint32_t number = 0;                  // that is shown: play-offs count from 1 on
        bool isFinished = false, isShown = false, hasSide = false;     // at home or away
    };
    struct Taps { Callback<> replay, result, deck; };

private:
    Ref<Text> _txtSec, _txtDay, _txtTime, _txtTeamName, _txtOutcome;
    Ref<Image> _imgEmblem;
    Ref<LeagueFlap> _txtResult, _cover;
    Ref<ImageSelecter> _ground;                    // of the result: to come, won, drawn, lost
    Ref<Button> _btnReplay, _btnResult, _btnDeck;

    Routine uncover();

public:
    void SetSecData(const Section& section, const Taps& taps);
    void Uncover() { Start(uncover()); }
};

// How a team stands, as the tables of all leagues tell it.
struct LeagueTeam {
    std::string name;
    std::uint32_t rank = 0, emblemId = 0, points = 0, wins = 0, draws = 0, losses = 0, goalsFor = 0, goalsAgainst = 0;
    bool isSelf = false;

    static LeagueTeam Of(const Qm::WorkData::Common::LeagueUserRankingWork& row, std::uint32_t ownRank);
    static LeagueTeam Of(const Qm::WorkData::Result::Mode::SpLeague::SpLeague2::GetRanking::RankWork& row);
};

class LeagueMainRankingInfo : public Component {
    COMPONENT(LeagueMainRankingInfo, Component)

    Ref<Text> _txtRank, _txtTeamName, _txtWinPoint, _txtWin, _txtDraw, _txtLose, _txtGetPoint, _txtLostPoint;
    Ref<Image> _imgEmblem;
    Ref<Object> _objMyTeam;
    Ref<FollowMark> _follow;

public:
    void SetRanking(const LeagueTeam& team, const Qm::WorkData::Common::OtherUserWork& user, bool isUp = false);     // up: among those who are promoted
};
