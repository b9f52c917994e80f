// The windows of the options: each shows what is kept, changes a copy, and keeps it with OK. What was changed is heard at once.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "client/net/commands/User.h"

namespace engine {
class Slider;
class Text;
class Toggle;
}    // namespace engine
class OptionPicker;
class WindowAction;

class OptionPopup : public PopupBase {
    COMPONENT(OptionPopup, PopupBase)

    Ref<WindowAction> _window;
    Counted _saving;

    Routine save();
    void close();

protected:
    Ref<OptionPicker> _picker;                         // none in most of them

    virtual void load() {}                             // shows what is kept
    virtual bool isChanged() const { return false; }
    virtual Routine prepare() { co_return; }           // before anything is sent
    virtual void fill(Qm::Net::User::SetOption& all) const {}
    virtual Routine keep() { co_return; }              // on the device, once the server has been asked

public:
    void Show();
    bool IsOpen() const { return Owner()->IsActive(); }
    void OnClickOk();
    void OnClickCancel();
    void OnSwitched();
    void OnBackKeyRecieved() override;
};

// Music, effects, stadium, commentary: one place of each list is one of them.
class OptionSoundBaseObj : public OptionPopup {
    COMPONENT(OptionSoundBaseObj, OptionPopup)

    std::vector<Ref<Slider>> _volumes;
    std::vector<Ref<Toggle>> _switches;

    void load() override;
    bool isChanged() const override;
    void fill(Qm::Net::User::SetOption& all) const override;
    Routine keep() override;
    void enableVolume(std::size_t group) const;
    void apply(std::size_t group) const;
    void OnStart() override;
    void OnDisabled() override;
    void playSample(std::size_t group);
    static std::string sampleOf(std::size_t group);

public:
    void OnValueChangedSlider(int group);
    void OnValueChangedSwitch(int group);
};

class OptionGraphicsBaseObj : public OptionPopup {
    COMPONENT(OptionGraphicsBaseObj, OptionPopup)

    Ref<Toggle> _match, _card;                         // on: as good as it gets

    void load() override;
    bool isChanged() const override;
    void fill(Qm::Net::User::SetOption& all) const override;
    Routine keep() override;
};

class OptionGameBaseObj : public OptionPopup {
    COMPONENT(OptionGameBaseObj, OptionPopup)

    Ref<Toggle> _lock;

    void load() override;
    bool isChanged() const override;
    void fill(Qm::Net::User::SetOption& all) const override;
    Routine keep() override;
};

class OptionNotificationBaseObj : public OptionPopup {
    COMPONENT(OptionNotificationBaseObj, OptionPopup)

    std::vector<Ref<Toggle>> _switches;                // GP, BP, matches, tournament, league, events, others, quiet hours
    Ref<Text> _startTime, _endTime;
    Ref<Object> _cover;                                // lies over the hours while they are off
    std::array<std::uint32_t, 2> _quiet{};             // from and to

    void load() override;
    bool isChanged() const override;
    void fill(Qm::Net::User::SetOption& all) const override;
    Routine keep() override;
    void show();

public:
    void OnChangedQuiet() { show(); }
    void OnClickTime(int end);
};
