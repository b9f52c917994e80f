// All data of the game, downloaded ahead: asks first, and can be stopped.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/framework/scene/BodyScreen.h"

namespace engine {
class Button;
class Slider;
class Text;
}    // namespace engine
namespace Qm { class DownloadTask; }

class OptionDownloadingBaseObj : public Component {
    COMPONENT(OptionDownloadingBaseObj, Component)

    Ref<Object> _pageConfirm, _pageDownload, _downloadingRoot, _completeRoot;
    Ref<Slider> _gaugeBar;
    Ref<Text> _perText, _statusText, _btnText;
    Ref<Button> _btnDownloading;                       // stops it, and leads back once it has ended
    Ref<Qm::DownloadTask> _task;

    void OnCreated() override;
    void OnDestroyed() override;
    void showRate(float rate);
    void end(bool isCanceled);
    Routine askToCancel();

public:
    Routine OnOkButtonClicked();
    void OnCancelButtonClicked();
    void OnDownloadingButtonClicked();
    void OnBack();
};

class OptionDownloadingController : public Qm::BodyScreen, public Qm::IBackKeyMessage {
    COMPONENT(OptionDownloadingController, BodyScreen)

    Ref<OptionDownloadingBaseObj> _base;

    Answer<bool> begin() override;

public:
    void OnBackKeyRecieved() override { if (_base) _base->OnBack(); }
};
