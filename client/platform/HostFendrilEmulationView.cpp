/*
 * Spawns a layout in place of what the service would show and keeps it over scene changes. Create
 * stores the View, arranges the parts and switches the object on; OnStart then asks openCallback,
 * and OnDestroyed calls closeCallback, so the opener hears of the end however the object went.
 */
#include "client/platform/HostFendrilEmulationView.h"

#include "client/net/ServerUrl.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Resources.h"
#include "engine/net/Network.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"

STORED(HostFendrilEmulationView, _screen, _area)
HANDLERS(HostFendrilEmulationView, OnClickClose, OnClickArea)

void HostFendrilEmulationView::Create(View view) {
    const auto layout = Resources::Load<Blueprint>("UI/HostFendrilEmulationView");
    if (!layout) return;
    const auto object = Spawn(layout->Top());
    KeepOverScenes(object);
    const auto made = object->Get<HostFendrilEmulationView>();
    made->_view = std::move(view);
    made->show();
    object->SetActive(true);
}

void HostFendrilEmulationView::show() {
    for (auto [part, type] : {std::pair(_screen, ViewType::AdScreen), std::pair(_area, ViewType::AdArea)}) {
        part->SetActive(_view.type == type);
        part->GetFirstBelow<Text>(Among::ALL)->SetText(_view.title);
    }
    const auto [x, y, width, height] = _view.rect;
    // An empty rect leaves the layout's own anchors.
    if (width <= 0 || height <= 0) return;
    const Vec2 screen = Screen::Size();
    // Anchors count from the bottom, the rect from the top: on a 1000 by 2000 screen, 800 by 400
    // at x 100, y 200 gives (0.1, 0.7) to (0.9, 0.9).
    _area->Place().SetAnchors({x / screen.x, 1 - (y + height) / screen.y}, {(x + width) / screen.x, 1 - y / screen.y});
}

void HostFendrilEmulationView::Close(ViewType type) {
    for (auto view : FindAll<HostFendrilEmulationView>(Among::ALL))
        if (view->_view.type == type) view->OnClickClose();
}

void HostFendrilEmulationView::SetVisibility(ViewType type, bool isVisible) {
    // Hides by the canvas, so the view lives on and closeCallback isn't called.
    for (auto view : FindAll<HostFendrilEmulationView>(Among::ALL))
        if (view->_view.type == type) view->Owner()->Get<Canvas>()->SetEnabled(isVisible);
}

// The back key is for the screens alone.
void HostFendrilEmulationView::OnEnabled() {
    if (_view.type == ViewType::AdScreen) PopupBase::OnEnabled();
}

void HostFendrilEmulationView::OnStart() {
    if (!_view.openCallback || _view.openCallback()) return;
    // Dropped first, so that a view refused at the start doesn't report a close.
    _view.closeCallback = {};
    Destroy(Owner());
}

void HostFendrilEmulationView::OnDestroyed() {
    if (_view.closeCallback) _view.closeCallback();
}

void HostFendrilEmulationView::OnClickArea() { Network::OpenInBrowser(Qm::Net::ServerUrl::Ggl.value_or("")); }
