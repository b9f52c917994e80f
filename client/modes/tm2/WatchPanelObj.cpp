/*
 * Shows a past match with both its teams and plays it when tapped. SetUp keeps the replay's id and
 * fills both sides in one loop; until then the id is 0 and taps do nothing. A tap has to pass the
 * ClickBlock found for this panel, which play then holds while the replay is requested.
 */
#include "client/modes/tm2/WatchPanelObj.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/tm2/ClickBlock.h"
#include "client/modes/tm2/Requests.h"
#include "client/net/HxTime.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;

namespace tm2 {

STORED(WatchPanelObj, _DataHome, _DataAway, _TxtDate)
HANDLERS(WatchPanelObj, OnClick)

void WatchPanelObj::SetUp(const WorkData::Result::Mode::Tm2::GetReplaySummaryList::ReplaySummaryWork& match) {
    _ReplayId = match.MatchReplayId();
    if (_TxtDate) _TxtDate->SetText(FormatDate(HxTime::TransLocal(match.MatchDt()), "MM/dd HH:mm"));
    for (const auto& [side, user] : {std::pair(&_DataHome, match.HomeUser()), std::pair(&_DataAway, match.AwayUser())}) {
        side->TxtTeamName->SetText(user.User().UserName());
        side->TxtEp->SetText(std::to_string(user.TotalEp()));
        if (side->TxtRank) side->TxtRank->SetText(user.TmRank() ? Format(TextResources::GetText("TXT_TM__00077"), user.TmRank()) : "---");
        if (side->TxtTotal) side->TxtTotal->SetText(std::to_string(user.TeamTotalParam()));
        if (side->TxtSupporter) side->TxtSupporter->SetText(std::to_string(user.User().SupporterNum()));
        ShowPicture(side->ImgEmblem, TextureLoader::EmblemAgent::Load(user.User().EmblemId(), false));
        // Without a badge the picture is emptied, so that one set before doesn't stay.
        if (const std::uint32_t badge = user.User().BadgeId()) ShowPicture(side->ImgFlag, TextureLoader::BadgeAgent::Load(badge, true));
        else ShowSprite(side->ImgFlag, {});
        // Ends the work on this side where the panel has no support picture, so anything that all
        // panels need must stand above it.
        if (!side->ImgSupport) continue;
        const auto state = user.User().SupporterState();
        side->ImgSupport->Owner()->SetActive(state != CSDEF::USER::SUPPORTER_STATE::NONE);
        ShowPicture(side->ImgSupport, TextureLoader::SupportStateIconAgent::Load(state, true));
    }
}

void WatchPanelObj::OnClick() {
    if (_ReplayId && ClickBlock::Of(*this).Accept()) Start(play());
}

Routine WatchPanelObj::play() {
    // Kept until the routine ends, so the block lasts through the whole wait.
    const auto busy = ClickBlock::Of(*this).Take();
    co_await ApiManager::ReplayWatch(_ReplayId);
}

}    // namespace tm2
