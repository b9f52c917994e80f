/*
 * Reads a table of mixer groups and works out how loud each is at the moment. A row holds a
 * group's path, a parameter name and one volume for each snapshot. Changes just store a start, a
 * goal and a duration; the level is computed from the audio time whenever it is asked for, so
 * nothing needs updating each frame.
 */
#include "engine/audio/AudioMixer.h"

#include "engine/asset/AssetKind.h"
#include "engine/audio/Audio.h"

#include <cmath>
#include <ranges>

namespace engine {

namespace {

[[maybe_unused]] const bool KNOWN = AddAssetKind<AudioMixer>({"tsv"}, [](const AssetFile& file) {
    return std::make_shared<AudioMixer>(file.name, file.bytes);
});

double now() { return Audio::Current() ? Audio::Current()->Time() : 0; }

std::vector<std::string> split(std::string_view text, char separator) {
    std::vector<std::string> parts;
    for (auto part : text | std::views::split(separator)) parts.emplace_back(part.begin(), part.end());
    return parts;
}

}    // namespace

float MixerGroup::Decibels() const {
    // From -80 to 0 over 2 seconds, 0.5 seconds in, a quarter has passed and the result is -60.
    // Without a duration the goal holds at once, which also avoids dividing by zero.
    const double passed = _seconds > 0 ? std::clamp((now() - _start) / _seconds, 0., 1.) : 1;
    return std::lerp(_from, _to, float(passed));
}

// -20 decibels are a factor of 0.1; below a group that is also at -20 it becomes 0.01.
float MixerGroup::Gain() const { return std::pow(10.f, Decibels() / 20) * (Above ? Above->Gain() : 1); }

void MixerGroup::MoveTo(float decibels, double seconds) {
    // Must come first: it reads the old move, so a new one starts from the level reached so far.
    _from = Decibels();
    _to = decibels;
    _start = now();
    _seconds = seconds;
}

AudioMixer::AudioMixer(std::string name, std::string_view table) {
    Name = std::move(name);
    for (auto& line : split(table, '\n')) {
        auto cells = split(line, '\t');
        if (cells.size() < 3) continue;
        // The first line with enough cells is the heading, and names the snapshots from its third
        // cell on.
        if (_snapshots.empty()) {
            _snapshots.assign(cells.begin() + 2, cells.end());
            continue;
        }
        Row row{std::make_shared<MixerGroup>(), cells[1], std::vector<float>(_snapshots.size())};
        row.group->Path = cells[0];
        // The last match wins, so parents must be listed before their children, outer ones first.
        // The slash keeps "Music2" from counting as a child of "Music".
        for (auto& above : _rows) if (cells[0].starts_with(above.group->Path + "/")) row.group->Above = above.group;
        // Missing cells leave 0 decibels.
        for (std::size_t i = 0; i < row.volumes.size() && i + 2 < cells.size(); i++)
            row.volumes[i] = std::strtof(cells[i + 2].c_str(), nullptr);
        row.group->MoveTo(row.volumes[0], 0);
        _rows.push_back(std::move(row));
    }
}

std::vector<std::shared_ptr<const MixerGroup>> AudioMixer::FindGroups(std::string_view path) const {
    std::vector<std::shared_ptr<const MixerGroup>> found;
    // Whole path parts are compared: "Music" finds "Menu/Music" but not "Menu/HotMusic".
    for (auto& row : _rows)
        if (("/" + row.group->Path).ends_with("/" + std::string(path))) found.push_back(row.group);
    return found;
}

bool AudioMixer::GoTo(std::string_view snapshot, double seconds) {
    const auto index = std::ranges::find(_snapshots, snapshot) - _snapshots.begin();
    if (index == std::ssize(_snapshots)) return false;
    for (auto& row : _rows) row.group->MoveTo(row.volumes[index], seconds);
    return true;
}

bool AudioMixer::SetFloat(std::string_view parameter, float decibels) {
    const auto row = std::ranges::find(_rows, parameter, &Row::parameter);
    if (row == _rows.end()) return false;
    // Holds until the next GoTo, which moves every group.
    row->group->MoveTo(decibels, 0);
    return true;
}

}    // namespace engine
