/*
 * Turns the start of a skill into effects and sounds that come at set times. StartSkill only files
 * a request; the next UpdateDelta looks up its script, makes one effect request of each fitting
 * item, and places those that are due on their targets. From then on the parts of an effect are
 * stepped until one is over or the skill is ended. Times are measured on _time, which moves only
 * in UpdateDelta. Init needs a MatchEventMan that already exists, since it listens there for
 * skipping.
 */
#include "client/match/presentation/effects/MatchSkillMan.h"

#include "client/common/widgets/Extensions.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/Pitch.h"
#include "client/match/presentation/MatchSoundMan.h"
#include "engine/text/Format.h"

namespace match::skill {

using effect::MatchEffectMan;

namespace {

const bool KNOWN = AddStoreRecords<MatchSkillEffectConfig>();

std::unique_ptr<MatchSkillMan> instance;

constexpr std::size_t MAX_SKILLS = 8, MAX_EFFECTS = 32;    // the oldest give way

// The ranges go by the order of the enumeration, so a category put in between two bounds takes on
// their kind. The result is part of the name that EffectOf looks up, and must fit the names in the
// database.
std::string_view kindOf(CSDEF::SPSKILL::CATEGORY category) {
    using enum CSDEF::SPSKILL::CATEGORY;
    if ((category >= SHOOT_MIDDLE && category <= PASS_ASSIST) || category == PK_MEISTER_TEC || category == PK_MEISTER_POW) return "Kick";
    if (category >= DRIBBLE_TEC && category <= DRIBBLE_TECSPD) return "Dribble";
    return category >= OFFENCE_DECOY_RUN && category <= DEFENSE_TACKLE ? "OtherRun" : "Other";
}

// A bit stands for the place in the player's own list, not in the list given. If he has senses A,
// B, C and the effective ones are C and A, bits 2 and 0 are set, which makes 5. Senses he doesn't
// have are passed over.
std::uint32_t findSenses(PlayerID player, const std::vector<SenseID>& effective) {
    const auto& data = MatchCommon::Common().Data;
    std::uint32_t found = 0;
    if (!data || !data->IsContainData(player)) return 0;
    const auto& his = data->GetPlayerData(player).Senses;
    for (auto& sense : effective)
        if (const auto at = std::ranges::find(his, sense); at != his.end()) found |= 1U << (at - his.begin()) % 32;
    return found;
}

bool hasCutin(PlayerID player) {
    const auto& data = MatchCommon::Common().Data;
    const auto card = data ? data->FindCardOf(player) : nullptr;
    return card && card->CutinImage;
}

// For Their the right side is false, so a player fits when he isn't ours.
bool isOf(SkillEffectTargetTeam team, PlayerID player) {
    const bool isOurs = player.Side == TeamTargetEx::GetSide(defines::TeamTarget::Our);
    return team == SkillEffectTargetTeam::Both || isOurs == (team == SkillEffectTargetTeam::Our);
}

template <class T> void dropOldest(std::vector<T>& all, std::size_t most) {
    // With 10 entries and room for 8 the first two go. Without the test, a shorter list would give
    // an end before its beginning.
    if (all.size() > most) all.erase(all.begin(), all.end() - std::ptrdiff_t(most));
}

}    // namespace

std::shared_ptr<const MatchSkillEffectConfig> EffectOf(SkillID skill, bool hasSense) {
    using CSDEF::SPSKILL::RANK;
    const auto& match = MatchCommon::Common();
    if (!match.SkillEffectDB || !match.Data) return nullptr;
    const auto data = match.Data->GetSkillData(skill);
    // A skill without a rank gets the effects of rank C.
    const RANK rank = data.Rank == RANK::NONE ? RANK::C : data.Rank;
    // Becomes 1 only for rank A with a sense, otherwise 0. A category such as DRIBBLE_TEC without
    // a sense thus asks for "Skill-Dribble-", the name of the rank, and "-0".
    const int variant = hasSense && rank == RANK::A;
    return match.SkillEffectDB->Find<MatchSkillEffectConfig>(Format("Skill-{0}-{1}-{2}", kindOf(data.Category), NameOf(rank), variant));
}

// ---- Skills come and go --------------------------------------------------------------------------------------------

void MatchSkillMan::Init() {
    instance = std::make_unique<MatchSkillMan>();
    // The listener uses instance unchecked; what Listen returns is kept in _heard, so that it goes
    // together with the instance.
    instance->_heard = MatchEventMan::GetInstance()->OnSkipStateChanged.Listen([](bool on) {
        if (on) EndAllSkills();
        instance->_isSkipping = on;
    });
}

void MatchSkillMan::Quit() { instance = nullptr; }

std::uint32_t MatchSkillMan::StartSkill(PlayerID player, SkillID skill, const std::vector<SenseID>& effectiveSenses, std::vector<Ref<Object>> parents) {
    // Found before the test for an instance, so that the caller gets the answer even when no
    // effects can be shown.
    const auto senses = findSenses(player, effectiveSenses);
    if (!instance) return senses;
    // The sense counts for the effects only if the player's card has a cut-in picture. Later start
    // times are reckoned from the time noted here, not from when the request is expanded.
    instance->_skills.push_back({instance->_time, player, skill, senses && hasCutin(player), std::move(parents)});
    dropOldest(instance->_skills, MAX_SKILLS);
    return senses;
}

void MatchSkillMan::EndSkill(PlayerID player) { if (instance) instance->end([=](PlayerID each) { return each == player; }); }
void MatchSkillMan::EndAllSkills() { if (instance) instance->end([](PlayerID) { return true; }); }
bool MatchSkillMan::IsSeen() { return instance && !(instance->_skills.empty() && instance->_requests.empty() && instance->_effects.empty()); }

// Goes through all three stages, so that nothing of an ended skill can still turn up later.
// isMeant is asked twice for an effect and must give the same answer both times.
void MatchSkillMan::end(const std::function<bool(PlayerID)>& isMeant) {
    std::erase_if(_skills, [&](auto& each) { return isMeant(each.player); });
    std::erase_if(_requests, [&](auto& each) { return isMeant(each.skill.player); });
    std::erase_if(_effects, [&](auto& each) {
        if (isMeant(each.player)) MatchEffectMan::DeleteEffect(each.object);
        return isMeant(each.player);
    });
}

// ---- Their effects -------------------------------------------------------------------------------------------------

void MatchSkillMan::UpdateDelta(double seconds) {
    if (!instance) return;
    // Binds the fields in the order of their declaration, so a field added or moved in the class
    // must be added or moved here too.
    auto& [skills, requests, effects, time, isSkipping, heard] = *instance;
    time += seconds;
    // Effects already seen are stepped before new ones are placed; place gives those their own
    // first step, and they would otherwise get two.
    std::erase_if(effects, [=](auto& each) {
        if (each.object && UpdateAll(each.parts, seconds)) return false;
        MatchEffectMan::DeleteEffect(each.object);
        return true;
    });
    // Expanded before the due requests are gathered, so an item with a StartTime of 0 is seen in
    // this same update.
    for (auto& skill : std::exchange(skills, {})) instance->expand(skill);
    std::vector<EffectRequest> due;
    std::erase_if(requests, [&](auto& each) {
        if (each.startTime > time) return false;
        due.push_back(each);
        return true;
    });
    // While play is skipped, due requests are dropped, not put off. One that falls due after the
    // skipping still comes.
    for (auto& each : due) if (!isSkipping) instance->place(each);
}

void MatchSkillMan::expand(const SkillRequest& skill) {
    const auto script = EffectOf(skill.skill, skill.hasSense);
    if (!script) return;
    for (auto& item : script->Effects)
        if (isOf(item.TargetTeam, skill.player)) _requests.push_back({skill, skill.startTime + item.StartTime, item});
    // The oldest are those filed first, whatever their start times.
    dropOldest(_requests, MAX_EFFECTS);
}

void MatchSkillMan::place(const EffectRequest& request) {
    const auto& [skill, startTime, item] = request;
    // Field, SkillPlayer and SkillTargetPlayer come before Parent1 and give a negative number, so
    // all three mean the player himself. Parent2 gives 1, the second of the parents. A place that
    // wasn't offered has no target, and then neither effect nor sound comes.
    const int parent = int(item.Target) - int(MatchSkillEffectTarget::Parent1);
    const auto target = parent < 0                                  ? MatchCommon::Common().Stats->FindPlayer(skill.player)
                        : std::size_t(parent) < skill.parents.size() ? skill.parents[std::size_t(parent)] : Ref<Object>();
    if (!target) return;
    if (_effects.size() + 1 >= MAX_EFFECTS) {
        MatchEffectMan::DeleteEffect(_effects.front().object);
        _effects.erase(_effects.begin());
    }
    const auto object = MatchEffectMan::CreateEffect(item.Effect);
    SceneObjectEx::SetLayerRecurcively(object, target->Layer);
    object->SetParent(target, Keep::LOCAL);
    sound::MatchSoundMan::PlaySE(item.SE);
    // The parts must know their skill before the first step below.
    for (const auto part : object->GetAll<ISkillPart>()) part->SetSkill(skill.skill, skill.player);
    auto parts = object->GetAll<IUpdatable>();
    // Catches up on what was missed: an effect due at 1.00 s and placed at 1.02 s is stepped by
    // 0.02 s. If it's over by then, it goes straight back.
    if (UpdateAll(parts, _time - startTime)) _effects.push_back({skill.player, object, std::move(parts)});    // it may be late
    else MatchEffectMan::DeleteEffect(object);
}

}    // namespace match::skill
