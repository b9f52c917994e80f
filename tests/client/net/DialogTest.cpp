/*
 * Takes failed requests through the real dialogs and screens. The tests point BuildSettings to an
 * address that can't answer, press buttons by their labels and step frames in between, since
 * dialogs need time to open and close. The outcome reaches the caller through a callback bound to
 * the dialogs, and not before the player has chosen to give up.
 */
#include "client/framework/ui/SpinnerManager.h"
#include "client/master/MasterData.h"
#include "client/net/BuildSettings.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "engine/net/WebRequest.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "tests/support/BareServer.h"
#include "tests/support/Screens.h"

namespace {

using namespace Qm::Net;

// Clicks the first button whose text matches and skips those without text. FAIL returns from the
// function, so this one has to be void; the calling test goes on after it.
void press(const std::string& label) {
    for (auto button : FindAll<Button>())
        if (auto text = button->Owner()->GetFirstBelow<Text>(); text && text->GetText() == label) return button->OnPointerClick({});
    FAIL() << "no button " << label;
}

// The dialog of a failed command comes after another that is open, and the spinner makes room for it.
TEST_F(Screens, FailedCommandsAskThePlayer) {
    Settle();
    Show(Action::Reset, "A");    // away from the screen that starts the game
    BuildSettings::Instance().Url = "http://127.0.0.1:1";
    dialogs->Start(Qm::MasterData::LoadPre());
    Frames(10);
    dialogs->ShowDialog({.message = "first"});
    // Held to the end of the test. When IsBusy turns false below, it is the dialog that pushed the
    // spinner aside, not a release.
    auto spinner = Qm::SpinnerManager::Take();
    std::vector<CommandResult> results;
    Qm::Net::Request(User::GetMyInfo{}, Callback<CommandResult>(dialogs, [&](CommandResult result) { results.push_back(result); }));
    Frames(60);
    // The first dialog is still open, so that of the failure waits and the spinner stays.
    EXPECT_TRUE(Qm::SpinnerManager::Instance()->IsBusy());
    press("OK");
    Frames(90);
    EXPECT_FALSE(Qm::SpinnerManager::Instance()->IsBusy());
    // The second try fails at the same address, so the dialog returns and the caller still has no
    // result. Only the other button hands the failure over.
    press("リトライ");
    Frames(90);
    EXPECT_TRUE(results.empty());
    press("タイトルへ");
    Frames(60);
    EXPECT_EQ(results.size(), 1u);
    EXPECT_TRUE(Qm::SpinnerManager::Instance()->IsBusy());
    EXPECT_FALSE(IsBusy() || dialogs->IsActiveMsgDialog());
}

// On another screen the player would find its own question refused.
TEST_F(Screens, WhoTriesAgainWaitsAsTheFirstTime) {
    Settle();
    Show(Action::Reset, "A");
    BuildSettings::Instance().Url = "http://127.0.0.1:1";
    dialogs->Start(Qm::MasterData::LoadPre());
    Frames(10);
    Qm::Net::Request(User::GetMyInfo{}, Callback<CommandResult>(dialogs, [](CommandResult) {}));
    Frames(90);
    const BareServer silent(nullptr);
    // Patience is shared by all requests, so the old value is kept and put back at the end.
    const auto patience = std::exchange(WebRequest::Patience, std::chrono::milliseconds(50));
    BuildSettings::Instance().Url = silent.Address();
    press("リトライ");
    Frames(90);
    // The second try is under way with no dialog open. Going back now must not leave the screen,
    // which the unchanged stack shows.
    EXPECT_TRUE(IsBusy() && !dialogs->IsActiveMsgDialog());
    PressBack();
    Settle();
    EXPECT_EQ(Stack(), "MainHome A ");
    WebRequest::Patience = patience;
}

}    // namespace
