/*
 * Turns tab-separated scores and spoken sentences into Sounds. A Sound's length is settled when it
 * is made, so effects and songs go through their table twice: once for the length of each clip,
 * once to add the notes. The rows of a song are its parts, each played by an instrument, which is
 * a stack of layers that sound together. Speech has no table: the letters of the words choose
 * pitches and overtones by arithmetic. Echoes come before the final loudness, because the scaling
 * has to count them too.
 */
#include "standin/content/Scores.h"

#include "engine/text/Characters.h"
#include "standin/content/Rows.h"

#include <algorithm>
#include <cmath>

namespace content {

namespace {

// Pitch and volume are factors on the note's own, bend is the ratio of the last frequency to the
// first, and tail is seconds added after the held steps.
struct Layer {
    std::string wave;
    double pitch, attack, tail, fall, volume, bend;
};
using Instrument = std::vector<Layer>;

std::map<std::string, Instrument> readInstruments(const std::string& table) {
    std::map<std::string, Instrument> all;
    for (Rows row(table); row.Next();)
        all[row.Text("instrument")].push_back({row.Text("wave"), row.Number("pitch", 1), row.Number("attack", 0.005),
                                               row.Number("tail"), row.Number("fall"), row.Number("volume", 1),
                                               row.Number("bend", 1)});
    return all;
}

// "A4" is 440 hertz, "C#5" a little higher.
double hertzOf(std::string_view note) {
    // The letter is the index, so a note has to begin with a capital A to G and end in a single
    // digit, its octave. C#5 is 1 + (0 + 1 - 9) / 12 = 1/3 of an octave above A4, about 554 hertz.
    static constexpr int STEPS[]{9, 11, 0, 2, 4, 5, 7};    // A to G above C
    const bool isSharp = note.size() > 2 && note[1] == '#';
    const int octave = note.back() - '0';
    return 440 * std::exp2((octave - 4) + (STEPS[note[0] - 'A'] + isSharp - 9) / 12.);
}

// Notes stand one a step: "C4" or "C4+E4" begins one, "." holds it, "-" is silence. A short part begins again.
void play(Sound& song, const Instrument& instrument, const std::vector<std::string>& notes, int steps, double step,
          double volume, double pan) {
    for (int i = 0; i < steps; i++) {
        const std::string& note = notes[i % notes.size()];
        if (note == "." || note == "-") continue;
        // Counting goes on past the end of the part to its beginning, and stops at the latest at
        // the note itself, which is no dot. In "C4 . E4 -" C4 lasts two steps and E4 one.
        int held = 1;
        while (notes[(i + held) % notes.size()] == ".") held++;
        for (auto& tone : Split(note, '+')) {
            for (auto& layer : instrument) {
                const double hertz = hertzOf(tone) * layer.pitch;
                song.Add({.wave = layer.wave, .at = i * step, .length = held * step + layer.tail, .from = hertz,
                          .to = hertz * layer.bend, .attack = layer.attack, .fall = layer.fall,
                          .volume = volume * layer.volume, .pan = pan});
            }
        }
    }
}

std::map<std::string, Sound> finish(std::map<std::string, Sound> sounds, double room, double peak) {
    for (auto& [name, sound] : sounds) {
        sound.AddRoom(room);
        sound.Finish(peak);
    }
    return sounds;
}

}    // namespace

std::map<std::string, Sound> MakeEffects(const std::string& effects) {
    constexpr double ECHO = 0.25;
    std::map<std::string, double> lengths;
    for (Rows row(effects); row.Next();) {
        double& length = lengths[row.Text("clip")];
        // A row at 0.1 that lasts 0.3 needs 0.65 seconds with room for its echo, unless its loop
        // column gives a length instead. The longest row wins.
        length = std::max(length, row.Number("loop", row.Number("at") + row.Number("length") + ECHO));
    }
    std::map<std::string, Sound> sounds;
    for (auto& [clip, length] : lengths) sounds.emplace(clip, Sound(length, clip.ends_with("_lp")));
    for (Rows row(effects); row.Next();) {
        const std::string wave = row.Text("wave");
        const double from = row.Number("from");
        sounds.at(row.Text("clip")).Add({.wave = wave, .at = row.Number("at"), .length = row.Number("length"), .from = from,
            .to = row.Number("to", from), .attack = row.Number("attack", 0.003), .fall = row.Number("fall", 50),
            .volume = row.Number("volume", 1), .pan = row.Number("pan"), .shake = row.Number("shake")});
    }
    return finish(std::move(sounds), 0.12, 0.7);
}

std::map<std::string, Sound> MakeSongs(const std::string& instruments, const std::string& songs) {
    const auto known = readInstruments(instruments);
    std::map<std::string, int> steps;
    for (Rows row(songs); row.Next();) {
        int& longest = steps[row.Text("song")];
        longest = std::max(longest, int(Split(row.Text("notes"), ' ').size()));
    }
    std::map<std::string, Sound> sounds;
    for (Rows row(songs); row.Next();) {
        const std::string name = row.Text("song");
        const double step = 30 / row.Number("beats");    // two steps a beat, beats by the minute
        // The first row of a song settles the length of its Sound, so all rows of one song need
        // the same beats. At 120 a step is 0.25 seconds, and 16 steps are 4.
        Sound& song = sounds.try_emplace(name, steps[name] * step, true).first->second;
        play(song, known.at(row.Text("instrument")), Split(row.Text("notes"), ' '), steps[name], step,
             row.Number("volume", 1), row.Number("pan"));
    }
    return finish(std::move(sounds), 0.2, 0.8);
}

Sound MakeSpeech(const std::string& words, const std::string& mood) {
    struct Melody { double beat, pitch, rise, loudness; };     // seconds of a syllable, hertz, and how far it goes up or down
    static const std::map<std::string, Melody> MELODIES{{"calm", {0.105, 150, -0.35, 0.48}}, {"excited", {0.085, 235, 0.25, 0.6}},
                                                        {"joyful", {0.095, 265, 0.4, 0.65}}, {"worried", {0.09, 205, -0.25, 0.5}},
                                                        {"sad", {0.125, 140, -0.45, 0.5}}};
    const auto& [beat, middle, rise, loudness] = MELODIES.at(mood);
    struct Syllable { std::uint32_t letter; double at, length; };
    std::vector<Syllable> syllables;
    double at = 0;
    // Time is counted in beats here. A long mark stretches the syllable before it, a comma lets a
    // beat pass in silence, and a letter from FIRST_KANJI on takes two beats with two syllables.
    for (std::string_view rest = words; !rest.empty();) {
        const engine::CodePoint next = engine::FirstCodePoint(rest);
        rest.remove_prefix(std::size_t(next.length));
        constexpr char32_t COMMA = U'、', LONG = U'ー', FIRST_KANJI = 0x4E00;
        const auto letter = std::uint32_t(next.value);
        if (letter == LONG && !syllables.empty()) syllables.back().length++;
        else if (letter != COMMA) syllables.push_back({letter, at, 1});
        at++;
        if (letter >= FIRST_KANJI) syllables.push_back({letter / 2, at++, 1});
    }
    Sound speech((at + 3) * beat, false);
    for (auto& [letter, begin, beats] : syllables) {
        // The sentence glides from 1.18 of the middle pitch towards 1.18 + rise, and each letter
        // shifts its own syllable by up to 7 percent.
        const double pitch = middle * (1.18 + rise * begin / at) * (1 + 0.07 * (double(letter % 7) - 3) / 3);
        const double vowel = 500 + 160 * double(letter % 5), start = 0.02 + begin * beat;
        const double length = beat * (begin + beats >= at ? beats + 1.4 : beats + 0.1), to = pitch * (beats > 2 ? 1 + rise / 4 : 0.97);
        // The second voice sits on the whole multiple of the pitch nearest to the vowel, which
        // keeps the two in tune: 660 / 177 rounds to 4, so it sounds at 708 hertz.
        const double over = std::round(vowel / pitch), fall = beats > 2 ? 6 : 12;
        speech.Add({.wave = "bright", .at = start, .length = length, .from = pitch, .to = to, .attack = 0.012, .fall = fall, .volume = 0.5, .shake = 5});
        speech.Add({.wave = "soft", .at = start, .length = length, .from = over * pitch, .to = over * to, .attack = 0.015, .fall = fall + 8, .volume = 0.3, .shake = 5});
        if (letter % 3 == 0) speech.Add({.wave = "noise", .at = start, .length = 0.03, .from = 2400, .to = 2400, .volume = 0.2});
    }
    speech.AddRoom(0.08);
    speech.Finish(loudness);
    return speech;
}

}    // namespace content
