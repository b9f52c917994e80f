/*
 * Writes a league's standing on the board, either at once or flap by flap. A ranked player with
 * covered results gets a placeholder for the numbers and no arrow, since either would give the
 * result away. An unranked one has nothing to hide and sees a dash and zeros.
 */
#include "client/modes/league/LeagueBoard.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/league/LeagueFlap.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(LeagueBoard, _imgLeaguePanel, _txtRank, _txtWin, _txtDraw, _txtLose, _txtMatchSec, _objUp, _objStay, _objDown)

using Qm::TextResources::GetText;

void LeagueBoard::Show(const menu::league::SectionLeague& league, bool isTurned) {
    constexpr double NEXT = 0.08;
    const bool isSecret = league.IsRanked && !league.IsAllShown;
    const auto number = [&](std::uint32_t value) { return isSecret ? GetText("TXT_LB__00062") : std::to_string(league.IsRanked ? value : 0); };
    const std::pair<Ref<LeagueFlap>, std::string> FLAPS[] = {{_txtRank, league.IsRanked ? Format(GetText("TXT_LB__00001"), number(league.Rank)) : "-"},
                                                             {_txtWin, number(league.WinCnt) + GetText("TXT_LB__00015")},
                                                             {_txtDraw, number(league.DrawCnt) + GetText("TXT_LB__00017")},
                                                             {_txtLose, number(league.LoseCnt) + GetText("TXT_LB__00016")}};
    double delay = 0;
    // exchange hands over the old delay and then raises it, so the flaps start at 0, 0.08, 0.16
    // and 0.24.
    for (auto& [flap, text] : FLAPS) isTurned ? flap->TurnTo(text, std::exchange(delay, delay + NEXT)) : flap->Show(text);
    _txtMatchSec->SetText(league.Agenda());

    // A PrevRank of 0 means there is none to compare with, and all three arrows stay off. A
    // smaller rank is better: 3 after 5 shows up.
    const bool isCompared = league.IsRanked && !isSecret && league.PrevRank;
    _objUp->SetActive(isCompared && league.Rank < league.PrevRank);
    _objStay->SetActive(isCompared && league.Rank == league.PrevRank);
    _objDown->SetActive(isCompared && league.Rank > league.PrevRank);

    const bool hasDivision = LeagueDataManager::LeagueType == LeagueType::League && LeagueDataManager::LeagueDataWork().LeagueCat != CSDEF::LEAGUE::CAT::OPEN;
    _imgLeaguePanel->Owner()->SetActive(hasDivision);
    if (hasDivision) Qm::ShowPicture(_imgLeaguePanel, Qm::TextureLoader::LeaguePanelAgent::Load(LeagueDataManager::LeagueDataWork().Div));
}
