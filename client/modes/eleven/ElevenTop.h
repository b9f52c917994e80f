// Where Eleven Match begins: with whoever comes or in a room, in one's own or somebody else's, and how difficult it is to be. Each choice has a
// page, which slides in as the one before slides out.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/eleven/ElevenMatch.h"

namespace engine { class Button; class CanvasGroup; class Image; class Sprite; class Text; }
class TBnxCampaignManager;

class TBnxPage : public Component {
    COMPONENT(TBnxPage, Component)

    Ref<CanvasGroup> _group;
    enum class State { IdleOff, IdleOn, PageIn, PageOut } _state = State::IdleOff;
    bool _isReverse = false, _isOver = false;      // it has passed its place, and swings back
    float _rate = -1;

    void OnCreated() override;
    void rest(bool isOn);
    void place(float rate);
    void comeIn(float rate);

public:
    void PageIn(bool reverse);
    void PageOut(bool reverse);
    bool IsBusy() const { return _state == State::PageIn; }
    bool IsDisp() const { return _state == State::IdleOn || IsBusy(); }
};

class TBnxDiffPlateObj : public Component {
    COMPONENT(TBnxDiffPlateObj, Component)

    Ref<Button> _button;
    Ref<Object> _lock;
    Ref<Text> _lockLevel, _unlockLevel;

public:
    void Setup(const TBElevenMatch::Lock& lock);
};

class TBnxTopBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(TBnxTopBaseObj, Component)

    using ViewType = TBElevenMatch::ViewType;

    Ref<Image> _eventImage, _coinIcon;
    std::vector<Ref<TBnxPage>> _pages;             // by view
    Ref<Text> _coinText, _limitText;
    Ref<Image> _limitBase;
    std::vector<std::shared_ptr<Sprite>> _limitSprites;    // while it's on, and before
    std::vector<Ref<TBnxDiffPlateObj>> _diffPlates;
    Ref<TBnxCampaignManager> _campaign;
    std::vector<Ref<Object>> _roomMarks;           // somebody waits in a room

    DateTime chooseMatch();                        // when it ends, or the next one begins
    void showTime(DateTime change);
    Routine appear();
    void show(ViewType view, bool reverse);
    void enter(bool isRandom, ViewType next);

    void OnNormalModeRandomMatchClicked();
    void OnNormalModeFriendMatchClicked();
    void OnRoomTypeHostClicked();
    void OnRoomTypeGuestClicked();
    void OnDifficultyClicked(int difficulty);
    void OnHelpButtonClicked();
    void OnStoreButtonClicked();

public:
    Answer<bool> Setup() override;
    bool IsBusy() const override;
    void OnAppearSceneEnd() override { Start(appear()); }
    void OnClickBackButton() override;
};
