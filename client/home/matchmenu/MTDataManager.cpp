/*
 * Turns campaigns, periods of special matches and tournament settings into the lists and lines
 * that the menu's entries carry. The filters take their lists by value, compare them with the
 * present time and hand back what is left, so the caller's data stays as it was. What comes next
 * is found by dropping what is past and then keeping the earliest start. ShowTimeUntil is the one
 * routine that goes on running, with a text that may vanish meanwhile.
 */
#include "client/home/matchmenu/MTDataManager.h"

#include "client/common/DrxCommon.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/modes/tm2/Tournament.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Tm2.h"
#include "engine/ui/Text.h"

using namespace Qm;

namespace MTDataManager {

namespace {

constexpr std::uint32_t LARGE_ENTRY = 2;

bool isIn(const auto& list, std::uint32_t id) { return std::ranges::any_of(list, [id](auto& each) { return each.Id == id; }); }

// Those that begin at the same moment as the first one.
auto keepFirst(auto list, auto start) {
    // An empty list has no smallest element to read, so it leaves first. The moment is then copied
    // out, because erasing moves the elements about. Starts at 10:00, 12:00 and 10:00 leave the
    // two at 10:00.
    if (list.empty()) return list;
    const DateTime first = start(*std::ranges::min_element(list, {}, start));
    std::erase_if(list, [&](auto& each) { return start(each) != first; });
    return list;
}

WorkData::Mode::Tm2::TaikaiWork taikai(std::uint32_t tmId) { return WorkData::Work::Mode().Tm2().Taikais()[tmId]; }

}    // namespace

// ---- Campaigns -----------------------------------------------------------------------------------------------------

CampaignInfo CampaignInfo::Of(std::uint32_t campaignId, DateTime start, DateTime end) {
    return {.id = campaignId, .text1 = std::string(MasterData::Campaign[campaignId].CampaignName()), .text2 = TextResources::GetText("TXT_MT__00010"),
            .timeStart = start, .timeEnd = end};
}

// Without both times a campaign never counts as open, which also lets AddRangeCampaign read the
// times of a match without a further check.
bool CampaignInfo::IsOpen() const { return timeStart && timeEnd && DrxCommon::IsWithinPeriod(*timeStart, *timeEnd); }

Campaigns GetCampaignInfoList(const WorkData::WorkNodeDic<WorkData::Common::CampaignWork>& campaigns) {
    Campaigns list;
    for (auto campaign : campaigns) list.push_back(CampaignInfo::Of(campaign.CampaignId(), campaign.StartDt(), campaign.EndDt()));
    return list;
}

void AddRangeCampaign(Campaigns& listInfo, const Campaigns& listAdd) {
    for (auto& add : listAdd) {
        // The same id is not enough: unless both are open, the added one gets a line of its own.
        // If both are open and end at 18:00 and 20:00, the one line kept ends at 18:00.
        const auto same = std::ranges::find_if(listInfo, [&](auto& info) { return info.id == add.id && info.IsOpen() && add.IsOpen(); });
        if (same == listInfo.end()) listInfo.push_back(add);
        else same->timeEnd = std::min(*same->timeEnd, *add.timeEnd);
    }
}

Campaigns GetCampaignInfosRecently(Campaigns campaignInfos) {
    const DateTime now = HxTime::GetNowJST();
    // Takes out what has no times and what is over. The times must be there for the next line,
    // which reads timeStart of each that is left.
    std::erase_if(campaignInfos, [&](auto& info) { return !info.timeStart || !info.timeEnd || (!info.IsOpen() && *info.timeStart < now); });
    return keepFirst(std::move(campaignInfos), [](auto& info) { return *info.timeStart; });
}

Routine ShowTimeUntil(Ref<Text> text, DateTime then, std::string pattern, const char* fromThenOn) {
    // Noted before the pattern is moved away, as it can't be asked afterwards.
    const bool isWhole = !pattern.empty();
    co_await DrxCommon().showLimitTime(text, then, std::move(pattern));
    // The list may have been cleared during the wait, and the text with it.
    if (!text) co_return;
    if (isWhole) text->SetText(TextResources::GetText(fromThenOn));
    else text->Owner()->Parent()->SetActive(false);    // with the words that lead up to the time
}

// ---- Special matches -----------------------------------------------------------------------------------------------

bool SPInfo::IsOpen() const { return DrxCommon::IsWithinPeriod(DateStart, DateEnd); }

std::vector<SPInfo> GetSpInfosNow(std::vector<SPInfo> spInfos) {
    // Sorted by start and then by id, so of several open periods with one id the earliest stays:
    // starts at 9:00 and 11:00 for the same id give only the one at 9:00.
    std::ranges::sort(spInfos, {}, [](auto& info) { return std::pair(info.DateStart, info.Id); });
    std::vector<SPInfo> open;
    for (auto& info : spInfos)
        if (info.IsOpen() && !isIn(open, info.Id)) open.push_back(info);
    return open;
}

std::vector<SPInfo> GetSpInfosNext(std::vector<SPInfo> spInfos) {
    const DateTime now = HxTime::GetNowJST();
    // Open ones are dropped as well, since GetSpInfosNow gives those. Of the rest only the nearest
    // start remains, and each id once.
    std::erase_if(spInfos, [&](auto& info) { return info.IsOpen() || info.DateStart < now; });
    std::vector<SPInfo> next;
    for (auto& info : keepFirst(std::move(spInfos), [](auto& info) { return info.DateStart; }))
        if (!isIn(next, info.Id)) next.push_back(info);
    return next;
}

// ---- Tournaments ---------------------------------------------------------------------------------------------------

std::uint32_t GetPanelIdTm2(std::uint32_t tmId) { return std::max(taikai(tmId).DispIdMatchMenu(), 1u); }

TYPE_OBJECT GetTypeObjectTm2(std::uint32_t tmId) {
    return taikai(tmId).DispIdMatchMenu() == LARGE_ENTRY ? TYPE_OBJECT::TYPE_9 : TYPE_OBJECT::TYPE_6;
}

Campaigns GetCampaingInfoTm2(std::uint32_t tmId, std::uint32_t tmNo) {
    const auto menu = tm2::ConfigManager::GetMenuData(tmId, tmNo);
    // An empty list means that the entry gets no line; only a tournament with the large entry and
    // a menu row of its own has one.
    if (!menu || taikai(tmId).DispIdMatchMenu() != LARGE_ENTRY) return {};
    using TextResources::GetText;
    const std::string base = GetText(menu->BaseId);
    // The base text is a pattern for the day only if the row says so; otherwise it is taken as it
    // is. The id stays 0.
    CampaignInfo info{.text1 = menu->IsAddDayForBase ? Format(base, menu->Day) : base, .textOpen = GetText(menu->OpenId), .textTimeFormat = GetText(menu->TimeFormatId)};
    constexpr int NEVER = 9999;                        // a year
    // An end in the year 9999 leaves both times unset, so no end is counted down to and IsOpen
    // says false.
    if (menu->DateEnd.Year() != NEVER) info.timeStart = menu->DateStart, info.timeEnd = menu->DateEnd;
    return {info};
}

}    // namespace MTDataManager
