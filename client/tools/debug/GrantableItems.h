// What a grant of items brings: so many of each that is still in use. Older ones have lower numbers.
#pragma once

#include "client/workdata/enums/Item.h"

namespace GrantableItems {

using CSDEF::ITEM::CATE;

struct Kind {
    CATE Category;
    const char *Name, *Table;    // without a table there is one alone
    std::uint32_t Above;
};

constexpr Kind KINDS[] = {{CATE::PARAM_RECOVERY, "回復アイテム", "MasterItemRecovery", 5},
                          {CATE::SP_SKILL_MATERIAL, "スキル素材アイテム", "MasterItemSkillMaterial", 22},
                          {CATE::CARD_EXP, "経験値アイテム", "MasterItemCardExp", 15},
                          {CATE::SP_MATCH_UNLOCK, "アンロックアイテム", "", 0},
                          {CATE::YELL, "エールフラッグ", "", 0}};

}    // namespace GrantableItems
