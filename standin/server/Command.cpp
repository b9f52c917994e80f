/*
 * Keeps the commands by name: Commands objects enter their lists, Find looks names up and gives
 * null for an unknown one.
 */
#include "standin/server/Command.h"

#include "standin/server/Accounts.h"

#include <map>
#include <stdexcept>

namespace standin {

namespace {

// A static inside a function exists at its first use, whichever file's Commands object is made
// first.
auto& all() { static std::map<std::string_view, Command> commands; return commands; }

}    // namespace

Owner OwnerOf(Player& player, engine::DateTime now) {
    const Value work(player.Work);
    return {work["User"], work["Mode"], Value(player.Notes), now};
}

Commands::Commands(std::initializer_list<Command> commands) {
    for (auto& command : commands)
        if (!all().emplace(command.Name, command).second) throw std::logic_error("there are two commands " + std::string(command.Name));
}

const Command* Commands::Find(std::string_view name) {
    const auto found = all().find(name);
    return found == all().end() ? nullptr : &found->second;
}

}    // namespace standin
