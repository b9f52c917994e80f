#include "client/match/presentation/MatchModels.h"

#include "client/assets/Assets.h"
#include "client/common/widgets/Extensions.h"
#include "engine/asset/Bundles.h"
#include "engine/model/MeshRenderer.h"

namespace match {

namespace {

constexpr int SKINS = 4, HAIRS = 8, KITS = 2;
constexpr std::size_t SHORT = 0, LONG = 1, KEEPER = 2;

template <class T>
Answer<std::shared_ptr<T>> load(std::string bundle, std::string asset) {
    const auto pack = Bundles::Find(bundle);
    const auto found = pack ? pack->Load<T>(asset) : co_await Qm::Assets::Load<T>(bundle, asset);
    if (!found) Log("a match has no " + asset);
    co_return found;
}

Answer<std::shared_ptr<Blueprint>> loadModel(std::string bundle, std::string folder, std::string name) {
    return load<Blueprint>(std::move(bundle), "BundleData/3d/" + folder + "/Blueprints/" + name + ".blueprint");
}

// What a part is made of is seen by those who see its owner.
Ref<Object> add(const std::shared_ptr<Blueprint>& part, Ref<Object> owner) {
    if (!part) return {};
    const auto added = Spawn(*part, owner);
    SceneObjectEx::SetLayerRecurcively(added, owner->Layer);
    return added;
}

// Its meshes hang on the player's bones from now on, and its own ones go.
Ref<Object> wear(const std::shared_ptr<Blueprint>& part, Ref<Object> player, const std::shared_ptr<Texture>& texture = nullptr) {
    const auto worn = add(part, player);
    if (!worn) return {};
    for (const auto renderer : worn->GetBelow<SkinnedRenderer>(Among::ALL)) {
        const auto own = renderer->RootBone();
        renderer->SetRootBone(player->FindBelow(own->Name()));
        DestroyNow(own);
        if (texture) renderer->OwnMaterials()[0]->Layers[std::string(Material::MAIN)].texture = texture;
    }
    return worn;
}

}    // namespace

Answer<std::shared_ptr<MatchModels>> MatchModels::Load() {
    const auto models = std::make_shared<MatchModels>();
    const std::string common = "qm/3d/00000000/", body = "uniform/common/00000000/bodyset/model";
    for (const char* name : {"001a01p", "001b01p", "001b01g"}) models->_bodies.push_back(co_await loadModel(common + "3dum00000000_" + name, body, name));
    for (int i = 1; i <= HAIRS; i++) {
        const std::string name = "1_" + std::to_string(i) + "__00_";
        models->_hairs.push_back(co_await loadModel("qm/3d/3dha_" + name, "head/edit/hair/model/" + name, name));
    }
    models->_face = co_await loadModel("qm/3d/3dfa_mon1", "head/edit/face/model/mon1", "mon1");
    models->_boots = co_await loadModel(common + "3dsp00000000_k0001", "spike/00000000/model/k0001", "k0001");
    models->_ball = co_await loadModel("qm/3d/3dba_018", "ball/model/018", "018");

    for (int i = 1; i <= SKINS; i++) {
        const std::string skin = std::to_string(i);
        models->_faces.push_back(co_await load<Texture>("qm/3d/3dft", "BundleData/3d/head/edit/face/Textures/face_" + skin + "_1.png"));
        models->_skins.push_back(co_await load<Texture>(common + "3d3d00000000", "BundleData/3d/uniform/common/00000000/skin/image/skin" + skin + ".png"));
    }
    for (const char* kind : {"p", "g"})
        for (int side = 1; side <= KITS; side++) {
            const std::string team = "u000" + std::to_string(side), name = team + kind + std::to_string(side);
            const std::string bundle = "qm/3d/00000001/3dut00000001_" + team, folder = "BundleData/3d/uniform/texture/00000001/";
            const auto shirt = co_await load<Texture>(bundle, folder + "uni/image/" + name + ".png");
            models->_kits.push_back({shirt, co_await load<Texture>(bundle, folder + "font/image/" + name + "_back.png")});
        }
    for (const char* part : {"pitch", "stands", "boards", "goals"})
        models->_stadium.push_back(co_await load<Blueprint>("qm/3d/3dst_st029_n_00000000", "BundleData/3d/stadium/" + std::string(part) + "/st029_n.blueprint"));
    co_return models;
}

void MatchModels::AddStadium(Ref<Object> root) const {
    for (const auto& part : _stadium) add(part, root);
}

void MatchModels::AddBall(Ref<Object> ball) const {
    add(_ball, ball);
}

void MatchModels::AddPlayer(Ref<Object> player, int side, int no, bool isKeeper) const {
    constexpr Color DYES[]{Color::Bytes(43, 29, 19), Color::Bytes(91, 51, 24), Color::Bytes(216, 166, 76), Color::Bytes(163, 65, 29)}, BLACK = Color::Bytes(20, 16, 13);
    const auto chosen = std::size_t(no * 7 + side * 5), skin = chosen % SKINS;
    const Kit& kit = _kits[std::size_t((isKeeper ? KITS : 0) + side)];
    wear(_bodies[isKeeper ? KEEPER : chosen % 3 ? SHORT : LONG], player, kit.shirt && _skins[skin] ? Dress(kit, *_skins[skin], no + 1) : nullptr);
    wear(_face, player, _faces[skin]);
    wear(_boots, player);
    if (const auto hair = wear(_hairs[chosen % HAIRS], player))
        for (const auto renderer : hair->GetBelow<SkinnedRenderer>(Among::ALL))
            renderer->OwnMaterials()[0]->Colors[std::string(Material::COLOR)] = skin == SKINS - 1 ? BLACK : DYES[chosen / 3 % std::size(DYES)];
}

std::shared_ptr<Texture> MatchModels::Dress(const Kit& kit, Texture& skin, int number) {
    constexpr int WIDTH = 256, HEIGHT = 512, BARE = 128;
    auto uniform = std::make_shared<Texture>(WIDTH, HEIGHT);
    if (kit.shirt->Size() != Vec2(WIDTH, HEIGHT - BARE) || skin.Width() != WIDTH || skin.Height() < BARE) return uniform;
    std::ranges::copy(skin.Pixels().first(std::size_t(WIDTH) * BARE * 4), uniform->Pixels().begin());
    std::ranges::copy(kit.shirt->Pixels(), uniform->Pixels().begin() + std::ptrdiff_t(WIDTH) * BARE * 4);
    if (!kit.digits) return uniform;

    // The back stands on its head, so the last digit comes first.
    constexpr int TOP = 91, HIGH = 53, WIDE = 24;
    const std::string digits = std::to_string(number);
    const int band = kit.digits->Height() / 10, left = (WIDTH - WIDE * int(digits.size())) / 2;
    for (std::size_t i = 0; i < digits.size(); ++i)
        for (int y = 0; y < HIGH; ++y)
            for (int x = 0; x < WIDE; ++x) {
                const int digit = digits[digits.size() - 1 - i] - '0';
                const int fromX = (WIDE - 1 - x) * kit.digits->Width() / WIDE, fromY = kit.digits->Height() - 1 - (digit * band + (HIGH - 1 - y) * band / HIGH);
                const std::uint8_t* from = &kit.digits->Pixels()[std::size_t(fromY * kit.digits->Width() + fromX) * 4];
                std::uint8_t* to = &uniform->Pixels()[std::size_t((HEIGHT - 1 - TOP - y) * WIDTH + left + int(i) * WIDE + x) * 4];
                for (int part = 0; part < 3; ++part) to[part] = std::uint8_t((from[part] * from[3] + to[part] * (255 - from[3])) / 255);
            }
    return uniform;
}

}    // namespace match
