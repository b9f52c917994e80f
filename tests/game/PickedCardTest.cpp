// Other screens send the player to the card list for one card.
#include "client/cards/list/CardListCommon.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/MenuManager.h"
#include "client/net/commands/User.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/data/Json.h"
#include "engine/device/Window.h"
#include "tests/support/DataFolder.h"
#include "tests/support/Game.h"

namespace {

using CardListCommon::Mode;
using namespace Qm::SceneNames;

// Each test starts on the home screen with the signed-in player's card ids in cards, in the order
// the user data gives them, so tests can name a card by its index.
struct PickedCard : Game {
    const DataFolder folder;                       // who comes for the first time is told how things work
    Window window{{.width = 720, .height = 1280, .offScreen = true}};
    std::vector<std::uint64_t> cards;

    // The order matters: the request needs a signed-in player, and the ids can be read only once
    // its reply has filled the user data.
    void SetUp() override {
        Game::SetUp();
        SignIn();
        const Running learning = scenes->Start(getMyInfo());
        RunUntil([&] { return !learning; });
        scenes->RequestScene(Action::Reset, kHome, {}, {}, true);
        RunUntil([&] { return IsAt(kHome); });
        for (auto card : Qm::WorkData::Work::User().Cards()) cards.push_back(card.UserCardId());
    }
    static Routine getMyInfo() {
        const auto reply = co_await Qm::Net::Request(Qm::Net::User::GetMyInfo{});
        EXPECT_FALSE(reply.HasError);
    }
    // Sets card and mode before asking for the scene, so both are in place when the list appears.
    void send(std::uint64_t card, Mode mode) {
        CardListCommon::SetSelectCardMode(card, mode);
        scenes->RequestScene(Action::Ahead, kCardListTop, {}, {}, true);
        RunUntil([&] { return IsAt(kCardListTop); });
    }
};

TEST_F(PickedCard, GoesBackToTheScreenThatAsked) {
    send(cards.at(0), Mode::ExtSelect);
    EXPECT_FALSE(Qm::MenuManager::Instance()->IsInteractable()) << "first the card";
    Press(Key::BACK);
    RunUntil([&] { return IsAt(kHome); });
    // Leaving by the back key keeps the card that send handed over.
    EXPECT_EQ(CardListCommon::SelectUserCardId(), cards[0]) << "nothing was picked";

    send(cards[0], Mode::ExtSelect);
    Play("picked_card.play");
    EXPECT_TRUE(IsAt(kHome));
    // The script picks the third card, so the selection moves from index 0 to index 2.
    EXPECT_EQ(CardListCommon::SelectUserCardId(), cards.at(2));
    EXPECT_TRUE(Qm::MenuManager::Instance()->IsInteractable());
}

// Somebody without money: nothing can be done, and the screen says why.
TEST_F(PickedCard, IsSentThereToGrow) {
    // The ids were gathered in SetUp, so emptying the purse here leaves cards.at(3) usable.
    Qm::WorkData::Work::Import(ParseJson(R"({"User":{"Money":0,"RarePt":0,"StoreCoins":{"9":{"Coin":0}}}})"));
    send(cards.at(3), Mode::Training);
    Play("poor_training.play");
    // send stored Training; it has to be gone once the script is over.
    EXPECT_EQ(CardListCommon::GetSelectCardMode(), Mode::None) << "the next visit is a usual one";
}

}    // namespace
