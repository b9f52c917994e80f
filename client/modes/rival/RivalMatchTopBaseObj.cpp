/*
 * Runs the top screen of the event, where the waiting rival is shown and can be played or sent
 * away. init fetches the event's data, and show then fills everything from the work data: it first
 * prepares the match, because price, teams and sides are read from startInfo afterwards. The same
 * two steps run again after a rival was sent away. Handlers return at once while the screen is
 * busy; those that wait for something hold _busy until they are done, and a match that starts
 * keeps it held through _leaving.
 */
#include "client/modes/rival/RivalMatchTopBaseObj.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/common/cards/UserDeck.h"
#include "client/common/events/EventRewards.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/deck/FormationDataManager.h"
#include "client/formation/FormationUniformObj.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Stage.h"
#include "client/match/MatchFormationManager.h"
#include "client/match/setup/EpReward.h"
#include "client/modes/rival/RivalMatch.h"
#include "client/modes/rival/RivalPlates.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/RivalMatch.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(RivalMatchWarningDeckPopup)
STORED(RivalMatchTopBaseObj, _imgSelRivalBg, _objNormalRivalEffect, _objBonusRivalEffect, _objBonusEffect, _psBonusEffects, _objButtonNoRival,
       _objButtonExistRival, _objNoRivalImage, _objTotalMissionPoint, _objMyTeamInfo, _objRivalTeamInfo, _objMyFormationInfo, _objRivalFormationInfo,
       _missions, _missionTypes, _txtTotalMissionPoint, _txtSpecialNum, _txtLimitTime, _txtTotalRivalPoint, _txtNextRivalPoint, _imgRewardIcon,
       _sprLoopRewardIcon, _txtNormalGp, _txtErrorGp, _objRewardPopup, _objWarningDeckPopup)
HANDLERS(RivalMatchTopBaseObj, OnClickKickOff, OnClickRetire, OnClickReward, OnClickHelp, OnClickMission, OnClickBack, OnClickRtG, OnClickIconFormationHome)

using namespace Qm;
using MatchDataManager::startInfo;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using Action = SceneManager::Action;
using CostType = Constants::Menu::Match::CostType;

namespace {

auto event() { return WorkData::Work::Mode().RivalMatch(); }

// The first of the stored rivals, or an empty one. Its id of 0 tells the rest of the screen that
// nobody waits.
WorkData::Mode::RivalMatch::EnemyWork currentRival() {
    const auto enemies = event().Enemys();
    return enemies.Exists() ? *enemies.begin() : WorkData::Mode::RivalMatch::EnemyWork();
}

auto stageOf(const WorkData::Mode::RivalMatch::EnemyWork& enemy) { return MasterData::RivalMatchStage[enemy.StageId()]; }

}    // namespace

// Any way of closing other than the OK button counts as a no.
Answer<bool> RivalMatchWarningDeckPopup::Ask() {
    Play(SoundManager::SE_WINDOW_OPEN);
    open({});
    co_await closing();
    co_return PushedButtonId() == OK;
}

// ---- What it shows -------------------------------------------------------------------------------------------------

Answer<bool> RivalMatchTopBaseObj::init() {
    RivalMatchDataManager::EncountRivalId = 0;             // he stands there now
    // After an error nothing is drawn here; OnClickRetire then calls show itself.
    const auto reply = co_await Net::Request(Net::Mode::RivalMatch::GetEventData{});
    if (reply.HasError) co_return false;
    show();
    co_return true;
}

void RivalMatchTopBaseObj::show() {
    const auto enemy = currentRival();
    // Has to come first: showRival and showTeams read what this puts into startInfo.
    prepareMatch(enemy.EnemyId());
    showRival(enemy);
    showMissions(enemy);
    showCardTypes();
    showPoints();
    setupRewards();
    Start(_drxCom.showLimitTime(_txtLimitTime, event().EventMatchEndDt(), GetText("TXT_RIVALM__00001")));
}

void RivalMatchTopBaseObj::prepareMatch(std::uint32_t enemyId) {
    // Id and type go in before the match data is set up, since the row of this mode looks up price
    // and opponent by that id. An id of 0 gives the price that stands for nobody, and an empty
    // team.
    MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::RIVAL_MATCH, .matchId = enemyId});
    MatchFormationManager::SetInfo(CSDEF::MATCH::TYPE::RIVAL_MATCH, startInfo.Left(), true);
    MatchFormationManager::SetDeckId(event().DeckId());
    MatchDataManager::Init();
    MatchDataManager::SetInfoForMatchBefore();
    MatchFormationManager::Init();
}

void RivalMatchTopBaseObj::showRival(const WorkData::Mode::RivalMatch::EnemyWork& enemy) {
    // The stage is asked only if there is a rival, so without one isBonus is false and all the
    // effects below are off.
    const bool isThere = enemy.EnemyId() != 0, isBonus = isThere && stageOf(enemy).IsBonus();
    _imgSelRivalBg->SetValue(isThere);
    for (auto& shown : {_objButtonExistRival, _objTotalMissionPoint}) shown->SetActive(isThere);
    for (auto& shown : {_objButtonNoRival, _objNoRivalImage}) shown->SetActive(!isThere);
    _objNormalRivalEffect->SetActive(isThere && !isBonus);
    for (auto& shown : {_objBonusRivalEffect, _objBonusEffect}) shown->SetActive(isBonus);
    // Both texts get the same price, and OnUpdate decides which of them is seen.
    for (auto& price : {_txtNormalGp, _txtErrorGp}) price->SetText(std::to_string(startInfo.costValue));
    showTeams(isThere ? std::uint32_t(stageOf(enemy).Level()) : 0, isBonus);
}

void RivalMatchTopBaseObj::showTeams(std::uint32_t level, bool isBonus) {
    // Does for one side what both need. The caller's data brings only what differs, such as level
    // and bonus; emblem, name and side are filled in from startInfo.
    const auto show = [&](SIDE side, Ref<RivalMatchTeamInfoObj> plate, Ref<FormationUniformObj> deck, Callback<> openDeck, RivalMatchTeamInfoObj::DataTeam data) {
        const auto& team = startInfo.Team(side);
        data.emblemId = team.emblemId;
        data.teamName = team.teamName;
        data.side = side;
        plate->Show(data);
        deck->SetDataCommon(MatchDataManager::GetParamTotal(side), data.side == startInfo.Left());
        deck->SetDataIconFormation(team.deckId, team.formationId, std::move(openDeck), IconState::CLICK_ENABLE);
        deck->SetDeckName(RivalMatchDataManager::USE_DECK_NAME);
    };
    show(startInfo.Left(), _objMyTeamInfo, _objMyFormationInfo, {this, &RivalMatchTopBaseObj::OnClickIconFormationHome}, {});
    show(startInfo.Right(), _objRivalTeamInfo, _objRivalFormationInfo, {this, &RivalMatchTopBaseObj::OnClickIconFormationAway}, {.rivalLv = level, .isBonus = isBonus});
}

void RivalMatchTopBaseObj::showMissions(const WorkData::Mode::RivalMatch::EnemyWork& enemy) {
    std::uint32_t sum = 0;
    for (std::uint32_t i = 0; i < _missions.size(); ++i) {
        // Plates count from 0 and challenges from 1, so plate 0 takes challenge 1. The result
        // screen passes whether the challenge was met; here each one is passed as true.
        _missions[i]->SetupMissionInfo(enemy.Challenges()[i + 1].ChallengeId(), true);
        sum += _missions[i]->Point();
    }
    _txtTotalMissionPoint->SetText(Format(GetText("TXT_RIVALM__00007"), sum));
}

void RivalMatchTopBaseObj::showCardTypes() {
    // All are hidden first, so that types from an earlier call of show don't stay.
    for (auto& type : _missionTypes) type->Owner()->SetActive(false);
    for (const auto filter : MasterData::CardFilter) {
        if (filter.CardFilterGroupId() != event().ChallengeTodayType()) continue;
        const CSDEF::CARD::TYPE type = filter.CardType();
        // Types count from 1: type 1 goes to place 0. Type 0 wraps round to a huge number and is
        // passed over below, like a type that has no place.
        const auto place = std::size_t(type) - 1;
        if (place >= _missionTypes.size()) continue;
        _missionTypes[place]->Owner()->SetActive(true);
        ShowPicture(_missionTypes[place], TextureLoader::CardTypeIconAgent::Load(type));
    }
    _txtSpecialNum->SetText(std::to_string(RivalMatchDataManager::getSpCardNum(event().DeckId())));
}

void RivalMatchTopBaseObj::showPoints() {
    const auto next = EventCommon::GetNextPointRewardData(event().PointRewardGroupId(), event().Point());
    // There may be no further reward, or no points missing. Then a dash stands for the points, the
    // icon is hidden, and the reward isn't touched.
    const bool hasNext = next.reward && next.restPoint;
    _txtTotalRivalPoint->SetText(std::to_string(event().Point()));
    _txtNextRivalPoint->SetText(hasNext ? Format(GetText("TXT_RIVALM__00003"), next.restPoint) : "-");
    _imgRewardIcon->Owner()->SetActive(hasNext);
    if (!hasNext) return;
    // A random box has a fixed sprite; the picture of any other reward is found by its three
    // categories.
    if (next.reward->Cat1 == EventCommon::CATE::RANDOM_BOX) _imgRewardIcon->SetSprite(_sprLoopRewardIcon);
    else ShowPicture(_imgRewardIcon, TextureLoader::IconAgent::Load(next.reward->Cat1, next.reward->Cat2, next.reward->Cat3));
}

void RivalMatchTopBaseObj::setupRewards() {
    using namespace EventCommon;
    // Each box brings the group and column of its chances, from which RowsFor makes the rows of
    // the second tab.
    std::vector<BoxRewards> boxes;
    for (const auto box : event().RewardBoxs())
        boxes.push_back({RivalMatchDataManager::GetTreasureBoxName(box.Index()), box.Index(), box.RewardProbGroupId(), int(box.RewardProbCol())});
    std::ranges::reverse(boxes);                       // the best one first
    _objRewardPopup->Setup({{GetText("TXT_RIVALM__POINTS"), RowsFor(PointRewards{.group = event().PointRewardGroupId(), .point = event().Point(),
                                                                                  .repeatText = "TXT_RIVALM__00018", .drawText = "TXT_RIVALM__00019"})},
                            {GetText("TXT_RIVALM__BOXES"), RowsFor(boxes)}});
}

// Stamina comes back while the screen stands.
void RivalMatchTopBaseObj::OnUpdate() {
    // Asked anew at each update, so the price changes its look without a new show. Exactly one of
    // the two texts is active.
    const bool isEnough = DrxCommon::IsEnoughParam(CostType::GP, startInfo.costValue);
    _txtNormalGp->Owner()->SetActive(isEnough);
    _txtErrorGp->Owner()->SetActive(!isEnough);
}

void RivalMatchTopBaseObj::OnAppearSceneEnd() {
    // showRival turns this on for a bonus rival only, so it also tells whether there is something
    // to celebrate.
    if (_objBonusEffect->IsActive()) {
        for (auto& effect : _psBonusEffects) effect->Play();
        Play(SoundManager::SE_TM_FIREWORKS01);
    }
    warnOfGaps();
}

// ---- The match -----------------------------------------------------------------------------------------------------

void RivalMatchTopBaseObj::warnOfGaps() {
    // Started and not awaited, so the caller goes on while the question is open; showWarningDeck
    // holds the screen busy by itself.
    if (event().IsEntered()) Start(showWarningDeck());
}

Routine RivalMatchTopBaseObj::showWarningDeck() {
    // OnClickKickOff may hold this already when it comes here through start, so there can be
    // several holds at a time, and the screen is free only when the last has gone.
    const auto busy = _busy.Take();
    if (!co_await _objWarningDeckPopup->Ask()) co_return;
    openFormation(startInfo.Left());
}

Routine RivalMatchTopBaseObj::OnClickKickOff() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take(), untilDone = MenuManager::TakeNonInteractable();
    Play(SoundManager::SE_MATCH_START);
    // The two holds above end with this routine. If a match starts or a change of scene is under
    // way, _leaving keeps the screen busy beyond that, so no further tap gets in between.
    // Otherwise the buttons work again.
    if (co_await start() || !SceneManager::Instance()->IsSettled()) _leaving = _busy.Take();     // who can't play now may be led elsewhere
}

// Goes from check to check and stops at the first that fails. True means that StartMatch has
// succeeded, and only then does the caller take the screen as left.
Answer<bool> RivalMatchTopBaseObj::start() {
    if (!co_await RivalMatchDataManager::IsOnOrLeave()) co_return false;
    // A deck that can't be used ends the attempt even if the player goes on to change it; the
    // match has to be started again afterwards.
    if (!UserDeck::CanUse(event().DeckId())) {
        co_await showWarningDeck();
        co_return false;
    }
    // CanStart may take a while, and the event's matches can end meanwhile, so the phase is
    // checked once more right before the start.
    if (!co_await MatchDataManager::CanStart() || !co_await RivalMatchDataManager::IsOnOrLeave()) co_return false;
    co_return co_await MatchDataManager::StartMatch(event().DeckId(), MatchDataManager::GetDefaultUniformSide(startInfo.Left()));
}

Routine RivalMatchTopBaseObj::OnClickRetire() {
    constexpr int OK = 1, HEIGHT = 400;
    if (IsBusy()) co_return;
    const auto busy = _busy.Take(), untilDone = MenuManager::TakeNonInteractable();
    const int answer = co_await DialogManager::Instance()->Ask(
        {.message = GetText("TXT_RIVALM__00032"), .templ = DialogManager::TemplateType::CancelOk, .title = GetText("TXT_RIVALM__00031"), .height = HEIGHT});
    // The order matters: the server is asked only after the player has agreed and the event was
    // found to be on. A failed request leaves the screen as it was.
    if (answer != OK || !co_await RivalMatchDataManager::IsOnOrLeave() || (co_await Net::Request(Net::Mode::RivalMatch::Retire{.EnemyId = currentRival().EnemyId()})).HasError) co_return;
    // The rival is gone even if fetching the new data fails, so the screen is drawn again from the
    // work data in that case, too.
    if (!co_await init()) show();
    warnOfGaps();
}

// ---- Where it leads ------------------------------------------------------------------------------------------------

bool RivalMatchTopBaseObj::IsBusy() const { return PlainBody::IsBusy() || WebViewManager::IsWebViewOpen(); }

Routine RivalMatchTopBaseObj::OnClickReward() {
    if (IsBusy()) co_return;
    // Held until the popup is closed, so the buttons behind it do nothing.
    const auto busy = _busy.Take();
    co_await _objRewardPopup->Show();
}

void RivalMatchTopBaseObj::OnClickHelp() {
    // An open web page counts as busy here, so a second tap doesn't open another.
    if (!IsBusy()) WebViewManager::OpenWebViewSite(RivalMatchDataManager::HELP_URL);
}

void RivalMatchTopBaseObj::OnClickMission() {
    if (!IsBusy()) WebViewManager::OpenWebViewSite(RivalMatchDataManager::MISSION_HELP_URL);
}

void RivalMatchTopBaseObj::OnClickBack() {
    if (IsBusy()) return;
    Play(SoundManager::SE_CANCEL);
    go(Action::Follow, SceneNames::kMatchMenu);
}

void RivalMatchTopBaseObj::OnClickRtG() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    go(Action::Follow, SceneNames::kCRSelectLeague);
}

void RivalMatchTopBaseObj::OnClickBackButton() {
    // The back key does what the visible button would: showRival shows one for an empty place and
    // another for a waiting rival. With a rival there it asks whether to retire instead of leaving
    // at once.
    if (_objButtonNoRival->IsActive()) OnClickRtG();
    else Start(OnClickRetire());
}

// The player's own deck is changed among the others; a rival's can only be looked at.
void RivalMatchTopBaseObj::openFormation(SIDE side) {
    MenuManager::Instance()->SetBarsActive(false);
    // For the own side the formation screen is told which deck to show first. For the other side
    // the match formation is set to that side, with false where prepareMatch passes true for the
    // own one.
    if (side == startInfo.Left()) FormationDataManager::ShowFirstDeckId = event().DeckId();
    else MatchFormationManager::SetInfo(CSDEF::MATCH::TYPE::RIVAL_MATCH, side, false);
    go(Action::Ahead, SceneNames::kFormationMain);
}

void RivalMatchTopBaseObj::OnClickIconFormationHome() {
    if (!IsBusy()) openFormation(startInfo.Left());
}

// Also works while nobody waits; the side is then the empty team.
void RivalMatchTopBaseObj::OnClickIconFormationAway() {
    if (!IsBusy()) openFormation(startInfo.Right());
}
