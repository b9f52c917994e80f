/*
 * Tests the two ways of sending below the game's own requests: HxCommand, which wraps a name and
 * parameters in its own JSON, and ClientHttpWebRequest, which posts a plain text to any address.
 * Coroutines started on api send them while frames pass, and store the outcome through pointers.
 * What these point to has to live until the coroutine is done.
 */
#include "client/net/ClientHttpWebRequest.h"
#include "client/net/webapi/HxCommand.h"
#include "tests/support/WithServer.h"

namespace {

using namespace Orvane::Hx::WebApi;

struct Transport : WithServer {
    struct Ping : HxCommand { std::string Name() const override { return "test.Ping"; } };

    Ping ping;
    std::vector<HxCommandResult> results;
};

Routine execute(HxCommand* command, std::vector<HxCommandResult>* results) { results->push_back(co_await command->ExecuteAsync()); }

TEST_F(Transport, OfCommandsWithoutTheGamesEnvelope) {
    HxClientConfig::Url = server.Api() + "/";
    standin::HttpRequest sent;
    server.Intercept([&](auto& request) {
        sent = request;
        return standin::HttpReply{.body = R"({"resultCode":123,"result":{"ssid":"s1"}})"};
    });
    // The same object is started twice before a frame passes. It can't run twice at once and logs
    // that, yet both callers get a result and neither hangs.
    api->Start(execute(&ping, &results));
    api->Start(execute(&ping, &results));
    EXPECT_NE(Logged.find("HxCommand already running."), Logged.npos);
    Frames(5);
    ASSERT_EQ(results.size(), 2u);
    EXPECT_EQ(results[1].ErrorCode(), "Code:999");
    EXPECT_EQ(sent.body, R"({"command_name":"test.Ping","params":{}})");
    EXPECT_EQ(sent.query.count("_cmd_chk"), 1u);

    // The first reply brought the ssid s1, so the next body carries it between the name and the
    // parameters.
    EXPECT_EQ(ping.Execute().GetResultData<std::string>("ssid", ""), "s1");
    EXPECT_EQ(sent.body, R"({"command_name":"test.Ping","ssid":"s1","params":{}})");
    EXPECT_TRUE(sent.query.empty());

    // A bare HTTP status without a JSON body still has to become a result code.
    server.Intercept([](auto&) { return standin::HttpReply{.status = 503}; });
    EXPECT_EQ(ping.Execute().ResultCode(), HxResultCodes::SERVICE_UNAVAILABLE);
}

Routine send(const Qm::Net::ClientHttpWebRequest* request, std::optional<std::string>* answer) {
    *answer = co_await request->SendRequest("通");
}

TEST_F(Transport, ToAnyAddress) {
    const Qm::Net::ClientHttpWebRequest request{.uri = server.Address() + "/any", .customHeaders = {{"Content-Type", "text/plain"}}};
    std::optional<std::string> answer;
    // Echoes type and body, which shows that the custom header and the UTF-8 text arrive
    // unchanged.
    server.Intercept([](auto& request) { return standin::HttpReply{.body = request.type + " " + request.body}; });
    api->Start(send(&request, &answer));
    Frames(5);
    EXPECT_EQ(answer, "text/plain 通");
    // Without the interceptor nothing answers at this path. The nullopt also has to replace the
    // answer left from the first call.
    server.Intercept({});
    api->Start(send(&request, &answer));
    Frames(5);
    EXPECT_EQ(answer, std::nullopt);
}

}    // namespace
