// The events of the match menu. Each has its periods: preparation, matches, counting, rewards.
#include "client/deck/FormationDataManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/home/matchmenu/MTHomeBaseObj.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Deck.h"
#include "client/workdata/nodes/Camp.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Jd.h"
#include "client/workdata/nodes/Jw.h"
#include "client/workdata/nodes/Legion.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Rs.h"
#include "client/workdata/nodes/Rs2.h"

using namespace Qm;
using WorkData::Work;
using COLOR = MTDataManager::Entry::BUTTON_COLOR;
using enum CSDEF::MATCH::TYPE;

namespace {

enum class AggMenuState { None, Notice, Event, Aggregate, NotReceived, Received };

struct Period {
    DateTime start, end;
    bool Has(DateTime time) const { return start <= time && time <= end; }    // the earliest date is no time
};

struct EventPanelInfo {
    const char *title, *scene;
    Period notice, matches, counting, rewards;
    bool isRewardSent = true;                          // or there is none for this player
    Period open;                                       // while its screen can be visited

    AggMenuState StateAt(DateTime now) const {
        if (notice.Has(now)) return AggMenuState::Notice;
        if (matches.Has(now)) return AggMenuState::Event;
        if (counting.Has(now)) return AggMenuState::Aggregate;
        if (rewards.Has(now)) return isRewardSent ? AggMenuState::Received : AggMenuState::NotReceived;
        return AggMenuState::None;
    }
};

// Both stadium events, which share their nodes' shape.
EventPanelInfo stadium(const auto& work, const char* scene) {
    return {"TXT_RS__00072", scene, {}, {work.EventStartDt(), work.EventMatchEndDt()}, {work.EventMatchEndDt(), work.EventEndDt()},
            {work.EventEndDt(), work.EventRewardEndDt()}, !work.User().Rank() || work.User().IsRankingRewardSent(), {work.EventStartDt(), work.EventRewardEndDt()}};
}

std::optional<EventPanelInfo> read(CSDEF::MATCH::TYPE mode) {
    const auto all = Work::Mode();
    using namespace SceneNames;
    if (const auto jd = all.Jd(); mode == JEWEL_DUEL && jd.Exists())
        return EventPanelInfo{"TXT_MT__00048", kJDTop, {}, {jd.EventStartDt(), jd.EventMatchEndDT()}, {jd.EventMatchEndDT(), jd.EventEndDt()},
                              {jd.EventEndDt(), jd.EventRewardEndDt()}, !jd.User().Rank() || jd.IsRankingRewardSent(), {jd.EventStartDt(), jd.EventRewardEndDt()}};
    if (const auto rd = all.Rd(); mode == ZIRIZUZ && rd.Exists())
        return EventPanelInfo{"TXT_MT__00049", kRDTop, {rd.EventPreparationStartDt(), rd.EventStartDt()}, {rd.EventStartDt(), rd.EventMatchEndDT()},
                              {rd.EventMatchEndDT(), rd.EventEndDt()}, {rd.EventEndDt(), rd.EventRewardEndDt()},
                              !rd.EventUser().Common().Rank() || rd.EventUser().IsRankingRewardSent(), {rd.EventStartDt(), rd.EventRewardEndDt()}};
    if (const auto camp = all.Camp(); mode == CAMP && camp.Exists())
        return EventPanelInfo{"TXT_MT__00050", kCPTop, {}, {camp.EventStartDt(), camp.EventEndDt()}, {}, {camp.EventEndDt(), camp.EventRewardEndDt()}, true,
                              {camp.EventStartDt(), camp.EventRewardEndDt()}};
    if (const auto plan = all.Legion().System().Schedule(); mode == LEGION && plan.Exists())
        return EventPanelInfo{"TXT_MT__00051", kLegionTop, {plan.PreEntrySchedule().StartDt(), plan.PreEntrySchedule().EndDt()},
                              {plan.PreEntrySchedule().EndDt(), plan.RewardSchedule().StartDt()}, {}, {plan.RewardSchedule().StartDt(), plan.RewardSchedule().EndDt()},
                              true, {plan.EventSchedule().StartDt(), plan.EventSchedule().EndDt()}};
    if (mode == RISING_STADIUM && all.Rs().Exists()) return stadium(all.Rs(), kRisingStadiumTop);
    if (mode == RISING_STADIUM2 && all.Rs2().Exists()) return stadium(all.Rs2(), kRisingStadium2Top);
    if (const auto jw = all.Jw(); mode == JOURNEY_THE_WOLRD && jw.Exists())
        return EventPanelInfo{"TXT_JW__00019", kJourneyTheWorldTop, {}, {jw.EventStartDt(), jw.EventMatchEndDt()}, {}, {}, true,
                              {jw.EventStartDt(), jw.EventMatchEndDt()}};
    return {};
}

}    // namespace

// Above stands what can be played or still owes the player something, below what is over.
void MTHomeBaseObj::CreateEvents(std::initializer_list<MATCH> modes, Group group) {
    const DateTime now = HxTime::GetNowJST();
    for (auto mode : modes) {
        const auto event = read(mode);
        const auto state = event ? event->StateAt(now) : AggMenuState::None;
        if (state == AggMenuState::None || (state == AggMenuState::Received) != (group == Group::CLOSED)) continue;
        const bool isPrepared = state == AggMenuState::Notice, isOn = state == AggMenuState::Event;
        // Who taps while it's prepared puts together the deck for it.
        const auto open = [this, mode, isPrepared](std::uint32_t) {
            if (!begin()) return;
            const auto event = read(mode);
            const DateTime now = HxTime::GetNowJST();
            if (isPrepared && mode == ZIRIZUZ) {
                const bool isStillPrepared = event && event->notice.Has(now);
                if (isStillPrepared) FormationDataManager::ShowFirstDeckId = std::uint32_t(CSDEF::DECK::ID::EVENT_1);
                return goIf(isStillPrepared, SceneNames::kFormationMain);
            }
            goIf(event && event->open.Has(now), event ? event->scene : "");
        };
        add({mode, isPrepared ? 2u : isOn ? 0u : 1u, 1, MTDataManager::TYPE_OBJECT::TYPE_6, isPrepared || isOn ? COLOR::RED : COLOR::SILVER,
             TextResources::GetText(event->title), {this, open}, {}, isPrepared ? event->notice.end : isOn ? event->matches.end : event->rewards.end});
    }
}
