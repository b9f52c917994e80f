// What this device is and can do, each on a screen of its own.
#include "client/framework/scene/SceneNames.h"
#include "client/platform/Platform.h"
#include "client/tools/TestScreen.h"
#include "engine/device/Files.h"
#include "engine/device/Window.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

class DbgSysCheckSupportedTextureController : public tools::TestScreen {
    COMPONENT(DbgSysCheckSupportedTextureController, TestScreen)

    Ref<Text> _text;

    void OnStart() override { _text->SetText(BuildSupportedTextureText()); }

public:
    // Static, so that the text can be had without a screen of this kind.
    static std::string BuildSupportedTextureText();
};

STORED(DbgSysCheckSupportedTextureController, _text)

std::string DbgSysCheckSupportedTextureController::BuildSupportedTextureText() {
    // The label to show, then the OpenGL extension that the window is asked for. A further format
    // needs only another pair here.
    static constexpr std::pair<const char*, const char*> FORMATS[] = {{"ETC_RGB4", "GL_OES_compressed_ETC1_RGB8_texture"},
        {"ETC2_RGBA8", "GL_OES_compressed_ETC2_RGBA8_texture"}, {"PVRTC_RGBA4", "GL_IMG_texture_compression_pvrtc"}};
    std::string text;
    // Each format gives a line of its own, such as "ETC_RGB4 : true".
    for (auto& [name, extension] : FORMATS) text += Format("{0} : {1}\n", name, Window::Supports(extension) ? "true" : "false");
    return text;
}

namespace debug::ebrisk {

class DeviceCheckController : public tools::TestScreen {
    COMPONENT(DeviceCheckController, TestScreen)

    Ref<Text> deviceInfo;

    void OnStart() override;

public:
    void OnClickBack() override { leave(Qm::SceneNames::kInitial); }
};

STORED(DeviceCheckController, deviceInfo)

namespace {

std::string processor() {
    // A file that can't be read counts as empty, which ends in an empty name below.
    const std::string all = Files::Read("/proc/cpuinfo").value_or("");
    // If there is no "model name", line is npos, and a search from there finds nothing either, so
    // start is npos too.
    const auto line = all.find("model name"), start = all.find(": ", line);
    // From "model name : X1\nstepping" this takes "X1": start is at the colon, 2 skips it and its
    // blank, and the length ends before the line break. Without a line break the length comes out
    // huge, and substr stops at the end of the text.
    return line == all.npos || start == all.npos ? "" : all.substr(start + 2, all.find('\n', start) - start - 2);
}

}    // namespace

void DeviceCheckController::OnStart() {
    struct Content { std::string name, value; };
    const Content infos[] = {{"ユニークID", SystemPlugin::GetDeviceHash()}, {"OS情報", Device::System()}, {"CPU情報", processor()},
        {"メモリ情報", std::to_string(Device::Memory().total)}, {"モデル名", Device::Model()}, {"端末名", Device::Model()},
        {"端末タイプ", "Desktop"}, {"アプリバージョン", Device::APP_VERSION}};
    std::string text;
    for (auto& info : infos) text += Format("{0}\n{1}\n\n", info.name, info.value);
    deviceInfo->SetText(text);
}

}    // namespace debug::ebrisk
