// A draw as a show: balls roll through the stadium, a tap, one of them is kicked into the night, tablets rise, and each card
// is revealed, the best one last. Its cut scenes say when what happens, by numbered events; the things that they call by
// numbers stand below Objects, named like "2004_Ball".
#pragma once

#include "client/gacha/staging/BallEmitter.h"
#include "client/gacha/staging/DrumReels.h"
#include "client/gacha/staging/GachaSound.h"
#include "client/match/presentation/CutScenePlayer.h"
#include "engine/ui/Pointer.h"

namespace engine { class Animator; class Text; }
namespace GachaCommon { struct RewardItemElm; }
namespace match::render { class MatchRenderShadowComponent; }
class CardView;
class RarityStar;
class TweenManager;

namespace gacha {

class GachaComponent : public Component, public PointerDownHandler {
    COMPONENT(GachaComponent, Component)

    using CutScene = match::cutscene::CutScene;
    using Hit = match::cutscene::CutSceneHit;
    using Reward = GachaCommon::RewardItemElm;

    Ref<Object> _root, _objects, _tablets, _uiObj;     // what stands in the stadium; the display over it
    Ref<Camera> _camera;
    Ref<Object> _lens;                                 // lies over its picture, numbered like the objects
    Ref<Animator> _animator;                           // of the staging itself: how fast it goes
    Ref<match::render::MatchRenderShadowComponent> _shadows;
    Ref<Object> TapScreenObj, TapScreenLastImg, _cutInParentObj, _cutInBallObj, _cutInSekibanObj, _captions;
    Ref<Animator> _card;                               // has a way to appear for each rarity
    Ref<CardView> _cardView;                           // to be copied
    Ref<RarityStar> _stars;
    Ref<Object> _gradeObj, _kiraObj, _newObj, _gradeCover;   // the cover lies on the card's own picture
    Ref<DrumReelsController> _drumReelsController;
    Ref<Object> _cardNumObj;
    Ref<Text> _cardNumCurrent, _cardNumMax;
    Ref<TweenManager> _cardNumTween;                   // of the number, with each card
    float _goldFlagParcentage = 50;                    // so often flags are golden when a card is announced

    std::shared_ptr<const Store> _cutScenes;
    std::optional<match::cutscene::CutScenePlayer> _player;
    std::optional<BallEmitter> _ballEmitter;
    std::optional<GachaSound> _sound;
    std::map<std::uint32_t, Ref<CardView>> _cardViews; // by card
    Ref<Object> _playerModelObj, _stadiumModelObj, _kickedBall;
    std::shared_ptr<anim3d::Anim3DHrc> _bones;
    std::vector<std::pair<Ref<Camera>, std::uint32_t>> _otherCameras;      // that would show the stadium too, with their layers
    int _tappedFrame = -1;
    float _cutScenePlaySpeed = 1;
    bool _enableSkip = false, _isSkip = false, _isMatch = false;

    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override;
    void OnPointerDown(const PointerEvent&) override;

    Routine play();
    Routine load();
    Routine dressPlayer();
    Routine loadCard(std::uint32_t cardId);
    void showCaptions();
    Routine waitForTap();
    Routine kick(std::shared_ptr<const CutScene> first);
    Routine showMain(std::shared_ptr<const CutScene> main);
    Routine raiseTablets();
    Routine showCards();
    Routine showCard(Reward reward, DrumPlayType reels);
    Routine MoveToResultScene();

    using Handler = std::function<void(const Hit&)>;
    void playCutScene(std::shared_ptr<const CutScene> scene, bool loop, Handler extra = {});
    Ref<Object> selectTarget(match::cutscene::CutSceneTrackTarget target) const;
    Ref<Object> holder(int objectId) const;
    void setLens(int objectId);
    void OnPlaySpeed(float speed) { _cutScenePlaySpeed = speed; }
    void OnEventStart(const Hit& event);
    void onMainEvent(const Hit& event);
    void fade(const Hit& event, bool out);

public:
    bool IsReady = false;                              // or over already, if something is missing
};

}    // namespace gacha
