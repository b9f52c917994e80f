// What a grant of items brings: so many of each that is still in use. Older ones have lower numbers.
#pragma once

#include "client/workdata/enums/Item.h"

#include <algorithm>
#include <vector>

namespace GrantableItems {

using CSDEF::ITEM::CATE;

struct Kind {
    CATE Category;
    const char *Name, *Table;    // without a table there is one alone, with the number 1
    std::int32_t Above;

    // Of all that the table has. Where none are above the line, none are old.
    std::vector<std::int32_t> InUse(std::vector<std::int32_t> ids) const {
        if (!*Table) return {1};
        const auto isOld = [this](std::int32_t id) { return id <= Above; };
        if (!std::ranges::all_of(ids, isOld)) std::erase_if(ids, isOld);
        return ids;
    }
};

constexpr Kind KINDS[] = {{CATE::PARAM_RECOVERY, "回復アイテム", "MasterItemRecovery", 5},
                          {CATE::SP_SKILL_MATERIAL, "スキル素材アイテム", "MasterItemSkillMaterial", 22},
                          {CATE::CARD_EXP, "経験値アイテム", "MasterItemCardExp", 15},
                          {CATE::SP_MATCH_UNLOCK, "アンロックアイテム", "", 0},
                          {CATE::YELL, "エールフラッグ", "", 0}};

}    // namespace GrantableItems
