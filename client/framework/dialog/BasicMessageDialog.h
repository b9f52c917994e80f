// The general question and notice box: title, message, extra rows, icons, one to three buttons.
#pragma once

#include "client/framework/dialog/MessageDialog.h"
#include "client/framework/dialog/PopupBase.h"

#include <map>

class WindowAction;

namespace engine {
class Blueprint;
class Button;
class GridGroup;
class Image;
class ScrollView;
class Text;
}    // namespace engine

class BasicMessageDialog : public Component, public Qm::IBackKeyMessage {
    COMPONENT(BasicMessageDialog, Component)

    Ref<WindowAction> _windowRoot;
    Ref<PopupBase> _popup;
    Ref<Object> _bodyContent;
    Ref<GridGroup> _iconList;
    std::shared_ptr<Blueprint> _iconBlueprint;
    Ref<Object> _template;
    Ref<Text> _title, _message;
    Ref<ScrollView> _scroll;
    std::vector<Ref<Button>> _buttons;              // a button's id is its place here
    Ref<Image> _frameImage;
    std::vector<Ref<Image>> _buttonImages;
    std::shared_ptr<Sprite> _frameDefault, _frameTournament, _buttonDefault, _buttonTournament;

    bool _isOpened = false, _isLoading = false;
    Counted _closing;
    Callback<int> _action;
    int _backKeyId = -1;
    bool _autoClose = true;
    std::vector<Ref<Object>> _icons, _rows;
    std::map<int, Ref<Button>> _attachedButtons;

    void OnCreated() override;

    void onButtonClicked(int id);
    void connect(Ref<Button> button, int id);
    void setButtons(const std::vector<std::string>& labels);
    Routine settle();
    Routine close();

public:
    static constexpr int MIN_HEIGHT = 350, MAX_HEIGHT = 1100;

    struct Opening {
        std::string message;
        std::vector<std::string> buttons;
        std::string title;
        Callback<int> action;                       // once, at the press
        int height = 0;
        int backKey = -1;                           // the button that the back key presses; below 0 it is refused
        bool autoClose = true;
        MessageDialog::Option option;
        std::vector<Ref<Object>> addContents;
    };

    void Open(Opening how);
    void Close();
    void OnBackKeyRecieved() override;

    bool IsOpened() const { return _isOpened; }     // to the end of the closing
    bool IsLoading() const { return _isLoading; }   // the layout settles, clicks wait

    void AttachButton(int id, Ref<Button> button);  // of an extra row; ids above the dialog's own
    void AddContents(const std::vector<Ref<Object>>& rows);
    void ClearContents();
    void SetIconList(const std::vector<std::shared_ptr<Sprite>>& sprites, int width, int height);
    void ResetIconList();
    void ChangeDesign(const MessageDialog::Option& option);
};

// On an extra row: brings buttons of its own.
class BasicMessageDialogAccessor : public Component {
    COMPONENT(BasicMessageDialogAccessor, Component)

    struct DialogButton {
        int _idx = 0;
        Ref<Button> _btn;
        RECORD(_idx, _btn)
    };

    std::vector<DialogButton> _attachButtons;
    Ref<BasicMessageDialog> _basicMessageDialog;
    bool _isInited = false;

    void OnUpdate() override;

public:
    static constexpr int SEARCH_DEPTH = 10;

    Ref<BasicMessageDialog> Dialog() const { return _basicMessageDialog; }
};
