/*
 * Merges each reply into one tree of tables and hands out nodes that read from it. Import() copies
 * the current state to before, merges, and then fires OnUpdated, so listeners can compare both
 * states. An object of the reply that covers the old one is taken over as it is, and the others
 * are merged member by member.
 */
#include "client/workdata/WorkData.h"

#include "client/framework/util/DicValue.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Systems.h"
#include "client/workdata/nodes/User.h"

namespace Qm::WorkData {

using engine::Data;
using Table = Data::Table;

namespace {

const Table* asTable(const Data& data) { return std::get_if<Table>(&data.value); }

// Whether a merge gives just the new object: it has all members of the old one, if there is one, in their order, and no marks.
bool covers(const Table& dic, const Table* old) {
    // Compares by position: an old {a, b} is covered by {a, b, c}, but not by {b, a} or {a}.
    // Nested objects are tested in the same way, and a mark in one of them also says no, because
    // update() has to act on it.
    const std::size_t known = old ? old->size() : 0;
    const auto isCovered = [&](auto& member) {
        const auto at = std::size_t(&member - dic.begin());
        const Data::Entry* before = at < known ? old->begin() + at : nullptr;
        const Table* inner = asTable(member.value);
        return !IsMark(member.name) && (!before || before->name == member.name) && (!inner || covers(*inner, before ? asTable(before->value) : nullptr));
    };
    return dic.size() >= known && std::ranges::all_of(dic, isCovered);
}

void update(const Table& from, Table& to) {
    std::vector<std::string_view> deleted;
    for (auto& [key, value] : from) {
        const Table* dic = asTable(value);
        // Only noted here, and taken out in one go after the loop. The noted names point into
        // from, which must stay unchanged until then.
        if (dic && dic->Find(DeleteFlagKey)) {
            deleted.push_back(key);
            continue;
        }
        Data& old = to[key];
        if (!dic || dic->Find(OverwriteFlagKey)) {
            // The value goes in whole, marks included, so whoever walks through members has to
            // skip marks.
            old = value;
            continue;
        }
        // A new member, or one that was no object, starts as an empty table for the merge to fill.
        if (!asTable(old)) old = Table();
        Table& into = std::get<Table>(old.value);
        if (covers(*dic, &into)) into = *dic;
        else update(*dic, into);
    }
    if (!deleted.empty()) to.Erase(deleted);
}

WorkData current, before;

}    // namespace

WorkData::WorkData() : _tree(std::make_shared<WorkTree>()) {}

User::UserWork WorkData::User() const { return {{WorkNode(_tree), "User"}}; }
Mode::ModeWork WorkData::Mode() const { return {{WorkNode(_tree), "Mode"}}; }
Result::ResultWork WorkData::Result() const { return {{WorkNode(_tree), "Result"}}; }
Systems::SystemsWork WorkData::Systems() const { return {{WorkNode(_tree), "Systems"}}; }

WorkData WorkData::Copy() const {
    WorkData copy;
    // The copy has a tree of its own with a version of its own, so a merge into one doesn't show
    // in the other.
    copy._tree->dic = _tree->dic;
    return copy;
}

void WorkData::UpdateWork(const Data& dic) {
    const Table* work = asTable(dic);
    if (!work) return;
    // Nodes remember pointers to tables that the merge may replace. Without a new version they
    // would go on using them.
    ++_tree->version;
    _tree->dic.Erase({"Result"});
    update(*work, _tree->dic);
}

std::string WorkData::Export() const { return WorkNode(_tree).Serialize(); }
std::string WorkData::GetStr(std::string_view path) const { return Util::GetDicStr(WithoutSecrets(_tree->dic), path); }

engine::Event<> Work::OnUpdated;

WorkData& Work::Instance() { return current; }
const WorkData& Work::Before() { return before; }
void Work::Init() { current = WorkData(); }

void Work::Import(const Data& dic) {
    // Has to come before the merge, and has to be a Copy(): plain assignment would share the tree,
    // and before would change along with current.
    before = current.Copy();
    current.UpdateWork(dic);
    OnUpdated();
}

User::UserWork Work::User() { return current.User(); }
Mode::ModeWork Work::Mode() { return current.Mode(); }
Result::ResultWork Work::Result() { return current.Result(); }
Systems::SystemsWork Work::Systems() { return current.Systems(); }

}    // namespace Qm::WorkData
