// The profile's main page, with both kits and the records, and the way to the pages on which they are changed.
#pragma once

#include "client/Client.h"

namespace engine {
class Image;
class Text;
}

class KitPlayer;
class UserInfoPage;
class UserInfoRecords;

class UserInfoBaseObj : public Component {
    COMPONENT(UserInfoBaseObj, Component)

    Ref<Object> _objUserInfoMain;
    std::vector<Ref<UserInfoPage>> _pages;             // name, club, badge, kits
    Ref<Text> _txtTeamName1, _txtClubName, _txtTeamUniformName;
    Ref<Image> _imgTeamEmblemIcon, _imgNationalFlagIcon;
    std::vector<Ref<KitPlayer>> _players;              // in the home and the away kit
    Ref<UserInfoRecords> _records;

    Ref<UserInfoPage> _page;                           // the open one
    Running _opening;
    Counted _busy;

    void showClub();
    void showKits();
    bool takesTap() const;                             // nothing is under way, and one finger is on the screen at most
    void onClickBackToMenu();
    Routine onClickChampionRecord();
    Routine onClickGameCenter();
    Routine onClickWarning();
    void onClickPage(int page);
    Routine open(Ref<UserInfoPage> page);

public:
    void Setup();
    void TakeOver();                                   // what the server has changed
    void BackToMain();
    void OnClickBack();                                // also the back key

    bool IsBusy() const { return !_busy.IsFree(); }
    Counted::Hold TakeBusy() { return _busy.Take(); }
};
