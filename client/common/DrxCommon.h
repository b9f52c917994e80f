// Small questions that many screens ask.
#pragma once

namespace DrxCommon {

bool IsDispFest();                                 // a festival is on and the player knows what that is

}    // namespace DrxCommon
