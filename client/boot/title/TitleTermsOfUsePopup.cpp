/*
 * Lets the player read four pages and go on only with the toggle set. read opens a page without
 * answering, so the window stays; OnClickBtnNext answers 1, while the back key leaves 0. Each
 * report of the toggle switches the next button on or off.
 */
#include "client/boot/title/TitleTermsOfUsePopup.h"

#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"

using Qm::SoundManager;

STORED(TitleTermsOfUsePopup, _tglAgree, _btnNext, _btnAdIdObj)
HANDLERS(TitleTermsOfUsePopup, OnClickBtnContent, OnClickBtnCurrency, OnClickBtnPrivacy, OnClickBtnAdId, OnClickBtnNext,
         OnValueChangeTglAgree)

namespace {

constexpr char CONTENT_URL[] = "legal/terms.php", CURRENCY_URL[] = "legal/pb_terms.php", PRIVACY_URL[] = "legal/privacy.php",
               ADID_URL[] = "legal/ad_attention.php", OS_PARAM[] = "os=2";

}    // namespace

void TitleTermsOfUsePopup::Setup() {
    TitlePopupBase::Setup();
    Clear();
    _btnAdIdObj->SetActive(true);
    setHeight(WINDOW_HEIGHT_FULL);
}

// An open web view counts as busy, so canAnswer blocks the buttons and the back key until the page
// is closed.
bool TitleTermsOfUsePopup::IsBusy() const { return TitlePopupBase::IsBusy() || WebViewManager::IsWebViewOpen(); }

void TitleTermsOfUsePopup::Clear() {
    // Set before the toggle: if SetOn reports the change, the states already match and no switch
    // sound is played.
    _agreeState = false;
    _tglAgree->SetOn(false);
    _btnNext->SetInteractable(false);
}

// Asks canAnswer though it gives no answer: no page opens while the window moves, or after the
// choice.
void TitleTermsOfUsePopup::read(const char* page, bool outside) {
    if (!canAnswer()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    if (outside) WebViewManager::OpenBrowser(WebViewManager::CreateUrl(page, {OS_PARAM}, WebViewManager::Page::OUTSIDE));
    else WebViewManager::OpenWebViewSite(page, {OS_PARAM});
}

void TitleTermsOfUsePopup::OnClickBtnContent() { read(CONTENT_URL, false); }
void TitleTermsOfUsePopup::OnClickBtnCurrency() { read(CURRENCY_URL, false); }
void TitleTermsOfUsePopup::OnClickBtnPrivacy() { read(PRIVACY_URL, true); }
void TitleTermsOfUsePopup::OnClickBtnAdId() { read(ADID_URL, true); }
void TitleTermsOfUsePopup::OnClickBtnNext() { answer(1, SoundManager::SE_OK); }

void TitleTermsOfUsePopup::OnValueChangeTglAgree(bool on) {
    if (_agreeState != on) Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    _agreeState = on;
    _btnNext->SetInteractable(on);
}
