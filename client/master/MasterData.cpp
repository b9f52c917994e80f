/*
 * Loads the tables and hands them to MasterDataContainer, from which the accessors read. LoadPre
 * takes the built-in tables from the resources; Load fetches the list of tables and then the
 * tables it names. A replay loads given revisions in the same way, but lays them over the ordinary
 * tables instead of replacing these. Flags keep either load from running twice until Init resets
 * them.
 */
#include "client/master/MasterData.h"

#include "client/assets/Assets.h"
#include "client/master/MasterDataContainer.h"
#include "engine/asset/Resources.h"
#include "engine/object/Log.h"
#include "engine/text/Characters.h"

namespace Qm {

STORED(MasterData)

const std::vector<std::int32_t>& KeysOf(MasterTable& table) {
    // Static, because a reference to it is returned.
    static const std::vector<std::int32_t> none;
    const auto* found = table.Find();
    if (!found) engine::LogAs(Severity::ERROR, std::string("MasterData.GetKeys failed (name:") + table.name + ")");
    return found ? found->GetKeys() : none;
}

bool HasRow(MasterTable& table, std::int32_t id) {
    const auto* found = table.Find();
    return found && found->Find(id);
}

namespace {

constexpr const char* BUILT_IN[] = {"PreMasterErrorDialog", "PreMasterString", "PreMasterBundleVer"};

bool preLoaded = false, loaded = false;
int replays = 0;                                       // a replay whose tables come late is over by then

// A copy for all languages, or the Japanese one.
std::shared_ptr<MasterDataDic> findBuiltIn(const std::string& name) {
    const auto table = Resources::Load<MasterDataDic>("PreMasterData/" + name);
    return table ? table : Resources::Load<MasterDataDic>("PreMasterData/jpn/" + name);
}

Answer<std::shared_ptr<MasterDataDic>> loadTable(std::string name, int revision) {
    // Built-in tables have no revisions, so the number is ignored for them.
    if (name.starts_with("PreMaster")) co_return findBuiltIn(name);
    // Revision 3 of MasterCard is the asset MasterCard_rev3 in
    // qm/masterdata_for_replay/mastercard_rev3. Revision 0 is MasterCard in
    // qm/masterdata/mastercard.
    const std::string suffix = revision > 0 ? "_rev" + std::to_string(revision) : "";
    const std::string folder = revision > 0 ? "qm/masterdata_for_replay/" : "qm/masterdata/";
    co_return co_await Assets::Load<MasterDataDic>(folder + ToLower(name) + suffix, name + suffix);
}

Routine loadInto(std::shared_ptr<MasterTables> tables, std::string name, int revision) {
    const auto table = co_await loadTable(name, revision);
    // Stored under the plain name, without the revision, so that a replay's table is found in
    // place of the ordinary one.
    if (table) (*tables)[name] = table;
    else LogAs(Severity::ERROR, "the table " + name + " could not be loaded");
}

// All at once. One that fails counts as ended.
Answer<MasterTables> loadAll(std::map<std::string, int> revisions) {
    // Shared with the started routines, which write to it after their own waits.
    const auto tables = std::make_shared<MasterTables>();
    std::vector<Running> loads;
    // All are started before the first is awaited. They run on the MasterData component, so its
    // instance must exist by now.
    for (auto& [name, revision] : revisions) loads.push_back(MasterData::Instance()->Start(loadInto(tables, name, revision)));
    for (auto& load : loads) co_await load;
    co_return *tables;
}

}    // namespace

void MasterData::Init() {
    MasterDataContainer::Clear();
    preLoaded = loaded = false;
    // Makes a replay that is still loading out of date, so its tables are not put in use after the
    // reset.
    ++replays;
}

Routine MasterData::LoadPre() {
    if (std::exchange(preLoaded, true)) co_return;
    MasterTables tables;
    for (std::string name : BUILT_IN)
        if (auto table = findBuiltIn(name)) tables[name] = table;
    MasterDataContainer::Add(tables);
}

// What there is to load stands in a table itself. Without it there is no game: the bundle service has told the player, who
// may try again from the title.
Routine MasterData::Load() {
    // The flag is set before the first wait. A second call returns at once, even if the first is
    // still loading, so its end does not show that the tables are there.
    if (std::exchange(loaded, true)) co_return;
    const auto list = co_await loadTable("MasterLoadMasters", 0);
    const int name = list ? list->ColumnOf("name") : -1;
    if (name < 0) {
        LogAs(Severity::ERROR, "the list of tables could not be loaded");
        // Lets a later call try again.
        loaded = false;
        co_return;
    }
    // A name listed twice is loaded once. The 0 asks for the ordinary revision.
    std::map<std::string, int> names;
    for (auto id : list->GetKeys()) names[std::string(list->Cell(list->Find(id), name))] = 0;
    // Added in one step after all loads have ended, so readers do not meet a half-filled set.
    MasterDataContainer::Add(co_await loadAll(names));
    co_await NextFrame;
}

Routine MasterData::SwitchToReplayMode(std::map<std::string, int> revisions) {
    // The number is taken before the wait. If it was 4 and another switch or Init has made it 5
    // meanwhile, the loaded tables are dropped.
    const int replay = ++replays;
    const MasterTables tables = co_await loadAll(std::move(revisions));
    if (replay == replays) MasterDataContainer::UseReplay(tables);
    co_await NextFrame;
}

void MasterData::SwitchToDefaultMode() {
    // Counted up so that a replay still loading cannot take effect after this.
    ++replays;
    MasterDataContainer::EndReplay();
}

}    // namespace Qm
