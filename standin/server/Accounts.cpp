#include "standin/server/Accounts.h"

#include "engine/data/Json.h"
#include "engine/data/Secret.h"
#include "standin/server/NewPlayer.h"

#include <filesystem>
#include <fstream>
#include <sstream>

namespace standin {

namespace {

constexpr int FIRST_ID = 100'000'001;

std::string idOf(int number) {    // "100-000-001"
    std::string id = std::to_string(number);
    return id.insert(6, "-").insert(3, "-");
}

}    // namespace

Accounts::Accounts(std::string file) : _file(std::move(file)) {
    if (_file.empty() || !std::filesystem::exists(_file)) return;
    std::ostringstream text;
    text << std::ifstream(_file).rdbuf();
    engine::Read(_players, engine::ParseJson(text.str()));
}

Player& Accounts::Add(engine::DateTime now) {
    const int number = FIRST_ID + int(_players.size());
    return _players[idOf(number)] = {.Id = idOf(number), .Token = engine::NewIdentifier(), .Work = NewPlayer(number, now)};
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
    if (_file.empty()) return;
    const std::string draft = _file + ".new";    // so that the file is never there in half
    std::ofstream(draft) << engine::ToJson(engine::Write(_players));
    std::filesystem::rename(draft, _file);
}

}    // namespace standin
