// Three screens with everything that a screen may call up. visit.play walks through them and takes pictures:
// build/visit_*.png.
#include "app/Player.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/FadeManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/store/Store.h"
#include "client/workdata/nodes/Common.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "engine/data/Xml.h"
#include "engine/device/Files.h"
#include "engine/device/Window.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Text.h"
#include "tests/support/DataFolder.h"
#include "tests/support/Game.h"

using Qm::DialogManager;
using Qm::SceneManager;

// One class serves all three screens and tells them apart by the name of its object. The OnClick
// methods answer the layout's buttons; those that ask something write the chosen button into
// _answer, where the pictures show it.
class VisitedScreen : public Component, public Qm::ISceneInfo::BackKey {
    COMPONENT(VisitedScreen, Component)

    Ref<Text> _title, _answer;

    void OnCreated() override { _title->SetText(Name()); }
    // Cuts the name before "Controller", so "FirstController" gives "First". A name without that
    // word stays whole, because substr then runs to the end.
    std::string Name() const { return Owner()->Name().substr(0, Owner()->Name().find("Controller")); }
    Callback<int> Tell() { return {this, [this](int button) { _answer->SetText("answer " + std::to_string(button)); }}; }

public:
    bool Enable() override { return true; }

    void OnAppearSceneStart() {
        Qm::BgManager::Instance()->SetBg(Qm::BgManager::Id::Basic);
        Qm::FadeManager::FadeIn(0.3);
        Qm::MenuManager::Instance()->SetBarsActive(true);
    }
    // First leads to Second, and every other screen to Third.
    void OnClickNext() { SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, Name() == "First" ? "Second" : "Third"); }
    void OnClickAsk() {
        DialogManager::Instance()->ShowDialog({.message = "青井 陸 の限界突破を行います。\nよろしいですか？",
                                               .templ = DialogManager::TemplateType::NoYes,
                                               .title = "限界突破",
                                               .action = Tell()});
    }
    // Puts rows of many kinds into one dialog: number pairs that rise and fall, text, a bare
    // number, an icon and a centred line, above two icons.
    void OnClickRows() {
        const auto icon = Resources::Load<Sprite>("ui/coin");
        DialogManager::Instance()->ShowDialog({.message = "カードが強くなりました。",
                                               .templ = DialogManager::TemplateType::CancelNoYes,
                                               .title = "強化の結果",
                                               .size = DialogManager::SizeType::Large,
                                               .iconInfo = {.spriteList = {icon, icon}, .width = 64, .height = 64},
                                               .addContents = {MessageDialog::CreateAddItem("レベル", 12, 15),
                                                               MessageDialog::CreateAddItem("オフェンス", 780, 804, true),
                                                               MessageDialog::CreateAddItem("スキル", "ループシュート"),
                                                               MessageDialog::CreateAddItem(24u),
                                                               MessageDialog::CreateAddItem(icon, 1250, 1130),
                                                               MessageDialog::CreateAddItem("次の限界突破で新しいセンスを覚えます。", Alignment::MIDDLE_CENTER, true)}});
    }
    void OnClickItems() {
        using enum CSDEF::REWARD::CATE;
        // One item has no number and the other goes to the mail, so both ways of showing an item
        // are seen together.
        DialogManager::Instance()->ShowItemGet({{.Cat1 = CARD}, {.Cat1 = MONEY, .Num = 12000, .IsMail = true}}, "ログインボーナスです。", "アイテム獲得", {}, true);
    }
    void OnClickHeal() {
        using enum NBDialogHealManager::TYPE_HEAL_SELECT;
        // The heal dialog answers with its own enum, so a small lambda turns the choice into the
        // int that Tell expects. It keeps a copy of tell, since the answer comes after this method
        // has returned.
        const auto tell = Tell();
        DialogManager::Instance()->ShowNBHealSelect(Constants::Menu::Match::CostType::GP, {GP_PB, GP_HEAL, GP_HEAL_HALF}, 20, 12,
                                                    {this, [tell](auto choice) { tell(int(choice)); }}, false, false, true);
    }
    // The tips run for two seconds while the screen stays usable by the script; without the stop
    // they would go on.
    Routine OnClickTips() {
        Qm::SpinnerManager::Instance()->StartTips({1});
        co_await Seconds(2);
        Qm::SpinnerManager::Instance()->StopTips();
    }
    Routine OnClickWait() {
        // The spinner lasts as long as this variable, so it goes when the routine ends after a
        // second.
        const auto spinner = Qm::SpinnerManager::Take();
        co_await Seconds(1);
    }
};

STORED(VisitedScreen, _title, _answer)
HANDLERS(VisitedScreen, OnClickNext, OnClickAsk, OnClickRows, OnClickItems, OnClickHeal, OnClickTips, OnClickWait)
MESSAGES(VisitedScreen, OnAppearSceneStart)

namespace {

// Reads a layout from the tests' folder if there is one, else from the shared content, and hands
// itself to ReadLayout so that layouts named inside are found the same way. If neither file
// exists, value() throws.
Draft layout(const std::string& name) {
    const auto own = Files::Read("tests/game/" + name + ".layout.xml");
    return ReadLayout(ParseXml(own ? *own : Files::Read("content/shared/" + name + ".layout.xml").value()), layout);
}

// Builds the three test screens from one layout. For any other name it returns an empty tree, so
// it offers nothing for the game's own scenes.
Tree makeScreen(const std::string& name) {
    if (name != "First" && name != "Second" && name != "Third") return {};
    auto scene = std::make_unique<Object>(name);
    // The added "Controller" is what VisitedScreen::Name cuts off again.
    scene->Attach(MakeTree(layout("VisitedScreen").ToData()))->SetName(name + "Controller");
    return scene;
}

struct Visit : Game {
    Window window{{.width = 720, .height = 1280, .offScreen = true}};
};

TEST_F(Visit, DialogsFadesAndTheBackKey) {
    // A static is set once in a process, so the source is added a single time even if the test is
    // repeated.
    [[maybe_unused]] static const bool added = (Scene::AddSource(makeScreen), true);
    scenes->RequestScene(Action::Reset, "First");
    Play("visit.play");
    // After the whole walk no dialog, wait or mask may be left behind.
    EXPECT_FALSE(dialogs->IsActiveAnyDialog() || Qm::SpinnerManager::Instance()->IsBusy() || FindObject("MaskPanel"));
    EXPECT_TRUE(Qm::MenuManager::Instance()->IsInteractable());
    ASSERT_EQ(scenes->BackStack().size(), 2u);    // the home screen, and the first one
}

// Fails only after half a second, so that the error comes while the player is in the middle of its
// script.
Routine fail() {
    co_await Seconds(0.5);
    throw std::runtime_error("a screen that breaks off");
}

TEST_F(Visit, EndsWithTheFirstErrorOfTheGame) {
    // Gives the test its own data folder, and must stand before the script is written into it.
    const DataFolder files;
    Files::Write(Files::DataFolder / "look.play", "wait 1\nwait 1\n");
    Player player;
    player.Play(Files::DataFolder / "look.play");
    scenes->Start(fail());
    // The end alone could also mean a finished script; HasFailed below tells the two apart.
    RunUntil([&] { return player.HasEnded(); });
    EXPECT_TRUE(player.HasFailed());
}

}    // namespace
