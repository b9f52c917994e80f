/*
 * Draws one mastery: Setup() chooses what it is, SetLevel() colours its lamps and describes the
 * effect at that level, and FlashEffect() fades a light in and out and changes the level at its
 * brightest. SetLevel() relies on the _masteryId that Setup() has stored.
 */
#include "client/formation/TFormationMasteryItem.h"

#include "client/common/widgets/ImageSelecter.h"
#include "client/deck/DeckCards.h"
#include "client/master/ExMasterCardTeamSkill.h"
#include "client/master/MasterData.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Formation.h"
#include "engine/text/Characters.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using Qm::MasterData;

STORED(TFormationMasteryItem, _baseImage, _paramImage, _paramBaseImage, _nameText, _roleText, _descText, _levelGaugeImages, _roleImage, _effectImage,
       _descEmptyString, _effectFadeSec, _effectMinScale)

void TFormationMasteryItem::Setup(std::uint32_t masteryId, std::uint32_t fixLv) {
    // An id that the master data doesn't know is treated like 0, so the place stays empty.
    const bool isThere = masteryId && MasterData::TFormationMastery.Exists(masteryId);
    _masteryId = isThere ? masteryId : 0;
    // Puts out a light that may be left from an earlier use of the item.
    showEffect(0);
    if (isThere) {
        const auto row = MasterData::TFormationMastery[masteryId];
        const std::string param = ToLower(std::string(row.ParamName()));
        std::string role(row.RoleName());
        // The letter is taken as unsigned because toupper is undefined for negative values. The
        // upper-case name is shown and also looked up as the role; an unknown one gets the colour
        // of NONE.
        std::ranges::transform(role, role.begin(), [](unsigned char letter) { return char(std::toupper(letter)); });
        _baseImage->SetStringValue("Obj_mastery_base_" + ToLower(std::string(row.PlateName())));
        _paramImage->SetStringValue("Obj_mastery_param_" + param);
        _paramBaseImage->SetStringValue("Obj_mastery_parambase_" + param);
        _nameText->SetText(std::string(row.Name()));
        _roleText->SetText(role);
        _roleImage->SetColor(FormationDataManager::GetRoleColor(ToEnum<CSDEF::CARD::ROLE4>(role).value_or(CSDEF::CARD::ROLE4::NONE)));
    } else {
        _baseImage->SetValue(0);
        _nameText->SetText("");
        _roleText->SetText("");
    }
    for (const auto& mark : {_roleText->Owner()->Parent(), _paramBaseImage->Owner()}) mark->SetActive(isThere);
    SetLevel(isThere ? fixLv : 0, 0);
}

// Placed levels are shown on top of the learnt ones: with fixLv 2 and addLv 1, lamps 0 and 1 are
// FIX, lamp 2 is SET, and the text describes level 3.
void TFormationMasteryItem::SetLevel(std::uint32_t fixLv, std::uint32_t addLv) {
    constexpr const char *OFF = "#08122b", *SET = "#ffc53d", *FIX = "#2fd68a";
    _fixLv = fixLv;
    _addLv = addLv;
    for (std::uint32_t i = 0; i < _levelGaugeImages.size(); ++i)
        _levelGaugeImages[i]->SetColor(ToColor(i < fixLv ? FIX : i < fixLv + addLv ? SET : OFF));
    const auto skill = _masteryId ? ExMasterTFormationMastery::GetTeamSkill(MasterData::TFormationMastery[_masteryId], int(fixLv + addLv)) : std::nullopt;
    _descText->SetText(skill ? ExMasterCardTeamSkill::GetTeamSkillDesc(*skill) : _masteryId ? _descEmptyString : "");
}

// part runs from 0, unseen, to 1, full light. With a smallest scale of 0.8, a part of 0.5 gives
// 0.9.
void TFormationMasteryItem::showEffect(float part) {
    _effectImage->SetColor({1, 1, 1, part});
    const float scale = std::lerp(_effectMinScale, 1.f, part);
    _effectImage->Owner()->Place().SetScale({scale, scale, 1});
    _effectImage->SetEnabled(part > 0);
}

Routine TFormationMasteryItem::FlashEffect(std::uint32_t fixLv) {
    for (float seconds = 0; seconds < _effectFadeSec; seconds += float(World::Delta())) {
        showEffect(seconds / _effectFadeSec);
        co_await NextFrame;
    }
    // A tap during the fade-in has already set this level together with its added points, and
    // SetLevel(fixLv, 0) would wipe those off the display.
    if (_fixLv != fixLv) SetLevel(fixLv, 0);           // else the player is placing points again
    for (float seconds = _effectFadeSec; seconds > 0; seconds -= float(World::Delta())) {
        showEffect(seconds / _effectFadeSec);
        co_await NextFrame;
    }
    showEffect(0);
}
