// What every header of the game starts from.
#pragma once

namespace engine {}

using namespace engine;
