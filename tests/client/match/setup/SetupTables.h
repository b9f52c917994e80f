// All tables of the game, with a player who has signed in.
#pragma once

#include "client/match/setup/StartInfo.h"
#include "client/net/commands/User.h"
#include "tests/client/master/MasterTables.h"
#include "tests/support/WithServer.h"

struct SetupTables : WithServer {
    void SetUp() override {
        MasterTables::UseAllOfTheGame();
        SignIn();
        EXPECT_FALSE(Send(Qm::Net::User::GetMyInfo{}).HasError);    // brings the account
    }
    void TearDown() override {
        MatchDataManager::Clear();
        LocalCardData::Clear();
        Qm::MasterDataContainer::Clear();
    }
};
