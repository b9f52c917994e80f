#include "client/common/DrxCommon.h"

namespace DrxCommon {

bool IsDispFest() { return false; }

}    // namespace DrxCommon
