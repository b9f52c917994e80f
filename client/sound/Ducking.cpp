/*
 * Lowers the volume of some categories while a label plays and raises it afterwards. StartDucking
 * enters the label in each category's duckingTriggers, UpdateDucking takes out those that are over
 * and moves the volumes on, and EndDucking takes one label out everywhere. The lists hold plain
 * pointers, so EndDucking has to run before a label is destroyed.
 */
#include "client/sound/Ducking.h"

#include "client/sound/SoundLibrary.h"

namespace Tonvi {

namespace {

// A category comes back when the last label lets go of it, over the time that this one gives it.
void letGo(AudioCategorySettings& category, const AudioPlayer& label) {
    // The label must really have been in the list. EndDucking asks every category, and an empty
    // list alone would raise even those that the label never held.
    const bool isLast = std::erase(category.duckingTriggers, &label) && category.duckingTriggers.empty();
    if (isLast && label.Settings->autoRestoreDucking)
        category.duckingVolume.MoveTo(1, label.Settings->duckingEndTime);
}

bool isOver(const SoundLibrary& library, const AudioPlayer& label) {
    // This comes first because the test below needs a playback whose time it can ask.
    if (library.Playbacks.CountPlaying(label) == 0) return true;
    const AudioLabelSettings& settings = *label.Settings;
    return settings.autoRestoreDucking && settings.restoreTime >= 0 &&
           library.Playbacks.Newest(label)->Voice().Time() > settings.restoreTime;
}

}    // namespace

void StartDucking(SoundLibrary& library, const AudioPlayer& label) {
    for (auto& name : label.Settings->duckingCategories) {
        const auto category = library.Categories.Find(name);
        if (!category) continue;
        auto& triggers = category->duckingTriggers;
        // Without autoRestoreDucking the label lowers the volume but isn't entered, so its end
        // doesn't raise it.
        if (label.Settings->autoRestoreDucking && !std::ranges::count(triggers, &label)) triggers.push_back(&label);
        // If a category is already bound for 0.2, a second label with 0.5 changes nothing.
        category->duckingVolume.LowerTo(label.Settings->duckingVolumeFactor, label.Settings->duckingStartTime);
    }
}

void UpdateDucking(SoundLibrary& library) {
    for (auto& [name, category] : library.Categories) {
        auto& triggers = category->duckingTriggers;
        for (std::size_t i = 0; i < triggers.size();) {
            const AudioPlayer& label = *triggers[i];
            // letGo erases this entry and the next one moves into its place, so the index stays.
            if (isOver(library, label)) letGo(*category, label);
            else i++;
        }
        category->duckingVolume.Step();
    }
}

void EndDucking(SoundLibrary& library, const AudioPlayer& label) {
    for (auto& [name, category] : library.Categories) letGo(*category, label);
}

}    // namespace Tonvi
