// The static data of the game: one accessor for each table. The rows' classes are in tables/.
//
//     #include "client/master/tables/Card.h"
//
//     const auto club = MasterData::Card[cardId].ClubId();
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"
#include "client/master/MasterDataAccessor.h"

#include <map>

namespace Qm {

// Declarations are enough here, because an accessor holds no row and its methods are compiled
// where they are used. Code that indexes or loops over a table must include the header in tables/
// that defines its row class. A new table needs a declaration here, an accessor below and such a
// class.
struct MasterAchievement;
struct MasterBadge;
struct MasterBoxGacha;
struct MasterBoxGachaReward;
struct MasterBundleVer;
struct MasterCampaign;
struct MasterCardAIParam;
struct MasterCardAppearance;
// The name of a row class is also a key: TABLE turns it into the text by which the container finds
// the table. Renaming a struct therefore breaks the lookup, unless the name in the list of tables
// and the asset change with it.
struct MasterCard;
struct MasterCardEpLevel;
struct MasterCardFilter;
struct MasterCardGroup;
struct MasterCardKnack;
struct MasterCardKnackProb;
struct MasterCardKnackRank;
struct MasterCardLevel;
struct MasterCardLimitBreakCost;
struct MasterCardLottery;
struct MasterCardPlayerSeason;
struct MasterCardRarity;
struct MasterCardSeriesGroup;
struct MasterCardSpSkill;
struct MasterCardTeamSkill;
struct MasterClubSeasonHistory;
struct MasterCmChallenge;
struct MasterCmNpc;
struct MasterCmStage;
struct MasterCoinStore;
struct MasterCoinStoreItem;
struct MasterCoinStorePracticeItem;
struct MasterCountry;
struct MasterDefaultTeamSetting;
struct MasterEmblem;
struct MasterEmblemPack;
struct MasterEmMatch;
struct MasterEmMission;
struct MasterEpReward;
struct MasterErrorDialog;
struct MasterFirstExplain;
struct MasterFormation;
struct MasterGacha;
struct MasterGachaDiscount;
struct MasterGachaEffect;
struct MasterGachaLottery;
struct MasterGachaReward;
struct MasterItemCardExp;
struct MasterItemRecovery;
struct MasterItemSkillMaterial;
struct MasterPravelReward;
struct MasterJwChallenge;
struct MasterJwStage;
struct MasterKozuchi;
struct MasterLeagueDivision;
struct MasterLeagueSeasonYear;
struct MasterLeagueTeam;
struct MasterLegalCountry;
struct MasterLoadBundles;
// MasterData::Load asks for this table by its name as a string, so a new name here must be
// repeated there.
struct MasterLoadMasters;
struct MasterLoginBonus;
struct MasterMatchCorrect;
struct MasterMatchCorrectRank;
struct MasterMatchCorrectRating;
struct MasterMatchSetting;
struct MasterMission;
struct MasterMissionNorma;
struct MasterNpc;
struct MasterRevForReplay;
struct MasterReward;
struct MasterRewardProb;
struct MasterRgNpc;
struct MasterRgStage;
struct MasterRivalMatchChallenge;
struct MasterRivalMatchStage;
struct MasterScratchCard;
struct MasterSoundChant;
struct MasterSoundClubChant;
struct MasterSoundVoiceAnnouncer;
struct MasterSoundVoice;
struct MasterSpLeague;
struct MasterSpLoginBonus;
struct MasterSpMatch;
struct MasterSpMatchGroup;
struct MasterStamp;
struct MasterStampPack;
// MasterDataContainer::FindText also names this table and PreMasterString as strings, and reads
// their column "value" without the row classes.
struct MasterString;
struct MasterTeamUniform;
struct MasterTFormationMastery;
struct MasterTFormationRank;
struct MasterTips;
struct MasterTmDaily;
struct MasterTm;
struct MasterUniformColor;
struct MasterUniform;
struct MasterUserLevel;
struct MasterVsChallenge;
struct MasterVsStadiumRankLv;
// The PreMaster prefix of these three matters: loadTable sends names that start with it to the
// built-in resources instead of the bundles. LoadPre takes its tables from a list of names in
// MasterData.cpp, which must agree with these.
struct PreMasterBundleVer;
struct PreMasterErrorDialog;
struct PreMasterString;

// Gives access to the tables and controls when they are loaded. The accessors are static and keep
// no data: the tables lie in MasterDataContainer and the remembered lookups in the row classes, so
// reading needs no instance. Loading does, since the routines for the single tables are started on
// the component. The usual order is Init, LoadPre and then Load; a replay may later be laid over
// the result and taken away again.
class MasterData : public SingletonBehaviour<MasterData> {
    COMPONENT(MasterData, Component)

    void OnCreated() override { SetupUniqueComponent(); }

public:
    // A loop over an accessor walks the key list of the table in use and builds a view for each
    // id. Its iterators point into that list, so the tables must not be changed during the loop:
    // keep loads, replay switches and waits that allow them out of it. A table that is not loaded
    // gives an empty loop and a logged error.
    static constexpr MasterDataAccessor<MasterAchievement> Achievement{};
    static constexpr MasterDataAccessor<MasterBadge> Badge{};
    static constexpr MasterDataAccessor<MasterBoxGacha> BoxGacha{};
    static constexpr MasterDataAccessor<MasterBoxGachaReward> BoxGachaReward{};
    static constexpr MasterDataAccessor<MasterBundleVer> BundleVer{};
    static constexpr MasterDataAccessor<MasterCampaign> Campaign{};
    static constexpr MasterDataAccessor<MasterCardAIParam> CardAIParam{};
    static constexpr MasterDataAccessor<MasterCardAppearance> CardAppearance{};
    // Card[5] only makes a view and touches no table; the first read of a column finds the table,
    // the row and the column. For a row that may be missing, ask Exists first, which does not log,
    // whereas reading a number from it gives 0 and a warning.
    static constexpr MasterDataAccessor<MasterCard> Card{};
    static constexpr MasterDataAccessor<MasterCardEpLevel> CardEpLevel{};
    static constexpr MasterDataAccessor<MasterCardFilter> CardFilter{};
    static constexpr MasterDataAccessor<MasterCardGroup> CardGroup{};
    static constexpr MasterDataAccessor<MasterCardKnack> CardKnack{};
    static constexpr MasterDataAccessor<MasterCardKnackProb> CardKnackProb{};
    static constexpr MasterDataAccessor<MasterCardKnackRank> CardKnackRank{};
    static constexpr MasterDataAccessor<MasterCardLevel> CardLevel{};
    static constexpr MasterDataAccessor<MasterCardLimitBreakCost> CardLimitBreakCost{};
    static constexpr MasterDataAccessor<MasterCardLottery> CardLottery{};
    static constexpr MasterDataAccessor<MasterCardPlayerSeason> CardPlayerSeason{};
    static constexpr MasterDataAccessor<MasterCardRarity> CardRarity{};
    static constexpr MasterDataAccessor<MasterCardSeriesGroup> CardSeriesGroup{};
    static constexpr MasterDataAccessor<MasterCardSpSkill> CardSpSkill{};
    // ExMasterCardTeamSkill searches this table by group and level, not by row id, and walks it
    // from the start for each question.
    static constexpr MasterDataAccessor<MasterCardTeamSkill> CardTeamSkill{};
    static constexpr MasterDataAccessor<MasterClubSeasonHistory> ClubSeasonHistory{};
    static constexpr MasterDataAccessor<MasterCmChallenge> CmChallenge{};
    static constexpr MasterDataAccessor<MasterCmNpc> CmNpc{};
    static constexpr MasterDataAccessor<MasterCmStage> CmStage{};
    static constexpr MasterDataAccessor<MasterCoinStore> CoinStore{};
    static constexpr MasterDataAccessor<MasterCoinStoreItem> CoinStoreItem{};
    static constexpr MasterDataAccessor<MasterCoinStorePracticeItem> CoinStorePracticeItem{};
    static constexpr MasterDataAccessor<MasterCountry> Country{};
    static constexpr MasterDataAccessor<MasterDefaultTeamSetting> DefaultTeamSetting{};
    static constexpr MasterDataAccessor<MasterEmblem> Emblem{};
    static constexpr MasterDataAccessor<MasterEmblemPack> EmblemPack{};
    static constexpr MasterDataAccessor<MasterEmMatch> EmMatch{};
    static constexpr MasterDataAccessor<MasterEmMission> EmMission{};
    static constexpr MasterDataAccessor<MasterEpReward> EpReward{};
    // Apart from PreErrorDialog: an accessor reads the one table of its class and does not fall
    // back to another. Before Load has ended, only the built-in one can be expected to have rows.
    static constexpr MasterDataAccessor<MasterErrorDialog> ErrorDialog{};
    static constexpr MasterDataAccessor<MasterFirstExplain> FirstExplain{};
    static constexpr MasterDataAccessor<MasterFormation> Formation{};
    static constexpr MasterDataAccessor<MasterGacha> Gacha{};
    static constexpr MasterDataAccessor<MasterGachaDiscount> GachaDiscount{};
    static constexpr MasterDataAccessor<MasterGachaEffect> GachaEffect{};
    static constexpr MasterDataAccessor<MasterGachaLottery> GachaLottery{};
    static constexpr MasterDataAccessor<MasterGachaReward> GachaReward{};
    static constexpr MasterDataAccessor<MasterItemCardExp> ItemCardExp{};
    static constexpr MasterDataAccessor<MasterItemRecovery> ItemRecovery{};
    static constexpr MasterDataAccessor<MasterItemSkillMaterial> ItemSkillMaterial{};
    static constexpr MasterDataAccessor<MasterPravelReward> PravelReward{};
    static constexpr MasterDataAccessor<MasterJwChallenge> JwChallenge{};
    static constexpr MasterDataAccessor<MasterJwStage> JwStage{};
    static constexpr MasterDataAccessor<MasterKozuchi> Kozuchi{};
    static constexpr MasterDataAccessor<MasterLeagueDivision> LeagueDivision{};
    static constexpr MasterDataAccessor<MasterLeagueSeasonYear> LeagueSeasonYear{};
    // Colours are stored here as digits without "#"; ExMasterLeagueTeam turns them into a Color.
    static constexpr MasterDataAccessor<MasterLeagueTeam> LeagueTeam{};
    static constexpr MasterDataAccessor<MasterLegalCountry> LegalCountry{};
    static constexpr MasterDataAccessor<MasterLoadBundles> LoadBundles{};
    // Load reads its own copy of this table and does not add it to the container. The accessor
    // finds the table only if the list, or a set of replay revisions, names it too.
    static constexpr MasterDataAccessor<MasterLoadMasters> LoadMasters{};
    static constexpr MasterDataAccessor<MasterLoginBonus> LoginBonus{};
    static constexpr MasterDataAccessor<MasterMatchCorrect> MatchCorrect{};
    static constexpr MasterDataAccessor<MasterMatchCorrectRank> MatchCorrectRank{};
    static constexpr MasterDataAccessor<MasterMatchCorrectRating> MatchCorrectRating{};
    static constexpr MasterDataAccessor<MasterMatchSetting> MatchSetting{};
    static constexpr MasterDataAccessor<MasterMission> Mission{};
    static constexpr MasterDataAccessor<MasterMissionNorma> MissionNorma{};
    static constexpr MasterDataAccessor<MasterNpc> Npc{};
    static constexpr MasterDataAccessor<MasterRevForReplay> RevForReplay{};
    static constexpr MasterDataAccessor<MasterReward> Reward{};
    static constexpr MasterDataAccessor<MasterRewardProb> RewardProb{};
    static constexpr MasterDataAccessor<MasterRgNpc> RgNpc{};
    static constexpr MasterDataAccessor<MasterRgStage> RgStage{};
    static constexpr MasterDataAccessor<MasterRivalMatchChallenge> RivalMatchChallenge{};
    static constexpr MasterDataAccessor<MasterRivalMatchStage> RivalMatchStage{};
    static constexpr MasterDataAccessor<MasterScratchCard> ScratchCard{};
    static constexpr MasterDataAccessor<MasterSoundChant> SoundChant{};
    static constexpr MasterDataAccessor<MasterSoundClubChant> SoundClubChant{};
    static constexpr MasterDataAccessor<MasterSoundVoiceAnnouncer> SoundVoiceAnnouncer{};
    static constexpr MasterDataAccessor<MasterSoundVoice> SoundVoice{};
    static constexpr MasterDataAccessor<MasterSpLeague> SpLeague{};
    static constexpr MasterDataAccessor<MasterSpLoginBonus> SpLoginBonus{};
    static constexpr MasterDataAccessor<MasterSpMatch> SpMatch{};
    static constexpr MasterDataAccessor<MasterSpMatchGroup> SpMatchGroup{};
    static constexpr MasterDataAccessor<MasterStamp> Stamp{};
    static constexpr MasterDataAccessor<MasterStampPack> StampPack{};
    // The row id is the number of a text. Where a cell of another table names a text, getNamedText
    // hashes that name to get the id, and looks in the built-in texts before these. This accessor
    // reads the one table alone.
    static constexpr MasterDataAccessor<MasterString> String{};
    static constexpr MasterDataAccessor<MasterTeamUniform> TeamUniform{};
    // A row lists team skill groups by mastery level, the first for level 1. The skills themselves
    // are rows of CardTeamSkill.
    static constexpr MasterDataAccessor<MasterTFormationMastery> TFormationMastery{};
    static constexpr MasterDataAccessor<MasterTFormationRank> TFormationRank{};
    static constexpr MasterDataAccessor<MasterTips> Tips{};
    static constexpr MasterDataAccessor<MasterTmDaily> TmDaily{};
    static constexpr MasterDataAccessor<MasterTm> Tm{};
    static constexpr MasterDataAccessor<MasterUniformColor> UniformColor{};
    static constexpr MasterDataAccessor<MasterUniform> Uniform{};
    static constexpr MasterDataAccessor<MasterUserLevel> UserLevel{};
    static constexpr MasterDataAccessor<MasterVsChallenge> VsChallenge{};
    static constexpr MasterDataAccessor<MasterVsStadiumRankLv> VsStadiumRankLv{};
    // These three are filled by LoadPre and can be read before Load. The accessors drop "Master"
    // from the class name, so PreString reads PreMasterString.
    static constexpr MasterDataAccessor<PreMasterBundleVer> PreBundleVer{};
    static constexpr MasterDataAccessor<PreMasterErrorDialog> PreErrorDialog{};
    static constexpr MasterDataAccessor<PreMasterString> PreString{};

    // The built-in tables; then, once bundles can be loaded, all others. Each loads once until Init forgets them.
    static void Init();
    // Works without waiting for bundles. A table found neither in the common folder nor in the
    // Japanese one is left out, and reads from it then behave as for a missing table.
    static Routine LoadPre();
    // If the list of tables cannot be loaded, nothing is added and the call may be repeated. If a
    // single table fails, that is logged and the others are still put in use; reads of the failed
    // one give 0, false or empty, or throw for an enumeration.
    static Routine Load();

    // Older revisions of some tables, by their names. Until they are there the ordinary ones serve.
    static Routine SwitchToReplayMode(std::map<std::string, int> revisions);
    // Also cancels the effect of a SwitchToReplayMode that is still loading. Views made during the
    // replay stay usable and read the ordinary tables from then on.
    static void SwitchToDefaultMode();
};

}    // namespace Qm
