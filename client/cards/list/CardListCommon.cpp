#include "client/cards/list/CardListCommon.h"

#include "client/framework/util/Texts.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/CardGrowth.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Systems.h"

using Qm::WorkData::Work;

namespace CardListCommon {

namespace {

Mode selectCardMode{};
std::uint64_t selectUserCardId = 0;

}    // namespace

void SetSelectCardMode(std::uint64_t userCardId, Mode mode) { selectUserCardId = userCardId, selectCardMode = mode; }
Mode GetSelectCardMode() { return selectCardMode; }
void ClearSelectCardMode() { selectCardMode = Mode::None; }
std::uint64_t SelectUserCardId() { return selectUserCardId; }
void SetSelectUserCardId(std::uint64_t userCardId) { selectUserCardId = userCardId; }

bool IsLimitBreakInheritable() { return Work::Systems().IsLimitBreakInheritable(); }

Campaigns GetProgressCampaignState(DateTime time) {
    const auto isAnyOn = [&](const auto& campaigns) {
        for (auto each : campaigns) if (Qm::Util::ComparePeriod(time, each.StartDt(), each.EndDt()) == 0) return true;
        return false;
    };
    const auto card = Work::Mode().Card();
    return {isAnyOn(card.TrainingCampaigns()), isAnyOn(card.SkillUpCampaigns()), isAnyOn(card.LimitBreakCampaigns())};
}

Campaigns GetProgressCampaignState() { return GetProgressCampaignState(Qm::HxTime::GetNowJST()); }

bool IsProgressCampaign(DateTime time) {
    const auto [training, skillUp, fusion] = GetProgressCampaignState(time);
    return training || skillUp || fusion;
}

}    // namespace CardListCommon
