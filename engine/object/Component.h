#pragma once

#include "engine/routine/Routine.h"

namespace engine {

class Class;
class Object;
class Placement;
struct Field;

// Stands first in every component class; what follows it is private. The .cpp file names the fields: see Stored.h.
#define COMPONENT(Name, Base)                                               \
public:                                                                     \
    static const engine::Class CLASS;                                       \
    const engine::Class& GetClass() const override { return CLASS; }        \
                                                                            \
protected:                                                                  \
    void listFields(std::vector<engine::Field>& all) override;              \
                                                                            \
private:                                                                    \
    using Super = Base;                                                     \
    [[maybe_unused]] static const bool HANDLERS_ADDED, MESSAGES_ADDED;

// One piece of an object's behaviour. Its hooks run in the order in which they stand here.
class Component : public Entity {
public:
    static const Class CLASS;
    virtual const Class& GetClass() const { return CLASS; }

    Ref<Object> Owner() const { return _owner; }
    Placement& Place() const;                            // of its object
    bool IsEnabled() const { return _on; }               // its own switch
    bool IsRunning() const { return _running; }          // switched on, and its object is active
    void SetEnabled(bool on);

    Running Start(Routine routine);                      // runs its first step; refused on an inactive object
    void Fill(const Data& fields, Object& top);          // paths in the data start at `top`
    bool Call(std::string_view handler, const Data& argument);    // for widgets; false if there is no such handler

protected:
    virtual void OnCreated() {}      // once, when its object is first active; parents before children
    virtual void OnEnabled() {}
    virtual void OnStart() {}        // once, before the first update; whoever made the component has set it up by then
    virtual void OnUpdate() {}       // once a frame
    virtual void OnLateUpdate() {}   // once a frame, after routines and animations
    virtual void OnDisabled() {}     // when the object is switched off, its routines end after this
    virtual void OnDestroyed() {}    // if it was created; clean up here, a destructor is too late to reach others

    virtual void OnRectChanged() {}          // its object's rectangle has another size
    virtual void OnParentChanged() {}        // its object has another parent, not the one it was made under
    virtual void OnPause(bool paused) {}     // the application went to the background, or came back
    virtual void OnFocus(bool focused) {}
    virtual int StartOrder() const { return 0; }         // among those that start in one frame, lower ones come first
    virtual void listFields(std::vector<Field>&) {}

private:
    friend class Class;
    friend class Layout;
    friend class Object;
    friend class RoutineState;
    friend class Running;
    friend class World;
    friend void Destroy(Ref<Component>);
    friend void DestroyNow(Ref<Component>);

    bool canRun() const;
    void run(void (Component::*hook)(), std::string_view name);
    void run(void (Component::*hook)(bool), bool value, std::string_view name);
    void refresh();
    void endRoutines();
    void endMembers();
    void finish();

    Ref<Object> _owner;
    bool _on = true, _running = false, _created = false, _started = false, _destroyed = false;
    bool _listed = false;                                 // by the world, for its hooks
    std::vector<Routine> _routines;                       // started here
    mutable std::vector<Ref<RoutineState>> _members;      // running on `this`, wherever they were started
};

}    // namespace engine
