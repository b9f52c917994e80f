/*
 * Works out how far the player has come in the achievements of the master data and reports it to
 * the phone's game services. Report walks through the table, GetProgress looks up in the work data
 * what was reached for one row, and GetProgressValue turns that into percent. No result is kept,
 * so each report is worked out anew.
 */
#include "client/platform/AchievementManager.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/platform/GameServicesManager.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "client/workdata/nodes/Vs.h"
#include "engine/text/Format.h"

using Qm::WorkData::Work;
using Constants::Achievement::CATEGORY;

void Qm::AchievementManager::Report(CATEGORY category) {
    for (auto achievement : MasterData::Achievement) {
        // ALL lets each row through. Rows without any progress are reported too, with 0.
        if (category != CATEGORY::ALL && int(category) != achievement.Category()) continue;
        const float progress = GetProgress(achievement.Id());
        Log(Format("[Achievement] id:{0}, Progress:{1}", achievement.Id(), progress));
        GameServicesManager::ReportAchievement(std::string(achievement.AndroidAchievementId()), progress);
    }
}

float Qm::AchievementManager::GetProgress(std::uint32_t id) {
    const auto achievement = MasterData::Achievement[id];
    const auto norma = std::uint32_t(achievement.Norma());
    const auto reached = [&]() -> std::uint32_t {
        switch (CATEGORY(achievement.Category())) {
            case CATEGORY::LEVEL_USER: return Work::User().Level();
            case CATEGORY::VS_STAGE: return Work::Mode().Vs().User().BestVsStadiumRank();
            case CATEGORY::RTG_STAGE:
                // Here norma is the number of a stage, not an amount: a higher stage doesn't
                // count, only this very one. Finding it returns norma, which makes 100 percent.
                for (auto stage : Work::Mode().RoadToGlory().Stages())
                    if (stage.StageId() == norma) return norma;
                return 0;
            default: return 0;
        }
    };
    return GetProgressValue(reached(), norma, achievement.UseProgress());
}

float Qm::AchievementManager::GetProgressValue(std::uint32_t now, std::uint32_t norma, bool isProgress) {
    // This also keeps a norma of 0 away from the division below, and 12 of 10 gives 100, not 120.
    if (now >= norma) return 100;
    // 3 of 10 gives 30 with progress and 0 without.
    return isProgress ? float(now) * 100 / float(norma) : 0;
}
