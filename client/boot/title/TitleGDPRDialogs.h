// The dialogs of consent: each is shown, waited for, and then asked how it was closed.
//
//     co_await _menu->Show();
//     if (_menu->Result() == TitleGDPRMenu::Support) ...
#pragma once

#include "client/framework/dialog/PopupBase.h"

#include <map>

namespace engine {
class ScrollView;
class Text;
class Toggle;
}    // namespace engine

namespace title {

class TitleGDPRDialogBase : public PopupBase {
    COMPONENT(TitleGDPRDialogBase, PopupBase)

public:
    enum class Status { Close = 0, Opening = 1, Open = 2, Closing = 3 };
    enum ResultType { BackKey = -1, CloseMethod = -2 };    // else the number of the pressed button
    enum class SE { OK = 0, CANCEL = 1, SWITCH = 2, NONE = 3 };

    Routine Show();
    void Close();
    void OnBackKeyRecieved() override;
    Status CurrentStatus() const { return _status; }
    int Result() const { return _result; }
    void SetTitle(const std::string& text, std::size_t slot = 0) { setText(Titles, text, slot); }
    void SetContent(const std::string& text, std::size_t slot = 0) { setText(Contents, text, slot); }

protected:
    virtual void onOpening() {}                    // in each frame until it's open

private:
    std::vector<Ref<Text>> Titles, Contents;
    std::vector<int> ButtonSounds;                 // SE, in the order of the buttons; OK where there is none
    bool AllowBackKey = true;
    Status _status = Status::Close;
    int _result = 0;
    bool m_closing = false;

    void OnClickButton(int index);
    static void setText(const std::vector<Ref<Text>>& slots, const std::string& text, std::size_t slot);
};

class TitleGDPRDialog : public TitleGDPRDialogBase {
    COMPONENT(TitleGDPRDialog, TitleGDPRDialogBase)
};

class TitleGDPRMenu : public TitleGDPRDialogBase {
    COMPONENT(TitleGDPRMenu, TitleGDPRDialogBase)

public:
    enum { Cancel = 0, PrivacyNotice = 1, TermsOfUse = 2, Support = 3 };
};

// A line of a list of which one is chosen.
class TitleGDPRSelectDialogItem : public Component {
    COMPONENT(TitleGDPRSelectDialogItem, Component)

public:
    Ref<engine::Toggle> Toggle;
    Ref<engine::Text> Text;
};

class TitleGDPRSelectDialog : public TitleGDPRDialogBase {
    COMPONENT(TitleGDPRSelectDialog, TitleGDPRDialogBase)

    Ref<TitleGDPRSelectDialogItem> ItemBlueprint;
    Ref<ScrollView> ScrollRect;
    std::map<int, Ref<TitleGDPRSelectDialogItem>> m_items;
    int m_currentItemValue = 0;

    void onOpening() override;

public:
    Event<int> OnValueChanged;

    void ClearItems();
    void AddItem(const std::string& text, int value);
    int CurrentValue() const { return m_currentItemValue; }
    void SetCurrentValue(int value);
};

}    // namespace title
