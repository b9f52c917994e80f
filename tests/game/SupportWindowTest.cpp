// The window with other users, as results of matches and tournaments open it.
#include "client/assets/Assets.h"
#include "client/framework/ui/CanvasManager.h"
#include "client/master/MasterData.h"
#include "client/net/commands/User.h"
#include "client/profile/supporters/SupportWindowPopup.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Supporter.h"
#include "client/workdata/nodes/UserResult.h"
#include "engine/ui/Button.h"
#include "tests/support/Game.h"

using namespace Qm;
using WorkData::Work;

namespace {

// Stands in for a screen that opens the support window: it loads and holds the window and receives
// its button calls. The window's own button closes it, and a plate's button leaves the user's id
// in Pressed.
class WindowOwner : public Component, public SupportWindowPopup::ISupportWindowNotify {
    COMPONENT(WindowOwner, Component)

public:
    Ref<SupportWindowPopup> Window;
    std::uint64_t Pressed = 0;

    void OnWindowButtonClickedNotify() override { Window->Close(); }
    void OnPlateButtonClickedNotify(std::uint64_t userId) override { Pressed = userId; }

    // Master data comes first, then the window on the overlapping canvas, then the supporters. The
    // detail request names all three users, and its reply is what the test later lists as other
    // users.
    Routine Load() {
        co_await MasterData::Load();
        const auto blueprint = co_await Assets::LoadBlueprint("qm/menu/menu_common", "SupportWindowPopup");
        Window = Spawn(*blueprint, CanvasManager::GetCanvas(CanvasManager::CANVAS_ID::Overlap))->Get<SupportWindowPopup>();
        EXPECT_FALSE((co_await Net::Request(Net::User::GetSupportListCache{})).HasError);
        EXPECT_FALSE((co_await Net::Request(Net::User::GetSupportListDetail{.UserIds = {FAN, FRIEND, STRANGER}})).HasError);
    }

    // Takes the request by value: the routine goes on after the caller's temporary is gone, so a
    // reference could dangle.
    static Routine Send(Net::RequestData request) { EXPECT_FALSE((co_await Net::Request(std::move(request))).HasError); }

    static constexpr std::uint64_t FAN = 200'000'001, FRIEND = 200'000'011, STRANGER = 200'000'100;    // the player supports only the friend
};

}    // namespace

STORED(WindowOwner)

struct SupportWindow : Game {};

TEST_F(SupportWindow, OffersWhomThePlayerDoesntSupportYet) {
    using Owner = WindowOwner;
    SignIn();
    const auto owner = NewObject("Owner")->Add<Owner>();
    // Runs a task on the owner to its end, frame by frame, so that the test can go on as if it
    // were a plain call.
    const auto wait = [&](Routine task) {
        const Running running = owner->Start(std::move(task));
        RunUntil([&] { return !running; });
    };
    wait(owner->Load());
    const auto window = owner->Window;
    // Child 0 is the blueprint from which plates are made, so plate 0 is child 1.
    const auto button = [&](std::size_t plate) { return window->getPlateBlueprint()->Parent()->Children().at(plate + 1)->Find("Button"); };

    window->Open(owner->Owner(), {.windowSize = SupportWindowPopup::WindowSize::Small, .windowTitleLabel = "サポート", .windowButtonLabel = "OK",
                                  .otherUsers = Work::Mode().Supporter().Users()}, false);
    // A second opening is an error from the first moment, even while the window is still on its
    // way in.
    EXPECT_THROW(window->Open(owner->Owner(), {}, false), std::logic_error);
    RunUntil([&] { return !window->IsBusy(); });
    Frames(60);
    // The plates follow fan, friend, stranger; only the friend is supported already, so only the
    // middle one has no button.
    EXPECT_TRUE(button(0)->IsOn() && !button(1)->IsOn() && button(2)->IsOn());
    button(2)->Get<Button>()->OnPointerClick({});
    EXPECT_EQ(owner->Pressed, Owner::STRANGER);

    const DateTime now(2026, 4, 1, 12);
    constexpr double MINUTE = 60, HOUR = 3600, DAY = 86'400;
    // Times are cut, not rounded: 23.5 hours are told as 23, and 3 days and 5 hours as 3 days.
    // Days stop at 999, so 1200 days show as 999.
    for (auto [away, told] : {std::pair{59 * MINUTE, "59分前"}, {23.5 * HOUR, "23時間前"}, {3 * DAY + 5 * HOUR, "3日前"}, {1200 * DAY, "999日前"}})
        EXPECT_EQ(SupportWindowUserPlate::LastSeen(now, now.AddSeconds(-away)), told);

    Press(Key::BACK);
    RunUntil([&] { return !window->IsOpened(); });
    window->ResetList();
    // Only the blueprint may remain after a reset.
    EXPECT_FALSE(window->getPlateBlueprint()->Parent()->Children().size() > 1);

    // What a result suggested is still known when the next command has been answered.
    wait(Owner::Send(Net::User::SearchUser{.PlayerId = "200-000-100"}));
    // The search by "200-000-100" finds the stranger, whose id is the same digits without the
    // dashes.
    window->Open(owner->Owner(), {.windowTitleLabel = "サポート", .windowButtonLabel = "OK", .otherUsersList = {Work::Result().User().SearchUser().User()}}, false);
    RunUntil([&] { return !window->IsBusy(); });
    wait(Owner::Send(Net::User::DoSupport{.UserId = Owner::STRANGER}));
    EXPECT_FALSE(window->getUserDataParam(Owner::STRANGER).UserName().empty());
    // The command alone changes no plate; the button goes only when the plate is refreshed.
    EXPECT_TRUE(button(0)->IsOn());
    window->RefleshPlate(Owner::STRANGER);
    EXPECT_FALSE(button(0)->IsOn());
}

TEST(SupportWindowPopup, IsAsHighAsAskedWithinLimits) {
    using enum SupportWindowPopup::WindowSize;
    const auto height = [](auto size, int direct) { return SupportWindowPopup::HeightOf({.windowSize = size, .windowDirectHeight = direct}); };
    // With None the asked height counts, kept between 400 and 1100: 200 becomes 400, 800 stays and
    // 1500 becomes 1100. Small and Large have heights of their own, so 1500 with Small still gives
    // 752.
    EXPECT_EQ(std::vector({height(None, 200), height(None, 800), height(None, 1500), height(Small, 1500), height(Large, 0)}), std::vector({400.f, 800.f, 1100.f, 752.f, 1100.f}));
}
