#include "tests/gallery/MatchBoard.h"

#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchUtil.h"
#include "engine/anim/Animator.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Bundles.h"
#include "engine/asset/Resources.h"
#include "engine/render/Sprite.h"

using namespace match;
using namespace match::panel;

STORED(MatchBoard, _stage)
HANDLERS(MatchBoard, OnCutIn, OnTime, OnGoal, OnShootout, OnKick, OnShow, OnTrigger, OnSpeed)

namespace {

struct Names : IMatchNames {
    std::string TeamName(defines::Side side) const override { return side == defines::Side::Home ? "青葉港" : "紅ヶ丘ユナイテッド"; }
    std::shared_ptr<Sprite> Emblem(defines::Side) const override { return Resources::Load<Sprite>("ui/ball"); }
    Player PlayerOf(PlayerID) const override { return {"青井 陸", "青井", "ミナト", "CF", 3}; }
    PlayerID PlayerOf(UserID) const override { return {}; }
    std::shared_ptr<Sprite> StampPicture(StampID) const override { return nullptr; }
};

}    // namespace

void MatchBoard::OnCreated() {
    const auto bundle = Bundles::Find("qm/ma/mama");
    const auto root = NewObject("match");
    for (int i = 0; i < 36; ++i) if (i % 18 < 11) NewObject(Util::PlayerName(PlayerID::OfIndex(i)), root);
    NewObject("ball", root);
    Source = {bundle->Load<Store>("PanelDB"), nullptr, "1.0", std::make_shared<Names>(), root, {defines::Side::Home, 8}};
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
        const auto who = Source.Root->Children()[std::size_t(i)];
        const float time = float(World::Time()) * 0.3f + float(i) * 1.7f;
        who->Place().SetPosition({std::sin(time) * 44, 0, std::cos(time * 1.3f) * 30});
    }
    MatchPanelMan::UpdateDelta(float(World::Delta()) * _speed);
}

void MatchBoard::OnDestroyed() {
    _panels.clear();
    MatchPanelMan::Quit();
    Source = {};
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
