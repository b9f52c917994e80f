/*
 * Lets the goalnet library compute one swinging net and draws it at both goals. A step hands over
 * the ball, moves the net on by the frame's time and copies its vertices into the moving mesh. The
 * goal in _active is drawn with that mesh, the other with the still one. Without a whole library
 * _net stays null, and updates return at once.
 */
#include "client/model3d/stage/GoalNetComponent.h"

#include "client/model3d/stage/GoalNetLibrary.h"
#include "engine/device/SharedLibrary.h"
#include "engine/model/DrawMesh.h"
#include "engine/object/Log.h"

namespace model3d {

STORED(GoalNetComponent, Ball, BallRadius)

// The library's functions, of which it must have all.
struct GoalNetComponent::Functions {
    // Has to stay the first field: fields are set up in the order of their declaration, and each
    // find below needs library and isWhole.
    std::unique_ptr<SharedLibrary> library = SharedLibrary::Open("goalnet");
    bool isWhole = library != nullptr;

#define FUNCTION(NAME) decltype(&MatchGoalNet##NAME) NAME = find<decltype(&MatchGoalNet##NAME)>("MatchGoalNet" #NAME)
    FUNCTION(Init);
    FUNCTION(Quit);
    FUNCTION(Reset);
    FUNCTION(IsMoving);
    FUNCTION(UpdateDelta);
    FUNCTION(ImpulseIn);
    FUNCTION(ImpulseOut);
    FUNCTION(GetNetVertexCount);
    FUNCTION(GetNetVertices);
    FUNCTION(GetNetST);
    FUNCTION(GetNetIndexCount);
    FUNCTION(GetNetIndices);
#undef FUNCTION

private:
    template <class F> F find(const char* name) {
        const F found = library ? library->Find<F>(name) : nullptr;
        isWhole = isWhole && found;
        return found;
    }
};

namespace {

constexpr int GOALS = 2;

// The second goal is the first one, turned.
Vec3 turned(Vec3 place, int goal) { return goal ? Vec3(-place.x, place.y, -place.z) : place; }

// Where a ball may touch the net.
bool isNear(Vec3 place) { return place.x >= 52 && place.y >= -1 && std::abs(place.z) <= 6; }

}    // namespace

GoalNetComponent::GoalNetComponent() = default;
GoalNetComponent::~GoalNetComponent() = default;

void GoalNetComponent::OnCreated() {
    auto net = std::make_unique<Functions>();
    if (!net->isWhole) {
        LogAs(Severity::WARNING, "goals have no nets: goalnet is missing or old");
        return;
    }
    _net = std::move(net);
    _net->Init();
    _material = std::make_shared<Material>("Match/Net");
    _material->Colors[std::string(Material::COLOR)] = Color::Bytes(235, 242, 255, 230);

    const auto count = std::size_t(_net->GetNetVertexCount());
    std::vector<float> picture(count * 2);
    std::vector<std::uint16_t> corners(std::size_t(_net->GetNetIndexCount()));
    _net->GetNetST(picture.data());
    _net->GetNetIndices(corners.data());
    MeshData data;
    data.points.resize(count);
    for (std::size_t i = 0; i < count; ++i) data.points[i] = {.normal = {0, 1, 0}, .uv = {picture[i * 2], picture[i * 2 + 1]}};
    data.parts = {{"net", {corners.begin(), corners.end()}}};
    _still = std::make_shared<Mesh>(data);
    _moving = std::make_shared<Mesh>(std::move(data));
    // Only the still mesh gets its places here. The moving one gets them in step, before _active
    // lets it be drawn.
    readPoints(*_still);
}

void GoalNetComponent::OnDestroyed() {
    // Init has run exactly when _net is set, so Quit is called only after it.
    if (_net) _net->Quit();
}

// Works on a copy of the points, so normals and picture places survive and only the positions are
// replaced.
void GoalNetComponent::readPoints(Mesh& mesh) const {
    auto points = mesh.Data().points;
    std::vector<float> places(points.size() * 3);
    _net->GetNetVertices(places.data());
    for (std::size_t i = 0; i < points.size(); ++i) points[i].at = {places[i * 3], places[i * 3 + 1], places[i * 3 + 2]};
    mesh.SetPoints(std::move(points));
}

void GoalNetComponent::touch() {
    if (!_isOn || !Ball || !Ball->IsActive() || BallRadius <= 0) return _net->Reset();
    const Vec3 ball = Ball->Place().WorldPosition();
    for (int goal = 0; goal < GOALS; ++goal) {
        // A ball at x -53, z 2 is not near as it stands, but turned for goal 1 it is at x 53, z
        // -2, which is.
        if (!isNear(turned(ball, goal))) continue;
        // The library has a single net, so the swing of one goal must end before the other takes
        // it over.
        if (_active >= 0 && _active != goal) _net->Reset();    // the other one hangs still from now on
        _active = goal;
        (InToOut ? _net->ImpulseIn : _net->ImpulseOut)(ball.x, ball.y, ball.z, BallRadius);
        return;
    }
}

void GoalNetComponent::step() {
    touch();
    if (_active < 0) return;
    _net->UpdateDelta(float(World::Delta()));
    // Once the net rests, both goals are drawn with the still mesh again.
    if (_net->IsMoving()) readPoints(*_moving);
    else _active = -1;
}

void GoalNetComponent::ForcedUpdate() {
    if (!_net) return;
    step();
    _hasStepped = true;
}

void GoalNetComponent::OnLateUpdate() {
    if (!_net) return;
    // The flag from ForcedUpdate is used up here, so a frame that was stepped by force isn't
    // stepped a second time.
    if (!std::exchange(_hasStepped, false)) step();
    for (int goal = 0; goal < GOALS; ++goal)
        DrawMesh(goal == _active ? _moving : _still, Matrix::Of({}, Quaternion::Euler({0, goal * 180.f, 0}), {1, 1, 1}), _material, Owner()->Layer);
}

void GoalNetComponent::WaitStable() {
    if (_net) _net->Reset();
    _active = -1;
}

}    // namespace model3d
