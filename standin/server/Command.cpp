#include "standin/server/Command.h"

#include <map>

namespace standin {

namespace {

auto& all() { static std::map<std::string_view, Command> commands; return commands; }

}    // namespace

Commands::Commands(std::initializer_list<Command> commands) {
    for (auto& command : commands) all()[command.Name] = command;
}

const Command* Commands::Find(std::string_view name) {
    const auto found = all().find(name);
    return found == all().end() ? nullptr : &found->second;
}

}    // namespace standin
