// What the player must accept before the game begins. Both ways end in a new start of the client if the player declines.
#include "client/boot/title/TitleBaseObj.h"
#include "client/boot/title/TitleGDPRDialogs.h"
#include "client/boot/title/TitleTermsOfUsePopup.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/net/ServerUrl.h"
#include "client/platform/WebViewManager.h"
#include "engine/text/Format.h"

using namespace Qm;

namespace {

constexpr int WebViewRetryCount = 3;
constexpr double WebViewRetryTimeSpan = 4;
constexpr char SUPPORT_URL[] = "inquiry/inquiry_top.php";

MasterLegalCountry legalCountry() { return MasterData::LegalCountry[int(LocalSaveData::LoadLegalCountry())]; }

}    // namespace

// startProc is reached only with the terms accepted or unchanged, since declining ends in restart,
// which doesn't return to its caller.
Routine TitleBaseObj::checkTermsProc() {
    if (TermsCategory(legalCountry().TermCat()) == TermsCategory::GDPR) co_await checkGDPRTermsProc();
    else co_await checkTermsOfUseProc();
    Start(startProc());
}

std::uint32_t TitleBaseObj::getCurrentTermsVersion(TermsType type) {
    return type == TermsType::TermsOfUse ? legalCountry().TermVer() : legalCountry().PrivacyPolicyVer();
}

// Compares for difference, not order: any other version in the master data, even a lower one, asks
// again.
bool TitleBaseObj::isTermsVersionChanged(TermsType type) {
    return LocalSaveData::LoadTermsVersion(type) != getCurrentTermsVersion(type);
}

void TitleBaseObj::saveTermsVersion(TermsType type) { LocalSaveData::SaveTermsVersion(type, getCurrentTermsVersion(type)); }

// Waits forever after asking for the initial scene. Callers rely on this: code after co_await
// restart(), such as saving the version, must not run for a player who declined.
Routine TitleBaseObj::restart() {
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kInitial);
    co_await Until([] { return false; });
}

Routine TitleBaseObj::checkTermsOfUseProc() {
    if (!isTermsVersionChanged(TermsType::TermsOfUse)) co_return;
    setPopup(PopupType::Terms);
    co_await Until([this] { return !_termsPopup->IsActive(); });
    setPopup(PopupType::None);
    if (!_termsPopup->IsTermsNext()) co_await restart();
    saveTermsVersion(TermsType::TermsOfUse);
}

Routine TitleBaseObj::checkGDPRTermsProc() {
    co_await askForConsent(TermsType::TermsOfUse, Net::ServerUrl::GdprTerm.value_or(""));
    co_await askForConsent(TermsType::PrivacyPolicy, Net::ServerUrl::GdprPrivacyPolicy.value_or(""));
    setPopup(PopupType::None);                     // who can't sign in now may tap again
}

// Fills the placeholders in this order: language name, language number, short name, legal country,
// platform, 1. The language's number is the index into NAMES, so a new language needs an entry at
// its place; 2 gives ENG.
std::string TitleBaseObj::gdprUrl(const std::string& pattern) {
    static constexpr const char* NAMES[] = {"", "JPN", "ENG", "KOR", "CHS", "CHT"};
    const auto language = LocalSaveData::LoadLanguage();
    return Format(pattern, NAMES[int(language)], int(language), GetShortName(language), int(LocalSaveData::LoadLegalCountry()),
                  "ANDROID", 1);
}

// The page has its own buttons. It is opened again if it went away without an answer.
Routine TitleBaseObj::askForConsent(TermsType type, std::string pattern) {
    if (!isTermsVersionChanged(type)) co_return;
    setPopup(PopupType::ConfirmTerms);
    // The count starts at 0 and is checked after the page has closed, so an unanswered page opens
    // four times at most, with three waits of 4 seconds between, before the restart.
    for (int attempt = 0;; ++attempt) {
        // Empty means no answer yet, which equals neither true nor false below; an old answer must
        // not decide for this page.
        _consent.reset();
        WebViewManager::OpenWebView(gdprUrl(pattern), {.onMessage = {this, &TitleBaseObj::onConsentMessage},
                                                       .onError = {this, &TitleBaseObj::onConsentError}, .isClosable = false});
        co_await Until([] { return !WebViewManager::IsWebViewOpen(); });
        if (_consent == true) co_return saveTermsVersion(type);
        // A refusal restarts at once, and so does an error, because onConsentError stores it as a
        // no; only a page closed without an answer is retried.
        if (_consent == false || attempt >= WebViewRetryCount) co_await restart();
        const auto spinner = SpinnerManager::Take();
        co_await Seconds(WebViewRetryTimeSpan);
    }
}

void TitleBaseObj::onConsentMessage(std::string message) {
    if (message != "ok" && message != "no") return;
    _consent = message == "ok";
    // The page was opened as not closable, so this is lifted before it is closed from here.
    WebViewManager::SetClosable(true);
    WebViewManager::OnClose();
}

void TitleBaseObj::onConsentError() { onConsentMessage("no"); }

void TitleBaseObj::OnTermsMenuClicked() {
    if (!IsBusy()) Start(showGDPRTermsProc());
}

Routine TitleBaseObj::showGDPRTermsProc() {
    using Menu = title::TitleGDPRMenu;
    setPopup(PopupType::GDPRMenu);
    co_await _gdprMenu->Show();
    setPopup(PopupType::None);
    switch (_gdprMenu->Result()) {
        case Menu::Support: showWeb(SUPPORT_URL); break;
        case Menu::TermsOfUse: co_await showGDPRTerms(Net::ServerUrl::GdprTermNoBtn.value_or("")); break;
        case Menu::PrivacyNotice: co_await showGDPRTerms(Net::ServerUrl::GdprPrivacyPolicyNoBtn.value_or("")); break;
        default: break;
    }
}

Routine TitleBaseObj::showGDPRTerms(std::string pattern) {
    setPopup(PopupType::ShowTerms);
    // No handlers are given: this page is only for reading, so its closing is all that is awaited.
    WebViewManager::OpenWebView(gdprUrl(pattern), {});
    co_await Until([] { return !WebViewManager::IsWebViewOpen(); });
    setPopup(PopupType::None);
}
