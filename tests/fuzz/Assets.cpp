// Files out of downloaded bundles, and bundles themselves.
#include "client/master/MasterDataDic.h"
#include "client/model3d/animation/Anim3D.h"
#include "client/model3d/animation/Skeleton.h"
#include "engine/anim/Animator.h"
#include "engine/asset/AssetKind.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/BundleManifest.h"
#include "engine/asset/Hash128.h"
#include "engine/asset/Pack.h"
#include "engine/asset/Store.h"
#include "engine/asset/TextAsset.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioMixer.h"
#include "engine/model/Mesh.h"
#include "engine/render/Texture.h"
#include "engine/text/Font.h"
#include "engine/vanim/Vanim.h"
#include "tests/fuzz/WaysIn.h"

#include <cstring>

namespace {

// No file ending belongs to motions, so the fuzzer finds no samples in the packs and starts from
// this one.
constexpr char MOTION[] = R"({"m_startFrame": 10, "m_endFrame": 12, "m_curveTableOffsets": [3, 1, 2, 0, 20, 9, 0, 0, 0],
                              "m_curveTable": [0, 0, 0, 0, 32767, 0, 0, 32767, 0, 100, 200, 400], "m_infoData": [1, 11, 12, 0, 0, 0],
                              "m_hitIndex": 0, "m_cancelIndex": 4, "m_blendStartIndex": 5})";
// The second bone leaves out fields that the first one has, so defaults are tried from the start.
constexpr char SKELETON[] = R"({"Hrc": [{"Name": "root", "ParentIndex": -1, "PairIndex": 0, "PreRot": "0 90 0", "Pos": "0 1 0"},
                                        {"Name": "hips", "ParentIndex": 0, "Pos": "0 0.9 0"}]})";

// The cast isn't checked: it relies on the kind found under the name of T making a T. Data that is
// refused may throw, as TryWayIn() catches it, so the functions below don't have to.
template <class T>
std::shared_ptr<T> read(const std::string& file) {
    // The last member answers with nothing whatever it is asked for, so a file has to get by on
    // its own bytes.
    return std::static_pointer_cast<T>(FindAssetKind(NameOf<T>())->read({"tried", file, [](auto) { return std::nullopt; }}));
}

void useFont(const std::string& file, World&) {
    const auto font = read<Font>(file);
    // The text mixes plain and accented letters, Japanese, a space and digits, to reach different
    // tables of the font.
    for (auto& glyph : font->Shape("Aé試合 12")) font->Draw({.id = glyph.id, .pixels = 30});
}

void useLayout(const std::string& file, World& world) {
    // Reading alone would leave the components idle, so the tree is made, activated and given a
    // frame.
    Spawn(*read<Blueprint>(file))->SetActive(true);
    world.Frame(0.1);
}

void useManifest(const std::string& file, World&) {
    const auto manifest = read<BundleManifest>(file);
    // The names come from the file itself, so these are lookups that it claims to have answers
    // for.
    for (auto& name : manifest->NamesWithVariant()) manifest->Hash(name), manifest->Needs(name);
}

void useMixer(const std::string& file, World&) {
    const auto mixer = read<AudioMixer>(file);
    mixer->GoTo("Normal", 1);
    for (auto& group : mixer->FindGroups("BGM")) group->Gain();
}

void useMotion(const std::string& file, World&) {
    const auto clip = read<anim3d::Anim3D>(file);
    // This skeleton doesn't come from the file, so nothing ensures that the motion fits it.
    anim3d::Skeleton pose(anim3d::Hierarchy(30));
    // The times include one before the start and one far behind the end, which must not lead out
    // of the curves.
    for (const float seconds : {-1.f, 0.f, 0.2f, 1.f, 1000.f}) clip->Core->Play(seconds, pose);
}

// An exception would be swallowed by TryWayIn(), so a bad number ends the process instead. One sum
// is enough for the check, because nan or infinity in any of the three makes it not finite.
void useSkeleton(const std::string& file, World&) {
    const auto skeleton = read<anim3d::Anim3DHrc>(file);
    for (const auto& [x, y, z] : skeleton->BindPose->Pos)
        if (!std::isfinite(x + y + z)) std::abort();
}

// Its digest is put right, or nothing behind it would ever be read.
void usePack(const std::string& file, World&) {
    constexpr std::size_t DIGEST = 8, HEADER = 28;
    // Shorter data has no room for the digest, and substr() would throw.
    if (file.size() < HEADER) return;
    std::string bytes = file;
    // The digest covers what follows the header, so the header itself can be changed without
    // touching it.
    const Hash128 hash = Hash128::Of(std::string_view(file).substr(HEADER));
    std::memcpy(&bytes[DIGEST], &hash, sizeof hash);
    const auto pack = Pack::Read(std::move(bytes));
    for (auto& name : pack->AssetNames()) pack->Load<TextAsset>(name);
}

void useStates(const std::string& file, World& world) {
    const auto animator = NewObject("Card")->Add<Animator>();
    NewObject("Plate", animator->Owner());
    animator->SetStates(read<AnimatorStates>(file));
    animator->SetTrigger("Enter");
    // Half a second in steps lets the trigger take effect and the states move on.
    for (int i = 0; i < 5; ++i) world.Frame(0.1);
}

void useTable(const std::string& file, World&) {
    const auto table = read<Qm::MasterDataDic>(file);
    // The string is made only to read every byte of the cell, so that one reaching out of the file
    // is noticed.
    for (auto id : table->GetKeys()) std::string(table->Cell(table->Find(id), table->ColumnOf("id")));
}

void useVanim(const std::string& file, World&) {
    const auto vanim = NewObject("Vanim")->Add<Vanim>();
    // A refusal is told by the result here and not by an exception. White stands in for each
    // picture, so none is missing.
    if (!vanim->Load({.path = "tried", .data = [&](auto&) { return file; }, .texture = [](auto&) { return Texture::White(); }})) return;
    Painter painter({720, 1280});
    // The labels are those of the file; without one, loading is all that is tried.
    for (auto& label : vanim->Labels()) {
        vanim->GoToAndPlay(Vanim::ROOT, label);
        vanim->Advance(0.1);
        vanim->Draw(painter, Matrix(), {});
    }
}

// The value itself isn't used: setting it adds the ways as the program starts. Each has its
// function, the endings of files that serve as samples and, where given, a function that makes
// one. The names are also those of the fuzzer's folders and of the data in KeptTest.cpp, so they
// have to be changed together.
const bool ADDED = AddWaysIn({
    {"clip", {[](auto& file, auto&) { read<AudioClip>(file)->Read(0, 1000, 0); }, {"flac", "ogg", "wav"}}},
    {"font", {useFont, {"otf"}}},
    {"layout", {useLayout, {"layout", "scene"}}},
    {"manifest", {useManifest, {"json"}}},
    {"mesh", {[](auto& file, auto&) { read<Mesh>(file); }, {"mesh"}}},
    {"mixer", {useMixer, {"tsv"}}},
    {"motion", {useMotion, {}, [] { return MOTION; }}},
    {"pack", {usePack, {}, [] { return Pack::Write({{"a/text.txt", "text"}, {"b.json", "{}"}}); }}},
    {"picture", {[](auto& file, auto&) { read<Texture>(file)->Pixels(); }, {"png"}}},
    {"skeleton", {useSkeleton, {}, [] { return SKELETON; }}},
    {"states", {useStates, {"states"}}},
    {"store", {[](auto& file, auto&) { read<Store>(file); }, {"store"}}},
    {"table", {useTable, {"master"}}},
    {"vanim", {useVanim, {"vanim"}}},
});

}    // namespace
