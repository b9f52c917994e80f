#include "client/modes/legion/LegionPopups.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/cards/CardNames.h"
#include "client/common/events/EventCommon.h"
#include "client/common/events/EventRanking.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Formation.h"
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

STORED(LegionMemberObj, _rankText, _nameText, _levelText, _lastPlayText, _pointText, _emblemIcon, _cardView, _basePlate, _follows)
STORED(LegionRankingPopupObj, _totalPage, _member, _members, _emptyMsg)
STORED(LegionDayObj, _dayText, _nameText, _rankText, _pointText, _basePlate)
STORED(LegionLogPopupObj, _day, _lists)
STORED(LegionTeamAssignPopupObj, _teamName, _formationName, _itemBaseNumText, _itemAddNumText, _itemTotalNumText, _emblemIcon)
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
    _lastPlayText->SetText(isSelf ? "" : LegionCommon::GetLastPlayTimeString(int(HxTime::GetNowJST().SecondsSince(member.LastActionDt()) / HOUR)));
    _follows->SetActive(!isSelf && (user.SupporterState() == CSDEF::USER::SUPPORTER_STATE::SUPPORT || user.SupporterState() == CSDEF::USER::SUPPORTER_STATE::BOTH));
    ShowPicture(_emblemIcon, TextureLoader::EmblemAgent::Load(user.EmblemId(), false));
    _cardView->SetMasterCard(CardUtil::DisguiseCardId(user.MainCard().CardId(), !isSelf), user.MainCard().IsKira());
}

void LegionRankingPopupObj::UpdateTeamPage() {
    std::vector<WorkData::Common::Legion::EventOtherUserWork> members;
    for (const auto member : Work::Result().Mode().Legion().GetMemberData().Users()) members.push_back(member);
    std::vector<std::pair<std::uint32_t, std::size_t>> order;
    for (std::size_t i = 0; i < members.size(); ++i) order.emplace_back(members[i].InTeamRank(), i);
    std::ranges::sort(order);
    _member->Owner()->SetActive(false);
    for (const auto& row : std::exchange(_rows, {})) Destroy(row);
    for (const auto& [rank, i] : order) {
        const auto row = _rows.emplace_back(Spawn(*_member->Owner(), _members->Content()));
        row->SetActive(true);
        row->Get<LegionMemberObj>()->Set(members[i]);
    }
    _emptyMsg->SetActive(_rows.empty());
}

void LegionRankingPopupObj::UpdateRankPage() {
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
    for (auto [rows, list] : {std::pair{&_teamDays, _lists.at(0)}, {&_userDays, _lists.at(1)}})
        while (rows->size() < system.TotalDay()) {
            const auto row = Spawn(*_day->Owner(), list->Content());
            row->SetActive(true);
            rows->push_back(row->Get<LegionDayObj>());
        }
    for (std::uint32_t day = 1; day <= _teamDays.size(); ++day) {
        const auto then = days[day];
        const bool isToday = then.Exists() && day == system.Day();
        const auto shown = [](std::uint32_t rank, const std::string& text) { return rank ? text : INVALID_RANK; };
        const std::string team = WorkData::WorkUtil::GetDispStr(then.TeamName());
        _teamDays[day - 1]->Set(day, isToday, team.empty() ? INVALID_RANK : team, shown(then.GroupRank(), Format(GetText("TXT_JD__00001"), then.GroupRank())),
                                shown(then.GroupRank(), std::to_string(then.TeamDailyPt())), WHITE);
        _userDays[day - 1]->Set(day, isToday, "", shown(then.InTeamRank(), Format(GetText("TXT_LEGION__IN_TEAM"), then.InTeamRank(), then.MemberNum())),
                                shown(then.InTeamRank(), std::to_string(then.UserDailyPt())), then.InTeamRank() && then.UserDailyPt() < system.DailyNormaPt() ? TOO_FEW : WHITE);
    }
    open();
    co_await closing();
}

// ---- Today ---------------------------------------------------------------------------------------------------------

Routine LegionTeamAssignPopupObj::Show() {
    const auto team = legion().LegionTeam().Common();
    const int all = int(legion().User().ChanceItemNum()), base = int(legion().System().DailyChanceItemNum()), more = std::max(all - base, 0);
    _teamName->SetText(WorkData::WorkUtil::GetDispStr(team.TeamName()));
    _formationName->SetText(MasterData::Formation[legion().System().TodaysFormationId()].FormationName());
    for (auto [text, number] : {std::pair{_itemBaseNumText, base}, {_itemAddNumText, more}, {_itemTotalNumText, base + more}}) text->SetText(Format("{0:+0;-0;0}", number));
    ShowPicture(_emblemIcon, TextureLoader::EmblemAgent::Load(team.EmblemId(), false));
    open();
    co_await closing();
}

Routine LegionBonusBaloonObj::Show() {
    const auto system = legion().System();
    if (!system.Day()) {
        Tonvi::AudioManager::Play(SoundManager::SE_NG);
        co_return;
    }
    _dayText->SetText(dayName(system.Day()));
    std::vector<std::pair<DateTime, DateTime>> hours;
    for (const auto bonus : system.Schedule().TodaysBonusSchedules()) hours.emplace_back(bonus.StartDt(), bonus.EndDt());
    std::ranges::sort(hours);
    const auto told = [](DateTime time) { return HxTime::TransLocal(time).ToText().substr(11, 5); };
    for (std::size_t i = 0; i < _infos.size(); ++i)
        _infos[i]->SetText(i < hours.size() ? Format("{0}　{1} - {2}", Format(GetText("TXT_LEGION__00015"), i + 1), told(hours[i].first), told(hours[i].second)) : "");
    open();
    co_await closing();
}
