// The few things that nodes work out.
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Legion.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Rs.h"
#include "client/workdata/nodes/Store.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/UserResult.h"

namespace Qm::WorkData {

namespace Common {

using Three = std::array<std::uint32_t, 3>;

// The array counts from 0 while the fields count from 1, so the level of skill 2 is at [1].
Three CardWork::GetSpSkillLvs() const { return {SpSkill1Lv(), SpSkill2Lv(), SpSkill3Lv()}; }
Three CardWork::GetKnackIds() const { return {Knack1Id(), Knack2Id(), Knack3Id()}; }
Three Card::CorrectWork::GetSpSkillLvs() const { return {SpSkill1Lv(), SpSkill2Lv(), SpSkill3Lv()}; }
Three Card::CorrectWork::GetKnackIds() const { return {Knack1Id(), Knack2Id(), Knack3Id()}; }

// Place n of the deck is at [n - 1]: Pos1UserCardId at [0], Pos18UserCardId at [17].
std::array<std::uint64_t, 18> DeckWork::GetPosUserCardIds() const {
    return {Pos1UserCardId(),  Pos2UserCardId(),  Pos3UserCardId(),  Pos4UserCardId(),  Pos5UserCardId(),
            Pos6UserCardId(),  Pos7UserCardId(),  Pos8UserCardId(),  Pos9UserCardId(),  Pos10UserCardId(),
            Pos11UserCardId(), Pos12UserCardId(), Pos13UserCardId(), Pos14UserCardId(), Pos15UserCardId(),
            Pos16UserCardId(), Pos17UserCardId(), Pos18UserCardId()};
}

// These fields already count from 0, so here the index equals the number in the name.
std::array<CSDEF::MATCH::RESULT, 3> Rd::SetWork::GetMatchResults() const {
    return {MatchResult0(), MatchResult1(), MatchResult2()};
}

}    // namespace Common

// StampId1 is at [0], StampId10 at [9].
std::array<std::uint32_t, 10> User::StampDeckWork::GetStampIds() const {
    return {StampId1(), StampId2(), StampId3(), StampId4(), StampId5(),
            StampId6(), StampId7(), StampId8(), StampId9(), StampId10()};
}

namespace Mode {

// Keeps the rank between 1 and the number of teams: among 8 teams, 0 becomes 1 and 9 becomes 8.
// The inner max matters for an empty group, since std::clamp must not get an upper bound below its
// lower one; the rank is then 1.
std::uint32_t Legion::LegionGroupWork::GetRank(const CommonLegionTeamWork& team) const {
    return std::clamp<std::uint32_t>(team.GroupRank(), 1, std::max<std::size_t>(LegionTeams().Count(), 1));
}

// The remainder starts again at 0 with each full interval: 12 full gauges at an interval of 5 give
// 2. An interval of 0 gives 0 instead of a division by zero.
std::uint32_t Rs::RsWork::GetFullGaugesSinceBigger() const {
    const std::uint32_t interval = BattleTeraInterval();
    return interval ? User().GaugeMaxCnt() % interval : 0;
}

// True on the last step before the remainder wraps: at an interval of 5 with 4, 9 or 14 full
// gauges, at an interval of 1 every time, at 0 never.
bool Rs::RsWork::IsNextBigger() const {
    return BattleTeraInterval() && GetFullGaugesSinceBigger() == BattleTeraInterval() - 1;
}

}    // namespace Mode

namespace Result {

// Two codes besides 0 also count as accepted. Exists() must hold too, so an absent node is never
// taken for a success, whatever its error reads as.
bool Billing::Billing::CompleteWork::IsAccepted() const {
    const int error = IabError();
    return Exists() && (error == 0 || error == -4 || error == -9);
}

// An absent node counts as not linked, as does any category other than SUCCESS.
bool User::MigrationSettingResult::MigrationSettingResultWork::IsLinked() const {
    return Exists() && MigrationSettingResultCat() == CSDEF::MIGRATION::MIGRATION_SETTING_RESULT_CAT::SUCCESS;
}

}    // namespace Result

}    // namespace Qm::WorkData
