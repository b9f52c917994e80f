// The game: in a window, or off screen with somebody else's hands. As vmard-dev it also has what developers need.
#include "app/Player.h"
#include "app/Terminal.h"
#include "client/framework/scene/CommonController.h"
#include "client/framework/scene/SceneNames.h"
#include "client/net/BuildSettings.h"
#include "client/platform/Platform.h"
#include "engine/asset/BundleCache.h"
#include "engine/asset/Resources.h"
#include "engine/audio/Audio.h"
#include "engine/data/Json.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/device/Input.h"
#include "engine/device/Window.h"
#include "engine/net/WebRequest.h"
#include "engine/object/Describe.h"
#include "engine/render/Screen.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture.h"
#include "engine/routine/Background.h"
#include "engine/scene/Scene.h"

#include <unistd.h>

#include <filesystem>
#include <iostream>
#include <thread>

using namespace engine;

namespace {

// Printed right behind the program's name, hence the blank at its start.
constexpr char HELP[] = R"( [options] [LINK]
  --headless       plays off screen, as fast as it can, and each time the same
  --pace N         then at most N times as fast as a clock: for players who meet
  --play FILE      taps and looks as that file says, then ends; off screen unless --window is given
  --window         shows a window also with --play
  --logo           begins with the maker's logo, as it does in a window
  --size WxH       of the window, in pixels (720x1280)
  --date DATE      begins on that day, or at "2026-05-01 21:00", by Japan's clock; the server follows
  --server URL     the game server (./run names its own)
  --setting N=V    one of those in content/builtin/server.json, such as ChatPort=5222
  --data DIR       where the player's files are kept (~/.local/share/NAME, for a second game at the same time NAME-2;
                   off screen nothing is kept)
  --describe       lists all component classes with their fields and handlers, for the packer
F11 fills the display with the game's window, and Esc is the phone's back key.
A link of the game's own scheme starts it too, such as jp.orvane.vmard://room_friend=123-456
)";

// Also names the folder of the player's files, so the two builds don't share one.
std::string name() { return Device::IsDevelopmentBuild ? "vmard-dev" : "vmard"; }

// The least length of a frame when nothing moves, 30 a second, and when nobody sees the window, 20
// a second.
constexpr double FRAME_AT_REST = 1 / 30.0, FRAME_UNSEEN = 1 / 20.0;
constexpr double LONGEST_FRAME = 1;    // who stood still for longer hasn't waited for anybody meanwhile
// The game moves on by this much however long a frame really took, so a run doesn't depend on the
// machine's speed.
constexpr double HEADLESS_FRAME = 1 / 60.0;

struct Options {
    bool isHeadless = false, showsWindow = false, showsLogo = false;
    std::string play, server;
    Data::Table settings;
    // --date is read as Japan's time, nine hours ahead, so 21:00 is kept as 12:00.
    std::optional<DateTime> date;                      // UTC
    std::filesystem::path data;
    // 0 means no brake at all.
    double pace = 0;
    Window::Options window{.title = name()};
};

Options readOptions(int count, char** arguments) {
    Options options;
    for (int at = 1; at < count; ++at) {
        const std::string_view name = arguments[at];
        // Moves at on as well, so that the loop doesn't take the value for an option.
        const auto value = [&]() -> std::string {
            return at + 1 < count ? arguments[++at] : throw std::invalid_argument(std::string(name) + " needs a value");
        };
        if (name == "--headless") options.isHeadless = true;
        else if (name == "--window") options.showsWindow = true;
        else if (name == "--logo") options.showsLogo = true;
        else if (name == "--play") options.play = value();
        else if (name == "--server") options.server = value();
        else if (name == "--setting") {
            const std::string setting = value();
            const auto end = setting.find('=');
            // Without an equals sign the whole word is the name, and the value is empty.
            options.settings.push_back({setting.substr(0, end), end == setting.npos ? "" : setting.substr(end + 1)});
        }
        else if (name == "--data") options.data = value();
        else if (name == "--pace") options.pace = std::stod(value());
        else if (name == "--date") options.date = DateTime::Parse(value()).AddSeconds(-9 * 3600);
        else if (name == "--size") {
            if (std::sscanf(value().c_str(), "%dx%d", &options.window.width, &options.window.height) != 2)
                throw std::invalid_argument("--size needs two numbers, such as 720x1280");
        } else if (name.starts_with("jp.orvane.vmard://")) IntentPlugin::Launch(std::string(name));
        else throw std::invalid_argument("there is no option " + std::string(name) + ": see --help");
    }
    // Worked out after the loop, as --window may come behind --play. A --headless that was given
    // wins over --window, and what follows from it is set below.
    options.isHeadless |= !options.play.empty() && !options.showsWindow;
    options.window.offScreen = options.isHeadless;
    options.showsLogo |= !options.isHeadless;
    return options;
}

// Who has just closed the game opens it again with the same player.
std::shared_ptr<const void> holdSoon(const std::filesystem::path& folder) {
    // Tries at least once, then every 50 milliseconds for two seconds. What comes back is empty if
    // somebody else still has the folder.
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(2);
    for (;;) {
        auto hold = Files::Hold(folder);
        if (hold || std::chrono::steady_clock::now() > end) return hold;
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
}

// Two games would undo each other's files, such as what was paid for and hasn't arrived. A second window has a player of its own.
std::shared_ptr<const void> takeFolder(Options& options) {
    // Gives the hold on the folder, which the caller must keep for as long as the game runs, and
    // writes the folder that was taken into options.data.
    if (!options.data.empty()) {
        if (auto hold = holdSoon(options.data)) return hold;
        throw std::runtime_error("another game is using " + options.data.string() + ": end it first, or choose another folder with --data");
    }
    const char* home = std::getenv("HOME");
    // options.data stays empty here, which means that there is no folder of the player's own to
    // keep anything in.
    if (!home || options.isHeadless) return nullptr;
    const std::string own = std::string(home) + "/.local/share/" + name();
    options.data = own;
    auto hold = holdSoon(own);
    // Just the first folder is waited for. The numbered ones get one try each, NAME-2, then
    // NAME-3, until one is free.
    for (int number = 2; !hold; ++number) {
        options.data = own + '-' + std::to_string(number);
        if ((hold = Files::Hold(options.data))) Log("another game is open: this one has its own player, in " + options.data.string());
    }
    return hold;
}

bool wantsToQuit() {
    return std::ranges::any_of(Input::Events(), [](auto& event) { return event.kind == InputEvent::Kind::QUIT; });
}

// What moves nothing costs little. Whoever touches the game doesn't wait, nor do loads.
void waitForNextFrame(std::chrono::steady_clock::time_point begin) {
    const auto sinceBegin = [&] { return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count(); };
    constexpr double BUSY = 0.005;
    // Asked before the sleep below, which would otherwise count as work.
    const bool isBusy = sinceBegin() > BUSY || WebRequest::CountUnderWay() || Background::IsAnyUnderWay();
    std::this_thread::sleep_until(begin + std::chrono::duration<double>(Window::ShortestFrame()));
    // At rest a frame lasts 33 milliseconds: after 16 of them 17 are left to wait. In a window
    // that is seen and moves it is 0 less the time gone, so nothing is added.
    const double rest = (!Window::IsSeen() ? FRAME_UNSEEN : Screen::IsAtRest() ? FRAME_AT_REST : 0) - sinceBegin();
    if (!isBusy && rest > 0) Window::WaitForEvents(rest);
}

int play(Options options) {
    // Comes first, as it may change options.data, which is used below. The variable isn't read
    // again but keeps the hold until play returns.
    const auto folder = takeFolder(options);
    // Window and audio are made before the world, so they are still there while it is torn down.
    const Window window(options.window);
    const Audio audio(options.isHeadless ? Audio::Output::MEMORY : Audio::Output::SPEAKERS);
    if (!options.data.empty()) Files::CacheFolder = options.data;
    BundleCache::SetFolder(Files::CacheFolder / "bundles");
    Resources::Open(Device::IsDevelopmentBuild ? "developer.pack" : "builtin.pack");
    Read(Qm::Net::BuildSettings::Instance(), options.settings);
    // After the settings, so --server wins over a Url among them.
    if (!options.server.empty()) Qm::Net::BuildSettings::Instance().Url = options.server;
    Files::DataFolder = options.data;
    World world;
    if (const auto icon = options.isHeadless ? nullptr : Resources::Load<Sprite>("Boot/SNS/icon_a"))
        Window::SetIcon(icon->Picture->Width(), icon->Picture->Pixels());
    // The first scene and the clock are set before Common begins to load, so that whatever starts
    // with it finds them.
    if (options.showsLogo) CommonController::FirstScene = Qm::SceneNames::kBoot;
    if (options.isHeadless) Clock::Drive(options.date.value_or(DateTime(2026, 4, 1, 3)));    // noon in Japan
    else if (options.date) Clock::Set(*options.date);
    // Loading is a routine and needs a component to run on, so a bare one is made for it.
    NewObject("Starter")->Add<Component>()->Start(Scene::Load("Common"));

    Player player;
    if (!options.play.empty()) player.Play(options.play);
    auto before = std::chrono::steady_clock::now();
    while (!wantsToQuit() && !player.HasEnded()) {
        const auto now = std::chrono::steady_clock::now();
        const std::chrono::duration<double> passed = now - std::exchange(before, now);
        // In a window the real time counts, up to a second: after ten seconds of standing still
        // the game goes on by one.
        world.Frame(options.isHeadless ? HEADLESS_FRAME : std::min(passed.count(), LONGEST_FRAME));
        // Off screen just --pace holds it back: with 2 a frame of 1/60 second takes at least 8.3
        // milliseconds.
        if (!options.isHeadless) waitForNextFrame(now);
        else if (options.pace > 0) std::this_thread::sleep_until(now + std::chrono::duration<double>(HEADLESS_FRAME / options.pace));
    }
    // 1 means that a step failed; a window closed before that gives 0.
    return player.HasFailed() ? 1 : 0;
}

}    // namespace

int main(int count, char** arguments) try {
    // Set before anything else, as the options and the folder may already log. Escape codes are
    // left out if stderr goes to a file or a pipe.
    Log = [](std::string_view line) { std::cerr << ForTerminal(line, isatty(STDERR_FILENO)) << '\n'; };
    // This and --describe answer without opening a window or taking a folder, and count just as
    // the sole argument.
    if (count == 2 && std::string_view(arguments[1]) == "--help") return std::cout << name() << HELP, 0;
    if (count == 2 && std::string_view(arguments[1]) == "--describe")
        return std::cout << ToJson(DescribeClasses(), JsonStyle::INDENTED) << '\n', 0;
    return play(readOptions(count, arguments));
} catch (const std::exception& error) {
    // Wrong options and a folder in use end up here; the 2 tells them from a script that failed.
    std::cerr << name() << ": " << error.what() << '\n';
    return 2;
}
