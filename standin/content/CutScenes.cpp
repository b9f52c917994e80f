/*
 * Turns staged cut scenes, written as XML, into records for the game and the JSON clips they name.
 * StageCutScenes goes through a store, and makeTake builds one take from each element of a scene's
 * file: its events go into a list of hits, its other children become tracks. Cameras and things
 * move by keys, which makeClip samples at 30 frames a second; the clip and its rig go into `files`
 * under the names that the track refers to. Times are seconds in the source and become frames in
 * clips and hits, while other fields pass them on as text.
 */
#include "standin/content/CutScenes.h"

#include "engine/data/Json.h"
#include "standin/content/SourceFile.h"
#include "standin/content/models/Attributes.h"
#include "standin/content/models/Curve.h"

#include <numbers>
#include <span>

namespace content {

using engine::Data;
using engine::Vec3;
using engine::XmlElement;

namespace {

constexpr int RATE = 30;
// An event that names no end gets this one, which is frame 30000.
constexpr float NEVER = 1000;                       // seconds
constexpr float FILM_HEIGHT = 24.00046f;           // which the game takes a focal length to belong to
// The order is that of the bones which makeCameraClip hands to makeClip, as a clip holds no names
// and tells its bones apart by their place.
constexpr std::array<const char*, 4> RIG{"Pos", "Aim", "Up", "Attr"};
constexpr char RIG_NAME[] = "camera_rig", PEOPLE[] = "person", THING_NAME[] = "thing_rig", THING[] = "ball";
constexpr int FIRST_OBJECT = 16384;                // of the numbers that stand for targets

XmlElement item(std::vector<std::pair<std::string, std::string>> attributes, std::vector<XmlElement> children = {}) {
    return {.name = "Item", .attributes = std::move(attributes), .children = std::move(children)};
}

// A clip from a list of bones, each with the curves of its place; nothing begins at 0: that stands for a missing curve.
std::string makeClip(int frames, const std::vector<std::array<const Curve*, 3>>& bones) {
    constexpr std::int64_t HAS_PLACE = 2;
    // Offsets count from the front of one list that all curves share, and the 0.0 put there first
    // keeps a real curve from starting at 0. With 60 frames the curves begin at 1, 62, 123 and so
    // on, as both frame 0 and frame 60 are stored.
    Data::List stream, values{0.0};
    for (const auto& bone : bones) {
        // A bone takes seven numbers of the stream: this mark, then an offset and a 0 for each of
        // x, y and z.
        stream.push_back(HAS_PLACE);
        for (const Curve* curve : bone) {
            stream.push_back(std::int64_t(values.size()));
            stream.push_back(std::int64_t(0));
            // A null curve still gets a full run of zeros of its own, so its offset leads to real
            // values.
            for (int frame = 0; frame <= frames; ++frame) values.push_back(curve ? double(curve->At(float(frame))) : 0.0);
        }
    }
    return engine::ToJson(Data::Table{{"m_endFrame", std::int64_t(frames)}, {"m_curveTableOffsets", stream}, {"m_curveTableFloat", values},
                                      {"m_infoData", Data::List{std::int64_t(0), std::int64_t(0), std::int64_t(0)}}, {"m_hitIndex", std::int64_t(0)},
                                      {"m_cancelIndex", std::int64_t(1)}, {"m_blendStartIndex", std::int64_t(2)}});
}

// What its keys don't say stays as it was. Each part of the rig has a place for each frame; that of Attr holds the lens.
std::string makeCameraClip(const XmlElement& camera, float seconds) {
    // In the order of `values` below.
    std::array<Curve, 7> curves;                   // from where, to where, focal length
    Vec3 from, to;
    // These live outside the loop, so that a key which gives just an angle leaves the camera where
    // the key before it stood.
    float angle = 50;
    for (const auto& element : camera.children) {
        const Attributes key(element);
        if (element.Attribute("from")) from = key.Point("from");
        if (element.Attribute("to")) to = key.Point("to");
        angle = key.Number("angle", angle);
        // Half the film's height over the tangent of half the angle; the 360 halves the angle and
        // turns it into radians at once. The 50 degrees of the start give 24.00046 / (2 * 0.4663),
        // about 25.73.
        const float focus = FILM_HEIGHT / (2 * std::tan(angle * std::numbers::pi_v<float> / 360));
        const std::array<float, 7> values{from.x, from.y, from.z, to.x, to.y, to.z, focus};
        for (std::size_t i = 0; i < curves.size(); ++i) {
            curves[i].frames.push_back(key.Number("at") * RATE);
            curves[i].values.push_back(values[i]);
        }
    }
    // All seven curves grow together, so the first one tells whether there was any key.
    if (curves[0].frames.empty()) Attributes(camera).Fail("needs a key");

    // In the order of RIG: Up has no curves and stays at 0, and the lens is the third axis of
    // Attr. 2.5 seconds make 75 frames.
    return makeClip(int(std::lround(seconds * RATE)), {{&curves[0], &curves[1], &curves[2]}, {&curves[3], &curves[4], &curves[5]}, {}, {nullptr, nullptr, &curves[6]}});
}

// The way of a thing, from key to key.
std::string makeThingClip(const XmlElement& thing, float seconds) {
    std::array<Curve, 3> way;
    for (const auto& element : thing.children) {
        const Attributes key(element);
        const Vec3 place = key.Point("place");
        // A curve holds one axis, so each key is split among three curves that share its time.
        for (std::size_t axis = 0; axis < way.size(); ++axis) {
            way[axis].frames.push_back(key.Number("at") * RATE);
            way[axis].values.push_back(std::array{place.x, place.y, place.z}[axis]);
        }
    }
    return makeClip(int(std::lround(seconds * RATE)), {{&way[0], &way[1], &way[2]}});
}

// No part has a parent, hence the -1. PairIndex is the bone's own place, read before the bone is
// added, so the camera's four parts count from 0 to 3.
std::string makeRig(std::span<const char* const> parts) {
    Data::List bones;
    for (const char* part : parts)
        bones.push_back(Data::Table{{"Name", std::string(part)}, {"ParentIndex", std::int64_t(-1)}, {"PairIndex", std::int64_t(bones.size())}});
    return engine::ToJson(Data::Table{{"Hrc", bones}});
}

// A track with several motions plays them one after the other. The last one goes on, and so does one until the next has to begin.
XmlElement makeTrack(const XmlElement& element) {
    const Attributes track(element);
    std::vector<XmlElement> clips;
    // `goesOn` is just the default for Loop: a `loop` in the source wins. An empty `begin` leaves
    // StartTime out.
    const auto addClip = [&](const Attributes& clip, const std::string& begin, bool goesOn) {
        std::vector<std::pair<std::string, std::string>> fields{{"Animation", clip.Text("motion")}, {"RootMotion", "true"}, {"Loop", clip.Text("loop", goesOn ? "true" : "false")}};
        if (!begin.empty()) fields.push_back({"StartTime", begin});
        clips.push_back(item(std::move(fields)));
    };
    // A track without children is its own single clip, so `motion` and `loop` are read from the
    // track itself.
    if (element.children.empty()) addClip(track, "", true);
    for (const auto& child : element.children) {
        // The children lie side by side in a vector, so the next one is a single step of the
        // pointer away; the last has none.
        const auto* next = &child == &element.children.back() ? nullptr : &child + 1;
        // If the next motion has an `at`, this one loops to fill the time until then; if not, it
        // plays once and the next follows. With a run and then a shot at 2, the run loops until
        // second 2.
        addClip(Attributes(child), Attributes(child).Text("at", ""), !next || next->Attribute("at"));
    }
    // `turn` is the middle one of three angles: 90 becomes "0 90 0".
    return item({{"Target", track.Text("target")}, {"TargetHrc", PEOPLE}, {"Base", "Base_Base"}, {"BasePos", track.Text("at", "0 0 0")},
                 {"BaseRot", "0 " + track.Text("turn", "0") + " 0"}}, {{.name = "Clips", .children = std::move(clips)}});
}

// What the elements that name a target have in common: whose track it is, and where that stands.
std::vector<std::pair<std::string, std::string>> trackOf(const Attributes& part, const std::string& place) {
    // `place` is the name of the attribute to read, not a position: effects use `at`, watches use
    // `from`. Target has to stay first, as makeWatch finds it by its index.
    return {{"Target", part.Text("target", "None")}, {"Base", "Base_Base"}, {"BasePos", part.Text(place, "0 0 0")}, {"BaseRot", "0 " + part.Text("turn", "0") + " 0"}};
}

XmlElement makeTrackOf(std::vector<std::pair<std::string, std::string>> fields, XmlElement clip) {
    return item(std::move(fields), {{.name = "Clips", .children = {std::move(clip)}}});
}

// An effect stands on the scene, or hangs on somebody's bone.
XmlElement makeEffect(const Attributes& effect) {
    std::vector<std::pair<std::string, std::string>> clip{{"Blueprint", effect.Text("layout")}}, track = trackOf(effect, "at");
    // A time that isn't given leaves its field out instead of writing an empty one.
    for (const auto& [name, field] : {std::pair("from", "StartTime"), {"until", "EndTime"}})
        if (const std::string time = effect.Text(name, ""); !time.empty()) clip.push_back({field, time});
    if (const std::string bone = effect.Text("bone", ""); !bone.empty()) track.push_back({"AttachBone", bone});
    return makeTrackOf(std::move(track), item(std::move(clip)));
}

// A camera that stands still: it follows its target with its eyes, or looks around.
XmlElement makeWatch(const Attributes& watch) {
    auto track = trackOf(watch, "from");
    // trackOf puts "None" where the source names no target. Then there is no skeleton to name, and
    // the camera's type changes with it.
    const bool follows = track[0].second != "None";
    if (follows) track.push_back({"TargetHrc", PEOPLE});
    const XmlElement camera{.name = "Camera", .attributes = {{"Type", follows ? "Static" : "LookAround"}, {"LookAtOffset", watch.Text("to")},
                            {"AngulerVelocity", watch.Text("around", "0")}, {"FieldOfView", watch.Text("angle", "50")}}};
    return makeTrackOf(std::move(track), item({}, {camera}));
}

XmlElement makeTake(const XmlElement& element, const std::string& camera, Files& files) {
    const Attributes take(element);
    std::vector<XmlElement> tracks, hits;
    for (const auto& child : element.children) {
        const Attributes part(child);
        if (child.name == "track") tracks.push_back(makeTrack(child));
        else if (child.name == "effect") tracks.push_back(makeEffect(part));
        else if (child.name == "watch") tracks.push_back(makeWatch(part));
        else if (child.name == "event") {
            // Rounded to the nearest frame: 1.5 seconds are frame 45.
            const auto frame = [&](float at) { return std::to_string(std::lround(at * RATE)); };
            const float at = part.Number("at");
            hits.push_back(item({{"ObjectId", part.Text("id")}, {"Name", part.Text("name", "")}, {"StartFrame", frame(at)}, {"EndFrame", frame(part.Number("until", NEVER))}}));
        } else if (child.name == "thing") {
            // Take and id are both part of the name, as in goal_camera1_thing3, so the clips of
            // several things don't replace each other.
            const std::string clip = camera + "_thing" + part.Text("id");
            files[clip + ".json"] = makeThingClip(child, take.Number("seconds"));
            // Every thing writes this again with the same content, so the pack holds it once.
            files[std::string(THING_NAME) + ".json"] = makeRig(std::array{THING});
            // Thing 3 is target 16387.
            tracks.push_back(item({{"Target", std::to_string(FIRST_OBJECT + int(part.Number("id")))}, {"TargetHrc", THING_NAME}}, {{.name = "Clips", .children = {item({{"Animation", clip}})}}}));
        } else if (child.name == "camera") {
            // The clip is as long as the take, whatever the time of its last key.
            files[camera + ".json"] = makeCameraClip(child, take.Number("seconds"));
            files[std::string(RIG_NAME) + ".json"] = makeRig(RIG);
            tracks.push_back(item({{"Target", "Camera"}, {"TargetHrc", RIG_NAME}}, {{.name = "Clips", .children = {item({{"Animation", camera}})}}}));
        } else take.Fail("has no " + child.name);
    }
    std::vector<XmlElement> lists{{.name = "Tracks", .children = std::move(tracks)}};
    if (!hits.empty()) lists.push_back({.name = "Hits", .children = std::move(hits)});
    return item({{"SceneBase", take.Text("base", "TargetTargetSide")}, {"EndTime", take.Text("seconds")}}, std::move(lists));
}

}    // namespace

void StageCutScenes(XmlElement& store, const std::filesystem::path& folder, Files& files) {
    for (XmlElement& record : store.children) {
        const auto staged = std::ranges::find(record.attributes, "staged", &std::pair<std::string, std::string>::first);
        if (staged == record.attributes.end()) continue;
        // Copied before the erase, which destroys the attribute that it comes from.
        const std::string name = staged->second;
        record.attributes.erase(staged);
        const auto file = folder / (name + ".cutscene.xml");
        InFile(file, [&] {
            XmlElement takes{.name = "Takes"};
            // The number is taken before the take is added, so the first one in goal.cutscene.xml
            // gets goal_camera1.
            for (const auto& take : engine::ParseXml(ReadSource(file)).children)
                takes.children.push_back(makeTake(take, name + "_camera" + std::to_string(takes.children.size() + 1), files));
            record.children.push_back(std::move(takes));
            return 0;
        });
    }
}

}    // namespace content
