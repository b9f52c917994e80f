// What developers have changed reaches the match AI, and nothing else does.
#include "client/common/cards/CardLevel.h"
#include "client/tools/matchviewer/MatchViewerData.h"
#include "standin/content/TableFiles.h"
#include "tests/client/master/MasterTables.h"

using namespace match_viewer;
using DravoInterface::PlayerIndex;

namespace {

struct MatchViewerDataTest : MasterTables {
    DravoInterface::drvInitData record = DravoInterface::drvInitData::GetDummyData();
    MatchViewerData data;

    void SetUp() override {
        MasterTables::SetUp();
        for (const auto& name : content::TableNames("content/master"))
            if (name.starts_with("MasterCard") || name == "MasterFormation") use(name, content::ReadTable("content/master/" + name + ".tsv"));
        // Values that belong to this match and not to the tables. If an unchanged player or
        // formation were worked out anew, they would be lost.
        record.aFormation[0].avPos[3] = {1, 2};        // as its team has practised it
        record.aCardPlayer[4].aKnack[1].nID = 3, record.aCardPlayer[4].aKnack[1].uCardKnackRank = 99;
        record.aCardPlayer[4].auParam[1] = 4321;       // it shone
        record.aCardPlayer[4].aSpSkill[1] = {.nID = 3, .nEffectivenessOfe = 77, .uLevel = 1};
        // Taken last, so that the data agrees with the record as changed above; what a test alters
        // afterwards is then the whole difference.
        data = MatchViewerData::Of(record);
    }
    DravoInterface::CardPlayer& Card(int side, int no) { return record.aCardPlayer[std::size_t(PlayerIndex(side, no))]; }
};

TEST_F(MatchViewerDataTest, WhatNobodyChangedStays) {
    data.ApplyTo(record);
    EXPECT_EQ(record.aFormation[0].avPos[3], (DravoDef::Vec2{1, 2}));
    EXPECT_EQ(Card(0, 4).aKnack[1].uCardKnackRank, 99u);
    EXPECT_EQ(Card(0, 4).aSpSkill[1].nEffectivenessOfe, 77);
    EXPECT_EQ(Card(0, 4).uHeight, 180);
    EXPECT_EQ(Card(0, 4).auParam[1], 4321u);
    EXPECT_EQ(MatchViewerData::Of(record), data);

    // Who looks at a player doesn't take the levels beyond his limit from him.
    Card(1, 2).uCardID = 1003, Card(1, 2).uLevel = std::uint16_t(Qm::CardUtil::GetLevelMax(1003, 3));
    // The level is the highest that card 1003 reaches with 3, so the count read back from it has
    // to be 3 again.
    EXPECT_EQ(MatchViewerData::Of(record).mTeams[1].mPlayers[2].mLBCnt, 3u);
}

TEST_F(MatchViewerDataTest, SkillsAndSensesCanBeTakenAway) {
    auto& player = data.mTeams[0].mPlayers[4];
    // Id 0 and NO_SKILL aren't the same. The first stays in its place as skill 0 with level 2; the
    // second empties the place to -1 and clears the level, although 2 was given. For senses it is
    // 0 that empties a place.
    player.mSkills[0] = {0, 2}, player.mSkills[1] = {MatchViewerData::NO_SKILL, 2};
    player.mSenses = {{{0}, {0}, {101}, {987654}}};
    data.ApplyTo(record);
    const auto& card = Card(0, 4);
    EXPECT_EQ(card.aSpSkill[0].nID, 0);
    EXPECT_EQ(card.aSpSkill[0].uLevel, 2);
    EXPECT_EQ(card.aSpSkill[1].nID, -1);
    EXPECT_EQ(card.aSpSkill[1].uLevel + card.aSpSkill[1].nEffectivenessOfe, 0);
    EXPECT_EQ(card.aKnack[1].nID, -1);
    EXPECT_EQ(card.aKnack[1].uCardKnackRank, 0u);
    EXPECT_EQ(card.aKnack[2].nID, 101);
    EXPECT_TRUE(card.aKnack[2].bBeforeMatchEnable);    // it does what its row says
    EXPECT_EQ(card.aKnack[3].nID, 987654);             // a sense that the tables don't know
}

TEST_F(MatchViewerDataTest, ChangedTeamsPlayAsTheTablesSay) {
    auto& away = data.mTeams[1];
    data.mSeed = 0xFFFFFFFF;
    away.mFormationId = 2, away.mPlanOffensive = 1, away.mPlanAggressive = 9;
    away.mPlayers[2] = {.mCardId = 1003, .mCardLv = 30, .mTeamRole = 2, .mSkills = {{{3, 3}}}};
    data.ApplyTo(record);
    EXPECT_EQ(record.match.uRandSeed, 0xFFFFFFFF);
    // The first pair belongs to the team that nobody changed and stays at 50; the second takes 1
    // and 9 from the data.
    EXPECT_EQ(record.match.auMemberChangePlan, (std::array<std::uint16_t, 4>{50, 50, 1, 9}));
    // A copy that is given formation 2 for side 1 directly tells which positions are right.
    auto expected = record;
    expected.SetUpFormation(2, 1);
    EXPECT_EQ(record.aFormation[1].avPos, expected.aFormation[1].avPos);
    // Player 3 of the same team wasn't changed, so a different height shows that player 2 got his
    // from the new card.
    const auto &card = Card(1, 2), &other = Card(1, 3);
    EXPECT_EQ(card.uCardID, 1003u);
    EXPECT_EQ(card.uLevel, 30);
    EXPECT_EQ(card.uTeamRole, 2u);
    EXPECT_NE(card.uHeight, other.uHeight);
    EXPECT_GT(card.auParam[1], 0u);
    EXPECT_GT(card.aSpSkill[0].nEffectivenessOfe + card.aSpSkill[0].nEffectivenessDef, 0);
}

}    // namespace
