#pragma once

#include "engine/text/DateTime.h"
#include "standin/server/Value.h"

#include <map>
#include <optional>

namespace standin {

struct Player {
    std::string Id, Token;           // "100-000-001", and the secret that it signs in with
    std::string Account, GoogleId, GameCenterId;   // outside accounts that are linked to it
    std::string NewOn;               // the phone that has registered it, until somebody signs in
    Data Work;                       // "User" and "Mode", as clients know them
    Data Notes;                      // what only the server needs to know
    RECORD(Id, Token, Account, GoogleId, GameCenterId, NewOn, Work, Notes)
};

// All players, kept in a file if it has a name. What changes is written into a second one beside it: the whole file would take
// longer with each player. The next one who writes, or the end of the server, makes one file of both. What was saved is safe on the
// disk, so nobody loses what a command has confirmed.
class Accounts {
public:
    static constexpr int FIRST_ID = 100'000'001;       // those who come later have the next ones

    using Gifts = std::map<std::string, Data>;   // by their paths in the work data, or as Notes.PATH in what only the server knows; those who are there already get them too

    explicit Accounts(std::string file, Gifts gifts = {}, bool areRich = false);
    ~Accounts();

    Player& Add(engine::DateTime now);           // with what everybody starts with, and the gifts
    void Welcome(Player& player, engine::DateTime now);    // who signs in: on a server of the rich, everybody becomes it once
    const Player& At(std::string_view id) const;
    Player* Find(std::string_view id);
    const auto& All() const { return _players; }           // to read only
    Player* FindBy(std::string Player::* member, std::string_view value);    // nobody has an empty one
    void Begin() { _before.clear(); }            // a command
    void Save();                                 // what it has changed
    void Undo();                                 // makes everybody what he was before it, and unknown who was added

private:
    void give(Player& player) const;
    void note(const std::string& id);
    std::string changesFile() const { return _file + ".changes"; }
    void writeAll();

    std::string _file;
    Gifts _gifts;
    bool _areRich;
    std::map<std::string, Player, std::less<>> _players;
    std::map<std::string, std::optional<Player>> _before;      // who may have changed since the last Begin()
    std::optional<std::size_t> _changes;         // bytes in the second file, once this server has written
};

}    // namespace standin
