/*
 * Looks for mistakes in the real master tables: ids and scenes that lead nowhere, opponents,
 * senses and players that break a rule of the game, and pictures that no pack has. The World tests
 * read the tables as text, row by row, and name the offending value when they fail. The Pictures
 * test turns the same tables into the data that the game reads, asks the game's agents where each
 * picture is, and looks it up in the built packs.
 */
#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/framework/scene/SceneNames.h"
#include "client/master/MasterData.h"
#include "client/master/MasterDataContainer.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Formation.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Profile.h"
#include "client/master/tables/Stage.h"
#include "client/master/tables/Store.h"
#include "client/workdata/enums/Pravel.h"
#include "engine/asset/Pack.h"
#include "engine/data/Json.h"
#include "standin/content/MasterTables.h"
#include "standin/content/Rows.h"
#include "standin/content/TableFiles.h"
#include "standin/server/Deeds.h"

#include <gtest/gtest.h>
#include <map>
#include <regex>
#include <set>

namespace {

using namespace Qm;
using namespace Qm::TextureLoader;

using content::ReadTable, content::Rows;

// Relative, so the tests have to run in the directory that holds content.
const std::filesystem::path FOLDER = "content/master";

// One rule of the test below: what stands in the matching columns of the matching tables has to
// stand in targetColumn of target, too. Rules don't depend on each other, so their order is free.
struct Reference {
    const char *table, *column;            // all columns that the expression matches; 0 and nothing name no row
    // Plain names, not expressions: they are put into a file name and a column lookup as they are.
    const char *target, *targetColumn = "id";
};

// Two rules with the same columns ask for both targets: a card's rarity needs a row of its own and
// a level curve. Missions and their normas are checked in both directions, so a mission without a
// norma fails as well. The lookahead (?!ep_) leaves the column ep_reward_group_id to the rule for
// MasterEpReward, whose groups are others than those of MasterReward.
constexpr Reference REFERENCES[] = {
    {"MasterCard", "league_id", "MasterLeagueDivision", "division"},
    {"MasterCard", "club_id", "MasterLeagueTeam"},
    {"MasterCard", "id", "MasterCardAppearance"},
    {"MasterCard", "card_rarity_id", "MasterCardRarity", "card_rarity_id"},
    {"MasterCard", "card_rarity_id", "MasterCardLevel", "card_rarity_id"},
    {"MasterCard", "card_series_id", "MasterCardSeriesGroup", "series_id1"},
    {"MasterCard", "nationality_._id", "MasterCountry"},
    {"MasterCard", "sp_skill_._id", "MasterCardSpSkill"},
    {"MasterCard", "team_skill_id", "MasterCardTeamSkill", "team_skill_group_id"},
    {"MasterCard", "knack_id", "MasterCardKnack"},
    {"MasterCard", "play_style_id", "MasterCardAIParam"},
    {"MasterCard", "knack_prob_group_id", "MasterCardKnackProb", "knack_prob_group_id"},
    {"MasterCard", "formation_id", "MasterFormation"},
    {"MasterCardKnackProb", "knack_id", "MasterCardKnack"},
    {"MasterCardSpSkill", ".*material_id_.", "MasterItemSkillMaterial"},
    {"MasterCardTeamSkill", "card_filter_group_id", "MasterCardFilter", "card_filter_group_id"},
    {"MasterFormation", "t_formation_mastery_._id", "MasterTFormationMastery"},
    {"MasterTFormationMastery", "lv_._team_skill_id", "MasterCardTeamSkill"},
    {"MasterTFormationMastery", "lv_._team_skill_id", "MasterCardTeamSkill", "team_skill_group_id"},
    {"MasterLeagueTeam", "id", "MasterEmblem"},
    {"MasterLeagueTeam", "id", "MasterLeagueDivision"},
    {"MasterLeagueTeam", "id", "MasterClubSeasonHistory", "team_id"},
    {"MasterLeagueTeam", "team_uniform_.*", "MasterUniform"},
    {"MasterTeamUniform", "team_id", "MasterLeagueTeam"},
    {"MasterTeamUniform", "uniform_id", "MasterUniform"},
    {"MasterDefaultTeamSetting", "emblem_id", "MasterEmblem"},
    {"MasterDefaultTeamSetting", ".*_uniform_id", "MasterUniform"},
    {"MasterDefaultTeamSetting", ".*_color_id", "MasterUniformColor"},
    {"MasterNpc", "npc_emblem_id", "MasterEmblem"},
    {"MasterNpc", "formation_id", "MasterFormation"},
    {"MasterMatchSetting", ".*_npc_id", "MasterNpc"},
    {"Master(Cm|Rg)Npc", ".*npc_deck_id", "MasterNpc"},
    {"Master(JwStage|RivalMatchStage|SpMatch)", "npc_(deck_)?id", "MasterNpc"},
    {"Master.*", "ep_reward_group_id", "MasterEpReward", "ep_reward_group_id"},
    {"Master.*", "(rg_gacha_)?reward_prob_group_id", "MasterRewardProb", "reward_prob_group_id"},
    {"Master(?!EpReward|Cm).*", "(?!ep_).*reward_group_id", "MasterReward", "reward_group_id"},
    {"MasterGacha.+", "gacha_id", "MasterGacha"},
    {"MasterCoinStoreItem", "coin_store_id", "MasterCoinStore"},
    {"MasterMissionNorma", "mission_id", "MasterMission"},
    {"MasterMission", "id", "MasterMissionNorma", "mission_id"},
    {"MasterEmblem", "id", "MasterEmblemPack"},
};

// Gives the different values of a column, from all files that ReadTable joins for the table. Empty
// cells come along as an empty string, which callers have to allow where a cell may be empty.
std::set<std::string> valuesOf(const std::string& table, const std::string& column) {
    std::set<std::string> values;
    for (Rows row(ReadTable(FOLDER / (table + ".tsv"))); row.Next();) values.insert(row.Text(column));
    return values;
}

// Whoever adds a row and mistypes an id reads here which one it was.
TEST(World, EveryIdThatARowNamesIsThere) {
    const auto all = content::TableNames(FOLDER);
    for (auto& [tablePattern, columnPattern, target, targetColumn] : REFERENCES) {
        const auto known = valuesOf(target, targetColumn);
        int found = 0;
        for (auto& table : all) {
            // The expression has to match the whole name, so "MasterCard" doesn't take in
            // MasterCardLevel.
            if (!std::regex_match(table, std::regex(tablePattern))) continue;
            Rows row(ReadTable(FOLDER / (table + ".tsv")));
            std::vector<std::string> columns = row.Names();
            // Kept before the columns are thinned out, since the message names the row by its
            // first column even if no rule looks at that one.
            const std::string key = columns[0];
            std::erase_if(columns, [&](auto& name) { return !std::regex_match(name, std::regex(columnPattern)); });
            // A table without a matching column has nothing to check, and its rows needn't be
            // read.
            while (!columns.empty() && row.Next())
                for (auto& name : columns) {
                    const std::string id = row.Text(name);
                    // Counts empty cells and zeros too: it tells whether the rule has met a column
                    // with rows, not whether ids were in it.
                    ++found;
                    EXPECT_TRUE(id.empty() || id == "0" || known.contains(id))
                        << table << " " << row.Text(key) << ": " << name << " " << id << " isn't in " << target;
                }
        }
        // A rule whose table or column has been renamed would otherwise match nothing and pass
        // unnoticed.
        EXPECT_GT(found, 0) << tablePattern << "." << columnPattern;
    }
}

// An empty cell leads to no screen and passes. Since valuesOf drops duplicates, a wrong scene is
// reported once for a column, however many rows have it.
TEST(World, EveryScreenThatARowLeadsToIsThere) {
    const std::set<std::string> scenes(std::begin(SceneNames::ALL), std::end(SceneNames::ALL));
    for (auto [table, column] : {std::pair{"MasterMission", "transition_scene_name"}, {"MasterErrorDialog", "btn1_scene"}, {"MasterErrorDialog", "btn2_scene"}})
        for (auto& scene : valuesOf(table, column)) EXPECT_TRUE(scene.empty() || scenes.contains(scene)) << table << " " << column << ": " << scene;
}

// With others no season is played.
TEST(World, EachDivisionHasItsNumberOfClubs) {
    using CSDEF::PRAVEL::MEMBER_NUM;
    std::map<std::string, int> clubs;
    for (Rows row(ReadTable(FOLDER / "MasterLeagueDivision.tsv")); row.Next();) ++clubs[row.Text("division")];
    // Comparing whole maps also catches a division that has no clubs, or a third one that nobody
    // expects.
    EXPECT_EQ(clubs, (std::map<std::string, int>{{"1", int(MEMBER_NUM::P1)}, {"2", int(MEMBER_NUM::P2)}}));
}

TEST(World, MissionsCountSomethingThatPlayersDo) {
    // Unlike ids and scenes, an empty cell isn't let through here: it has to pass ToEnum like the
    // rest.
    for (auto& deed : valuesOf("MasterMission", "counts")) EXPECT_TRUE(engine::ToEnum<standin::Deed>(deed)) << deed;
}

// A card above the end of its rarity's curve plays as one of level 1.
TEST(World, OpponentsHaveLevelsThatTheirCardsCanReach) {
    // The first goes from a rarity to the last level of its curve, the second from a card to its
    // rarity. Both must be complete before the opponents are read.
    std::map<std::int64_t, std::int64_t> highest, rarities;
    for (Rows row(ReadTable(FOLDER / "MasterCardLevel.tsv")); row.Next();) {
        // A rarity that is met for the first time starts at 0, so rows may come in any order:
        // levels 1, 3, 2 give 3.
        std::int64_t& level = highest[std::int64_t(row.Number("card_rarity_id"))];
        level = std::max(level, std::int64_t(row.Number("card_level")));
    }
    for (Rows row(ReadTable(FOLDER / "MasterCard.tsv")); row.Next();) rarities[std::int64_t(row.Number("id"))] = std::int64_t(row.Number("card_rarity_id"));
    for (Rows row(ReadTable(FOLDER / "MasterNpc.tsv")); row.Next();)
        for (int place = 1; place <= 18; ++place) {
            // Each of the 18 places has a column of its own, pos1_npc_card_params_js and so on,
            // whose cell is a small JSON table with the card and its level.
            const auto card = engine::ParseJson(row.Text("pos" + std::to_string(place) + "_npc_card_params_js")).As<engine::Data::Table>();
            const std::int64_t id = card.Find("CardId")->Whole();
            // A rarity without a curve gets 0 from the map, so a card of that kind fails at level
            // 1 already.
            EXPECT_LE(card.Find("Level")->Whole(), highest[rarities[id]]) << row.Text("npc_team_name") << ": " << id;
        }
}

// Players choose senses by what they read of them.
TEST(World, SensesThatHelpAtDifferentTimesReadDifferently) {
    // What decides when a sense helps. A new condition has to be added here as well, or two senses
    // that differ just in that one may read alike without a failure.
    constexpr const char* CONDITIONS[] = {"sp_skill_group", "sp_skill_rank", "on_match_cond_match_time", "on_match_cond_score_diff", "on_match_cond_sub",
                                          "before_match_cond_total_param", "before_match_cond_home_away"};
    std::map<std::string, std::string> known;
    for (Rows row(ReadTable(FOLDER / "MasterCardKnack.tsv")); row.Next();) {
        std::string conditions;
        // The space keeps the cells apart: without it 1 and 12 would look like 11 and 2.
        for (auto name : CONDITIONS) conditions += row.Text(name) + " ";
        // The first row with a description leaves its conditions there, and later rows get those
        // back instead of their own. Two senses may therefore share a text if their conditions are
        // the same.
        const auto& first = known.try_emplace(row.Text("desc"), conditions).first->second;
        EXPECT_EQ(conditions, first) << row.Text("id") << ": " << row.Text("desc");
    }
}

// In lists and on the pitch they are told apart by their heads.
TEST(World, TeamMatesLookDifferent) {
    // The first goes from a card's id to its look, the second from a club and a look to the player
    // who was first seen with them.
    std::map<std::string, std::string> looks, players;
    for (Rows row(ReadTable(FOLDER / "MasterCardAppearance.tsv")); row.Next();)
        looks[row.Text("id")] = row.Text("skin") + " " + row.Text("hair_shape") + " " + row.Text("hair_kind");
    for (Rows card(ReadTable(FOLDER / "MasterCard.tsv")); card.Next();) {
        const std::string player = card.Text("card_full_name");
        // The club is part of the key, so players of different clubs may look alike. The name is
        // what is compared, so several cards of one player may share his look.
        const auto& first = players.try_emplace(card.Text("club_id") + ": " + looks[card.Text("id")], player).first->second;
        EXPECT_EQ(player, first) << card.Text("id") << " looks like him";
    }
}

// The other direction of a rule in REFERENCES: there a skill that a card names has to exist, here
// one that exists has to be named by a card, in whichever of the three columns.
TEST(World, EachSpecialSkillIsSomebodys) {
    std::set<std::string> known;
    for (auto column : {"sp_skill_1_id", "sp_skill_2_id", "sp_skill_3_id"}) known.merge(valuesOf("MasterCard", column));
    for (auto& skill : valuesOf("MasterCardSpSkill", "id")) EXPECT_TRUE(known.contains(skill)) << skill;
}

// Reads the real tables, and looks into the packs for the pictures that the game would ask for.
struct Pictures : testing::Test {
    // Found beside the running program by way of Linux's /proc, so this path doesn't depend on the
    // working directory, as FOLDER does.
    const std::filesystem::path packs = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "content/bundles/Android";
    // Packs by bundle name, each opened when a picture first asks for it and then kept for the
    // rest of the test. A bundle without a file keeps an empty entry, and its pictures fail one by
    // one.
    std::map<std::string, std::shared_ptr<engine::Pack>> open;

    Pictures() {
        MasterTables tables;
        // The key is the file's name up to its last dot, so two files that differ just in their
        // ending would take the same place. Bundles that end in .eng are left out.
        for (auto& [bundle, files] : content::MakeMasterTables(FOLDER))
            if (!bundle.ends_with(".eng"))
                for (auto& [name, bytes] : files) tables[name.substr(0, name.rfind('.'))] = MasterDataDic::Read(bytes);
        MasterDataContainer::Add(tables);
    }
    // The container is shared by the whole program, so the tables have to go again before other
    // tests run.
    ~Pictures() override { MasterDataContainer::Clear(); }

    // Looks at the first place alone, even if a picture has more. Agents name an asset without its
    // ending, which is .png in the pack.
    void Expect(const Picture& picture) {
        // Leaves just this helper, not the test, so the pictures that follow are still checked;
        // and without a place there is no first one to read below.
        ASSERT_FALSE(picture.places.empty());
        const auto& [bundle, asset] = picture.places[0];
        auto& pack = open[bundle];
        if (!pack && std::filesystem::exists(packs / bundle)) pack = engine::Pack::Open((packs / bundle).string());
        EXPECT_TRUE(pack && pack->File(asset + ".png")) << asset << " isn't in " << bundle;
    }
};

TEST_F(Pictures, AreThereForEveryRowThatHasSome) {
    using SIZE = CSDEF::CARD::SIZE;
    for (auto card : MasterData::Card) {
        // Counts through the numbers between the two sizes, so the enum may have no gaps there.
        for (int size = int(SIZE::SMALL); size <= int(SIZE::HOME_FRONT); ++size) Expect(CardAgent::Find(std::uint32_t(card.Id()), SIZE(size), true));
        Expect(PlayerDirectoryAgent::Find(std::uint32_t(card.Id())));
        Expect(HomeCardGradeAgent::Find(card.CardGrade()));
    }
    for (auto emblem : MasterData::Emblem) Expect(EmblemAgent::Find(std::uint32_t(emblem.Id()), true));
    for (auto club : MasterData::LeagueTeam) {
        const auto id = std::uint32_t(club.Id());
        for (auto& picture : {TeamNameAgent::Find(id), YellBtnAgent::Find(id), YellItemAgent::Find(id), EmblemAgent::Find(id, EmblemAgent::Form::PENNANT),
                              PickupAgent::Find(PickupAgent::PartsType::NAME_PLATE, id)})
            Expect(picture);
    }
    for (auto gacha : MasterData::Gacha) Expect(GachaAgent::Find(std::uint32_t(gacha.Id()), 0));
    for (auto bonus : MasterData::LoginBonus)
        for (auto category : {"cat_bg", "cat_bnr", "cat_panel"}) Expect(LoginBonusAgent::Find(bonus.ImgBg(), category));
    for (auto store : MasterData::CoinStore) Expect(StoreIconAgent::Find(std::uint32_t(store.Id())));
    for (auto level : MasterData::VsStadiumRankLv)
        for (auto& picture : {StadiumRankIconAgent::Find(level.VsStadiumRank()), StadiumRankEmblemAgent::Find(level.VsStadiumRank())}) Expect(picture);
    for (auto challenge : MasterData::VsChallenge) Expect(SealingStampIconAgent::Find(std::uint32_t(challenge.VsSealId())));
    for (auto country : MasterData::Country) Expect(FlagIconAgent::Find(std::uint32_t(country.Id())));
    for (auto uniform : MasterData::Uniform) Expect(UniformIconAgent::Find(std::uint32_t(uniform.Id())));
    for (auto knack : MasterData::CardKnack) Expect(SenseIconAgent::Find(std::uint32_t(knack.Id()), CSDEF::KNACK::SIZE::LARGE));
    for (auto stamp : MasterData::Stamp) Expect(StampAgent::Find(std::uint32_t(stamp.Id())));
    for (auto badge : MasterData::Badge) Expect(BadgeAgent::Find(std::uint32_t(badge.Id()), true));
    for (auto formation : MasterData::Formation) Expect(FormationIconAgent::Find(std::uint32_t(formation.Id())));
    for (auto group : MasterData::SpMatchGroup) {
        const bool isSkill = group.SpMatchCat() == CSDEF::SP_MATCH::CAT::SKILL;
        // Groups of other categories are passed over, as the names below exist for these two
        // alone.
        if (!isSkill && group.SpMatchCat() != CSDEF::SP_MATCH::CAT::GUERRILLA) continue;
        Expect(MatchIconAgent::Find(std::uint32_t(group.Id())));
        Expect(AgentBase::Find("qm/menu/match/sp/sp_match_main", engine::Format(isSkill ? "Skill_img_{0}_etc" : "Guerrilla_img_{0}_etc", group.Id())));
        // Capitals differ between the two bundles: group 12 of the skill matches is
        // Skill_img_12_etc in the first and skill_img_TAB_12_etc here.
        Expect(AgentBase::Find("qm/menu/match/sp/sp_match_main_sub", engine::Format(isSkill ? "skill_img_TAB_{0}_etc" : "Guerrilla_img_TAB_{0}_etc", group.Id())));
    }
    // Takes each table by its own type, and the category with it, because the agent needs both
    // category and id to find an item's icon.
    const auto expectItems = [&](auto& items, CSDEF::ITEM::CATE category) { for (auto item : items) Expect(ItemIconAgent::Find(category, std::uint32_t(item.Id()))); };
    expectItems(MasterData::ItemSkillMaterial, CSDEF::ITEM::CATE::SP_SKILL_MATERIAL);
    expectItems(MasterData::ItemRecovery, CSDEF::ITEM::CATE::PARAM_RECOVERY);
    expectItems(MasterData::ItemCardExp, CSDEF::ITEM::CATE::CARD_EXP);
    for (auto reward : MasterData::Reward) Expect(IconAgent::Find(reward.RewardCat1Id(), reward.RewardCat2Id(), reward.RewardCat3Id()));
    for (auto item : MasterData::CoinStoreItem) Expect(IconAgent::Find(item.RewardCat1(), item.RewardCat2(), item.RewardCat3()));
}

}    // namespace
