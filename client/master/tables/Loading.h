// What is loaded, and in which version.
#pragma once

#include "client/master/MasterBase.h"

namespace Qm {

struct MasterLoadMasters : MasterBase {
    TABLE(MasterLoadMasters)
    COLUMN(text, "name", Name)
};

struct MasterLoadBundles : MasterBase {
    TABLE(MasterLoadBundles)
    COLUMN(text, "name", Name)
    COLUMN(ulong, "size", Size)
};

struct MasterRevForReplay : MasterBase {
    TABLE(MasterRevForReplay)
    COLUMN(text, "master_name", MasterName)
    COLUMN(uint, "last_changed_rev", LastChangedRev)
};

struct MasterBundleVer : MasterBase {
    TABLE(MasterBundleVer)
    COLUMN(text, "key", Key)
    COLUMN(uint, "build_no", BuildNo)
};

// The same, from what comes with the game.
struct PreMasterBundleVer : MasterBundleVer {
    static inline MasterTable TABLE_OF{"PreMasterBundleVer"};
    explicit PreMasterBundleVer(std::int32_t id = 0) : MasterBundleVer(TABLE_OF, id) {}
};

}    // namespace Qm
