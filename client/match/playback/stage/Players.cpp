// Who is on the pitch: substitutions and sendings-off. Neither happens when it's announced. A substitute comes on when his
// model is ready and the change has been shown; who was sent off leaves before the next scene.
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/actors/PlayerController.h"
#include "client/match/playback/common/BallController.h"
#include "client/match/playback/stage/MatchPlayback.h"
#include "client/match/presentation/MatchResourceMan.h"
#include "client/model3d/player/PlayerModel.h"
#include "engine/anim/Smooth.h"

namespace match::playback {

using defines::Side;

// Keeps the slots of the footballers, with their controllers and scene objects, and changes who
// fills them during a match. A substitution is noted on the board at its time, while a polled
// setup gets the model ready; ChangeMembers then applies what was noted, once no setup is pending.
// Both the setup and the change go through activate, and the second of them shows the man. Whoever
// leaves is cleared out by kickOut, which empties his slot. Apart from that, makeWay shifts active
// players a little sideways, keeping its state in the same slots from one call to the next.
void MatchPlayback::CreatePlayer(PlayerID id, Ref<Object> object, bool isKeeper) {
    if (!object) return;
    slotOf(id) = {CreatePlayerController(_scheduler, *this, id, object, isKeeper), object, id.No < 11};
}

PlayerController* MatchPlayback::GetPlayerCtrl(PlayerID id) { return id.IsValid() ? slotOf(id).ctrl.get() : nullptr; }
bool MatchPlayback::IsPlayerExists(PlayerID id) { return id.IsValid() && slotOf(id).isActive; }
Vec3 MatchPlayback::GetPlayerPos(PlayerID id) {
    const auto* player = GetPlayerCtrl(id);
    return player ? player->CurrentPos() : Vec3();
}

// The lowest number that keeps goal, else his team's first.
PlayerID MatchPlayback::keeperAgainst(PlayerID kicker) {
    const Side side = kicker.Side == Side::Home ? Side::Away : Side::Home;
    for (int no = 0; no < defines::MEMBER_NUM; no++)
        if (const auto* player = GetPlayerCtrl({side, no}); player && player->IsKeeper()) return {side, no};
    return {side, 0};
}

// A model that fails is tried once more; then play goes on without it.
void MatchPlayback::setUpModel(PlayerID id) {
    // Nothing is built yet: the closure waits in _modelSetups and is run by IsChangeMembersReady,
    // true meaning it can be dropped. Its tries and building live on between those runs.
    _modelSetups.push_back([this, id, tries = 0, building = Running()]() mutable {
        if (building) return false;
        const auto object = slotOf(id).object;
        const auto model = object ? object->Get<model3d::PlayerModel>() : nullptr;
        if (model && !model->IsFinished()) {
            // The first two runs that find the model unfinished start a build, and the third gives
            // up. Returning false keeps the closure for the next poll.
            if (++tries <= 2) return building = MatchResourceMan::Instance()->SetupPlayerAsync(id), false;
            LogError(object, "the model of a substitute can't be made");
        }
        // Reached after a failure as well, since otherwise the setup would stay in the list and
        // hold up ChangeMembers for good.
        return activate(id), true;
    });
}

void MatchPlayback::ChangeMember(double time, Side side, int outMemberNo, int inMemberNo, bool) {
    fence(time);
    // Asked for at once and not at the given time, so the model can be made before the change is
    // due.
    setUpModel({side, inMemberNo});
    at(time, [=, this] {
        board().MemberChanges.push_back({side, inMemberNo, outMemberNo});
        _hub->InvokePlayerChanged(side, inMemberNo, outMemberNo);
    });
}

void MatchPlayback::JudgeKickedOut(double time, PlayerID playerId, bool) {
    // Only a note on the board; the slot stays filled until kickOut is called for him.
    at(time, [=] { board().KickedOutMembers.push_back({playerId}); });
}

bool MatchPlayback::IsChangeMembersReady() {
    // Asking also does the work: one call runs every pending setup once, so it has to be called
    // again and again. Nothing run from here may add to _modelSetups while it is being gone
    // through.
    std::erase_if(_modelSetups, [](auto& isFinished) { return isFinished(); });
    return _modelSetups.empty();
}

bool MatchPlayback::ChangeMembers() {
    if (!IsChangeMembersReady()) return false;
    // The list is taken off the board before it is worked through, so no change is applied twice.
    for (auto& change : std::exchange(board().MemberChanges, {}))
        changePlayer(change.Side, change.OutPlayerNo, change.InPlayerNo);
    return true;
}

// The newcomer takes over role and position first, because kickOut at the end wipes the slot that
// leaving refers to. Without an object for him the other still goes.
void MatchPlayback::changePlayer(Side side, int outNo, int inNo) {
    const Slot& leaving = slotOf({side, outNo});
    const Slot& coming = slotOf({side, inNo});
    if (coming.object) {
        activate({side, inNo});
        if (leaving.ctrl) coming.ctrl->SetKeeper(leaving.ctrl->IsKeeper());
        // One check stands for both numbers by asking for the higher: with 9 off and 14 on, it
        // asks for 14.
        if (const auto data = MatchCommon::Common().Data; data && data->IsContainData({side, std::max(outNo, inNo)})) {
            auto& players = data->TeamsData.at(std::size_t(side)).PlayersData;
            const auto& place = players[std::size_t(outNo)];
            players[std::size_t(inNo)].Position = place.Position;          // cards name it
            players[std::size_t(inNo)].PositionClass = place.PositionClass;
        }
    }
    kickOut({side, outNo});
}

// It takes two calls: his model is ready, and he was sent on.
void MatchPlayback::activate(PlayerID id) {
    Slot& slot = slotOf(id);
    // Someone already active is left as he is, so a third call changes nothing.
    if (!slot.object || slot.isActive) return;
    // True only at the second call, so he stays unseen while he is merely ready.
    if (slot.isDelayedActivation) slot.object->SetActive(true);
    slot.ctrl->ChangeSceneObject(slot.object);
    (slot.isDelayedActivation ? slot.isActive : slot.isDelayedActivation) = true;
    slot.ctrl->Skip(_currentTime);
}

void MatchPlayback::kickOut(PlayerID id) {
    Slot& slot = slotOf(id);
    // Must come before the slot is emptied, as the controller's address is what finds its tasks.
    if (slot.ctrl) _scheduler.CancelTaskesOnOrAfter(0, slot.ctrl.get());
    if (auto* ball = GetBallCtrl(); ball && board().BallPlayer == id) ball->SetBallOwnerImmediatery({});
    if (slot.object) Destroy(slot.object);
    // From here GetPlayerCtrl gives null for him and IsPlayerExists false.
    slot = {};
    if (const auto data = MatchCommon::Common().Data; data && data->IsContainData(id)) data->ClearResources(id);
}

// The match AI lets footballers run through one another. Who has nothing to do with the ball goes around.
void MatchPlayback::makeWay(float seconds) {
    constexpr float ROOM = 0.6F, NEAR = 1.5F, FASTEST = 4, SMOOTH_TIME = 0.07F;    // metres, metres a second, seconds
    if (seconds <= 0) return;
    struct Runner { Slot* slot; Vec3 place, velocity, wanted; bool mayGo; };
    std::vector<Runner> runners;
    for (auto& slot : _players) {
        if (!slot.isActive) continue;
        const Vec3 place = slot.ctrl->CurrentPos();
        // Velocity comes from the way gone since the last call: 0.1 m in 0.02 s is 5 m/s. The
        // exchange leaves the present place for the next call.
        runners.push_back({&slot, place, (place - std::exchange(slot.place, place)) * (1 / seconds), {}, slot.ctrl->MayStepAside()});
    }
    for (std::size_t i = 0; i < runners.size(); i++)
        for (std::size_t j = i + 1; j < runners.size(); j++) {
            Runner &a = runners[i], &b = runners[j];
            // The gap ignores steps aside already taken, and seen includes them. Room is measured
            // by the gap, so the wanted shift doesn't shrink while it is being made.
            const Vec3 gap = b.place - a.place, seen = gap + b.slot->aside - a.slot->aside;
            if (gap.Length() > NEAR || !(a.mayGo || b.mayGo)) continue;
            // Past one another each keeps to his side; side by side they keep apart.
            const Vec3 course = b.velocity - a.velocity;
            // Up to 1 m/s between them counts as side by side, from 2 m/s as passing; 1.5 m/s
            // mixes both halves equally.
            const float speed = course.Length(), passing = std::clamp(speed - 1, 0.F, 1.F);
            Vec3 way;
            if (passing > 0) {
                Vec3 across = Vec3(course.z, 0, -course.x) * (1 / speed);
                // Judged by what is seen, so a side once taken tends to be kept even when the bare
                // paths cross.
                if (Dot(seen, across) < 0) across = across * -1;
                // Full room at the moment of passing, none at 1.5 m before or after. At 0.75 m
                // along is 0.5, which leaves 0.6 * 0.75 * 0.75, about 0.34 m.
                const float along = Dot(gap, course) / speed / NEAR, room = ROOM * (1 - along * along) * (1 - along * along);
                way = across * (passing * std::max(room - Dot(gap, across), 0.F));
            }
            if (const float apart = seen.Length(); apart > 0.01F) way = way + seen * ((1 - passing) * std::max(ROOM - gap.Length(), 0.F) / apart);
            // Two who may both step share the way; if only one may, he goes all of it.
            const float share = a.mayGo && b.mayGo ? 0.5F : 1;
            if (a.mayGo) a.wanted = a.wanted - way * share;
            if (b.mayGo) b.wanted = b.wanted + way * share;
        }
    for (auto& [slot, place, velocity, wanted, mayGo] : runners) {
        // With nobody near, wanted is zero, so he drifts back to his own path.
        slot->aside = Smooth(slot->aside, wanted, slot->asideVelocity, SMOOTH_TIME, seconds, FASTEST);
        slot->ctrl->StepAside(slot->aside);
    }
}

void MatchPlayback::RestoreSceneObjectVisibility() {
    for (const auto object : {_stadium, _ballObject}) if (object) object->SetActive(true);
    // A substitute who is still waiting has an object too, and must stay hidden.
    for (auto& slot : _players) if (slot.object) slot.object->SetActive(slot.isActive);
    if (const auto referee = board().FindNamedObject(Util::RefereeName(0))) referee->SetActive(false);
}

}    // namespace match::playback
