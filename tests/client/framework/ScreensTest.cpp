/*
 * Drives the client's framework through whole screens and dialogs: the back stack, loading, the
 * back key, menus, masks and waiting displays. A test requests scenes, lets frames pass, and
 * compares the stack and the log of what the screens told. Reading the log also empties it, so
 * each check sees only what came since the last one. Many services are handed out as holds that
 * end when the variable is cleared, and the tests release these in awkward orders. Some set static
 * flags and put them back before they end.
 */
#include "tests/support/Screens.h"

#include "client/boot/TitleCommon.h"
#include "client/framework/dialog/DialogBase.h"
#include "client/framework/scene/BodyScreen.h"
#include "client/framework/scene/SceneSequenceController.h"
#include "client/framework/scene/ScreenBlock.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/CanvasManager.h"
#include "client/framework/ui/InputManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/OneFinger.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/match/setup/ResultInfo.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/WebApiManager.h"
#include "client/platform/WebViewManager.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"

namespace {

using namespace std::string_literals;

TEST_F(Screens, BackStackFollowsTheActions) {
    Show(Action::Reset, "A");
    EXPECT_EQ(Stack(), "MainHome A ");
    // Each step has the action, main scene, sub scene and the stack expected after it. Back from a
    // sub scene returns to its main scene. Follow cuts the stack at the scene if it's there, as
    // with A, and otherwise keeps only MainHome below it, as with E. Going ahead to the scene
    // already on top adds nothing.
    const std::tuple<Action, const char*, const char*, const char*> steps[] = {
        {Action::Ahead, "B", nullptr, "MainHome A B "},
        {Action::Ahead, nullptr, "C", "MainHome A B B+C "},
        {Action::Back, nullptr, nullptr, "MainHome A B "},
        {Action::Ahead, "D", nullptr, "MainHome A B D "},
        {Action::Follow, "A", nullptr, "MainHome A "},
        {Action::Follow, "E", nullptr, "MainHome E "},
        {Action::Ahead, "E", nullptr, "MainHome E "},
    };
    for (auto& [action, main, sub, expected] : steps) {
        Show(action, main ? Qm::ScenePath(main) : std::nullopt, sub ? Qm::ScenePath(sub) : std::nullopt);
        EXPECT_EQ(Stack(), expected);
    }
}

TEST_F(Screens, OldScreenGoesBeforeTheNewOneAppears) {
    Show(Action::Reset, "A");
    Show(Action::Ahead, {}, "B");
    EXPECT_EQ(Told(), "A+ A++ B+ B++ ");
    Show(Action::Ahead, "C");
    // The sub scene leaves before the main scene it lies on, and both have finished before C
    // begins.
    EXPECT_EQ(Told(), "B- B-- A- A-- C+ C++ ");
    EXPECT_FALSE(Scene::IsLoaded("A") || Scene::IsLoaded("B"));
    EXPECT_TRUE(FindObject("CController/Canvas") || FindObject("CController")->Find("Canvas")->Get<CanvasGroup>()->Interactable());

    PressBack();
    Settle();
    // The stack remembers the sub scene with its main scene, so one step back opens both again, A
    // first.
    EXPECT_EQ(Stack(), "MainHome A A+B ");
    EXPECT_EQ(Told(), "C- C-- A+ A++ B+ B++ ");
}

TEST_F(Screens, WhatOnlyGrowsInKeepsItsSizeOnTheWayOut) {
    const auto part = World::Top()->Attach(MakeTree(ReadLayout(R"(<Object><TransitionWorkerSimple>
        <scaleInfo enable="true"><values><Item sec="0.1" value="0.5 0.5"/><Item sec="0.1"/></values></scaleInfo></TransitionWorkerSimple></Object>)")));
    // InitAppear() sets the first value, 0.5, and SkipAppear() jumps to the end, where the scale
    // is 1. As no values are given for the way out, the part must stay at 1 and not run back to
    // 0.5.
    part->Get<ITransition>()->InitAppear();
    EXPECT_EQ(part->Place().Scale().x, 0.5f);
    part->Get<ITransition>()->SkipAppear();
    part->Get<ITransition>()->StartDisappear({});
    Frames(20);
    EXPECT_EQ(part->Place().Scale().x, 1);
}

TEST_F(Screens, OneFingerCountsUntilTheLastScreenThatWantsItHasGone) {
    // Two holds overlap, as when one screen leaves while the next is there already. Multi-touch
    // may only return when the second has gone.
    auto leaving = Qm::TakeOneFinger(), next = Qm::TakeOneFinger();
    leaving = nullptr;
    EXPECT_FALSE(Pointers::IsMultiTouch());
    next = nullptr;
    EXPECT_TRUE(Pointers::IsMultiTouch());
}

TEST_F(Screens, MenusComeBackWithTheLastWhoHoldsThem) {
    const auto menu = Qm::MenuManager::Instance();
    NewObject("FooterRoot", Qm::CanvasManager::GetCanvas(Qm::CanvasManager::CANVAS_ID::Menu))->Add<CanvasGroup>();
    menu->Setup();
    menu->SetFooterActive(true);
    auto screen = Qm::MenuManager::TakeNonInteractable();
    auto dialog = Qm::BlockScreens();
    // The dialog's hold ends first, but the screen still has its own, so the menus stay blocked.
    dialog = nullptr;
    EXPECT_FALSE(menu->IsInteractable());
    screen = nullptr;
    EXPECT_TRUE(menu->IsInteractable());

    // This setting is no hold. The end of the last hold must bring back the state from before, not
    // simply switch the menus on.
    menu->SetInteractable(false);
    dialog = Qm::BlockScreens();
    dialog = nullptr;
    EXPECT_FALSE(menu->IsInteractable()) << "the screen below has set them so";
}

TEST_F(Screens, BackgroundOfAScreenThatIsLeftAtOnceGoesWithIt) {
    using enum Qm::BgManager::BUNDLE_BG_ID;
    const auto ground = Qm::BgManager::Instance();
    ground->SetBg(MatchBefore, true);
    // Five frames are too few for the first fade to end, so the second background is set in the
    // middle of it.
    Frames(5);
    ground->SetBg(Basic2, true);
    EXPECT_TRUE(ground->isSameBgDisplayed(Basic2) && ground->IsFading());
    Frames(60);
    EXPECT_FALSE(ground->IsFading() || FindObject("BgWork"));
}

TEST_F(Screens, ScreenThatWaitsForTheServerIsNotLeftByTheBackKey) {
    // Made only if there's none yet, so that a second instance never comes about.
    if (!Qm::Net::WebApiManager::Instance()) NewObject("WebApiManager")->Add<Qm::Net::WebApiManager>();
    const auto mask = Qm::CanvasManager::GetCanvas(Qm::CanvasManager::CANVAS_ID::Overlap)->Find("WebApiMaskPanel");
    Show(Action::Reset, "A");
    mask->SetActive(true);
    PressBack();
    Settle();
    EXPECT_EQ(Stack(), "MainHome A ");

    // The mask holds the back key from the screen, but not from a dialog above it, which would
    // otherwise be impossible to close.
    dialogs->ShowDialog({.message = "above the mask", .backKey = 0});
    Frames(60);
    PressBack();
    Frames(60);
    EXPECT_FALSE(dialogs->IsActiveMsgDialog());

    mask->SetActive(false);
    PressBack();
    Settle();
    EXPECT_EQ(Stack(), "MainHome ");
}

TEST_F(Screens, PageOverADialogHasTheBackKeyBeforeIt) {
    WebViewManager::OpenWebView("http://127.0.0.1:1/", {});
    dialogs->ShowDialog({.message = "failed", .backKey = 0});
    Frames(60);
    // One press must do one thing: the first closes the page and leaves the dialog open, and only
    // the second answers the dialog.
    PressBack();
    Frames(2);
    EXPECT_TRUE(!WebViewManager::IsWebViewOpen() && dialogs->IsActiveMsgDialog());
    PressBack();
    Frames(60);
    EXPECT_FALSE(dialogs->IsActiveMsgDialog());
}

TEST_F(Screens, SameSubSceneMayFollowItself) {
    Show(Action::Reset, "A");
    Show(Action::Ahead, {}, "S");
    Show(Action::Ahead, "B");
    Show(Action::Ahead, {}, "S");
    Told();
    // Both the old and the new sub scene are called S. The one over B has to go completely and a
    // new one has to appear over A, rather than the old one being taken for the one requested.
    Show(Action::Follow, "A", "S");
    EXPECT_EQ(Told(), "S- S-- B- B-- A+ A++ S+ S++ ");
}

TEST_F(Screens, AppearsWhenAllHaveLoaded) {
    Request(Action::Reset, "A");
    // Request() doesn't wait, so frames run until the controller exists. The limit keeps a failed
    // load from hanging the test.
    for (int i = 0; i < 100 && !FindObject("AController"); ++i) Frames(1);
    const auto leader = FindObject("AController")->Get<TransitionLeader>();
    // Two parts of the screen load on their own. Releasing one hold must not let the screen appear
    // while the other is kept.
    auto cards = leader->TakeLoading(), banners = leader->TakeLoading();
    cards = {};
    Frames(60);
    EXPECT_EQ(Told(), "");
    banners = {};
    Settle();
    EXPECT_EQ(Told(), "A+ A++ ");
}

TEST_F(Screens, NewestRequestWinsAndMayCutTheWaitForALoadingScreen) {
    // No frame runs between the two requests, so A is replaced before it can appear and tells
    // nothing.
    Request(Action::Reset, "A");
    Show(Action::Reset, "B");
    EXPECT_EQ(Told(), "B+ B++ ");

    Request(Action::Ahead, "C");
    for (int i = 0; i < 100 && !FindObject("CController"); ++i) Frames(1);
    const auto loading = FindObject("CController")->Get<TransitionLeader>()->TakeLoading();
    Frames(60);
    EXPECT_EQ(Told(), "B- B-- ");                        // C waits behind its curtain
    const auto curtain = FindObject("CController")->Find("Canvas/Root")->Get<CanvasGroup>();
    Request(Action::Ahead, "D");
    // The reference turns null when C is destroyed, which ends the loop. Until then C must stay
    // invisible, although it goes through its way out.
    for (; curtain; Frames(1)) EXPECT_EQ(curtain->TotalAlpha(), 0) << "and goes behind it";
    Settle();
    EXPECT_EQ(Told(), "C- C-- D+ D++ ");
}

TEST_F(Screens, ScreenAppearsAfterAllWhenTheNewerRequestIsDropped) {
    Show(Action::Reset, "A");
    Request(Action::Ahead, "C");
    for (int i = 0; i < 100 && !FindObject("CController"); ++i) Frames(1);
    auto loading = FindObject("CController")->Get<TransitionLeader>()->TakeLoading();
    Frames(60);
    // Slows the screens down so that the request for D is still under way after three frames and
    // can be cancelled.
    ToldScreen::PreEndFrames = 5;
    Request(Action::Ahead, "D");
    Frames(3);
    scenes->RequestCancel();
    // Only now may C appear, after the cancelled request has already touched it. It has to come up
    // in full and take input again.
    loading = {};
    Told();
    Settle();
    EXPECT_EQ(Told(), "C+ C++ ");
    EXPECT_TRUE(FindObject("CController")->Get<TransitionLeader>()->IsInteractable());
}

TEST_F(Screens, BackOfAScreenThatLeavesAlreadyLeadsNowhereElse) {
    Show(Action::Reset, "A");
    Show(Action::Ahead, "B");
    // The loop below runs until B has begun to leave. Back then comes too late to count for B, and
    // must neither stop the way to C nor lead on to A.
    Request(Action::Ahead, "C");
    while (Told().find("B-") == std::string::npos) Frames(1);
    Show(Action::Back);
    EXPECT_EQ(Stack(), "MainHome A B C ");
    EXPECT_TRUE(Scene::IsLoaded("C") && !Scene::IsLoaded("A"));
}

TEST_F(Screens, FaultyScreenDoesNotStopTheLoop) {
    // Screens fail from here on. The sequence has to go on regardless, so that B can still be left
    // properly once C is requested.
    ToldScreen::Fails = true;
    Show(Action::Reset, "A");
    Show(Action::Reset, "B");
    ToldScreen::Fails = false;
    Told();
    Show(Action::Reset, "C");
    EXPECT_EQ(Told(), "B- B-- C+ C++ ");
    // A scene that can't be loaded must not block the next request either.
    Show(Action::Reset, "missing");
    Told();
    Show(Action::Reset, "A");
    EXPECT_EQ(Told(), "A+ A++ ");
}

// A body that doesn't load must not hold up the player, who may have come from anywhere.
TEST_F(Screens, ScreenWithNothingToShowLeadsBack) {
    // The static variable has the source added only once, even if the test is repeated in the same
    // process. For other names it gives an empty tree.
    [[maybe_unused]] static const bool added = (Scene::AddSource([](const std::string& name) -> Tree {
        if (name != "Empty") return {};
        return MakeTree(Data::Table{{"below", Data::List{ReadLayout(
            "<Object name='EmptyController'><BodyScreen/><TransitionLeader canvasGroupList='' targetList=''/></Object>")}}});
    }), true);
    Show(Action::Reset, "A");
    // The empty screen is tried as a main scene and then as a sub scene over A.
    for (const bool isSub : {false, true}) {
        Request(Action::Ahead, isSub ? Qm::ScenePath() : "Empty", isSub ? "Empty" : Qm::ScenePath());
        bool wasThere = false;
        // The screen leaves by itself, so the stack is looked at after each frame to catch the
        // moment it was there.
        for (int i = 0; i < 100; ++i) {
            Frames(1);
            wasThere |= Stack() == (isSub ? "MainHome A A+Empty " : "MainHome A Empty ");
        }
        EXPECT_TRUE(wasThere);
        EXPECT_EQ(Stack(), "MainHome A ");
        EXPECT_TRUE(scenes->IsSettled());
    }
}

// A relay that is no screen of its own.
Tree makeRelay(const std::string& name) {
    if (name != "Relay") return {};
    return MakeTree(Data::Table{{"below", Data::List{ReadLayout(
        "<Object name='RelayController'><SceneSequenceController/><TransitionLeader canvasGroupList='' targetList=''/></Object>")}}});
}

TEST_F(Screens, RelayLeadsThroughTheListOfTheServer) {
    [[maybe_unused]] static const bool added = (Scene::AddSource(makeRelay), true);
    // The relay gets its steps through the options: first A, then B with an id to pass along.
    const Data::List steps{Data::Table{{"_sceneName", "A"s}}, Data::Table{{"_sceneName", "B"s}, {"id", std::int64_t(7)}}};
    Qm::SceneOptions options;
    options[SceneSequenceController::PARAMS] = steps;
    scenes->RequestScene(Action::Reset, "Relay", {}, options);
    const auto runTo = [&](const char* scene) {
        for (int i = 0; i < 200 && !(scenes->GetNowScene() == scene && scenes->IsSettled()); ++i) Frames(1);
    };
    runTo("A");
    EXPECT_EQ(Stack(), "MainHome Relay A ");
    // Back on a screen that a relay has opened leads to the next step, not to the screen below.
    Request(Action::Back);
    runTo("B");
    EXPECT_EQ(Stack(), "MainHome B ");                   // the last one forgets the way
    // What a step holds besides the scene name reaches the scene as its options.
    EXPECT_EQ(scenes->GetActiveSceneOptions().GetValue<std::int64_t>("id", 0), 7);
}

TEST_F(Screens, NewDayRestartsTheClient) {
    Show(Action::Reset, "A");
    // A login two days ago makes sure that the day has changed, whatever the time of the run.
    TitleCommon::LoginTime = Qm::HxTime::GetNowJST().AddSeconds(-2 * 86400);
    TitleCommon::IsSyncTimeFinished = true;
    Show(Action::Reset, "TMDaysResult");                  // results may still be seen
    EXPECT_FALSE(dialogs->IsActiveMsgDialog());
    Request(Action::Reset, "B");
    Frames(30);
    EXPECT_TRUE(dialogs->IsActiveMsgDialog());
    PressBack();                                         // answers the dialog
    Frames(90);
    EXPECT_EQ(scenes->GetNowScene(), "Initial");
    // The time has to be fetched anew after the restart, so the flag must not survive it.
    EXPECT_FALSE(TitleCommon::IsSyncTimeFinished);
}

// The start that follows would wait for the answer.
TEST_F(Screens, NewDayAsksTheServerNothingOnceAMatchIsLongOver) {
    Show(Action::Reset, "A");
    TitleCommon::LoginTime = Qm::HxTime::GetNowJST().AddSeconds(-2 * 86400);
    TitleCommon::IsSyncTimeFinished = MatchDataManager::IsTelling = true;
    Request(Action::Reset, "B");
    // Checked before any frame runs: the request itself must not have sent anything.
    EXPECT_FALSE(Qm::Net::IsBusy());
    MatchDataManager::IsTelling = false;
}

// ---- Dialogs -------------------------------------------------------------------------------------------------------

TEST_F(Screens, MessageDialogAnswersOnceAndClearsUp) {
    // Writes the name and the id of the button to the log, so "click0" is the click callback with
    // button 0.
    const auto told = [this](const char* name) { return Callback<int>(dialogs, [name](int id) { ::told += name + std::to_string(id) + " "; }); };
    EXPECT_TRUE(dialogs->ShowDialog({.message = "a", .templ = Qm::DialogManager::TemplateType::NoYes, .action = told("first"), .actionOnClick = told("click")}));
    // One dialog is open already, so this is refused and its callback is never called.
    EXPECT_FALSE(dialogs->ShowDialog({.message = "b", .action = told("second")}));
    Frames(60);
    EXPECT_TRUE(FindObject("MaskPanel"));
    // The second press comes while the dialog closes and must not answer again. The click is told
    // at once, the action only after the closing.
    PressBack();
    PressBack();
    EXPECT_EQ(Told(), "click0 ");
    Frames(60);
    EXPECT_EQ(Told(), "first0 ");
    EXPECT_FALSE(dialogs->IsActiveAnyDialog() || FindObject("MaskPanel"));

    // With -1 the back key has no button to stand for, so the dialog stays.
    dialogs->ShowDialog({.message = "no way back", .action = told("third"), .backKey = -1});
    Frames(60);
    PressBack();
    Frames(60);
    EXPECT_TRUE(dialogs->IsActiveMsgDialog());
    // Reset() removes the dialog without calling its action, and leaves the manager ready for a
    // new one.
    dialogs->Reset();
    Frames(60);
    EXPECT_EQ(Told(), "");
    EXPECT_FALSE(dialogs->IsActiveAnyDialog() || FindObject("MaskPanel"));
    EXPECT_TRUE(dialogs->ShowDialog({.message = "anew"}));
}

TEST_F(Screens, StayDarkFromOneDialogToTheNext) {
    // Lets one frame pass before it looks, so each call also moves the fading on.
    const auto isDark = [this] { return Frames(1), FindObject("Dusk")->Get<Image>()->Tint().a > 0.8f; };
    auto mask = dialogs->TakeMask();
    Frames(20);
    EXPECT_TRUE(isDark());
    // For one frame nobody holds the mask. The dark must last through this gap, or the screen
    // would flicker between two dialogs. Only after 20 frames without a hold is it gone.
    mask = {};
    EXPECT_TRUE(isDark());
    mask = dialogs->TakeMask();
    EXPECT_TRUE(isDark());
    mask = {};
    Frames(20);
    EXPECT_FALSE(isDark());
}

// Its window isn't seen until it's opened, and neither is the mask around it.
TEST_F(Screens, DontFlashWhenADialogIsMade) {
    const auto dialog = World::Top()->Attach(MakeTree(ReadLayout(R"(<Object><DialogBase mask="Mask" dialog="Window"/>
        <Object name="Mask" rect="fill"><Image color="#000000aa"/></Object><Object name="Window" rect="fill"/></Object>)")))->Get<DialogBase>();
    dialog->Start(dialog->Init(false));
    const auto mask = dialog->Owner()->Find("Mask")->Get<Image>();
    // The layout gives the mask a visible colour, so Init() must have hidden it for the frames
    // until the dialog is switched off.
    EXPECT_EQ(mask->GetColor().a, 0);
    Frames(2);
    EXPECT_FALSE(dialog->Owner()->IsOn());
    // The colour of the layout, aa or about 0.67, is back by now, ready for when the dialog opens.
    EXPECT_GT(mask->GetColor().a, 0.5f);
}

TEST_F(Screens, DialogCanBeAnsweredWhileItStillOpens) {
    dialogs->ShowDialog({.message = "a"});
    while (dialogs->IsOpeningMsgDialog()) Frames(1);
    // Hardly any time passes in four frames of a millisecond, so the key comes right after the
    // dialog stops counting as opening.
    for (int i = 0; i < 4; ++i) world.Frame(0.001);       // on a fast display
    PressBack();
    Frames(60);
    EXPECT_FALSE(dialogs->IsActiveMsgDialog() || FindObject("Buttons"));
}

TEST_F(Screens, DialogHasTheBackKeyFromItsRequestOn) {
    Show(Action::Reset, "A");
    Show(Action::Ahead, "B");
    dialogs->ShowDialog({.message = "a question about B"});
    // The dialog has been requested but isn't ready for an answer yet. The key must be swallowed:
    // B isn't left, and the question stays.
    Frames(5);
    PressBack();
    Settle();
    EXPECT_EQ(scenes->GetNowScene(), "B");
    EXPECT_TRUE(dialogs->IsActiveMsgDialog());
}

// The arguments are taken by value, because the routine goes on after the statement that started
// it has ended.
Routine ask(Ref<Qm::DialogManager> dialogs, std::string question) {
    const int button = co_await dialogs->Ask({.message = question});
    told += question + std::to_string(button) + " ";
}

TEST_F(Screens, QuestionsWaitForOneAnother) {
    // All three ask at once, but one dialog is shown at a time, and the next follows when the one
    // before is answered.
    for (auto question : {"first", "second", "third"}) dialogs->Start(ask(dialogs, question));
    for (auto told : {"first0 ", "second0 "}) {
        Frames(60);
        PressBack();
        Frames(60);
        EXPECT_EQ(Told(), told);
    }
    dialogs->Start(ask(dialogs, "late"));
    // "third" is open and "late" still waits. Both get -1, in their order, so that no routine
    // waits forever for an answer.
    dialogs->Reset();
    Frames(60);
    EXPECT_EQ(Told(), "third-1 late-2 ");
    EXPECT_FALSE(dialogs->IsActiveMsgDialog());
}

Routine open(Ref<DialogBase> dialog) {
    co_await dialog->Init();
    co_await dialog->Open({});
}

TEST_F(Screens, DialogOfAScreenGoesWithIt) {
    Show(Action::Reset, "A");
    const auto tree = MakeTree(ReadLayout(R"(<Object name="Window"><DialogBase dialog="Frame"/><Object name="Frame"/></Object>)"));
    const auto dialog = FindObject("AController")->Attach(tree->Copy())->Get<DialogBase>();
    // Started on the scene manager and not on the dialog, so the routine's owner outlives the
    // screen that is about to go.
    scenes->Start(open(dialog));
    Frames(60);
    ASSERT_TRUE(dialog->IsOpen());
    Show(Action::Reset, "B");
    // The reference is null once the object is destroyed. The dialog was never closed, yet B must
    // not stay blocked because of it.
    EXPECT_FALSE(dialog);
    EXPECT_TRUE(FindObject("BController")->Get<TransitionLeader>()->IsInteractable());
}

TEST_F(Screens, HoldsOfBeforeAResetLeaveNewerOnesAlone) {
    const auto input = Qm::InputManager::Instance();
    const auto spinner = Qm::SpinnerManager::Instance();
    // These holds are older than the reset. Releasing them afterwards must not be counted against
    // the lock and the wait taken since.
    auto oldLock = input->TakeLock(), oldWait = spinner->Take();
    input->Reset();
    spinner->Reset();
    const auto lock = input->TakeLock(), wait = spinner->Take();
    oldLock = oldWait = {};
    EXPECT_TRUE(Qm::CanvasManager::GetCanvas(Qm::CanvasManager::CANVAS_ID::FG)->Get<TouchReception>()->IsEnabled());
    EXPECT_TRUE(spinner->IsBusy());
}

TEST_F(Screens, OneDisplayTellsOfAWaitAfterADialogToo) {
    using Qm::SpinnerManager;
    // Each place has its own display. Making room for a dialog must not bring up the other one as
    // well, or one wait would be shown twice.
    for (auto [place, shown, other] : {std::tuple{SpinnerManager::PosType::Center, "NewSpinner", "LoadingChara"},
                                       {SpinnerManager::PosType::RightBottom, "LoadingChara", "NewSpinner"}}) {
        const auto wait = SpinnerManager::Take(place);
        (void)SpinnerManager::MakeRoom();
        EXPECT_TRUE(FindObject(shown) && !FindObject(other));
    }
}

}    // namespace
