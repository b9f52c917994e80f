// Texts.
#pragma once

#include "client/master/MasterBase.h"

namespace Qm {

struct MasterString : MasterBase {
    TABLE(MasterString)
    COLUMN(text, "key", Key)
    COLUMN(text, "value", Value)
};

// The same, from what comes with the game.
struct PreMasterString : MasterString {
    static inline MasterTable TABLE_OF{"PreMasterString"};
    explicit PreMasterString(std::int32_t id = 0) : MasterString(TABLE_OF, id) {}
};

}    // namespace Qm
