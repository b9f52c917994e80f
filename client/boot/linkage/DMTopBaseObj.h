#pragma once

#include "client/framework/dialog/PopupBase.h"

#include <functional>

namespace engine {
class Button;
class CanvasGroup;
class Sprite;
class Text;
}    // namespace engine

namespace Qm::Net { struct RequestData; }

class ImageSelecter;

class DMTopBaseObj : public PopupBase {
    COMPONENT(DMTopBaseObj, PopupBase)

public:
    enum class AccountState { None = 0, NoLogin = 1, EmptyId = 2, ValidId = 3 };    // not signed in; not linked; linked

    void Setup();
    void OnBackKeyRecieved() override;

private:
    Ref<CanvasGroup> _rootGroup;
    Ref<ImageSelecter> _mailLink, _accountLink;    // 1: linked
    Ref<Object> _mailMenteMask;                    // the maker's account service is closed
    Ref<Text> _mailButtonText, _accountText, _accountButtonText, _googleUserName, _signInOutText;
    Ref<Button> _mailButton, _accountButton, _signInOutButton;
    std::shared_ptr<Sprite> _accountSetupButtonSprite, _accountReleaseButtonSprite, _signInButtonSprite, _signOutButtonSprite;
    Ref<Object> _googleUserRoot, _mismatchObj;     // another id is linked than the one that is signed in

    Counted _busy;
    Counted::Hold _leaving;
    bool _isSetup = false;
    bool _isLinking = false;                       // the player is on the account service's page, sent there from here
    std::string _LoginId, _googleId;               // who is signed in, who is linked
    AccountState _accountState = AccountState::None;

    void OnCreated() override;
    void OnUpdate() override;

    using Work = Routine (DMTopBaseObj::*)();
    void start(Work work);                         // a button's, unless another is under way
    Routine workProc(Work work);
    void rebuildScreen();
    Routine setupProc();
    Routine schemeCheckProc();
    void updateAccountSetupReleaseButton();
    void updateSignInOutButton();

    void OnCloseButtonClicked();
    void OnMailButtonClicked();
    void OnAccountButtonClicked();
    void OnSignInOutButtonClicked();

    Routine orvaneIdPreSettingProc();
    Routine orvaneIdSettingProc(std::string code);
    Routine setupAccountProc();
    Routine cancelAccountProc();
    Routine accountEntryErrorProc();
    Routine accountSignInOutProc();

    enum class Outcome { LINKED, REFUSED, GIVEN_UP };

    // Links the account that the command names (none, if there is no command). If another club is linked to it the player
    // is asked first.
    using Command = std::function<std::optional<Qm::Net::RequestData>(bool allowOverwrite)>;
    Answer<Outcome> link(Command command, std::string question);
};
