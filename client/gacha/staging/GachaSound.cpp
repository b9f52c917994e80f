#include "client/gacha/staging/GachaSound.h"

#include "client/gacha/show/GachaCommon.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/sound/Sound.h"
#include "engine/data/Random.h"

namespace gacha {

namespace {

bool isMulti() {
    const std::uint32_t id = GachaCommon::GetLocalPlayData().gachaId;
    return id && Qm::MasterData::Gacha[id].CardNum() > 1;
}

}    // namespace

GachaSound::GachaSound() : _config(isMulti() ? GachaCommon::GetConfig().MultiSoundConfig : GachaCommon::GetConfig().SingleSoundConfig) {}

const GachaSound::Config* GachaSound::find(std::string_view name) const {
    const auto found = std::ranges::find(_config.Configs, name, &Config::Name);
    return _enabled && found != _config.Configs.end() ? &*found : nullptr;
}

void GachaSound::PlayByName(std::string_view name) {
    const Config* config = find(name);
    if (!config || _soundsPlayed.contains(config)) return;
    auto& instances = _soundsPlayed[config];
    for (auto& [labels] : config->Labels)
        if (!labels.empty()) instances.push_back(Tonvi::AudioManager::Play(labels[std::size_t(Random::Shared().Next(0, int(labels.size())))]));
}

void GachaSound::StopByName(std::string_view name) {
    const auto played = _soundsPlayed.find(find(name));
    if (played != _soundsPlayed.end()) for (const int instance : played->second) Tonvi::AudioManager::Stop(instance);
}

}    // namespace gacha
