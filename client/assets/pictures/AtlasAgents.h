// Small icons, many to a bundle.
#pragma once

#include "client/assets/pictures/Agent.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/CoinStore.h"
#include "client/workdata/enums/League.h"
#include "client/workdata/enums/Player.h"
#include "client/workdata/enums/Rs.h"
#include "client/workdata/enums/Rs2.h"
#include "client/workdata/enums/SpLeague.h"
#include "client/workdata/enums/Spskill.h"
#include "client/workdata/enums/Teamskill.h"
#include "client/workdata/enums/User.h"

namespace Qm::TextureLoader {

// Flags are found by the short name of the country, not by its number, so an id outside the table
// gives no picture unless it is one of the two below.
struct FlagIconAgent : Agent<FlagIconAgent> {
    // These two bypass the country table: 0 becomes FRE and 999 becomes UNKNOWN in the asset name.
    static constexpr std::uint32_t defaultId = 0, unknownId = 999;
    // HEX adds "_l" to the name; other types use the plain one.
    static Picture Find(std::uint32_t flagId, CSDEF::OPTION::FLAGTYPE flagType = CSDEF::OPTION::FLAGTYPE::SQUARE);
};

// The picture and the color of its text are asked for separately, so pass the same value to both.
struct MTButtonAgent : Agent<MTButtonAgent> {
    // The numbers go into the asset names, from match_button_000 for BLUE to match_button_004 for
    // RED. Inserting or moving a value shifts the pictures.
    enum class BUTTON_COLOR { BLUE, SILVER, GOLD, SEPIA, RED };
    static Picture Find(BUTTON_COLOR buttonColor);
    static Color GetStringColor(BUTTON_COLOR buttonColor);    // of the text on it
};

struct PickupAgent : Agent<PickupAgent> {
    enum class PartsType { NAME_PLATE };
    static Picture Find(PartsType partsType, std::uint32_t clubId);
};

// The names of these values, in lower case, end the asset names, as in 0001_0001_trophy_icon.
// Renaming one changes what is looked for.
ENUM(TROPHY_ITEM, NONE, TROPHY, SHIELD, MEDAL, MEDAL2)
ENUM(TROPHY_IMAGE, NONE, ILLUST, PHOTO, ANIM, ICON)

struct TrophyIconAgent : Agent<TrophyIconAgent> {
    using TYPE_ITEM = TROPHY_ITEM;
    using TYPE_IMAGE = TROPHY_IMAGE;
    static constexpr std::uint32_t DEFAULT_TM_ID = 1, DEFAULT_TM_NO = 1;    // whose trophy stands for those without a picture
    static Picture Find(std::uint32_t TmId, std::uint32_t TmNo, TYPE_ITEM typeItem, TYPE_IMAGE typeImage);
};

// Ranks of both kinds of skill share one set of icons.
struct SkillRankIconAgent : Agent<SkillRankIconAgent> {
    static Picture Find(CSDEF::SPSKILL::RANK rank);
    // Converted by number, so equal numbers must mean equal ranks in both enums.
    static Picture Find(CSDEF::TEAMSKILL::RANK rank) { return Find(CSDEF::SPSKILL::RANK(rank)); }
};

struct StoreIconAgent : Agent<StoreIconAgent> {
    static Picture Find(std::uint32_t storeIcon, bool small = false);
    // The id of the store serves as the number of its icon, so a store numbered 0 has none.
    static Picture Find(CSDEF::COIN_STORE::STORE_ID storeId, bool small = false) { return Find(std::uint32_t(storeId), small); }
};

// AGENT declares Find alone; loading comes from the Agent base. Arguments are passed on to Find,
// so its defaults hold there too: JwWorldStampAgent::Load(7) takes the player's language.
AGENT(BoxTicketIconAgent, std::uint32_t id)
AGENT(CampaignEventIconAgent, std::uint32_t eventIconId)
AGENT(CampaignIconAgent, std::uint32_t campaignIconId)
AGENT(CardLotteryIconAgent, std::uint32_t lotteryId)
AGENT(CardRole4IconAgent, CSDEF::CARD::ROLE4 role4)
AGENT(CardTypeIconAgent, CSDEF::CARD::TYPE cardType)
AGENT(EpMedalAgent, std::uint32_t epLevel)
AGENT(FormationIconAgent, std::uint32_t formationId)
AGENT(HomeCardGradeAgent, std::uint32_t grade)
AGENT(JwWorldStampAgent, std::uint32_t worldId, CSDEF::OPTION::LANGUAGE lang = CSDEF::OPTION::LANGUAGE::NONE)
AGENT(KozuchiIconAgent, std::uint32_t id)
AGENT(LeagueIconAgent, CSDEF::LEAGUE::DIV div)
AGENT(LeaguePanelAgent, CSDEF::LEAGUE::DIV div)
AGENT(MatchEpRankIconAgent, std::uint32_t rank)
AGENT(MatchIconAgent, std::uint32_t matchGroupId)
AGENT(MatchRankIconAgent, CSDEF::PLAYER::RANK rank)
AGENT(RisingStadiumBossEventIconAgent, CSDEF::RS::BATTLE_EVENT battleEvent)
AGENT(RisingStadiumBossIconAgent, CSDEF::RS::BATTLE_CAT battleCat, std::uint32_t size = 0)    // 1 is large
AGENT(RisingStadium2BossEventIconAgent, CSDEF::RS2::BATTLE_EVENT battleEvent)
AGENT(RisingStadium2BossIconAgent, CSDEF::RS2::BATTLE_CAT battleCat, std::uint32_t size = 0)
AGENT(RivalMatchRivalNameAgent, bool isBonus)
AGENT(ScratchIconAgent, std::uint32_t id)
AGENT(SealingStampIconAgent, std::uint32_t rank)
AGENT(SpLeagueIconAgent, CSDEF::SP_LEAGUE::DIV div, bool hasBG = false)
AGENT(StadiumRankEmblemAgent, std::uint32_t rank)
AGENT(StadiumRankIconAgent, std::uint32_t rank)
AGENT(StrongBoxIconAgent, CSDEF::REWARD::BOX box, bool isOpen)
AGENT(SupportStateIconAgent, CSDEF::USER::SUPPORTER_STATE state, bool isTournament = false)

}    // namespace Qm::TextureLoader
