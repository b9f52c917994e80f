/*
 * Fills the cards of a matchday and moves them. PravelMatchList::Show empties the list and builds
 * it again from the match binder, with the player's own match first on a card of its own kind;
 * each card hands its two clubs to a PravelClubStatus. A card keeps a copy of its match, which its
 * buttons pass up to the PravelMainBaseObj above it, so cards have to live below that screen.
 * Cheer replaces the copy with the binder's present one and moves the gauge from the old share to
 * the new.
 */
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
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

#include <cmath>
#include <numbers>

STORED(PravelClubStatus, _emblems, _mark, _txtName, _txtRank, _txtYellLv)
STORED(PravelMatchItem, _txtLabel, _txtScore, _home, _away, _yellGauge, _knob, _heart, _states, _btnSendYell)
HANDLERS(PravelMatchItem, OnClickReplay, OnClickSendYell)
STORED(PravelMatchList, _txtTitle, _list, _favorite, _item)

using namespace PravelDataManager;
using Qm::TextResources::GetText;
using Qm::WorkData::Work;

namespace {

// In the middle if both have as many.
float homePart(const Match& match) {
    // Turned into double before adding, so the sum can't overflow and the division keeps its
    // fraction: 30 against 10 gives 0.75. With no cheers on either side it would be 0 / 0, hence
    // the test.
    const auto home = double(match.home.yellNum), away = double(match.away.yellNum);
    return home + away > 0 ? float(home / (home + away)) : 0.5f;
}

// Half a sine wave: 0 at the start, 1 at part 0.5, and 0 again at the end.
float thereAndBack(float part) { return std::sin(std::numbers::pi_v<float> * part); }

}    // namespace

// ---- A match -------------------------------------------------------------------------------------------------------

void PravelClubStatus::Set(const Match::MatchUser& user, std::uint32_t rank, DIV mark, const std::string& memo) {
    for (auto emblem : _emblems) {
        if (user.clubId) Qm::ShowPicture(emblem, Qm::TextureLoader::EmblemAgent::Load(user.clubId, true));
        else Qm::ShowSprite(emblem, nullptr);
    }
    // A clubId of 0 means the club isn't known yet. Only then is a division's mark picked, counted
    // from 0, and the memo takes the place of the rank. A known club without a rank gets an empty
    // text.
    _mark->SetValue(user.clubId ? -1 : int(mark) - 1);
    _txtName->SetText(user.userName);
    _txtRank->SetText(!user.clubId ? memo : rank ? ToRankString(rank) : "");
    if (_txtYellLv) _txtYellLv->SetText(ToYellLvString(user.yellLv));
}

// The first emblem swells to 1.1 times its size halfway and is back at 1 when the tween ends.
void PravelClubStatus::Jump(double delay) {
    constexpr float HIGHER = 0.1f;
    TweenValue(Owner(), {.seconds = 0.15, .delay = delay}, {this, [this](float part) {
        const float size = 1 + HIGHER * thereAndBack(part);
        _emblems.front()->Owner()->Place().SetScale({size, size, 1});
    }});
}

void PravelMatchItem::Show(const Match& match, int index, const std::string& label, Ranks before) {
    enum State { BEFORE, NOW, AFTER };
    _match = match;
    _txtLabel->Owner()->Parent()->SetActive(!label.empty());
    _txtLabel->SetText(label);
    // The enum's values are the positions in each selector, so their order matters. IsFixed is
    // asked first, because a finished match may count as started too.
    for (auto state : _states) state->SetValue(match.IsFixed() ? AFTER : match.IsStarted() ? NOW : BEFORE);

    // What stands in for clubs not known yet; Set uses it only where clubId is 0. In the first
    // play-off round the index tells the pairs apart: 0 is third against sixth, the other fourth
    // against fifth. After the second round, the home side is marked as first division and the
    // away side as second.
    struct { DIV home, away; std::string homeMemo, awayMemo; } unknown{match.div, match.div};
    if (match.div == DIV::PLAYOFF) {
        const std::string winner = GetText("TXT_PRAVEL__00031");
        if (match.displaySec == 1 && !index) unknown = {DIV::P2, DIV::P2, "3位", "6位"};
        else if (match.displaySec == 1) unknown = {DIV::P2, DIV::P2, "4位", "5位"};
        else if (match.displaySec == 2) unknown = {DIV::P2, DIV::P2, winner, winner};
        else unknown = {DIV::P1, DIV::P2, GetText("TXT_PRAVEL__00021"), GetText("TXT_PRAVEL__00032")};
    }
    // The match's own rank comes first; the one handed in from the table before fills in where
    // it's 0.
    _home->Set(match.home, match.home.rank ? match.home.rank : before.home, unknown.home, unknown.homeMemo);
    _away->Set(match.away, match.away.rank ? match.away.rank : before.away, unknown.away, unknown.awayMemo);
    _txtScore->SetText(Format("{0}-{1}", match.home.score, match.away.score));
    setHomePart(homePart(match));
    if (_btnSendYell) _btnSendYell->SetInteractable(Work::Mode().Pravel().State().YellItemNum() != 0);
}

void PravelMatchItem::setHomePart(float part) {
    // The gauge ends and the knob sits at the same fraction of the parent's width, so 0.75 puts
    // both at three quarters.
    _yellGauge->Place().SetAnchors({0, 0}, {part, 1});
    _knob->Place().SetAnchors({part, 0.5f}, {part, 0.5f});
}

// From all of the button's width.
void PravelMatchItem::Cheer(std::uint32_t clubId) {
    constexpr int HEARTS = 6;
    // The last heart starts 5 * 0.05 seconds after the first and lands at 0.75. The gauge and the
    // jump wait for that, and the gauge takes what is left of CHEERING, which must therefore be
    // longer.
    constexpr double FLIGHT = 0.5, NEXT = 0.05, THERE = FLIGHT + (HEARTS - 1) * NEXT;
    // Show treats this button as optional, but here it's needed: call this on a card that has one.
    const auto corners = _btnSendYell->Owner()->Place().WorldCorners();
    const Vec3 up = corners[1] - corners[0], to = _knob->Place().WorldPosition();
    for (int i = 0; i < HEARTS; ++i) {
        // The six starting points lie at 1/12, 3/12 and so on to 11/12 of the width, at half the
        // button's height. Each flight bulges by one more button height in its middle.
        const Vec3 from = Mix(corners[0], corners[3], (float(i) + 0.5f) / HEARTS) + up * 0.5f;
        const auto heart = Spawn(*_heart, Owner());
        const auto fly = [=](float part) {
            heart->SetActive(true);
            heart->Place().SetWorldPosition(Mix(from, to, part) + up * thereAndBack(part));
        };
        TweenValue(heart, {.seconds = FLIGHT, .ease = "easeInOutSine", .delay = i * NEXT}, {heart, fly}, {heart, [heart] { Destroy(heart); }});
    }

    // Must be read before _match is replaced, or the gauge would start where it ends. If the
    // binder doesn't have the match, _match stays and the gauge doesn't move.
    const float before = homePart(_match);
    if (const auto* known = MatchBinder().GetMatchDataByDisplaySec(_match.div, _match.displaySec))
        if (const auto now = std::ranges::find(*known, _match.matchId, &Match::matchId); now != known->end()) _match = *now;
    TweenValue(Owner(), {.from = before, .to = homePart(_match), .seconds = CHEERING - THERE, .ease = "easeOutCubic", .delay = THERE}, {this, &PravelMatchItem::setHomePart});
    (_match.home.clubId == clubId ? _home : _away)->Jump(THERE);
}

void PravelMatchItem::OnClickReplay() { Owner()->GetAbove<PravelMainBaseObj>()->OnButtonReplay(_match); }
void PravelMatchItem::OnClickSendYell() { Owner()->GetAbove<PravelMainBaseObj>()->OnButtonSendYell(_match); }

// ---- All of them ---------------------------------------------------------------------------------------------------

void PravelMatchList::Show(DIV div, std::uint32_t displaySec, std::uint32_t entryClubId) {
    for (auto old : _list->Content()->Children()) Destroy(old);
    _list->SetNormalizedPosition({0, 1});
    const auto* known = MatchBinder().GetMatchDataByDisplaySec(div, displaySec);
    // A copy, because the own match is taken out below and the binder's list must stay whole. An
    // unknown matchday gives the title without a time.
    auto matches = known ? *known : DisplaySecMatchBinder::Matches();
    _txtTitle->SetText(matches.empty() ? "対戦表" : ToKickOffString(matches.front().startTime));

    const auto add = [&](Ref<PravelMatchItem> like, auto&&... shown) {
        const auto card = Spawn(*like->Owner(), _list->Content());
        card->SetActive(true);
        card->Get<PravelMatchItem>()->Show(shown...);
        return card->Get<PravelMatchItem>();
    };
    std::string label = div == DIV::PLAYOFF ? RoundName(displaySec) : GetText("TXT_PRAVEL__00009");
    int index = 0;
    const auto own = std::ranges::find_if(matches, [&](auto& match) { return match.HasClub(entryClubId); });
    if (own != matches.end()) {
        PravelMatchItem::Ranks before{};
        // As long as the own match isn't final, the ranks come from the matchday before. Without
        // that table both stay 0, which shows no rank.
        const auto* table = own->IsFixed() ? nullptr : MatchBinder().GetRankingDataByDisplaySec(div, displaySec - 1);
        if (table)
            for (auto& [rank, row] : *table) {
                if (row.userId == own->home.userId) before.home = rank;
                if (row.userId == own->away.userId) before.away = rank;
            }
        _own = add(_favorite, *own, index++, label, before);
        // Only after the card is made, since own points into this list. The card has its own copy
        // by then.
        matches.erase(own);
        label.clear();
    }
    if (div != DIV::PLAYOFF) label.clear();
    // The exchange gives the label to the first card and an empty one to the rest. That happens
    // only in the play-offs when the own match hasn't used it already.
    for (const Match& match : matches) add(_item, match, index++, std::exchange(label, ""), PravelMatchItem::Ranks());
}

void PravelMatchList::SlideIn(int from) {
    constexpr float WAY = 60;
    const auto cards = _list->Content();
    StopTweens(cards);
    const auto slide = [=](float part) {
        // With from = 1 the cards start 60 to the right and are 30 away at part 0.5; with -1 they
        // come from the left. The y value is kept, so the scroll position isn't touched.
        cards->Place().SetAnchoredPosition({WAY * float(from) * (1 - part), cards->Place().AnchoredPosition().y});
        cards->Get<CanvasGroup>()->SetAlpha(part);
    };
    // Puts the cards at their start at once, so they don't show in their final place before the
    // tween's first step.
    slide(0);
    TweenValue(cards, {.seconds = 0.2, .ease = "easeOutCubic"}, {cards, slide});
}
