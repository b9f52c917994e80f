/*
 * Runs the season's main screen around one selection of layout, division and matchday that lives
 * outside the screen object. The buttons and the matchday selector change that selection and start
 * buildLayout, which loads the matchdays needed and then lets fill switch the panels and hand them
 * their data. Setup awaits LoadBase before it compares seasons or takes defaults. Replay, deck,
 * cheer, division choice and reward run as routines that hold a busy token, and take refuses taps
 * in the meantime.
 */
#include "client/modes/pravel/PravelMainBaseObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/events/EventRewards.h"
#include "client/common/rewards/RewardLabel.h"
#include "client/framework/StartingOver.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/modes/common/Watching.h"
#include "client/modes/pravel/PravelMatches.h"
#include "client/modes/pravel/PravelPlayoffs.h"
#include "client/modes/pravel/PravelRequests.h"
#include "client/modes/pravel/PravelSecSelector.h"
#include "client/modes/pravel/PravelTables.h"
#include "client/net/commands/Mode.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/ClubSupporters.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/anim/Tween.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(PravelDivisionListDialog, _cursors)
HANDLERS(PravelDivisionListDialog, OnClickDivision)
STORED(PravelMainBaseObj, _txtOpenDate, _txtDivision, _txtUserName, _txtRank, _imgEmblem, _secSelector, _matchList, _quickRanking, _playoffTree, _ranking, _playoffDetail, _matches, _side,
       _sideTab, _divisionList, _rewards)
HANDLERS(PravelMainBaseObj, OnClickBackButton, OnButtonRank, OnButtonDivision, OnButtonReward, OnButtonRewardDivision, OnButtonHelp, OnButtonReload, OnButtonSide)

using namespace Qm;
using namespace PravelDataManager;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;

namespace {

enum class Layout { MATCH_LIST, RANKING };

// It outlasts the screen, but neither the season nor the player.
struct Selection {
    Layout layout{};
    DIV div{};
    // A displaySec of 0 means that nothing has been chosen yet. Setup then fills in the defaults.
    std::uint32_t displaySec = 0, season = 0;
};
Selection selected;

// Registered while the program's globals are set up, so no screen has to exist for the reset. It
// puts displaySec back to 0, which makes the next Setup choose afresh.
[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::HELD, [] { selected = {}; });

// Whatever is neither P1 nor P2 gets the third text, so PLAYOFF needs no case of its own.
std::string nameOf(DIV div) { return GetText(div == DIV::P1 ? "TXT_PRAVEL__00035" : div == DIV::P2 ? "TXT_PRAVEL__00036" : "TXT_PRAVEL__00003"); }

std::uint32_t entryClub() { return Work::Mode().Pravel().Base().EntryClubId(); }

}    // namespace

// Opens the window, waits until it has closed, and returns what OnClickDivision left in _chosen.
// The cursors are in the order of the enum's values starting from 1: a current value of 2 lights
// _cursors[1].
Answer<DIV> PravelDivisionListDialog::Choose(DIV current) {
    for (std::size_t i = 0; i < _cursors.size(); ++i) _cursors[i]->SetActive(int(i) + 1 == int(current));
    // Must be cleared before opening. Otherwise closing the window without a choice would return
    // the one made last time.
    _chosen = DIV::NONE;
    open({.title = GetText("TXT_PRAVEL__00046"), .message = GetText("TXT_PRAVEL__00014")});
    co_await closing();
    co_return _chosen;
}

// Taps are ignored while the window moves, so a choice can't change once closing has begun.
// _chosen is set before the closing starts because Choose reads it right afterwards.
void PravelDivisionListDialog::OnClickDivision(int division) {
    if (isMoving()) return;
    Play(SoundManager::SE_SELECT);
    _chosen = DIV(division);
    Start(close());
}

// ---- What is shown -------------------------------------------------------------------------------------------------

Answer<bool> PravelMainBaseObj::Setup() {
    using enum SceneManager::Action;
    const auto last = SceneManager::Instance()->GetPrevAction();
    const auto pravel = Work::Mode().Pravel();
    co_await LoadBase();
    // The old selection survives only a return by Back or Follow within the same season; a replay
    // comes back by Follow, as PRAVEL_ROW says. Every other way in starts with the match list at
    // the default division and matchday.
    if (!selected.displaySec || selected.season != pravel.State().No() || (last != Back && last != Follow)) selected = {{}, DefaultDiv(), DefaultDisplaySec(), pravel.State().No()};
    _txtOpenDate->SetText(ToOpenDateString(pravel.Schedule().GuiOpenTime()));
    _txtUserName->SetText(pravel.Base().User().UserName());
    ShowPicture(_imgEmblem, TextureLoader::EmblemAgent::Load(entryClub(), false));
    _secSelector->Chosen.Add({this, &PravelMainBaseObj::onSec});
    _txtDivision->SetText(nameOf(selected.div));
    co_await buildLayout();
    co_return true;
}

// Checked only once the screen has appeared, so the reward's dialog doesn't open during the
// transition.
void PravelMainBaseObj::OnAppearSceneEnd() {
    if (Work::Mode().Pravel().State().HasReward()) Start(getReward());
}

void PravelMainBaseObj::select(DIV div, std::uint32_t displaySec) {
    selected.div = div;
    selected.displaySec = displaySec;
    _txtDivision->SetText(nameOf(div));
    Start(buildLayout());
}

// Choosing the matchday already shown makes the sound but loads nothing. Otherwise the direction
// is kept for fill: from 5 to 7 gives 1, from 7 to 5 gives -1.
void PravelMainBaseObj::onSec(std::uint32_t displaySec) {
    Play(SoundManager::SE_SELECT);
    if (displaySec == selected.displaySec) return;
    _turned = displaySec > selected.displaySec ? 1 : -1;
    select(selected.div, displaySec);
}

// The player may have chosen something else meanwhile. That is shown then, as far as it's there. A table tells who has risen since the
// matchday before it, and may itself be the last one's.
Routine PravelMainBaseObj::buildLayout() {
    const std::uint32_t last = selected.displaySec;
    const bool isPlayOff = selected.div == DIV::PLAYOFF;
    // The play-off list needs all rounds up to the chosen one, because the tree is shown with it;
    // the league list needs just its matchday. A league table takes up to three: matchday 10 loads
    // 8 to 10, matchday 2 loads 1 and 2, and matchday 1 only itself. Raising last to 3 first keeps
    // the unsigned subtraction from going below 1.
    const std::uint32_t first = selected.layout == Layout::MATCH_LIST ? (isPlayOff ? 1 : last) : isPlayOff ? last : std::max(last, 3u) - 2;
    std::vector<std::uint32_t> displaySecs;
    for (std::uint32_t displaySec = first; displaySec <= last; ++displaySec) displaySecs.push_back(displaySec);
    _secSelector->Show(selected.div, last);
    co_await LoadDisplaySecMatch(selected.div, std::move(displaySecs));
    fill();
}

// Reads the selection anew instead of taking it from buildLayout, since it may have changed during
// the load. Exactly one of three goes on: the match list, the league table or the play-off detail.
// The tree joins the list in the play-offs.
void PravelMainBaseObj::fill() {
    const auto& [layout, div, displaySec, season] = selected;
    const bool isPlayOff = div == DIV::PLAYOFF, isTable = layout == Layout::RANKING;
    _txtRank->SetText(ToRankString(Work::Mode().Pravel().State().Rank()));
    _matchList->Owner()->SetActive(!isTable);
    _playoffTree->Owner()->SetActive(!isTable && isPlayOff);
    _ranking->Owner()->SetActive(isTable && !isPlayOff);
    _playoffDetail->Owner()->SetActive(isTable && isPlayOff);
    if (isTable && isPlayOff) return _playoffDetail->Show(displaySec, entryClub());
    if (isTable) return _ranking->Show(div, displaySec, entryClub());
    if (isPlayOff) _playoffTree->Show(displaySec);
    _matchList->Show(div, displaySec, entryClub());
    // The direction is used up here, so a later reload of the same matchday doesn't slide again.
    if (_turned) _matchList->SlideIn(std::exchange(_turned, 0));
    // Has to come before showSide, which keeps the side table closed when the player's club isn't
    // in it.
    _withRank = _quickRanking->Show(div, displaySec, entryClub());
    showSide(false);
}

// The matches have the room that the table leaves them.
void PravelMainBaseObj::showSide(bool isMoving) {
    constexpr double SECONDS = 0.25;
    constexpr float GAP = 16, OUT = 36;
    const bool isOpen = _withRank && _isOpenRank;
    // Open is x = 0; closed is the panel's width plus OUT to the right. Starting from the present
    // position lets a second tap turn a half-finished movement round without a jump.
    const float width = _side->Place().Size().x, from = _side->Place().AnchoredPosition().x, to = isOpen ? 0 : width + OUT;
    _sideTab->SetActive(!isOpen && selected.div != DIV::PLAYOFF);
    const Callback<float> move{this, [this, width](float x) {
        _side->Place().SetAnchoredPosition({x, _side->Place().AnchoredPosition().y});
        // The right margin shrinks in step with the panel's way out. With a width of 300 it is 316
        // at x = 0, 158 at x = 168 and 0 at x = 336, so the matches then reach the full width. The
        // max keeps it from turning negative if x goes further.
        _matches->Place().SetOffsets(_matches->Place().OffsetMin(), {-std::max(width + GAP - x * (width + GAP) / (width + OUT), 0.f), _matches->Place().OffsetMax().y});
    }};
    // A movement still running would go on writing the same position and fight with the new one.
    StopTweens(_side);
    if (isMoving) TweenValue(_side, {.from = from, .to = to, .seconds = SECONDS, .ease = "easeOutCubic"}, move);
    else move(to);
}

// ---- Buttons -------------------------------------------------------------------------------------------------------

bool PravelMainBaseObj::take(const char* sound) {
    // While a routine is busy the guard isn't even asked, so such a refused tap doesn't count as
    // one taken.
    const bool isFree = !IsBusy() && _buttons.Take();
    Play(isFree ? sound : SoundManager::SE_NG);
    return isFree;
}

void PravelMainBaseObj::OnButtonRank() {
    if (!take(SoundManager::SE_OK) || selected.layout == Layout::RANKING) return;
    selected.layout = Layout::RANKING;
    Start(buildLayout());
}

void PravelMainBaseObj::OnClickBackButton() {
    if (!take(SoundManager::SE_CANCEL)) return;
    // Back has two steps: from a table or the play-off detail to the match list, and only from
    // there to the home screen.
    if (selected.layout == Layout::MATCH_LIST) return go(SceneManager::Action::Reset, SceneNames::kHome);
    selected.layout = Layout::MATCH_LIST;
    Start(buildLayout());
}

// Where the player's club isn't in the table, there is only the whole one.
void PravelMainBaseObj::OnButtonSide() {
    if (!_withRank) return OnButtonRank();
    Play(SoundManager::SE_SELECT);
    _isOpenRank = !_isOpenRank;
    // Nothing is loaded here, as fill has already given the side table its rows. Only the panel
    // moves.
    showSide(true);
}

void PravelMainBaseObj::OnButtonReload() {
    if (take(SoundManager::SE_OK)) Start(buildLayout());
}

void PravelMainBaseObj::OnButtonHelp() {
    constexpr char HELP[] = "mode/pravel/pravel_top.php";
    if (take(SoundManager::SE_OK)) WebViewManager::OpenWebViewSite(HELP);
}

void PravelMainBaseObj::OnButtonDivision() {
    if (take(SoundManager::SE_OK)) Start(chooseDivision());
}

Routine PravelMainBaseObj::chooseDivision() {
    const auto busy = _busy.Take();
    const DIV div = co_await _divisionList->Choose(selected.div);
    // The matchday goes through GetSelectableDisplaySec because the one held belongs to the
    // division being left. NONE, from a window closed without a choice, changes nothing.
    if (div != DIV::NONE && div != selected.div) select(div, Utils::GetSelectableDisplaySec(div, selected.displaySec));
}

// ---- Matches and decks ---------------------------------------------------------------------------------------------

void PravelMainBaseObj::OnButtonReplay(const Match& match) {
    if (take(SoundManager::SE_OK)) Start(playReplay(match));
}

// Takes the match by value: the caller's reference points into a card, and a rebuilt list destroys
// its cards while this routine may still be waiting.
Routine PravelMainBaseObj::playReplay(Match match) {
    const auto busy = _busy.Take(), still = MenuManager::TakeNonInteractable();
    if (!co_await Watching::FetchReplay("TXT_PRAVEL__00048", "TXT_PRAVEL__00049", Net::Mode::Pravel::GetReplayData{.MatchId = match.matchId})) co_return;
    // A second token, kept in the member. The local one ends with this routine, but the screen has
    // to stay busy until it's left. showDeck does the same.
    _leaving = _busy.Take();
    Watching::GoToReplay({.type = CSDEF::MATCH::TYPE::PRAVEL, .matchId = match.matchId, .replayId = match.sec});
}

void PravelMainBaseObj::OnButtonShowDeck(std::uint64_t userId) {
    if (take(SoundManager::SE_OK)) Start(showDeck(userId));
}

Routine PravelMainBaseObj::showDeck(std::uint64_t userId) {
    const auto busy = _busy.Take();
    if (!co_await LoadMatchUserDeck(userId)) co_return;
    _leaving = _busy.Take();
    Watching::GoToDeck(CSDEF::MATCH::TYPE::PRAVEL);
}

// ---- Cheers --------------------------------------------------------------------------------------------------------

void PravelMainBaseObj::OnButtonSendYell(const Match& match) {
    if (take(SoundManager::SE_OK)) Start(sendYell(match));
}

// The matchday is loaded anew beside what it has brought, whose reply is gone by then.
Routine PravelMainBaseObj::sendYell(Match match) {
    const auto busy = _busy.Take();
    // Whoever isn't at home is taken to be the away side, so this expects a match of the player's
    // own club.
    const auto& own = match.home.clubId == entryClub() ? match.home : match.away;
    // Reset first, since the callback may report nothing. A flag left from an earlier cheer would
    // then pass for a new one.
    _isYellSent = false;
    co_await DialogManager::Instance()->ShowSendYellPopup(entryClub(), match.matchId, Work::Mode().Pravel().State().YellItemNum(), std::max(own.yellLv, 1u), own.yellLvBuff,
                                                          {this, [this](bool isSent) { _isYellSent = isSent; }});
    const auto result = DeepCopy(Work::Result().Mode().ClubSupporters());
    if (!_isYellSent || result.SendYellInfo().IsSendYellFaild()) co_return;
    OnUpdateWithWorkData();
    _matchList->Cheer(entryClub());
    // Rebuilding the list destroys its cards, so the hearts and the gauge get their full time
    // first.
    co_await Seconds(PravelMatchItem::CHEERING);
    Start(buildLayout());
    co_await DialogManager::Instance()->ShowResultYellDialog(result.EntryClubId(), result.SendYellInfo(), {});
}

// ---- Rewards -------------------------------------------------------------------------------------------------------

void PravelMainBaseObj::OnButtonReward() {
    if (!take(SoundManager::SE_OK)) return;
    _rewardDiv = DIV::P1;
    showRewards(0);
    Start(_rewards->Show());
}

void PravelMainBaseObj::OnButtonRewardDivision() {
    Play(SoundManager::SE_SELECT);
    _rewardDiv = _rewardDiv == DIV::P1 ? DIV::P2 : DIV::P1;
    // Keeps the page open across the switch. Both divisions fill the same two pages in the same
    // order, so the index stays valid.
    showRewards(_rewards->ShownPage());
}

void PravelMainBaseObj::showRewards(int page) {
    // The reward table is keyed by PravelId, not by the State().No() that the selection remembers.
    const std::uint32_t season = Work::Mode().Pravel().Schedule().PravelId();
    std::vector<EventRewardPopup::Page> pages;
    // Without a row for the season the popup is set up with no pages.
    if (MasterData::PravelReward.Exists(season)) {
        const auto rewards = MasterData::PravelReward[season];
        const bool isFirst = _rewardDiv == DIV::P1;
        // Adds one page: a tab, the rows of a reward group, and a note that begins with the
        // division's name. It's called for the ranking rewards and then for the entry rewards.
        const auto add = [&](std::uint32_t group, const char* tab, const char* note) {
            pages.push_back({.tab = GetText(tab),
                             .rows = RowsFor(EventCommon::RankRewards{.group = group, .singleText = "TXT_PRAVEL__00010", .rangeText = "TXT_PRAVEL__00019", .lastText = ""}),
                             .note = Format("（{0}） ", nameOf(_rewardDiv)) + GetText(note)});
        };
        add(isFirst ? rewards.P1RewardGroupId() : rewards.P2RewardGroupId(), "TXT_PRAVEL__00037", "TXT_PRAVEL__00038");
        add(isFirst ? rewards.P1EntryRewardGroupId() : rewards.P2EntryRewardGroupId(), "TXT_PRAVEL__00009", "TXT_PRAVEL__00039");
    }
    _rewards->Setup(std::move(pages), std::size_t(page));
}

Routine PravelMainBaseObj::getReward() {
    const auto busy = _busy.Take();
    const auto received = co_await ReceiveReward();
    // HasReward may have been true and still nothing comes. Then no dialog opens.
    if (!received.Exists()) co_return;
    constexpr std::uint32_t GAP = 20;
    std::vector<Ref<Object>> rows;
    // Each popup adds a gap, its title and one row per reward, so one with two rewards makes four
    // rows.
    for (const auto popup : received.RewardPopups()) {
        rows.push_back(MessageDialog::CreateAddItem(GAP));
        rows.push_back(MessageDialog::CreateAddItem(GetText(popup.Title().Str()), Alignment::MIDDLE_CENTER, false));
        for (const auto reward : popup.Rewards())
            rows.push_back(MessageDialog::CreateAddItem(RewardLabel::NameWithNumber(EventCommon::RewardData::Of(reward)), Alignment::MIDDLE_CENTER, false));
    }
    Play(SoundManager::SE_ITEM_GET);
    co_await DialogManager::Instance()->Ask({.message = Format(GetText("TXT_PRAVEL__00020"), ToRankString(Work::Mode().Pravel().State().Rank())), .title = GetText("TXT_PRAVEL__00047"),
                                             .size = DialogManager::SizeType::Large, .addContents = rows});
}
