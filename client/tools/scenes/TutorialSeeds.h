// Looks for seeds with which the tutorial's match has its lessons in time: two goals of the player's team, a special skill that
// no sense supports, and one that has its sense.
#pragma once

#include "client/match/engine/AIMatchInfo.h"
#include "client/tools/Views.h"

namespace engine { class InputField; }

namespace match::ai { struct MatchAIAnimationDB; }

namespace selbrin {

// Reads a match of which only the goals and skills matter, and when they came.
class TutorialCourse : public match::ai::IAIParser {
public:
    explicit TutorialCourse(float halfMatchTime) : _clockStep(int(HALF / halfMatchTime)) {}

    void Parse(match::ai::AIMatchInfo& info) override;
    void Abort(double) override {}
    bool HasLessons() const;

    struct QueueInfo {
        enum class Kind { GOAL_HOME, GOAL_AWAY, SKILL_WITHOUT_SENSE, SKILL_WITH_SENSE };
        float Time = 0;                                // minutes
        Kind What{};
    };
    const std::vector<QueueInfo>& Events() const { return _events; }

private:
    static constexpr float HALF = 45;                  // minutes

    void add(QueueInfo::Kind what) { _events.push_back({float(_seconds) / 60, what}); }
    void onSceneEnd(DravoDef::Side side, DravoAIQueue::OutOfPlay cause, const DravoInterface::drvMatchInfo& match);
    void onSkill(DravoDef::Side side, int player, std::int32_t skill);

    const int _clockStep;                              // in frames of a second: while the ball is in play, the match's clock runs so fast
    int _clock = 0, _seconds = 0;
    bool _isInPlay = false;
    std::array<int, DravoInterface::SIDE_NUM> _scores{};
    std::vector<QueueInfo> _events;
};

class SelbrinTutorialBaseObj : public tools::ViewBase {
    COMPONENT(SelbrinTutorialBaseObj, ViewBase)

    Ref<InputField> _InputFieldSeedStart, _InputFieldCntMatch;
    Ref<Text> _found;

    Running _searching;

    void OnClickStart();
    Routine Simulate(std::uint32_t first, std::uint32_t count);

public:
    std::string GetHeaderText() override { return "チュートリアル試合のシード"; }
};

}    // namespace selbrin
