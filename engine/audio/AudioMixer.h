#pragma once

#include "engine/asset/Asset.h"

#include <memory>
#include <vector>

namespace engine {

// One way that sounds take to the listener, through the groups above it.
class MixerGroup {
public:
    std::string Path;                           // "Master/BGM"
    std::shared_ptr<const MixerGroup> Above;

    float Gain() const;                         // of the whole way
    float Decibels() const;                     // of this group
    void MoveTo(float decibels, double seconds);

private:
    float _from = 0, _to = 0;
    double _start = 0, _seconds = 0;
};

// Groups of sounds whose volumes are set together: by a snapshot of all of them, or one by one through named parameters.
// It's read from a table in decibels, with a column for each snapshot. The first one holds at the beginning.
//
//     group         parameter    Normal    Quiet
//     Master                     0         -20
//     Master/BGM    BgmVolume    -3        0
class AudioMixer : public Asset {
public:
    AudioMixer(std::string name, std::string_view table);

    std::vector<std::shared_ptr<const MixerGroup>> FindGroups(std::string_view path) const;    // "BGM" is enough
    bool GoTo(std::string_view snapshot, double seconds);
    bool SetFloat(std::string_view parameter, float decibels);

private:
    struct Row {
        std::shared_ptr<MixerGroup> group;
        std::string parameter;
        std::vector<float> volumes;
    };

    std::vector<std::string> _snapshots;
    std::vector<Row> _rows;
};

}    // namespace engine
