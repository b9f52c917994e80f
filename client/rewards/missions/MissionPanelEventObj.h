// The banner of a mission event in the list that the page changer opens.
#pragma once

#include "client/rewards/missions/AcademyCommon.h"

namespace engine { class Image; class Text; }

class PreferredBadge;

class MissionPanelEventObj : public Component {
    COMPONENT(MissionPanelEventObj, Component)

    Ref<Image> _bannerImage;
    Ref<Text> _periodText;
    // May be unset, which SetBadgeText allows for.
    Ref<PreferredBadge> _badge;

    AcademyCommon::EventInfo _event;
    // Gets the banner's clicks; there is none until Setup has run.
    Ref<Object> _notifyTarget;

    void OnClickBanner();

public:
    // To be implemented by a component of the object that is handed to Setup, since a click is
    // sent to that object.
    struct IEventNotify {
        virtual ~IEventNotify() = default;
        virtual void OnClickMissionBanner(Ref<MissionPanelEventObj> panel) = 0;
    };

    void Setup(AcademyCommon::EventInfo event, Ref<Object> notifyTarget);
    void SetBadgeText(std::string text);
    std::uint32_t EventId() const { return _event.Id; }
};
