// A small window that shows the player a tip while a match is being prepared.
#pragma once

#include "client/common/Constants.h"
#include "client/framework/dialog/PopupBase.h"

namespace engine {
class Image;
class Sprite;
class Text;
}    // namespace engine
class Kinsoku;
class WindowAction;

class TipsWindow : public Component, public Qm::IBackKeyMessage {
    COMPONENT(TipsWindow, Component)

public:
    using PlateType = Constants::Menu::Tips::PlateType;
    static constexpr double DISP_SEC = 7;

    void Open(std::uint32_t tipsId, Callback<> callback = {});
    void Open(const std::string& title, const std::string& message, PlateType type, Callback<> callback = {});
    void Cancel() { _reqCancel = true; }            // closes it before its time

    bool IsBusy() const { return !_showing.IsFree(); }
    bool IsOpen() const { return IsBusy(); }
    PlateType Type() const { return _type; }
    void OnBackKeyRecieved() override;              // refused: a tip goes by itself

    // The tips for the match that is being prepared, in random order.
    static std::vector<std::uint32_t> CreateMatchTipsIds();
    static std::vector<std::uint32_t> CreateCustomTipsIds(std::vector<std::uint32_t> ids, bool isShuffle);    // those that exist

private:
    struct PlateInfo {
        std::shared_ptr<Sprite> baseSpr, hexSpr;
        RECORD(baseSpr, hexSpr)
    };

    Ref<WindowAction> _windowAction;
    Ref<Image> _basePlate, _hexPlate;
    Ref<Text> _titleText, _msgText;
    Ref<Kinsoku> _msgKinsoku;
    std::vector<PlateInfo> _plateList;              // by type

    PlateType _type = PlateType::Basic;
    Counted _showing;
    bool _reqCancel = false;

    void OnCreated() override;
    Routine show(Callback<> callback);
};
