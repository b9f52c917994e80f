// After a match the player may support others, one after the other, and then goes on.
#include "client/framework/ui/CanvasManager.h"
#include "client/master/MasterData.h"
#include "client/modes/common/AfterMatch.h"
#include "client/net/commands/User.h"
#include "client/profile/supporters/Supporting.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Supporter.h"
#include "engine/ui/Button.h"
#include "tests/support/Game.h"

using namespace Qm;
using WorkData::Work;

namespace {

constexpr std::uint64_t FRIEND = 200'000'011, STRANGER = 200'000'100;    // the player supports the friend already

// Asks for both users, so that the list in the work data has a friend to leave out and a stranger
// to offer.
Routine meetOthers() {
    co_await MasterData::Load();
    EXPECT_FALSE((co_await Net::Request(Net::User::GetSupportListCache{})).HasError);
    EXPECT_FALSE((co_await Net::Request(Net::User::GetSupportListDetail{.UserIds = {FRIEND, STRANGER}})).HasError);
}

Routine offer(Ref<Object> screen) {
    co_await AfterMatch::OfferSupport(screen, AfterMatch::NotSupported(Work::Mode().Supporter().Users()));
}

}    // namespace

struct AfterAMatch : Game {};

TEST_F(AfterAMatch, PlayersCanBeSupported) {
    SignIn();
    const Running meeting = scenes->Start(meetOthers());
    // The meeting must be over before offer() starts, since that reads the users from the work
    // data at once.
    RunUntil([&] { return !meeting; });

    const auto canvas = CanvasManager::GetCanvas(CanvasManager::CANVAS_ID::Overlap);
    const Running offering = scenes->Start(offer(canvas));
    // Looked up anew at each use, as there is no window before the offer opens it and none after
    // it has closed.
    const auto window = [&] { return canvas->GetFirstBelow<SupportWindowPopup>(); };
    RunUntil([&] { return window() && !window()->IsBusy(); });
    Frames(60);
    // The plates' blueprint is itself among these children, so two of them mean one offered user,
    // and plates[1] is the stranger.
    const auto plates = window()->getPlateBlueprint()->Parent()->Children();
    ASSERT_EQ(plates.size(), 2u) << "the friend is not offered";
    plates[1]->Find("Button")->Get<Button>()->OnPointerClick({});
    RunUntil([&] { return Supporting::IsSupported(STRANGER) && dialogs->IsActiveMsgDialog(); });
    Frames(60);
    Press(Key::BACK);
    // BACK closes first the dialog and then the window, so the second press has to wait until the
    // dialog is gone.
    RunUntil([&] { return !dialogs->IsActiveMsgDialog(); });
    EXPECT_TRUE(offering) << "the window stays until the player goes on";
    Press(Key::BACK);
    RunUntil([&] { return !offering; });
    EXPECT_FALSE(window());
}
