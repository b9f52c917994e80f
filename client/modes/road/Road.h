// The two roads are built alike. This is what each has of its own: names, texts, campaigns, and what its screens leave for each
// other, as long as the game runs. Screens of both have a body in common, which asks its road:
//
//     _title->SetText(_road.Text(28));
//     go(Action::Ahead, _road.Scene("Home"));
//     if (std::exchange(_road.ScrollSec[_road.EventFlag], false)) Start(unlock());
#pragma once

#include "client/Client.h"

#include <array>
#include <optional>

namespace Qm::WorkData { template <class T> struct WorkNodeDic; }
namespace Qm::WorkData::Common { struct CampaignWork; }
namespace Qm::WorkData::Mode::RoadToGlory { struct CurrentStageWork; }
class CommonCampaignInfo;

struct Road {
    const char *const Name, *const Bundle;             // scenes, bodies and texts begin with the name: "CR2"
    bool& EventFlag;                                   // it's the road of the running event that is played, not the regular one

    // What a screen asks of the next one, for the regular road and for that of the event. Who does it takes the wish back.
    using Wish = std::array<bool, 2>;
    Wish ScrollSec{};                                  // home goes to the next match and unlocks it
    Wish ScrollSecStage{};                             // what is new in the list comes in

    std::uint32_t LastStageId = 0, LastRank = 0;       // of the last season that was drawn for

    std::string Scene(std::string_view what) const { return std::string(Name).append(what); }
    std::string Text(int number) const;                // "TXT_CR2__00028"

    Qm::WorkData::WorkNodeDic<Qm::WorkData::Common::CampaignWork> Campaigns() const;
    std::string getCampaignText() const;               // the names of those that run now
    void ShowCampaigns(Ref<CommonCampaignInfo> bar) const;    // none: it stays hidden

    Qm::WorkData::Mode::RoadToGlory::CurrentStageWork CurrentStage() const;    // where a season is played
    void ShowHint(std::string howNextStageOpens) const;
    Routine Explain() const;                           // the regular road, to who sees it for the first time
    std::string AfterSeason(std::uint32_t stageId, std::uint32_t rank) const;    // its scene: the stages, or where the way ends for now
    void LeaveSeason() const;                          // the last one, to there
    static void OpenHelp(std::optional<std::uint32_t> eventId = {});           // of an event's road, or of the roads

    static Road First, Second;
};
