/*
 * Predicts the limits of a card from the material put into it. The kind of fusion decides whether
 * a trainer card gives points for the gauge or whole limit breaks, and the meter then adds both to
 * what the card has. Nothing is changed in the work data, so a prediction can be made for each new
 * choice.
 */
#include "client/cards/growth/LimitBreakMeter.h"

#include "client/cards/list/CardListCommon.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/cards/FusionUtil.h"
#include "client/master/ExMasterCardGrowth.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/workdata/nodes/Card.h"

using Qm::CardUtil::LB_NUM_MAX;
using Qm::FusionUtil::FusionType;

LimitBreakMaterial LimitBreakMaterial::OfCard(const Qm::WorkData::Common::CardWork& base, const Qm::WorkData::Common::CardWork& trainer) {
    const auto row = Qm::MasterData::Card[trainer.CardId()];
    const std::uint32_t inherited = CardListCommon::IsLimitBreakInheritable() ? trainer.LbCnt() : 0;
    switch (Qm::FusionUtil::GetFusionType(Qm::MasterData::Card[base.CardId()], row)) {
        case FusionType::GaugeUp:
        case FusionType::GaugeUpSeries: return {.points = ExMasterCardLimitBreakCost::GetLbGaugeForMatchName(row, inherited), .senses = 1};
        // The trainer counts as one limit break, plus its own if they are inherited: a trainer at
        // 2 gives 3.
        case FusionType::MaxLevelUp: return {.limitBreaks = inherited + 1, .senses = 1};
        default: return {.senses = 1};
    }
}

LimitBreakMeter::LimitBreakMeter(const Qm::WorkData::Common::CardWork& base, const LimitBreakMaterial& material) {
    gaugeSize = ExMasterCardLimitBreakCost::GetLbGaugeMax(Qm::MasterData::Card[base.CardId()]);
    // With a gauge of 100, an LbExp of 30 and 250 points, the sum is 280: two limit breaks, and 80
    // left in the gauge. The size is a divisor and must not be 0.
    const std::uint64_t sum = base.LbExp() % gaugeSize + std::uint64_t(material.points);
    const std::uint64_t gained = sum / gaugeSize + material.limitBreaks;
    lbCnt = std::uint32_t(std::min<std::uint64_t>(base.LbCnt() + gained, LB_NUM_MAX));
    // At the highest count the rest is dropped and the gauge shows full.
    gauge = lbCnt < LB_NUM_MAX ? std::uint32_t(sum % gaugeSize) : gaugeSize;
    added = material.points + std::uint64_t(material.limitBreaks) * gaugeSize;
    levelMax = Qm::CardUtil::GetLevelMax(base.CardId(), lbCnt);
    senses = material.senses;
    knackAddCnt = std::min<std::uint32_t>(base.KnackAddCnt() + senses, CSDEF::CARD::KNACK_BONUS_BASE);
}
