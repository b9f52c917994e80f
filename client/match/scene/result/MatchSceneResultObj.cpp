// The final whistle has gone: the score, and whether the player has won.
#include "client/assets/Assets.h"
#include "client/assets/VanimLoader.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/text/TextResources.h"
#include "client/match/scene/MatchInfoObj.h"
#include "client/match/scene/MatchSceneObj.h"
#include "client/match/setup/ResultInfo.h"
#include "client/sound/Sound.h"
#include "engine/ui/Image.h"

namespace MatchScene {

using CSDEF::MATCH::RESULT;
using namespace MatchDataManager;

// Init works out the result and prepares the picture for it, and PlayScene shows it with the
// matching sound. _Result links the two, so Init has to come first.
class MatchSceneResultObj : public MatchSceneTimedObj {
    COMPONENT(MatchSceneResultObj, MatchSceneTimedObj)

    Ref<MatchInfoObj> _MatchInfo;
    Ref<Object> _ObjWin;                               // for its animation
    Ref<Image> _ImageWord;                             // in place of that, if the match isn't won
    Ref<TweenManager> _TweenManager;
    // Not in the STORED list: Init creates it, and just for a win.
    Ref<Vanim> _Vanim;
    RESULT _Result{};

    Routine PlayScene() override;

public:
    Routine Init(Config config) override;
};

STORED(MatchSceneResultObj, _MatchInfo, _ObjWin, _ImageWord, _TweenManager)

namespace {

// Compares left with right, so WIN means that the left team has won. The penalty shoot-out's goals
// go in beside the ordinary ones, for matches that were decided there.
RESULT resultOf() {
    const auto score = [](SIDE side) {
        const auto& stats = resultInfo.Team(side).teamStats;
        return Score{stats.uScore, stats.uPKMatchScore};
    };
    return CompareScores(score(startInfo.Left()), score(startInfo.Right()));
}

}    // namespace

Routine MatchSceneResultObj::Init(Config config) {
    co_await MatchSceneTimedObj::Init(std::move(config));
    // Comes before the score is shown and before resultOf, which reads resultInfo.
    resultInfo.SetInfo();
    _MatchInfo->ShowScore(Qm::TextResources::GetText("TXT_NB__00018"));
    _Result = resultOf();
    // Either the animation's object or the word is active, never both.
    _ObjWin->SetActive(_Result == RESULT::WIN);
    _ImageWord->Owner()->SetActive(_Result != RESULT::WIN);
    if (_Result == RESULT::WIN) {
        _Vanim = co_await VanimLoader::Create(_ObjWin, BUNDLE_COMMON_SUB, "Match_ani_nrml_win_vanim", "Match_ani_nrml_win_info");
        _ObjWin->SetActive(false);                     // it begins when it's seen
    } else {
        // Awaited here, so that the sprite is in place before Init ends. A result that is neither
        // a win nor a draw gets the losing word.
        _ImageWord->SetSprite(co_await Qm::Assets::Load<Sprite>(BUNDLE_COMMON_SUB, _Result == RESULT::DRAW ? "Match_ani_nrml_win_text03_draw" : "Match_ani_nrml_win_text04_lose"));
    }
}

Routine MatchSceneResultObj::PlayScene() {
    // Started and not awaited: the scene's time runs while the tweens and the sound play.
    Start(EndInTime());
    // Init has hidden the object again after loading, so a win has to switch it on here.
    _ObjWin->SetActive(_Result == RESULT::WIN);
    _TweenManager->Run(true, true);
    Tonvi::AudioManager::Play(_Result == RESULT::WIN ? "se_sm_gameset_win_01" : _Result == RESULT::DRAW ? "se_sm_gameset_draw_01" : "se_sm_gameset_lose_01");
    // Nothing is awaited here, but a function without any co_ keyword wouldn't be a coroutine.
    co_return;
}

}    // namespace MatchScene
