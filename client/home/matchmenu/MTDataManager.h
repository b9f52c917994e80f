// What the entries of the match menu are made of.
#pragma once

#include "client/assets/pictures/AtlasAgents.h"
#include "client/workdata/enums/Match.h"
#include "engine/text/DateTime.h"

#include <optional>

namespace engine { class Text; }
namespace Qm::WorkData { template <class T> struct WorkNodeDic; }
namespace Qm::WorkData::Common { struct CampaignWork; }

namespace MTDataManager {

enum class TYPE_DISP { NONE, GENERAL, SPECIAL, All };
inline TYPE_DISP typeDisp{};                       // what the list shows

enum class TYPE_OBJECT { NONE, TYPE_1, TYPE_2, TYPE_3, TYPE_4, TYPE_5, TYPE_6, TYPE_7, TYPE_8, TYPE_9 };    // the templates

constexpr char BUNDLE_PATH_MT_BASE[] = "qm/menu/match/mt/menu_match_mt", ASSET_MT_HOME[] = "MTHomeBaseObj";

// A line below the name: a bonus that runs, or what a tournament has to say.
struct CampaignInfo {
    std::uint32_t id = 0;                          // of its row; 0: it has none
    std::string text1, text2, textOpen, textTimeFormat;    // its name; a pattern for the time that is left; while it runs; until it begins
    std::optional<DateTime> timeStart, timeEnd;

    static CampaignInfo Of(std::uint32_t campaignId, DateTime start, DateTime end);
    bool IsOpen() const;
};
using Campaigns = std::vector<CampaignInfo>;

Campaigns GetCampaignInfoList(const Qm::WorkData::WorkNodeDic<Qm::WorkData::Common::CampaignWork>& campaigns);
void AddRangeCampaign(Campaigns& listInfo, const Campaigns& listAdd);    // one that runs in both stands there once, until the earlier end

// When a group of special matches is open.
struct SPInfo {
    std::uint32_t Id = 0;
    DateTime DateStart, DateEnd;
    bool IsOpen() const;
};

// Those that are open now, each once; and those that open next, all at the same moment.
std::vector<SPInfo> GetSpInfosNow(std::vector<SPInfo> spInfos);
std::vector<SPInfo> GetSpInfosNext(std::vector<SPInfo> spInfos);
Campaigns GetCampaignInfosRecently(Campaigns campaignInfos);    // the same of campaigns: what runs, else what begins next

struct Entry {
    using BUTTON_COLOR = Qm::TextureLoader::MTButtonAgent::BUTTON_COLOR;

    CSDEF::MATCH::TYPE matchType{};
    std::uint32_t category = 0, matchId = 0;
    TYPE_OBJECT type = TYPE_OBJECT::TYPE_6;
    BUTTON_COLOR color = BUTTON_COLOR::BLUE;
    std::string title;
    Callback<std::uint32_t> callback = {};
    Campaigns campaigns = {};
    std::optional<DateTime> timeEnd = {};
    std::vector<SPInfo> spInfos = {};
    std::uint32_t panelId = 0;
    bool isEnable = true, isMask = false;
};

constexpr char ON_NOW[] = "TXT_TM__00244", OVER[] = "TXT_TM__00074";

// Keeps the text at the time until then, and at last says what is so from then on: the list may stand for hours. Without a pattern
// the text is only the end of a line, which goes then.
Routine ShowTimeUntil(Ref<Text> text, DateTime then, std::string pattern, const char* fromThenOn);

std::uint32_t GetPanelIdTm2(std::uint32_t tmId);
TYPE_OBJECT GetTypeObjectTm2(std::uint32_t tmId);
Campaigns GetCampaingInfoTm2(std::uint32_t tmId, std::uint32_t tmNo);

}    // namespace MTDataManager
