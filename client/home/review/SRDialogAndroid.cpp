/*
 * Handles the two buttons of the review dialog: one notes the date and opens the store in the
 * browser, the other closes the dialog. Neither does anything while a web view is open.
 */
#include "client/home/review/SRDialogAndroid.h"

#include "client/home/review/SRLocalDataManager.h"
#include "client/net/HxTime.h"
#include "client/net/ServerUrl.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"

STORED(SRDialogAndroid)
HANDLERS(SRDialogAndroid, OnClickWriteReview, OnClickClose)

void SRDialogAndroid::OnClickWriteReview() {
    if (WebViewManager::IsWebViewOpen()) return;
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_OK);
    // Saved whether or not a browser opens below; IsDisp counts its days of rest from this date.
    Review::SRLocalDataManager::UpdateDateReview(Qm::HxTime::GetNowJST());
    const auto &apple = Qm::Net::ServerUrl::Apl, &google = Qm::Net::ServerUrl::Ggl;
    if (!apple.value_or("").empty() && !google.value_or("").empty()) WebViewManager::OpenBrowser(*google);
}

void SRDialogAndroid::OnClickClose() {
    if (WebViewManager::IsWebViewOpen()) return;
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_OK);
    Start(Close(true));
}
