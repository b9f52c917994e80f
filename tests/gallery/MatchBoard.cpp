#include "tests/gallery/MatchBoard.h"

#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "engine/anim/Animator.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Bundles.h"
#include "engine/asset/Resources.h"
#include "tests/gallery/MadeUpMatch.h"

using namespace match;
using namespace match::panel;

STORED(MatchBoard, _stage)
HANDLERS(MatchBoard, OnCutIn, OnTime, OnGoal, OnShootout, OnKick, OnShow, OnTrigger, OnSpeed)

void MatchBoard::OnCreated() {
    const auto bundle = Bundles::Find("qm/ma/mama");
    MatchCommon::Init();
    auto& match = MatchCommon::Common();
    match.RootTransform = NewObject("match");
    match.PanelDB = bundle->Load<Store>("PanelDB");
    match.Config = std::make_shared<MatchPlaybackConfig>();
    match.Data = MadeUpMatch();
    match.Stats = std::make_shared<stats::MatchStats>();
    for (int i = 0; i < 36; ++i) if (i % 18 < 11) NewObject(Util::PlayerName(PlayerID::OfIndex(i)), match.RootTransform);
    NewObject("ball", match.RootTransform);
    MatchPanelMan::Init();
    MatchPanelMan::Setup(*bundle->Load<Store>("PanelMan")->Find<MatchPanelManConfig>("PanelMan"));
    for (const char* panel : {"Score", "Radar", "CutInMan"}) show(panel);
}

void MatchBoard::show(const std::string& panel) {
    _panels.push_back(MatchPanel::CreatePanel(panel));
    MatchPanelMan::AddPanel(PanelLayer::HUD, _panels.back().get());
}

void MatchBoard::OnUpdate() {
    for (int i = 0; i < 23; ++i) {
        const auto who = MatchCommon::Common().RootTransform->Children()[std::size_t(i)];
        const float time = float(World::Time()) * 0.3f + float(i) * 1.7f;
        who->Place().SetPosition({std::sin(time) * 44, 0, std::cos(time * 1.3f) * 30});
    }
    MatchPanelMan::UpdateDelta(float(World::Delta()) * _speed);
}

void MatchBoard::OnDestroyed() {
    _panels.clear();
    MatchPanelMan::Quit();
    MatchCommon::Quit();
}

void MatchBoard::OnCutIn() { MatchEventMan::GetInstance()->OnSetplayStarted({}, CSDEF::MATCH::SETPLAY::CK); }
void MatchBoard::OnTime(int seconds) { MatchEventMan::GetInstance()->InvokeTimeChanged(defines::MatchHalf::First, seconds); }
void MatchBoard::OnGoal() { MatchEventMan::GetInstance()->InvokeScoreChanged(defines::Side::Home, 2); }
void MatchBoard::OnShootout() {
    MatchEventMan::GetInstance()->OnPenaltyShootoutStarted();
    show("PenaltyShootoutScore");
}
void MatchBoard::OnKick() {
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
    _speed = speed;
    for (const auto animator : FindAll<Animator>()) animator->SetSpeed(speed);
}
