// When the player may be asked to review the game: after 2 good moments, then after 9 more each, and not for a month after the
// last review.
#pragma once

#include "client/storage/LocalRecords.h"

namespace Review::SRLocalDataManager {

void UpdateDateReview(DateTime date);                  // the player went to write one
void UpdateCntReview(std::uint32_t cntReview);         // and was asked at this count
void AddCntNow(std::uint32_t cnt);
std::uint32_t GetCntNow();
std::uint32_t GetCntValue(std::uint32_t n);            // the n-th count at which to ask
bool IsDisp();
void ResetAll();                                        // nobody was ever asked

}    // namespace Review::SRLocalDataManager
