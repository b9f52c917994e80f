#include "standin/server/Accounts.h"

#include "engine/data/Json.h"
#include "engine/data/Secret.h"
#include "engine/device/Files.h"
#include "standin/server/NewPlayer.h"

#include <filesystem>
#include <fstream>
#include <iostream>

namespace standin {

constexpr std::size_t MOST_CHANGES = 64 << 20;    // bytes
constexpr char HEAD = '#';

// Tells which file the changes below it belong to. One that was written since then has them already.
static std::string headOf(std::string_view whole) { return HEAD + engine::ToHex(engine::Digest(whole)); }

constexpr char CHANGES[] = "Changes";

// Who is new is written whole, of all others what has changed. Nothing for who was only looked at.
static Data::Table entryFor(const std::optional<Player>& before, const Player& now) {
    const Data whole = engine::Write(now);
    if (!before) return whole.As<Data::Table>();
    Data::Table changes = Changes(engine::Write(*before).As<Data::Table>(), whole.As<Data::Table>());
    return changes.empty() ? changes : Data::Table{{"Id", now.Id}, {CHANGES, std::move(changes)}};
}

static void take(std::map<std::string, Player, std::less<>>& players, const Data& entry) {
    const Data::Table& kept = entry.As<Data::Table>();
    const std::string& id = kept.Find("Id")->As<std::string>();
    const Data* const changes = kept.Find(CHANGES);
    Player player;
    engine::Read(player, changes ? Data(Changed(engine::Write(players.at(id)).As<Data::Table>(), changes->As<Data::Table>())) : entry);
    players[id] = std::move(player);
}

Accounts::Accounts(std::string file, Gifts gifts, bool areRich) : _file(std::move(file)), _gifts(std::move(gifts)), _areRich(areRich) {
    if (_file.empty()) return;
    try {
        const auto whole = engine::Files::Read(_file);
        if (whole) engine::Read(_players, engine::ParseJson(*whole));
        std::ifstream changes(changesFile());
        for (std::string line; std::getline(changes, line) && !changes.eof();) {    // the last one isn't whole if the server was killed
            if (line.starts_with(HEAD)) {              // which older files lack
                if (whole && line == headOf(*whole)) continue;
                break;
            }
            const Data together = engine::ParseJson(line.starts_with('[') ? line : '[' + line + ']');       // older files have a line for each
            for (const Data& entry : together.As<Data::List>()) take(_players, entry);
        }
    } catch (const std::exception& error) { throw std::runtime_error(_file + " or its changes are damaged: " + error.what()); }
    for (auto& [id, player] : _players) give(player);
}

Accounts::~Accounts() {
    if (!_changes) return;
    try {
        writeAll();
        std::filesystem::remove(changesFile());
    } catch (const std::exception& error) { std::cerr << error.what() << std::endl; }
}

void Accounts::give(Player& player) const {
    constexpr std::string_view OWN_NOTES = "Notes.";
    for (auto& [path, gift] : _gifts)
        if (path.starts_with(OWN_NOTES)) Value(player.Notes)[path.substr(OWN_NOTES.size())] = gift;
        else Value(player.Work)[path] = gift;
}

Player& Accounts::Add(engine::DateTime now) {
    Player added = NewPlayer(FIRST_ID + int(_players.size()), now);
    added.Token = engine::NewIdentifier();
    give(added);
    note(added.Id);
    return _players[added.Id] = added;
}

void Accounts::Welcome(Player& player, engine::DateTime now) {
    const Value isRich = Value(player.Notes)["IsRich"];
    if (!_areRich || isRich.Flag()) return;
    Player rich = NewPlayer(int(Value(player.Work)["User.UserId"].Number()), now, true);
    player.Work = rich.Work;
    player.Notes = rich.Notes;
    isRich = true;
    give(player);
}

const Player& Accounts::At(std::string_view id) const {
    const auto found = _players.find(id);
    if (found == _players.end()) throw std::out_of_range("no such player");
    return found->second;
}

Player* Accounts::Find(std::string_view id) {
    const auto found = _players.find(id);
    if (found == _players.end()) return nullptr;
    note(found->first);
    return &found->second;
}

Player* Accounts::FindBy(std::string Player::* member, std::string_view value) {
    for (auto& [id, player] : _players) if (!value.empty() && player.*member == value) return Find(id);
    return nullptr;
}

void Accounts::note(const std::string& id) {
    const auto player = _players.find(id);
    _before.try_emplace(id, player == _players.end() ? std::nullopt : std::optional(player->second));
}

void Accounts::Undo() {
    for (auto& [id, before] : std::exchange(_before, {}))
        if (before) _players[id] = std::move(*before);
        else _players.erase(id);
}

// They are one line, which counts only if it's whole: nobody keeps his half of a command. After a failure the next one writes all anew.
void Accounts::Save() {
    if (_file.empty()) return;
    if (!_changes || *_changes > MOST_CHANGES) return writeAll();
    std::string together;
    for (auto& [id, before] : _before)
        if (const Data::Table entry = entryFor(before, _players.at(id)); !entry.empty()) together += (together.empty() ? '[' : ',') + engine::ToJson(entry);
    if (together.empty()) return;
    together += "]\n";
    const std::size_t size = *std::exchange(_changes, MOST_CHANGES + 1);
    engine::Files::Append(changesFile(), together);
    _changes = size + together.size();
}

// All that may fail comes before the new file takes the old one's place: from then on the old changes don't count.
void Accounts::writeAll() {
    const std::string whole = engine::ToJson(engine::Write(_players)), next = changesFile() + ".next";
    engine::Files::Write(next, headOf(whole) + '\n');  // for the eyes of its owner, as the players' secrets are in it
    engine::Files::Write(_file, whole);
    engine::Files::Move(next, changesFile());
    _changes = 0;
}

}    // namespace standin
