/*
 * Copies another object's transform and alpha on each late update while imitation is on. Rotation,
 * scale and alpha are taken over as they are, but position only as the distance moved since
 * ApplyImitate noted both places.
 */
#include "client/common/widgets/ObjectImitator.h"

#include "engine/ui/Graphic.h"

STORED(ObjectImitator, _ImitateTarget, _TargetOffset, _ImitatePosition, _ImitateRotation, _ImitateScale, _ImitateAlpha)

void ObjectImitator::StartImitate(bool apply) {
    if (!_ImitateTarget || _doImitate) return;
    if (apply) ApplyImitate();
    _doImitate = true;
}

void ObjectImitator::ApplyImitate() {
    _startPosition = Place().Position();
    if (_ImitateTarget) _targetStartPosition = _ImitateTarget->Place().Position();
}

void ObjectImitator::DoImitate() {
    if (!_ImitateTarget || !_doImitate) return;
    const auto& target = _ImitateTarget->Place();
    if (_ImitateAlpha) {
        const auto own = Owner()->Get<Graphic>(), other = _ImitateTarget->Get<Graphic>();
        if (own && other) own->SetAlpha(other->GetColor().a);
    }
    // If the target went from x 10 to 15, an own start of 100 and an offset of 2 give 107.
    if (_ImitatePosition) Place().SetPosition(_startPosition + (target.Position() - _targetStartPosition) + _TargetOffset);
    if (_ImitateRotation) Place().SetRotation(target.Rotation());
    if (_ImitateScale) Place().SetScale(target.Scale());
}
