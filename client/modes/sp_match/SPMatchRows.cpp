/*
 * Fills the rows of the special match screens and plays the unlocking of a group. A group row gets
 * its state and time from SpecialMatches::Group in Setup, which also connects the button and the
 * stages of the opening animation, so Setup has to come before Unlock. The shadow over the row is
 * more than decoration: IsCovered reads it back, and Flicker depends on it. The pictures are
 * awaited at the end of each Setup that loads one, when texts, buttons and icons are already in
 * place.
 */
#include "client/modes/sp_match/SPMatchRows.h"

#include "client/assets/pictures/Agent.h"
#include "client/common/DrxCommon.h"
#include "client/common/events/CommonCampaignInfo.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/common/rewards/RewardLabel.h"
#include "client/common/widgets/buttons/ButtonAction.h"
#include "client/common/widgets/buttons/ButtonScroll.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/EpReward.h"
#include "client/net/HxTime.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpMatch.h"
#include "engine/anim/Animator.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(SPMatchInfo, _objLimitTime, _objNextTime, _txtTitle, _txtLimitTime, _txtNextTime, _imgSkillMatch, _neon, _objShadow, _objLock, _objCampaign, _objOpenAnime,
       _objLastOpenAnime, _btnSkillMatch)
STORED(SPMatchDifficultInfo, _objLineEasy, _objLineNormal, _objLineHard, _txtGcCost, _imgDifficult, _imgItemIcons, _btnSelectDifficult)
STORED(SPMatchItemInfo, _imgItemIcon, _txtItemNum)

using namespace Qm;
using SpecialMatches::State;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;

// The bar is switched off first and gets its campaigns only if at least one of them has a name.
// With no campaign, or only nameless ones, it stays hidden.
void ShowCampaigns(Ref<CommonCampaignInfo> bar, std::uint32_t groupId, Alignment align) {
    const auto campaigns = SpecialMatches::CampaignsOf(groupId);
    bar->Owner()->SetActive(false);
    if (std::ranges::any_of(campaigns, [](auto& each) { return !MasterData::Campaign[each.CampaignId()].CampaignName().empty(); }))
        bar->setCampaignInfo(campaigns, align, false);
}

// ---- A group ---------------------------------------------------------------------------------------------------------

Routine SPMatchInfo::Setup(SpecialMatches::Group group, Ref<Component> screen, Callback<> clicked) {
    _group = group;
    const bool isOpen = group.state == State::OPEN;
    _txtTitle->SetText(MasterData::SpMatchGroup[group.id].SpMatchGroupName());
    _btnSkillMatch->AddClickEvent(std::move(clicked));
    // Unlock only starts the animation; its sounds and the lifting of the shadow hang on this
    // connection.
    _objOpenAnime->Reached.Add({this, &SPMatchInfo::onStage});
    // A group that isn't open can still be tapped while the player has a key, as the tap may lead
    // to spending it.
    _btnSkillMatch->Owner()->Get<ButtonAction>()->SetEnabled(isOpen || SpecialMatches::KeyCount());
    _objShadow->SetActive(!isOpen);
    _objLimitTime->SetActive(isOpen);
    // A closed group whose next opening isn't known shows neither of the two times.
    _objNextTime->SetActive(!isOpen && group.time);
    // The countdown runs on the screen and not on this row. The one time in the group means its
    // end if it is open, else its next start, so text and label are chosen by the same flag.
    if (group.time) screen->Start(DrxCommon().showLimitTime(isOpen ? _txtLimitTime : _txtNextTime, *group.time, GetText(isOpen ? "TXT_GM__00003" : "TXT_GM__00005")));
    const auto work = Work::Mode().SpMatch();
    // Just one group can carry this mark: the last one unlocked, while it is open and until the
    // effect's own end, which is checked apart from the group's closing time.
    _objLastOpenAnime->SetActive(isOpen && work.LastUnlockSpMatchGroupId() == group.id && HxTime::GetNowJST() < work.LastUnlockEffectEndDt());
    ShowCampaigns(_objCampaign, group.id, Alignment::MIDDLE_LEFT);
    const char* picture = SPMatchPage::IsSkill() ? "Skill_img_{0}_etc" : "Guerrilla_img_{0}_etc";
    ShowSprite(_imgSkillMatch, co_await TextureLoader::AgentBase::Load(SP_MATCH_MAIN_BUNDLE, Format(picture, group.id)));
}

bool SPMatchInfo::IsCovered() const { return _objShadow->IsOn(); }
void SPMatchInfo::Cover() { _objShadow->SetActive(true); }
Vec3 SPMatchInfo::LockPosition() const { return _objLock->Place().WorldPosition(); }

// A covered row stays dark, so whoever wants it to flicker has to lift the shadow first, as
// onStage does.
void SPMatchInfo::Flicker() {
    if (!IsCovered()) _neon->SetTrigger("flicker");
}

// The shadow normally goes in the middle of the animation, when onStage hears "playUnlock". If the
// load fails, the animation is skipped, but the row still ends up uncovered.
Routine SPMatchInfo::Unlock() {
    _objOpenAnime->Owner()->SetActive(true);
    if (co_await _objOpenAnime->Load(SP_MATCH_MAIN_BUNDLE, "Match_eff_skill_unlock02_vanim", "Match_eff_skill_unlock02_info")) co_await _objOpenAnime->Play("unlockEnd");
    _objOpenAnime->Owner()->SetActive(false);
    // Needed when "playUnlock" never came; after it, this changes nothing.
    _objShadow->SetActive(false);
}

void SPMatchInfo::onStage(const std::string& stage) {
    if (stage == "seFlash") Play(SoundManager::SE_GC_FLASH1);
    if (stage == "seUnlock02") Play(SoundManager::SE_GC_EXP1), Play(SoundManager::SE_SP_UNLOCK01);
    // The stages above only make sounds; this one goes on to change the row.
    if (stage != "playUnlock") return;
    _objShadow->SetActive(false);
    Flicker();
}

// ---- A difficulty ----------------------------------------------------------------------------------------------------

Routine SPMatchDifficultInfo::Setup(std::uint32_t matchId, Callback<> clicked) {
    const auto match = MasterData::SpMatch[matchId];
    const auto difficulty = match.Difficulty();
    _btnSelectDifficult->AddClickEvent(std::move(clicked));
    _objLineEasy->SetActive(difficulty == 1);
    _objLineNormal->SetActive(difficulty == 2);
    // Any difficulty other than 1 and 2 gets the hard line, so exactly one of the three lines is
    // on.
    _objLineHard->SetActive(difficulty != 1 && difficulty != 2);
    // The price is shown after the discounts of the group's campaigns, by the same calculation
    // that setInfo uses for the cost of the match.
    _txtGcCost->SetText(std::to_string(MatchDataManager::DiscountedGp(match.ConsumeGp(), Work::Mode().SpMatch().SkillAndGuerrillaMatchGroups()[match.SpMatchGroupId()].Campaigns())));
    const auto materials = SpecialMatches::MaterialsOf(matchId);
    // The number of icons is fixed by the row. With three icons and two materials the third is
    // hidden; with four materials the last isn't shown.
    for (std::size_t i = 0; i < _imgItemIcons.size(); ++i) {
        _imgItemIcons[i]->Owner()->SetActive(i < materials.size());
        if (i < materials.size()) RewardLabel::ShowIcon(_imgItemIcons[i], materials[i]);
    }
    ShowSprite(_imgDifficult, co_await TextureLoader::AgentBase::Load("qm/menu/menu_common_sub", Format("skill_img_TAB_difficult_{0:D4}", difficulty)));
}

void SPMatchItemInfo::Setup(const EventCommon::RewardData& item) {
    RewardLabel::ShowIcon(_imgItemIcon, item);
    // The number is what the player owns of the item, not an amount that a match would give.
    _txtItemNum->SetText(std::to_string(ItemUtil::GetRewardHaveNum(item.Cat1, item.Cat2, item.Cat3).num));
}
