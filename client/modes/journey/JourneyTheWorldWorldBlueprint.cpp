/*
 * Builds the map of one world by copying templates: OnCreated lays the isles, SetUpStage puts the
 * stages, the ways between them and the last reward on top. Stage ids count from 1 but the lists
 * from 0, and the ways begin with the one to stage 2; stageOf and wayTo do this conversion. A new
 * stage is staged with HideStage, then ShowWay, then FindStage. Before SetUpStage, or for an id
 * outside the map, these do nothing.
 */
#include "client/modes/journey/JourneyTheWorldWorldBlueprint.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/RewardGroups.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Stage.h"
#include "client/modes/journey/JourneyTheWorldStageInfo.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"

STORED(JourneyTheWorldWay, _dot, _open, _closed)
STORED(JourneyTheWorldWorldBlueprint, _places, _isles, _isle, _way, _stage, _objStageLastItem, _imgStageLastItemIcon)

using JourneyTheWorldDataManager::Spot;
using JourneyTheWorldDataManager::StageState;

// ---- The way -------------------------------------------------------------------------------------------------------

// In a bow below the straight line, so that it doesn't run through the player.
void JourneyTheWorldWay::Lay(Vec2 from, Vec2 to) {
    constexpr float APART = 25, BOW = 0.22f, FREE = 68;    // units; of its length; around the stages
    const Vec2 way = to - from;
    const float length = way.Length();
    // The way turned by a quarter, and as long as the way itself. The sign is chosen so that it
    // points down: a way of (100, 0) gives (0, -100), and (-100, 0) gives the same. A way straight
    // up or down bows sideways.
    const Vec2 side = way.x > 0 ? Vec2{way.y, -way.x} : Vec2{-way.y, way.x};
    // The first dot keeps 68 from the start, the last at least 34 from the end. A length of 200
    // gets dots at 68, 93, 118 and 143; one of 102 or less gets none.
    for (float at = FREE; at < length - FREE / 2; at += APART) {
        const float part = at / length;
        const auto dot = Spawn(*_dot->Owner(), Owner())->Get<Image>();
        // 4 * part * (1 - part) is 0 at both ends and 1 in the middle, so a way of 200 hangs 44
        // units below its straight line there.
        dot->Owner()->Place().SetAnchoredPosition(from + way * part + side * (BOW * 4 * part * (1 - part)));
        dot->Owner()->SetActive(true);
        _dots.push_back(dot);
    }
}

void JourneyTheWorldWay::SetOpen(bool isOpen) { for (auto& dot : _dots) dot->SetColor(isOpen ? _open : _closed); }

Routine JourneyTheWorldWay::Open() {
    constexpr double EACH = 0.04;
    // Lay has stored the dots from start to end, so they light up towards the new stage, one every
    // 0.04 seconds.
    for (auto dot : _dots) {
        dot->SetColor(_open);
        co_await Seconds(EACH);
    }
}

// ---- The map -------------------------------------------------------------------------------------------------------

Vec2 JourneyTheWorldWorldBlueprint::placeOf(std::size_t stage) const { return {_places[stage].x - 360, 640 - _places[stage].y}; }

// Nearer ones, which come first, cover those behind them.
void JourneyTheWorldWorldBlueprint::OnCreated() {
    // Runs from the last place to the first, as later copies are drawn over earlier ones. Testing
    // before the decrement lets the unsigned index stop at 0, and an empty list is passed over.
    for (std::size_t i = _places.size(); i-- > 0;) {
        const auto isle = Spawn(*_isle->Owner(), _isle->Owner()->Parent())->Get<Image>();
        isle->SetSprite(i < _isles.size() ? _isles[i] : nullptr);
        // After the sprite, since the size is taken from it.
        isle->SetNativeSize();
        // placeOf turns a place with y counted downwards into an offset from the middle with y
        // upwards: (360, 640) becomes (0, 0), and (460, 300) becomes (100, 340).
        isle->Owner()->Place().SetAnchoredPosition(placeOf(i));
        isle->Owner()->SetActive(true);
    }
}

void JourneyTheWorldWorldBlueprint::SetUpStage(std::uint32_t worldId, Callback<std::uint32_t> onSelected) {
    for (std::size_t i = 0; i < _places.size(); ++i) {
        const Spot spot{worldId, std::uint32_t(i + 1)};
        const auto stage = Spawn(*_stage->Owner(), _stage->Owner()->Parent())->Get<JourneyTheWorldStageInfo>();
        stage->Owner()->SetName(Format("Stage{0}-{1}", spot.world, spot.stage));
        stage->Owner()->Place().SetAnchoredPosition(placeOf(i));
        stage->Owner()->SetActive(true);
        // Spot and callback are captured as copies, since the tap comes long after this loop. Only
        // the stage number is handed on; the caller gave the world and knows it.
        stage->SetUpStageInfo(spot, {this, [=] { onSelected(spot.stage); }});
        _lstStageObject.push_back(stage);
        // Nothing leads to the first stage, so there is one way fewer than stages: five places
        // make four ways, and _ways[0] ends at stage 2.
        if (!i) continue;
        const auto way = Spawn(*_way->Owner(), _way->Owner()->Parent())->Get<JourneyTheWorldWay>();
        way->Owner()->SetActive(true);
        way->Lay(placeOf(i - 1), placeOf(i));
        // A way is open as soon as the stage at its end is found, whether or not that has been
        // passed.
        way->SetOpen(StateOf(spot) != StageState::NOT_FOUND);
        _ways.push_back(way);
    }
    showLastItem({worldId, std::uint32_t(_places.size())});
}

void JourneyTheWorldWorldBlueprint::showLastItem(Spot last) {
    const auto rewards = Qm::RewardGroups::Of(Qm::MasterData::JwStage[last.StageRow()].FirstClearRewardGroupId());
    // The reward of the last stage stands there as a goal until that stage is passed.
    const bool isOpen = StateOf(last) != StageState::PASSED && !rewards.empty();
    _objStageLastItem->SetActive(isOpen);
    if (!isOpen) return;
    _objStageLastItem->Place().SetAnchoredPosition(placeOf(last.stage - 1));
    const auto reward = EventCommon::RewardData::Of(rewards.front());
    Qm::ShowPicture(_imgStageLastItemIcon, Qm::TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3, {.isLarge = false}));
}

// ---- What happens on it --------------------------------------------------------------------------------------------

Ref<JourneyTheWorldStageInfo> JourneyTheWorldWorldBlueprint::stageOf(std::uint32_t stageId) const {
    return stageId >= 1 && stageId <= _lstStageObject.size() ? _lstStageObject[stageId - 1] : Ref<JourneyTheWorldStageInfo>();
}

Ref<JourneyTheWorldWay> JourneyTheWorldWorldBlueprint::wayTo(std::uint32_t stageId) const {
    // Stage 2 has _ways[0]. Stage 1, and ids above the last stage, give an empty reference, which
    // the callers check.
    return stageId >= 2 && stageId <= _ways.size() + 1 ? _ways[stageId - 2] : Ref<JourneyTheWorldWay>();
}

void JourneyTheWorldWorldBlueprint::ChangeParent(Ref<Object> player, std::uint32_t stageId) {
    if (const auto stage = stageOf(stageId)) stage->ChangeParentStage(player);
}

void JourneyTheWorldWorldBlueprint::HideStage(std::uint32_t stageId) {
    if (const auto stage = stageOf(stageId)) stage->ChangeFindStatus(false, false);
    // The way is closed too, as SetUpStage has opened it for a stage that is already found.
    // ShowWay then lights it dot by dot.
    if (const auto way = wayTo(stageId)) way->SetOpen(false);
}

Routine JourneyTheWorldWorldBlueprint::ShowWay(std::uint32_t stageId) {
    if (const auto way = wayTo(stageId)) co_await way->Open();
}

void JourneyTheWorldWorldBlueprint::FindStage(std::uint32_t stageId) {
    // The second true also turns on the effect for a stage that has just been found, which
    // SetUpStageInfo leaves off.
    if (const auto stage = stageOf(stageId)) stage->ChangeFindStatus(true, true);
}
