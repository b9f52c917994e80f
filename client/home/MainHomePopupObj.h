// All that opens over the home screen: its side menu, the present box, a question before everything is deleted, the first
// steps of a new player, the league's introduction, and the films of announcements.
#pragma once

#include "client/common/widgets/buttons/TapGuard.h"

namespace engine { class Button; class Toggle; }

class BundleMovie;

class MainHomePopupObj : public Component {
    COMPONENT(MainHomePopupObj, Component)

    Ref<Object> _objPopupMainMenu, _objPopupMailBox, _objPopupDataDelete, _objPopupNormal, _objPopupTutorial, _objPopupLeague;
    Ref<Object> _objBadgePbStore, _objBadgeCoinStore, _objBadgeCampaign;
    Ref<Object> _objFirstFlowTap, _objMissionMessage, _objMissionButton, _objMissionArrow;
    Ref<Button> _btnCampaign, _btnDataDeleteOk;
    Ref<Toggle> _tglDataDelete;
    Ref<BundleMovie> _movie;

    enum class Answered { NOT_YET, CANCEL, OK };

    TapGuard _tapButtons;
    Answered _dataDeleteFlag{};
    Counted _bConfirmTitle, _bDoDataDelete;

    void OnCreated() override;

    void OnClickCloseMenu();
    void OnClickScene(std::string scene);              // a button that leads to another screen
    void OnClickItemList();
    void OnClickPage(std::string page);                // of the site, in the game
    void OnClickViewBrowser(std::string url);
    void OnClickViewBrowserSurvey();
    void OnClickTitle();
    void OnClickDataDelete();
    void OnClickDataDeleteOk();
    void OnClickDataDeleteCancel();
    void OnValueChangeDataDelete(bool bFlag);
    void OnClickFirstFrow();
    void OnClickFirstFrowLeague();
    void OnClickFirstFlowTap() {}

    Routine checkGoTitle();
    Routine DoDataDelete();

public:
    Ref<Object> MailBox() const { return _objPopupMailBox; }
    void ShowCover(bool on) { _objPopupNormal->SetActive(on); }
    std::shared_ptr<void> TakeCover() {                // it goes when nobody holds it, also if something fails meanwhile
        ShowCover(true);
        return {nullptr, [popup = Ref(this)](void*) { if (popup) popup->ShowCover(false); }};
    }
    void ShowMenu(bool hasCampaign);
    bool HasLeagueIntroduction() const { return bool(_objPopupLeague); }
    void ShowLeagueIntroduction();
    void ShowFirstFlowTap(bool on) { _objFirstFlowTap->SetActive(on); }
    Routine PointToMissions();                         // until the player has closed it

    Routine startMovie(std::string movieName);
    bool CloseTopmost();                               // for the back key; false if nothing is open
};
