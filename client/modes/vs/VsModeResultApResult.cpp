#include "client/modes/vs/VsModeResultApResult.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/common/TapToSkip.h"
#include "client/modes/vs/Vs.h"
#include "client/modes/vs/VsRewards.h"
#include "client/modes/vs/VsSeal.h"
#include "client/modes/vs/VsStadiumView.h"
#include "client/platform/AchievementManager.h"
#include "client/sound/LoopSound.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Vs.h"
#include "engine/anim/Motion.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

STORED(VsChallengePanel, _seal, _name, _ap, _scarf, _clear, _failure)
STORED(VsModeResultApResult, _page, _stadium, _objMaxLv, _objRankDown, _row, _objLabelBonusChallenge, _challenges, _txtTotalAp, _txtFullBpMatchRate, _objFooter,
       _fullPower, _cheers, _levelUp, _rankUp, _rewards, _skip)
HANDLERS(VsModeResultApResult, OnClickButtonOK)

using MatchDataManager::reported;
using Qm::MasterData, Qm::SoundManager;
using Stadiums::Standing, Stadiums::Stretch;

namespace {

constexpr Color GAINED = Color::Bytes(70, 255, 255), LOST = Color::Bytes(255, 60, 0);

auto userBefore() { return reported.before.Mode().Vs().User(); }
auto userAfter() { return reported.after.Mode().Vs().User(); }
auto end() { return reported.after.Result().Mode().Vs().EndMatch(); }

// 0 keeps the colour that it has.
void showPoints(Ref<Text> text, int points) {
    text->SetText(Format("{0:+0;-0;0}", points));
    if (points) text->SetColor(points > 0 ? GAINED : LOST);
}

}    // namespace

// ---- Challenges ----------------------------------------------------------------------------------------------------

Routine VsChallengePanel::Setup(std::uint32_t challengeId, std::uint32_t ap, std::uint32_t scarves, bool isCleared) {
    const auto challenge = MasterData::VsChallenge[challengeId];
    _isCleared = isCleared;
    _worth = Stadiums::WorthOf(ap, scarves, reported.after.Mode().Vs().ScarfApBonusRate());
    _name->SetText(Format(challenge.Name(), challenge.NormaValue()));
    _ap->SetText(Format("+{0}", _worth));
    _ap->SetColor(scarves ? Color::Bytes(44, 190, 58) : Color::Bytes(62, 34, 20));
    _scarf->SetActive(scarves);
    _clear->SetActive(false);
    _failure->SetActive(false);
    co_await _seal->Show(challenge.VsSealId(), VsSeal::RESULT_SEALING_STAMP_SIZE);
}

std::uint32_t VsChallengePanel::Judge() {
    Tonvi::AudioManager::Play(_isCleared ? SoundManager::SE_GAME_CLEAR : SoundManager::SE_RM_CHALLENGE_FAIL01);
    (_isCleared ? _clear : _failure)->SetActive(true);
    if (!_isCleared) return 0;
    Scale(_clear, Way::FROM, {.x = 1.6f, .y = 1.6f}, {.seconds = 0.15, .ease = "easeInQuad"});
    _seal->Sparkle();
    return _worth;
}

// ---- Taps ----------------------------------------------------------------------------------------------------------

Routine VsModeResultApResult::allowSkip() {
    constexpr double CALM = 2;
    _skip->Allow(false);
    co_await Seconds(CALM);
    if (!_skip->IsAllowed()) _skip->Allow(true);
}

void VsModeResultApResult::OnClickButtonOK() {
    if (!_objFooter->IsActive() || std::exchange(_isClosed, true)) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
}

// ---- Before it is seen ---------------------------------------------------------------------------------------------

Routine VsModeResultApResult::Setup() {
    const auto lines = end().ApResult().Aps();
    for (const auto line : lines) {
        const auto row = Spawn(*_row, _row->Parent());
        row->Find("Line/Label")->Get<Text>()->SetText(Qm::WorkData::WorkUtil::GetDispStr(line.DispString()));
        showPoints(row->Find("Line/Ap")->Get<Text>(), line.Value());
        _reasons.push_back({row, line.Value()});
    }

    const auto bonus = end().BonusChallenge();
    co_await _challenges.at(0)->Setup(bonus.SelfChallengeId(), bonus.SelfChallengeAp(), bonus.SelfChallengeScarfNum(), bonus.SelfChallengeFlag());
    co_await _challenges.at(1)->Setup(bonus.RivalChallengeId(), bonus.RivalChallengeAp(), bonus.RivalChallengeScarfNum(), bonus.RivalChallengeFlag());

    _shown = Standing::Of(userBefore());
    _stadium->Show(_shown);
    _objMaxLv->SetActive(_shown.IsHighest());
    _objRankDown->SetActive(!userBefore().IsLvUp() && _shown.rank > 1);
    using namespace VsModeDataManager;
    const struct { Ref<StageAnimation> film; const char *bundle, *name; } films[]{{_fullPower, VS_MODE_MAIN_BUNDLE, "Match_ani_vsmd_strnk2"},
        {_cheers, VS_MODE_MAIN_BUNDLE, "Match_ani_vsmd_strnk3"}, {_levelUp, VS_MODE_MAIN_BUNDLE_SUB, "Match_ani_vsmd_lvup"}, {_rankUp, VS_MODE_MAIN_BUNDLE_SUB, "Match_ani_vsmd_strnk1"}};
    for (const auto& [film, bundle, name] : films)
        if (co_await film->Load(bundle, std::string(name) + "_vanim", std::string(name) + "_info")) film->Rest();
    _page->SetAlpha(0);
}

// ---- Reasons -------------------------------------------------------------------------------------------------------

void VsModeResultApResult::showTotal(int total) {
    _total = total;
    showPoints(_txtTotalAp, total);
}

Routine VsModeResultApResult::showReasons() {
    constexpr double NEXT = 0.3, IN = 0.15, SECOND = 0.4;
    constexpr std::size_t ROOM = 3;                        // with the heading below them
    const auto add = [this](int ap) {
        if (ap > 0) Tonvi::AudioManager::Play(SoundManager::SE_CARD_GET);
        showTotal(_total + ap);
    };
    for (const auto& reason : _reasons) {
        co_await _skip->Wait(NEXT);
        reason.row->SetActive(true);
        Move(reason.row->Find("Line"), Way::FROM, {.x = 40}, {.seconds = IN, .ease = "easeOutQuad"});
        add(reason.ap);
    }
    co_await _skip->Wait(NEXT);
    _objLabelBonusChallenge->SetActive(_reasons.size() <= ROOM);
    for (double delay = 0; const auto& challenge : _challenges) {
        Tonvi::AudioManager::Play(SoundManager::SE_RM_CHALLENGE_IN01, float(delay));
        challenge->Owner()->SetActive(true);
        Scale(challenge->Owner(), Way::FROM, {.y = 0}, {.seconds = IN, .delay = delay});
        delay += SECOND;
    }
    co_await _skip->Wait(SECOND + IN);
    for (const auto& challenge : _challenges) {
        co_await _skip->Wait(NEXT);
        add(int(challenge->Judge()));
    }
}

Routine VsModeResultApResult::multiply(std::uint32_t bp) {
    _txtFullBpMatchRate->SetText(Format("x{0}.0", bp));
    showTotal(_total * int(bp));
    Scale(_txtTotalAp->Owner(), Way::FROM, {.x = 1.2f, .y = 1.2f}, {.seconds = 0.2});
    Tonvi::AudioManager::Play(SoundManager::SE_MATCH_START);
    co_await _fullPower->Play("fllpwrTxtOn", 2);
    Tonvi::AudioManager::Play(SoundManager::SE_RM_FIRE01);
    _txtFullBpMatchRate->Owner()->SetActive(true);
}

// ---- The meter -----------------------------------------------------------------------------------------------------

// A hundredth of the level at a time, sixty a second; what the meter takes is gone from the total.
Routine VsModeResultApResult::count(std::uint32_t nextAp, std::uint32_t to) {
    constexpr double A_SECOND = 60;
    const std::uint32_t hundredth = std::max(nextAp / 100, 1u);
    for (double due = 1; _shown.ap != to; due += A_SECOND * World::Delta()) {
        const bool isUp = _shown.ap < to;
        const std::uint32_t left = isUp ? to - _shown.ap : _shown.ap - to, step = _skip->IsAsked() ? left : std::min(left, hundredth * std::uint32_t(due));
        due -= std::floor(due);
        isUp ? _shown.ap += step : _shown.ap -= step;
        showTotal(isUp ? _total - int(step) : _total + int(step));
        _stadium->ShowAp(nextAp, _shown.ap);
        if (step < left) co_await NextFrame;
    }
}

// Down to nothing, but never a level back: that's for the end of the term.
Routine VsModeResultApResult::lose() {
    const LoopSound sound(SoundManager::SE_LEVEL_GUAGE_LOOP);
    const auto lost = std::uint32_t(-_total);
    co_await count(_shown.NextAp(), _shown.ap - std::min(_shown.ap, lost));
}

Routine VsModeResultApResult::win() {
    const auto way = Stadiums::Climb(_shown, std::uint32_t(_total));
    co_await loadRanks(way);
    if (!_skip->IsAsked()) {
        constexpr int MANY = 1000, ALL = 5000;
        _cheers->ShowFrame("_root.audi", _total < MANY ? 1 : _total < ALL ? 2 : 3);
        _cheers->Start(_cheers->Play("cheersEnd"));
        Tonvi::AudioManager::Play(SoundManager::SE_GC_GHEER2);
    }
    for (const auto& stretch : way) {
        constexpr double FULL = 0.3;
        {
            const LoopSound sound(SoundManager::SE_LEVEL_GUAGE_LOOP);
            co_await count(stretch.from.NextAp(), stretch.to);
        }
        if (stretch.end == Stretch::End::HERE || stretch.end == Stretch::End::TOP) continue;
        co_await _skip->Wait(FULL);
        const auto before = Stadiums::Find(_shown.rank, _shown.level);
        _shown = Stadiums::After(stretch);
        if (stretch.end == Stretch::End::RANK) co_await reachRank();
        else if (_skip->IsAsked()) showLevel();
        else Start(reachLevel());                          // the meter goes on meanwhile

        // High enough to stay in this rank.
        const auto now = Stadiums::Find(_shown.rank, _shown.level);
        if (!userBefore().IsLvUp() && userAfter().IsLvUp() && before->DownStadiumRankLvId() != now->DownStadiumRankLvId()) _objRankDown->SetActive(false);
    }
}

// So that nobody has to wait for them once the meter moves.
Routine VsModeResultApResult::loadRanks(std::vector<Stretch> way) {
    for (const auto& stretch : way) {
        if (stretch.end != Stretch::End::RANK) continue;
        const std::uint32_t rank = stretch.from.rank + 1;
        const auto icon = co_await Qm::TextureLoader::StadiumRankIconAgent::Load(rank);
        const auto emblem = co_await Qm::TextureLoader::LoadPicture<Texture>(Qm::TextureLoader::StadiumRankEmblemAgent::Find(rank));
        _ranks[rank] = {icon, emblem};
    }
}

void VsModeResultApResult::showLevel() {
    _stadium->ShowLevel(_shown.level);
    _stadium->ShowAp(_shown.NextAp(), _shown.ap);
    _objMaxLv->SetActive(_shown.IsHighest());
}

Routine VsModeResultApResult::reachLevel() {
    const std::uint32_t level = _shown.level;
    Tonvi::AudioManager::Play(SoundManager::SE_GC_EXP1);
    co_await _levelUp->Play("txtLevelUp", 2);
    if (level != _shown.level) co_return;                  // the next one is there already
    Tonvi::AudioManager::Play(SoundManager::SE_LEVEL_UP);
    showLevel();
}

// Everybody sees that.
Routine VsModeResultApResult::reachRank() {
    const auto& [icon, emblem] = _ranks[_shown.rank];
    _rankUp->SetPicture("stadium_emblem", emblem);
    Tonvi::AudioManager::Play(SoundManager::SE_GAME_CLEAR);
    co_await _rankUp->Play("stRankUp", 2);
    Tonvi::AudioManager::Play(SoundManager::SE_LB_SENSE);
    _stadium->ShowRank(_shown.rank, icon);
    showLevel();
    if (_skip->IsAllowed()) _skip->Allow(true);            // it has to be asked for again
}

// ---- All of it -----------------------------------------------------------------------------------------------------

Routine VsModeResultApResult::Play() {
    constexpr double READ = 0.5, MULTIPLIED = 0.8, ENOUGH = 0.5;
    _page->SetAlpha(1);
    Start(allowSkip());
    co_await showReasons();
    co_await _skip->Wait(READ);
    if (const auto bp = end().ApResult().ConsumeBp(); bp > 1) Start(multiply(bp));
    co_await _skip->Wait(MULTIPLIED);

    const int total = _total;
    const std::uint32_t rank = _shown.rank;
    Start(allowSkip());
    if (total < 0) co_await lose();
    else if (total > 0) co_await win();
    _stadium->ShowAp(_shown.NextAp(), userAfter().Ap());
    co_await _skip->Wait(ENOUGH);
    showTotal(total);
    _txtTotalAp->SetColor(total > 0 ? Color::Bytes(45, 112, 112) : total < 0 ? Color::Bytes(120, 70, 40) : Color::Bytes(150, 150, 150));
    co_await _skip->Wait(ENOUGH);

    if (_shown.rank > rank) {
        Qm::AchievementManager::Report(Constants::Achievement::CATEGORY::VS_STAGE);
        co_await _rewards->Show(_shown.rank);
    }
    co_await AfterMatch::ShowRewards(end().RewardPopups());
    _objFooter->SetActive(true);
    co_await Until([this] { return _isClosed; });
}
