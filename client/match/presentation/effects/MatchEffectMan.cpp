/*
 * Lends out objects spawned from blueprints and takes them back for reuse. CreateObject looks in
 * the pool of a blueprint first, spawns only if that has none free, and notes in _lent which
 * blueprint the object came from; DeleteObject needs that note to find the way back. After-images
 * are also listed in _updated, where UpdateDelta steps them and returns those that are over. All
 * of it lives in one instance, so Init must come before objects can be had.
 */
#include "client/match/presentation/effects/MatchEffectMan.h"

#include "client/common/widgets/Extensions.h"
#include "client/match/playback/MatchCommon.h"

namespace match {

// The &= doesn't stop at the first false, so a part behind a finished one is still stepped. A part
// that is gone counts as over, and an empty list goes on.
bool UpdateAll(const std::vector<Ref<IUpdatable>>& all, double seconds) {
    bool goesOn = true;
    for (const auto each : all) goesOn &= each && each->UpdateDelta(seconds);
    return goesOn;
}

namespace effect {

namespace {

const bool KNOWN = AddStoreRecords<MatchEffectConfig>();

std::unique_ptr<MatchEffectMan> instance;

constexpr std::size_t MAX_FREE = 15;                   // objects that wait for their next time

bool isGone(const Ref<Object>& object) { return !object; }

}    // namespace

void MatchEffectMan::Init() { instance = std::make_unique<MatchEffectMan>(); }
void MatchEffectMan::Quit() { instance = nullptr; }

// ---- The pool ------------------------------------------------------------------------------------------------------

Ref<Object> MatchEffectMan::CreateObject(std::shared_ptr<const Blueprint> blueprint) {
    const auto root = MatchCommon::Common().RootTransform;
    if (!instance || !blueprint || !root) return {};
    auto object = instance->take(blueprint);
    if (object) object->SetActive(true);
    else object = Spawn(*blueprint, root);
    // Set also for a reused object, which may still have the layer of the target it stood on last.
    SceneObjectEx::SetLayerRecurcively(object, root->Layer);
    instance->_lent.push_back({object, std::move(blueprint)});
    return object;
}

Ref<Object> MatchEffectMan::take(const std::shared_ptr<const Blueprint>& blueprint) {
    const auto found = std::ranges::find(_pools, blueprint, &Pool::blueprint);
    if (found == _pools.end()) {
        _pools.push_back({blueprint, {}});
        return {};
    }
    // Moves the pool to the end and keeps the order of the others: A, B, C becomes B, C, A when A
    // is asked for. From here on found points at another pool, hence back() below.
    std::rotate(found, found + 1, _pools.end());
    auto& free = _pools.back().free;
    std::erase_if(free, isGone);
    if (free.empty()) return {};
    const auto object = free.back();
    free.pop_back();
    return object;
}

void MatchEffectMan::DeleteObject(Ref<Object> object, bool doCache) {
    if (!object) return;
    if (instance) {
        std::erase_if(instance->_lent, [](auto& each) { return !each.object; });
        const auto found = std::ranges::find(instance->_lent, object, &Lent::object);
        if (found != instance->_lent.end()) {
            // A copy, because erasing the entry ends the life of what found points at.
            const Lent lent = *found;
            instance->_lent.erase(found);
            if (doCache) return instance->keep(lent);
        }
    }
    Destroy(object);
}

// Where there are too many, one of those goes that nobody has asked for in the longest time.
void MatchEffectMan::keep(const Lent& lent) {
    std::size_t count = 0;
    for (auto& pool : _pools) {
        std::erase_if(pool.free, isGone);
        count += pool.free.size();
    }
    // The limit is for all pools together: with 15 free, one is destroyed before the new one comes
    // in. The search below can't fail, as a count above zero means that some pool has a free
    // object.
    if (count >= MAX_FREE) {
        auto& oldest = std::ranges::find_if(_pools, [](auto& pool) { return !pool.free.empty(); })->free;
        Destroy(oldest.back());
        oldest.pop_back();
    }
    lent.object->SetActive(false);
    lent.object->SetParent(MatchCommon::Common().RootTransform, Keep::LOCAL);
    // The pool is there: take made it before the object was lent, and pools are never removed.
    std::ranges::find(_pools, lent.blueprint, &Pool::blueprint)->free.push_back(lent.object);
}

// ---- Effects -------------------------------------------------------------------------------------------------------

Ref<Object> MatchEffectMan::CreateEffect(const std::string& id) {
    const auto& match = MatchCommon::Common();
    const bool isOn = !match.Config || match.Config->GetBool(true, {"match", "effect", id, "enable"});
    const auto config = isOn && match.EffectDB ? match.EffectDB->Find<MatchEffectConfig>(id) : nullptr;
    const auto effect = config ? CreateObject(config->Effect) : Ref<Object>();
    return effect ? effect : NewObject("no effect", match.RootTransform);
}

Ref<Object> MatchEffectMan::CreateAfterImage(std::shared_ptr<const Blueprint> blueprint, Updator update) {
    const auto object = CreateObject(std::move(blueprint));
    if (!object) return {};
    auto parts = object->GetBelow<IUpdatable>();
    // A trial step of no length. If a part says at once that it's over, the parts lose their say,
    // and the updater alone decides how long the image stays.
    if (!UpdateAll(parts, 0)) parts.clear();
    instance->_updated.push_back({object, std::move(update), std::move(parts)});
    return object;
}

void MatchEffectMan::UpdateDelta(double seconds) {
    if (!instance) return;
    auto all = std::exchange(instance->_updated, {});          // others may come meanwhile
    // The test itself steps the effect, which works because erase_if asks it just once for each
    // entry. The updater comes first; when it says that it's over, the parts aren't stepped any
    // more.
    std::erase_if(all, [=](const Updated& each) {
        if (!each.object) return true;
        if (each.update(each.object, seconds) && UpdateAll(each.parts, seconds)) return false;
        DeleteEffect(each.object);
        return true;
    });
    // Puts those that go on before any that were created during the loop; the new ones get their
    // first step next time.
    instance->_updated.insert(instance->_updated.begin(), std::make_move_iterator(all.begin()), std::make_move_iterator(all.end()));
}

}    // namespace effect

}    // namespace match
