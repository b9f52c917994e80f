/*
 * Loads all models and textures of a match once, then builds people, ball and stadium from them.
 * Load fills lists whose order matters, because AddPlayer picks bodies, skins, hairs and kits by
 * position. What can't be loaded stays in its list as null, which keeps the positions right and is
 * passed over when parts are put on. LookOf turns a card into the numbers that AddPlayer takes,
 * and Dress paints the one picture that a body wears from skin, shirt and digits.
 */
#include "client/match/presentation/MatchModels.h"

#include "client/assets/Assets.h"
#include "client/common/widgets/Extensions.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Match.h"
#include "engine/asset/Bundles.h"
#include "engine/model/MeshRenderer.h"
#include "engine/text/Format.h"
#include "engine/text/Number.h"

namespace match {

using Qm::MasterData;

namespace {

constexpr int SKINS = 4, HAIRS = 8, BOOTS = 6;
// Positions in _bodies, in the order in which Load appends them.
constexpr std::size_t SHORT = 0, LONG = 1, KEEPER = 2;

// A bundle that Bundles already has is read directly; otherwise the asset is awaited. A failure is
// logged and gives null, not an error.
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
        // The bone's name is needed for the search, so the part's own bone goes only afterwards.
        // It goes at once, so that the search for the next part worn can't come upon it.
        renderer->SetRootBone(player->FindBelow(own->Name()));
        DestroyNow(own);
        if (texture) renderer->OwnMaterials()[0]->Layers[std::string(Material::MAIN)].texture = texture;
    }
    return worn;
}

}    // namespace

// Everything is awaited one after the other, and each result is appended even if it is null.
Answer<std::shared_ptr<MatchModels>> MatchModels::Load(std::array<std::uint32_t, 2> clubs) {
    const auto models = std::make_shared<MatchModels>();
    const std::string common = "qm/3d/00000000/", body = "uniform/common/00000000/bodyset/model";
    for (const char* name : {"001a01p", "001b01p", "001b01g"}) models->_bodies.push_back(co_await loadModel(common + "3dum00000000_" + name, body, name));
    for (int i = 1; i <= HAIRS; i++) {
        const std::string name = "1_" + std::to_string(i) + "__00_";
        models->_hairs.push_back(co_await loadModel("qm/3d/3dha_" + name, "head/edit/hair/model/" + name, name));
    }
    models->_face = co_await loadModel("qm/3d/3dfa_mon1", "head/edit/face/model/mon1", "mon1");
    for (int i = 1; i <= BOOTS; i++) {
        // 3 gives "k0003", the form in which Person::boots names them too.
        const std::string name = Format("k{0:d4}", i);
        models->_boots[name] = co_await loadModel(common + "3dsp00000000_" + name, "spike/00000000/model/" + name, name);
    }
    models->_ball = co_await loadModel("qm/3d/3dba_018", "ball/model/018", "018");

    for (int i = 1; i <= SKINS; i++) {
        const std::string skin = std::to_string(i);
        models->_faces.push_back(co_await load<Texture>("qm/3d/3dft", "BundleData/3d/head/edit/face/Textures/face_" + skin + "_1.png"));
        models->_skins.push_back(co_await load<Texture>(common + "3d3d00000000", "BundleData/3d/uniform/common/00000000/skin/image/skin" + skin + ".png"));
    }
    // The kits end up as home, away, home keeper, away keeper.
    for (const char* kind : {"p", "g"})
        for (std::size_t side = 0; side < clubs.size(); side++) {
            // Club 12 playing away gives "u0012p2" for its players and "u0012g2" for its keeper. A
            // club that the master data doesn't know gets the team numbered like its side, here
            // "u0002".
            const std::string team = Format("u{0:d4}", MasterData::LeagueTeam.Exists(clubs[side]) ? clubs[side] : side + 1), name = team + kind + std::to_string(side + 1);
            const std::string bundle = "qm/3d/00000001/3dut00000001_" + team, folder = "BundleData/3d/uniform/texture/00000001/";
            const auto shirt = co_await load<Texture>(bundle, folder + "uni/image/" + name + ".png");
            models->_kits.push_back({shirt, co_await load<Texture>(bundle, folder + "font/image/" + name + "_back.png")});
        }
    for (const char* part : {"pitch", "stands", "sky", "boards", "goals"})
        models->_stadium.push_back(co_await load<Blueprint>("qm/3d/3dst_st029_n_00000000", "BundleData/3d/stadium/" + std::string(part) + "/st029_n.blueprint"));
    co_return models;
}

void MatchModels::AddStadium(Ref<Object> root) const {
    for (const auto& part : _stadium) add(part, root);
}

void MatchModels::AddBall(Ref<Object> ball) const {
    add(_ball, ball);
}

MatchModels::Person MatchModels::LookOf(std::uint32_t cardId, int number) {
    // An unknown card gives the default looks of Person with this number.
    if (!MasterData::CardAppearance.Exists(cardId)) return {.number = number};
    constexpr float BRIGHTEST = 63;
    constexpr int LONG_SLEEVES = 2;
    const auto look = MasterData::CardAppearance[cardId];
    // Card colours go up to 63, so 63 becomes 1 and 0 stays 0.
    const auto part = [](int value) { return float(value) / BRIGHTEST; };
    // The clamps keep skin and hair within the lists that Load fills. A hair shape that isn't a
    // number counts as 1.
    return {.number = number, .skin = std::clamp(look.Skin(), 1, SKINS), .hair = std::clamp(ReadNumber<int>(look.HairShape()).value_or(1), 1, HAIRS),
            .dye = {part(look.HairR()), part(look.HairG()), part(look.HairB())}, .hasLongSleeves = look.Sleeve() == LONG_SLEEVES, .boots = std::string(look.SpikeId())};
}

// Skin and hair have to lie within 1 to SKINS and 1 to HAIRS, and side has to be 0 or 1, for
// nothing is checked here. LookOf keeps to this.
void MatchModels::AddPlayer(Ref<Object> player, int side, const Person& person, bool isKeeper) const {
    const auto skin = std::size_t(person.skin - 1);
    // An away keeper has 2 + 1 = 3, the last of the four.
    const Kit& kit = _kits[std::size_t((isKeeper ? 2 : 0) + side)];
    // Without a shirt or a skin no picture is made, and the body keeps its own texture.
    wear(_bodies[isKeeper ? KEEPER : person.hasLongSleeves ? LONG : SHORT], player, kit.shirt && _skins[skin] ? Dress(kit, *_skins[skin], person.number) : nullptr);
    wear(_face, player, _faces[skin]);
    // Boots that Load doesn't know are left out.
    if (const auto boots = _boots.find(person.boots); boots != _boots.end()) wear(boots->second, player);
    if (const auto hair = wear(_hairs[std::size_t(person.hair - 1)], player))
        for (const auto renderer : hair->GetBelow<SkinnedRenderer>(Among::ALL)) renderer->OwnMaterials()[0]->Colors[std::string(Material::COLOR)] = person.dye;
}

// Each call makes a new picture, so players of one side can have different numbers while kit and
// skin stay as they are.
std::shared_ptr<Texture> MatchModels::Dress(const Kit& kit, Texture& skin, int number) {
    constexpr int WIDTH = 256, HEIGHT = 512, BARE = 128;
    auto uniform = std::make_shared<Texture>(WIDTH, HEIGHT);
    // The shirt has to be 256 by 384 and the skin 256 wide and at least 128 high. With other sizes
    // the copies below would not fit, so the new picture is returned without them.
    if (kit.shirt->Size() != Vec2(WIDTH, HEIGHT - BARE) || skin.Width() != WIDTH || skin.Height() < BARE) return uniform;
    // The first 128 rows are skin, 4 bytes a pixel; the shirt fills the 384 rows after them.
    std::ranges::copy(skin.Pixels().first(std::size_t(WIDTH) * BARE * 4), uniform->Pixels().begin());
    std::ranges::copy(kit.shirt->Pixels(), uniform->Pixels().begin() + std::ptrdiff_t(WIDTH) * BARE * 4);
    if (!kit.digits) return uniform;

    // The back stands on its head, so the last digit comes first.
    constexpr int TOP = 91, HIGH = 53, WIDE = 24;
    const std::string digits = std::to_string(number);
    // Each digit has a tenth of the sheet's height. For 10 the two digits are 48 wide, so they
    // start at (256 - 48) / 2 = 104.
    const int band = kit.digits->Height() / 10, left = (WIDTH - WIDE * int(digits.size())) / 2;
    // So many pixels of the sheet are averaged into one of the shirt. A sheet of 48 by 1060 has
    // bands of 106, which gives 2 by 2. The lower limit of 1 is for sheets smaller than the
    // target.
    const int across = std::max(1, kit.digits->Width() / WIDE), down = std::max(1, band / HIGH);
    for (std::size_t i = 0; i < digits.size(); ++i)
        for (int y = 0; y < HIGH; ++y)
            for (int x = 0; x < WIDE; ++x) {
                // For 10 the first turn paints the 0 at 104 and the second the 1 at 128.
                const int digit = digits[digits.size() - 1 - i] - '0';
                // Reads x from the far side and, as y grows, runs through the sheet's rows against
                // those of the target: together half a turn. With the sheet of 48 by 1060, digit 1
                // at x = 0 and y = 0 comes from column 46 and row 1059 - (106 + 104) = 849.
                const int fromX = (WIDE - 1 - x) * kit.digits->Width() / WIDE, fromY = kit.digits->Height() - 1 - (digit * band + (HIGH - 1 - y) * band / HIGH);
                std::uint8_t* to = &uniform->Pixels()[std::size_t((HEIGHT - 1 - TOP - y) * WIDTH + left + int(i) * WIDE + x) * 4];
                std::array<int, 4> sum{};
                for (int pixel = 0; pixel < across * down; ++pixel) {
                    const std::uint8_t* from = &kit.digits->Pixels()[std::size_t((fromY - pixel / across) * kit.digits->Width() + fromX + pixel % across) * 4];
                    // Colours are weighted by their alpha, so that clear pixels add nothing to the
                    // average.
                    for (std::size_t part = 0; part < 3; ++part) sum[part] += from[part] * from[3];
                    sum[3] += from[3];
                }
                // The greatest alpha that the sum can reach, 4 * 255 = 1020 for 2 by 2 pixels. If
                // half of that is covered by white, a black shirt becomes 255 * 510 / 1020 = 127.
                // The picture's own alpha isn't changed.
                const int all = across * down * 255;
                for (std::size_t part = 0; part < 3; ++part) to[part] = std::uint8_t((sum[part] + to[part] * (all - sum[3])) / all);
            }
    return uniform;
}

}    // namespace match
