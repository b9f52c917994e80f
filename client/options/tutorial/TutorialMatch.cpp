// The tutorial's match: two computer teams, always the same.
#include "client/framework/text/TextResources.h"
#include "client/master/tables/Match.h"
#include "client/match/setup/ModeRow.h"
#include "client/storage/LocalSaveData.h"

namespace MatchDataManager {

namespace {

// The row of MatchSetting that gives the seed and both teams, so that these belong together.
constexpr std::uint32_t SETTING = 7;

void setInfo(StartInfo& info) {
    info.matchName = Qm::TextResources::GetText("TXT_TU__00054");
    info.isHome = true;
    info.matchSetting = SETTING;
    // A fixed seed from the table, not a new one for each match.
    info.seed = MasterData::MatchSetting[SETTING].Seed();
    info.SetCost(CostType::GP, 0);
}

// Keeps the progress, then names the scene to go to. afterMatch calls it too, so giving up counts
// as much as playing to the end.
const char* afterRetired() {
    Qm::LocalSaveData::SaveTutorialProgress(Qm::LocalSaveData::PROGRESS::MATCH);
    return kTutorialMain;
}

}    // namespace

// The teams are functions, so the table is read when they are called, not when this constant is
// built.
const ModeRow TUTORIAL_ROW{{
    .type = TUTORIAL, .isLesson = true, .setInfo = setInfo, .ownTeam = [] { return PlayingNpc(MasterData::MatchSetting[SETTING].HomeNpcId()); },
    .rival = [] { return PlayingNpc(MasterData::MatchSetting[SETTING].AwayNpcId()); }, .tips = CondFlags::Tutorial,
    .afterRetired = afterRetired, .afterMatch = [] { return SceneInfo{afterRetired()}; }}};

}    // namespace MatchDataManager
