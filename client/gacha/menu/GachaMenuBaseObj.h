// The lotteries that the player may draw from: a plate for each group, in tabs, and above them the featured cards.
#pragma once

#include "client/gacha/menu/GachaMenuPickupAreaObj.h"
#include "client/gacha/menu/GachaMenuPlateItemObj.h"

namespace engine { class CanvasGroup; }
namespace menu::gacha { class GachaTabBarComponent; }

class GachaMenuBaseObj : public Component, public GachaMenuPlateItemObj::IEventNotify, public GachaMenuPickupAreaObj::IPickupMessage {
    COMPONENT(GachaMenuBaseObj, Component)

    using ButtonType = GachaButtonType;
    using Plate = Ref<GachaMenuPlateItemObj>;
    struct GachaGroupElm {
        std::uint32_t GroupId = 0, GidSingle = 0, GidMulti = 0, Priority = 0;
        std::uint32_t TabId() const;
    };

    Ref<GachaMenuPickupAreaObj> _pickupArea;
    Ref<Object> _content;                              // the list of plates, if there are no tabs
    Ref<Object> _blueprint;                            // a plate
    Ref<menu::gacha::GachaTabBarComponent> _tabBar;

    Ref<CanvasGroup> _rootCvg, _sceneCvg;
    Counted _isBusy;

    void OnCreated() override;
    std::vector<std::uint32_t> pickupIds() const;
    std::vector<GachaGroupElm> groups() const;

    Routine gachaExecProc(Plate plate, ButtonType type, std::shared_ptr<void> busy);
    Answer<bool> confirm(Plate plate, ButtonType type);
    Routine pickupExecProc(std::uint32_t cardId);
    void OnBackButtonClicked();

public:
    void Setup();
    bool IsBusy() const;
    [[nodiscard]] std::shared_ptr<void> TakeBusy();    // nothing of the menu, nor of the footer, can be touched meanwhile

    void OnClickGachaButton(Plate plate, ButtonType type) override;
    void OnClickHelpButton(Plate plate) override;
    void OnPickupDetailInfo(std::uint32_t pickupId) override;
    void OnBackKeyRecieved();
};
