/*
 * Runs what the league main screens share: filling the page, playing results, reloading, watching
 * replays, looking at decks and leaving. Setup fills the page through the virtual fill; once the
 * scene has appeared, welcome shows the explanation and then the result film, the coins and the
 * page. A reload fetches, fills again and ends in the same routine. Click handlers test IsBusy,
 * while the longer routines hold a token from _busy; before a replay or deck opens, one goes into
 * _leaving, which outlives the routine.
 */
#include "client/modes/league/LeagueBody.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/deck/FormationDataManager.h"
#include "client/deck/OtherDecks.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/modes/common/Watching.h"
#include "client/modes/league/LeagueCoins.h"
#include "client/modes/league/LeagueFilm.h"
#include "client/modes/league/LeagueFilms.h"
#include "client/modes/league/LeagueMainPopupObj.h"
#include "client/modes/league/LeagueRequests.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/options/FirstExplainManager.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"

STORED(LeagueBody, _page, _film, _coins, _LeagueMainPopupObj)
HANDLERS(LeagueBody, OnClickBackButton, OnClickReward, OnClickHelp, OnClickFormation, OnClickGoFormation, OnClickCoinStore, OnClickTargetPlayer)

using namespace Qm;
using namespace LeagueDataManager;
using Tonvi::AudioManager::Play;
using WorkData::Work;

// Null means stay. The normal league returns it at once, so the state of the special league is
// read only for the other kinds.
const char* LeagueBody::SceneInstead() {
    if (LeagueDataManager::LeagueType == LeagueType::League) return nullptr;
    const auto league = SpLeagueWork();
    using menu::league::State;
    // The way home is tested before the entry, so it wins. A SpLeague in LAST_SEC_FINISHED with
    // rank 0 goes home even if IsEntry is set, while one with rank 5 stays if entered and
    // otherwise gets the entry scene.
    if (league.State == State::NONE || (league.LeagueType == LeagueType::SpLeague && league.State >= State::LAST_SEC_FINISHED && !league.Rank)) return SceneNames::kHome;
    return league.IsEntry ? nullptr : SceneNames::kLeagueSpecialEntry;
}

Answer<bool> LeagueBody::Setup() {
    using enum SceneManager::Action;
    const auto last = SceneManager::Instance()->GetPrevAction();
    // A film is due, so the page is filled unseen and can't give the result away. startResultAnime
    // sets the alpha back to 1.
    _page->SetAlpha(IsShowResultAnime ? 0 : 1);
    // Coming by Back or Follow counts as a return, which lets a screen restore the place where the
    // player left it.
    co_await fill(0, last == Back || last == Follow);
    co_return true;
}

Routine LeagueBody::welcome() {
    const auto busy = _busy.Take();
    // The film waits until the explanation is done, so the two don't overlap.
    co_await FirstExplainManager::ShowExplain(explanation());
    co_await startResultAnime();
}

// First the film, then the coins and presents.
Routine LeagueBody::startResultAnime() {
    const auto still = MenuManager::TakeNonInteractable();
    // The exchange clears the flag before the first wait, so a result is filmed once and a later
    // call goes straight to the coins. Setup and reload must read the flag before this point.
    if (std::exchange(IsShowResultAnime, false)) co_await _film->Play(co_await FilmOfResult());
    const auto popups = RewardPopups();
    co_await _coins->Show(popups);
    // Needed on each path, with or without a film, because Setup or reload may have left the page
    // at alpha 0.
    _page->SetAlpha(1);
}

// ---- Anew ----------------------------------------------------------------------------------------------------------

void LeagueBody::Reload(bool bCheck, std::uint32_t targetDay) { Start(reload(bCheck, targetDay)); }

Routine LeagueBody::reload(bool bCheck, std::uint32_t targetDay) {
    // Both tokens live until the routine ends, over the question, the fetch, the filling and the
    // film.
    const auto busy = _busy.Take(), still = MenuManager::TakeNonInteractable();
    constexpr int OK = 1, HEIGHT = 300;
    const auto text = [](const char* id) { return TextResources::GetText(id); };
    // With bCheck, an answer other than OK ends the routine before anything has changed. Without
    // it the condition stops at its first half and no dialog opens.
    if (bCheck && OK != co_await DialogManager::Instance()->Ask({.message = text("TXT_LB__00058"), .templ = DialogManager::TemplateType::CancelOk, .title = text("TXT_LB__00056"), .height = HEIGHT})) co_return;
    IsReLoad = true;
    auto spinner = SpinnerManager::Take();
    // After a failed fetch the page stays as it was, and the local spinner goes with the routine.
    if (!co_await Fetch(targetDay)) co_return;
    // The new data may say that the player has nothing to see here, so this is asked again before
    // the page is filled from it.
    if (const char* scene = SceneInstead()) co_return go(SceneManager::Action::Reset, scene);
    // The fetch may have brought a result. The page has to vanish before fill puts the new figures
    // on it.
    if (IsShowResultAnime) _page->SetAlpha(0);
    co_await fill(targetDay, false);
    // Let go by hand, since it would otherwise live to the end of the routine and spin over the
    // film.
    spinner = nullptr;
    co_await startResultAnime();
}

// ---- Matches and decks ---------------------------------------------------------------------------------------------

void LeagueBody::Replay(Net::RequestData command, std::uint64_t replayId, Callback<> markShown) {
    Play(SoundManager::SE_OK);
    // Command and callback are moved in because the routine goes on after this call has returned
    // and must own them.
    Start(playReplay(std::move(command), replayId, std::move(markShown)));
}

// Who has seen the match knows its result.
Routine LeagueBody::playReplay(Net::RequestData command, std::uint64_t replayId, Callback<> markShown) {
    const auto busy = _busy.Take(), still = MenuManager::TakeNonInteractable();
    // The screen may have closed during the fetch, so IsOpen is asked after it. Either failure
    // ends here, with the match still marked as unseen.
    if (!co_await Watching::FetchReplay("TXT_LB__00057", "TXT_LB__00059", std::move(command)) || !co_await IsOpen()) co_return;
    markShown();
    // The local token ends with this routine, but the change of scene is still to come. The one in
    // the member keeps the screen busy until then.
    _leaving = _busy.Take();
    Watching::GoToReplay({.type = CSDEF::MATCH::TYPE::LEAGUE, .replayId = replayId});
}

void LeagueBody::OnClickShowDeck(std::uint64_t targetUserId) {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    Start(showDeck(targetUserId));
}

Routine LeagueBody::showDeck(std::uint64_t targetUserId) {
    const auto busy = _busy.Take();
    namespace Commands = Net::Mode;
    // Read once before the wait, so that the request and the part of the result read afterwards
    // belong to the same kind of league.
    const auto kind = LeagueDataManager::LeagueType;
    const Net::CommandResult reply = kind == LeagueType::League     ? co_await Net::Request(Commands::League::GetLeagueDeck{.UserId = targetUserId})
                                     : kind == LeagueType::SpLeague ? co_await Net::Request(Commands::SpLeague::GetLeagueDeck{.UserId = targetUserId})
                                                                    : co_await Net::Request(Commands::SpLeague2::GetLeagueDeck{.UserId = targetUserId});
    // An error leaves OtherUserDeckWork as it was, and the player stays on this screen.
    if (reply.HasError) co_return;
    const auto result = Work::Result().Mode();
    // A deep copy, so that the deck doesn't hang on the result tree that it was read from. It must
    // be in place before GoToDeck.
    OtherUserDeckWork = DeepCopy(kind == LeagueType::League     ? result.League().GetLeagueDeck()
                                 : kind == LeagueType::SpLeague ? result.SpLeague().GetLeagueDeck()
                                                                : result.SpLeague2().GetLeagueDeck());
    _leaving = _busy.Take();
    Watching::GoToDeck(CSDEF::MATCH::TYPE::LEAGUE);
}

// ---- Other ways ----------------------------------------------------------------------------------------------------

void LeagueBody::OnClickBackButton() {
    if (IsBusy()) return;
    Play(SoundManager::SE_CANCEL);
    go(SceneManager::Action::Back);
}

void LeagueBody::OnClickReward() {
    if (!IsBusy()) _LeagueMainPopupObj->ShowReward();
}

void LeagueBody::OnClickTargetPlayer() {
    if (!IsBusy()) _LeagueMainPopupObj->ShowTargetPlayer();
}

void LeagueBody::OnClickHelp() {
    if (IsBusy()) return;
    constexpr char HELP[] = "help/detail.php?bk=1", ENTRY[] = "ids=93#95", SPLEAGUE_HELP_URL[] = "mode/spleague/spleague_top.php?spleague_id={0}",
                   SPLEAGUE2_HELP_URL[] = "mode/spleague2/spleague2_top.php?spleague_id={0}";
    // The normal league has a fixed help page. The special ones put their LeagueId in place of
    // {0}, so id 7 ends the path in spleague_id=7.
    const auto kind = LeagueDataManager::LeagueType;
    if (kind == LeagueType::League) WebViewManager::OpenWebViewSite(HELP, {ENTRY});
    else WebViewManager::OpenWebViewSite(Format(kind == LeagueType::SpLeague ? SPLEAGUE_HELP_URL : SPLEAGUE2_HELP_URL, SpLeagueWork().LeagueId));
}

void LeagueBody::OnClickFormation() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    go(SceneManager::Action::Ahead, SceneNames::kFormationMain);
}

void LeagueBody::OnClickGoFormation() {
    // Set only when not busy: OnClickFormation would then return without leaving, and the flag
    // would stay behind for some later visit.
    if (!IsBusy()) FormationDataManager::IsShowL2First = true;
    OnClickFormation();
}

void LeagueBody::OnClickCoinStore() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    // The change of scene carries no store, so the choice is left in this shared id beforehand.
    CoinStoreCommon::ActiveStoreId = CSDEF::COIN_STORE::STORE_ID::LEAGUE;
    go(SceneManager::Action::Ahead, SceneNames::kCoinStorePurchase);
}
