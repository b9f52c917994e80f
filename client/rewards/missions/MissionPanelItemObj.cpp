/*
 * Turns one mission into what its panel shows and reports clicks to the target from Setup. Setup
 * keeps a copy of the mission, and the later steps read from that copy: plate, reward, progress,
 * and whether the panel belongs to the list on view. The panel itself hands out nothing; it sends
 * itself to the target, which reads Mission().
 */
#include "client/rewards/missions/MissionPanelItemObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/ui/ShowPicture.h"
#include "engine/text/Compare.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

using namespace Qm;
using CSDEF::REWARD::CATE;

STORED(MissionPanelItemObj, _baseImage, _hintIcon, _rewardIcon, _explainText, _progressText, _rewardNameText, _rewardNumText, _gauge,
       _btnReceive, _btnChallenge, _recommendedPlate, _plateList)
HANDLERS(MissionPanelItemObj, OnClickPanel, OnClickReceive, OnClickHint)

constexpr char DEFAULT_PLATE[] = "normal";

void MissionPanelItemObj::Setup(AcademyCommon::LocalMissionData mission, Ref<Object> notifyTarget) {
    _mission = std::move(mission);
    _notifyTarget = notifyTarget;
    _explainText->SetText(_mission.explain);

    const std::string name = _mission.plateName.empty() ? DEFAULT_PLATE : _mission.plateName;
    // A name that is not in the list leaves the sprite as it was and counts as not recommended.
    const auto plate = std::ranges::find_if(_plateList, [&](auto& each) { return EqualIgnoringCase(each.name, name); });
    if (plate != _plateList.end()) _baseImage->SetSprite(plate->baseSpr);
    showReward();
    showProgress(plate != _plateList.end() && plate->isOsusume);
}

void MissionPanelItemObj::showReward() {
    const auto [cate1, cate2, cate3, num] = std::tuple(_mission.rewardCate1, _mission.rewardCate2, _mission.rewardCate3, _mission.rewardNum);
    _rewardNameText->SetText(ItemUtil::GetRewardName(cate1, cate2, cate3, 0, num));
    _rewardNumText->SetText(Format("x{0}", num));
    // The amount is hidden for money and for a number of 0.
    _rewardNumText->SetEnabled(cate1 != CATE::MONEY && num != 0);
    ShowPicture(_rewardIcon, TextureLoader::IconAgent::Load(cate1, cate2, cate3));
}

void MissionPanelItemObj::showProgress(bool isRecommended) {
    const bool isCleared = _mission.cleared, isCounted = _mission.gaugeVisible;
    // A mission that is not counted is treated as a single step: "0/1" with an empty gauge, then
    // "1/1" with a full one. A counted one at 3 of 10 shows "3/10", and its gauge takes
    // progressBar as it is.
    _progressText->SetText(isCounted ? Format("{0}/{1}", _mission.progValue, _mission.progTotal) : isCleared ? "1/1" : "0/1");
    _gauge->SetValue(isCounted ? _mission.progressBar : isCleared ? 1 : 0);
    _hintIcon->Owner()->SetActive(!_mission.hintText.empty());
    _btnReceive->Owner()->SetActive(isCleared);
    // Never seen together with the receive button. An unfinished mission without a scene to go to
    // has neither.
    _btnChallenge->Owner()->SetActive(!isCleared && !_mission.sceneName.empty());
    _recommendedPlate->SetActive(!isCleared && isRecommended);
}

bool MissionPanelItemObj::SetItemActive(AcademyCommon::MissionCategory category, std::uint32_t eventId) {
    const bool isOfEvent = category == AcademyCommon::MissionCategory::EventNormal;
    // The event id matters just for EventNormal: with event 7 on view, a mission of event 8 is
    // hidden, while in other categories the id is ignored.
    const bool isShown = _mission.category == category && (!isOfEvent || _mission.eventId == eventId);
    Owner()->SetActive(isShown);
    return isShown;
}

void MissionPanelItemObj::OnClickPanel() {
    // A finished mission has nothing left to challenge, so the click ends here.
    if (_mission.cleared) return;
    Log(Format("未達成ミッションの挑戦するボタンがクリックされた LocalId={0}", _mission.localId));
    Send(_notifyTarget, &IEventNotify::OnClickMissionPanel, Ref(this));
}

// Needs no check of its own for cleared, as showProgress activates the button for finished
// missions alone.
void MissionPanelItemObj::OnClickReceive() { Send(_notifyTarget, &IEventNotify::OnClickGetReward, Ref(this)); }

void MissionPanelItemObj::OnClickHint() {
    if (!_mission.cleared) Send(_notifyTarget, &IEventNotify::OnClickHintIcon, Ref(this));
}
