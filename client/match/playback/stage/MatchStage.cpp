/*
 * Turns the record of a stage into a stage that can run. The record's class picks the maker that
 * was registered for it; a record that is missing or switched off gives no stage. All stages count
 * their seconds on the match's one clock and hand back to it what they didn't use.
 */
#include "client/match/playback/stage/MatchStage.h"

#include "client/match/playback/MatchCommon.h"
#include "engine/object/Log.h"

#include <unordered_map>

namespace match::stage {

STORED(MatchStage)

// In place of one that nothing is known of: the match goes on without it.
class ErrorStage : public MatchStage {
    COMPONENT(ErrorStage, MatchStage)

public:
    Steps<StageResult> Run() override {
        LogAs(Severity::WARNING, "the match leaves out " + Owner()->Name());
        co_return;
    }
};
STORED(ErrorStage)

namespace {

// Made on first use, since stages register while static objects are still being set up, in no
// fixed order between files.
std::unordered_map<std::type_index, MatchStage::Maker>& makers() {
    static std::unordered_map<std::type_index, MatchStage::Maker> makers;
    return makers;
}

}    // namespace

bool MatchStage::AddMaker(std::type_index config, Maker maker) { return makers().emplace(config, maker).second; }

Ref<MatchStage> MatchStage::CreateStage(const std::string& id, Ref<Object> parent) {
    const auto& common = MatchCommon::Common();
    if (id.empty() || !common.StageDB) return {};
    if (common.Config && !common.Config->GetBool(true, {"match", "stage", id, "enable"})) return {};
    return CreateStage(common.StageDB->Find<MatchStageConfig>(id), parent);
}

Ref<MatchStage> MatchStage::CreateStage(std::shared_ptr<const MatchStageConfig> config, Ref<Object> parent) {
    if (!config) return {};
    const auto& record = *config;
    const auto object = NewObject("stage " + config->Name, parent);
    // typeid looks at the object behind the reference, so a derived record finds its own maker.
    const auto maker = makers().find(typeid(record));
    if (maker == makers().end()) return object->Add<ErrorStage>();
    const auto stage = maker->second(object, config);
    stage->EnableBackKey = config->EnableBackKey;
    return stage;
}

// With length 1, passed 0.98 and a step of 0.05 the count reaches 1.03. The 0.03 left over becomes
// this step's DeltaTime or joins RemainDeltaTime.
bool MatchStage::passes(double& passed, double length, bool keepsRest) {
    passed += Time->DeltaTime;
    if (passed < length) return false;
    if (keepsRest) Time->DeltaTime = passed - length;
    else Time->RemainDeltaTime += passed - length;
    return true;
}

}    // namespace match::stage
