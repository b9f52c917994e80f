#pragma once

#include "engine/asset/Asset.h"

namespace engine {

// A stored file as it is: a text, a table, or any bytes.
class TextAsset : public Asset {
public:
    std::string Bytes;
};

}    // namespace engine
