/*
 * Lists the open stages of the second road and begins a season on the one he picks. Setup() makes
 * a row for each and notes in _news what is to be revealed or announced; showNew() works that off
 * while taps are ignored. A tap on a row runs enter(): a question, the request to the server, the
 * cut-in, the rewards within reach, and then the season's own screen. A row only fills itself and
 * plays its unlocking; the list decides when, and gets the taps through the two callbacks.
 */
#include "client/modes/road/SeasonStages.h"

#include "client/assets/Assets.h"
#include "client/common/events/EventRewards.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Stage.h"
#include "client/modes/road/ChampRoad.h"
#include "client/modes/road/Road.h"
#include "client/modes/road/RoadRewards.h"
#include "client/modes/road/Seasons.h"
#include "client/modes/road/StageCutin.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

STORED(CR2SelectLeagueStageInfo, _arrow, _txtStageName, _txtMatchNum, _txtTeamNum, _txtVictoryCnt, _txtNeedGp, _txtEnemyPower, _imgNew, _imgRewardComplete, _imgChampionComplete,
       _championMark, _objVictory, _imgStageIcon, _imgStageIconCover, _objSelectButton, _objRewardButton, _unlocking)
STORED(CR2SelectLeagueBaseObj, _stage, _objLimitTime, _tickets, _txtLimitTime, _txtTicketNum, _rewards, _cutin)
HANDLERS(CR2SelectLeagueBaseObj, OnClickBoxGacha)

using namespace Qm;
using WorkData::Work;
using Action = SceneManager::Action;
using Tonvi::AudioManager::Play;

namespace {

std::size_t countTeams(std::uint32_t stageId) {
    std::size_t count = 1;                             // the player's own
    for (const auto npc : MasterData::RgNpc) count += npc.RgStageId() == stageId;
    return count;
}

}    // namespace

// ---- A stage -------------------------------------------------------------------------------------------------------

Routine CR2SelectLeagueStageInfo::Setup(WorkData::Mode::RoadToGlory::StageWork stage, Callback<> select, Callback<> showRewards) {
    const std::uint32_t id = stage.StageId(), titles = stage.ChampionCnt();
    const auto row = MasterData::RgStage[id];
    const RoadRewards rewards(id);
    const auto teams = countTeams(id);
    _txtStageName->SetText(row.StageName());
    // He meets every other team twice: seven others make 8 teams and 14 matches.
    _txtMatchNum->SetText(std::to_string(2 * (teams - 1)));
    _txtTeamNum->SetText(std::to_string(teams));
    _txtVictoryCnt->SetText(std::to_string(titles));
    _txtNeedGp->SetText(std::to_string(RoadSeasons::GetConsumeGp(id)));
    _txtEnemyPower->SetText(Format(Road::Second.Text(123), row.NpcAvgTeamTotal()));
    _imgNew->SetActive(stage.IsNew());
    _objVictory->SetActive(titles != 0);
    _imgRewardComplete->SetActive(rewards.HasAllForPoints());
    _imgChampionComplete->SetActive(rewards.HasAllOnce());
    _championMark->SetActive(rewards.Repeated.empty());    // else they never are complete
    for (auto& image : _imgStageIconCover) image->SetColor(CR2DataManager::getLevelColor(id));
    _objSelectButton->Clicked.Add(std::move(select));
    _objRewardButton->Clicked.Add(std::move(showRewards));
    ShowSprite(_imgStageIcon, co_await Assets::Load<Sprite>(Road::Second.Bundle, Format("VR_bg_icon_stage_{0}_etc", CR2DataManager::getStageLevelText(id))));
}

Routine CR2SelectLeagueStageInfo::Unlock() {
    constexpr float GROWTH = 480;                      // units a second
    _arrow->SetActive(false);
    _objSelectButton->SetInteractable(false);
    co_await Grow(GROWTH);
    Show();
    co_await _unlocking->Load(Road::Second.Bundle, "Match_eff_road_unlock01_vanim", "Match_eff_road_unlock01_info");
    Play(SoundManager::SE_GC_FLASH1);
    co_await _unlocking->Play("playCenter");
    // The row looks ready from the middle of the film on, but showNew() is still holding _busy, so
    // a tap starts nothing until all the news is through.
    _arrow->SetActive(true);
    _objSelectButton->SetInteractable(true);
    Play(SoundManager::SE_GC_EXP1);
    co_await _unlocking->Wait("playEnd");
    _unlocking->Clear();
}

// ---- The list ------------------------------------------------------------------------------------------------------

Road& CR2SelectLeagueBaseObj::road() const { return Road::Second; }
std::optional<std::uint32_t> CR2SelectLeagueBaseObj::eventId() const { return RoadSeasons::EventId(); }

Answer<bool> CR2SelectLeagueBaseObj::Setup() {
    const auto stages = RoadSeasons::OpenStages();
    // The flag is cleared as it's read, so a stage is unlocked before his eyes once and simply
    // stands there on the next visit.
    const bool isRevealing = std::exchange(road().ScrollSecStage[road().EventFlag], false);
    for (const auto& stage : stages) {
        const std::uint32_t id = stage.StageId();
        const auto row = add(_stage);
        const bool isHidden = stage.IsNew() && isRevealing, isNews = RoadSeasons::IsToBeAnnounced(id);
        // The callbacks are kept by the row's buttons, so they hold their own copy of id and not a
        // reference into this loop.
        co_await row->Setup(stage, {this, [=, this] { onClickSelectLeague(id); }}, {this, [=, this] { OnClickReward(id); }});
        if (isHidden) row->Hide();
        // The two are independent: a hidden stage gets its film, one to be announced gets a
        // message, and one may get both. A null stage means that the row can already be seen, an
        // empty message that there's nothing to say.
        if (isHidden || isNews) _news.push_back({isHidden ? row : nullptr, isNews ? road().Text(18) + "\n" + MasterData::RgStage[id].StageName() : ""});
    }
    // This has to follow the loop: it saves the present dates, and IsToBeAnnounced() compares with
    // the saved ones. Done earlier, it would make each stage look known, and nothing would be
    // announced.
    RoadSeasons::KeepAnnounced(stages);

    const auto event = Work::Mode().RoadToGlory().VictoryRoad();
    for (auto& part : {_objLimitTime, _tickets}) part->SetActive(road().EventFlag);
    if (road().EventFlag) Start(_drxCom.showLimitTime(_txtLimitTime, event.EventMatchEndDt(), road().Text(39)));
    _txtTicketNum->SetText(std::to_string(event.BoxGacha().Num()));
    showCampaigns();
    co_return !stages.empty();
}

Routine CR2SelectLeagueBaseObj::showNew() {
    const auto busy = _busy.Take();
    // Taken from the end, so from the bottom of the list upwards: with stages 7 and 5, it's 5 that
    // comes first. An entry is dropped only when both its film and its message are done.
    for (; !_news.empty(); _news.pop_back()) {
        if (_news.back().stage) co_await _news.back().stage->Unlock();
        if (!_news.back().message.empty()) co_await DialogManager::Instance()->Ask({.message = _news.back().message, .title = road().Text(129)});
    }
}

void CR2SelectLeagueBaseObj::onClickSelectLeague(std::uint32_t stageId) {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    Start(enter(stageId));
}

Routine CR2SelectLeagueBaseObj::enter(std::uint32_t stageId) {
    const auto busy = _busy.Take();
    // If the event is over, the way to the menu has already been requested, so there's nothing
    // left to do but stop.
    if (!co_await RoadSeasons::IsOnOrLeave()) co_return;
    const std::string question = Format(road().Text(67), MasterData::RgStage[stageId].StageName());
    if (1 != co_await DialogManager::Instance()->Ask({.message = question, .templ = DialogManager::TemplateType::CancelOk, .title = road().Text(28), .backKey = 0})) co_return;
    if (!co_await RoadSeasons::IsOnOrLeave()) co_return;       // he may have thought for long
    // Nothing has been changed up to here, so after an error he's simply back in the list and can
    // try again.
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Rtg2::EnterStage{.StageId = stageId});
    if (reply.HasError) co_return;

    road().ScrollSec[road().EventFlag] = true;
    co_await _cutin->Show(road().CurrentStage());
    if (auto rows = RoadSeasons::RewardsToEarn(stageId); !rows.empty()) {
        _rewards->Setup({{.rows = std::move(rows), .note = TextResources::GetText("TXT_ROAD__TO_EARN")}});
        co_await _rewards->Show();
    }
    Tonvi::AudioManager::StopLabel(SoundManager::SE_RTG_STAGE_START, 1);
    go(Action::Ahead, SceneNames::kCR2Home);
}

void CR2SelectLeagueBaseObj::OnClickReward(std::uint32_t stageId) {
    // Nothing here takes _busy for the popup, so it's asked itself. Otherwise a tap on another row
    // would fill it anew while it's open.
    if (IsBusy() || _rewards->IsOpened()) return;
    _rewards->Setup(RoadRewards(stageId).Pages());
    Start(_rewards->Show());
}

void CR2SelectLeagueBaseObj::OnClickBoxGacha() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    go(Action::Ahead, SceneNames::kCR2BoxGacha);
}
