/*
 * Builds the 3D scene of one match and takes it down again. OnCreated makes the hidden root and
 * the match camera, LoadTables fills MatchCommon with the databases, and SetUp builds pictures,
 * sounds, models, display and AI from them, so they have to run in that order. What is made is
 * shared through MatchCommon::Common(), and one _queue goes to the playback manager, the parser
 * and the AI. show switches between the match and the cameras and lights found at the start, and
 * OnDestroyed switches back before the shared data goes.
 */
#include "client/match/presentation/MatchResourceMan.h"

#include "client/assets/Assets.h"
#include "client/framework/ui/OneFinger.h"
#include "client/match/MatchResume.h"
#include "client/match/engine/AI.h"
#include "client/match/engine/parser/AIParser.h"
#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchOption.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/actors/BehaviorSelector.h"
#include "client/match/playback/actors/PlayerAnimationDB.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/presentation/CutScene.h"
#include "client/match/presentation/MatchCameraMan.h"
#include "client/match/presentation/MatchPictures.h"
#include "client/match/presentation/MatchRenderDirectionCullingComponent.h"
#include "client/match/presentation/MatchSoundMan.h"
#include "client/match/presentation/effects/MatchEffectLocusComponent.h"
#include "client/model3d/player/PlayerModel.h"
#include "client/model3d/stage/BallModel.h"
#include "client/model3d/stage/GoalNetComponent.h"
#include "engine/model/Layers.h"
#include "engine/model/Light.h"
#include "engine/render/Camera.h"
#include "engine/routine/Background.h"

namespace match {

STORED(MatchResourceMan)

namespace {

Ref<MatchResourceMan> instance;

// Players numbered 0 to 10 are waited for in createModels and load at the higher priority; from 11
// on they are only started.
constexpr int REGULARS = 11;
constexpr char TABLES[] = "qm/ma/mama", MOTIONS[] = "qm/3d/3dan";

}    // namespace

Ref<MatchResourceMan> MatchResourceMan::Instance() { return instance; }

MatchResourceMan::MatchResourceMan() = default;
MatchResourceMan::~MatchResourceMan() = default;

void MatchResourceMan::OnCreated() {
    instance = this;
    _files = mount_man::UseFiles();
    _oneFinger = Qm::TakeOneFinger();
    MatchEventMan::Init();
    MatchCommon::Init();
    auto& common = MatchCommon::Common();
    common.RootTransform = NewObject("root", Owner());
    // The root stays inactive while everything is built below it; show(true) is what makes the
    // match appear.
    common.RootTransform->SetActive(false);
    common.RootTransform->Layer = FindLayer("Ex1");
    _layers = LayerBit(common.RootTransform->Layer) | LayerBit(FindLayer("Ex3"));
    // Has to run before the match camera is made below, or that one would be listed among the
    // others. Only the bits shared with _layers are kept, so show can give back exactly what it
    // took.
    for (const auto camera : FindAll<Camera>()) if (camera->Layers & _layers) _otherCameras.emplace_back(camera, camera->Layers & _layers);
    // Lights that are off now aren't listed, so show(false) can't switch on one that was dark
    // before the match.
    for (const auto light : FindAll<Light>()) if (light->Layers & _layers && light->IsEnabled()) _otherLights.push_back(light);
    common.Camera = NewObject("3D Camera", common.RootTransform)->Add<Camera>();
    common.Camera->Layers = LayerBit(common.RootTransform->Layer);
    common.Camera->IsOrthographic = false;
    common.Camera->Clears = CameraClears::DEPTH;
    common.Camera->Order = -1;
    common.PlaybackManager = std::make_shared<playback::MatchPlayback>(_queue);
}

void MatchResourceMan::OnDestroyed() {
    // Comes first because it needs the root in MatchCommon, which Quit takes down further on.
    show(false);
    if (const auto stages = stage::MatchStageMan::Instance()) DestroyNow(stages->Owner());    // they use all of this to their end
    _sounds = nullptr;
    _oneFinger = nullptr;
    // These panels were handed to MatchPanelMan as plain pointers, so they are destroyed while it
    // still exists.
    _stayingPanels.clear();
    // Goes before the parser, because the AI held in MatchCommon was started with a reference to
    // *_parser.
    MatchCommon::Quit();
    _parser = nullptr;
    // _panelMan is set late in LoadTables, so a match that failed before that point has no display
    // to quit.
    if (_panelMan) panel::MatchPanelMan::Quit();
    MatchEventMan::Quit();
}

// ---- Loading -------------------------------------------------------------------------------------------------------

Answer<bool> MatchResourceMan::LoadTables() {
    using Qm::Assets::Load;
    auto& common = MatchCommon::Common();
    common.StageDB = co_await Load<Store>(TABLES, "StageDB");
    common.CameraDB = co_await Load<Store>(TABLES, "CameraDB");
    common.CutSceneDB = co_await Load<Store>(TABLES, "CutSceneDB");
    common.EffectDB = co_await Load<Store>(TABLES, "EffectDB");
    common.SkillEffectDB = co_await Load<Store>(TABLES, "SkillEffectDB");
    common.PanelDB = co_await Load<Store>(TABLES, "PanelDB");
    _actionTimes = co_await Load<ai::MatchAIAnimationDB>(TABLES, "BundleData/Match/3D/AI/AnimDB.asset");
    const auto cameras = co_await Load<Store>(TABLES, "CameraMan"), display = co_await Load<Store>(TABLES, "PanelMan");
    if (!common.StageDB || !common.CameraDB || !common.CutSceneDB || !common.EffectDB || !common.SkillEffectDB || !common.PanelDB || !cameras || !display) co_return false;
    // Uses the camera and the playback manager from OnCreated; the config comes from a store that
    // is needed only here.
    common.PlaybackManager->CreateCamera(cameras->Find<camera::MatchCameraManConfig>("CameraMan"), common.Camera);
    // Kept as a member because createDisplay reads it later, in SetUp.
    _panelMan = display->Find<panel::MatchPanelManConfig>("PanelMan");
    // Without a panel config the motions aren't even begun, and the answer is false.
    co_return _panelMan && co_await loadMotions();
}

// The table of motions takes a moment to make.
Answer<bool> MatchResourceMan::loadMotions() {
    std::vector<Running> programs;
    // All kinds are started before the first is waited for, so their loads overlap; each puts its
    // selector in place itself when it is done.
    for (auto& [name, kind] : MembersOf<playback::behavior::Kind>()) programs.push_back(Start(loadBehavior(playback::behavior::Kind(kind))));
    for (const auto program : programs) co_await program;
    const auto motions = co_await Qm::Assets::Load<PlayerAnimationDB>(MOTIONS, "PlayerAnimationDB");
    if (!motions) co_return false;
    // The bind pose has to be set before the core is made from these motions in the next step.
    motions->SetBindPose();
    auto& common = MatchCommon::Common();
    // The lambda holds its own shared pointer, which keeps the motions alive until the background
    // work has finished with them.
    common.AnimationDB = co_await InBackground([motions] { return std::make_shared<const PlayerAnimationDBCore>(*motions); });
    co_return common.AnimationDB != nullptr;
}

Routine MatchResourceMan::loadBehavior(playback::behavior::Kind kind) {
    using playback::behavior::MatchPlaybackPlayerBehaviorSelector;
    const std::string name = "BundleData/Match/3D/player/behavior/" + std::string(NameOf(kind));
    SetSelector(kind, co_await Qm::Assets::Load<MatchPlaybackPlayerBehaviorSelector>(MOTIONS, name));
}

Answer<bool> MatchResourceMan::SetUp() {
    const auto& common = MatchCommon::Common();
    // Goal demos name their cut scene; it is looked up once here, which needs the CutSceneDB from
    // LoadTables.
    for (auto& demo : common.Data->GoalDemoData) demo.CutScene = common.CutSceneDB->Find<cutscene::CutScene>(demo.Name);
    co_await LoadMatchPictures(this);
    // A substitute's card picture is loaded when he comes on: the key is his side and the number
    // going in.
    MatchEventMan::GetInstance()->OnPlayerChanged.Add({this, [](defines::Side side, int in, int) { return LoadCardPicture({side, in}); }});
    // Sounds load alongside the models and are waited for only after them, so the two times don't
    // add up.
    const Running sounds = Start(loadSounds());
    co_await createModels();
    co_await sounds;
    // Only after both waits, since models and sounds are loaded up to there.
    mount_man::MountMan::ClearCache();                 // all that was only needed to build them
    createDisplay();
    // Last, because the parser and the AI take the AnimationDB, the action times and the queue
    // that the steps before have made ready.
    startAI();
    co_return true;
}

Routine MatchResourceMan::loadSounds() { _sounds = co_await sound::MatchSoundMan::Begin(); }

// Reserves are dressed while the others play already.
Routine MatchResourceMan::createModels() {
    const auto& common = MatchCommon::Common();
    const auto& config = *common.MatchConfig;
    // Each object starts inactive and on the root's layer, the one layer the match camera draws.
    const auto add = [&](std::string name) {
        const auto object = NewObject(std::move(name), common.RootTransform);
        object->Layer = common.RootTransform->Layer;
        object->SetActive(false);
        return object;
    };
    const auto stadium = add("stadium"), ball = add("ball");
    using CSDEF::MATCH3D::PERIOD_OF_TIME;
    auto stadiumConfig = config.Stadium;               // a match that was interrupted goes on at the same time of day
    if (MatchResume::SuspendState() != MatchSuspendState::None)
        stadiumConfig.PeriodOfTime = MatchResume::ResumeData().IsNight ? PERIOD_OF_TIME::NIGHT : PERIOD_OF_TIME::DAY;
    // Both builds are already running once they are in the list; the players join it below and all
    // are waited for together.
    std::vector<Running> building{stadium->Add<model3d::StadiumModel>()->CreateAsync(stadiumConfig), ball->Add<model3d::BallModel>()->CreateAsync(config.BallID)};
    for (int i = 0; i < defines::SIDE_NUM * defines::MEMBER_NUM; i++) {
        const PlayerID id = PlayerID::OfIndex(i);
        // Indexes run over both sides in full, and places without a player in the match data are
        // skipped.
        if (!common.Data->IsContainData(id)) continue;
        const auto player = add(Util::PlayerName(id));
        // The skeleton comes from the AnimationDB, so loadMotions must have succeeded before.
        anim3d::AddBones(common.AnimationDB->Hrc(), player);
        player->Add<model3d::PlayerModel>()->SetLOD(1);        // cut scenes show him as he is
        const auto dressing = SetupPlayerAsync(id);
        // A reserve's Running is left out of the wait, yet it stays in _dressing, where
        // SetupPlayerAsync finds it again.
        if (id.No < REGULARS) building.push_back(dressing);
        // The config is asked about a keeper only for the first eleven; a reserve is passed as
        // false.
        common.PlaybackManager->CreatePlayer(id, player, id.No < REGULARS && config.Players[std::size_t(id.Side)][std::size_t(id.No)].IsKeeper);
    }
    building.push_back(add(Util::RefereeName(0))->Add<model3d::PlayerModel>()->CreateAsync({.IsReferee = true, .Uniform = {.LODLevel = MatchOption::UniformLOD()}}, mount_man::Priority::AboveNormal));
    // The steps after this search and change the finished stadium, so they can't move above the
    // wait.
    for (const auto each : building) co_await each;
    stadium->Get<model3d::StadiumModel>()->SetPitchLOD(MatchOption::PitchLOD());
    stadium->Add<model3d::GoalNetComponent>()->SetBall(ball);
    constexpr float STEEP = 0.6F;                  // the camera also looks down onto what it stands over
    const auto culling = stadium->Add<render::MatchRenderDirectionCullingComponent>();
    // Each direct child of the stadium is searched for each of the four names, so several parts
    // can share a direction: what is found below "east" is paired with (1, 0, 0), below "south"
    // with (0, 0, -1).
    for (const auto& [side, way] : std::initializer_list<std::pair<const char*, Vec3>>{{"east", {1, 0, 0}}, {"west", {-1, 0, 0}}, {"north", {0, 0, 1}}, {"south", {0, 0, -1}}})
        for (const auto part : stadium->Children())
            if (const auto found = part->FindBelow(side)) culling->Directions.push_back({found, way, STEEP});
    ball->Add<effect::MatchEffectLocusComponent>();
    // Stores the time of day the built stadium reports, which is what an interrupted match needs
    // to look the same when it goes on.
    MatchResume::Record(stadium->Get<model3d::StadiumModel>()->SelectedTime());
    common.PlaybackManager->CreateStadium(stadium);
    common.PlaybackManager->CreateBall(ball);
    // Everything was made inactive by add, so visibility is settled only after the players,
    // stadium and ball are handed over.
    common.PlaybackManager->RestoreSceneObjectVisibility();
}

// Each index has one slot, so a second call gets the Running of the first instead of dressing him
// twice. A reserve started in createModels can be waited for here when he is needed. The index
// must lie below SIDE_NUM * MEMBER_NUM.
Running MatchResourceMan::SetupPlayerAsync(PlayerID id) {
    auto& dressing = _dressing[std::size_t(id.Index())];
    if (!dressing) dressing = mount_man::MountMan::Runner()->Start(dress(id));
    return dressing;
}

// Gets the model's description first, adds the detail settings, then builds it on the PlayerModel
// that createModels put on his object. Regulars go ahead of reserves in the loading.
Routine MatchResourceMan::dress(PlayerID id) {
    using mount_man::Priority;
    const auto player = MatchCommon::Common().Stats->FindPlayer(id)->Get<model3d::PlayerModel>();
    auto model = co_await model3d::PlayerModelAgent::GetModel(MatchCommon::Common().MatchConfig->Players[std::size_t(id.Side)].at(std::size_t(id.No)));
    model.UseLOD = true;
    model.Uniform.LODLevel = MatchOption::UniformLOD();
    co_await player->CreateAsync(std::move(model), id.No < REGULARS ? Priority::AboveNormal : Priority::BelowNormal);
}

void MatchResourceMan::createDisplay() {
    panel::MatchPanelMan::Init();
    panel::MatchPanelMan::Setup(*_panelMan);
}

// The manager gets a plain pointer while _stayingPanels owns the panel; moving the unique_ptr
// leaves the panel's address as it was. An id that gives no panel is ignored.
void MatchResourceMan::AddPanel(const std::string& id) {
    auto panel = panel::MatchPanel::CreatePanel(id);
    if (!panel) return;
    panel::MatchPanelMan::AddPanel(panel::PanelLayer::HUD, panel.get());
    _stayingPanels.push_back(std::move(panel));
}

void MatchResourceMan::startAI() {
    const auto& config = *MatchCommon::Common().MatchConfig;
    // Old resume data is cleared before it is read below, so with resuming off the parser and
    // BeginResume don't see it.
    if (!MatchResume::Enable()) MatchResume::Clear();
    const auto& resume = MatchResume::ResumeData();
    if (!resume.Frames_1.empty()) MatchResume::BeginResume();
    // Must exist before the AI starts, which takes it by reference.
    _parser = std::make_unique<playback::aiparser::AIParser>(_queue, resume, config.AI.match.fHalfMatchTime, MatchCommon::Common().AnimationDB);
    auto& ai = MatchCommon::Common().AI = std::make_shared<ai::AI>();
    ai->ForceRestart = config.ForceRestart;
    ai->Start(*_parser, _queue, _actionTimes.get(), config.AI, config.AIVersion);
}

// ---- What is seen --------------------------------------------------------------------------------------------------

// Others' cameras and lights leave the match alone meanwhile.
void MatchResourceMan::show(bool on) {
    if (instance) {
        // With _layers 0110 and a camera on 0111, 0110 was noted: on leaves it 0001, off brings
        // back 0111. Bits outside _layers that changed meanwhile are kept. Cameras destroyed since
        // then are skipped.
        for (auto& [camera, layers] : instance->_otherCameras) if (camera) camera->Layers = on ? camera->Layers & ~instance->_layers : camera->Layers | layers;
        for (const auto light : instance->_otherLights) if (light) light->SetEnabled(!on);
    }
    if (const auto root = MatchCommon::Common().RootTransform) root->SetActive(on);
}

void MatchResourceMan::HideMatchObjects() {
    // RestoreDisabledMatchObjects does the same switch without this test.
    if (!panel::MatchPanelMan::IsFadeOutFinished()) show(false);
}

}    // namespace match
