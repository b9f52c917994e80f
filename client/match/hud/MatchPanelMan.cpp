/*
 * Runs the match display through one shared instance: the canvases and their layers, the panels on
 * each layer, the fade and the current cut-in. Init() has to come before Setup(), which spawns the
 * canvases and creates the layers. UpdateDelta() then drives each frame: first the panels, then
 * the infos, the fade and the cut-in. Panels are registered by bare pointer and owned by others,
 * except for the cut-in, which is owned here.
 */
#include "client/match/hud/MatchPanelMan.h"

#include "client/framework/ui/CanvasSetupManager.h"
#include "client/match/hud/ObjectPanel.h"
#include "client/match/playback/MatchCommon.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"

namespace match::panel {

namespace {

// One of the twelve bands that say what the referee decided.
class CutInPanel : public ObjectPanel {
public:
    explicit CutInPanel(const MatchPanelCutInConfig& config) {
        if (config.Panel) show(config.Panel, PanelLayer::CutIn);
        SetEnable(true);
    }
};

// MatchPanelManConfig describes the canvases, not a panel, so only its records are made known.
const bool KNOWN = AddPanel<MatchPanelCutInConfig, CutInPanel>() && AddStoreRecords<MatchPanelManConfig>();

void setLayer(Object& object, int layer) {
    object.Visit(Among::ALL, [&](Object& each) { return each.Layer = layer, false; });
}

}    // namespace

// ---- Coming and going ----------------------------------------------------------------------------------------------

void MatchPanelMan::Init() {
    // Users are counted: the first one creates the instance, and Quit() deletes it with the last.
    if (users++ == 0) instance = new MatchPanelMan;
}

void MatchPanelMan::Quit() {
    if (users == 0 || --users > 0) return;
    // The instance is already null when the destructor runs. A cut-in destroyed with it
    // unregisters itself through DelPanel(), which then does nothing instead of touching lists
    // that are being destroyed.
    const auto* old = std::exchange(instance, nullptr);
    delete old;
}

MatchPanelMan::~MatchPanelMan() {
    for (const auto canvas : {_canvas, _frontCanvas, _overlapCanvas}) if (canvas) Destroy(canvas);
}

void MatchPanelMan::Setup(const MatchPanelManConfig& config) {
    if (!instance) return;
    const auto make = [&](const std::shared_ptr<Blueprint>& blueprint) -> Ref<Object> {
        if (!blueprint) return {};
        const auto canvas = Spawn(*blueprint, MatchCommon::Common().RootTransform);
        canvas->SetName("UI");
        // Root is the first child, so the layers in it lie behind whatever else the canvas has.
        // createLayers() finds it by this name.
        NewObject("Root", canvas)->SetSiblingIndex(0);
        return canvas;
    };
    auto& man = *instance;
    man._canvas = make(config.Canvas);
    man._frontCanvas = make(config.FrontCanvas);
    man._overlapCanvas = make(config.OverlapCanvas);
    // Without a front canvas its layers and the wipe are looked for on the main one.
    const auto front = man._frontCanvas ? man._frontCanvas : man._canvas;
    if (const auto wipe = front->FindBelow("WIPE")) man._wipe = wipe->Get<Image>();
    if (man._wipe) {
        // Black but switched off until a fade begins.
        man._wipe->SetColor({0, 0, 0, 1});
        man._wipe->SetEnabled(false);
    }

    using enum PanelLayer;
    man.createLayers(man._canvas, {Filter, ExcitementPointPlayerLabel, PlayerLabel, PanCtrl, SwitchCamera, HUD, PenaltyShootoutScore, Challenge,
                                   Radar, ExcitementPointPanel, ExcitementPointPanelAnchor, Score, ExcitementPointCardLabel, OverlayedHUD, Panel,
                                   MatchUpPanel, CutIn, Fade, LiveIcon});
    man.createLayers(front, {Stamp, SpeedCtrl, StampSender, OptionMenu, ChallengeDialog});
    if (man._overlapCanvas) man.createLayers(man._overlapCanvas, {ChallengeClearAnimation});
    man.fitCanvases();
}

void MatchPanelMan::fitCanvases() {
    // Kept so that UpdateDelta() fits the canvases again only when the setting has changed.
    _isExpanded = Qm::CanvasSetupManager::GetExpand();
    for (const auto canvas : {_canvas, _frontCanvas, _overlapCanvas}) Qm::CanvasSetupManager::CanvasSetup(canvas);
}

// Named by their numbers, in their order from the back, and all of them before what else the canvas has, such as the fade.
void MatchPanelMan::createLayers(Ref<Object> canvas, std::initializer_list<PanelLayer> layers) {
    const auto parent = canvas->Find("Root");
    int index = 0;
    // Counts the layers already there, so a second call for the same canvas goes on after them.
    // Without a front canvas the first 19 layers are 0 to 18, and Stamp becomes 19.
    for (const auto& slot : _layers) index += slot.object && slot.object->Parent() == parent;
    for (const auto layer : layers) {
        const auto object = NewObject(std::to_string(index), parent);
        object->Place().Fill();
        object->Layer = canvas->Layer;
        object->SetSiblingIndex(index++);
        _layers[std::size_t(layer)].object = object;
    }
}

// ---- A frame -------------------------------------------------------------------------------------------------------

// Panels come and go while others are updated.
void MatchPanelMan::UpdateDelta(float deltaTime) {
    if (instance && instance->_isExpanded != Qm::CanvasSetupManager::GetExpand()) instance->fitCanvases();
    for (std::size_t i = 0; instance && i < LAYER_COUNT; ++i)
        for (IPanel* panel : std::vector(instance->_layers[i].panels)) {
            // The loop goes over a copy of the list, so a panel may have been destroyed by one
            // before it. Its pointer is looked up in the real list before it's used, and the
            // instance itself may be gone too. A panel added to the layer meanwhile waits for the
            // next frame.
            if (!instance || std::ranges::find(instance->_layers[i].panels, panel) == instance->_layers[i].panels.end() || !panel->Enable()) continue;
            // A panel that throws doesn't stop the others. It stays enabled and is tried again in
            // the next frame.
            try { panel->UpdateDelta(deltaTime); } catch (...) { LogError({}, "panel"); }
        }
    if (!instance) return;
    auto& man = *instance;
    // Infos take turns: only the front one is switched on, and the next follows once that object
    // is destroyed.
    std::erase_if(man._infos, [](auto& info) { return !info || !World::Contains(*info); });
    if (!man._infos.empty()) man._infos.front()->SetActive(true);
    man.stepFade(deltaTime);
    if (!man._cutIn) return;
    man._cutInDeltaTime += deltaTime;
    // Destroying the panel also takes it out of the layer's list.
    if (man._cutInDeltaTime >= man._cutInEndTime) man._cutIn.reset();
}

void MatchPanelMan::AddPanel(PanelLayer layer, IPanel* panel) {
    // Nothing checks for duplicates: a panel added twice to a layer would be updated twice a
    // frame.
    if (instance) instance->_layers[std::size_t(layer)].panels.push_back(panel);
}

void MatchPanelMan::DelPanel(PanelLayer layer, const IPanel* panel) {
    if (instance) std::erase(instance->_layers[std::size_t(layer)].panels, panel);
}

// The panel doesn't know its layer, so all of them are searched.
void MatchPanelMan::DelPanel(const IPanel* panel) {
    for (std::size_t i = 0; i < LAYER_COUNT; ++i) DelPanel(PanelLayer(i), panel);
}

// ---- Layers --------------------------------------------------------------------------------------------------------

Ref<Object> MatchPanelMan::Layer(PanelLayer layer) { return instance ? instance->_layers[std::size_t(layer)].object : nullptr; }

void MatchPanelMan::AddUI(PanelLayer layer, Ref<Object> object) {
    const auto parent = Layer(layer);
    // If the layer doesn't exist, the object stays where it was.
    if (!parent) return;
    object->SetParent(parent, Keep::LOCAL);
    setLayer(*object, parent->Layer);
}

Ref<Object> MatchPanelMan::AddToPlayer(const Blueprint& blueprint, Ref<Object> player) {
    const auto object = Spawn(blueprint, player);
    setLayer(*object, player->Layer);
    return object;
}

void MatchPanelMan::AddInfo(PanelLayer layer, Ref<Object> object) {
    if (!instance) return;
    // Hidden until its turn comes in UpdateDelta().
    object->SetActive(false);
    AddUI(layer, object);
    instance->_infos.push_back(object);
}

void MatchPanelMan::SetVisible(PanelLayer layer, bool visible) {
    const auto object = Layer(layer);
    // Leaving early if nothing changes also keeps OnBeforeDisable() from being called for a layer
    // that is already hidden.
    if (!object || object->IsOn() == visible) return;
    if (!visible)
        for (IPanel* panel : std::vector(instance->_layers[std::size_t(layer)].panels)) panel->OnBeforeDisable();
    // Comes after the panels were told, so they still find their layer switched on.
    object->SetActive(visible);
}

void MatchPanelMan::UpdateUILayout() {
    if (!instance) return;
    for (const auto canvas : {instance->_canvas, instance->_frontCanvas, instance->_overlapCanvas}) if (canvas) Layout::Rebuild(canvas);
}

std::shared_ptr<const void> MatchPanelMan::ListenToBack(PanelLayer layer, BackHandler handler) {
    // The layer keeps only a weak reference: the handler works as long as the caller holds the
    // result, and letting go of it is how to stop listening. Expired ones are swept out when the
    // next is added.
    auto kept = std::make_shared<const BackHandler>(std::move(handler));
    if (!instance) return kept;
    auto& all = instance->_layers[std::size_t(layer)].onBack;
    std::erase_if(all, [](auto& each) { return each.expired(); });
    all.push_back(kept);
    return kept;
}

bool MatchPanelMan::InvokeOnBack() {
    try {
        // Layers are asked in the order of PanelLayer, and the first handler that returns true
        // ends the search. Layers that are hidden are passed over.
        for (std::size_t i = 0; instance && i < LAYER_COUNT; ++i) {
            const Slot& slot = instance->_layers[i];
            if (!slot.object || !slot.object->IsActive()) continue;
            // A copy, since a handler may add others; the lock keeps each one alive while it runs.
            for (auto& each : std::vector(slot.onBack))
                if (const auto handler = each.lock(); handler && (*handler)()) return true;
        }
    } catch (...) {
        // After an exception the remaining handlers aren't asked, and the key counts as not
        // handled.
        LogError({}, "back key");
    }
    return false;
}

// ---- Fades ---------------------------------------------------------------------------------------------------------

void MatchPanelMan::fade(float goal, float time) {
    if (!instance) return;
    instance->_fadeGoal = goal;
    instance->_fadeTime = time;
    // _fadeRate is left as it is, so that stepFade() can go on from there.
    instance->_fadeDeltaTime = 0;
    instance->_isFading = true;
}

// It never goes back: a fade that begins half way goes on from there.
void MatchPanelMan::stepFade(float deltaTime) {
    if (!_isFading) return;
    _fadeDeltaTime += deltaTime;
    // Tested before dividing: a fade with time 0 is over at once, and part is 1.
    const bool isOver = _fadeDeltaTime >= _fadeTime;
    const float part = isOver ? 1 : _fadeDeltaTime / _fadeTime;
    // Fading out over 2 seconds from a rate of 0.6, the part after 0.5 seconds is 0.25 and the
    // rate holds at 0.6 until the part passes it at 1.2 seconds. Fading in works the same way on 1
    // - rate.
    _fadeRate = _fadeGoal > 0 ? std::max(part, _fadeRate) : 1 - std::max(part, 1 - _fadeRate);
    _isFading = !isOver;
    if (!_wipe) return;
    _wipe->SetColor({0, 0, 0, _fadeRate});
    // After fading out the wipe stays on and keeps the display black; after fading in it's
    // switched off.
    _wipe->SetEnabled(_fadeGoal > 0 || !isOver);
}

// True only while the fade is going on; IsFadeOutFinished() tells when the display has become
// black.
bool MatchPanelMan::IsFadeOut() { return instance && instance->_isFading && instance->_fadeGoal > 0; }
bool MatchPanelMan::IsFadeIn() { return instance && instance->_isFading && instance->_fadeGoal == 0; }

bool MatchPanelMan::IsFadeOutFinished() {
    if (!instance) return false;
    // A step of no time ends a fade of length 0 right here, without waiting for the next frame.
    instance->stepFade(0);
    return instance->_wipe && !instance->_isFading && instance->_wipe->IsEnabled() && instance->_fadeRate >= 1;
}

// ---- Cut-ins -------------------------------------------------------------------------------------------------------

void MatchPanelMan::ShowCutIn(const std::string& id) {
    const auto& panels = MatchCommon::Common().PanelDB;
    const auto config = instance && panels ? panels->Find<MatchPanelCutInConfig>(id) : nullptr;
    if (!config) return;
    auto panel = MatchPanel::CreatePanel(id);
    // The record may be there and the panel still be switched off or need a newer application;
    // then the present cut-in stays.
    if (!panel) return;
    AddPanel(PanelLayer::CutIn, panel.get());
    // Destroys the cut-in shown before, which takes only itself out of the layer; the new one is
    // already registered.
    instance->_cutIn = std::move(panel);
    instance->_cutInDeltaTime = 0;
    instance->_cutInBeforeTime = config->BeforeTime;
    instance->_cutInEndTime = config->EndTime;
}

// The time stands still once the cut-in is gone, so the answer doesn't fall back to false until
// the next one is shown.
bool MatchPanelMan::IsCutInTransitionTime() { return !instance || instance->_cutInDeltaTime >= instance->_cutInBeforeTime; }

// ---- Places --------------------------------------------------------------------------------------------------------

Vec2 MatchPanelMan::ScreenSizeToUIScreenSize(Vec2 pixels) {
    const auto canvas = instance && instance->_canvas ? instance->_canvas->Get<Canvas>() : nullptr;
    // The ratio of the widths serves for both axes: with a canvas 1280 wide on a screen of 2560
    // pixels, sizes are halved.
    return canvas ? pixels * (canvas->Owner()->Place().Size() / Screen::Size().x).x : pixels;
}

Vec3 MatchPanelMan::ScreenPointToUIScreenPoint(Vec3 pixels) {
    if (!instance || !instance->_canvas) return pixels;
    // Measured from the middle of the screen. At 2560 x 1440 on that canvas, pixel (2560, 1440)
    // becomes (640, 360); z is passed on unchanged.
    return Vec3(ScreenSizeToUIScreenSize(Vec2(pixels) - Screen::Size() * 0.5f), pixels.z);
}

Vec3 MatchPanelMan::WorldToUIScreenPoint(Vec3 world) {
    const auto camera = MatchCommon::Common().Camera;
    // Without a camera the result is the zero vector, which is also the middle of the screen.
    return camera ? ScreenPointToUIScreenPoint(camera->WorldToScreen(world)) : Vec3();
}

}    // namespace match::panel
