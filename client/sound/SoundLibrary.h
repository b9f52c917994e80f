#pragma once

#include "client/sound/Audio3DSettings.h"
#include "client/sound/AudioPlayer.h"
#include "client/sound/Playbacks.h"
#include "client/sound/Registry.h"

namespace engine {
class AudioMixer;
struct XmlElement;
}    // namespace engine

namespace Tonvi {

// What the sound library holds while it runs: everything that was loaded, and everything that plays. Callers use the
// operations in AudioManager.h, which do nothing while it doesn't run.
class SoundLibrary : public engine::Component {
    COMPONENT(SoundLibrary, engine::Component)

public:
    using LoadStatus = AudioDefine::LOAD_XML_STATUS;

    static SoundLibrary* Running() { return running; }

    Registry<AudioMasterSettings> Masters;
    Registry<AudioCategorySettings> Categories;
    Registry<AudioPlayer> Labels;
    Registry<engine::AudioClip> Clips;
    Registry<const Audio3DSettings> SpatialGroups;
    std::shared_ptr<engine::AudioMixer> Mixer;
    Tonvi::Playbacks Playbacks;
    bool IsOnMute = false;
    LoadStatus XmlStatus = LoadStatus::STANDBY, JsonStatus = LoadStatus::STANDBY;

    // What a table holds. Under a known name it changes the record that everybody shares.
    void Define(const AudioMasterSettings& master);
    void Define(const AudioCategorySettings& category);
    void Define(const AudioLabelSettings& label);    // gone if its category is unknown
    void Forget(const std::string& label);
    void FindRandomSources(AudioPlayer& label);
    engine::Routine LoadLabels(engine::XmlElement document, int loadId);
    engine::Routine LoadJson(std::string text, int loadId);

private:
    void OnCreated() override;
    void OnUpdate() override;
    void OnFocus(bool focused) override;
    void OnDestroyed() override;

    static inline SoundLibrary* running = nullptr;
};

}    // namespace Tonvi
