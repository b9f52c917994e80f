/*
 * Shows one stage of the map in the state it has reached. SetUpStageInfo reads that state and the
 * stars from the data once; ChangeFindStatus can then switch between cloud and place without
 * asking the data again, which lets the map hide a stage that is already open and reveal it later.
 */
#include "client/modes/journey/JourneyTheWorldStageInfo.h"

#include "client/common/widgets/buttons/ButtonScroll.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Jw.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/ui/Text.h"

STORED(JourneyTheWorldStageInfo, _objNoFind, _objFind, _objNextStage, _objEndStage, _objNextSign, _objNowStay, _objStarsOn, _objEffectFirst, _btnSelectStage, _txtStageNo)

using JourneyTheWorldDataManager::StageState;

void JourneyTheWorldStageInfo::SetUpStageInfo(JourneyTheWorldDataManager::Spot spot, Callback<> onSelected) {
    const StageState state = StateOf(spot);
    // Has to come before ChangeFindStatus, which asks _objNextStage whether the sign may be shown.
    _objNextStage->SetActive(state == StageState::NEXT);
    _objEndStage->SetActive(state != StageState::NEXT);
    ChangeFindStatus(state != StageState::NOT_FOUND, false);
    _txtStageNo->SetText(std::to_string(spot.stage));
    // The loop below touches only the stars that have a challenge in the data. Challenges count
    // from 1, so number 1 lights _objStarsOn[0]; number 0 and those beyond the stars are passed
    // over.
    for (auto& star : _objStarsOn) star->SetActive(false);
    for (const auto challenge : Qm::WorkData::Work::Mode().Jw().Worlds()[spot.world].Stages()[spot.stage].Challenges())
        if (challenge.Index() && challenge.Index() <= _objStarsOn.size()) _objStarsOn[challenge.Index() - 1]->SetActive(challenge.Value());
    _btnSelectStage->AddClickEvent(std::move(onSelected));
}

void JourneyTheWorldStageInfo::ChangeFindStatus(bool isFind, bool isFirst) {
    _objNoFind->SetActive(!isFind);
    _objFind->SetActive(isFind);
    _objNextSign->SetActive(isFind && _objNextStage->IsOn());
    _objEffectFirst->SetActive(isFirst);
}

// In front of the other stages: he may reach up to them.
void JourneyTheWorldStageInfo::ChangeParentStage(Ref<Object> player) {
    player->SetParent(_objNowStay, Keep::LOCAL);
    // Keep::LOCAL carries his old offset over to the new parent, so it's set back to zero here.
    player->Place().SetAnchoredPosition({});
    Owner()->SetAsLast();
}
