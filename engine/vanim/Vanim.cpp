/*
 * Loads an animation, moves its clips on with time, tells handlers what happened and draws the
 * result. Advance steps whole frames; the clips only note in _told what happened, and tell passes
 * it on after the whole tree has moved, since handlers may send clips elsewhere, restart the
 * animation or load another. Orders for clips that aren't there wait in _orders until these
 * appear. Materials are shared by all that play the same path, so an exchanged texture shows in
 * each of them.
 */
#include "engine/vanim/Vanim.h"

#include "engine/asset/Resources.h"
#include "engine/asset/TextAsset.h"
#include "engine/object/Log.h"
#include "engine/render/Material.h"

namespace engine {

STORED(Vanim)

namespace {

// Handlers may send clips on for ever; what is left then happens in the next frame.
constexpr int MOST_ROUNDS = 20;

std::vector<Vanim*> all;    // templates, too

// The running ones are gathered as Refs first, because a handler may create or destroy a Vanim,
// which changes the list and would upset a loop over it.
[[maybe_unused]] const bool played = World::At(Stage::ANIMATION, [] {
    std::vector<Ref<Vanim>> playing;
    for (Vanim* vanim : all) if (vanim->IsRunning()) playing.push_back(vanim);
    for (const auto& vanim : playing) if (vanim) vanim->AdvanceByItself();
});

// Weak, so that a material lives only as long as somebody holds it; Load clears out the entries
// left behind.
std::map<std::string, std::weak_ptr<Material>, std::less<>>& sharedPictures() {
    static std::map<std::string, std::weak_ptr<Material>, std::less<>> shared;
    return shared;
}

std::string keyOf(std::string_view animation, std::string_view picture) {
    return std::string(animation) + "/" + std::string(picture);
}

std::string builtInData(const std::string& path) {
    const auto file = Resources::Load<TextAsset>(path);
    if (!file) throw std::invalid_argument("is not there");
    return file->Bytes;
}

// The last folder is the animation's own name and drops out: "effect/levelup/star" becomes
// "effect/star", and "levelup/star" becomes "star".
std::shared_ptr<Texture> builtInTexture(const std::string& path) {
    const auto name = path.rfind('/'), folder = path.rfind('/', name - 1);
    return Resources::Load<Texture>(folder == path.npos ? path.substr(name + 1)
                                                        : path.substr(0, folder) + path.substr(name));
}

}    // namespace

Vanim::Vanim() { all.push_back(this); }
Vanim::~Vanim() { std::erase(all, this); }

void Vanim::AdvanceByItself() {
    if (_autoUpdate && Pace > 0) Advance(World::Delta() * Pace);
}

bool Vanim::Load(const Source& source) {
    _path = source.path;
    // The clips refer to _timeline and what is in it, so they have to go before it is replaced.
    _root.reset();
    _pictures.clear();
    try {
        _timeline = Timeline::Parse(source.data ? source.data(source.path) : builtInData(source.path));
    } catch (const std::exception& error) {
        LogAs(Severity::WARNING, "animation " + source.path + ": " + error.what());
        return false;
    }
    for (const std::string& name : Pictures()) {
        auto& shared = sharedPictures()[keyOf(_path, name)];
        auto material = shared.lock();
        if (!material) shared = material = std::make_shared<Material>("Vanim");
        const auto texture = source.texture ? source.texture(keyOf(_path, name)) : builtInTexture(keyOf(_path, name));
        material->Layers[std::string(Material::MAIN)].texture = texture;
        // The size is kept from now on, so a texture exchanged later is drawn at the same size.
        _pictures[name] = {material, texture ? texture->Size() : Vec2()};
    }
    std::erase_if(sharedPictures(), [](auto& entry) { return entry.second.expired(); });
    _additionalColor = source.additionalColor;
    _autoUpdate = source.autoUpdate;
    Restart();
    return true;
}

void Vanim::Restart() {
    if (_timeline.clips.empty()) return;
    _root.reset(new VanimClip(_timeline, _timeline.clips[0], std::string(ROOT)));
    // Only noted here and told by the next Advance, so handlers added after Load still hear of it.
    _told = {{VanimClip::Happening::APPEARED, _root.get()}};
    _passed = 0;
}

void Vanim::FitForHeight(int height) { _scale = _timeline.size.y > 0 ? float(height) / _timeline.size.y : 1; }

void Vanim::Advance(double seconds) {
    if (!_root) return;
    const bool begins = !_told.empty();    // then its first picture stays for a whole frame
    tell();
    if (!begins) _passed += seconds * double(_timeline.rate);
    // A thirtieth of a second at 30 frames may come to a hair less than 1, hence the tolerance,
    // and the max for what then falls below 0. With 2.5 frames passed it steps twice, telling
    // after each, and keeps 0.5.
    for (; _passed >= 1 - 1e-6 && _root; _passed = std::max(0., _passed - 1)) {
        _root->move(true, _told);
        tell();
    }
}

void Vanim::tell() {
    // Each round tells what is noted, then lets clips that handlers have sent elsewhere arrive,
    // which may note more. It ends early when nothing new comes up.
    for (int round = 0; round < MOST_ROUNDS && _root; ++round) {
        // Emptied before the first handler runs, as Restart fills it anew. A Ref to a clip that is
        // gone by now is empty and skipped.
        for (const auto& happening : std::exchange(_told, {})) if (happening.clip) tell(happening);
        if (!_root) return;
        _root->move(false, _told);
        if (_told.empty()) return;
    }
}

void Vanim::tell(const VanimClip::Happening& happening) {
    const Ref<VanimClip> clip = happening.clip;
    const std::string path = clip->Path();
    const auto call = [&](auto& handlers, const std::string& name, auto... arguments) {
        if (const auto found = handlers.find(name); found != handlers.end()) found->second(arguments...);
    };
    switch (happening.kind) {
        case VanimClip::Happening::APPEARED:
            // From now on move reaches this clip. Orders come before the handlers, so those find
            // it at the frame it was sent to.
            clip->_new = false;
            std::erase_if(_orders, [&](const Order& order) {
                if (order.clip != path) return false;
                clip->goTo(order.number ? VanimClip::Frame(order.number) : VanimClip::Frame(order.label), order.play);
                return !order.always;
            });
            return call(_onLoaded, path, clip);
        case VanimClip::Happening::FRAME: return call(_onFrame, path, clip);
        case VanimClip::Happening::EVENT:
            return call(_onEvent, std::string(happening.event), Ref<Vanim>(this), std::string(happening.event));
    }
}

void Vanim::order(std::string_view path, VanimClip::Frame frame, bool play, bool always) {
    const auto clip = Find(path);
    // The newest order for a path replaces the one that waits, even one given with always.
    std::erase_if(_orders, [&](const Order& order) { return order.clip == path; });
    if (clip) clip->goTo(frame, play);
    if (!clip || always) _orders.push_back({std::string(path), frame.number, std::string(frame.label), play, always});
}

Ref<VanimClip> Vanim::Find(std::string_view path) const {
    Ref<VanimClip> clip = _root.get();
    if (!path.starts_with(ROOT)) return nullptr;
    path.remove_prefix(ROOT.size());
    // For "_root.mc_scene.card" it steps to mc_scene, then to card. Something like "_rootx" leaves
    // a rest without a dot and finds nothing.
    while (clip && path.starts_with('.')) {
        path.remove_prefix(1);
        clip = clip->Find(path.substr(0, path.find('.')));
        path.remove_prefix(std::min(path.size(), path.find('.')));
    }
    return path.empty() ? clip : nullptr;
}

namespace {

// Each name once, in the order of the file.
template <class List>
std::vector<std::string> namesIn(const Timeline& timeline, List Timeline::Clip::* list,
                                 std::string List::value_type::* name) {
    std::vector<std::string> names;
    for (const auto& clip : timeline.clips)
        for (const auto& item : clip.*list)
            if (!(item.*name).empty() && std::ranges::find(names, item.*name) == names.end()) names.push_back(item.*name);
    return names;
}

}    // namespace

std::vector<std::string> Vanim::Pictures() const {
    return namesIn(_timeline, &Timeline::Clip::parts, &Timeline::Part::picture);
}
std::vector<std::string> Vanim::Events() const { return namesIn(_timeline, &Timeline::Clip::events, &Timeline::Mark::name); }
std::vector<std::string> Vanim::Clips() const { return namesIn(_timeline, &Timeline::Clip::parts, &Timeline::Part::name); }
std::vector<std::string> Vanim::Labels() const { return namesIn(_timeline, &Timeline::Clip::labels, &Timeline::Mark::name); }

std::shared_ptr<Material> Vanim::FindPicture(std::string_view animation, std::string_view picture) {
    const auto found = sharedPictures().find(keyOf(animation, picture));
    return found == sharedPictures().end() ? nullptr : found->second.lock();
}

void Vanim::Draw(Painter& painter, const Matrix& place, Color color) {
    if (!_root) return;
    const auto draw = [&](const Timeline::Part& part, const VanimClip::Look& look) {
        static const Picture plain;
        const auto found = _pictures.find(part.picture);
        const Picture& picture = found == _pictures.end() ? plain : found->second;
        const auto texture = picture.material ? picture.material->Picture(Material::MAIN).texture : nullptr;
        // A picture without a texture is left out, else its part could come out as a plain
        // rectangle.
        if (!part.picture.empty() && !texture) return;

        // A size of 100 by 40 with the pivot in its middle spans -50 to 50 and -20 to 20.
        const Vec2 size = part.size == Vec2() ? picture.size : part.size, min = -(part.pivot * size), max = min + size;
        const std::uint32_t tint = Packed(look.color), added = _additionalColor ? Packed(look.added) : 0;
        const auto corner = [&](float x, float y, Vec2 uv) { return Vertex{look.place * Vec3(x, y), uv, tint, added}; };
        painter.DrawQuads(texture,
                          std::array{corner(min.x, min.y, {0, 0}), corner(min.x, max.y, {0, 1}),
                                     corner(max.x, max.y, {1, 1}), corner(max.x, min.y, {1, 0})},
                          look.shines ? Blend::ADD : Blend::NORMAL);
    };
    _root->draw({draw, IsSmooth ? float(std::min(_passed, 1.)) : 0,
                 place * Matrix::Of(Owner()->Place().Area().Center(), {}, {_scale, _scale, 1}), color});
}

}    // namespace engine
