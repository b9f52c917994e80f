// The first steps of a new player: a story with pictures, a match, his name, his league and his club. Each step is kept at once,
// so that who stops goes on there.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Tutorial.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class Sprite;
class Text;
}

class ChoiceEntry;
class ChoiceList;
class Kinsoku;
class KitPlayer;
class NameInput;

class TutorialMainBaseObj : public Component {
    COMPONENT(TutorialMainBaseObj, Component)

public:
    using PROGRESS = CSDEF::TUTORIAL::PROGRESS;

    enum class TutorialText {
        None, Start, MatchImage1, MatchImage2, MatchImage3, MatchImage4, GoMatch1, GoMatch2, GoMatch3, GoMatch4, TeamSetting, GoMovie
    };

    Routine init(std::shared_ptr<Sprite> ground);
    void OnClickNext();                                // goes on with the story
    Routine createUser();

    // The pages of the club, each named after the step before it.
    void ChangeSettingWindowByMode(PROGRESS done);
    void OnClickOkNext();
    void OnClickPrev();
    void OnClickDivision(int division);
    Routine OnClickWarning();

private:
    struct Narration { TutorialText now; int window; const char* text; int picture = -1; };
    static const Narration NARRATIONS[];

    Ref<CanvasGroup> _cvgTop;
    std::vector<Ref<Object>> _windows;                 // the story, with pictures, before the choice of a club
    std::vector<Ref<Kinsoku>> _texts;
    std::vector<Ref<Object>> _marks, _pictures;        // a mark in each window: it can be tapped now
    Ref<Object> _objTapNextButton;

    Ref<Object> _objTeamSetting;
    std::vector<Ref<Object>> _pages, _masks;           // name, league, club, a last look; what covers their signs meanwhile
    Ref<Button> _objPrev, _objOkNext;
    Ref<Text> _txtOkNext;
    Ref<NameInput> _name;
    Ref<Object> _imgSelectClubSetting;                 // has an object for each league, with its number in its name
    Ref<ChoiceList> _clubs;
    std::vector<Ref<KitPlayer>> _players;              // in the home and the away kit
    Ref<Image> _imgConfirmEmblemIcon;
    Ref<Text> _txtConfirmTeamNameLong, _txtTeamName;
    Ref<Kinsoku> _txtTeamInfo;

    std::shared_ptr<Sprite> _spriteTutorialBg;
    PROGRESS _nowProgress = PROGRESS::NONE;
    TutorialText _progressTutorialText = TutorialText::None;
    Running _reading, _loadingEmblem;
    Counted _busy;                                     // the server is asked, or the screen is about to be left
    int _selectLeagueDivision = 1, _selectEmblemId = 0;

    // The story: TutorialMainBaseObj.cpp
    void keep(PROGRESS step);
    void narrate(TutorialText now);
    void showSetting(bool on);
    Routine waitReadText(Ref<Object> mark);
    Routine doTutorialMatch();
    Routine getUser();

    // The club: TutorialClub.cpp
    Routine checkName();
    void showClubs();
    void onClub(Ref<ChoiceEntry> entry);
    void ShowConfirm();
    Routine loadEmblem();
};
