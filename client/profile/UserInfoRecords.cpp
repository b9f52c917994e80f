/*
 * Fills in the player's records. Show starts getUserInfo, which asks the server for the statistics
 * and writes each into the text named after its category. The level, division, ladder and road
 * texts come from work data afterwards, through the helpers above it.
 */
#include "client/profile/UserInfoRecords.h"

#include "client/framework/text/TextResources.h"
#include "client/modes/vs/Vs.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/League.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/League.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/UserResult.h"
#include "client/workdata/nodes/Vs.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;

STORED(UserInfoRecords, _txtLevelInfo, _txtRankInfo, _txtRtGVictoryInfo, _txtVsModeBestStadiumRankInfo)

namespace {

// Empty for a division that nobody knows.
std::string textOf(CSDEF::LEAGUE::DIV division) {
    using enum CSDEF::LEAGUE::DIV;
    constexpr int TEXT_OF_NONE = 52, TEXT_OF_TRIAL = 53;
    if (division == NONE) return GetText(Format("TXT_UD__{0:D5}", TEXT_OF_NONE));
    // The text ids follow the order of the divisions: TRIAL gives TXT_UD__00053, the value one
    // above it TXT_UD__00054. Values outside the range give an empty string, which the caller
    // takes as a sign to leave the text alone.
    return division < TRIAL || division > DIV1 ? "" : GetText(Format("TXT_UD__{0:D5}", TEXT_OF_TRIAL + int(division) - int(TRIAL)));
}

std::string furthestOnRoad() {
    std::uint32_t stage = 0, section = 0;
    const auto stages = WorkData::Work::Mode().Cm().Stages();
    for (const auto each : stages) stage = std::max(stage, each.StageId());
    // The highest stage has to be known before its sections are compared, hence the second pass.
    // Section 8 of stage 2 doesn't count once stage 3 has been entered: with section 1 there the
    // result is 3-1. Without stages it is 0-0.
    for (const auto each : stages)
        if (stage && each.StageId() == stage) for (const auto sec : each.Secs()) section = std::max(section, sec.SecNo());
    return Format("ステージ {0}-{1}", stage, section);
}

// Who hasn't been there yet has no level.
std::string highestOnLadder() {
    const auto best = WorkData::Work::Mode().Vs().User();
    const std::string rank = VsModeDataManager::getStadiumRankName(best.BestVsStadiumRank());
    return best.BestVsStadiumRank() ? rank + " " + GetText("TXT_MY__00003") + std::to_string(best.BestVsStadiumLevel()) : rank;
}

}    // namespace

Routine UserInfoRecords::getUserInfo() {
    const Net::CommandResult reply = co_await Net::Request(Net::User::GetUserStats{});
    if (!reply.HasError)
        for (const auto record : WorkData::Work::Result().User().GetUserStats().UserStats()) {
            // A category for which the screen has no text of that name is passed over.
            const auto text = Owner()->FindBelow(NameOf(record.UserStatsCat()));
            // A best final rank of 0 means that there is none and shows as a dash; in other
            // categories 0 is a number like the rest.
            const bool isNoRank = record.UserStatsCat() == CSDEF::USER_STATS::CAT::BEST_TAIKAI_FINAL_RANK && !record.Value();
            if (text) text->Get<Text>()->SetText(isNoRank ? "-" : std::to_string(record.Value()));
        }
    // This part runs after a failed request too, since it reads work data that doesn't depend on
    // the reply's statistics.
    const auto mode = WorkData::Work::Mode();
    _txtVsModeBestStadiumRankInfo->SetText(highestOnLadder());
    _txtLevelInfo->SetText(std::to_string(WorkData::Work::User().Level()));
    if (const std::string division = textOf(mode.League().Div()); !division.empty()) _txtRankInfo->SetText(division);
    _txtRtGVictoryInfo->SetText(furthestOnRoad());
}
