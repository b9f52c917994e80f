// The base of most dialogs: a window over a dimming mask, which opens and closes with an animation and keeps the menus
// and screens from being touched meanwhile. Subclasses add what happens before and after.
#pragma once

#include "client/framework/dialog/PopupBase.h"

namespace engine {
class Image;
class Text;
class Sprite;
}    // namespace engine

class DialogBase : public PopupBase {
    COMPONENT(DialogBase, PopupBase)

    Ref<Object> mask, dialog;
    Ref<Text> _titleText;
    Ref<Image> _frameImage;
    std::vector<Ref<Image>> _buttonImages;
    std::shared_ptr<Sprite> _frameDefault, _frameTournament, _buttonDefault, _buttonTournament;

    bool _isOpen = false;
    int _timesClosed = 0;
    Counted _opening, _closing;               // free again also when the routine was cut off
    bool _isSetParent = false;
    bool _isAnim = false;
    std::shared_ptr<void> _screensBlocked;    // while the dialog is open

    void setParent();
    void checkSibling();
    void playAnim(bool opening);
    void onAnimComplete();
    void closed();

protected:
    void OnDestroyed() override;

    // What subclasses add.
    virtual void OpenPreProcess() {}
    virtual Routine OpenPostProcess();
    virtual void ClosePreProcess() {}
    virtual void ClosePostProcess() {}
    virtual void OnBackKey();

public:
    struct Opening {
        bool isSE = true;
        bool isTournament = false;
        bool showSpinner = false;
    };

    // Out of sight, on the canvas of the dialogs unless told otherwise. It goes with the object that it came from.
    virtual Routine Init(bool isSetParent = true);
    Routine Open(Opening how);
    Routine Close(bool isSE);
    void CloseImmidiate();                            // without animation and sound
    void Delete();

    void OnBackKeyRecieved() override;
    void SetTitle(const std::string& title);
    void ChangeDesign(bool isTournament);
    void SetInteractable(bool on);                    // of the window alone

    bool IsOpen() const { return _isOpen; }
    bool IsOpenProcess() const { return !_opening.IsFree(); }
};
