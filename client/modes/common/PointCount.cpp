/*
 * Shows points line by line in a window, each counting up, then their sum and the new total. Setup
 * has to come first: it fills the rows and hides everything, and Play then brings in only the rows
 * in use. A tap stays noted in the TapToSkip, so one is enough: the waits that follow end at once
 * and the remaining rows jump to their final numbers.
 */
#include "client/modes/common/PointCount.h"

#include "client/common/widgets/NumberPlate.h"
#include "client/framework/dialog/WindowAction.h"
#include "client/sound/LoopSound.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Common.h"
#include "engine/anim/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

using Qm::SoundManager;
using Tonvi::AudioManager::Play;

STORED(PointRow, _nameText, _pointNumber, _line)
STORED(PointCount, _window, _rows, _sum, _total, _soundDelay)

// ---- A row ---------------------------------------------------------------------------------------------------------

void PointRow::Setup(const std::string& name, int value, int from) {
    if (!name.empty()) _nameText->SetText(name);
    _pointValue = value;
    _pointNumber->SetDispNum(from);
    Owner()->SetActive(false);
}

void PointRow::comeIn(float part) {
    // The line starts 40 units beside its place and unseen; at a part of 0.5 it is 20 away and
    // half transparent.
    constexpr float WAY = 40;
    _line->SetAlpha(part);
    _line->Owner()->Place().SetAnchoredPosition({WAY * (1 - part), 0});
}

Routine PointRow::Play(Ref<TapToSkip> skip, float soundDelay) {
    constexpr double COME_IN_SEC = 0.15;
    constexpr float COUNT_SEC = 1;
    Owner()->SetActive(true);
    if (!skip->IsAsked()) {
        // Bound to this block, so the sound also ends when a tap cuts the counting short.
        const LoopSound sound(SoundManager::SE_LEVEL_GUAGE_LOOP, soundDelay);
        comeIn(0);
        TweenValue(Owner(), {.seconds = COME_IN_SEC, .ease = "easeOutQuad"}, {this, &PointRow::comeIn});
        co_await skip->Wait(COME_IN_SEC);
        _pointNumber->SetGoalNum(_pointValue, COUNT_SEC);
        co_await Until([=, this] { return skip->IsAsked() || !_pointNumber->IsBusy(); });
    }
    // After a tap the tween may still be running, and would move the line again after it has been
    // put in its place.
    StopTweens(Owner());
    comeIn(1);
    _pointNumber->SetDispNum(_pointValue);
}

// ---- All of them ---------------------------------------------------------------------------------------------------

void PointCount::Setup(const Qm::WorkData::WorkNodeDic<Qm::WorkData::Common::StrKeyAndValueWork>& reasons, int total) {
    int sum = 0;
    _used = 0;
    // There may be fewer reasons than the last time, and rows left over must not be seen.
    for (auto& row : _rows) row->Owner()->SetActive(false);
    for (const auto reason : reasons) {
        sum += reason.Value();
        if (_used < _rows.size()) _rows[_used++]->Setup(Qm::WorkData::WorkUtil::GetDispStr(reason.DispString()), reason.Value());
    }
    _sum->Setup("", sum);
    // Counts from what the player had before. With a total of 1200 and reasons of 50 and 30 it
    // runs from 1120 to 1200.
    _total->Setup("", total, total - sum);
    _window->Owner()->SetActive(false);
}

Routine PointCount::Play(Ref<TapToSkip> skip) {
    constexpr double AFTER_ROW = 0.1, AFTER_SUM = 0.3;
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    _window->Open();
    co_await Until([this] { return !_window->IsBusy(); });
    // Only now, so that taps while the window was opening don't skip anything.
    skip->Allow(true);
    co_await skip->Wait(AFTER_SUM);
    for (std::size_t i = 0; i < _used; ++i) {
        Tonvi::AudioManager::Play(SoundManager::SE_TM_SLIDE_IN01, _soundDelay);
        co_await _rows[i]->Play(skip, _soundDelay);
        co_await skip->Wait(AFTER_ROW);
    }
    Tonvi::AudioManager::Play(SoundManager::SE_TM_SLIDE_IN01);
    co_await _sum->Play(skip, _soundDelay);
    co_await skip->Wait(AFTER_SUM);
    co_await _total->Play(skip);
    co_await skip->Wait(AFTER_SUM);
}
