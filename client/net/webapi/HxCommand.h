#pragma once

#include "client/net/webapi/HxResult.h"

#include "client/Client.h"

namespace Orvane::Hx::WebApi {

// A look at the reply to a command.
class HxCommandResult {
public:
    HxCommandResult() = default;
    explicit HxCommandResult(Data::Table reply) : Raw(std::move(reply)) {}

    Data::Table Raw;

    HxResultCodes ResultCode() const;          // OTHER if there is none that is known
    std::string ErrorCode() const;
    std::string ErrorMessage() const { return GetData<std::string>("errorMessage", ""); }
    std::string DebugMessage() const { return GetData<std::string>("debugMessage", ""); }
    double ProcessTime() const { return GetData("processTime", 0.0); }
    Data::Table GetResult() const { return GetData("result", Data::Table()); }
    Data::Table GetGameState() const { return GetData("gameState", Data::Table()); }

    // What the reply or its result section has under that name, if it is a T.
    template <class T> T GetData(std::string_view name, T other) const { return read(Raw, name, other); }
    template <class T> T GetResultData(std::string_view name, T other) const { return read(GetResult(), name, other); }

private:
    template <class T>
    static T read(const Data::Table& table, std::string_view name, const T& other) {
        const Data* found = table.Find(name);
        const T* value = found ? std::get_if<T>(&found->value) : nullptr;
        return value ? *value : other;
    }
};

// A command that sends itself, without the game's envelope around it. The game has none of these.
class HxCommand {
public:
    virtual ~HxCommand() = default;
    virtual std::string Name() const = 0;

    std::string CreateRequestMessage(const Data::Table& parameters) const;
    HxCommandResult Execute(const Data::Table& parameters = {}) const;
    Answer<HxCommandResult> ExecuteAsync(const Data::Table& parameters = {});    // who stops to wait aborts it

private:
    std::weak_ptr<void> _running;
};

}    // namespace Orvane::Hx::WebApi
