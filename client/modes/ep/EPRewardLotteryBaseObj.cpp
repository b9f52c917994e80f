#include "client/modes/ep/EPRewardLotteryBaseObj.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/ep/EPRewardItem.h"
#include "client/sound/LoopSound.h"
#include "engine/anim/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

STORED(EPRewardLotteryStrongBox, _box, _effect, _item)
STORED(EPRewardLotteryBaseObj, _winEp, _maxEp, _barSlider, _barContent, _rewardBase, _okButton, _noReward, _rewardList, _boxTemplate, _rewardTemplate)
HANDLERS(EPRewardLotteryBaseObj, OnOkButton)

using namespace Qm;

// ---- A box ---------------------------------------------------------------------------------------------------------

void EPRewardLotteryStrongBox::Setup(CSDEF::REWARD::BOX box, float barRate, const StrongBoxes::Drawn* reward) {
    _item->Owner()->SetActive(false);
    _effect->Owner()->SetActive(false);
    Owner()->Place().SetAnchors({barRate, 0.5f}, {barRate, 0.5f});
    Owner()->Place().SetAnchoredPosition({});
    ShowPicture(_box, TextureLoader::StrongBoxIconAgent::Load(box, false));
    if (reward) Start(load(box, reward->reward));
}

Routine EPRewardLotteryStrongBox::load(CSDEF::REWARD::BOX box, EventCommon::RewardData reward) {
    _openSpr = co_await TextureLoader::StrongBoxIconAgent::Load(box, true);
    _item->SetSprite(co_await TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3));
}

void EPRewardLotteryStrongBox::StartEffect() {
    constexpr double FLASH = 0.25, RISE = 0.4;
    constexpr float HEIGHT = 55;
    Tonvi::AudioManager::Play(SoundManager::SE_EP_NORMA);
    if (_openSpr) Start(open());

    _effect->Owner()->SetActive(true);
    const Callback<float> flash(this, [this](float alpha) { _effect->SetColor(Color(1, 1, 1, alpha)); });
    const Callback<> hide(this, [this] { _effect->Owner()->SetActive(false); });
    TweenValue(Owner(), {.seconds = FLASH, .ease = "easeOutSine"}, flash,
               {this, [=, this] { TweenValue(Owner(), {.from = 1, .to = 0, .seconds = FLASH, .ease = "easeInSine"}, flash, hide); }});

    if (!_item->GetSprite()) return;
    const Vec3 from = _item->Owner()->Place().Position();
    const auto rise = [=, this](float rate) {
        _item->Owner()->SetActive(true);
        _item->Owner()->Place().SetPosition(from + Vec3{0, HEIGHT * rate, 0});
        _item->Owner()->Place().SetScale({rate, rate, 1});
    };
    TweenValue(Owner(), {.seconds = RISE, .ease = "easeOutElastic"}, {this, rise});
}

Routine EPRewardLotteryStrongBox::open() {
    co_await NextFrame;
    co_await NextFrame;
    _box->SetSprite(_openSpr);
}

// ---- The screen ----------------------------------------------------------------------------------------------------

void EPRewardLotteryBaseObj::Setup(StrongBoxes::Result data) {
    _data = std::move(data);
    _winEp->SetText(std::to_string(_data.winEp));
    _maxEp->SetText(std::to_string(_data.maxEp));
    _barSlider->SetValue(0);
    for (std::size_t i = 0; i < _data.normas.size(); ++i) {
        const auto& norma = _data.normas[i];
        const auto box = Spawn(*_boxTemplate->Owner(), _barContent)->Get<EPRewardLotteryStrongBox>();
        box->Owner()->SetActive(true);
        box->Setup(norma.box, _data.maxEp ? float(norma.ep) / float(_data.maxEp) : 0, i < _data.rewards.size() ? &_data.rewards[i] : nullptr);
        _boxes.push_back(box);
    }
    _noReward->SetActive(false);
    setInteractable(false);
    _rewardBase->SetActive(false);
}

void EPRewardLotteryBaseObj::setInteractable(bool on) {
    _okButton->SetActive(on);
    _rewardList->SetVertical(on);
}

Routine EPRewardLotteryBaseObj::Play() {
    constexpr double BEFORE = 0.2;
    co_await Seconds(BEFORE);
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    _rewardBase->SetActive(true);
    co_await epProc();
    _noReward->SetActive(_data.rewards.empty());
    setInteractable(true);
    _isComplete = true;
}

// The gauge always moves at the same speed. At most one box opens in a frame; what is left then comes without its box.
Routine EPRewardLotteryBaseObj::epProc() {
    constexpr double GAUGE_FULL_SEC = 2, NEXT_SEC = 0.3;
    const double max = _data.maxEp, win = std::min(double(_data.winEp), max);
    if (win <= 0) co_return;
    const double seconds = GAUGE_FULL_SEC * win / max;
    std::size_t next = 0;
    {
        const LoopSound sound(SoundManager::SE_EP_GAUGE_LOOP);
        double timer = 0;
        do {
            co_await NextFrame;
            timer += World::Delta();
            const auto now = std::uint32_t(std::min(timer / seconds, 1.) * win);
            if (next < _boxes.size() && now >= _data.normas[next].ep) {
                if (next < _data.rewards.size()) addRewardList(_data.rewards[next]);
                _boxes[next++]->StartEffect();
            }
            _barSlider->SetValue(float(now / max));
        } while (timer < seconds);
    }
    for (; next < _data.rewards.size(); ++next) {
        co_await Seconds(NEXT_SEC);
        addRewardList(_data.rewards[next]);
    }
    _barSlider->SetValue(float(win / max));
}

void EPRewardLotteryBaseObj::addRewardList(const StrongBoxes::Drawn& reward) {
    const auto item = Spawn(*_rewardTemplate->Owner(), _rewardList->Content());
    item->SetActive(true);
    item->SetSiblingIndex(0);
    item->Get<EPRewardItem>()->Setup(reward.reward, reward.card);
    const auto touch = item->Get<TouchEx>();
    touch->SetEnabled(reward.card.CardId() != 0);
    touch->Longtouch().Enable = true;
    touch->NotifyTarget = Owner();
}

void EPRewardLotteryBaseObj::OnLongTouched(Ref<Object> sender) {
    const auto item = sender->Get<EPRewardItem>();
    if (item && item->Card().CardId() && _looking.IsFree() && !_isEndScene) Start(dispCardDetailProc(item->Card()));
}

Routine EPRewardLotteryBaseObj::dispCardDetailProc(WorkData::Common::CardWork card) {
    const auto looking = _looking.Take();
    const auto dialogs = DialogManager::Instance();
    co_await Until([=] { return !dialogs->IsActiveAnyDialog(); });
    co_await dialogs->ShowUserCard(card, {}, DialogManager::EditMode::None);
}

void EPRewardLotteryBaseObj::OnOkButton() {
    if (!_isComplete || _isEndScene || !_looking.IsFree()) return void(Tonvi::AudioManager::Play(SoundManager::SE_NG));
    _isEndScene = true;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    const auto option = std::exchange(EPRewardLottery::Option, {});
    const auto next = option ? *option : MatchDataManager::GetNextSceneFromEPReward();
    SceneManager::Instance()->RequestScene(next.Action, next.Name);
}
