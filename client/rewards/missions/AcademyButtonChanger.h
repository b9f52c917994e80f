// Switches between the normal missions and those of events. With more than one event its button opens a list of them.
#pragma once

#include "client/rewards/missions/AcademyCommon.h"

namespace engine { class Button; class Sprite; }

class MissionPanelEventObj;
class WindowAction;

class AcademyButtonChanger : public Component {
    COMPONENT(AcademyButtonChanger, Component)

public:
    enum class ViewType { None, Normal, Event };

    struct IEventNotify {
        virtual ~IEventNotify() = default;
        virtual void OnClickChangeButton(ViewType view, std::uint32_t eventId) = 0;
    };

    void Setup(std::vector<std::uint32_t> eventIds, AcademyCommon::PAGE page);
    void UpdateBadgeNum();
    void setChangerButtonImage(bool isEvent);
    void ClosePopup();                                 // at once
    bool TakeBackKey();                                // closes the list; false if it isn't open

private:
    ViewType _baseView = ViewType::Normal;             // of the screen that it stands on
    Ref<Object> _notifyObject, _root;
    std::vector<Ref<Button>> _changerButtons;          // "BtnEvent", "BtnChanger" and "BtnNormal": one of them is shown
    std::vector<std::shared_ptr<Sprite>> _btnImageList;    // no event is on; a normal page is shown; an event page is
    Ref<WindowAction> _popup;
    Ref<Object> _popupContent, _popupScroll, _basePopupIcon;
    Ref<MissionPanelEventObj> _popupItem;

    std::vector<std::uint32_t> _enableViewList;        // the events that are on
    std::vector<Ref<MissionPanelEventObj>> _missionPanelEventList;
    Counted _busy;                                     // the list is opening or closing

    void OnCreated() override;
    void showButton(std::string_view name, int image);
    void showEvents();
    void choose(ViewType view, std::uint32_t eventId);
    void OnNormalButtonClicked();
    void OnEventButtonClicked();
    Routine OnChangeButtonClicked();
};
