#include "standin/content/Scores.h"

#include <algorithm>
#include <cmath>
#include <sstream>

namespace content {

namespace {

// The rows of a table below its heading, by the names in that.
class Rows {
public:
    explicit Rows(std::string_view table) : _text(std::string(table)) { std::getline(_text, _line); _names = cells(); }

    bool Next() {
        do if (!std::getline(_text, _line)) return false; while (_line.empty());
        _cells = cells();
        return true;
    }
    std::string Text(std::string_view name) const {
        const auto column = std::size_t(std::ranges::find(_names, name) - _names.begin());
        return column < _cells.size() ? _cells[column] : "";
    }
    double Number(std::string_view name, double missing = 0) const {
        const auto text = Text(name);
        return text.empty() ? missing : std::stod(text);
    }

private:
    std::vector<std::string> cells() const {
        std::vector<std::string> all;
        std::istringstream line(_line);
        for (std::string cell; std::getline(line, cell, '\t');) all.push_back(cell);
        return all;
    }

    std::istringstream _text;
    std::string _line;
    std::vector<std::string> _names, _cells;
};

// "A4" is 440 hertz, "C#5" a little higher.
double hertzOf(std::string_view note) {
    static constexpr int STEPS[]{9, 11, 0, 2, 4, 5, 7};    // A to G above C
    const bool isSharp = note.size() > 2 && note[1] == '#';
    const int octave = note.back() - '0';
    return 440 * std::exp2((octave - 4) + (STEPS[note[0] - 'A'] + isSharp - 9) / 12.);
}

std::vector<std::string> split(const std::string& text, char separator) {
    std::vector<std::string> parts;
    std::istringstream rest(text);
    for (std::string part; std::getline(rest, part, separator);) parts.push_back(part);
    return parts;
}

struct Instrument {
    struct Layer { std::string wave; double pitch, attack, tail, fall, volume, bend; };
    std::vector<Layer> layers;
};

std::map<std::string, Instrument> readInstruments(std::string_view table) {
    std::map<std::string, Instrument> all;
    for (Rows row(table); row.Next();)
        all[row.Text("instrument")].layers.push_back({row.Text("wave"), row.Number("pitch", 1), row.Number("attack", 0.005),
                                                      row.Number("tail"), row.Number("fall"), row.Number("volume", 1), row.Number("bend", 1)});
    return all;
}

// Notes stand one a step: "C4" or "C4+E4" begins one, "." holds it, "-" is silence.
void play(Sound& song, const Instrument& instrument, const std::vector<std::string>& notes, int steps, double step,
          double volume, double pan) {
    for (int i = 0; i < steps; i++) {
        const auto& note = notes[i % notes.size()];
        if (note == "." || note == "-") continue;
        int held = 1;
        while (notes[(i + held) % notes.size()] == ".") held++;
        for (auto& tone : split(note, '+')) {
            for (auto& layer : instrument.layers) {
                const double hertz = hertzOf(tone) * layer.pitch;
                song.Add({.wave = layer.wave, .at = i * step, .length = held * step + layer.tail, .from = hertz, .to = hertz * layer.bend,
                          .attack = layer.attack, .fall = layer.fall, .volume = volume * layer.volume, .pan = pan});
            }
        }
    }
}

}    // namespace

std::map<std::string, Sound> MakeEffects(std::string_view effects) {
    constexpr double ECHO = 0.25;
    std::map<std::string, double> lengths;
    for (Rows row(effects); row.Next();) {
        double& length = lengths[row.Text("clip")];
        length = row.Text("clip").ends_with("_lp") ? std::max(length, row.Number("loop")) 
                                                  : std::max(length, row.Number("at") + row.Number("length") + ECHO);
    }
    std::map<std::string, Sound> sounds;
    for (auto& [clip, length] : lengths) sounds.emplace(clip, Sound(length, clip.ends_with("_lp")));
    for (Rows row(effects); row.Next();) {
        const double from = row.Number("from");
        sounds.at(row.Text("clip")).Add({.wave = row.Text("wave"), .at = row.Number("at"), .length = row.Number("length"),
            .from = from, .to = row.Number("to", from), .attack = row.Number("attack", 0.003), .fall = row.Number("fall", 50),
            .volume = row.Number("volume", 1), .pan = row.Number("pan"), .shake = row.Number("shake")});
    }
    for (auto& [clip, sound] : sounds) {
        sound.AddRoom(0.12);
        sound.Finish(0.7);
    }
    return sounds;
}

std::map<std::string, Sound> MakeMusic(std::string_view instruments, std::string_view songs) {
    const auto known = readInstruments(instruments);
    std::map<std::string, int> steps;
    for (Rows row(songs); row.Next();) {
        int& longest = steps[row.Text("song")];
        longest = std::max(longest, int(split(row.Text("notes"), ' ').size()));
    }
    std::map<std::string, Sound> sounds;
    for (Rows row(songs); row.Next();) {
        const auto& name = row.Text("song");
        const double step = 30 / row.Number("beats");    // two steps a beat
        auto& song = sounds.try_emplace(name, steps[name] * step, true).first->second;
        play(song, known.at(row.Text("instrument")), split(row.Text("notes"), ' '), steps[name], step, row.Number("volume", 1),
             row.Number("pan"));
    }
    for (auto& [name, song] : sounds) {
        song.AddRoom(0.2);
        song.Finish(0.8);
    }
    return sounds;
}

}    // namespace content
