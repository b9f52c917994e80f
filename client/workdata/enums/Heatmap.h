// The grid of a heat map and the range of a cell.
#pragma once

namespace CSDEF::HEATMAP {

constexpr int X_SIZE = 19, Z_SIZE = 13, MIN = 0, MAX = 255;

}    // namespace CSDEF::HEATMAP
