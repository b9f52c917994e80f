/*
 * Keeps the visible state of the title: which popup is up, whether the start button or the skip
 * area takes touches, and whether a start is under way. initialize fills _popups, from which
 * setPopup chooses, so it has to run before a popup can be shown. While the opening animation
 * plays, touches can skip it; onAnimationEnd then brings in the start button. IsBusy joins running
 * routines, the started flag and the popup mask into one answer for the button handlers.
 */
#include "client/boot/title/TitleBaseObj.h"

#include "client/boot/TitleCommon.h"
#include "client/boot/title/TitleBulkDownloadPopup.h"
#include "client/boot/title/TitleGDPRDialogs.h"
#include "client/boot/title/TitleGameStartPopup.h"
#include "client/boot/title/TitleMigratePopup.h"
#include "client/boot/title/TitleTapScreenObj.h"
#include "client/boot/title/TitleTermsOfUsePopup.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "engine/ui/Button.h"

using namespace Qm;

STORED(TitleBaseObj, _webOrvaneButton, _popupMaskObj, _startButtonRoot, _screenTouchObj, _btnCacheClear, _gdprMenuButton,
       _supportButton, _visualObj, _tapScreenObj, _gameStartPopup, _migratePopup, _termsPopup, _bulkPopup, _selectBulkPopup,
       _gdprMenu)
HANDLERS(TitleBaseObj, OnStartButtonClicked, OnTouchScreenClicked, OnTermsMenuClicked, OnClickCacheClear, OnShowWebButtonClicked)

void TitleBaseObj::OnStart() {
    if (_visualObj && !_visualObj->IsEnd()) {
        _visualObj->SetNotifytarget(Owner());
        setStartButtonActive(false);
    }
    // Reads the state that setStartButtonActive may just have changed, so it has to come after it:
    // the skip area is on only while the start button is off.
    _screenTouchObj->SetActive(!_startButtonRoot->IsOn());
    _webOrvaneButton->SetActive(LocalSaveData::LoadLanguage() == LocalSaveData::LANGUAGE::JPN);

    const auto country = LocalSaveData::LoadLegalCountry();
    // A country without a row in the master data leaves both buttons as they were.
    if (!MasterData::LegalCountry.Exists(int(country))) return;
    const bool hasConsent = TermsCategory(MasterData::LegalCountry[int(country)].TermCat()) == TermsCategory::GDPR;
    _supportButton->SetActive(!hasConsent);
    _gdprMenuButton->SetActive(hasConsent);
}

void TitleBaseObj::initialize() {
    TitleCommon::LoginTime = DateTime(9999, 12, 31);
    TitleCommon::IsSyncTimeFinished = false;
    _popups = {{PopupType::BulkDownload, _bulkPopup}, {PopupType::SelectBulkDownload, _selectBulkPopup},
               {PopupType::GameStart, _gameStartPopup}, {PopupType::Migrate, _migratePopup}, {PopupType::Terms, _termsPopup}};
    for (auto& [type, popup] : _popups) if (popup) popup->Setup();
    setPopup(PopupType::None);
    if (_btnCacheClear) _btnCacheClear->SetActive(true);
}

void TitleBaseObj::setPopup(PopupType type) {
    // Everything is hidden first, so at most one popup is up. None has no entry in _popups, so it
    // only hides them and takes the mask off.
    for (auto& [other, popup] : _popups) if (popup) popup->Owner()->SetActive(false);
    _popupMaskObj->SetActive(type != PopupType::None);
    const auto found = _popups.find(type);
    if (found == _popups.end() || !found->second) return;
    found->second->Owner()->SetActive(true);
    found->second->Open();
}

bool TitleBaseObj::IsBusy() const { return !_busy.IsFree() || _isStarted || _popupMaskObj->IsOn(); }

void TitleBaseObj::SetIsStarted(bool started) {
    _isStarted = started;
    _startButtonRoot->Get<Button>()->SetInteractable(!started);
    if (!_tapScreenObj) return;
    if (started) _tapScreenObj->AnimeStart();
    else _tapScreenObj->AnimeReset();
}

void TitleBaseObj::setStartButtonActive(bool active) {
    _startButtonRoot->SetActive(active);
    if (_tapScreenObj) _tapScreenObj->SetActive(active);
}

void TitleBaseObj::onAnimationEnd() {
    setStartButtonActive(true);
    _screenTouchObj->SetActive(false);
}

void TitleBaseObj::OnTouchScreenClicked() {
    if (_visualObj && !_visualObj->IsEnd() && _visualObj->IsSkippable()) _visualObj->DoSkip();
}

void TitleBaseObj::notifywPlayerIdUpdate() {
    // Climbs to the object without a parent, so that the new id is announced at the top of the
    // tree.
    Ref<Object> top = Owner();
    while (top->Parent()) top = top->Parent();
    Send(top, &IEventNotify::OnUpdatePlayerId);
}

std::string TitleBaseObj::GetShortName(LocalSaveData::LANGUAGE language) {
    static constexpr const char* NAMES[] = {"ja", "en", "ko", "zh-cn", "zh-tw"};
    // The names follow the enum's values from 1 on: 1 gives index 0, "ja", and 5 gives "zh-tw".
    // Values such as 0 or 6 throw.
    const int at = int(language) - 1;
    return at >= 0 && at < 5 ? NAMES[at] : throw std::out_of_range("a language without a short name");
}
