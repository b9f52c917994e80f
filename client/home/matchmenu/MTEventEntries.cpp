// The events of the match menu. Each has its periods: preparation, matches, counting, rewards.
#include "client/deck/FormationDataManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/home/matchmenu/MTHomeBaseObj.h"
#include "client/modes/camp/CPCommon.h"
#include "client/modes/jewel/JDCommon.h"
#include "client/modes/journey/JourneyTheWorldDataManager.h"
#include "client/modes/legion/Legion.h"
#include "client/modes/sets/RDCommon.h"
#include "client/modes/stadium/Stadium.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Deck.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Jd.h"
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

struct EventPanelInfo {
    const char *title, *scene;
    EventCommon::Days days;
    bool isRewardSent = true;                          // or there is none for this player

    // Preparation is tested first and wins over whatever period the days give. The reward period
    // is split in two by isRewardSent, which decides whether the event stands above or below in
    // the menu.
    AggMenuState StateAt(DateTime now) const {
        using enum AggMenuState;
        if (days.IsPreparedAt(now)) return Notice;
        switch (days.At(now)) {
            case EventCommon::State::Event: return Event;
            case EventCommon::State::Aggregate: return Aggregate;
            case EventCommon::State::Reward: return isRewardSent ? Received : NotReceived;
            default: return None;
        }
    }
};

// The journey has no ranking, and is over with its matches.
EventCommon::Days journeyDays() {
    auto days = JourneyTheWorldDataManager::GetEventDays();
    // With all three ends at one moment, counting and rewards are left no time of their own.
    days.end = days.rewardEnd = days.matchEnd;
    return days;
}

// Rank 0 counts as sent, as there is nothing to wait for. Rank 0 without a reward gives Received,
// while rank 12 without one gives NotReceived and keeps the event above.
bool isSent(std::uint32_t rank, bool isRewardSent) { return !rank || isRewardSent; }

using namespace SceneNames;
// One row for each event, in the order they are added to the menu. The lambdas capture nothing, so
// they fit a plain function pointer, and each call reads the work data afresh. Rows that leave out
// the last value keep its default of true and so go straight to Received in the reward period.
constexpr struct { CSDEF::MATCH::TYPE mode; EventPanelInfo (*read)(WorkData::Mode::ModeWork all); } EVENTS[] = {
    {JEWEL_DUEL, [](auto all) { return EventPanelInfo{"TXT_MT__00048", kJDTop, JDCommon::GetEventDays(), isSent(all.Jd().User().Rank(), all.Jd().IsRankingRewardSent())}; }},
    {ZIRIZUZ, [](auto all) { return EventPanelInfo{"TXT_MT__00049", kRDTop, RDCommon::GetEventDays(), isSent(all.Rd().EventUser().Common().Rank(), all.Rd().EventUser().IsRankingRewardSent())}; }},
    {CAMP, [](auto all) { return EventPanelInfo{"TXT_MT__00050", kCPTop, CPCommon::GetEventDays()}; }},
    {LEGION, [](auto all) { return EventPanelInfo{"TXT_MT__00051", kLegionTop, LegionCommon::GetEventDays()}; }},
    {RISING_STADIUM, [](auto all) { return EventPanelInfo{"TXT_RS__00072", kRisingStadiumTop, Stadium::First.GetEventDays(), isSent(all.Rs().User().Rank(), all.Rs().User().IsRankingRewardSent())}; }},
    {RISING_STADIUM2, [](auto all) { return EventPanelInfo{"TXT_RS__00072", kRisingStadium2Top, Stadium::Second.GetEventDays(), isSent(all.Rs2().User().Rank(), all.Rs2().User().IsRankingRewardSent())}; }},
    {JOURNEY_THE_WOLRD, [](auto all) { return EventPanelInfo{"TXT_JW__00019", kJourneyTheWorldTop, journeyDays()}; }}};

}    // namespace

// Above stands what can be played or still owes the player something, below what is over.
void MTHomeBaseObj::CreateEvents(Group group) {
    // Taken once, so that all events are judged by the same moment.
    const DateTime now = HxTime::GetNowJST();
    for (auto& [mode, read] : EVENTS) {
        const auto event = read(Work::Mode());
        const auto state = event.StateAt(now);
        // Received belongs to the closed group and every other state to the open one. For the open
        // group a Received event compares true with false and is passed over; None appears in
        // neither.
        if (state == AggMenuState::None || (state == AggMenuState::Received) != (group == Group::CLOSED)) continue;
        const bool isPrepared = state == AggMenuState::Notice, isOn = state == AggMenuState::Event;
        // Who taps while the sets are prepared puts together the decks for them.
        const bool leadsToDecks = isPrepared && mode == ZIRIZUZ;
        // Keeps the reader and not the event, because the menu may stand for hours and the state
        // has to be looked up again at the tap. Only leadsToDecks stays as it was when the entry
        // was made.
        const auto open = [this, read, leadsToDecks](std::uint32_t) {
            if (!begin()) return;
            const auto event = read(Work::Mode());
            const auto state = event.StateAt(HxTime::GetNowJST());
            // Any period will do here, even another than the one the entry was made in; the
            // event's screen is refused only when nothing is left of it.
            if (!leadsToDecks) return goIf(state != AggMenuState::None, event.scene);
            // Set only while preparation still lasts. If the matches have begun since, the deck
            // choice is left alone and goIf brings the menu up to date instead.
            if (state == AggMenuState::Notice) FormationDataManager::ShowFirstDeckId = std::uint32_t(CSDEF::DECK::ID::EVENT_1);
            goIf(state == AggMenuState::Notice, SceneNames::kFormationMain);
        };
        // The values follow the order of the fields in Entry, so a field put in between would
        // shift them. The category is 2 in preparation, 0 during matches and 1 afterwards; the
        // time is that of the start, the end of the matches or the end of the rewards.
        add({mode, isPrepared ? 2u : isOn ? 0u : 1u, 1, MTDataManager::TYPE_OBJECT::TYPE_6, isPrepared || isOn ? COLOR::RED : COLOR::SILVER,
             TextResources::GetText(event.title), {this, open}, {}, isPrepared ? event.days.start : isOn ? event.days.matchEnd : event.days.rewardEnd});
    }
}
