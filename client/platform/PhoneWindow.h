// A window of the phone itself, over the game: what the game hands to other apps, or what one of the phone's services shows.
#pragma once

#include "client/framework/dialog/PopupBase.h"

namespace engine {
class Image;
class Sprite;
class Text;
}

class PhoneWindow : public PopupBase {
    COMPONENT(PhoneWindow, PopupBase)

    Ref<Text> _title, _text;
    Ref<Image> _picture;
    Ref<Object> _button;                               // the action's; the other one only closes
    std::function<void(bool)> _onClosed;

    void close(bool isChosen);
    void OnClickAction() { close(true); }
    void OnClickClose() { close(false); }

public:
    struct Content {
        std::string title, text;
        std::shared_ptr<Sprite> picture = {};
        std::string action = {};                       // its button's label; without one there is only "閉じる"
        std::function<void(bool isChosen)> onClosed = {};    // the action, or nothing
    };
    static Ref<PhoneWindow> Show(Content content);
    static Ref<Object> SpawnOverGame(const std::string& layout);    // one of another kind; none if there's no such layout
    static bool TakeBackKey();                         // the newest one has it before anything of the game; false if there is none
    void OnBackKeyRecieved() override { OnClickClose(); }
};
