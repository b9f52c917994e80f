// The scenes of battles between friends, and what follows after one.
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/friends/FriendBattle.h"
#include "client/sound/Sound.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Fm.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"

using namespace Qm;
using enum SceneManager::Action;

// Gives the scenes below one way to appear: ground first, then the menu music, then the same
// bundle for all of them. A scene overrides begin() only if it has shared state to set before that
// or wants another ground, and it should still end in appear(), whose answer is that of show().
struct FriendScreen : PlainScreen {
    COMPONENT(FriendScreen, PlainScreen)

protected:
    Answer<bool> appear(BgManager::Id ground = BgManager::Id::Basic) {
        BgManager::Instance()->SetBg(ground, true);
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        return show("qm/menu/match/fb/menu_match_fb");
    }

public:
    Answer<bool> begin() override { return appear(); }
};

// ---- The ways to a match -------------------------------------------------------------------------------------------

struct FBTopController : FriendScreen {
    COMPONENT(FBTopController, FriendScreen)

    Answer<bool> begin() override {
        // These flags outlive the scene. Left set after a followed match, they would make the
        // match row treat a friend's room as a followed match: it would cost 0 BP instead of 1 and
        // skip asking who is in the room.
        FBDataManager::IsFollowMatch = FBDataManager::IsMatchWorkLoad = false;
        return appear();
    }
};

// Who comes here has done with the last room, and with the invitation to it.
struct FBHomeController : FriendScreen {
    COMPONENT(FBHomeController, FriendScreen)

    Answer<bool> begin() override {
        FBDataManager::IsFollowMatch = FBDataManager::IsMatchWorkLoad = false;
        FBDataManager::InviteCode.clear();
        FBDataManager::CallbackScene.clear();
        FBDataManager::SupporterState = CSDEF::USER::SUPPORTER_STATE::NONE;
        MatchDataManager::GoOn();
        return appear();
    }
};

struct FBFollowMatchController : FriendScreen {
    COMPONENT(FBFollowMatchController, FriendScreen)

    Answer<bool> begin() override {
        // The two flags go together. The first makes the match row act for a followed player, the
        // second says that his data is there already. It has to start as false, or isPrepared()
        // would hold at once and the row would keep the last rival instead of looking for the new
        // one.
        FBDataManager::IsFollowMatch = true;
        FBDataManager::IsMatchWorkLoad = false;
        return appear();
    }
    void leave() override { SceneManager::Instance()->RequestScene(Follow, SceneNames::kFBTop); }    // it may come after a match
};

struct FBInputCodeController : FriendScreen { COMPONENT(FBInputCodeController, FriendScreen) };
struct FBRoomListController : FriendScreen { COMPONENT(FBRoomListController, FriendScreen) };

struct FBMatchBeforeController : FriendScreen {
    COMPONENT(FBMatchBeforeController, FriendScreen)

    Answer<bool> begin() override { return appear(BgManager::Id::MatchBefore); }
    void leave() override { SceneManager::Instance()->RequestScene(Reset, SceneNames::kHome); }    // there is no room
};

STORED(FriendScreen)
STORED(FBTopController)
STORED(FBHomeController)
STORED(FBFollowMatchController)
STORED(FBInputCodeController)
STORED(FBRoomListController)
STORED(FBMatchBeforeController)

// ---- After it ------------------------------------------------------------------------------------------------------

static auto result() { return MatchDataManager::reported.after.Result().Mode().Fm().EndMatch(); }

// Guests come here straight from the match, hosts after the screen for experience, and followed
// matches not at all. The steps await one another, so the coins are counted before the rewards pop
// up, and the scene changes only when both are done.
struct FBMatchResultBaseObj : AfterMatchBody {
    COMPONENT(FBMatchResultBaseObj, AfterMatchBody)

    Routine tell() override {
        co_await AfterMatch::CountCoins(Owner(), result().StoreCoinReward(), {.storeId = CSDEF::COIN_STORE::STORE_ID::FRIEND, .isShownEmpty = true});
        co_await AfterMatch::ShowRewards(result().FirstMeetingRewardPopup());
        // With nobody left to support, the request screen would have nothing to offer and is
        // passed over.
        if (AfterMatch::NotSupported(result().SupportSuggests()).empty()) go(Follow, FBDataManager::GetCallbackScene());
        else go(Ahead, SceneNames::kFBFriendRequest);
    }
};

// Works out the same list again from the reported result instead of being handed it, so that
// result must stay untouched until this scene is left. Both ways out of the result thus end at the
// same callback scene.
struct FBFriendRequestBaseObj : AfterMatchBody {
    COMPONENT(FBFriendRequestBaseObj, AfterMatchBody)

    Routine tell() override {
        co_await AfterMatch::OfferSupport(Owner(), AfterMatch::NotSupported(result().SupportSuggests()));
        go(Follow, FBDataManager::GetCallbackScene());
    }
};

struct FBMatchResultController : FriendScreen { COMPONENT(FBMatchResultController, FriendScreen) };
struct FBFriendRequestController : FriendScreen { COMPONENT(FBFriendRequestController, FriendScreen) };

STORED(FBMatchResultBaseObj)
STORED(FBFriendRequestBaseObj)
STORED(FBMatchResultController)
STORED(FBFriendRequestController)
