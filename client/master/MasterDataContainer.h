// The tables that are read at present. A load or a replay puts another set in their place.
#pragma once

#include "client/master/MasterDataDic.h"

#include <map>

namespace Qm {

using MasterTables = std::map<std::string, std::shared_ptr<MasterDataDic>, std::less<>>;

class MasterDataContainer {
public:
    static const MasterDataDic* Find(std::string_view table);
    static std::uint32_t Version() { return version; } // another number: other tables may be in use

    static void Add(const MasterTables& tables);       // each in place of the one of its name
    static void UseReplay(const MasterTables& revisions);    // over the ordinary ones
    static void EndReplay();
    static std::uint32_t Replay() { return replaySince; }    // another number for each; 0 without one
    static void Clear();
    static std::uint32_t Clears() { return clears; }   // so far

    // Of the built-in texts first, then of the others. None if nobody has it.
    static std::optional<std::string> FindText(std::int32_t id);

private:
    static inline std::uint32_t version = 1, clears = 1, replaySince = 0;
};

}    // namespace Qm
