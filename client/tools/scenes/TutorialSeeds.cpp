/*
 * Plays matches without showing them, one seed after another, and lists the seeds that suit. For
 * each seed a fresh TutorialCourse is handed to the match computation, follows its message queue
 * and notes goals and skills with the minute they came. When the match is over, HasLessons judges
 * those notes. The match data are prepared once before the loop, and each round then changes only
 * the seed in startInfo.
 */
#include "client/tools/scenes/TutorialSeeds.h"

#include "client/assets/Assets.h"
#include "client/master/MasterData.h"
#include "client/master/tables/CardSkill.h"
#include "client/match/ComputeMatch.h"
#include "client/match/engine/MatchAIAnimationDB.h"
#include "client/match/setup/StartInfo.h"
#include "engine/text/Format.h"
#include "engine/text/Number.h"
#include "engine/ui/InputField.h"

namespace selbrin {

STORED(SelbrinTutorialBaseObj, _InputFieldSeedStart, _InputFieldCntMatch, _found)
HANDLERS(SelbrinTutorialBaseObj, OnClickStart)

using namespace MatchDataManager;
using DravoAIQueue::Opcode, DravoAIQueue::OutOfPlay;
using Qm::MasterData;

// ---- The course of a match -----------------------------------------------------------------------------------------

void TutorialCourse::Parse(match::ai::AIMatchInfo& info) {
    // Each call in play adds _clockStep frames, and whole seconds are carried over. With a step of
    // 15 and, say, 30 frames to the second, two calls make one second. The clock moves before the
    // messages are read, so INPLAY takes effect from the next call.
    constexpr int FRAMES = match::ai::FPS;
    if (_isInPlay) _clock += _clockStep;
    _seconds += _clock / FRAMES;
    _clock %= FRAMES;

    const auto& words = info.MessageQueue.aique;
    // A message is an opcode followed by its operands, which must be jumped over or they would be
    // read as opcodes: one at 5 with two operands is followed by the next at 8.
    for (std::size_t at = 0; at < info.MessageQueue.num; at += 1 + std::size_t(words[at].GetOprandNum())) {
        const auto& word = words[at];
        const auto operand = at + 1 < words.size() ? words[at + 1].value : 0;
        switch (word.GetOpcode()) {
            case Opcode::SCENE_END: onSceneEnd(word.GetSide(), OutOfPlay(operand), info.MatchInfo); break;
            case Opcode::INPLAY: _isInPlay = true; break;
            case Opcode::OUTOFPLAY: _isInPlay = false; break;
            case Opcode::SPSKILL_EFFECT_START: onSkill(word.GetSide(), word.GetPlayer(), std::int16_t(operand)); break;
            default: break;
        }
    }
}

// A goal may be told more than once.
void TutorialCourse::onSceneEnd(DravoDef::Side side, OutOfPlay cause, const DravoInterface::drvMatchInfo& match) {
    const auto index = std::size_t(side);
    // The first telling of a goal finds the old score, say 0 against 1, and stores the new one; a
    // repeat finds 1 against 1 and is dropped. For other causes the stored score isn't touched.
    if (cause != OutOfPlay::GOAL || std::exchange(_scores[index], match.auScore[index]) == match.auScore[index]) return;
    add(side == DravoDef::Side::HOME ? QueueInfo::Kind::GOAL_HOME : QueueInfo::Kind::GOAL_AWAY);
}

void TutorialCourse::onSkill(DravoDef::Side side, int player, std::int32_t skillId) {
    constexpr std::uint32_t HIGHEST = 4;
    const auto skill = MasterData::CardSpSkill[skillId];
    const auto& cards = startInfo.teamInfo[std::size_t(side)].matchCardList;
    // A sense counts only for a skill of rank A, and only if the player's card has a knack of the
    // skill's group at the highest rank. A player number beyond the card list counts as having
    // none.
    const bool hasSense = CSDEF::SPSKILL::RANK(skill.SpSkillRank()) == CSDEF::SPSKILL::RANK::A && std::size_t(player) < cards.size() &&
                          std::ranges::any_of(cards[std::size_t(player)].knackIds, [&](auto id) {
                              const auto sense = MasterData::CardKnack[id];
                              return id && sense.SpSkillGroup() == skill.SpSkillGroup() && sense.CardKnackRank() == HIGHEST;
                          });
    add(hasSense ? QueueInfo::Kind::SKILL_WITH_SENSE : QueueInfo::Kind::SKILL_WITHOUT_SENSE);
}

bool TutorialCourse::HasLessons() const {
    using enum QueueInfo::Kind;
    constexpr QueueInfo::Kind EARLY[] = {GOAL_HOME, SKILL_WITHOUT_SENSE}, LATE[] = {GOAL_HOME, SKILL_WITH_SENSE};
    const auto comes = [&](QueueInfo::Kind what, float from, float to) {
        return std::ranges::any_of(_events, [=](auto& event) { return event.What == what && from <= event.Time && event.Time <= to; });
    };
    // Both ends of a span are included. Home goals at 22 and 37, a skill without sense at 28 and
    // one with it at 41 will pass; whatever comes after minute 45 doesn't help.
    return std::ranges::all_of(EARLY, [&](auto what) { return comes(what, 20, 30); }) && std::ranges::all_of(LATE, [&](auto what) { return comes(what, 30, HALF); });
}

// ---- The search ----------------------------------------------------------------------------------------------------

void SelbrinTutorialBaseObj::OnClickStart() {
    if (_searching) return;
    // An empty field means 1, while a text that is no number gives 0 and is refused below.
    const auto read = [](Ref<InputField> field) { return field->GetText().empty() ? 1 : ReadNumber<std::uint32_t>(field->GetText()).value_or(0); };
    const std::uint32_t first = read(_InputFieldSeedStart), count = read(_InputFieldCntMatch);
    if (!first || !count) return _found->SetText(Format("Input value is not available. StartSeed = {0}, CntMatch = {1}", first, count));
    _searching = Start(Simulate(first, count));
}

Routine SelbrinTutorialBaseObj::Simulate(std::uint32_t first, std::uint32_t count) {
    SetMatchType({.type = CSDEF::MATCH::TYPE::TUTORIAL});
    Init();
    SetInfoForStartMatch();
    const auto motions = co_await Qm::Assets::Load<match::ai::MatchAIAnimationDB>("qm/ma/mama", "AnimDB");
    std::string found;
    for (std::uint32_t seed = first; seed < first + count; ++seed) {
        startInfo.seed = seed;
        DravoInterface::drvInitData setup;
        setup.Setup();
        // The course takes the length of a half from setup, so it has to be made before setup is
        // moved into the computation.
        TutorialCourse course(setup.match.fHalfMatchTime);
        // A failure ends the whole search and its message replaces the list on screen; seeds found
        // until then remain in the log.
        if (!motions || !match::ComputeMatch(std::move(setup), startInfo.AIVersion, motions.get(), &course)) co_return _found->SetText("試合を計算できません");
        if (course.HasLessons()) {
            Log(Format("OK:{0}", seed));
            found += Format("OK:{0}\n", seed);
        }
        _found->SetText(Format("{0} / {1}\n{2}", seed - first + 1, count, found));
        // Gives the screen a frame to show the progress before the next match is computed.
        co_await NextFrame;
    }
}

}    // namespace selbrin
