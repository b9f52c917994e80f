/*
 * Fills the pieces of a tournament layout from values handed in or from the current cup's reward
 * tables. The match rewards are built top down: one piece spawns a headline and a row per reward
 * from templates, and each row then fills its own icon and texts. The club line and the schedule
 * day are plain setters that their owner calls again when something changes. Pieces that follow
 * the clock share one refresh loop, which calls their UpdateObj().
 */
#include "client/modes/tm2/TMObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/DrxCommon.h"
#include "client/common/rewards/RewardLabel.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/tm2/RewardTables.h"
#include "client/workdata/nodes/Tm2.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;

STORED(TMObj)
STORED(TMRewardElementItemObj, _type, _imageIcon, _textName, _textTitle)
STORED(TMRewardMatchObj, _elementTitle, _elementMain, _contentMain)
STORED(TMTopBodyNonFinalistRankElementObj, _textName, _textRank, _textEP, _imageEmblem)
STORED(TMTopBodyScheduleElementObj, _tweenManager, _currentObj, _canvasGroup)

Routine TMObj::UpdateObjLoop() {
    for (;;) {
        // The dialogs are checked before the second's pause, so one that opens during that second
        // doesn't hold back the refresh that follows.
        co_await Until([] { return !DialogManager::Instance()->IsActiveAnyDialog(); });
        co_await Seconds(1);
        co_await UpdateObj();
    }
}

// ---- Rewards -------------------------------------------------------------------------------------------------------

void TMRewardElementItemObj::Init(const EventCommon::RewardData& reward, const std::string& title, bool isGet) {
    constexpr float DIM = 0.5f;
    using enum TMRewardLook;
    if (_type != NONE) {
        _textName->SetText(_type == MIDDLE_COIN ? std::to_string(reward.Num) : DrxCommon::GetRewardName(reward.Cat1, reward.Cat2, reward.Cat3, reward.Num));
        RewardLabel::ShowIcon(_imageIcon, reward);
    }
    if (_type == MIDDLE_COIN || _type == MIDDLE_EP) _textTitle->SetText(title);
    // A piece of type NONE gets no icon or text above but is still dimmed here. The tint
    // multiplies the colour it finds, so a second call with isGet would take 0.5 down to 0.25.
    if (!isGet) return;
    for (auto graphic : Owner()->GetBelow<Graphic>(Among::ALL)) {
        const Color color = graphic->GetColor();
        graphic->SetColor({color.r * DIM, color.g * DIM, color.b * DIM, color.a});
    }
}

// Of several rewards for one thing the first one says what they are for.
void TMRewardMatchObj::Init() {
    const auto taikai = tm2::DataManager::GetModeWork();
    const std::uint32_t id = taikai.TmId(), no = taikai.TmNo();
    const std::pair<const char*, std::vector<tm2::RewardInfo>> ALL[] = {{"TXT_TM__00012", tm2::RewardFacade::GetMatchPlay(id, no, tm2::STAGE::FINAL_FN)},
                                                                        {"TXT_TM__00080", tm2::RewardFacade::GetMatchWin(id, no, tm2::STAGE::FINAL_FN)}};
    // With neither kind of reward not even the headline is spawned. Rows are added to what the
    // content holds already, so a second call would list them twice.
    if (ALL[0].second.empty() && ALL[1].second.empty()) return;
    const auto add = [this](Ref<Object> element) {
        const auto row = Spawn(*element, _contentMain);
        row->SetActive(true);
        return row;
    };
    add(_elementTitle->Owner())->GetFirstBelow<Text>(Among::ALL)->SetText(GetText("TXT_TM__00215"));
    for (const auto& [textId, bands] : ALL) {
        std::string title = GetText(textId);
        // The exchange hands the title to the first reward and leaves an empty one for the rest,
        // across all bands: three rewards get the title, "" and "".
        for (const auto& band : bands)
            for (const auto& reward : band.Rewards) add(_elementMain->Owner())->Get<TMRewardElementItemObj>()->Init(reward, std::exchange(title, ""), false);
    }
}

// ---- A club, a day -------------------------------------------------------------------------------------------------

void TMTopBodyNonFinalistRankElementObj::Init(const std::string& name, std::uint32_t emblemId, std::uint32_t rank, std::uint32_t ep) {
    _textName->SetText(name);
    _textRank->SetText(Format(GetText("TXT_TM__00077"), rank));
    _textEP->SetText(std::to_string(ep));
    ShowPicture(_imageEmblem, TextureLoader::EmblemAgent::Load(emblemId, false));
}

void TMTopBodyScheduleElementObj::Set(bool isExist, bool isCurrent) {
    // A day that doesn't exist is made transparent (alpha 0) while its object stays active.
    _canvasGroup->SetAlpha(isExist);
    _currentObj->SetActive(isExist && isCurrent);
    // A tween that is moving already is left alone, so setting the same current day again doesn't
    // start it over.
    if (!isExist || !isCurrent) _tweenManager->Stop();
    else if (!_tweenManager->CheckMoving()) _tweenManager->Run(true, true);
}
