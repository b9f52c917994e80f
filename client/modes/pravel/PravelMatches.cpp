#include "client/modes/pravel/PravelMatches.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/ObjectSelecter.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/pravel/PravelMainBaseObj.h"
#include "client/modes/pravel/PravelRequests.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/anim/Tween.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(PravelClubStatus, _emblems, _mark, _txtName, _txtRank, _txtYellLv)
STORED(PravelMatchItem, _txtLabel, _txtScore, _home, _away, _yellGauge, _knob, _states, _btnSendYell)
HANDLERS(PravelMatchItem, OnClickReplay, OnClickSendYell)
STORED(PravelMatchList, _txtTitle, _list, _favorite, _item)

using namespace PravelDataManager;
using Qm::TextResources::GetText;
using Qm::WorkData::Work;

// ---- A match -------------------------------------------------------------------------------------------------------

void PravelClubStatus::Set(const Match::MatchUser& user, std::uint32_t rank, DIV mark, const std::string& memo) {
    for (auto emblem : _emblems) {
        if (user.clubId) Qm::ShowPicture(emblem, Qm::TextureLoader::EmblemAgent::Load(user.clubId, true));
        else Qm::ShowSprite(emblem, nullptr);
    }
    _mark->SetValue(user.clubId ? -1 : int(mark) - 1);
    _txtName->SetText(user.userName);
    _txtRank->SetText(!user.clubId ? memo : rank ? ToRankString(rank) : "");
    if (_txtYellLv) _txtYellLv->SetText(ToYellLvString(user.yellLv));
}

void PravelMatchItem::Show(const Match& match, int index, const std::string& label, Ranks before) {
    enum State { BEFORE, NOW, AFTER };
    _match = match;
    _txtLabel->Owner()->Parent()->SetActive(!label.empty());
    _txtLabel->SetText(label);
    for (auto state : _states) state->SetValue(match.IsFixed() ? AFTER : match.IsStarted() ? NOW : BEFORE);

    struct { DIV home, away; std::string homeMemo, awayMemo; } unknown{match.div, match.div};
    if (match.div == DIV::PLAYOFF) {
        const std::string winner = GetText("TXT_PRAVEL__00031");
        if (match.displaySec == 1 && !index) unknown = {DIV::P2, DIV::P2, "3位", "6位"};
        else if (match.displaySec == 1) unknown = {DIV::P2, DIV::P2, "4位", "5位"};
        else if (match.displaySec == 2) unknown = {DIV::P2, DIV::P2, winner, winner};
        else unknown = {DIV::P1, DIV::P2, GetText("TXT_PRAVEL__00021"), GetText("TXT_PRAVEL__00032")};
    }
    _home->Set(match.home, match.home.rank ? match.home.rank : before.home, unknown.home, unknown.homeMemo);
    _away->Set(match.away, match.away.rank ? match.away.rank : before.away, unknown.away, unknown.awayMemo);
    _txtScore->SetText(Format("{0}-{1}", match.home.score, match.away.score));
    SetYellGauge(match.home.yellNum, match.away.yellNum);
    if (_btnSendYell) _btnSendYell->SetInteractable(Work::Mode().Pravel().State().YellItemNum() != 0);
}

// In the middle if both have as many.
void PravelMatchItem::SetYellGauge(std::uint64_t home, std::uint64_t away) {
    const float part = home + away ? float(double(home) / double(home + away)) : 0.5f;
    _yellGauge->Place().SetAnchors({0, 0}, {part, 1});
    _knob->Place().SetAnchors({part, 0.5f}, {part, 0.5f});
}

void PravelMatchItem::OnClickReplay() { Owner()->GetAbove<PravelMainBaseObj>()->OnButtonReplay(_match); }
void PravelMatchItem::OnClickSendYell() { Owner()->GetAbove<PravelMainBaseObj>()->OnButtonSendYell(_match); }

// ---- All of them ---------------------------------------------------------------------------------------------------

void PravelMatchList::Show(DIV div, std::uint32_t displaySec, std::uint32_t entryClubId) {
    for (auto old : _list->Content()->Children()) Destroy(old);
    _list->SetNormalizedPosition({0, 1});
    const auto* known = MatchBinder().GetMatchDataByDisplaySec(div, displaySec);
    auto matches = known ? *known : DisplaySecMatchBinder::Matches();
    _txtTitle->SetText(matches.empty() ? "対戦表" : ToKickOffString(matches.front().startTime));

    const auto add = [&](Ref<PravelMatchItem> like, auto&&... shown) {
        const auto card = Spawn(*like->Owner(), _list->Content());
        card->SetActive(true);
        card->Get<PravelMatchItem>()->Show(shown...);
    };
    std::string label = div == DIV::PLAYOFF ? RoundName(displaySec) : GetText("TXT_PRAVEL__00009");
    int index = 0;
    const auto own = std::ranges::find_if(matches, [&](auto& match) { return match.HasClub(entryClubId); });
    if (own != matches.end()) {
        PravelMatchItem::Ranks before{};
        const auto* table = own->IsFixed() ? nullptr : MatchBinder().GetRankingDataByDisplaySec(div, displaySec - 1);
        if (table)
            for (auto& [rank, row] : *table) {
                if (row.userId == own->home.userId) before.home = rank;
                if (row.userId == own->away.userId) before.away = rank;
            }
        add(_favorite, *own, index++, label, before);
        matches.erase(own);
        label.clear();
    }
    if (div != DIV::PLAYOFF) label.clear();
    for (const Match& match : matches) add(_item, match, index++, std::exchange(label, ""), PravelMatchItem::Ranks());
}

void PravelMatchList::SlideIn(int from) {
    constexpr float WAY = 60;
    const auto cards = _list->Content();
    StopTweens(cards);
    TweenValue(cards, {.from = WAY * float(from), .to = 0, .seconds = 0.2, .ease = "easeOutCubic"},
               {cards, [cards](float x) { cards->Place().SetAnchoredPosition({x, cards->Place().AnchoredPosition().y}); }});
}
