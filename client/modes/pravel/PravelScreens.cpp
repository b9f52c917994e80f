// The scenes of the season that mirrors the real league.
#include "client/assets/pictures/Agent.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/modes/pravel/PravelRequests.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"

using namespace Qm;
using PravelDataManager::MAIN_BUNDLE;
using Action = SceneManager::Action;

// Opens the main screen of the season or turns the player back. begin leaves its reason in
// _refusal for goHome to read later; the reasons are literals, so the pointer stays valid across
// the waits.
struct PravelMainController : PlainScreen {
    COMPONENT(PravelMainController, PlainScreen)

    const char* _refusal = nullptr;

    Answer<bool> begin() override {
        const auto pravel = WorkData::Work::Mode().Pravel();
        const bool isThere = pravel.Base().Exists() && pravel.State().Exists() && pravel.Schedule().Exists();
        // The order matters: the numbers are compared only once all three nodes exist, and the
        // entry is asked about last.
        _refusal = !isThere                                              ? "現在プラヴェルは開催されていません"
                   : pravel.Schedule().PravelId() != pravel.State().No() ? "プラヴェルの開催データが正しくありません"
                   : !pravel.Base().IsEntry()                            ? "イベントにエントリーされていないため、参加できません"
                                                                         : nullptr;
        // Comes before music and background, so that a refused player gets neither.
        if (_refusal) co_return false;
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        const auto ground = co_await TextureLoader::AgentBase::Load("qm/menu/pravel/bg/lgue_bg_vtq_0001_etc", "lgue_bg_VTQ_0001_etc");
        BgManager::Instance()->SetBg(ground, true, true, BgManager::Id::Basic);
        co_return co_await show(MAIN_BUNDLE);
    }
    // leave returns nothing and can't wait, so the dialog and the change of scene run in a routine
    // of their own.
    void leave() override { Start(goHome()); }
    Routine goHome() {
        constexpr int HEIGHT = 300;
        // Awaited, so that home is requested only after the dialog is done. Without a refusal
        // there is no dialog.
        if (_refusal) co_await DialogManager::Instance()->Ask({.message = _refusal, .title = "エラー", .height = HEIGHT});
        SceneManager::Instance()->RequestScene(Action::Reset, SceneNames::kHome);
    }
};

STORED(PravelMainController)

// A film that has nothing to show goes on to what follows it.
struct PravelFilmScreen : PlainScreen {
    COMPONENT(PravelFilmScreen, PlainScreen)

    Answer<bool> begin() override { return show(MAIN_BUNDLE); }
    void leave() override { SceneManager::Instance()->RequestScene(Action::Follow, SceneNames::kPravelMain); }
};

struct PravelOpeningController : PravelFilmScreen {
    COMPONENT(PravelOpeningController, PravelFilmScreen)

    Answer<bool> begin() override {
        // Adds the music. This begin replaces the inherited one, so it has to call show itself.
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        return show(MAIN_BUNDLE);
    }
};

// Inherits both begin and leave, and so goes on to the main screen.
struct PravelGradeUpController : PravelFilmScreen { COMPONENT(PravelGradeUpController, PravelFilmScreen) };

// Leads to the grade-up film instead, and only from there to the main screen.
struct PravelChampionController : PravelFilmScreen {
    COMPONENT(PravelChampionController, PravelFilmScreen)

    void leave() override { SceneManager::Instance()->RequestScene(Action::Ahead, SceneNames::kPravelGradeUp); }
};

STORED(PravelFilmScreen)
STORED(PravelOpeningController)
STORED(PravelGradeUpController)
STORED(PravelChampionController)
