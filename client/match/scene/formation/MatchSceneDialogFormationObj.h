// During a match the player can look at who plays where, in either team: with cards, injuries and changes so far. The match goes on
// behind it.
#pragma once

#include "client/match/playback/PlayerID.h"
#include "client/match/scene/MatchSceneObj.h"
#include "client/workdata/enums/Player.h"

namespace MatchScene {

class MatchSceneDialogFormationDialogObj;

// Who has a place in a team now, and what the referee and the doctor think of him.
struct DicPlayer {
    int No = 0;
    CSDEF::PLAYER::WARNING Warning{};
    CSDEF::PLAYER::INJURY Injury{};
};

class MatchSceneDialogFormationObj : public MatchSceneObj {
    COMPONENT(MatchSceneDialogFormationObj, MatchSceneObj)

    using Side = match::defines::Side;

    Ref<MatchSceneDialogFormationDialogObj> _Dialog;

    std::array<std::array<DicPlayer, 11>, match::defines::SIDE_NUM> _Players;  // by side and place in the formation
    bool _IsOpen = false;                              // or opening
    Side _OpenSide{};
    Running _tap, _closing;                            // the wait for a touch that closes it; until it has gone

    DicPlayer* find(match::PlayerID player);
    void listen();
    Routine show(Side side);
    Routine OpenDialog(Side side);
    Routine closeByTap();
    Routine CloseDialog();
    void closeByMatch();
    void OnScenePlayed(SCENE scene);
    void OnClickClose();
    void OnClickChange();

public:
    Routine Init(Config config) override;
    void Open(Side side);
    void CloseImmidiate();                             // something else has to be seen now
    bool IsOpen() const { return _IsOpen; }
};

}    // namespace MatchScene
