// What every piece of game code is written with. It stands in the precompiled header: see engine/README.md.
#pragma once

#include "engine/object/Callback.h"
#include "engine/object/Counted.h"
#include "engine/object/Message.h"
#include "engine/object/Stored.h"
#include "engine/object/World.h"
