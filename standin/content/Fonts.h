#pragma once

#include "standin/content/Packer.h"

namespace content {

Files MakeFonts();    // "Font/Default", from the system's package of the typeface

}    // namespace content
