/*
 * Fills and runs a league main screen with three pages: the schedule, the table and the card
 * rankings, of which open shows one at a time. Its fill is called by LeagueBody on entry and after
 * a reload, and rebuilds both lists from the work data. Clicks on a row play the match again,
 * uncover its result or show the rival's deck. Uncovering stores a flag first and then looks at
 * the league anew, which may lead to a reload, the promotion matches or just new heads. _lastSecNo
 * carries the row last used to the next fill.
 */
#include "client/modes/league/LeagueMainBaseObj.h"

#include "client/common/events/ScrollFit.h"
#include "client/common/widgets/lists/ScrollRectExtension.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/FadeManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/modes/common/CardRanking.h"
#include "client/modes/league/LeagueBoard.h"
#include "client/modes/league/LeagueMainPopupObj.h"
#include "client/modes/league/LeagueRequests.h"
#include "client/modes/league/LeagueRows.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(LeagueMainBaseObj, _main, _ranking, _cardRanking, _txtSubTitle, _txtLeagueCoin, _txtSpConditionNg, _board, _rankingBoard, _btnRanking, _objBtnReward, _objBtnTargetPlayer, _objTopButtons, _btnMvp,
       _btnScorer, _btnAssist, _scrSchedule, _scrRanking, _objPlayOffs, _objLoopTopReplace, _objLoopItem, _objLoopItemRanking, _borders, _cards)
HANDLERS(LeagueMainBaseObj, OnClickRanking, OnClickCardRanking, OnClickReload)

using namespace Qm;
using namespace LeagueDataManager;
using menu::league::SectionLeague;
using Tonvi::AudioManager::Play;
using TextResources::GetText;
using WorkData::Work;
using CSDEF::LEAGUE::CAT, CSDEF::LEAGUE::CARD_RANKING_CAT;

// ---- What is shown -------------------------------------------------------------------------------------------------

Routine LeagueMainBaseObj::fill(std::uint32_t, bool isBack) {
    const auto league = SectionLeague::Read();
    // The special league and the normal one keep their start sections apart. A start of 0 isn't
    // saved.
    if (const auto start = league.StartSecNo())
        LeagueDataManager::LeagueType == LeagueType::SpLeague ? LocalSaveData::SaveSpLeagueStartSecNo(start) : LocalSaveData::SaveLeagueStartSecNo(start);

    _txtLeagueCoin->SetText(std::to_string(CoinStoreCommon::GetStoreCoinNum(CSDEF::COIN_STORE::STORE_ID::LEAGUE)));
    _objBtnReward->SetActive(_LeagueMainPopupObj->HasRewards());
    // One test rules both the button and the hint, so they appear together.
    const bool hasStrangers = !menu::league::UnadaptedCards(LeagueDataManager::LeagueType).empty();
    _objBtnTargetPlayer->SetActive(hasStrangers);
    _txtSpConditionNg->SetText(hasStrangers ? GetText("TXT_LL__00004") : "");
    const std::pair<Ref<Object>, CARD_RANKING_CAT> CARDS[] = {{_btnMvp, CARD_RANKING_CAT::MVP}, {_btnScorer, CARD_RANKING_CAT::SCORER}, {_btnAssist, CARD_RANKING_CAT::ASSIST}};
    // Only categories that the data holds get a button, and the whole row of buttons goes if there
    // are none.
    for (auto& [button, category] : CARDS) button->SetActive(_userCardRankingWork.contains(category));
    _objTopButtons->SetActive(!_userCardRankingWork.empty());
    showHeads(league);

    // Taken and cleared in one step, so a remembered section serves one fill at most. It is used
    // only on a return; a reload forgets it.
    const std::uint32_t last = std::exchange(_lastSecNo, 0);
    const auto now = fillSchedule(league, isBack ? last : 0), own = fillTable();
    open(_ranking);                                // a list has its place only while it's there
    UI::ScrollRectExtension::EnsureVisible(_scrRanking, own);
    // The main page is opened last, so it is the one that stays, and its list needs to be there
    // before it can be measured and scrolled.
    open(_main);
    // The rows are new, so the size of the list is checked before a row can be brought into view.
    co_await ScrollFit::checkScrollSize(_scrSchedule);
    UI::ScrollRectExtension::EnsureVisible(_scrSchedule, now);
}

void LeagueMainBaseObj::showHeads(const SectionLeague& league, bool isNews) {
    _board->Show(league, isNews);
    _rankingBoard->Show(league);
    _btnRanking->Owner()->SetActive(_userRankingWork.Exists());
    // The table would give away results that are still covered, so its button works only when all
    // have been seen.
    _btnRanking->SetInteractable(league.IsRanked && league.IsAllShown);
}

// Promotion matches count from 1 on, and appear once all other results have been seen.
Ref<Object> LeagueMainBaseObj::fillSchedule(const SectionLeague& league, std::uint32_t last) {
    const LeagueDataWork normal;
    // Only a normal league in its normal category, outside the trial division, has sides to show.
    const bool isNormal = LeagueDataManager::LeagueType == LeagueType::League, hasSide = isNormal && normal.LeagueCat == CAT::NORMAL && normal.Div != CSDEF::LEAGUE::DIV::TRIAL;
    // Both lists are emptied first. A reload fills the same screen again and would otherwise add
    // the new rows to the old ones.
    for (auto list : {_scrSchedule->Content(), _objLoopTopReplace}) for (auto old : list->Children()) Destroy(old);
    _objPlayOffs->SetActive(isNormal && normal.HasPlayOffs() && checkAllShowMatch(false));

    Ref<Object> covered, latest;
    for (const auto& section : league.ListedSecs()) {
        const std::uint32_t number = section.SecNo();
        const std::uint64_t rival = section.RivalUserId();
        // With a MaxSecNo of 10, section 11 is a promotion match and gets the number 1 in its row.
        const bool isPlayOff = number > league.MaxSecNo, isFinished = league.IsFinished(number), isShown = IsShown(league.No, number);
        const auto row = Spawn(*_objLoopItem->Owner(), isPlayOff ? _objLoopTopReplace : _scrSchedule->Content())->Get<LeagueMainMatchInfo>();
        row->Owner()->SetActive(true);
        // The callbacks run long after the loop, so they copy the row, the number and the rival.
        row->SetSecData({section, isPlayOff ? number - league.MaxSecNo : number, isFinished, isShown, hasSide},
                        {{this, [=, this] { onClickReplay(number); }}, {this, [=, this] { OnClickShowResult(row, number); }}, {this, [=, this] { onClickRival(number, rival); }}});
        // Promotion matches lie in another list, so none of them may become the row to which the
        // schedule scrolls.
        if (isPlayOff) continue;
        // Keeps the first finished match whose result is still covered, since later ones find it
        // already set.
        if (!covered && isFinished && !isShown) covered = row->Owner();
        // On a return this is the row that was left, otherwise the last finished one in the list.
        if (last ? number == last : isFinished) latest = row->Owner();
    }
    // If sections 1 to 5 are finished and 1 to 3 seen, the list goes to 4; once all are seen, to
    // 5. A remembered section 2 wins over both.
    return covered && !last ? covered : latest;
}

Ref<Object> LeagueMainBaseObj::fillTable() {
    const LeagueDataWork league;
    const auto list = _scrRanking->Content();
    for (auto old : list->Children()) Destroy(old);
    std::vector<WorkData::Common::LeagueUserRankingWork> teams;
    for (const auto team : _userRankingWork.Ranking()) teams.push_back(team);
    // The rows are spawned in this order and the borders fall between them, so the ranks must
    // ascend.
    std::ranges::sort(teams, {}, [](auto& team) { return team.Rank(); });
    // Where nobody goes up directly, the ranks of the promotion matches are marked instead. If
    // both are 0, no row is marked.
    const std::uint32_t up = league.UpAutoChangeRankBottom ? league.UpAutoChangeRankBottom : league.UpMatchChangeRankBottom;
    // A border of 0 doesn't exist. One of 2 for going up is drawn below rank 2; one of 8 for going
    // down is drawn below rank 7, so that rank 8 stands under it. The order must match that of
    // _borders.
    const std::uint32_t BORDERS[] = {league.UpAutoChangeRankBottom, league.UpMatchChangeRankBottom, league.DownMatchChangeRankUpper, league.DownAutoChangeRankUpper};
    Ref<Object> own;
    for (const auto& team : teams) {
        const auto row = Spawn(*_objLoopItemRanking->Owner(), list);
        row->SetActive(true);
        const auto shown = LeagueTeam::Of(team, _userRankingWork.Rank());
        row->Get<LeagueMainRankingInfo>()->SetRanking(shown, team.OtherUser(), shown.rank <= up);
        if (shown.isSelf) own = row;
        for (std::size_t border = 0; border < std::size(BORDERS); ++border)            // the first two are the last that go up, the others the first that go down
            if (BORDERS[border] && shown.rank == BORDERS[border] - (border >= 2)) Spawn(*_borders.at(border), list)->SetActive(true);
    }
    // Empty if the player isn't in the table.
    return own;
}

void LeagueMainBaseObj::open(Ref<Object> page) {
    constexpr const char* TITLES[] = {"TXT_LL__00027", "TXT_LB__00004", "TXT_LB__00005", "TXT_LB__00006"};
    // The table has a title of its own; the other pages take that of the league's category, whose
    // value is the index.
    _txtSubTitle->SetText(GetText(page == _ranking ? "TXT_LB__TABLE" : TITLES[int(_targetLeagueCategory)]));
    for (auto each : {_main, _ranking, _cardRanking}) each->SetActive(each == page);
}

std::uint32_t LeagueMainBaseObj::explanation() const {
    constexpr std::uint32_t LEAGUE = 16;
    // Only the normal league has an explanation; the others give 0.
    return LeagueDataManager::LeagueType == LeagueType::League ? LEAGUE : 0;
}

// ---- Results -------------------------------------------------------------------------------------------------------

void LeagueMainBaseObj::onClickRival(std::uint32_t section, std::uint64_t rival) {
    // Remembered for the return from the deck, when fill brings this row back into view.
    _lastSecNo = section;
    OnClickShowDeck(rival);
}

void LeagueMainBaseObj::onClickReplay(std::uint32_t section) {
    if (IsBusy()) return;
    _lastSecNo = section;
    // Read at the click and copied into the callback, so the flag is set for the league to which
    // the match belonged, however long the fetch takes.
    const std::uint32_t no = SectionLeague::Read().No;
    // The two kinds differ in the command and in the flags they store. Either way the callback
    // runs only once the replay has been fetched.
    if (LeagueDataManager::LeagueType == LeagueType::SpLeague)
        Replay(Net::Mode::SpLeague::GetReplayData{.SecNo = section}, section, {this, [=] { setLeagueShownFlags(no, {section}); }});
    else Replay(Net::Mode::League::GetReplayData{.SecNo = section, .LeagueNo = no}, section, {this, [=] { setLeagueFlags(no, {section}); }});
}

// After the last one the player may know how he stands, and what a season that is over has brought.
void LeagueMainBaseObj::OnClickShowResult(Ref<LeagueMainMatchInfo> row, std::uint32_t section) {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    row->Uncover();
    const bool isNormal = LeagueDataManager::LeagueType == LeagueType::League;
    const std::uint32_t no = SectionLeague::Read().No;
    isNormal ? setLeagueFlags(no, {section}) : setLeagueShownFlags(no, {section});

    // Read again after the flag has been set, because IsAllShown has to take in the result just
    // uncovered.
    const auto league = SectionLeague::Read();
    const auto last = Work::Mode().League().LastResult();
    const LeagueDataWork normal;
    const auto special = SpLeagueWork();
    // A reward is waiting if the season is over, the player has a rank and nothing has been
    // received yet.
    const bool isRewarded = isNormal ? normal.IsLastResult && !last.IsReceived() && last.Rank()
                                     : special.State == menu::league::State::FINISHED && !special.IsRewardReceived && special.Rank;
    // The cases are ordered by weight. A waiting reward needs new data, and Reload doesn't ask
    // because everything is uncovered already. Otherwise the promotion matches appear, if they are
    // due and not yet on screen. Failing both, the heads are shown as news once all is seen.
    if (league.IsAllShown && isRewarded) Reload(false);
    else if (isNormal && normal.HasPlayOffs() && !_objPlayOffs->IsOn() && checkAllShowMatch(false)) Start(showReplaceMatch());
    else if (league.IsAllShown) showHeads(league, true);
}

Routine LeagueMainBaseObj::showReplaceMatch() {
    constexpr double PAUSE = 0.5;
    const auto busy = _busy.Take(), still = MenuManager::TakeNonInteractable();
    Play(SoundManager::SE_RM_WHOOSH01);
    FadeManager::StartFade({1, 1, 1, 1}, FadeManager::DEFAULT_FADE_SEC);
    // The block must not appear before the screen is fully covered, or the player would see it
    // jump in.
    co_await Until([] { return !FadeManager::IsFade(); });
    _objPlayOffs->SetActive(true);
    // The heads are renewed under the same cover, so both changes come to light together.
    showHeads(SectionLeague::Read());
    co_await Seconds(PAUSE);
    FadeManager::StartFade({1, 1, 1, 0}, FadeManager::DEFAULT_FADE_SEC);
}

// ---- Pages ---------------------------------------------------------------------------------------------------------

void LeagueMainBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    // Only the main page leaves the screen. From the table or the cards, back leads to the main
    // page first.
    if (_main->IsOn()) return LeagueBody::OnClickBackButton();
    Play(SoundManager::SE_CANCEL);
    open(_main);
}

void LeagueMainBaseObj::OnClickRanking() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    open(_ranking);
}

void LeagueMainBaseObj::OnClickCardRanking(int category) {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    Start(showCardRanking(category));
}

Routine LeagueMainBaseObj::showCardRanking(int category) {
    const auto busy = _busy.Take();
    // The page is opened before the wait, so the player sees it while the cards are still being
    // filled in.
    open(_cardRanking);
    co_await _cards->Show(CARD_RANKING_CAT(category), _userCardRankingWork[CARD_RANKING_CAT(category)]);
}

void LeagueMainBaseObj::OnClickReload() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    // Asks first, unlike the reload after the last result, since some matches may still be covered
    // here.
    Reload(true);
}
