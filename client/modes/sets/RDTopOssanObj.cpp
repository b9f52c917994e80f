/*
 * Loads the walking animation and then crosses the screen without end, turning round after each
 * crossing; if loading fails, he doesn't walk at all.
 */
#include "client/modes/sets/RDTopOssanObj.h"

#include "client/common/Constants.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/modes/sets/RDCommon.h"
#include "engine/data/Random.h"

STORED(RDTopOssanObj, _vanimObj)

Routine RDTopOssanObj::walk() {
    constexpr float MOVE_LENGTH_PER_SEC = 100;
    constexpr int OF = 1000, HIYOKO_CHANGE_RATE = 50, LEAST_BETWEEN = 5, MOST_BETWEEN = 20;
    auto& random = engine::Random::Shared();
    if (!co_await _vanimObj->Load(RDCommon::BUNDLE_PATH, "RD_ani_walk_vanim", "RD_ani_walk_info")) co_return;
    const float end = Constants::VirtualScreen::CalcSafeScreenWidth(1.5f) * 0.75f, y = Place().AnchoredPosition().y;
    float way = random.Next(0, OF) < OF / 2 ? 1.f : -1.f;          // 1: to the right
    for (int ordinary = 0;; way = -way) {
        // The chance is 50 in 1000, but it isn't drawn while ordinary is above 0. If ordinary was
        // set to 5, the next five walks are plain and the sixth may be a chick again.
        const bool isHiyoko = ordinary-- <= 0 && random.Next(0, OF) < HIYOKO_CHANGE_RATE;
        if (isHiyoko) ordinary = random.Next(LEAST_BETWEEN, MOST_BETWEEN);
        _vanimObj->PlayClip("_root.mc_walk", std::string(way > 0 ? "strt_left" : "strt_right") + (isHiyoko ? "2" : ""));
        // x runs from -end to end both ways; multiplying by way mirrors it for the walk to the
        // left.
        for (float x = -end; x < end; x += MOVE_LENGTH_PER_SEC * float(World::Delta())) {
            Place().SetAnchoredPosition({way * x, y});
            co_await NextFrame;
        }
    }
}
