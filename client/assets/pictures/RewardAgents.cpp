/*
 * Turns the category and the two values of a reward into the picture or sprite that shows it. Both
 * entry points of IconAgent first pass them through resolve, which follows the rows of the reward
 * table until a category other than REWARD_ID is left. A switch then hands the values to the agent
 * for that category, or to a generic icon named after the numbers. The last part builds the bundle
 * and sprite names of items and uniforms, where the type read from the uniform table decides both
 * names.
 */
#include "client/assets/pictures/RewardAgents.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/common/cards/UserDeck.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Match.h"

namespace Qm::TextureLoader {

using CSDEF::REWARD::CATE;

namespace {

struct Reward {
    CATE cate;
    std::uint32_t sub1, sub2;
    IconOptions options;
};

// A row may stand for another one, and a broken table for ever.
constexpr int MOST_STEPS = 8;

// Gives nothing when a row is missing or the chain is too long. Eight rows may be followed: if the
// eighth still leads to another REWARD_ID, the step count is 8 and the search ends.
std::optional<Reward> resolve(Reward reward) {
    for (int step = 0; reward.cate == CATE::REWARD_ID; ++step) {
        if (step == MOST_STEPS || !MasterData::Reward.Exists(reward.sub1)) return std::nullopt;
        const auto row = MasterData::Reward[reward.sub1];
        // The options start again with their defaults here. A card or an emblem that is reached
        // through a row is therefore a small card or a large emblem, whatever the caller has asked
        // for.
        reward = {row.RewardCat1Id(), row.RewardCat2Id(), row.RewardCat3Id(), {}};
    }
    return reward;
}

// Puts the exact icon in front of the places that the category has by itself. The numbers are
// filled up to three digits: 7 and 12 end the name with "_007_012".
Picture generic(const Reward& reward) {
    Picture picture = AgentBase::Find(reward.cate);
    const auto name = Format("reward_icon_{0}_{1:d3}_{2:d3}", NameInLowerCase(reward.cate), reward.sub1, reward.sub2);
    picture.places.insert(picture.places.begin(), {"qm/menu/reward_icon/qm_menu_reward_icon", name});
    return picture;
}

// For most categories the first value is the id. An item has its category there and its id in the
// second value, and YELL uses neither: its picture goes by the club that UserDeck names.
Picture find(const Reward& reward) {
    const auto id = reward.sub1;
    switch (reward.cate) {
        case CATE::CARD: return CardAgent::Find(id, reward.options.cardSize);
        case CATE::ITEM: return ItemIconAgent::Find(CSDEF::ITEM::CATE(id), reward.sub2);
        case CATE::EMBLEM: return EmblemAgent::Find(id, reward.options.isLarge);
        case CATE::CARD_LOTTERY: return CardLotteryIconAgent::Find(id);
        case CATE::STAMP: return StampAgent::Find(id);
        case CATE::FORMATION: return FormationIconAgent::Find(id);
        case CATE::SCRATCH_CARD: return ScratchIconAgent::Find(id);
        case CATE::KOZUCHI: return KozuchiIconAgent::Find(id);
        case CATE::BADGE: return BadgeAgent::Find(id, true);
        case CATE::YELL: return YellItemAgent::Find(UserDeck::getPravelMatchClubId());
        default: return generic(reward);
    }
}

// Some have an icon of their own only where a sprite is asked for.
Picture findSprite(const Reward& reward) {
    // In find these three fall to the generic icon, so IconAgent::Find and IconAgent::Load answer
    // differently for them.
    switch (reward.cate) {
        case CATE::UNIFORM: return UniformIconAgent::Find(reward.sub1);
        case CATE::STORE_COIN: return StoreIconAgent::Find(reward.sub1);
        case CATE::VICTORY_ROAD_TICKET: return BoxTicketIconAgent::Find(reward.sub1);
        default: return find(reward);
    }
}

}    // namespace

Picture IconAgent::Find(CATE cate, std::uint32_t sub1, std::uint32_t sub2, IconOptions options) {
    const auto reward = resolve({cate, sub1, sub2, options});
    return reward ? find(*reward) : Picture();
}

Answer<std::shared_ptr<Sprite>> IconAgent::Load(CATE cate, std::uint32_t sub1, std::uint32_t sub2, IconOptions options) {
    const auto reward = resolve({cate, sub1, sub2, options});
    // An empty picture goes through the same loader, so the caller has an answer to wait for here
    // too.
    if (!reward) return LoadPicture<Sprite>({});
    // Cards have a loader of their own, which must come before findSprite, as that would only give
    // their picture.
    if (reward->cate == CATE::CARD) return CardAgent::Load(reward->sub1, reward->options.cardSize);
    return LoadPicture<Sprite>(findSprite(*reward));
}

Picture ItemIconAgent::Find(CSDEF::ITEM::CATE cate, std::uint32_t itemId) {
    constexpr const char* KINDS[] = {"", "recover", "skill", "exp", "unlock", "glory"};
    // The category is the index into KINDS, whose order must follow the enum. Item 0, category 0
    // and categories from 6 on give an empty picture; category 2 with item 15 gives
    // "Obj_item_skill_0015".
    if (!itemId || int(cate) <= 0 || int(cate) >= std::ssize(KINDS)) return {};
    return {{{"qm/menu/qm_menu_item_icon", Format("Obj_item_{0}_{1:d4}", KINDS[int(cate)], itemId)}}};
}

// ---- Uniforms ------------------------------------------------------------------------------------------------------

UniformIconAgent::TYPE UniformIconAgent::GetType(std::uint32_t id) {
    // The row may be read only after this check. The methods below rely on it: whatever is not
    // DEFAULT has a row.
    if (!MasterData::Uniform.Exists(id)) return TYPE::DEFAULT;
    const auto uniform = MasterData::Uniform[id];
    return uniform.IsCustomUniform() ? TYPE::CUSTOM : uniform.IsCustomSocks() ? TYPE::SOCKS : TYPE::SPECIAL;
}

std::string UniformIconAgent::getBundlePathName(std::uint32_t id) {
    switch (GetType(id)) {
        case TYPE::CUSTOM: return "qm/menu/uniform_icon/custom/qm_menu_uniform_icon_custom";
        case TYPE::SOCKS: return "qm/menu/uniform_icon/socks/qm_menu_uniform_icon_socks";
        // Special uniforms have a bundle for each package, while all custom ones share one, and so
        // do all socks.
        case TYPE::SPECIAL: return Format("qm/menu/uniform_icon/special/{0}", MasterData::Uniform[id].UniformPackageId());
        default: return "qm/menu/uniform_icon/special/00000000";
    }
}

std::string UniformIconAgent::getAssetName(std::uint32_t id) {
    switch (GetType(id)) {
        case TYPE::CUSTOM: return Format("Obj_ico_BWN_Uniform_{0:d5}", id);
        case TYPE::SOCKS: return Format("Obj_ico_BWN_Socks_{0:d5}", id);
        case TYPE::SPECIAL: {
            const auto uniform = MasterData::Uniform[id];
            // The table counts the uniforms of a team from 1 and the sprites from 0: team 12 with
            // number 1 gives "uni_0012_0".
            return Format("uni_{0:d4}_{1:d1}", uniform.ZorTeamId(), int(uniform.UniformNo()) - 1);
        }
        default: return "uni_default";
    }
}

// A layer is the sprite's name with a suffix, in the same bundle. The base has one name for all
// ids, but is still looked for in the bundle of this id.
Picture UniformIconAgent::Find(std::uint32_t id, CUSTOM kbn) {
    const auto bundle = getBundlePathName(id);
    switch (kbn) {
        case CUSTOM::NONE: return {{{bundle, getAssetName(id)}}};
        case CUSTOM::MAIN: return {{{bundle, getAssetName(id) + "_Main"}}};
        case CUSTOM::SUB: return {{{bundle, getAssetName(id) + "_Sub"}}};
        case CUSTOM::BASE: return {{{bundle, "Obj_ico_BWN_Uniform_Base"}}};
        default: return {};
    }
}

}    // namespace Qm::TextureLoader
