// What commentators say. They are asked to speak of something, and choose one of the sentences that they have for it, but
// never the same one twice in a row. What is more important comes first and may cut them short; what has no time to wait is
// left out.
#pragma once

#include "client/match/playback/MatchPlaybackManager.h"

#include <deque>
#include <functional>

namespace match::sound {

constexpr int MEMBER_CHANGE = 16;                  // the category of what is said about substitutes

struct MatchVoice {
    MatchVoiceGroupID Group;
    std::string Label;
    int CallRate = 0;                              // how often it's chosen among those of its group
    int Priority = 0;                              // lower ones are more important

    bool AllowInterrupt() const { return Priority == 30 || Priority % 10 == 5; }    // while it is said
    bool AllowDrop() const { return Priority == 30; }
};

class Commentary {
public:
    struct Speaker {
        std::function<int(const std::string& label)> Play;
        std::function<bool(const std::string& label)> IsPlaying;
        std::function<void(int playback)> Stop;
        std::function<int(int below)> Random;
        std::function<bool()> TakeMemberChange;    // a change is being shown that nobody has spoken of
    };

    Commentary(std::vector<MatchVoice> voices, Speaker speaker);

    void Add(MatchVoiceGroupID group) { if (group.CategoryID) _queue.push_back({group}); }
    void Step(double seconds);                     // of real time

private:
    struct Wish {
        MatchVoiceGroupID group;
        const MatchVoice* voice = nullptr;         // chosen once
        double age = 0;
    };

    const MatchVoice* choose(Wish& wish);
    bool isHeldUp(const MatchVoice& next);

    std::vector<MatchVoice> _voices;
    Speaker _speaker;
    std::deque<Wish> _queue;
    const MatchVoice* _last = nullptr;
    int _playback = 0;
};

}    // namespace match::sound
