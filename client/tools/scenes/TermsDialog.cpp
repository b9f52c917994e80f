// The terms of use in a dialog of the game's own: who has ticked the box below them may agree.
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

    std::string _url;
    std::shared_ptr<void> _spinner;
    Running _loading;

    void OnEnabled() override { _loading = Start(load()); }
    Routine load();
    void onProgress(int percent);
    void OnDisabled() override { _spinner.reset(); }

public:
    Routine ShowURL(std::string url);
};

STORED(TitleGDPRWebViewDialog, WebView)

Routine TitleGDPRWebViewDialog::ShowURL(std::string url) {
    _url = std::move(url);
    co_await Show();
    WebView->Quit();
}

Routine TitleGDPRWebViewDialog::load() {
    constexpr double PATIENCE = 0.5;
    co_await Until([this] { return CurrentStatus() == Status::Open; });
    WebView->Init({}, {this, &TitleGDPRWebViewDialog::onProgress});
    WebView->LoadURL(_url);
    co_await Seconds(PATIENCE);
    _spinner = Qm::SpinnerManager::Take();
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

public:
    void OnChange() override { Start(show()); }
    std::string GetHeaderText() override { return "利用規約"; }
};

STORED(SelbrinTermsBaseObj, _dialog, _answer)

Routine SelbrinTermsBaseObj::show() {
    _answer->SetText("");
    co_await _dialog->ShowURL("legal/terms.php");
    _answer->SetText(Format("Result:{0}", _dialog->Result()));
}

}    // namespace selbrin
