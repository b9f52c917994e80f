// The scenes of both stadium events. Those of the second one begin with "RisingStadium2".
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/stadium/Stadium.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Rs2.h"

using namespace Qm;
using Action = SceneManager::Action;
using Bgm = SoundManager::BGM_TYPE;

// Shows the ground of a boss and its body. Without matches, or without what it's about, it leads to the top screen.
struct StadiumScreen : PlainScreen {
    COMPONENT(StadiumScreen, PlainScreen)

protected:
    Stadium& event() const { return Stadium::Now(); }
    Answer<bool> begin() override {
        Stadium::Enter(GetClass().Name());
        if (event().GetEventState() != EventCommon::State::Event || !co_await prepare()) co_return false;
        co_await event().ShowGround(Stadium::getBossBgName(boss()));
        co_return co_await show(event().Bundle);
    }
    virtual Answer<bool> prepare() {
        SoundManager::PlayBgm(Bgm::MainMenu);
        co_return true;
    }
    virtual Stadium::Boss boss() const { return event().GetNowSelectBossInfo(); }

    void leave() override { Start(toTop()); }
    Routine toTop() {
        if (co_await event().checkEventState()) SceneManager::Instance()->RequestScene(Action::Follow, event().Scene("Top"));
    }
};

// It's there after the matches, too, for as long as there are rewards.
struct StadiumTopScreen : StadiumScreen {
    COMPONENT(StadiumTopScreen, StadiumScreen)

protected:
    Answer<bool> begin() override {
        Stadium::Enter(GetClass().Name());
        if (event().GetEventState() == EventCommon::State::None) co_return false;
        co_await event().ShowGround("Rgst_img_TAB_0001_bg_etc");
        SoundManager::PlayBgm(Bgm::MainMenu);
        co_return co_await show(event().Bundle);
    }
    void leave() override { Start(away()); }
    Routine away() {
        const bool isOver = event().GetEventState() == EventCommon::State::None;
        if (isOver) co_await DialogManager::Instance()->Tell("TXT_RS__00058", "TXT_RS__00060", MessageDialog::Option::SpacedLeft());
        SceneManager::Instance()->RequestScene(isOver ? Action::Reset : Action::Follow, isOver ? SceneNames::kHome : SceneNames::kMatchMenu);
    }
};

// The boss may be one to which the player was invited: the server tells of it.
struct StadiumBossTopScreen : StadiumScreen {
    COMPONENT(StadiumBossTopScreen, StadiumScreen)

protected:
    Answer<bool> prepare() override {
        SoundManager::PlayBgm(Bgm::MainMenu);
        [[maybe_unused]] const Net::CommandResult reply =          // one of his own is known without it
            event().HasInvitations ? co_await Net::Request(Net::Mode::Rs2::GetInviteBattleDetail{.InviteId = event().NowSelectInviteId}) : co_await event().GetEventData();
        co_return event().GetNowSelectBossInfo().Exists();
    }
};

// What has happened there is told even if the matches are over by now. The body brings the music.
struct StadiumFightScreen : StadiumScreen {
    COMPONENT(StadiumFightScreen, StadiumScreen)

protected:
    Answer<bool> begin() override {
        Stadium::Enter(GetClass().Name());
        co_await event().ShowGround(Stadium::getBossBgName(event().LastResult().DoBattle().ExecBattle()));
        co_return co_await show(event().Bundle);
    }
};

struct StadiumResultScreen : StadiumScreen {
    COMPONENT(StadiumResultScreen, StadiumScreen)

protected:
    Stadium::Boss boss() const override { return event().ResultIn(MatchDataManager::reported.after.Result().Mode()).EndMatch().EncountBattles()[0]; }
};

struct RisingStadium2InviteMenuController : StadiumScreen {
    COMPONENT(RisingStadium2InviteMenuController, StadiumScreen)

protected:
    Answer<bool> prepare() override {
        BgManager::Instance()->SetBg(BgManager::Id::Basic, true);
        return StadiumScreen::prepare();
    }
    Stadium::Boss boss() const override { return {}; }
};

STORED(StadiumScreen)
STORED(StadiumTopScreen)
STORED(StadiumBossTopScreen)
STORED(StadiumFightScreen)
STORED(StadiumResultScreen)
STORED(RisingStadium2InviteMenuController)

#define SCREEN(NAME, BASE) struct NAME##Controller : BASE { COMPONENT(NAME##Controller, BASE) }; STORED(NAME##Controller)
SCREEN(RisingStadiumTop, StadiumTopScreen)
SCREEN(RisingStadium2Top, StadiumTopScreen)
SCREEN(RisingStadiumBossTop, StadiumBossTopScreen)
SCREEN(RisingStadium2BossTop, StadiumBossTopScreen)
SCREEN(RisingStadiumBossBattle, StadiumFightScreen)
SCREEN(RisingStadium2BossBattle, StadiumFightScreen)
SCREEN(RisingStadiumBossResult, StadiumFightScreen)
SCREEN(RisingStadium2BossResult, StadiumFightScreen)
SCREEN(RisingStadiumResult, StadiumResultScreen)
SCREEN(RisingStadium2Result, StadiumResultScreen)
