/*
 * Runs the screen where the player links the game's account with an Orvane ID or a Google one.
 * What is linked comes from the server, and who is signed in from GameServicesManager; setupProc
 * reads both and draws the screen from them. A button starts its work through start and workProc,
 * which rebuild the screen afterwards, so no work has to update the widgets itself. The token
 * _busy lets one work run at a time and must be given back before a rebuild. Linking an Orvane ID
 * has two halves, with the account service's page in between.
 */
#include "client/boot/linkage/DMTopBaseObj.h"

#include "client/boot/title/OrvaneId.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/platform/GameServicesManager.h"
#include "client/platform/Platform.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/UserResult.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;
using CSDEF::MIGRATION::MIGRATION_SETTING_RESULT_CAT, CSDEF::MIGRATION::ORVANE_ID_STATE;
using TemplateType = DialogManager::TemplateType;

STORED(DMTopBaseObj, _rootGroup, _mailLink, _mailButton, _mailButtonText, _mailMenteMask, _accountLink, _accountText,
       _accountButton, _accountButtonText, _accountSetupButtonSprite, _accountReleaseButtonSprite, _googleUserRoot, _googleUserName,
       _signInOutButton, _signInOutText, _signInButtonSprite, _signOutButtonSprite, _mismatchObj)
HANDLERS(DMTopBaseObj, OnCloseButtonClicked, OnMailButtonClicked, OnAccountButtonClicked, OnSignInOutButtonClicked)

namespace {

constexpr double SCHEME_CHECK_SEC = 1;
// The second button of a dialog, counted from 0.
constexpr int BUTTON_OK = 1;

std::string text(const char* id) { return TextResources::GetText(id); }

Routine tell(const char* title, const char* message) { return DialogManager::Instance()->Tell(title, message); }

Answer<int> ask(const char* title, std::string message, TemplateType templ) {
    return DialogManager::Instance()->Ask(
        {.message = std::move(message), .templ = templ, .title = text(title)});
}

// Without an image or a sprite the button keeps its look.
void setLook(Ref<Button> button, const std::shared_ptr<Sprite>& sprite) {
    if (const auto image = button->Owner()->Get<Image>(); image && sprite) image->SetSprite(sprite);
}

}    // namespace

// Hidden until setupProc has the first reply, so the player never sees a screen without its state.
void DMTopBaseObj::OnCreated() { _rootGroup->Owner()->SetActive(false); }

void DMTopBaseObj::Setup() {
    _isSetup = true;
    rebuildScreen();
}

// Players also sign in and out outside the game.
void DMTopBaseObj::OnUpdate() {
    // The id is compared in each frame. While a work runs rebuildScreen does nothing, and the
    // difference is seen again in a later frame.
    if (_isSetup && GameServicesManager::GetId() != _LoginId) rebuildScreen();
}

// A tap during another work is dropped, without a sound.
void DMTopBaseObj::start(Work work) {
    if (!_busy.IsFree()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    Start(workProc(work));
}

Routine DMTopBaseObj::workProc(Work work) {
    auto busy = _busy.Take();
    co_await (this->*work)();
    // Given back first, as rebuildScreen does nothing while the token is taken.
    busy = {};
    if (work != &DMTopBaseObj::orvaneIdPreSettingProc) rebuildScreen();    // that one has changed nothing yet
}

void DMTopBaseObj::rebuildScreen() {
    if (_busy.IsFree()) Start(setupProc());
}

Routine DMTopBaseObj::setupProc() {
    auto busy = _busy.Take();
    _rootGroup->SetBlocksTouches(false);
    const auto reply = co_await Net::Request(Net::User::GetMigrationInfo{});
    if (reply.HasError) {
        // Nobody knows what is linked, so there is nothing to show. The error dialog may lead elsewhere already.
        busy = {};
        // This works only because the token has just been given back: OnCloseButtonClicked returns
        // at once while the screen is busy.
        if (SceneManager::Instance()->IsSettled()) OnCloseButtonClicked();
        co_return;
    }
    const auto info = WorkData::Work::Result().User().GetMigrationInfo();
    _googleId = info.GoogleId();
    const bool isLinked = info.OrvaneIdState() == ORVANE_ID_STATE::AUTHED;
    _mailLink->SetValue(isLinked);
    _mailButtonText->SetText(text(isLinked ? "TXT_DM__00038" : "TXT_DM__00003"));    // it can only move
    setLook(_mailButton, isLinked ? _accountReleaseButtonSprite : _accountSetupButtonSprite);
    _mailMenteMask->SetActive(info.OrvaneIdState() == ORVANE_ID_STATE::MAINTENANCE);
    _accountText->SetText(text("TXT_DM__00004"));
    // Kept for OnUpdate, which rebuilds the screen as soon as the id is another one.
    _LoginId = GameServicesManager::GetId();
    using enum AccountState;
    // Being signed out goes first, even if the server knows a linked id. A player who is signed in
    // has EmptyId without a linked id and ValidId with one, be it their own or another.
    _accountState = _LoginId.empty() ? NoLogin : _googleId.empty() ? EmptyId : ValidId;
    updateAccountSetupReleaseButton();
    updateSignInOutButton();
    busy = {};
    _rootGroup->Owner()->SetActive(true);
    // The token is free during this wait, so it can take it itself when a code comes.
    co_await schemeCheckProc();
}

void DMTopBaseObj::updateAccountSetupReleaseButton() {
    const bool isLinked = _accountState == AccountState::ValidId, isMatch = _googleId == _LoginId;
    _accountButtonText->SetText(text(isLinked ? "TXT_DM__00011" : "TXT_DM__00003"));
    setLook(_accountButton, isLinked ? _accountReleaseButtonSprite : _accountSetupButtonSprite);
    _accountLink->SetValue(isLinked);
    // The link can be made when there is none, and released by the account that it belongs to.
    // With "A" linked and "B" signed in the button is off and the mismatch is shown.
    _accountButton->SetInteractable(_accountState == AccountState::EmptyId || (isLinked && isMatch));
    _mismatchObj->SetActive(isLinked && !isMatch);
}

void DMTopBaseObj::updateSignInOutButton() {
    const bool isSignedIn = _accountState != AccountState::NoLogin;
    _googleUserRoot->SetActive(true);
    _googleUserName->SetText(GameServicesManager::GetName());
    _signInOutText->SetText(text(isSignedIn ? "TXT_DM__00012" : "TXT_DM__00010"));
    setLook(_signInOutButton, isSignedIn ? _signOutButtonSprite : _signInButtonSprite);
}

// Waits a moment whether the player comes back with a code. One that nobody here has asked for is not used. Touches go
// through the screen meanwhile: switched off, it would flicker.
Routine DMTopBaseObj::schemeCheckProc() {
    _rootGroup->SetBlocksTouches(false);
    const std::string url = co_await OrvaneId::WaitForReturn(SCHEME_CHECK_SEC), code = OrvaneId::CodeOf(url);
    _rootGroup->SetBlocksTouches(true);
    // The mark is taken back whether a code has come or not, so a request lasts for one check.
    // Without a new one, a later code is dropped.
    if (!std::exchange(_isLinking, false) || code.empty()) co_return;
    auto busy = _busy.Take();
    co_await orvaneIdSettingProc(code);
    busy = {};
    rebuildScreen();
}

void DMTopBaseObj::OnCloseButtonClicked() {
    if (!_busy.IsFree()) return;
    // Kept in a field, so the screen stays busy after this method ends: no button works any more
    // and OnUpdate starts no rebuild while the scene changes.
    _leaving = _busy.Take();
    MainHomeBaseObj::IsShowMenuDefault = true;
    SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
}

void DMTopBaseObj::OnBackKeyRecieved() {
    // Touches that go through the screen mean that it is being built or waits for a code. The back
    // key is refused then too.
    if (!_busy.IsFree() || !_rootGroup->BlocksTouches()) Tonvi::AudioManager::Play(SoundManager::SE_NG);
    else OnCloseButtonClicked();
}

void DMTopBaseObj::OnMailButtonClicked() { start(&DMTopBaseObj::orvaneIdPreSettingProc); }
void DMTopBaseObj::OnSignInOutButtonClicked() { start(&DMTopBaseObj::accountSignInOutProc); }

void DMTopBaseObj::OnAccountButtonClicked() {
    using enum AccountState;
    // The state from the last rebuild decides what the button does: release a link, make one, or
    // tell why neither is possible.
    start(_accountState == ValidId   ? &DMTopBaseObj::cancelAccountProc
          : _accountState == EmptyId ? &DMTopBaseObj::setupAccountProc
                                     : &DMTopBaseObj::accountEntryErrorProc);
}

// Sends the command up to twice. The first try doesn't allow overwriting; if the server wants that
// confirmed, the player is asked the question, and a yes sends it again with leave to overwrite.
// GIVEN_UP means that the player knows already, so callers say nothing; for REFUSED they show a
// message of their own.
Answer<DMTopBaseObj::Outcome> DMTopBaseObj::link(Command command, std::string question) {
    for (const bool allowOverwrite : {false, true}) {
        const auto request = command(allowOverwrite);
        if (!request) co_return Outcome::REFUSED;
        // The command comes as a general request, so its name tells which of the two results to
        // read.
        const bool isOrvaneId = request->command_name == Net::User::AuthOrvaneId::command_name;
        const Net::CommandResult reply = co_await Net::Request(*request);
        if (reply.HasError) co_return Outcome::GIVEN_UP;    // the player has been told
        const auto user = WorkData::Work::Result().User();
        const auto result = isOrvaneId ? user.AuthOrvaneId() : user.SetGoogleId();
        if (result.IsLinked()) co_return Outcome::LINKED;
        // Any other refusal is final, and so is a second wish for confirmation: the player is
        // asked once.
        if (result.MigrationSettingResultCat() != MIGRATION_SETTING_RESULT_CAT::CONFIRM_OVERWRITE || allowOverwrite) co_return Outcome::REFUSED;
        if (BUTTON_OK != co_await ask("TXT_DM__00013", question, TemplateType::CancelOk)) co_return Outcome::GIVEN_UP;
    }
    co_return Outcome::REFUSED;
}

// The first half: the player goes to the account service, and comes back with a code.
Routine DMTopBaseObj::orvaneIdPreSettingProc() {
    // The labels are numbered from 0, so the second is BUTTON_OK, and the back key counts as the
    // first.
    const int button = co_await DialogManager::Instance()->Ask(
        {.message = text("TXT_DM__00032"), .labels = {text("TXT_DM__00016"), text("TXT_DM__00003")}, .title = text("TXT_DM__00013"),
         .backKey = 0, .buttonSeLabels = {SoundManager::SE_CANCEL, SoundManager::SE_OK}});
    if (button != BUTTON_OK || !co_await WebViewManager::CheckNetwork()) co_return;
    // Set before the page opens, as schemeCheckProc uses a code only with this mark.
    _isLinking = true;
    OrvaneId::OpenPage(OrvaneId::EntryState::Entry);
    // Started and not waited for: this work ends and gives the token back, and the check takes it
    // again when there is a code.
    Start(schemeCheckProc());
}

Routine DMTopBaseObj::orvaneIdSettingProc(std::string code) {
    // The page has to be gone before the request and its dialogs come.
    WebViewManager::OnClose();
    co_await Until([] { return !WebViewManager::IsWebViewOpen(); });
    // Both tries send the same code.
    const Outcome outcome = co_await link([code](bool allowOverwrite) {
        return Net::User::AuthOrvaneId{.Code = code, .AllowOverwrite = allowOverwrite};
    }, text("TXT_DM__00033"));
    if (outcome == Outcome::LINKED) co_await tell("TXT_DM__00018", "TXT_DM__00019");
    if (outcome == Outcome::REFUSED) co_await tell("TXT_DM__00031", "TXT_DM__00029");
}

Routine DMTopBaseObj::setupAccountProc() {
    if (BUTTON_OK != co_await ask("TXT_DM__00013", text("TXT_DM__00014"), TemplateType::CancelOk)) co_return;
    const Outcome outcome = co_await link([](bool allowOverwrite) -> std::optional<Net::RequestData> {
        // Read anew for each try, also after the question about overwriting. With nobody signed in
        // there is no request, and link answers REFUSED.
        const std::string id = GameServicesManager::GetId();    // the player may have signed out meanwhile
        if (id.empty()) return std::nullopt;
        return Net::User::SetGoogleId{.GoogleId = id, .AllowOverwrite = allowOverwrite};
    }, text("TXT_DM__00020") + "\n\n" + text("TXT_DM__00021"));
    if (outcome == Outcome::LINKED) co_await tell("TXT_DM__00018", "TXT_DM__00019");
    if (outcome == Outcome::REFUSED) co_await tell("TXT_DM__00013", "TXT_DM__00034");
}

Routine DMTopBaseObj::cancelAccountProc() {
    if (BUTTON_OK != co_await ask("TXT_DM__00024", text("TXT_DM__00025"), TemplateType::CancelOk)) co_return;
    const Net::CommandResult reply = co_await Net::Request(Net::User::ClearGoogleId{});
    // A failed request says so itself. In either case workProc rebuilds the screen, which then
    // shows what the server has.
    if (!reply.HasError) co_await tell("TXT_DM__00027", "TXT_DM__00028");
}

Routine DMTopBaseObj::accountEntryErrorProc() { co_await tell("TXT_DM__00031", "TXT_DM__00037"); }

Routine DMTopBaseObj::accountSignInOutProc() {
    if (_accountState == AccountState::NoLogin) {
        // Not waited for. When the sign-in is through, OnUpdate sees the new id and rebuilds the
        // screen.
        GameServicesManager::SignIn({}, false);
        co_return;
    }
    GameServicesManager::SignOut();
    // Signing out is waited for, so that the rebuild after it finds nobody signed in.
    co_await Until([] { return !GameServicesManager::IsAuthenticated(); });
}
