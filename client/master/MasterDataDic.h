// One table of static game data: rows of texts by id. Once read it never changes.
#pragma once

#include "engine/asset/Asset.h"

#include <vector>

namespace Qm {

class MasterDataDic : public engine::Asset {
public:
    using Row = const std::uint32_t*;                  // where its cells begin

    static std::shared_ptr<MasterDataDic> Read(std::string file);    // a damaged one is an error

    Row Find(std::int32_t id) const {                  // none if there is no such row
        const auto cells = _slots[slotOf(id)].cells;
        return cells ? &_starts[cells - 1] : nullptr;
    }
    int ColumnOf(std::string_view name) const;         // -1 if there is no such column
    std::string_view Cell(Row row, int column) const {
        return {_text.data() + row[column], row[column + 1] - row[column] - SEPARATOR.size()};
    }
    const std::vector<std::int32_t>& GetKeys() const { return _ids; }    // in their order

private:
    static constexpr std::string_view SEPARATOR = "`~";

    struct Slot {
        std::int32_t id = 0;
        std::uint32_t cells = 0;                       // where they are among the starts, counted from 1; 0 is a free slot
    };

    void deserialize();
    void index();
    // Where the id stands, or where it would.
    std::size_t slotOf(std::int32_t id) const {
        std::size_t at = (std::uint32_t(id) * 0x9e3779b1u >> 7) & _mask;
        while (_slots[at].cells && _slots[at].id != id) at = (at + 1) & _mask;
        return at;
    }

    std::string _text;                                 // holds all cells
    std::vector<std::string_view> _columns;
    std::vector<std::uint32_t> _starts;                // of each row's cells, and its end
    std::vector<std::int32_t> _ids;
    std::size_t _mask = 0;                             // of the number of slots
    std::vector<Slot> _slots;                          // rows by their ids: in the first free slot behind the one of their hash
};

}    // namespace Qm
