// Who links this room is a developer.
#include "client/platform/Platform.h"

namespace {

[[maybe_unused]] const bool JOINED = Device::IsDevelopmentBuild = true;

}    // namespace
