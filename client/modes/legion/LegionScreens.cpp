// The scenes of Legion, all before its own background.
#include "client/modes/legion/Legion.h"
#include "client/modes/rooms/OwnTeam.h"
#include "client/sound/Sound.h"

using namespace Qm;
using Bgm = SoundManager::BGM_TYPE;

// The common way in for the scenes below: background first, then music, then the content of the
// bundle, whose success is the answer. A scene picks its music by overriding begin().
struct LegionScreen : PlainScreen {
    COMPONENT(LegionScreen, PlainScreen)

protected:
    Answer<bool> appear(std::optional<Bgm> music) {            // none: what plays goes on
        co_await LegionCommon::SetBg();
        if (music) SoundManager::PlayBgm(*music);
        co_return co_await show(LegionCommon::BUNDLE_PATH);
    }

public:
    // The default, which the card selection and the lobby take over unchanged.
    Answer<bool> begin() override { return appear(Bgm::ElevenMatch); }
};

struct LegionTopController : LegionScreen {
    COMPONENT(LegionTopController, LegionScreen)
public:
    Answer<bool> begin() override { return appear(Bgm::MainMenu); }
};

struct LegionRoomSelectController : LegionScreen {
    COMPONENT(LegionRoomSelectController, LegionScreen)
public:
    // An empty choice starts no music, so the list of rooms goes on with what is playing already.
    Answer<bool> begin() override { return appear({}); }
};

struct LegionCardSelectController : LegionScreen { COMPONENT(LegionCardSelectController, LegionScreen) };

struct LegionLobbyController : LegionScreen { COMPONENT(LegionLobbyController, LegionScreen) };

// Everything but the mode comes from OwnTeam. ROOMS ties it to the same rooms as the card
// selection and the lobby.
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

// LegionScreen is listed too, though it serves here as the base of the others.
STORED(LegionScreen)
STORED(LegionTopController)
STORED(LegionRoomSelectController)
STORED(LegionCardSelectController)
STORED(LegionLobbyController)
STORED(LegionOwnTeamDisplayBaseObj)
STORED(LegionOwnTeamDisplayController)
STORED(LegionRewardReceiveController)
