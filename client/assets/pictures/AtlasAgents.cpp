/*
 * Turns ids and enum values into the bundle and asset name of small icons. The Find methods load
 * nothing themselves: Agent passes their Picture to LoadPicture, which tries its places in order.
 * A value without an icon gives a Picture with no places or with an empty asset, and both end in
 * no picture. Flags also need the country table, and world stamps may need the player's language.
 */
#include "client/assets/pictures/AtlasAgents.h"

#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"

namespace Qm::TextureLoader {

namespace {

constexpr char COMMON[] = "qm/menu/menu_common", COMMON_SUB[] = "qm/menu/menu_common_sub", HOME[] = "qm/home/main_home",
               CAMPAIGN[] = "qm/menu/campaign_icon/menu_campaign_icon", ITEM[] = "qm/menu/qm_menu_item_icon",
               MATCH_COMMON[] = "qm/menu/match/common/menu_match_common",
               LEAGUE[] = "qm/menu/league/league_main", LEAGUE_SUB[] = "qm/menu/league/league_main_sub",
               STADIUM[] = "qm/menu/match/rs/rising_stadium_main", STADIUM2[] = "qm/menu/match/rs2/rising_stadium_main",
               VS[] = "qm/menu/match/vs/vs_mode_main", VS_SUB[] = "qm/menu/match/vs/vs_mode_main_sub";

// A condition that doesn't hold leaves nothing to load.
Picture icon(std::string bundle, std::string asset, bool isThere = true) {
    // The asset name is built before the condition is tested, so callers must be able to format it
    // even for a value that has no icon.
    return isThere ? Picture{{{std::move(bundle), std::move(asset)}}} : Picture();
}

// The name of the enum value becomes part of the asset name, so renaming a value changes which
// picture is looked for.
template <class E> Picture named(const char* bundle, const char* prefix, E value) {
    return icon(bundle, prefix + NameInLowerCase(value), value != E::NONE);
}

// Number 3 gives rising_stadium_stadium_event_icon_03, and 0 stands for no event. Both stadium
// versions share this and differ in the bundle.
Picture bossEvent(const char* bundle, int number) {
    return icon(bundle, Format("rising_stadium_stadium_event_icon_{0:d2}", number), number != 0);
}
// Number 7 with size 1 gives rising_stadium_stadium_icon_07_l; with another size the mark at the
// end is left out.
Picture boss(const char* bundle, int number, std::uint32_t size) {
    return icon(bundle, Format("rising_stadium_stadium_icon_{0:d2}{1}", number, size == 1 ? "_l" : ""), number != 0);
}

// An index past the end gives an empty name, which LoadPicture skips.
template <std::size_t N>
std::string oneOf(const char* const (&names)[N], std::size_t index) { return index < N ? names[index] : ""; }

}    // namespace

// ---- Icons with a number ---------------------------------------------------------------------------------------------

#define NUMBERED(NAME, BUNDLE, PATTERN) Picture NAME::Find(std::uint32_t id) { return icon(BUNDLE, Format(PATTERN, id)); }
// Here the id is also the condition, so 0 gives no picture. With NUMBERED, 0 is looked up like
// another id, for instance as EpMedal_ico_000.
#define NUMBERED_FROM_1(NAME, BUNDLE, PATTERN) Picture NAME::Find(std::uint32_t id) { return icon(BUNDLE, Format(PATTERN, id), id); }

NUMBERED(BoxTicketIconAgent, ITEM, "BoxTicket_icon_{0:d4}")
NUMBERED(CampaignEventIconAgent, CAMPAIGN, "CP_event_ico_{0:d4}")
NUMBERED(CampaignIconAgent, CAMPAIGN, "CP_ico_{0:d4}")
NUMBERED_FROM_1(CardLotteryIconAgent, "qm/menu/qm_menu_lottery_icon_sub", "Obj_lottery_icon_{0:d7}")
NUMBERED(EpMedalAgent, COMMON, "EpMedal_ico_{0:d3}")
NUMBERED(FormationIconAgent, "qm/menu/qm_menu_formation_icon", "Obj_ico_formation_{0:d3}")
NUMBERED(HomeCardGradeAgent, HOME, "GRADE_plate_{0:d2}")
NUMBERED_FROM_1(KozuchiIconAgent, "qm/menu/kozuchi/qm_menu_kozuchi_icon", "Kozuchi_icon_{0:d4}")
NUMBERED(MatchIconAgent, "qm/menu/match_icon/menu_match_icon", "match_ico_{0:d5}")
NUMBERED(ScratchIconAgent, "qm/menu/scratch_icon/qm_menu_scratch_icon_sub", "Obj_item_sc_{0:d4}")
NUMBERED(SealingStampIconAgent, VS_SUB, "VS_img_stamp_{0:d4}")
NUMBERED(StadiumRankEmblemAgent, VS, "VSmode_img_BWN_emblem_{0:d4}")
NUMBERED(StadiumRankIconAgent, VS_SUB, "VSmode_img_BWN_{0:d4}")

// ---- All others -----------------------------------------------------------------------------------------------------

Picture CardRole4IconAgent::Find(CSDEF::CARD::ROLE4 role4) { return named(COMMON, "Obj_role4_", role4); }
Picture CardTypeIconAgent::Find(CSDEF::CARD::TYPE type) {
    // Doesn't go through NameInLowerCase as named does, so the letters stay as Format writes them.
    return icon(COMMON, Format("Obj_ico_cardtype_{0}", type), type != CSDEF::CARD::TYPE::NONE);
}
Picture LeagueIconAgent::Find(CSDEF::LEAGUE::DIV div) { return named(COMMON_SUB, "Obj_ico_league_", div); }
Picture LeaguePanelAgent::Find(CSDEF::LEAGUE::DIV div) { return named(LEAGUE, "lgue_pnl_league_", div); }
Picture PickupAgent::Find(PartsType, std::uint32_t clubId) {
    return icon("qm/menu/gacha/qm_menu_gacha", Format("pickup_club_{0:d5}", clubId));
}
Picture RisingStadiumBossEventIconAgent::Find(CSDEF::RS::BATTLE_EVENT event) { return bossEvent(STADIUM, int(event)); }
Picture RisingStadiumBossIconAgent::Find(CSDEF::RS::BATTLE_CAT cat, std::uint32_t size) { return boss(STADIUM, int(cat), size); }
Picture RisingStadium2BossEventIconAgent::Find(CSDEF::RS2::BATTLE_EVENT event) { return bossEvent(STADIUM2, int(event)); }
Picture RisingStadium2BossIconAgent::Find(CSDEF::RS2::BATTLE_CAT cat, std::uint32_t size) { return boss(STADIUM2, int(cat), size); }
Picture SkillRankIconAgent::Find(CSDEF::SPSKILL::RANK rank) { return named(COMMON, "Obj_ico_skillrank_", rank); }

Picture StoreIconAgent::Find(std::uint32_t id, bool small) {
    // Store 12 in small gives Store_ico_012_coin_s; id 0 gives none.
    return icon(COMMON, Format("Store_ico_{0:d3}_coin{1}", id, small ? "_s" : ""), id);
}

Picture StrongBoxIconAgent::Find(CSDEF::REWARD::BOX box, bool isOpen) {
    // The letter tells the state of the box: a is closed, b is open.
    return icon(COMMON, Format("Obj_img_strongbox_{0:d3}_{1}", int(box), isOpen ? "b" : "a"), box != CSDEF::REWARD::BOX::NONE);
}

Picture SupportStateIconAgent::Find(CSDEF::USER::SUPPORTER_STATE state, bool isTournament) {
    // A number that the enum doesn't define falls back to icon 000 instead of asking for a picture
    // that may not exist.
    return icon(COMMON, Format("Support_ico_{0:d3}{1}", IsDefined(state) ? int(state) : 0, isTournament ? "_tm" : ""));
}

Picture RivalMatchRivalNameAgent::Find(bool isBonus) {
    return icon("qm/menu/match/rival_match/rival_match_main_sub",
                isBonus ? "RM_img_ani_bonusmatch_txt_sp" : "RM_img_ani_bonusmatch_txt");
}

Picture SpLeagueIconAgent::Find(CSDEF::SP_LEAGUE::DIV div, bool hasBG) {
    // The version with a background has its own bundle and its own prefix, so both must change
    // together.
    return hasBG ? icon(LEAGUE_SUB, "lgue_ico_spleague_" + NameInLowerCase(div))
                 : icon(COMMON_SUB, "Obj_ico_spleague_" + NameInLowerCase(div));
}

Picture JwWorldStampAgent::Find(std::uint32_t worldId, CSDEF::OPTION::LANGUAGE lang) {
    // Each world has a bundle of its own, while the language is in the asset name: world 7 in
    // "eng" is jw_world_stamp_0007_eng in jw_world_0007. World 0 has no stamp.
    return icon(Format("qm/menu/match/jw/journey_the_world_image/jw_world_{0:d4}", worldId),
                Format("jw_world_stamp_{0:d4}_{1}", worldId, LanguageName(lang)), worldId);
}

Picture MatchEpRankIconAgent::Find(std::uint32_t rank) {
    // Rank 1 gives number 0003 and rank 3 gives 0005. Rank 0 and those above 3 end in an empty
    // name and so in no picture.
    return icon(MATCH_COMMON, oneOf({"", "Match_ico_VTQ_0003", "Match_ico_VTQ_0004", "Match_ico_VTQ_0005"}, rank));
}

Picture MatchRankIconAgent::Find(CSDEF::PLAYER::RANK rank) {
    // The rank is the index, so the names must keep the order of the enum. A negative rank becomes
    // a huge index and gives no picture.
    return icon(COMMON, oneOf({"Match_ico_014_resultE_0", "Match_ico_015_resultD_1", "Match_ico_016_resultC_2",
                               "Match_ico_017_resultB_3", "Match_ico_018_resultA_4"}, std::size_t(rank)));
}

Picture FlagIconAgent::Find(std::uint32_t flagId, CSDEF::OPTION::FLAGTYPE flagType) {
    const auto name = [flagId]() -> std::string {
        // The two reserved ids are answered before the table is asked, so they need no entry
        // there.
        if (flagId == defaultId) return "FRE";
        if (flagId == unknownId) return "UNKNOWN";
        // A country that the table lacks leaves the code empty, and the test of the name below
        // then gives no picture rather than a bare "flag_".
        std::string code(MasterData::Country.Exists(flagId) ? MasterData::Country[flagId].ShortCountryName() : "");
        for (char& c : code) if (c >= 'a' && c <= 'z') c = char(c - 'a' + 'A');
        return code;
    }();
    const char* mark = flagType == CSDEF::OPTION::FLAGTYPE::HEX ? "_l" : "";
    // Flag 999 as HEX becomes flag_UNKNOWN_l.
    return icon("qm/menu/qm_menu_flag_icon", "flag_" + name + mark, !name.empty());
}

Picture MTButtonAgent::Find(BUTTON_COLOR color) {
    // The position of the color in the enum is the number of the button: GOLD gives
    // match_button_002.
    return icon("qm/menu/match/mt/menu_match_mt", Format("match_button_{0:d3}", int(color)));
}

Color MTButtonAgent::GetStringColor(BUTTON_COLOR color) {
    switch (color) {
        case BUTTON_COLOR::SILVER: return {0, 0, 0};
        case BUTTON_COLOR::GOLD: return {0.5f, 0, 0};
        case BUTTON_COLOR::SEPIA: return {0.25f, 0.25f, 0};
        case BUTTON_COLOR::RED: return {1, 1, 0.25f};
        // BLUE has no case of its own and takes the default color.
        default: return {};
    }
}

Picture TrophyIconAgent::Find(std::uint32_t TmId, std::uint32_t TmNo, TYPE_ITEM typeItem, TYPE_IMAGE typeImage) {
    const auto place = [=](std::uint32_t id, std::uint32_t no) {
        return Picture::Place{"qm/menu/trophy_icon/qm_menu_trophy_icon",
                              Format("{0:d4}_{1:d4}_{2}_{3}", id, no, NameInLowerCase(typeItem), NameInLowerCase(typeImage))};
    };
    // The second place keeps the kind of item and image and changes just the tournament: if
    // 0012_0003 has no picture, 0001_0001 with the same ending is tried.
    return {{place(TmId, TmNo), place(DEFAULT_TM_ID, DEFAULT_TM_NO)}};
}

}    // namespace Qm::TextureLoader
