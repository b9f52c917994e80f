/*
 * Tests single web requests against small local servers. A request is under way as soon as it is
 * constructed and moves on when StepAll or its own Wait is called; destroying it early drops it.
 * Once it is done, it tells its status, headers, body and error.
 */
#include "engine/net/WebRequest.h"
#include "standin/server/HttpServer.h"
#include "tests/support/BareServer.h"

namespace {

using engine::WebRequest;
using standin::HttpReply;

// Several rounds, because a redirect or a large body may take more than one step.
void settle() { for (int i = 0; i < 3; ++i) WebRequest::StepAll(true); }

TEST(WebRequest, TellsHowItWent) {
    const standin::HttpServer server(0, {}, [](const standin::HttpRequest& request) -> HttpReply {
        if (request.path == "/moved") return {.status = 302, .headers = {{"Location", "/new"}}};
        if (request.path == "/new") return {.body = std::string(3'000'000, 'x'), .headers = {{"X-Case", "Kept"}}};
        return {.status = 404, .body = request.method + request.body, .headers = {{"X-Case", "Kept"}}};
    });
    // A request with a body goes out as POST, which the 404 reply sends back as "POSTtext".
    const WebRequest moved({.url = server.Address() + "/moved"}), missing({.url = server.Address() + "/?", .body = "text"});
    EXPECT_FALSE(moved.IsDone());
    EXPECT_EQ(WebRequest::CountUnderWay(), 2);
    settle();
    EXPECT_TRUE(moved.IsDone() && moved.Error().empty());
    EXPECT_EQ(moved.Body().size(), 3'000'000u);
    EXPECT_EQ(missing.Body(), "POSTtext");
    EXPECT_EQ(missing.Status(), 404);
    // A 404 counts as an error, but status and body stay readable.
    EXPECT_FALSE(missing.Error().empty());
    for (auto* request : {&moved, &missing})
        EXPECT_EQ(std::ranges::count(request->Headers(), "X-Case", &WebRequest::Header::name), 1);
}

TEST(WebRequest, LetsSilentServersWaitAlone) {
    const BareServer silent(nullptr);
    const auto patience = std::exchange(WebRequest::Patience, std::chrono::milliseconds(200));
    // With a time limit of 30 this one is still waiting after the rounds below, while the dropped
    // one leaves the count as soon as its scope ends.
    const WebRequest slow({.url = silent.Address(), .timeOut = 30});
    { const WebRequest dropped({.url = silent.Address()}); }
    EXPECT_EQ(WebRequest::CountUnderWay(), 1);
    settle();
    EXPECT_FALSE(slow.IsDone());
    WebRequest::Patience = patience;
}

TEST(WebRequest, GivesUpOnSilentServers) {
    const BareServer silent(nullptr);
    // Wait returns although the server says nothing, because mostSilence ends the request.
    WebRequest request({.url = silent.Address(), .mostSilence = 1});
    request.Wait();
    EXPECT_TRUE(request.WasSilent());
}

TEST(WebRequest, TakesNoMoreThanItWants) {
    const standin::HttpServer server(0, {}, [](auto&) { return HttpReply{.body = std::string(1000, 'x')}; });
    // The limit itself is still allowed: 1000 bytes fit into 1000, but not into 999.
    const WebRequest enough({.url = server.Address(), .mostBytes = 1000}), tooMuch({.url = server.Address(), .mostBytes = 999});
    settle();
    EXPECT_EQ(enough.Error(), "");
    EXPECT_NE(tooMuch.Error(), "");
}

TEST(WebRequest, RefusesWhatIsNoWebAddress) {
    // A scheme other than the web's, no address at all, and a port where nobody is expected to
    // listen. They end with an error and the status 0, as no HTTP reply came.
    for (auto url : {"file:///etc/hostname", "", "http://127.0.0.1:1"}) {
        const WebRequest request({.url = url});
        settle();
        EXPECT_TRUE(request.IsDone() && !request.Error().empty() && request.Status() == 0) << url;
    }
}

}    // namespace
