// Finds out what a player's model is made of, for a card and what he wears, without a match:
//
//     agent.SetCardID(1001);
//     co_await Until([task = agent.CreateConfigAsync()] { return task->IsCompleted(); });
//     model->CreateAsync(agent.Config());
#pragma once

#include "client/framework/task/Task.h"
#include "client/model3d/player/PlayerModelAgent.h"

namespace match::editor {

class PlayerModelConfigAgent {
public:
    PlayerModelConfigAgent() = default;
    PlayerModelConfigAgent(const PlayerModelConfigAgent&) = delete;
    ~PlayerModelConfigAgent() { if (_task) _task->Cancel(); }

    void SetCardID(std::uint32_t id) { _look.CardId = id; }
    void SetUniformID(std::uint32_t id) { _look.UniformId = id; }
    void SetSocksUniformID(std::uint32_t id) { _look.SocksUniformId = id; }
    void SetMainColorID(std::uint32_t id) { _look.MainColorId = id; }
    void SetSubColorID(std::uint32_t id) { _look.SubColorId = id; }
    void SetIsKeeper(bool on) { _look.IsKeeper = on; }

    waitable_task::Task<>::Shared CreateConfigAsync();    // puts an end to the one before
    const model3d::PlayerModelConfig& Config() const { return *_config; }    // that was built last; an empty one before
    std::vector<std::string> AssetBundlePathes() const { return model3d::PlayerModelAgent::GetAssetBundleList(_look, Config()); }

private:
    model3d::PlayerLook _look{.CardId = 10, .UniformId = 1, .SocksUniformId = 1, .MainColorId = 1, .SubColorId = 2, .UniformNumber = 57};
    std::shared_ptr<model3d::PlayerModelConfig> _config = std::make_shared<model3d::PlayerModelConfig>();
    waitable_task::Task<>::Shared _task;
};

}    // namespace match::editor
