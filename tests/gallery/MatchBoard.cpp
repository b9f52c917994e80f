/*
 * Drives the display of a match by hand: creation builds the match and shows its panels, each
 * update moves the people, and the handlers pass made-up events to MatchEventMan or act on the
 * animators. _match must exist before an update or a handler runs, and it lives until
 * OnDestroyed(). _stage holds the layout that was asked for last.
 */
#include "tests/gallery/MatchBoard.h"

#include "client/match/playback/MatchCommon.h"
#include "engine/anim/Animator.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Bundles.h"

using namespace match;

STORED(MatchBoard, _stage)
HANDLERS(MatchBoard, OnCutIn, OnTime, OnGoal, OnShootout, OnKick, OnShow, OnTrigger, OnSpeed)

void MatchBoard::OnCreated() {
    _match = std::make_unique<MadeUpMatch>();
    for (const char* panel : {"Score", "Radar", "CutInMan"}) _match->Show(panel);
}

void MatchBoard::OnUpdate() {
    for (int i = 0; i < 23; ++i) {
        const auto who = MatchCommon::Common().RootTransform->Children()[std::size_t(i)];
        // The offset of 1.7 per person spreads them along one common path, within 44 to either
        // side and 30 in depth.
        const float time = float(World::Time()) * 0.3f + float(i) * 1.7f;
        who->Place().SetPosition({std::sin(time) * 44, 0, std::cos(time * 1.3f) * 30});
    }
}

void MatchBoard::OnCutIn() { MatchEventMan::GetInstance()->OnSetplayStarted({}, CSDEF::MATCH::SETPLAY::CK); }
void MatchBoard::OnTime(int seconds) { MatchEventMan::GetInstance()->InvokeTimeChanged(defines::MatchHalf::First, seconds); }
void MatchBoard::OnGoal() { MatchEventMan::GetInstance()->InvokeScoreChanged(defines::Side::Home, 2); }
void MatchBoard::OnShootout() {
    MatchEventMan::GetInstance()->OnPenaltyShootoutStarted();
    _match->Show("PenaltyShootoutScore");
}
void MatchBoard::OnKick() {
    // Sides take turns, the round rises every second kick, and each third kick passes false:
    // _kicks = 5 gives side 1, round 2, false.
    MatchEventMan::GetInstance()->OnPenaltyShootoutKicked({defines::Side(_kicks % 2), _kicks / 2}, _kicks % 3 != 2);
    ++_kicks;
}

void MatchBoard::OnShow(std::string layout) {
    for (const auto old : _stage->Children()) Destroy(old);
    Spawn(*Bundles::Find("qm/ma/ma2d")->Load<Blueprint>(layout), _stage);
}

void MatchBoard::OnTrigger(std::string name) {
    for (const auto animator : _stage->GetBelow<Animator>()) animator->SetTrigger(name);
}

void MatchBoard::OnSpeed(float speed) {
    _match->Man()->SetSpeed(speed);
    for (const auto animator : FindAll<Animator>()) animator->SetSpeed(speed);
}
