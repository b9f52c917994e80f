// The voices that comment on the growth of cards, in the language that the player has chosen.
//
//     if (co_await _voices.Setup()) ...
//     Tonvi::AudioManager::Play(CardVoices::OneOf(CardVoices::MAX_LEVEL));
#pragma once

#include "client/Client.h"

// Clips of one language, by their labels.
class CardListMountVoice : public Component {
    COMPONENT(CardListMountVoice, Component)

    std::vector<std::string> _clips;

protected:
    void OnDestroyed() override { UnloadVoice(); }

private:
    Routine loadClip(std::string bundle, std::string label);

public:
    Routine LoadVoice(std::uint32_t voiceLanguageId, std::vector<std::string> labels);
    void UnloadVoice();
};

class CardVoices : public CardListMountVoice {
    COMPONENT(CardVoices, CardListMountVoice)

public:
    using Pair = std::array<const char*, 2>;
    static constexpr Pair TR_NORMAL{"sd_voice_241", "sd_voice_242"}, TR_GREAT{"sd_voice_243", "sd_voice_244"},
        TR_ULTRA{"sd_voice_245", "sd_voice_246"}, MAX_LEVEL{"sd_voice_247", "sd_voice_248"}, SENSE_GET_A{"sd_voice_249", "sd_voice_250"},
        SENSE_GET_B{"sd_voice_251", "sd_voice_252"}, SENSE_GET_C{"sd_voice_253", "sd_voice_254"};
    static constexpr char BONUS_SENSE_GET[] = "sd_voice_256";

    static std::string OneOf(const Pair& labels);  // by chance

    Routine Setup();                               // once; a table that didn't come is asked for again next time

private:
    bool _isSetUp = false;

    void OnDestroyed() override;
};
