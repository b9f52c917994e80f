#include "standin/content/Rows.h"
#include "standin/content/SourceFile.h"

#include <gtest/gtest.h>
#include <map>
#include <regex>
#include <set>

namespace {

using content::ReadSource, content::Rows;

const std::filesystem::path FOLDER = "content/master";

struct Reference {
    const char *table, *column;            // all columns that the expression matches; 0 and nothing name no row
    const char *target, *targetColumn = "id";
};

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
    {"MasterLeagueTeam", "team_uniform_.*", "MasterUniform"},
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
};

std::set<std::string> valuesOf(const std::string& table, const std::string& column) {
    std::set<std::string> values;
    for (Rows row(ReadSource(FOLDER / (table + ".tsv"))); row.Next();) values.insert(row.Text(column));
    return values;
}

std::vector<std::string> tables() {
    std::vector<std::string> names;
    for (auto& file : std::filesystem::directory_iterator(FOLDER)) names.push_back(file.path().stem().string());
    return names;
}

// Whoever adds a row and mistypes an id reads here which one it was.
TEST(World, EveryIdThatARowNamesIsThere) {
    const auto all = tables();
    for (auto& [tablePattern, columnPattern, target, targetColumn] : REFERENCES) {
        const auto known = valuesOf(target, targetColumn);
        int found = 0;
        for (auto& table : all) {
            if (!std::regex_match(table, std::regex(tablePattern))) continue;
            Rows row(ReadSource(FOLDER / (table + ".tsv")));
            std::vector<std::string> columns = row.Names();
            const std::string key = columns[0];
            std::erase_if(columns, [&](auto& name) { return !std::regex_match(name, std::regex(columnPattern)); });
            while (!columns.empty() && row.Next())
                for (auto& name : columns) {
                    const std::string id = row.Text(name);
                    ++found;
                    EXPECT_TRUE(id.empty() || id == "0" || known.contains(id))
                        << table << " " << row.Text(key) << ": " << name << " " << id << " isn't in " << target;
                }
        }
        EXPECT_GT(found, 0) << tablePattern << "." << columnPattern;
    }
}

}    // namespace
