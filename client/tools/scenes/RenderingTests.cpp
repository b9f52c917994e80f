// The least that a screen needs, and what many icons, windows and changing pictures cost.
#include "client/common/widgets/ImageSelecter.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/sound/Sound.h"
#include "client/tools/TestScreen.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"

#include <chrono>

using Qm::SceneManager;

// Adds nothing of its own: all that it shows and does comes from TestScreen.
class SceneTemplateController : public tools::TestScreen {
    COMPONENT(SceneTemplateController, TestScreen)
};

STORED(SceneTemplateController)

// ---- Many icons ----------------------------------------------------------------------------------------------------

// Four marks and the lines between them. A tap shows the next of all combinations.
class SceneTest01IconRootObj : public Component, public PointerClickHandler {
    COMPONENT(SceneTest01IconRootObj, Component)

    std::vector<Ref<Object>> _icons, _lines;
    // All four bits set, so the first tap on an icon that was never given a value goes on to 16,
    // which SetInfo turns into 0.
    unsigned _infoValue = 15;

public:
    bool HasCanvas = false;

    // Bit i of the value stands for mark i. The remainder keeps it within 0 to 15, so a caller may
    // count on without a check. With 3 the marks 0 and 1 and the first line are seen; with 5 the
    // marks 0 and 2 and both lines, as 5 & 3 and 5 & 12 are both non-zero.
    void SetInfo(unsigned info) {
        constexpr unsigned LINES[] = {3, 12};          // one of their marks is enough
        _infoValue = info % 16;
        // The shift binds tighter than the &, so this tests a single bit.
        for (std::size_t i = 0; i < _icons.size(); ++i) _icons[i]->SetActive(_infoValue & 1u << i);
        // Stops at the shorter of the two, so neither the masks nor the stored lines are read past
        // their end.
        for (std::size_t i = 0; i < std::min(_lines.size(), std::size(LINES)); ++i) _lines[i]->SetActive(_infoValue & LINES[i]);
    }
    void OnPointerClick(const PointerEvent&) override { SetInfo(_infoValue + 1); }
};

STORED(SceneTest01IconRootObj, _icons, _lines)

class SceneTest01Controller : public tools::NestedScreen {
    COMPONENT(SceneTest01Controller, NestedScreen)

    Ref<Object> _content, _blueprint;
    Ref<Toggle> _tglBasic, _tglExtend;                 // shows icons without and with a canvas of their own
    std::vector<Ref<SceneTest01IconRootObj>> _made;

    void OnStart() override { Start(setupProc()); }
    Routine setupProc();
    // Goes through the icons made so far, so it may be called while setupProc is still adding
    // more.
    void OnToggleValuChanged() { for (const auto icon : _made) icon->Owner()->SetActive((icon->HasCanvas ? _tglExtend : _tglBasic)->IsOn()); }
};

STORED(SceneTest01Controller, _content, _blueprint, _tglBasic, _tglExtend)
HANDLERS(SceneTest01Controller, OnToggleValuChanged)

Routine SceneTest01Controller::setupProc() {
    // Each half runs once through all 16 combinations, since SetInfo takes the remainder: icon 16
    // shows the same marks as icon 0, but on a canvas of its own.
    constexpr unsigned ICONS = 32, HALF = 16;
    for (unsigned i = 0; i < ICONS; ++i) {
        const auto icon = Spawn(*_blueprint, _content)->Get<SceneTest01IconRootObj>();
        // Has to be set before OnToggleValuChanged, which picks the toggle for the icon by it.
        icon->HasCanvas = i >= HALF;
        if (icon->HasCanvas) icon->Owner()->Add<Canvas>();
        icon->Owner()->Get<ImageSelecter>()->SetValue(icon->HasCanvas);
        icon->SetInfo(i);
        _made.push_back(icon);
        // Comes after the push_back, so that the new icon also takes the state of its toggle, even
        // if that was switched while the others were being made.
        OnToggleValuChanged();
        // One icon a frame, so the cost of making them is spread over 32 frames.
        co_await NextFrame;
    }
}

// Glitters by time: there is no gyroscope.
class SceneTest01Kira : public Component {
    // Half the sine plus a half keeps alpha between 0 and 1: a sine of -1 gives 0, one of 1 gives
    // 1.
    COMPONENT(SceneTest01Kira, Component)

    void OnUpdate() override { Owner()->Get<Image>()->SetAlpha(0.5f + 0.5f * float(std::sin(World::Time() * 3))); }
};

STORED(SceneTest01Kira)

// ---- Windows -------------------------------------------------------------------------------------------------------

class SceneTest02Controller : public tools::TestScreen {
    COMPONENT(SceneTest02Controller, TestScreen)

    Ref<Object> _windowRoot;

    // Both directions share one handler, which tells from its arguments which of them has ended.
    void move(bool isComing);
    void onWindowOpen() { move(true); }
    void onWindowClose() { move(false); }
    Routine onNextButtonClicked();
    void onBackButtonClicked() { SceneManager::Instance()->RequestScene(SceneManager::Action::Back); }
};

STORED(SceneTest02Controller, _windowRoot)
HANDLERS(SceneTest02Controller, onWindowOpen, onWindowClose, onNextButtonClicked, onBackButtonClicked)

void SceneTest02Controller::move(bool isComing) {
    const auto window = _windowRoot->Get<ITransition>();
    const ITransition::Handler onEnd(this, [](auto, ITransitionEventArgs args) { Log(Format("onWindowActionComp[{0}]", args.IsAppear() ? "Appear" : "Disappear")); });
    isComing ? window->StartAppear(onEnd) : window->StartDisappear(onEnd);
}

// A coroutine, because it has to wait for the player's answer before it can leave.
Routine SceneTest02Controller::onNextButtonClicked() {
    const int answer = co_await Qm::DialogManager::Instance()->Ask({.message = "シーンを終了し\n次シーンへ遷移してもよいですか？", .templ = Qm::DialogManager::TemplateType::NoYes, .title = "終了確認", .backKey = 0});
    // With any answer but 1 the screen stays as it is.
    if (answer == 1) leave("Ruvalt");
}

// A list without an end turns a model.
class SceneTest02ModelRotation : public Component {
    COMPONENT(SceneTest02ModelRotation, Component)

    static constexpr float LOOP_X = 500, UNIT_RY = 30;

    Ref<Object> _model;
    float _yaw = 0;

    // Runs on each change of the list. It shifts the content back before it gets to an end, and
    // turns the model by the speed of the scroll rather than by the position, so the jump in
    // position doesn't enter the angle directly.
    void OnValueChanged() {
        const auto scroll = Owner()->Get<ScrollView>();
        auto& place = scroll->Content()->Place();
        float x = place.AnchoredPosition().x;
        // A shift by the whole loop of 1000 to the other side: 520 becomes -480, and -520 becomes
        // 480. One shift is enough as long as x is within 1500 of the middle.
        if (std::abs(x) > LOOP_X) x -= std::copysign(2 * LOOP_X, x);
        place.SetAnchoredPosition({x, 0});
        // The clamp limits one call to 30 degrees. A velocity of 512 gives a half, so 15 degrees,
        // and the minus turns the model against the sign of the velocity.
        _yaw -= std::clamp(scroll->Velocity().x / 1024, -1.f, 1.f) * UNIT_RY;
        // One correction is enough, since a step is never larger than 30 degrees: 10 - 30 = -20
        // becomes 340.
        if (_yaw < 0) _yaw += 360;
        if (_yaw > 360) _yaw -= 360;
        _model->Place().SetRotation(Quaternion::Euler({0, _yaw, 0}));
    }
};

STORED(SceneTest02ModelRotation, _model)
HANDLERS(SceneTest02ModelRotation, OnValueChanged)

// ---- Changing pictures ---------------------------------------------------------------------------------------------

class SceneTest04Controller : public tools::NestedScreen {
    COMPONENT(SceneTest04Controller, NestedScreen)

    static constexpr int MIN_COL_TYPE = 2, MAX_COL_TYPE = 32;

    Ref<Image> _image1, _image2;
    int _colType = MIN_COL_TYPE;                       // how large the squares are

    struct Part { int x, y, width, height; };
    void OnStart() override;
    void OnExec1ButtonClicked();
    void OnExec2ButtonClicked();
    // Goes 2, 4, 8, 16, 32 and then back to 2, as 64 would be above the maximum.
    void incrementType() { _colType = _colType * 2 > MAX_COL_TYPE ? MIN_COL_TYPE : _colType * 2; }
    void refleshTexture(Ref<Image> image, const char* name, Part part) const;
};

STORED(SceneTest04Controller, _image1, _image2)
HANDLERS(SceneTest04Controller, OnExec1ButtonClicked, OnExec2ButtonClicked)

void SceneTest04Controller::OnStart() {
    // One size for each image, in the same order; only the second is a power of two.
    constexpr int SIZES[] = {200, 256};
    for (int i = 0; const auto image : {_image1, _image2}) {
        const int size = SIZES[i++];
        // Each image gets a texture of its own, since refleshTexture writes straight into its
        // pixels. The POINT filter keeps the edges of the squares sharp.
        image->SetSprite(std::make_shared<Sprite>(std::make_shared<Texture>(size, size, Texture::Format::ALPHA, Texture::Filter::POINT)));
        // The empty name keeps this first filling out of the log.
        refleshTexture(image, "", {0, 0, size, size});
    }
}

// Redraws both pictures whole. The ranges have to match the sizes given in OnStart.
void SceneTest04Controller::OnExec1ButtonClicked() {
    incrementType();
    refleshTexture(_image1, "Tex1", {0, 0, 200, 200});
    refleshTexture(_image2, "Tex2", {0, 0, 256, 256});
}

// Redraws only the pixels from 40 to 89 in both directions. The rest keeps its earlier squares, so
// the new size stands out within the old one.
void SceneTest04Controller::OnExec2ButtonClicked() {
    constexpr Part PART{40, 40, 50, 50};
    incrementType();
    refleshTexture(_image1, "Tex1", PART);
    refleshTexture(_image2, "Tex2", PART);
}

// The part has to lie within the texture, as the loops don't check it.
void SceneTest04Controller::refleshTexture(Ref<Image> image, const char* name, Part part) const {
    const auto begin = std::chrono::steady_clock::now();
    const auto texture = image->GetSprite()->Picture;
    const auto pixels = texture->Pixels();
    // Squares alternate by whether the sum of their column and row is odd. With a size of 2, the
    // pixel (2,0) gives 1 + 0 and becomes 255, while (2,2) gives 1 + 1 and becomes 0. Since x and
    // y count from the corner of the texture and not of the part, a part lines up with a whole
    // picture of the same size.
    for (int y = part.y; y < part.y + part.height; ++y)
        for (int x = part.x; x < part.x + part.width; ++x) pixels[std::size_t(y * texture->Width() + x)] = (x / _colType + y / _colType) % 2 ? 255 : 0;
    // Covers the fetching of the pixels and the loops, but not the log line. The count is in the
    // clock's own unit, so it has to be converted before it can be read as milliseconds.
    const auto ticks = (std::chrono::steady_clock::now() - begin).count();
    if (*name) Log(Format("Texture[{0}] Range({1},{2},{3},{4}) Ticks:{5}", name, part.x, part.y, part.width, part.height, ticks));
}
