/*
 * Fills the list of first-road stages from the player's work and the master data. Setup() makes a
 * row for each stage and ties its button to the stage's id; the row turns its sections into marks,
 * which CMProglessArea shows. If another screen has left a wish in ScrollSecStage, new stages are
 * hidden and gathered in _new, to come in later. A click stores the chosen id and goes to the
 * opponents.
 */
#include "client/modes/road/ChampRoadStages.h"

#include "client/assets/Assets.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/modes/road/ChampRoad.h"
#include "client/modes/road/Road.h"
#include "client/modes/road/RoadReward.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(CMProglessArea, _mark, _complete)
STORED(CRSelectLeagueStageInfo, _txtStageName, _txtNeedGp, _txtCompNum, _imgStageIcon, _imgNew, _cmProgressArea, _reward)
STORED(CRSelectLeagueBaseObj, _row)

using namespace Qm;

void CMProglessArea::Show(const std::vector<Mark>& marks, bool isAllComplete) {
    _complete->SetActive(isAllComplete);
    // A complete stage gets no marks at all, only the one sign for it.
    if (isAllComplete) return;
    for (const Mark mark : marks) {
        // Copies are put beside the template and never removed here, so a second call would add to
        // the marks of the first. Each copy is switched on by itself and doesn't depend on the
        // template being active.
        const auto shown = Spawn(*_mark->Owner(), _mark->Owner()->Parent());
        shown->SetActive(true);
        // The number of the enumerator picks the image: 0 to come, 1 won, 2 complete. Whoever
        // reorders Mark must reorder the images too.
        shown->Get<ImageSelecter>()->SetValue(int(mark));
    }
}

void CRSelectLeagueStageInfo::Setup(const WorkData::Mode::Cm::StageWork& stage) {
    using enum CMProglessArea::Mark;
    const std::uint32_t id = stage.StageId();
    const auto opponents = CRDataManager::CountOpponents(id);
    std::vector<CMProglessArea::Mark> marks;
    // Finished but not complete counts as WON. With five opponents and sections that are complete,
    // finished and open, the marks are COMPLETE, WON, TO_COME.
    for (const auto section : stage.Secs()) marks.push_back(!section.IsFinished() ? TO_COME : section.IsComplete() ? COMPLETE : WON);
    const auto complete = std::size_t(std::ranges::count(marks, COMPLETE));
    // Opponents without a section yet are filled up as TO_COME: three marks become five, and the
    // text says 1/5. The maximum keeps marks from being cut off if there are more sections than
    // opponents.
    marks.resize(std::max(marks.size(), opponents), TO_COME);
    _cmProgressArea->Show(marks, complete == opponents);

    _txtStageName->SetText(CRDataManager::GetStageName(id));
    _txtNeedGp->SetText(std::to_string(CRDataManager::GetConsumeGp(id)));
    _txtCompNum->SetText(Format("<color=#ffc53d>{0}</color><size=26>/{1}</size>", complete, opponents));
    _imgNew->SetActive(stage.IsNew());
    // The id is padded to four digits: stage 7 has icon_0007.
    ShowPicture(_imgStageIcon, Assets::Load<Sprite>(Format("packdata/cm_stage_bg_icon/icon_{0:D4}", id), Format("Cm_bg_icon_stage_{0:D4}_etc", id), true));
    _reward->Show(MasterData::CmStage[id].RewardId(), stage.IsClear());
}

Road& CRSelectLeagueBaseObj::road() const { return Road::First; }

// Its stages don't tell of which event they are: the page is that of all.
std::optional<std::uint32_t> CRSelectLeagueBaseObj::eventId() const { return road().EventFlag ? std::optional(0u) : std::nullopt; }

Answer<bool> CRSelectLeagueBaseObj::Setup() {
    const auto stages = fromTheLast(WorkData::Work::Mode().Cm().Stages(), &WorkData::Mode::Cm::StageWork::StageId);
    // Reading the wish clears it, so the new stages come in once and not on each visit. The flag
    // serves as index: 0 for the regular road, 1 for the event.
    const bool isRevealing = std::exchange(road().ScrollSecStage[road().EventFlag], false);
    for (const auto& stage : stages) {
        const auto row = add(_row);
        row->Setup(stage);
        // The id is captured by value because the click comes long after the loop variable is
        // gone.
        row->Owner()->Get<Button>()->Clicked.Add({this, [this, id = stage.StageId()] { onClickSelectLeague(id); }});
        // Without a wish even new stages are visible at once; with one, only the new ones are held
        // back.
        if (!isRevealing || !stage.IsNew()) continue;
        row->Hide();
        _new.push_back(row);
    }
    showCampaigns();
    co_return !stages.empty();
}

void CRSelectLeagueBaseObj::onClickSelectLeague(std::uint32_t stageId) {
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // Has to be set before the change of scene, which carries no stage id.
    CRDataManager::SelectStageId = stageId;
    go(SceneManager::Action::Ahead, SceneNames::kCRHome);
}
