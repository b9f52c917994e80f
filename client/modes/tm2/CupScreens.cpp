// The scenes of the cup.
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/scene/SceneNames.h"
#include "client/modes/tm2/Requests.h"
#include "client/modes/tm2/TopBaseObj.h"
#include "client/options/OptionPushDataManager.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"

using namespace Qm;
using Action = SceneManager::Action;

// Who has no business there is led on.
struct CupScreen : PlainScreen {
    // A begin() that can't stay answers with lead(), and leave() later requests the scene kept in
    // these two fields. Whoever answers false without lead() needs a leave() of its own, since
    // _instead is then still null.
    COMPONENT(CupScreen, PlainScreen)

    Action _way{};
    const char* _instead = nullptr;

protected:
    // The constant false lets this stand after "show(...) ||": the way out is set only when
    // showing has failed, and begin() then answers false as well.
    bool lead(Action way, const char* scene) {
        _way = way, _instead = scene;
        return false;
    }
    void leave() override { SceneManager::Instance()->RequestScene(_way, _instead); }

    // The one that was chosen, or else the first.
    static auto chosen() {
        // Also a choice, not just a question: with no current cup it writes DataManager::Id. When
        // there is no cup at all, the one returned doesn't exist, so callers that need one test
        // Exists().
        const auto taikai = tm2::DataManager::GetModeWork();
        if (taikai.Exists()) return taikai;
        // The loop never gets to a second round; it is a way to take the first element, if there
        // is one.
        for (const auto each : WorkData::Work::Mode().Tm2().Taikais()) {
            tm2::DataManager::Id = each.TmId();
            return each;
        }
        return taikai;
    }
};

struct TM2EntryController : CupScreen {
    COMPONENT(TM2EntryController, CupScreen)

    Answer<bool> begin() override {
        const auto taikai = chosen();
        // Entering happens once, so whoever has done it is sent away just like one who finds no
        // cup.
        if (!taikai.Exists() || taikai.User().Entered()) co_return lead(Action::Reset, SceneNames::kMatchMenu);
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        co_await tm2::Grounds::Set(tm2::BG::TOP, tm2::STAGE::FINAL_FN);
        co_return co_await show("qm/menu/match/tm2/entry/qm_menu_match_tm2_entry_base", "EntryBaseObj") || lead(Action::Reset, SceneNames::kMatchMenu);
    }
};

struct TM2TopController : CupScreen, AcademyCommon::IEventNotifyOther {
    COMPONENT(TM2TopController, CupScreen)

    bool _isTooLate = false;                           // for one that he hasn't entered

    Answer<bool> begin() override {
        const auto taikai = chosen();
        if (!taikai.Exists()) co_return lead(Action::Follow, SceneNames::kMatchMenu);
        // Has to be settled before the question below it, which would otherwise send a latecomer
        // to the entry scene though entry is closed.
        _isTooLate = !taikai.User().Entered() && !tm2::DataManager::IsEntryEnable();
        // No lead() here: leave() sees _isTooLate and tells him before it goes home.
        if (_isTooLate) co_return false;
        if (!taikai.User().Entered()) co_return lead(Action::Follow, SceneNames::kTM2Entry);
        // Asked before the results below are judged, as those depend on the state of the cup. The
        // answer isn't looked at, so the page goes on with what is there.
        if (!tm2::ApiManager::HasNews()) (void)co_await tm2::ApiManager::GetNewInfo();
        // Results come before the top page. Their scene can lead back here, and what keeps the two
        // from sending him round in circles is that it saves its marks before it leaves.
        if (tm2::LocalManager::IsNeccessaryDispDaysResult() || tm2::LocalManager::IsNeccessaryDispChamp()) co_return lead(Action::Ahead, SceneNames::kTM2DaysResult);
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        co_await tm2::Grounds::Set(tm2::BG::TOP, tm2::DataManager::GetStage());
        OptionPushDataManager::setLocalPush();
        co_return co_await show("qm/menu/match/tm2/top/qm_menu_match_tm2_top_base", "TopBaseObj") || lead(Action::Follow, SceneNames::kMatchMenu);
    }
    void leave() override {
        // leave() can't wait by itself, so the dialog runs in a routine, which requests the next
        // scene only after the dialog has been awaited.
        if (_isTooLate) Start(goHome());
        else CupScreen::leave();
    }
    Routine goHome() {
        co_await DialogManager::Instance()->Tell("TXT_TM__00163", "TXT_TM__TOO_LATE");
        SceneManager::Instance()->RequestScene(Action::Reset, SceneNames::kHome);
    }
    void OnRefleshMissionInfo() override {
        // The event may come while begin() is still waiting or has led elsewhere, and then there
        // is no body to pass it to.
        if (const auto body = _root->GetFirstBelow<tm2::TopBaseObj>()) body->OnRefleshMissionInfo();
    }
};

struct TM2MatchResultController : CupScreen {
    COMPONENT(TM2MatchResultController, CupScreen)

    Answer<bool> begin() override {
        // Called for its effect: it settles which cup the lines below and the page speak of.
        chosen();
        co_await tm2::Grounds::Set(tm2::BG::TOP, tm2::DataManager::GetStage());
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        co_return co_await show("qm/menu/match/tm2/match_result/qm_menu_match_tm2_match_result_base", "MatchResultBaseObj") || lead(Action::Follow, SceneNames::kTM2Top);
    }
};

struct TM2DaysResultController : CupScreen {
    COMPONENT(TM2DaysResultController, CupScreen)

    Answer<bool> begin() override {
        chosen();
        co_await tm2::Grounds::Set(tm2::BG::TOP, tm2::STAGE::FINAL_FN);
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        co_return co_await show("qm/menu/match/tm2/days_result/qm_menu_match_tm2_days_result_base", "DaysResultBaseObj") || lead(Action::Follow, SceneNames::kTM2Top);
    }
};

struct TM2RewardController : CupScreen {
    COMPONENT(TM2RewardController, CupScreen)

    Answer<bool> begin() override {
        // It's enough that a cup exists. Whether he has entered isn't asked, unlike on the top
        // page.
        if (!chosen().Exists()) co_return lead(Action::Reset, SceneNames::kMatchMenu);
        co_await tm2::Grounds::Set(tm2::BG::REWARD, tm2::STAGE::NONE);
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        co_return co_await show("qm/menu/match/tm2/reward/qm_menu_match_tm2_reward_base", "RewardBaseObj") || lead(Action::Reset, SceneNames::kMatchMenu);
    }
};

STORED(CupScreen)
STORED(TM2RewardController)
STORED(TM2DaysResultController)
STORED(TM2MatchResultController)
STORED(TM2EntryController)
STORED(TM2TopController)
