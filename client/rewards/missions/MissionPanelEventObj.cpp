/*
 * Fills the banner of one event with its picture and period, and passes a click to the target
 * given in Setup. The panel sends itself along, so the receiver can ask it for EventId.
 */
#include "client/rewards/missions/MissionPanelEventObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/cards/parts/Preferred.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/net/HxTime.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;

STORED(MissionPanelEventObj, _bannerImage, _periodText, _badge)
HANDLERS(MissionPanelEventObj, OnClickBanner)

void MissionPanelEventObj::Setup(AcademyCommon::EventInfo event, Ref<Object> notifyTarget) {
    _event = event;
    _notifyTarget = notifyTarget;
    constexpr char PATTERN[] = "yyyy/MM/dd H:mm";
    // Both ends are converted by TransLocal before formatting. The hour has no leading zero: 9:05,
    // not 09:05.
    _periodText->SetText(FormatDate(HxTime::TransLocal(event.StartDt), PATTERN) + " ～ " + FormatDate(HxTime::TransLocal(event.ReceiveEndDt), PATTERN));
    ShowPicture(_bannerImage, TextureLoader::BannerAgent::Load(event.BannerNo));
}

void MissionPanelEventObj::SetBadgeText(std::string text) {
    // A panel without a badge drops the text.
    if (_badge) _badge->SetText(std::move(text));
}

void MissionPanelEventObj::OnClickBanner() { Send(_notifyTarget, &IEventNotify::OnClickMissionBanner, Ref(this)); }
