// Single mechanisms, each by itself: a screen that only tells what happens to it, a map for one and two fingers, a fade, a number
// that counts, and a value that sweeps through a material.
#include "client/common/widgets/NumberPlate.h"
#include "client/framework/ui/FadeManager.h"
#include "client/framework/ui/MenuManager.h"
#include "client/tools/TestScreen.h"
#include "engine/anim/Tween.h"
#include "engine/render/Material.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"

#include <chrono>

// Logs each scene message as it arrives, so that their order and the time between them can be read
// off. The clock starts when the object is constructed, so the number in "Start" is already the
// wait from construction to the first call.
class AnnouncementController : public tools::TestScreen {
    COMPONENT(AnnouncementController, TestScreen)

    const std::chrono::steady_clock::time_point _since = std::chrono::steady_clock::now();

    // The number is the bare count of the steady clock's own ticks, not converted into seconds.
    void tell(const char* what) const { Log(Format("{0}::{1}() Called [{2}]", Owner()->Name(), what, (std::chrono::steady_clock::now() - _since).count())); }
    void OnStart() override { tell("Start"); }
    void NextScene() { leave("Home"); }

public:
    // The base class does its own work for this message first, so the log line comes after that
    // work.
    void OnAppearSceneStart() {
        TestScreen::OnAppearSceneStart();
        tell("OnAppearSceneStart");
    }
    void OnAppearSceneEnd() { tell("OnAppearSceneEnd"); }
    void OnDisappearSceneStart() { tell("OnDisappearSceneStart"); }
    void OnDisappearSceneEnd() { tell("OnDisappearSceneEnd"); }
};

STORED(AnnouncementController)
HANDLERS(AnnouncementController, NextScene)
MESSAGES(AnnouncementController, OnAppearSceneStart, OnAppearSceneEnd, OnDisappearSceneStart, OnDisappearSceneEnd)

// ---- A map ---------------------------------------------------------------------------------------------------------

// Always covers the rectangle above it.
class TestDragMap : public Component, public DragHandler {
    COMPONENT(TestDragMap, Component)

    Ref<Text> _txtDebugDistance;
    std::vector<Ref<Object>> _edges;                   // markers, which light up while the map is below them
    Ref<Object> _first;                                // a place on the map that is seen first, in the middle if it can be

    Vec2 center;                                       // where it stands, without its scale
    float scale = 1;

    // Negating the marker's position brings it to the middle of the parent. The scale is still 1
    // here, so nothing has to be multiplied, and place() holds back a marker that lies too near
    // the edge.
    void OnStart() override { place(_first->Place().AnchoredPosition() * -1); }
    void OnUpdate() override;
    void changeScale(float from, float to);
    void place(Vec2 position);

public:
    void OnDrag(const PointerEvent& event) override;
};

STORED(TestDragMap, _txtDebugDistance, _edges, _first)

void TestDragMap::place(Vec2 position) {
    // Half of what the scaled map has more than its parent, on each axis. A map 1000 wide at scale
    // 2 in a parent of 600 gives (2000 - 600) * 0.5 = 700, so it may go from -700 to 700.
    const Vec2 room = (Owner()->Place().Size() * scale - Owner()->Parent()->Place().Size()) * 0.5f;
    // A limit of 0 or less means the map is no larger than its parent on that axis, so it stays in
    // the middle. It also keeps std::clamp from getting a lower bound above the upper one.
    const auto within = [](float value, float limit) { return limit > 0 ? std::clamp(value, -limit, limit) : 0; };
    Owner()->Place().SetAnchoredPosition({within(position.x, room.x), within(position.y, room.y)});
    // Taken from the position after clamping, or the next change of scale would start from a place
    // the map never reached.
    center = Owner()->Place().AnchoredPosition() / scale;
}

void TestDragMap::OnDrag(const PointerEvent& event) {
    constexpr float SPEED = 0.5f;
    // Only one finger moves the map; with two, OnUpdate() scales it, and both at once would pull
    // against each other.
    if (Pointers::TouchCount() == 1) place(Owner()->Place().AnchoredPosition() + event.movement * SPEED);
}

void TestDragMap::changeScale(float from, float to) {
    constexpr float PIXELS = 100, LARGEST = 10;
    // Each 100 pixels that the fingers move apart add 1 to the scale: from 200 to 250 makes 1.5
    // out of 1.
    scale = std::clamp(scale + (to - from) / PIXELS, 1.f, LARGEST);
    Owner()->Place().SetScale({scale, scale, 1});
    // Uses the new scale, so the same point of the map stays in the middle. place() must run after
    // the scale is set, since zooming out leaves less room.
    place(center * scale);
}

void TestDragMap::OnUpdate() {
    const auto touches = Pointers::Touches();
    if (touches.size() == 2) {
        // Taking each finger's movement off its position gives the distance before this step.
        // Fingers that move side by side leave it unchanged, and so the scale too.
        const float from = (touches[0].position - touches[0].movement - touches[1].position + touches[1].movement).Length();
        const float to = (touches[0].position - touches[1].position).Length();
        _txtDebugDistance->SetText(Format("{0} : {1}", from, to));
        changeScale(from, to);
    }
    const auto boxOf = [](Object& object) { return Box{object.Place().WorldCorners()[0], object.Place().WorldCorners()[2]}; };
    // Corners 0 and 2 lie opposite each other and span the box. A marker that the map doesn't
    // touch drops to an alpha of 0.2.
    for (const auto edge : _edges) edge->Get<Image>()->SetAlpha(boxOf(*edge).Overlap(boxOf(*Owner())).IsEmpty() ? 0.2f : 1);
}

// ---- Fade, number, material ----------------------------------------------------------------------------------------

class TestObj : public Component {
    COMPONENT(TestObj, Component)

    Color FadeColor{0, 0, 0};
    int NumberPlateValue = 12345;
    Ref<NumberPlate> NumberPlateObj;

    void ExecFadeTest() {
        constexpr double SECONDS = 0.5;
        // Any alpha in the present fade colour counts as covered and is faded to 0, otherwise to
        // 1. Requests during a fade are dropped.
        if (!Qm::FadeManager::IsFade()) Qm::FadeManager::StartFade(FadeColor.WithAlpha(Qm::FadeManager::GetFadeColor().a > 0 ? 0 : 1), SECONDS);
    }
    void ExecNumberPlateTest() {
        constexpr float SECONDS = 3;
        if (NumberPlateObj->IsBusy()) return;
        // Counts back to 0 only if the plate shows exactly NumberPlateValue; from any other number
        // it goes up or down to that value.
        NumberPlateObj->SetGoalNum(NumberPlateObj->DispNum() == NumberPlateValue ? 0 : NumberPlateValue, SECONDS);
        NumberPlateObj->StartExpandAnime(false);
    }
};

STORED(TestObj, FadeColor, NumberPlateValue, NumberPlateObj)
HANDLERS(TestObj, ExecFadeTest, ExecNumberPlateTest)

// To and fro, a way for each request.
class TestShader : public Component {
    COMPONENT(TestShader, Component)

    static constexpr float MIN_RATE = -0.1f;

    float RateSub = 0.1f, maxExecSec = 5;              // the width of the edge; seconds
    std::shared_ptr<Texture> rule;                     // runs over the picture

    // _dirUpper is the direction of the next sweep, and turns only when one has been completed.
    bool _isExec = false, _dirUpper = true;

    void OnStart() override { UpdateShader(MIN_RATE); }
    void UpdateShader(float rate);
    void requestTest();
    void onCompleteEvent() {
        _isExec = false;
        _dirUpper = !_dirUpper;
    }
};

STORED(TestShader, RateSub, maxExecSec, rule)
HANDLERS(TestShader, requestTest)

void TestShader::UpdateShader(float rate) {
    const auto image = Owner()->Get<Graphic>();
    if (!image) return;
    if (!image->GetMaterial()) image->SetMaterial(std::make_shared<Material>());
    auto& numbers = image->GetMaterial()->Numbers;
    // The lower edge follows the upper one at a distance of RateSub: a rate of 0.5 with 0.1 puts
    // it at 0.4.
    numbers["_Rate"] = numbers["_UpperY"] = rate;
    numbers["_LowerY"] = rate - RateSub;
    image->GetMaterial()->Layers[std::string(Material::SUB)] = {rule, {0, -rate}};     // shaders here know no rate
}

void TestShader::requestTest() {
    // Sets the flag and reads its old value in one step, so a request during a sweep does nothing.
    if (std::exchange(_isExec, true)) return;
    // Goes past 1 by the width of the edge, so that the lower edge reaches 1 as well: 1.1 - 0.1.
    const float top = RateSub + 1;
    Tween sweep{.from = MIN_RATE, .to = top, .seconds = std::clamp(maxExecSec, 0.01f, 60.f), .ease = "easeInExpo"};
    // With the ends swapped and the mirrored easing, the way down is the way up played backwards.
    if (!_dirUpper) std::swap(sweep.from, sweep.to), sweep.ease = "easeOutExpo";
    TweenValue(Owner(), sweep, {this, &TestShader::UpdateShader}, {this, &TestShader::onCompleteEvent});
}

class WidgetBenchController : public tools::TestScreen {
    COMPONENT(WidgetBenchController, TestScreen)
};

STORED(WidgetBenchController)
