// Sounds, voices, skills and excitement points.
#include "client/match/engine/parser/AIParser.h"

namespace match::playback::aiparser {

using enum DravoAIQueue::Opcode;

struct AIParser::SkillMessage : AIMessage {
    // Held by reference, so the player's info has to outlive the message in the queue.
    PlayerInfo& Info;
    SkillID Skill;
    CSDEF::SPSKILL::RANK Rank;
    std::vector<SenseID> EffectiveSenses;          // they're told after the skill

    SkillMessage(double time, PlayerInfo& info, SkillID skill, CSDEF::SPSKILL::RANK rank) : AIMessage(time), Info(info), Skill(skill), Rank(rank) {}
    // The senses are read only when playback gets here, so those added while the message waited
    // are told together with the skill.
    void Invoke(MatchPlaybackManager& man) override { man.StartSkill(KeyFrameTime, Info.PlayerID, Skill, EffectiveSenses); }
};

void AIParser::parseCue(const Word& word) {
    const double t = _info->AITime;
    // The queue counts cheers from 0 and MatchCheerID from 1, so 4 in the word means cheer 5. Only
    // the two audience words use it.
    const sound::MatchCheerID cheer{word.S(1) + 1};
    switch (word.Opcode()) {
        case EXCITEMENT_ADD: addExcitementPoint(t, word); break;
        case SPSKILL_EFFECT_START:
            startSkill(t, of(word.Player()), word.S(1), word.As<CSDEF::SPSKILL::RANK>(2));
            syncMoveTarget(t, of(word.Player()));
            break;
        case SPSKILL_EFFECT_END: tell(t, [player = word.Player()](double time, auto& man) { man.EndSkill(time, player); }); break;
        case KNACK_EFFECT: addEffectiveSense(t, word.S(1)); break;
        case VS_CHALLENGE_COMPLETED:
            tell(t, [player = word.Player(), side = Side(word.S(2) != 0), id = word.S(1)](double time, auto& man) {
                man.ChallengeCompleted(time, player, side, id);
            });
            break;
        case SOUND_COMMENTARY: playVoice(t, {word.S(1), word.S(2)}, word.Side()); break;
        case SOUND_AUDIENCE_START: tell(t, [cheer](double time, auto& man) { man.PlayCheer(time, cheer); }); break;
        default: tell(t, [cheer](double time, auto& man) { man.StopCheer(time, cheer); });
    }
}

void AIParser::playWhistle(double aiTime, const char* label, bool isHighPriority) {
    // The label is shared with the message and turned into text when playback calls for it, so
    // what it holds at that moment is what sounds.
    _lastWhistle = std::make_shared<Label>(label);
    tell(aiTime, [label = _lastWhistle, isHighPriority](double time, auto& man) {
        man.PlayWhistle(time, [label] { return std::string(*label); }, isHighPriority);
    });
}

// What is said about a restart waits until that begins.
void AIParser::playVoice(double aiTime, sound::MatchVoiceGroupID group, Side side) {
    constexpr int KICK_OFF = 4, FREE_KICK = 18, CORNER_KICK = 20, GOAL_KICK = 21, MATCH_END = 30;
    const int category = group.CategoryID;
    // Everything but the time is captured, because sceneStart may call this much later and gives
    // it the time of the new scene.
    const auto say = [this, group, side](double aiTime) {
        tell(aiTime, [group, side](double time, auto& man) { man.PlayVoice(time, group, side, group.CategoryID == MATCH_END); });
    };
    // Only one line can wait, and a newer one takes its place. Once the scene has started, these
    // categories are said at once like the others.
    if (!_sceneStarted && (category == KICK_OFF || category == FREE_KICK || category == CORNER_KICK || category == GOAL_KICK)) {
        _pendingVoice = say;
    } else {
        say(aiTime);
        // Something said at once drops the line that waited, so an outdated one isn't heard at the
        // restart.
        _pendingVoice = nullptr;
    }
}

void AIParser::startSkill(double aiTime, PlayerInfo& info, int skillId, CSDEF::SPSKILL::RANK rank) {
    _lastStartSkillMessage = _queue.Push(std::make_shared<SkillMessage>(aiTime, info, SkillID(skillId), rank));
    // Forgotten until a sense arrives for this new skill, so that an earlier skill's sense isn't
    // credited to it.
    info.LastSensedSkillAInvokeTime = PlayerInfo::NEVER;
    info.LastSkillInvokeTime = aiTime;
}

void AIParser::addEffectiveSense(double aiTime, int senseId) {
    if (!_lastStartSkillMessage) return;
    // The message was pushed before and may be due, so the queue is held while its list grows.
    // Without a skill started before, a sense is ignored.
    const auto hold = _queue.Hold();
    _lastStartSkillMessage->EffectiveSenses.push_back(SenseID(senseId));
    if (_lastStartSkillMessage->Rank == CSDEF::SPSKILL::RANK::A) _lastStartSkillMessage->Info.LastSensedSkillAInvokeTime = aiTime;
}

void AIParser::addExcitementPoint(double aiTime, const Word& word) {
    // The points come in two halves, the lower first: 5 and 1 make 5 + 65536 = 65541. A total of 0
    // isn't told.
    const int point = word.U(1) | word.U(2) << 16;
    const auto kind = word.As<CSDEF::MATCH::EP_KIND>(4);
    if (point == 0) return;
    // Those of a skill come just after it.
    tell(kind == CSDEF::MATCH::EP_KIND::SKILL ? aiTime + 1 / 60. : aiTime, [=, player = word.Player(), percent = word.U(3)](double time, auto& man) {
        man.AddExcitementPoint(time, player, point, percent, kind);
    });
}

}    // namespace match::playback::aiparser
