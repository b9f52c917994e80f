/*
 * Plays a draw as a show, from what GetLocalPlayData holds. The coroutine play leads through it:
 * load the stage, loop the first take until a tap, kick a ball into the remaining takes, present
 * the cards, leave for the result. Meanwhile OnUpdate drives the cut scene player and the ball
 * row. Events of a cut scene carry object ids; OnEventStart handles them for all scenes, and a
 * scene may add a handler of its own. Taps are kept as a frame number, which the waits and the
 * skipping compare.
 */
#include "client/gacha/staging/GachaComponent.h"

#include "client/cards/views/CardView.h"
#include "client/common/cards/parts/RarityStar.h"
#include "client/common/widgets/Extensions.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/CanvasSetupManager.h"
#include "client/framework/ui/FadeManager.h"
#include "client/gacha/show/GachaCommon.h"
#include "client/gacha/show/GachaConfig.h"
#include "client/gacha/show/GachaUtil.h"
#include "client/gacha/staging/ObjectIds.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/presentation/MatchRenderShadowComponent.h"
#include "client/model3d/player/PlayerModelComponent.h"
#include "client/model3d/stage/StadiumModel.h"
#include "client/profile/KitPlayer.h"
#include "client/sound/Sound.h"
#include "engine/anim/Animator.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/effect/TrailRenderer.h"
#include "engine/model/Layers.h"
#include "engine/render/Camera.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;
using GachaCommon::GetLocalPlayData, match::MatchCommon, match::cutscene::CutSceneTrackTarget;

namespace gacha {

STORED(GachaComponent, _root, _objects, _tablets, _uiObj, _camera, _lens, _animator, _shadows, TapScreenObj, TapScreenLastImg, _cutInParentObj, _cutInBallObj, _cutInSekibanObj, _captions, _card,
       _cardView, _stars, _gradeObj, _kiraObj, _newObj, _gradeCover, _drumReelsController, _cardNumObj, _cardNumCurrent, _cardNumMax, _cardNumTween, _goldFlagParcentage)
HANDLERS(GachaComponent, OnPlaySpeed)

namespace {

constexpr char MOTIONS[] = "qm/3d/3dan";
constexpr double LOAD_SEC = 20;                        // what hasn't come by then is left out
constexpr int GOLDEN = 1;                              // the second picture of a flag

// A reward that is no card counts as grade 0, so showCards puts it before the cards of higher
// grades.
std::uint32_t gradeOf(const GachaCommon::RewardItemElm& reward) { return reward.isCard() ? MasterData::Card[reward.cardId].CardGrade() : 0; }
// Kept within 1 to 5 because showCard names its cut scene after the rarity and indexes its scales
// with it.
std::uint32_t rarityOf(const GachaCommon::RewardItemElm& reward) { return reward.isCard() ? std::clamp(MasterData::Card[reward.cardId].CardRarityId(), 1u, 5u) : 1; }

Ref<Object> numbered(Ref<Object> parent, int id) {
    // The underscore keeps id 1 from matching a child whose name begins with "12_".
    const std::string number = std::to_string(id) + "_";
    for (const auto& object : parent->Children()) if (object->Name().starts_with(number)) return object;
    return {};
}

}    // namespace

// ---- Beginning and end -----------------------------------------------------------------------------------------------

void GachaComponent::OnCreated() {
    // Scene objects begin hidden and are switched on by the steps of the show or by cut scene
    // events, so this has to happen before play starts.
    for (const auto& object : {_uiObj, TapScreenObj, TapScreenLastImg, _cutInParentObj, _cardNumObj, _card->Owner(), _cardView->Owner()}) object->SetActive(false);
    for (const auto& parent : {_objects, _tablets, _lens}) for (const auto& object : parent->Children()) object->SetActive(false);
    Start(play());
}

void GachaComponent::OnDestroyed() {
    // The time scale belongs to the whole world, and the show may end in the middle of slow
    // motion.
    World::SetTimeScale(1);
    _player.reset();
    GachaSound::Dispose();
    // Quits the match only if play has set it up here; otherwise it is still in use by someone
    // else.
    if (_isMatch) MatchCommon::Quit();
    // Gives the other cameras back the layers that load took from them. Some may have been
    // destroyed since.
    for (auto& [camera, layers] : _otherCameras) if (camera) camera->Layers = layers;
}

void GachaComponent::OnPointerDown(const PointerEvent&) { _tappedFrame = World::FrameCount(); }

void GachaComponent::OnUpdate() {
    _camera->Viewport = CanvasSetupManager::VisiblePart();     // windows may change their shape
    if (_player) _player->UpdateDelta(World::Delta() * _cutScenePlaySpeed);
    if (_ballEmitter) _ballEmitter->Update(World::Delta());
    // Only a tap in this very frame counts, so one made before skipping was allowed doesn't cut
    // the show short.
    if (_enableSkip && _tappedFrame == World::FrameCount()) _isSkip = true;
}

Routine GachaComponent::play() {
    SoundManager::StopBgm();
    _sound.emplace();
    // Measured in real time, so that the time scale can't stretch the limit.
    const double limit = World::RealTime() + LOAD_SEC;
    co_await Until([=] { return !MatchCommon::IsUsed() || World::RealTime() > limit; });       // a match may still be letting go
    // If the match is still in use after the limit, nothing is loaded. _cutScenes then stays empty
    // and the routine goes straight to the result.
    _isMatch = !MatchCommon::IsUsed();
    if (_isMatch) {
        MatchCommon::Init();
        MatchCommon::Common().Camera = _camera;
        MatchCommon::Common().RootTransform = _root;
        co_await load();
    }
    auto takes = _cutScenes ? _cutScenes->Find<CutScene>(GetLocalPlayData().gachaSceneTakesName) : nullptr;
    // A name that the store doesn't know falls back to the default takes.
    if (!takes && _cutScenes) takes = _cutScenes->Find<CutScene>(GachaCommon::DefaultGachaSceneTakesName);
    IsReady = true;
    // It takes at least two takes: the first is looped until the tap, the others make up the main
    // part. With fewer, the cards are skipped too.
    if (takes && takes->Takes.size() > 1) {
        const auto first = std::make_shared<CutScene>(), rest = std::make_shared<CutScene>();
        first->Takes = {takes->Takes.front()};
        rest->Takes = {takes->Takes.begin() + 1, takes->Takes.end()};
        co_await kick(first);
        co_await showMain(rest);
        co_await showCards();
    }
    co_await MoveToResultScene();
}

Routine GachaComponent::MoveToResultScene() {
    co_await SceneManager::Instance()->Arrival(SceneNames::kGachaPlay3d);      // without a show it's over before it has appeared
    _sound->SetEnabled(false);
    SoundManager::StopBgm();
    Tonvi::AudioManager::StopAll(1.5f);
    FadeManager::StartFade({1, 1, 1}, FadeManager::DEFAULT_FADE_SEC);
    // Gives the white fade a moment before the scene is left.
    co_await Seconds(0.3);
    GachaCommon::LeaveShow();
}

// ---- What it needs ---------------------------------------------------------------------------------------------------

Routine GachaComponent::load() {
    const int layer = FindLayer("Ex1");
    // Must come before anything is created below, as the balls and the player copy their layer
    // from the root.
    SceneObjectEx::SetLayerRecurcively(_root, layer);
    for (const auto camera : FindAll<Camera>()) {
        // From here on no other camera draws the show's layer. The old masks are kept for
        // OnDestroyed.
        if (camera == _camera || !(camera->Layers & LayerBit(layer))) continue;
        _otherCameras.emplace_back(camera, camera->Layers);
        camera->Layers &= ~LayerBit(layer);
    }
    _camera->Layers = 0;                               // half a stadium would stand over the screen before
    _ballEmitter.emplace(_root, GachaCommon::GetConfig().BallEmitterConf);
    // Set before the emitter starts, so the balls that fill the row at the beginning get a shadow
    // as well.
    if (GachaCommon::GetConfig().Shadows == GachaShadows::All) _ballEmitter->Emitted = [this](Ref<Object> ball) { _shadows->AttachToBall(ball); };

    const mount_man::MountPoint motions(MOTIONS, mount_man::Priority::Normal);     // which the cut scenes name
    // The bones are loaded from this mount, so it has to be there first.
    co_await mount_man::MountMan::WaitFor({motions});
    _cutScenes = co_await mount_man::MountMan::Load<Store>(GachaCommon::STAGING_BUNDLE_PATH, "CutScenes", mount_man::Priority::Normal);
    _bones = co_await mount_man::MountMan::Load<anim3d::Anim3DHrc>(MOTIONS, "person", mount_man::Priority::Normal);

    // From here the loads run side by side and are awaited together, so the slowest one sets the
    // time rather than their sum.
    auto loads = _ballEmitter->Load();
    _stadiumModelObj = NewObject("stadiumModel", _root);
    _stadiumModelObj->Layer = layer;
    loads.push_back(_stadiumModelObj->Add<model3d::StadiumModel>()->CreateAsync({.PeriodOfTime = CSDEF::MATCH3D::PERIOD_OF_TIME::NIGHT,
                                                                                .BillboardTexture = GetLocalPlayData().billboardName}));
    loads.push_back(Start(dressPlayer()));
    loads.push_back(mount_man::MountMan::Runner()->Start(GachaSound::LoadVoices()));
    // The views are kept by card id, so a card drawn twice is loaded once and shown twice.
    for (auto& reward : GetLocalPlayData().rewardItemList)
        if (reward.isCard() && !_cardViews.contains(reward.cardId)) loads.push_back(Start(loadCard(reward.cardId)));
    const double limit = World::RealTime() + LOAD_SEC;
    // A load counts as running while it converts to true. After the limit the show goes on without
    // the rest, which is why later steps check for the player model and for ball models.
    co_await Until([=] { return World::RealTime() > limit || std::ranges::none_of(loads, [](auto& each) { return bool(each); }); });
    _camera->Layers = LayerBit(layer);
}

Routine GachaComponent::dressPlayer() {
    const auto& draw = GetLocalPlayData();
    _playerModelObj = NewObject("playerModel", _root);
    _playerModelObj->Layer = _root->Layer;
    if (_bones) anim3d::AddBones(_bones->Hrc, _playerModelObj);
    // Both Player and All give the player a shadow; the balls get theirs in load, for All alone.
    if (GachaCommon::GetConfig().Shadows != GachaShadows::None) _shadows->AttachToPlayer(_playerModelObj);
    const auto player = _playerModelObj->Add<model3d::PlayerModel>();
    // The captain's position decides whether the goalkeeper's look is asked for.
    auto look = LookIn(draw.uniformWork, GachaUtil::IsCaptainGk());
    look.CardId = draw.playerModelCardId;
    co_await player->CreateAsync(co_await model3d::PlayerModelAgent::GetModel(look));
}

// Into a view of its own, as a view shows its card before until the picture has come.
Routine GachaComponent::loadCard(std::uint32_t cardId) {
    // Shared with the callback, which may still arrive when this routine has been dropped.
    const auto hasArrived = std::make_shared<bool>();
    const auto view = _cardViews[cardId] = Spawn(*_cardView->Owner(), _cardView->Owner()->Parent())->Get<CardView>();
    view->SetMasterCard(cardId, false, {this, [=] { *hasArrived = true; }});
    co_await Until([=] { return *hasArrived; });
}

// ---- Until the cards -------------------------------------------------------------------------------------------------

Routine GachaComponent::waitForTap() {
    // The tap must come in a later frame, so the one that ended the wait before can't end this one
    // as well.
    const int since = World::FrameCount();
    co_await Until([=, this] { return _tappedFrame > since; });
}

// The ball that will be there in time is kicked.
Routine GachaComponent::kick(std::shared_ptr<const CutScene> first) {
    // Has to come first: it poses the holders for the first frame, and the start and kick points
    // are read from them right after.
    playCutScene(first, true);
    // A missing holder counts as the origin.
    const auto placeOf = [this](int id) { const auto found = holder(id); return found ? found->Place().WorldPosition() : Vec3(); };
    _ballEmitter->SetPos(placeOf(BallEmitterStart), placeOf(BallKick));
    _ballEmitter->Start();
    _uiObj->SetActive(true);
    showCaptions();
    TapScreenObj->SetActive(true);
    co_await waitForTap();
    TapScreenObj->SetActive(false);
    const auto& hits = first->Takes[0].Hits;
    // Hit frames count from the start of the take. Without a BallHit the count is 0, and the wait
    // lasts until the chosen ball is at the kick.
    const auto hit = std::ranges::find(hits, int(BallHit), &Hit::ObjectId);
    // The first take goes on looping and the row goes on rolling during this wait, so the ball
    // arrives when the main part begins.
    co_await Seconds(_ballEmitter->CalcKickBall(hit == hits.end() ? 0 : hit->StartFrame));
}

Routine GachaComponent::showMain(std::shared_ptr<const CutScene> main) {
    playCutScene(main, false, [this](const Hit& event) { onMainEvent(event); });
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::Gacha);
    co_await Until([this] { return _player->IsFinished() || _isSkip; });
    if (_isSkip) Tonvi::AudioManager::StopAll(0.5f);
    // Both are cleared, or a leftover skip would still be pending once the cards are shown.
    _enableSkip = _isSkip = false;
    // A skip leaves out the events that would have ended slow motion, fades and effects. So from
    // here on everything is brought to its final state by hand, whether or not the scene was
    // played to its end.
    World::SetTimeScale(1);
    _animator->Play("None");
    FadeManager::FadeIn(0);
    _ballEmitter->Stop();
    _cutInParentObj->SetActive(false);
    _captions->SetActive(false);
    _tablets->SetActive(false);
    if (_playerModelObj) _playerModelObj->SetActive(false);
    // An event may have hidden the stadium, and the cards are shown in front of it.
    _stadiumModelObj->SetActive(true);
    for (const auto& parent : {_objects, _lens}) for (const auto& object : parent->Children()) object->SetActive(false);
}

void GachaComponent::showCaptions() {
    std::size_t shown = 0;
    for (const auto& caption : _captions->Children()) {
        const auto& list = GetLocalPlayData().leftupCaptionList;
        const auto own = std::ranges::find(list, caption->Name(), &GachaCommon::PanelElm::blueprintName);
        caption->SetActive(own != list.end());
        if (own == list.end()) continue;
        if (const auto number = caption->FindBelow("Number")) number->Get<Text>()->SetText(own->numName);
        // Only visible captions take up a place. With a height of 50 they sit at 0, -55 and -110,
        // whatever is hidden between them.
        caption->Place().SetAnchoredPosition({0, -float(shown++) * caption->Place().Size().y * 1.1f});
    }
}

// One for each result, in rows of four, from the middle outwards. Those that are announced are golden, and cards have a beam.
// Many results share a wide one.
Routine GachaComponent::raiseTablets() {
    constexpr int IN_A_ROW = 4;
    constexpr float ACROSS = 1.75f, BEHIND = 2.4f, HIGHER = 1.5f, DELAY = 0.09f;
    const auto& draw = GetLocalPlayData();
    if (draw.useWideSekiban) {
        const auto wide = _tablets->Find("Wide"), ray = wide->Find("Beam/Ray");
        const auto cards = std::ranges::count_if(draw.rewardItemList, &Reward::isCard);
        // One ray is there already, so seven cards need six copies. Without any card the one ray
        // is hidden.
        for (auto i = cards; i > 1; --i) Spawn(*ray, ray->Parent());
        ray->SetActive(cards);
        co_return wide->SetActive(true);
    }
    // Three full rows at most; further results get no tablet.
    const int count = int(std::min<std::size_t>(draw.rewardItemList.size(), 12));
    auto golden = draw.IsHighGradeEffect ? draw.CountHighGrades() : 0;
    const auto original = _tablets->Find("Tablet");
    for (int i = 0; i < count; ++i) {
        // The last row may be shorter and is centred by its own length. Of ten results the last
        // two stand at -0.875 and 0.875 across, 3 high and 4.8 behind.
        const int row = i / IN_A_ROW, inRow = std::min(IN_A_ROW, count - row * IN_A_ROW);
        const auto tablet = Spawn(*original, _tablets);
        tablet->Place().SetPosition({(float(i % IN_A_ROW) - float(inRow - 1) / 2) * ACROSS, float(row) * HIGHER, float(row) * BEHIND});
        // Each tablet has both bodies, and the one not wanted is hidden. The golden ones are the
        // first to rise, as many as there are cards of high grade.
        tablet->Find(golden-- > 0 ? "Body/Plain" : "Body/Golden")->SetActive(false);
        tablet->Find("Beam")->SetActive(draw.rewardItemList[std::size_t(i)].isCard());
        SceneObjectEx::SetLayerRecurcively(tablet, _root->Layer);
        tablet->SetActive(true);
        // The tablets rise one after the other, so the routine is started beside the cut scene and
        // not awaited by it.
        co_await Seconds(DELAY);
    }
}

// ---- The cards -------------------------------------------------------------------------------------------------------

// The best one comes last.
Routine GachaComponent::showCards() {
    const auto& draw = GetLocalPlayData();
    std::vector<Reward> rewards;
    // Each reward goes behind those of the same grade, so equals keep the order of the draw.
    // Rewards that are no cards take part only if isItemDisp is set.
    for (auto& reward : draw.rewardItemList)
        if (reward.isCard() || draw.isItemDisp) rewards.insert(std::ranges::upper_bound(rewards, gradeOf(reward), {}, gradeOf), reward);
    _cardNumObj->SetActive(rewards.size() > 1);
    _cardNumMax->SetText(std::to_string(rewards.size()));
    auto reels = DrumPlayType::None;
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        constexpr std::uint32_t RARE = 3;
        // The first rare card spins the drums, later ones count up from the grade before. Rarities
        // 1, 3, 4, 5 give None, Spin, Step, Step.
        if (rarityOf(rewards[i]) >= RARE) reels = reels == DrumPlayType::None ? DrumPlayType::Spin : DrumPlayType::Step;
        _cardNumCurrent->SetText(std::to_string(i + 1));
        _cardNumTween->Run(true, true);
        co_await showCard(rewards[i], rarityOf(rewards[i]) >= RARE ? reels : DrumPlayType::None);
    }
}

Routine GachaComponent::showCard(Reward reward, DrumPlayType reels) {
    constexpr float SCALES[] = {0.7f, 0.7f, 0.8f, 0.9f, 0.9f, 0.9f};       // of the grade
    const std::uint32_t rarity = rarityOf(reward);
    const auto scene = _cutScenes->Find<CutScene>(Format("card{0}", rarity));
    _sound->SaveSoundsPlayed();
    // For a reward that is no card this hides all the views.
    for (auto& [id, view] : _cardViews) view->Owner()->SetActive(id == reward.cardId);
    if (reward.isCard()) _cardViews[reward.cardId]->SetKira(reward.isKira);
    _stars->SetDirectRarity(rarity, false);
    // Grade, stars and marks stay hidden until the cut scene's events reveal them, and for a card
    // the cover lies over its grade.
    for (const auto& object : {_gradeObj, _stars->Owner(), _kiraObj, _newObj}) object->SetActive(false);
    _gradeCover->SetActive(reward.isCard());
    // Captures by value, because the player keeps the handler for as long as the scene runs.
    playCutScene(scene, false, [=, this](const Hit& event) {
        if (event.ObjectId == Card) {
            _card->Owner()->SetActive(true);
            _card->Play(Format("rare{0}", rarity));
        } else if (event.ObjectId == Start2DAnim && reward.isCard()) {
            const auto end = std::ranges::find(scene->Takes[0].Hits, int(End2DAnim), &Hit::ObjectId);
            // The drums run from this event to End2DAnim at 30 frames a second: from frame 30 to
            // 90 that is 2 s. Without an end event it is 0.
            const int frames = end == scene->Takes[0].Hits.end() ? 0 : end->StartFrame - event.StartFrame;
            _gradeObj->SetActive(reels != DrumPlayType::None);         // the others are told at the end
            _drumReelsController->Owner()->Place().SetScale({SCALES[rarity], SCALES[rarity], 1});
            _drumReelsController->Play(int(gradeOf(reward)), frames / 30.0, reels);
        } else if (event.ObjectId == End2DAnim) {
            // Stars and grade are for cards alone; the mark for something new may also appear on
            // other rewards.
            for (const auto& object : {_gradeObj, _stars->Owner()}) object->SetActive(reward.isCard());
            _newObj->SetActive(reward.isNew);
            _gradeCover->SetActive(false);
        } else if (event.ObjectId == KiraBehindCard) {
            _kiraObj->SetActive(reward.isKira);
        }
    });
    co_await Until([this] { return _player->IsFinished(); });
    _card->Owner()->SetActive(true);                   // also without a cut scene
    // Removed here as well, for a scene that has no End2DAnim.
    _gradeCover->SetActive(false);
    playCutScene(_cutScenes->Find<CutScene>("result"), true);
    // Taps made while the drums still turn have no effect, since the wait for one begins only
    // afterwards.
    co_await Until([this] { return !_drumReelsController->IsPlaying(); });
    TapScreenLastImg->SetActive(true);
    co_await waitForTap();
    TapScreenLastImg->SetActive(false);
    // Hidden again so that the next card can make its own entrance.
    _card->Owner()->SetActive(false);
    _sound->LoadSoundsPlayed();
}

// ---- Cut scenes ------------------------------------------------------------------------------------------------------

void GachaComponent::playCutScene(std::shared_ptr<const CutScene> scene, bool loop, Handler extra) {
    _player.reset();                                   // puts back what it has moved
    _player.emplace(scene, [this](CutSceneTrackTarget target) { return selectTarget(target); }, GetLocalPlayData().isMirror, false, true);
    _player->Loop = loop;
    _player->OnTakeStarted = [this] { for (const auto trail : _objects->GetBelow<TrailRenderer>()) trail->Clear(); };      // another place
    // The shared handling comes first, so a holder is already visible when the scene's own handler
    // works with it.
    _player->OnEventStart = [this, extra](const Hit& event) {
        OnEventStart(event);
        if (extra) extra(event);
    };
    // Hides the holder that the start of the event has shown, so an object is seen for the length
    // of its event.
    _player->OnEventEnd = [this](const Hit& event) { if (const auto object = holder(event.ObjectId)) object->SetActive(false); };
    // Poses the first frame at once instead of in the next update. It stands after the callbacks,
    // so events at the very beginning reach them.
    _player->UpdateDelta(0);
}

Ref<Object> GachaComponent::holder(int objectId) const { return numbered(_objects, objectId); }

void GachaComponent::setLens(int objectId) {
    // The ids come in pairs. An even one such as 40 shows the child "40_", and 41 hides the same
    // child.
    const bool isOn = objectId % 2 == 0;
    if (const auto effect = numbered(_lens, isOn ? objectId : objectId - 1)) effect->SetActive(isOn);
}

Ref<Object> GachaComponent::selectTarget(CutSceneTrackTarget target) const {
    if (target == CutSceneTrackTarget::PlayerHome1) return _playerModelObj;
    // Targets from Object0 on are numbered like the holders: Object0 plus 3 moves the holder "3_".
    // Other targets get an empty reference.
    return target >= CutSceneTrackTarget::Object0 ? holder(int(target) - int(CutSceneTrackTarget::Object0)) : Ref<Object>();
}

void GachaComponent::OnEventStart(const Hit& event) {
    if (const auto object = holder(event.ObjectId)) object->SetActive(true);
    if (event.ObjectId >= PostEffectFishEyeOn && event.ObjectId <= PostEffectCameraMotionBlurOff) setLens(event.ObjectId);
    const auto& draw = GetLocalPlayData();
    switch (event.ObjectId) {
        case RemovePlayerAndBallEmitter:
            _ballEmitter->Stop();
            if (_playerModelObj) _playerModelObj->SetActive(false);
            break;
        case StadiumDispOn: _stadiumModelObj->SetActive(true); break;
        case StadiumDispOff: _stadiumModelObj->SetActive(false); break;
        case SlowOn: World::SetTimeScale(GachaCommon::GetConfig().TimeScaleOnSlow); break;
        case SlowOff: World::SetTimeScale(1); break;
        // This slow motion belongs to a cut-in, so it is left out when neither a shining ball nor
        // a high grade is announced. Other animations are played as named.
        case AnimatorPlay: _animator->Play(event.Name != "CutInSlowOn" || draw.shootIsKira || draw.IsHighGradeEffect ? event.Name : "None"); break;
        case SoundPlay:
            // These two sounds follow the same flags as their cut-ins; other names are played
            // without a condition.
            if ((event.Name != "kira_cutin" || draw.shootIsKira) && (event.Name != "high_grade_cutin" || draw.IsHighGradeEffect)) _sound->PlayByName(event.Name);
            break;
        case SoundStop: _sound->StopByName(event.Name); break;
        case FadeOut: fade(event, true); break;
        case FadeIn: fade(event, false); break;
    }
}

// The colour is its name: "255_255_255".
void GachaComponent::fade(const Hit& event, bool out) {
    int red = 0, green = 0, blue = 0;
    // Parts that can't be read stay 0, so a name without numbers fades with black.
    std::sscanf(event.Name.c_str(), "%d_%d_%d", &red, &green, &blue);
    // An event of 45 frames fades for 1.5 s. Fading out ends opaque, fading in ends transparent.
    FadeManager::StartFade(Color::Bytes(red, green, blue, out ? 255 : 0), (event.EndFrame - event.StartFrame) / 30.0);
}

void GachaComponent::onMainEvent(const Hit& event) {
    const auto& draw = GetLocalPlayData();
    switch (event.ObjectId) {
        case BallHit:
            // Once out of the row the ball is no longer moved by the emitter. It hangs under the
            // holder and follows the cut scene's path. Without a target there is nothing to hang
            // there.
            if ((_kickedBall = _ballEmitter->PullKickBallFromBalls())) {
                const auto way = holder(Ball);
                way->SetActive(true);
                _kickedBall->SetParent(way->FindBelow("ball"), Keep::LOCAL);
                _kickedBall->Place().SetPosition({});
            }
            break;
        // Not awaited, as events come from within the player's update and must not hold it up.
        case SekibanStart: Start(raiseTablets()); break;
        case BallBure:
            // One less than there are results: ten results allow nine particles.
            if (const auto comets = holder(BallBure)->GetFirstBelow<ParticleSystem>()) comets->SetMost(int(draw.rewardItemList.size()) - 1);
            break;
        case Flag:
            // One chance for all the flags together, so they turn golden at the same time or not
            // at all.
            if (draw.IsHighGradeEffect && GachaUtil::Lottery(_goldFlagParcentage, 100))
                for (const auto flag : holder(Flag)->GetBelow<ImageSelecter>()) flag->SetValue(GOLDEN);
            break;
        // Taps before this event don't skip anything.
        case SkipOn: _enableSkip = true; break;
        case CutInHighGrade:
            // This cut-in shows the ball and depends on shootIsKira, the condition under which
            // Load prepares the shining model.
            _cutInParentObj->SetActive(draw.shootIsKira);
            _cutInBallObj->SetActive(true);
            _cutInSekibanObj->SetActive(false);
            // Needs the ball that BallHit has hung up earlier in the scene.
            if (draw.shootIsKira && _kickedBall) _ballEmitter->Change(_kickedBall, BallEmitter::SHINING);
            break;
        case CutInKira:
            // The tablet's cut-in is left out with the wide tablet, even when a high grade is
            // announced.
            _cutInParentObj->SetActive(draw.IsHighGradeEffect && !draw.useWideSekiban);
            _cutInBallObj->SetActive(false);
            _cutInSekibanObj->SetActive(true);
            break;
        case CutInEnd: _cutInParentObj->SetActive(false); break;
    }
}

}    // namespace gacha
