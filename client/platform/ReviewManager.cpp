#include "client/platform/ReviewManager.h"

#include "client/boot/LocalSaveData.h"

namespace Qm {

STORED(ReviewManager)

void ReviewManager::AddCnt(std::uint32_t count) {
    auto data = LocalSaveData::LoadSRLocalData();
    data._CntNow += count;
    LocalSaveData::SaveSRLocalData(data);
}

}    // namespace Qm
