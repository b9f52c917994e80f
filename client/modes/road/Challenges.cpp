/*
 * Shows what one opponent asks for: a line per challenge with its reward and whether it's met, and
 * a last line for having met them all. The list joins the player's progress in the section with
 * the rows of the master table, and keeps the lines by challenge number so that they can be looked
 * up later. The popup fills the list anew each time before it opens.
 */
#include "client/modes/road/Challenges.h"

#include "client/common/DrxCommon.h"
#include "client/common/rewards/RewardLabel.h"
#include "client/framework/scene/PlainScreen.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Stage.h"
#include "client/workdata/nodes/Cm.h"
#include "client/workdata/nodes/Common.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(CMHomeChallengeItemData, _txtChallengeName, _txtItemName, _imgItemIcon, _imgGetStar, _imgGetBg)
STORED(ChallengeList, _line, _complete)
STORED(ChallengePopup, _list)

using namespace Qm;

// ---- A line --------------------------------------------------------------------------------------------------------

void CMHomeChallengeItemData::Setup(const std::string& name, std::uint32_t rewardId, bool isMet) {
    const auto reward = EventCommon::RewardData::Of(MasterData::Reward[rewardId]);
    // The name and the star are optional parts of a line, while the others must be there. The line
    // for all challenges is set up with an empty name.
    if (_txtChallengeName) _txtChallengeName->SetText(name);
    _txtItemName->SetText(Format("{0}×{1}", DrxCommon::GetRewardName(reward.Cat1, reward.Cat2, reward.Cat3, 0), reward.Num));
    RewardLabel::ShowIcon(_imgItemIcon, reward);
    SetStar(isMet);
    SetTaken(isMet);
}

// Star and plate can be switched separately, though Setup gives both the same state.
void CMHomeChallengeItemData::SetStar(bool on) {
    if (_imgGetStar) _imgGetStar->SetActive(on);
}

void CMHomeChallengeItemData::SetTaken(bool on) {
    // Icon and text are set in both cases, so passing false brings a dulled line back to full
    // strength.
    constexpr float DULL = .5f;
    _imgGetBg->SetActive(on);
    _imgItemIcon->SetAlpha(on ? DULL : 1);
    _txtItemName->SetColor({1, 1, 1, on ? DULL : 1});
}

// ---- All of them ---------------------------------------------------------------------------------------------------

void ChallengeList::Setup(const WorkData::Mode::Cm::SecWork& section) {
    const auto rival = MasterData::CmNpc[section.NpcId()];
    // The map is swapped for an empty one first, so Line can't find a destroyed line.
    for (auto& [number, line] : std::exchange(_lines, {})) Destroy(line->Owner());
    for (const auto challenge : section.Challenges())
        for (const auto row : MasterData::CmChallenge) {
            // A row fits only if both the opponent's group and the challenge's number match. A
            // challenge without such a row gets no line, and Line answers null for its number.
            if (row.ChallengeGroupId() != rival.CmChallengeGroupId() || row.ChallengeNo() != challenge.Index()) continue;
            const auto line = Spawn(*_line->Owner(), _line->Owner()->Parent())->Get<CMHomeChallengeItemData>();
            line->Owner()->SetActive(true);
            // The row's name is a pattern: {0}, {1} and {2} in it stand for the three values.
            line->Setup(Format(row.Name(), row.NormaValue1(), row.NormaValue2(), row.NormaValue3()), row.RewardId(), challenge.Value());
            _lines[challenge.Index()] = line;
            break;
        }
    // The new lines were spawned beside this one, so it has to be moved behind them each time.
    _complete->Owner()->SetAsLast();
    _complete->Setup({}, rival.CmCompleteRewardId(), section.IsComplete());
}

Ref<CMHomeChallengeItemData> ChallengeList::Line(std::uint32_t number) const {
    const auto found = _lines.find(number);
    return found == _lines.end() ? nullptr : found->second;
}

void ChallengePopup::Show(const WorkData::Mode::Cm::SecWork& section) {
    // While the window is open, a further call changes nothing, and the section shown stays.
    if (IsOpened()) return;
    _list->Setup(section);
    open();
}

void ChallengePopup::OnBackKeyRecieved() { Owner()->GetAbove<PlainBody>()->OnClickBackButton(); }
