// What the services of a phone do when somebody declines, they are away, or the player leaves for good.
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/home/MainHomePopupObj.h"
#include "client/home/review/SRDialogAndroid.h"
#include "client/net/commands/User.h"
#include "client/platform/BillingWindow.h"
#include "client/platform/GameServicesManager.h"
#include "client/platform/PhoneWindow.h"
#include "client/platform/Platform.h"
#include "client/platform/PushManager.h"
#include "client/platform/PushNotification.h"
#include "client/platform/ReviewManager.h"
#include "client/storage/LocalSaveData.h"
#include "engine/ui/Toggle.h"
#include "tests/support/DataFolder.h"
#include "tests/support/Game.h"

#include <future>

using namespace Qm;

namespace {

// Works in a data folder of its own, so what a test saves doesn't stay behind. The services keep
// their state in statics and singletons, so a test that changes it puts it back at its end.
struct PhoneServices : Game {
    const DataFolder folder;

    // Asks for the player's data first and restarts the push manager once the answer is there.
    static Routine enter() {
        const auto reply = co_await Net::Request(Net::User::GetMyInfo{});
        EXPECT_FALSE(reply.HasError);
        PushManager::Restart();
    }

    // Empty while askForId is still waiting, so a test can tell waiting from having an answer. It
    // is static because the coroutine is.
    static inline std::optional<std::string> answer;
    static Routine askForId() { answer = co_await AdManager::GetPlatformAdId(); }
};

TEST_F(PhoneServices, SignInWhoAgreesAndRememberWhoDeclines) {
    using namespace GameServicesManager;
    using GameServicesManager::SignIn;
    const auto isAutomatic = LocalSaveData::LoadIsEnableAutoLoginGameServices;
    // Asks twice in a row and expects a single window, then calls the button's method by name and
    // gives it a frame to act.
    const auto choose = [&](const char* button) {
        SignIn([](bool isIn) { EXPECT_FALSE(isIn) << "the player is still asked"; }, false);
        SignIn({}, false);
        ASSERT_EQ(FindAll<PhoneWindow>().size(), 1u);
        FindFirst<PhoneWindow>()->Call(button, {});
        Frames(1);
    };
    SignOut();
    SignIn({}, true);
    EXPECT_FALSE(IsAuthenticated()) << "by itself, after the player has left";
    choose("OnClickAction");
    EXPECT_TRUE(IsAuthenticated() && isAutomatic() && GetImage());
    SignOut();
    choose("OnClickClose");
    EXPECT_FALSE(IsAuthenticated() || isAutomatic() || GetImage());

    // With the service away, agreeing must not sign the player in, and a window has to remain that
    // tells him.
    IsDown = true;
    choose("OnClickAction");
    EXPECT_FALSE(IsAuthenticated() || isAutomatic());
    EXPECT_TRUE(FindFirst<PhoneWindow>()) << "says so";
    IsDown = false;
}

TEST_F(PhoneServices, SellNothingThatTheShopCantKeep) {
    using namespace BillingActivity;
    // Buys and pays, then returns how many purchases the shop holds. The promises live in this
    // call, so both callbacks have to come before it ends. get() blocks without running frames, so
    // an answer that needed one would never come.
    const auto countAfter = [](const char* product, Response expected) {
        std::promise<Response> bought;
        std::promise<std::size_t> owned;
        BuyItem(product, "", [&](Response response, auto) { bought.set_value(response); });
        FindFirst<BillingWindow>()->OnClickPayment(int(BillingWindow::Payment::PAID));
        EXPECT_EQ(bought.get_future().get(), expected) << product;
        GetInventory([&](Response, auto purchases) { owned.set_value(purchases.size()); });
        return owned.get_future().get();
    };
    EXPECT_EQ(countAfter("jp.orvane.vmard.pb.0020", Response::SUCCESS), 1u);
    // Puts a path named like a file in place of the data folder, so the shop can't store the
    // second purchase. It has to fail, and the count stays at 1.
    const auto room = std::exchange(Files::DataFolder, folder.path / "phone_shop.json");
    EXPECT_EQ(countAfter("jp.orvane.vmard.pb.0085", Response::FAILED), 1u);
    // Put back at once, as the folder is shared with the rest of the game.
    Files::DataFolder = room;
}

TEST_F(PhoneServices, LetAPurchaseWaitOnlyForAWhile) {
    // Without a known id the question has to wait, and the old value is kept for the end.
    const auto id = std::exchange(AdManager::PlatformAdId, std::nullopt);
    scenes->Start(askForId());
    Frames(64);
    EXPECT_FALSE(answer);
    // After 64 frames there was no answer yet. After 256 in all, the wait must have been given up.
    Frames(3 * 64);
    EXPECT_EQ(answer, "");
    AdManager::PlatformAdId = id;
}

TEST_F(PhoneServices, AskForNoReviewOnceThePlayerGoesOn) {
    const auto review = ReviewManager::Instance();
    ReviewManager::AddCnt(2);
    for (const int framesLater : {0, 120}) {           // while it's being loaded, and while it's there
        review->Show();
        Frames(framesLater);
        ASSERT_TRUE(review->IsBusy());
        // A second holder of the spinner. When the review is called off, it may let go of its own
        // share and no more.
        auto other = SpinnerManager::Take();
        scenes->RequestScene(Action::Reset, SceneNames::kTitle);
        // No frame runs between the request and this check, so the request itself has to end the
        // review.
        EXPECT_FALSE(review->IsBusy() || FindFirst<SRDialogAndroid>());
        EXPECT_TRUE(SpinnerManager::Instance()->IsBusy()) << "somebody else's";
        // Gives up the last share, after which the spinner has to go.
        other = {};
        RunUntil([&] { return IsAt(SceneNames::kTitle); });
        EXPECT_FALSE(SpinnerManager::Instance()->IsBusy());
        ReviewManager::AddCnt(9);
    }
}

TEST_F(PhoneServices, ForgetTheNoticesOfWhoDeletesHisData) {
    SignIn();
    const Running entering = scenes->Start(enter());
    RunUntil([&] { return !entering; });
    scenes->RequestScene(Action::Reset, SceneNames::kHome, {}, {}, true);
    RunUntil([&] { return IsAt(SceneNames::kHome); });
    // Something has to be pending first, or the empty list at the end would prove nothing.
    PushManager::Instance()->LocalPush(1, 3600, "VMARD", "GP");
    const auto popups = FindFirst<MainHomePopupObj>();
    for (const char* step : {"OnClickDataDelete", "OnClickDataDeleteOk"}) {
        popups->Call(step, {});
        Frames(60);
        // Agree is switched on after the first step, so that it is set when the second one
        // confirms.
        popups->Owner()->Find("DataDelete/Window/Agree")->Get<Toggle>()->SetOn(true);
        Frames(60);
    }
    EXPECT_TRUE(dialogs->IsActiveMsgDialog());
    // The title comes only after the message has been closed, and the notices are looked at there.
    Press(Key::BACK);
    RunUntil([&] { return IsAt(SceneNames::kTitle); });
    EXPECT_TRUE(PushNotification::Instance()->Pending.empty());
}

}    // namespace
