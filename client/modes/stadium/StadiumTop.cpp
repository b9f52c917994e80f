/*
 * Fills the start screen of a stadium event and leads from it to bosses, matches and pop-ups.
 * Setup awaits load, which requests the event's data and lets show redraw the screen from
 * Stadium::Now(); once the screen has appeared, greet tells the news of that reply, with _isNews
 * as the link between the two. The click handlers turn down a click while IsBusy is true, and
 * those that send a request or show a pop-up hold _busy until it is done. When a boss's time or
 * the event's state has changed meanwhile, reload goes through load and greet again.
 */
#include "client/modes/stadium/StadiumTop.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/events/EventRanking.h"
#include "client/common/events/EventResult.h"
#include "client/common/events/EventRewards.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/match/MatchDataManager.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/stadium/StadiumBossInfo.h"
#include "client/modes/stadium/StadiumCards.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/LoopSound.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Rs2.h"
#include "engine/data/Random.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

STORED(RisingStadium2MatchInfo, _txtGp, _txtRate)
STORED(RisingStadium2TopBaseObj, _objEvent, _objEndEventMessage, _objLimitTime, _objGachaButton, _txtLimitTime, _txtRank, _txtPoint, _txtNextPoint, _txtPower,
       _txtItemNum, _txtInviteTicketNum, _imgNextItem, _objInvitations, _objBossInviteButtonAttention, _nextBoss, _objNextBoss, _txtBossGauge, _txtBossGaugeMax,
       _objBossGaugeCounts, _objBossGaugeItem, _slots, _objBossIconItem, _objNoBoss, _objBossSearchWarning, _objBossLimitMaxWarning, _objBossDescription, _matches,
       _lastResultPopup, _rankingPopup, _rewardPopup, _eventCardPopup)
HANDLERS(RisingStadium2TopBaseObj, OnClickBackButton, OnClickMatch, OnClickGacha, OnClickInviteMenu, OnClickHelp, OnClickBossDescription, OnClickRanking, OnClickReward,
         OnClickSpecialCard)

using namespace Qm;
using EventCommon::State;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using Action = SceneManager::Action;
using Cat = CSDEF::RS2::BATTLE_CAT;

namespace {

// Counted from 0 in the list that setupRewards hands over: points, ranks, boxes. It has to move
// along if the tabs change places, or OnClickReward marks the rank on the wrong one.
constexpr std::size_t RANKING_PAGE = 1;

std::string rankText(std::uint32_t rank, State state) { return !rank ? "-" : state == State::Aggregate ? "???" : std::to_string(rank); }

}    // namespace

void RisingStadium2MatchInfo::setInfo(std::uint32_t gp, std::uint32_t rate) {
    _txtGp->SetText(std::to_string(gp));
    _txtRate->SetText(Format("{0}%", rate));
}

// ---- What it shows -------------------------------------------------------------------------------------------------

Answer<bool> RisingStadium2TopBaseObj::Setup() { return load(); }

// On an error nothing on the screen has been touched yet. The caller decides what false means:
// Setup passes it on, reload leaves for the match menu.
Answer<bool> RisingStadium2TopBaseObj::load() {
    const Net::CommandResult reply = co_await Stadium::Now().GetEventData();
    if (reply.HasError) co_return false;
    _isNews = bool(reply.Work());                      // else the results are those of another command
    show();
    co_return true;
}

void RisingStadium2TopBaseObj::show() {
    const Stadium& event = Stadium::Now();
    const auto mode = event.Mode();
    const auto user = mode.User();
    // Has to come before showGauge and showBosses, which put new objects into _made. Without it a
    // reload would add a second set of icons and cells to the first.
    for (auto& object : std::exchange(_made, {})) Destroy(object);
    for (auto& object : _objInvitations) object->SetActive(event.HasInvitations && event.GetEventState() == State::Event);

    showPhase();
    showRank();
    _txtPoint->SetText(std::to_string(user.Pt()));
    // A restPoint of 0 means that no reward is left to reach. The text is then "-", and
    // next.reward isn't read at all.
    const auto next = EventCommon::GetNextPointRewardData(mode.TotalPtRewardGroupId(), user.Pt());
    _txtNextPoint->SetText(next.restPoint ? Format(GetText("TXT_RS__00004"), next.restPoint) : "-");
    ShowPicture(_imgNextItem, next.restPoint ? TextureLoader::IconAgent::Load(next.reward->Cat1, next.reward->Cat2, next.reward->Cat3)
                                             : TextureLoader::IconAgent::Load({}, 0, 0));
    _txtPower->SetText(std::to_string(event.getTotalEventPower()));
    _txtItemNum->SetText(Format("x{0}", user.ItemNum()));
    _txtInviteTicketNum->SetText(Format("x{0}", user.EventTicketCnt()));

    // Categories count from 1, the list from 0. Category 1 fills _matches[0]; category 0 wraps
    // round to a huge index and is dropped by the same comparison that drops one too high.
    for (const auto match : mode.Matches())
        if (const auto i = std::size_t(match.Cat()) - 1; i < _matches.size()) _matches[i]->setInfo(match.ConsumeGp(), match.BattleEncountProb());
    showGauge();
    showBosses();
    setupRewards();
    _eventCardPopup->Setup();
}

// The countdown has two goals: the end of the matches during State::Event, and the end of the
// whole event during State::Aggregate. In other states it is hidden and none is started.
void RisingStadium2TopBaseObj::showPhase() {
    const State state = Stadium::Now().GetEventState();
    const auto mode = Stadium::Now().Mode();
    const bool isOn = state == State::Event;
    _objEvent->SetActive(isOn);
    _objGachaButton->SetActive(isOn);
    _objEndEventMessage->SetActive(!isOn);
    _objLimitTime->SetActive(isOn || state == State::Aggregate);
    // The countdown of an earlier call has to end first, or two routines would write to
    // _txtLimitTime in turn.
    _limit.Stop();
    if (_objLimitTime->IsOn())
        _limit = Start(DrxCommon().showLimitTime(_txtLimitTime, isOn ? mode.EventMatchEndDt() : mode.EventEndDt(), GetText(isOn ? "TXT_RS__00002" : "TXT_RS__00003")));
}

void RisingStadium2TopBaseObj::showRank() { _txtRank->SetText(rankText(Stadium::Now().Mode().User().Rank(), Stadium::Now().GetEventState())); }

void RisingStadium2TopBaseObj::showGauge() {
    const auto mode = Stadium::Now().Mode();
    const auto user = mode.User();
    constexpr float RISE = 60, AS_DRAWN = 0.9f;
    // A maximum of 0 counts as an empty gauge instead of dividing by zero.
    const float filled = user.GaugeMax() ? float(user.GaugeNow()) / float(user.GaugeMax()) : 0;
    // The picture's height is 0 when the gauge is nine tenths full. An empty gauge puts it at 60 *
    // (0 - 0.9) = -54, half a gauge at -24 and a full one at 6.
    _objNextBoss->Place().SetAnchoredPosition({0, RISE * (filled - AS_DRAWN)});
    for (auto& picture : _nextBoss) picture->SetValue(mode.IsNextBigger());
    _txtBossGauge->SetText(std::to_string(user.GaugeNow()));
    _txtBossGaugeMax->SetText(Format("/{0}", user.GaugeMax()));
    for (std::size_t i = 0; i < _objBossGaugeCounts.size(); ++i) _objBossGaugeCounts[i]->SetActive(i < mode.GetFullGaugesSinceBigger());
    // There is one cell for each step up to the maximum, next to the template it is copied from.
    // With 3 of 10, cells 0 to 2 are on and the other seven are off.
    for (std::uint32_t i = 0; i < user.GaugeMax(); ++i) {
        const auto cell = _made.emplace_back(Spawn(*_objBossGaugeItem, _objBossGaugeItem->Parent()));
        cell->SetActive(true);
        cell->Get<Toggle>()->SetOn(i < user.GaugeNow());
    }
}

// Who is beaten waits for the player, also when his time is over; only the first event lets him go. What has no slot is left out.
void RisingStadium2TopBaseObj::showBosses() {
    const Stadium& event = Stadium::Now();
    const auto now = HxTime::GetNowJST();
    // HasInvitations counts as 1 here, so four slots give three for the player's own bosses and
    // the last for a friend's. Such an event needs at least one slot.
    const std::size_t own = _slots.size() - event.HasInvitations;
    Ref<Object> ofFriend = event.HasInvitations ? _slots.back() : nullptr;
    std::size_t shown = 0;
    for (const auto boss : event.Mode().Battles()) {
        // A boss whose end is exactly now is over already; onClickBoss draws the line at the same
        // moment.
        if (boss.EndDt() <= now && !(event.HasInvitations && Stadium::IsBeaten(boss))) continue;
        // The first friend's boss takes the slot and leaves null behind, so that addBoss drops a
        // second one. Without invitations a boss of this category goes to the ordinary slots like
        // the others.
        if (event.HasInvitations && boss.Cat() == Cat::FRIEND) addBoss(std::exchange(ofFriend, nullptr), boss);
        else if (shown < own) addBoss(_slots[shown++], boss);
    }
    // In the event with invitations a friend's boss isn't in shown, so it doesn't use up the
    // limit. With no boss shown the limit can't be reached, even if it is 0.
    const bool isFull = shown && shown >= event.Mode().EnableBattleNumMax();
    _objNoBoss->SetActive(!shown);
    _objBossLimitMaxWarning->SetActive(isFull);
    _objBossSearchWarning->SetActive(!isFull);

    bool isWaiting = false;                            // a boss to which the player was invited is beaten
    // One finished battle is enough, whatever comes after it. With no battles in the list the mark
    // goes off.
    for (const auto joined : event.LastResult().GetInviteBattle().EntryInviteBattles())
        isWaiting |= joined.EntryInviteBattle().Status() == CSDEF::RS2::BATTLE_STATUS::FINISHED;
    _objBossInviteButtonAttention->SetActive(isWaiting);
}

// An empty slot is allowed: showBosses passes one for a friend's boss that finds no room.
void RisingStadium2TopBaseObj::addBoss(Ref<Object> slot, const Stadium::Boss& boss) {
    if (!slot) return;
    const auto icon = _made.emplace_back(Spawn(*_objBossIconItem->Owner(), slot));
    icon->SetSiblingIndex(0);                          // below the slot's own mark
    icon->SetActive(true);
    icon->Get<RisingStadium2BossInfo>()->setBossData(boss);
    // The click keeps the id and not the boss, because the event's data can be replaced while the
    // icon is on the screen. onClickBoss looks the boss up again.
    icon->Get<Button>()->Clicked.Add({this, [this, id = boss.BattleId()] { Start(onClickBoss(id)); }});
}

void RisingStadium2TopBaseObj::setupRewards() {
    using namespace EventCommon;
    constexpr const char* BOXES[] = {"TXT_RS__00027", "TXT_RS__00028", "TXT_RS__00029", "TXT_RS__00108"};
    const auto mode = Stadium::Now().Mode();
    std::vector<BoxRewards> boxes;
    for (const auto box : mode.DefeatRewards()) {
        // Index 1 to 4 picks the name at 0 to 3, and kind + 1 turns it back into the box. Index 0
        // wraps round and fails the comparison; a box without a reward group is left out too.
        if (const auto kind = std::size_t(box.Index()) - 1; box.RewardProbGroupId() && kind < std::size(BOXES))
            boxes.push_back({Format(GetText("TXT_RS__00026"), GetText(BOXES[kind])), CSDEF::REWARD::BOX(kind + 1), box.RewardProbGroupId(), int(box.RewardProbCol())});
    }
    std::ranges::reverse(boxes);                       // the best one first
    _rewardPopup->Setup({{GetText("TXT_RS__TAB_POINTS"), RowsFor(PointRewards{.group = mode.TotalPtRewardGroupId(), .point = mode.User().Pt(), .repeatText = "TXT_RS__00019"})},
                         {GetText("TXT_RS__TAB_RANKS"), RowsFor(RankRewards{.group = mode.RankingRewardGroupId(), .isSummed = true, .singleText = "TXT_RS__00021", .rangeText = "TXT_RS__00022",
                                                                            .lastText = "TXT_RS__00023"})},
                         {GetText("TXT_RS__TAB_BOXES"), RowsFor(boxes)}});
}

// ---- What the server has to tell -----------------------------------------------------------------------------------

// The day's reward, then how the event works for who comes for the first time, and how it has ended.
Routine RisingStadium2TopBaseObj::greet() {
    const Stadium& event = Stadium::Now();
    // Both OnAppearSceneEnd and reload start this routine, so the mark is cleared before the first
    // wait. A reply that brought no event data leaves nothing to tell.
    if (!std::exchange(_isNews, false)) co_return;     // it's told once
    bool isFirst = false;
    {
        // Both holds last to the end of the block, across the pop-ups and the help page.
        const auto busy = _busy.Take(), untilSeen = MenuManager::TakeNonInteractable();
        // Copied before the first wait, since LastResult belongs to the latest command and another
        // one may replace it while the player reads. isFirst is settled early for the same reason.
        const auto news = DeepCopy(event.LastResult().GetEventData());
        isFirst = event.GetEventState() == State::Event && !event.Mode().User().Entered();
        if (event.Mode().User().DoDailyAccess()) co_await AfterMatch::ShowRewards(news.EntryRewardPopup());
        if (isFirst) {
            WebViewManager::OpenWebViewSite(Stadium::HELP_URL);
            // The last result waits until the help page is closed, or its pop-up would come up
            // behind it.
            co_await Until([] { return !WebViewManager::IsWebViewOpen(); });
        }
        co_await showLastResult(news.Rank(), EventCommon::RewardData::Summed(EventCommon::RewardData::AllOf(news.Rewards()), true));
    }
    // Stands outside the block because OnClickSpecialCard asks IsBusy first and would return at
    // once while the hold above still lasts.
    if (isFirst) co_await OnClickSpecialCard();
}

// The rank rolls until the pop-up tells it.
Routine RisingStadium2TopBaseObj::showLastResult(std::uint32_t lastRank, std::vector<EventCommon::RewardData> rewards) {
    constexpr int HIGHEST = 999999;
    constexpr double BEFORE_POPUP = 1;
    // Entries without a category are no rewards. If nothing else is left, there is neither a roll
    // nor a pop-up, and the rank stays as showRank wrote it.
    std::erase_if(rewards, [](auto& reward) { return reward.Cat1 == EventCommon::CATE::NONE; });
    if (rewards.empty()) co_return;
    {
        // The sound lasts as long as this object, so the block ends it before the pop-up opens.
        const LoopSound rolling(SoundManager::SE_LEVEL_GUAGE_LOOP);
        // Writes a new random number in each frame for one second of World::Time().
        for (const double end = World::Time() + BEFORE_POPUP; World::Time() < end; co_await NextFrame)
            _txtRank->SetText(std::to_string(Random::Shared().Next(1, HIGHEST)));
    }
    _txtRank->SetText(std::to_string(lastRank));
    co_await _lastResultPopup->Show(lastRank, std::move(rewards), "TXT_RS__00061", "TXT_RS__00062");
}

// ---- Where it leads ------------------------------------------------------------------------------------------------

bool RisingStadium2TopBaseObj::IsBusy() const { return PlainBody::IsBusy() || WebViewManager::IsWebViewOpen(); }

void RisingStadium2TopBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    Play(SoundManager::SE_CANCEL);
    go(Action::Follow, SceneNames::kMatchMenu);
}

// A click has three outcomes: the result of a beaten boss, the fight with one that still has time,
// or a message and a reload that takes the outdated icon away.
Routine RisingStadium2TopBaseObj::onClickBoss(std::uint64_t bossId) {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    Stadium& event = Stadium::Now();
    const auto boss = event.Mode().Battles()[bossId];
    // Asked before the time, because showBosses keeps a beaten boss on the screen after its end.
    if (event.HasInvitations && Stadium::IsBeaten(boss)) {
        Play(SoundManager::SE_OK);
        event.Select(bossId);
        const Net::CommandResult reply = co_await Net::Request(Net::Mode::Rs2::ClearInviteBattle{.InviteId = boss.InviteId(), .InviteBattleId = boss.InviteId()});
        // After an error the player stays here, and the boss keeps its icon for another try.
        if (!reply.HasError) go(Action::Ahead, event.Scene("BossResult"));
    } else if (boss.EndDt() > HxTime::GetNowJST()) {
        Play(SoundManager::SE_OK);
        event.Select(bossId);
        go(Action::Ahead, event.Scene("BossTop"));
    } else {
        co_await Stadium::showBossEndErrorDialog();
        co_await reload();
    }
}

Routine RisingStadium2TopBaseObj::reload() {
    // greet is started and not awaited, so that the caller can give back its hold on _busy. Were
    // it awaited, that hold would still be there when greet comes to OnClickSpecialCard.
    if (co_await load()) Start(greet());
    else go(Action::Follow, SceneNames::kMatchMenu);
}

void RisingStadium2TopBaseObj::OnClickMatch(int matchCat) {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    // The button's category goes on as matchId, along with the match type of the current event. It
    // is set before the change of scene is asked for.
    MatchDataManager::SetMatchType({.type = Stadium::Now().Match, .matchId = std::uint32_t(matchCat)});
    go(Action::Ahead, SceneNames::kMatchBefore);
}

void RisingStadium2TopBaseObj::OnClickGacha() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    go(Action::Ahead, SceneNames::kGachaMenu);
}

void RisingStadium2TopBaseObj::OnClickInviteMenu() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    go(Action::Ahead, SceneNames::kRisingStadium2InviteMenu);
}

void RisingStadium2TopBaseObj::OnClickHelp() {
    if (!IsBusy()) WebViewManager::OpenWebViewSite(Stadium::HELP_URL);
}

// Doesn't take _busy, so other buttons still work during the two seconds. A second click is
// stopped by IsOn; otherwise two timers would run and the first would close the text early.
Routine RisingStadium2TopBaseObj::OnClickBossDescription() {
    if (IsBusy() || _objBossDescription->IsOn()) co_return;
    Play(SoundManager::SE_WINDOW_OPEN);
    _objBossDescription->SetActive(true);
    co_await Seconds(2);
    Play(SoundManager::SE_WINDOW_CLOSE);
    _objBossDescription->SetActive(false);
}

Routine RisingStadium2TopBaseObj::OnClickRanking() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    const Stadium& event = Stadium::Now();
    // Kept to be compared at the end, since the event can pass into its next phase while the
    // request or the pop-up lasts.
    const State before = event.GetEventState();
    if (before == State::Aggregate) co_return co_await DialogManager::Instance()->Tell("TXT_RS__00073", "TXT_RS__00074");
    const Net::CommandResult reply = co_await event.GetRanking();
    if (reply.HasError) co_return;
    // The request may have brought a newer rank, so the screen is brought into line with what the
    // pop-up is about to show.
    showRank();
    const auto own = event.Mode().User();
    co_await _rankingPopup->Show(EventCommon::Ranking::Of(own.Rank(), own.Pt(), event.LastResult().GetRanking()));
    if (event.GetEventState() != before) co_await reload();
}

Routine RisingStadium2TopBaseObj::OnClickReward() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    const Stadium& event = Stadium::Now();
    // The rows were built in setupRewards, but the rank may have changed since through
    // OnClickRanking, so the mark is set at each opening. While ranks are counted it gets 0, just
    // as the screen hides the number.
    _rewardPopup->MarkRank(RANKING_PAGE, event.GetEventState() == State::Aggregate ? 0 : event.Mode().User().Rank());
    co_await _rewardPopup->Show();
}

Routine RisingStadium2TopBaseObj::OnClickSpecialCard() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    co_await _eventCardPopup->Show();
}
