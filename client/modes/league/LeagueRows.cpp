/*
 * Puts work data into the rows of the schedule and of the table. A section's row gets its texts,
 * score and button handlers in one go through SetSecData; Uncover later only plays the folding, as
 * the score has been set by then. For the table, LeagueTeam::Of brings the ranking rows of two
 * sources into one form, and SetRanking displays that without knowing which league it came from.
 */
#include "client/modes/league/LeagueRows.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/util/Texts.h"
#include "client/modes/common/FollowMark.h"
#include "client/modes/league/LeagueFlap.h"
#include "client/net/HxTime.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpLeague.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

STORED(LeagueMainMatchInfo, _txtSec, _txtDay, _txtTime, _txtTeamName, _txtOutcome, _imgEmblem, _txtResult, _cover, _ground, _btnReplay, _btnResult, _btnDeck)
STORED(LeagueMainRankingInfo, _txtRank, _txtTeamName, _txtWinPoint, _txtWin, _txtDraw, _txtLose, _txtGetPoint, _txtLostPoint, _imgEmblem, _objMyTeam, _follow)

using namespace Qm;
using TextResources::GetText;

// ---- A section -----------------------------------------------------------------------------------------------------

void LeagueMainMatchInfo::SetSecData(const Section& section, const Taps& taps) {
    const auto& work = section.work;
    const DateTime kickOff = HxTime::TransLocal(work.MatchDt());
    // The texts count from Monday as 0, while WeekDay() has Monday as 1: 1 becomes 7 % 7 = 0, and
    // Sunday, 0, becomes 6.
    const std::string weekday = GetText("WP__COMMON_DATE__WEEK_" + std::to_string((kickOff.WeekDay() + 6) % 7));    // from Monday on
    _txtSec->SetText(std::to_string(section.number));
    // The fifth of April, a Saturday, reads as weekday and "5/4" in English, and as "4/5" with the
    // weekday in brackets in other languages.
    _txtDay->SetText(LocalSaveData::LoadLanguage() == LocalSaveData::LANGUAGE::ENG ? weekday + " " + Util::GetDateString(kickOff, "d/M") : Util::GetDateString(kickOff, "M/d") + "(" + weekday + ")");
    _txtTime->SetText(Util::GetDateString(kickOff, "t"));
    _txtTeamName->SetText(work.RivalTeam().TeamName() + (section.hasSide && work.RivalUserId() ? GetText(work.IsHome() ? "TXT_LB__00060" : "TXT_LB__00061") : ""));
    ShowPicture(_imgEmblem, TextureLoader::EmblemAgent::Load(work.RivalTeam().EmblemId(), true));

    // The order matters twice: the value is the index into WORDS, and it selects the picture of
    // the ground.
    enum Outcome { NONE, WON, DRAWN, LOST };
    constexpr const char* WORDS[] = {"", "TXT_LB__00015", "TXT_LB__00017", "TXT_LB__00016"};
    // Cast before subtracting, so that 1 - 3 gives -2 even with unsigned scores.
    const int lead = int(work.SelfScore()) - int(work.RivalScore());
    const Outcome outcome = !section.isFinished ? NONE : lead > 0 ? WON : lead < 0 ? LOST : DRAWN;
    _ground->SetValue(outcome);
    _txtOutcome->SetText(GetText(WORDS[outcome]));
    _txtResult->Show(section.isFinished ? Format("{0} - {1}", work.SelfScore(), work.RivalScore()) : "-");

    _btnReplay->SetInteractable(section.isFinished);
    _btnReplay->Clicked.Add(taps.replay);
    // Offered only while there is something to uncover: the section is finished and the player
    // hasn't seen it.
    _btnResult->Owner()->SetActive(section.isFinished && !section.isShown);
    _btnResult->Clicked.Add(taps.result);
    // Rival id 0 stands for no user, who has no deck to look at.
    _btnDeck->SetInteractable(work.RivalUserId() != 0);
    _btnDeck->Clicked.Add(taps.deck);
}

// The button is locked first, so that a second tap can't start the folding again. The result
// unfolds only after the cover has gone completely.
Routine LeagueMainMatchInfo::uncover() {
    _btnResult->SetInteractable(false);
    co_await _cover->FoldUp();
    _cover->Owner()->SetActive(false);
    co_await _txtResult->FoldDown();
}

// ---- A team --------------------------------------------------------------------------------------------------------

LeagueTeam LeagueTeam::Of(const WorkData::Common::LeagueUserRankingWork& row, std::uint32_t ownRank) {
    // The values are given by position, here and in the other Of, so they must follow the order of
    // LeagueTeam's fields. This source tells the player's own row by its rank, the other one by
    // the user id.
    return {row.OtherUser().UserName(), row.Rank(), row.Team().EmblemId(), row.WinPt(), row.WinCnt(), row.DrawCnt(), row.LoseCnt(), row.GoalFor(), row.GoalAgainst(),
            row.Rank() == ownRank};
}

LeagueTeam LeagueTeam::Of(const WorkData::Result::Mode::SpLeague::SpLeague2::GetRanking::RankWork& row) {
    return {row.User().TeamName(), row.Rank(), row.User().EmblemId(), row.WinPt(), row.WinCnt(), row.DrawCnt(), row.LoseCnt(), row.GoalsFor(), row.GoalsAgainst(),
            row.User().UserId() == WorkData::Work::User().UserId()};
}

void LeagueMainRankingInfo::SetRanking(const LeagueTeam& team, const WorkData::Common::OtherUserWork& user, bool isUp) {
    constexpr Color GOLD = Color::Bytes(255, 197, 61);
    const std::pair<Ref<Text>, std::uint32_t> NUMBERS[] = {{_txtRank, team.rank}, {_txtWinPoint, team.points}, {_txtWin, team.wins}, {_txtDraw, team.draws},
                                                           {_txtLose, team.losses}, {_txtGetPoint, team.goalsFor}, {_txtLostPoint, team.goalsAgainst}};
    for (auto& [text, number] : NUMBERS) text->SetText(std::to_string(number));
    // Only ever set to gold, never back: a row that is filled again for another team would keep
    // the colour.
    if (isUp) _txtRank->SetColor(GOLD);
    _txtTeamName->SetText(team.name);
    ShowPicture(_imgEmblem, TextureLoader::EmblemAgent::Load(team.emblemId, true));
    _objMyTeam->SetActive(team.isSelf);
    // Nobody can follow himself, so in the player's own row the user that is passed isn't used.
    if (team.isSelf) _follow->Hide();
    else _follow->Show(user);
}
