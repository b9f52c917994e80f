/*
 * Draws the play-offs from the matches in the shared binder: a tree of four lines and five clubs,
 * and the cards of one chosen round. Both look their matches up afresh through matchOf when shown
 * and keep none of them. LinesOf turns results into line states, and the tree derives from these
 * which clubs to dim. A card takes one side of a match and keeps just the user id, for a later tap
 * on the deck button.
 */
#include "client/modes/pravel/PravelPlayoffs.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/ObjectSelecter.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/pravel/PravelMainBaseObj.h"
#include "client/modes/pravel/PravelRequests.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

STORED(PravelPlayoffTree, _lines, _emblems, _marks, _slots)
STORED(PravelPlayoffDetailItem, _imgEmblem, _mark, _txtUserName, _txtScore, _txtMemo, _objHighLight)
HANDLERS(PravelPlayoffDetailItem, OnClickShowDeck)
STORED(PravelPlayoffDetail, _items)

using namespace PravelDataManager;
using Qm::TextResources::GetText;
using Outcome = Match::MatchResult;

namespace {

// Null when the round has no list or fewer matches than asked for. The pointer leads into the
// binder's list, so don't keep it across a load.
const Match* matchOf(std::uint32_t displaySec, std::size_t index) {
    const auto* matches = MatchBinder().GetMatchDataByDisplaySec(DIV::PLAYOFF, displaySec);
    return matches && index < matches->size() ? &(*matches)[index] : nullptr;
}

}    // namespace

// ---- The tree ------------------------------------------------------------------------------------------------------

// A later line waits for those before it.
PravelPlayoffTree::Lines PravelPlayoffTree::LinesOf(std::uint32_t displaySec) {
    constexpr struct { std::uint32_t round; std::size_t match; } MATCHES[] = {{1, 0}, {1, 1}, {2, 0}, {3, 0}};
    Lines lines{};
    bool isReversed = false;
    for (std::size_t i = 0; i < lines.size(); ++i) {
        // Rounds after displaySec count as undecided even if their results are known, so looking
        // back at round 1 shows the tree as it stood then.
        const Match* match = MATCHES[i].round <= displaySec ? matchOf(MATCHES[i].round, MATCHES[i].match) : nullptr;
        const bool isHome = match && match->matchResult == Outcome::HOME_WIN, isAway = match && match->matchResult == Outcome::AWAY_WIN;
        if (!isHome && !isAway) break;
        // If the first match was an away win, the sides of the third line are swapped: a home win
        // in round 2 then gives true != true, so AWAY_WIN.
        lines[i] = isHome != (i == 2 && isReversed) ? Line::HOME_WIN : Line::AWAY_WIN;
        if (!i) isReversed = isAway;
        // Set ahead of the next match, whose own result overwrites it. Nothing is marked after i =
        // 0, as the second match is of the same round.
        if (i == 1 || i == 2) lines[i + 1] = Line::ENTRY;
    }
    return lines;
}

void PravelPlayoffTree::Show(std::uint32_t displaySec) {
    constexpr float OUT = 0.4f;
    const Lines lines = LinesOf(displaySec);
    for (std::size_t i = 0; i < lines.size(); ++i) _lines.at(i)->SetValue(int(lines[i]) - 1);

    // The clubs don't depend on displaySec; only the lines and the dimming follow it.
    const Match *first = matchOf(1, 0), *second = matchOf(1, 1), *last = matchOf(3, 0);
    const std::uint32_t clubs[] = {first ? first->home.clubId : 0, first ? first->away.clubId : 0, second ? second->home.clubId : 0, second ? second->away.clubId : 0,
                                   last ? last->home.clubId : 0};
    const auto lost = [&](std::size_t line, Line winner) { return lines[line] > Line::ENTRY && lines[line] != winner; };
    // A pair goes out together: one when the third line goes to the other side, both when the last
    // match is a home win, because the fifth slot is the home club there.
    const bool isLeftOut = lost(2, Line::HOME_WIN) || lost(3, Line::AWAY_WIN), isRightOut = lost(2, Line::AWAY_WIN) || lost(3, Line::AWAY_WIN);
    const bool isOut[] = {lost(0, Line::HOME_WIN) || isLeftOut, lost(0, Line::AWAY_WIN) || isLeftOut, lost(1, Line::HOME_WIN) || isRightOut, lost(1, Line::AWAY_WIN) || isRightOut,
                          lost(3, Line::HOME_WIN)};
    for (std::size_t i = 0; i < std::size(clubs); ++i) {
        _marks.at(i)->SetValue(clubs[i] ? -1 : i < 4);
        _slots.at(i)->SetAlpha(isOut[i] ? OUT : 1);
        if (clubs[i]) Qm::ShowPicture(_emblems.at(i), Qm::TextureLoader::EmblemAgent::Load(clubs[i], true));
        else Qm::ShowSprite(_emblems.at(i), nullptr);
    }
}

// ---- A round -------------------------------------------------------------------------------------------------------

void PravelPlayoffDetailItem::Show(const Match& match, bool isHome, const Texts& texts, std::uint32_t entryClubId) {
    constexpr char NONE_TEXT[] = "―", LOST[] = "TXT_PRAVEL__00030", TO_COME[] = "TXT_PRAVEL__00033";
    const Match::MatchUser& user = isHome ? match.home : match.away;
    const bool isOver = match.matchResult != Outcome::NONE, hasWon = match.matchResult == (isHome ? Outcome::HOME_WIN : Outcome::AWAY_WIN);
    _userId = user.userId;
    _txtUserName->SetText(user.clubId ? user.userName : GetText(texts.name));
    _txtScore->SetText(isOver ? std::to_string(user.score) : NONE_TEXT);
    _txtMemo->SetText(GetText(!isOver ? TO_COME : hasWon ? texts.win : LOST));
    // Club id 0 means not known yet. Without the first test it would equal an entryClubId of 0 and
    // light up an empty place.
    _objHighLight->SetActive(user.clubId && user.clubId == entryClubId);
    _mark->SetValue(user.clubId ? -1 : int(texts.mark) - 1);
    if (user.clubId) Qm::ShowPicture(_imgEmblem, Qm::TextureLoader::EmblemAgent::Load(user.clubId, false));
    else Qm::ShowSprite(_imgEmblem, nullptr);
}

void PravelPlayoffDetailItem::OnClickShowDeck() {
    if (_userId) Owner()->GetAbove<PravelMainBaseObj>()->OnButtonShowDeck(_userId);
}

void PravelPlayoffDetail::Show(std::uint32_t displaySec, std::uint32_t entryClubId) {
    static constexpr char FURTHER[] = "TXT_PRAVEL__00029", TO_THE_LAST[] = "TXT_PRAVEL__00034", UP[] = "TXT_PRAVEL__00045", WINNER[] = "TXT_PRAVEL__00031";
    static constexpr PravelPlayoffDetailItem::Texts TEXTS[][4] = {
        {{"TXT_PRAVEL__00041", FURTHER, DIV::P2}, {"TXT_PRAVEL__00044", FURTHER, DIV::P2}, {"TXT_PRAVEL__00042", FURTHER, DIV::P2}, {"TXT_PRAVEL__00043", FURTHER, DIV::P2}},
        {{WINNER, TO_THE_LAST, DIV::P2}, {WINNER, TO_THE_LAST, DIV::P2}},
        {{"TXT_PRAVEL__00021", UP, DIV::P1}, {"TXT_PRAVEL__00032", UP, DIV::P2}}};
    // Items go in pairs, home before away: 0 and 1 show match 0, 2 and 3 match 1. Rounds 2 and 3
    // have texts for a single match, and displaySec must be 1 to 3 to index them.
    for (std::size_t i = 0; i < _items.size(); ++i) {
        const Match* match = matchOf(displaySec, i / 2);
        _items[i]->Owner()->SetActive(match);
        if (match) _items[i]->Show(*match, i % 2 == 0, TEXTS[displaySec - 1][i], entryClubId);
    }
}
