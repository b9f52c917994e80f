// The people, the ball and the stadium of a match, from their bundles.
#pragma once

#include "client/Client.h"
#include "engine/asset/Blueprint.h"
#include "engine/render/Texture.h"

#include <map>

namespace match {

class MatchModels {
public:
    struct Person {
        int number = 1, skin = 1, hair = 1;            // skins and hairs count from 1
        Color dye = Color::Bytes(43, 29, 19);
        bool hasLongSleeves = false;
        std::string boots = "k0001";
    };

    // Home wears the first kit of its club, away the second one of its own. What is missing isn't shown.
    static Answer<std::shared_ptr<MatchModels>> Load(std::array<std::uint32_t, 2> clubs);
    static Person LookOf(std::uint32_t cardId, int number);

    void AddStadium(Ref<Object> root) const;
    void AddBall(Ref<Object> ball) const;
    void AddPlayer(Ref<Object> player, int side, const Person& person, bool isKeeper) const;    // on his bones

    struct Kit { std::shared_ptr<Texture> shirt, digits; };    // digits from 0 to 9 below each other

    // A kit with its number above the skin that it leaves bare: the picture that a body wears.
    static std::shared_ptr<Texture> Dress(const Kit& kit, Texture& skin, int number);

private:
    using Blueprints = std::vector<std::shared_ptr<Blueprint>>;
    using Textures = std::vector<std::shared_ptr<Texture>>;

    Blueprints _stadium, _bodies, _hairs;              // bodies: with short sleeves, with long ones, a keeper's
    std::shared_ptr<Blueprint> _ball, _face;
    std::map<std::string, std::shared_ptr<Blueprint>> _boots;
    Textures _faces, _skins;
    std::vector<Kit> _kits;                            // of each side, keepers' after the others'
};

}    // namespace match
