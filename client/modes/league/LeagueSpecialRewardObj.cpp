/*
 * Lists what the league gives on three pages: by points, by division for each day, and by division
 * at the end. Show() turns the work data into plain Reward records, fill() spawns a row for each
 * of them, and the row spawns an item for each reward in it. The player's own band and division
 * are marked from what he has uncovered so far, so the window doesn't give away results that he
 * hasn't seen. After a frame the first two pages scroll to the marked row.
 */
#include "client/modes/league/LeagueSpecialRewardObj.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/common/DrxCommon.h"
#include "client/common/rewards/RewardLabel.h"
#include "client/common/widgets/lists/ScrollRectExtension.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/util/Texts.h"
#include "client/master/RewardGroups.h"
#include "client/master/tables/Gacha.h"
#include "client/modes/league/League.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpLeague.h"
#include "engine/text/Format.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(LeagueSpecialRewardItemObj, _image, _text, _emptyText)
STORED(LeagueSpecialRewardRewardObj, _content, _content2, _nowIcon, _item, _divisionIcon, _targetText)
STORED(LeagueSpecialRewardObj, _lists, _rows, _point, _caution)

using namespace Qm;
using namespace menu::league::SpLeague2WorkEx;
using CSDEF::SP_LEAGUE::DIV;
using EventCommon::RewardData;
using Reward = LeagueSpecialRewardRewardObj::Reward;
using TextResources::GetText;

// ---- A row ---------------------------------------------------------------------------------------------------------

void LeagueSpecialRewardItemObj::SetItem(const RewardData& reward) {
    // Coins get a text of their own with the number; the other categories take their name from
    // DrxCommon.
    const bool isCoin = reward.Cat1 == EventCommon::CATE::STORE_COIN;
    _emptyText->Owner()->SetActive(false);
    _text->SetText(isCoin ? Format(GetText("TXT_NB__00056"), reward.Num) : DrxCommon::GetRewardName(reward.Cat1, reward.Cat2, reward.Cat3, reward.Num));
    RewardLabel::ShowIcon(_image, reward);
}

void LeagueSpecialRewardItemObj::SetEmpty() {
    _image->Owner()->SetActive(false);
    _text->Owner()->SetActive(false);
    _emptyText->Owner()->SetActive(true);
}

void LeagueSpecialRewardRewardObj::SetReward(const Reward& reward) {
    // The pages use differently built rows, so a reference that a row lacks is null and its part
    // is passed over. _content and _item are needed in all of them.
    if (_divisionIcon) ShowPicture(_divisionIcon, TextureLoader::SpLeagueIconAgent::Load(reward.division, true));
    if (_targetText) _targetText->SetText(reward.target);
    if (_nowIcon) _nowIcon->SetActive(reward.isNow);
    fill(_content, reward.items);
    if (_content2) fill(_content2, reward.others);
}

void LeagueSpecialRewardRewardObj::fill(Ref<Object> list, const std::vector<RewardData>& rewards) {
    const auto add = [&] {
        const auto item = Spawn(*_item->Owner(), list);
        item->SetActive(true);
        return item->Get<LeagueSpecialRewardItemObj>();
    };
    // A division without rewards gets one item that says so instead of a blank space; the loop
    // below then does nothing.
    if (rewards.empty()) add()->SetEmpty();
    for (auto& reward : rewards) add()->SetItem(reward);
}

// ---- The pages -----------------------------------------------------------------------------------------------------

namespace {

auto league() { return WorkData::Work::Mode().SpLeague2(); }

// Points of sections that the player hasn't seen don't count yet.
std::uint32_t shownPoints() { return IsShownAll(league().MaxDay()) ? league().TotalWinPt() : TotalShownPoint(); }

DIV shownDivision() {
    const Day day = LastShownAnyDay();
    // While sections of the latest day are still covered, the division from before that day is
    // given. With day 3 half uncovered this is PrevDiv of day 3, and Div once all of it has been
    // seen. If nothing has been seen yet, it is NONE.
    return !day ? DIV::NONE : IsShownAll(day) ? league().Days()[day].Div() : league().Days()[day].PrevDiv();
}

std::vector<Reward> forPoints() {
    std::vector<Reward> rewards;
    auto bands = RewardGroups::Bands(league().WinPointRewardGroupId());
    std::ranges::sort(bands, {}, [](auto& band) { return std::pair(band.Start, band.End); });
    const std::uint32_t points = shownPoints();
    // Both ends belong to the band: with bands 0 to 4 and 5 to 9, 5 points mark the second. A band
    // that starts and ends at 10 is written as a plain 10.
    for (auto& [start, end, items] : bands)
        rewards.push_back({.target = start == end ? std::to_string(start) : Format(GetText("TXT_LL__00103"), start, end), .items = RewardData::AllOf(items),
                           .isNow = start <= points && points <= end});
    return rewards;
}

// The highest division first.
std::vector<Reward> forDivisions(const auto& divisions, const auto& read) {
    std::vector<Reward> rewards;
    auto keys = divisions.GetKeys();
    std::ranges::sort(keys, std::greater());
    for (const auto key : keys) {
        Reward reward{.division = DIV(key), .target = LeagueDataManager::getSpDivisionName(DIV(key))};
        read(reward, divisions[key]);
        rewards.push_back(std::move(reward));
    }
    return rewards;
}

}    // namespace

void LeagueSpecialRewardObj::fill(std::size_t page, const std::vector<Reward>& rewards) {
    // The page number picks the list and the row template together, so _lists and _rows must be in
    // the same order. at() throws if either is too short.
    const auto list = _lists.at(page);
    for (auto old : list->Content()->Children()) Destroy(old);
    for (auto& reward : rewards) {
        const auto row = Spawn(*_rows.at(page)->Owner(), list->Content());
        row->SetActive(true);
        row->Get<LeagueSpecialRewardRewardObj>()->SetReward(reward);
    }
}

void LeagueSpecialRewardObj::showCaution() {
    // Needs an entry and a start of the reward period that has passed; otherwise the text is
    // emptied. The comparison is made in JST, while the date shown is turned into local time.
    const bool isDue = league().IsEntry() && league().ReceiveRewardStartDt() <= HxTime::GetNowJST();
    _caution->SetText(isDue ? Format(GetText("TXT_LL__00071"), Util::GetDateString(HxTime::TransLocal(league().ReceiveRewardEndDt()), GetText("TXT_CM__00108"))) : "");
}

Routine LeagueSpecialRewardObj::Show() {
    if (IsOpened()) co_return;
    // These values are the indices into _lists and _rows, so their order has to match what is
    // stored there.
    enum Page { POINTS, DAYS, END };
    // Kept in variables, as are the days below, because the loop at the end looks for the marked
    // row in them. The END page marks none and can be passed on directly.
    const auto points = forPoints();
    // The division is worked out once, when the lambda is made, and not again for each row.
    const auto days = forDivisions(league().UpDownRewards(), [now = shownDivision()](Reward& reward, const auto& work) {
        reward.items = RewardData::AllOf(work.PromotionRewards());
        reward.others = RewardData::AllOf(work.StayingRewards());
        reward.isNow = reward.division == now;
    });
    fill(POINTS, points);
    fill(DAYS, days);
    fill(END, forDivisions(league().LastDivRewards(), [](Reward& reward, const auto& work) { reward.items = RewardData::AllOf(work.Rewards()); }));
    _point->SetText(std::to_string(shownPoints()));
    showCaution();
    open();
    co_await EndOfFrame;                               // the lists have their sizes
    for (const auto& [page, rewards] : {std::pair(POINTS, &points), {DAYS, &days}}) {
        const auto now = std::ranges::find_if(*rewards, &Reward::isNow);
        // The rows were spawned in the order of the rewards, so the place in the one is the place
        // in the other: the third reward has index 2 and so has its row. If none is marked, the
        // list stays where it is.
        if (now != rewards->end()) UI::ScrollRectExtension::EnsureVisible(_lists[page], _lists[page]->Content()->Children()[std::size_t(now - rewards->begin())]);
    }
}
