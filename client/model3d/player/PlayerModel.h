// A player on his bones, made from a description. Any pieces that are missing are left out.
//
//     const auto player = object->Add<PlayerModel>();
//     co_await player->CreateAsync(co_await PlayerModelAgent::GetModel({.CardId = 1001, .UniformId = 1011}));
//
// His bones are objects right below his own: whoever moves him finds them by their names.
#pragma once

#include "client/model3d/mount/MountMan.h"
#include "client/model3d/player/PlayerModelConfig.h"

namespace engine {
class Material;
class MeshRenderer;
class Texture;
}

namespace model3d {

class PlayerModel : public Component {
    COMPONENT(PlayerModel, Component)

public:
    using Priority = mount_man::Priority;

    // Each puts an end to the one before. It goes on while he is hidden.
    Running CreateAsync(PlayerModelConfig config, Priority priority = Priority::Normal);
    Running PrefetchAsync(PlayerModelConfig config);   // only loads, for the next call
    Running CreateAsync(Priority priority);            // what was prefetched

    bool IsBusy() const { return bool(_building); }
    bool IsFinished() const { return _isFinished; }

    // 1 is plainer, for who stands far away, if his description asked for it: another body, and other materials for the rest.
    int LOD() const { return _lod; }
    void SetLOD(int level);

    void SetCaptainMark();
    Running ChangeUniformTextureAsync(PlayerModelConfig config, Priority priority = Priority::Normal);
    void TouchCache(const PlayerModelConfig& config) const;    // his pieces stay in memory as if he had just been made

private:
    Running start(Routine work);
    Routine prefetch(PlayerModelConfig config);
    Routine create(PlayerModelConfig config, Priority priority);
    Routine changeUniform(PlayerModelConfig config, Priority priority);
    Routine addHead(PlayerModelConfig config, Priority priority);
    Answer<bool> addEditHead(EditHeadConfig head, int skin, Priority priority);
    Routine addProps(PlayerModelConfig config, Priority priority, bool isBone);
    Answer<Ref<Object>> add(AssetPlace place, std::string name, Priority priority);
    Routine addFarMaterials(Priority priority);
    Ref<Object> wear(const Blueprint& blueprint, std::string name, bool onBones = true);
    void setUniform(std::shared_ptr<Texture> uniform);
    void clear();

    struct Painted {
        Ref<MeshRenderer> renderer;
        std::vector<std::shared_ptr<Material>> near, far;
    };

    Running _building, _changing;
    std::optional<PlayerModelConfig> _prefetched;
    std::vector<mount_man::MountPoint> _prefetchedBundles;
    std::vector<Ref<Object>> _parts, _dressed;         // those in the uniform's picture
    Ref<Object> _bones, _body, _farBody;
    std::vector<Painted> _painted;
    std::shared_ptr<Texture> _uniform;
    int _lod = 0;
    bool _isFinished = false;
};

}    // namespace model3d
