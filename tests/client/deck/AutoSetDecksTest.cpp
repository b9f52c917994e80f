// Decks that fill themselves are saved on the server.
#include "client/common/events/EventCommon.h"
#include "client/net/commands/User.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "tests/client/master/MasterTables.h"
#include "tests/support/WithServer.h"

using Qm::WorkData::Work;

namespace {

// The tables can only be written once the account has arrived, because they are made for the cards
// the player has and for the formation of one of the decks. The test therefore signs in first and
// calls know() afterwards.
struct AutoSetDecks : WithServer {
    static void use(const std::string& name, const std::string& source) { Qm::MasterDataContainer::Add({{name, MasterTables::table(source)}}); }
    // The container is reached through static calls, so the tables would outlive this fixture and
    // be found by the next test.
    void TearDown() override { Qm::MasterDataContainer::Clear(); }

    // Every card of the player can play everywhere.
    void know(std::uint32_t formation) {
        // Names and values grow side by side, so each column added needs its value in the same
        // step. A card 1001 becomes "1001, 1001, 1, 0, 2, 50 ...": its own number serves as its
        // player, which makes each card number a different player.
        std::string columns = "id\tcard_player_id\tcard_rarity_id\tcard_series_id\tpos_cat_id", values = "\t1\t0\t2", rows;
        for (std::string kind : {"ofe", "tec", "stm", "def", "pow", "spd"})
            for (std::string bound : {"_min", "_max", "_lbmax"}) columns += "\t" + kind + bound, values += "\t50";
        for (std::string role : {"gk", "cb", "rsb", "lsb", "dmf", "rmf", "lmf", "cmf", "omf", "rwg", "lwg", "st", "cf"})
            columns += "\tpos_apt_" + role, values += "\t2";
        for (auto card : Work::User().Cards()) rows += Format("{0}\t{0}", card.CardId()) + values + "\n";
        use("MasterCard", columns + "\n" + rows);
        use("MasterCardRarity", "id\tcard_rarity_id\tcard_series_id\tmax_card_level\n1\t1\t0\t50\n");
        use("MasterCardLevel", "id\tcard_rarity_id\tcard_series_id\tcard_level\treq_card_exp\n1\t1\t0\t1\t0\n");
        std::string roles = "id", row = std::to_string(formation);
        // One goalkeeper and ten forwards, eleven roles in all.
        for (int place = 1; place <= 11; ++place) roles += Format("\tpos{0}_role", place), row += place == 1 ? "\tGK" : "\tCF";
        use("MasterFormation", roles + "\n" + row + "\n");
    }
};

TEST_F(AutoSetDecks, FillsAndSavesThem) {
    SignIn();
    EXPECT_FALSE(Send(Qm::Net::User::GetMyInfo{}).HasError);    // brings the account
    know(Work::User().Decks()[2].FormationId());
    // The first place is empty beforehand, so the full places below are the work of the event.
    EXPECT_EQ(Work::User().Decks()[2].GetPosUserCardIds()[0], 0);
    const Running running = api->Start(EventCommon::AutoSetDecks({2, 3}, false));
    // The limit turns an event that doesn't end into failed expectations instead of a test that
    // hangs.
    for (int frame = 0; frame < 10000 && running; ++frame) Frames(1);
    for (const int id : {2, 3}) {
        const auto cards = Work::User().Decks()[id].GetPosUserCardIds();
        EXPECT_EQ(std::ranges::count(cards, 0u), 0) << id;
        EXPECT_GT(Work::User().Decks()[id].CpPosIndex(), 0) << id;
    }

    Presses = {1};                                     // out of the error dialog
    // Card 1 stands in two places, and the request has to come back with an error.
    EXPECT_TRUE(Send(Qm::Net::User::SetDeck{.DeckId = 2, .PosUserCardIds = {1, 1}}).HasError);
}

}    // namespace
