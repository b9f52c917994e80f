/*
 * Fills ranking rows and the player's own rank display from the work data of a ranked user. The
 * plate and the line write what they are given and keep no rank. The rank display remembers the
 * number it showed last, so that a change can be counted from it.
 */
#include "client/modes/tm2/RankRows.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/events/EventRanking.h"
#include "client/common/widgets/moving/SimpleAnimation.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/workdata/nodes/Card.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;

namespace tm2 {

STORED(RankUserPanelObj)
HANDLERS(RankUserPanelObj, OnClick)
STORED(RankLineObj, _TxtRank, _TxtTeamName, _TxtEp, _ImgEmblem)
STORED(RankTextObj, _TxtRank, _ObjUnit, _DicScaleData)

void RankUserPanelObj::Init(const RankingUserWork& user, bool isLit, Callback<> callback) {
    const std::string name = user.User().UserName();
    const EventCommon::RankingTeam team{.name = name.empty() ? "---" : name, .emblemId = user.UserClubId(), .rank = user.TmRank(), .point = user.TotalEpHiScore(), .isSelf = isLit};
    Owner()->Get<EventRankingRow>()->Show(&team);
    _callback = std::move(callback);
}

void RankLineObj::Show(const RankingUserWork& user, std::uint32_t emblemId) {
    _TxtRank->SetText(std::to_string(user.TmRank()));
    _TxtTeamName->SetText(user.User().UserName());
    _TxtEp->SetText(std::to_string(user.TotalEpHiScore()));
    ShowPicture(_ImgEmblem, TextureLoader::EmblemAgent::Load(emblemId, false));
}

void RankTextObj::Show(std::uint32_t rank) {
    constexpr float SECONDS = 0.5f;
    const std::string text = rank ? std::to_string(rank) : "---";
    float scale = 0;
    // There is no break, so the last entry whose Digit the text reaches wins, and the entries have
    // to ascend. With entries for 1 and 4 digits, 12345 takes the scale of 4. If none is reached
    // the scale stays 0.
    for (const auto& each : _DicScaleData)
        if (each.Digit <= int(text.size())) scale = each.Scale;
    _TxtRank->SetText(text);
    Owner()->Place().SetScale({scale, scale, 1});
    _ObjUnit->SetActive(rank);
    (void)_count.Stop();
    // The rank is remembered even when it is 0, so 5, then 0, then 7 doesn't count, while 5 then 7
    // does.
    if (const auto before = std::exchange(_rank, rank); before && rank && before != rank) _count = Start(SimpleAnimation::CountUpNumber(SimpleAnimation::EaseType::linear, _TxtRank, SECONDS, before, rank, "", 0, false));
}

}    // namespace tm2
