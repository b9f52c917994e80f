// All that LocalSaveData keeps, by the names under which it is stored, with the values of a new player.
//
// A SETTING is loaded and saved as it is, with LoadSeMute() and SaveSeMute(mute); a VALUE has operations of its own.
#pragma once

#define LOCAL_SETTINGS(SETTING, VALUE) \
    /* Options. */ \
    VALUE(LANGUAGE, Language, LANGUAGE::NONE) \
    SETTING(GRAPHIC, MatchGraphic) \
    SETTING(GRAPHIC, CardGraphic) \
    SETTING(bool, RareFiveLock) \
    SETTING(bool, IsEnableAutoLoginGameServices, true) \
    VALUE(match::MatchLocalSaveData, Match) \
    SETTING(std::optional<::MatchDeckIdList>, MatchDeckIdList) \
    VALUE(float, SeVolume, 0.8f) \
    VALUE(float, BgmVolume, 0.8f) \
    VALUE(float, StadiumVolume, 0.8f) \
    VALUE(float, VoiceVolume, 0.8f) \
    SETTING(bool, SeMute) \
    SETTING(bool, BgmMute) \
    SETTING(bool, StadiumMute) \
    SETTING(bool, VoiceMute) \
    SETTING(bool, SoundUseClubChant, true) \
    /* What a new player has chosen and seen. */ \
    SETTING(PROGRESS, TutorialProgress) \
    VALUE(flags, TutorialFlags) \
    VALUE(explained, FirstExplainFlags) \
    SETTING(text, UserName) \
    SETTING(text, TeamNameLong) \
    SETTING(text, TeamNameShort) \
    SETTING(int, HomeUniformMainColorId, -1) \
    SETTING(int, HomeUniformSubColorId, -1) \
    SETTING(int, AwayUniformMainColorId, -1) \
    SETTING(int, AwayUniformSubColorId, -1) \
    SETTING(int, HomeUniformId, -1) \
    SETTING(int, HomeSocksId, -1) \
    SETTING(int, AwayUniformId, -1) \
    SETTING(int, AwaySocksId, -1) \
    SETTING(int, TeamEmblemId, -1) \
    SETTING(int, NationalFlagId, 260) \
    SETTING(int, LeagueDivision, 1) \
    /* Start of the client. */ \
    VALUE(text, Guid) \
    VALUE(COUNTRY, LegalCountry) \
    VALUE(ids, TermsVersions) \
    VALUE(ids, UserTermsVersions) \
    SETTING(int, BulkDownloadedVersion) \
    SETTING(bool, IsCacheClear) \
    SETTING(bool, LoginBonusFlag) \
    /* Home and stores. */ \
    SETTING(date, LastDispNews) \
    SETTING(dates, DispPopupAnns) \
    SETTING(dates, DispAnimeAnns) \
    SETTING(longIds, DispPopupMail) \
    SETTING(id, LastInfoListScheduleId) \
    SETTING(id, LastInfoDetailScheduleId) \
    SETTING(longIds, LastInfoPopupDetailScheduleIds) \
    SETTING(dates, DispCoinStoreItemList) \
    SETTING(date, DispPBStoreItem) \
    SETTING(Review::SRLocalData, SRLocalData) \
    /* Lists. */ \
    SETTING(int, FollowMatchSortFilterParam) \
    SETTING(CardListSortFilter, CardListSortFilterParam) \
    SETTING(FormationSortFilter, FormationSortFilterParam) \
    SETTING(DirectorySortFilter, DirectorySortFilterParam) \
    SETTING(date, LastNewArrivalFormationCheckDate) \
    /* Modes. */ \
    SETTING(id, LastTmNo) \
    SETTING(id, LastTmId) \
    SETTING(id, DispPopupFinalistTmNo) \
    SETTING(id, DispPopupFinalistTmId) \
    SETTING(tm2::LocalData, Tm2Data) \
    SETTING(BroughtCard, ElevenMatchData) \
    SETTING(BroughtCard, LegionData) \
    SETTING(date, VsModeNowBonusChallengeDate) \
    SETTING(stages, LastRoadToGloryEventStagesData) \
    SETTING(stages, LastRoadToGlory2EventStagesData) \
    SETTING(int, CRSelectSecParam) \
    VALUE(JDCommon::LocalSaveData, JDData) \
    VALUE(id, PravelLastEntryNo) \
    VALUE(id, PravelLastResultNo) \
    /* Leagues. */ \
    VALUE(flagsById, LeagueFlags) \
    SETTING(id, LeagueStartSecNo) \
    SETTING(bool, IsShowLeagueEnable) \
    VALUE(flagsById, SpLeagueFlags) \
    SETTING(id, SpLeagueStartSecNo) \
    SETTING(bool, IsShowSpLeagueEnable) \
    SETTING(date, LastDispSpLeagueEntry) \
    VALUE(switchesById, SpLeague2Flags) \
    SETTING(bool, IsShowSpLeague2Enable) \
    SETTING(date, LastDispSpLeague2Entry)
