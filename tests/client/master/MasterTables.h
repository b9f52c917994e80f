// Tables that tests write down.
#pragma once

#include "client/master/MasterDataContainer.h"
#include "standin/content/MasterTables.h"
#include "standin/content/TableFiles.h"
#include "tests/engine/InWorld.h"

struct MasterTables : InWorld {
    // Columns and rows as in the sources.
    void use(const std::string& name, std::string source) { Qm::MasterDataContainer::Add({{name, table(std::move(source))}}); }
    // Loads the real tables of the game, for tests that check the content itself and not a rule.
    static void UseAllOfTheGame() {
        for (const auto& name : content::TableNames("content/master"))
            if (name.starts_with("Master")) Qm::MasterDataContainer::Add({{name, table(content::ReadTable("content/master/" + name + ".tsv"))}});
    }
    // Goes through the game's own reader, so a table with a doubled column or id throws here,
    // before it gets into the container.
    static std::shared_ptr<Qm::MasterDataDic> table(const std::string& source) {
        return Qm::MasterDataDic::Read(content::MakeTable(source, true));
    }
    void TearDown() override { Qm::MasterDataContainer::Clear(); }
};
