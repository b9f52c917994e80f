/*
 * Plays motions on a home player, one place of ORDER forward, back or the same again, and hides
 * him once the typed time has run out.
 */
#include "client/tools/scenes/MainHomeCheckMotionController.h"

#include "client/framework/scene/TransitionLeader.h"
#include "client/home/players/HomePlayer.h"
#include "engine/text/Number.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

STORED(MainHomeCheckMotionController, _player, _txtChange, _ipSec)
HANDLERS(MainHomeCheckMotionController, OnClickChange, OnClickChangePrev, OnClickRun)

namespace {

constexpr double SECONDS = 7;

// In this order they are compared most easily.
constexpr int ORDER[] = {0, 5, 9, 15, 10, 13, 1, 11, 2, 6, 7, 12, 14, 4, 3, 8};

}    // namespace

Routine MainHomeCheckMotionController::start() {
    const auto loading = Owner()->Get<TransitionLeader>()->TakeLoading();
    _ipSec->SetText(std::to_string(int(SECONDS)));
    Start(changeMotionFileName(0));
    co_await _player->Build({.CardId = 1001, .UniformId = 2, .SocksUniformId = 101, .MainColorId = 3, .SubColorId = 2});
}

Routine MainHomeCheckMotionController::changeMotionFileName(int step) {
    if (!_bLoadMotion.IsFree()) co_return;
    const auto loading = _bLoadMotion.Take();
    const int count = int(std::size(ORDER));
    // Adding count keeps the index from going below zero: from 0, a step of -1 gives (0 - 1 + 16)
    // % 16 = 15, and from 15 a step of 1 gives 0.
    _nowCnt = (_nowCnt + step + count) % count;
    co_await _player->Move(HomePlayer::Motions()[std::size_t(ORDER[_nowCnt])]);
    (void)_runMotion.Stop();
    // The former wait has to be stopped first, or its end would hide the player in the middle of
    // this motion.
    _runMotion = Start(waitCardChange());
    _txtChange->SetText("項番" + std::to_string(_nowCnt + 1));
}

Routine MainHomeCheckMotionController::waitCardChange() {
    _player->ShowBody(true);
    co_await Seconds(ReadNumber<double>(_ipSec->GetText()).value_or(SECONDS));
    _player->ShowBody(false);
}
