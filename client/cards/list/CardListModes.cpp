/*
 * Gives each mode of the card list its fixed look: where the body begins, which body, footer, sort
 * page and plate belong to it, and which text its button has. A look is taken straight from the
 * table by the number of its mode.
 */
#include "client/cards/list/CardListModes.h"

namespace {

using enum CardListMode;
using Body = CardListBody;
using Footer = CardListFooter;
using Page = CardListSettings::SortPage;

constexpr SelectInfoPlate::Parts TRAINING{.max = 20, .coins = true}, SALE{.max = 20, .coins = true, .rarePt = true},
    CAP_RAISE{.max = 1, .rarePt = true}, LIMIT_BREAK{.max = 1, .coins = true, .fusion = true};

// The rows must stand in the order of CardListMode, because LookOf uses the mode's number as the
// index. SkillUpSelect is 4, so its row is the fifth.
const CardListLook LOOKS[] = {
    {None, 330, Body::None, Footer::None, Page::Top},
    {CardViewSelect, 330, Body::Cards, Footer::View, Page::Top, {}, true, 8},
    {TrainerCardSelect, 500, Body::Cards, Footer::Exec, Page::Sub, TRAINING, true, 10, "TXT_PC__EXEC_TRAINING"},
    {TrainerItemSelect, 500, Body::Items, Footer::Exec, Page::None, TRAINING, false, 10, "TXT_PC__EXEC_TRAINING"},
    {SkillUpSelect, 330, Body::Skills, Footer::Skills, Page::None, {}, false, 11},
    {LimitBreakCardSelect, 585, Body::Cards, Footer::Exec, Page::Fusion, LIMIT_BREAK, false, 9, "TXT_PC__EXEC_LIMIT_BREAK"},
    {LimitBreakSenseSelect, 542, Body::Senses, Footer::Senses},
    {LimitBreakItemSelect, 585, Body::Items, Footer::Exec, Page::None, LIMIT_BREAK, false, 9, "TXT_PC__EXEC_LIMIT_BREAK"},
    {SellCardSelect, 415, Body::Cards, Footer::Exec, Page::Sub, SALE, true, 17, "TXT_PC__EXEC_SALE"},
    {ExternalCardSelect, 330, Body::Cards, Footer::External, Page::Top, {}, true},
    {MaxLevelUpCardSelect, 415, Body::Cards, Footer::Exec, Page::Sub, CAP_RAISE, true, 0, "TXT_PC__EXEC_CAP_RAISE"},
};

}    // namespace

const CardListLook& LookOf(CardListMode mode) { return LOOKS[std::size_t(mode)]; }
