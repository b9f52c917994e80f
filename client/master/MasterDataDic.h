// One table of static game data: rows of texts by id. Once read it never changes.
#pragma once

#include "engine/asset/Asset.h"

#include <unordered_map>
#include <vector>

namespace Qm {

class MasterDataDic : public engine::Asset {
public:
    using Row = const std::string_view*;               // its cells, one for each column

    static std::shared_ptr<MasterDataDic> Read(std::string file);    // a damaged one is an error

    Row Find(std::int32_t id) const;                   // none if there is no such row
    int ColumnOf(std::string_view name) const;         // -1 if there is no such column
    const std::vector<std::int32_t>& GetKeys() const { return _ids; }    // in their order

private:
    void deserialize();

    std::string _text;                                 // holds all cells
    std::vector<std::string_view> _columns, _cells;
    std::vector<std::int32_t> _ids;
    std::unordered_map<std::int32_t, std::uint32_t> _rows;    // where the cells of a row begin
};

}    // namespace Qm
