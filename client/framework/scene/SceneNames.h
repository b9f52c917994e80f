// The name of every screen's scene, and all of them: SceneNames::kHome, SceneNames::ALL.
#pragma once

// One list from which both the constants and the table ALL are made, so a new screen needs a
// single entry here. SCENES applies the macro it is given to each pair of constant and scene name.
// Every entry but the last ends in a backslash, and a line comment before one would swallow the
// entries after it. The two halves of a pair may differ: kHome is "MainHome", kMatchInGame is
// "MatchScene". Names may also repeat: kMatchBefore, kTMMatchBefore and kTM2MatchBefore are all
// "MatchBefore", so the text alone does not tell which constant was used.
#define SCENES(SCENE) \
    SCENE(kSceneSelecter, "SceneSelecter") \
    SCENE(kDbgSysSelectServer, "DbgSysSelectServer") \
    SCENE(kHome, "MainHome") \
    SCENE(kCommon, "Common") \
    SCENE(kBoot, "Boot") \
    SCENE(kInitial, "Initial") \
    SCENE(kInitialRedirect, "InitialRedirect") \
    SCENE(kTitle, "Title") \
    SCENE(kTutorialMain, "TutorialMain") \
    SCENE(kBulkDownload, "BulkDownload") \
    SCENE(kLoginBonusHome, "LoginBonusHome") \
    SCENE(kSpLoginBonusHome, "SpLoginBonusHome") \
    SCENE(kLongLoginBonusHome, "LongLoginBonusHome") \
    SCENE(kLoginBonusAgent, "LoginBonusAgent") \
    SCENE(kTcHome, "TcHome") \
    SCENE(kGachaMenu, "GachaMenu") \
    SCENE(kGachaMenuTab, "GachaMenuTab") \
    SCENE(kGachaPlay3d, "GachaPlay3d") \
    SCENE(kGachaResult, "GachaResult") \
    SCENE(kScratch, "Scratch") \
    SCENE(kMatchMenu, "MTHome") \
    SCENE(kPBStoreTop, "PBStoreTop") \
    SCENE(kPBStorePurchase, "PBStorePurchase") \
    SCENE(kCoinStoreTop, "CoinStoreTop") \
    SCENE(kCoinStorePurchase, "CoinStorePurchase") \
    SCENE(kItemListTop, "ItemListTop") \
    SCENE(kCardListTop, "CardListTop") \
    SCENE(kMatchPlay, "MatchPlay") \
    SCENE(kMatchSkillCombo, "MatchSkillCombo") \
    SCENE(kMatchBefore, "MatchBefore") \
    SCENE(kMatchInGame, "MatchScene") \
    SCENE(kMatchGetExp, "MatchGetExp") \
    SCENE(kDMTop, "DMTop") \
    SCENE(kAcademyEvent, "AcademyEvent") \
    SCENE(kAcademyRegular, "AcademyRegular") \
    SCENE(kOptionHome, "OptionHome") \
    SCENE(kOptionDownloading, "OptionDownloading") \
    SCENE(kFormationMain, "FormationMain") \
    SCENE(kCRSelectLeague, "CRSelectLeague") \
    SCENE(kCRHome, "CRHome") \
    SCENE(kCRAfterSeason, "CRAfterSeason") \
    SCENE(kCRSeasonResult, "CRSeasonResult") \
    SCENE(kCRGachaResult, "CRGachaResult") \
    SCENE(kCRGameOver, "CRGameOver") \
    SCENE(kCRAfterAddTotalEP, "CRAfterAddTotalEP") \
    SCENE(kCR2SelectLeague, "CR2SelectLeague") \
    SCENE(kCR2Home, "CR2Home") \
    SCENE(kCR2AfterSeason, "CR2AfterSeason") \
    SCENE(kCR2SeasonResult, "CR2SeasonResult") \
    SCENE(kCR2GachaResult, "CR2GachaResult") \
    SCENE(kCR2GameOver, "CR2GameOver") \
    SCENE(kCR2AfterAddTotalEP, "CR2AfterAddTotalEP") \
    SCENE(kCR2BoxGacha, "CR2BoxGacha") \
    SCENE(kTBTop, "TBnxTop") \
    SCENE(kTBRoomSelect, "TBnxRoomSelect") \
    SCENE(kTBCardSelect, "TBnxCardSelect") \
    SCENE(kTBLobby, "TBnxLobby") \
    SCENE(kTBOwnTeamDisplay, "TBOwnTeamDisplay") \
    SCENE(kTBRewardReceive, "TBnxRewardReceive") \
    SCENE(kTBCoinReward, "TBnxCoinReward") \
    SCENE(kTBFriendRequest, "TBFriendRequest") \
    SCENE(kEPRewardExplain, "EPRewardExplain") \
    SCENE(kEPRewardLottery, "EPRewardLottery") \
    SCENE(kTMEntry, "TMEntry") \
    SCENE(kTMTop, "TMTop") \
    SCENE(kTMMatchBefore, "MatchBefore") \
    SCENE(kTMMatchResult, "TMMatchResult") \
    SCENE(kTMDaysResult, "TMDaysResult") \
    SCENE(kTMReward, "TMReward") \
    SCENE(kTM2Entry, "TM2Entry") \
    SCENE(kTM2Top, "TM2Top") \
    SCENE(kTM2MatchBefore, "MatchBefore") \
    SCENE(kTM2MatchResult, "TM2MatchResult") \
    SCENE(kTM2DaysResult, "TM2DaysResult") \
    SCENE(kTM2Reward, "TM2Reward") \
    SCENE(kFBHome, "FBHome") \
    SCENE(kFBInputCode, "FBInputCode") \
    SCENE(kFBRoomList, "FBRoomList") \
    SCENE(kFBMatchBefore, "FBMatchBefore") \
    SCENE(kFBMatchResult, "FBMatchResult") \
    SCENE(kFBFriendRequest, "FBFriendRequest") \
    SCENE(kFBTop, "FBTop") \
    SCENE(kFBFollowMatch, "FBFollowMatch") \
    SCENE(kSPMatch, "SPMatch") \
    SCENE(kSupporterMain, "SupporterMain") \
    SCENE(kSCTop, "SCTop") \
    SCENE(kDTTop, "DTTop") \
    SCENE(kUserInfoMain, "UserInfoMain") \
    SCENE(kLeagueMain, "LeagueMain") \
    SCENE(kLeagueSpecialEntry, "LeagueSpecialEntry") \
    SCENE(kVsModeTop, "VsModeTop") \
    SCENE(kVsModeResult, "VsModeResult") \
    SCENE(kPravelMain, "PravelMain") \
    SCENE(kPravelOpening, "PravelOpening") \
    SCENE(kPravelChampion, "PravelChampion") \
    SCENE(kPravelGradeUp, "PravelGradeUp") \
    SCENE(kKozuchiTop, "KozuchiTop") \
    SCENE(kJDTop, "JDTop") \
    SCENE(kJDRivalSelect, "JDRivalSelect") \
    SCENE(kJDMatchResult, "JDMatchResult") \
    SCENE(kRDTop, "RDTop") \
    SCENE(kRDDiffSelect, "RDDiffSelect") \
    SCENE(kRDMatchBefore, "RDMatchBefore") \
    SCENE(kRDMatchResult, "RDMatchResult") \
    SCENE(kRDMiniMatch, "RDMiniMatch") \
    SCENE(kRDGoGoChance, "RDGoGoChance") \
    SCENE(kRisingStadiumTop, "RisingStadiumTop") \
    SCENE(kRisingStadiumResult, "RisingStadiumResult") \
    SCENE(kRisingStadiumBossResult, "RisingStadiumBossResult") \
    SCENE(kRisingStadiumBossTop, "RisingStadiumBossTop") \
    SCENE(kRisingStadiumBossBattle, "RisingStadiumBossBattle") \
    SCENE(kRisingStadium2Top, "RisingStadium2Top") \
    SCENE(kRisingStadium2Result, "RisingStadium2Result") \
    SCENE(kRisingStadium2BossResult, "RisingStadium2BossResult") \
    SCENE(kRisingStadium2BossTop, "RisingStadium2BossTop") \
    SCENE(kRisingStadium2BossBattle, "RisingStadium2BossBattle") \
    SCENE(kRisingStadium2InviteMenu, "RisingStadium2InviteMenu") \
    SCENE(kCPTop, "CPTop") \
    SCENE(kCPCampMenu, "CPCampMenu") \
    SCENE(kCPMatchResult, "CPMatchResult") \
    SCENE(kJourneyTheWorldTop, "JourneyTheWorldTop") \
    SCENE(kJourneyTheWorldResult, "JourneyTheWorldResult") \
    SCENE(kMiniMatchCommon, "MiniMatchCommon") \
    SCENE(kRivalMatchTop, "RivalMatchTop") \
    SCENE(kRivalMatchResult, "RivalMatchResult") \
    SCENE(kRivalMatchEncountRival, "RivalMatchEncountRival") \
    SCENE(kLegionTop, "LegionTop") \
    SCENE(kLegionRoomSelect, "LegionRoomSelect") \
    SCENE(kLegionCardSelect, "LegionCardSelect") \
    SCENE(kLegionLobby, "LegionLobby") \
    SCENE(kLegionOwnTeamDisplay, "LegionOwnTeamDisplay") \
    SCENE(kLegionRewardReceive, "LegionRewardReceive") \
    SCENE(kClubSupportersTop, "ClubSupportersTop")

namespace Qm::SceneNames {

// Turns an entry into a definition: SCENE(kHome, "MainHome") becomes an inline constexpr char
// array kHome. It brings its own semicolon because SCENES puts nothing between entries. Being
// inline, the constant is one and the same object in every source file that includes this header.
#define SCENE_NAME(CONSTANT, NAME) inline constexpr char CONSTANT[] = NAME;
// Drops the name and keeps the constant with a comma, as in "kHome,". The comma left after the
// last entry is allowed in an initializer list. Macros ignore namespaces, so these helpers stay
// visible to whoever includes the header.
#define SCENE_CONSTANT(CONSTANT, NAME) CONSTANT,
// Has to come before ALL, whose initializer refers to these constants. Using a constant twice in
// the list stops the build here, while using a scene name twice does not: ALL then holds that text
// more than once, three times for "MatchBefore". Code that walks ALL must cope with such repeats.
// The order of ALL is the order of the list.
SCENES(SCENE_NAME)
inline constexpr const char* ALL[] = {SCENES(SCENE_CONSTANT)};

}    // namespace Qm::SceneNames

// Keys of scene options.
namespace Qm::OptionNames {

// Set and read the option through this constant: a slip in its name fails to build, while a slip
// in a literal key would merely find no option.
inline constexpr char kFromEventShortcut[] = "fromEventShortcut";    // the screen was opened by an event shortcut

}    // namespace Qm::OptionNames
