/*
 * Decides by the shape of the screen whether the canvases expand around a centred reference area,
 * and lays out roots, header, footer and filler bars for it. The mode and the size last laid out
 * for are shared state: AllCanvasSetup settles both before it touches a canvas, and the other
 * functions read them. FollowScreen compares that size with the current one and starts the whole
 * layout again when they differ. SetExpand does the same after a choice by hand.
 */
#include "client/framework/ui/CanvasSetupManager.h"

#include "client/framework/StartingOver.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/platform/Platform.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/Image.h"

namespace Qm::CanvasSetupManager {

namespace {

[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::CANVASES, [] { AllCanvasSetup(); });

constexpr Vec2 REFERENCE{720, 1280};
constexpr float TALL = 1.9f, WIDE = 1.75f;    // height by width from which on a screen is tall, and below which it is wide

bool expand = false;
std::optional<bool> chosen;     // by hand, which outlasts a restart of the client
Vec2 fitted;                    // the screen that all is laid out for
bool barTransparent = false;

using Id = CanvasManager::CANVAS_ID;

void fillCentre(Ref<Object> object) {
    object->Place().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    object->Place().SetSizeDifference(REFERENCE);
}

// The centred area of a canvas that holds what belongs to the reference area.
Ref<Object> centreOf(Ref<Object> canvas) {
    // Reused if it is there, so repeated layouts don't pile up areas. It comes back as it was last
    // placed; callers that need it to suit the mode pass it to setupRoot.
    if (auto centre = canvas->Find("Empty")) return centre;
    const auto centre = NewObject("Empty", canvas);
    fillCentre(centre);
    return centre;
}

// What the reference area leaves free at each edge, in pixels.
Vec2 fillerSize() {
    if (!expand) return {};
    const Vec2 screen = Screen::Size();
    // The smaller ratio makes the whole reference area fit. On 1080 by 2400 that is 1.5, the area
    // takes 1080 by 1920, and 240 pixels stay free at the top and at the bottom.
    const float scale = std::min(screen.x / REFERENCE.x, screen.y / REFERENCE.y);
    return (screen - REFERENCE * scale) * 0.5f;
}

struct Edge {
    const char* name;
    Vec2 anchorMin, anchorMax, pivot;
    // Equal x anchors mean an upright bar: LEFT gets the filler's width, TOP its height. The other
    // side is 0, as the anchors already stretch the bar along it.
    Vec2 Size(Vec2 filler) const { return anchorMin.x == anchorMax.x ? Vec2{filler.x, 0} : Vec2{0, filler.y}; }
};
constexpr Edge TOP{"topBg", {0, 1}, {1, 1}, {0.5f, 1}}, LEFT{"leftBg", {0, 0}, {0, 1}, {0, 0}},
    RIGHT{"rightBg", {1, 0}, {1, 1}, {1, 0}}, BOTTOM{"bottomBg", {0, 0}, {1, 0}, {0.5f, 0}};

Color barColor() { return {0, 0, 0, barTransparent ? 0.f : 1.f}; }

Ref<Object> panelOfBars() {
    const auto canvas = CanvasManager::GetCanvas(Id::FG);
    return canvas ? canvas->Find("InputPanel") : nullptr;
}

void setupBar(const Edge& edge) {
    const auto panel = panelOfBars();
    if (!panel) return;
    auto bar = panel->Find(edge.name);
    // Made once and then only placed anew, so later layouts keep the bar's colour. Outside expand
    // mode it stays, with a filler size of 0.
    if (!bar) {
        bar = NewObject(edge.name, panel);
        bar->Add<Image>()->SetColor(barColor());
        bar->Add<TouchReception>();    // or the buttons below it could be pressed unseen
    }
    Placement& place = bar->Place();
    place.SetAnchors(edge.anchorMin, edge.anchorMax);
    place.SetPivot(edge.pivot);
    place.SetAnchoredPosition({});
    place.SetSizeDifference(edge.Size(fillerSize()));
}

// What only developers see keeps clear of the bars.
void setupDebug() {
    const auto canvas = Device::IsDevelopmentBuild ? CanvasManager::GetCanvas(Id::Debug) : nullptr;
    if (!canvas) return;
    SetScreenMatchMode(canvas);
    const float height = fillerSize().y;
    for (auto [name, y] : {std::pair{"DebugViewButton", -height}, {"BackKeyButton", -height}, {"DebugDispButton", height},
                           {"DebugPerfMeter", height}})
        if (auto object = canvas->FindBelow(name)) object->Place().SetAnchoredPosition({0, y});
}

void toMenuCanvas(Ref<Object> canvas, Ref<Object> menu) {
    // In expand mode the menu belongs to the centred area. Its anchors refer to the parent, so the
    // callers set them after this.
    menu->SetParent(expand ? centreOf(canvas) : canvas, Keep::WORLD);
}

void setupRoot(Ref<Object> root) {
    if (!root) return;
    if (expand) fillCentre(root);
    else root->Place().Fill();
}

void layOutAnew() {
    AllCanvasSetup();
    const auto menu = CanvasManager::GetCanvas(Id::Menu);
    // Looks in both places, because toMenuCanvas may have put the object directly into the canvas
    // or into its centred area, depending on the mode before this change.
    const auto find = [&](const std::string& name) {
        const auto direct = menu->Find(name);
        return direct ? direct : menu->Find("Empty/" + name);
    };
    if (auto header = find("HeaderRoot(Clone)")) HeaderSetup(menu, header);
    if (auto footer = find("FooterRoot(Clone)")) FooterSetup(menu, footer);
    if (const auto spinner = SpinnerManager::Instance()) spinner->FollowScreen();
}

}    // namespace

bool GetExpand() { return expand; }

void SetScreenMatchMode(Ref<Object> canvas) {
    if (auto scaler = canvas ? canvas->Get<CanvasScaler>() : nullptr)
        scaler->SetMatchMode(expand ? CanvasMatch::EXPAND : CanvasMatch::WIDTH_OR_HEIGHT);
}

void CanvasSetup(Ref<Object> canvas) {
    SetScreenMatchMode(canvas);
    if (canvas) setupRoot(canvas->Find("Root"));
}

void AllCanvasSetup() {
    // Noted first, so that the next FollowScreen finds no difference and doesn't lay out again.
    fitted = Screen::Size();
    const float shape = fitted.y / fitted.x;
    // Without a choice by hand, 720 by 1280 is 1.78 and doesn't expand, while 720 by 1560 with
    // 2.17 and 3 by 4 with 1.33 both do.
    expand = chosen.value_or(shape >= TALL || shape < WIDE);

    for (auto id : {Id::BG, Id::Menu, Id::OverlapFull, Id::Overlap, Id::Overlap2}) SetScreenMatchMode(CanvasManager::GetCanvas(id));
    for (auto id : {Id::OverlapFull, Id::Overlap})
        if (auto canvas = CanvasManager::GetCanvas(id)) setupRoot(centreOf(canvas));
    setupDebug();
    // The first screen of all is there before anybody has asked for the shape of the window.
    for (auto controller : SceneManager::GetSceneControllers(true)) SceneCanvasSetup(controller);
}

Ref<Object> VisibleArea(Id id) {
    const auto canvas = CanvasManager::GetCanvas(id);
    if (!canvas) return {};
    const auto area = centreOf(canvas);
    // Done for an existing area too, as the mode may have changed since it was made: the reference
    // size in expand mode, else the whole canvas.
    setupRoot(area);
    area->SetAsLast();
    return area;
}

Box VisiblePart() {
    const Vec2 screen = Screen::Size(), bar = fillerSize();
    // As shares of the screen: bars of 240 pixels on 1080 by 2400 give {0, 0.1}, and so the
    // corners {0, 0.1} and {1, 0.9}. Without bars it is the full screen.
    const Vec2 part{bar.x / screen.x, bar.y / screen.y};
    return {part, Vec2{1, 1} - part};
}

void SceneCanvasSetup(Ref<Object> controller) {
    // A controller needn't have all of these; both helpers ignore an object that isn't found.
    for (auto name : {"Canvas", "CanvasPopup"}) SetScreenMatchMode(controller->Find(name));
    for (auto name : {"Canvas/Root", "Canvas/InfoRoot", "Canvas/RootObj", "CanvasPopup/RootPopup"})
        setupRoot(controller->Find(name));
}

// Hangs from the upper edge and reaches a little above it.
void HeaderSetup(Ref<Object> canvas, Ref<Object> header) {
    toMenuCanvas(canvas, header);
    // The bars come with the menu: these three here, the bottom one in FooterSetup.
    for (auto& edge : {TOP, LEFT, RIGHT}) setupBar(edge);
    header->Place().SetAnchors({0, 1}, {1, 1});
    // From 42 below the edge to 2 above it, 44 high in all.
    header->Place().SetOffsets({0, -42}, {0, 2});
}

void FooterSetup(Ref<Object> canvas, Ref<Object> footer) {
    toMenuCanvas(canvas, footer);
    setupBar(BOTTOM);
    footer->Place().SetAnchors({0, 0}, {1, 0});
    footer->Place().SetOffsets({0, 0}, {0, 96});
}

void ChangeBarColor() {
    barTransparent = !barTransparent;
    const auto panel = panelOfBars();
    // The flag has changed even if there are no bars yet; setupBar gives it to those made later.
    for (auto& edge : {TOP, BOTTOM, LEFT, RIGHT})
        if (auto bar = panel ? panel->Find(edge.name) : nullptr) bar->Get<Image>()->SetColor(barColor());
}

void SetExpand(bool on) {
    if (on == expand) return;
    // From here on the shape no longer decides, since AllCanvasSetup prefers this value.
    chosen = on;
    layOutAnew();
}

void FollowScreen() {
    // A zero size means that AllCanvasSetup hasn't run yet, so there is no layout to renew.
    if (fitted != Vec2() && fitted != Screen::Size()) layOutAnew();
}

}    // namespace Qm::CanvasSetupManager
