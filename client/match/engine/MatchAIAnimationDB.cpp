/*
 * Loads the table of player motions from JSON, turns a row of it from the scene's axes into the
 * match AI's, and by way of that conversion writes each action's duration, kick moment and
 * displacement into the AI's setup.
 */
#include "client/match/engine/MatchAIAnimationDB.h"

#include "client/Client.h"
#include "client/match/engine/AIMatchInfo.h"
#include "engine/asset/AssetKind.h"

#include <numbers>

namespace match::ai {

namespace {

[[maybe_unused]] const bool KNOWN = AddAssetKind<MatchAIAnimationDB>({"asset"}, [](const AssetFile& file) {
    auto times = std::make_shared<MatchAIAnimationDB>();
    Read(*times, ParseJson(file.bytes));
    return times;
});

}    // namespace

AIAnimationInfo MatchAIAnimationDB::GetInfo(DravoDef::PlayerAction action) const {
    // A raw 20479 is a full turn. The sign flips along with Z, since mirroring an axis reverses
    // rotation: 5120 becomes about -1.57.
    constexpr float SHORT_TO_RADIANS = 360 / 20479.F * -std::numbers::pi_v<float> / 180;
    // An action's five numbers lie together, so action 3 starts at 15.
    const auto* info = &m_infos.at(std::size_t(action) * Max_);
    return {info[PosX], -info[PosZ], float(info[RotY]) * SHORT_TO_RADIANS, info[TotalFrame], info[HitFrame]};
}

void SetActionTimes(DravoInterface::drvInitData& setup, const MatchAIAnimationDB* motions) {
    const auto ms = [](int frames) { return std::uint16_t(float(frames * 1000) * float(Frame2Second)); };
    for (std::size_t i = 0; i < setup.aAction.size(); i++) {
        auto& action = setup.aAction[i];
        action.uMSec = 1000;
        action.vMove = {1, 0};
        if (!motions) continue;
        const auto motion = motions->GetInfo(DravoDef::PlayerAction(i));
        // A HitFrame below 0 is raised to 0 first, as the unsigned result has no negatives.
        action = {ms(motion.TotalFrame), ms(std::max(motion.HitFrame, 0)), {std::int16_t(motion.RootMotionX), std::int16_t(motion.RootMotionZ)}};
    }
}

}    // namespace match::ai
