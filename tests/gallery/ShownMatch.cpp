/*
 * Puts a moment of an attack on the field and builds it completely before the constructor returns.
 * The packs are added first, because addModels() loads from them. It starts the building of
 * stadium, ball and people side by side, runs frames until all are done, and only then adds the
 * goal nets and the shadows. Stadium, ball and people get one common layer, the only one that the
 * match's camera is set to draw. See() can move that camera afterwards.
 */
#include "tests/gallery/ShownMatch.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/presentation/MatchRenderShadowComponent.h"
#include "client/model3d/animation/Anim3DComponent.h"
#include "client/model3d/player/PlayerModel.h"
#include "client/model3d/stage/BallModel.h"
#include "client/model3d/stage/GoalNetComponent.h"
#include "client/model3d/stage/StadiumModel.h"
#include "engine/asset/Bundles.h"
#include "engine/asset/Resources.h"
#include "engine/model/Layers.h"
#include "engine/render/Camera.h"

using namespace match;

namespace {

// Where they stand in an attack from left to right: x, z, heading, and what they do. Home first, keepers at the end.
struct Standing { float x, z, heading; const char* motion; };
// The index is side * 11 + number, as addModels() takes it apart: entries 10 and 21 are number 10
// of either side, whom lookOf() makes keepers.
constexpr Standing PEOPLE[]{
    {32.9F, -2.25F, 72, "shoot"}, {39, 6, 100, "run"}, {36, -14, 80, "run"}, {29, 13, 85, "run"}, {24.5F, 3.5F, 95, "jog"}, {22, -7.5F, 88, "run"},
    {8, -3, 90, "jog"}, {6, 5, 90, "rest"}, {12, -16, 90, "run"}, {13, 15, 90, "jog"}, {-40, 0, 90, "rest"},
    {35.6F, 0.8F, 235, "run"}, {38.5F, -4.5F, 285, "run"}, {40.5F, 9.2F, 262, "run"}, {38, -12, 275, "jog"}, {30.5F, 3.2F, 215, "run"}, {29, -8.5F, 60, "run"},
    {25, 8.5F, 80, "jog"}, {32, 16, 200, "run"}, {5, 0, 270, "rest"}, {10, -9, 270, "run"}, {49.8F, -0.6F, 270, "keeper"}};

model3d::PlayerModelConfig lookOf(PlayerID id) {
    constexpr Color DYES[]{Color::Bytes(43, 29, 19), Color::Bytes(163, 65, 29), Color::Bytes(91, 51, 24), Color::Bytes(43, 29, 19)};
    // One number drives the variety, so a player gets the same look each time: home 0 gives 1,
    // away 0 gives 2. Skin and dye both follow which % 4 and so change together.
    const int which = id.No * 3 + int(id.Side) + 1, side = int(id.Side) + 1;
    model3d::PlayerModelConfig config{.SkinID = which % 4 + 1, .IsKeeper = id.No == 10};
    // The shift gives each shirt number from 1 to 11 once in a team: index 0 wears 10, index 1
    // wears 11 and index 2 wears 1.
    config.Uniform = {.PackageID = "00000001", .UniformID = "u000" + std::to_string(side), .UniformType = side, .UniformNumber = (id.No + 9) % 11 + 1, .BackNumberPosY = 0.5F, .BackNumberScale = 1.1F};
    config.Bodyset.SleeveType = which % 5 == 0 ? 2 : 1;
    config.Spike.SpikeID = "k000" + std::to_string(which % 6 + 1);
    config.Head.EditHead = model3d::EditHeadConfig{.Montage = "1", .Length = "1", .Shape = std::to_string(which * 3 % 8 + 1), .BangsShape = "", .ForeheadWidth = "", .HairColor = DYES[which % 4]};
    return config;
}

}    // namespace

ShownMatch::ShownMatch(const Window::Options& options) : window(options) {
    for (auto& file : std::filesystem::recursive_directory_iterator(Resources::Folder() / "bundles/Android/qm/3d"))
        if (file.is_regular_file()) Bundles::Add(packs.emplace_back(Pack::Open(file.path())));
    addModels();
    for (const char* panel : {"Score", "Radar"}) match.Show(panel);
    See({21.9F, 7.4F, -2.23F}, {34.6F, 0, -1.02F}, 56);    // behind the attack, looking down on the ball
}

void ShownMatch::See(Vec3 from, Vec3 to, float angle) const {
    const auto camera = MatchCommon::Common().Camera;
    camera->FieldOfView = angle;
    camera->Place().SetPosition(from);
    camera->Place().LookAt(to);
}

void ShownMatch::addModels() {
    const auto bundle = Bundles::Find("qm/3d/3dan");
    const auto bones = bundle->Load<anim3d::Anim3DHrc>("person");
    const auto& common = MatchCommon::Common();
    const int layer = common.RootTransform->Layer = FindLayer("Ex1");
    common.Camera->Layers = LayerBit(layer);
    const auto stadium = NewObject("stadium", common.RootTransform);
    stadium->Layer = layer;
    std::vector<Running> building{stadium->Add<model3d::StadiumModel>()->CreateAsync({.PeriodOfTime = CSDEF::MATCH3D::PERIOD_OF_TIME::NIGHT})};

    const auto ball = common.Stats->FindNamedObject("ball");
    ball->Layer = layer;
    ball->Place().SetPosition({33.4F, 0.11F, -1.9F});
    building.push_back(ball->Add<model3d::BallModel>()->CreateAsync(18));
    const auto addPerson = [&](const std::string& name, model3d::PlayerModelConfig look, const Standing& at) {
        // Uses the object that the match already has under this name and makes a new one only
        // where there is none.
        const auto found = common.Stats->FindNamedObject(name), person = found ? found : NewObject(name, common.RootTransform);
        person->Layer = layer;
        person->Place().SetPosition({at.x, 0, at.z});
        person->Place().SetRotation(Quaternion::Euler({0, at.heading, 0}));
        anim3d::AddBones(bones->Hrc, person);
        building.push_back(person->Add<model3d::PlayerModel>()->CreateAsync(std::move(look)));
        const auto motion = person->Add<anim3d::Anim3DComponent>();
        motion->Hrc = bones;
        motion->Anim = bundle->Load<anim3d::Anim3D>(at.motion);
        motion->Loop = true;
    };
    for (int i = 0; i < int(std::size(PEOPLE)); ++i) {
        const PlayerID id(defines::Side(i / 11), i % 11);
        addPerson(Util::PlayerName(id), lookOf(id), PEOPLE[i]);
    }
    addPerson(Util::RefereeName(0), {.IsReferee = true}, {20, -2, 90, "jog"});
    // Each entry is true until its routine has ended. Frames of 0 seconds let the routines go on
    // while no time passes for the motions. There is no limit here, so a routine that never ends
    // would hold the constructor.
    while (std::ranges::any_of(building, [](auto& each) { return bool(each); })) {
        const auto begun = std::chrono::steady_clock::now();
        world.Frame(0);
        // The type is named because the clock's own duration differs from that of longestFrame,
        // and std::max needs one type for both.
        longestFrame = std::max<std::chrono::duration<double>>(longestFrame, std::chrono::steady_clock::now() - begun);
    }
    stadium->Add<model3d::GoalNetComponent>();

    const auto shadows = NewObject("Shadows", common.RootTransform)->Add<render::MatchRenderShadowComponent>();
    shadows->PlayerShadowMaterial = shadows->BallShadowMaterial = Resources::Load<Material>("Match/shadow");
}
