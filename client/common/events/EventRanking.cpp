/*
 * Brings rankings from several kinds of replies into one form and shows them. The Of overloads
 * make a RankingTeam of each entry, the table hands the teams to its rows by pointer, and a null
 * pointer hides a row. Rank 0 runs through all of it as "not ranked yet". Rows are kept and filled
 * again at each call, so each Show has to set everything that an earlier team may have left
 * behind.
 */
#include "client/common/events/EventRanking.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/events/EventCommon.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Jd.h"
#include "client/workdata/nodes/Legion.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(EventRankingRow, _rankText, _nameText, _pointText, _emblem, _laurel, _ground, _light)
STORED(EventRankingTable, _above, _self, _below, _row, _list)
STORED(EventRankingPopup, _table)

using Qm::WorkData::Work;

namespace EventCommon {

namespace {

// An entry without a user id counts as nobody, just like one that doesn't take part. The player's
// own entry is recognised by comparing ids, so he is marked in the list of the best too.
std::optional<RankingTeam> teamOf(const Qm::WorkData::Common::OtherUserWork& user, bool takesPart, std::uint32_t rank, std::uint64_t point) {
    if (!takesPart || !user.UserId()) return {};
    return RankingTeam{user.TeamName(), user.EmblemId(), rank, point, user.UserId() == Work::User().UserId()};
}

}    // namespace

RankingTeam RankingTeam::Self(std::uint32_t rank, std::uint64_t point) {
    const auto team = Work::User().Team();
    return {team.TeamName(), team.EmblemId(), rank, point, true};
}

std::optional<RankingTeam> RankingTeam::Of(const Qm::WorkData::Common::Event::RankingWork& entry) {
    return teamOf(entry.User(), true, entry.Rank(), entry.Pt());
}
std::optional<RankingTeam> RankingTeam::Of(const Qm::WorkData::Common::Jd::EventRivalUserWork& entry) {
    return teamOf(entry.User(), entry.Common().Entered(), entry.Common().Rank(), entry.Common().Pt());
}
std::optional<RankingTeam> RankingTeam::Of(const Qm::WorkData::Common::Rd::EventRivalUserWork& entry) {
    return teamOf(entry.User(), entry.Common().Entered(), entry.Common().Rank(), entry.Common().Pt());
}
std::optional<RankingTeam> RankingTeam::Of(const Qm::WorkData::Common::Legion::EventOtherUserWork& entry) {
    return teamOf(entry.User(), true, entry.UserRank(), entry.TotalPt());
}

}    // namespace EventCommon

void EventRankingRow::Show(const EventCommon::RankingTeam* team) {
    Owner()->SetActive(team);
    if (!team) return;
    static const Color METALS[] = {ToColor("#ffc53d"), ToColor("#c9d4ea"), ToColor("#d09a6a")};
    // The lower limit matters: rank 0 would otherwise reach METALS[rank - 1] with a wrapped index.
    // Ranks 1 to 3 use entries 0 to 2.
    const bool isBest = team->rank >= 1 && team->rank <= std::size(METALS);
    _laurel->Owner()->SetActive(isBest);
    if (isBest) _laurel->SetColor(METALS[team->rank - 1]);
    _rankText->SetColor(isBest ? Color(0.17f, 0.11f, 0) : Color(1, 1, 1));
    // The points of all three best share the first metal's colour; only the laurel differs by
    // rank.
    _pointText->SetColor(isBest ? METALS[0] : Color(1, 1, 1));
    _rankText->SetText(team->rank ? std::to_string(team->rank) : EventCommon::INVALID_RANK);
    // This depends on the rank, not on the points: without a rank even points above 0 are shown as
    // dashes.
    _pointText->SetText(team->rank ? std::to_string(team->point) : EventCommon::INVALID_POINT);
    _nameText->SetText(team->name);
    _ground->SetValue(team->isSelf);
    _light->SetActive(team->isSelf);
    // Without an emblem the picture has to be cleared, or a row used before would keep the one of
    // its last team.
    if (team->emblemId) Qm::ShowPicture(_emblem, Qm::TextureLoader::EmblemAgent::Load(team->emblemId, false));
    else Qm::ShowSprite(_emblem, {});
}

void EventRankingTable::Show(const EventCommon::Ranking& ranking) {
    // Neighbours without a rank are hidden, whereas the player's own row is always shown, if need
    // be with dashes.
    const auto ranked = [](auto& team) { return team && team->rank ? &*team : nullptr; };
    _above->Show(ranked(ranking.above));
    _self->Show(&ranking.self);
    _below->Show(ranked(ranking.below));

    while (_top.size() < std::size_t(EventCommon::MAX_TOP_RANKER_NUM)) _top.push_back(Spawn(*_row->Owner(), _list->Content())->Get<EventRankingRow>());
    // Seven teams fill the first seven rows and hide the other three; teams beyond the tenth are
    // left out.
    for (std::size_t i = 0; i < _top.size(); ++i) _top[i]->Show(i < ranking.top.size() ? &ranking.top[i] : nullptr);
    const std::size_t shown = std::min(_top.size(), ranking.top.size());
    // Goes back to the top only if the number of visible teams has changed.
    if (std::exchange(_shown, shown) != shown) _list->SetNormalizedPosition({0, 1});
}

Routine EventRankingPopup::Show(EventCommon::Ranking ranking) {
    // While the window is open, a second call returns at once and its ranking isn't shown.
    if (IsOpened()) co_return;
    _table->Show(ranking);
    open();
    co_await closing();
}
