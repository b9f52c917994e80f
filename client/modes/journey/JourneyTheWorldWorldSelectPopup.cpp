/*
 * Fills the six places of a page with the stamps of successive worlds and turns from page to page
 * behind a film. InitData has to run before SetUpWorldSelect, since showStamps hands the stored
 * callback on to the stamps. _startWorldId tells the page and _nowWorldId the lit stamp; they are
 * kept apart, so turning pages doesn't change which world counts as the present one. For a new
 * world, HideStamp empties its place and StampIt fills it again, both on the page that holds it.
 */
#include "client/modes/journey/JourneyTheWorldWorldSelectPopup.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/common/widgets/moving/ScaleInOutMenuAnimation.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Jw.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

STORED(JourneyTheWorldStampInfo, _objStampTop, _objInfoTop, _objNowEffect, _objScaleInScript, _btnWorldStamp, _imgStamp, _txtWorldName, _txtStarNum)
HANDLERS(JourneyTheWorldStampInfo, OnClickStamp)
STORED(JourneyTheWorldWorldSelectPopup, _stamps, _objPagingTop, _objLabelTap, _txtPage, _btnStampLeft, _btnStampRight, _pageVanim)
HANDLERS(JourneyTheWorldWorldSelectPopup, OnClickWorldStampLeft, OnClickWorldStampRight)

using namespace JourneyTheWorldDataManager;
using Qm::SoundManager;
using Qm::TextResources::GetText;
using Tonvi::AudioManager::Play;

// ---- A stamp -------------------------------------------------------------------------------------------------------

void JourneyTheWorldStampInfo::InitData(std::uint32_t worldId, Callback<std::uint32_t> onSelected) {
    const Stars stars = StarsOf(worldId);
    _selfWorldId = worldId;
    _onSelected = std::move(onSelected);
    _txtWorldName->SetText(Format(GetText("TXT_JW__00002"), worldId));
    _txtStarNum->SetText(Format("{0}/{1}", stars.achieved, stars.all));
    Qm::ShowPicture(_imgStamp, Qm::TextureLoader::JwWorldStampAgent::Load(worldId));
    // The places are used again on each page, so whatever Hide switched off is switched on here.
    // The now effect isn't touched; showStamps sets it afterwards.
    _objStampTop->SetAlpha(1);
    _btnWorldStamp->SetInteractable(true);
    ChangeInfoShow(true);
}

void JourneyTheWorldStampInfo::Hide() {
    _objStampTop->SetAlpha(0);
    _objNowEffect->SetAlpha(0);
    _btnWorldStamp->SetInteractable(false);
    ChangeInfoShow(false);
}

void JourneyTheWorldStampInfo::ChangeInfoShow(bool bShow) { _objInfoTop->SetAlpha(bShow ? 1.f : 0.f); }
void JourneyTheWorldStampInfo::ChangeNowEffectShow(std::uint32_t worldId) {
    // A hidden stamp still has the number of the world it showed before. If world 3 is the present
    // one and the next page has no world 9, the third place still says 3 and would light up
    // without this check.
    const bool isThere = _objStampTop->Alpha() > 0;
    _objNowEffect->SetAlpha(isThere && worldId == _selfWorldId ? 1.f : 0.f);
}

Routine JourneyTheWorldStampInfo::Stamp() {
    _btnWorldStamp->SetInteractable(true);
    co_await _objScaleInScript->doScale();
}

// ---- The pages -----------------------------------------------------------------------------------------------------

void JourneyTheWorldWorldSelectPopup::InitData(Callback<std::uint32_t> onSelected) {
    constexpr char BUNDLE[] = "qm/menu/match/jw/journey_the_world_vanim/match_ani_jw_passport_open_vanim";
    // While a page turns, the stamps still stand for the old page although _startWorldId is
    // already that of the new one, so clicks on them are dropped.
    _onSelected = {this, [this, onSelected](std::uint32_t worldId) { if (!_turning) onSelected(worldId); }};
    changeLabelTapShow(false);
    Start(_pageVanim->Load(BUNDLE, "Match_ani_jw_passport_open_vanim", "Match_ani_jw_passport_open_info"));
}

void JourneyTheWorldWorldSelectPopup::SetUpWorldSelect(std::uint32_t worldId) {
    // A turn that is still running would go on to fill the stamps at its own time.
    _turning.Stop();
    _nowWorldId = worldId;
    _startWorldId = GetStartWorldId(worldId);
    showPaging();
    showStamps();
}

void JourneyTheWorldWorldSelectPopup::ChangeNowEffectShow(std::uint32_t worldId) {
    _nowWorldId = worldId;
    for (auto& stamp : _stamps) stamp->ChangeNowEffectShow(worldId);
}

void JourneyTheWorldWorldSelectPopup::showPaging() {
    // Worlds count from 1, pages from 0: with six on a page and 14 as the last world, a page that
    // starts at 7 has index 1 and last is 2, shown as "2/3".
    const std::uint32_t index = (_startWorldId - 1) / WORLD_SELECT_PAGE_ITEM_MAX, last = (ReachedWorlds().last - 1) / WORLD_SELECT_PAGE_ITEM_MAX;
    _txtPage->SetText(Format("{0}/{1}", index + 1, last + 1));
    _btnStampLeft->SetInteractable(_startWorldId > ReachedWorlds().first);
    _btnStampRight->SetInteractable(index < last);
    _objPagingTop->SetActive(last > 0);
}

void JourneyTheWorldWorldSelectPopup::showStamps() {
    for (std::uint32_t i = 0; i < _stamps.size(); ++i) {
        const std::uint32_t worldId = _startWorldId + i;
        if (Qm::WorkData::Work::Mode().Jw().Worlds()[worldId].Exists()) _stamps[i]->InitData(worldId, _onSelected);
        else _stamps[i]->Hide();
    }
    // Must follow the loop, because it compares the numbers that InitData has just given to the
    // stamps.
    ChangeNowEffectShow(_nowWorldId);
}

void JourneyTheWorldWorldSelectPopup::OnClickWorldStampLeft() { turnTo(std::int64_t(_startWorldId) - WORLD_SELECT_PAGE_ITEM_MAX); }
void JourneyTheWorldWorldSelectPopup::OnClickWorldStampRight() { turnTo(std::int64_t(_startWorldId) + WORLD_SELECT_PAGE_ITEM_MAX); }

// Does not check the range itself: showPaging keeps it by disabling the button at either end. The
// number and the buttons change at once, the stamps later in turn.
void JourneyTheWorldWorldSelectPopup::turnTo(std::int64_t startWorldId) {
    if (_turning) return;
    const bool isRight = startWorldId > _startWorldId;
    _startWorldId = std::uint32_t(startWorldId);
    Play(SoundManager::SE_SWITCH);
    showPaging();
    _turning = Start(turn(isRight));
}

// The film covers the page before its stamps change. Without it they change at once.
Routine JourneyTheWorldWorldSelectPopup::turn(bool isRight) {
    _pageVanim->Rest();
    _pageVanim->ShowFrame("_root.mc_passport", isRight ? "fr_2" : "fr_1");
    _pageVanim->PlayFrom("strt_frame");
    co_await _pageVanim->Wait(isRight ? "stampBefore" : "stampAfter");
    showStamps();
    // _turning lasts until the page lies flat, which keeps further clicks out until then.
    co_await _pageVanim->Wait("pageEnd");
}

// ---- A new one -----------------------------------------------------------------------------------------------------

Ref<JourneyTheWorldStampInfo> JourneyTheWorldWorldSelectPopup::stampOf(std::uint32_t worldId) const { return _stamps.at((worldId - 1) % WORLD_SELECT_PAGE_ITEM_MAX); }

void JourneyTheWorldWorldSelectPopup::HideStamp(std::uint32_t worldId) { stampOf(worldId)->Hide(); }

Routine JourneyTheWorldWorldSelectPopup::StampIt(std::uint32_t worldId) {
    const auto stamp = stampOf(worldId);
    co_await stamp->Stamp();
    Play(SoundManager::SE_SP_UNLOCK01);
    stamp->ChangeInfoShow(true);
    ChangeNowEffectShow(worldId);
    co_await Seconds(1);
}
