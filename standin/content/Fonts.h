#pragma once

#include "standin/content/Packer.h"

namespace content {

Files MakeFonts();    // "Font/Default", and "Font/Others" with what it lacks, from packages of the system

}    // namespace content
