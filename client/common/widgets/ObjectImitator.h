// Makes its object copy how another one moves, turns, grows and fades.
#pragma once

#include "client/Client.h"
#include "engine/data/Geometry.h"

class ObjectImitator : public Component {
    COMPONENT(ObjectImitator, Component)

    Ref<Object> _ImitateTarget;
    Vec3 _TargetOffset;
    bool _ImitatePosition = true, _ImitateRotation = true, _ImitateScale = true, _ImitateAlpha = true;

    void OnStart() override { ApplyImitate(); }
    void OnEnabled() override { StartImitate(false); }
    void OnLateUpdate() override { DoImitate(); }

    bool _doImitate = false;
    Vec3 _startPosition, _targetStartPosition;

public:
    void StartImitate(bool apply);         // from where both stand now, with `apply`
    void StopImitate() { _doImitate = false; }
    void ApplyImitate();
    void DoImitate();
};
