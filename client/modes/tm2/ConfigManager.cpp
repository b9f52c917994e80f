// What the home screen and the match menu show of the cup: the first entry of a table that fits.
#include "client/assets/Assets.h"
#include "client/common/DrxCommon.h"
#include "client/framework/StartingOver.h"
#include "client/modes/tm2/Cup.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Systems.h"
#include "engine/asset/Store.h"

using namespace Qm;

namespace tm2 {

ENUM(CONFIG_CHECK, NONE, BEFORE, ENTRY, DISP_RESULT_DAY, DISP_RESULT_CHAMP, PARTICIPATE, CLOSE, GACHA_ENABLE)
ENUM(CONFIG_TARGET_DATE, NONE, OPEN, START, END, MIN, MAX, LINE)

// An empty list of stages is any.
struct ConfigEntry {
    // Has to match exactly; unlike an empty list of stages, no value here stands for any state.
    STATE State{};
    std::vector<STAGE> Stages;
    std::vector<CONFIG_CHECK> Checks, ChecksNot;       // what must be so, and what must not
    RECORD(State, Stages, Checks, ChecksNot)
};

struct HomeConfig : Asset {
    struct Entry : ConfigEntry {
        HOME_ICON Icon{};
        CONFIG_TARGET_DATE Date{};
        bool IsSpecial = false, IsLongSize = false;
        std::string Id;
        RECORD_ON(ConfigEntry, Icon, Date, IsSpecial, IsLongSize, Id)
    };
    std::vector<Entry> Entries;
    RECORD(Entries)
};

struct MenuConfig : Asset {
    struct Entry : ConfigEntry {
        CONFIG_TARGET_DATE DateStart{}, DateEnd{};
        bool IsAddDayForBase = false;
        std::string BaseId, OpenId, TimeFormatId;
        RECORD_ON(ConfigEntry, DateStart, DateEnd, IsAddDayForBase, BaseId, OpenId, TimeFormatId)
    };
    std::vector<Entry> Entries;
    RECORD(Entries)
};

namespace {

// Registers both tables with the store while the program starts, before Load can ask for them. The
// value itself has no meaning.
const bool KNOWN = AddStoreRecords<HomeConfig, MenuConfig>();

std::shared_ptr<HomeConfig> home;
std::shared_ptr<MenuConfig> menu;
// Starting over drops both tables, so that the next Load fetches them again. Until then find has
// nothing to search and no entry is shown.
[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::SHOWN, [] { home = {}, menu = {}; });

// So many days lie between the start of year 1 and that of year 10000; one unit less keeps the
// value inside 9999.
constexpr DateTime LATEST(DateTime::DAY * 3'652'059 - 1);          // the end of the year 9999

bool isSo(CONFIG_CHECK check) {
    switch (check) {
    case CONFIG_CHECK::BEFORE: return HxTime::GetNowJST() < DataManager::GetDateDayFirstPeriodStart(1);
    case CONFIG_CHECK::ENTRY: return DataManager::GetModeWork().User().Entered();
    // True once the result needs no more showing, and so is the check for the champion below. An
    // entry that should appear while one is still due lists it in ChecksNot.
    case CONFIG_CHECK::DISP_RESULT_DAY: return !LocalManager::IsNeccessaryDispDaysResult();
    case CONFIG_CHECK::DISP_RESULT_CHAMP: return !LocalManager::IsNeccessaryDispChamp();
    case CONFIG_CHECK::PARTICIPATE: return DataManager::IsParticipateEnbale(DataManager::GetStage());
    case CONFIG_CHECK::CLOSE: return DataManager::GetModeWork().AllSchedule().EndDt() < HxTime::GetNowJST();
    case CONFIG_CHECK::GACHA_ENABLE: return DataManager::IsGachaEnable();
    // NONE holds at all times: in Checks it changes nothing, in ChecksNot it keeps the entry from
    // ever fitting.
    default: return true;
    }
}

DateTime dateOf(CONFIG_TARGET_DATE target) {
    switch (target) {
    case CONFIG_TARGET_DATE::OPEN: return DataManager::GetDateDayFirstPeriodStart(1);
    case CONFIG_TARGET_DATE::START: return DataManager::GetModeWork().PeriodStartDt();
    case CONFIG_TARGET_DATE::END: return DataManager::GetModeWork().PeriodEndDt();
    case CONFIG_TARGET_DATE::MAX: return LATEST;
    case CONFIG_TARGET_DATE::LINE: return WorkData::Work::Systems().NextDatelineDt();
    // NONE and MIN both end here with the default date.
    default: return {};
    }
}

// The order of the table decides: the first entry that fits wins, so special cases belong before
// general ones. The pointer leads into the loaded table and is good only while that is kept; both
// callers copy what they need at once.
template <class T>
const typename T::Entry* find(const std::shared_ptr<T>& config, std::uint32_t tmId) {
    // Comes first because the state, the stage and the checks are those of the cup with this Id.
    // It stays set afterwards, and the callers rely on that when they ask dateOf for the entry's
    // dates.
    DataManager::Id = tmId;
    if (!config) return nullptr;
    const STATE state = DataManager::GetState();
    const STAGE stage = DataManager::GetStage();
    const auto fits = [=](const ConfigEntry& entry) {
        return entry.State == state && (entry.Stages.empty() || std::ranges::count(entry.Stages, stage)) && std::ranges::all_of(entry.Checks, isSo) && std::ranges::none_of(entry.ChecksNot, isSo);
    };
    const auto found = std::ranges::find_if(config->Entries, fits);
    return found == config->Entries.end() ? nullptr : &*found;
}

template <class T>
Answer<std::shared_ptr<T>> load(std::string name) {
    const auto store = co_await Assets::Load<Store>("qm/menu/match/tm2/config/qm_menu_match_tm2_config_base", name);
    co_return store ? store->template Find<T>(name) : nullptr;
}

}    // namespace

Routine ConfigManager::Load() {
    // A table that couldn't be loaded stays null, so the next call tries it again, while one that
    // is there isn't loaded twice.
    if (!home) home = co_await load<HomeConfig>("HomeConfig");
    if (!menu) menu = co_await load<MenuConfig>("MenuConfig");
}

std::optional<HomeData> ConfigManager::GetHomeData(std::uint32_t tmId, std::uint32_t) {
    const auto shown = find(home, tmId);
    if (!shown) return {};
    return HomeData{shown->Icon, shown->Id, dateOf(shown->Date), shown->IsSpecial, shown->IsLongSize, DataManager::GetState()};
}

std::optional<MenuData> ConfigManager::GetMenuData(std::uint32_t tmId, std::uint32_t) {
    const auto shown = find(menu, tmId);
    if (!shown) return {};
    return MenuData{shown->BaseId, shown->OpenId, shown->TimeFormatId, dateOf(shown->DateStart), dateOf(shown->DateEnd), DataManager::GetModeWork().Day(), shown->IsAddDayForBase};
}

}    // namespace tm2
