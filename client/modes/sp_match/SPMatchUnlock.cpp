// A key opens a group for half an hour, and the list shows how.
#include "client/common/rewards/ItemUtil.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/modes/sp_match/SPMatchBaseObj.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/enums/Item.h"
#include "engine/anim/Motion.h"
#include "engine/text/Format.h"

using namespace Qm;

namespace {

// What the server opens begins at once, or a few seconds later. Nobody is kept for longer.
Routine waitFor(DateTime begin) {
    constexpr double LONGEST_WAIT = 10;
    // The limit is measured on the world's clock and not on HxTime, so the wait ends even if
    // HxTime doesn't reach the begin.
    const double end = World::Time() + LONGEST_WAIT;
    co_await Until([=] { return HxTime::GetNowJST() >= begin || World::Time() > end; });
}

// The text gets three values in this order: the name of the key, the minutes it opens a group for,
// and the name of the group.
std::string question(std::uint32_t groupId) {
    const auto key = ItemUtil::GetRewardName(CSDEF::REWARD::CATE::ITEM, std::uint32_t(CSDEF::ITEM::CATE::SP_MATCH_UNLOCK), CSDEF::ITEM::SP_MATCH_UNLOCK_ITEM_ID);
    return Format(TextResources::GetText("TXT_GM__00004"), key, CSDEF::ITEM::SP_MATCH_UNLOCK_MINUTES, MasterData::SpMatchGroup[groupId].SpMatchGroupName());
}

}    // namespace

Routine SPMatchBaseObj::doConfirm(std::uint32_t groupId) {
    const auto busy = _busy.Take();
    auto menu = MenuManager::TakeNonInteractable();
    const int answer = co_await DialogManager::Instance()->Ask({.message = question(groupId), .templ = DialogManager::TemplateType::CancelOk, .backKey = 0, .height = 300});
    // Only the answer 1 goes on. The keys are counted after the dialog, so the number is the one
    // at the moment of use.
    if (answer != 1 || !SpecialMatches::KeyCount()) co_return;
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::SpMatch::UseSpMatchUnlockItem{.SpMatchGroupId = groupId});
    if (reply.HasError) co_return;
    // The wait has to come before OpenUntil and init, or a group whose time begins in a few
    // seconds would still count as closed.
    co_await waitFor(SpecialMatches::BeginOfNewestTime(groupId));
    _viewPageNumber = 0;
    // False if the wait ran out before the group opened. The list is then built without a group to
    // animate, and startOpenAnime is skipped.
    const bool isOpen = SpecialMatches::OpenUntil(groupId).has_value();
    co_await init(isOpen ? groupId : 0);
    // Menus are given back before the animation, while busy is held until the whole routine
    // returns.
    menu = {};
    if (isOpen) co_await startOpenAnime(groupId);
}

// The key flies to the lock, and the shutter rolls up.
Routine SPMatchBaseObj::startOpenAnime(std::uint32_t groupId) {
    constexpr double FLIGHT = 0.4;
    const auto row = std::ranges::find(_groups, groupId, [](auto& each) { return each->Group().id; });
    if (row == _groups.end()) co_return;
    // The Ref is copied out of the vector, since an iterator wouldn't survive a change of _groups
    // during the awaits below.
    const auto group = *row;
    const auto key = _objOpenItemAnime->Owner();
    key->Place().SetWorldPosition(_objItemNum->Place().WorldPosition());
    key->SetActive(true);
    if (co_await _objOpenItemAnime->Load(SP_MATCH_MAIN_BUNDLE, "Match_eff_skill_unlock01_vanim", "Match_eff_skill_unlock01_info")) {
        const Vec3 lock = group->LockPosition();
        // The flight isn't awaited: its 0.4 seconds run beside the key's animation, and only the
        // end of Play is waited for.
        Move(key, Way::TO, {.x = lock.x, .y = lock.y, .inWorld = true}, {.seconds = FLIGHT, .ease = "easeInOutQuad"});
        co_await _objOpenItemAnime->Play("keyEnd");
    }
    // Also reached when the key's animation couldn't be loaded. The flight is left out then, but
    // the row is still unlocked.
    key->SetActive(false);
    co_await group->Unlock();
}

// Only "seUnlock01" has a sound here; other stages of the key pass without effect.
void SPMatchBaseObj::onKeyStage(const std::string& stage) {
    if (stage == "seUnlock01") Tonvi::AudioManager::Play(SoundManager::SE_LB_TAP);
}
