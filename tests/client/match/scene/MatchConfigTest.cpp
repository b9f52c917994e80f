// What playback is given of a match that was started.
#include "client/match/scene/MatchConfigManager.h"
#include "client/match/setup/Teams.h"
#include "standin/content/Rows.h"
#include "tests/client/match/setup/SetupTables.h"

using namespace MatchDataManager;
using enum CSDEF::MATCH::TYPE;

namespace {

// Builds small teams from card IDs and turns the started match into the data that playback works
// with.
struct MatchConfig : SetupTables {
    static TeamInfo team(std::initializer_list<std::uint32_t> cards) {
        TeamInfo team;
        // 0 stands for an empty slot and shouldn't reach playback, which is checked through the
        // senses further down.
        for (const auto id : cards) team.matchCardList.push_back({.cardId = id, .knackIds = {0, 7}});
        return team;
    }
    static match::data::MatchData shown() {
        match::data::MatchData data;
        Qm::SetMatchData(data);
        // The tests read CardData through the players, and those links are made here.
        data.Optimize();
        return data;
    }
};

}    // namespace

TEST_F(MatchConfig, HasThePanelsOfItsKind) {
    // Lists what has to be on and off for each kind of match; the paths lack the "match/" that is
    // put in front when they are read.
    struct Case { Match match; std::vector<const char*> on, off; };
    for (const auto& [match, on, off] : {
             Case{{.type = SPECIAL_MATCH}, {"panel/Radar/enable", "panel/Option/enable", "panel/Formation/enable", "sound/EnableCheer", "panel/ExcitementPoint/enable"}, {"panel/RadarVS/enable", "playback/MayInterrupt"}},
             Case{{.type = TUTORIAL}, {"panel/Radar/enable", "sound/stats/Tutorial"}, {"panel/Option/enable", "panel/Formation/enable"}},
             Case{{.type = CAMP}, {"panel/RadarCamp/enable", "panel/OptionCamp/enable", "playback/MayInterrupt"}, {"panel/ExcitementPoint/enable", "panel/ExcitementPointVS/enable", "sound/EnableVoice", "panel/Radar/enable"}},
             Case{{.type = VS_MODE}, {"panel/FormationVS/enable", "panel/Challenge/enable"}, {"panel/Formation/enable"}},
             Case{{.type = ROAD_TO_GLORY}, {"sound/stats/RoadToGlory"}, {"sound/stats/DecidingMatch"}},
             Case{{.type = TOURNAMENT2}, {"panel/ExcitementPointVS/SperiorityEffect"}, {}},
             Case{{.type = TOURNAMENT2, .replayId = 3}, {}, {"panel/ExcitementPointVS/SperiorityEffect"}}}) {
        SetMatchType(match);
        startInfo.matchSetting = 1;
        match::MatchPlaybackConfig config;
        Qm::SetPlaybackConfig(config);
        // The default is the opposite of what is expected, here and in the line below, so a path
        // that was never set fails instead of passing by chance.
        for (const char* path : on) EXPECT_TRUE(config.GetBool(false, std::string("match/") + path)) << int(match.type) << path;
        for (const char* path : off) EXPECT_FALSE(config.GetBool(true, std::string("match/") + path)) << int(match.type) << path;
    }
}

TEST_F(MatchConfig, OpponentsThatMayNotBeShownKeepNamesOfTheirOwn) {
    constexpr std::uint32_t HIDDEN = 1003, OTHER = 1004;
    std::string cards;
    std::size_t state = 0;
    for (const auto& line : content::Split(content::ReadTable("content/master/MasterCard.tsv"), '\n')) {
        auto cells = content::Split(line, '\t');
        // The first line holds the column names. The place of the column is looked up there, so
        // the table may gain columns without breaking the test.
        if (cards.empty()) state = std::size_t(std::ranges::find(cells, "disp_ng_state") - cells.begin());
        else if (cells[0] == "1003" || cells[0] == "1004") cells[state] = std::to_string(int(CSDEF::CARD::DISP_NG_STATE::NG));
        for (const auto& cell : cells) cards += cell + '\t';
        cards.back() = '\n';
    }
    Qm::MasterDataContainer::Add({{"MasterCard", MasterTables::table(cards)}});
    SetMatchType({.type = SPECIAL_MATCH, .matchId = 11});
    startInfo.isHome = true;
    startInfo.teamInfo = {team({1001, HIDDEN}), team({HIDDEN, OTHER, 1002})};
    const auto data = shown();
    const auto& [own, theirs] = data.TeamsData;
    // The ban is for opponents only: the player's own team keeps the same card.
    EXPECT_EQ(own.PlayersData[1].CardData->CardID, HIDDEN);
    // A hidden card gets ID 0, while the third opponent, who isn't marked, keeps his.
    EXPECT_EQ(theirs.PlayersData[0].CardData->CardID, 0u);
    EXPECT_EQ(theirs.PlayersData[2].CardData->CardID, 1002u);
    // The two hidden opponents must stay distinguishable, so they may not share one substitute
    // name.
    EXPECT_NE(theirs.PlayersData[0].CardData->PlayerName, theirs.PlayersData[1].CardData->PlayerName);
    // The senses survive the hiding, and the empty slot 0 is gone: of {0, 7} only 7 is left.
    EXPECT_EQ(theirs.PlayersData[0].Senses, std::vector{match::SenseID(7)});
}

TEST_F(MatchConfig, WhoPlaysWithTheSameCardHasANumberOfHisOwn) {
    SetMatchType({.type = PLAY22});
    // Card 1001 stands twice in one team, so the card ID can't tell the two players apart.
    startInfo.teamInfo = {team({1001, 1001}), team({1001})};
    const auto data = shown();
    const auto numbers = GetTeamUniqueUniformNumber(startInfo.teamInfo[0]);
    // The numbers are kept by the address of each card in the list, so the list must not be copied
    // or resized between the two steps.
    for (const std::size_t no : {0u, 1u}) EXPECT_EQ(data.TeamsData[0].PlayersData[no].UniformNumber, int(numbers.at(&startInfo.teamInfo[0].matchCardList[no])));
}

TEST_F(MatchConfig, PointsLeadToTheDrawsOfTheMatch) {
    SetMatchType({.type = SPECIAL_MATCH, .matchId = 11});
    // Only the points that are in use are passed on, not the empty places of the row.
    EXPECT_EQ(shown().ExcitementPointNorma.size(), 5u);            // the row has room for ten
    EXPECT_EQ(shown().MaxExcitementPoint, 16000);
    SetMatchType({.type = LEGION});
    // This kind has no draws to lead to, but still needs an upper end for the points: 10000
    // instead of 16000.
    EXPECT_TRUE(shown().ExcitementPointNorma.empty());
    EXPECT_EQ(shown().MaxExcitementPoint, 10000);
}

TEST(Music, EachLabelHasItsSong) {
    std::set<std::string> songs;
    const std::string scores = content::ReadTable("content/sounds/songs.tsv"), labels = content::ReadTable("content/sounds/music.tsv");
    // All songs are gathered first, since a label may name one from any row of the other table.
    for (content::Rows row(scores); row.Next();) songs.insert(row.Text("song"));
    for (content::Rows row(labels); row.Next();) EXPECT_TRUE(songs.contains(row.Text("FileName"))) << row.Text("LabelName");
}
