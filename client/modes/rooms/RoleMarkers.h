// Today's formation on a small pitch, with a marker or a member at each place.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Card.h"
#include "engine/data/Geometry.h"

#include <map>

namespace engine { class Image; class Sprite; }

// Where the roles stand. A layout has two points for each, "DummyMark_CB_0" and "DummyMark_CB_1", tagged as TBnxRoleMarker: who shares a role is
// spread between them. The second may be missing. Places are seen from what holds the points.
class RoleSpots {
    using ROLE = CSDEF::CARD::ROLE;
    std::map<ROLE, std::pair<Vec2, Vec2>> _ends;

public:
    explicit RoleSpots(Ref<Object> points);
    Vec2 GetRoleMarkerPos(ROLE role, std::size_t idx, std::size_t num) const;

    // All places of a formation, forwards first: who stands further back covers them.
    struct Spot { std::uint32_t place; ROLE role; Vec2 at; };
    std::vector<Spot> Of(std::uint32_t formationId) const;
};

// A pin that bobs: the more it does, the more somebody is wanted there. A change takes hold when it's down.
class TBnxMarkerObj : public Component {
    COMPONENT(TBnxMarkerObj, Component)

public:
    enum class Type { None = -1, Crowded, Available, Empty };
    void SetType(Type type);

private:
    Ref<Image> _icon, _shadow;
    std::vector<std::shared_ptr<Sprite>> _markers;             // by type
    bool _isBack = false;
    Type _dispType = Type::None, _moveType = Type::None;

    void OnCreated() override;
    void OnStart() override;
    void bob(float part);
    void turn();
};
