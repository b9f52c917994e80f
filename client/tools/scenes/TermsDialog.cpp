// Another way to the player's consent: each document in a dialog of the game's own, where who has ticked the box below it may agree.
#include "client/boot/title/TitleGDPRDialogs.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/platform/WebViewComponent.h"
#include "client/sound/Sound.h"
#include "client/tools/Views.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

namespace title {

// Shows a page of the site, and the spinner if that takes a while to come.
class TitleGDPRWebViewDialog : public TitleGDPRDialogBase {
    COMPONENT(TitleGDPRWebViewDialog, TitleGDPRDialogBase)

    Ref<Qm::WebViewComponent> WebView;
    Ref<Toggle> CheckBox;                              // can be ticked once there is something to read

    std::string _url;
    std::optional<bool> _told;                         // by the page
    std::shared_ptr<void> _spinner;
    Running _loading;

    void OnEnabled() override { _loading = Start(load()); }
    Routine load();
    void onMessage(std::string message);
    void onProgress(int percent);
    void OnDisabled() override { _spinner.reset(); }

public:
    Routine ShowURL(std::string url);
    std::optional<bool> Consent() const { return Result() == 0 ? true : _told; }       // none: it was only closed
};

STORED(TitleGDPRWebViewDialog, WebView, CheckBox)

Routine TitleGDPRWebViewDialog::ShowURL(std::string url) {
    _url = std::move(url);
    _told.reset();
    CheckBox->SetOn(false);
    CheckBox->SetInteractable(false);
    co_await Show();
    WebView->Quit();
}

Routine TitleGDPRWebViewDialog::load() {
    constexpr double PATIENCE = 0.5;
    co_await Until([this] { return CurrentStatus() == Status::Open; });
    WebView->Init({this, &TitleGDPRWebViewDialog::onMessage}, {this, &TitleGDPRWebViewDialog::onProgress});
    WebView->LoadURL(_url);
    co_await Seconds(PATIENCE);
    _spinner = Qm::SpinnerManager::Take();
}

void TitleGDPRWebViewDialog::onMessage(std::string message) {
    if (message == "loaded") CheckBox->SetInteractable(true);
    if (message != "ok" && message != "no") return;
    _told = message == "ok";
    Close();
}

void TitleGDPRWebViewDialog::onProgress(int percent) {
    if (percent < 100) return;
    _loading.Stop();
    _spinner.reset();
}

// Its buttons can be pressed while the box is ticked.
class TitleGDPRCheckRequiredButton : public Component {
    COMPONENT(TitleGDPRCheckRequiredButton, Component)

    Ref<Toggle> CheckBox;
    std::vector<Ref<Button>> Buttons;

    void OnStart() override { setButtonState(CheckBox->IsOn()); }
    void setButtonState(bool on) { for (const auto button : Buttons) button->SetInteractable(on); }
    void OnCheck(bool on) {
        setButtonState(on);
        Tonvi::AudioManager::Play(Qm::SoundManager::SE_SWITCH);
    }
};

STORED(TitleGDPRCheckRequiredButton, CheckBox, Buttons)
HANDLERS(TitleGDPRCheckRequiredButton, OnCheck)

}    // namespace title

namespace selbrin {

class SelbrinTermsBaseObj : public tools::ViewBase {
    COMPONENT(SelbrinTermsBaseObj, ViewBase)

    Ref<title::TitleGDPRWebViewDialog> _dialog;
    Ref<Text> _answer;

    Routine show();
    Answer<bool> askForConsent(std::string url);

public:
    void OnChange() override { Start(show()); }
    std::string GetHeaderText() override { return "利用規約"; }
};

STORED(SelbrinTermsBaseObj, _dialog, _answer)

Routine SelbrinTermsBaseObj::show() {
    constexpr std::pair<const char*, const char*> DOCUMENTS[]{{"利用規約", "legal/terms.php"}, {"プライバシーポリシー", "legal/privacy.php"}};
    _answer->SetText("");
    for (const auto& [title, url] : DOCUMENTS) {
        _dialog->SetTitle(title);
        if (!co_await askForConsent(url)) co_return _answer->SetText(Format("{0}: 同意なし", title));
    }
    _answer->SetText("同意済み");
}

// Who only closes it is asked again, a few times.
Answer<bool> SelbrinTermsBaseObj::askForConsent(std::string url) {
    constexpr int RETRIES = 3;
    constexpr double PAUSE = 4;
    for (int attempt = 0;; ++attempt) {
        co_await _dialog->ShowURL(url);
        if (_dialog->Consent() || attempt == RETRIES) co_return _dialog->Consent().value_or(false);
        const auto spinner = Qm::SpinnerManager::Take();
        co_await Seconds(PAUSE);
    }
}

}    // namespace selbrin
