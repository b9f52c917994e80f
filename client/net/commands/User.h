// The player.
#pragma once

#include "client/net/Command.h"

namespace Qm::Net::User {

// SetOption and SetDeck send the whole state, so a caller that changes one value must fill the
// rest with the current ones. Users are named in two ways: UserId is a 64-bit number, while
// PlayerId in SearchUser and the recovery commands is text. AllowOverwrite belongs to linking an
// account, and the matching Migrate command has no such flag. Types vary between commands:
// LanguageVoiceId is signed in CreateUser and unsigned in SetOption. SetUserTeamName takes the
// long and the short name together, so changing one means repeating the other.
COMMAND(CreateUser, "user.CreateUser", (text) TeamName, (text) UserName, (text) ShortTeamName, (int32) Division,
        (int32) EmblemId, (uint32) HomeUniformId, (uint32) HomeSocksUniformId, (uint32) HomeMainColorId,
        (uint32) HomeSubColorId, (uint32) AwayUniformId, (uint32) AwaySocksUniformId, (uint32) AwayMainColorId,
        (uint32) AwaySubColorId, (int32) GraphicMatch, (int32) GraphicCard, (int32) LanguageVoiceId, (text) Idfa,
        (int32) LanguageText)
COMMAND(DoDailyLogin, "user.DoDailyLogin")
COMMAND(GetMyInfo, "user.GetMyInfo", (uint32) LastResultLeagueNo, (uint32) LastResultSpLeagueId,
        (uint32) LastResultSpLeagueDay)
COMMAND(SetStampDeck, "user.SetStampDeck", (list<uint32>) StampIds)
COMMAND(DoSupport, "user.DoSupport", (uint64) UserId)
COMMAND(CancelSupport, "user.CancelSupport", (uint64) UserId)
COMMAND(SearchUser, "user.SearchUser", (text) PlayerId)
COMMAND(GetSupportListCache, "user.GetSupportListCache")
COMMAND(GetSupportListDetail, "user.GetSupportListDetail", (list<uint64>) UserIds)
COMMAND(SetCurrentDeckId, "user.SetCurrentDeckId", (uint32) CurrentDeckId)
COMMAND(ResetDeck, "user.ResetDeck", (uint32) DeckId)
COMMAND(SetDeck, "user.SetDeck", (uint32) DeckId, (uint32) ClubId, (uint32) FormationId, (uint32) ChPlanBtl,
        (uint32) ChPlanAgg, (list<uint64>) PosUserCardIds, (uint32) CpPosIndex, (uint32) FkPosIndex,
        (uint32) CkPosIndex, (uint32) PkPosIndex, (uint32) TotalValue)
COMMAND(MissionMaxDeckValue, "user.MissionMaxDeckValue", (uint32) DeckId, (uint32) TotalValue)
COMMAND(SetDeckName, "user.SetDeckName", (uint32) DeckId, (text) DeckName)
COMMAND(SellItem, "user.SellItem", (uint32) ItemCat, (uint32) ItemId, (uint32) ItemNum)
COMMAND(UseRecoveryItem, "user.UseRecoveryItem", (uint32) ItemId, (uint32) ItemNum)
COMMAND(OpenMails, "user.OpenMails")
COMMAND(OpenMail, "user.OpenMail", (uint64) UserMailId)
COMMAND(GetCardBook, "user.GetCardBook")
COMMAND(CheckNgWord, "user.CheckNgWord", (text) CheckWord, (int32) Lang)
COMMAND(SetOption, "user.SetOption", (bool) PushGp, (bool) PushBp, (bool) PushMatch, (bool) PushTm, (bool) PushEvent,
        (bool) PushLeague, (bool) PushOther, (bool) PushTimeEnabled, (uint32) PushTimeStart, (uint32) PushTimeEnd,
        (bool) SoundBgmMute, (uint32) SoundBgmVolume, (bool) SoundSystemMute, (uint32) SoundSystemVolume,
        (bool) SoundStadiumMute, (uint32) SoundStadiumVolume, (bool) SoundVoiceMute, (uint32) SoundVoiceVolume,
        (bool) SoundUseClubChant, (int32) LanguageText, (uint32) LanguageVoiceId, (int32) GraphicMatch,
        (int32) GraphicCard, (bool) CardLock)
COMMAND(SetGameCenterId, "user.SetGameCenterId", (text) GameCenterId, (bool) AllowOverwrite)
COMMAND(MigrateByGameCenterId, "user.MigrateByGameCenterId", (text) GameCenterId, (text) Idfa, (int32) LanguageText)
COMMAND(ClearGameCenterId, "user.ClearGameCenterId")
COMMAND(SetGoogleId, "user.SetGoogleId", (text) GoogleId, (bool) AllowOverwrite)
COMMAND(MigrateByGoogleId, "user.MigrateByGoogleId", (text) GoogleId, (text) Idfa, (int32) LanguageText)
COMMAND(ClearGoogleId, "user.ClearGoogleId")
COMMAND(AuthOrvaneId, "user.AuthOrvaneId", (text) Code, (bool) AllowOverwrite)
COMMAND(MigrateByOrvaneId, "user.MigrateByOrvaneId", (text) Code, (text) Idfa, (int32) LanguageText)
COMMAND(GetMigrationInfo, "user.GetMigrationInfo")
COMMAND(SetUserTeamName, "user.SetUserTeamName", (text) TeamName, (text) ShortTeamName)
COMMAND(SetUserName, "user.SetUserName", (text) name)
COMMAND(SetUserEmblem, "user.SetUserEmblem", (int32) EmblemId)
COMMAND(SetUserUniform, "user.SetUserUniform", (uint32) HomeUniformId, (uint32) HomeSocksUniformId,
        (uint32) HomeMainColorId, (uint32) HomeSubColorId, (uint32) AwayUniformId, (uint32) AwaySocksUniformId,
        (uint32) AwayMainColorId, (uint32) AwaySubColorId)
COMMAND(SetUserCountryId, "user.SetUserCountryId", (uint32) CountryId)
COMMAND(GetUserStats, "user.GetUserStats")
COMMAND(GetOtherUserData, "user.GetOtherUserData", (list<uint64>) UserIds)
COMMAND(ReceiveMails, "user.ReceiveMails")
COMMAND(SetDownloadMethod, "user.SetDownloadMethod", (uint32) selectMethod)
COMMAND(SetTutorialProgress, "user.SetTutorialProgress", (uint32) checkPoint)
COMMAND(DeleteClientData, "user.DeleteClientData")
COMMAND(RecoverClientData, "user.RecoverClientData", (text) PlayerId, (text) Token)
COMMAND(GetRecoverUserInfo, "user.GetRecoverUserInfo", (text) PlayerId, (text) Token)
COMMAND(ResetExpiredEventDeck, "user.ResetExpiredEventDeck", (list<uint32>) DeckIds)
COMMAND(SetUserFavoriteTeam, "user.SetUserFavoriteTeam", (int32) EmblemId)
COMMAND(SetUserBadgeId, "user.SetUserBadgeId", (uint32) BadgeId)

}    // namespace Qm::Net::User
