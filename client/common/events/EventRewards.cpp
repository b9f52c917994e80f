/*
 * Builds lists of rewards from templates and scrolls them to where the player stands.
 * EventRewardPopup::Setup makes a tab and a page for each Page, and the page's list makes a row
 * for each RewardRow, which in turn makes a line for each reward. While rows are added, the list
 * counts those for points and notes the first that is got. Place and PlaceAtNext work from these
 * counts and from the laid out sizes, so they come after Add and after the layout.
 */
#include "client/common/events/EventRewards.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/framework/ui/ShowPicture.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LineGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

STORED(EventRewardLine, _icon, _name, _num)
STORED(EventRewardRow, _ground, _caption, _got, _now, _box, _shine, _line)
STORED(EventRewardList, _list, _templates)
STORED(EventRewardPopup, _tab, _page)

using EventCommon::CATE;
using EventCommon::RewardRow;
using CSDEF::REWARD::BOX;

void EventRewardLine::Show(const EventCommon::RewardData& reward) {
    const bool hasNumber = !reward.Num || reward.Cat1 == CATE::MONEY || reward.Cat1 == CATE::JD;    // or its name says it
    _name->SetText(reward.GetRewardName(false));
    _num->SetText(hasNumber ? "" : Format("x{0}", reward.Num));
    Qm::ShowPicture(_icon, Qm::TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3, {.isLarge = false}));
}

void EventRewardRow::Setup(RewardRow row) {
    enum Look { ORDINARY, HIGHLIGHTED, GOT, NEXT };
    _row = std::move(row);
    // Rows for ranks are never highlighted, whatever they hold.
    const bool isHighlight = _row.kind != RewardRow::Kind::RANK && std::ranges::any_of(_row.rewards, &EventCommon::RewardData::IsHighlight);
    // The first match wins: a row that is got looks so even if it's highlighted or next. This and
    // the other parts are tested because a row's template may lack them.
    if (_ground) _ground->SetValue(_row.isGot ? GOT : isHighlight ? HIGHLIGHTED : _row.isNext ? NEXT : ORDINARY);
    if (_caption) _caption->SetText(_row.caption);
    if (_got) _got->SetActive(_row.isGot);
    if (_now) _now->SetActive(false);
    if (_shine) _shine->SetActive(_row.box == BOX::GOLD);
    if (_box) {
        _box->Owner()->SetActive(_row.box != BOX::NONE);
        if (_row.box != BOX::NONE) Qm::ShowPicture(_box, Qm::TextureLoader::StrongBoxIconAgent::Load(_row.box, false));
    }
    for (auto& reward : _row.rewards) {
        const auto line = Spawn(*_line->Owner(), _line->Owner()->Parent());
        line->SetActive(true);
        line->Get<EventRewardLine>()->Show(reward);
    }
}

void EventRewardList::Add(std::vector<RewardRow> rows) {
    for (auto& row : rows) {
        if (row.kind == RewardRow::Kind::POINT) {
            // _reached is the index of the first got row among those for points, and _earned ends
            // as their number. If the third of five is the first one got, they are 2 and 5.
            if (row.isGot && _reached < 0) _reached = _earned;
            ++_earned;
        }
        // The templates are indexed by kind, so their order must match the enum's. The kind is
        // read here because Setup takes the row away below.
        const auto made = Spawn(*_templates.at(std::size_t(row.kind))->Owner(), _list->Content())->Get<EventRewardRow>();
        made->Owner()->SetActive(true);
        made->Setup(std::move(row));
        _rows.push_back(made);
    }
}

void EventRewardList::MarkRank(std::uint32_t rank) {
    for (auto& row : _rows) row->MarkRank(rank);
}

void EventRewardList::Place() {
    // Places the list just once; later calls leave it where the player has scrolled it.
    if (std::exchange(_isPlaced, true)) return;
    const auto lines = _list->Content()->Get<LineGroup>();
    const float row = _templates.at(0)->Owner()->Place().Size().y + lines->Spacing();
    const float view = _list->Viewport()->Place().Size().y, room = view - lines->GetPadding().top - lines->GetPadding().bottom;
    const float place = EventCommon::PlaceInList(_reached, _earned, int(std::max(room, 0.f) / row));

    // What a box may hold follows below them.
    const float way = _list->Content()->Place().Size().y - view;
    float below = 0;
    for (auto& each : _rows) if (!each->IsForPoints()) below += each->Owner()->Place().Size().y + lines->Spacing();
    // Place was reckoned for the rows for points alone, so it is fitted into the part of the way
    // above the others. With way 1000, below 400 and place 0.5 the result is 1 - 0.5 * 600 / 1000
    // = 0.7, and place 0 gives 0.4. If the way isn't longer than below, it stays at the top, which
    // also avoids dividing by zero.
    _list->SetNormalizedPosition({0, way > below ? 1 - (1 - place) * (way - below) / way : 1});
}

void EventRewardList::PlaceAtNext() {
    const float spacing = _list->Content()->Get<LineGroup>()->Spacing(), way = _list->Content()->Place().Size().y - _list->Viewport()->Place().Size().y;
    float below = 0;
    // Sums up what lies under the first got row, so that row ends at the bottom of the view with
    // those not yet got above it. If none is got, the sum is 0 and the list goes to its end.
    // _reached serves as an index into all rows here, so the rows for points must come first.
    for (std::size_t row = _reached < 0 ? _rows.size() : std::size_t(_reached) + 1; row < _rows.size(); ++row) below += _rows[row]->Owner()->Place().Size().y + spacing;
    _list->SetNormalizedPosition({0, way > 0 ? std::min(below / way, 1.f) : 1});
}

void EventRewardPopup::Setup(std::vector<Page> pages, std::size_t first) {
    // Tabs and pages of an earlier call go first, so Setup may be called again with other pages.
    for (auto& old : std::exchange(_all, {})) {
        Destroy(old.tab->Owner());
        Destroy(old.group->Owner());
    }
    _tab->Owner()->Parent()->SetActive(pages.size() > 1);
    std::vector<Ref<Toggle>> tabs;
    std::vector<Ref<CanvasGroup>> groups;
    for (auto& page : pages) {
        Shown shown{Spawn(*_tab->Owner(), _tab->Owner()->Parent())->Get<Toggle>(), Spawn(*_page->Owner(), _page->Owner()->Parent())->Get<CanvasGroup>()};
        shown.tab->Owner()->Find("Label")->Get<Text>()->SetText(page.tab);
        // The tab isn't in the vector yet, so its size is the index of this page.
        shown.tab->SetOn(tabs.size() == first);
        shown.list = shown.group->Owner()->Get<EventRewardList>();
        const auto note = shown.group->Owner()->Find("Note");
        note->SetActive(!page.note.empty());
        note->Get<Text>()->SetText(page.note);
        shown.list->Add(std::move(page.rows));
        shown.tab->Owner()->SetActive(true);
        shown.group->Owner()->SetActive(true);
        tabs.push_back(shown.tab);
        groups.push_back(shown.group);
        _all.push_back(std::move(shown));
    }
    // Comes last, because it applies the chosen tab to the finished pages.
    setPages(std::move(tabs), std::move(groups));
}

void EventRewardPopup::MarkRank(std::size_t page, std::uint32_t rank) {
    _all.at(page).list->MarkRank(rank);
}

Routine EventRewardPopup::Show() {
    if (IsOpened()) co_return;
    open();
    co_await EndOfFrame;                               // the lists have their sizes
    // Hidden pages are only transparent, not inactive, so their lists can be placed now as well.
    for (auto& page : _all) page.list->Place();
    co_await closing();
}
