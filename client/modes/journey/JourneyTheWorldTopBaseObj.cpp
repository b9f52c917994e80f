/*
 * Runs the screen with the maps. Setup asks the server first, takes from Enter where the player
 * stands and what is to be staged, and prepares the map for it; showEntry plays that staging once
 * the scene has appeared. From then on taps lead: the handlers pass through takesTap, and the
 * routines they start hold a token of _busy while something moves, so that two of them don't run
 * into each other. _objPopupTop goes on before a panel slides in, and off after it has slid out.
 */
#include "client/modes/journey/JourneyTheWorldTopBaseObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/DrxCommon.h"
#include "client/common/events/EventRewards.h"
#include "client/common/widgets/moving/SlideInOutMenuAnimation.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/ScreenBlock.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/match/MatchDataManager.h"
#include "client/modes/journey/JourneyTheWorldPageScrollRect.h"
#include "client/modes/journey/JourneyTheWorldStageSelectInfo.h"
#include "client/modes/journey/JourneyTheWorldWorldBlueprint.h"
#include "client/modes/journey/JourneyTheWorldWorldSelectPopup.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Jw.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

STORED(JourneyTheWorldTopBaseObj, _objWorldScrollRect, _txtLimitTime, _txtStarNum, _txtWinNum, _txtWorldNo, _txtWorldName, _btnWorldLeft, _btnWorldRight, _objEpRewardItem, _objPopupTop,
       _objSlide, _objWorldSelectSlide, _objBookSlide, _objStageSelectPopup, _objWorldSelectPopup, _objWorldSelectCloseButton, _objWorldClearAnimeTop, _objRewardPopup)
HANDLERS(JourneyTheWorldTopBaseObj, OnClickBackButton, OnClickWorldLeft, OnClickWorldRight, OnClickWorldSelect, OnClickCloseWorldSelect, OnClickCloseStage,
         OnClickStageMatch, OnClickReward, OnClickHelp)

using namespace Qm;
using namespace JourneyTheWorldDataManager;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;
using Action = SceneManager::Action;

static auto journey() { return Work::Mode().Jw(); }
// The stage that is hidden in Setup and revealed by the staging. It's read from the work data at
// each call, unlike _entry.spot, which is kept from the entry.
static Spot newestSpot() { return {journey().CurrentWorldId(), journey().CurrentStageId()}; }

// ---- The map -------------------------------------------------------------------------------------------------------

Answer<bool> JourneyTheWorldTopBaseObj::Setup() {
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Jw::GetEventData{});
    // An error ends the setup before _entry is taken or anything on the page is filled.
    if (reply.HasError) co_return false;
    // Kept, because the staging is needed twice: below, to hide what is still to be revealed, and
    // in showEntry.
    _entry = Enter();
    Start(DrxCommon().showLimitTime(_txtLimitTime, GetEventDays().matchEnd, GetText("TXT_MT__00010")));
    _txtStarNum->SetText(std::to_string(journey().ChallengeCnt()));
    _txtWinNum->SetText(std::to_string(journey().WinCnt()));
    setupRewards();
    _objPopupTop->SetActive(false);
    // Only a template, which showWorld copies for each reward.
    _objEpRewardItem->Owner()->SetActive(false);

    const auto map = _objWorldScrollRect;
    // Both are hooked up before the map is moved for the first time, so that what Show reports
    // already reaches showWorld.
    map->Selected.Add({this, &JourneyTheWorldTopBaseObj::selectStage});
    map->Changed.Add({this, &JourneyTheWorldTopBaseObj::showWorld});
    map->Stand(_entry.spot);
    co_await map->Show(_entry.spot.world);
    _objWorldSelectPopup->InitData({this, &JourneyTheWorldTopBaseObj::changeWorld});
    _objWorldSelectPopup->SetUpWorldSelect(map->World());

    // True for FIRST_VISIT, NEW_STAGE and NEW_WORLD. In the data the newest stage is open already,
    // so it's put back under its cloud for showNewStage to uncover. MapOf may give nothing for
    // that world, and then there is nothing to hide.
    const bool hasNews = _entry.staging != Staging::NONE && _entry.staging != Staging::INFORMATION;
    if (const auto news = map->MapOf(newestSpot().world); hasNews && news) news->HideStage(newestSpot().stage);
    // On the first visit nobody stands there until showNewStage brings him in at the end of
    // showInit.
    map->ShowPlayer(_entry.staging != Staging::FIRST_VISIT);
    co_return true;
}

void JourneyTheWorldTopBaseObj::setupRewards() {
    // The count is used twice: as the points from which the rows are made, and as the number in
    // the note.
    const auto page = [](const char* tab, const char* note, std::uint32_t group, std::uint32_t count) {
        return EventRewardPopup::Page{GetText(tab), RowsFor(EventCommon::PointRewards{.group = group, .point = count, .repeatText = "TXT_JW__00018"}), Format(GetText(note), count)};
    };
    std::vector<EventRewardPopup::Page> pages;
    // A group of 0 gets no page, so the popup can end up with both pages, one or none.
    if (const auto group = journey().ChallengeRewardGroupId()) pages.push_back(page("TXT_JW__CHALLENGES", "TXT_JW__CHALLENGE_NUM", group, journey().ChallengeCnt()));
    if (const auto group = journey().WinRewardGroupId()) pages.push_back(page("TXT_JW__WINS", "TXT_JW__WIN_NUM", group, journey().WinCnt()));
    _objRewardPopup->Setup(std::move(pages));
}

void JourneyTheWorldTopBaseObj::showWorld() {
    constexpr std::size_t ROOM = 4;
    const std::uint32_t world = _objWorldScrollRect->World();
    const auto reached = ReachedWorlds();
    // With worlds 1 to 3 reached, world 1 can only turn right, world 3 only left, and world 2 both
    // ways.
    _btnWorldLeft->SetInteractable(world > reached.first);
    _btnWorldRight->SetInteractable(world < reached.last);
    _txtWorldNo->SetText(Format(GetText("TXT_JW__00002"), world));
    _txtWorldName->SetText(WorldName(world));
    // The list is emptied before its icons are destroyed, so _epRewards doesn't keep any that are
    // gone.
    for (auto& old : std::exchange(_epRewards, {})) Destroy(old->Owner());
    for (const auto& reward : HighlightsOf(world)) {
        // Further highlights are dropped, so their order decides which four are seen.
        if (_epRewards.size() == ROOM) break;
        const auto icon = _epRewards.emplace_back(Spawn(*_objEpRewardItem->Owner(), _objEpRewardItem->Owner()->Parent())->Get<Image>());
        icon->Owner()->SetActive(true);
        ShowPicture(icon, TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3, {.isLarge = false}));
    }
}

// ---- What is shown first -------------------------------------------------------------------------------------------

Routine JourneyTheWorldTopBaseObj::showEntry() {
    // Token and block last until the staging has ended, so nobody can tap or leave in the middle
    // of it.
    const auto busy = _busy.Take();
    const auto block = BlockScreens();
    switch (_entry.staging) {
        case Staging::NONE: break;
        case Staging::FIRST_VISIT: co_await showInit(); break;
        case Staging::INFORMATION: co_await readHelp(); break;
        case Staging::NEW_STAGE: co_await showNewStage(newestSpot()); break;
        case Staging::NEW_WORLD: co_await showNewWorld(newestSpot().world, true); break;
    }
}

Routine JourneyTheWorldTopBaseObj::readHelp() {
    WebViewManager::OpenWebViewSite(HELP_URL);
    // OpenWebViewSite doesn't wait for the reader. Without this the next step of showInit would
    // play behind the page.
    co_await Until([] { return !WebViewManager::IsWebViewOpen(); });
}

// The passport is handed out, and gets its first stamp.
Routine JourneyTheWorldTopBaseObj::showInit() {
    constexpr double BEFORE = 0.3, SHOWN = 1;
    co_await readHelp();
    _objPopupTop->SetActive(true);
    co_await Seconds(BEFORE);
    co_await _objBookSlide->doSlideIn(SoundManager::SE_RM_WHOOSH01);
    Play(SoundManager::SE_GC_ITEM_GET1);
    co_await Seconds(SHOWN);
    Play(SoundManager::SE_RM_WHOOSH01);
    co_await _objBookSlide->doSlideOut();
    // No world has been finished yet, so false leaves out the film for it and the turn of the map.
    // _objPopupTop stays on in between, and showNewWorld takes it away.
    co_await showNewWorld(newestSpot().world, false);
}

Routine JourneyTheWorldTopBaseObj::showNewWorld(std::uint32_t worldId, bool isCleared) {
    _objPopupTop->SetActive(true);
    // Here the passport comes and goes by itself, so there is no button to close it.
    _objWorldSelectCloseButton->SetActive(false);
    _objWorldSelectPopup->SetUpWorldSelect(worldId);
    // Hidden before the passport slides in, so that StampIt can put the stamp on before the
    // player's eyes.
    _objWorldSelectPopup->HideStamp(worldId);
    if (isCleared) {
        co_await _objWorldClearAnimeTop->Load(JOURNEY_THE_WORLD_SUB_BUNDLE, "Match_ani_jw_world_clear_vanim", "Match_ani_jw_world_clear_info");
        co_await _objWorldClearAnimeTop->Play("clearEnd");
        _objWorldClearAnimeTop->Clear();
    }
    co_await _objWorldSelectSlide->doSlideIn(SoundManager::SE_RM_PAPER01);
    co_await _objWorldSelectPopup->StampIt(worldId);
    Play(SoundManager::SE_RM_CHALLENGE_IN01);
    co_await _objWorldSelectSlide->doSlideOut();
    _objPopupTop->SetActive(false);
    // One page on, from the finished world to the new one. It waits until the passport is gone, so
    // that the turn can be seen.
    if (isCleared) co_await _objWorldScrollRect->Turn(1);
    // No way leads to stage 1, so ShowWay ends at once there and the stage is uncovered straight
    // after the pause.
    co_await showNewStage({worldId, 1});
}

Routine JourneyTheWorldTopBaseObj::showNewStage(Spot spot) {
    constexpr double PAUSE = 0.3;
    const auto map = _objWorldScrollRect->MapOf(spot.world);
    // He is hidden before he is moved, and comes back only when the way is lit and the stage
    // found. Otherwise he would stand on a cloud.
    _objWorldScrollRect->ShowPlayer(false);
    _objWorldScrollRect->Stand(spot);
    co_await Seconds(PAUSE);
    // Without a map for this world only the way and the uncovering are left out; the player is
    // still moved and shown.
    if (map) co_await map->ShowWay(spot.stage);
    Play(SoundManager::SE_RTG_RANK_FLASH01);
    if (map) map->FindStage(spot.stage);
    co_await Seconds(PAUSE);
    _objWorldScrollRect->ShowPlayer(true);
}

// ---- Stages --------------------------------------------------------------------------------------------------------

// Of several taps one after the other the first one counts.
bool JourneyTheWorldTopBaseObj::takesTap() {
    if (IsBusy()) return false;
    // Gives handlers without a routine of their own a short rest as well. Where a routine is
    // started its own token overlaps with this one, and the screen is busy until both are given
    // back.
    Start(restAfterTap());
    return true;
}

Routine JourneyTheWorldTopBaseObj::restAfterTap() {
    const auto busy = _busy.Take();
    co_await Seconds(0.1);
}

void JourneyTheWorldTopBaseObj::selectStage(Spot spot) {
    if (!takesTap()) return;
    Play(SoundManager::SE_OK);
    // Remembered for goStageMatch, which starts the match of this stage later, from the open
    // panel.
    _selected = spot;
    _objWorldScrollRect->Stand(spot);
    _objStageSelectPopup->SetStageSelectInfo(spot);
    Start(showStageInfo());
}

Routine JourneyTheWorldTopBaseObj::showStageInfo() {
    const auto busy = _busy.Take();
    _objPopupTop->SetActive(true);
    co_await Seconds(0.3);
    co_await _objSlide->doSlideIn(SoundManager::SE_WINDOW_OPEN);
    // Only when the panel has come to rest. closeStage turns the effects off before it slides out,
    // so they are never seen on a moving panel.
    _objStageSelectPopup->ChangeStarEffectOn(true);
}

void JourneyTheWorldTopBaseObj::OnClickCloseStage() { if (takesTap()) Start(closeStage()); }

Routine JourneyTheWorldTopBaseObj::closeStage() {
    const auto busy = _busy.Take();
    Play(SoundManager::SE_CANCEL);
    _objStageSelectPopup->ChangeStarEffectOn(false);
    co_await _objSlide->doSlideOut();
    _objPopupTop->SetActive(false);
}

void JourneyTheWorldTopBaseObj::OnClickStageMatch() { if (takesTap()) Start(goStageMatch()); }

Routine JourneyTheWorldTopBaseObj::goStageMatch() {
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    // On false the start of the match is given up, and the token goes back with the return.
    if (!co_await IsOnOrLeave()) co_return;
    // The match is named by the key of the stage's row in JwStage, the same row from which the
    // panel took cost and rewards.
    MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::JOURNEY_THE_WOLRD, .matchId = _selected.StageRow()});
    go(Action::Ahead, SceneNames::kMatchBefore);
}

// ---- Worlds --------------------------------------------------------------------------------------------------------

void JourneyTheWorldTopBaseObj::OnClickWorldLeft() { if (takesTap()) _objWorldScrollRect->Turn(-1); }
// Turn needs no token here, as IsBusy asks the map itself whether it's moving. At both ends
// showWorld has disabled the button, so no bounds are checked.
void JourneyTheWorldTopBaseObj::OnClickWorldRight() { if (takesTap()) _objWorldScrollRect->Turn(1); }

void JourneyTheWorldTopBaseObj::OnClickWorldSelect() { if (takesTap()) Start(showWorldSelect()); }

Routine JourneyTheWorldTopBaseObj::showWorldSelect() {
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    _objWorldSelectPopup->changeLabelTapShow(true);
    // Set at each opening, since the map may have been turned since the last one.
    _objWorldSelectPopup->ChangeNowEffectShow(_objWorldScrollRect->World());
    // Off during the slide, so that the passport can't be closed before it's fully in.
    _objWorldSelectCloseButton->SetActive(false);
    _objPopupTop->SetActive(true);
    co_await _objWorldSelectSlide->doSlideIn(SoundManager::SE_RM_PAPER01);
    _objWorldSelectCloseButton->SetActive(true);
}

void JourneyTheWorldTopBaseObj::OnClickCloseWorldSelect() {
    if (!takesTap()) return;
    Play(SoundManager::SE_CANCEL);
    Start(closeWorldSelect());
}

Routine JourneyTheWorldTopBaseObj::closeWorldSelect() {
    const auto busy = _busy.Take();
    Play(SoundManager::SE_RM_CHALLENGE_IN01);
    _objWorldSelectPopup->changeLabelTapShow(false);
    co_await _objWorldSelectSlide->doSlideOut();
    _objPopupTop->SetActive(false);
}

Routine JourneyTheWorldTopBaseObj::changeWorld(std::uint32_t worldId) {
    if (!takesTap()) co_return;
    const auto busy = _busy.Take();
    const auto block = BlockScreens();
    Play(SoundManager::SE_OK);
    // Started without waiting, so that the passport slides out while the map changes. It calls
    // closeWorldSelect and not the click handler, whose takesTap would refuse, as this routine is
    // busy already. Both have to be done before the block is lifted.
    const Running closing = Start(closeWorldSelect());
    co_await _objWorldScrollRect->Show(worldId);
    co_await closing;
}

// ---- All else ------------------------------------------------------------------------------------------------------

void JourneyTheWorldTopBaseObj::OnClickReward() { if (takesTap()) Start(showRewardList()); }

Routine JourneyTheWorldTopBaseObj::showRewardList() {
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    co_await _objRewardPopup->Show();
}

void JourneyTheWorldTopBaseObj::OnClickHelp() { if (takesTap()) WebViewManager::OpenWebViewSite(HELP_URL); }

// Besides the tokens, a map in motion and an open web page count as busy. That's why a swipe holds
// off taps, and why OnClickHelp can do without a routine.
bool JourneyTheWorldTopBaseObj::IsBusy() const { return PlainBody::IsBusy() || _objWorldScrollRect->IsMoving() || WebViewManager::IsWebViewOpen(); }

// Leads out of what is open first.
void JourneyTheWorldTopBaseObj::OnClickBackButton() {
    // The two handlers call takesTap themselves, so it must not be called before them: the tap
    // would be taken here, and they would then refuse it as a second one.
    if (_objSlide->getSlideStatus() == SLIDE_STATUS::SLIDE_IN) return OnClickCloseStage();
    if (_objWorldSelectSlide->getSlideStatus() == SLIDE_STATUS::SLIDE_IN) return OnClickCloseWorldSelect();
    if (!takesTap()) return;
    Play(SoundManager::SE_CANCEL);
    go(Action::Follow, SceneNames::kMatchMenu);
}
