// A window over a screen: a title, a text, and a button or two. The popups that several screens share start from it; what
// else they show stands in their subclasses and layouts, which may do without the texts.
#pragma once

#include "client/framework/dialog/PopupBase.h"

namespace engine {
class Image;
class Sprite;
class Text;
}    // namespace engine
class WindowAction;

class WindowPopup : public PopupBase {
    COMPONENT(WindowPopup, PopupBase)

    Ref<WindowAction> _window;
    Ref<Text> _titleText, _messageText;
    Ref<Object> _btnCancel;
    Ref<Image> _frameImage;
    std::shared_ptr<Sprite> _frameDefault, _frameTournament;

    bool _isOpened = false;
    int _pushedButtonId = CANCEL;

    void OnCreated() override;

protected:
    struct Content {
        std::string title, message;
        bool isQuestion = false;                    // with a button to cancel
        bool isTournament = false;
    };
    void open(const Content& content);              // an error if it's open
    void fill(const Content& content);              // the same, but it isn't seen yet
    Routine appear();                               // until it stands still
    Routine closing();                              // until the player has closed it
    Routine close();
    virtual bool isMoving() const;                  // and takes no answer

public:
    enum ButtonId { CANCEL = 0, OK = 1 };

    void OnClickButton(int id);
    void OnBackKeyRecieved() override { OnClickButton(CANCEL); }

    bool IsOpened() const { return _isOpened; }     // until it has closed
    int PushedButtonId() const { return _pushedButtonId; }
};
