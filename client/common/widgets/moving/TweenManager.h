// Plays tweens that stored data describes: plates that slide in, badges that pop, banners that fade. The list starts with
// the object, or, with ProgramTrigger, when code runs it:
//
//     _tween->Run(true, true);
//     co_await Until([this] { return !_tween->CheckMoving(); });
#pragma once

#include "client/common/widgets/moving/TweenData.h"
#include "engine/anim/Tween.h"
#include "engine/ui/WidgetEvent.h"

// Hands on what a manager reports of a tween that has ended: see TweenManager::OnCompleteCallback.
using TweenEvent = WidgetEvent<Data>;

class TweenManager : public Component {
    COMPONENT(TweenManager, Component)

public:
    bool ProgramTrigger = false;           // code starts the list
    bool ProgramCallback = false;          // every tween reports its end, not only those that start others
    std::vector<TweenData> tweenDatas;

    // From the start, also while it runs. Without initOrg targets first get back their scales.
    void Run(bool initOrg, bool colorReset);
    void init(bool initOrg, bool colorReset);
    void Stop();
    void Pause() { pause(true); }
    void Resume() { pause(false); }

    bool CheckMoving() const;              // while any of its tweens runs
    bool bMoving() const { return _unreported && CheckMoving(); }    // until the first one has reported its end

private:
    struct Original { Vec3 scale; Color image, text; };

    void OnStart() override;
    void tween(std::optional<int> only);   // else all that start with the list
    int begin(TweenData& data, Callback<> onEnd);
    int change(TweenData& data, Tween tween, Callback<> onEnd);
    void pause(bool paused);

    // Goes to all components of the object, as "OnCompleteCallback": the manager, the number of the tween that has ended
    // as "index", and "numbers", the tweens that follow it.
    void OnCompleteCallback(Data report);
    Routine PlaySe(std::string label, std::string delay);

    std::vector<Original> _originals;      // of a list that code starts
    mutable std::vector<int> _running;
    bool _unreported = false;
};
