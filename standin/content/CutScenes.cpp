#include "standin/content/CutScenes.h"

#include "engine/data/Json.h"
#include "standin/content/SourceFile.h"
#include "standin/content/models/Attributes.h"
#include "standin/content/models/Curve.h"

#include <numbers>

namespace content {

using engine::Data;
using engine::Vec3;
using engine::XmlElement;

namespace {

constexpr int RATE = 30;
constexpr float FILM_HEIGHT = 24.00046f;           // which the game takes a focal length to belong to
constexpr std::array<const char*, 4> RIG{"Pos", "Aim", "Up", "Attr"};
constexpr char RIG_NAME[] = "camera_rig", PEOPLE[] = "person";

XmlElement item(std::vector<std::pair<std::string, std::string>> attributes, std::vector<XmlElement> children = {}) {
    return {.name = "Item", .attributes = std::move(attributes), .children = std::move(children)};
}

// What its keys don't say stays as it was. Each part of the rig has a place for each frame; that of Attr holds the lens.
std::string makeCameraClip(const XmlElement& camera, float seconds) {
    std::array<Curve, 7> curves;                   // from where, to where, focal length
    Vec3 from, to;
    float angle = 50;
    for (const auto& element : camera.children) {
        const Attributes key(element);
        if (element.Attribute("from")) from = key.Point("from");
        if (element.Attribute("to")) to = key.Point("to");
        angle = key.Number("angle", angle);
        const float focus = FILM_HEIGHT / (2 * std::tan(angle * std::numbers::pi_v<float> / 360));
        const std::array<float, 7> values{from.x, from.y, from.z, to.x, to.y, to.z, focus};
        for (std::size_t i = 0; i < curves.size(); ++i) {
            curves[i].frames.push_back(key.Number("at") * RATE);
            curves[i].values.push_back(values[i]);
        }
    }
    if (curves[0].frames.empty()) Attributes(camera).Fail("needs a key");

    const int frames = int(std::lround(seconds * RATE));
    Data::List stream, values{0.0};                // nothing begins at 0: that stands for a missing curve
    const auto add = [&](const Curve* curve) {
        stream.push_back(std::int64_t(values.size()));
        stream.push_back(std::int64_t(0));
        for (int frame = 0; frame <= frames; ++frame) values.push_back(curve ? double(curve->At(float(frame))) : 0.0);
    };
    constexpr std::int64_t HAS_PLACE = 2;
    for (const std::array<int, 3>& part : {std::array{0, 1, 2}, {3, 4, 5}, {-1, -1, -1}, {-1, -1, 6}}) {
        stream.push_back(HAS_PLACE);
        for (const int curve : part) add(curve < 0 ? nullptr : &curves[std::size_t(curve)]);
    }
    return engine::ToJson(Data::Table{{"m_endFrame", std::int64_t(frames)}, {"m_curveTableOffsets", stream}, {"m_curveTableFloat", values},
                                      {"m_infoData", Data::List{std::int64_t(0), std::int64_t(0), std::int64_t(0)}}, {"m_hitIndex", std::int64_t(0)},
                                      {"m_cancelIndex", std::int64_t(1)}, {"m_blendStartIndex", std::int64_t(2)}});
}

std::string makeRig() {
    Data::List bones;
    for (const char* part : RIG)
        bones.push_back(Data::Table{{"Name", std::string(part)}, {"ParentIndex", std::int64_t(-1)}, {"PairIndex", std::int64_t(bones.size())}});
    return engine::ToJson(Data::Table{{"Hrc", bones}});
}

// A track with several motions plays them one after the other; the last one goes on.
XmlElement makeTrack(const XmlElement& element) {
    const Attributes track(element);
    std::vector<XmlElement> clips;
    const auto addClip = [&](const Attributes& clip, const std::string& begin, bool isLast) {
        std::vector<std::pair<std::string, std::string>> fields{{"Animation", clip.Text("motion")}, {"RootMotion", "true"}};
        if (isLast) fields.push_back({"Loop", clip.Text("loop", "true")});
        if (!begin.empty()) fields.push_back({"StartTime", begin});
        clips.push_back(item(std::move(fields)));
    };
    if (element.children.empty()) addClip(track, "", true);
    for (const auto& child : element.children) addClip(Attributes(child), Attributes(child).Text("at", ""), &child == &element.children.back());
    return item({{"Target", track.Text("target")}, {"TargetHrc", PEOPLE}, {"Base", "Base_Base"}, {"BasePos", track.Text("at", "0 0 0")},
                 {"BaseRot", "0 " + track.Text("turn", "0") + " 0"}}, {{.name = "Clips", .children = std::move(clips)}});
}

XmlElement makeTake(const XmlElement& element, const std::string& camera, Files& files) {
    const Attributes take(element);
    std::vector<XmlElement> tracks;
    for (const auto& child : element.children) {
        if (child.name == "track") tracks.push_back(makeTrack(child));
        else if (child.name == "camera") {
            files[camera + ".json"] = makeCameraClip(child, take.Number("seconds"));
            files[std::string(RIG_NAME) + ".json"] = makeRig();
            tracks.push_back(item({{"Target", "Camera"}, {"TargetHrc", RIG_NAME}}, {{.name = "Clips", .children = {item({{"Animation", camera}})}}}));
        } else take.Fail("has no " + child.name);
    }
    return item({{"SceneBase", take.Text("base", "TargetTargetSide")}, {"EndTime", take.Text("seconds")}}, {{.name = "Tracks", .children = std::move(tracks)}});
}

}    // namespace

void StageCutScenes(XmlElement& store, const std::filesystem::path& folder, Files& files) {
    for (XmlElement& record : store.children) {
        const auto staged = std::ranges::find(record.attributes, "staged", &std::pair<std::string, std::string>::first);
        if (staged == record.attributes.end()) continue;
        const std::string name = staged->second;
        record.attributes.erase(staged);
        const auto file = folder / (name + ".cutscene.xml");
        InFile(file, [&] {
            XmlElement takes{.name = "Takes"};
            for (const auto& take : engine::ParseXml(ReadSource(file)).children)
                takes.children.push_back(makeTake(take, name + "_camera" + std::to_string(takes.children.size() + 1), files));
            record.children.push_back(std::move(takes));
            return 0;
        });
    }
}

}    // namespace content
