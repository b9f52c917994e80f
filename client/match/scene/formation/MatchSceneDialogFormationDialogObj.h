// The window that shows the eleven of a team at their places: see MatchSceneDialogFormationObj.
#pragma once

#include "client/framework/dialog/DialogBase.h"
#include "client/match/scene/formation/MatchSceneDialogFormationObj.h"
#include "client/match/setup/StartInfo.h"

namespace MatchScene {

class MatchSceneSyncFormationPlayerElementObj;

// A player: his card as in the line-up, with a booking or an injury. His name's plate turns red as he gets tired.
class MatchSceneDialogFormationDialogElementObj : public Component {
    COMPONENT(MatchSceneDialogFormationDialogElementObj, Component)

    Ref<MatchSceneSyncFormationPlayerElementObj> _Player;
    Ref<Text> _TextName;
    Ref<Image> _ImageWarning;
    Ref<Object> _ObjInjury;
    Ref<Text> _TextInjury;
    Ref<Image> _TextNamePanel;

    Routine appear();
    Routine UpdateNamePlate(match::PlayerID player);

public:
    void SetUp(MatchDataManager::SIDE side, const DicPlayer& player);
    void SetDisp() { Start(appear()); }
};

class MatchSceneDialogFormationDialogObj : public DialogBase {
    COMPONENT(MatchSceneDialogFormationDialogObj, DialogBase)

    using Side = match::defines::Side;
    using Element = MatchSceneDialogFormationDialogElementObj;

    Ref<Object> _ObjContent, _ObjBack1;                // who holds the players, and whose size is that of the pitch
    Ref<Element> _ObjElement;                          // that all are copies of
    Ref<Object> _ObjButtonClose, _ObjButtonChange;
    Ref<Image> _ImageEmblem;
    Ref<Text> _TextTeamName;

    Side _Side{};
    std::vector<DicPlayer> _Players;
    std::vector<Ref<Object>> _ObjPlayers;
    Running _fade;

    Vec2 GetPosition(std::size_t place) const;
    void clear();
    void OpenPreProcess() override;
    Routine OpenPostProcess() override;
    void ClosePreProcess() override;
    void OnBackKey() override;

public:
    void SetData(std::vector<DicPlayer> players, Side side);                   // before it's opened
    void SetInplay(bool inplay);                       // it lets more of the match be seen while the ball is out of play
};

}    // namespace MatchScene
