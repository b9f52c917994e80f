/*
 * Checks key-frame clips as they are loaded and samples them into a pose. The values come in one
 * of three number formats; Fixed, Float and Half each say which table holds them and how one
 * becomes a float, and the sampling templates are built for each. Prepare picks the pair that fits
 * and walks through the records of all bones, so that Play can walk the same way later without
 * checking bounds. It has to run before the first Play, and again if the tables were changed.
 */
#include "client/model3d/animation/Anim3D.h"

#include "client/model3d/animation/Skeleton.h"
#include "engine/asset/AssetKind.h"

namespace anim3d {

namespace {

// A half-float is a sign and power of two, times a fraction. There are no infinite ones and no tiny ones.
struct HalfTables {
    // Indexed by the top six bits, sign and exponent together, so that decoding is two look-ups
    // and a product. 0xC100 has 48 there, which is -2, and a fraction of 256, which is 1.25:
    // together -2.5.
    std::array<float, 64> signExponent{};
    std::array<float, 1024> fraction{};

    constexpr HalfTables() {
        float power = 1 / 16384.f;
        // Entries 0 and 32 stay 0, so whatever has an exponent of 0 decodes to zero. Exponent 15
        // gives 1, and 31 an ordinary 65536.
        for (std::size_t e = 1; e < 32; ++e, power *= 2) signExponent[e] = power, signExponent[32 + e] = -power;
        for (std::size_t m = 0; m < 1024; ++m) fraction[m] = 1 + float(m) / 1024;
    }
};
constexpr HalfTables HALF;

// Whole numbers, scaled: 32767 is a turn component of about 1, and 250 a place of 2.5.
struct Fixed {
    static auto& Table(const Anim3DCore& clip) { return clip.m_curveTable; }
    static float Turn(std::int16_t value) { return value * Anim3DCore::Data2Rot; }
    static float Place(std::int16_t value) { return value * Anim3DCore::Data2Pos; }
};
struct Float {
    static auto& Table(const Anim3DCore& clip) { return clip.m_curveTableFloat; }
    static float Turn(float value) { return value; }
    static float Place(float value) { return value; }
};
struct Half {
    static auto& Table(const Anim3DCore& clip) { return clip.m_curveTableHalfFloat; }
    static float Turn(std::uint16_t value) { return HALF.signExponent[value >> 10] * HALF.fraction[value & 1023]; }
    static float Place(std::uint16_t value) { return Turn(value); }
};

// Walks through the records of the bones.
struct Stream {
    const std::uint16_t* word;

    // Steps over the count and the keys, so that word then stands at the next curve or bone. A
    // count of 0 gives an empty span, which means a value for each frame.
    std::span<const std::uint16_t> Keys() {
        const std::size_t count = *word++;
        return {std::exchange(word, word + count), count};
    }
};

template <class Values, class Table>
Quaternion turnAt(const Table& table, std::size_t at) {
    return {Values::Turn(table[at]), Values::Turn(table[at + 1]), Values::Turn(table[at + 2]), Values::Turn(table[at + 3])};
}

// Prepare comes last, as it needs the fields that Read fills in. If it throws, no clip is
// returned.
const bool KNOWN = AddAssetKind<Anim3D>({"json"}, [](const AssetFile& file) {
    auto clip = std::make_shared<Anim3D>();
    clip->Core = std::make_shared<Anim3DCore>();
    Read(*clip->Core, ParseJson(file.bytes));
    clip->Core->name = file.name;
    clip->Core->Prepare();
    return clip;
});

}    // namespace

// ---- Checks --------------------------------------------------------------------------------------------------------

template <class Values>
void Anim3DCore::choose() {
    _applyFrames = &Anim3DCore::applyFrames<Values>;
    _applyFrame = &Anim3DCore::applyFrame<Values>;
}

void Anim3DCore::Prepare() {
    check();
    if (!m_curveTableFloat.empty()) choose<Float>();
    else if (!m_curveTableHalfFloat.empty()) choose<Half>();
    else choose<Fixed>();

    // Has to ask in the same order as the choice above, or the bounds would be checked against
    // another table than the one that is sampled.
    const std::size_t values = !m_curveTableFloat.empty() ? m_curveTableFloat.size()
                               : !m_curveTableHalfFloat.empty() ? m_curveTableHalfFloat.size() : m_curveTable.size();
    const auto& words = m_curveTableOffsets;
    std::size_t at = 0;
    const auto next = [&] { return at < words.size() ? words[at++] : throw std::invalid_argument("clip is cut off"); };
    // Checks one curve, whose values begin at from, and moves past its keys. size is the number of
    // values for each key: 4 for a turn, 1 for an axis.
    const auto curve = [&](std::size_t from, std::size_t size) {
        const std::size_t count = next();
        if (count > words.size() - at) throw std::invalid_argument("clip is cut off");
        const auto keys = std::span(words).subspan(at, count);
        at += count;
        // For each frame before the end, applyFrames needs a key with another one after it and
        // divides by the distance between them. So there are at least two, they rise strictly, and
        // the last isn't before m_endFrame.
        if (count && (count < 2 || keys.back() < m_endFrame || std::ranges::adjacent_find(keys, std::greater_equal()) != keys.end()))
            throw std::invalid_argument("clip has a curve with wrong keys");
        // Without keys both end frames count: a turn over frames 0 to 10 needs 11 * 4 = 44 values.
        if (from + (count ? count : std::size_t(m_endFrame - m_startFrame) + 1) * size > values) throw std::invalid_argument("clip lacks values");
    };
    for (_bones = 0; at < words.size(); ++_bones) {
        const int flags = next();
        if (flags & F_HAVE_ROT) curve(next(), 4);
        if (flags & F_HAVE_POS)
            for (int axis = 0; axis < 3; ++axis)
                if (const std::size_t from = next()) curve(from, 1);
    }
}

void Anim3DCore::check() const {
    // Frame numbers in the curves have 16 bits, so a later end could never be reached by a key.
    if (m_startFrame < 0 || m_endFrame < m_startFrame || m_endFrame > 0xffff) throw std::invalid_argument("clip has wrong frames");
    if (!std::ranges::all_of(m_curveTableFloat, [](float value) { return std::isfinite(value); })) throw std::invalid_argument("clip has values that are no numbers");
    // A list takes its count and then count * size words: 2 hits at index 0 need 7. Even a clip
    // without notes needs a count to read, as HitInfoCount and its like index m_infoData
    // unchecked.
    for (const auto& [list, size] : {std::pair(m_hitIndex, 3), {m_cancelIndex, 1}, {m_blendStartIndex, 1}})
        if (list >= m_infoData.size() || std::size_t(m_infoData[list] * size) >= m_infoData.size() - list)
            throw std::invalid_argument("clip has wrong notes");
}

// ---- Sampling ------------------------------------------------------------------------------------------------------

void Anim3DCore::Play(float seconds, Skeleton& pose) const {
    const float frame = seconds * Second2Frame;
    // Written with a negation so that a time that is no number also ends up at the first frame,
    // instead of being cast to int below.
    if (!(frame >= float(m_startFrame))) (this->*_applyFrame)(m_startFrame, pose);
    else if (frame >= float(m_endFrame)) (this->*_applyFrame)(m_endFrame, pose);
    else (this->*_applyFrames)(frame, int(frame), pose);
}

template <class Values>
void Anim3DCore::applyFrames(float frame, int n, Skeleton& pose) const {
    const auto& table = Values::Table(*this);
    Stream stream{m_curveTableOffsets.data()};
    // Gives the index of the value before the frame and how far it is to the next. With keys 10
    // and 20, frame 12.5 gives 0 and 0.25.
    const auto find = [&](std::span<const std::uint16_t> keys) {
        if (keys.empty()) return std::pair(std::size_t(n - m_startFrame), frame - float(n));
        const auto at = FindKey(keys, n);
        return std::pair(at, (frame - float(keys[at])) / float(keys[at + 1] - keys[at]));
    };
    // The clip and the pose may differ in their number of bones; those beyond the shorter one are
    // left alone.
    for (std::size_t bone = 0; bone < std::min(_bones, pose.Count()); ++bone) {
        const int flags = *stream.word++;
        if (flags & F_HAVE_ROT) {
            const std::size_t from = *stream.word++;
            const auto [at, part] = find(stream.Keys());
            pose.Rot[bone] = Mix(turnAt<Values>(table, from + 4 * at), turnAt<Values>(table, from + 4 * at + 4), part);
        } else if (BindPose) pose.Rot[bone] = BindPose->Rot[bone];
        // Comes before the curves, since each axis may lack its own: such an axis keeps the bind
        // pose's value while the others are overwritten.
        if (BindPose) pose.Pos[bone] = BindPose->Pos[bone];
        if (flags & F_HAVE_POS)
            for (float* axis : {&pose.Pos[bone].x, &pose.Pos[bone].y, &pose.Pos[bone].z})
                if (const std::size_t from = *stream.word++) {
                    const auto [at, part] = find(stream.Keys());
                    *axis = (1 - part) * Values::Place(table[from + at]) + part * Values::Place(table[from + at + 1]);
                }
    }
}

// At one of its ends, where there may be nothing beyond.
template <class Values>
void Anim3DCore::applyFrame(int n, Skeleton& pose) const {
    // Reads the same records as applyFrames and has to step through them alike, but takes a single
    // value. At m_endFrame a curve without keys has no further value to mix with.
    const auto& table = Values::Table(*this);
    Stream stream{m_curveTableOffsets.data()};
    const auto find = [&](std::span<const std::uint16_t> keys) { return keys.empty() ? std::size_t(n - m_startFrame) : FindKey(keys, n); };
    for (std::size_t bone = 0; bone < std::min(_bones, pose.Count()); ++bone) {
        const int flags = *stream.word++;
        if (flags & F_HAVE_ROT) {
            const std::size_t from = *stream.word++;
            pose.Rot[bone] = turnAt<Values>(table, from + 4 * find(stream.Keys()));
        } else if (BindPose) pose.Rot[bone] = BindPose->Rot[bone];
        if (BindPose) pose.Pos[bone] = BindPose->Pos[bone];
        if (flags & F_HAVE_POS)
            for (float* axis : {&pose.Pos[bone].x, &pose.Pos[bone].y, &pose.Pos[bone].z})
                if (const std::size_t from = *stream.word++) *axis = Values::Place(table[from + find(stream.Keys())]);
    }
}

}    // namespace anim3d
