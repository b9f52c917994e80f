/*
 * Plays all listed sounds in the update that finds the particle system playing when the update
 * before did not.
 */
#include "client/sound/ParticleSound.h"

#include "client/sound/Sound.h"

STORED(ParticleSound, _SoundLabels)

void ParticleSound::OnCreated() { _ParticleSystem = Owner()->Get<ParticleSystem>(); }

void ParticleSound::OnUpdate() {
    const bool started = _ParticleSystem && _ParticleSystem->IsPlaying() && !_isPlay;
    _isPlay = _ParticleSystem && _ParticleSystem->IsPlaying();
    if (started) for (auto& sound : _SoundLabels) Tonvi::AudioManager::Play(sound.Label, sound.delay);
}
