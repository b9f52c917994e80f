// What is seen and heard of skills. SkillEffectDB.store.xml has a list of effects for each kind and rank; they stand on the
// player, on his card or over the screen, and go when they are over, or when his skill has ended. Nothing of it is seen
// while play is skipped.
#pragma once

#include "client/match/playback/PlayerID.h"
#include "client/match/presentation/effects/MatchEffectMan.h"

namespace match::skill {

// On whom: the player, or one of the places that whoever starts the skill offers.
ENUM(MatchSkillEffectTarget, Field, SkillPlayer, SkillTargetPlayer, Parent1, Parent2, Parent3, Parent4)
ENUM(SkillEffectTargetTeam, Both, Our, Their)

struct MatchSkillEffectItem {
    std::string Effect;
    MatchSkillEffectTarget Target{};
    float StartTime = 0;                               // seconds after the skill was invoked
    std::string SE;
    SkillEffectTargetTeam TargetTeam{};                // whose skills have it
    RECORD(Effect, Target, StartTime, SE, TargetTeam)
};

struct MatchSkillEffectConfig : Asset {
    std::vector<MatchSkillEffectItem> Effects;
    float SlowTime = 0, SlowSpeed = 1;                 // for so many seconds play goes on so much slower
    RECORD(Effects, SlowTime, SlowSpeed)
};

// May be none. A skill of the highest rank that a sense has helped has effects of its own.
std::shared_ptr<const MatchSkillEffectConfig> EffectOf(SkillID skill, bool hasSense = false);

// Of an effect: is told what it shows.
class ISkillPart {
public:
    virtual ~ISkillPart() = default;
    virtual void SetSkill(SkillID skill, PlayerID player) = 0;
};

class MatchSkillMan {
public:
    static void Init();
    static void Quit();

    // Tells which of his senses were effective: the first one is bit 0.
    static std::uint32_t StartSkill(PlayerID player, SkillID skill, const std::vector<SenseID>& effectiveSenses, std::vector<Ref<Object>> parents = {});
    static void EndSkill(PlayerID player);
    static void EndAllSkills();
    static bool IsSeen();                              // something of a skill
    static void UpdateDelta(double seconds);

private:
    struct SkillRequest {
        double startTime = 0;
        PlayerID player;
        SkillID skill;
        bool hasSense = false;
        std::vector<Ref<Object>> parents;
    };
    struct EffectRequest {
        SkillRequest skill;
        double startTime = 0;
        MatchSkillEffectItem item;
    };
    struct Effect {
        PlayerID player;
        Ref<Object> object;
        std::vector<Ref<IUpdatable>> parts;
    };

    void end(const std::function<bool(PlayerID)>& isMeant);
    void expand(const SkillRequest& skill);
    void place(const EffectRequest& request);

    std::vector<SkillRequest> _skills;
    std::vector<EffectRequest> _requests;
    std::vector<Effect> _effects;                      // that are seen, the oldest first
    double _time = 0;                                  // as the match is played: it stands still in a pause
    bool _isSkipping = false;
    std::shared_ptr<const void> _heard;
};

}    // namespace match::skill
