/*
 * Fills the page of one group of special matches: its header, the time left, its campaigns, a row
 * for each difficulty and the materials that those difficulties can bring. Init works from top to
 * bottom and pauses at its loads, so the rows appear one after another and the materials follow
 * the last of them. Both lists are emptied before they are filled, so a later Init for another
 * group leaves no old rows behind.
 */
#include "client/modes/sp_match/SPMatchDifficultPage.h"

#include "client/assets/pictures/Agent.h"
#include "client/common/DrxCommon.h"
#include "client/common/events/CommonCampaignInfo.h"
#include "client/common/events/ScrollFit.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpMatch.h"
#include "engine/ui/Text.h"

STORED(SPMatchDifficultPage, _txtGroupName, _txtLimitTime, _imgHeader, _objCampaign, _scrSecond, _objLoopTopSecond, _objLoopItemSecond, _objItemListTop,
       _objItemListLoopTop, _objItemListLoopItem)

using namespace Qm;
using WorkData::Work;

namespace {

void clear(Ref<Object> list) {
    for (const auto old : list->Children()) Destroy(old);
}

}    // namespace

Routine SPMatchDifficultPage::Init(std::uint32_t groupId, Callback<std::uint32_t> chosen) {
    _txtGroupName->SetText(MasterData::SpMatchGroup[groupId].SpMatchGroupName());
    ShowSprite(_imgHeader, co_await TextureLoader::AgentBase::Load(SP_MATCH_HEADER_BUNDLE, Format(SPMatchPage::IsSkill() ? "skill_img_TAB_{0}_etc" : "Guerrilla_img_TAB_{0}_etc", groupId)));
    // The countdown of the group shown before must end first, or two of them would write to
    // _txtLimitTime.
    _corDifficultLimitTime.Stop();
    const auto end = SpecialMatches::OpenUntil(groupId);
    if (end) _corDifficultLimitTime = Start(DrxCommon().showLimitTime(_txtLimitTime, *end, TextResources::GetText("TXT_GM__00003")));
    ShowCampaigns(_objCampaign, groupId, Alignment::MIDDLE_CENTER);

    clear(_objLoopTopSecond);
    for (const auto matchId : SpecialMatches::DifficultiesOf(groupId)) {
        const auto row = Spawn(*_objLoopItemSecond->Owner(), _objLoopTopSecond);
        row->SetActive(true);
        // The click keeps its own copies of chosen and matchId, since a tap can come long after
        // Init has returned.
        co_await row->Get<SPMatchDifficultInfo>()->Setup(matchId, {this, [=] { chosen(matchId); }});
    }
    showItemList(groupId);
    co_await ScrollFit::checkScrollSize(_scrSecond);
}

void SPMatchDifficultPage::showItemList(std::uint32_t groupId) {
    std::vector<EventCommon::RewardData> items;
    // A material that several difficulties can bring is listed once, as it was first found.
    for (const auto matchId : SpecialMatches::DifficultiesOf(groupId))
        for (auto& item : SpecialMatches::MaterialsOf(matchId))
            if (std::ranges::none_of(items, [&](auto& other) { return other.IsCategoryEqual(item); })) items.push_back(item);
    // Cat2 falls and Cat3 rises: (5, 2), (3, 1), (5, 1) become (5, 1), (5, 2), (3, 1). Cat2 is
    // widened to a signed type before the minus, as an unsigned value would wrap.
    std::ranges::sort(items, {}, [](auto& item) { return std::pair(-std::int64_t(item.Cat2), item.Cat3); });

    // ShowItemList shows the list even if it is empty; for skill matches one item is enough
    // without it.
    _objItemListTop->SetActive(Work::Mode().SpMatch().SkillAndGuerrillaMatchGroups()[groupId].ShowItemList() || (SPMatchPage::IsSkill() && !items.empty()));
    clear(_objItemListLoopTop);
    for (auto& item : items) {
        const auto row = Spawn(*_objItemListLoopItem->Owner(), _objItemListLoopTop);
        row->SetActive(true);
        row->Get<SPMatchItemInfo>()->Setup(item);
    }
}
