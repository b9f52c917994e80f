/*
 * Shows what a match has earned, page by page: first the experience of the player and his card,
 * then the grades and their total. Setup compares the states in MatchDataManager::reported, so
 * these have to be filled in before it runs. stageFirst and stageSecond hold _busy while they
 * play, and OnOkButtonClicked leads from one to the other and at last out. TBnxGaugeObj calls
 * LevelUp as its gauge fills, which for the card ends in onCardLevel.
 */
#include "client/modes/rooms/TeamResult.h"

#include "client/cards/views/CardInfoView.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/widgets/NumberPlate.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/deck/ExpGaugeObj.h"
#include "client/framework/text/TextResources.h"
#include "client/match/setup/MatchGetExpGauges.h"
#include "client/match/setup/MatchGetExpLevelUpPopObj.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/rooms/TeamRooms.h"
#include "client/sound/LoopSound.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;
using Tonvi::AudioManager::Play;

STORED(TBnxGaugeObj, _expGauge, _restExp, _levelText)
STORED(TeamResult, _pages, _okButton, _userExpGauge, _levelUpPopup, _card, _cardExpGauge, _cardLvUp, _cardLvMax, _grades, _gradeFilm)
HANDLERS(TeamResult, OnOkButtonClicked)

std::string TeamRooms::GradeText(int grade) {
    constexpr const char* TEXTS[]{"", "C", "C+", "B", "B+", "A", "A+", "S", "S+"};
    // Grades count from 1, so 5 gives A. 0 and anything outside the table give an empty text.
    return grade > 0 && grade < std::ssize(TEXTS) ? TEXTS[grade] : "";
}

// ---- The gauge -----------------------------------------------------------------------------------------------------

void TBnxGaugeObj::Setup(std::uint64_t start, std::uint64_t gained, std::map<std::uint32_t, std::uint64_t> levels, std::string levelFormat, std::uint32_t maxLevel) {
    _levelFormat = std::move(levelFormat), _maxLevel = maxLevel;
    _expGauge->SetData(start, gained, std::move(levels));
    _expGauge->SetCallback({this, &TBnxGaugeObj::update});
    _expGauge->Init();
}

void TBnxGaugeObj::update() {
    const auto& now = _expGauge->level_exp_manager;
    // With 100 to the next level and 30 of them gained, 70 remain. The min keeps the difference
    // from falling below zero, and a _maxLevel of 0 means no limit.
    _restExp->SetText(std::to_string(_maxLevel && now.levelAfter >= _maxLevel ? 0 : now.expNext - std::min(now.expPrevToNow, now.expNext)));
    if (_levelText) _levelText->SetText(Format(_levelFormat, now.levelAfter));
    if (!_isPlaying) return;
    // Compares with the level at the last update, so a jump over several levels is reported once,
    // with the level reached.
    if (std::exchange(_currentLevel, now.levelAfter) != now.levelAfter) LevelUp(now.levelAfter);
    Updated(now.expNow);
}

Routine TBnxGaugeObj::Play() {
    const LoopSound sound(SoundManager::SE_LEVEL_GUAGE_LOOP);
    // Starts from the level before the gain, so that the first rise already counts as a change.
    _currentLevel = _expGauge->level_exp_manager.levelBefore;
    _isPlaying = true;
    co_await _expGauge->Play();
    _isPlaying = false;
}

// ---- The card ------------------------------------------------------------------------------------------------------

Answer<bool> TeamResult::Setup() {
    const auto before = MatchDataManager::reported.before.User(), after = MatchDataManager::reported.after.User();
    _before = before.Cards()[userCardId()], _after = after.Cards()[userCardId()];
    // A loss counts as no gain instead of wrapping round: 120 before and 100 after give 0.
    _userExpGauge->SetDataUser(before.Exp(), after.Exp() - std::min(before.Exp(), after.Exp()));
    _levelUpPopup->Owner()->SetActive(false);
    _expBefore = _before.Exp();
    const std::uint64_t exp = _after.Exp();
    // The limit and the level table below go by the card as it is after the match, so the gauge
    // can fill up to where the card now stands.
    _maxLevel = CardUtil::GetLevelMax(_after.CardId(), _after.LbCnt());
    _card->Show(_before);
    _cardExpGauge->LevelUp = {this, &TeamResult::onCardLevel};
    _cardExpGauge->Setup(_expBefore, exp - std::min(exp, _expBefore), CardUtil::GetLevelExpList(_after.CardId(), _after.LbCnt()), GetText("TXT_NB__00029"), _maxLevel);
    _cardLvUp->SetActive(false);
    _cardLvMax->SetActive(_before.Level() >= _maxLevel);
    for (const auto& grade : _grades) grade->Owner()->Parent()->SetActive(false);
    for (std::size_t i = 0; i < _pages.size(); ++i) _pages[i]->SetActive(i == 0);
    _okButton->SetInteractable(false);
    prepare();
    co_return true;
}

void TeamResult::onCardLevel(std::uint32_t level) {
    const Color risen = Color::Bytes(114, 255, 37);
    _cardLvUp->SetActive(true);
    _cardLvMax->SetActive(level >= _maxLevel);
    // Growth counts from before the match, not from the last level: with 250 then and a level that
    // takes 300, it's 50.
    const std::uint64_t reached = CardUtil::GetExp(_after.CardId(), level);
    _card->ShowGrowth({.exp = reached - std::min(reached, _expBefore)});
    for (const auto plate : _card->ParamNumbers()) if (plate) plate->SetTextColor(risen);
}

// A row that the layout doesn't have throws here, because of at.
void TeamResult::setGrade(std::size_t row, int grade) { _grades.at(row)->SetText(TeamRooms::GradeText(grade)); }

void TeamResult::showGoals(Ref<Text> text, int goals) {
    // 2 is shown as +2, -1 as -1 and 0 without a sign.
    text->SetText(Format("{0:+0;-0;0}", goals));
    text->SetColor(goals > 0 ? Color::Bytes(18, 179, 181) : goals < 0 ? Color::Bytes(255, 60, 0) : Color());
}

void TeamResult::showRarity(Ref<Image> bar, std::uint32_t value) {
    constexpr float HIGHEST = 500;
    // A value of 250 fills half the bar, and 500 or more fills it all.
    bar->SetFillAmount(std::clamp(float(value) / HIGHEST, 0.f, 1.f));
}

// ---- The stages ----------------------------------------------------------------------------------------------------

void TeamResult::OnAppearSceneEnd() { Start(stageFirst()); }

Routine TeamResult::stageFirst() {
    const auto busy = _busy.Take();
    co_await Seconds(1);
    co_await _userExpGauge->Play();
    if (_userExpGauge->LevelAfter() > _userExpGauge->LevelBefore()) co_await _levelUpPopup->Play(_userExpGauge->LevelBefore(), _userExpGauge->LevelAfter());
    co_await Seconds(1);
    co_await _cardExpGauge->Play();
    _okButton->SetInteractable(true);
}

// Without its film the total stands there all the same.
Routine TeamResult::stageSecond() {
    constexpr float GRADE_DISP_DELAY_SEC = 0.3f;
    const auto busy = _busy.Take();
    const bool hasFilm = co_await _gradeFilm->Load(TeamRooms::BUNDLE_PATH, "Match_ani_elev_rank_vanim", "Match_ani_elev_rank_info");
    _gradeFilm->Rest();
    for (auto clip : {"_root.rank", "_root.rank_w"}) _gradeFilm->ShowFrame(clip, totalGrade());
    co_await Seconds(1);
    for (const auto& grade : _grades) {
        grade->Owner()->Parent()->SetActive(true);
        Play(SoundManager::SE_CARD_GET);
        // Follows the first sound by 0.3 s, within the second that each row takes before the next
        // appears.
        Play(SoundManager::SE_RM_CHALLENGE_IN01, GRADE_DISP_DELAY_SEC);
        co_await Seconds(1);
    }
    if (hasFilm) co_await _gradeFilm->Play("rankEnd", 2);
    Play(SoundManager::SE_RTG_RANK_HIT01);
    co_await stageGains();
    _okButton->SetInteractable(true);
}

void TeamResult::OnOkButtonClicked() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    _okButton->SetInteractable(false);
    // With two pages, the first tap turns the page and the second leaves. Checking before _page is
    // raised keeps the index within _pages.
    if (_page + 1 == _pages.size()) return leave();
    // Hides the old page by its index and moves _page on, so the next line already means the new
    // one.
    _pages[_page++]->SetActive(false);
    _pages[_page]->SetActive(true);
    showGains();
    Start(stageSecond());
}
