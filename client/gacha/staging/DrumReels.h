// A number on drums, as slot machines have them.
#pragma once

#include "client/Client.h"
#include "engine/data/Enum.h"

#include <vector>

// One drum. Its symbols stand one below the other, and the last one is the first one again.
class DrumReelComponent : public Component {
    COMPONENT(DrumReelComponent, Component)

    Ref<Object> _reelObj;                              // the strip; its children are named after what they show
    float _verocity = 1600;                            // units a second, while it spins freely
    std::string _easeType = "linear";

    bool _playing = false, _isMoveForward = false;

    void OnUpdate() override;
    float heightOf(std::size_t symbol) const;
    float reelHeight() const;
    void moveTo(float y);
    void move(const std::string& symbol, double seconds, bool forward);

public:
    void Play(bool forward);
    void Stop() { _playing = false; }
    void MoveForwardShortest(const std::string& symbol, double seconds) { move(symbol, seconds, true); }
    void MoveBackwardShortest(const std::string& symbol, double seconds) { move(symbol, seconds, false); }
};

ENUM(DrumPlayType, None, Step, Spin)

class DrumReelsController : public Component {
    COMPONENT(DrumReelsController, Component)

    std::vector<Ref<DrumReelComponent>> _reels;        // units, tens, hundreds

    int _lastValue = 0;
    Running _showing;

    void OnDisabled() override { _showing.Stop(); }
    void showDigits(int value, double seconds, std::size_t from = 0, std::size_t to = 3);
    Routine spin(int value, double seconds);
    Routine step(int value, double seconds);

public:
    using PlayType = DrumPlayType;

    void Play(int value, double seconds, PlayType type);       // up to 999
    bool IsPlaying() const { return bool(_showing); }
};
