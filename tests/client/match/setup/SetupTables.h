// All tables of the game, with a player who has signed in.
#pragma once

#include "client/match/setup/StartInfo.h"
#include "client/net/commands/User.h"
#include "standin/content/TableFiles.h"
#include "tests/client/master/MasterTables.h"
#include "tests/support/WithServer.h"

struct SetupTables : WithServer {
    void SetUp() override {
        for (const auto& name : content::TableNames("content/master"))
            if (name.starts_with("Master")) Qm::MasterDataContainer::Add({{name, MasterTables::table(content::ReadTable("content/master/" + name + ".tsv"))}});
        SignIn();
        EXPECT_FALSE(Send(Qm::Net::User::GetMyInfo{}).HasError);    // brings the account
    }
    void TearDown() override {
        MatchDataManager::Clear();
        LocalCardData::Clear();
        Qm::MasterDataContainer::Clear();
    }
};
