/*
 * Loads the library of the chosen version, fetches its functions by name into one table and passes
 * it the match record by record. drvInit binds, presets and starts; drvTerm ends the match and
 * unloads. The table and the library are shared by the whole process, so a second drvInit replaces
 * what the first one opened, and callers must take turns, as AIRun does with its lock.
 */
#include "client/match/engine/DravoInterface.h"

#include "engine/device/SharedLibrary.h"
#include "engine/object/Log.h"

namespace DravoInterface {

namespace {

std::unique_ptr<engine::SharedLibrary> library;
// Points into library, so it's emptied before that is replaced or closed.
Engine functions{};

// Binds all functions at once, so that none is found missing in the middle of a match.
bool bind() {
    const bool isKnown = DravoAIVersion::AIVersion == 11200 || DravoAIVersion::AIVersion == 11300 ||
                         DravoAIVersion::AIVersion == 11400 || DravoAIVersion::AIVersion == 11500;
    // Version 11300 opens dravo_11300 and looks for names such as v11300_Init; a version that
    // isn't listed gets 0001.
    const std::string version = isKnown ? std::to_string(DravoAIVersion::AIVersion) : "0001";
    functions = {};
    library = engine::SharedLibrary::Open("dravo_" + version);
    if (!library) return false;

    bool isWhole = true;
    const auto find = [&]<class Function>(Function& function, const char* name) {
        function = library->Find<Function>("v" + version + "_" + name);
        if (function) return;
        // The search goes on after a missing name, so that the log lists them all.
        engine::Log("dravo_" + version + " lacks " + name);
        isWhole = false;
    };
#define FIND(NAME) find(functions.NAME, #NAME)
    FIND(Init), FIND(Term), FIND(PresetDebugData), FIND(PresetMatchData), FIND(PresetActionData), FIND(PresetBallData);
    FIND(PresetCardPlayerData), FIND(PresetFormationData), FIND(Run), FIND(Render), FIND(GetVersion), FIND(GetLastError);
    FIND(GetMatch), FIND(GetBall), FIND(GetPlayer), FIND(GetTeamHeatmap), FIND(GetPlayerHeatmap), FIND(GetBallHeatmap);
    FIND(GetResult), FIND(GetAIQueue);
    // Otherwise these three stay null, which is why preset() tests them before each call.
    if (isKnown) FIND(PresetAIVersion), FIND(PresetAdditionalKnackData), FIND(PresetJsonData);
#undef FIND
    return isWhole;
}

template <class Record> const Record* sealed(Record& record) {
    // Done right before a record is handed over, so the sum covers late changes. CalcSum leaves
    // _sum out, so sealing twice gives the same sum.
    record._sum = record.CalcSum();
    return &record;
}

// Hands everything over and tells what was refused, or nothing.
std::string preset(drvInitData& data) {
    if (functions.PresetAIVersion && !functions.PresetAIVersion(sealed(data.aiVersion))) return ":試合初期化 AIバージョン不正";
    if (!functions.PresetDebugData(&data.debug)) return ":試合初期化 デバッグ設定不正";
    if (!functions.PresetMatchData(sealed(data.match))) return ":試合初期化 試合データ不正";
    for (std::size_t i = 0; i < data.aAction.size(); i++)
        if (!functions.PresetActionData(&data.aAction[i], std::int32_t(i))) return ":試合初期化 行動データ不正";
    if (!functions.PresetBallData(&data.ball)) return ":試合初期化 ボールデータ不正";

    // Without substitutions, 11 players a side are handed over and the records of reserves aren't
    // looked at.
    const int members = data.match.bMemberChange ? MEMBER_MAX : PLAYER_MAX;
    for (int side = 0; side < SIDE_NUM; side++) {
        const std::string where = "side:" + std::to_string(side);
        for (int no = 0; no < members; no++) {
            const auto index = std::size_t(PlayerIndex(side, no));
            const std::string who = where + ", player:" + std::to_string(no) + ")";
            if (!functions.PresetCardPlayerData(sealed(data.aCardPlayer[index]), side, no))
                return ":試合初期化 選手カードデータ不正(id:" + std::to_string(data.aCardPlayer[index].uCardID) + who;
            if (functions.PresetAdditionalKnackData &&
                !functions.PresetAdditionalKnackData(sealed(data.aAdditionalKnack[index]), side, no))
                return ":試合初期化 追加特性不正(" + who;
        }
        if (!functions.PresetFormationData(sealed(data.aFormation[std::size_t(side)]), side))
            return ":試合初期化 フォーメーション不正(" + where + ")";
    }
    if (functions.PresetJsonData && data.jsonText) functions.PresetJsonData(data.jsonText->c_str());
    // Comes last, once all the data is in.
    return functions.Init() ? "" : ":試合初期化 失敗";
}

}    // namespace

bool drvInit(drvInitData& data) {
    if (!bind()) return false;
    engine::Log("AI Call   Ver." + std::to_string(DravoAIVersion::AIVersion));
    engine::Log("AI Engine Ver." + std::to_string(functions.GetVersion()));
    // Before preset(), which takes it into the check sum.
    data.aiVersion.uAIVer = DravoAIVersion::AIVersion;
    const std::string refused = preset(data);
    if (refused.empty()) return true;
    engine::LogAs(engine::Severity::WARNING, std::string(engine::NameOf(functions.GetLastError())) + refused);
    return false;
}

void drvTerm() {
    // Null if the library couldn't be opened or drvTerm has run already; then there is nothing to
    // end.
    if (functions.Term) functions.Term();
    functions = {};
    library.reset();
}

// After drvTerm its pointers are null, so no call may be made through it.
const Engine& drvEngine() { return functions; }

}    // namespace DravoInterface
