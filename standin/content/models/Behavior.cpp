/*
 * Compiles programs of 16-bit words that pick a motion's id by testing values of a record. Tables
 * of cases become chains of range tests, written once for each side. Ways of running become nested
 * switches, whose ends are found by trying all combinations against all motions. Jumps are
 * absolute places in the program, so a target not yet known is patched in once the words before it
 * stand.
 */
#include "standin/content/models/Behavior.h"

#include "engine/data/Json.h"
#include "standin/content/SourceFile.h"

#include <algorithm>
#include <cmath>

namespace fs = std::filesystem;

namespace content {

namespace {

using Words = std::vector<std::uint16_t>;

// Operations of the programs, in the upper 4 bits of a word.
constexpr int SELECT = 4, TABLE_SWITCH = 9, RND_SELECT = 10;
constexpr int NONE = 0xFFFF;                       // there is no motion for this

// Where records keep what tables ask for.
constexpr int GAIT = 0, FOOT = 1, CURRENT_SPEED = 2, BODY_DIR = 4, MOVE_DIR = 5, BALL = 8, MIRROR = 11;
// Many names share a slot, so what a number in it means depends on the kind of table. One row
// shouldn't test two names of the same slot, as both look at the same value.
int slotOf(const std::string& parameter) {
    static const std::map<std::string, int> SLOTS{
        {"Special", GAIT}, {"Foot", FOOT}, {"CurrentSpeed", CURRENT_SPEED}, {"NextSpeed", 3}, {"BodyDir", BODY_DIR}, {"Height", 6},
        {"Type", 8}, {"Forward", 8}, {"Side", 8}, {"Far", 8}, {"Near", 8}, {"Release", 8}, {"Impact", 8}, {"Keep", 8}, {"Back", 8}, {"IsDefense", 8},
        {"Range", 9}, {"Fumble", 9}, {"Around", 9}, {"IsKeeper", 9}, {"Position", 9}, {"Hit", 9}, {"Spin", 10}, {"Ball", 10}, {"Mirror", MIRROR}};
    const auto slot = SLOTS.find(parameter);
    if (slot == SLOTS.end()) throw std::invalid_argument("behaviours have no " + parameter);
    return slot->second;
}

// Goes on with `inside` if the parameter is from lo to hi, else with what is put in the word whose place is returned.
std::size_t addTest(Words& words, int slot, int lo, int hi) {
    words.insert(words.end(), {std::uint16_t(TABLE_SWITCH << 12 | slot), std::uint16_t(lo), std::uint16_t(hi)});
    const auto inside = std::uint16_t(words.size() + std::size_t(hi - lo) + 2);
    words.insert(words.end(), std::size_t(hi - lo) + 1, inside);
    words.push_back(0);
    return words.size() - 1;
}

// ---- Tables of cases: the first one that fits --------------------------------------------------------------------------

int idOf(std::string name, const std::vector<KnownMotion>& motions) {
    // An apostrophe at the end asks for the mirror image. Ids are twice the place in the list,
    // plus 1 if mirrored: the third motion is 4, and with the apostrophe 5.
    const bool isMirrored = name.ends_with('\'');
    if (isMirrored) name.pop_back();
    const auto motion = std::ranges::find(motions, name, &KnownMotion::name);
    if (motion == motions.end()) throw std::invalid_argument("there is no motion " + name);
    return int(motion - motions.begin()) * 2 + isMirrored;
}

void addCases(Words& words, const std::string& table, const std::vector<KnownMotion>& motions, bool isMirrored) {
    for (Rows row(table); row.Next();) {
        std::vector<std::size_t> others;
        for (auto& name : row.Names()) {
            const std::string range = row.Text(name);
            if (name == "case" || name == "motions" || range.empty()) continue;
            // "2-5" gives the ends 2 and 5, while "3" is its own first and last part and so tests
            // for just 3.
            const auto ends = Split(range, '-');
            others.push_back(addTest(words, slotOf(name), std::stoi(ends.front()), std::stoi(ends.back())));
        }
        const auto names = Split(row.Text("motions"), ' ');
        // The lower bits hold how many ids follow, of which one is drawn. A single motion needs no
        // draw and takes the plain operation instead.
        words.push_back(std::uint16_t(RND_SELECT << 12 | names.size()));
        if (names.size() == 1) words.back() = SELECT << 12;
        // The xor flips the lowest bit of the id, so in the mirrored half 4 becomes 5, and a
        // motion that was already written as mirrored turns back from 5 to 4.
        for (auto& name : names) words.push_back(std::uint16_t(idOf(name, motions) ^ int(isMirrored)));
        // Every failed test of this row goes on at the next row, or after the last row at the
        // closing 0. A row without ranges has no such jump, so it belongs at the end.
        for (const std::size_t other : others) words[other] = std::uint16_t(words.size());
    }
    words.push_back(0);
}

// Motions are written for the right foot.
Words compile(const std::string& kind, const std::string& table, const std::vector<KnownMotion>& motions) {
    Words words;
    // The whole table is written twice. The value tested here leads to the mirrored copy, any
    // other to the copy as written.
    const std::size_t other = kind == "Idle" ? addTest(words, MIRROR, 1, 1) : addTest(words, FOOT, 2, 2);
    addCases(words, table, motions, true);
    words[other] = std::uint16_t(words.size());
    addCases(words, table, motions, false);
    return words;
}

// ---- Running: the motion that comes nearest --------------------------------------------------------------------------


// None if all are too far from it.
int nearest(const std::string& way, const std::vector<KnownMotion>& motions, int now, int wanted, int moveDir, int bodyDir, float farthest) {
    // remainder brings the difference into -180 to 180 degrees, so 350 and 10 are 20 apart, not
    // 340.
    const auto apart = [](float a, float b) { return std::abs(std::remainder(a - b, 360.F)); };
    int id = NONE;
    for (std::size_t i = 0; i < motions.size(); ++i) {
        const KnownMotion& motion = motions[i];
        if (std::ranges::find(motion.ways, way) == motion.ways.end()) continue;
        for (const int isMirrored : {0, 1}) {
            // Mirroring turns both angles to the other side. A motion that ends standing costs 100
            // more if he is to keep moving.
            const float side = isMirrored ? -1 : 1, stops = motion.after == 0 && wanted > 0 ? 100 : 0;
            // Say he has speed 3, wants 5 and is to go 45 degrees to the right without turning. A
            // motion from 3 to 4 with turn 0 and heads 45 is 40 off, its mirror image 130.
            const float off = float(std::abs(motion.before - now)) * 30 + float(std::abs(motion.after - wanted)) * 40 + stops +
                              apart(side * motion.turn, float(bodyDir) * 45) + apart(side * motion.heads, float(moveDir) * 45);
            // The limit shrinks to the best found so far. Only a smaller sum replaces it, so in a
            // tie the earlier motion wins, and the unmirrored one before its mirror image.
            if (off < farthest) farthest = off, id = int(i) * 2 + isMirrored;
        }
    }
    return id;
}

// Branches for each speed that he has, that he is to have, and for where he and his body must turn.
void addRuns(Words& words, const std::string& way, const std::vector<KnownMotion>& motions, float farthest = 1e9F) {
    std::map<int, std::vector<std::size_t>> choices;                           // words that lead to a motion, by its id
    // Writes a switch and lets `next` append what follows each value. Branches are kept as places,
    // not references, because the vector moves as it grows. The extra last target, for values out
    // of range, stays 0.
    const auto forEach = [&](int slot, int lo, int hi, const auto& next) {
        words.insert(words.end(), {std::uint16_t(TABLE_SWITCH << 12 | slot), std::uint16_t(lo), std::uint16_t(hi)});
        const std::size_t branches = words.size();
        words.insert(words.end(), std::size_t(hi - lo) + 2, 0);
        for (int value = lo; value <= hi; ++value) {
            const std::size_t branch = branches + std::size_t(value - lo);
            words[branch] = std::uint16_t(words.size());
            next(value, branch);
        }
    };
    forEach(CURRENT_SPEED, 0, 7, [&](int now, auto) {
        forEach(GAIT, 0, 5, [&](int wanted, auto) {
            forEach(MOVE_DIR, 0, 7, [&](int moveDir, auto) {
                forEach(BODY_DIR, -1, 7, [&](int bodyDir, std::size_t branch) {
                    // A body direction of -1 is treated like 0, straight on. The branch set by
                    // forEach is only provisional at this innermost level, and is overwritten
                    // below.
                    choices[nearest(way, motions, now, wanted, moveDir, std::max(bodyDir, 0), farthest)].push_back(branch);
                });
            });
        });
    });
    // The switches have 8 * 6 * 8 * 9 = 3456 ends, but each motion is written once and shared by
    // all that lead to it. NONE is a choice like the others.
    for (auto& [id, branches] : choices) {
        for (const std::size_t branch : branches) words[branch] = std::uint16_t(words.size());
        words.insert(words.end(), {SELECT << 12, std::uint16_t(id)});
    }
}

// Keepers run like everybody else, but for short steps and with the ball in their hands.
Words compileKeeper(const std::vector<KnownMotion>& motions) {
    // Without the ball, only a motion less than 100 off is taken. For anything farther the program
    // selects NONE.
    constexpr float SIMILAR = 100;
    Words words;
    const std::size_t other = addTest(words, BALL, 1, 1);
    addRuns(words, "ball", motions);
    words[other] = std::uint16_t(words.size());
    addRuns(words, "keeper", motions, SIMILAR);
    return words;
}

}    // namespace

// Ids are places in `motions`, so the programs hold only for a list in this very order. A table
// called like one of the ways of running replaces the program made for it.
Files MakeBehaviors(const fs::path& folder, const std::vector<KnownMotion>& motions) {
    Files files;
    const auto add = [&](const std::string& kind, const Words& words) {
        // Jumps have 16 bits and would wrap around in a longer program.
        if (words.size() > NONE) throw std::length_error("the program of " + kind + " is too long");
        engine::Data::List list;
        for (const auto word : words) list.push_back(std::int64_t(word));
        files["BundleData/Match/3D/player/behavior/" + kind + ".json"] = engine::ToJson(engine::Data::Table{{"m_data", list}});
    };
    for (auto& [kind, way] : {std::pair("FreeMove", "free"), {"Dribble", "dribble"}}) {
        Words words;
        addRuns(words, way, motions);
        add(kind, words);
    }
    add("KeeperMove", compileKeeper(motions));
    for (auto& entry : fs::directory_iterator(folder)) {
        const std::string kind = entry.path().stem();
        add(kind, InFile(entry.path(), [&] { return compile(kind, ReadSource(entry.path()), motions); }));
    }
    return files;
}

}    // namespace content
