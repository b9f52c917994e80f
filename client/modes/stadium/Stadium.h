// The two stadium events are one, with what each has of its own here, and what their screens leave for each other. They read the work data
// of both by the nodes of the second one, which has all that the first one has:
//
//     Stadium& event = Stadium::Now();                // whose screens are shown
//     _points->SetText(std::to_string(event.Mode().User().Pt()));
//     go(Action::Ahead, event.Scene("BossTop"));
#pragma once

#include "client/common/events/EventCommon.h"
#include "client/net/CommandResult.h"

namespace Qm::WorkData::Common::Rs2 { struct EventBattleWork; }
namespace Qm::WorkData::Mode { struct ModeWork; }
namespace Qm::WorkData::Mode::Rs2 { struct Rs2Work; }
namespace Qm::WorkData::Result::Mode { struct ModeWork; }
namespace Qm::WorkData::Result::Mode::Rs2 { struct Rs2Work; }

struct Stadium {
    const char *const Name, *const Bundle;             // scenes and bodies begin with the name: "RisingStadium2"
    const CSDEF::MATCH::TYPE Match;
    const bool HasInvitations;

    static constexpr char HELP_URL[] = "mode/rs/rs_top.php", FILMS[] = "qm/menu/match/rs2/rising_stadium_main_sub";
    static constexpr std::uint32_t BOSS_TIME_LIMIT_WARN_BASE_MIN = 60;

    // Of the boss that the player is looking at one is 0: it's his own, or he was invited to it.
    std::uint64_t NowSelectBossId = 0, NowSelectInviteId = 0;
    std::uint32_t NowSelectBossBp = 0;                 // what the last strike has cost; 0: an item

    using Boss = Qm::WorkData::Common::Rs2::EventBattleWork;
    using Result = Qm::WorkData::Result::Mode::Rs2::Rs2Work;
    std::string Scene(std::string_view what) const { return std::string(Name).append(what); }
    Qm::WorkData::Mode::Rs2::Rs2Work Mode() const;
    Qm::WorkData::Mode::Rs2::Rs2Work ModeIn(const Qm::WorkData::Mode::ModeWork& all) const;
    Result LastResult() const;                         // of the last command
    Result ResultIn(const Qm::WorkData::Result::Mode::ModeWork& all) const;

    EventCommon::Days GetEventDays() const;
    EventCommon::State GetEventState() const { return GetEventDays().Now(); }
    Answer<bool> checkEventState() const;              // false: the matches are over, and the player is led to the top screen
    Boss GetNowSelectBossInfo() const;                 // none, if it's gone
    bool checkBossLimitTime(std::uint64_t bossId = 0) const;          // that one, or any of the player's own, leaves soon
    std::uint64_t getTotalEventPower() const;
    void Select(std::uint64_t bossId, std::uint64_t inviteId = 0) { NowSelectBossId = bossId, NowSelectInviteId = inviteId; }

    Answer<Qm::Net::CommandResult> GetEventData() const;
    Answer<Qm::Net::CommandResult> GetRanking() const;
    struct Strike { bool isRetired = false; std::uint32_t bp = 0, items = 0; std::uint64_t owner = 0; };
    Answer<Qm::Net::CommandResult> DoBattle(Strike strike) const;     // against the boss that is selected

    static Routine ShowGround(std::string name);       // behind the screen; none: it stays
    static std::string getBossBgName(const Boss& boss);
    static bool IsBeaten(const Boss& boss);            // also by others
    static Answer<bool> IsStillOn(Boss boss);          // else the player is told
    static Routine showBossEndErrorDialog();

    static Stadium First, Second;
    static Stadium& Now();
    static void Enter(std::string_view screen);        // the class of its controller tells which one it is
};
