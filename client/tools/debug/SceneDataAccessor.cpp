/*
 * Fills texts from the options of the active scene when the components start. Each start turns
 * those options into one Data table, which GetDicValue searches by path.
 */
#include "client/tools/debug/SceneDataAccessor.h"

#include "client/framework/scene/SceneManager.h"
#include "client/framework/util/DicValue.h"
#include "engine/ui/Text.h"

STORED(SceneDataAccessor, parent, Path)
STORED(SceneDataListAccessor, originalSceneObj, path)

namespace {

template <class... T>
Data toData(const std::any& value) {
    Data data;
    // The pointer form of any_cast gives null for another type, so at most one type of the list
    // fills data.
    const auto take = [&]<class Type>(const Type* found) { if (found) data = Write(*found); };
    (take(std::any_cast<T>(&value)), ...);
    return data;
}

// Options may be anything; those of other types read as nothing.
Data activeOptions() {
    Data::Table all;
    for (auto& [name, value] : Qm::SceneManager::Instance()->GetActiveSceneOptions())
        all[name] = toData<Data, std::string, bool, std::int32_t, std::uint32_t, std::int64_t, std::uint64_t, float, double,
                           std::vector<std::string>, std::vector<std::uint32_t>, std::vector<std::uint64_t>>(value);
    return all;
}

}    // namespace

void SceneDataAccessor::OnStart() {
    const auto text = Owner()->GetAbove<Text>();
    const Data options = activeOptions();
    // A parent Path of "teams[2]" and an own Path of "name" ask for "teams[2].name". Only the
    // direct parent's Path is joined.
    const std::string path = parent ? parent->Path + "." + Path : Path;
    if (text && Qm::Util::GetDicValue(options, path)) text->SetText(Qm::Util::GetDicStr(options, path));
}

void SceneDataListAccessor::OnStart() {
    const Data options = activeOptions();
    const Data* found = Qm::Util::GetDicValue(options, path);
    const auto* list = found ? std::get_if<Data::List>(&found->value) : nullptr;
    // A path that leads nowhere, or to something other than a list, makes no copies.
    for (std::size_t i = 0; list && i < list->size(); ++i) {
        const auto copy = Spawn(*originalSceneObj, Owner());
        // The path is set before the copy is switched on, so that an accessor starting then finds
        // it.
        if (const auto accessor = copy->Get<SceneDataAccessor>()) accessor->Path = path + "[" + std::to_string(i) + "]";
        copy->SetActive(true);
    }
}
