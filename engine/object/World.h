#pragma once

#include "engine/object/Object.h"

#include <deque>
#include <mutex>

namespace engine {

// Where other parts of the engine join a frame: see engine/README.md for what lies between. In the last one, END, all
// objects are gone, and what was kept for them goes too.
enum class Stage { INPUT, POINTER, ANIMATION, LAYOUT, DRAW, END, COUNT };

// Everything that lives, and its time: the same frames give the same run. There is one world at a time.
class World {
public:
    World();
    ~World();

    void Frame(double seconds);                  // of real time

    static Ref<Object> Top() { return current ? Ref<Object>(&current->_top) : nullptr; }
    static bool Contains(const Object& object);  // false for templates, and for what was destroyed in this frame

    // All of these stand still within a frame.
    static double Time() { return current->_time; }              // of the game, in seconds; it makes no jumps
    static double Delta() { return current->_delta; }            // since the frame before
    static double RealTime() { return current->_realTime; }
    static double RealDelta() { return current->_realDelta; }
    static int FrameCount() { return current->_frames; }
    static double TimeScale() { return current->_timeScale; }    // 0 stops waits, fades and tweens
    static void SetTimeScale(double scale) { current->_timeScale = scale; }

    static bool At(Stage stage, void (*work)());         // for every world; may be called before main
    static void Post(std::function<void()> call);        // from any thread; made at the start of the next frame

    static void Pause(bool paused);                      // tells every active component
    static void Focus(bool focused);

    // For layout and drawing: whose rectangle, children or their order changed since the last call, and a number that is
    // another one when objects or components came, went or changed their order.
    static std::vector<Ref<Object>> TakeRearranged();
    static std::uint32_t Changes() { return changes; }

private:
    friend class Object;
    friend class Component;
    friend class RoutineState;
    friend class Scene;
    friend void Destroy(Ref<Object>);
    friend void Destroy(Ref<Component>);
    friend void DestroyNow(Ref<Object>);
    friend void DestroyNow(Ref<Component>);

    struct WakeUp { double time; Ref<RoutineState> routine; std::uint32_t step; };

    // Routines that wait by one clock. Who begins to wait in this frame is looked at in the next.
    struct Waiting {
        std::vector<WakeUp> now, next;
        void BeginFrame();
        void Step(double time);
    };

    static void runStage(Stage stage);
    void makePostedCalls();
    void start();
    void update(std::vector<Component*>& list, void (Component::*hook)(), std::string_view name);
    void buryNow(const Entity* destroyed);
    void bury();

    static void noteChange() { ++changes; }

    static inline World* current = nullptr;
    static inline std::uint32_t changes = 1;
    static inline std::mutex postLock;
    static inline std::vector<std::function<void()>> posted;

    double _time = 0, _delta = 0, _realTime = 0, _realDelta = 0, _timeScale = 1;
    int _frames = 0;
    Object _top{"World"};
    std::vector<Component*> _fresh, _updated, _lateUpdated;
    Waiting _byGameTime, _byRealTime, _forEndOfFrame;
    std::vector<Ref<Object>> _rearranged;
    std::deque<Tree> _graves;                    // destroyed in this frame
    std::vector<Tree> _buried;                   // had their last hooks
};

// Among the active objects of all scenes, in their order. "/Name" looks at the top of the scenes only.
Ref<Object> FindObject(std::string_view name);
std::vector<Ref<Object>> FindTagged(std::string_view tag);
template <class T> Ref<T> FindFirst(Among among = Among::ACTIVE) {
    return World::Top() ? World::Top()->GetFirstBelow<T>(among) : nullptr;
}
template <class T> std::vector<Ref<T>> FindAll(Among among = Among::ACTIVE) {
    return World::Top() ? World::Top()->GetBelow<T>(among) : std::vector<Ref<T>>();
}

// Takes the top of the object's tree out of its scene, so that it outlives that.
void KeepOverScenes(Ref<Object> object);

}    // namespace engine
