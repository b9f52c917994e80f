/*
 * Checks how command structs turn into a request: a struct converts to RequestData, and its params
 * are compared as JSON text or looked up by name.
 */
#include "client/net/Command.h"
#include "client/net/commands/Account.h"
#include "client/net/commands/Match.h"
#include "client/net/commands/Mode.h"
#include "client/net/commands/User.h"
#include "client/workdata/enums/Rd.h"
#include "client/workdata/enums/Systems.h"
#include "engine/data/Json.h"

namespace {

using namespace Qm::Net;

TEST(Command, SendsItsParametersByName) {
    // Fields left unset go out as well, lists as [] and numbers as 0. The value 1ull << 60 has to
    // appear with its 19 digits, not rounded or with an exponent.
    const std::pair<RequestData, std::string> cases[]{
        {User::DoDailyLogin{}, "{}"},
        {User::SetDeckName{.DeckId = 3, .DeckName = "A"}, R"({"DeckId":3,"DeckName":"A"})"},
        {Mode::Card::DoTraining{.BaseUserCardId = 1ull << 60, .TrainerUserCardIds = {7}},
         R"({"BaseUserCardId":1152921504606846976,"TrainerUserCardIds":[7],"UseItemIds":[],"UseItemNums":[]})"},
        {Mode::Rd::SetEventDeckOrder{.EventDeck1Order = CSDEF::RD::ORDER::NONE},
         R"({"EventDeck1Order":-1,"EventDeck2Order":0,"EventDeck3Order":0})"},
        {Mode::Vs::Polling{}, "{}"}};
    for (auto& [command, json] : cases) EXPECT_EQ(engine::ToJson(command.params), json) << command.command_name;

    // A struct inside a command becomes a table inside the table, and uScore is read back as a
    // 64-bit integer.
    const RequestData match = Match::EndMatch{.PlayerStats = {.uScore = 2}};
    const auto& stats = match.params.As<engine::Data::Table>().Find("PlayerStats")->As<engine::Data::Table>();
    EXPECT_EQ(stats.Find("uScore")->As<std::int64_t>(), 2);
}

}    // namespace
