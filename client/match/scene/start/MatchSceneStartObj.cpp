// The opening: which match it is, who plays, and what both teams are asked for.
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/text/TextResources.h"
#include "client/match/scene/EventManager.h"
#include "client/match/scene/MatchInfoObj.h"
#include "client/match/scene/MatchSceneObj.h"
#include "client/match/scene/start/VanimMatchScreen.h"
#include "client/match/setup/EpReward.h"
#include "client/match/setup/MatchQueries.h"
#include "client/sound/Sound.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

namespace MatchScene {

using namespace MatchDataManager;

// Init fills the texts and loads the animations that fit the match, and PlayScene starts those
// whose objects setUpScreen has left active. Init therefore has to be finished before the scene
// plays.
class MatchSceneStartObj : public MatchSceneTimedObj {
    COMPONENT(MatchSceneStartObj, MatchSceneTimedObj)

    Ref<MatchInfoObj> _MatchInfo;
    Ref<Text> _TextBottomUser, _TextBottomRival;       // a line below each team
    Ref<TweenManager> _TweenManagerMatchScreen;
    Ref<VanimMatchScreen> _VanimMatchScreen;
    Ref<VanimMatchScreenVsChallenge> _VanimMatchScreenVsChallenge;
    // May be absent from the layout; setUpScreen and PlayScene test for it.
    Ref<VanimMatchScreenTmGap> _VanimMatchScreenTmGap;

    Routine setUpScreen();
    Routine PlayScene() override;

public:
    Routine Init(Config config) override;
    Routine Finish() override;
};

STORED(MatchSceneStartObj, _MatchInfo, _TextBottomUser, _TextBottomRival, _TweenManagerMatchScreen, _VanimMatchScreen, _VanimMatchScreenVsChallenge, _VanimMatchScreenTmGap)

namespace {

// The text below a team. In the tournament a streak of two wins or more goes above it: with 3
// wins, "A\nB" becomes the streak's line, a line break and "A B". With 1 win, or in another mode,
// "A\nB" stays as it is.
std::string bottomText(SIDE side) {
    constexpr std::uint32_t STREAK = 2;                // wins in a row that are worth a word
    const auto wins = startInfo.Team(side).winningStreak;
    std::string text = GetTextMatchInfoBottom(side);
    if (!CurrentMode().isTournament || wins < STREAK) return text;
    // Without this the streak would make a third line out of a text that already has two.
    std::ranges::replace(text, '\n', ' ');             // there is room for two lines
    return Format(Qm::TextResources::GetText("TXT_TM__00008"), wins) + "\n" + text;
}

}    // namespace

Routine MatchSceneStartObj::Init(Config config) {
    co_await MatchSceneTimedObj::Init(std::move(config));
    // A handicap match is opened without its name.
    _MatchInfo->ShowVersus(IsMatchCorrect() ? "" : startInfo.matchName, CurrentMode().tellsSides().opening);
    for (const auto& [text, side] : {std::pair(_TextBottomUser, startInfo.Left()), {_TextBottomRival, startInfo.Right()}}) {
        text->SetText(bottomText(side));
        // The parent goes too, so that no empty frame is left where there is no text.
        text->Owner()->Parent()->SetActive(!text->GetText().empty());
    }
    if (_TextBottomUser->GetText().empty() && _TextBottomRival->GetText().empty()) {
        constexpr float LOWER = 15;                    // the head takes some of the room that the lines leave
        auto& head = _MatchInfo->Owner()->Place();
        // Moves the head from where it stands now, by 15 units downwards, so running this twice
        // would lower it twice.
        head.SetAnchoredPosition(head.AnchoredPosition() - Vec2{0, LOWER});
    }
    co_await setUpScreen();
}

// Chooses the animations by the kind of match. The versus screen replaces the ordinary one; the
// tournament's gap is shown in addition to either. What isn't needed is deactivated, and PlayScene
// goes by that.
Routine MatchSceneStartObj::setUpScreen() {
    const auto& left = startInfo.Team(startInfo.Left());
    const auto& right = startInfo.Team(startInfo.Right());
    // Both teams need a challenge, because both are dereferenced below. If just one has it, the
    // ordinary screen is used.
    const bool isVersus = left.vsChallenge && right.vsChallenge, isTournament = CurrentMode().isTournament;
    _VanimMatchScreen->Owner()->SetActive(!isVersus);
    _VanimMatchScreenVsChallenge->Owner()->SetActive(isVersus);
    if (_VanimMatchScreenTmGap) _VanimMatchScreenTmGap->Owner()->SetActive(isTournament);
    if (isTournament && _VanimMatchScreenTmGap) _VanimMatchScreenTmGap->Init(GetParamTotal(startInfo.Left()), GetParamTotal(startInfo.Right()), GetGap());
    // Waits for the chosen animation to load, so that PlayScene needn't.
    if (isVersus) co_await _VanimMatchScreenVsChallenge->Init(*left.vsChallenge, *right.vsChallenge);
    else co_await _VanimMatchScreen->Init();
}

Routine MatchSceneStartObj::PlayScene() {
    const auto hub = EventManager::GetInstance();
    // Both calls clear away what the team scenes before may still show, ahead of the opening's own
    // tweens.
    hub->InvokeTeamCorrectInfoTeamNameOff();
    hub->InvokeTeamInfoEnd();
    Start(EndInTime());
    _TweenManagerMatchScreen->Run(true, true);
    // Generic, since the three screens are unrelated classes that share no base with PlayVanim. It
    // skips a screen that the layout lacks or that setUpScreen has switched off.
    const auto play = [](auto screen) { if (screen && screen->Owner()->IsActive()) screen->PlayVanim(); };
    play(_VanimMatchScreen), play(_VanimMatchScreenVsChallenge), play(_VanimMatchScreenTmGap);
    co_return;
}

Routine MatchSceneStartObj::Finish() {
    // Sent here as well as in PlayScene, so the team info is also told to end when the scene
    // finishes.
    EventManager::GetInstance()->InvokeTeamInfoEnd();
    co_return;
}

// Both teams come out.
class MatchSceneEnterObj : public MatchSceneTimedObj {
    COMPONENT(MatchSceneEnterObj, MatchSceneTimedObj)

    Routine PlayScene() override {
        EventManager::GetInstance()->InvokeTeamInfoEnd();
        Start(EndInTime());
        co_return;
    }

public:
    // The entrance can't be skipped: the back key gives the refusing sound and doesn't end the
    // scene.
    void OnBackKeyRecieved() override { Tonvi::AudioManager::Play(Qm::SoundManager::SE_NG); }
};

STORED(MatchSceneEnterObj)

}    // namespace MatchScene
