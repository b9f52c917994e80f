/*
 * Lists the fields of a light that are stored.
 */
#include "engine/model/Light.h"

namespace engine {

STORED(Light, Tint, Strength, Layers)

}    // namespace engine
