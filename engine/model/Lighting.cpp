/*
 * Holds the one current lighting; setting it replaces all its values, also for those who kept the
 * reference.
 */
#include "engine/model/Lighting.h"

namespace engine {

namespace {

Lighting now;

}    // namespace

const Lighting& Lighting::OfScene() { return now; }
void Lighting::SetOfScene(Lighting lighting) { now = std::move(lighting); }

}    // namespace engine
