/*
 * Keeps the counts and the date behind the review request in the local save, and decides from them
 * whether to ask. Each change is loaded, edited and saved in one go.
 */
#include "client/home/review/SRLocalDataManager.h"

#include "client/net/HxTime.h"
#include "client/storage/LocalSaveData.h"

namespace Review::SRLocalDataManager {

namespace {

constexpr std::uint32_t CNT_A = 2, CNT_D = 9, LAST = 999;
constexpr int TIME_SPAN_DAY = 30;

void change(auto&& change) {
    auto& data = Qm::LocalSaveData::LoadSRLocalData();
    change(data);
    Qm::LocalSaveData::SaveSRLocalData(data);
}

}    // namespace

void UpdateDateReview(DateTime date) { change([=](auto& data) { data._DateReview = date; }); }
void UpdateCntReview(std::uint32_t cntReview) { change([=](auto& data) { data._CntReview = cntReview; }); }
void AddCntNow(std::uint32_t cnt) { change([=](auto& data) { data._CntNow += cnt; }); }
void ResetAll() { change([](auto& data) { data = {}; }); }
std::uint32_t GetCntNow() { return Qm::LocalSaveData::LoadSRLocalData()._CntNow; }
// Gives 2, 11 and 20 for n of 0, 1 and 2.
std::uint32_t GetCntValue(std::uint32_t n) { return CNT_A + n * CNT_D; }

bool IsDisp() {
    const auto& data = Qm::LocalSaveData::LoadSRLocalData();
    // Exactly 30 days after the last review is still too early.
    if (Qm::HxTime::GetNowJST() <= DateTime(data._DateReview.Ticks + TIME_SPAN_DAY * DateTime::DAY)) return false;
    // Looks for the first step above the count of the last request: with _CntReview at 11, the
    // steps 2 and 11 are passed, and _CntNow has to reach 20.
    std::uint32_t n = 0;
    while (n < LAST && GetCntValue(n) <= data._CntReview) ++n;
    return data._CntNow >= GetCntValue(n);
}

}    // namespace Review::SRLocalDataManager
