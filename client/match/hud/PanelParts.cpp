/*
 * Small components that follow another object, pass the match's speed on to animators, note a tap,
 * count a number up, swap two pictures or end their own object. Starting values are taken in
 * OnStart, while following and counting happen in OnLateUpdate. Two clocks are in use: the
 * count-up reads MatchTime::time, the timeout reads the stage's PlayingTime.
 */
#include "client/match/hud/PanelParts.h"

#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "engine/anim/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace match::panel {

using stage::MatchStageMan;

STORED(MatchPanelAnchorSyncComponent, Anchor)
STORED(MatchPanelHorizontalAnchorSyncComponent, Anchor)

void MatchPanelAnchorSyncComponent::OnLateUpdate() { Place().SetWorldPosition(Anchor->Place().WorldPosition()); }

void MatchPanelHorizontalAnchorSyncComponent::OnLateUpdate() {
    const Vec3 here = Place().WorldPosition();
    Place().SetWorldPosition({Anchor->Place().WorldPosition().x, here.y, here.z});
}

STORED(MatchPanelAnimatorUpdatorComponent)

void MatchPanelAnimatorUpdatorComponent::OnStart() {
    _animators = Owner()->GetBelow<Animator>();
    // The event below only brings later speeds, so the present one is taken first.
    if (const auto man = MatchStageMan::Instance()) setSpeed(man->Speed());
    MatchEventMan::GetInstance()->OnPlaybackSpeedChanged.Add({this, &MatchPanelAnimatorUpdatorComponent::setSpeed});
}

void MatchPanelAnimatorUpdatorComponent::setSpeed(float speed) {
    // The list is gathered once at the start, so an animator may be gone by now, and one added
    // later isn't in it.
    for (const auto animator : _animators) if (animator) animator->SetSpeed(speed);
}

STORED(MatchPanelCanvasComponent)
HANDLERS(MatchPanelCanvasComponent, OnClick)

void MatchPanelCanvasComponent::OnClick() { MatchPanelMan::IsTapped = true; }
// A tap lasts until the next late update, so panels have to read it before then.
void MatchPanelCanvasComponent::OnLateUpdate() { MatchPanelMan::IsTapped = false; }

// ---- Counting ------------------------------------------------------------------------------------------------------

int CountUp::Now() const { return std::min(goal, Start() + int((MatchTime::time - since) * perSecond)); }

STORED(MatchPanelCountUpTextComponent, PointText, DeltaPoint, MaxTime, Point)
HANDLERS(MatchPanelCountUpTextComponent, Destroy)

void MatchPanelCountUpTextComponent::OnStart() {
    // Point is copied here and has to be set before the start. With 1000 points, 100 a second and
    // at most 1 second, the count begins at 900, shows 950 after half a second and stays at 1000.
    // With 50 points it begins at 0 and is done after half a second.
    _count = {Point, DeltaPoint, MaxTime, MatchTime::time};
    show(_count.Start());
}

void MatchPanelCountUpTextComponent::OnLateUpdate() {
    if (const int now = _count.Now(); now != _currentPoint) show(now);
}

void MatchPanelCountUpTextComponent::show(int point) { PointText->SetText(std::to_string(_currentPoint = point)); }

// ---- Buttons and ends ----------------------------------------------------------------------------------------------

STORED(MatchPanelStatefulButtonComponent, Button, OnButtonImage, OffButtonImage)

void MatchPanelStatefulButtonComponent::OnStart() {
    updateImages();
    Button->Clicked.Add({this, [this] { SetValue(!_value); }});
}

void MatchPanelStatefulButtonComponent::updateImages() {
    OnButtonImage->SetEnabled(_value);
    OffButtonImage->SetEnabled(!_value);
}

STORED(MatchPanelTimeoutComponent, Timeout)

void MatchPanelTimeoutComponent::OnStart() { _startTime = MatchStageMan::Instance()->PlayingTime; }
// Reaching the end exactly counts, so a Timeout of 0 removes the object at its first update.
void MatchPanelTimeoutComponent::OnUpdate() { if (MatchStageMan::Instance()->PlayingTime >= _startTime + Timeout) Destroy(Owner()); }

}    // namespace match::panel
