// Shows how experience grows: a gauge that runs over as many levels as were gained. A tap or the back key ends it at once.
//
//     gauge->SetData(before, gained, Qm::CardUtil::GetLevelExpList(cardId, lbCnt));
//     gauge->Init();
//     if (gauge->ExpUpable()) co_await gauge->Play();
#pragma once

#include "client/common/LevelExpManager.h"
#include "client/framework/dialog/PopupBase.h"

namespace engine { class CanvasGroup; class Slider; }
class TweenManager;

class ExpGaugeObj : public Component, public Qm::IBackKeyMessage {
    COMPONENT(ExpGaugeObj, Component)

    Ref<Slider> slider_add, slider_before;         // the second shows what was there, until a level is left behind
    Ref<Object> level_up_pop, level_max_pop;
    Ref<CanvasGroup> level_up_pop_image;           // rises to its place
    Ref<TweenManager> popFlash, popLight, popArrow;
    float time_total = 0;                          // seconds

    Callback<> _callback;
    bool _IsSkip = false;                          // for good
    std::optional<Vec3> _posEnd;
    std::uint64_t _exp_before = 0, _exp_add = 0;
    LevelExpManager::Levels _level_exp_list;

    void showGauge();
    void playLevelUpPop();
    void rise(float part);

public:
    static constexpr float TIME_TOTAL_DEFAULT = 3;

    LevelExpManager level_exp_manager;             // the level that is shown

    void SetData(std::uint64_t before, std::uint64_t add, LevelExpManager::Levels levels);
    void SetCallback(Callback<> callback) { _callback = std::move(callback); }    // whenever the gauge has moved
    void Init();                                   // as it was before
    bool ExpUpable() const;
    Routine Play();
    void OnBackKeyRecieved() override { _IsSkip = true; }
};
