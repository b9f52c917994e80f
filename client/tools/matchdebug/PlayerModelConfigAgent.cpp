/*
 * Builds a model's configuration in a task that can be cancelled, by running a routine on a
 * temporary object and waiting for it.
 */
#include "client/tools/matchdebug/PlayerModelConfigAgent.h"

namespace match::editor {

namespace {

Routine describe(model3d::PlayerLook look, std::shared_ptr<model3d::PlayerModelConfig> result) {
    *result = co_await model3d::PlayerModelAgent::GetModel(look);
}

waitable_task::Task<>::Body build(model3d::PlayerLook look, std::shared_ptr<model3d::PlayerModelConfig> result) {
    // The object belongs to the body's frame, so it is destroyed however the body ends.
    struct Place {
        Ref<Object> object = NewObject("");
        ~Place() { Destroy(object); }
    } place;
    const auto running = place.object->Add<Component>()->Start(describe(look, result));
    while (running) co_yield waitable_task::Task<>::Wait();
}

}    // namespace

waitable_task::Task<>::Shared PlayerModelConfigAgent::CreateConfigAsync() {
    // Both tasks would write to the same _config, so the older one is stopped first.
    if (_task) _task->Cancel();
    return _task = waitable_task::Task<>::RunStatic(build(_look, _config));
}

}    // namespace match::editor
