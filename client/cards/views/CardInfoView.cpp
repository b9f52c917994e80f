/*
 * Fills whatever parts a layout has with one card's data, and can show the same card as it would
 * be after some growth. Show must come first: it stores the card's id, experience, limit breaks
 * and kira state, which ShowGrowth then adds to without changing them. So each preview starts from
 * the real card, and an empty Growth brings back the present state. The levels worked out last
 * stay in _levels for callers to read.
 */
#include "client/cards/views/CardInfoView.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/common/DrxCommon.h"
#include "client/common/cards/CardFilter.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/cards/CardNames.h"
#include "client/common/cards/CardParams.h"
#include "client/common/cards/parts/PosAptitudeGraph.h"
#include "client/common/cards/parts/RadarChartScript.h"
#include "client/common/cards/parts/RarityStar.h"
#include "client/common/widgets/NumberPlate.h"
#include "client/deck/DeckCards.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/util/Texts.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/sound/Sound.h"
#include "engine/text/Format.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

using LocalCardData::LocalCard;
using Qm::SoundManager;
using Qm::TextResources::GetText;
using namespace Qm::TextureLoader;

STORED(CardInfoView, _cardView, _imgPosition, _imgEmblem, _medalImage, _txtPosition, _txtType, _cardName, _subInfo, _clubName, _heightText,
       _birthDateText, _epLvText, _rarity, _posAptGraph, _radarChart, _gradeNum, _nowLevelNum, _maxLevelNum, _totalNum, _paramNums,
       _expValueObj, _eppValueObj, _expBar, _comingBar, _eppBar, _levelBefore, _levelGain, _expGain, _spSkills, _senses, _balloons)
HANDLERS(CardInfoView, OnSenseIconClicked)

namespace {

const Color RAISED = ToColor("#5df0ac");       // a highest level that limit breaks have raised

// Layouts may leave out parts, so these helpers pass over an empty reference.
void write(Ref<Text> text, const std::string& words) { if (text) text->SetText(words); }
void writeRest(Ref<Text> text, std::uint64_t value) { if (text) text->SetText(Format(GetText("TXT_CARD_INFO__NEXT"), value)); }
void write(Ref<NumberPlate> plate, std::uint32_t value) { if (plate) plate->SetDispNum(value); }

}    // namespace

void CardInfoView::Show(const CardWork& card) {
    _cardId = card.CardId();
    _exp = card.Exp() ? card.Exp() : Qm::CardUtil::GetExp(_cardId, card.Level());      // of other teams only the levels are known
    _lbCnt = card.LbCnt();
    _isKira = card.IsKira();
    showPerson(card);
    showEp(card);
    showSkills(card);
    // Comes after the fields above are set, since ShowGrowth reads them. It draws level, bars and
    // parameters, so the plain state and the preview go the same way.
    ShowGrowth({});
}

void CardInfoView::showPerson(const CardWork& card) {
    const auto row = Qm::MasterData::Card[_cardId];
    _cardView->SetDisp(false);                     // the card before is never seen here
    // Takes _isKira as Show has stored it, so this has to run after that.
    _cardView->SetMasterCard(_cardId, _isKira, {}, card.UserCardId());
    write(_cardName, std::string(row.CardFullName()));
    if (_imgPosition) _imgPosition->SetColor(FormationDataManager::GetRoleColor(row.PosCatId()));
    write(_txtPosition, std::string(NameOf(row.PosCatId())));
    write(_txtType, DrxCommon::getCardTypeText(row.CardType()));
    write(_subInfo, Qm::CardUtil::GetSeasonAndSeriesText(_cardId));
    write(_clubName, Qm::CardUtil::GetClubNameText(_cardId));
    if (_imgEmblem) Qm::ShowPicture(_imgEmblem, EmblemAgent::Load(row.ClubId(), false));
    if (_heightText) write(_heightText, Format(GetText("TXT_CARD_INFO__HEIGHT"), row.CardHeight()));
    if (_birthDateText) write(_birthDateText, Format(GetText("TXT_CARD_INFO__BIRTHDATE"), Qm::Util::GetDateString(row.BirthD())));
    if (_rarity) _rarity->SetCardRarity(_cardId, _isKira);
    write(_gradeNum, row.CardGrade());
    if (_posAptGraph) _posAptGraph->SetAppropriateness(_cardId);
}

void CardInfoView::showEp(const CardWork& card) {
    const auto row = Qm::MasterData::Card[_cardId];
    const auto ep = Qm::CardUtil::GetEpLevel(card.Epp(), row.CardRarityId(), row.CardSeriesId());
    if (_medalImage) Qm::ShowPicture(_medalImage, EpMedalAgent::Load(ep.level));
    if (_epLvText) write(_epLvText, Format(GetText("TXT_PC__00057"), ep.level));
    // Capped before subtracting, because unsigned numbers would wrap: with 120 gathered of 100
    // needed the rest is 0, not a huge number.
    writeRest(_eppValueObj, ep.needed - std::min(ep.gathered, ep.needed));
    // With nothing more needed the bar is empty, which also avoids a division by zero.
    if (_eppBar) _eppBar->SetShare(ep.needed ? float(ep.gathered) / float(ep.needed) : 0);
}

void CardInfoView::ShowGrowth(const Growth& growth) {
    // Growth is added to copies, never to the stored fields. Two previews with one limit break
    // each therefore both show one more, not two.
    const std::uint32_t lbCnt = _lbCnt + growth.lbCnt;
    const bool isKira = _isKira || growth.isKira;
    _levels.SetLevelExpInfo(_exp, growth.exp, Qm::CardUtil::GetLevelExpList(_cardId, lbCnt));
    // The levels below are read only after Calculate, which works from the values just set.
    _levels.Calculate();
    _levelMax = Qm::CardUtil::GetLevelMax(_cardId, lbCnt);
    write(_nowLevelNum, _levels.levelAfter);
    write(_maxLevelNum, _levelMax);
    // Counts limit breaks the card already has as well as those in the preview.
    if (_maxLevelNum) _maxLevelNum->SetTextColor(lbCnt ? RAISED : Color());
    writeRest(_expValueObj, _levels.expNowToNext);

    // With a gain the old level stays in sight, and the bar tells both.
    const bool isRising = _levels.levelAdd > 0;
    write(_levelBefore, growth.exp && isRising ? Format("{0} →", _levels.levelBefore) : "");
    write(_levelGain, isRising ? Format("+{0}", _levels.levelAdd) : "");
    // The gain's whole group is hidden, not just its text, so no empty frame is left.
    if (_levelGain) _levelGain->Owner()->Parent()->SetActive(isRising);
    write(_expGain, growth.exp ? Format("+{0:N0} EXP", growth.exp) : "");
    const float reached = _levels.GetExpGaugeRate();
    if (_comingBar) _comingBar->SetShare(growth.exp ? reached : 0);
    if (_expBar) {
        LevelExpManager before;
        before.SetLevelExpInfo(_exp, 0, Qm::CardUtil::GetLevelExpList(_cardId, lbCnt));
        before.Calculate();
        // With both bars, a gain from 30% to 70% within one level sets _expBar to 0.3 and
        // _comingBar to 0.7, and the difference is the gain. If the level rises, the old share
        // belongs to another level, so _expBar is 0 and _comingBar alone shows the new one.
        // Without a gain or without _comingBar, _expBar shows what is reached.
        _expBar->SetShare(!_comingBar || !growth.exp ? reached : isRising ? 0 : before.GetExpGaugeRate());
    }

    // Made from the grown experience, limit breaks and kira state, so the numbers, total and chart
    // agree with the level above.
    const auto params = Qm::CardUtil::GetParamsDic(_cardId, _exp + growth.exp, lbCnt, isKira);
    std::vector<std::uint32_t> values;
    for (auto& [kind, value] : params) values.push_back(value);
    // Stops at the shorter of the two, so a layout may have fewer numbers than there are
    // parameters. The numbers follow the order of the dictionary.
    for (std::size_t i = 0; i < _paramNums.size() && i < values.size(); ++i) write(_paramNums[i], values[i]);
    write(_totalNum, Qm::CardUtil::GetParamsTotal(params));
    if (_radarChart) _radarChart->setChartData(values, Constants::Card::MaxParam);
}

std::vector<Ref<NumberPlate>> CardInfoView::ParamNumbers() const {
    std::vector<Ref<NumberPlate>> all{_totalNum};
    all.insert(all.end(), _paramNums.begin(), _paramNums.end());
    return all;
}

// Full while a new level is celebrated, then back to the share ShowGrowth worked out last.
void CardInfoView::HoldExpBar(bool isFull) { _expBar->SetShare(isFull ? 1 : _levels.GetExpGaugeRate()); }

// ---- Skills and senses -----------------------------------------------------------------------------------------------

void CardInfoView::showSkills(const CardWork& card) {
    const LocalCard local(card.UserCardId(), card, nullptr, {});
    // The last row is kept for the team skill: with four rows, slots 0 to 2 are the card's skills.
    // Adding to slot instead of taking 1 from size() keeps an empty list from wrapping.
    for (std::size_t slot = 0; slot + 1 < _spSkills.size(); ++slot) ShowSpSkill(slot, card);
    if (!_spSkills.empty()) _spSkills.back()->Show(TeamSkillOf(local));
    // A layout without senses is done here; the balloons belong to them.
    if (_senses.empty()) return;
    const auto senses = SensesOf(local, 0);
    for (std::size_t slot = 0; slot + 1 < _senses.size(); ++slot) _senses[slot]->Show(senses.at(slot));
    // Kept so that ShowOwnSense can later change only its progress and show it again.
    _ownSense = OwnSenseOf(local, 0);
    _senses.back()->Show(_ownSense);
    CloseBalloons();
}

void CardInfoView::ShowSpSkill(std::size_t slot, const CardWork& card) {
    // Builds the skills anew from the given card, so one row can be shown after a change without
    // the rest.
    _spSkills.at(slot)->Show(SpSkillsOf(LocalCard(card.UserCardId(), card, nullptr, {}), 0).at(slot));
}

void CardInfoView::ShowOwnSense(std::uint32_t knackAddCnt) {
    // An empty name means that the card has no sense of its own, so there is no progress to tell.
    if (_senses.empty() || _ownSense.name.empty()) return;
    // Capped so that the text never goes past its goal; the sense is unlocked once the count
    // reaches KNACK_BONUS_BASE.
    const auto count = std::min<std::uint32_t>(knackAddCnt, CSDEF::CARD::KNACK_BONUS_BASE);
    _ownSense.isLocked = count < CSDEF::CARD::KNACK_BONUS_BASE;
    _ownSense.unlocked = Format("{0}/{1}", count, CSDEF::CARD::KNACK_BONUS_BASE);
    _senses.back()->Show(_ownSense);
}

void CardInfoView::CloseBalloons() { for (const auto balloon : _balloons) balloon->SetActive(false); }

// The same sense once more only closes what it had opened.
void CardInfoView::OnSenseIconClicked(int slot) {
    const auto open = std::ranges::find_if(_balloons, [](auto& balloon) { return balloon->IsOn(); });
    // Looked up before CloseBalloons, which would leave no trace of what was open.
    const bool wasOpen = open != _balloons.end(), isSame = wasOpen && open - _balloons.begin() == slot;
    CloseBalloons();
    const bool isThere = _senses.at(std::size_t(slot))->IsThere();
    // With balloon 1 open, slot 1 only closes it, while slot 2 closes it and opens its own. A slot
    // without a sense closes what was open, and makes no sound if nothing was.
    if (isThere && !isSame) _balloons.at(std::size_t(slot))->SetActive(true), Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    else if (wasOpen) Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_CLOSE);
}
