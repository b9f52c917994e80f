// How long the players' motions take, as the match AI wants to know it.
#pragma once

#include "client/match/engine/DravoDef.h"
#include "engine/asset/Asset.h"
#include "engine/data/Data.h"

#include <array>

namespace DravoInterface { struct drvInitData; }

namespace match::ai {

struct AIAnimationInfo {
    int RootMotionX = 0, RootMotionZ = 0;          // centimetres, as the match AI sees them
    float RootRotY = 0;                            // radians
    int TotalFrame = 0, HitFrame = 0;              // 30 a second; below 0 the ball is met at once
};

struct MatchAIAnimationDB : engine::Asset {
    enum Info { PosX, PosZ, RotY, TotalFrame, HitFrame, Max_ };
    std::array<std::int16_t, DravoDef::PLAYERACTION_NUM * Max_> m_infos{};     // five for each action, as the scene sees them
    RECORD(m_infos)

    AIAnimationInfo GetInfo(DravoDef::PlayerAction action) const;
};

// Fills the times of all actions. Without motions each takes a second and the kick comes at once.
void SetActionTimes(DravoInterface::drvInitData& setup, const MatchAIAnimationDB* motions);

}    // namespace match::ai
