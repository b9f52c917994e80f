/*
 * Finds the chosen tournament in the work data, leads to the tournament's top screen, and shows
 * the dialogs on the level limit and the history. GetModeWork depends on Id, which has to be set
 * before.
 */
#include "client/modes/Tournament.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Tm2.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

using namespace Qm;
using WorkData::Work;

WorkData::Mode::Tm2::TaikaiWork tm2::DataManager::GetModeWork() { return Work::Mode().Tm2().Taikais()[Id]; }

// Goes through the tournaments in their order and acts on the first that fits; true means that a
// scene has been requested, so the caller should not request another.
bool tm2::DataManager::CheckOrEnter(bool isPushCurrentScene) {
    for (auto taikai : Work::Mode().Tm2().Taikais()) {
        const auto shown = ConfigManager::GetHomeData(taikai.TmId(), taikai.TmNo());
        // The test of shown has to stand before its Icon is read.
        if (taikai.User().ClubId() || !shown || (shown->Icon != HOME_ICON::STATUS && shown->Icon != HOME_ICON::NORMAL)) continue;
        // Noted before the request, while the present scene is still the one to come back to.
        if (isPushCurrentScene) CacheManager::SetBackSceneName(SceneManager::Instance()->GetNowScene());
        SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kTM2Top);
        return true;
    }
    return false;
}

std::optional<tm2::HomeData> tm2::ConfigManager::GetHomeData(std::uint32_t, std::uint32_t) { return {}; }
std::optional<tm2::MenuData> tm2::ConfigManager::GetMenuData(std::uint32_t, std::uint32_t) { return {}; }

Routine tm2::DialogManager::ShowLevelLimit() {
    // Exactly the required level is enough. The routine then ends without a dialog, so callers can
    // await it in either case.
    if (Work::User().Level() >= std::uint32_t(CSDEF::TM2::ENTRY_CONDITION_USER_LV)) co_return;
    co_await Qm::DialogManager::Instance()->Ask(
        {.message = Format(TextResources::GetText("TXT_TM__00345"), CSDEF::TM2::ENTRY_CONDITION_USER_LV),
         .title = TextResources::GetText("TXT_TM__00344"),
         .size = Qm::DialogManager::SizeType::Small,
         .option = {.leftalign = true}});
}

Routine tm2::DialogManager::ShowHistory() {
    co_await Qm::DialogManager::Instance()->Tell("TXT_TM__HISTORY_TITLE", "TXT_TM__HISTORY_NONE");
}
