// What this device has shown of the cup.
#include "client/modes/tm2/Cup.h"
#include "client/storage/LocalSaveData.h"

using namespace Qm;

namespace tm2::LocalManager {

namespace {

// Without a cup nothing is read or kept.
void change(auto&& how) {
    // The callback gets the stored data and a picker, which turns a map of marks into the entry
    // for the current cup and edition. Saving follows at once, so each call is a full load, change
    // and save.
    const auto taikai = DataManager::GetModeWork();
    if (!taikai.Exists()) return;
    LocalData& data = LocalSaveData::LoadTm2Data();
    // operator[] makes a missing entry, and the result is a reference, so what the callback
    // assigns through the picker lands in the data saved next.
    how(data, [&](auto& marks) -> auto& { return marks[taikai.TmId()][taikai.TmNo()]; });
    LocalSaveData::SaveTm2Data(data);
}

// Gives back a copy, and unlike change() it never makes an entry. A cup or edition without marks
// reads as T{}: false for a flag, an empty map for days.
template <class T>
T read(const LocalData::ByNumber<T>& marks) {
    const auto taikai = DataManager::GetModeWork();
    const auto cup = marks.find(taikai.TmId());
    if (!taikai.Exists() || cup == marks.end()) return {};
    const auto edition = cup->second.find(taikai.TmNo());
    return edition == cup->second.end() ? T{} : edition->second;
}

bool isOn(const std::map<std::uint32_t, bool>& days, std::uint32_t day) {
    const auto found = days.find(day);
    return found != days.end() && found->second;
}

}    // namespace

void SaveEnterDayMatch(std::uint32_t day, bool entered) {
    change([=](LocalData& data, auto of) { of(data.IsEnterDayMatch)[day] = entered; });
}

void SaveDispDayResult(std::uint32_t day, bool isShown) {
    change([=](LocalData& data, auto of) {
        // Days count from 1, and all up to this one get the same mark: day 3 of 5 sets 1, 2 and 3.
        // Day 0 writes nothing, and a day beyond the schedule stops at its end.
        for (std::uint32_t each = 1; each <= day && each <= DataManager::GetSchedules().size(); ++each) of(data.IsDispDayResult)[each] = isShown;
    });
}

void SaveDispStage(std::uint32_t day, bool isShown) {
    change([=](LocalData& data, auto of) { of(data.IsDispStage)[day] = isShown; });
}

void SaveDispSpecial(std::uint32_t day, bool isShown) {
    change([=](LocalData& data, auto of) { of(data.IsDispDailyBonus)[day] = isShown; });
}

void SaveDispChamp(bool isShown) {
    change([=](LocalData& data, auto of) { of(data.IsDispChamp) = isShown; });
}

// Touches only the current edition of the current cup. Emptied maps make isOn() answer false for
// every day, so all results and dialogs count as unseen again.
void ResetAll(std::uint32_t enterDay) {
    change([=](LocalData& data, auto of) {
        for (auto* days : {&data.IsDispDayResult, &data.IsEnterDayMatch, &data.IsDispDailyBonus, &data.IsDispStage}) of(*days).clear();
        for (auto* once : {&data.IsDispChamp, &data.IsDispQ2ndDialog}) of(*once) = false;
        of(data.EnterDay) = enterDay;
    });
}

// Asking can also write. With days 1 and 3 played and neither shown, on day 4 this returns 1 and
// takes the entry mark from day 3. 0 means nothing is due.
std::uint32_t GetDayDispDayResult() {
    const auto taikai = DataManager::GetModeWork();
    if (!taikai.Exists() || !taikai.Day()) return 0;
    const bool isEnd = DataManager::GetState() == STATE::END;
    // Day 0 has left above, so the subtraction can't wrap. While the cup runs today is left out:
    // on day 4 the days 1 to 3 are looked at. At the end all are.
    const auto all = std::uint32_t(DataManager::GetSchedules().size()), last = isEnd ? all : std::min(taikai.Day() - 1, all);
    const auto played = read(LocalSaveData::LoadTm2Data().IsEnterDayMatch), shown = read(LocalSaveData::LoadTm2Data().IsDispDayResult);
    std::uint32_t due = 0;
    for (std::uint32_t day = 1; day <= last; ++day) {
        if (!isOn(played, day) || isOn(shown, day)) continue;
        if (due) SaveEnterDayMatch(day, false);
        else due = day;
    }
    // Once the cup has ended only a day of the final stage is still worth showing; an earlier one
    // that was missed is dropped.
    return isEnd && !DataManager::IsDayOf(STAGE::FINAL_FN, due) ? 0 : due;
}

bool IsNeccessaryDispDaysResult() { return GetDayDispDayResult() != 0; }

bool IsNeccessaryDispChamp() { return DataManager::GetState() == STATE::END && !read(LocalSaveData::LoadTm2Data().IsDispChamp); }

bool IsNeccessaryDispStage() { return DataManager::GetModeWork().Day() && !isOn(read(LocalSaveData::LoadTm2Data().IsDispStage), DataManager::GetDispDay()); }

bool IsNeccessaryDispSpecialDialog() {
    const auto state = DataManager::GetState();
    const std::uint32_t day = DataManager::GetDispDay();
    return state != STATE::COLLECT && state != STATE::EVE && state != STATE::END && DataManager::GetCategory() != CATEGORY::NONE
        && DataManager::GetSpecialCardIds().contains(day) && !isOn(read(LocalSaveData::LoadTm2Data().IsDispDailyBonus), day);
}

}    // namespace tm2::LocalManager
