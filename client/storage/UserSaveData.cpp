/*
 * Keeps the active and the backup account in one record, which the functions edit in place through
 * file.Load() and then write with file.Save(). Those that can change the active player first
 * create a Change, which compares the ids when the function ends and reports a different one to
 * StartingOver.
 */
#include "client/storage/UserSaveData.h"

#include "client/framework/StartingOver.h"
#include "client/storage/LocalFile.h"

namespace Qm {

namespace {

struct DataPack {
    std::string ActivePlayerId, ActiveAuthToken, BackupPlayerId, BackupAuthToken;
    RECORD(ActivePlayerId, ActiveAuthToken, BackupPlayerId, BackupAuthToken)
};

LocalFile<DataPack> file("userdata.bytes", "userdata.copy");

// Tells at its end who plays on this device now, if that is somebody else.
class Change {
    // A copy, taken when the object is created, so a Change must stand before the first edit of
    // the record.
    const std::string _before = UserSaveData::LoadPlayerId();

public:
    // Runs after file.Save() has returned. A new token for the same id is not reported.
    ~Change() { if (UserSaveData::LoadPlayerId() != _before) StartingOver::AccountChanged(); }
};

}    // namespace

std::string UserSaveData::LoadPlayerId() { return file.Load().ActivePlayerId; }
std::string UserSaveData::LoadAuthToken() { return file.Load().ActiveAuthToken; }
// An empty id alone may just mean that nobody has played here yet, so the file is asked as well.
bool UserSaveData::IsLost() { return file.Load().ActivePlayerId.empty() && file.IsLost(); }

void UserSaveData::SavePlayerId(const std::string& playerId) {
    const Change change;
    file.Load().ActivePlayerId = playerId;
    file.Save();
}

// Id and token go to the disk in one save. If that fails, the record in memory still holds the new
// account, and the change is reported all the same.
bool UserSaveData::SaveAccount(Account account) {
    const Change change;
    file.Load().ActivePlayerId = std::move(account.PlayerId);
    file.Load().ActiveAuthToken = std::move(account.AuthToken);
    return file.Save();
}

void UserSaveData::ClearActiveUser() {
    DataPack& pack = file.Load();
    if (pack.ActivePlayerId.empty()) return;    // the backup may still be wanted
    const Change change;
    // The right side is built from the old values before it is assigned. With A active and B as
    // backup, A becomes the backup, B is gone and the active fields are empty.
    pack = {.BackupPlayerId = pack.ActivePlayerId, .BackupAuthToken = pack.ActiveAuthToken};
    file.Save();
}

void UserSaveData::ClearBackupUser() {
    file.Load().BackupPlayerId = file.Load().BackupAuthToken = "";
    file.Save();
}

// The id alone decides whether there is a backup; the token is handed out as it is.
std::optional<UserSaveData::Account> UserSaveData::LoadBackupPlayerIdAndAuthToken() {
    const DataPack& pack = file.Load();
    return pack.BackupPlayerId.empty() ? std::nullopt : std::optional(Account{pack.BackupPlayerId, pack.BackupAuthToken});
}

}    // namespace Qm
