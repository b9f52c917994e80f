/*
 * Compares the strength of both teams in numbers and in a two-part bar. Init stores the totals and
 * shows them without their bonuses, so it has to run before Play, which reveals the bonuses, lets
 * rise count them in and then marks the stronger team. If the right team is secret, its numbers
 * are masked, the bar is split evenly and no team is marked.
 */
#include "client/match/scene/lineup/MatchSceneSyncTotalObj.h"

#include "client/common/widgets/moving/SimpleAnimation.h"
#include "client/match/setup/MatchQueries.h"
#include "client/sound/LoopSound.h"
#include "engine/ui/Text.h"

namespace MatchScene {

STORED(MatchSceneSyncTotalObj, _Left, _Right, _EffThunder)

using namespace SimpleAnimation;
using MatchDataManager::startInfo;
using Qm::SoundManager;

void MatchSceneSyncTotalObj::Init() {
    // Pointers, because added and total are stored in the members themselves for Play and rise.
    for (const auto& [team, side] : {std::pair(&_Left, startInfo.Left()), {&_Right, startInfo.Right()}}) {
        const auto& deck = startInfo.Team(side).deckInfo;
        team->added = deck.YellLevelValueInTotal + deck.YellBonusValueInTotal + deck.TeamSkillValueInTotal + deck.ClubKnackValueInTotal + deck.KnackValueInTotal;
        team->total = deck.TotalTeamValue;
        // The total already contains the bonuses, so they are taken off here: 1000 with 300 added
        // starts at 700. The values are unsigned, and std::min keeps the result at 0 where more is
        // added than the total holds.
        team->TextTotal->SetText(std::to_string(team->total - std::min(team->added, team->total)));
        team->TextAddPoint->SetText("+" + std::to_string(team->added));
        for (const auto hidden : {team->TextAddPoint->Owner(), team->Power}) hidden->SetActive(false);
    }
    // Has to follow the loop, which has just written the right team's real numbers into these
    // texts.
    if (_isSecret = MatchDataManager::IsRivalSecret(); _isSecret) for (const auto text : {_Right.TextTotal, _Right.TextAddPoint}) text->SetText(MatchDataManager::SECRET);
}

Routine MatchSceneSyncTotalObj::Play() {
    constexpr float JUMP = 7 / 60.f, BACK = 28 / 60.f, LARGE = 1.3f;
    for (const auto& team : {_Left, _Right}) team.TextAddPoint->Owner()->SetActive(true);
    Tonvi::AudioManager::Play(SoundManager::SE_CARD_GET);
    co_await Seconds(0.5);
    co_await rise();
    // A draw marks nobody, and neither does a secret opponent, as the glow would tell who is
    // stronger.
    if (_Left.total != _Right.total && !_isSecret) {
        const auto& stronger = _Left.total > _Right.total ? _Left : _Right;
        stronger.Power->SetActive(true);
        stronger.TextTotal->SetColor(Color::Bytes(255, 90, 0));
    }
    Tonvi::AudioManager::Play(SoundManager::SE_GC_COUNT_END);
    for (const auto& [from, to, seconds] : {std::tuple(1.f, LARGE, JUMP), {LARGE, 1.f, BACK}}) {
        // The right number's change of size runs beside the left one's. Both are awaited, so
        // growing ends before shrinking begins.
        const Running other = Start(ChangeScale(EaseType::easeOutQuad, _Right.TextTotal->Owner(), seconds, {from, from, 1}, {to, to, 1}, 0, false));
        co_await ChangeScale(EaseType::easeOutQuad, _Left.TextTotal->Owner(), seconds, {from, from, 1}, {to, to, 1}, 0, false);
        co_await other;
    }
}

// The bar's halves are as long as the teams are strong, if that may be known. They take longer than the numbers.
Routine MatchSceneSyncTotalObj::rise() {
    constexpr float BAR = 670, HEIGHT = 37, COUNT = 0.5f;
    const float sum = float(_Left.total + _Right.total);
    // With 300 against 100 the share is 0.75: the left bar gets 502.5 of 670, the right one 167.5.
    // Two totals of 0 would divide by zero, so they get halves, as a secret opponent does.
    const float share = sum > 0 && !_isSecret ? float(_Left.total) / sum : 0.5f;
    const auto stretch = [&](Ref<Object> bar, float part) { Start(ChangeSize(EaseType::easeOutQuad, bar, 1, bar->Place().Size(), {part * BAR, HEIGHT}, 0, false)); };
    stretch(_Left.Bar, share), stretch(_Right.Bar, 1 - share);
    const Vec3 at = _EffThunder->Place().Position();
    // The meeting point is measured from the middle of the bar: a share of 0.75 puts it at 0.25 *
    // 670 = 167.5, and an even share at 0.
    Start(Move(EaseType::easeOutQuad, _EffThunder, 1, at, {(share - 0.5f) * BAR, at.y, at.z}, 0, false));

    const LoopSound sound(SoundManager::SE_LEVEL_GUAGE_LOOP);
    const auto count = [&](const Team& team) {
        return CountUpNumber(EaseType::linear, team.TextTotal, COUNT, team.total - std::min(team.added, team.total), team.total, "{0}", 0, false);
    };
    // A secret number isn't counted, or it would overwrite the mask. The empty Running stands in
    // so that the wait below fits both cases.
    const Running other = _isSecret ? Running() : Start(count(_Right));
    co_await count(_Left);
    co_await other;
}

}    // namespace MatchScene
