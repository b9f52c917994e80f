/*
 * Fills the windows that show what the ladder's ranks bring, with shared helpers for rewards, term
 * texts and scrolling. The popup's Setup walks the ranks and copies a row for each, and the rows
 * look up the stadium tables and the player's standing themselves. Setup has to run before Show,
 * since it makes the rows and remembers the player's own, which the scrolling needs. The result
 * window uses the same kind of row for a single rank.
 */
#include "client/modes/vs/VsRewards.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/common/rewards/RewardLabel.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/RewardGroups.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Match.h"
#include "client/modes/vs/Stadiums.h"
#include "client/modes/vs/Vs.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Vs.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

STORED(VsModeRewardInfo, _imgStadiumRankIcon, _txtStadiumRank, _txtRankDown, _objNowRank, _objNotAttain, _objRankDownTop, _rankRewards, _levelItem)
STORED(VsModeAttainRewardInfo, _imgStadiumRankIcon, _txtStadiumRank, _txtRewardName, _reward, _objGetItem)
STORED(VsModeTopPopupObj, _rankTab, _rankList, _attainList, _rankItem, _attainItem, _txtDescription)
STORED(VsModeResultRewardInfo, _rank, _txtWarning, _btnOk)

using EventCommon::RewardData;
using Qm::TextResources::GetText;
using Qm::WorkData::Work;
using VsModeDataManager::getStadiumRankName;

namespace {

Qm::WorkData::Mode::Vs::UserWork user() { return Work::Mode().Vs().User(); }

// Places without a reward are hidden, in lists without taking room.
void show(Ref<Object> place, const RewardData* reward) {
    place->SetActive(reward);
    if (!reward) return;
    RewardLabel::ShowIcon(place->Find("Icon")->Get<Image>(), *reward);
    place->Find("Count")->Get<Text>()->SetText(Format("x{0}", reward->Num));
}

// Places and rewards are paired by index: with 3 places and 2 rewards the third place is hidden,
// while rewards beyond the last place are not shown.
void show(const std::vector<Ref<Object>>& places, const std::vector<RewardData>& rewards) {
    for (std::size_t i = 0; i < places.size(); ++i) show(places[i], i < rewards.size() ? &rewards[i] : nullptr);
}

// The copy is switched on here, so the original can stay inactive in the layout as a pattern.
Ref<Object> add(Ref<Object> original, Ref<Object> parent) {
    const auto row = Spawn(*original, parent);
    row->SetActive(true);
    return row;
}

}    // namespace

std::vector<RewardData> VsRewards::Of(std::uint32_t group) { return RewardData::Summed(RewardData::AllOf(Qm::RewardGroups::Of(group))); }

std::string VsRewards::WithNextTerm(std::string_view textId) {
    constexpr const char* DAYS[]{"TXT_CM__00063", "TXT_CM__00057", "TXT_CM__00058", "TXT_CM__00059", "TXT_CM__00060", "TXT_CM__00061", "TXT_CM__00062"};
    // Turned into local time before the weekday is taken, as the day itself can change with the
    // time zone.
    const DateTime start = Qm::HxTime::TransLocal(Work::Mode().Vs().NextTermStartDt());
    return Format(GetText(textId), GetText(DAYS[start.WeekDay()]), FormatDate(start, "H:mm"));
}

float VsRewards::PlaceToSee(float middle, float list, float view) {
    // With a list of 1000, a view of 400 and a middle of 500, 600 are hidden and (500 - 200) / 600
    // gives 0.5. A middle of 100 would come out above the top and is clamped to 1. A list that
    // fits its view gives 1 too, without dividing by zero.
    const float hidden = list - view;
    return hidden > 0 ? 1 - std::clamp((middle - view / 2) / hidden, 0.f, 1.f) : 1;
}

// ---- Rows ----------------------------------------------------------------------------------------------------------

void VsModeRewardInfo::Setup(std::uint32_t rank) {
    Qm::ShowPicture(_imgStadiumRankIcon, Qm::TextureLoader::StadiumRankIconAgent::Load(rank));
    _txtStadiumRank->SetText(getStadiumRankName(rank));
    if (_objNowRank) _objNowRank->SetActive(rank == user().VsStadiumRank());
    if (_objNotAttain) _objNotAttain->SetActive(rank > user().BestVsStadiumRank());
    _objRankDownTop->SetActive(false);

    int down = 0;                                      // where the level before leads at the end of the term
    // Levels count up from 1 until the table has no row, so a gap in them would end the list
    // early.
    for (std::uint32_t level = 1; const auto row = Stadiums::Find(rank, level); ++level) {
        if (level == 1) show(_rankRewards, VsRewards::Of(row->RankRewardGroupId()));
        if (const auto rewards = VsRewards::Of(row->LvRewardGroupId()); !rewards.empty()) {
            const auto item = add(_levelItem, _levelItem->Parent());
            item->SetSiblingIndex(0);                  // the highest level stands first
            item->Find("Level")->Get<Text>()->SetText(Format(GetText("TXT_VM__00008"), level));
            // A single reward takes the second place and leaves the first hidden. With two, the
            // comparison below yields index 1, so they stand in order; a third would not be shown.
            show(item->Find("First"), rewards.size() > 1 ? &rewards[0] : nullptr);
            show(item->Find("Second"), &rewards[rewards.size() > 1]);
        }
        // A new target ends a run of levels, so the text names the level before. If levels 1 to 3
        // lead to one target and level 4 to another, it says 3. The 0 at the start keeps level 1
        // from counting as a change, and for rank 1 the mark stays hidden.
        if (down > 0 && down != row->DownStadiumRankLvId()) {
            _txtRankDown->SetText(Format(GetText("TXT_VM__00067"), getStadiumRankName(rank), level - 1));
            _objRankDownTop->SetActive(rank > 1);
        }
        down = row->DownStadiumRankLvId();
    }
}

void VsModeAttainRewardInfo::Setup(std::uint32_t rank) {
    const auto row = Stadiums::Find(rank, 1);
    const auto rewards = row ? VsRewards::Of(row->BestRankRewardGroupId()) : std::vector<RewardData>();
    Qm::ShowPicture(_imgStadiumRankIcon, Qm::TextureLoader::StadiumRankIconAgent::Load(rank));
    _txtStadiumRank->SetText(getStadiumRankName(rank));
    _txtRewardName->SetText(rewards.empty() ? "" : rewards[0].GetRewardName(false));
    show(_reward, rewards.empty() ? nullptr : &rewards[0]);
    _objGetItem->SetActive(rank <= user().BestVsStadiumRank());
}

// ---- Windows -------------------------------------------------------------------------------------------------------

void VsModeTopPopupObj::Setup() {
    _rankTab->Changed.Add({this, &VsModeTopPopupObj::scrollNowRank});
    _txtDescription->SetText(VsRewards::WithNextTerm("TXT_VM__00041") + " " + GetText("TXT_VM__00019"));
    // Ranks are counted up to the first gap, then added downwards, which puts the highest on top.
    // Rank 1 gets no row among the rewards for reaching a rank.
    std::uint32_t rank = 1;
    while (Stadiums::Find(rank + 1, 1)) ++rank;
    for (; rank; --rank) {
        const auto row = add(_rankItem->Owner(), _rankList->Content());
        row->Get<VsModeRewardInfo>()->Setup(rank);
        if (rank == user().VsStadiumRank()) _ownRow = row;
        if (rank > 1) add(_attainItem->Owner(), _attainList->Content())->Get<VsModeAttainRewardInfo>()->Setup(rank);
    }
}

Routine VsModeTopPopupObj::Show() {
    if (IsOpened()) co_return;
    open();
    co_await EndOfFrame;                               // the lists have their sizes
    scrollNowRank();
    co_await closing();
}

// The lowest rank, which is reached first, stands at the end.
void VsModeTopPopupObj::scrollNowRank(bool) {
    _attainList->SetNormalizedPosition({0, 0});
    if (!_ownRow) return;
    // PlaceToSee measures downwards from the top, hence the turned sign.
    const float middle = -_ownRow->Place().Position().y;
    _rankList->SetNormalizedPosition({0, VsRewards::PlaceToSee(middle, _rankList->Content()->Place().Size().y, _rankList->Viewport()->Place().Size().y)});
}

Routine VsModeResultRewardInfo::Show(std::uint32_t rank) {
    constexpr double TO_READ = 1;
    _rank->Setup(rank);
    _txtWarning->SetText(VsRewards::WithNextTerm("TXT_VM__00056"));
    // Locked before the window opens, so the button takes no press until TO_READ has passed.
    _btnOk->Get<Button>()->SetInteractable(false);
    open({.title = Format(GetText("TXT_VM__00055"), getStadiumRankName(rank))});
    co_await Seconds(TO_READ);
    _btnOk->Get<Button>()->SetInteractable(true);
    co_await closing();
}
