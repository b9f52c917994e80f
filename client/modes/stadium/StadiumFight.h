// The server has decided how an attack went, and here it's seen: card after card strikes, and the boss's progress rises. A tap leads to the
// next strike at once.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/stadium/Stadium.h"
#include "client/sound/LoopSound.h"
#include "client/workdata/nodes/Rs2.h"

#include <optional>

namespace engine { class CanvasGroup; class Image; class Text; class Texture; }
class CardView;
class RisingStadium2BossInfo;
class StageAnimation;
class TweenManager;

// One of those who strike, in their row.
class StadiumStriker : public Component {
    COMPONENT(StadiumStriker, Component)

    Ref<CardView> _card;
    Ref<CanvasGroup> _group;
    Ref<Text> _txtPower;

public:
    void Setup(std::uint64_t userCardId);
    void Reveal(std::uint32_t power, bool isCritical);
};

class RisingStadium2BossBattleBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(RisingStadium2BossBattleBaseObj, Component)

    Ref<RisingStadium2BossInfo> _boss;
    Ref<StageAnimation> _film;
    std::vector<Ref<StadiumStriker>> _strikers;
    Ref<Text> _txtCost;                                // what the attack has cost
    Ref<Text> _txtDamage, _txtAttackPoint, _txtBossHpNow;      // of this strike; of all so far; the boss's progress
    Ref<TweenManager> _damageTween;
    Ref<Object> _objCritical, _objSkipButtonTop, _objEndButtonTop;

    Stadium::Result _result;
    std::int64_t _progressNow = 0;                     // before the attack
    std::uint32_t _attackPoint = 0;
    bool _hasFilm = false;
    std::string _stage;                                // that it has reached
    std::optional<LoopSound> _crowd;

    void onStage(const std::string& stage);
    void doBossAttack(int targetNo);
    Routine fight();
    Routine strike(int targetNo);
    Routine untilStage(std::string stage);

    void OnClickSkipAttack();
    void OnClickBattleOk();

public:
    Answer<bool> Setup() override;
    bool HasBars() const override { return false; }
    void OnAppearSceneEnd() override { Start(fight()); }
    bool IsBusy() const override;
    void OnClickBackButton() override;
};
