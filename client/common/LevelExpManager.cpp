/*
 * Works out levels and the gauge from a table of the total experience that each level needs.
 * SetLevelExpInfo takes the table and the amounts, UpdateParam only new amounts. The results stay
 * as they were until Calculate is called.
 */
#include "client/common/LevelExpManager.h"

#include <algorithm>

void LevelExpManager::SetLevelExpInfo(std::uint64_t before, std::uint64_t add, Levels levels) {
    _levels = std::move(levels);
    if (!_levels.empty()) _max = _levels.rbegin()->second;
    UpdateParam(before, add);
}

void LevelExpManager::UpdateParam(std::uint64_t before, std::uint64_t add) {
    // Limited first, so that the subtraction below can't wrap. With a maximum of 1000, 900 + 300
    // adds just 100.
    _before = std::min(before, _max);
    _add = std::min(add, _max - _before);
}

LevelExpManager::Reached LevelExpManager::getLevel(std::uint64_t exp) const {
    Reached reached;
    for (auto& [level, needed] : _levels) {
        if (needed > exp) break;
        reached.level = level;
    }
    reached.isMax = _levels.empty() || reached.level >= _levels.rbegin()->first;
    return reached;
}

std::uint64_t LevelExpManager::needed(std::uint32_t level) const {
    const auto found = _levels.find(level);
    return found == _levels.end() ? 0 : found->second;
}

void LevelExpManager::Calculate() {
    if (_levels.empty()) return;
    const Reached before = getLevel(_before), after = getLevel(_before + _add);
    levelBefore = before.level, isLevelMaxBefore = before.isMax;
    levelAfter = after.level, isLevelMaxAfter = after.isMax;
    levelAdd = levelAfter - levelBefore;
    levelNext = levelAfter + !isLevelMaxAfter;

    // At the last level the gauge spans the level before, so it's full. With needs of 0, 100 and
    // 300, 300 gives 200 / 200, while 150 gives 50 / 200.
    expMin = levelNext == 1 ? 0 : needed(isLevelMaxAfter ? levelAfter - 1 : levelAfter);
    expMax = needed(levelNext);
    expNow = isLevelMaxAfter ? _max : _before + _add;
    expAddNext = expNow - _before;
    expNext = expMax - expMin;
    expPrevToNow = expNow - expMin;
    expNowToNext = expMax - expNow;
}

float LevelExpManager::GetExpGaugeRate() const {
    return expMax > expMin ? std::clamp(float(expPrevToNow) / float(expMax - expMin), 0.f, 1.f) : 0;
}
