// Shows a cut scene with its panels, or only panels, and gives way to its next stage.
#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/playback/stage/ShownStage.h"
#include "client/match/playback/stage/StagePanel.h"
#include "client/match/presentation/CutScenePlayer.h"
#include "client/match/presentation/MatchIndicatorMan.h"
#include "client/match/presentation/MatchResourceMan.h"
#include "client/match/presentation/MatchSoundMan.h"
#include "client/model3d/player/PlayerModel.h"
#include "engine/asset/Blueprint.h"

namespace match::stage {

using cutscene::CutScenePlayer, cutscene::CutSceneTrackTarget;
using defines::Side;
using panel::MatchPanelMan;

namespace {

ENUM(CutSceneSource, Data, Selector)
constexpr int ELEVEN = 11;

struct MatchStageCutSceneConfig : ShownStageConfig {
    CutSceneSource CutSceneSource{};                   // its panel may choose the cut scene
    std::string CutScene;
    bool Loop = false, FixedMoving = false;            // fixed: the way of things isn't stretched to the pitch
    std::string NextStage;
    std::vector<std::shared_ptr<Blueprint>> Blueprints;    // things that are there meanwhile
    RECORD_ON(ShownStageConfig, CutSceneSource, CutScene, Loop, FixedMoving, NextStage, Blueprints)
};

}    // namespace

// Init makes the panels and finds the scene if the config names it. Run may take the scene from
// the panel instead, waits until it can be played, and plays it until a tap, its end or the panel
// stops it; Quit puts the match's objects back. At each take clearPitch hides what stood on the
// pitch, and objectFor finds what the tracks ask for and switches it on.
class CutSceneStage : public ConfiguredStage<MatchStageCutSceneConfig> {
    COMPONENT(CutSceneStage, MatchStage)

    using Names = std::array<std::string, ELEVEN>;

    std::optional<Show> _show;
    std::shared_ptr<const cutscene::CutScene> _cutScene;
    // Made at first use and then kept, so that a target means the same player in all takes of this
    // stage. The optional tells a list not yet made from one without players.
    std::array<std::optional<Names>, defines::SIDE_NUM> _players, _someone;
    std::vector<Ref<Object>> _things;
    bool _needsFadeOut = false;

    const Names& playersOf(Side side);
    const Names& someoneOf(Side side);
    Ref<Object> objectFor(CutSceneTrackTarget target);
    void clearPitch();

public:
    void Init() override;
    Steps<StageResult> Run() override;
    void Quit() override;
};

STORED(CutSceneStage)

namespace {

const bool KNOWN = AddStage<MatchStageCutSceneConfig, CutSceneStage>();

stats::MatchStats& board() { return *MatchCommon::Common().Stats; }

}    // namespace

void CutSceneStage::Init() {
    _show.emplace(*_config);
    // With Selector the scene stays empty here: Run asks the panel for it, and that is only made
    // below.
    if (_config->CutSceneSource == CutSceneSource::Data && MatchCommon::Common().CutSceneDB)
        _cutScene = MatchCommon::Common().CutSceneDB->Find<cutscene::CutScene>(_config->CutScene);
    _show->CreatePanels();
    _show->StartMusic();
}

Steps<StageResult> CutSceneStage::Run() {
    const StageResult next = ReplaceStage(_config->NextStage);
    bool mirrorsLeftRight = false, mirrorsHomeAway = false;
    if (_config->CutSceneSource == CutSceneSource::Selector) {
        const auto* selector = dynamic_cast<const ICutSceneSelector*>(_show->Panel());
        if (selector) _cutScene = selector->CutScene();
        // Without a panel, or with one that can't choose, the cast gives null and _cutScene is
        // still empty. The stage then gives way at once, so selector can be used unchecked below.
        if (!_cutScene) {
            co_yield next;
            co_return;
        }
        mirrorsLeftRight = selector->IsMirrorLeftRight();
        mirrorsHomeAway = selector->IsMirrorHomeAway();
    }
    // Either of the two is enough. With a panel alone the player is given no scene, and a tap or
    // the panel ends the stage.
    if (!_cutScene && !_show->Panel()) {
        co_yield next;
        co_return;
    }
    CutScenePlayer player(_cutScene, [this](CutSceneTrackTarget target) { return objectFor(target); }, mirrorsLeftRight, mirrorsHomeAway, !_config->FixedMoving);
    player.Loop = _config->Loop;
    // Each take starts from an empty pitch, so nobody from the take before is left standing in the
    // picture.
    player.OnTakeStarted = [this] { clearPitch(); };
    // Show comes after the yield, so a player that is ready at once never brings up the indicator.
    for (; !player.IsReady(); MatchIndicatorMan::Show()) co_yield {};
    MatchIndicatorMan::Hide();
    for (auto& blueprint : _config->Blueprints) if (blueprint) _things.push_back(Spawn(*blueprint, MatchCommon::Common().RootTransform));

    sound::MatchSoundMan::PlaySE(_config->StartSE);
    MatchPanelMan::FadeIn(0);
    while (true) {
        Time->RemainDeltaTime += std::max(0.0, player.UpdateDelta(Time->DeltaTime));
        MatchCommon::Common().PlaybackManager->UpdateDeltaTexAnim(Time->DeltaTime);
        // Without a scene the player's finish doesn't count, or it could end a stage that shows
        // only a panel.
        if (_show->TakeTap() || (_cutScene && player.IsFinished()) || _show->IsPanelOver()) break;
        // Set once a pass has gone by without an end. A stage that is over on its first pass, or
        // never began to play, leaves without the closing sound and fade.
        _needsFadeOut = true;
        co_yield {};
    }
    co_yield next;
}

void CutSceneStage::Quit() {
    if (std::exchange(_needsFadeOut, false)) {
        sound::MatchSoundMan::PlaySE(_config->EndSE);
        MatchPanelMan::FadeOut(0);
    }
    if (_show) _show->End();
    // The list is emptied as it is taken, so a second Quit has nothing left to destroy. A thing
    // may be gone already, hence the check.
    for (const auto thing : std::exchange(_things, {})) if (thing) Destroy(thing);
    MatchIndicatorMan::Hide();
    // Undoes clearPitch, which switched off the ball and the players.
    MatchResourceMan::SetupMatchObjects();
    MatchCommon::Common().PlaybackManager->RestoreSceneObjectVisibility();
}

// ---- Who takes part ------------------------------------------------------------------------------------------------

void CutSceneStage::clearPitch() {
    // The setup has to come first, as the lines below then change which objects are active.
    MatchResourceMan::SetupMatchObjects();
    const auto set = [](const std::string& name, bool on) { if (const auto object = board().FindNamedObject(name)) object->SetActive(on); };
    set("stadium", true);
    set("ball", false);
    set(Util::RefereeName(0), false);
    for (int i = 0; i < defines::SIDE_NUM * defines::MEMBER_NUM; i++) set(Util::PlayerName(PlayerID::OfIndex(i)), false);
}

// Those on the pitch whose models are there.
const CutSceneStage::Names& CutSceneStage::playersOf(Side side) {
    auto& names = _players[std::size_t(side)];
    if (names) return *names;
    names.emplace();
    std::size_t count = 0;
    for (PlayerID id{side, 0}; id.No < defines::MEMBER_NUM && count < names->size(); id.No++) {
        const auto object = MatchCommon::Common().PlaybackManager->IsPlayerExists(id) ? board().FindPlayer(id) : nullptr;
        const auto model = object ? object->Get<model3d::PlayerModel>() : nullptr;
        // An object without a PlayerModel counts as ready; one whose model isn't finished is
        // passed over. Names are packed to the front and the rest stay empty, which someoneOf
        // relies on. As the list is kept, a model finished later doesn't get in.
        if (object && (!model || model->IsFinished())) (*names)[count++] = object->Name();
    }
    return *names;
}

const CutSceneStage::Names& CutSceneStage::someoneOf(Side side) {
    auto& names = _someone[std::size_t(side)];
    if (names) return *names;
    names = playersOf(side);
    // The first empty name marks the end of the players. With nine of them count is 9: only those
    // are shuffled, slots 9 and 10 stay empty, and a target pointing there gets no object.
    const int count = int(std::ranges::find(*names, "") - names->begin());
    for (int i = 0; i < count; i++) std::swap((*names)[std::size_t(i)], (*names)[std::size_t(Util::Rnd(Util::RndType::Demo, count))]);
    return *names;
}

Ref<Object> CutSceneStage::objectFor(CutSceneTrackTarget target) {
    using enum CutSceneTrackTarget;
    using enum defines::TeamTarget;
    if (target == None) return MatchCommon::Common().RootTransform;
    const auto at = [&](CutSceneTrackTarget first, int count) {    // its number in that group, or -1
        const int no = int(target) - int(first);
        // The third of a group gives 2, as names are counted from 0.
        return no < count ? no : -1;
    };
    const auto named = [](const Names& names, int no) { return names[std::size_t(no)].empty() ? Ref<Object>() : board().FindNamedObject(names[std::size_t(no)]); };
    // There may be fewer changes than targets. A -1 turned into size_t is larger than the size of
    // the list, so it gives nothing either.
    const auto changed = [](const std::vector<PlayerID>& players, int no) { return std::size_t(no) < players.size() ? board().FindPlayer(players[std::size_t(no)]) : nullptr; };
    Ref<Object> object;
    // From here on the tests go up through the values of the enum, and each relies on the ones
    // before it having failed. A new target has to be placed in the enum and in this chain alike.
    if (target >= Object0) return {};
    if (target == Camera) object = board().FindNamedObject("camera anim");
    else if (target == Ball) object = board().FindNamedObject("ball");
    else if (target < PlayerAway1) object = named(playersOf(Side::Home), at(PlayerHome1, ELEVEN));
    else if (target < OurTeam1) object = named(playersOf(Side::Away), at(PlayerAway1, ELEVEN));
    else if (target < TheirTeam1) object = named(playersOf(TeamTargetEx::GetSide(Our)), at(OurTeam1, ELEVEN));
    else if (target < In1) object = named(playersOf(TeamTargetEx::GetSide(Their)), at(TheirTeam1, ELEVEN));
    else if (target < Out1) object = changed(board().InPlayers, at(In1, ELEVEN));
    else if (target < Target) object = changed(board().OutPlayers, at(Out1, ELEVEN));
    else if (target == Target) object = board().FindPlayer(board().TargetPlayer);
    else if (target < Referee1) object = at(Sub1, 10) < 0 ? Ref<Object>() : board().SubPlayers[std::size_t(at(Sub1, 10))];
    else if (target < OurTeamSomeone1) object = board().FindNamedObject(Util::RefereeName(at(Referee1, 3)));
    else if (target < TheirTeamSomeone1) object = named(someoneOf(TeamTargetEx::GetSide(Our)), at(OurTeamSomeone1, ELEVEN));
    else if (at(TheirTeamSomeone1, ELEVEN) >= 0) object = named(someoneOf(TeamTargetEx::GetSide(Their)), at(TheirTeamSomeone1, ELEVEN));
    // clearPitch has switched most of them off, so being asked for is what brings an object back
    // into the picture.
    if (object) object->SetActive(true);
    return object;
}

}    // namespace match::stage
