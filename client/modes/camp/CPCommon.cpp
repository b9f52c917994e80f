/*
 * Holds what the camp's screens share: its days and matches, the sliding of objects, the rules for
 * which cards can do a practice, and the split of cards into pages. GetCandidates tests whole
 * cards, GetSkillUpableList the single skills of one. The page functions work as a ring, so
 * callers may pass a page before the first or after the last.
 */
#include "client/modes/camp/CPCommon.h"

#include "client/common/cards/CardLevel.h"
#include "client/common/cards/CardSkill.h"
#include "client/common/cards/OwnCard.h"
#include "client/deck/CardSorting.h"
#include "client/framework/ui/BgManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Store.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Camp.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/anim/Motion.h"

using namespace Qm;
using WorkData::Work;

namespace CPCommon {

EventCommon::Days GetEventDays() {
    const auto camp = Work::Mode().Camp();
    // The end of the event fills both middle places, so no time lies between them.
    return {camp.EventStartDt(), camp.EventEndDt(), camp.EventEndDt(), camp.EventRewardEndDt()};
}

WorkData::Mode::Camp::MatchWork GetMatchWork(int difficulty) {
    int place = 0;
    // Counts from 1, so 2 gives the second match; 0 or a number beyond the last gives the empty
    // node.
    for (const auto match : Work::Mode().Camp().Matchs()) if (++place == difficulty) return match;
    return {};
}

Routine SetBg() { return BgManager::Instance()->ShowPicture(BUNDLE_PATH, "CP_img_bg", true); }

// ---- Sliding -------------------------------------------------------------------------------------------------------

constexpr double SLIDE_SEC = 0.2, APART_SEC = 0.05;
constexpr char SLIDE[] = "slide";

// Both ways are offsets from where a thing stands at the call, so it must be at its resting place
// then.
static Routine slide(std::vector<Ref<Object>> things, Vec2 from, Vec2 to) {
    double delay = 0;
    for (const auto thing : things) {
        const Vec3 rest = thing->Place().Position();
        const auto move = [thing, rest](Vec2 way) { thing->Place().SetPosition(rest + Vec3(way.x, way.y, 0)); };
        // Moved before it is switched on, or it would show at its resting place first.
        move(from);
        thing->SetActive(true);
        // Each starts 0.05 seconds after the one before: three things start at 0, 0.05 and 0.1,
        // and the last arrives at 0.3.
        TweenBetween<Vec2>(thing, {.seconds = SLIDE_SEC, .ease = "easeOutCubic", .delay = delay, .name = SLIDE}, from, to, {thing, move});
        delay += APART_SEC;
    }
    // A thing that is gone meanwhile no longer holds up the wait.
    co_await Until([&] { return std::ranges::none_of(things, [](auto thing) { return thing && HasTween(thing, SLIDE); }); });
}

Routine SlideIn(std::vector<Ref<Object>> things, Vec2 from) { co_await slide(things, from, {}); }

Routine SlideOut(std::vector<Ref<Object>> things, Vec2 to) {
    co_await slide(things, {}, to);
    for (const auto thing : things) {
        thing->SetActive(false);
        // Takes the offset back once hidden, since the next slide reads this position as the
        // resting place.
        thing->Place().SetPosition(thing->Place().Position() - Vec3(to.x, to.y, 0));
    }
}

// ---- Practice ------------------------------------------------------------------------------------------------------

static bool canDo(std::uint64_t userCardId, const MasterCoinStorePracticeItem& practice) {
    using enum CSDEF::CAMP::PRACTICE_CAT;
    switch (practice.PracticeCat()) {
        case TRAINING: return CardUtil::IsTrainable(userCardId);
        // The skill has to stand one level below Cond2: 3 asks for level 2.
        case SKILL_UP: return CardUtil::IsSkillUpable(userCardId, CardUtil::RANK(practice.Cond1()), int(practice.Cond2()) - 1);
        case SENSE_LOTTERY: {
            const std::uint32_t grade = MasterData::Card[CardUtil::GetCardId(userCardId)].CardGrade();
            // Both limits are inclusive: 3 and 5 admit grades 3 to 5. Cond2 of 0 leaves the top
            // open, Cond1 of 0 admits every grade.
            return !practice.Cond1() || (grade >= practice.Cond1() && (!practice.Cond2() || grade <= practice.Cond2()));
        }
        default: return false;
    }
}

std::vector<std::uint64_t> GetCandidates(const MasterCoinStorePracticeItem& practice) {
    using namespace LocalCardData;
    auto cards = GetSortedList(getLocalCardData(DATA_TYPE::DECK_USER), SORT::GRADE, false);
    // Erasing keeps the sorted order of the cards that remain.
    std::erase_if(cards, [&](auto id) { return !canDo(id, practice); });
    return cards;
}

std::array<bool, 3> GetSkillUpableList(std::uint64_t userCardId, const MasterCoinStorePracticeItem& practice) {
    const auto card = CardUtil::GetUserCard(userCardId);
    const auto ids = CardUtil::GetSPSkillIds(card.CardId());
    const auto levels = CardUtil::GetSPSkillLvs(card);
    std::array<bool, 3> upable{};
    // The same place in ids and levels means the same skill. An empty place has id 0 and is ruled
    // out before its rank is looked up.
    for (std::size_t i = 0; i < upable.size(); ++i)
        upable[i] = ids[i] && (!practice.Cond1() || std::uint32_t(MasterData::CardSpSkill[ids[i]].SpSkillRank()) == practice.Cond1()) &&
                    (!practice.Cond2() || std::uint32_t(levels[i]) == practice.Cond2() - 1);
    return upable;
}

// Rounds up: 0 cards make 0 pages, 12 make 1, 13 make 2.
int PagesOf(std::size_t cards) { return (int(cards) + PAGE_ICON_NUM - 1) / PAGE_ICON_NUM; }

std::vector<std::uint64_t> CardsOnPage(const std::vector<std::uint64_t>& cards, int page) {
    // At least 1, as the remainder by 0 is undefined. With 25 cards, page -1 becomes 2 and starts
    // at card 24; the end is cut to 25.
    const int pages = std::max(PagesOf(cards.size()), 1), first = ((page % pages) + pages) % pages * PAGE_ICON_NUM;
    return {cards.begin() + first, cards.begin() + std::min(first + PAGE_ICON_NUM, int(cards.size()))};
}

}    // namespace CPCommon
