/*
 * Answers what other screens ask about the cup: whose data counts, whether the player is led
 * straight into it, which background fits and what the level limit tells him. GetModeWork looks up
 * the tournament by the shared Id, so Id must be set before its answer means anything.
 * CheckOrEnter calls SetOutFor before it requests the top scene. IsEnterEnable also decides
 * whether ShowLevelLimit has anything to say.
 */
#include "client/modes/tm2/Requests.h"

#include "client/assets/Assets.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/BgManager.h"
#include "client/modes/tm2/dialogs/Dialogs.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Tm2.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

using namespace Qm;
using WorkData::Work;

WorkData::Mode::Tm2::TaikaiWork tm2::DataManager::GetModeWork() { return Work::Mode().Tm2().Taikais()[Id]; }

// Only the first tournament in the list counts, as both ways through the loop body return.
// GetHomeData needs the tables that ConfigManager::Load fills; without them there is no icon and
// the answer is false.
bool tm2::DataManager::CheckOrEnter() {
    for (auto taikai : Work::Mode().Tm2().Taikais()) {
        const auto shown = ConfigManager::GetHomeData(taikai.TmId(), taikai.TmNo());
        if (taikai.User().ClubId() || !IsEntryEnable() || !shown || (shown->Icon != HOME_ICON::STATUS && shown->Icon != HOME_ICON::NORMAL)) return false;
        SetOutFor(taikai.TmId());
        SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kTM2Top);
        return true;
    }
    return false;
}

bool tm2::DataManager::IsEnterEnable() { return Work::User().Level() >= std::uint32_t(CSDEF::TM2::ENTRY_CONDITION_USER_LV); }

// ---- What others show of it ----------------------------------------------------------------------------------------

Routine tm2::Grounds::Set(BG bg, STAGE stage) {
    using enum STAGE;
    constexpr struct { BG bg; STAGE stage; const char *folder, *name; } ALL[]{
        {BG::TOP, Q_1ST_RY, "royal1", "Royal1"}, {BG::TOP, Q_2ND_RY, "royal2", "Royal2"}, {BG::TOP, Q_2ND_SF, "semifinal", "SemiFinal"},
        {BG::TOP, FINAL_FT, "future", "Future"}, {BG::TOP, FINAL_FN, "final", "Final"}, {BG::TOP, FINAL_WT, "watch", "Watch"},
        {BG::MATCH, NONE, "match", "Match"}, {BG::REWARD, NONE, "reward", "Reward"}};
    // Bg and stage must both match: TOP with FINAL_FN loads from the folder final the blueprint
    // BgFinalObj, while TOP with NONE finds no row. In that case, or if loading fails, the former
    // background stays.
    for (const auto& each : ALL) {
        if (each.bg != bg || each.stage != stage) continue;
        const auto blueprint = co_await Assets::LoadBlueprint(Format("qm/menu/match/tm2/bg/{0}/qm_menu_match_tm2_bg_{0}_base", each.folder), Format("Bg{0}Obj", each.name));
        if (blueprint) Qm::BgManager::Instance()->SetBg(Spawn(*blueprint, {}), true, false, Qm::BgManager::Id::Basic);
        co_return;
    }
}

Routine tm2::Dialogs::ShowLevelLimit() {
    if (DataManager::IsEnterEnable()) co_return;
    co_await Qm::DialogManager::Instance()->Ask(
        {.message = Format(TextResources::GetText("TXT_TM__00345"), CSDEF::TM2::ENTRY_CONDITION_USER_LV),
         .title = TextResources::GetText("TXT_TM__00344"),
         .size = Qm::DialogManager::SizeType::Small,
         .option = {.valign = true, .leftalign = true}});
}

Routine tm2::Dialogs::ShowHistory() { co_await Show(DIALOG::HISTORY_TM); }
