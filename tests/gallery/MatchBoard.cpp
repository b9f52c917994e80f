#include "tests/gallery/MatchBoard.h"

#include "engine/anim/Animator.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Bundles.h"

STORED(MatchBoard, _stage)
HANDLERS(MatchBoard, OnShow, OnTrigger, OnSpeed)

void MatchBoard::OnShow(std::string layout) {
    for (const auto old : _stage->Children()) Destroy(old);
    Spawn(*Bundles::Find("qm/ma/ma2d")->Load<Blueprint>(layout), _stage);
}

void MatchBoard::OnTrigger(std::string name) {
    for (const auto animator : _stage->GetBelow<Animator>()) animator->SetTrigger(name);
}

void MatchBoard::OnSpeed(float speed) {
    for (const auto animator : _stage->GetBelow<Animator>()) animator->SetSpeed(speed);
}

