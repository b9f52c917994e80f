// The scenes of Eleven Match, and what follows after one.
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/eleven/ElevenMatch.h"
#include "client/modes/rooms/OwnTeam.h"
#include "client/sound/Sound.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Em.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"

using namespace Qm;
using enum SceneManager::Action;
using Bgm = SoundManager::BGM_TYPE;

// The common base of the scenes here: background, music and the bundle of the mode are set up in
// appear, and begin only chooses the music. A scene with other music overrides begin and calls
// appear again, as ElevenResultScreen does.
struct ElevenScreen : PlainScreen {
    COMPONENT(ElevenScreen, PlainScreen)

protected:
    Answer<bool> appear(Bgm music) {
        BgManager::Instance()->SetBg(BgManager::Id::Basic, true);
        SoundManager::PlayBgm(music);
        return show(TBElevenMatch::BUNDLE_PATH);
    }

public:
    Answer<bool> begin() override { return appear(Bgm::ElevenMatch); }
};

// These add nothing to the base; each is a type of its own so that its scene can have its own
// component.
struct TBnxTopController : ElevenScreen { COMPONENT(TBnxTopController, ElevenScreen) };
struct TBnxCardSelectController : ElevenScreen { COMPONENT(TBnxCardSelectController, ElevenScreen) };

struct TBnxRoomSelectController : ElevenScreen { COMPONENT(TBnxRoomSelectController, ElevenScreen) };
struct TBnxLobbyController : ElevenScreen { COMPONENT(TBnxLobbyController, ElevenScreen) };

// The team display itself is inherited; all it needs from here is which mode it belongs to.
struct TBOwnTeamDisplayBaseObj : OwnTeam {
    COMPONENT(TBOwnTeamDisplayBaseObj, OwnTeam)
    const TeamRooms::Mode& mode() const override { return TBElevenMatch::ROOMS; }
};

struct TBOwnTeamDisplayController : ElevenScreen {
    COMPONENT(TBOwnTeamDisplayController, ElevenScreen)
public:
    bool Enable() override { return false; }
};

STORED(ElevenScreen)
STORED(TBnxTopController)
STORED(TBnxCardSelectController)
STORED(TBnxRoomSelectController)
STORED(TBnxLobbyController)
STORED(TBOwnTeamDisplayBaseObj)
STORED(TBOwnTeamDisplayController)

// ---- After it ------------------------------------------------------------------------------------------------------

struct ElevenResultScreen : ElevenScreen {
    COMPONENT(ElevenResultScreen, ElevenScreen)
public:
    // Keeps the background and bundle of the other scenes and changes only the music.
    Answer<bool> begin() override { return appear(Bgm::MatchResult); }
};

// Reads the same reported result as the reward screen, so the scenes after a match need not hand
// it to each other.
static auto result() { return MatchDataManager::reported.after.Result().Mode().Em().EndMatch(); }

// The second step after a match: the reward screen or its lottery leads here, and from here it
// goes on to the friend request.
struct TBnxCoinRewardBaseObj : AfterMatchBody {
    COMPONENT(TBnxCoinRewardBaseObj, AfterMatchBody)

    Routine tell() override {
        constexpr std::uint32_t HEIGHT = 450;
        Log("イレブンマッチコイン清算画面演出開始");
        co_await Seconds(1);
        // The count is awaited, so the scene doesn't change before it is over. isShownEmpty is
        // set, so a match without coins is passed to CountCoins like any other.
        co_await AfterMatch::CountCoins(Owner(), result().StoreCoinReward(), {.height = HEIGHT, .isShownEmpty = true});
        go(Ahead, SceneNames::kTBFriendRequest);
    }
};

// The last step after a match: it offers support to the suggested users and then returns to the
// top of the mode.
struct TBFriendRequestBaseObj : AfterMatchBody {
    COMPONENT(TBFriendRequestBaseObj, AfterMatchBody)

    Routine tell() override {
        // The suggestions are gathered into a vector first, as OfferSupport takes them all at
        // once. With none, the list is empty and the call is made all the same.
        std::vector<AfterMatch::OtherUserWork> mates;
        for (const auto mate : result().SupportSuggests()) mates.push_back(mate);
        co_await AfterMatch::OfferSupport(Owner(), mates, {.titleId = "TXT_TB__00057"});
        go(Follow, TBElevenMatch::ROOMS.top());
    }
};

struct TBnxRewardReceiveController : ElevenResultScreen { COMPONENT(TBnxRewardReceiveController, ElevenResultScreen) };
struct TBnxCoinRewardController : ElevenResultScreen { COMPONENT(TBnxCoinRewardController, ElevenResultScreen) };
struct TBFriendRequestController : ElevenResultScreen { COMPONENT(TBFriendRequestController, ElevenResultScreen) };

STORED(ElevenResultScreen)
STORED(TBnxCoinRewardBaseObj)
STORED(TBFriendRequestBaseObj)
STORED(TBnxRewardReceiveController)
STORED(TBnxCoinRewardController)
STORED(TBFriendRequestController)
