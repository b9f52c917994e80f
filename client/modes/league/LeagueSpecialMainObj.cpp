/*
 * Shows the days of the league as a row of tabs, and for the chosen day its figures, buttons and
 * sections. fill() sets what doesn't depend on the day and then hands over to changeTab(), which
 * settles _day and redraws the tabs, the info and the section rows from it. The handlers read the
 * same _day, so it has to be set before any of them is of use. Uncovering a result sets its shown
 * flag, refreshes the info without rebuilding the rows, and reloads once the day's reward can be
 * received.
 */
#include "client/modes/league/LeagueSpecialMainObj.h"

#include "client/common/events/ScrollFit.h"
#include "client/deck/DeckPanels.h"
#include "client/deck/DeckParam.h"
#include "client/deck/DeckRules.h"
#include "client/framework/ui/OneFinger.h"
#include "client/modes/league/LeagueDayFigures.h"
#include "client/modes/league/LeagueMainPopupObj.h"
#include "client/modes/league/LeagueRows.h"
#include "client/modes/league/LeagueSpecialPopups.h"
#include "client/modes/league/SpLeague2WorkEx.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpLeague.h"
#include "engine/anim/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(LeagueDayTab, _over, _chosen, _coming, _way, _comingWay, _star)
STORED(LeagueSpecialMainObj, _tabs, _before, _now, _after, _beforeText, _nowText, _afterText, _txtLeagueCoin, _totalPoint, _cautionIcon, _objBtnReward, _shown, _figures, _caution,
       _rankingButton, _divisionButton, _reloadButton, _sections, _secInfo, _ranking, _divisions)
HANDLERS(LeagueSpecialMainObj, OnClickDay, OnRankingClicked, OnDivisionClicked, OnReloadClicked)

using namespace Qm;
using namespace menu::league::SpLeague2WorkEx;
using LeagueDataManager::setLeagueShownFlags;
using Tonvi::AudioManager::Play;

namespace {

auto league() { return WorkData::Work::Mode().SpLeague2(); }

}    // namespace

void LeagueDayTab::Show(bool isChosen, bool isReached, bool isNextReached) {
    // Has to be asked before _chosen is switched below: the star grows when it becomes the chosen
    // one, not each time the tabs are redrawn.
    if (isChosen && !_chosen->IsOn()) {
        constexpr float SMALL = 0.5;
        // Sets the small size at once, so that the star isn't seen at full size before the tween
        // takes its first step.
        grow(SMALL);
        TweenValue(Owner(), {.from = SMALL, .seconds = 0.15, .ease = "easeOutQuad"}, {this, &LeagueDayTab::grow});
    }
    _chosen->SetActive(isChosen);
    _over->SetActive(!isChosen && isReached);
    _coming->SetActive(!isChosen && !isReached);
    if (_way) _way->SetActive(isNextReached);
    if (_comingWay) _comingWay->SetActive(!isNextReached);
}

// The hold lasts as long as the screen; OnDestroyed() lets it go.
void LeagueSpecialMainObj::OnCreated() { _oneFinger = TakeOneFinger(); }

// ---- What is shown -------------------------------------------------------------------------------------------------

Routine LeagueSpecialMainObj::fill(Day targetDay, bool isBack) {
    SetAgenda({_before, _beforeText}, {_now, _nowText}, {_after, _afterText});
    _txtLeagueCoin->SetText(std::to_string(CoinStoreCommon::GetStoreCoinNum(CSDEF::COIN_STORE::STORE_ID::LEAGUE)));
    _objBtnReward->SetActive(_LeagueMainPopupObj->HasRewards());
    showTeam();
    // A day that was asked for wins, then the remembered one if the player comes back, then
    // FirstUpdateDay(). With targetDay 0 and _day 3, coming back opens day 3, while a fresh visit
    // ignores the 3.
    changeTab(targetDay ? targetDay : isBack && _day ? _day : FirstUpdateDay());
    co_await ScrollFit::checkScrollSize(_sections);
}

void LeagueSpecialMainObj::showTeam() {
    LocalCardData::getLocalCardData(LocalCardData::DATA_TYPE::DECK_USER);
    const auto& [now, before] = FormationDataManager::GetDeckParam(FormationDataManager::getSpLeagueDeckId(), true).Param;
    _totalPoint->SetText(std::to_string(LocalCardData::TotalOf(now)));
    // Takes both totals, so the colour can tell how the deck's present value differs from the one
    // before.
    FormationDataManager::changeParamTextColor(_totalPoint, LocalCardData::TotalOf(now), LocalCardData::TotalOf(before));
    _cautionIcon->SetActive(!menu::league::UnadaptedCards(LeagueType::SpLeague2).empty());
}

void LeagueSpecialMainObj::changeTab(Day day) {
    // Days count from 1 and tabs from 0, hence each - 1 below. With 5 tabs, a day of 0 becomes 1
    // and a day of 9 becomes 5.
    _day = std::clamp<Day>(day, 1, Day(_tabs.size()));
    for (Day each = 1; each <= _tabs.size(); ++each) {
        _tabs[each - 1]->Owner()->SetActive(each <= league().MaxDay());
        // A day is reached when it has a last section above 0. With MaxDay 5 and sections on days
        // 1 and 2, the way from star 1 is lit and the one from star 2 is still to come. Day 5
        // can't light a way, as no day follows it.
        _tabs[each - 1]->Show(each == _day, LastSecNo(each) > 0, LastSecNo(each + 1) > 0 && each < league().MaxDay());
    }
    updateInfo();
    fillSections();
}

// Runs on a change of day and again after each uncovered result, because the caution depends on
// what has been seen.
void LeagueSpecialMainObj::updateInfo() {
    _figures->Show(_day);
    _caution->SetActive(!IsUpToDate(_day));
    _rankingButton->SetInteractable(IsRankingDetermined(_day));
    _divisionButton->SetInteractable(IsDivisionDetermined(_day));
    _reloadButton->SetInteractable(IsEntry(_day));
}

void LeagueSpecialMainObj::fillSections() {
    for (auto old : _sections->Content()->Children()) Destroy(old);
    // Without an entry for the day the list stays empty; the old rows are gone by then.
    if (!IsEntry(_day)) return;
    std::map<std::uint32_t, WorkData::Mode::SpLeague::SpLeague2::SecWork> sections;            // in their order
    // The map puts the sections in the order of their numbers, however the work data lists them.
    // If a number came twice, the later one would stay.
    for (const auto section : league().Days()[_day].Secs()) sections[section.SecNo()] = section;
    for (const auto& [number, section] : sections) {
        const auto row = Spawn(*_secInfo->Owner(), _sections->Content())->Get<LeagueMainMatchInfo>();
        const std::uint64_t rival = section.RivalUserId();
        row->Owner()->SetActive(true);
        // The callbacks hold number, row and rival by value, since they are called long after this
        // loop and its map are gone.
        row->SetSecData({section, number, IsFinished(_day, number), IsShown(_day, number)},
                        {{this, [=, this] { onClickReplay(number); }}, {this, [=, this] { OnClickShowResult(row, number); }}, {this, [=, this] { OnClickShowDeck(rival); }}});
    }
}

// ---- Results -------------------------------------------------------------------------------------------------------

void LeagueSpecialMainObj::onClickReplay(std::uint32_t section) {
    if (IsBusy()) return;
    // Worked out before the replay is asked for and copied into the callback, so that it marks the
    // tapped section even if _day has changed by then.
    const std::uint32_t id = league().SpLeagueId(), place = ShowFlagIndex(_day, section);
    Replay(Net::Mode::SpLeague2::GetReplayData{.Day = _day, .SecNo = section}, section, {this, [=] { setLeagueShownFlags(id, {place}); }});
}

// The last one of a day brings its rewards.
void LeagueSpecialMainObj::OnClickShowResult(Ref<LeagueMainMatchInfo> row, std::uint32_t section) {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    row->Uncover();
    // The flag comes before the two checks below, so that they already count this section as seen.
    setLeagueShownFlags(league().SpLeagueId(), {ShowFlagIndex(_day, section)});
    updateInfo();
    if (CanReceiveReward(_day)) Reload(false, _day);
}

// ---- Other taps ----------------------------------------------------------------------------------------------------

void LeagueSpecialMainObj::OnClickDay(int day) {
    if (IsBusy()) return;
    Play(SoundManager::SE_SWITCH);
    // A tap on the chosen day makes its sound but leaves the rows and the fade alone.
    if (Day(day) == _day) return;
    changeTab(Day(day));
    constexpr char FADE[] = "fade";
    // Ends a fade left over from a quick tap before, or two tweens would set the same alpha.
    StopTweens(Owner(), FADE);
    _shown->SetAlpha(0);
    TweenValue(Owner(), {.seconds = 0.2, .name = FADE}, {_shown, &CanvasGroup::SetAlpha});
}

void LeagueSpecialMainObj::OnRankingClicked() {
    if (!IsBusy()) Start(_ranking->Show(_day));
}

void LeagueSpecialMainObj::OnDivisionClicked() {
    // Marks the division held going into the day, not the one that the day leads to.
    if (!IsBusy()) _divisions->Show(league().Days()[_day].PrevDiv());
}

void LeagueSpecialMainObj::OnReloadClicked() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    Reload(true, _day);
}
