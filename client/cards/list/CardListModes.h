// What the card list shows in each of its modes.
#pragma once

#include "client/cards/list/CardListPlates.h"
#include "client/cards/list/CardListSettings.h"

enum class CardListMode {
    None,
    CardViewSelect,                                // looking at cards, one of them under the cursor
    TrainerCardSelect, TrainerItemSelect,          // cards and items that make one grow
    SkillUpSelect,
    LimitBreakCardSelect, LimitBreakSenseSelect, LimitBreakItemSelect,
    SellCardSelect,
    ExternalCardSelect,                            // one card for another screen
    MaxLevelUpCardSelect,
};

enum class CardListBody { None = -1, Cards, Items, Skills, Senses };
enum class CardListFooter { None = -1, View, Exec, Skills, Senses, External };

struct CardListLook {
    CardListMode mode;
    float top;                                     // where the body begins, in units below the upper edge
    CardListBody body;
    CardListFooter footer;
    CardListSettings::SortPage sortPage = CardListSettings::SortPage::None;    // none: the one before stays
    std::optional<SelectInfoPlate::Parts> plate = {};
    bool isSortable = false;
    std::uint32_t explainId = 0;                   // for who sees it for the first time
    const char* execTextId = "";
};

const CardListLook& LookOf(CardListMode mode);
