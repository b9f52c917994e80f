/*
 * Three windows over a deck share one base that activates their object, opens the window and plays
 * a sound. The confirm window keeps a copy of the proposed deck and compares it with the stored
 * one. It stores nothing itself but hands the copy to Confirmed. The plan window does write,
 * straight into the stored deck, once OK is clicked. The skill window keeps its own copy of a deck
 * and refills its list for each newly chosen tab.
 */
#include "client/formation/FormationPopups.h"

#include "client/deck/DeckParam.h"
#include "client/framework/dialog/WindowAction.h"
#include "client/framework/text/TextResources.h"
#include "client/sound/Sound.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace FormationDataManager;
using Qm::SoundManager;
using Qm::TextResources::GetText;
using Tonvi::AudioManager::Play;

STORED(FormationPopup, _window)
STORED(FormationChangeConfirmBaseobj, _txtTitleAll, _txtConfirmAll, _change, _objSingle, _objCardBefore, _objCardAfter)
HANDLERS(FormationChangeConfirmBaseobj, OnClickOk, OnClickCancel)
STORED(FormationPlanSettingBaseObj, _sldChangeSetting, _sldActiveSetting, _btnClear, _btnCancel)
HANDLERS(FormationPlanSettingBaseObj, OnChangeSelect, OnClickClear, OnClickOk, OnClickCancel)
STORED(FormationSkillPopup, _list, _tabs, _txtNobody)
HANDLERS(FormationSkillPopup, OnTab, OnClickOk)

void FormationPopup::open() {
    // IsOpen reads this flag, so whatever a Show method does before calling open still counts as
    // closed.
    Owner()->SetActive(true);
    _window->Open();
    Play(SoundManager::SE_WINDOW_OPEN);
}

void FormationPopup::close(const std::string& sound) {
    _window->CloseImmidiate();
    Owner()->SetActive(false);
    Play(sound);
}

void FormationChangeConfirmBaseobj::Show(const DeckData& next, Kind kind, int posNumber) {
    _next = next;
    _objSingle->SetActive(kind == Kind::SINGLE);
    _txtTitleAll->SetText(GetText(kind == Kind::SINGLE ? "TXT_FM__EXCHANGE" : kind == Kind::PASTE ? "TXT_FM__00097" : "TXT_FM__00074"));
    _txtConfirmAll->Owner()->SetActive(kind != Kind::SINGLE);
    _txtConfirmAll->SetText(GetText(kind == Kind::PASTE ? "TXT_FM__00098" : "TXT_FM__00077"));
    if (kind == Kind::SINGLE) {
        // The card that goes is read from the stored deck and the one that comes from next, so the
        // change must not be stored yet. An unknown deck id makes at() throw.
        _objCardBefore->setCardData(FormationMainCardInfo::Place::Of(GetStore().AllDeckData.at(next.DeckId), posNumber));
        _objCardAfter->setCardData(FormationMainCardInfo::Place::Of(next, posNumber));
    }
    // Mastery levels are looked up for the formation of next, as the change may bring another
    // formation than the stored deck has.
    _change->SetParams(GetDeckParam(next.DeckId, false),
                       GetDeckParam({.targetCards = next.DeckUserCardIds, .deckId = next.DeckId, .formationId = next.FormationId,
                                     .masteryLvs = GetTFormationMasteryLevels(next.DeckId, false, next.FormationId), .emblemId = next.ClubId}));
    open();
}

void FormationChangeConfirmBaseobj::OnClickOk() {
    // The window is closed before the events go out, so a listener may open another one. Confirmed
    // comes before Closed.
    close(SoundManager::SE_OK);
    Confirmed(_next);
    Closed();
}

void FormationChangeConfirmBaseobj::OnClickCancel() {
    close(SoundManager::SE_CANCEL);
    Closed();
}

// ---- The plan --------------------------------------------------------------------------------------------------------

void FormationPlanSettingBaseObj::initSlider() {
    _sldChangeSetting->SetValue(float(getMatchPlan(_deckId, PLAN::CHANGE)));
    _sldActiveSetting->SetValue(float(getMatchPlan(_deckId, PLAN::ACTIVE)));
}

void FormationPlanSettingBaseObj::Show(std::uint32_t deckId, bool canEdit) {
    _deckId = deckId;
    for (const auto slider : {_sldChangeSetting, _sldActiveSetting}) slider->SetInteractable(canEdit);
    for (const auto button : {_btnClear, _btnCancel}) button->SetActive(canEdit);
    initSlider();
    open();
}

void FormationPlanSettingBaseObj::OnChangeSelect(float) {
    // Filling the sliders may raise this as well. Show fills them before it opens the window, so
    // no switch sound is heard then.
    if (IsOpen()) Play(SoundManager::SE_SWITCH);
}

void FormationPlanSettingBaseObj::OnClickClear() {
    // Only the sliders move here. The deck keeps its plan until OK, and cancelling still drops the
    // clearing.
    _sldChangeSetting->SetValue(DeckData::NO_PLAN);
    _sldActiveSetting->SetValue(DeckData::NO_PLAN);
    Play(SoundManager::SE_CANCEL);
}

void FormationPlanSettingBaseObj::OnClickOk() {
    GetStore().AllDeckData.at(_deckId).MatchPlan = {int(_sldChangeSetting->Value()), int(_sldActiveSetting->Value())};
    close(SoundManager::SE_OK);
    Decided();
}

void FormationPlanSettingBaseObj::OnClickCancel() { close(SoundManager::SE_CANCEL); }

// ---- Skills ----------------------------------------------------------------------------------------------------------

std::string FormationSkillPopup::TellNobody(FormationSkillList::Kind kind) {
    constexpr const char* TEXTS[] = {"TXT_FM__00121", "TXT_FM__00123", "TXT_FM__00125"};
    return GetText(TEXTS[int(kind)]);
}

void FormationSkillPopup::Show(FormationSkillList::Kind kind, const DeckData& deck) {
    _deck = deck;
    // With -1 the first OnTab can't take the kind for the one already shown, and it plays no
    // switch sound.
    _kind = -1;
    open();
    _tabs[std::size_t(kind)]->SetOn(true);
    // SetOn may not report a toggle that was on already, hence the direct call. If it did report,
    // this second call returns at once because the kind is the same.
    OnTab(int(kind));
}

void FormationSkillPopup::OnTab(int kind) {
    // A tab that reports being switched off is ignored, so going from tab 0 to tab 2 fills the
    // list once.
    if (kind == _kind || !_tabs[std::size_t(kind)]->IsOn()) return;
    if (_kind >= 0) Play(SoundManager::SE_SWITCH);
    _kind = kind;
    _list->Show(FormationSkillList::Kind(kind), _deck);
    _txtNobody->SetText(FormationSkillList::HasAny(FormationSkillList::Kind(kind), _deck) ? "" : TellNobody(FormationSkillList::Kind(kind)));
}

void FormationSkillPopup::OnClickOk() { close(SoundManager::SE_CANCEL); }
