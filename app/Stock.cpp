/*
 * Counts by name what the running game holds, and tells in words what has grown between two
 * counts. Take gathers objects, components, routines, sounds and bundles in one map; GrownSince
 * compares it with an earlier one.
 */
#include "app/Stock.h"

#include "client/sound/SoundLibrary.h"
#include "engine/asset/Bundles.h"
#include "engine/device/Device.h"
#include "engine/object/Stored.h"
#include "engine/routine/CountRoutines.h"
#include "engine/text/Format.h"

using namespace engine;

Stock Stock::Take() {
    Stock stock;
    World::Top()->Visit(Among::ALL, [&](Object& object) {
        // The prefix keeps an object named Text apart from the components of class Text.
        ++stock._things["object " + object.Name()];
        for (auto& component : object.Components()) ++stock._things[std::string(component->GetClass().Name())];
        return false;
    });
    stock._things["routine"] = CountRoutines();
    if (const auto sounds = Tonvi::SoundLibrary::Running()) {
        for (auto& playback : sounds->Playbacks) ++stock._things["playing " + std::string(playback->Player->Name())];
        for (auto& [name, clip] : sounds->Clips) ++stock._things["sound " + name];
    }
    for (auto& bundle : Bundles::All()) ++stock._things["bundle " + std::string(bundle->Name())];
    stock._memory = Device::Heap().used;
    return stock;
}

std::string Stock::GrownSince(const Stock& before, double megabytes) const {
    std::string grown;
    for (auto& [name, count] : _things) {
        const auto found = before._things.find(name);
        // What is new counts as 0 before: from none to 3 is "3 more". What has become less isn't
        // told.
        const int had = found == before._things.end() ? 0 : found->second;
        if (count > had) grown += Format("{0} more of {1}; ", count - had, name);
    }
    if (_memory > before._memory + megabytes) grown += Format("{0} MB more than {1}", _memory - before._memory, before._memory);
    return grown;
}
