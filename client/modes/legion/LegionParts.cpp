/*
 * Draws the parts of the legion screens: the clock of the day, the bonus mark and the ranked
 * plates of the teams. The group view waits for a request, reads the teams, hands out plates when
 * the day is new, and then moves them into the order of the ranks, while LegionTeamObj fills a
 * single plate. _moving counts the plates under way and holds back the next update until it is 0
 * again.
 */
#include "client/modes/legion/LegionParts.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/DrxCommon.h"
#include "client/common/widgets/NumberPlate.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/legion/Legion.h"
#include "client/net/HxTime.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Legion.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/anim/Motion.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;
using WorkData::Work;

STORED(LegionDayTimeObj, _block, _gaugeRoot, _dayText, _timeText)
STORED(LegionBonusTimeObj, _group)
STORED(LegionCampaignObj)
STORED(LegionCampaignManager)
STORED(LegionTeamObj, _laurel, _teamEmblemIcon, _rankText, _teamNameText, _teamTodaysPtNum, _selfTodaysPt, _selfNormaPt, _selfTeamRank, _selfNormaComplete)
STORED(LegionTopGroupViewObj, _selfTeamObj, _rivalTeamBlueprint)

// ---- The clock -----------------------------------------------------------------------------------------------------

void LegionDayTimeObj::UpdateTime(DateTime now) {
    constexpr int HOURS = 24;
    constexpr double HOUR = 3600, DEGREES = 360. / HOURS;
    constexpr float GONE = 0.25f;
    static const Color MATCHES = ToColor("#e0485c"), BONUS = ToColor("#ffc53d"), BREAK = ToColor("#3a3350");
    const auto system = Work::Mode().Legion().System();
    const auto plan = system.Schedule();
    const auto day = plan.TodaysEventSchedule(), matches = plan.TodaysMatchSchedule();
    _block->SetActive(false);
    // The 24 blocks are made at the first call and reused later. Each is turned 15 degrees further
    // than the one before, so block 6 stands at -90.
    while (_blocks.size() < HOURS) {
        const auto block = Spawn(*_block, _block->Parent());
        block->SetActive(true);
        block->Place().SetRotation(Quaternion::Euler({0, 0, float(-DEGREES * double(_blocks.size()))}));
        _blocks.push_back(block->Children().front()->Get<Image>());
    }
    const auto isIn = [](auto& period, DateTime time) { return DrxCommon::IsWithinPeriod(period.StartDt(), period.EndDt(), time); };
    // The clamp keeps the gauge within one turn when the time lies before the day's start or
    // beyond its 24 hours.
    const double passed = system.Day() && day.Exists() ? std::clamp(now.SecondsSince(day.StartDt()), 0., HOURS * HOUR) : 0;
    for (int i = 0; i < HOURS; ++i) {
        // An hour is judged by its middle. With a day from 0:00 and matches until 20:00, block 19
        // is tested at 19:30 and counts as matches, block 20 at 20:30 and doesn't.
        const DateTime middle = day.StartDt().AddSeconds((i + 0.5) * HOUR);
        Color color = LegionCommon::IsBonusTime(middle) ? BONUS : system.Day() && isIn(matches, middle) ? MATCHES : BREAK;
        // A block fades once its whole hour has passed: after 5.5 hours blocks 0 to 4 are faint,
        // the gauge stands at -82.5 degrees and 18h30m are left.
        if ((i + 1) * HOUR <= passed) color.a = GONE;
        _blocks[std::size_t(i)]->SetColor(color);
    }
    const int left = system.Day() && day.Exists() ? int(HOURS * HOUR - passed) : 0;
    _dayText->SetText(Format(GetText("TXT_LEGION__00002"), system.Day() ? std::to_string(system.Day()) : "-"));
    _timeText->Owner()->SetActive(system.Day() != 0);
    _timeText->SetText(Format("{0:D2}h{1:D2}m", left / int(HOUR) % HOURS, left / 60 % 60));
    _gaugeRoot->Place().SetRotation(Quaternion::Euler({0, 0, float(-DEGREES * passed / HOUR)}));
}

void LegionBonusTimeObj::OnUpdate() {
    const std::int64_t second = HxTime::GetNowJST().Ticks / DateTime::SECOND;
    // The schedule is searched once a second, not at each update: the exchange stores the new
    // second and tells whether it differs from the last one.
    if (std::exchange(_checkedSecond, second) != second) _group->SetAlpha(LegionCommon::IsBonusTime(DateTime(second * DateTime::SECOND)) ? 1.f : 0.f);
}

// ---- Teams ---------------------------------------------------------------------------------------------------------

void LegionTeamObj::Set(const WorkData::Mode::Legion::CommonLegionTeamWork& team, bool isNew) {
    static const Color METALS[]{ToColor("#ffc53d"), ToColor("#c9d4ea"), ToColor("#d09a6a")};
    const std::size_t rank = Work::Mode().Legion().LegionGroup().GetRank(team);
    _rankText->SetText(std::to_string(rank));
    // Ranks have to count from 1, as rank - 1 is the index: rank 2 takes the second metal, and
    // rank 4 the common colour.
    _laurel->SetColor(rank <= std::size(METALS) ? METALS[rank - 1] : ToColor("#6f86c2"));
    // A plate that keeps its team needs only rank and points anew, and the points run to their new
    // value. Name and emblem are set once, when the plate is given to the team.
    if (!isNew) return _teamTodaysPtNum->SetGoalNum(team.TodaysPt(), NumberPlate::DEFAULT_ANIME_TIMER_SEC);
    _teamId = team.TeamId();
    _teamTodaysPtNum->SetDispNum(team.TodaysPt());
    _teamNameText->SetText(WorkData::WorkUtil::GetDispStr(team.TeamName()));
    ShowPicture(_teamEmblemIcon, TextureLoader::EmblemAgent::Load(team.EmblemId(), false));
}

void LegionTeamObj::ShowPersonal() {
    const auto legion = Work::Mode().Legion();
    const std::uint32_t points = legion.User().TodaysPt(), goal = legion.System().DailyNormaPt();
    _selfTodaysPt->SetText(std::to_string(points));
    _selfNormaPt->SetText(Format("/{0}", goal));
    // A goal of 0 means there is none, so it never counts as reached.
    _selfNormaComplete->SetActive(goal && points >= goal);
    _selfTeamRank->SetText(Format(GetText("TXT_LEGION__IN_TEAM"), legion.User().InTeamRank(), legion.LegionTeam().TeamMemberNum()));
}

void LegionTopGroupViewObj::OnCreated() {
    _selfTeamObj->Owner()->SetActive(false);
    _rivalTeamBlueprint->Owner()->SetActive(false);
    // The own team's plate keeps index 0 for good; OnUpdate gives rivals the places from 1 on.
    _teams = {_selfTeamObj};
}

constexpr float PLATE_MARGIN = 10;

// Teams of one rank keep their order.
void LegionTopGroupViewObj::OnUpdate() {
    constexpr double FRAMEIN_DELAY_SEC = 0.2;
    // A request that comes during a move stays set and is served once the last plate has arrived.
    if (!_isRequested || _moving > 0) return;
    _isRequested = false;
    const auto legion = Work::Mode().Legion();
    std::vector<WorkData::Mode::Legion::CommonLegionTeamWork> teams;
    if (legion.System().Day()) for (const auto team : legion.LegionGroup().LegionTeams()) teams.push_back(team);
    std::vector<std::pair<std::uint32_t, std::size_t>> order;
    for (std::size_t i = 0; i < teams.size(); ++i) order.emplace_back(legion.LegionGroup().GetRank(teams[i]), i);
    std::ranges::sort(order);

    // Without teams the day counts as 0, so teams that arrive later on the same day are still
    // treated as new and get their plates.
    const std::uint32_t day = teams.empty() ? 0 : legion.System().Day();
    const bool isNew = std::exchange(_currentDay, day) != day;
    while (_teams.size() < teams.size()) _teams.push_back(Spawn(*_rivalTeamBlueprint->Owner(), _rivalTeamBlueprint->Owner()->Parent())->Get<LegionTeamObj>());
    if (isNew) {
        std::size_t rivals = 0;
        // Plates are never removed, so those left from a day with more teams have to be hidden.
        for (const auto& each : _teams) each->Owner()->SetActive(false);
        for (const auto& team : teams) {
            const bool isOwn = team.TeamId() == legion.LegionTeam().Common().TeamId();
            // If the own team is missing from the list, 4 rivals meet 4 plates of which the first
            // is reserved; the fourth rival is left out instead of reading past the end.
            if (!isOwn && ++rivals == _teams.size()) break;
            const auto plate = _teams[isOwn ? 0 : rivals];
            plate->Owner()->SetActive(true);
            plate->Set(team, true);
        }
    }
    float y = 0;
    for (std::size_t place = 0; place < order.size(); ++place) {
        const auto& team = teams[order[place].second];
        // Only visible plates are searched, because a hidden one may still carry the id of a team
        // it showed earlier.
        const auto plate = std::ranges::find_if(_teams, [&](auto& each) { return each->Owner()->IsOn() && each->TeamId() == team.TeamId(); });
        if (plate == _teams.end()) continue;
        (*plate)->Set(team, false);
        (*plate)->Owner()->SetSiblingIndex(0);
        // New plates come in from the last place up: with 4 teams, the last starts at once and the
        // first after 0.6 seconds.
        move(**plate, y, isNew, isNew ? double(order.size() - 1 - place) * FRAMEIN_DELAY_SEC : 0);
        y -= (*plate)->Place().Size().y + PLATE_MARGIN;
    }
    if (!teams.empty()) _selfTeamObj->ShowPersonal();
}

void LegionTopGroupViewObj::move(LegionTeamObj& team, float y, bool isNew, double delay) {
    constexpr double PLATE_MOVE_SEC = 1.5, PLATE_FRAMEIN_SEC = 0.5;
    const auto object = team.Owner();
    // A new plate starts one plate and margin above the top of the list, a known one from where it
    // stands.
    const float from = isNew ? object->Place().Size().y + PLATE_MARGIN : object->Place().AnchoredPosition().y;
    if (from == y) return;
    object->Place().SetAnchoredPosition({0, from});
    // Counted up before the tween starts and down in its finishing callback. The two must stay
    // paired, or OnUpdate would never run its work again.
    ++_moving;
    const Tween tween{.from = from, .to = y, .seconds = isNew ? PLATE_FRAMEIN_SEC : PLATE_MOVE_SEC, .ease = isNew ? "easeOutElastic" : "easeOutBack", .delay = delay};
    TweenValue(object, tween, {this, [object](float now) { object->Place().SetAnchoredPosition({0, now}); }}, {this, [this, object, isNew] {
        if (isNew) Rotate(object, Way::PUNCH, {.z = 2}, {.seconds = 0.3});
        --_moving;
    }});
}
