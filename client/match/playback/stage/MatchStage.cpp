#include "client/match/playback/stage/MatchStage.h"

#include "client/match/playback/MatchCommon.h"

#include <unordered_map>

namespace match::stage {

STORED(MatchStage)

namespace {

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
    const auto maker = makers().find(typeid(record));
    if (maker == makers().end()) throw std::logic_error("no stage is made of " + config->Name);
    const auto stage = maker->second(NewObject("stage " + config->Name, parent), config);
    stage->EnableBackKey = config->EnableBackKey;
    return stage;
}

bool MatchStage::passes(double& passed, double length, bool keepsRest) {
    passed += Time->DeltaTime;
    if (passed < length) return false;
    if (keepsRest) Time->DeltaTime = passed - length;
    else Time->RemainDeltaTime += passed - length;
    return true;
}

}    // namespace match::stage
