/*
 * Fills a gauge of points and opens the boxes that stand along it. Setup keeps the result and
 * places a box for each norma; Fill reads both, so it has to come later. It moves the bar frame by
 * frame and reports a reward's index when the box with the same index is reached. Each box loads
 * its own pictures and plays its own effect.
 */
#include "client/modes/ep/EpGauge.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/sound/LoopSound.h"
#include "engine/anim/Tween.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

STORED(EPRewardLotteryStrongBox, _stand, _box, _effect, _item, _ep, _opensInFilm)
STORED(EpGauge, _winEp, _maxEp, _barSlider, _barContent, _boxTemplate)

using namespace Qm;

// ---- A box ---------------------------------------------------------------------------------------------------------

void EPRewardLotteryStrongBox::Setup(const StrongBoxes::NormaElm& norma, float barRate, const StrongBoxes::Drawn* reward) {
    _item->Owner()->SetActive(false);
    _effect->Owner()->SetActive(false);
    // Both anchors are the same point, so the box keeps its share of the bar at any width: 300 of
    // 1200 points stand at 0.25.
    Owner()->Place().SetAnchors({barRate, 0.5f}, {barRate, 0.5f});
    Owner()->Place().SetAnchoredPosition({});
    _ep->SetText(std::to_string(norma.ep));
    ShowPicture(_box, TextureLoader::StrongBoxIconAgent::Load(norma.box, false));
    if (reward) Start(load(norma.box, reward->reward));
}

void EPRewardLotteryStrongBox::StandBehind(bool isRaised) {
    constexpr float SMALLER = 0.72f, HIGHER = 24, ROOM = 56;   // the last for its points
    _stand->Place().SetScale({SMALLER, SMALLER, 1});
    _ep->Owner()->Place().SetWidth(ROOM);
    // The height is added to the present position, so a second call would lift the box again.
    if (isRaised) _stand->Place().SetPosition(_stand->Place().Position() + Vec3{0, HIGHER, 0});
}

// Both arguments are copies, since the coroutine outlasts the call to Setup.
Routine EPRewardLotteryStrongBox::load(CSDEF::REWARD::BOX box, EventCommon::RewardData reward) {
    _openSpr = co_await TextureLoader::StrongBoxIconAgent::Load(box, true);
    _item->SetSprite(co_await TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3));
}

void EPRewardLotteryStrongBox::StartEffect() {
    constexpr double FLASH = 0.25, RISE = 0.4;
    constexpr float HEIGHT = 55;
    Tonvi::AudioManager::Play(SoundManager::SE_EP_NORMA);
    // The open picture exists only for a box with a reward, and only once it is loaded; otherwise
    // the box stays closed and just flashes.
    if (_openSpr) Start(open());
    if (_opensInFilm) return;

    _effect->Owner()->SetActive(true);
    const Callback<float> flash(this, [this](float alpha) { _effect->SetColor(Color(1, 1, 1, alpha)); });
    const Callback<> hide(this, [this] { _effect->Owner()->SetActive(false); });
    flash(0);
    // The fall is started by the end of the rise, and its own end hides the effect, 0.25 + 0.25
    // seconds after the start.
    TweenValue(Owner(), {.seconds = FLASH, .ease = "easeOutSine"}, flash,
               {this, [=, this] { TweenValue(Owner(), {.from = 1, .to = 0, .seconds = FLASH, .ease = "easeInSine"}, flash, hide); }});

    // Without a sprite there is nothing to lift, as in a box without a reward.
    if (!_item->GetSprite()) return;
    const Vec3 from = _item->Owner()->Place().Position();
    // Height and size follow the same rate: at 0.5 the item is 27.5 up and half as large. The
    // elastic ease passes 1 for a moment, so the item overshoots both before it settles.
    const auto rise = [=, this](float rate) {
        _item->Owner()->SetActive(true);
        _item->Owner()->Place().SetPosition(from + Vec3{0, HEIGHT * rate, 0});
        _item->Owner()->Place().SetScale({rate, rate, 1});
    };
    TweenValue(Owner(), {.seconds = RISE, .ease = "easeOutElastic"}, {this, rise});
}

Routine EPRewardLotteryStrongBox::open() {
    // The closed box stays for two more frames after StartEffect, and then gives way.
    co_await NextFrame;
    co_await NextFrame;
    if (_opensInFilm) _box->Owner()->SetActive(false);
    else _box->SetSprite(_openSpr);
}

// ---- The gauge -----------------------------------------------------------------------------------------------------

void EpGauge::Setup(StrongBoxes::Result data) {
    constexpr std::size_t MANY = 7;
    _data = std::move(data);
    _winEp->SetText(std::to_string(_data.winEp));
    _maxEp->SetText("/" + std::to_string(_data.maxEp));
    _barSlider->SetValue(0);
    for (std::size_t i = 0; i < _data.normas.size(); ++i) {
        const auto& norma = _data.normas[i];
        const auto box = Spawn(*_boxTemplate->Owner(), _barContent)->Get<EPRewardLotteryStrongBox>();
        box->Owner()->SetActive(true);
        // A maxEp of 0 would divide by zero, so the boxes then stand at the left end. Boxes beyond
        // the last reward get a null pointer and stay empty.
        box->Setup(norma, _data.maxEp ? float(norma.ep) / float(_data.maxEp) : 0, i < _data.rewards.size() ? &_data.rewards[i] : nullptr);
        // From seven boxes on they are made smaller, and 1, 3, 5 and so on are raised, so that
        // neighbours don't cover each other.
        if (_data.normas.size() >= MANY) box->StandBehind(i % 2);
        _boxes.push_back(box);
    }
}

// The gauge always moves at the same speed. At most one box opens in a frame; what is left then comes without its box.
Routine EpGauge::Fill(Callback<std::size_t> onReward) {
    constexpr double NEXT_SEC = 0.3;
    // Points above the maximum don't count: 1500 of 1200 fill the bar once.
    const double max = _data.maxEp, win = std::min(double(_data.winEp), max);
    // This also catches a maxEp of 0, so neither seconds nor max is 0 in the divisions below.
    if (win <= 0) co_return;
    // Half the points take half of GaugeFullSec.
    const double seconds = EPRewardLottery::GaugeFullSec * win / max;
    std::size_t next = 0;
    {
        // The block ends the life of the sound object before the remaining rewards are handed out.
        const LoopSound sound(SoundManager::SE_EP_GAUGE_LOOP);
        double timer = 0;
        do {
            co_await NextFrame;
            timer += World::Delta();
            const auto now = std::uint32_t(std::min(timer / seconds, 1.) * win);
            // Only the next box is compared, so the normas have to ascend by ep; a higher one in
            // front would hold back those behind it.
            if (next < _boxes.size() && now >= _data.normas[next].ep) {
                if (next < _data.rewards.size()) onReward(next);
                _boxes[next++]->StartEffect();
            }
            _barSlider->SetValue(float(now / max));
        } while (timer < seconds);
    }
    // If three of five rewards have come with a box, numbers 3 and 4 follow here after 0.3 and 0.6
    // seconds.
    for (; next < _data.rewards.size(); ++next) {
        co_await Seconds(NEXT_SEC);
        onReward(next);
    }
    _barSlider->SetValue(float(win / max));
}
