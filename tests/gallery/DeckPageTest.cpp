// The pages of the gallery that need the game's own data run inside the game. deck.play touches them and takes pictures.
#include "app/Player.h"
#include "client/common/cards/CardLevel.h"
#include "client/deck/AutoFormation.h"
#include "client/deck/CardDetail.h"
#include "client/deck/DeckCards.h"
#include "client/deck/ExpGaugeObj.h"
#include "client/deck/FormationDataManager.h"
#include "client/deck/OtherDecks.h"
#include "client/formation/FormationRadarChartBaseObj.h"
#include "client/formation/FormationUniformObj.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/match/MatchFormationManager.h"
#include "client/options/OptionPopups.h"
#include "client/platform/AchievementManager.h"
#include "client/platform/GameServicesManager.h"
#include "client/platform/HostFendrilPlugin.h"
#include "client/platform/Platform.h"
#include "client/platform/PushManager.h"
#include "client/platform/PushNotification.h"
#include "client/platform/ReviewManager.h"
#include "client/platform/SNSLink.h"
#include "client/platform/WebViewManager.h"
#include "client/store/coins/StoreCoinRewardObj.h"
#include "client/store/rewards/StrongBoxPopup.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "engine/data/Xml.h"
#include "engine/device/Clipboard.h"
#include "engine/device/Files.h"
#include "engine/device/Window.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"
#include "standin/server/NewPlayer.h"
#include "tests/support/Game.h"

using namespace FormationDataManager;
using Qm::WorkData::Work;

// Deck 1 in the store is the one state that this page works on. OnClickAuto changes it there, and
// show then draws pitch, values and comparison from it.
class DeckPage : public Component, public PointerClickHandler {
    COMPONENT(DeckPage, Component)

    Ref<FormationMainFormationInfo> _pitch;
    Ref<menu::formation::FormationDeckParamObj> _param;
    // Gets the values from before and after a change, while _param gets only the present ones.
    Ref<menu::formation::FormationSimpleDeckParamObj> _change;
    Ref<ExpGaugeObj> _gauge;
    Ref<FormationMainPlayerInfo> _info;

    void OnStart() override {
        // Called for its effect alone, before any deck values are worked out.
        LocalCardData::getLocalCardData(LocalCardData::DATA_TYPE::DECK_USER);
        auto deck = DeckData::Of(Work::User().Decks()[1]);
        // Replaces all decks in the store, so only the one under id 1 is left; the other methods
        // look it up with at(1), which throws if it is missing.
        GetStore().AllDeckData = {{1, deck}};
        // Nothing has changed yet, so the values before and now are the same.
        show(GetDeckParam(1, false));
    }
    // Takes the old values as an argument because the store already holds the new deck by the time
    // this runs; the new values are worked out here.
    void show(const DeckParam& before) {
        const auto& deck = GetStore().AllDeckData.at(1);
        const auto now = GetDeckParam(1, false);
        _pitch->Show(deck.DeckUserCardIds, deck.MatchRole[0], {.formationId = deck.FormationId, .deckId = 1, .clubId = deck.ClubId});
        _param->SetParams(now);
        _change->SetParams(before, now);
    }
    void OnClickAuto() {
        auto& deck = GetStore().AllDeckData.at(1);
        // Has to be taken before the deck is overwritten. show makes the same call for the new
        // values, and would otherwise compare the deck with itself.
        const auto before = GetDeckParam(1, false);
        const auto filled = doAutoFormation(0, 1, {});
        // Without a formation the deck, the pitch and the open card details stay as they are.
        if (filled.IsEmpty()) return;
        deck.FormationId = filled.formationId;
        deck.DeckUserCardIds = filled.userCardIds;
        // rolePos counts from 1 and has 0 for a role that nobody holds. A 3 therefore picks
        // userCardIds[2], and a 0 stores card id 0.
        for (std::size_t role = 0; role < deck.MatchRole.size(); ++role)
            deck.MatchRole[role] = filled.rolePos[role] ? filled.userCardIds[filled.rolePos[role] - 1] : 0;
        show(before);
        // The details may belong to a card that has just left the team, so the panel is closed.
        _info->Owner()->SetActive(false);
    }
    // Only a touch on a card sets new details. A touch beside the cards keeps the panel's target,
    // so the panel shows whenever that id isn't 0, and is hidden when it is.
    void OnPointerClick(const PointerEvent& event) override {
        if (const auto card = event.over->GetAbove<FormationMainCardInfo>()) _info->setCardDetailData(card->TargetUserCardId(), 1);
        _info->Owner()->SetActive(_info->TargetUserCardId());
    }
    void OnClickPage() { _info->ChangePage(); }
    Routine OnClickExp() {
        // Starts halfway between entries 3 and 4 and gains just enough to land on entry 6. If
        // those entries were 300, 500 and 900, the gauge would start at 400 and gain 500.
        const auto levels = Qm::CardUtil::GetLevelExpList(1001, 0);
        const auto before = (levels.at(3) + levels.at(4)) / 2;
        _gauge->SetData(before, levels.at(6) - before, levels);
        _gauge->Init();
        // Init has already put the gauge at its start, so when ExpUpable says no it simply stays
        // there.
        if (_gauge->ExpUpable()) co_await _gauge->Play();
    }
    // As after a match: from the second rank into the fourth.
    void OnClickGrowth() {
        // Each state gets a small work tree of its own, so the player's real work data isn't
        // touched. Both have the same formation and bonus points and differ only in Exp, which is
        // what the dialog has to show growing.
        const auto state = [](int exp) {
            const auto tree = std::make_shared<Qm::WorkData::WorkTree>();
            tree->dic = {{"FormationId", 9}, {"TFormation", Data::Table{{"Exp", exp}, {"BonusPt", 2}}}};
            return Qm::WorkData::Common::FormationWork{Qm::WorkData::WorkNode(tree)};
        };
        Qm::DialogManager::Instance()->ShowTacticalFormation(state(450), state(1200));
    }
};

STORED(DeckPage, _pitch, _param, _change, _gauge, _info)
HANDLERS(DeckPage, OnClickAuto, OnClickExp, OnClickGrowth, OnClickPage)

// The player's team meets another one, whose deck a league has brought.
class TeamsPage : public Component {
    COMPONENT(TeamsPage, Component)

    Ref<FormationUniformObj> _home, _away;
    Ref<FormationRadarChartBaseObj> _radar, _compared;     // of the first deck, and of the second one beside it

    void OnStart() override {
        using SIDE = UniformIconObj::SIDE;
        // Reads what was imported under Result.Mode.League.GetLeagueDeck, so a test has to import
        // that before it requests this scene.
        LeagueDataManager::OtherUserDeckWork = Work::Result().Mode().League().GetLeagueDeck();
        LocalCardData::getLocalCardData(LocalCardData::DATA_TYPE::DECK_USER);
        // Fills either side, and tells them apart by comparing with _home. Both formation icons
        // can be clicked, but only the home side's uniform icon. The colour goes second in the
        // first uniform and third in the second.
        const auto show = [&](Ref<FormationUniformObj> team, std::uint32_t total, Callback<> onDeck, int color) {
            team->SetDataCommon(total, team == _home);
            team->SetDataIconFormation(1, 1, onDeck, IconState::CLICK_ENABLE);
            team->SetDataIconUniform(SIDE::HOME, team == _home ? IconState::CLICK_ENABLE : IconState::CLICK_DISABLE,
                                     {1, std::uint32_t(color), 2}, {1, 2, std::uint32_t(color)});
        };
        // The home total comes from the player's first deck, whereas the away side is simply given
        // 0.
        show(_home, LocalCardData::TotalOf(GetDeckParam(1, true).Param.Now), {this, &TeamsPage::changeOwnDeck}, 1);
        const auto first = GetDeckParam(1, true).Param.Now;
        _radar->init(first, false);
        // Handing over the first deck's values as well lets this chart compare the two decks,
        // unlike _radar, which gets one set.
        _compared->init(GetDeckParam(2, true).Param.Now, false, first);
        show(_away, 0, {this, &TeamsPage::lookAtOpponent}, 3);
    }
    void changeOwnDeck() { open(CSDEF::MATCH::TYPE::CHAMP_ROAD, true); }
    void lookAtOpponent() { open(CSDEF::MATCH::TYPE::LEAGUE, false); }
    // The scene's name doesn't say whose team is meant, so that is left with MatchFormationManager
    // first; the request has to come second.
    void open(CSDEF::MATCH::TYPE type, bool isOwn) {
        MatchFormationManager::SetInfo(type, CSDEF::TEAM::SIDE::HOME, isOwn);
        Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Ahead, "FormationMain");
    }
};

STORED(TeamsPage, _home, _away, _radar, _compared)

class LanguagePage : public Component {
    COMPONENT(LanguagePage, Component)

    Ref<OptionPopup> _popup;

    void OnStart() override { _popup->Show(); }
};

STORED(LanguagePage, _popup)

// A button for each thing that the game asks of the phone.
class PhonePage : public Component {
    COMPONENT(PhonePage, Component)

    Ref<Text> _told;

    // The text and the link go to the list of apps along with the path of the app's icon.
    void OnClickShare() { Qm::SNSLink::OpenListWindow("VMARDで対戦しよう!", "jp.orvane.vmard://room_friend=123-456", Qm::SNSLink::GetAppIconPath()); }
    // Reads the clipboard back through OnClickPaste, so the label shows what has really arrived
    // there and not just the text that was sent.
    void OnClickCopy() {
        Qm::SNSLink::CopyClipboard("123-456");
        OnClickPaste();
    }
    void OnClickPaste() { _told->SetText(Clipboard::Get()); }
    void OnClickReview() {
        // The count is raised before Show is called, so Show already meets the higher one.
        Qm::ReviewManager::AddCnt(2);
        Qm::ReviewManager::Instance()->Show();
    }
    // SignIn doesn't deliver its outcome here, so the routine waits until IsAuthenticated holds
    // before it asks for the name. As long as the sign-in isn't through, the label keeps its old
    // text.
    Routine OnClickSignIn() {
        Qm::GameServicesManager::SignIn({}, false);
        co_await Until(Qm::GameServicesManager::IsAuthenticated);
        _told->SetText(Qm::GameServicesManager::GetName());
    }
    void OnClickSavedGame() {
        Qm::GameServicesManager::CloudSave("シーズン 3 の監督", [](bool, auto&&) {});
        Qm::GameServicesManager::ShowSaveDataUI();
    }
    void OnClickDevice() {
        const auto memory = Device::Memory();
        // Argument 1, the game's own memory, is shown without decimals; then come the total and
        // the battery's percentage.
        _told->SetText(Format("{0}　{1:f0} / {2} MB　電池 {3}%", Device::Model(), memory.game, memory.total, Device::Battery().percent));
    }
    void OnClickAchievements() {
        Qm::AchievementManager::Report(Constants::Achievement::CATEGORY::ALL);
        Qm::GameServicesManager::ShowAchievementUI();
    }
    void OnClickNotice() { Qm::PushManager::Instance()->LocalPush(1, 5, "VMARD", "GPが満タンになりました! 試合に出かけましょう。"); }
    void OnClickNews() { WebViewManager::OpenWebViewSite("news/index.php", {}, true); }
    // Hands the message straight to the receiver, as though a push had come in, so no push service
    // is needed. The text has quotation marks inside it.
    void OnClickPush() { PushNotification::Instance()->OnMessageReceived({{"message", "友だちが\"対戦\"を待っています"}}); }
};

STORED(PhonePage, _told)
HANDLERS(PhonePage, OnClickShare, OnClickCopy, OnClickPaste, OnClickReview, OnClickSignIn, OnClickSavedGame, OnClickDevice, OnClickAchievements, OnClickNotice, OnClickPush, OnClickNews)

// What matches and events hand out.
class GainsPage : public Component {
    COMPONENT(GainsPage, Component)

    Ref<StoreCoinRewardObj> _coins;
    Ref<StrongBoxPopup> _box;

    void OnClickCoins() {
        using enum StoreCoinRewardObj::ItemParam::Type;
        // The rows with a value add 60 + 15 + 25 = 100 to the 1240 at the start, which makes 1340.
        // The Title row has no value and is just a heading among them. The popup's own Close is
        // its callback.
        _coins->Open({.storeId = 2, .height = 450, .initTotalValue = 1240, .itemList = {{Nonmal, "試合に勝利", 60}, {Nonmal, "ゴール", 15}, {Title, "キャンペーン"}, {Nonmal, "連勝ボーナス", 25}}},
                     {_coins, &StoreCoinRewardObj::Close});
    }
    void OnClickItems() {
        using enum CSDEF::REWARD::CATE;
        Qm::DialogManager::Instance()->ShowItemGet({{.Cat1 = ITEM, .Cat2 = 1, .Cat3 = 7, .Num = 2}, {.Cat1 = ITEM, .Cat2 = 3, .Cat3 = 2, .Num = 10},
                                                    {.Cat1 = EB, .Num = 50, .IsMail = true}}, "ミッションの報酬を受け取りました。", "報酬");
    }
    // The number comes from the button in the layout and is turned into a box kind unchecked by
    // range; only RAINBOW asks for the short type.
    void OnClickBox(int kind) {
        const auto box = CSDEF::REWARD::BOX(kind);
        _box->Open({.cate1 = CSDEF::REWARD::CATE::ITEM, .cate2 = 1, .cate3 = 2, .num = 3, .box = box, .closeSec = 2, .isShortType = box == CSDEF::REWARD::BOX::RAINBOW});
    }
};

STORED(GainsPage, _coins, _box)
HANDLERS(GainsPage, OnClickCoins, OnClickItems, OnClickBox)

namespace {

// Searches the folders in this order, and the first one with the file wins, so a gallery layout
// hides a shared one of the same name. ReadLayout gets this function too, so layouts named inside
// a layout are found in the same way.
Draft layout(const std::string& name) {
    for (const std::string folder : {"tests/gallery/", "content/shared/", "content/bundles/qm/menu/option/option_main/"})
        if (const auto text = Files::Read(folder + name + ".layout.xml")) return ReadLayout(ParseXml(*text), layout);
    throw std::runtime_error("there is no layout " + name);
}

// A source of scenes for the game. Names outside the list give an empty tree, which leaves scenes
// such as FormationMain to the game itself. "Deck" gives an object Deck with the contents of
// DeckPage.layout.xml below it, named DeckController.
Tree makeScreen(const std::string& name) {
    constexpr std::string_view PAGES[] = {"Deck", "Teams", "Language", "Phone", "Gains", "Events"};
    if (!std::ranges::count(PAGES, name)) return {};
    auto scene = std::make_unique<Object>(name);
    scene->Attach(MakeTree(layout(name + "Page").ToData()))->SetName(name + "Controller");
    return scene;
}

// Steps one level down and returns a copy, so calls can be nested: in(in(user, "Decks"), "2") is
// the deck with id 2.
Data in(const Data& data, std::string_view name) { return *data.As<Data::Table>().Find(name); }

// Runs a gallery page within the full game. The window is off screen and lives as long as the
// test.
struct DeckGallery : Game {
    Window window{{.width = 720, .height = 1280, .offScreen = true}};

    void Show(const std::string& scene, const std::string& play) {
        // The list of sources belongs to Scene and outlasts a single test, so the static adds
        // makeScreen only on the first call in the process.
        [[maybe_unused]] static const bool added = (Scene::AddSource(makeScreen), true);
        scenes->RequestScene(Action::Reset, scene);
        // The play file runs on game time: every frame counts as a sixtieth of a second, however
        // long it takes to compute. The loop ends when the player has ended, whether it failed or
        // not.
        Player player;
        player.Play("tests/gallery/" + play);
        while (!player.HasEnded()) world.Frame(1 / 60.);
        // A step that failed in the play file becomes a failed test only here.
        EXPECT_FALSE(player.HasFailed());
    }
};

TEST_F(DeckGallery, TeamsBeforeAMatchShowTheirDecks) {
    ShowRichPlayer();
    // The opponent is made up on the spot as player 2. Its deck 2 and all its cards are then put
    // in the shape of a league's answer.
    const Data user = in(standin::NewPlayer(2, Clock::UtcNow(), true).Work, "User");
    const Data deck = Data::Table{{"Deck", in(in(user, "Decks"), "2")}, {"Cards", in(user, "Cards")}};
    // Has to come after ShowRichPlayer and before the page starts, since TeamsPage reads this path
    // in its OnStart.
    Work::Import(Data::Table{{"Result", Data::Table{{"Mode", Data::Table{{"League", Data::Table{{"GetLeagueDeck", deck}}}}}}}});
    Show("Teams", "own_team.play");
    Show("Teams", "teams.play");
    // The decks are kept in static data that outlives the fixture; without this the next test
    // would begin with them.
    clearAllStaticData();
}

TEST_F(DeckGallery, DecksShowWhatTheyAreWorth) {
    ShowRichPlayer();
    Show("Deck", "deck.play");
    // Worked out after the play file has run, so it belongs to the deck as the touches left it.
    // One text on the screen has to match it exactly.
    const std::string total = std::to_string(LocalCardData::TotalOf(GetDeckParam(1, false).Param.Now));
    EXPECT_TRUE(std::ranges::any_of(FindAll<Text>(), [&](auto text) { return text->GetText() == total; })) << total;
    clearAllStaticData();
}

TEST_F(DeckGallery, ThePhoneDoesWhatItIsAskedFor) {
    using namespace HostFendrilPlugin;
    // HasService and Answers are global, so the end of the test puts both back for those that
    // follow.
    HasService = true;
    // Two questions about the recommendation banner get answers of their own; all others are
    // passed on to Off, the usual reply.
    Answers = [](const std::string& question) { return question == "isEnableRecommendBanner" ? "on" : question == "getRecommendUnreadCount" ? "success=3" : Off(question); };
    ShowRichPlayer();
    // Makes sure that the page starts signed out, so that its sign-in button has something to do.
    // The second call leaves no signed-in player behind.
    Qm::GameServicesManager::SignOut();
    Show("Phone", "phone.play");
    Qm::GameServicesManager::SignOut();
    HasService = false;
    Answers = Off;
}
TEST_F(DeckGallery, CoinsCountUpAndTreasureBoxesOpen) { Show("Gains", "gains.play"); }

TEST_F(DeckGallery, EventsTellWhoLeadsAndWhatThereIsToWin) {
    ShowRichPlayer();
    Show("Events", "events.play");
}

TEST_F(DeckGallery, AnotherLanguageStartsTheGameAnew) {
    SignIn();
    Show("Language", "language.play");
    Qm::Net::User::SetOption kept;
    // Reads the option from the server's copy of the player and not from the client, which proves
    // that the choice was sent and kept. The player is found by the id that the client saved at
    // sign-in.
    Read(kept, in(in(server.GetPlayer(Qm::UserSaveData::LoadPlayerId()).Work, "User"), "Option"));
    EXPECT_EQ(CSDEF::OPTION::LANGUAGE(kept.LanguageText), CSDEF::OPTION::LANGUAGE::CHT);
    EXPECT_EQ(CSDEF::OPTION::LANGUAGE_VOICE(kept.LanguageVoiceId), CSDEF::OPTION::LANGUAGE_VOICE::DALLO_ENG);
}

}    // namespace
