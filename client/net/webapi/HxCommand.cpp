/*
 * Turns a command's parameters into a JSON request, and the reply or its absence into an
 * HxCommandResult. Execute() waits for the reply and ExecuteAsync() returns an answer to wait for,
 * but both build the message alike and end in read() or fail(), so callers find the same kind of
 * result after a failure. The session id is shared state: read() stores it and later requests
 * carry it.
 */
#include "client/net/webapi/HxCommand.h"

#include "client/net/webapi/HxClient.h"
#include "engine/data/Json.h"
#include "engine/text/Format.h"

namespace Orvane::Hx::WebApi {

HxResultCodes HxCommandResult::ResultCode() const {
    // A number that the enum doesn't have becomes OTHER: 404 stays NOT_FOUND, while 502 becomes
    // 999.
    const auto code = HxResultCodes(GetData("resultCode", std::int64_t(HxResultCodes::OTHER)));
    return IsDefined(code) ? code : HxResultCodes::OTHER;
}

std::string HxCommandResult::ErrorCode() const {
    const std::string code = GetData<std::string>("errorCode", "");
    return code.empty() ? Format("Code:{0}", int(ResultCode())) : code;
}

namespace {

HxCommandResult read(std::string_view reply) {
    const HxCommandResult result(ParseJson(reply).As<Data::Table>());
    // A reply without a session id leaves the earlier one in place.
    if (const auto session = result.GetResultData<std::string>("ssid", ""); !session.empty())
        HxClientConfig::SessionID = session;
    return result;
}

HxCommandResult fail(const std::string& name, int code, const std::string& message) {
    return HxCommandResult({{"commandName", name}, {"resultCode", code}, {"gameState", Data::Table()},
                            {"result", Data::Table()}, {"errorMessage", ""}, {"debugMessage", message}});
}

// The name is taken by value, as the caller's temporary is gone once this waits. Nothing reads
// running: the coroutine holds it so that _running doesn't expire before the command has ended or
// been dropped.
Answer<HxCommandResult> finish(std::string name, Answer<HxReply> sent, std::shared_ptr<void> running) {
    const HxReply reply = co_await std::move(sent);
    co_return reply.Text ? read(*reply.Text) : fail(name, reply.Status.value_or(int(HxResultCodes::OTHER)), "");
}

}    // namespace

std::string HxCommand::CreateRequestMessage(const Data::Table& parameters) const {
    Data::Table message{{"command_name", Name()}};
    if (!HxClientConfig::SessionID.empty()) message["ssid"] = HxClientConfig::SessionID;
    message["params"] = parameters;
    return ToJson(message);
}

HxCommandResult HxCommand::Execute(const Data::Table& parameters) const {
    try {
        return read(HxClient::Request(CreateRequestMessage(parameters)));
    } catch (const HxException& error) {
        return fail(Name(), int(error.ResultCode), error.what());
    }
}

Answer<HxCommandResult> HxCommand::ExecuteAsync(const Data::Table& parameters) {
    if (!_running.expired()) {
        Log("HxCommand already running.");
        return {};
    }
    const auto running = std::make_shared<char>();
    _running = running;
    return finish(Name(), HxClient::RequestAsyncWWW(CreateRequestMessage(parameters)), running);
}

}    // namespace Orvane::Hx::WebApi
