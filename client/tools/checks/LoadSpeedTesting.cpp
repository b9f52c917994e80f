// How long it takes to load the body of a screen and to make five of it: seen ones, or hidden ones, which don't begin.
#include "client/assets/AsBundleManager.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/tools/TestScreen.h"
#include "engine/asset/Blueprint.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

#include <chrono>

class LoadSpeedTestingButtonControl : public tools::TestScreen {
    COMPONENT(LoadSpeedTestingButtonControl, TestScreen)

    void onClickButtonWithObj() { leave("LoadSpeedTestingWithOriginalObj"); }
    void onClickButtonNoObj() { leave("LoadSpeedTestingNoOriginalObj"); }
    void onClickBack() { leave("Initial"); }
};

STORED(LoadSpeedTestingButtonControl)
HANDLERS(LoadSpeedTestingButtonControl, onClickButtonWithObj, onClickButtonNoObj, onClickBack)

class LoadSpeedTestingObjController : public tools::TestScreen {
    COMPONENT(LoadSpeedTestingObjController, TestScreen)

    static constexpr char TEST_ASSET[] = "UserInfoBaseObj", TEST_BUNDLE[] = "qm/menu/userinfo/qm_menu_userinfo";
    static constexpr int COPIES = 5;

    Ref<Object> _root;
    Ref<Text> _time;

    void OnStart() override { Start(load()); }
    Routine load();

public:
    void OnClickBack() override { leave("LoadSpeedTestingAgent"); }
};

STORED(LoadSpeedTestingObjController, _root, _time)

Routine LoadSpeedTestingObjController::load() {
    // Kept in a local so that it lasts until the routine ends, after the last copy is made and the
    // times are shown.
    const auto loading = Owner()->Get<TransitionLeader>()->TakeLoading();
    // The steady clock never goes backwards, so a change of the system's time during the load
    // can't spoil a result.
    const auto now = [] { return std::chrono::steady_clock::now(); };
    const auto seconds = [](auto from, auto to) { return std::chrono::duration<double>(to - from).count(); };
    const auto begin = now();
    const auto operation = Qm::AsBundleManager::LoadAssetAsync(TEST_BUNDLE, TEST_ASSET, NameOf<Blueprint>());
    // The load counts as finished when this wait notices it, so the first time includes any delay
    // until the condition is looked at again.
    co_await Until([operation] { return operation->IsDone(); });
    const auto loaded = now();
    const auto blueprint = operation->GetAsset<Blueprint>();
    // A failed load gives no blueprint; then nothing is made, and a dash takes the place of the
    // times.
    for (int i = 0; blueprint && i < COPIES; ++i) Spawn(*blueprint, _root);
    // Done after a failed load as well. The second time runs from `loaded` to the now() in the
    // next statement, so it covers fetching the blueprint and this unloading besides the five
    // copies.
    Qm::AsBundleManager::UnloadAssetBundle(TEST_BUNDLE);
    _time->SetText(blueprint ? Format("load {0:f3} s\ncopy {1:f3} s", seconds(begin, loaded), seconds(loaded, now())) : "-");
}
