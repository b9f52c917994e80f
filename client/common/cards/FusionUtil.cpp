/*
 * Decides what a fusion does from the player, the series, the season and whether the cards are
 * glory cards. The checks run from the closest match to the loosest, and the first that fits wins.
 */
#include "client/common/cards/FusionUtil.h"

#include "client/common/cards/OwnCard.h"
#include "client/common/cards/SeriesGroup.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"

namespace Qm::FusionUtil {

using enum FusionType;

FusionType GetFusionType(const MasterCard& base, const MasterCard& trainer) {
    if (!base.Id() || !trainer.Id() || base.CardPlayerId() != trainer.CardPlayerId()) return Disable;
    if (base.Id() == trainer.Id()) return MaxLevelUp;
    if (base.IsGlory() == trainer.IsGlory() && CardUtil::IsSameSeriesGroupId(base.CardSeriesId(), trainer.CardSeriesId())) {
        if (base.CardSeasonId() == trainer.CardSeasonId()) return MaxLevelUp;
        // One series group but different seasons: two glory cards pass on senses, two others fill
        // the gauge.
        return trainer.IsGlory() ? KnackOnly : GaugeUpSeries;
    }
    // Cards of one group also get here if just one of them is glory. A glory trainer still passes
    // on senses, but a glory base takes nothing from an ordinary trainer.
    return trainer.IsGlory() ? KnackOnly : base.IsGlory() ? Disable : GaugeUp;
}

FusionType GetFusionType(std::uint64_t baseUserCardId, std::uint64_t trainerUserCardId) {
    return GetFusionType(MasterData::Card[CardUtil::GetCardId(baseUserCardId)],
                         MasterData::Card[CardUtil::GetCardId(trainerUserCardId)]);
}

}    // namespace Qm::FusionUtil
