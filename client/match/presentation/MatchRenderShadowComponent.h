#pragma once

#include "client/Client.h"
#include "engine/model/Light.h"
#include "engine/model/Mesh.h"
#include "engine/render/Material.h"

namespace match::render {

// Flat shadows below players, referee and ball, drawn anew each frame. The match's scene says how they look.
class MatchRenderShadowComponent : public Component {
    COMPONENT(MatchRenderShadowComponent, Component)

public:
    void AttachToPlayer(Ref<Object> object) { if (object && PlayerShadowMaterial) _people.push_back({object, {}}); }
    void AttachToReferee(Ref<Object> object) { AttachToPlayer(object); }
    void AttachToBall(Ref<Object> object) {
        std::erase_if(_balls, [](auto& ball) { return !ball; });
        if (object && BallShadowMaterial) _balls.push_back(object);
    }
    void AttachToStadium(Ref<Object> object) { if (object && StadiumShadowMaterial) _stadiums.push_back(object); }

    Ref<Light> DirectionalLight;
    float ShadowHeight = 0.01F;
    std::shared_ptr<Material> PlayerShadowMaterial, BallShadowMaterial, StadiumShadowMaterial;
    std::shared_ptr<Material> SunShadowMaterial;       // in place of the first two while a match is played by day
    float PlayerShadowSize = 3, BallShadowSize = 0.6F, BallShadowVanishedHeight = 8;    // from there on the ball has none
    float StadiumShadowLength = 0, StadiumShadowWidth = 0;

private:
    struct Person {
        Ref<Object> object, root;
    };

    void OnStart() override;
    void OnLateUpdate() override;
    Routine findTargets();
    Matrix placeOf(Vec3 point) const;

    std::vector<Person> _people;
    std::vector<Ref<Object>> _balls, _stadiums;
    std::shared_ptr<Mesh> _playerMesh, _ballMesh, _stadiumMesh;
};

}    // namespace match::render
