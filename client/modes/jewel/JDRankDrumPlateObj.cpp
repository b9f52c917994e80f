/*
 * Rolls a number out on a row of digit wheels. setValue splits the number and gives each wheel its
 * digit, to be shown at once or kept behind the blur until that wheel stops. Play either lets roll
 * run to its end or cuts it short and has Set put the finished picture there without motion.
 */
#include "client/modes/jewel/JDRankDrumPlateObj.h"

#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/sound/LoopSound.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/ui/Text.h"

using Qm::SoundManager;

STORED(JDRankDrumNum, _numValueText, _blurEffect, _stopTween)
STORED(JDRankDrumPlateObj, _nums, _flashTween, _hanabiParticle)

// ---- A wheel -------------------------------------------------------------------------------------------------------

void JDRankDrumNum::Show(int value) {
    _numValueText->SetText(std::to_string(value));
    show(false);
}

void JDRankDrumNum::Turn(int value) {
    // The digit is written while it is hidden, so Stop has only to swap the blur for it.
    _numValueText->SetText(std::to_string(value));
    show(true);
}

void JDRankDrumNum::show(bool isTurning) {
    _isTurning = isTurning;
    _blurEffect->Owner()->SetActive(isTurning);
    _numValueText->Owner()->SetActive(!isTurning);
}

void JDRankDrumNum::OnUpdate() {
    constexpr double BLUR_ANIME_SEC = 0.04;
    // Time adds up only while the wheel turns. At 0.016 s a frame the third frame reaches 0.048
    // and moves the strip on by one picture.
    if (!_isTurning || (_turned += World::Delta()) < BLUR_ANIME_SEC) return;
    _turned = 0;
    _blurEffect->SetValue((_blurEffect->Value() + 1) % _blurEffect->MaxValue());
}

Routine JDRankDrumNum::Stop() {
    show(false);
    _stopTween->Run(true, true);
    co_await Until([this] { return !_stopTween->CheckMoving(); });
}

// ---- The plate -----------------------------------------------------------------------------------------------------

void JDRankDrumPlateObj::setValue(std::uint32_t value, void (JDRankDrumNum::*set)(int)) {
    // Three wheels give 1000, so 12345 is held to 999, while 47 is dealt out as 7, 4, 0 with a
    // leading zero. Ten wheels would need 10000000000, which 32 bits can't hold.
    std::uint64_t most = 1;
    for (std::size_t i = 0; i < _nums.size(); ++i) most *= 10;
    std::uint64_t rest = std::min<std::uint64_t>(value, most - 1);
    for (auto& num : _nums) {
        ((*num).*set)(int(rest % 10));
        rest /= 10;
    }
}

void JDRankDrumPlateObj::slide(float part) {
    // The way is 756 long: part 0 puts the plate at x 756, part 0.5 at 378 and part 1 at 0.
    constexpr float WAY = 1.05f * 720;             // off the screen
    Place().SetAnchoredPosition({WAY * (1 - part), Place().AnchoredPosition().y});
}

void JDRankDrumPlateObj::Set(std::uint32_t value) {
    if (_rolling) return;
    // A slide that still runs would go on moving the plate after it has been put in its place.
    StopTweens(Owner());
    slide(1);
    setValue(value, &JDRankDrumNum::Show);
}

Routine JDRankDrumPlateObj::Play(std::uint32_t value, Ref<TapToSkip> skip) {
    const auto isSkipped = [=] { return skip && skip->IsAsked(); };
    Owner()->SetActive(true);
    if (!isSkipped()) {
        setValue(value, &JDRankDrumNum::Turn);
        _rolling = Start(roll());
        co_await Until([=, this] { return !_rolling || isSkipped(); });
        if (!_rolling) co_return;
        // Has to come before Set, which returns at once while the roll is on.
        _rolling.Stop();
        Tonvi::AudioManager::Play(SoundManager::SE_RTG_TYPING01);
    }
    Set(value);
}

Routine JDRankDrumPlateObj::roll() {
    constexpr double SLIDE_SEC = 0.4, BEFORE_STOP = 0.2;
    Tonvi::AudioManager::Play(SoundManager::SE_RM_CHALLENGE_IN01);
    {
        const LoopSound sound(SoundManager::SE_EP_GAUGE_LOOP);
        slide(0);
        // The tween is not waited for itself; the wait of 0.6 s below covers its 0.4 s and leaves
        // 0.2 s of rest before the first wheel stops.
        TweenValue(Owner(), {.seconds = SLIDE_SEC, .ease = "easeOutCubic"}, {this, &JDRankDrumPlateObj::slide});
        co_await Seconds(SLIDE_SEC + BEFORE_STOP);
        for (auto& num : _nums) {
            Tonvi::AudioManager::Play(SoundManager::SE_RTG_TYPING01);
            co_await num->Stop();
        }
    }
    Tonvi::AudioManager::Play(SoundManager::SE_TM_TOTAL_SCORE01);
    Tonvi::AudioManager::Play(SoundManager::SE_GC_EXP1);
    _flashTween->Run(true, true);
    _hanabiParticle->Play();
}
