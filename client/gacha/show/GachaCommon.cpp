/*
 * Holds the one draw that the show and result screens share, along with the config its chances
 * come from. SetupLocalData fills it from a reply, the screens read it through GetLocalPlayData,
 * and LeaveShow follows the route stored in it.
 */
#include "client/gacha/show/GachaCommon.h"

#include "client/assets/Assets.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/gacha/show/GachaConfig.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/workdata/nodes/Gacha.h"
#include "client/workdata/nodes/Reward.h"
#include "engine/text/Format.h"

namespace GachaCommon {

namespace {

constexpr char CONFIG_ASSET[] = "BundleData/Menu/Gacha/3D/GachaConfig.asset", HELP_URL[] = "mode/gacha/gacha_top.php?gacha_id={0}";

std::shared_ptr<GachaConfig> config;

}    // namespace

Routine LoadConfig() {
    // A failed load leaves config null, so the next call tries again.
    if (!config) config = co_await Qm::Assets::Load<GachaConfig>(STAGING_BUNDLE_PATH, CONFIG_ASSET, true);
}

const GachaConfig& GetConfig() {
    // Callers thus get a valid reference even before or without a successful load.
    static const GachaConfig WITHOUT_CHANCES;
    return config ? *config : WITHOUT_CHANCES;
}

LocalPlayData& GetLocalPlayData() {
    static LocalPlayData data;
    return data;
}

Routine SetupLocalData(Qm::WorkData::Result::Common::GachaDispWork wkDisp, LotteryIds lotteryIds) {
    wkDisp = DeepCopy(wkDisp);                         // a later reply drops it
    // Setup draws the chances, so the config has to be there first.
    co_await LoadConfig();
    GetLocalPlayData().Setup(wkDisp, lotteryIds);
}

void LeaveShow() {
    const std::string& after = GetLocalPlayData().scenePlay2dAfter;
    Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Ahead, after.empty() ? Qm::SceneNames::kGachaResult : after);
}

std::string GetHelpUrl(std::uint32_t gachaId) { return Format(HELP_URL, gachaId); }

// With a lottery counter of 2, rows of value 3 match. While FirstLotteryCnt is 0 only
// first-counter rows are taken, afterwards only the others.
LotteryIds GetGachaLotteryIds(const Qm::WorkData::Mode::Gachas::GachaWork& work) {
    LotteryIds ids;
    for (auto row : Qm::MasterData::GachaLottery)
        if (row.GachaId() == work.GachaId() && row.LotteryCounterValue() == work.LotteryCnt() + 1 && row.IsFirstCounter() == (work.FirstLotteryCnt() == 0))
            ids.push_back(std::uint32_t(row.Id()));
    return ids;
}

}    // namespace GachaCommon
