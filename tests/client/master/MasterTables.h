// Tables that tests write down.
#pragma once

#include "client/master/MasterDataContainer.h"
#include "standin/content/MasterTables.h"
#include "tests/engine/InWorld.h"

struct MasterTables : InWorld {
    // Columns and rows as in the sources.
    void use(const std::string& name, std::string source) { Qm::MasterDataContainer::Add({{name, table(std::move(source))}}); }
    static std::shared_ptr<Qm::MasterDataDic> table(const std::string& source) {
        return Qm::MasterDataDic::Read(content::MakeTable(source, true));
    }
    void TearDown() override { Qm::MasterDataContainer::Clear(); }
};
