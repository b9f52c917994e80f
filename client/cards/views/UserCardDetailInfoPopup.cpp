/*
 * Shows one card of the player's with its skills, favorite mark and footer buttons. ShowUserCard
 * copies the card, fills the parts and starts directionProc, with _isBusy on from the beginning;
 * while it's on, buttons are refused and the skill popup doesn't react. An accepted button is kept
 * in _pushedButtonId and closes the window, and FaviconChangeStatus tells how the mark differs
 * from when the window was opened.
 */
#include "client/cards/views/UserCardDetailInfoPopup.h"

#include "client/cards/list/CardListCommon.h"
#include "client/cards/views/CardInfoView.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/cards/CardSkill.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/sound/Sound.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using Qm::SoundManager;
using Qm::TextResources::GetText;
using Tonvi::AudioManager::Play;

STORED(UserCardDetailInfoPopup, _info, _favicon, _skillPopup, _footerGroup, _btnTraining, _btnSkillTraining, _btnLimitBreak, _txtClose,
       _vanimLevelUpArea, _resultSuccess, _resultGreatSuccess, _resultSuperSuccess)
HANDLERS(UserCardDetailInfoPopup, OnButtonClicked, OnFaviconValueChanged, OnSkillPopupClicked)
STORED(UserCardDetailSkillPopup, _rows)

void UserCardDetailInfoPopup::ShowUserCard(const CardWork& base, const CardWork* last, EditMode edit, Callback<> directionCallback,
                                           const Qm::ExtDic& directionOption) {
    // Checked before anything is touched, so an unknown card throws and leaves the window as it
    // was.
    if (!Qm::MasterData::Card.Exists(base.CardId())) throw std::invalid_argument("there is no card " + std::to_string(base.CardId()));
    fill({});
    // This has to come before the favorite toggle is set below, or OnFaviconValueChanged would
    // sound for a change the player didn't make.
    _isBusy = true;
    _isSkippable = _isSkipped = false;
    _pushedButtonId = ButtonId::None;
    _cardBase = std::make_shared<CardWork>(DeepCopy(base));
    _cardLast = last ? std::make_shared<CardWork>(DeepCopy(*last)) : nullptr;
    _wasFavorite = base.Locked();
    _favicon->SetOn(_wasFavorite);
    _favicon->SetInteractable(edit != EditMode::None);
    _info->Show(*_cardBase);
    // If there's a last card, the popup lists its skills from the start, while _info begins with
    // the base card.
    _skillPopup->Setup(_cardLast ? *_cardLast : *_cardBase);
    _skillPopup->Owner()->SetActive(false);
    showFooter(edit);
    // Without a last card the caller's callback is dropped and an empty one passed on. Options
    // that are missing count as no result and no voice.
    Start(directionProc(last ? directionCallback : Callback<>(),
                        directionOption.GetValue(OPTION_RESULT, CSDEF::CARD::TRAINING_RESULT::NONE),
                        directionOption.GetValue(OPTION_VOICE, std::string())));
}

void UserCardDetailInfoPopup::showFooter(EditMode edit) {
    const auto id = _cardBase->UserCardId();
    const auto campaigns = CardListCommon::GetProgressCampaignState();
    const auto show = [&](Ref<Button> button, bool isPossible, bool hasCampaign) {
        // The three buttons are seen only in Full mode; in the others they're set up but hidden.
        button->Owner()->SetActive(edit == EditMode::Full);
        button->SetInteractable(isPossible);
        button->Owner()->FindBelow("CampaignIcon")->SetActive(hasCampaign);
    };
    show(_btnTraining, Qm::CardUtil::IsTrainable(id), campaigns.training);
    show(_btnSkillTraining, Qm::CardUtil::IsSkillUpable(id), campaigns.skillUp);
    show(_btnLimitBreak, ExUserWork::HasFusionTrainer(Qm::WorkData::Work::User(), id, true), campaigns.fusion);
    _txtClose->SetText(GetText(edit == EditMode::Full ? "TXT_SYS__CLOSE" : "TXT_SYS__OK"));
    // With a last card the whole footer starts out locked, whatever the single buttons allow.
    _footerGroup->SetInteractable(!_cardLast);
}

UserCardDetailInfoPopup::FaviconChange UserCardDetailInfoPopup::FaviconChangeStatus() const {
    // Compared with the state at opening, so switching it on and off again counts as None.
    if (_favicon->IsOn() == _wasFavorite) return FaviconChange::None;
    return _wasFavorite ? FaviconChange::FromOnToOff : FaviconChange::FromOffToOn;
}

void UserCardDetailInfoPopup::buttonClicked(ButtonId button) {
    if (_isBusy) {
        Play(SoundManager::SE_NG);
        return;
    }
    Play(button == ButtonId::Close ? SoundManager::SE_CANCEL : SoundManager::SE_OK);
    _pushedButtonId = button;
    // Set before closing starts, so a second press only gets SE_NG and can't replace the button
    // that was kept.
    _isBusy = true;
    Start(close());
}

// The server hears of it from whoever has opened the window.
void UserCardDetailInfoPopup::OnFaviconValueChanged(bool) {
    if (!_isBusy) Play(SoundManager::SE_SWITCH);
}

void UserCardDetailInfoPopup::OnSkillPopupClicked() {
    if (_isBusy || !_skillPopup->IsSkillEnable()) return;
    const bool isOpening = !_skillPopup->Owner()->IsOn();
    _skillPopup->Owner()->SetActive(isOpening);
    Play(isOpening ? SoundManager::SE_WINDOW_OPEN : SoundManager::SE_WINDOW_CLOSE);
}

void UserCardDetailSkillPopup::Setup(const Qm::WorkData::Common::CardWork& card) {
    const LocalCardData::LocalCard local(card.UserCardId(), card, nullptr, {});
    const auto spSkills = SpSkillsOf(local, 0);
    std::vector<SkillInfo> skills(spSkills.begin(), spSkills.end());
    // The team skill comes last, so it falls to the row after those of the special skills.
    skills.push_back(TeamSkillOf(local));
    _isSkillEnable = false;
    for (std::size_t i = 0; i < _rows.size(); ++i) {
        // Rows without a named skill are hidden. at() throws if there are more rows than skills,
        // which keeps the plain index below in range: two special skills and the team skill serve
        // three rows at most.
        _rows[i]->Owner()->SetActive(!skills.at(i).name.empty());
        _rows[i]->Show(skills[i]);
        // One named skill in a row is enough for OnSkillPopupClicked to open the popup.
        _isSkillEnable |= !skills[i].name.empty();
    }
}
