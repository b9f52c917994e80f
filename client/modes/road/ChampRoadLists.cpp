/*
 * Fills two lists with the same kind of row: the stages of the road, and the opponents on one of
 * them, both in reverse order. Each row is spawned by add with a callback that knows its id, and
 * then filled by the Setup that fits its data. The lists are linked by
 * CRDataManager::SelectStageId: the first writes it on a click, the second reads it, and 0 means
 * that nothing was chosen. From there Play takes over with section and opponent.
 */
#include "client/modes/road/ChampRoadLists.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/events/RewardData.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Stage.h"
#include "client/match/setup/Teams.h"
#include "client/modes/road/ChampRoad.h"
#include "client/common/rewards/RewardLabel.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

STORED(ChampRoadRow, _imgIcon, _imgReward, _txtStage, _txtName, _txtValue, _txtItemNum, _txtCompNum, _progress, _imgNew, _imgClear, _imgGetIcon)
STORED(ChampRoadList, _list, _row)
HANDLERS(ChampRoadList, onClickBackScene)
STORED(CRSelectLeagueBaseObj)
STORED(CRHomeBaseObj, _objTextStage, _objTextMatchNum, _objTextConsumeGp)

using namespace Qm;
using WorkData::Work;

namespace {

// Counts in the master table, so opponents are included whether or not the player's data has a
// section for them.
std::size_t countOpponents(std::uint32_t stageId) {
    std::size_t count = 0;
    for (const auto npc : MasterData::CmNpc) count += npc.CmStageId() == stageId;
    return count;
}

// The last one first.
template <class T>
std::vector<T> fromTheLast(const WorkData::WorkNodeDic<T>& works) {
    // The entries are copied out, as the order is turned round afterwards. Nothing is sorted here:
    // the last one comes first only if the data itself is in ascending order.
    std::vector<T> all;
    for (const auto each : works) all.push_back(each);
    std::ranges::reverse(all);
    return all;
}

std::string nameOf(std::uint32_t stageId) { return Format("ステージ{0}： {1}", stageId, MasterData::CmStage[stageId].StageName()); }

}    // namespace

// ---- A row ---------------------------------------------------------------------------------------------------------

void ChampRoadRow::Setup(const WorkData::Mode::Cm::StageWork& stage) {
    std::size_t won = 0, complete = 0;
    // One pass counts both; the comma joins the two additions into the loop's single statement.
    for (const auto section : stage.Secs()) won += section.IsFinished(), complete += section.IsComplete();
    const auto all = countOpponents(stage.StageId());
    _txtStage->SetText(nameOf(stage.StageId()));
    _txtValue->SetText(std::to_string(CRDataManager::GetConsumeGp(stage.StageId())));
    _txtCompNum->SetText(Format("{0}/{1}", complete, all));
    // The bar follows the wins and the number beside it the completed sections: with five
    // opponents, three beaten and one complete, the bar stands at 0.6 and the text says 1/5. A
    // stage without opponents gets an empty bar instead of a division by zero.
    _progress->SetValue(all ? float(won) / float(all) : 0);
    _imgNew->SetActive(stage.IsNew());
    showReward(MasterData::CmStage[stage.StageId()].RewardId(), stage.IsClear());
}

// The row for an opponent. Name, emblem and strength come from the team built for it, the marks
// from the player's section. The reward is the one for completing all, so it counts as taken only
// when the section is complete, not when it's merely won.
void ChampRoadRow::Setup(std::uint32_t stageId, const WorkData::Mode::Cm::SecWork& section) {
    const auto npc = MasterData::CmNpc[section.NpcId()];
    const auto team = MatchDataManager::TeamOfNpc(npc.CmNpcDeckId());
    _txtStage->SetText(Format("ステージ：{0}-{1}", stageId, section.SecNo()));
    _txtName->SetText(team.teamName);
    _txtValue->SetText(std::to_string(LocalCardData::TotalOf(team.deckInfo.Params)));
    ShowPicture(_imgIcon, TextureLoader::EmblemAgent::Load(team.emblemId, true));
    _imgClear->SetActive(section.IsFinished());
    showReward(npc.CmCompleteRewardId(), section.IsComplete());
}

void ChampRoadRow::showReward(std::uint32_t rewardId, bool isTaken) {
    constexpr Color TAKEN{.5f, .5f, .5f};
    const auto reward = EventCommon::RewardData::Of(MasterData::Reward[rewardId]);
    RewardLabel::ShowIcon(_imgReward, reward);
    _txtItemNum->SetText(std::to_string(reward.Num));
    // The colour is only ever darkened here and not set back. That fits rows that are filled once,
    // right after they're spawned.
    if (isTaken) _imgReward->SetColor(TAKEN);
    _imgGetIcon->SetActive(isTaken);
}

// ---- The lists -----------------------------------------------------------------------------------------------------

Ref<ChampRoadRow> ChampRoadList::add(Callback<> clicked) {
    // The stored row serves as a pattern. Its copy is switched on explicitly, so the pattern
    // itself can stay hidden.
    const auto row = Spawn(*_row->Owner(), _list->Content())->Get<ChampRoadRow>();
    row->Owner()->SetActive(true);
    // The button sits on the row's own object, so the pattern must carry one there.
    row->Owner()->Get<Button>()->Clicked.Add(std::move(clicked));
    return row;
}

void ChampRoadList::onClickBackScene() {
    // A second tap while the screen is busy is dropped, before the sound and before another scene
    // is requested.
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
    go(SceneManager::Action::Follow, backScene());
}

Answer<bool> CRSelectLeagueBaseObj::Setup() {
    const auto stages = fromTheLast(Work::Mode().Cm().Stages());
    for (const auto& stage : stages) {
        const std::uint32_t id = stage.StageId();
        // The id is captured by value: the stage is part of a local list that no longer exists
        // when the row is clicked.
        add({this, [=, this] { onClickSelectLeague(id); }})->Setup(stage);
    }
    // Without any stage the answer is false, and the list stays empty.
    co_return !stages.empty();
}

void CRSelectLeagueBaseObj::onClickSelectLeague(std::uint32_t stageId) {
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // The choice has to be stored before leaving, because the opponents' screen reads it in its
    // Setup.
    CRDataManager::SelectStageId = stageId;
    go(SceneManager::Action::Ahead, SceneNames::kCRHome);
}

// After a match that was gone on with, it's the stage of that match. Who comes from elsewhere sees the last one.
Answer<bool> CRHomeBaseObj::Setup() {
    // A reference again, so that whatever the fallbacks find becomes the shared choice and Play
    // later starts a match on the same stage.
    std::uint32_t& id = CRDataManager::SelectStageId;
    if (!id && MatchDataManager::GetMatchType() == CSDEF::MATCH::TYPE::CHAMP_ROAD) id = MatchDataManager::Current.matchId;
    // Runs through to the end and keeps the last stage. If there are none, the id stays 0.
    if (!id) for (const auto stage : Work::Mode().Cm().Stages()) id = stage.StageId();
    const auto stage = Work::Mode().Cm().Stages()[id];
    int won = 0;
    for (const auto& section : fromTheLast(stage.Secs())) {
        const std::uint32_t npcId = section.NpcId(), number = section.SecNo();
        add({this, [=, this] { onClickSelectNpc(npcId, number); }})->Setup(id, section);
        // A finished section adds 1, any other 0; the sum is shown against the total from the
        // master table, such as 3/5.
        won += section.IsFinished();
    }
    _objTextStage->SetText(nameOf(id));
    _objTextMatchNum->SetText(Format("{0}/{1}", won, countOpponents(id)));
    _objTextConsumeGp->SetText(std::to_string(CRDataManager::GetConsumeGp(id)));
    co_return true;
}

void CRHomeBaseObj::onClickSelectNpc(std::uint32_t npcId, std::uint32_t section) {
    if (IsBusy()) return;
    // Held in a member, the hold on _busy outlasts this call, so a quick second tap can't choose
    // another opponent.
    _leaving = _busy.Take();
    Tonvi::AudioManager::Play(SoundManager::SE_SELECT);
    CRDataManager::Play(section, npcId);
}
