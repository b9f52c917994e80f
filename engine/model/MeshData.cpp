/*
 * Writes a mesh into a string of bytes and reads it back. ToFile puts down the mark, the size of
 * the list, the list as JSON and then the raw numbers; FromFile takes them in that same order,
 * with a Reader that moves forward through the bytes. The counts in the list tell how much to take
 * of each kind, so both methods must change together. What has been read passes Check before it's
 * handed out, and failures found here are thrown as std::invalid_argument.
 */
#include "engine/model/MeshData.h"

#include "engine/data/Json.h"

#include <cstring>

namespace engine {

namespace {

// A file begins with this and the size of its list of contents, which is JSON. Behind that come points, corners of
// triangles and bones as they stand in memory.
constexpr std::string_view MARK("VMESH\1\n\0", 8);
// The corners are limited for each part, not for the whole mesh.
constexpr std::size_t MOST_POINTS = 1'000'000, MOST_CORNERS = 6'000'000, MOST_BONES = 256;

// The list of contents: how many points and corners follow, and the names, which the raw numbers
// behind it lack.
struct Contents {
    struct Part { std::string material; std::size_t corners = 0; RECORD(material, corners) };

    std::size_t points = 0;
    std::vector<Part> parts;
    std::vector<std::string> bones;
    RECORD(points, parts, bones)
};

[[noreturn]] void fail(const char* why) { throw std::invalid_argument("no mesh: " + std::string(why)); }

template <class T>
void append(std::string& to, const T* from, std::size_t count) { to.append(reinterpret_cast<const char*>(from), count * sizeof(T)); }

struct Reader {
    std::string_view bytes;

    template <class T> void Take(T* to, std::size_t count) {
        // Dividing can't overflow as count * sizeof(T) could with a huge count. Of 10 bytes left,
        // 10 / 4 = 2 floats can be taken, and a third fails.
        if (count > bytes.size() / sizeof(T)) fail("it's cut off");
        // An empty list may have no memory, and memcpy mustn't be given a null pointer even for no
        // bytes.
        if (count) std::memcpy(to, bytes.data(), count * sizeof(T));
        bytes.remove_prefix(count * sizeof(T));
    }
};

bool isNumber(Vec3 v) { return std::isfinite(v.x) && std::isfinite(v.y) && std::isfinite(v.z); }

}    // namespace

// Points are copied as they lie in memory, so a change to the fields of MeshPoint or their order
// makes stored files unreadable. With a list of 100 bytes, the points begin at byte 8 + 4 + 100 =
// 112.
std::string MeshData::ToFile() const {
    Contents contents{.points = points.size()};
    for (const auto& [material, triangles] : parts) contents.parts.push_back({material, triangles.size()});
    for (const auto& bone : bones) contents.bones.push_back(bone.name);
    const std::string list = ToJson(engine::Write(contents));
    const auto size = Fit<std::uint32_t>(list.size());

    std::string file(MARK);
    append(file, &size, 1);
    file += list;
    append(file, points.data(), points.size());
    for (const auto& part : parts) append(file, part.triangles.data(), part.triangles.size());
    for (const auto& bone : bones) append(file, bone.fromModel.m.data(), 16);
    return file;
}

MeshData MeshData::FromFile(std::string_view bytes) {
    Reader reader{bytes};
    std::array<char, 8> mark{};
    std::uint32_t size = 0;
    reader.Take(mark.data(), mark.size());
    if (std::string_view(mark.data(), mark.size()) != MARK) fail("it has another form");
    reader.Take(&size, 1);
    // This must come before the list is cut out: substr would quietly take less, and remove_prefix
    // may not go beyond the end.
    if (size > reader.bytes.size()) fail("it's cut off");
    Contents contents;
    engine::Read(contents, ParseJson(reader.bytes.substr(0, size)));
    reader.bytes.remove_prefix(size);

    MeshData mesh;
    const auto take = [&](auto& list, std::size_t count, std::size_t most) {
        // The count comes from the file, so it's limited before resize asks for memory.
        if (count > most) fail("it's too large");
        list.resize(count);
        reader.Take(list.data(), count);
    };
    take(mesh.points, contents.points, MOST_POINTS);
    // The corners of all parts lie one after another, in the order of the list.
    for (auto& [material, corners] : contents.parts) take(mesh.parts.emplace_back(std::move(material)).triangles, corners, MOST_CORNERS);
    // Each bone takes 16 floats, so a list that names too many bones soon runs out of bytes and
    // fails.
    for (auto& name : contents.bones) reader.Take(mesh.bones.emplace_back(std::move(name)).fromModel.m.data(), 16);
    mesh.Check();
    return mesh;
}

// The rules that others build on: Mesh uses the bones of points as indices without looking again.
// It throws at the first breach and changes nothing.
void MeshData::Check() const {
    if (points.size() > MOST_POINTS || bones.size() > MOST_BONES) fail("it's too large");
    for (const MeshPoint& point : points) {
        if (!isNumber(point.at) || !isNumber(point.normal) || !isNumber(point.uv)) fail("a point is nowhere");
        // Both bones are looked at, whatever the weight. Without bones the limit is 1, so 0 is the
        // only number allowed.
        for (const auto bone : point.bones)
            if (bone >= std::max<std::size_t>(1, bones.size())) fail("a bone is missing");
    }
    for (const auto& part : parts) {
        // Three corners make a triangle: 7 would leave one over.
        if (part.triangles.size() % 3) fail("a triangle is cut off");
        for (const auto corner : part.triangles)
            if (corner >= points.size()) fail("a point is missing");
    }
    // A single number that is infinite or not a number spoils the whole matrix.
    for (const auto& bone : bones)
        if (!std::ranges::all_of(bone.fromModel.m, [](float number) { return std::isfinite(number); })) fail("a bone is nowhere");
}

}    // namespace engine
