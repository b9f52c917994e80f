/*
 * Builds a player from parts that are loaded one by one, and changes him once he stands.
 * CreateAsync runs create on the runner of MountMan: it waits for the bundles, spawns hidden parts
 * through add and wear, which hang them on one common set of bones, then dresses, scales and shows
 * him. PrefetchAsync only holds bundles and remembers the config, which a CreateAsync without one
 * takes up. A new build or prefetch stops the one before it, while a change of uniform runs beside
 * a build and waits for its end.
 */
#include "client/model3d/player/PlayerModel.h"

#include "client/common/widgets/Extensions.h"
#include "client/model3d/mount/ResidentResourceMan.h"
#include "client/model3d/uniform/UniformTexture.h"
#include "engine/model/MeshRenderer.h"
#include "engine/object/Log.h"

namespace model3d {

STORED(PlayerModel)

using namespace mount_man;

namespace {

// All bundles at once, but for those whose assets are there still.
std::vector<MountPoint> mountAll(const PlayerModelConfig& config, Priority priority) {
    std::vector<MountPoint> points;
    // Asking also counts as a use, which moves a resident asset to the front of its cache before
    // it is needed.
    for (auto& [bundle, asset] : config.GetRequiredAssets())
        if (!resident_man::ResidentResourceMan::GetResource(asset)) points.emplace_back(bundle, priority);
    return points;
}

// Each mesh brings the bones that it hangs on. Those that a player hasn't got yet join his own.
void joinBones(Ref<Object> from, Ref<Object> to) {
    for (const auto bone : from->Children()) {
        // Bones that he has already are only searched further down, and missing ones move over
        // with all that is below them. What stays behind in from are doubles.
        if (const auto own = to->FindBelow(bone->Name())) joinBones(bone, own);
        else bone->SetParent(to, Keep::LOCAL);
    }
}

void paint(Ref<Object> object, const std::shared_ptr<Texture>& texture) {
    if (!texture) return;
    for (const auto renderer : object->GetBelow<MeshRenderer>(Among::ALL))
        for (auto& material : renderer->OwnMaterials()) if (material) material->Layers[std::string(Material::MAIN)].texture = texture;
}

}    // namespace

// ---- Building ------------------------------------------------------------------------------------------------------

Running PlayerModel::start(Routine work) {
    // Two builds at once would both add to _parts. What a stopped one left there is destroyed by
    // clear() at the start of the next.
    _building.Stop();
    return _building = MountMan::Runner()->Start(std::move(work));
}

Running PlayerModel::CreateAsync(PlayerModelConfig config, Priority priority) { return start(create(std::move(config), priority)); }

Running PlayerModel::CreateAsync(Priority priority) { return CreateAsync(_prefetched.value_or(PlayerModelConfig()), priority); }

Running PlayerModel::PrefetchAsync(PlayerModelConfig config) { return start(prefetch(std::move(config))); }

Routine PlayerModel::prefetch(PlayerModelConfig config) {
    clear();
    // Kept in a member, so the bundles are held after this routine has ended.
    _prefetchedBundles = mountAll(config, Priority::BelowNormal);
    _prefetched = std::move(config);
    co_await MountMan::WaitFor(_prefetchedBundles);
}

Routine PlayerModel::create(PlayerModelConfig config, Priority priority) {
    clear();
    // New points are taken before the prefetched ones are let go, so a bundle that is in both
    // always has a holder.
    const auto bundles = mountAll(config, priority);
    _prefetchedBundles.clear();
    _prefetched.reset();
    co_await MountMan::WaitFor(bundles);

    // The prop with the bones goes first, so that its root can become the one that body, head and
    // spikes join.
    co_await addProps(config, priority, true);
    if (!config.Bodyset.PackageID.empty()) {
        _body = co_await add(config.BodysetPlace(), "uni", priority);
        if (config.UseLOD) _farBody = co_await add(config.LODBodysetPlace(), "lod", priority);
        for (const auto body : {_body, _farBody}) if (body) _dressed.push_back(body);
    }
    co_await addHead(config, priority);
    if (!config.Spike.PackageID.empty()) co_await add(config.SpikePlace(), "spike", priority);
    // Covers only the parts worn so far; props that follow look the same from afar.
    if (config.UseLOD) co_await addFarMaterials(priority);
    co_await addProps(config, priority, false);
    // Comes after all props, as those with UseUniTex are dressed too.
    setUniform(co_await CreateUniformTexture(config, priority));

    const float size = float(config.Height) / PlayerModelConfig::DefaultHeight;
    Owner()->Place().SetScale({size, size, size});
    // This shows both bodies, so SetLOD has to follow to hide one of them again. It does nothing
    // before _isFinished is set.
    for (const auto part : _parts) if (part) part->SetActive(true);
    _isFinished = true;
    SetLOD(_lod);
}

// A plain head is better than none.
Routine PlayerModel::addHead(PlayerModelConfig config, Priority priority) {
    // An empty PackageID asks for no head and counts as done, so no plain one is added then.
    if (config.HasEditHead() ? co_await addEditHead(*config.Head.EditHead, config.SkinID, priority)
                             : config.Head.PackageID.empty() || co_await add(config.HeadPlace(), "head", priority)) co_return;
    const AssetPlace own = config.HeadPlace(), plain = PlayerModelConfig{.IsReferee = config.IsReferee}.HeadPlace();
    // If the head that failed was the plain one itself, it isn't tried a second time.
    if (config.HasEditHead() || own.asset != plain.asset) co_await add(plain, "head", priority);
}

// False without a face.
Answer<bool> PlayerModel::addEditHead(EditHeadConfig head, int skin, Priority priority) {
    head.Normalise();
    const auto face = co_await add(head.FacePlace(), "face", priority);
    if (!face) co_return false;
    const AssetPlace own = head.FaceTexturePlace(skin), common = head.CommonFaceTexturePlace(skin);
    auto look = co_await MountMan::Load<Texture>(own.bundle, own.asset, priority);
    if (!look && own.asset != common.asset) look = co_await MountMan::Load<Texture>(common.bundle, common.asset, priority);
    paint(face, look);

    const auto hair = co_await add(head.HairPlace(), "hair", priority);
    // A face without hair still counts as a head; false would put a plain head on top of it.
    if (!hair) co_return true;
    for (const auto renderer : hair->GetBelow<MeshRenderer>(Among::ALL))
        for (auto& material : renderer->OwnMaterials()) if (material) material->Colors[std::string(Material::COLOR)] = head.HairColor;
    if (const auto place = head.HairTexturePlace()) paint(hair, co_await MountMan::Load<Texture>(place->bundle, place->asset, priority));
    co_return true;
}

// They take over picture and colour.
Routine PlayerModel::addFarMaterials(Priority priority) {
    std::map<std::string, std::shared_ptr<Material>> plain;
    for (const char* part : {"face", "hair", "spike"}) {
        const AssetPlace place = PlayerModelConfig::FarMaterialPlace(part);
        plain[part] = co_await MountMan::Load<Material>(place.bundle, place.asset, priority);
    }
    const auto fromAfar = [&](const std::shared_ptr<Material>& near) {
        // Goes by the material's name: one with "_hair_" in it gets the plain hair. One that
        // matches nothing, or whose plain material didn't load, stays as it is.
        const auto found = std::ranges::find_if(plain, [&](auto& each) { return each.second && near && near->Name.find("_" + each.first + "_") != std::string::npos; });
        if (found == plain.end()) return near;
        // A copy, because the plain material may be shared by other players while picture and
        // colour are his own.
        const auto far = std::make_shared<Material>(*found->second);
        far->Layers[std::string(Material::MAIN)] = near->Picture(Material::MAIN);
        if (const auto color = near->Colors.find(Material::COLOR); color != near->Colors.end()) far->Colors[color->first] = color->second;
        return far;
    };
    for (const auto part : _parts)
        for (const auto renderer : part->GetBelow<MeshRenderer>(Among::ALL)) {
            Painted painted{renderer, renderer->Materials(), {}};
            std::ranges::transform(painted.near, std::back_inserter(painted.far), fromAfar);
            // Only renderers with at least one replaced material are noted, so SetLOD leaves the
            // others alone.
            if (painted.near != painted.far) _painted.push_back(std::move(painted));
        }
}

// The first one that has the bones comes before his body, the others after it.
Routine PlayerModel::addProps(PlayerModelConfig config, Priority priority, bool isBone) {
    // config is held by value in the coroutine, so these iterators stay good over each wait.
    // Without a prop that has bones this is the end, and then all props belong to the second call.
    const auto bone = std::ranges::find(config.Props, true, &PropModelConfig::UseBone);
    for (auto prop = config.Props.begin(); prop != config.Props.end(); ++prop) {
        if ((prop == bone) != isBone || (!prop->Blueprint && prop->PropID.empty())) continue;
        auto blueprint = prop->Blueprint;
        if (!blueprint) {
            const AssetPlace place = PropPlace(*prop);
            blueprint = co_await MountMan::Load<engine::Blueprint>(place.bundle, place.asset, priority);
        }
        if (!blueprint) continue;
        // Later props keep bones of their own unless RebindBone asks otherwise.
        const auto object = wear(*blueprint, "prop", isBone || prop->RebindBone);
        if (prop->UseUniTex) _dressed.push_back(object);
    }
}

Answer<Ref<Object>> PlayerModel::add(AssetPlace place, std::string name, Priority priority) {
    const auto blueprint = co_await MountMan::Load<Blueprint>(place.bundle, place.asset, priority);
    if (blueprint) co_return wear(*blueprint, name);
    // A missing part is only logged, and the empty answer lets the caller go on or choose another.
    LogAs(Severity::WARNING, "a player has no " + place.asset);
    co_return {};
}

// It stays hidden until he is whole.
Ref<Object> PlayerModel::wear(const Blueprint& blueprint, std::string name, bool onBones) {
    const auto part = Spawn(blueprint, Owner());
    part->SetActive(false);
    part->SetName(std::move(name));
    SceneObjectEx::SetLayerRecurcively(part, Owner()->Layer);
    // Noted before anything else is done with it, so that clear() can destroy it.
    _parts.push_back(part);
    if (!onBones) return part;

    std::vector<Ref<Object>> others;
    for (const auto renderer : part->GetBelow<SkinnedRenderer>(Among::ALL)) {
        const auto root = renderer->RootBone();
        if (!root) continue;
        if (!_bones) _bones = Owner()->Find(root->Name());     // somebody may have given him bones before
        if (!_bones) {
            // The first root found moves out of its part to the player himself. So it outlives the
            // part when clear() destroys that, and the next build hangs on the same bones.
            root->SetParent(Owner(), Keep::LOCAL);
            _bones = root;
        }
        if (root == _bones) continue;
        renderer->SetRootBone(_bones);
        // Several renderers can share one root, which may be joined and destroyed only once.
        if (std::ranges::find(others, root) == others.end()) others.push_back(root);
    }
    for (const auto root : others) {
        // Roots go only after all renderers have been pointed to his bones, and after the bones he
        // lacked have been moved out of them.
        joinBones(root, _bones);
        DestroyNow(root);
    }
    return part;
}

void PlayerModel::clear() {
    _isFinished = false;
    // Some parts may be gone already. Bones and prefetched bundles are left alone here.
    for (const auto part : std::exchange(_parts, {})) if (part) DestroyNow(part);
    _dressed.clear();
    _painted.clear();
    _uniform = nullptr;
}

// ---- Once he stands ------------------------------------------------------------------------------------------------

void PlayerModel::SetLOD(int level) {
    // The level is remembered even while he is being built, and create applies it at the end.
    // Anything above 1 counts as 1.
    _lod = std::clamp(level, 0, 1);
    if (!_isFinished || !_body || !_farBody) return;
    _body->SetActive(_lod == 0);
    _farBody->SetActive(_lod == 1);
    for (auto& [renderer, near, far] : _painted) if (renderer) renderer->SetMaterials(_lod == 1 ? far : near);
}

void PlayerModel::setUniform(std::shared_ptr<Texture> uniform) {
    _uniform = std::move(uniform);
    // Without a texture, paint leaves the pictures as they are.
    for (const auto object : _dressed) if (object) paint(object, _uniform);
}

void PlayerModel::SetCaptainMark() {
    if (_uniform) setUniform(WithCaptainMark(_uniform));
}

void PlayerModel::TouchCache(const PlayerModelConfig& config) const {
    if (!_isFinished) return;
    // The results are dropped on purpose: asking is what moves them to the front of their caches.
    for (auto& place : config.GetRequiredAssets()) resident_man::ResidentResourceMan::GetResource(place.asset);
}

Running PlayerModel::ChangeUniformTextureAsync(PlayerModelConfig config, Priority priority) {
    // Has a handle of its own, so a newer change stops an older one but never the build.
    _changing.Stop();
    return _changing = MountMan::Runner()->Start(changeUniform(std::move(config), priority));
}

Routine PlayerModel::changeUniform(PlayerModelConfig config, Priority priority) {
    const auto uniform = co_await CreateUniformTexture(config, priority);
    co_await Until([this] { return !IsBusy(); });      // or he'd get back the one he was described with
    setUniform(uniform);
}

}    // namespace model3d
