#include "client/modes/tm2/DaysResultBaseObj.h"

#include "client/common/widgets/SimpleAnimation.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/tm2/DialogRankFinalObj.h"
#include "client/modes/tm2/Requests.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;
using Tonvi::AudioManager::Play;

namespace tm2 {

STORED(DaysResultBaseObj, _day, _final, _TxtTitle, _TxtRank, _TxtScoreTotal, _TxtOwnRank, _TxtScores, _rows, _confetti, _champion)

Answer<bool> DaysResultBaseObj::Setup() {
    for (auto later : {_day, _final, _confetti, _champion, _ObjButton}) later->SetActive(false);
    return BaseObj::Setup();
}

// A day counts as seen also when its result hasn't come, or the cup would lead here for ever.
Routine DaysResultBaseObj::play() {
    const auto rewards = DeepCopy(DataManager::GetModeWork().LastDailyResult().Rewards());
    if (const auto day = LocalManager::GetDayDispDayResult()) {
        co_await playDay(day);
        LocalManager::SaveDispDayResult(day, true);
    }
    if (LocalManager::IsNeccessaryDispChamp()) {
        co_await playFinal();
        LocalManager::SaveDispChamp(true);
        co_await AfterMatch::ShowRewards(rewards, true, true);
    }
    RequestScene(SceneManager::Action::Follow, SceneNames::kTM2Top);
}

Routine DaysResultBaseObj::playDay(std::uint32_t day) {
    const auto result = DataManager::GetModeWork().FixedDailyResults()[day];
    if (!result.Exists()) co_return;
    const auto scores = DataManager::GetScores();
    _TxtTitle->SetText(Format(GetText("TXT_TM__DAY_RESULT"), day));
    _TxtRank->SetText(result.Rank() ? std::to_string(result.Rank()) : "---");
    for (std::size_t i = 0; i < _TxtScores.size(); ++i) _TxtScores[i]->SetText(std::to_string(scores[i]));
    _TxtScoreTotal->SetText(std::to_string(DataManager::GetScoreTotal()));
    _day->SetActive(true);
    Play(SoundManager::SE_GAME_CLEAR);
    co_await waitForOk();
    _day->SetActive(false);
}

// From the last place up to the champion.
Routine DaysResultBaseObj::playFinal() {
    constexpr double PAUSE = 0.25, DRUMS = 0.8;
    const auto ranking = co_await ApiManager::GetRanking(1, true);
    std::size_t count = 0;
    for (auto row : _rows) row->Owner()->SetActive(false);
    for (const auto user : ranking.RankingUsers())
        if (count < _rows.size()) _rows[count++]->Init(user, user.User().UserId() == WorkData::Work::User().UserId(), {});
    for (std::size_t i = 0; i < count; ++i) _rows[i]->Owner()->SetActive(false);
    const std::uint32_t rank = DataManager::GetRank();
    _TxtOwnRank->SetText(rank ? std::to_string(rank) : "---");
    _final->SetActive(true);
    while (count) {
        co_await Seconds(count == 1 ? DRUMS : PAUSE);
        _rows[--count]->Owner()->SetActive(true);
        Play(SoundManager::SE_CARD_GET);
    }
    Play(SoundManager::SE_GAME_CLEAR);
    _confetti->SetActive(true);
    _champion->SetActive(rank == 1);
    co_await waitForOk();
}

}    // namespace tm2
