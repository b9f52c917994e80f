// A window with other users whom the player may want to support: after a match, and in tournaments. Who opens it says what happens
// at its buttons; Supporting::Change does most of it.
//
//     _window->Open(Owner(), {.windowSize = SupportWindowPopup::WindowSize::Large, .windowTitleLabel = GetText("TXT_SL__00020"),
//                             .windowButtonLabel = GetText("TXT_SYS__OK"), .otherUsers = suggested}, false);
#pragma once

#include "client/framework/dialog/WindowPopup.h"
#include "client/profile/supporters/SupportWindowUserPlate.h"

#include <map>

class SupportWindowPopup : public WindowPopup, public SupportWindowUserPlate::ISupportWindowPlateNotify {
    COMPONENT(SupportWindowPopup, WindowPopup)

public:
    using OtherUserWork = Qm::WorkData::Common::OtherUserWork;
    using PlateMode = SupportWindowUserPlate::PlateMode;
    using ButtonMode = SupportWindowUserPlate::ButtonMode;
    enum class WindowSize { None, Small, Large };
    struct DataParam {
        PlateMode plateMode = PlateMode::NonSupporter;
        ButtonMode plateButtonMode = ButtonMode::Support;
        WindowSize windowSize{};
        int windowDirectHeight = 0;                    // of a window without a size
        std::string windowTitleLabel, windowButtonLabel;
        Qm::WorkData::WorkNodeDic<OtherUserWork> otherUsers = {};
        std::vector<OtherUserWork> otherUsersList = {};    // after those
    };
    class ISupportWindowNotify {
    public:
        virtual void OnWindowButtonClickedNotify() = 0;
        virtual void OnPlateButtonClickedNotify(std::uint64_t userId) = 0;
    };

    void Open(Ref<Object> notifyTarget, DataParam data, bool isTournament);
    void Close();
    void RefleshPlate(std::uint64_t userId);           // after the player has begun to support them
    void ResetList();
    OtherUserWork getUserDataParam(std::uint64_t userId) const;    // an empty one for who isn't listed
    Ref<Object> getPlateBlueprint() const { return _plateBlueprint; }
    bool IsBusy() const { return !_busy.IsFree(); }

    void OnBackKeyRecieved() override { OnWindowButtonClicked(); }
    void OnPlateButtonClickedNotify(std::uint64_t userId) override;

    static float HeightOf(const DataParam& data);

private:
    Ref<Object> _basePlate, _plateContent, _plateBlueprint;
    Ref<Text> _buttonText;

    struct PlateElm { Ref<SupportWindowUserPlate> plate; SupportWindowUserPlate::DataParam data; };
    DataParam _data;
    std::vector<OtherUserWork> _users;
    Ref<Object> _notifyTarget;
    std::map<std::uint64_t, PlateElm> _plateDic;
    std::vector<Ref<Object>> _elementList;
    Counted _busy;
    Running _building;

    void OnWindowButtonClicked();
    Routine build(Counted::Hold busy, bool isTournament);
};
