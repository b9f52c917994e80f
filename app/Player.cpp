/*
 * Reads a script and carries out its lines as steps in the running game, making input events for
 * touches and keys and asking the scene, the widgets and the sounds what is there. Player::Play
 * puts a PlayerHands component into the world and starts its routine, which splits a line into
 * words and hands them to Step; the verb there picks the helper. Steps are coroutines that wait
 * over frames and answer with a text: an empty one means that it went well, any other ends the run
 * with a report on stderr. _pressed carries the place of a touch from the press to its release.
 */
#include "app/Player.h"

#include "app/Stock.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/MenuManager.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/modes/ChooseMatch.h"
#include "client/net/HxTime.h"
#include "client/platform/ReviewManager.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/AudioManager.h"
#include "client/storage/LocalSaveData.h"
#include "engine/device/Clock.h"
#include "engine/device/Input.h"
#include "engine/object/Stored.h"
#include "engine/render/Screen.h"
#include "engine/text/Format.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"

#include <chrono>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <set>

using namespace engine;

namespace {

// WaitFor counts it by the steady clock, while Pass allows twice as much, 120 seconds, by
// World::RealTime.
constexpr double PATIENCE = 60;    // seconds that a step waits at least, as the server may need them

using Words = std::vector<std::string>;

// Words are parted by blanks; quotes hold one together.
Words wordsOf(const std::string& line) {
    // open tells whether the last word still takes characters. A pair of quotes with nothing
    // between them makes an empty word, so type Name "" has three words.
    Words words;
    bool quoted = false, open = false;
    for (char c : line) {
        // open stays true after the closing quote, so that letters right behind it join the word:
        // "ab"c is abc.
        if (c == '"') quoted = !quoted, open = open || quoted;
        // An opening quote begins a new word even in the middle of one. An option with a blank in
        // its value is therefore quoted as a whole, as in "name=two words".
        if (c == '"' && quoted) words.emplace_back();
        if (c == '"') continue;
        if (c == ' ' && !quoted) {
            open = false;
            continue;
        }
        if (!std::exchange(open, true)) words.emplace_back();
        words.back() += c;
    }
    return words;
}

// One that shows just that comes before one that holds it.
Ref<Text> findText(const std::string& text) {
    // An exact match returns at once, while the first that merely holds the text is kept until all
    // have been looked at. So OK finds a later "OK" before an earlier "OK, next".
    Ref<Text> found;
    for (auto widget : FindAll<Text>()) {
        if (!widget->IsRunning()) continue;
        if (widget->GetText() == text) return widget;
        if (!found && widget->GetText().find(text) != std::string::npos) found = widget;
    }
    return found;
}

// By its name or path.
Ref<Object> findObject(const std::string& name) {
    // Just the first part is looked for in the whole world; the rest is followed below what that
    // finds. Footer/Home/Icon looks for Home/Icon below Footer.
    const auto slash = name.find('/');
    const auto top = FindObject(name.substr(0, slash));
    if (!top || slash == std::string::npos) return top;
    const auto below = top->Find(name.substr(slash + 1));
    return below && below->IsActive() ? below : Ref<Object>();
}

// The same, or the widget that shows a text.
Ref<Object> find(const std::string& name) {
    // Names go first: a word that is both an object's name and a text on the screen means the
    // object.
    if (const auto object = findObject(name)) return object;
    const auto text = findText(name);
    return text ? text->Owner() : Ref<Object>();
}

// canBeTouched, Press and Drag share this spot, so the place that was tested is the one that is
// then touched.
Vec2 placeOnScreen(Ref<Object> object) { return LocalToScreen(*object, object->Place().Area().Center()); }

// Climbs to the top, where the null parent ends it with an empty text: Icon below Footer gives
// /Footer/Icon. Try knows controls by this path, so siblings with the same name count as one
// there.
std::string pathOf(Ref<Object> object) { return object ? pathOf(object->Parent()) + "/" + object->Name() : ""; }

// An object is within itself; null on either side gives false.
bool isWithin(Ref<Object> object, Ref<Object> other) {
    for (; object && other; object = object->Parent())
        if (object == other) return true;
    return false;
}

// A text may lie on what is touched.
bool canBeTouched(Ref<Object> object) {
    // Asks what a pointer would really hit at the centre, so something that lies over the object
    // is noticed.
    const auto touched = Pointers::ObjectAt(placeOnScreen(object));
    const auto control = touched ? touched->GetAbove<Control>() : Ref<Control>();
    // Three hits are good: a part of the object, something that holds the object, or, if the
    // object is a text, another part of the control it belongs to. A hit on a control that can't
    // be used doesn't count in any of them.
    const bool isTouched = isWithin(touched, object) || isWithin(object, touched) || (object->Get<Text>() && control && control == object->GetAbove<Control>());
    return isTouched && (!control || control->IsUsable());
}

// Not while its kind of sound is off.
bool canBeHeard(const std::string& sound) {
    using namespace Tonvi::AudioManager;
    // The volume is that of the master that the label's category is set by. A label that plays
    // while it is 0 counts as not heard, so "see no sound" holds then too.
    return IsPlayingLabel(sound) && GetMasterVolume(GetMasterNameSettingOfCategory(GetCategoryNameSettingOfLabel(sound))) > 0;
}

std::string currentScene() {
    // Empty as long as there is no scene manager or no active scene; isBeforeTheGame and Pass take
    // that for a game that is still starting.
    const auto scenes = Qm::SceneManager::Instance();
    return scenes ? scenes->GetActiveScenePath().value_or("") : "";
}

// The comparison has to go first: for a name that isn't empty it fails while there is no manager,
// and Instance() isn't followed then.
bool isAt(const std::string& scene) { return currentScene() == scene && Qm::SceneManager::Instance()->IsSettled(); }

bool isBeforeTheGame() {
    using namespace Qm::SceneNames;
    const std::string scene = currentScene();
    return scene.empty() || scene == kBoot || scene == kInitialRedirect || scene == kInitial || scene == kSceneSelecter || scene == kTitle;
}

}    // namespace

// A component, so that its routines go on from frame to frame with the world. Player reads _ended
// and _error from outside, between frames.
class PlayerHands : public Component {
    COMPONENT(PlayerHands, Component)

    std::string _error;
    // Release lifts the pointer here even if the object has moved since, and the steps press and
    // release may stand lines apart.
    Vec2 _pressed;
    bool _ended = false;
    // Empty until the first stock step, which just fills it. Later ones compare with that first
    // count, not with one another.
    std::optional<Stock> _stock;
    double _frameBegan = 0, _longestFrame = 0;         // seconds of this thread's work

    // Goes from one update to the next by the thread's CPU time instead of a clock on the wall, so
    // neither a sleep between frames nor other programs on a busy machine make a frame look slow.
    void OnUpdate() override {
        timespec busy;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &busy);
        const double now = double(busy.tv_sec) + double(busy.tv_nsec) * 1e-9;
        _longestFrame = std::max(_longestFrame, now - std::exchange(_frameBegan, now));
    }

    // Each gives the reason why it can't be done, or nothing.
    Answer<std::string> Step(Words words);
    Answer<std::string> WaitFor(std::string what, std::function<bool()> condition);
    Answer<std::string> Press(std::string name);
    Routine Release();
    Answer<std::string> Tap(std::string name, double seconds);
    Answer<std::string> EnterGame();
    Answer<std::string> BeginMatch(std::string type, std::string id);
    Answer<std::string> Open(Words words);
    Answer<std::string> Try(std::string scene);
    Answer<std::string> Pass();
    Answer<std::string> Reach(std::string scene);
    Routine CloseNews();
    Routine GoBack();
    Answer<std::string> Drag(std::string name, Vec2 way, double rest);
    std::function<bool()> question(const Words& words);

public:
    Routine Play(std::string file);
    bool HasEnded() const { return _ended; }
    bool HasFailed() const { return !_error.empty(); }
};

STORED(PlayerHands)

// "scene Title", "object Name", "text Words", "sound Label", "no ..."
std::function<bool()> PlayerHands::question(const Words& words) {
    // Takes out the "no", asks what remains and turns the answer round: "wait no object Footer"
    // becomes the question "object Footer".
    if (words.size() > 2 && words[1] == "no") {
        Words rest = words;
        rest.erase(rest.begin() + 1);
        return [ask = question(rest)] { return !ask(); };
    }
    // Verb, kind and name: a text with blanks needs quotes to be one word. The empty function
    // tells Step that this is no question.
    if (words.size() != 3) return {};
    const std::string kind = words[1], name = words[2];
    // The name is copied into the function, which is asked again in later frames.
    if (kind == "scene") return [name] { return isAt(name); };
    if (kind == "object") return [name] { return bool(findObject(name)); };
    if (kind == "text") return [name] { return bool(findText(name)); };
    if (kind == "sound") return [name] { return canBeHeard(name); };
    return {};
}

// Asks once a frame until the condition holds. What holds already costs no frame.
Answer<std::string> PlayerHands::WaitFor(std::string what, std::function<bool()> condition) {
    using Clock = std::chrono::steady_clock;
    constexpr double WHOLE_MATCH = 180;    // seconds of the game, for which a busy machine needs more than a minute
    const double end = World::RealTime() + WHOLE_MATCH;
    const auto serverEnd = Clock::now() + std::chrono::duration<double>(PATIENCE);
    while (!condition()) {
        // Both limits must have passed. Off screen the game's time may outrun the clock: 180
        // seconds are 10800 frames of 1/60 second, which a fast machine can be through with before
        // a server has answered. On a slow machine it is the 60 real seconds that pass first.
        if (World::RealTime() > end && Clock::now() > serverEnd) co_return "waited in vain for " + what;
        co_await NextFrame;
    }
    co_return "";
}

// Leaves the pointer down for the caller to lift with Release, and gives the game a frame to take
// the touch in.
Answer<std::string> PlayerHands::Press(std::string name) {
    // As players do, it waits until the thing stands still and takes touches.
    const auto isReachable = [name, before = Vec2(-1, -1)]() mutable {
        const auto object = find(name);
        // before keeps the place from the last call, one frame earlier, so the thing must be found
        // twice at the same spot. The exchange also runs while it moves, and canBeTouched is asked
        // once it rests.
        return object && placeOnScreen(object) == std::exchange(before, placeOnScreen(object)) && canBeTouched(object);
    };
    if (const auto error = co_await WaitFor(name, isReachable); !error.empty()) {
        const auto object = find(name);
        // With nothing there the message of WaitFor says enough; otherwise the lines below look
        // for what was in the way.
        if (!object) co_return error;
        const Vec2 place = placeOnScreen(object);
        const auto above = Pointers::ObjectAt(place);
        const bool isOnScreen = Box{{}, Screen::Size()}.Contains(place);
        co_return name + " is there but can't be touched" + (!isOnScreen ? ": it's beyond the edge of the screen" : above ? ": " + above->Name() + " covers it" : "");
    }
    _pressed = placeOnScreen(find(name));
    Input::Add({.kind = InputEvent::Kind::POINTER_DOWN, .position = _pressed});
    co_await NextFrame;
    co_return "";
}

// The frame after the event lets the game act on the end of the touch before the next step looks
// at it.
Routine PlayerHands::Release() {
    Input::Add({.kind = InputEvent::Kind::POINTER_UP, .position = _pressed});
    co_await NextFrame;
}

// Even with 0 seconds the pointer is down for a frame, as Press waits for one before it returns.
Answer<std::string> PlayerHands::Tap(std::string name, double seconds) {
    if (const auto error = co_await Press(name); !error.empty()) co_return error;
    if (seconds > 0) co_await RealSeconds(seconds);
    co_await Release();
    co_return "";
}

// Who is on the way to another screen doesn't read what the home screen has to tell.
Routine PlayerHands::CloseNews() {
    using Kind = InputEvent::Kind;
    // Other screens have no such object; then there is nothing to close and the loop is passed
    // over.
    const auto home = FindFirst<MainHomeBaseObj>();
    while (home && home->IsBusy()) {
        // Decided once a round and kept for the release: the page may be gone a frame later, but
        // the key that went down must come up again. Web pages, dialogs and the review request get
        // the back key, anything else a tap.
        const bool isPage = WebViewManager::IsWebViewOpen() || Qm::DialogManager::Instance()->IsActiveAnyDialog() || Qm::ReviewManager::Instance()->IsBusy();
        Input::Add(isPage ? InputEvent{.kind = Kind::KEY_DOWN, .key = Key::BACK} : InputEvent{.kind = Kind::POINTER_DOWN});
        co_await NextFrame;
        Input::Add(isPage ? InputEvent{.kind = Kind::KEY_UP, .key = Key::BACK} : InputEvent{.kind = Kind::POINTER_UP});
        co_await Seconds(0.1);
    }
}

// From before the title it is two taps into the game, and on to the home screen. Developers come to it by way of their selector.
Answer<std::string> PlayerHands::EnterGame() {
    using namespace Qm::SceneNames;
    using Action = Qm::SceneManager::Action;
    // Who is in the game already skips all this, so that open, try and match can call it at any
    // time.
    if (isBeforeTheGame()) {
        if (const auto error = co_await WaitFor("the title", [] { return isAt(kTitle) || isAt(kSceneSelecter); }); !error.empty()) co_return error;
        if (isAt(kSceneSelecter)) if (const auto error = co_await Tap("Start", 0); !error.empty()) co_return error;
        if (const auto error = co_await WaitFor("the title", [] { return isAt(kTitle); }); !error.empty()) co_return error;
        // Looked for just once, since Tap would wait in vain where there is nothing to skip.
        if (find("Skip")) if (const auto error = co_await Tap("Skip", 0); !error.empty()) co_return error;
        if (const auto error = co_await Tap("StartButton", 0); !error.empty()) co_return error;
        if (const auto error = co_await WaitFor("the game", [] { return !isBeforeTheGame() && Qm::SceneManager::Instance()->IsSettled(); }); !error.empty()) co_return error;
        if (currentScene() != kHome) {
            Qm::LocalSaveData::SaveLoginBonusFlag(false);      // past the day's bonuses
            Qm::SceneManager::Instance()->RequestScene(Action::Reset, kHome);
        }
        if (const auto error = co_await WaitFor("the home screen", [] { return isAt(kHome); }); !error.empty()) co_return error;
    }
    // Also for who was in the game before: the home screen may have something new to tell.
    co_await CloseNews();
    co_return "";
}

// As the screen of its mode would.
Answer<std::string> PlayerHands::BeginMatch(std::string type, std::string id) {
    // Looked up before the way into the game, so that a wrong name fails at once.
    const auto kind = ToEnum<CSDEF::MATCH::TYPE>(type);
    if (!kind) co_return "there are no such matches";
    if (const auto error = co_await EnterGame(); !error.empty()) co_return error;
    // Without an id the step passes an empty word, which counts as 0. Nothing here waits for the
    // match to begin; that is for a wait step.
    MatchDataManager::ChooseMatch(*kind, id.empty() ? 0 : std::uint32_t(std::stoul(id)));
    co_return "";
}

Answer<std::string> PlayerHands::Open(Words words) {
    const std::string scene = words.at(1);
    Qm::SceneOptions options;
    for (std::size_t i = 2; i < words.size(); ++i) {
        // Parted at the first equals sign, so a value may hold more of them: a=b=c sets a to b=c.
        const auto equals = words[i].find('=');
        if (equals == std::string::npos) co_return "options are written name=value";
        options[words[i].substr(0, equals)] = words[i].substr(equals + 1);
    }
    if (const auto error = co_await EnterGame(); !error.empty()) co_return error;
    // Nothing is requested, and the options aren't used, if the scene is there already. The step
    // doesn't wait for the new scene, so Try does that itself.
    if (currentScene() != scene) Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Ahead, scene, {}, options);
    co_return "";
}

// Down and up come in frames of their own, so that the game sees a whole keystroke.
Routine PlayerHands::GoBack() {
    Input::Add({.kind = InputEvent::Kind::KEY_DOWN, .key = Key::BACK});
    co_await NextFrame;
    Input::Add({.kind = InputEvent::Kind::KEY_UP, .key = Key::BACK});
    co_await NextFrame;
}

// What comes up is closed, and who is led away comes back. The button that leads out of the screen is the last one.
Answer<std::string> PlayerHands::Try(std::string scene) {
    constexpr double LOOK = 0.3;
    // Paths instead of references, as they still fit when the scene has been built anew between
    // two rounds.
    std::set<std::string> pressed;
    // A round opens the scene again if the last click led away, clicks one control that hasn't had
    // its turn and closes the dialogs that come up. When there is none left it clicks Back, if it
    // found that, and ends.
    for (Ref<Control> out;; out = {}) {
        if (const auto error = co_await Open({"open", scene}); !error.empty()) co_return error;
        if (const auto error = co_await WaitFor("scene " + scene, [scene] { return isAt(scene); }); !error.empty()) co_return error;
        Ref<Control> next;
        // insert both asks and remembers. It comes after IsUsable, so a control that can't be used
        // yet isn't marked and may have its turn in a later round.
        for (const auto control : FindObject(scene + "Controller")->GetBelow<Control>()) {
            if (control->Owner()->Name() == "Back") out = control;
            else if (control->IsUsable() && pressed.insert(pathOf(control->Owner())).second) next = control;
            if (next) break;
        }
        if (const auto button = next ? next : out) Pointers::Click(button->Owner());
        if (!next) co_return "";
        co_await Seconds(LOOK);
        // Closing one dialog may bring up another, hence the loop.
        while (Qm::DialogManager::Instance()->IsActiveAnyDialog()) {
            co_await GoBack();
            co_await Seconds(LOOK);
        }
    }
}

// As a player does who reads nothing: on through questions, pages and films, until a screen stands free.
Answer<std::string> PlayerHands::Pass() {
    // Compared with the whole text of a widget, so a sentence that merely holds one of these isn't
    // tapped.
    constexpr const char* ONWARD[] = {"TAP TO START", "OK", "閉じる", "次へ", "はい", "エントリーする", "このクラブで参加", "イベントトップへ"};
    constexpr double LOOK = 0.5;
    // So many free looks in a row are needed, lest a short gap between two pages pass for the end.
    // If the screen is free from the start, calm is 1, 2 and 3 at 0, 0.5 and 1 second, and the
    // loop ends after the last wait, at 1.5.
    constexpr int CALM = 3;
    // The scene manager is used without a test further down, so there has to be a scene first.
    if (const auto error = co_await WaitFor("the game", [] { return !currentScene().empty(); }); !error.empty()) co_return error;
    const double end = World::RealTime() + 2 * PATIENCE;
    for (int calm = 0; calm < CALM; co_await Seconds(LOOK)) {
        if (World::RealTime() > end) co_return "stuck at " + currentScene();
        // The last one that fits is taken; canBeTouched leaves out those that something covers.
        Ref<Text> next;
        for (const auto text : FindAll<Text>())
            if (text->IsRunning() && std::ranges::find(ONWARD, text->GetText()) != std::end(ONWARD) && canBeTouched(text->Owner())) next = text;
        const auto menu = Qm::MenuManager::Instance();
        const bool isOver = next || WebViewManager::IsWebViewOpen() || Qm::DialogManager::Instance()->IsActiveAnyDialog();
        calm = !isOver && !isBeforeTheGame() && Qm::SceneManager::Instance()->IsSettled() && menu->IsInteractable() ? calm + 1 : 0;
        // The page goes first: back is pressed whatever texts of the game lie beneath it.
        if (WebViewManager::IsWebViewOpen()) co_await GoBack();
        else if (next || !menu->IsFooterActive() || FindObject("TouchWaitObj")) {      // films hide it, or ask for a tap
            // Without a word to tap, the middle of the screen serves for films and for whatever
            // asks for a tap.
            _pressed = next ? placeOnScreen(next->Owner()) : Screen::Size() / 2;
            Input::Add({.kind = InputEvent::Kind::POINTER_DOWN, .position = _pressed});
            co_await NextFrame;
            co_await Release();
        }
    }
    co_return "";
}

// Some screens lead on to another one first, and some always.
Answer<std::string> PlayerHands::Reach(std::string scene) {
    constexpr int TRIES = 3;
    for (int tries = 0;; ++tries) {
        // Asks for the scene up to three times and passes through what comes after each. After the
        // third it goes well wherever it has ended up, so a script that cares follows with "see
        // scene".
        if (const auto error = co_await Pass(); !error.empty() || currentScene() == scene || tries == TRIES) co_return error;
        Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Ahead, scene);
        co_await Seconds(0.1);
    }
}

Answer<std::string> PlayerHands::Drag(std::string name, Vec2 way, double rest) {
    constexpr int STEPS = 12;
    // Waits just until the thing is there; unlike Press it doesn't ask whether it rests or is
    // covered.
    if (const auto error = co_await WaitFor(name, [name] { return bool(find(name)); }); !error.empty()) co_return error;
    const Vec2 from = placeOnScreen(find(name));
    Input::Add({.kind = InputEvent::Kind::POINTER_DOWN, .position = from});
    for (int step = 1; step <= STEPS; ++step) {
        co_await NextFrame;
        // The float matters: as whole numbers step / STEPS would be 0 until the last step. A way
        // of 120 to the right goes 10 further in each of the 12 frames.
        Input::Add({.kind = InputEvent::Kind::POINTER_MOVE, .position = from + way * (float(step) / STEPS)});
    }
    co_await NextFrame;
    // With a rest the pointer stands still at its goal before it goes up; without one it goes up a
    // frame after the last move.
    if (rest > 0) co_await RealSeconds(rest);
    Input::Add({.kind = InputEvent::Kind::POINTER_UP, .position = from + way});
    co_await NextFrame;
    co_return "";
}

Answer<std::string> PlayerHands::Step(Words words) {
    const std::string verb = words[0];
    // A missing word reads as empty, which suits optional ones such as the id of a match; where a
    // number is needed std::stod throws on it.
    const auto at = [&](std::size_t i) { return i < words.size() ? words[i] : std::string(); };
    // The count of words decides: "wait 2" is a time, "wait scene Title" a question.
    if (verb == "wait" && words.size() == 2) {
        co_await Seconds(std::stod(at(1)));
    } else if (verb == "wait" || verb == "see") {
        const auto ask = question(words);
        if (!ask) co_return "no such question";
        if (verb == "wait") co_return co_await WaitFor(at(1) + " " + at(2), ask);
        // see asks just once, after the frame's work is done, where wait would go on asking.
        co_await EndOfFrame;
        if (!ask()) co_return "it is not so";
    } else if (verb == "sleep") {
        // In days, and without waiting: "sleep 0.5" puts the clock forward by 43200 seconds,
        // twelve hours.
        Clock::Drive(Clock::UtcNow().AddSeconds(std::stod(at(1)) * 24 * 3600));
    } else if (verb == "open") {
        co_return co_await Open(words);
    } else if (verb == "try") {
        co_return co_await Try(at(1));
    } else if (verb == "reach") {
        co_return co_await Reach(at(1));
    } else if (verb == "perhaps") {
        // The rest of the line is a step of its own, whose second word is the thing. "perhaps tap
        // Skip" taps Skip if it can be touched right now, and otherwise goes well without doing
        // anything.
        if (const auto thing = find(at(2)); thing && canBeTouched(thing)) co_return co_await Step({words.begin() + 1, words.end()});
    } else if (verb == "match") {
        co_return co_await BeginMatch(at(1), at(2));
    } else if (verb == "tap") {
        co_return co_await Tap(at(1), 0);
    } else if (verb == "choose") {
        if (const auto error = co_await Tap(at(1), 0); !error.empty()) co_return error;
        if (const auto error = co_await WaitFor(at(2), [option = at(2)] { return bool(findText(option)); }); !error.empty()) co_return error;
        // From the text up to the control that holds it, which is what takes the click.
        Pointers::Click(findText(at(2))->Owner()->GetAbove<Control>()->Owner());    // also if the list would have to be scrolled
        co_await NextFrame;
    } else if (verb == "both") {
        if (const auto error = co_await Press(at(1)); !error.empty()) co_return error;
        std::vector<Vec2> places{_pressed};
        for (std::size_t i = 2; i < words.size(); ++i) {
            places.push_back(placeOnScreen(find(words[i])));
            // The first thing was pressed as pointer 0. words[2] gets pointer 1 and words[3]
            // pointer 2, which are also their places in the list, so the loop below lifts each
            // pointer where it went down.
            Input::Add({.kind = InputEvent::Kind::POINTER_DOWN, .pointer = int(i) - 1, .position = places.back()});
        }
        co_await NextFrame;
        for (int i = 0; const Vec2 place : places) Input::Add({.kind = InputEvent::Kind::POINTER_UP, .pointer = i++, .position = place});
        co_await NextFrame;
    } else if (verb == "hold") {
        co_return co_await Tap(at(1), std::stod(at(2)));
    } else if (verb == "press") {
        co_return co_await Press(at(1));
    } else if (verb == "release") {
        co_await Release();
    } else if (verb == "drag") {
        const double rest = words.size() > 4 ? std::stod(at(4)) : 0;
        co_return co_await Drag(at(1), {std::stof(at(2)), std::stof(at(3))}, rest);
    } else if (verb == "type") {
        if (const auto error = co_await Tap(at(1), 0); !error.empty()) co_return error;
        // The tap before has chosen the field; the text arrives in one event and Enter follows it.
        Input::Add({.kind = InputEvent::Kind::TEXT, .text = at(2)});
        Input::Add({.kind = InputEvent::Kind::KEY_DOWN, .key = Key::ENTER});
        Input::Add({.kind = InputEvent::Kind::KEY_UP, .key = Key::ENTER});
        co_await NextFrame;
    } else if (verb == "back") {
        co_await GoBack();
    } else if (verb == "quick") {
        // Reading it sets it back to 0, so the next quick looks just at the frames from here on.
        const double longest = std::exchange(_longestFrame, 0) * 1000;
        if (longest > std::stod(at(1))) co_return Format("a frame took {0} ms", longest);
    } else if (verb == "stock") {
        co_await EndOfFrame;
        // The text of what has grown is the answer itself: empty, and so a success, if nothing
        // has. The number is the megabytes that memory may grow by.
        if (_stock) co_return Stock::Take().GrownSince(*_stock, std::stod(at(1)));
        _stock = Stock::Take();
    } else if (verb == "shot") {
        co_await EndOfFrame;
        // A {0} in the file's name becomes the first ten characters of the time in Japan.
        Screen::Save(Format(at(1), Qm::HxTime::GetNowJST().ToText().substr(0, 10)));
    } else {
        co_return "no such step";
    }
    co_return "";
}

Routine PlayerHands::Play(std::string path) {
    std::ifstream file(path);
    if (!file) _error = "can't be read";
    // Drops errors from before the script, so that its first line isn't blamed for them.
    TakeFirstError();
    int number = 0, round = 0;
    for (std::string line; _error.empty() && std::getline(file, line);) {
        ++number;
        // A # begins a remark, within quotes too.
        const Words words = wordsOf(line.substr(0, line.find('#')));
        if (!words.empty() && words[0] == "again") {
            // "again 2" plays the lines above it three times: round is 1 and 2 and goes back, then
            // 3 and goes on. It counts over the whole file. The 0 is both the place in the file
            // and the new line count, and seekg also clears the end mark that a last line without
            // a break leaves.
            if (++round <= std::stoi(words.at(1))) file.seekg(number = 0);
            continue;
        }
        if (!words.empty()) _error = co_await Step(words);
        // A step that went well still fails if the game reported an error meanwhile.
        if (_error.empty()) _error = TakeFirstError();
        if (_error.empty()) continue;

        std::cerr << path << ":" << number << ": " << line << "\n    " << _error << "\n    scene: " << currentScene() << "\n    texts:";
        for (auto text : FindAll<Text>())
            if (!text->GetText().empty()) std::cerr << " \"" << text->GetText() << '"';
        // One fixed name, so the picture of an earlier failure is overwritten.
        const auto picture = std::filesystem::temp_directory_path() / "vmard-play.png";
        co_await EndOfFrame;
        Screen::Save(picture);
        std::cerr << "\n    picture: " << picture.string() << '\n';
    }
    // Comes last, also after a failure: the main loop stops on it, and by then the report and the
    // picture are done.
    _ended = true;
}

void Player::Play(const std::string& file) {
    // Needs a World to put the object into, so main makes that first.
    _hands = NewObject("PlayerHands")->Add<PlayerHands>();
    _hands->Start(_hands->Play(file));
}

// Without a script _hands is empty: the game then doesn't end from here, and hasn't failed.
bool Player::HasEnded() const { return _hands && _hands->HasEnded(); }
bool Player::HasFailed() const { return _hands && _hands->HasFailed(); }
