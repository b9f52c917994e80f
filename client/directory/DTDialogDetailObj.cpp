/*
 * Runs the dialog that shows one card of the master data in detail, with a normal and a kira side,
 * a radar chart and pages of information. SetUp stores what to show, OpenPreProcess lays
 * everything out, and OpenPostProcess waits for the pictures of both sides. Afterwards the click
 * handlers start routines for enlarging, turning and closing. These share _isClick: whoever holds
 * it keeps the others from starting. The chart follows _isKira and the chosen level, so it is set
 * up again whenever one of them changes.
 */
#include "client/directory/DTDialogDetailObj.h"

#include "client/cards/views/CardInfoView.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/cards/CardParams.h"
#include "client/formation/FormationRadarChartBaseObj.h"
#include "client/framework/task/TaskSet.h"
#include "client/framework/text/TextResources.h"
#include "client/master/ExMasterCard.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Match.h"
#include "client/profile/ClubColors.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Card.h"
#include "engine/data/Json.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using Qm::MasterData;
using Qm::SoundManager;
using Qm::TextResources::GetText;
using Tonvi::AudioManager::Play;

STORED(DTDialogDetailObj, _info, _clubColors, cardKira, cardOverlapCard, _faces, rarityStars, cardMask, cardOverlap, cardOverlapMask, buttonNormalToKira,
       buttonKiraToNormal, _buttonSamePlayer, buttonToggleRadarChart, _levels, radarChartObj, sense, _textClubHistory, _infoList)
HANDLERS(DTDialogDetailObj, OnClickButtonOK, OnClickButtonSamePlayerList, OnClickButtonChangeInfo, OnClickCardOverlap, OnClickChangeKira,
         OnClickChangeRadarChart)

namespace {

constexpr double TIME_CHANGE = 0.5;

void turn(Ref<Object> side, float degrees) { side->Place().SetRotation(Quaternion::Euler({0, degrees, 0})); }

// Half a turn about the upright axis. The side that comes covers the other one from the middle on.
Routine turnOver(Ref<Object> from, Ref<Object> to, double seconds) {
    for (double time = 0; time < seconds;) {
        co_await NextFrame;
        // The cap makes the last step land on exactly 180 degrees, however long the frame was.
        time = std::min(time + World::Delta(), seconds);
        const auto degrees = float(180 * time / seconds);
        turn(from, degrees);
        // The two sides stay half a turn apart: at 60 degrees the coming one is at 120. It ends at
        // 0 and the other at 180, which is the pose that a turn back starts from.
        turn(to, 180 - degrees);
        // Up to 90 degrees the old side stays in front; from then on the new one is last among its
        // siblings and so covers it.
        if (degrees > 90) to->SetAsLast();
    }
}

// At the first level, with its skills learnt.
Qm::WorkData::Common::CardWork cardOf(std::uint32_t cardId) {
    // The info view wants a card work, but here there is only a master id, so a work is made up
    // from JSON.
    return Qm::WorkData::WorkUtil::LoadDebug<Qm::WorkData::Common::CardWork>(
        ToJson(Data::Table{{"CardId", std::int64_t(cardId)}, {"Level", 1}, {"SpSkill1Lv", 1}, {"SpSkill2Lv", 1}, {"SpSkill3Lv", 1}}));
}

}    // namespace

// Nothing is drawn here, so this must be called before the dialog opens. The callback may be
// empty.
void DTDialogDetailObj::SetUp(std::uint32_t cardId, bool isOpen, CloseTest callbackCloseFunc, bool isDirectory) {
    _cardId = cardId;
    _isOpen = isOpen;
    _callbackCloseFunc = std::move(callbackCloseFunc);
    _isDirectory = isDirectory;
}

void DTDialogDetailObj::OpenPreProcess() {
    const auto row = MasterData::Card[_cardId];
    _info->Show(cardOf(_cardId));
    _clubColors->Show(row.ClubId());
    sense->Show(SenseOf(row.KnackId()));
    // A card that isn't open is covered both in the dialog and in its enlarged view.
    for (const auto& mask : {cardMask, cardOverlapMask}) mask->SetActive(!_isOpen);
    cardOverlap->SetActive(false);
    _buttonSamePlayer->SetActive(_isDirectory);            // elsewhere there is no such list
    showKiraButtons(false);

    // This is the pose that turnOver expects at its start: normal side at 0 degrees and in front,
    // kira side at 180.
    const auto lay = [](const Sides& sides) {
        turn(sides.normal, 0);
        turn(sides.kira, 180);
        sides.normal->SetAsLast();
    };
    lay(_faces);
    for (std::size_t i = 0; i < rarityStars.size(); ++i) {
        // The parent holds both sides of a star, so switching it hides them together. A rarity of
        // 3 leaves the stars 0 to 2.
        rarityStars[i].normal->Parent()->SetActive(i < row.CardRarityId());
        lay(rarityStars[i]);
    }
    for (std::size_t i = 0; i < _levels.size(); ++i) _levels[i]->SetText(Format(GetText("TXT_DT__00047"), levels().at(i)));
    _textClubHistory->SetText(clubHistory());
    for (std::size_t i = 0; i < _infoList.size(); ++i) _infoList[i]->SetActive(i == _infoListIndex);
    setUpRadarChart();
}

// The faces are hidden until their pictures have come.
Routine DTDialogDetailObj::OpenPostProcess() {
    // Both pictures load at the same time, and the opening ends once the slower one is there.
    Qm::TaskSet faces(this);
    faces.StartTask(showCard(_info->Picture(), false));
    faces.StartTask(showCard(cardKira, true));
    co_await faces.Wait();
}

Routine DTDialogDetailObj::showCard(Ref<CardView> view, bool isKira) {
    // The flag is shared because the callback and the routine both hold it, and neither has to
    // outlive the other. It also doesn't matter whether the picture comes before or after the wait
    // begins.
    const auto isThere = std::make_shared<bool>();
    view->NotifyTarget = Owner();
    view->SetMasterCard(_cardId, isKira, {this, [isThere] { *isThere = true; }});
    co_await Until([isThere] { return *isThere; });
}

std::string DTDialogDetailObj::clubHistory() const {
    const auto clubs = ExMasterCard::GetClubHistoryList(MasterData::Card[_cardId]);
    // No list at all gives a fixed text instead of names.
    if (!clubs) return GetText("TXT_DT__00056");
    std::string names;
    for (const auto club : *clubs) names += std::string(MasterData::LeagueTeam[club].TeamName()) + "\n";
    return names;
}

// ---- The radar -------------------------------------------------------------------------------------------------------

std::array<std::uint32_t, 3> DTDialogDetailObj::levels() const {
    // The order is shared with the labels and with the toggles of the chart, which are matched to
    // it by index.
    return {1, Qm::CardUtil::GetLevelMax(_cardId, 0), Qm::CardUtil::GetLevelMax(_cardId, Qm::CardUtil::LB_NUM_MAX)};
}

void DTDialogDetailObj::setUpRadarChart() {
    const auto chosen = std::ranges::find_if(buttonToggleRadarChart, [](auto& toggle) { return toggle->IsOn(); });
    // If no toggle is on, the chart shows the first level.
    const auto level = chosen == buttonToggleRadarChart.end() ? 0 : std::size_t(chosen - buttonToggleRadarChart.begin());
    LocalCardData::ParamData values{};
    std::size_t kind = 0;
    // The values are taken in the order of the dictionary, which therefore has to be that of
    // ParamData. A seventh one would be an error.
    for (auto& [param, value] : Qm::CardUtil::GetParamsDicAtLevel(_cardId, levels().at(level), _isKira)) values.at(kind++) = value;
    radarChartObj->init(values, true, _isKira ? std::optional(LocalCardData::ParamData()) : std::nullopt);    // all that shines is raised
}

void DTDialogDetailObj::OnClickChangeRadarChart(bool on) {
    // A toggle that goes off is ignored, so that changing from one to another sounds and draws
    // once. Before the dialog is open, OpenPreProcess takes care of the chart.
    if (!on || !IsOpen()) return;
    Play(SoundManager::SE_SWITCH);
    setUpRadarChart();
}

void DTDialogDetailObj::OnClickButtonChangeInfo() {
    if (!_isClick.IsFree()) return;
    Play(SoundManager::SE_OK);
    _infoList.at(_infoListIndex)->SetActive(false);
    // Behind the last page comes the first: with three pages, index 2 goes to 0.
    _infoListIndex = (_infoListIndex + 1) % _infoList.size();
    _infoList[_infoListIndex]->SetActive(true);
}

// ---- The card --------------------------------------------------------------------------------------------------------

void DTDialogDetailObj::OnClickCard(const PointerEvent&, Ref<CardView>) {
    if (_isClick.IsFree() && !IsOpenProcess()) Start(showEnlarged());
}

Routine DTDialogDetailObj::showEnlarged() {
    // Held as a local, this keeps other clicks out until the routine ends, here until the enlarged
    // card is gone.
    const auto busy = _isClick.Take();
    Play(SoundManager::SE_WINDOW_OPEN);
    cardOverlap->SetActive(true);
    cardOverlapCard->SetMasterCard(_cardId, _isKira);
    // OnClickCardOverlap just hides the overlay; this wait notices it and lets the routine end.
    // That handler can't ask for _isClick, which is taken all the while.
    co_await Until([this] { return !cardOverlap->IsOn(); });
}

void DTDialogDetailObj::OnClickCardOverlap() {
    Play(SoundManager::SE_WINDOW_CLOSE);
    cardOverlap->SetActive(false);
}

void DTDialogDetailObj::showKiraButtons(bool isKira) {
    buttonNormalToKira->SetActive(!isKira);
    buttonKiraToNormal->SetActive(isKira);
}

void DTDialogDetailObj::OnClickChangeKira() {
    if (_isClick.IsFree()) Start(changeKira());
}

Routine DTDialogDetailObj::changeKira() {
    const auto busy = _isClick.Take();
    // _isKira keeps its old value during the turn, so the target is held separately.
    const bool toKira = !_isKira;
    Play(SoundManager::SE_SWITCH);
    // The buttons change at once, but the new one does nothing before the turn is over, as
    // _isClick is taken.
    showKiraButtons(toKira);
    Qm::TaskSet turning(this);
    turning.StartTask(toKira ? turnOver(_faces.normal, _faces.kira, TIME_CHANGE) : turnOver(_faces.kira, _faces.normal, TIME_CHANGE));
    turning.StartTask(turnStars(toKira));
    // The stars can take longer than the card, so both are awaited.
    co_await turning.Wait();
    // This has to come before the chart, which reads it to choose the values.
    _isKira = toKira;
    setUpRadarChart();
}

// One after another, each while the next one begins.
Routine DTDialogDetailObj::turnStars(bool toKira) {
    const std::size_t count = std::min<std::size_t>(MasterData::Card[_cardId].CardRarityId(), rarityStars.size());
    // With 5 stars one starts every 0.1 seconds and turns for 0.2, so the last starts at about 0.4
    // and ends at about 0.6. The lower bound of 1 avoids a division by zero for a card without
    // stars.
    const double interval = TIME_CHANGE / double(std::max<std::size_t>(count, 1));
    Qm::TaskSet turning(this);
    for (std::size_t i = 0; i < count; ++i) {
        const auto& [normal, kira] = rarityStars[i];
        turning.StartTask(toKira ? turnOver(normal, kira, interval * 2) : turnOver(kira, normal, interval * 2));
        // After the last star there is nothing to space out; the wait below covers its turn.
        if (i + 1 < count) co_await Seconds(interval);
    }
    co_await turning.Wait();
}

// ---- The end ---------------------------------------------------------------------------------------------------------

void DTDialogDetailObj::OnClickButtonOK() { answer(OK, SoundManager::SE_CANCEL); }
void DTDialogDetailObj::OnClickButtonSamePlayerList() { answer(SAME_PLAYER, SoundManager::SE_OK); }

void DTDialogDetailObj::answer(Button button, const char* sound) {
    if (!_isClick.IsFree()) return;
    // Kept in a member and not in a local, so that clicks stay shut out after this method returns,
    // while the dialog closes.
    _answered = _isClick.Take();
    Play(sound);
    Start(close(button));
}

Routine DTDialogDetailObj::close(Button button) {
    // The callback is asked repeatedly until it returns false, so it must bear several calls with
    // the same button. True keeps the dialog open; without a callback it closes straight away.
    co_await Until([this, button] { return !_callbackCloseFunc || !_callbackCloseFunc(button); });
    co_await Close(false);
}
