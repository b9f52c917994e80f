// Which club and season the directory shows: first the league is chosen, then one of its clubs, which closes the menu.
#pragma once

#include "client/framework/dialog/DialogBase.h"

namespace engine { class Button; }
class ChoiceEntry;
class ChoiceList;
class SeasonChooser;

class DTSelectMenuObj : public DialogBase {
    COMPONENT(DTSelectMenuObj, DialogBase)

public:
    // Asked once a frame after an answer. True: stay open. Without a division nothing was chosen.
    using CloseTest = std::function<bool(std::uint32_t division, std::uint32_t seasonId, std::uint32_t clubId)>;

    void SetUp(std::uint32_t seasonId, std::uint32_t clubId, CloseTest callbackCloseFunc, std::vector<std::uint32_t> seasonIdList);

private:
    Ref<Object> _canvasSelectDivision, _canvasSelectClubAndSeason;
    std::vector<Ref<Object>> _cursors;                     // on the division of the club, from the first on
    std::vector<Ref<Object>> _listLogoImage;               // of the divisions
    Ref<ChoiceList> _objEmblemLoopTop;
    Ref<SeasonChooser> _season;
    Ref<Button> _btnSaveClubAndSeason;

    std::uint32_t _division = 0, _clubId = 0, _year = 0;
    CloseTest _callbackCloseFunc;
    Counted _isClick;
    Counted::Hold _answered;

    void OpenPreProcess() override;
    void OnBackKey() override { OnClickBackToTop(); }

    void selectDivision(std::uint32_t division);           // 0: the player chooses one
    void createClubList();
    void onSeason(int);
    void onClub(Ref<ChoiceEntry> club);
    void answer(const char* sound);
    Routine closePopupWindow();

    void OnClickSelectLeague(int division);
    void OnClickBackToSelectLeague();
    void OnClickOkClubAndSeason();
    void OnClickBackToTop();
};
