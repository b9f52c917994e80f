// The scenes of Legion, all before its own background.
#include "client/assets/Assets.h"
#include "client/framework/ui/BgManager.h"
#include "client/modes/legion/Legion.h"
#include "client/modes/rooms/OwnTeam.h"
#include "client/net/HxTime.h"
#include "client/sound/Sound.h"
#include "engine/render/Sprite.h"

using namespace Qm;
using Bgm = SoundManager::BGM_TYPE;

struct LegionScreen : PlainScreen {
    COMPONENT(LegionScreen, PlainScreen)

    static Routine setBg() {
        const auto bg = BgManager::Instance();
        if (LegionCommon::GetEventState(HxTime::GetNowJST()).total == LegionCommon::TotalEventState::PreEntry) co_return bg->SetBg(BgManager::Id::Basic2, true, true);
        const auto sprite = co_await Assets::Load<Sprite>(LegionCommon::BUNDLE_PATH, "Legion_img_bg");
        if (sprite) bg->SetBg(sprite, true, false, BgManager::Id::Basic);
        else bg->SetBg(BgManager::Id::Basic, true, true);
    }

protected:
    Answer<bool> appear(Bgm music) {
        co_await setBg();
        SoundManager::PlayBgm(music);
        co_return co_await show(LegionCommon::BUNDLE_PATH);
    }

public:
    Answer<bool> begin() override { return appear(Bgm::ElevenMatch); }
};

struct LegionTopController : LegionScreen {
    COMPONENT(LegionTopController, LegionScreen)
public:
    Answer<bool> begin() override { return appear(Bgm::MainMenu); }
};

struct LegionRoomSelectController : LegionScreen { COMPONENT(LegionRoomSelectController, LegionScreen) };
struct LegionCardSelectController : LegionScreen { COMPONENT(LegionCardSelectController, LegionScreen) };

struct LegionLobbyController : LegionScreen { COMPONENT(LegionLobbyController, LegionScreen) };

struct LegionOwnTeamDisplayBaseObj : OwnTeam {
    COMPONENT(LegionOwnTeamDisplayBaseObj, OwnTeam)
    const TeamRooms::Mode& mode() const override { return LegionCommon::ROOMS; }
};

struct LegionOwnTeamDisplayController : LegionScreen {
    COMPONENT(LegionOwnTeamDisplayController, LegionScreen)
public:
    bool Enable() override { return false; }
};

struct LegionRewardReceiveController : LegionScreen {
    COMPONENT(LegionRewardReceiveController, LegionScreen)
public:
    Answer<bool> begin() override { return appear(Bgm::MatchResult); }
};

STORED(LegionScreen)
STORED(LegionTopController)
STORED(LegionRoomSelectController)
STORED(LegionCardSelectController)
STORED(LegionLobbyController)
STORED(LegionOwnTeamDisplayBaseObj)
STORED(LegionOwnTeamDisplayController)
STORED(LegionRewardReceiveController)
