/*
 * Opens the game's shared dialogs, tips and spinner and checks what they answer, what they block
 * and when they go away. Callbacks made by Tell write a word and their values into told; Answer
 * works a dialog with the back key until its routine ends, and Answers then reads the words and
 * empties told. A test therefore opens, answers and reads, in that order. The later tests look at
 * states in between, such as loading, a change of screen or a second opening.
 */
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/framework/ui/TipsWindow.h"
#include "client/modes/tm2/Tournament.h"
#include "client/options/FirstExplainManager.h"
#include "client/store/Store.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/ClubSupporters.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "tests/support/DataFolder.h"
#include "tests/support/Game.h"

namespace {

using Qm::DialogManager;
using CostType = Constants::Menu::Match::CostType;
using NBDialogHealManager::TYPE_HEAL_SELECT;

struct SharedDialogs : Game {
    // Makes a callback that adds its name, its values as integers and a space to told. Values are
    // written only if all are scalars: false and 2 under "count" give "count02 ", while a Ref
    // under "card" gives just "card ". With no arguments the name stands alone.
    template <class... A> Callback<A...> Tell(const std::string& name) {
        return {dialogs, [name](A... values) {
            told += name;
            if constexpr ((std::is_scalar_v<A> && ...)) ((told += std::to_string(int(values))), ...);
            told += " ";
        }};
    }

    // Leaves the dialog by the back key, as soon as it takes it.
    void Answer(const Running& dialog) {
        // A failed ASSERT leaves only Answer; the calling test goes on.
        ASSERT_TRUE(dialog);
        RunUntil([this] { return dialogs->IsActiveAnyDialog(); });    // some load a picture first
        // Waits 40 frames before each press, so that opening and closing movements can finish, and
        // presses again as long as the routine runs.
        for (Frames(40); dialog; Frames(40)) Press(Key::BACK);
        EXPECT_FALSE(dialog);
        // Beyond the dialog itself, nothing may be left that loads or covers the screen.
        EXPECT_FALSE(dialogs->IsActiveAnyDialog() || dialogs->IsLoading() || FindObject("MaskPanel"));
    }
    // Collects the known words in the order of the list below, not in the order they were told,
    // and takes the first find of each. "sort card " gives "card sort ". Other words are dropped,
    // and told is emptied for the next check.
    std::string Answers() {
        std::string answers;
        // The space in "card " tells a callback without values from "card1" and "card2".
        for (auto word : {"card ", "card1", "card2", "sort", "items", "formation", "heal", "count", "store", "support", "result"})
            if (const auto at = told.find(word); at != std::string::npos) answers += told.substr(at, told.find(' ', at) - at + 1);
        told.clear();
        return answers;
    }
};

TEST_F(SharedDialogs, EachKindOpensOnceAndAnswersTheBackKey) {
    Qm::WorkData::Work::Import(ParseJson(R"({"User": {"Pb": 9, "Cards": {"1": {"UserCardId": 1, "CardId": 1001, "Level": 1}}}})"));
    const auto card = Qm::WorkData::Work::User().Cards()[1];
    Told();
    Answer(dialogs->ShowUserCard(card, Tell<Ref<UserCardDetailInfoPopup>>("card"), DialogManager::EditMode::None));
    Answer(dialogs->ShowSortFilter({}, {}, {}, Tell<Ref<SortFilterPopup>>("sort")));
    Answer(dialogs->ShowMasterCard(1001, true, false, {}));
    Answer(dialogs->ShowDTSelectMenu(1, 1, {}, {1, 2}));
    Answer(dialogs->ShowFormationGet({1}, "a", "b", Tell<>("formation")));
    Answer(dialogs->ShowTacticalFormation({}, {}));
    Answer(dialogs->ShowNBHealSelect(CostType::GP, {TYPE_HEAL_SELECT::GP_PB}, 5, 3, Tell<TYPE_HEAL_SELECT>("heal"), false, false, true));
    Answer(dialogs->ShowNBHealConfirm(CostType::BP, 5, 3, TYPE_HEAL_SELECT::BP_PB, Tell<bool, std::uint32_t>("count"), true));
    Answer(dialogs->ShowNBHealResult(TYPE_HEAL_SELECT::BP_PB, 2, 2, false));
    Answer(dialogs->ShowNBHealDisable(CostType::GP, Tell<bool>("store"), false));
    Answer(dialogs->ShowResultYellDialog(1, {}, Tell<>("result")));
    // The back key gives the heal choice 0, the count dialog false with the number 2, and the
    // store question false.
    EXPECT_EQ(Answers(), "card sort formation heal0 count02 store0 result ");

    const auto first = dialogs->ShowItemGet({{}}, "first", "", Tell<>("items"));
    // A second dialog is refused while the first is open: the handle is empty and its callback
    // stays silent, which is why only "items" is answered below.
    EXPECT_FALSE(dialogs->ShowFormationGet({1}, "second", "", Tell<>("formation")));
    Answer(first);
    EXPECT_EQ(Answers(), "items ");
}

TEST_F(SharedDialogs, ReceivedItemsAreSummedUpByKind) {
    const auto reward = [](CSDEF::REWARD::CATE category, std::uint32_t number, bool isMail = false) {
        return DialogManager::RewardItem{.Cat1 = category, .Num = number, .IsMail = isMail};
    };
    using enum CSDEF::REWARD::CATE;
    // Money comes twice, directly and by mail, and must fill one place with 100 + 200 = 300. The
    // other kinds keep the order of their first appearance.
    const auto showing = dialogs->ShowItemGet({reward(MONEY, 100), reward(EB, 5), reward(MONEY, 200, true), reward(CARD, 0), reward(RARE_PT, 1, true)}, "a", "b");
    const auto dialog = [&] { return dialogs->Kept<ItemGetDialog>(DialogManager::DialogType::ItemGet); };
    RunUntil([&] { return dialog() && dialog()->Owner()->FindBelow("Third"); });    // what is hidden isn't found
    const auto shown = dialog()->Owner();
    Frames(60);
    const auto number = [&](const char* place) { return shown->FindBelow(place)->Find("Count")->Get<Text>()->GetText(); };
    EXPECT_EQ(number("First"), "300");
    EXPECT_EQ(number("Second"), "5");
    // A number of 0 leaves the count blank instead of showing "0".
    EXPECT_EQ(number("Third"), "");
    // The expected height is 550 + 120 = 670.
    EXPECT_EQ(shown->Place().Size().y, 550 + 30 * 4);      // some coins wait in the box, as does the fourth, which has no icon: a line for each
    Answer(showing);
}

TEST_F(SharedDialogs, LimitsAnswerInPlaceOfTheQuestion) {
    // Puts data straight into the work data, so that each limit is reached without a server.
    const auto know = [](const char* work) { Qm::WorkData::Work::Import(ParseJson(work)); };
    const auto support = [&](bool isSupport, bool isShowCheck) {
        return dialogs->ShowSupportConfirm({}, isSupport, Tell<int>("support"), false, isShowCheck);
    };
    // No supporter is allowed, and the single card already fills a CardMax of 1.
    know(R"({"User": {"Level": 1, "CardMax": 1, "Cards": {"1": {"CardId": 1}}}, "Mode": {"Supporter": {"MaxSupporterNum": 0}}})");
    Told();
    // With the limit at 0 a dialog still opens, and leaving it answers 0.
    Answer(support(true, false));
    EXPECT_EQ(Answers(), "support0 ");
    EXPECT_FALSE(support(false, false));                             // nothing to ask: answered within the call
    EXPECT_EQ(Answers(), "support1 ");

    const auto cards = [&] { return dialogs->ShowCardOverDialog(Tell<DialogManager::CARDOVER_RESULT>("card"), true); };
    // One card of one allowed is not too many, so the answer comes within the call and no dialog
    // opens.
    EXPECT_FALSE(cards());
    EXPECT_EQ(Answers(), "card1 ");
    // Counts on the import adding to what is there: card 2 joins card 1, and two cards exceed the
    // limit.
    know(R"({"User": {"Cards": {"2": {"CardId": 2}}}})");
    Answer(cards());
    EXPECT_EQ(Answers(), "card2 ");
}

TEST_F(SharedDialogs, NothingElseBeginsWhilePastCupsAreLoaded) {
    scenes->RequestScene(Action::Reset, "OptionHome");
    RunUntil([&] { return IsAt("OptionHome"); });
    dialogs->Start(tm2::Dialogs::ShowHistory());
    // No frame runs since Start, so the input has to be locked before the routine's first wait.
    EXPECT_FALSE(Qm::MenuManager::Instance()->IsInteractable());
}

TEST_F(SharedDialogs, MatchingEndsWithTheScreen) {
    const auto matching = dialogs->ShowDialogTMMatching(false);
    RunUntil([&] { return !dialogs->IsLoading(); });
    Frames(60);
    EXPECT_TRUE(dialogs->IsActiveDeplicate(DialogManager::TYPE_DEPLICATE::TMDialogMatching));
    scenes->RequestScene(Action::Reset, "OptionHome");
    // Nobody closes the dialog here; the change of screen alone has to end its routine.
    RunUntil([&] { return !matching; });
    EXPECT_FALSE(dialogs->IsActiveDeplicate(DialogManager::TYPE_DEPLICATE::TMDialogMatching));
    RunUntil([&] { return IsAt("OptionHome"); });
    // A lock left over from the dialog would keep the new screen from being used.
    EXPECT_TRUE(Qm::MenuManager::Instance()->IsInteractable());
}

// Whoever has found an opponent closes the search, and so does the next screen once more.
TEST_F(SharedDialogs, MatchingOpensAgainAfterACloseTooMany) {
    const auto type = DialogManager::TYPE_DEPLICATE::TMDialogMatching;
    // Runs a fixed number of frames instead of waiting for the dialog, because there may be none
    // to close.
    const auto close = [&] {
        dialogs->Start(dialogs->CloseDialogDeplicate(type, false));
        Frames(120);
    };
    // Closing with nothing open must not be remembered and shut the dialog that opens next.
    close();
    const auto matching = dialogs->ShowDialogTMMatching(false);
    RunUntil([&] { return !dialogs->IsLoading(); });
    Frames(60);
    EXPECT_TRUE(matching);
    close();
    EXPECT_FALSE(matching);
    // The dialog is already gone, so this is the surplus close; the opening below must survive it.
    close();

    const auto again = dialogs->ShowDialogTMMatching(false);
    Frames(60);
    EXPECT_TRUE(again);                                              // and the game can be left while it is open
}

TEST_F(SharedDialogs, ScreensStayWhileTheirDialogsLoad) {
    // Two screens are stacked, so that a back key which slipped through would have a screen to
    // return to.
    for (const auto [action, screen] : {std::pair(Action::Reset, "OptionHome"), {Action::Ahead, "CardListTop"}}) {
        scenes->RequestScene(action, screen);
        RunUntil([&, screen = screen] { return IsAt(screen); });
    }
    const auto dialog = dialogs->ShowItemGet({{}}, "a", "b");
    // The mask is there in the same frame as the call, before the dialog has loaded, and the
    // presses that follow fall into that gap.
    EXPECT_TRUE(FindObject("MaskPanel"));
    while (dialog && !FindObject("ItemGetDialog(Clone)")) Press(Key::BACK);
    Answer(dialog);
    EXPECT_TRUE(IsAt("CardListTop"));
}

TEST_F(SharedDialogs, LongMessagesScrollFromTheirBeginning) {
    std::string message;
    for (int line = 1; line <= 20; ++line) message += "line " + std::to_string(line) + "\n";
    dialogs->ShowDialog({.message = message, .option = {.valign = true}});
    Frames(60);
    const auto scroll = FindObject("BasicMessageDialog(Clone)")->FindBelow("Scroll")->Get<ScrollView>();
    // Makes sure that twenty lines really overflow; otherwise the position below would prove
    // nothing.
    EXPECT_GT(scroll->Hidden().y, 300);
    EXPECT_TRUE(scroll->Vertical());
    // A vertical position of 1 is the top of the text.
    EXPECT_FLOAT_EQ(scroll->NormalizedPosition().y, 1);
}

TEST_F(SharedDialogs, AnEmptyLastLineMovesNoMessageUp) {
    dialogs->ShowDialog({.message = "first line\nlast line\n"});
    Frames(60);
    // Only the line break at the end is dropped; the one between the lines stays.
    EXPECT_EQ(FindObject("BasicMessageDialog(Clone)")->FindBelow("Message")->Get<Text>()->GetText(), "first line\nlast line");
}

// The word between the two calls is told only when the first explanation has been closed.
Routine explainTwice() {
    co_await Qm::FirstExplainManager::ShowExplain(1);
    told += "explained ";
    co_await Qm::FirstExplainManager::ShowExplain(1);
}

TEST_F(SharedDialogs, ExplanationsAreShownOnce) {
    // Has to come before the first question: with the folder of an earlier run, explanation 1
    // could count as seen.
    const DataFolder files;
    EXPECT_FALSE(Qm::FirstExplainManager::IsAlreadyDisp(1));
    const Running explaining = dialogs->Start(explainTwice());
    RunUntil([this] { return dialogs->IsActiveAnyDialog(); });     // with its picture
    Answer(explaining);
    EXPECT_NE(told.find("explained"), std::string::npos);
    EXPECT_TRUE(Qm::FirstExplainManager::IsAlreadyDisp(1));
}

TEST_F(SharedDialogs, AWaitThatBeginsMeanwhileDoesNotLieOnAnErrorsWords) {
    const auto spinner = Qm::SpinnerManager::Instance();
    auto room = Qm::SpinnerManager::MakeRoom();
    // Taken while room is held, the wait is kept back: no spinner shows and the back key still
    // works.
    const auto wait = Qm::SpinnerManager::Take();
    EXPECT_FALSE(FindObject("NewSpinner"));
    EXPECT_FALSE(spinner->IsBusy()) << "the back key answers";
    // Giving the room back shows the waiting spinner at once, without a frame in between.
    room = {};
    EXPECT_TRUE(FindObject("NewSpinner"));
    EXPECT_TRUE(spinner->IsBusy());
}

TEST_F(SharedDialogs, TipsFollowOneAnotherUntilTheyAreStopped) {
    const auto tips = Qm::SpinnerManager::Instance();
    tips->StopTips();
    // An empty list starts nothing.
    tips->StartTips({});
    EXPECT_FALSE(tips->TipsBusy());

    // 0 and 9999 are left out, and the remaining ids keep their order.
    ASSERT_EQ(TipsWindow::CreateCustomTipsIds({0, 2, 1, 9999}, false), (std::vector<std::uint32_t>{2, 1}));
    tips->StartTips({2, 1});
    tips->StartTips({3});                                            // refused
    std::vector<std::string> titles;
    Frames(2);
    // Reads the title three times, 512 frames apart. With two tips going round the order is 2, 1,
    // 2, so the first and third titles match and the second differs.
    for (int i = 0; i < 3; ++i, Frames(8 * 64)) titles.push_back(FindObject("TipsWindow(Clone)")->FindBelow("Title")->Get<Text>()->GetText());
    EXPECT_EQ(titles[0], titles[2]);
    EXPECT_NE(titles[0], titles[1]);
    tips->StopTips();
    // Tips don't vanish at once when stopped; these frames let them leave.
    Frames(40);
    EXPECT_FALSE(tips->TipsBusy());

    tips->Reset();                                                   // nobody waits for tips that can't be shown
    tips->StartTips({1});
    EXPECT_FALSE(tips->TipsBusy());
}

}    // namespace
