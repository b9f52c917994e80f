/*
 * Tells how a match of a set ended and, once the set is decided, what it has brought. Setup reads
 * the reply to the end of the match, and directionProc then leads through the screen: the page of
 * the set, a wait for the next button, the points after the last match, and leaveSet. The busy
 * lock is let go only for that wait. While a page plays, the touch receiver takes taps instead.
 * After a replay the same screen comes up again from the kept outcome, but without the films.
 */
#include "client/modes/sets/RDMatchResultBaseObj.h"

#include "client/assets/Assets.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/dialog/WindowAction.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/util/Numbers.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/common/TapToSkip.h"
#include "client/modes/common/Watching.h"
#include "client/modes/sets/RDMatchResultPages.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(RDMatchResultBaseObj, _ossan, _setsPage, _pointPage, _animeRoot, _vanimContent, _rewardWindow, _rewardIcon, _rewardText, _sendText, _tapImage, _buttons,
       _touchReceiver)
HANDLERS(RDMatchResultBaseObj, OnClickNextButton, OnClickReplayButton)

using namespace Qm;
using MatchDataManager::Current, MatchDataManager::reported, MatchDataManager::resultInfo;
using RDCommon::SETS_RESULT;
using TextResources::GetText;
using Tonvi::AudioManager::Play;

namespace {

auto reply() { return reported.after.Result().Mode().Rd().EndMatch(); }
bool isAfterReplay() { return Current.replayId != 0; }
bool isWon(SETS_RESULT result) { return result == SETS_RESULT::WIN || result == SETS_RESULT::PERFECT; }
// Also serves as the id of the match to replay, so that is always the latest one.
int playedMatch() { return RDCommon::CountDecided(reply().RdSet().GetMatchResults()); }      // from 1 on

// How it ended: a replay forgets that, and may be left too early to know it.
struct { MatchDataManager::ResultInfo info; CSDEF::MATCH::RESULT result{}; } played;

}    // namespace

Answer<bool> RDMatchResultBaseObj::Setup() {
    if (!reply().RdSet().Exists()) co_return false;    // the event was over before the match
    // Saved on the first visit and put back after a replay. The two lines below run in both cases;
    // on the first visit they change nothing.
    if (!isAfterReplay()) played = {resultInfo, Current.result};
    resultInfo = played.info;
    Current.result = played.result;
    _setsPage->Setup();
    _pointPage->Setup();
    _pointPage->Owner()->SetActive(false);
    const auto reward = EventCommon::RewardData::Of(reply().SetsReward().Reward());
    // Also decides whether the reward window may open at all; openReward clears it.
    _hasReward = reward.Cat1 != EventCommon::CATE::NONE;
    if (_hasReward) {
        _rewardText->SetText(reward.GetRewardName(true));
        _sendText->SetText(GetText(reward.IsMail ? "TXT_JD__00032" : "TXT_JD__00031"));
        ShowPicture(_rewardIcon, TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3));
    }
    _vanimContent->Reached.Add({this, &RDMatchResultBaseObj::onStage});
    for (auto& hidden : {_animeRoot, _rewardWindow->Owner(), _tapImage, _buttons}) hidden->SetActive(false);
    _ossan->SetAction(OssanAction::None);
    co_return true;
}

Routine RDMatchResultBaseObj::directionProc() {
    // Not const, since it is let go and taken again: the next and replay buttons refuse while it
    // is held.
    auto busy = _busy.Take();
    co_await setsPageProc();
    busy = {};
    _buttons->SetActive(true);
    // OnClickNextButton sets this and does no more; the way on is taken here.
    co_await Until([this] { return _isNext; });
    busy = _busy.Take();
    _buttons->SetActive(false);
    _setsPage->Owner()->SetActive(false);
    // The points are for the end of the set. After an earlier match it goes straight to leaveSet.
    if (playedMatch() == CSDEF::RD::MAX_ORDER_NUM) {
        co_await pointPageProc();
        co_await EventCommon::ShowRewardPopupsProc(reply().TotalPtRewardPopups());
        _tapImage->SetActive(true);
        co_await _touchReceiver->WaitForTap();
    }
    leaveSet();
}

// ---- What he says --------------------------------------------------------------------------------------------------

bool RDMatchResultBaseObj::isHiyoko() const { return isWon(_setsPage->Score().result) && reply().RdSet().EntryLevel() == RDCommon::LEVEL::CHICKEN; }

// isHiyoko adds 1 for a CHICKEN set that is won and 0 otherwise, so an action passed in here needs
// its counterpart right behind it in the enum.
void RDMatchResultBaseObj::comment(OssanAction action) { _ossan->SetAction(OssanAction(int(action) + isHiyoko())); }     // the chicken's follows the usual one

// Called by the page of the set during its Play. The order of the cases counts: a lost match comes
// first, then a set won with the headband, then two wins without a loss. Win, loss, win without
// the headband falls through to the plain win. The streak doesn't go through comment, so it has
// one version for all levels.
void RDMatchResultBaseObj::onLastResult() {
    const auto& score = _setsPage->Score();
    if (_setsPage->LastMatchResult() != CSDEF::MATCH::RESULT::WIN) comment(OssanAction::MatchResultLose);
    else if (reply().IsDeterminationAchieved() && isWon(score.result)) comment(OssanAction::MatchResultGreatWin);
    else if (score.wins == 2 && !score.losses) _ossan->SetAction(OssanAction::MatchResultStreakWin);
    else comment(OssanAction::MatchResultWin);
}

// ---- The set -------------------------------------------------------------------------------------------------------

Routine RDMatchResultBaseObj::setsPageProc() {
    constexpr double PAUSE = 0.5;
    const SETS_RESULT result = _setsPage->Score().result;
    comment(OssanAction::PreMatchResult);
    // From here to the end of the page, IsBusy is false although the lock is held, and Back counts
    // as a tap.
    _touchReceiver->Allow(true);
    co_await _setsPage->Play(_touchReceiver, {this, &RDMatchResultBaseObj::onLastResult});
    _touchReceiver->Allow(false);
    // Only for a headband that has paid off, and not a second time after a replay.
    if (reply().IsDeterminationAchieved() && isWon(result) && !isAfterReplay()) {
        _animeRoot->SetActive(true);
        co_await _vanimContent->Load(RDCommon::BUNDLE_PATH, "Match_ani_renpa_bonus_vanim", "Match_ani_renpa_bonus_info");
        _vanimContent->SetPicture("telop", co_await Assets::Load<Texture>(RDCommon::BUNDLE_SUB_PATH, "RD_img_ani_bonus_win_txt"));
        _vanimContent->PlayFrom("strt_frame");
        co_await _vanimContent->Wait("bonusEnd");
        _animeRoot->SetActive(false);
    }
    co_await Seconds(PAUSE);
    // The set is still open, so there is nothing to say about it yet.
    if (result == SETS_RESULT::NONE) co_return;
    if (!isWon(result)) _setsPage->ShowSetsLost();
    // The level is asked before the score: a perfect CHICKEN set gets SetsResultChicken, not
    // SetsResultPerfect.
    _ossan->SetAction(!isWon(result) ? OssanAction::SetsResultLose : isHiyoko() ? OssanAction::SetsResultChicken
                      : result == SETS_RESULT::PERFECT ? OssanAction::SetsResultPerfect : OssanAction::SetsResultWin);
    if (!isAfterReplay()) co_await setsAnimeProc();
}

// Won or lost, with the number of sets and the box that it has brought.
Routine RDMatchResultBaseObj::setsAnimeProc() {
    constexpr int PLACES = 4;
    const bool hasWon = isWon(_setsPage->Score().result);
    const auto reward = EventCommon::RewardData::Of(reply().SetsReward().Reward());
    _animeRoot->SetActive(true);
    co_await _vanimContent->Load(RDCommon::BUNDLE_PATH, "Match_ani_renpa_rank_vanim", "Match_ani_renpa_rank_info");
    _vanimContent->SetPicture("telop", co_await Assets::Load<Texture>(RDCommon::BUNDLE_SUB_PATH, hasWon ? "RD_img_ani_sets_win_txt" : "RD_img_ani_sets_lose_txt"));
    const auto icon = TextureLoader::IconAgent::Find(reward.Cat1, reward.Cat2, reward.Cat3);
    // Without a reward the picture is left alone, as there is none to load.
    if (_hasReward) _vanimContent->SetPicture("item", co_await TextureLoader::LoadPicture<Texture>(icon));
    _vanimContent->ShowFrame("_root.mc_num", hasWon ? "fr_win" : "fr_lose");
    // Four places, the first going to keta01 and the last to keta04. A 7 selects the frame num7,
    // while a digit below 0 selects plain num. After a lost set each place is given -1, so no
    // number shows.
    const auto digits = Util::DecimalDecompose(reported.after.Mode().Rd().EventUser().Common().Sets(), PLACES, false);
    for (int place = 0; place < PLACES; ++place) {
        const int digit = hasWon ? digits[std::size_t(place)] : -1;
        _vanimContent->ShowFrame(Format("_root.mc_num.num.keta{0:d2}", place + 1), "num" + (digit < 0 ? "" : std::to_string(digit)));
    }
    // A lost set takes fr_item0, whatever the reply says about the reward.
    _vanimContent->ShowFrame("_root.mc_itemget", Format("fr_item{0}", hasWon ? reply().SetsReward().RewardProbCol() : 0));
    _vanimContent->PlayFrom("strt_frame");
    co_await _vanimContent->Wait("gekihaEnd");
    openReward();                                      // also if the film didn't come
    // The tap isn't asked for until the window has finished opening, and further down the root
    // isn't hidden until it has finished closing.
    co_await Until([this] { return !_rewardWindow->IsBusy(); });
    _tapImage->SetActive(true);
    co_await _touchReceiver->WaitForTap();
    _tapImage->SetActive(false);
    _rewardWindow->Close();
    co_await Until([this] { return !_rewardWindow->IsBusy(); });
    _animeRoot->SetActive(false);
}

void RDMatchResultBaseObj::onStage(const std::string& stage) {
    // Opens the window in the middle of the film, at the stage meant for it. setsAnimeProc calls
    // openReward again when the film has ended.
    if (stage == "itemGet") openReward();
}

void RDMatchResultBaseObj::openReward() {
    // The flag is read and cleared in one step, so of the two calls only the first opens the
    // window, and without a reward neither does.
    if (!std::exchange(_hasReward, false)) return;
    Play(SoundManager::SE_WINDOW_OPEN);
    _rewardWindow->Open();
}

// ---- The points ----------------------------------------------------------------------------------------------------

Routine RDMatchResultBaseObj::pointPageProc() {
    comment(OssanAction::PrePointPayment);
    _touchReceiver->Allow(true);
    // The page gets the receiver, so a tap can reach it while it plays, and it calls back when he
    // is to speak about the outcome.
    co_await _pointPage->Play(_touchReceiver, {this, [this] { comment(OssanAction::PointPaymentResult); }});
    _touchReceiver->Allow(false);
}

// ---- On ------------------------------------------------------------------------------------------------------------

void RDMatchResultBaseObj::leaveSet() {
    // A decided set goes on to the experience, an open one back to the screen before the next
    // match.
    if (_setsPage->Score().result != SETS_RESULT::NONE) go(SceneManager::Action::Ahead, SceneNames::kMatchGetExp);
    else go(SceneManager::Action::Follow, SceneNames::kRDMatchBefore);
}

// Lets Back through while a page takes taps. The handlers below ask PlainBody instead, so the lock
// still holds for the next and replay buttons.
bool RDMatchResultBaseObj::IsBusy() const { return PlainBody::IsBusy() && !_touchReceiver->IsAllowed(); }

void RDMatchResultBaseObj::OnClickBackButton() {
    // Has to come before the busy check, which would swallow the tap, since the lock is held while
    // a page plays.
    if (_touchReceiver->IsAllowed()) return _touchReceiver->Tap();
    if (PlainBody::IsBusy()) return;
    Play(SoundManager::SE_OK);
    // Unlike the next button, this leaves at once and passes over the page of points.
    leaveSet();
}

void RDMatchResultBaseObj::OnClickNextButton() {
    if (PlainBody::IsBusy()) return;
    Play(SoundManager::SE_OK);
    _isNext = true;
}

Routine RDMatchResultBaseObj::OnClickReplayButton() {
    constexpr const char* MATCHES[] = {"TXT_RD__00005", "TXT_RD__00006", "TXT_RD__00007"};
    constexpr int OK = 1, HEIGHT = 300;
    if (PlainBody::IsBusy()) co_return;
    const auto busy = _busy.Take();
    const int match = playedMatch();
    Play(SoundManager::SE_OK);
    // The match number picks its text: 2 gives MATCHES[1]. The clamp keeps the index between 0 and
    // 2, even for a count of 0.
    const int answer = co_await DialogManager::Instance()->Ask(
        {.message = Format(GetText("TXT_RD__00072"), GetText(MATCHES[std::clamp(match, 1, 3) - 1])), .templ = DialogManager::TemplateType::CancelOk,
         .title = GetText("TXT_RD__00070"), .height = HEIGHT});
    // Cancelling and a failed request both return here; the lock falls with the routine and the
    // buttons work again.
    if (answer != OK || (co_await Net::Request(Net::Mode::Rd::ReplayMatch{.MatchId = std::uint32_t(match)})).HasError) co_return;
    // Taken while the local lock still holds, so there is no gap in which another button could be
    // pressed.
    _leaving = _busy.Take();
    // The number counts from 1, so it can't be confused with the 0 that isAfterReplay reads as no
    // replay.
    Watching::GoToReplay({.type = CSDEF::MATCH::TYPE::ZIRIZUZ, .replayId = std::uint64_t(match)});
}
