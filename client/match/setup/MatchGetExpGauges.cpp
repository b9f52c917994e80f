/*
 * Fills the gauges of the player and the cards and lets them grow. Each gauge gets the experience
 * before, the gain and a table of levels, and calls back to have its texts set from
 * level_exp_manager, which holds the current numbers. The list makes one element for each card and
 * plays them together, with one sound for all. The data has to be set before Play.
 */
#include "client/match/setup/MatchGetExpGauges.h"

#include "client/cards/views/CardView.h"
#include "client/common/cards/CardLevel.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Profile.h"
#include "client/sound/LoopSound.h"
#include "engine/text/Format.h"
#include "engine/ui/GridGroup.h"
#include "engine/ui/Text.h"

STORED(MatchGetExpGaugeUserObj, _gauge, _txtLevel, _txtGain, _txtRest)
STORED(MatchGetExpGaugePlayerElementObj, _cardIcon, _gauge, _txtName, _txtRarity, _txtLevel)
STORED(MatchGetExpGaugePlayerObj, _contentStamen, _contentSub, _element, _elementEmpty)

using Qm::MasterData;

namespace {

std::string levelText(const ExpGaugeObj& gauge) { return Format(Qm::TextResources::GetText("TXT_NB__00029"), gauge.level_exp_manager.levelAfter); }

}    // namespace

void MatchGetExpGaugeUserObj::SetDataUser(std::uint64_t before, std::uint64_t gain) {
    LevelExpManager::Levels levels;
    // The table leads from each level to the experience that it requires.
    for (const auto row : MasterData::UserLevel) levels[row.UserLevel()] = row.ReqUserExp();
    _gain = gain;
    _gauge->SetData(before, gain, std::move(levels));
    _gauge->SetCallback({this, &MatchGetExpGaugeUserObj::UpdateUserExpText});
    _gauge->Init();
}

void MatchGetExpGaugeUserObj::UpdateUserExpText() {
    const auto& now = _gauge->level_exp_manager;
    _txtLevel->SetText(std::to_string(now.levelAfter));
    _txtGain->SetText(Format("+{0}", now.expAddNext));
    _txtRest->SetText(std::to_string(now.expNowToNext));
}

Routine MatchGetExpGaugeUserObj::Play() {
    // The sound object lives as long as this routine, so until the gauge is done. Without a gain,
    // or if the gauge can't rise, it gets no sound.
    const LoopSound sound(_gain && _gauge->ExpUpable() ? Qm::SoundManager::SE_EP_GAUGE_LOOP : nullptr);
    co_await _gauge->Play();
}

void MatchGetExpGaugePlayerElementObj::SetData(const Card& card) {
    const auto master = MasterData::Card[card.cardId];
    _txtName->SetText(master.CardNickName());
    _txtRarity->SetText(Format("★{0}", master.CardRarityId()));
    _cardIcon->SetMasterCard(card.cardId, card.isKira);
    // The table of levels depends on the card and its lbCnt, so each element asks for its own.
    _gauge->SetData(card.expBefore, card.expAdd, Qm::CardUtil::GetLevelExpList(card.cardId, card.lbCnt));
    _gauge->SetCallback({this, &MatchGetExpGaugePlayerElementObj::UpdatePlayerExpText});
    _gauge->Init();
}

void MatchGetExpGaugePlayerElementObj::UpdatePlayerExpText() { _txtLevel->SetText(levelText(*_gauge)); }

void MatchGetExpGaugePlayerObj::Setup(const std::vector<Element::Card>& cards) {
    constexpr std::size_t STARTERS = 11;
    for (std::size_t place = 0; place < cards.size(); ++place) {
        // Places 0 to 10 go to those who started and 11 onwards to the others, so the order of the
        // cards decides where they are shown.
        const auto element = Spawn(*_element->Owner(), place < STARTERS ? _contentStamen : _contentSub)->Get<Element>();
        element->Owner()->SetActive(true);
        element->SetData(cards[place]);
        _elements.push_back(element);
    }
    // The last row of who started is filled up.
    const auto columns = std::size_t(_contentStamen->Get<GridGroup>()->Columns());
    // With 0 columns the remainder below would divide by zero. With fewer than 11 cards nothing is
    // filled up.
    if (cards.size() < STARTERS || !columns) return;
    for (std::size_t i = STARTERS % columns; i < columns; ++i) Spawn(*_elementEmpty, _contentStamen)->SetActive(true);
}

Routine MatchGetExpGaugePlayerObj::Play() {
    // One card that can rise is enough for the sound, which is played once and not for each card.
    const bool isAnyUp = std::ranges::any_of(_elements, [](auto& element) { return element->ExpUpable(); });
    const LoopSound sound(isAnyUp ? Qm::SoundManager::SE_LEVEL_GUAGE_LOOP : nullptr);
    std::vector<Running> running;
    // All of them are started before the first wait, so they run side by side, and the routine
    // lasts as long as the slowest.
    for (const auto& element : _elements) running.push_back(element->Play());
    for (auto& each : running) co_await each;
}
