/*
 * Turns a table of key frames into the JSON text of a clip. readKeys stretches the rows to the
 * clip's length, readMotion gives them to joints as curves, and pose samples these at whole
 * frames, adding the root's way and a height of the hips that puts the lowest point of the skin on
 * the ground. MakeClip writes the samples as numbers of 16 bits. Joints and turns belong to bones
 * by their place in the list, so the order of the bones must stay the same throughout, in
 * MakeHierarchy too.
 */
#include "standin/content/models/Motion.h"

#include "engine/data/Json.h"
#include "standin/content/models/Curve.h"

#include <numbers>
#include <sstream>

namespace content {

using engine::Data;

namespace {

// Gives the bone's place in the list, or -1 if there is none of that name.
int find(const ShapeBones& bones, const std::string& name) {
    const auto found = std::ranges::find(bones, name, &ShapeBone::name);
    return found == bones.end() ? -1 : int(found - bones.begin());
}

std::vector<float> numbersOf(const std::vector<std::string>& cells, std::size_t from) {
    std::vector<float> numbers;
    // The first empty cell ends the row, so empty columns at the end don't count as keys, and a
    // gap would cut off what follows it.
    for (; from < cells.size() && !cells[from].empty(); ++from) numbers.push_back(std::stof(cells[from]));
    return numbers;
}

// ---- What joints do ------------------------------------------------------------------------------------------------

// In degrees: forward is the turn about what lies to the right, out to the left, twist to the left.
struct Joint {
    Curve forward, out, twist;

    Quaternion At(float frame) const {
        const auto about = [](Vec3 axis, float degrees) {
            // A quaternion takes half the angle, hence 360 and not 180: 90 degrees become 0.785,
            // with a sine of 0.707.
            const float half = degrees * std::numbers::pi_v<float> / 360, sine = std::sin(half);
            return Quaternion{axis.x * sine, axis.y * sine, axis.z * sine, std::cos(half)};
        };
        return about({0, 1, 0}, -twist.At(frame)) * about({1, 0, 0}, out.At(frame)) * about({0, 0, 1}, forward.At(frame));
    }
};

struct Motion {
    int end = 0;
    bool loops = false;
    std::vector<Joint> joints;
    Curve air, ahead, left, turn;          // how high its lowest point is; where the root goes besides running
};

struct Entry {
    std::string joint, moves;
    Curve curve;
    bool isHalf = false;                   // the other half of the lap is its mirror image
};

// The table's own frames are stretched to the length of the clip.
std::vector<Entry> readKeys(const std::string& table, float length, bool loops) {
    std::vector<Entry> entries;
    const auto lines = Split(table, '\n');
    const auto frames = numbersOf(Split(lines.at(0), '\t'), 2);
    // A loop closes one gap after its last key, as wide as the gap before it: frames 0 5 10 15
    // make a lap of 20. This takes two frames at least. Without a loop the last key is the end.
    const float own = loops ? frames.back() * 2 - frames[frames.size() - 2] : frames.back();
    for (std::size_t line = 1; line < lines.size(); ++line) {
        if (lines[line].empty()) continue;
        const auto cells = Split(lines[line], '\t');
        Entry entry{cells.at(0), cells.at(1), {.values = numbersOf(cells, 2), .length = length, .loops = loops}};
        auto& [times, values, _, __] = entry.curve;
        // In a loop, 4 values under 8 frames are the first half of the lap and take the first 4
        // times. Another count that doesn't match is an error.
        entry.isHalf = loops && values.size() * 2 == frames.size();
        if (values.size() != frames.size() && !entry.isHalf)
            throw std::invalid_argument("line " + std::to_string(line + 1) + " has " + std::to_string(values.size()) + " keys instead of " + std::to_string(frames.size()));
        // In a lap of 20 that is stretched to 30 frames, the key at 5 comes to 7.5.
        for (std::size_t i = 0; i < values.size(); ++i) times.push_back(frames[i] * length / own);
        entries.push_back(std::move(entry));
    }
    return entries;
}

Curve scaled(Curve curve, float factor) {
    for (float& value : curve.values) value *= factor;
    return curve;
}

Curve later(Curve curve, float frames) {
    for (std::size_t i = 0; i < curve.frames.size(); ++i) curve.frames[i] += frames;
    // Keys pushed over the end come round to the front with their values, so that times keep
    // rising. With a length of 20, keys at 0 5 10 15 that are moved by 10 become 10 15 20 25 and
    // then 0 5 10 15, and values a b c d become c d a b. There must be a key, and the shift may
    // not exceed a lap.
    while (curve.frames.back() >= curve.length) {
        std::ranges::rotate(curve.frames, curve.frames.end() - 1), std::ranges::rotate(curve.values, curve.values.end() - 1);
        curve.frames.front() -= curve.length;
    }
    return curve;
}

Curve wholeLap(const Curve& half, bool changesSides) {
    Curve whole = half;
    // With a length of 20, values 3 7 at 0 5 get 3 7 at 10 15, or -3 -7 if the movement changes
    // sides.
    for (std::size_t i = 0; i < half.values.size(); ++i) {
        whole.frames.push_back(half.frames[i] + half.length / 2);
        whole.values.push_back(half.values[i] * (changesSides ? -1.f : 1.f));
    }
    return whole;
}

void set(Joint& joint, const std::string& name, const std::string& moves, const Curve& curve, bool isRight) {
    // The name comes without its side, which isRight tells. One number in the table serves both
    // sides: out by 30 is 30 on the left and -30 on the right.
    const bool isSpine = name == "hips" || name == "belly" || name == "chest" || name == "neck" || name == "head";
    if (moves == "out") joint.out = scaled(curve, isRight ? -1 : 1);
    else if (moves == "side") joint.out = scaled(curve, -1);                      // what stands leans to its left
    else if (moves == "twist") joint.twist = scaled(curve, isRight ? -1 : 1);
    else if (moves == "lean") joint.forward = curve;
    else if (moves == "forward" || moves == "bend") joint.forward = scaled(curve, isSpine || name == "knee" ? 1 : -1);    // limbs hang, knees bend backwards
    else throw std::invalid_argument("nothing moves " + moves);
}

Motion readMotion(const std::string& table, int frames, bool loops, const ShapeBones& bones) {
    Motion motion{.end = frames, .loops = loops, .joints = std::vector<Joint>(bones.size())};
    for (auto& [name, moves, curve, isHalf] : readKeys(table, float(frames), loops)) {
        const bool together = name.starts_with("both ");
        const std::string joint = together ? name.substr(5) : name;
        // "foot_l" finds one bone as the middle, while "foot" finds none there and moves the left
        // and the right one.
        const int middle = find(bones, "sk_" + joint), left = find(bones, "sk_" + joint + "_l"), right = find(bones, "sk_" + joint + "_r");
        if (joint == "root" || moves == "air") {
            Curve& to = moves == "air" ? motion.air : moves == "ahead" ? motion.ahead : moves == "left" ? motion.left : motion.turn;
            // Height and the way ahead are the same on either foot; the way to the left and the
            // turn swap sides in the other half.
            to = isHalf ? wholeLap(curve, moves != "air" && moves != "ahead") : curve;
        } else if (middle >= 0) {
            // The side is cut off so that set() knows a single limb by the same name as a pair.
            const bool isLimb = joint.ends_with("_l") || joint.ends_with("_r");
            set(motion.joints[std::size_t(middle)], isLimb ? joint.substr(0, joint.size() - 2) : joint, moves,
                isHalf ? wholeLap(curve, moves == "twist" || moves == "side") : curve, joint.ends_with("_r"));
        } else if (left >= 0) {    // in loops the right one does the same half a lap later
            set(motion.joints[std::size_t(left)], joint, moves, curve, false);
            set(motion.joints[std::size_t(right)], joint, moves, loops && !together ? later(curve, float(frames) / 2) : curve, true);
        } else throw std::invalid_argument("there is no joint " + joint);
    }
    return motion;
}

// ---- Where the body is ---------------------------------------------------------------------------------------------

struct Frame {
    std::vector<Quaternion> turns;
    Vec3 root;
    float hips = 0;                        // above the ground
};

using Turns = std::vector<Quaternion>;

Turns turnsAt(const Motion& motion, const Mover& mover, float frame, Quaternion facing) {
    Turns turns;
    for (std::size_t bone = 0; bone < mover.bones.size(); ++bone)
        turns.push_back(mover.bones[bone].parent < 0 ? facing : mover.bones[bone].turn * motion.joints[bone].At(frame));
    return turns;
}

// Where the points of his skin are, seen from his hips.
std::vector<Vec3> skinOf(const Mover& mover, const Turns& turns) {
    // places has where the bones are now, skin what takes a point from its rest to there. Parents
    // must come before their children in the list, as their places are looked up here.
    std::vector<engine::Matrix> places, skin;
    for (std::size_t i = 0; i < mover.bones.size(); ++i) {
        const ShapeBone& bone = mover.bones[i];
        // The root is left at the origin and unturned, so the points don't depend on where he
        // stands or faces.
        const auto own = engine::Matrix::Of(bone.parent < 0 ? Vec3() : bone.at, bone.parent < 0 ? Quaternion() : turns[i], {1, 1, 1});
        places.push_back(bone.parent < 0 ? own : places[std::size_t(bone.parent)] * own);
        skin.push_back(places.back() * engine::Matrix::Of(bone.inModel, bone.TurnInModel(), {1, 1, 1}).Inverse());
    }
    std::vector<Vec3> points;
    // The weight is the share of the corner's first bone; the second has the rest.
    for (const Corner& corner : mover.skin)
        points.push_back(engine::Mix(skin[std::size_t(corner.bones[1])] * corner.at, skin[std::size_t(corner.bones[0])] * corner.at, corner.weight));
    return points;
}

// The callers look the point up at once, so there must be skin to choose from.
std::size_t lowestOf(const std::vector<Vec3>& points) { return std::size_t(std::ranges::min_element(points, {}, &Vec3::y) - points.begin()); }

// How far his feet carry him in a frame if they don't slide: as fast as they go back while they are on the ground.
float strideOf(const Motion& motion, const Mover& mover, Vec3 ahead) {
    constexpr int STEPS = 64;
    float way = 0;
    int steps = 0;
    auto before = skinOf(mover, turnsAt(motion, mover, 0, {}));
    for (int i = 1; i <= STEPS; ++i) {
        const float from = float(motion.end * (i - 1)) / STEPS, to = float(motion.end * i) / STEPS;
        auto points = skinOf(mover, turnsAt(motion, mover, to, {}));
        // The lowest point at the start of a step is the one that stands. The same point is looked
        // up at the end of the step, as another may be lowest by then.
        const std::size_t stands = lowestOf(before);
        // Steps that begin or end in the air are left out of the average, since a foot up there
        // carries nobody.
        if (motion.air.At(from) <= 0 && motion.air.At(to) <= 0) way += engine::Dot(before[stands] - points[stands], ahead), ++steps;
        before = std::move(points);
    }
    // Metres in a step become metres in a frame: in a clip of 32 frames a step is half a frame, so
    // .06 a step is .12 a frame. Who never touches the ground gets 0.
    return steps ? way / float(steps) * STEPS / float(motion.end) : 0;
}

std::vector<Frame> pose(const Motion& motion, const Mover& mover, const Rows& row) {
    const float blend = float(row.Number("blend", motion.end)), turn = float(row.Number("turn")), heads = float(row.Number("heads"));
    const float before = float(row.Number("before")), after = float(row.Number("after"));
    // In parts of the greatest speed. Who starts or stops does it quickly; from where the next motion takes over it goes straight on.
    const auto speedAt = [&](float frame) {
        constexpr float QUICK = .35f;
        const float part = std::clamp(frame / blend, 0.f, 1.f);
        // Who stands before and after is fastest halfway: the parts 0, .5 and 1 give 0, 1 and 0.
        if (before == 0 && after == 0) return 4 * part * (1 - part);
        if (before == 0) return std::min(part / QUICK, 1.f);
        if (after == 0) return std::min((1 - part) / QUICK, 1.f);
        // From speed 1 to 2 this goes from .5 to 1. Past the blend the part stays 1, so he keeps
        // his last speed.
        return engine::Mix(before, after, part) / std::max(before, after);
    };
    // How many frames at the greatest speed the way is worth, taken in the middle of each frame as
    // in the loop below. At a steady speed a blend of 20 makes 20, so 4 written metres are .2 a
    // frame.
    float whole = 0;
    for (float frame = .5f; frame < blend; ++frame) whole += speedAt(frame);
    // Who runs goes as far as his feet carry him, and they go as fast as he does, unless his way is written.
    const bool runs = !row.Text("moving").empty() && row.Text("metres").empty();
    const float stride = runs ? strideOf(motion, mover, Quaternion::Euler({0, heads, 0}) * Vec3{0, 0, 1}) : float(row.Number("metres")) / whole;
    // Where in the run he begins. His steps add up to whole by the blend, so a start has to begin
    // that much before the end for the next motion to find him at the end of a lap: with 30 frames
    // and a blend of 30, whole is about 24.8 and he begins at about 5.2.
    float step = runs && before == 0 ? float(motion.end) - whole : 0;

    const int hips = find(mover.bones, "sk_hips");
    std::vector<Frame> frames;
    Vec3 at;
    float heading = 0;
    for (int i = 0; i <= motion.end; ++i) {
        // The turn is over after .6 of the blend and eases in and out: 90 degrees over a blend of
        // 30 are 45 at frame 9 and 90 at frame 18.
        const float speed = i ? speedAt(float(i) - .5f) : 0, next = std::clamp(float(i) / blend / .6f, 0.f, 1.f), begin = heading;    // he turns first
        heading = turn * next * next * (3 - 2 * next);
        // The mean of the old and the new heading keeps the way on the curve. At frame 0 the speed
        // is 0, so he begins at the origin.
        at += Quaternion::Euler({0, (begin + heading) / 2 + heads, 0}) * Vec3{0, 0, stride * speed};
        step += speed;

        Frame frame;
        // The table counts a turn to the left as positive, a heading the other way, hence the
        // minus.
        const Quaternion facing = Quaternion::Euler({0, heading - motion.turn.At(float(i)), 0});
        frame.turns = turnsAt(motion, mover, runs ? step : float(i), facing);
        frame.root = at + Quaternion::Euler({0, heading, 0}) * Vec3{-motion.left.At(float(i)), 0, motion.ahead.At(float(i))};
        const auto points = skinOf(mover, frame.turns);
        // With the hips at .95 and the lowest point at .1 after the knees bend, they go down to
        // .85; .3 in the air makes 1.15. Air below 0 counts as 0, so that it can't press him into
        // the ground.
        frame.hips = mover.bones[std::size_t(hips)].at.y + std::max(0.f, motion.air.At(runs ? step : float(i))) - points[lowestOf(points)].y;
        frames.push_back(std::move(frame));
    }
    return frames;
}

// ---- The clip ------------------------------------------------------------------------------------------------------

// Numbers of 16 bits: a sign, a power of two and a fraction.
int toHalf(float value) {
    int power = 0;
    const float fraction = std::frexp(std::abs(value), &power) * 2 - 1;
    // 1.5 is .75 times 2 to the 1st, so the fraction is .5 and the word (15 << 10) + 512, or
    // 0x3E00. A fraction that rounds up to 1024 carries into the power, as it should. What is too
    // small for the least power becomes 0.
    const long word = ((power + 14) << 10) + std::lround(fraction * 1024);
    if (value == 0 || word < 1 << 10) return 0;
    return int(word) | (value < 0 ? 0x8000 : 0);
}

Data::List notes(const Rows& row, const ShapeBones& bones, Data::Table& clip) {
    Data::List all;
    // A group is its count and then its words, and the clip keeps where it begins. One hit 15 17
    // on bone 7, a cancel at 20 and no blend give 1 15 17 7 1 20 0, with the indexes 0, 4 and 6.
    const auto add = [&](const char* index, const std::vector<std::vector<int>>& entries) {
        clip[index] = std::int64_t(all.size());
        all.push_back(std::int64_t(entries.size()));
        for (auto& entry : entries) for (const int word : entry) all.push_back(std::int64_t(word));
    };
    std::vector<std::vector<int>> hits, cancels, blends;
    for (const auto& hit : Split(row.Text("hits"), ';')) {    // "15-17 sk_foot_r"
        std::istringstream words(hit);
        int from = 0, to = 0;
        std::string bone;
        // The dash is read as the sign of the second number, so "15-17" gives 15 and -17, and
        // std::abs puts it right.
        if (!(words >> from >> to >> bone) || find(bones, bone) < 0) throw std::invalid_argument(row.Text("name") + " has a wrong hit " + hit);
        hits.push_back({from, std::abs(to), find(bones, bone)});
    }
    for (const auto& frame : Split(row.Text("cancel"), ' ')) cancels.push_back({std::stoi(frame)});
    if (!row.Text("blend").empty()) blends.push_back({int(row.Number("blend"))});
    add("m_hitIndex", hits), add("m_cancelIndex", cancels), add("m_blendStartIndex", blends);
    return all;
}

}    // namespace

Mover::Mover(const Shape& shape, const std::string& parts) : bones(shape.Bones()), skin(shape.Make(parts).corners) {}

std::string MakeClip(const Rows& row, const std::string& keys, const Mover& mover) {
    const bool loops = row.Number("loop") + row.Number("moving") > 0;    // starts and turns are steps of a run
    const auto frames = pose(readMotion(keys, int(row.Number("frames")), loops, mover.bones), mover, row);

    Data::List stream, values{std::int64_t(0)};    // nothing begins at 0: that stands for a missing curve
    // What never changes has a value at either end only.
    const auto addCurve = [&](auto sample, const auto& write) {
        stream.push_back(std::int64_t(values.size()));
        const bool stands = std::ranges::all_of(frames, [&](auto& frame) { return sample(frame) == sample(frames[0]); });
        if (stands) {
            for (const int word : {2, 0, int(frames.size()) - 1}) stream.push_back(std::int64_t(word));
            write(sample(frames[0])), write(sample(frames[0]));
        } else {
            stream.push_back(std::int64_t(0));
            for (auto& frame : frames) write(sample(frame));
        }
    };
    const auto addNumber = [&](float value) { values.push_back(std::int64_t(toHalf(value))); };
    for (std::size_t bone = 0; bone < mover.bones.size(); ++bone) {
        const bool isRoot = mover.bones[bone].parent < 0, isHips = mover.bones[bone].name == "sk_hips";
        // After a 3 come the turn and three places for x, y and z, after a 1 the turn alone. The
        // root moves over the ground and the hips up and down; what they don't use is still
        // written as a 0 to keep the order.
        stream.push_back(std::int64_t(isRoot || isHips ? 3 : 1));
        addCurve([&](const Frame& frame) { return frame.turns[bone]; }, [&](Quaternion q) { for (const float part : {q.x, q.y, q.z, q.w}) addNumber(part); });
        const auto missing = [&] { stream.push_back(std::int64_t(0)); };
        if (isRoot) {
            addCurve([](const Frame& frame) { return frame.root.x; }, addNumber);
            missing();
            addCurve([](const Frame& frame) { return frame.root.z; }, addNumber);
        } else if (isHips) {
            missing();
            addCurve([](const Frame& frame) { return frame.hips; }, addNumber);
            missing();
        }
    }
    Data::Table clip{{"m_startFrame", std::int64_t(0)}, {"m_endFrame", std::int64_t(frames.size() - 1)}, {"m_curveTableOffsets", stream}, {"m_curveTableHalfFloat", values}};
    // This also writes the three indexes into the clip, so it has to run before the clip becomes
    // text.
    const auto all = notes(row, mover.bones, clip);
    clip["m_infoData"] = all;
    return engine::ToJson(clip);
}

std::string MakeHierarchy(const ShapeBones& bones) {
    const auto textOf = [](Vec3 v) { return std::to_string(v.x) + " " + std::to_string(v.y) + " " + std::to_string(v.z); };
    Data::List list;
    // ParentIndex and PairIndex are places in this very list, so no bone may be left out or moved.
    for (const ShapeBone& bone : bones) {
        list.push_back(Data::Table{{"Name", bone.name}, {"ParentIndex", std::int64_t(bone.parent)}, {"PairIndex", std::int64_t(bone.pair)},
                                   {"PreRot", textOf(bone.pre.Euler())}, {"Pos", textOf(bone.at)}});
    }
    return engine::ToJson(Data::Table{{"Hrc", list}});
}

}    // namespace content
