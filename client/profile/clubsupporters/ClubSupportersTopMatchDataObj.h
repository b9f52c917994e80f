// A match of the club that the player supports: when it is or how it ended, how both clubs are cheered, and the way to a yell.
#pragma once

#include "client/Client.h"
#include "client/workdata/nodes/ClubSupporters.h"

#include <array>

namespace engine { class Button; class Image; class Slider; class Text; }

class ClubSupportersTopMatchDataObj : public Component {
    COMPONENT(ClubSupportersTopMatchDataObj, Component)

    using MatchDataWork = Qm::WorkData::Mode::ClubSupporters::MatchDataWork;
    using MatchTeamWork = Qm::WorkData::Mode::ClubSupporters::MatchTeamWork;

    struct ClubSupportersMatchTeamData {
        Ref<Image> imgEmblem;
        Ref<Object> rank;                          // the sign around it
        Ref<Text> txtName, txtRank, txtYellLevel, txtYellEffect, txtScore;
        RECORD(imgEmblem, rank, txtName, txtRank, txtYellLevel, txtYellEffect, txtScore)

        void UpdateTeamInfo(std::uint32_t status, const MatchTeamWork& team) const;
    };

    Ref<Object> _objTitleBar, _objVs, _objInGame, _objEndGame;
    Ref<Text> _txtMatchTitle, _txtLimitTime;
    Ref<Slider> _sliderYell;
    Ref<Button> _btnSendYell;
    std::array<ClubSupportersMatchTeamData, 2> _matchTeamList;

    std::uint32_t _entryClubId = 0, _matchId = 0, _userYellLevel = 1, _userYellEffect = 0;
    Callback<> _sendYellCallback;
    Counted* _screenBusy = nullptr;

    Routine onClickSendYell();

public:
    void Init(std::uint32_t clubId, const MatchDataWork& match, Counted& screenBusy, Callback<> sendYellCallback);
    void updateMatchInfo(const MatchDataWork& match);
    std::uint32_t GetMatchId() const { return _matchId; }

    static std::string makeYellLimitString(std::uint32_t seconds);
};
