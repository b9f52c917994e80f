/*
 * Builds a stadium below its owner from loaded blueprints, then fits it to the match. The
 * coroutine clears the old children, settles the time of day, loads package, boards, pitch and
 * board animation one after another, and changes materials only once everything has been spawned.
 * The chosen time stays in _selectedTime and is part of the package's name.
 */
#include "client/model3d/stage/StadiumModel.h"

#include "client/common/widgets/Extensions.h"
#include "client/model3d/animation/TexAnim3D.h"
#include "client/model3d/mount/MountMan.h"
#include "engine/asset/AssetKind.h"
#include "engine/asset/Blueprint.h"
#include "engine/data/Random.h"
#include "engine/model/Layers.h"
#include "engine/model/Light.h"
#include "engine/model/MeshRenderer.h"
#include "engine/object/Log.h"

namespace model3d {

STORED(StadiumModel)

using namespace mount_man;
using CSDEF::MATCH3D::PERIOD_OF_TIME;

namespace {

// What belongs together in one stadium.
struct StadiumModelPackageConfig : Asset {
    std::vector<std::shared_ptr<Blueprint>> Blueprints;
    RECORD(Blueprints)
};

struct StadiumPitchMaterialConfig : Asset {
    std::shared_ptr<Material> GrassMaterial;
    RECORD(GrassMaterial)
};

[[maybe_unused]] const bool KNOWN = AddRecordKind<StadiumModelPackageConfig>() && AddRecordKind<StadiumPitchMaterialConfig>();

constexpr char GRASS[] = "Match/Grass", PLAIN_GRASS[] = "Match/PlainGrass", BOARDS[] = "boards_";

// Both shaders count, so SetPitchLOD finds the grass again after it has made it plain and can
// switch it back.
bool isGrass(const Material& material) { return material.Shader == GRASS || material.Shader == PLAIN_GRASS; }

// All materials whose name or shader says what they are, of this stadium alone.
template <class F>
void eachMaterial(Ref<Object> stadium, F change) {
    for (const auto renderer : stadium->GetBelow<MeshRenderer>(Among::ALL))
        for (std::size_t i = 0; i < renderer->Materials().size(); ++i) {
            // The shared list is only looked at. OwnMaterials is asked for just where something
            // matches, and the index is the same in both lists.
            const auto& material = renderer->Materials()[i];
            if (material && (isGrass(*material) || material->Name.find(BOARDS) != material->Name.npos)) change(*renderer->OwnMaterials()[i]);
        }
}

}    // namespace

PERIOD_OF_TIME StadiumModel::SelectedTime() {
    // NONE stands for undecided. The draw is kept, so later calls give the same answer: 0 is day,
    // 1 is night.
    if (_selectedTime == PERIOD_OF_TIME::NONE) _selectedTime = Random::Shared().Next(0, 2) ? PERIOD_OF_TIME::NIGHT : PERIOD_OF_TIME::DAY;
    return _selectedTime;
}

Running StadiumModel::CreateAsync(StadiumModelConfig config) {
    // The running build has to end first, or both would spawn into the same owner.
    _building.Stop();
    return _building = MountMan::Runner()->Start(create(std::move(config)));
}

Routine StadiumModel::create(StadiumModelConfig config) {
    // Happens before the first wait, so the owner is empty while the new stadium loads, and stays
    // so if the package is missing.
    for (const auto child : Owner()->Children()) DestroyNow(child);
    // NONE leaves a time that was set or drawn earlier as it is.
    if (config.PeriodOfTime != PERIOD_OF_TIME::NONE) _selectedTime = config.PeriodOfTime;
    // With the default id by day this gives st029_d_00000000.
    const std::string name = config.StadiumID + (SelectedTime() == PERIOD_OF_TIME::NIGHT ? "_n_" : "_d_") + "00000000";
    // May be a reference, because config is a parameter by value and lives as long as the
    // coroutine.
    const std::string& pitch = config.PitchMaterial;
    const auto package = co_await MountMan::Load<StadiumModelPackageConfig>("qm/3d/3dst_" + name, "BundleData/3d/stadium/package/" + name + ".asset", Priority::Normal);
    const auto boards = co_await MountMan::Load<Texture>(config.BillboardTexture.empty() ? "" : "qm/3d/3dbi_" + config.BillboardTexture, config.BillboardTexture, Priority::Normal);
    const auto grass = co_await MountMan::Load<StadiumPitchMaterialConfig>(pitch.empty() ? "" : "qm/3d/3dpm_" + pitch,
                                                                           "BundleData/3d/stadium/pitch/" + pitch + "/" + pitch + ".asset", Priority::Normal);
    const auto turning = co_await MountMan::Load<texanim3d::TexAnim3D>("qm/ma/mama", "boards_turning.asset", Priority::Normal);
    if (!package) {
        LogAs(Severity::WARNING, "there is no stadium " + name);
        co_return;
    }
    for (auto& blueprint : package->Blueprints) if (blueprint) Spawn(*blueprint, Owner());
    // Needs the spawned objects, so it follows the loop above. The lights are then limited to the
    // same layer.
    SceneObjectEx::SetLayerRecurcively(Owner(), Owner()->Layer);
    for (const auto light : Owner()->GetBelow<Light>(Among::ALL)) light->Layers = LayerBit(Owner()->Layer);
    eachMaterial(Owner(), [&](Material& material) {
        if (isGrass(material) && grass && grass->GrassMaterial) {    // in the stadium's light
            const std::string color(Material::COLOR);
            // Kept before the values are overwritten, then multiplied in: a light of 0.5 on a
            // grass colour of 0.8 gives 0.4.
            const Color light = material.Colors[color];
            static_cast<MaterialValues&>(material) = *grass->GrassMaterial;
            material.Colors[color] = material.Colors[color] * light;
        }
        if (!isGrass(material) && boards) material.Layers[std::string(Material::MAIN)].texture = boards;
    });
    // The animation sits on the owner itself, so clearing the children didn't remove it.
    if (const auto before = Owner()->Get<texanim3d::TexAnim3DComponent>()) DestroyNow(Ref<Component>(before));
    if (boards && turning) Owner()->Add<texanim3d::TexAnim3DComponent>()->Set(turning, {boards}, true);
}

void StadiumModel::SetPitchLOD(int level) {
    eachMaterial(Owner(), [&](Material& material) { if (isGrass(material)) material.Shader = level > 0 ? PLAIN_GRASS : GRASS; });
}

}    // namespace model3d
