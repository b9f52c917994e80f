#include "client/modes/stadium/StadiumBossResult.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/common/events/EventCommon.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/stadium/StadiumMeeting.h"
#include "client/modes/stadium/StadiumParticipants.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Rs2.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

#include <cmath>

STORED(RisingStadium2BossResultBaseObj, _objClearTop, _objClearUiTop, _objGauge, _objClearButtonTop, _film, _imgItems, _txtGetItemTitle, _txtGetItem, _txtGauge, _gauge,
       _nextBoss, _meeting, _joinUsersPopup)
HANDLERS(RisingStadium2BossResultBaseObj, OnClickClearOk)

using namespace Qm;
using Action = SceneManager::Action;
using WorkData::WorkUtil::GetDispStr;

// ---- The end of the boss -------------------------------------------------------------------------------------------

Answer<bool> RisingStadium2BossResultBaseObj::Setup() {
    _result = DeepCopy(Stadium::Now().LastResult());
    for (auto& hidden : {_objClearTop, _objClearUiTop, _objGauge, _objClearButtonTop, _meeting->Owner()}) hidden->SetActive(false);
    if (!_result.DoBattle().ExecBattle().Exists()) co_return false;
    _film->Reached.Add({this, &RisingStadium2BossResultBaseObj::onStage});

    const auto before = Stadium::Now().ModeIn(WorkData::Work::Before().Mode());
    const std::uint32_t full = std::max(before.User().GaugeMax(), 1u);
    _gauge->SetMax(float(full));
    _gauge->SetValue(float(before.User().GaugeNow()));
    _txtGauge->SetText(Format("{0}/{1}", before.User().GaugeNow(), full));
    _nextBoss->SetValue(before.IsNextBigger());
    co_return true;
}

void RisingStadium2BossResultBaseObj::fillRewards() {
    const auto popup = _result.DoBattle().DefeatRewardPopups()[0].RewardPopup();
    if (!popup.Exists() || _objClearUiTop->IsOn()) return;
    _objClearUiTop->SetActive(true);
    std::string names;
    std::size_t shown = 0;
    for (const auto& reward : EventCommon::RewardData::AllOf(popup.Rewards())) {
        names += reward.GetRewardName(true) + "\n";
        if (shown < _imgItems.size()) ShowPicture(_imgItems[shown++], TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3));
    }
    for (std::size_t i = 0; i < _imgItems.size(); ++i) _imgItems[i]->Owner()->SetActive(i < shown);
    _txtGetItemTitle->SetText(GetDispStr(popup.Title()));
    _txtGetItem->SetText(names + GetDispStr(popup.Message()));
}

void RisingStadium2BossResultBaseObj::onStage(const std::string& stage) {
    if (stage == "itemGet") fillRewards();
    if (stage == "gaugeStrt") Start(growGauge());
}

Routine RisingStadium2BossResultBaseObj::growGauge() {
    constexpr double SECONDS = 0.5;
    const float from = _gauge->Value(), to = std::min(from + float(_result.DoBattle().AddGauge()), _gauge->Max());
    if (to <= from) co_return;
    _objGauge->SetActive(true);
    for (double start = World::Time(), part = 0; part < 1; co_await NextFrame) {
        part = std::min(1., (World::Time() - start) / SECONDS);
        _gauge->SetValue(std::lerp(from, to, float(part)));
        _txtGauge->SetText(Format("{0}/{1}", int(_gauge->Value()), int(_gauge->Max())));
    }
}

Routine RisingStadium2BossResultBaseObj::playClear() {
    const auto boss = _result.DoBattle().ExecBattle();
    _objClearTop->SetActive(true);
    co_await _film->Load(Stadium::FILMS, "boss_clear_vanim", "boss_clear_info");
    _film->SetPicture("boss", co_await TextureLoader::LoadPicture<Texture>(TextureLoader::RisingStadium2BossIconAgent::Find(boss.Cat(), 1)));
    _film->ShowFrame("_root.mc_stadium", int(boss.Cat()));
    _film->ShowFrame("_root.mc_itemget", int(_result.DoBattle().DefeatRewardPopups()[0].Cat()) + 1);
    co_await _film->Play("tapScreen", 2);
    fillRewards();                                     // also without the film
    co_await Seconds(1);
    _objClearButtonTop->SetActive(true);
    co_await Until([this] { return _isConfirmed; });
}

// ---- What comes of it ----------------------------------------------------------------------------------------------

Routine RisingStadium2BossResultBaseObj::play() {
    const Stadium& event = Stadium::Now();
    const auto fight = _result.DoBattle();
    co_await playClear();
    if (fight.TotalPtRewardPopups().Exists()) co_await AfterMatch::ShowRewards(fight.TotalPtRewardPopups());
    else Tonvi::AudioManager::Play(SoundManager::SE_OK);
    if (const auto invite = fight.ExecBattle().InviteId()) co_await _joinUsersPopup->Show(invite);

    const auto bosses = StadiumMeeting::Met(_result, false);
    if (bosses.empty()) co_return go(Action::Follow, event.Scene("Top"));
    if (!co_await event.checkEventState()) co_return;
    _objClearTop->SetActive(false);
    _meeting->Owner()->SetActive(true);
    const bool fights = co_await _meeting->Play(bosses);
    go(fights ? Action::Ahead : Action::Follow, event.Scene(fights ? "BossTop" : "Top"));
}

void RisingStadium2BossResultBaseObj::OnClickClearOk() {
    if (!_objClearButtonTop->IsOn()) return;
    _objClearButtonTop->SetActive(false);
    _isConfirmed = true;
}

bool RisingStadium2BossResultBaseObj::IsBusy() const { return PlainBody::IsBusy() || (!_objClearButtonTop->IsOn() && !_meeting->IsAppearButtonActive()); }

void RisingStadium2BossResultBaseObj::OnClickBackButton() {
    if (_objClearButtonTop->IsOn()) OnClickClearOk();
    else _meeting->OnClickBattle();
}
