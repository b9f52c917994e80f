// Hands out effects of a match, and keeps those that come back for the next time. EffectDB.store.xml names them; what they
// do by themselves is the work of the components in this folder, which their layouts put together.
#pragma once

#include "client/Client.h"
#include "engine/asset/Blueprint.h"

#include <functional>

namespace match {

// What its owner steps. False: it's over.
class IUpdatable {
public:
    virtual ~IUpdatable() = default;
    virtual bool UpdateDelta(double seconds) = 0;
};

// Each of them goes on, also after one that is over.
bool UpdateAll(const std::vector<Ref<IUpdatable>>& all, double seconds);

namespace effect {

struct MatchEffectConfig : Asset {
    std::shared_ptr<Blueprint> Effect;
    RECORD(Effect)
};

class MatchEffectMan {
public:
    using Updator = std::function<bool(Ref<Object> effect, double seconds)>;

    static void Init();
    static void Quit();                                // effects go with the match's objects

    // Below the match's root, and active. None without a blueprint.
    static Ref<Object> CreateObject(std::shared_ptr<const Blueprint> blueprint);
    static void DeleteObject(Ref<Object> object, bool doCache);
    static Ref<Object> CreateEffect(const std::string& id);    // an empty object if the match doesn't have it
    static void DeleteEffect(Ref<Object> effect) { DeleteObject(effect, true); }

    // Goes by itself, when the updater or something on it says that it's over.
    static Ref<Object> CreateAfterImage(std::shared_ptr<const Blueprint> blueprint, Updator update);
    static void UpdateDelta(double seconds);

private:
    struct Pool {
        std::shared_ptr<const Blueprint> blueprint;
        std::vector<Ref<Object>> free;                 // the last one came back last
    };
    struct Lent {
        Ref<Object> object;
        std::shared_ptr<const Blueprint> blueprint;
    };
    struct Updated {
        Ref<Object> object;
        Updator update;
        std::vector<Ref<IUpdatable>> parts;
    };

    Ref<Object> take(const std::shared_ptr<const Blueprint>& blueprint);
    void keep(const Lent& lent);

    std::vector<Pool> _pools;                          // the one that was asked for last stands last
    std::vector<Lent> _lent;
    std::vector<Updated> _updated;
};

}    // namespace effect

}    // namespace match
