// Skills and senses: after a few ordinary skills it says what they are, and once more when one is shown large. Then the player may
// end the tutorial's match.
#include "client/master/MasterData.h"
#include "client/master/tables/CardSkill.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/scene/tutorial/TutorialStep.h"
#include "client/sound/Sound.h"

namespace MatchScene {

using match::PlayerID, match::SenseID, match::SkillID;
using Qm::MasterData;

// OnSkillInvoked notes what has happened, and PlayTutorial waits for those notes. It holds the
// match three times: after _DispSkillCount ordinary skills, after one that is shown large, and
// once more _WaitTimeEnd seconds later, when the button appears.
class MatchSceneTutorialSkillObj : public TutorialStepObj {
    COMPONENT(MatchSceneTutorialSkillObj, TutorialStepObj)

    int _DispSkillCount = 3;                           // so many skills are seen before they are explained
    float _WaitTimeWithoutSense = 0.5f, _WaitTimeWithSense = 1, _WaitTimeEnd = 5;      // seconds
    Ref<TutorialWindow> _WindowSkill, _WindowEnd;
    Ref<Object> _ObjButton, _ObjButtonTotal;           // ends the match: over play, and below its totals

    int _SkillCnt = 0;
    PlayerID _PlayerId;                                // who used the last one of them
    // Nothing sets _mayEnd back to false: once given, the leave to end the match stays.
    bool _IsDisplayWithSense = false, _IsSceneChanging = false, _mayEnd = false;

    void OnSkillInvoked(PlayerID player, SkillID skill, const std::vector<SenseID>& senses);
    void OnClickButton();

public:
    void SetUp() override;
    Routine PlayTutorial() override;
};

STORED(MatchSceneTutorialSkillObj, _DispSkillCount, _WaitTimeWithoutSense, _WaitTimeWithSense, _WaitTimeEnd, _WindowSkill, _WindowEnd, _ObjButton, _ObjButtonTotal)
HANDLERS(MatchSceneTutorialSkillObj, OnClickButton)

void MatchSceneTutorialSkillObj::SetUp() {
    // Comes first because its OnScenePlayed handler sets what IsPlaying returns, and the handler
    // added below reads that on the same event.
    TutorialStepObj::SetUp();
    for (const auto hidden : {_WindowSkill->Owner(), _WindowEnd->Owner(), _ObjButton, _ObjButtonTotal}) hidden->SetActive(false);
    const auto hub = EventManager::GetInstance();
    hub->OnSceneChanging.Add({this, [this](bool isChange) { _IsSceneChanging = isChange; }});
    match::MatchEventMan::GetInstance()->OnHUDVisibleChanged.Add({this, [this](bool visible) { _ObjButton->SetActive(_mayEnd && IsPlaying() && visible); }});
    hub->OnScenePlayed.Add({this, [this](SCENE scene) {
        _ObjButton->SetActive(_mayEnd && IsPlaying());
        // Doesn't ask for _mayEnd: a match that has reached its totals can be left even if the
        // lessons weren't all shown.
        if (scene == SCENE::TOTAL) _ObjButtonTotal->SetActive(true);
    }});
}

// Those of the highest rank are shown large, together with a sense of that rank.
void MatchSceneTutorialSkillObj::OnSkillInvoked(PlayerID player, SkillID skill, const std::vector<SenseID>& senses) {
    constexpr std::uint32_t BEST_SENSE = 4;
    const bool isBest = MasterData::CardSpSkill[std::uint32_t(skill.ID)].SpSkillRank() == CSDEF::SPSKILL::RANK::A;
    // Without any senses this is false, whatever the skill's rank.
    const bool isCutIn = isBest && std::ranges::any_of(senses, [](SenseID sense) { return MasterData::CardKnack[std::uint32_t(sense.ID)].CardKnackRank() == BEST_SENSE; });
    // Until the count is full, a large one is neither counted nor remembered: with a count of 3,
    // ordinary, large, ordinary, ordinary is full at the fourth. The skill that fills it is also
    // the last to set _PlayerId, so LookAt gets its player.
    if (_SkillCnt < _DispSkillCount) _SkillCnt += !isCutIn, _PlayerId = player;
    else _IsDisplayWithSense = _IsDisplayWithSense || isCutIn;
}

Routine MatchSceneTutorialSkillObj::PlayTutorial() {
    co_await WaitForStep(STEP_TUTORIAL::SKILL);
    // Kept for the whole routine, since both waits below depend on it. Skills used before this
    // step don't count.
    const auto heard = match::MatchEventMan::GetInstance()->OnSkillInvoked.Listen([this](PlayerID player, SkillID skill, const std::vector<SenseID>& senses) { OnSkillInvoked(player, skill, senses); });
    co_await Until([this] { return _SkillCnt >= _DispSkillCount; });
    co_await Seconds(_WaitTimeWithoutSense);
    {
        // The block ends the hold. Without it the match would stand still while the next wait
        // needs another skill to be used, and the lesson would never go on.
        const auto held = co_await HoldMatch(), seen = LookAt(_PlayerId);
        for (const char* text : {"TXT_TU__00007", "TXT_TU__00008", "TXT_TU__00056"}) co_await _WindowSkill->Show(text);
    }
    // May be true already, if a large one came during the seconds before the first window.
    co_await Until([this] { return _IsDisplayWithSense; });
    co_await Seconds(_WaitTimeWithSense);
    {
        const auto held = co_await HoldMatch();
        co_await _WindowSkill->Show("TXT_TU__00048");
    }
    co_await Seconds(_WaitTimeEnd);
    // Without a block of its own: the match stays held until the last window is closed.
    const auto held = co_await HoldMatch();
    co_await _WindowEnd->Show("TXT_TU__00009");
    _mayEnd = true;
    // The handlers in SetUp act only on events, so the button is switched on directly, while the
    // last window is still to come.
    _ObjButton->SetActive(true);
    co_await _WindowEnd->Show("TXT_TU__00010");
}

void MatchSceneTutorialSkillObj::OnClickButton() {
    // A tap during a scene change is dropped, without a sound.
    if (_IsSceneChanging) return;
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_OK);
    EventManager::GetInstance()->InvokeGivenUp();
    // With no stage manager there is nothing to retire, and only the event goes out.
    if (const auto stages = match::stage::MatchStageMan::Instance()) stages->Retire();
}

}    // namespace MatchScene
