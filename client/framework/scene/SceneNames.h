// The name of every screen's scene.
#pragma once

namespace Qm::SceneNames {

inline constexpr char kSceneSelecter[] = "SceneSelecter";
inline constexpr char kDbgSysSelectServer[] = "DbgSysSelectServer";
inline constexpr char kHome[] = "MainHome";
inline constexpr char kCommon[] = "Common";
inline constexpr char kBoot[] = "Boot";
inline constexpr char kInitial[] = "Initial";
inline constexpr char kInitialRedirect[] = "InitialRedirect";
inline constexpr char kTitle[] = "Title";
inline constexpr char kTutorialMain[] = "TutorialMain";
inline constexpr char kBulkDownload[] = "BulkDownload";
inline constexpr char kLoginBonusHome[] = "LoginBonusHome";
inline constexpr char kSpLoginBonusHome[] = "SpLoginBonusHome";
inline constexpr char kLongLoginBonusHome[] = "LongLoginBonusHome";
inline constexpr char kLoginBonusAgent[] = "LoginBonusAgent";
inline constexpr char kTcHome[] = "TcHome";
inline constexpr char kGachaMenu[] = "GachaMenu";
inline constexpr char kGachaMenuTab[] = "GachaMenuTab";
inline constexpr char kGachaPlay3d[] = "GachaPlay3d";
inline constexpr char kGachaResult[] = "GachaResult";
inline constexpr char kScratch[] = "Scratch";
inline constexpr char kMatchMenu[] = "MTHome";
inline constexpr char kPBStoreTop[] = "PBStoreTop";
inline constexpr char kPBStorePurchase[] = "PBStorePurchase";
inline constexpr char kCoinStoreTop[] = "CoinStoreTop";
inline constexpr char kCoinStorePurchase[] = "CoinStorePurchase";
inline constexpr char kItemListTop[] = "ItemListTop";
inline constexpr char kCardListTop[] = "CardListTop";
inline constexpr char kMatchPlay[] = "MatchPlay";
inline constexpr char kMatchSkillCombo[] = "MatchSkillCombo";
inline constexpr char kMatchBefore[] = "MatchBefore";
inline constexpr char kMatchInGame[] = "MatchScene";
inline constexpr char kMatchGetExp[] = "MatchGetExp";
inline constexpr char kDMTop[] = "DMTop";
inline constexpr char kAcademyEvent[] = "AcademyEvent";
inline constexpr char kAcademyRegular[] = "AcademyRegular";
inline constexpr char kOptionHome[] = "OptionHome";
inline constexpr char kOptionDownloading[] = "OptionDownloading";
inline constexpr char kFormationMain[] = "FormationMain";
inline constexpr char kCRSelectLeague[] = "CRSelectLeague";
inline constexpr char kCRHome[] = "CRHome";
inline constexpr char kCRAfterSeason[] = "CRAfterSeason";
inline constexpr char kCRSeasonResult[] = "CRSeasonResult";
inline constexpr char kCRGachaResult[] = "CRGachaResult";
inline constexpr char kCRGameOver[] = "CRGameOver";
inline constexpr char kCRAfterAddTotalEP[] = "CRAfterAddTotalEP";
inline constexpr char kCR2SelectLeague[] = "CR2SelectLeague";
inline constexpr char kCR2Home[] = "CR2Home";
inline constexpr char kCR2AfterSeason[] = "CR2AfterSeason";
inline constexpr char kCR2SeasonResult[] = "CR2SeasonResult";
inline constexpr char kCR2GachaResult[] = "CR2GachaResult";
inline constexpr char kCR2GameOver[] = "CR2GameOver";
inline constexpr char kCR2AfterAddTotalEP[] = "CR2AfterAddTotalEP";
inline constexpr char kCR2BoxGacha[] = "CR2BoxGacha";
inline constexpr char kTBTop[] = "TBnxTop";
inline constexpr char kTBRoomSelect[] = "TBnxRoomSelect";
inline constexpr char kTBCardSelect[] = "TBnxCardSelect";
inline constexpr char kTBLobby[] = "TBnxLobby";
inline constexpr char kTBOwnTeamDisplay[] = "TBOwnTeamDisplay";
inline constexpr char kTBRewardReceive[] = "TBnxRewardReceive";
inline constexpr char kTBCoinReward[] = "TBnxCoinReward";
inline constexpr char kTBFriendRequest[] = "TBFriendRequest";
inline constexpr char kEPRewardExplain[] = "EPRewardExplain";
inline constexpr char kEPRewardLottery[] = "EPRewardLottery";
inline constexpr char kTMEntry[] = "TMEntry";
inline constexpr char kTMTop[] = "TMTop";
inline constexpr char kTMMatchBefore[] = "MatchBefore";
inline constexpr char kTMMatchResult[] = "TMMatchResult";
inline constexpr char kTMDaysResult[] = "TMDaysResult";
inline constexpr char kTMReward[] = "TMReward";
inline constexpr char kTM2Entry[] = "TM2Entry";
inline constexpr char kTM2Top[] = "TM2Top";
inline constexpr char kTM2MatchBefore[] = "MatchBefore";
inline constexpr char kTM2MatchResult[] = "TM2MatchResult";
inline constexpr char kTM2DaysResult[] = "TM2DaysResult";
inline constexpr char kTM2Reward[] = "TM2Reward";
inline constexpr char kFBHome[] = "FBHome";
inline constexpr char kFBInputCode[] = "FBInputCode";
inline constexpr char kFBRoomList[] = "FBRoomList";
inline constexpr char kFBMatchBefore[] = "FBMatchBefore";
inline constexpr char kFBMatchResult[] = "FBMatchResult";
inline constexpr char kFBFriendRequest[] = "FBFriendRequest";
inline constexpr char kFBTop[] = "FBTop";
inline constexpr char kFBFollowMatch[] = "FBFollowMatch";
inline constexpr char kSPMatch[] = "SPMatch";
inline constexpr char kSupporterMain[] = "SupporterMain";
inline constexpr char kSCTop[] = "SCTop";
inline constexpr char kDTTop[] = "DTTop";
inline constexpr char kUserInfoMain[] = "UserInfoMain";
inline constexpr char kLeagueMain[] = "LeagueMain";
inline constexpr char kLeagueSpecialEntry[] = "LeagueSpecialEntry";
inline constexpr char kVsModeTop[] = "VsModeTop";
inline constexpr char kVsModeResult[] = "VsModeResult";
inline constexpr char kPravelMain[] = "PravelMain";
inline constexpr char kPravelOpening[] = "PravelOpening";
inline constexpr char kPravelChampion[] = "PravelChampion";
inline constexpr char kPravelGradeUp[] = "PravelGradeUp";
inline constexpr char kKozuchiTop[] = "KozuchiTop";
inline constexpr char kJDTop[] = "JDTop";
inline constexpr char kJDRivalSelect[] = "JDRivalSelect";
inline constexpr char kJDMatchResult[] = "JDMatchResult";
inline constexpr char kRDTop[] = "RDTop";
inline constexpr char kRDDiffSelect[] = "RDDiffSelect";
inline constexpr char kRDMatchBefore[] = "RDMatchBefore";
inline constexpr char kRDMatchResult[] = "RDMatchResult";
inline constexpr char kRDMiniMatch[] = "RDMiniMatch";
inline constexpr char kRDGoGoChance[] = "RDGoGoChance";
inline constexpr char kRisingStadiumTop[] = "RisingStadiumTop";
inline constexpr char kRisingStadiumResult[] = "RisingStadiumResult";
inline constexpr char kRisingStadiumBossResult[] = "RisingStadiumBossResult";
inline constexpr char kRisingStadiumBossTop[] = "RisingStadiumBossTop";
inline constexpr char kRisingStadiumBossBattle[] = "RisingStadiumBossBattle";
inline constexpr char kRisingStadium2Top[] = "RisingStadium2Top";
inline constexpr char kRisingStadium2Result[] = "RisingStadium2Result";
inline constexpr char kRisingStadium2BossResult[] = "RisingStadium2BossResult";
inline constexpr char kRisingStadium2BossTop[] = "RisingStadium2BossTop";
inline constexpr char kRisingStadium2BossBattle[] = "RisingStadium2BossBattle";
inline constexpr char kRisingStadium2InviteMenu[] = "RisingStadium2InviteMenu";
inline constexpr char kCPTop[] = "CPTop";
inline constexpr char kCPCampMenu[] = "CPCampMenu";
inline constexpr char kCPMatchResult[] = "CPMatchResult";
inline constexpr char kJourneyTheWorldTop[] = "JourneyTheWorldTop";
inline constexpr char kJourneyTheWorldResult[] = "JourneyTheWorldResult";
inline constexpr char kMiniMatchCommon[] = "MiniMatchCommon";
inline constexpr char kRivalMatchTop[] = "RivalMatchTop";
inline constexpr char kRivalMatchResult[] = "RivalMatchResult";
inline constexpr char kRivalMatchEncountRival[] = "RivalMatchEncountRival";
inline constexpr char kLegionTop[] = "LegionTop";
inline constexpr char kLegionRoomSelect[] = "LegionRoomSelect";
inline constexpr char kLegionCardSelect[] = "LegionCardSelect";
inline constexpr char kLegionLobby[] = "LegionLobby";
inline constexpr char kLegionOwnTeamDisplay[] = "LegionOwnTeamDisplay";
inline constexpr char kLegionRewardReceive[] = "LegionRewardReceive";
inline constexpr char kClubSupportersTop[] = "ClubSupportersTop";

inline constexpr const char* ALL[] = {
    kSceneSelecter, kDbgSysSelectServer, kHome, kCommon, kInitial, kInitialRedirect, kTitle, kTutorialMain,
    kBulkDownload, kLoginBonusHome, kSpLoginBonusHome, kLongLoginBonusHome, kLoginBonusAgent, kTcHome, kGachaMenu, kGachaMenuTab,
    kGachaPlay3d, kGachaResult, kScratch, kMatchMenu, kPBStoreTop, kPBStorePurchase, kCoinStoreTop,
    kCoinStorePurchase, kItemListTop, kCardListTop, kMatchPlay, kMatchSkillCombo, kMatchBefore, kMatchInGame,
    kMatchGetExp, kDMTop, kAcademyEvent, kAcademyRegular, kOptionHome, kOptionDownloading, kFormationMain,
    kCRSelectLeague, kCRHome, kCRAfterSeason, kCRSeasonResult, kCRGachaResult, kCRGameOver, kCRAfterAddTotalEP,
    kCR2SelectLeague, kCR2Home, kCR2AfterSeason, kCR2SeasonResult, kCR2GachaResult, kCR2GameOver, kCR2AfterAddTotalEP,
    kCR2BoxGacha, kTBTop, kTBRoomSelect, kTBCardSelect, kTBLobby, kTBOwnTeamDisplay, kTBRewardReceive, kTBCoinReward,
    kTBFriendRequest, kEPRewardExplain, kEPRewardLottery, kTMEntry, kTMTop, kTMMatchBefore, kTMMatchResult,
    kTMDaysResult, kTMReward, kTM2Entry, kTM2Top, kTM2MatchBefore, kTM2MatchResult, kTM2DaysResult, kTM2Reward,
    kFBHome, kFBInputCode, kFBRoomList, kFBMatchBefore, kFBMatchResult, kFBFriendRequest, kFBTop, kFBFollowMatch,
    kSPMatch, kSupporterMain, kSCTop, kDTTop, kUserInfoMain, kLeagueMain, kLeagueSpecialEntry, kVsModeTop,
    kVsModeResult, kPravelMain, kPravelOpening, kPravelChampion, kPravelGradeUp, kKozuchiTop, kJDTop, kJDRivalSelect,
    kJDMatchResult, kRDTop, kRDDiffSelect, kRDMatchBefore, kRDMatchResult, kRDMiniMatch, kRDGoGoChance,
    kRisingStadiumTop, kRisingStadiumResult, kRisingStadiumBossResult, kRisingStadiumBossTop,
    kRisingStadiumBossBattle, kRisingStadium2Top, kRisingStadium2Result, kRisingStadium2BossResult,
    kRisingStadium2BossTop, kRisingStadium2BossBattle, kRisingStadium2InviteMenu, kCPTop, kCPCampMenu, kCPMatchResult,
    kJourneyTheWorldTop, kJourneyTheWorldResult, kMiniMatchCommon, kRivalMatchTop, kRivalMatchResult,
    kRivalMatchEncountRival, kLegionTop, kLegionRoomSelect, kLegionCardSelect, kLegionLobby, kLegionOwnTeamDisplay,
    kLegionRewardReceive, kClubSupportersTop};

}    // namespace Qm::SceneNames

// Keys of scene options.
namespace Qm::OptionNames {

inline constexpr char kFromEventShortcut[] = "fromEventShortcut";    // the screen was opened by an event shortcut

}    // namespace Qm::OptionNames
