/*
 * Fills the league tables: a short one with the rows around the player's club, and the full one of
 * a division. Both read rankings keyed by rank from the shared binder and fall back to the
 * matchday before if there are none. The short one reports false if it has nothing to show; the
 * full one then shows empty rows. Rows are reused, so each Show sets or hides whatever the last
 * one left.
 */
#include "client/modes/pravel/PravelTables.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/ObjectSelecter.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/pravel/PravelMainBaseObj.h"
#include "client/modes/pravel/PravelRequests.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(PravelQuickRankingItem, _txtRank, _txtUserName, _txtWinPoint, _txtScore, _imgIcon, _objHighLight)
STORED(PravelQuickRanking, _items)
STORED(PravelRankingItem, _txtRank, _txtUserName, _txtWinPoint, _txtWinCount, _txtDrawCount, _txtLoseCount, _txtScore, _imgIcon, _zone, _rankDiff, _objHighLight)
HANDLERS(PravelRankingItem, OnClickShowDeck)
STORED(PravelRanking, _list, _item)

using namespace PravelDataManager;
using Qm::WorkData::Work;

namespace {

// Both are cast before subtracting, as unsigned values would wrap: 3 goals against 5 give -2.
// Positive leads get a plus sign.
std::string lead(const Ranking& ranking) { return Format("{0:+0;-0;0}", int(ranking.goal) - int(ranking.lost)); }
void showEmblem(Ref<Image> image, std::uint32_t clubId) { Qm::ShowPicture(image, Qm::TextureLoader::EmblemAgent::Load(clubId, false)); }

}    // namespace

// ---- A piece of it -------------------------------------------------------------------------------------------------

void PravelQuickRankingItem::Show(const Ranking& ranking, bool isOwn) {
    _txtRank->SetText(std::to_string(ranking.rank));
    _txtUserName->SetText(ranking.userName);
    _txtWinPoint->SetText(std::to_string(ranking.winPoint));
    _txtScore->SetText(lead(ranking));
    showEmblem(_imgIcon, ranking.clubId);
    _objHighLight->SetActive(isOwn);
}

PravelQuickRanking::Window PravelQuickRanking::Around(std::uint32_t own, std::uint32_t lowest, std::uint32_t highest, std::uint32_t room) {
    // Keeps the own rank in the middle, except near the ends. With 5 rows and ranks 1 to 20, rank
    // 10 gives 8 to 12, rank 1 gives 1 to 5 and rank 20 gives 16 to 20. In a table of 3, max makes
    // both bounds 3, so it starts at 1 and ends at 3.
    const std::uint32_t first = std::clamp(own, lowest + room / 2, std::max(highest, lowest + room - 1) - room / 2) - room / 2;
    return {first, std::min(first + room - 1, highest)};
}

// Before a matchday is over, the table of the one before.
bool PravelQuickRanking::Show(DIV div, std::uint32_t displaySec, std::uint32_t entryClubId) {
    const auto* rankings = MatchBinder().GetRankingDataByDisplaySec(div, displaySec);
    if (!rankings) rankings = MatchBinder().GetRankingDataByDisplaySec(div, displaySec - 1);
    if (!rankings) return false;
    // The keys are ranks, so the club has to be searched for; its key is then the own rank for
    // Around.
    const auto own = std::ranges::find_if(*rankings, [&](auto& row) { return row.second.clubId == entryClubId; });
    // This also catches an empty table, so begin and rbegin below have something to point to. The
    // items stay as they were.
    if (own == rankings->end()) return false;
    const auto [first, last] = Around(own->first, rankings->begin()->first, rankings->rbegin()->first, std::uint32_t(_items.size()));
    for (std::uint32_t i = 0; i < _items.size(); ++i) {
        const auto row = rankings->find(first + i);
        // A rank may be missing within the window; its item is hidden and the others keep their
        // places.
        const bool isShown = first + i <= last && row != rankings->end();
        _items[i]->Owner()->SetActive(isShown);
        if (isShown) _items[i]->Show(row->second, row == own);
    }
    return true;
}

// ---- All of it -----------------------------------------------------------------------------------------------------

PravelRankingItem::Zone PravelRankingItem::ZoneOf(DIV div, std::uint32_t rank) {
    using enum Zone;
    // 1 is UPPER, 2 to 15 NORMAL, 16 PLAYOFF and 17 onwards LOWER.
    if (div == DIV::P1) return rank == 1 ? UPPER : rank == 16 ? PLAYOFF : rank > 16 ? LOWER : NORMAL;
    // In P2, 1 and 2 are UPPER and 3 to 6 PLAYOFF. Any division other than these two is NORMAL
    // throughout.
    return div == DIV::P2 && rank <= 2 ? UPPER : div == DIV::P2 && rank <= 6 ? PLAYOFF : NORMAL;
}

// One row, also without a ranking: the zone depends on the rank alone, so an empty table still
// shows where the zones lie. before is the club's earlier rank, if it had one.
void PravelRankingItem::Show(DIV div, std::uint32_t rank, const Ranking* ranking, std::optional<std::uint32_t> before, bool isOwn) {
    enum Way { NONE = -1, UP, SAME, DOWN };
    // Indexed by the value of Zone, so the order has to follow that enum.
    constexpr Color COLORS[] = {Color::Bytes(255, 255, 255), Color::Bytes(255, 197, 61), Color::Bytes(255, 90, 95), Color::Bytes(143, 220, 255)};
    const Zone zone = ZoneOf(div, rank);
    _zone->Owner()->SetActive(zone != Zone::NORMAL);
    _zone->SetColor(COLORS[int(zone)]);
    // In the LOWER zone the number keeps the first colour, and only the zone's own mark is tinted.
    _txtRank->SetColor(COLORS[zone == Zone::LOWER ? 0 : int(zone)]);
    // A smaller rank is better: from 5 to 3 is UP.
    _rankDiff->SetValue(!ranking || !before ? NONE : rank < *before ? UP : rank > *before ? DOWN : SAME);
    _objHighLight->SetActive(isOwn);
    _userId = ranking ? ranking->userId : 0;

    constexpr char NONE_TEXT[] = "―";
    const auto number = [&](std::uint32_t Ranking::*value) { return ranking ? std::to_string(ranking->*value) : NONE_TEXT; };
    _txtRank->SetText(number(&Ranking::rank));
    _txtUserName->SetText(ranking ? ranking->userName : NONE_TEXT);
    _txtWinPoint->SetText(number(&Ranking::winPoint));
    _txtWinCount->SetText(number(&Ranking::win));
    _txtDrawCount->SetText(number(&Ranking::draw));
    _txtLoseCount->SetText(number(&Ranking::lose));
    _txtScore->SetText(ranking ? lead(*ranking) : NONE_TEXT);
    if (ranking) showEmblem(_imgIcon, ranking->clubId);
    else Qm::ShowSprite(_imgIcon, nullptr);
}

void PravelRankingItem::OnClickShowDeck() {
    // 0 stands for an empty row, which has no deck to show.
    if (_userId) Owner()->GetAbove<PravelMainBaseObj>()->OnButtonShowDeck(_userId);
}

// As beside the matches: before a matchday is over, the table of the one before. Else there are as many empty rows as clubs.
void PravelRanking::Show(DIV div, std::uint32_t displaySec, std::uint32_t entryClubId) {
    const auto* rankings = MatchBinder().GetRankingDataByDisplaySec(div, displaySec);
    // displaySec itself goes down, so that the comparison below moves along: if 10 has no table, 9
    // is shown and compared with 8.
    if (!rankings) rankings = MatchBinder().GetRankingDataByDisplaySec(div, --displaySec);
    const auto* before = MatchBinder().GetRankingDataByDisplaySec(div, displaySec - 1);
    std::uint32_t count = 0;
    for (const auto user : Work::Mode().Pravel().Base().MatchUsers()) count += DIV(user.Division()) == div;
    // The table may reach further down than the number of users in the division, and its last rank
    // still needs a row.
    if (rankings) count = std::max(count, rankings->rbegin()->first);
    while (_items.size() < count) _items.push_back(Spawn(*_item->Owner(), _list->Content())->Get<PravelRankingItem>());
    for (std::uint32_t i = 0; i < _items.size(); ++i) {
        const std::uint32_t rank = i + 1;
        _items[i]->Owner()->SetActive(rank <= count);
        if (rank > count) continue;
        // The empty iterator only gives both branches one type; it isn't looked at when rankings
        // is null.
        const auto found = rankings ? rankings->find(rank) : DisplaySecMatchBinder::Rankings::const_iterator();
        const Ranking* row = rankings && found != rankings->end() ? &found->second : nullptr;
        std::optional<std::uint32_t> last;
        // Both tables are keyed by rank, so the same club is looked for by its id. One that wasn't
        // in the earlier table gets no arrow.
        if (row && before)
            for (auto& [was, other] : *before)
                if (other.clubId == row->clubId) last = was;
        _items[i]->Show(div, rank, row, last, row && row->clubId == entryClubId);
    }
    // The list is scrolled back only for another division; stepping through matchdays leaves it
    // where the player had it.
    if (std::exchange(_div, div) != div) _list->SetNormalizedPosition({0, 1});
}
