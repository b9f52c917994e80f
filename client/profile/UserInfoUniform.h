// The page of the kits: shirts of the player's club and special ones, socks and colours, on two players who wear what is chosen.
#pragma once

#include "client/model3d/player/PlayerModelAgent.h"
#include "client/profile/UserInfoPage.h"

namespace engine { class Text; class Toggle; }

class ChoiceEntry;
class ChoiceList;
class KitPlayer;

class UserInfoUniform : public UserInfoPage {
    COMPONENT(UserInfoUniform, UserInfoPage)

    enum Side { HOME, AWAY };
    enum Tab { UNIFORM, SOCKS, SPECIAL };
    using Kit = model3d::PlayerLook;

    std::vector<Ref<KitPlayer>> _players;              // in the home and the away kit
    std::vector<Ref<Object>> _sideMarks;               // the kit that is being changed
    Ref<Text> _txtTeamUniformNameInEdit;
    std::vector<Ref<Toggle>> _tabs, _colorTabs;
    std::vector<Ref<ChoiceList>> _lists, _colors;      // by their tabs; main and second colour
    Ref<Object> _objColorShade, _objSpecialSettingInfo;    // special kits have their colours; the player has none of them
    Ref<Object> _btnUniformSave;

    std::array<Kit, 2> _kits;                          // as they are chosen now
    Side _side = HOME;

    bool HasChanges() const override;
    Answer<bool> Save() override;

    void fillLists();
    void show();
    void showTab(Tab tab);
    void showColors(std::size_t tab);                  // the main ones or the second ones
    Routine waitForPlayers();

    void onClickSide(int side);
    void onClickTab(int tab);
    void onClickColorTab(int tab);
    void onUniform(Ref<ChoiceEntry> uniform);
    void onSocks(Ref<ChoiceEntry> socks);
    void onColor(int which, Ref<ChoiceEntry> color);

protected:
    void OnStart() override;

public:
    void Open() override;
};
