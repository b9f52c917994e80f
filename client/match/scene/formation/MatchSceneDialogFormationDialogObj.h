// The window that shows the eleven of a team at their places: see MatchSceneDialogFormationObj.
#pragma once

#include "client/framework/dialog/DialogBase.h"
#include "client/match/scene/formation/MatchSceneDialogFormationObj.h"
#include "client/match/setup/StartInfo.h"

#include <span>

class CardView;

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

// A player in short, for a screen that needs no more: the layout `FormationElement`.
class MatchSceneDialogFormationElementObj : public MatchSceneObj {
    COMPONENT(MatchSceneDialogFormationElementObj, MatchSceneObj)

    Ref<Text> _TextName;                               // in the colour of an injury
    Ref<CardView> _CardView;
    Ref<Object> _ObjSense;                             // holds their icons
    std::vector<Ref<Image>> _ImageSenses;
    Ref<Image> _ImageWarning;

public:
    void SetUp(std::uint32_t cardId, bool isKira, std::span<const std::uint32_t> senseIds, CSDEF::PLAYER::WARNING warning, CSDEF::PLAYER::INJURY injury, bool isUserCard);
    void SetDisp(bool isDisp) { SetAlpha(isDisp ? 0 : 1); }    // true hides it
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
