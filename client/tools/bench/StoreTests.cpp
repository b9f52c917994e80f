// What the store asks, without the store.
#include "client/assets/Assets.h"
#include "client/store/premium/PBStoreBPSelectPopup.h"
#include "client/store/recovery/NBDialogHealManager.h"
#include "client/tools/SignIn.h"
#include "client/tools/bench/RuvaltController.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"

using enum NBDialogHealManager::TYPE_HEAL_SELECT;

// How much BP is wanted first, then only the ways to that.
class BpSelectTest : public BenchTest {
    COMPONENT(BpSelectTest, BenchTest)

    Routine bpSelectTestProc() {
        using Select = PBStoreBPSelectPopup::SelectType;
        // Nothing is loaded until somebody is signed in, since the upper limit of the dialog below
        // is read from the user's work data.
        if (!co_await tools::EnsureSignedIn()) co_return;
        const auto blueprint = co_await Qm::Assets::LoadBlueprint("qm/menu/store/qm_menu_store", "PBStoreBPSelect");
        if (!blueprint) co_return;
        // The popup goes beside the test content, under the same parent, and not into it.
        const auto popup = Spawn(*blueprint, bench()->Content()->Parent())->Get<PBStoreBPSelectPopup>();     // it takes touches itself
        const Select chosen = co_await popup->Ask();
        // The popup goes before the answer is looked at, so that a cancel doesn't leave it on the
        // screen either.
        Destroy(popup->Owner());
        if (chosen == Select::Cancel) co_return;
        using Ways = std::vector<NBDialogHealManager::TYPE_HEAL_SELECT>;
        // All leads to the pair BP_PB_FULL and BP_HEAL, and whatever else gets past the check for
        // Cancel to the pair of smaller ones. The amount may run from 1 to the most BP that this
        // user can have.
        co_await NBDialogHealManager::ShowHealDialog({.costType = Constants::Menu::Match::CostType::BP,
                                                      .listTypeDisp = chosen == Select::All ? Ways{BP_PB_FULL, BP_HEAL} : Ways{BP_PB_1, BP_HEAL_MINI_1},
                                                      .costValueMin = 1, .costValueMax = ExUserWork::GetMaxBp(Qm::WorkData::Work::User()),
                                                      .isEnough = true, .isCheckEnableCount = false, .isActiveToStore = false, .isDispResult = true});
    }
    void OnBpSelectTestButtonClicked() { bench()->Run(bpSelectTestProc()); }
};

STORED(BpSelectTest)
HANDLERS(BpSelectTest, OnBpSelectTestButtonClicked)
