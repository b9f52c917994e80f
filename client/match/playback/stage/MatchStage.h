// A match is a pile of stages: what plays a half, and on top of it what is shown in between. The top one runs, the others
// rest. Each is made from a record of the match's store of stages, whose class says which stage it is:
//
//     struct MatchStageSyncConfig : MatchStageConfig { RECORD_ON(MatchStageConfig, ...) };
//     class SyncStage : public MatchStage { ...; Steps<StageResult> Run() override; };
//     const bool KNOWN = AddStage<MatchStageSyncConfig, SyncStage>();           // in its .cpp file
//
// A stage that has ended, or that another one has replaced, is destroyed.
#pragma once

#include "client/Client.h"
#include "engine/asset/Store.h"

#include <typeindex>

namespace match::stage {

struct MatchStageConfig : Asset {
    bool EnableBackKey = false;                    // the back key asks whether to give up the match
    RECORD(EnableBackKey)
};

// What a step has found: nothing, or the id of a stage that lies on top from now on, or takes this one's place.
struct StageResult {
    std::string ID = {};
    enum { NONE, PUSH, REPLACE } What = NONE;
};
inline StageResult PushStage(std::string id) { return {std::move(id), StageResult::PUSH}; }
inline StageResult ReplaceStage(std::string id) { return {std::move(id), StageResult::REPLACE}; }
constexpr StageResult (*NextStep)() = [] { return StageResult(); };

// Seconds that a step has, and what it leaves of them. That is made up for within the next seconds.
struct MatchStageDeltaTime {
    double DeltaTime = 0, RemainDeltaTime = 0;
};

class MatchStage : public Component {
    COMPONENT(MatchStage, Component)

public:
    bool EnableBackKey = false;
    MatchStageDeltaTime* Time = nullptr;           // of the match, for all its stages

    virtual void Init() {}                         // it lies on the pile
    virtual Steps<StageResult> Run() = 0;          // one step a frame, while it's on top
    virtual void Quit() {}                         // it leaves the pile
    virtual bool IsLoading() const { return false; }    // the match isn't seen yet

    using Maker = Ref<MatchStage> (*)(Ref<Object> object, std::shared_ptr<const MatchStageConfig> config);
    static bool AddMaker(std::type_index config, Maker maker);
    // None if the match has no such stage or its settings switch it off.
    static Ref<MatchStage> CreateStage(const std::string& id, Ref<Object> parent);
    static Ref<MatchStage> CreateStage(std::shared_ptr<const MatchStageConfig> config, Ref<Object> parent);

protected:
    // Seconds go by until `length` is over. What is left of the last step goes to the next one, or stays in this one.
    bool passes(double& passed, double length, bool keepsRest = false);
};

template <class Config>
class ConfiguredStage : public MatchStage {
public:
    std::shared_ptr<const Config> _config;
};

template <std::derived_from<MatchStageConfig> Config, std::derived_from<ConfiguredStage<Config>> Stage>
bool AddStage() {
    return AddStoreRecords<Config>() &&
           MatchStage::AddMaker(typeid(Config), [](Ref<Object> object, std::shared_ptr<const MatchStageConfig> config) -> Ref<MatchStage> {
               const auto stage = object->Add<Stage>();
               stage->_config = std::static_pointer_cast<const Config>(config);
               return stage;
           });
}

}    // namespace match::stage
