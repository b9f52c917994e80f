#include "client/match/scene/MatchStampManager.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/scene/EventManager.h"

namespace Qm {

STORED(MatchStampManager)

namespace {

constexpr double LEAST_PAUSE = 0.15;               // seconds; faster taps count once

}    // namespace

void MatchStampManager::SetUp() {
    MatchScene::EventManager::GetInstance()->OnStampTapped.Add({this, &MatchStampManager::onTapped});
}

void MatchStampManager::onTapped(std::uint32_t stamp) {
    const auto stages = match::stage::MatchStageMan::Instance();
    if (!stages || World::RealTime() - _lastSent <= LEAST_PAUSE) return;
    _lastSent = World::RealTime();
    match::MatchEventMan::GetInstance()->InvokeStampReceived(stages->PlayingTime, match::MatchCommon::Common().Data->UserID, match::StampID(stamp));
}

}    // namespace Qm
