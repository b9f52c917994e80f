/*
 * Fills the top screen of the event from the work data, plays the reveal of the last rank, and
 * leads on to the match scenes or the deck popup. Setup() leaves the rank drums blank; showInfo()
 * writes the current rank on them at once, while showLastRank() turns them away, changes the text
 * and turns them back. Both buttons hold _busy while they run. Before a new set or the deck popup
 * they go through the check for empty decks, and they go on when it answers Success.
 */
#include "client/modes/sets/RDTopBaseObj.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/common/events/EventRewards.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/deck/FormationDataManager.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/sets/RDDeckSettingPopupObj.h"
#include "client/modes/sets/RDRankValueObj.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/anim/Tween.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(RDTopBaseObj, _rankValueObj, _pointValue, _setsValue, _determinationHasValue, _pointRest, _setsRest, _pointRewardIcon, _setsBoxIcon, _setsBoxShine, _newSet,
       _runningSet, _results, _lastRankBackImage, _lastRankPS, _deckPopup)
HANDLERS(RDTopBaseObj, OnNextButtonClicked, OnDeckSettingButtonClicked)

using namespace Qm;
using EventCommon::State;
using RDCommon::NumSurface, RDCommon::TreasureBoxId;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;
using Action = SceneManager::Action;

namespace {

auto eventUser() { return Work::Mode().Rd().EventUser(); }

std::string rankText() {
    const std::uint32_t rank = eventUser().Common().Rank();
    // Rank 0 stands for having no rank, so it becomes the placeholder text and not a "0" on the
    // drums.
    return rank ? std::to_string(rank) : EventCommon::INVALID_RANK;
}

}    // namespace

// ---- What it shows -------------------------------------------------------------------------------------------------

Answer<bool> RDTopBaseObj::Setup() {
    _lastRankBackImage->SetEnabled(false);
    updateInfo();
    // Comes after updateInfo(), so the drums start out blank whatever that call has put on them.
    _rankValueObj->SetText("", NumSurface::Face);
    co_return true;
}

void RDTopBaseObj::showInfo() {
    const auto user = eventUser();
    const bool hasEntered = user.Common().Entered();
    _rankValueObj->SetText(rankText(), NumSurface::Face);
    _pointValue->SetText(hasEntered ? std::to_string(user.Common().Pt()) : EventCommon::INVALID_POINT);
    _setsValue->SetText(hasEntered ? std::to_string(user.Common().Sets()) : EventCommon::INVALID_POINT);
    _determinationHasValue->SetText(std::to_string(user.EventItemNum()));
    updateStart();
    setupRestReward();
}

void RDTopBaseObj::updateStart() {
    const bool isRunning = RDCommon::IsRivalTeamDetermined();
    const auto results = eventUser().RdSet().GetMatchResults();
    _newSet->SetActive(_state == State::Event && !isRunning);
    _runningSet->SetActive(_state == State::Event && isRunning);
    // Counted from NONE, so a match without a result picks index 0. The set has to deliver at
    // least as many results as there are selecters, as results[i] is read for each of them.
    for (std::size_t i = 0; i < _results.size(); ++i) _results[i]->SetValue(int(results[i]) - int(CSDEF::MATCH::RESULT::NONE));
}

void RDTopBaseObj::setupRestReward() {
    const auto event = Work::Mode().Rd();
    const auto own = event.EventUser().Common();
    // Without an entry, or outside the event itself, there is no progress to measure. Default
    // values are used then, and wherever they hold no reward or no box the placeholder text
    // appears.
    const bool isPlaying = own.Entered() && _state == State::Event;
    const auto box = isPlaying ? RDCommon::GetNextBox() : RDCommon::NextBox();
    const auto next = isPlaying ? EventCommon::GetNextPointRewardData(event.TotalPtRewardGroupId(), own.Pt()) : EventCommon::NextReward();
    _pointRest->SetText(next.reward ? std::to_string(next.restPoint) : EventCommon::INVALID_POINT);
    // Switched off first, so that the picture of an earlier call doesn't stay when there is no
    // next reward. The box icon below is treated the same way.
    _pointRewardIcon->SetEnabled(false);
    if (next.reward) ShowPicture(_pointRewardIcon, TextureLoader::IconAgent::Load(next.reward->Cat1, next.reward->Cat2, next.reward->Cat3));
    _setsRest->SetText(box.box == TreasureBoxId::None ? EventCommon::INVALID_POINT : std::to_string(box.rest));
    _setsBoxIcon->SetEnabled(false);
    if (box.box != TreasureBoxId::None) ShowPicture(_setsBoxIcon, TextureLoader::StrongBoxIconAgent::Load(RDCommon::KindOf(box.box), false));
    _setsBoxShine->SetActive(box.box == TreasureBoxId::Gold);
}

void RDTopBaseObj::setupRewards() {
    using namespace EventCommon;
    constexpr int BOXES = 3;
    const auto event = Work::Mode().Rd();
    const std::uint32_t group = event.TotalSetsRewardProbGroupId();
    std::vector<BoxRewards> boxes;
    // Columns count from 1 and boxes from 0, so column 1 belongs to TreasureBoxId(0). A group with
    // two columns gives two boxes, and more than three columns are cut to three.
    for (int column = 1; column <= std::min(BOXES, ColumnsOf(group)); ++column) {
        const auto box = TreasureBoxId(column - 1);
        const std::string caption = Format(GetText("TXT_RD__00058"), RDCommon::GetTreasureBoxThreshold(box), RDCommon::GetTreasureBoxName(box));
        boxes.push_back({caption, RDCommon::KindOf(box), group, column});
    }
    _rewardPopup->Setup({{GetText("TXT_RD__POINTS"), RowsFor(PointRewards{.group = event.TotalPtRewardGroupId(), .point = event.EventUser().Common().Pt(),
                                                                          .repeatText = "TXT_RD__00001", .form = PointRewards::Form::ALONE})},
                         {GetText("TXT_RD__RANKS"), RowsFor(RankRewards{.group = event.RankingRewardGroupId()})},
                         {GetText("TXT_RD__BOXES"), RowsFor(boxes)}});
}

// ---- What the event knows ------------------------------------------------------------------------------------------

EventTop::Standing RDTopBaseObj::standing() const {
    const auto own = eventUser().Common();
    return {eventUser().Exists(), own.Entered(), own.Rank()};
}

// lastResult() reads the reply to this request from Work::Result(), and ranking() reads that to
// the next one, so each needs its reply to be there first.
Net::RequestData RDTopBaseObj::askForData() const { return Net::Mode::Rd::GetEventData{}; }
Net::RequestData RDTopBaseObj::askForRanking() const { return Net::Mode::Rd::GetRanking{}; }

EventTop::LastResult RDTopBaseObj::lastResult() const {
    const auto result = Work::Result().Mode().Rd().GetEventData();
    return {result.Rank(), EventCommon::RewardData::AllOf(result.Rewards())};
}

EventCommon::Ranking RDTopBaseObj::ranking() const {
    const auto own = eventUser().Common();
    return EventCommon::Ranking::Of(own.Rank(), own.Pt(), Work::Result().Mode().Rd().GetRanking());
}

void RDTopBaseObj::onEventData() {
    setupRewards();
    _deckPopup->Setup();
}

// All drums turn away, and come back with it.
Routine RDTopBaseObj::showLastRank(std::uint32_t) {
    using TurnEvent = RDRankNumObj::TurnEvent;
    constexpr double PANEL_FADE_SEC = 0.5, PAUSE = 0.5, AFTER_ALL = 1;
    // The drums start 0.1 seconds apart and are edge-on after half of their 0.15 seconds. So drum
    // 0 sounds at once, drum 2 at about 0.275 seconds and, on the way back, drum 4 at about 0.475.
    // The last sound needs a row of at least five drums.
    const auto sound = [](int drum, TurnEvent event, bool isLast) {
        if ((drum == 0 && event == TurnEvent::Start) || (drum == 2 && event == TurnEvent::Change)) Play(SoundManager::SE_RM_CHALLENGE_IN01);
        if (isLast && drum == 4 && event == TurnEvent::Change) Play(SoundManager::SE_TM_TOTAL_SCORE01);
    };
    const auto isAtRest = [this] { return !_rankValueObj->IsBusy(); };

    _lastRankBackImage->SetEnabled(true);
    // The tween runs beside this routine, which waits for the same time itself. Both take
    // PANEL_FADE_SEC, so that the particles don't start before the panel is dark.
    TweenValue(Owner(), {.seconds = PANEL_FADE_SEC}, {this, &RDTopBaseObj::darken});
    co_await Seconds(PANEL_FADE_SEC);
    _lastRankPS->Play();
    co_await Seconds(PAUSE);
    _rankValueObj->ExecTurn(NumSurface::Back, {this, [=](int drum, TurnEvent event) { sound(drum, event, false); }});
    co_await Until(isAtRest);
    // The text changes while all drums rest with their covered backs to the front, so nobody sees
    // it happen. Passing Back keeps them there; Face would flip them at once and leave nothing to
    // turn.
    _rankValueObj->SetText(rankText(), NumSurface::Back);
    co_await Seconds(PAUSE);
    _lastRankPS->Stop();
    _rankValueObj->ExecTurn(NumSurface::Face, {this, [=](int drum, TurnEvent event) { sound(drum, event, true); }});
    co_await Until(isAtRest);
    co_await Seconds(PAUSE);
    TweenValue(Owner(), {.from = 1, .to = 0, .seconds = PANEL_FADE_SEC}, {this, &RDTopBaseObj::darken});
    co_await Seconds(PANEL_FADE_SEC);
    _lastRankBackImage->SetEnabled(false);
    co_await Seconds(AFTER_ALL);
}

void RDTopBaseObj::darken(float part) {
    // The part runs from 0 to 1 and the panel never gets quite opaque: 1 gives an alpha of about
    // 0.9, and 0.5 about 0.45.
    constexpr float PANEL_MAX_ALPHA = 230 / 256.f;
    _lastRankBackImage->SetColor({0, 0, 0, part * PANEL_MAX_ALPHA});
}

// ---- Where it leads ------------------------------------------------------------------------------------------------

Answer<RDTopBaseObj::DeckCheckResult> RDTopBaseObj::invalidDeckCheckProc() {
    // The answer is compared with these values, so their order has to be that of the labels and of
    // SOUNDS. The back key counts as CANCEL.
    enum Button { CANCEL, EDIT, FILL };
    constexpr int HEIGHT = 640;
    constexpr const char* SOUNDS[] = {SoundManager::SE_CANCEL, SoundManager::SE_OK, SoundManager::SE_OK};
    // Looks the decks up anew at each call, so that it can be asked again after they have been
    // filled. Decks without a place in the event's sequence, below 0, are passed over. Sorting
    // puts the lowest id in front, which is the deck that EDIT opens.
    const auto findEmpty = [] {
        std::vector<std::uint32_t> empty;
        for (const auto deck : eventUser().DeckIds())
            if (RDCommon::ConvSeqNoFromEventDeckId(deck.Value()) >= 0 && !RDCommon::IsValidEventDeck(deck.Value())) empty.push_back(deck.Value());
        std::ranges::sort(empty);
        return empty;
    };
    const auto empty = findEmpty();
    if (empty.empty()) co_return DeckCheckResult::Success;
    std::string names;
    for (const auto deck : empty) names += (names.empty() ? "" : "\n") + RDCommon::GetEventDeckName(deck);
    const int answer = co_await DialogManager::Instance()->Ask(
        {.message = GetText("TXT_RD__00042") + "\n\n" + names + "\n\n\n" + GetText("TXT_RD__00043"),
         .labels = {GetText("TXT_SYS__CANCEL"), GetText("TXT_RD__00044"), GetText("TXT_RD__00045")}, .title = GetText("TXT_RD__00041"),
         .backKey = CANCEL, .height = HEIGHT, .buttonSeLabels = {std::begin(SOUNDS), std::end(SOUNDS)}, .option = MessageDialog::Option::Spaced()});
    if (answer == EDIT) {
        FormationDataManager::ShowFirstDeckId = empty.front();
        go(Action::Ahead, SceneNames::kFormationMain);
        // The change of scene is already requested here. Callers go on at Success alone, so they
        // don't ask for a second scene on top of it.
        co_return DeckCheckResult::RequestedScene;
    }
    if (answer != FILL) co_return DeckCheckResult::Canceled;
    co_await EventCommon::AutoSetDecks(empty, true);
    // The popup is set up again before the result is judged, so it shows the decks as they are now
    // even if some are still empty.
    _deckPopup->Setup();
    if (!findEmpty().empty()) co_return DeckCheckResult::Canceled;     // the server didn't take them, and the player has been told
    co_await DialogManager::Instance()->Ask({.message = GetText("TXT_RD__00068") + "\n\n" + names, .title = GetText("TXT_RD__00067"), .option = MessageDialog::Option::Spaced()});
    co_return DeckCheckResult::Success;
}

Routine RDTopBaseObj::OnNextButtonClicked() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    // A set under way goes straight to its next match, without the deck check. That check belongs
    // to the start of a new set, which then leads to the choice of difficulty.
    if (RDCommon::IsRivalTeamDetermined()) co_return go(Action::Ahead, SceneNames::kRDMatchBefore);
    if (co_await invalidDeckCheckProc() == DeckCheckResult::Success) go(Action::Ahead, SceneNames::kRDDiffSelect);
}

Routine RDTopBaseObj::OnDeckSettingButtonClicked() {
    if (IsBusy()) co_return;
    // Held until the routine ends, through the dialogs and the popup, so that further taps stop at
    // IsBusy() in the meantime.
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    if (co_await invalidDeckCheckProc() == DeckCheckResult::Success) co_await _deckPopup->Show();
}
