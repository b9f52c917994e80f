/*
 * Fills the figures of one day of the second special league from the work data. What may be told
 * is asked separately for division, rank and points, and whatever isn't determined yet becomes a
 * question mark or stays empty. The arrows for the rank appear only where there is an earlier rank
 * to compare.
 */
#include "client/modes/league/LeagueDayFigures.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/league/League.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpLeague.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(LeagueDayFigures, _division, _divisionText, _rank, _point, _win, _draw, _lose, _rankUp, _rankStay, _rankDown)

using namespace menu::league::SpLeague2WorkEx;
using CSDEF::SP_LEAGUE::DIV;

void LeagueDayFigures::Show(Day day) {
    const auto work = Qm::WorkData::Work::Mode().SpLeague2().Days()[day];
    // PrevDiv is the division before the day's change; filmOfDay takes Div as the one after it.
    // NONE stands for one not yet determined and leaves the text empty.
    const DIV division = IsDivisionDetermined(day) ? work.PrevDiv() : DIV::NONE;
    Qm::ShowPicture(_division, Qm::TextureLoader::SpLeagueIconAgent::Load(division, true));
    _divisionText->SetText(division == DIV::NONE ? "" : LeagueDataManager::getSpDivisionName(division));

    const bool isRanked = IsRankingDetermined(day), isCounted = IsPointDetermined(day);
    // The rank has a condition of its own, while points, wins, losses and draws share another. So
    // the points can be known while the rank is still a question mark.
    const struct { Ref<Text> text; const char* format; bool isKnown; std::uint32_t value; } FIGURES[] = {
        {_rank, "TXT_LB__00001", isRanked, work.Rank()}, {_point, "TXT_LL__00062", isCounted, Point(work)}, {_win, "TXT_LL__00059", isCounted, work.WinCnt()},
        {_lose, "TXT_LL__00060", isCounted, work.LoseCnt()}, {_draw, "TXT_LL__00061", isCounted, work.DrawCnt()}};
    // The number becomes a string first, so that it and the question mark fit the same
    // placeholder.
    for (auto& [text, format, isKnown, value] : FIGURES) text->SetText(Format(Qm::TextResources::GetText(format), isKnown ? std::to_string(value) : "?"));

    // The first section has nothing before it. A smaller rank is better: from 8 to 5 shows the up
    // arrow, from 5 to 8 the down arrow. If nothing is compared, all three are off.
    const bool isCompared = isRanked && LastSecNo(day) > 1;
    _rankUp->SetActive(isCompared && work.Rank() < work.PrevRank());
    _rankStay->SetActive(isCompared && work.Rank() == work.PrevRank());
    _rankDown->SetActive(isCompared && work.Rank() > work.PrevRank());
}
