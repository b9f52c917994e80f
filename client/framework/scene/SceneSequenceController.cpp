/*
 * Opens the next screen of a server list each time the relay has appeared. The list comes from the
 * active screen's options, while the position is static and survives between visits.
 */
#include "client/framework/scene/SceneSequenceController.h"

#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/util/DicValue.h"

using Qm::SceneManager;

STORED(SceneSequenceController, _root)
MESSAGES(SceneSequenceController, OnAppearSceneEnd)

namespace {

Routine showLoading(Ref<TransitionLeader> leader) {
    // The hold needs a name: it keeps the loading display on until the routine ends, one frame
    // later.
    const auto loading = leader->TakeLoading();
    co_await NextFrame;
}

Qm::SceneOptions optionsOf(const Data& step) {
    Qm::SceneOptions options;
    for (auto& [name, value] : step.As<Data::Table>())
        std::visit([&](auto& plain) { options[name] = plain; }, value.value);
    return options;
}

}    // namespace

void SceneSequenceController::OnCreated() { _leader = Owner()->Get<TransitionLeader>(); }
void SceneSequenceController::OnStart() { Start(showLoading(_leader)); }

void SceneSequenceController::requestNext() {
    const auto scenes = SceneManager::Instance();
    const auto steps = scenes->GetActiveSceneOptions().GetValue(PARAMS, Data::List());
    if (index >= steps.size()) index = 0;    // left over from a longer list
    if (steps.empty()) return scenes->RequestScene(SceneManager::Action::Back);

    const Data& step = steps[index];
    // Three steps go Ahead, Ahead, Reset, with index running 0, 1, 2, 0. Ahead leaves the relay
    // stacked below the new screen, so Back returns to it; Reset drops it.
    const bool isLast = index + 1 == steps.size();
    index = isLast ? 0 : index + 1;
    scenes->RequestScene(isLast ? SceneManager::Action::Reset : SceneManager::Action::Ahead,
                         Qm::Util::GetDicStr(step, "_sceneName"), {}, optionsOf(step));
}
