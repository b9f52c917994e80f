/*
 * Hides its object, has a PlayerModel on the same object build the player, and shows the object
 * again when that has ended.
 */
#include "client/model3d/player/PlayerModelComponent.h"

#include "engine/object/Log.h"

namespace model3d {

STORED(PlayerModelComponent, LOD)

void PlayerModelComponent::OnCreated() { _files = mount_man::UseFiles(); }

void PlayerModelComponent::SetConfig(PlayerModelConfig config) {
    _building.Stop();
    _isFinished = false;
    Owner()->SetActive(false);
    _building = mount_man::MountMan::Runner()->Start(create(std::move(config)));
}

Routine PlayerModelComponent::create(PlayerModelConfig config) {
    auto model = Owner()->Get<PlayerModel>();
    // An object that already has a PlayerModel keeps it, so another SetConfig rebuilds him there.
    if (!model) model = Owner()->Add<PlayerModel>();
    model->SetLOD(LOD);
    co_await model->CreateAsync(std::move(config));
    if (!model->IsFinished()) LogAs(Severity::WARNING, "a player could not be built");
    Owner()->SetActive(true);
    _isFinished = true;
}

}    // namespace model3d
