// Works out levels and gauges from experience: before a gain, and after it.
#pragma once

#include <cstdint>
#include <map>

class LevelExpManager {
public:
    using Levels = std::map<std::uint32_t, std::uint64_t>;    // the experience that each level needs

    void SetLevelExpInfo(std::uint64_t before, std::uint64_t add, Levels levels);
    void UpdateParam(std::uint64_t before, std::uint64_t add);
    void Calculate();                              // what stands below; nothing without levels
    float GetExpGaugeRate() const;                 // 0 to 1

    std::uint32_t levelBefore = 0, levelAfter = 0, levelAdd = 0;
    std::uint32_t levelNext = 0;                   // that the gauge leads to; at the highest level this one
    bool isLevelMaxBefore = false, isLevelMaxAfter = false;
    std::uint64_t expMin = 0, expMax = 0;          // the ends of the gauge
    std::uint64_t expNow = 0;
    std::uint64_t expNext = 0, expPrevToNow = 0, expNowToNext = 0, expAddNext = 0;

private:
    struct Reached {
        std::uint32_t level = 1;
        bool isMax = true;
    };
    Reached getLevel(std::uint64_t exp) const;
    std::uint64_t needed(std::uint32_t level) const;

    Levels _levels;
    std::uint64_t _before = 0, _add = 0, _max = 0;
};
