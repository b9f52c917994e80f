// Whether the screen "BulkDownload" is to come, and what it does besides its movie.
#pragma once

namespace BulkDownload {

inline bool IsExecReserved = false;                // the player wants to load everything at once
inline bool MovieOnlyMode = false;                 // nothing is loaded
inline bool DebugBackScene = false;                // for developers: it goes back instead of onwards

}    // namespace BulkDownload
