// What the "user." commands answer.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Item.h"
#include "client/workdata/enums/Migration.h"
#include "client/workdata/enums/UserStats.h"

namespace Qm::WorkData {

namespace Common { struct OtherUserWork; struct RewardWork; }
namespace Result::Common { struct GachaDispWork; struct KozuchiResultWork; struct ScratchCardResultWork; }

namespace Result::User::SearchUser {

// Result > User > SearchUser
struct SearchUserWork : WorkNode {
    CHILD(Qm::WorkData::Common::OtherUserWork, User)    // missing: nobody was found
};

// Result > User > GetMyInfo
struct GetMyInfoWork : WorkNode {
    KEY(bool, IsSuspend)
    KEY(bool, IsDailyLogin)
    KEY(bool, IsReceiveMails)
};

}    // namespace Result::User::SearchUser

namespace Result::User::OpenMail {

// Result > User > OpenMail
struct OpenMailWork : WorkNode {
    KEY(bool, IsExceeded)
    CHILD(Qm::WorkData::Common::RewardWork, Reward)
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
    CHILD(Common::GachaDispWork, GachaDisp)
    CHILDREN(Common::ScratchCardResultWork, ScratchCardResults)
    CHILDREN(Common::KozuchiResultWork, KozuchiResults)
};

}    // namespace Result::User::OpenMail

namespace Result::User::OpenMails {

// Result > User > OpenMails
struct OpenMailsWork : WorkNode {
    KEY(bool, IsExceeded)
    KEY(bool, hasBatchUnavailableMails)
    CHILDREN(Qm::WorkData::Common::RewardWork, Rewards)
};

}    // namespace Result::User::OpenMails

namespace Result::User::GetCardBook {

// Result > User > GetCardBook
struct GetCardBookWork : WorkNode {
    KEY(text, CardBookFlags)    // Base64 of bits by book id, lowest first
};

}    // namespace Result::User::GetCardBook

namespace Result::User::CheckNgWord {

// Result > User > CheckNgWord
struct CheckNgWordWork : WorkNode {
    KEY(bool, IsOk)
};

}    // namespace Result::User::CheckNgWord

namespace Result::User::GetMigrationInfo {

// Result > User > GetMigrationInfo
struct GetMigrationInfoWork : WorkNode {
    KEY(bool, IsOrvaneIdAuthed)
    KEY_ENUM(CSDEF::MIGRATION::ORVANE_ID_STATE, OrvaneIdState)
    KEY(text, GameCenterId)
    KEY(text, GoogleId)
    KEY(uint32, MigrationCount)
};

}    // namespace Result::User::GetMigrationInfo

namespace Result::User::MigrationSettingResult {

// Result > User > SetGameCenterId
struct MigrationSettingResultWork : WorkNode {
    KEY_ENUM(CSDEF::MIGRATION::MIGRATION_SETTING_RESULT_CAT, MigrationSettingResultCat)
    KEY(text, TeamName)
    KEY(text, PlayerId)

    bool IsLinked() const;    // never without an answer
};

}    // namespace Result::User::MigrationSettingResult

namespace Result::User::MigrationResult {

// Result > User > MigrateByGameCenterId
struct MigrationResultWork : WorkNode {
    KEY_ENUM(CSDEF::MIGRATION::MIGRATION_RESULT_CAT, MigrationResultCat)
    KEY(text, AuthToken)
    KEY(text, PlayerId)
    KEY(text, CountMonth)
};

}    // namespace Result::User::MigrationResult

namespace Result::User::GetOtherUserData {

// Result > User > GetOtherUserData
struct GetOtherUserDataWork : WorkNode {
    CHILDREN(Qm::WorkData::Common::OtherUserWork, Users)
};

}    // namespace Result::User::GetOtherUserData

namespace Result::User::UseRecoveryItem {

// Result > User > UseRecoveryItem
struct UseRecoveryItemWork : WorkNode {
    KEY(bool, IsRecovery)
    KEY_ENUM(CSDEF::ITEM::USE_RECOVERY_ITEM_RESULT, RecoveryStatus)
};

}    // namespace Result::User::UseRecoveryItem

namespace Result::User::GetUserStats {

// Result > User > GetUserStats > UserStats[id]
struct UserStatsWork : WorkNode {
    KEY_ENUM(CSDEF::USER_STATS::CAT, UserStatsCat)
    KEY(uint32, Value)
};

// Result > User > GetUserStats
struct GetUserStatsWork : WorkNode {
    CHILDREN(UserStatsWork, UserStats)
};

struct RankingWork : WorkNode {
    KEY(uint32, Id)
    KEY(uint32, Num)
};

}    // namespace Result::User::GetUserStats

namespace Result::User {

// Result > User
struct UserWork : WorkNode {
    CHILD(SearchUser::SearchUserWork, SearchUser)
    CHILD(SearchUser::GetMyInfoWork, GetMyInfo)
    CHILD(OpenMail::OpenMailWork, OpenMail)
    CHILD(OpenMails::OpenMailsWork, OpenMails)
    CHILD(GetCardBook::GetCardBookWork, GetCardBook)
    CHILD(CheckNgWord::CheckNgWordWork, CheckNgWord)
    CHILD(GetUserStats::GetUserStatsWork, GetUserStats)
    CHILD(GetMigrationInfo::GetMigrationInfoWork, GetMigrationInfo)
    CHILD(MigrationSettingResult::MigrationSettingResultWork, SetGameCenterId)
    CHILD(MigrationSettingResult::MigrationSettingResultWork, SetGoogleId)
    CHILD(MigrationSettingResult::MigrationSettingResultWork, AuthOrvaneId)
    CHILD(MigrationResult::MigrationResultWork, MigrateByGameCenterId)
    CHILD(MigrationResult::MigrationResultWork, MigrateByGoogleId)
    CHILD(MigrationResult::MigrationResultWork, MigrateByOrvaneId)
    CHILD(GetOtherUserData::GetOtherUserDataWork, GetOtherUserData)
    CHILD(UseRecoveryItem::UseRecoveryItemWork, UseRecoveryItem)
};

}    // namespace Result::User

}    // namespace Qm::WorkData
