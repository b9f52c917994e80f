/*
 * Shows a running season of the second road: the player's record at the top, and below it a row
 * for each match day, the latest day first. Setup loads the emblems, fills both parts and scrolls
 * to today's row. If the day is newly reached, that row starts locked, and showNew later travels
 * to it and unlocks it. From here the player starts the match, resets the stage, or opens the
 * table, the rewards, the boxes and the hint. Actions that wait for an answer hold the busy guard
 * meanwhile, so further clicks do nothing.
 */
#include "client/modes/road/SeasonHome.h"

#include "client/assets/Assets.h"
#include "client/common/events/EventRewards.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/MatchMode.h"
#include "client/modes/road/ChampRoad.h"
#include "client/modes/road/Road.h"
#include "client/modes/road/RoadRewards.h"
#include "client/modes/road/SeasonTable.h"
#include "client/modes/road/Seasons.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/anim/Tween.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(CR2HomeMatchInfo, _objLabelHome, _objLabelAway, _objLabelWin, _objLabelLose, _objLabelDraw, _lock, _txtRivalTeamName, _txtMatchTitle, _txtRivalRank, _txtNeedGp,
       _txtMyGoalCnt, _txtRivalGoalCnt, _imgRivalTeamEmblem, _unlocking)
STORED(CR2HomeBaseObj, _scrMatchInfo, _played, _today, _coming, _space, _objLimitTime, _tickets, _imgStageEmblem, _imgMyTeamEmblem, _objTextStage, _objTextLimitTime,
       _objTextMatchNum, _objTextRank, _objTextWinPoint, _objTextWin, _objTextDraw, _objTextLose, _objTextEpBonusNum, _txtBoxGachaTicketNum, _btnNextOpen,
       _table, _rewards)
HANDLERS(CR2HomeBaseObj, onClickKickOff, onClickRanking, onClickRewardWp, onClickReset, OnClickBoxGacha, OnClickNextOpen)

using namespace Qm;
using WorkData::Work;
using WorkData::Mode::RoadToGlory::CurrentStageWork, WorkData::Mode::RoadToGlory::SecWork, WorkData::Mode::RoadToGlory::TeamWork;
using Action = SceneManager::Action;
using Tonvi::AudioManager::Play;

namespace {

// Nobody has a rank before the first match.
std::string rankOf(const CurrentStageWork& season, const TeamWork& team) { return season.SecNo() == 1 ? "-" : Format(Road::Second.Text(79), team.Rank()); }

// Finds the day's opponent among the season's teams by its id. If it isn't there, the result is an
// empty TeamWork, so callers needn't check for null.
TeamWork rivalOf(const CurrentStageWork& season, const SecWork& day) {
    for (const auto team : season.Teams()) if (team.NpcId() == day.NpcId()) return team;
    return {};
}

}    // namespace

// ---- A day ---------------------------------------------------------------------------------------------------------

void CR2HomeMatchInfo::Setup(const CurrentStageWork& season, const SecWork& day, std::shared_ptr<Sprite> emblem) {
    const bool isHome = day.IsHome();
    // The day whose number equals the count of days is the last and has a title of its own: of 10
    // days, the 10th.
    _txtMatchTitle->SetText(day.SecNo() == std::uint32_t(season.Secs().Count()) ? Road::Second.Text(91) : Format(Road::Second.Text(51), day.SecNo()));
    _txtRivalTeamName->SetText(RoadSeasons::TeamName(day.NpcId()));
    _objLabelHome->SetActive(isHome);
    _objLabelAway->SetActive(!isHome);
    ShowSprite(_imgRivalTeamEmblem, std::move(emblem));
    // Played, today's and coming rows share this class but not all of its parts, so optional ones
    // are tested before use.
    if (_txtRivalRank) _txtRivalRank->SetText(rankOf(season, rivalOf(season, day)));
    if (_txtNeedGp) _txtNeedGp->SetText(std::to_string(RoadSeasons::GetConsumeGp(season.StageId())));
    // A row without goal texts has no result to show, and its labels for win, defeat and draw are
    // left alone.
    if (!_txtMyGoalCnt) return;
    // Scores are kept by home and away and turned here to the player's side: an away match that
    // ended 1 to 2 gives 2 scored and 1 conceded, a win.
    const auto scored = isHome ? day.HomeScore() : day.AwayScore(), conceded = isHome ? day.AwayScore() : day.HomeScore();
    _txtMyGoalCnt->SetText(std::to_string(scored));
    _txtRivalGoalCnt->SetText(std::to_string(conceded));
    _objLabelWin->SetActive(scored > conceded);
    _objLabelLose->SetActive(scored < conceded);
    _objLabelDraw->SetActive(scored == conceded);
}

Routine CR2HomeMatchInfo::Unlock() {
    // The effect has to be loaded before it can play. The lock goes away between its two parts, at
    // the second sound, and the effect is cleared only once it has ended.
    co_await _unlocking->Load(Road::Second.Bundle, "Match_eff_road_unlock02_vanim", "Match_eff_road_unlock02_info");
    Play(SoundManager::SE_GC_FLASH1);
    co_await _unlocking->Play("playCenter");
    _lock->SetActive(false);
    Play(SoundManager::SE_GC_EXP1);
    co_await _unlocking->Wait("playEnd");
    _unlocking->Clear();
}

// ---- The season ----------------------------------------------------------------------------------------------------

Road& CR2HomeBaseObj::road() const { return Road::Second; }
std::optional<std::uint32_t> CR2HomeBaseObj::eventId() const { return RoadSeasons::EventId(); }

// The order matters: showHead and showDays take their pictures from _emblems, and showDays sets
// _now, which locking and scrolling need.
Answer<bool> CR2HomeBaseObj::Setup() {
    const auto season = road().CurrentStage();
    co_await _drxCom.getEmblemSprites(season.Teams(), {this, [this](DrxCommon::Emblems emblems) { _emblems = std::move(emblems); }});
    ShowSprite(_imgStageEmblem, co_await Assets::Load<Sprite>(road().Bundle, Format("VR_bg_icon_stage_{0}", CR2DataManager::getStageLevelText(season.StageId()))));
    showHead(season);
    showDays(season);
    _table->Setup(season, Work::User().UserName());
    // Taking the flag also clears it, so the unlocking is shown once for each new day. Event and
    // usual seasons have a flag each.
    _isUnlocking = std::exchange(road().ScrollSec[road().EventFlag], false);
    if (_isUnlocking) _now->Lock();
    co_await EndOfFrame;                               // the list has its size
    // Yesterday's row lies below today's, so a newly reached day starts one played row further
    // down. With today at 300 and rows of 120 the list opens at 420, and showNew brings it back to
    // 300.
    scrollTo(placeOfToday() + (_isUnlocking ? _played->Owner()->Place().Size().y : 0));
    co_return true;
}

void CR2HomeBaseObj::showHead(const CurrentStageWork& season) {
    const auto own = RoadSeasons::OwnTeam(season);
    const auto event = Work::Mode().RoadToGlory().VictoryRoad();
    _objTextStage->SetText(MasterData::RgStage[season.StageId()].StageName());
    _objTextMatchNum->SetText(Format(road().Text(90), season.Secs().Count()));
    _objTextRank->SetText(rankOf(season, own));
    _objTextWinPoint->SetText(road().Text(48) + std::to_string(own.WinPt()));
    _objTextWin->SetText(std::to_string(own.WinCnt()) + road().Text(47));
    _objTextDraw->SetText(std::to_string(own.DrawCnt()) + road().Text(56));
    _objTextLose->SetText(std::to_string(own.LoseCnt()) + road().Text(55));
    _objTextEpBonusNum->SetText(std::to_string(season.EpBonusCnt()));
    _txtBoxGachaTicketNum->SetText(std::to_string(event.BoxGacha().Num()));
    // The player's own emblem is under key 0; those of the rivals are under their NpcId.
    ShowSprite(_imgMyTeamEmblem, _emblems[0]);
    for (auto& part : {_objLimitTime, _tickets}) part->SetActive(road().EventFlag);
    // Started without waiting for it, so the remaining time runs on beside the rest of the setup.
    if (road().EventFlag) Start(_drxCom.showLimitTime(_objTextLimitTime, event.EventMatchEndDt(), road().Text(39)));
    showCampaigns();
    // An empty hint means there is nothing to tell about a next stage, and the button is switched
    // off.
    _btnNextOpen->SetInteractable(!RoadSeasons::NextStageHint(season.StageId()).empty());
}

void CR2HomeBaseObj::showDays(const CurrentStageWork& season) {
    std::vector<SecWork> days;
    for (const auto day : season.Secs()) days.push_back(day);
    // The last day comes first, and as each copy is added at the end of the list, the order of the
    // calls is the order on the screen.
    std::ranges::sort(days, std::greater(), &SecWork::SecNo);
    const std::uint32_t today = season.SecNo();
    const auto addSpace = [this] { Spawn(*_space, _space->Parent())->SetActive(true); };
    // On the last day no coming row stands above today's, so an empty space takes that place. The
    // one after the loop does the same below, where on the first two days there is at most one
    // played row.
    if (today == days.size()) addSpace();
    for (auto& day : days) {
        // Days before today use the played template, later ones the coming one.
        const auto row = add(day.SecNo() < today ? _played : day.SecNo() > today ? _coming : _today);
        row->Setup(season, day, _emblems[day.NpcId()]);
        if (day.SecNo() == today) _now = row;
    }
    if (today <= 2) addSpace();
}

// In the middle, unless the list ends there.
float CR2HomeBaseObj::placeOfToday() const {
    const float room = _scrMatchInfo->Viewport()->Place().Size().y, all = _scrMatchInfo->Content()->Place().Size().y;
    // Places in the content count downwards as negative y, while scrolling counts upwards from 0,
    // hence the sign.
    const float middle = -_now->Owner()->Place().Position().y;
    // With a view of 600 and a content of 2000, a row at 900 gives 600, one at 100 gives 0, and
    // one at 1900 gives 1400 instead of 1600. The inner max keeps the upper limit from falling
    // below 0 when the content is shorter than the view, as clamp needs its limits in order.
    return std::clamp(middle - room / 2, 0.f, std::max(0.f, all - room));
}

void CR2HomeBaseObj::scrollTo(float place) {
    Placement& content = _scrMatchInfo->Content()->Place();
    // Only the height changes; x stays as it was. The tween in showNew calls this with each value
    // on its way.
    content.SetAnchoredPosition({content.AnchoredPosition().x, place});
}

Routine CR2HomeBaseObj::showNew() {
    constexpr double TRAVEL = 0.35;
    // Replaces the row by row arrival of the base list. Without a newly reached day there is
    // nothing to show, and the exchange keeps it from running twice.
    if (!std::exchange(_isUnlocking, false)) co_return;
    const auto busy = _busy.Take();
    TweenValue(Owner(), {.from = _scrMatchInfo->Content()->Place().AnchoredPosition().y, .to = placeOfToday(), .seconds = TRAVEL, .ease = "easeOutQuad"}, {this, &CR2HomeBaseObj::scrollTo});
    // The tween runs by itself, so the same time is waited here; otherwise the unlocking would
    // begin while the list is still moving.
    co_await Seconds(TRAVEL);
    co_await _now->Unlock();
}

void CR2HomeBaseObj::onClickKickOff() {
    if (!IsBusy()) Start(kickOff());
}

Routine CR2HomeBaseObj::kickOff() {
    // Held through the checks below, so that a second click can't start the match twice.
    const auto busy = _busy.Take();
    if (!co_await RoadSeasons::IsOnOrLeave()) co_return;
    if (!RoadSeasons::IsUnderWay()) co_return go(Action::Follow, SceneNames::kMatchMenu);    // the stage has closed before its event
    Play(SoundManager::SE_SELECT);
    // The type is set before the scene changes, so it is in place when the formation begins. It is
    // the type that ROAD2_ROW carries.
    MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::ROAD_TO_GLORY});
    go(Action::Ahead, SceneNames::kMatchBefore);
}

// ---- Around it -----------------------------------------------------------------------------------------------------

void CR2HomeBaseObj::onClickRanking() {
    if (!IsBusy()) _table->Show();
}

void CR2HomeBaseObj::onClickRewardWp() {
    if (IsBusy() || _rewards->IsOpened()) return;
    const auto season = road().CurrentStage();
    // Built anew at each click, so the pages show what has been reached by now. The draw goes
    // last, after points and championships.
    auto pages = RoadRewards(season.StageId()).Pages();
    pages.push_back(RoadRewards::PageOfDraw(season.StageId(), season.EpBonusCnt(), MasterData::RgStage[season.StageId()].EpBonusPerGacha()));
    _rewards->Setup(std::move(pages));
    Start(_rewards->Show());
}

void CR2HomeBaseObj::onClickReset() {
    if (!IsBusy()) Start(reset());
}

Routine CR2HomeBaseObj::reset() {
    const auto busy = _busy.Take();
    const std::string question = road().Text(36) + "\n" + road().Text(88) + "\n\n" + road().Text(25);
    // Only the answer 1 goes on; anything else, such as the 0 given for the back key, leaves the
    // season as it is.
    if (1 != co_await DialogManager::Instance()->Ask({.message = question, .templ = DialogManager::TemplateType::CancelOk, .title = road().Text(87), .backKey = 0})) co_return;
    // Checked after the question, because the event may end while the dialog stands open.
    if (!co_await RoadSeasons::IsOnOrLeave()) co_return;
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Rtg2::ResetStage{.StageId = road().CurrentStage().StageId()});
    // After an error the player stays here, without the message that it is done.
    if (reply.HasError) co_return;
    co_await DialogManager::Instance()->Ask({.message = road().Text(82) + "\n" + road().Text(26), .title = road().Text(86)});
    // That scene sends anyone still in a season on to kCR2Home, so it is entered only after the
    // reset has succeeded.
    go(Action::Follow, SceneNames::kCR2SelectLeague);
}

void CR2HomeBaseObj::OnClickBoxGacha() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    go(Action::Ahead, SceneNames::kCR2BoxGacha);
}

void CR2HomeBaseObj::OnClickNextOpen() {
    // The hint is worked out again at the click from the current stage, not kept from showHead.
    if (!IsBusy()) road().ShowHint(RoadSeasons::NextStageHint(road().CurrentStage().StageId()));
}
