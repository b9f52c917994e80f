// A strip of tabs with seven matchdays each, and one for the play-offs.
#pragma once

#include "client/Client.h"

namespace engine { class Button; class Text; }

class PravelTabMgr : public Component {
    COMPONENT(PravelTabMgr, Component)

    struct TabButton {
        Ref<Object> btnRoot, btnOff, btnOn;
        Ref<Text> textOff, textOn;
        bool isPlayoff = false;
        RECORD(btnRoot, btnOff, btnOn, textOff, textOn, isPlayoff)

        void setButton(bool isOn) const;
    };

    std::vector<TabButton> _listButtons;               // the play-offs' comes last
    std::vector<TabButton> _workButtons;               // those in use
    Ref<Button> _btnLeftArrow, _btnRightArrow;
    Ref<Object> _viewport, _contentRect;
    Callback<int, bool> _changeCallBack;
    int _nowBtnNo = -1;

    static std::string labelOf(int tab, int matches);

public:
    static constexpr int MATCHES_PER_TAB = 7;

    // The callback gets the tab, and whether it is that of the play-offs.
    void setup(int matchCnt, int playoffCnt, bool isPlayoff, Callback<int, bool> changeCallback);
    int changeTab(int btnNo);                          // the one that is chosen then
    void nextTabMove(int add) { if (checkTabMove(add)) changeTab(_nowBtnNo + add); }
    bool checkTabMove(int add) const;
    int getNowTabButtonNo() const { return _nowBtnNo; }
    int PlayoffTab() const;                            // none: -1
};
