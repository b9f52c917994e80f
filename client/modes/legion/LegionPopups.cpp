/*
 * Fills Legion's windows from the stored work data and opens them. The Show() routines end when
 * closing() does, so whoever awaits one waits for the player. Most set their texts just before
 * open(), but the ranking window is filled separately through UpdateTeamPage() and
 * UpdateRankPage(), which have to run first if Show() is to present fresh data. List rows are
 * spawned from one blueprint, which stays hidden itself.
 */
#include "client/modes/legion/LegionPopups.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/cards/CardNames.h"
#include "client/common/events/EventCommon.h"
#include "client/common/events/EventRanking.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/legion/Legion.h"
#include "client/net/HxTime.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Legion.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

using namespace Qm;
using EventCommon::INVALID_RANK;
using TextResources::GetText;
using WorkData::Work;

STORED(LegionMemberObj, _rankText, _nameText, _levelText, _lastPlayText, _pointText, _emblemIcon, _supportFlagIcon, _cardView, _basePlate)
STORED(LegionRankingPopupObj, _totalPage, _member, _members, _emptyMsg)
STORED(LegionDayObj, _dayText, _nameText, _rankText, _pointText, _basePlate)
STORED(LegionLogPopupObj, _day, _lists)
STORED(LegionTeamAssignPopupObj, _baseRects, _openTM, _teamName, _itemBaseNumText, _itemAddNumText, _itemTotalNumText, _emblemIcon, _formationIcon)
STORED(LegionTeamInfoPopupObj)
STORED(LegionBonusBaloonObj, _dayText, _infos)

namespace {

auto legion() { return Work::Mode().Legion(); }
std::string dayName(std::uint32_t day) { return Format(GetText("TXT_LEGION__00002"), day); }

}    // namespace

// ---- Who leads -----------------------------------------------------------------------------------------------------

void LegionMemberObj::Set(const WorkData::Common::Legion::EventOtherUserWork& member) {
    constexpr double HOUR = 3600;
    const auto user = member.User();
    const bool isSelf = user.UserId() == Work::User().UserId();
    _basePlate->SetValue(isSelf);
    _rankText->SetText(std::to_string(member.InTeamRank()));
    _nameText->SetText(user.TeamName());
    _levelText->SetText(Format("Lv.{0}", user.UserLevel()));
    _pointText->SetText(std::to_string(member.TodaysPt()));
    // The division is done in floating point and then cut to whole hours, so a last action 7100
    // seconds ago counts as 1. The player's own row gets an empty text.
    _lastPlayText->SetText(isSelf ? "" : LegionCommon::GetLastPlayTimeString(int(HxTime::GetNowJST().SecondsSince(member.LastActionDt()) / HOUR)));
    _supportFlagIcon->Owner()->SetActive(!isSelf);
    ShowPicture(_supportFlagIcon, TextureLoader::SupportStateIconAgent::Load(user.SupporterState(), false));
    ShowPicture(_emblemIcon, TextureLoader::EmblemAgent::Load(user.EmblemId(), false));
    _cardView->SetMasterCard(CardUtil::DisguiseCardId(user.MainCard().CardId(), !isSelf), user.MainCard().IsKira());
}

// Rebuilds the whole list at each call. Only pairs of rank and index are sorted, so members of
// equal rank keep the order of the answer: ranks 2, 1, 2 give the indexes 1, 0, 2.
void LegionRankingPopupObj::UpdateTeamPage() {
    std::vector<WorkData::Common::Legion::EventOtherUserWork> members;
    for (const auto member : Work::Result().Mode().Legion().GetMemberData().Users()) members.push_back(member);
    std::vector<std::pair<std::uint32_t, std::size_t>> order;
    for (std::size_t i = 0; i < members.size(); ++i) order.emplace_back(members[i].InTeamRank(), i);
    std::ranges::sort(order);
    _member->Owner()->SetActive(false);
    // The exchange leaves _rows empty before the new rows go in, so a second call replaces the old
    // rows and doesn't add to them.
    for (const auto& row : std::exchange(_rows, {})) Destroy(row);
    for (const auto& [rank, i] : order) {
        const auto row = _rows.emplace_back(Spawn(*_member->Owner(), _members->Content()));
        // The blueprint was switched off above, so a copy has to be switched on by itself.
        row->SetActive(true);
        row->Get<LegionMemberObj>()->Set(members[i]);
    }
    _emptyMsg->SetActive(_rows.empty());
}

void LegionRankingPopupObj::UpdateRankPage() {
    // The player's own rank and total come from his user data, the table around them from the last
    // ranking answer.
    const auto user = legion().User();
    _totalPage->Show(EventCommon::Ranking::Of(user.UserRank(), user.TotalPt(), Work::Result().Mode().Legion().UserRanking()));
}

Routine LegionRankingPopupObj::Show() {
    open();
    co_await closing();
}

// ---- How the days went ---------------------------------------------------------------------------------------------

void LegionDayObj::Set(std::uint32_t day, bool isToday, const std::string& name, const std::string& rank, const std::string& point, Color color) {
    _basePlate->SetValue(isToday);
    _dayText->SetText(dayName(day));
    _nameText->SetText(name);
    _rankText->SetText(rank);
    _pointText->SetText(point);
    _pointText->SetColor(color);
}

// A day without a rank hasn't been played.
Routine LegionLogPopupObj::Show() {
    static const Color WHITE, TOO_FEW = ToColor("#ff5a5f");
    const auto system = legion().System();
    const auto days = Work::Result().Mode().Legion().GetHistory().DailyHistorys();
    _day->Owner()->SetActive(false);
    // Rows are made only as far as they're lacking, so opening the window again reuses them. Both
    // lists grow to TotalDay(), which lets the loop below go by _teamDays alone. _lists needs two
    // entries, the team's first, or at() throws.
    for (auto [rows, list] : {std::pair{&_teamDays, _lists.at(0)}, {&_userDays, _lists.at(1)}})
        while (rows->size() < system.TotalDay()) {
            const auto row = Spawn(*_day->Owner(), list->Content());
            row->SetActive(true);
            rows->push_back(row->Get<LegionDayObj>());
        }
    // Days count from 1 and rows from 0: day 3 fills _teamDays[2].
    for (std::uint32_t day = 1; day <= _teamDays.size(); ++day) {
        const auto then = days[day];
        // The current day is marked only once the history has an entry for it.
        const bool isToday = then.Exists() && day == system.Day();
        // Zero stands for no rank, and the number of members goes through the same test. Rank 3
        // among 11 members reads "3 / 11", and a zero on either side is replaced by INVALID_RANK.
        const auto shown = [](std::uint32_t rank, const std::string& text) { return rank ? text : INVALID_RANK; };
        const std::string team = WorkData::WorkUtil::GetDispStr(then.TeamName());
        _teamDays[day - 1]->Set(day, isToday, team.empty() ? INVALID_RANK : team, shown(then.GroupRank(), Format("Rank {0}", then.GroupRank())),
                                shown(then.GroupRank(), std::to_string(then.TeamDailyPt())), WHITE);
        // Points below the daily norm take the warning color only on a day with a rank. With a
        // norm of 500, 300 points at rank 4 are marked, while a day without a rank stays white.
        _userDays[day - 1]->Set(day, isToday, "", Format("{0} / {1}", shown(then.InTeamRank(), std::to_string(then.InTeamRank())), shown(then.MemberNum(), std::to_string(then.MemberNum()))),
                                shown(then.InTeamRank(), std::to_string(then.UserDailyPt())), then.InTeamRank() && then.UserDailyPt() < system.DailyNormaPt() ? TOO_FEW : WHITE);
    }
    open();
    co_await closing();
}

// ---- Today ---------------------------------------------------------------------------------------------------------

void LegionTeamAssignPopupObj::set() {
    const auto team = legion().LegionTeam().Common();
    // The counts become int before the subtraction, so that fewer items than the base give a
    // negative number, which max() turns into 0, and not a huge unsigned one. With 5 items and a
    // base of 3 the texts are +3, +2 and +5.
    const int all = int(legion().User().ChanceItemNum()), base = int(legion().System().DailyChanceItemNum()), more = std::max(all - base, 0);
    _teamName->SetText(WorkData::WorkUtil::GetDispStr(team.TeamName()));
    for (auto [text, number] : {std::pair{_itemBaseNumText, base}, {_itemAddNumText, more}, {_itemTotalNumText, base + more}}) text->SetText(Format("{0:+0;-0;0}", number));
    ShowPicture(_emblemIcon, TextureLoader::EmblemAgent::Load(team.EmblemId(), false));
    ShowPicture(_formationIcon, TextureLoader::FormationIconAgent::Load(legion().System().TodaysFormationId()));
}

// The widening of the panels counts as movement too, beside that of the window itself.
bool LegionTeamAssignPopupObj::isMoving() const { return EventPopup::isMoving() || _openTM->CheckMoving(); }

Routine LegionTeamAssignPopupObj::Show() {
    set();
    // Flattened before every opening, since an earlier one has left the panels wide. They widen
    // only after the wait below has seen the window come to rest.
    for (const auto& panel : _baseRects) panel->Place().SetScale({0, 1, 1});
    open();
    co_await Until([this] { return !isMoving(); });
    _openTM->Run(true, true);
    co_await closing();
}

Routine LegionBonusBaloonObj::Show() {
    const auto system = legion().System();
    // Day 0 means that no event day is on: the player hears a refusal, the window stays shut and
    // the routine ends at once.
    if (!system.Day()) {
        Tonvi::AudioManager::Play(SoundManager::SE_NG);
        co_return;
    }
    _dayText->SetText(dayName(system.Day()));
    std::vector<std::pair<DateTime, DateTime>> periods;
    for (const auto bonus : system.Schedule().TodaysBonusSchedules()) periods.emplace_back(bonus.StartDt(), HxTime::CorrectDateEnd(bonus.EndDt()));
    // Pairs sort by start and then by end, so the numbers given below follow the clock.
    std::ranges::sort(periods);
    const auto local = [](DateTime time) {
        const DateTime here = HxTime::TransLocal(time);
        return Format("{0:D2}/{1:D2} {2:D2}:{3:D2}", here.Month(), here.Day(), here.Hour(), here.Minute());
    };
    // Tells how much of today's event is left at a given time. For an end at 22:00, 20:30 is 5400
    // seconds before it, so 90 minutes, shown as 01h30m. Hours wrap at 24, so a full day reads
    // 00h00m.
    const auto left = [end = system.Schedule().TodaysEventSchedule().EndDt()](DateTime time) {
        constexpr int MINUTES = 60, HOURS = 24;
        const auto minutes = std::int64_t(end.SecondsSince(time)) / MINUTES;    // a date may be missing
        return Format("{0:D2}h{1:D2}m", minutes / MINUTES % HOURS, minutes % MINUTES);
    };
    // The entries are fixed in number. Those without a period are hidden, so 2 periods in 3
    // entries switch the third off, and periods beyond the last entry aren't shown.
    for (std::size_t i = 0; i < _infos.size(); ++i) {
        const EntryInfo& info = _infos[i];
        info.Obj->SetActive(i < periods.size());
        if (i >= periods.size()) continue;
        const auto& [start, end] = periods[i];
        info.NoText->SetText(Format(GetText("TXT_LEGION__00015"), i + 1));
        info.LocalTime->SetText(local(start) + "~" + local(end));
        info.EventTime->SetText("(" + left(start) + "~" + left(end) + ")");
    }
    open();
    co_await closing();
}
