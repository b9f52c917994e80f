/*
 * Leads the player from a confirmation page to a download page and reflects the state of one
 * DownloadTask there. The controller loads the body and passes the back key on to it. OK creates
 * the task, whose callbacks drive showRate() and end(); a single button then either asks whether
 * to cancel or, once the task is no longer busy, goes back. Whether that button can be pressed
 * also decides what the back key does, so each step has to set it correctly.
 */
#include "client/options/OptionDownloadingController.h"

#include "client/assets/DownloadTask.h"
#include "client/boot/BulkDownloadBaseObj.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/BgManager.h"
#include "client/sound/Sound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;

STORED(OptionDownloadingController)
STORED(OptionDownloadingBaseObj, _pageConfirm, _pageDownload, _downloadingRoot, _completeRoot, _gaugeBar, _perText, _statusText, _btnText, _btnDownloading)
HANDLERS(OptionDownloadingBaseObj, OnOkButtonClicked, OnCancelButtonClicked, OnDownloadingButtonClicked)

Answer<bool> OptionDownloadingController::begin() {
    BgManager::Instance()->SetBg(BgManager::Id::Basic, true);
    _base = co_await ScreenBody<OptionDownloadingBaseObj>(_root, "qm/menu/option/option_main", "OptionDownloadingBaseObj2");
    co_return bool(_base);
}

void OptionDownloadingBaseObj::OnCreated() {
    _pageConfirm->SetActive(true);
    _pageDownload->SetActive(false);
}

void OptionDownloadingBaseObj::OnDestroyed() {
    // There is no task if the player left without pressing OK.
    if (_task) _task->Dispose();
}

void OptionDownloadingBaseObj::OnCancelButtonClicked() { SceneManager::Instance()->RequestScene(SceneManager::Action::Back); }

Routine OptionDownloadingBaseObj::OnOkButtonClicked() {
    constexpr double BEFORE_WAIT = 1.5;
    // _task is set before the first wait, so a second press of OK ends here and can't create
    // another download.
    if (_task) co_return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    _pageConfirm->SetActive(false);
    _pageDownload->SetActive(true);
    _downloadingRoot->SetActive(true);
    _completeRoot->SetActive(false);
    _btnText->SetText(GetText("TXT_OP__00027"));
    // Off until just before Run(). The back key goes through the same check, so nobody can cancel
    // or leave while the task exists but hasn't started.
    _btnDownloading->SetInteractable(false);
    showRate(0);
    _task = DownloadTask::Create(DownloadTask::GetMasterBundleList(), {this, [this](Ref<DownloadTask> task) { showRate(task->LoadedRate()); }},
                                 {this, [this](Ref<DownloadTask> task) { end(task->IsCanceled()); }});
    co_await Seconds(BEFORE_WAIT);
    _statusText->SetText(GetText("TXT_OP__00047"));
    _btnDownloading->SetInteractable(true);
    _task->Run();
}

void OptionDownloadingBaseObj::showRate(float rate) {
    // Only the gauge is clamped; the text gets the rate as it came.
    _gaugeBar->SetValue(std::clamp(rate, 0.f, 1.f));
    _perText->SetText(BulkDownloadBaseObj::Percent(rate));
}

void OptionDownloadingBaseObj::end(bool isCanceled) {
    // A finished download shows the full rate even if the last progress report was below it. A
    // cancelled one keeps the rate it had reached.
    if (!isCanceled) showRate(1);
    _downloadingRoot->SetActive(false);
    _completeRoot->SetActive(!isCanceled);
    _statusText->SetText(GetText(isCanceled ? "TXT_OP__00049" : "TXT_OP__00048"));
    _btnText->SetText(GetText("TXT_OP__00028"));
    _btnDownloading->SetInteractable(true);
}

void OptionDownloadingBaseObj::OnDownloadingButtonClicked() {
    if (!_btnDownloading->Interactable()) return;      // the back key does no more than the button
    // The same button has two meanings: while the task is busy it asks to cancel, afterwards it
    // goes back.
    if (_task->IsBusy()) Start(askToCancel());
    else OnCancelButtonClicked();
}

// It waits meanwhile.
Routine OptionDownloadingBaseObj::askToCancel() {
    constexpr int OK = 1;
    // Keeps the button and the back key from opening a second question over this one.
    _btnDownloading->SetInteractable(false);
    _task->SetPause(true);
    const int answer = co_await DialogManager::Instance()->Ask({.message = GetText("TXT_OP__00051"), .templ = DialogManager::TemplateType::CancelOk,
                                                                .title = GetText("TXT_OP__00050"), .size = DialogManager::SizeType::Small});
    // The task may be gone by the time the dialog is answered.
    if (!_task) co_return;
    // Cancelled while still paused, so that it doesn't resume loading first. The button stays off
    // in this case until end() turns it on again; any other answer turns it on here.
    if (answer == OK) _task->Cancel();
    else _btnDownloading->SetInteractable(true);
    _task->SetPause(false);
}

void OptionDownloadingBaseObj::OnBack() {
    if (_pageDownload->IsOn()) OnDownloadingButtonClicked();
    else OnCancelButtonClicked();
}
