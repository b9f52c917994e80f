// Half time: the score, who has scored and the numbers of both teams so far, and at last how many seconds are left.
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/match/scene/MatchInfoObj.h"
#include "client/match/scene/MatchSceneObj.h"
#include "client/match/scene/MatchSyncManager.h"
#include "client/match/scene/totals/MatchNumbersObj.h"
#include "client/match/setup/ResultInfo.h"
#include "client/sound/Sound.h"
#include "engine/anim/Motion.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace MatchScene {

class MatchSceneHalfObj : public MatchSceneTimedObj {
    COMPONENT(MatchSceneHalfObj, MatchSceneTimedObj)

    Ref<MatchInfoObj> _MatchInfo;
    Ref<MatchNumbersObj> _Numbers;
    Ref<TweenManager> _TweenManager;
    Ref<Object> _ObjFormation;                         // the button that shows who plays where
    Ref<Object> _Points;                               // brings the bar of excitement points here
    Ref<Object> _CountDown;
    Ref<Image> _ImageRest;
    Ref<Text> _TextRest;
    Ref<Text> _TextWaiting;

    Routine PlayScene() override;
    Routine PlayCountDown();
    Routine TellOfWaiting(Running countDown);

public:
    Routine Init(Config config) override;
};

STORED(MatchSceneHalfObj, _MatchInfo, _Numbers, _TweenManager, _ObjFormation, _Points, _CountDown, _ImageRest, _TextRest, _TextWaiting)

Routine MatchSceneHalfObj::Init(Config config) {
    co_await MatchSceneTimedObj::Init(std::move(config));
    _CountDown->SetActive(false);
    _TextWaiting->Owner()->SetActive(false);
    _ObjFormation->SetActive(!MatchDataManager::CurrentMode().isLesson);
    MatchDataManager::resultInfo.SetInfo();
    _MatchInfo->ShowScore(Qm::TextResources::GetText("TXT_NB__00006"));
    _Numbers->SetUp();
}

Routine MatchSceneHalfObj::PlayScene() {
    Start(EndInTime());
    Start(TellOfWaiting(Start(PlayCountDown())));
    _TweenManager->Run(true, true);
    Tonvi::AudioManager::Play("se_sm_stats_01");
    co_await Seconds(0.5);
    _Numbers->PlayScrollAnimation();
    _Points->SetActive(true);
}

// The ring loses its part evenly; each new number pops.
Routine MatchSceneHalfObj::PlayCountDown() {
    constexpr double COUNTED = 5;
    int shown = 0;
    for (double rest = _SceneConfig->TimeDisp; rest > 0; rest -= World::Delta()) {
        if (rest <= COUNTED) {
            _CountDown->SetActive(true);
            _ImageRest->SetFillAmount(float(rest / COUNTED));
            if (const int seconds = int(std::ceil(rest)); std::exchange(shown, seconds) != seconds) {
                _TextRest->SetText(std::to_string(seconds));
                Scale(_TextRest->Owner(), Way::FROM, {.x = 1.3f, .y = 1.3f}, {.seconds = 0.2});
            }
        }
        co_await NextFrame;
    }
}

// Two who watch together begin the second half together: who has skipped the first one sees why nothing happens.
Routine MatchSceneHalfObj::TellOfWaiting(Running countDown) {
    const auto sync = Qm::MatchSyncManager::Instance();
    co_await Until([=] { return sync->IsSync(); });
    countDown.Stop();
    _CountDown->SetActive(false);
    _TextWaiting->SetText(Format(Qm::TextResources::GetText("TXT_NB__00087"), int(sync->GetTimeLimit())));
    _TextWaiting->Owner()->SetActive(true);
    const auto room = Qm::SpinnerManager::MakeRoom();      // it would lie over the numbers, and the words say enough
    co_await Until([=] { return !sync->IsSync(); });
}

}    // namespace MatchScene
