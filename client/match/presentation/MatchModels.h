// The people, the ball and the stadium of a match, from their bundles.
#pragma once

#include "client/Client.h"
#include "engine/asset/Blueprint.h"
#include "engine/render/Texture.h"

namespace match {

class MatchModels {
public:
    static Answer<std::shared_ptr<MatchModels>> Load();    // what is missing isn't shown

    void AddStadium(Ref<Object> root) const;
    void AddBall(Ref<Object> ball) const;
    void AddPlayer(Ref<Object> player, int side, int no, bool isKeeper) const;    // on his bones

    struct Kit { std::shared_ptr<Texture> shirt, digits; };    // digits from 0 to 9 below each other

    // A kit with its number above the skin that it leaves bare: the picture that a body wears.
    static std::shared_ptr<Texture> Dress(const Kit& kit, Texture& skin, int number);

private:
    using Blueprints = std::vector<std::shared_ptr<Blueprint>>;
    using Textures = std::vector<std::shared_ptr<Texture>>;

    Blueprints _stadium, _bodies, _hairs;              // bodies: with short sleeves, with long ones, a keeper's
    std::shared_ptr<Blueprint> _ball, _face, _boots;
    Textures _faces, _skins;
    std::vector<Kit> _kits;                            // of each side, keepers' after the others'
};

}    // namespace match
