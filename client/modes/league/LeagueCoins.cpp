/*
 * Adds up the league coins in the reward popups, counts them on screen if there are enough, and
 * then tells the popups one by one in dialogs. Show runs the whole course and switches its own
 * object on and off around it. While count runs, the click handlers and the back key steer it: a
 * skip ends the moving number, and an OK sets _isOk, for which count waits.
 */
#include "client/modes/league/LeagueCoins.h"

#include "client/common/events/RewardData.h"
#include "client/common/widgets/NumberPlate.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/enums/CoinStore.h"
#include "client/workdata/nodes/Common.h"

STORED(LeagueCoins, _vanimCoinAnime, _objCoinBg, _objGetCoinOk, _objGetCoinSkip, _txtGetCoinNum)
HANDLERS(LeagueCoins, OnClickSkipCoin, OnClickCoinOk)

using namespace Qm;
namespace Sound = Tonvi::AudioManager;

namespace {

// The bound itself belongs to the film: 99 coins go straight to the dialogs, 100 are counted.
constexpr std::uint32_t LEAGUE_GET_COIN_ANIME_SHOW_BASE = 100;         // from so many on there is a film
constexpr char LEAGUE_MATCH_ANI_LEAGUE_COIN_VANIM[] = "qm/menu/league/match_ani/match_ani_league_coin_vanim";

// Both categories must match, so coins of other stores don't count. The sum runs over all popups:
// 60 in one and 50 in another make 110 and bring the film.
std::uint32_t coinsIn(const LeagueCoins::Popups& popups) {
    std::uint32_t coins = 0;
    for (const auto& popup : popups)
        for (const auto reward : popup.Rewards())
            if (reward.RewardCat1() == CSDEF::REWARD::CATE::STORE_COIN && reward.RewardCat2() == std::uint32_t(CSDEF::COIN_STORE::STORE_ID::LEAGUE)) coins += reward.RewardValue();
    return coins;
}

// With the names of all that it holds.
Routine tell(LeagueCoins::Popups::value_type popup) {
    const auto rewards = EventCommon::RewardData::AllOf(popup.Rewards());
    std::string message = WorkData::WorkUtil::GetDispStr(popup.Message());
    // Rewards with a number of 0 get no line in the message, though they stay in the list given to
    // the dialog.
    for (auto& reward : rewards) if (reward.Num) message += "\n" + reward.GetRewardName(true);
    // A popup without rewards opens no dialog, even if it has a message.
    if (!rewards.empty()) co_await DialogManager::Instance()->ShowItemGet(rewards, message, WorkData::WorkUtil::GetDispStr(popup.Title()));
}

}    // namespace

Routine LeagueCoins::Show(Popups popups) {
    const std::uint32_t coins = coinsIn(popups);
    if (!coins) co_return;
    const bool isMany = coins >= LEAGUE_GET_COIN_ANIME_SHOW_BASE;
    // The still background stands in only where the counting film is left out.
    _objCoinBg->SetActive(!isMany);
    Owner()->SetActive(true);
    if (isMany) co_await count(coins);
    for (const auto& popup : popups) co_await tell(popup);
    Owner()->SetActive(false);
}

Routine LeagueCoins::count(std::uint32_t coins) {
    constexpr float SECONDS = 4;
    constexpr double UNTIL_SKIP = 1.5;
    // The component can be shown again, and a true left from the last time would end the wait for
    // OK at once.
    _isOk = false;
    for (auto later : {_objGetCoinOk, _objGetCoinSkip}) later->SetActive(false);
    _txtGetCoinNum->SetDispNum(0);
    // If the animation can't be loaded, the number still counts up and the buttons still work.
    if (co_await _vanimCoinAnime->Load(LEAGUE_MATCH_ANI_LEAGUE_COIN_VANIM, "Match_ani_league_coin_vanim", "Match_ani_league_coin_info")) _vanimCoinAnime->PlayFrom("start");
    Sound::Play(SoundManager::SE_LEAGUE_COIN01);
    Sound::Play(SoundManager::SE_LEVEL_GUAGE_LOOP);
    _txtGetCoinNum->SetGoalNum(coins, SECONDS);
    // The count takes up to 4 seconds, and the skip button appears after 1.5 of them.
    const double skippable = World::Time() + UNTIL_SKIP;
    while (_txtGetCoinNum->IsBusy()) {
        _objGetCoinSkip->SetActive(World::Time() >= skippable);
        co_await NextFrame;
    }
    // This sound loops, so it has to be stopped once the number stands still, whether it ran out
    // or was skipped.
    Sound::StopLabel(SoundManager::SE_LEVEL_GUAGE_LOOP);
    _objGetCoinSkip->SetActive(false);
    _objGetCoinOk->SetActive(true);
    // OnClickCoinOk ends this wait, by the button or by the back key.
    co_await Until([this] { return _isOk; });
    Sound::StopLabel(SoundManager::SE_LEAGUE_COIN01);
    _vanimCoinAnime->Clear();
}

void LeagueCoins::OnClickSkipCoin() { _txtGetCoinNum->Skip(); }

void LeagueCoins::OnClickCoinOk() {
    // The exchange lets only the first press make a sound, as further ones find the flag set.
    if (!std::exchange(_isOk, true)) Sound::Play(SoundManager::SE_OK);
}

void LeagueCoins::OnBackKeyRecieved() {
    // The back key does what the moment offers: it skips a running count, confirms a finished one,
    // and otherwise does nothing.
    if (_txtGetCoinNum->IsBusy()) OnClickSkipCoin();
    else if (_objGetCoinOk->IsOn()) OnClickCoinOk();
}
