// Icons of all that the player can be given.
#pragma once

#include "client/assets/pictures/Agent.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Item.h"

namespace Qm::TextureLoader {

struct IconOptions {
    CSDEF::CARD::SIZE cardSize = CSDEF::CARD::SIZE::SMALL;
    bool isLarge = true;                               // an emblem
};

// Any reward, by its category and its two further values.
struct IconAgent : Agent<IconAgent> {
    static Picture Find(CSDEF::REWARD::CATE cate, std::uint32_t sub1, std::uint32_t sub2 = 0, IconOptions options = {});
    static Answer<std::shared_ptr<Sprite>> Load(CSDEF::REWARD::CATE cate, std::uint32_t sub1, std::uint32_t sub2 = 0, IconOptions options = {});
};

AGENT(ItemIconAgent, CSDEF::ITEM::CATE cate, std::uint32_t itemId)

// Custom uniforms come in layers: the screens colour the main and the sub one.
struct UniformIconAgent : Agent<UniformIconAgent> {
    enum class TYPE { NONE, DEFAULT, CUSTOM, SPECIAL, SOCKS };
    enum class CUSTOM { NONE, MAIN, SUB, BASE };
    static constexpr std::uint32_t DEFAULT_ID = 0;

    static Picture Find(std::uint32_t id, CUSTOM kbn = CUSTOM::NONE);
    static TYPE GetType(std::uint32_t id);
    static std::string getAssetName(std::uint32_t id);    // which is the name of the sprite
    static std::string getBundlePathName(std::uint32_t id);
};

}    // namespace Qm::TextureLoader
