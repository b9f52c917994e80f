/*
 * Loads vector animations together with their settings and pictures, from a bundle or from the
 * game. LoadSource gathers the parts into a source, and LoadInto hands that to an existing Vanim.
 * CreateVanim and Create make the object first, fit it to a height on success and destroy it on
 * failure; one answers through a callback, the other to whoever awaits it. Set up as a component,
 * it loads into its given Vanim at the start.
 */
#include "client/assets/VanimLoader.h"

#include "client/assets/Assets.h"
#include "client/assets/VanimEventListner.h"
#include "client/assets/VanimSettings.h"
#include "client/framework/scene/ResidentManager.h"
#include "client/framework/task/TaskSet.h"
#include "engine/asset/TextAsset.h"
#include "engine/object/Log.h"
#include "engine/render/Material.h"

STORED(VanimLoader, _bundle, _vanim_name, _info_name, _height, _vanim_obj)

namespace {

// Without a slash rfind gives npos, and adding 1 wraps it to 0, so the whole path is kept.
std::string afterSlash(std::string_view path) { return std::string(path.substr(path.rfind('/') + 1)); }

// A picture that could not be loaded still gets an entry, with no texture in it.
Routine loadPicture(std::shared_ptr<VanimLoader::Textures> all, std::string name, std::string bundle, std::string asset) {
    const auto texture = co_await Qm::Assets::Load<Texture>(std::move(bundle), std::move(asset));
    (*all)[name] = texture;
}

// Large animations have a hundred: one after another they would take seconds.
Answer<VanimLoader::Textures> loadPictures(std::string bundle, std::string folder, std::vector<std::string> pictures) {
    const auto all = std::make_shared<VanimLoader::Textures>();
    Qm::TaskSet loading(Qm::ResidentManager::Instance());
    for (const auto& picture : pictures) {
        // With a bundle, "x/y/p1" means asset "p1" in bundle "x/y", and plain "p1" lies in the
        // animation's own bundle. Without one, "p1" is looked for in the animation's folder, and a
        // name with a slash is already the full path. The last part is the key in the map, so it
        // must differ between the pictures of an animation.
        const auto slash = picture.rfind('/');
        const std::string name = afterSlash(picture);
        std::string from = bundle, asset = name;
        if (bundle.empty()) asset = slash == picture.npos ? folder + picture : picture;
        else if (slash != picture.npos) from = picture.substr(0, slash);
        loading.StartTask(loadPicture(all, name, from, asset));
    }
    // The tasks write into the shared map, so it is copied only when they are through.
    co_await loading.Wait();
    co_return *all;
}

Ref<Object> placeWithin(Ref<Object> parent, int id) {
    const auto object = NewObject("VanimObjectFromLoader_" + std::to_string(id), parent);
    object->Place().Fill();
    return object;
}

// A negative float can't be converted to unsigned, so it becomes 0 first.
std::uint32_t heightOf(Ref<Object> parent) { return std::uint32_t(std::max(0.f, parent->Place().Size().y)); }

Routine create(Ref<Vanim> vanim, std::string bundle, std::string animation, std::string settings, int id,
               VanimLoader::PreLoad preLoad, VanimLoader::OnLoad onLoad, std::uint32_t height) {
    const bool isLoaded = co_await VanimLoader::LoadInto(vanim, bundle, animation, settings, id, preLoad);
    if (isLoaded) vanim->FitForHeight(int(height));
    else if (vanim) Destroy(vanim->Owner());               // its empty place would cover what can be touched
    // Called after a failure too, then with an empty reference, so the caller hears of each load.
    onLoad(id, isLoaded ? vanim : Ref<Vanim>());
}

}    // namespace

void VanimLoader::CreateVanim(Ref<Object> parent, std::string bundle, std::string animation, std::string settings, int id,
                              PreLoad preLoad, OnLoad onLoad, std::uint32_t height) {
    const auto object = placeWithin(parent, id);
    // Height 0 stands for the parent's own. It is read now, because the parent may be gone when
    // the load ends.
    if (!height) height = heightOf(parent);
    // The resident manager runs this, so the load doesn't depend on the parent: if that goes
    // meanwhile, onLoad still gets its answer.
    Qm::ResidentManager::Instance()->Start(
        create(object->Add<Vanim>(), std::move(bundle), std::move(animation), std::move(settings), id, preLoad, onLoad, height));
}

Answer<Ref<Vanim>> VanimLoader::Create(Ref<Object> parent, std::string bundle, std::string animation, std::string settings) {
    const auto vanim = placeWithin(parent, 0)->Add<Vanim>();
    if (!co_await LoadInto(vanim, std::move(bundle), std::move(animation), std::move(settings))) {
        if (vanim) Destroy(vanim->Owner());
        co_return {};
    }
    // Both are checked again, since either may have been destroyed during the load.
    if (vanim && parent) vanim->FitForHeight(int(heightOf(parent)));
    co_return vanim;
}

Answer<Vanim::Source> VanimLoader::LoadSource(std::string bundle, std::string animation, std::string settings, int id,
                                              PreLoad preLoad) {
    const auto file = co_await Qm::Assets::Load<TextAsset>(bundle, animation);
    if (!file) {
        LogAs(Severity::ERROR, "Vanimファイルの読み込みに失敗 Bundle: " + bundle + ", Vanim: " + animation);
        co_return {};
    }
    // Missing settings don't fail the load: default ones take their place. Only the animation file
    // itself is required.
    const auto text = co_await Qm::Assets::Load<TextAsset>(bundle, settings);
    const auto info = text ? VanimSettings::Read(text->Bytes) : VanimSettings();
    auto pictures = co_await loadPictures(bundle, animation.substr(0, animation.rfind('/') + 1), info.Pictures);
    preLoad(id, pictures);
    // The lambdas hold the file and the pictures, so these live as long as the source does.
    co_return {.path = animation,
               .data = [file](auto&) { return file->Bytes; },
               .texture = [pictures](const std::string& path) {
                   // Cut down to the last part, just as loadPictures stored it.
                   const auto found = pictures.find(afterSlash(path));
                   return found == pictures.end() ? nullptr : found->second;
               },
               .additionalColor = info.AdditionalColor};
}

Answer<bool> VanimLoader::LoadInto(Ref<Vanim> vanim, std::string bundle, std::string animation, std::string settings, int id,
                                   PreLoad preLoad) {
    const auto source = co_await LoadSource(bundle, animation, settings, id, preLoad);
    // An empty path is how LoadSource tells of a failure.
    if (source.path.empty()) co_return false;
    // Asked only after the waits, as the object may have been destroyed while the files were
    // loading.
    if (!vanim) {
        LogAs(Severity::WARNING, "VanimObj が null: " + animation);
        co_return false;
    }
    co_return vanim->Load(source);
}

void VanimLoader::ReplaceTexture(std::string_view animation, std::string_view picture, std::shared_ptr<Texture> texture) {
    if (const auto material = Vanim::FindPicture(animation, picture))
        material->Layers[std::string(Material::MAIN)].texture = std::move(texture);
}

void VanimLoader::OnStart() {
    // The bundle may be empty, which means the game's own files; everything else has to be set, or
    // nothing is loaded.
    if (_height && !_vanim_name.empty() && !_info_name.empty() && _vanim_obj) Start(load());
}

Routine VanimLoader::load() {
    if (!co_await LoadInto(_vanim_obj, _bundle, _vanim_name, _info_name)) co_return;
    _vanim_obj->FitForHeight(int(_height));
    // Comes after the load, because Setup subscribes to the events that the animation lists at
    // that moment, and before Loaded, so that its receivers find the listener ready.
    if (const auto listener = _vanim_obj->Owner()->Get<VanimEventListner>()) listener->Setup(0, _vanim_obj);
    Loaded();
}
