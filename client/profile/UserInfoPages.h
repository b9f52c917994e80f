// The pages of the profile for the player's name, badge and favourite club. The one for the kits is UserInfoUniform.
#pragma once

#include "client/profile/UserInfoPage.h"

namespace engine { class Text; }

class ChoiceEntry;
class ChoiceList;
class NameInput;

class UserInfoTeamName : public UserInfoPage {
    COMPONENT(UserInfoTeamName, UserInfoPage)

    Ref<NameInput> _name;

    bool HasChanges() const override;
    Answer<bool> Save() override;

public:
    void Open() override;
};

class UserInfoNationalFlag : public UserInfoPage {
    COMPONENT(UserInfoNationalFlag, UserInfoPage)

    Ref<ChoiceList> _badges;
    Ref<Object> _objNationalFlagHint, _objectHintBalloonCenterGuide;    // a balloon with the badge's name, and what it opens towards
    Ref<Text> _txtNationalFlagHint;
    Ref<Object> _nothing;                              // said to who has no badge yet
    Ref<ChoiceEntry> _named;

    bool HasChanges() const override;
    Answer<bool> Save() override;
    void onBadge(Ref<ChoiceEntry> badge);
    void name(Ref<ChoiceEntry> badge);

protected:
    void OnStart() override;

public:
    void Open() override;
};

// Any emblem that the player owns, whatever his club. The page is there for a button that leads to it.
class UserInfoEmblem : public UserInfoPage {
    COMPONENT(UserInfoEmblem, UserInfoPage)

    Ref<ChoiceList> _emblems;

    bool HasChanges() const override;
    Answer<bool> Save() override;

public:
    void Open() override;
};

// First the division, then one of its clubs.
class UserInfoFavoriteTeam : public UserInfoPage {
    COMPONENT(UserInfoFavoriteTeam, UserInfoPage)

    Ref<Object> _objTeamSettingSelectDivision, _objTeamSettingSelectTeam;
    std::vector<Ref<Object>> _selectFrames, _imgSelectClubSettings;     // of both divisions: marks, headings
    Ref<ChoiceList> _clubs;

    std::uint32_t _selectEmblemId = 0;

    bool HasChanges() const override;
    Answer<bool> Save() override;
    void showDivisions();
    void onClickFavoriteTeamSelectDivision(int division);
    void onClub(Ref<ChoiceEntry> club);

protected:
    void OnStart() override;

public:
    void Open() override;
    bool StepBack() override;
};
