/*
 * Keeps the player's id in memory for this run and answers the other questions with fixed values.
 */
#include "client/boot/Boot.h"

namespace Qm {

namespace {

std::string player;

}    // namespace

std::string UserSaveData::LoadPlayerId() { return player; }
void UserSaveData::SavePlayerId(const std::string& playerId) { player = playerId; }

std::string LocalSaveData::LoadOrCreateGuid() { return std::string(32, '0'); }
std::uint32_t LocalSaveData::LoadLegalCountry() { return 0; }

}    // namespace Qm
