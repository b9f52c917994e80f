#include "standin/server/Accounts.h"

#include "engine/data/Json.h"
#include "engine/data/Secret.h"
#include "engine/device/Files.h"
#include "standin/server/NewPlayer.h"

namespace standin {

constexpr int FIRST_ID = 100'000'001;

Accounts::Accounts(std::string file, Gifts gifts, bool areRich) : _file(std::move(file)), _gifts(std::move(gifts)), _areRich(areRich) {
    if (_file.empty()) return;
    if (const auto text = engine::Files::Read(_file)) engine::Read(_players, engine::ParseJson(*text));
    for (auto& [id, player] : _players) give(player);
}

void Accounts::give(Player& player) const {
    for (auto& [path, gift] : _gifts) Value(player.Work)[path] = gift;
}

Player& Accounts::Add(engine::DateTime now) {
    Player added = NewPlayer(FIRST_ID + int(_players.size()), now);
    added.Token = engine::NewIdentifier();
    give(added);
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
    return found == _players.end() ? nullptr : &found->second;
}

Player* Accounts::FindBy(std::string Player::* member, std::string_view value) {
    for (auto& [id, player] : _players) if (!value.empty() && player.*member == value) return &player;
    return nullptr;
}

void Accounts::Save() const {
    if (!_file.empty()) engine::Files::Write(_file, engine::ToJson(engine::Write(_players)));
}

}    // namespace standin
