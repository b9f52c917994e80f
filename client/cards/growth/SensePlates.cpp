/*
 * Draws the rows of a list of senses, and a plate whose boxes show the senses that were chosen. A
 * tap on a row changes nothing by itself: the row tells its notify target, which marks it and adds
 * it to the plate or removes it. The plate keeps its rows in the order they were added and redraws
 * the boxes after a change. A tap on a filled box goes to the row behind it, so both taps take the
 * same path.
 */
#include "client/cards/growth/SensePlates.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/ExMasterCardKnack.h"
#include "client/master/MasterData.h"
#include "client/master/tables/CardSkill.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm::TextureLoader;
using Qm::MasterData;

STORED(SenseListItemObj, _selectFrame, _lockImage, _senseIcon, _rankIcon, _nameText, _explainText, _categoryText, _button)
HANDLERS(SenseListItemObj, OnClick)
STORED(SenseInfoPlate, _boxes, _fixSenseIcon, _fixSenseLbCnt, _fixSenseLock)
HANDLERS(SenseInfoPlate, OnClickSense)

namespace {

auto iconOf(std::uint32_t senseId) { return SenseIconAgent::Load(senseId, CSDEF::KNACK::SIZE::SMALL, true); }

}    // namespace

void SenseListItemObj::Setup(std::uint32_t senseId, Category category, bool isLocked, Ref<Object> notifyTarget) {
    constexpr const char* CATEGORIES[] = {"TXT_PC__SENSE_BASE", "TXT_PC__SENSE_TRAINER", "TXT_PC__SENSE_NEW", "TXT_PC__SENSE_FIX"};
    const auto sense = MasterData::CardKnack[senseId];
    _senseId = senseId;
    _notifyTarget = notifyTarget;
    _nameText->SetText(std::string(sense.CardKnackName()));
    _explainText->SetText(ExMasterCardKnack::GetKnackDesc(sense));
    _categoryText->SetText(Qm::TextResources::GetText(CATEGORIES[std::size_t(category)]));
    Qm::ShowPicture(_rankIcon, SkillRankIconAgent::Load(CSDEF::SPSKILL::RANK(sense.CardKnackRank())));
    Qm::ShowPicture(_senseIcon, iconOf(senseId));
    _lockImage->SetActive(isLocked);
    // The card's own sense is marked from the start, and with its button off a tap can't take the
    // mark away.
    _button->SetEnabled(category != Category::Fix);
    SetSelected(category == Category::Fix);
}

void SenseListItemObj::SetSelected(bool on) {
    _isSelected = on;
    _selectFrame->SetActive(on);
}

void SenseListItemObj::OnClick() { Send(_notifyTarget, &IEventNotify::OnSensePlateClicked, Ref<SenseListItemObj>(this)); }

void SenseInfoPlate::Setup(std::uint32_t fixSenseId, std::uint32_t unlockCount, std::size_t places) {
    constexpr std::uint32_t NEEDED = CSDEF::CARD::KNACK_BONUS_BASE;
    // Set before ResetSense, as show() opens this many boxes. Places without a box are cut: 5
    // places and 3 boxes give 3.
    _senseBoxNum = std::min(places, _boxes.size());
    Qm::ShowPicture(_fixSenseIcon, iconOf(fixSenseId));
    _fixSenseLbCnt->SetText(Format("{0}/{1}", std::min(unlockCount, NEEDED), NEEDED));
    _fixSenseLock->SetActive(unlockCount < NEEDED);
    ResetSense();
}

void SenseInfoPlate::ResetSense() {
    _rows.clear();
    show();
}

void SenseInfoPlate::Add(Ref<SenseListItemObj> row) {
    if (IsSenseFull()) return;
    _rows.push_back(row);
    show();
}

void SenseInfoPlate::Remove(Ref<SenseListItemObj> row) {
    std::erase(_rows, row);
    show();
}

void SenseInfoPlate::show() {
    _shown.resize(_boxes.size());
    for (std::size_t i = 0; i < _boxes.size(); ++i) {
        _boxes[i]->SetActive(i < _senseBoxNum);
        const std::uint32_t id = i < _rows.size() ? _rows[i]->SenseId() : 0;
        // A new entry of _shown is empty, which differs even from 0, so a box gets its first
        // picture in any case. Later only changes load: when A leaves A, B, C, the first three
        // boxes turn to B, C and 0, while a fourth stays untouched.
        if (std::exchange(_shown[i], id) != id) Qm::ShowPicture(_boxes[i]->Find("Icon")->Get<Image>(), iconOf(id));
    }
}

// Gives it back, as a tap on its row does.
void SenseInfoPlate::OnClickSense(int box) {
    // The cast makes a negative number huge, so it fails the test just as an empty box does.
    if (std::size_t(box) < _rows.size()) _rows[std::size_t(box)]->Call("OnClick", {});
}
