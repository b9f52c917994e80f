/*
 * Fills a ranking page with one row for each card it is given, in the order in which they come.
 * The page sets its two headings by category, throws away the rows of the call before, and copies
 * a template row that then fills itself. Which number counts is decided by the page, so a row
 * knows nothing of goals or assists.
 */
#include "client/modes/common/CardRanking.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/cards/CardNames.h"
#include "client/common/events/ScrollFit.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(LeaguePlayerRankingInfo, _objSelf, _objOther, _objMvpIcon, _objCardView, _imgEmblemIcon, _txtRank, _txtCardName, _txtCardLv, _txtWinPoint, _txtGetEp, _txtTeamName)
STORED(CardRanking, _page, _scrRanking, _objLoopItem, _txtTitle, _txtLabelPoint)

using namespace Qm;
using CSDEF::LEAGUE::CARD_RANKING_CAT;

// A card that may not be shown yet stands there under another name.
void LeaguePlayerRankingInfo::Show(const WorkData::Result::Mode::League::CardRankingWork& card, std::uint32_t count) {
    const std::uint32_t id = card.Card().CardId();
    // The row is the player's own if the card belongs to his user id. Exactly one of the two
    // objects is on afterwards, whatever the template had.
    const bool isSelf = card.UserId() == WorkData::Work::User().UserId();
    _objSelf->SetActive(isSelf);
    _objOther->SetActive(!isSelf);
    _objMvpIcon->SetActive(card.Rank() == 1);
    _objCardView->SetMasterCard(CardUtil::DisguiseCardId(id, true), card.Card().IsKira());
    _txtRank->SetText(std::to_string(card.Rank()));
    _txtCardName->SetText(CardUtil::DisguiseCardNickName(id, true));
    _txtCardLv->SetText("Lv." + std::to_string(card.Card().Level()));
    _txtWinPoint->SetText(std::to_string(count));
    _txtGetEp->SetText(std::to_string(card.TotalEp()));
    _txtTeamName->SetText(card.Team().TeamName());
    ShowPicture(_imgEmblemIcon, TextureLoader::EmblemAgent::Load(card.Team().EmblemId(), true));
}

Routine CardRanking::Show(CARD_RANKING_CAT targetCat, WorkData::WorkNodeDic<WorkData::Result::Mode::League::CardRankingWork> cards) {
    // Indexed by the number of the category, so the order has to follow CARD_RANKING_CAT, and a
    // new category needs an entry here, or the index runs past the end.
    constexpr struct { const char *title, *count; } NAMES[] = {{"", ""}, {"TXT_LB__00025", "TXT_LB__00018"}, {"TXT_LB__00028", "TXT_LB__00029"}, {"TXT_LB__00030", "TXT_LB__00018"}};
    const bool isByAssists = targetCat == CARD_RANKING_CAT::ASSIST;
    // Unseen while rows are replaced and the scroll size is checked; it comes back at the end.
    _page->SetAlpha(0);
    _txtTitle->SetText(TextResources::GetText(NAMES[int(targetCat)].title));
    _txtLabelPoint->SetText(TextResources::GetText(NAMES[int(targetCat)].count));
    for (auto old : _scrRanking->Content()->Children()) Destroy(old);
    for (const auto card : cards) {
        // The copy is made of the template's whole object and switched on by itself, so the
        // template can stay off.
        const auto row = Spawn(*_objLoopItem->Owner(), _scrRanking->Content());
        row->SetActive(true);
        // Everything but ASSIST shows goals.
        row->Get<LeaguePlayerRankingInfo>()->Show(card, isByAssists ? card.TotalAssist() : card.TotalGoal());
    }
    co_await ScrollFit::checkScrollSize(_scrRanking);
    _page->SetAlpha(1);
}
