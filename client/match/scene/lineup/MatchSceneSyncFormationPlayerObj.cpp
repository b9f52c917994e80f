/*
 * Makes a copy of the template for each starter and then plays their entrance together. SetUp
 * fills _ObjPlayers, which the Play routines go through: first the cards line by line, then the
 * glow of them all, then the senses rank by rank. The timescale is handed down to every fade and
 * pause, so 0 leaves none of them any length.
 */
#include "client/match/scene/lineup/MatchSceneSyncFormationPlayerObj.h"

#include "client/common/widgets/moving/SimpleAnimation.h"
#include "client/sound/Sound.h"
#include "engine/ui/CanvasGroup.h"

namespace MatchScene {

STORED(MatchSceneSyncFormationPlayerObj, _CanvasGroup, _ObjElement, _ObjBack1)

using MatchDataManager::startInfo;

void MatchSceneSyncFormationPlayerObj::SetUp(MatchDataManager::SIDE side) {
    constexpr std::size_t STARTERS = 11;
    constexpr float KEEPER_UP = 8, CORRECTED_DOWN = 63;
    _CanvasGroup->SetAlpha(0);
    _ObjElement->Owner()->SetActive(false);
    // Relative to where the panel is now, so each further SetUp would move it down again.
    if (MatchDataManager::IsMatchCorrect()) Owner()->Place().SetPosition(Owner()->Place().Position() - Vec3{0, CORRECTED_DOWN, 0});
    const auto& team = startInfo.Team(side);
    // The first cards of the list are the starters, and the index is also the place in the
    // formation. A shorter list gives fewer players.
    for (std::size_t i = 0; i < std::min(STARTERS, team.matchCardList.size()); ++i) {
        const auto& card = team.matchCardList[i];
        const auto object = Spawn(*_ObjElement->Owner(), _ObjElement->Owner()->Parent());
        object->SetActive(true);
        const auto element = object->Get<Element>();
        const bool isKeeper = card.posRole == CSDEF::CARD::ROLE::GK;
        object->Place().SetAnchoredPosition(PlaceOfLineup(team.formationId, i, _ObjBack1->Place().Size()) + Vec2{0, isKeeper ? KEEPER_UP : 0});
        element->SetUp(card, team.clubId, side == startInfo.Left());
        element->SlideCardIcon();
        _ObjPlayers.push_back({element, card.role4Formation});
    }
}

Routine MatchSceneSyncFormationPlayerObj::PlayPlayer(float timescale) {
    using namespace SimpleAnimation;
    // Nothing comes in until every card has its picture, or cards would appear unfinished. Without
    // players it goes on at once.
    co_await Until([this] { return std::ranges::all_of(_ObjPlayers, [](auto& player) { return player.element->HasPicture(); }); });
    if (MatchDataManager::IsMatchCorrect()) co_await AlphaFade(EaseType::linear, _CanvasGroup, 0.25f * timescale, 0, 1, 0, false);
    // Needed where there was no fade. Nothing jumps into view, as each card still has its own
    // alpha of 0 from SetUp.
    _CanvasGroup->SetAlpha(1);
    co_await PlayCards(timescale);
    for (auto& player : _ObjPlayers) player.element->PlayLb();
    co_await PlaySenses(timescale);
}

Routine MatchSceneSyncFormationPlayerObj::PlayCards(float timescale) {
    using enum CSDEF::CARD::ROLE4;
    co_await Seconds(0.5 * timescale);
    for (const auto line : {GK, DF, MF, FW}) {
        std::vector<Running> playing;
        // The cards of a line start together, and the next line waits for the last of them. With
        // all four lines filled that makes 0.5 + 4 × 0.25 = 1.5 seconds at a timescale of 1.
        for (auto& player : _ObjPlayers) if (player.role == line) playing.push_back(player.element->Start(player.element->PlayCard(timescale)));
        for (const auto each : playing) co_await each;
    }
}

Routine MatchSceneSyncFormationPlayerObj::PlaySenses(float timescale) {
    struct Step { std::uint32_t rank; std::string_view sound; double rest; };
    for (const auto& [rank, sound, rest] : {Step{1, Qm::SoundManager::SE_EP_NORMA, 0.2}, {2, Qm::SoundManager::SE_EP_NORMA, 0.3},
                                            {3, Qm::SoundManager::SE_ITEM_GET, 0.3}, {4, Qm::SoundManager::SE_GC_ITEM_GET1, 0}}) {
        std::vector<Running> playing;
        for (auto& player : _ObjPlayers)
            if (player.element->IsTargetSenseRank(rank)) playing.push_back(player.element->Start(player.element->PlaySenseRank(rank, timescale)));
        // A rank that nobody has costs neither a sound nor a pause.
        if (playing.empty()) continue;
        Tonvi::AudioManager::Play(sound);
        for (const auto each : playing) co_await each;
        // At a timescale of 1 the first rank takes 0.2 seconds to light up and 0.2 to rest. At 0
        // the ranks follow at once, though each sound is still played.
        co_await Seconds(rest * timescale);
    }
}

}    // namespace MatchScene
