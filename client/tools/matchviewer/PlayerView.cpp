/*
 * Edits the current player in place: each handler reads a number from its field, stores it if it
 * can be read, and has the page shown again. OnChange does more than show, as it also brings the
 * level into the range that card and limit break count allow. Since it refills the fields from the
 * data, text that couldn't be read is replaced by the stored value.
 */
#include "client/tools/matchviewer/PlayerView.h"

#include "client/cards/views/CardView.h"
#include "client/common/cards/CardLevel.h"
#include "client/master/ExMasterCardSpSkill.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/tools/matchviewer/MatchParam.h"
#include "engine/text/Format.h"
#include "engine/text/Number.h"
#include "engine/ui/InputField.h"

namespace match_viewer {

STORED(SkillContent, _titleLabel, _nameLabel, _input)
STORED(PlayerView, _cardView, _cardIdInput, _cardLvInput, _LBInput, _kiraCheckBox, _spSkillRoot, _senseRoot, _spSkillButtonLabel, _senseButtonLabel, _spSkillList, _senseList)
HANDLERS(PlayerView, OnEditCardId, OnEditCardLv, OnEditLB, OnEditSpSkill, OnEditSense, OnClickCheckBox, OnClickSpSkill, OnClickSense)

using Qm::MasterData;
using namespace Qm::CardUtil;

// The value is the level for a skill, but the number of the sense itself for a sense.
void SkillContent::Show(std::string title, std::string name, int value) {
    _titleLabel->SetText(std::move(title));
    _nameLabel->SetText(std::move(name));
    _input->SetText(std::to_string(value));
}

std::string SkillContent::Typed() const { return _input->GetText(); }

std::string PlayerView::GetHeaderText() {
    const auto id = Param().CurrentPlayer().mCardId;
    return Format("カードID:{0} {1}", id, MasterData::Card[id].CardFullName());
}

void PlayerView::OnChange() {
    auto& player = Param().CurrentPlayer();
    // At least 1, because std::clamp needs an upper bound that isn't below the lower one. With a
    // highest level of 60, a stored 80 becomes 60 and 0 becomes 1.
    const auto highest = std::max(1u, GetLevelMax(player.mCardId, player.mLBCnt));
    player.mCardLv = std::uint16_t(std::clamp<std::uint32_t>(player.mCardLv, 1, highest));
    _cardIdInput->SetText(std::to_string(player.mCardId));
    _cardLvInput->SetText(std::to_string(player.mCardLv));
    _LBInput->SetText(std::to_string(player.mLBCnt));
    _kiraCheckBox->SetActive(player.mKira == 1);
    _cardView->SetMasterCard(player.mCardId, player.mKira == 1);
    // The lists set how many rows are filled; more rows than the player has skills or senses would
    // make at() throw.
    for (std::size_t i = 0; i < _spSkillList.size(); ++i) {
        const auto [id, level] = player.mSkills.at(i);
        // Numbers below 1 stand for no skill and have no row to look up, so the name stays empty.
        const auto name = id < 1 ? "" : ExMasterCardSpSkill::GetSpSkillName(MasterData::CardSpSkill[id], CSDEF::SPSKILL::LV(level));
        _spSkillList[i]->Show(Format("スキル{0}", i + 1), Format("{0} {1}", id, name), level);
    }
    for (std::size_t i = 0; i < _senseList.size(); ++i) {
        const auto id = player.mSenses.at(i).mID;
        _senseList[i]->Show(Format("センス{0}", i + 1), id < 1 ? "" : MasterData::CardKnack[id].CardKnackName(), id);
    }
}

void PlayerView::OnEditCardId(std::string text) {
    if (const auto id = ReadNumber<std::uint32_t>(text)) Param().CurrentPlayer().mCardId = *id;
    // The header names the card too, so this goes through ReloadView where the other edits call
    // OnChange directly.
    GetViews()->ReloadView();
}

void PlayerView::OnEditCardLv(std::string text) {
    // Stored as typed; OnChange limits it right after.
    if (const auto level = ReadNumber<std::uint16_t>(text)) Param().CurrentPlayer().mCardLv = *level;
    OnChange();
}

void PlayerView::OnEditLB(std::string text) {
    // A lower count can pull the level down with it through OnChange. Raising the count again
    // doesn't bring the old level back.
    if (const auto count = ReadNumber<std::uint32_t>(text)) Param().CurrentPlayer().mLBCnt = std::min(*count, LB_NUM_MAX);
    OnChange();
}

// Level 0 takes the skill away for good.
void PlayerView::OnEditSpSkill(int index) {
    constexpr std::uint8_t HIGHEST = 3;
    auto& skill = Param().CurrentPlayer().mSkills.at(std::size_t(index));
    if (const auto level = ReadNumber<std::uint8_t>(_spSkillList[std::size_t(index)]->Typed())) {
        // A typed 7 is stored as 3. With 0 the number becomes NO_SKILL, on which ApplyTo clears
        // the skill in the record.
        skill.mLv = std::min(*level, HIGHEST);
        if (!skill.mLv) skill.mID = MatchViewerData::NO_SKILL;
    }
    OnChange();
}

void PlayerView::OnEditSense(int index) {
    // A number below 1 is accepted and means no sense: the name stays empty and ApplyTo clears the
    // entry.
    if (const auto id = ReadNumber<std::int32_t>(_senseList[std::size_t(index)]->Typed())) Param().CurrentPlayer().mSenses.at(std::size_t(index)).mID = *id;
    OnChange();
}

void PlayerView::OnClickCheckBox() {
    auto& kira = Param().CurrentPlayer().mKira;
    // Switches between 1 and 0; a value other than 1 counts as off and becomes 1.
    kira = kira != 1;
    OnChange();
}

// One of the two lists is shown at a time, and the label of its button is lit.
void PlayerView::showSkills(bool on) {
    _spSkillRoot->SetActive(on);
    _senseRoot->SetActive(!on);
    for (const auto& [label, isLit] : {std::pair(_spSkillButtonLabel, on), {_senseButtonLabel, !on}}) label->SetColor(ToColor(isLit ? "#ff5a5f" : "#f4f7ff"));
}

}    // namespace match_viewer
