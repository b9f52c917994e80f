// The account that this device plays with, and the one before it. They have a file of their own, so that they stay when
// the settings are cleared.
#pragma once

#include <optional>
#include <string>

namespace Qm {

class UserSaveData {
public:
    struct Account { std::string PlayerId, AuthToken; };

    static std::string LoadPlayerId();             // empty if there is no account
    static std::string LoadAuthToken();
    static bool IsLost();                          // there was one, whose files are damaged
    static void SavePlayerId(const std::string& playerId);
    static bool SaveAccount(Account account);      // an id is worth nothing without its token; false: it is not on the disk

    static void ClearActiveUser();                 // keeps it as the backup
    static void ClearBackupUser();
    static std::optional<Account> LoadBackupPlayerIdAndAuthToken();
};

}    // namespace Qm
