/*
 * Fills the entry screen of a special league and carries out the entry itself. fill() writes the
 * conditions, the schedule and the agenda from the work data, and showEntered() picks between the
 * entry button and the sign that the player is in. A tap on entry starts doEntry(), which asks,
 * checks the deadline, sends the request and then reads the work data again to see whether the
 * entry took hold. One class serves both kinds of special league, and hasDays() decides at each
 * step which texts, dates and request apply.
 */
#include "client/modes/league/LeagueSpecialEntryBaseObj.h"

#include "client/common/events/ScrollFit.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/util/Texts.h"
#include "client/modes/common/AfterMatch.h"
#include "client/modes/league/LeagueRequests.h"
#include "client/modes/league/SectionLeague.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Reward.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(LeagueSpecialEntryBaseObj, _objBtnEntry, _objEntryComp, _objBtnTargetPlayer, _scrPrecondition, _txtPrecondition, _txtGameSchedule, _txtConditionOk, _txtConditionNg,
       _before, _now, _after, _beforeText, _nowText, _afterText)
HANDLERS(LeagueSpecialEntryBaseObj, OnClickEntry, OnClickBack)

using namespace Qm;
using namespace LeagueDataManager;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;

namespace {

// Tells the league that runs over several days from the other one. The type is read afresh at each
// call.
bool hasDays() { return LeagueDataManager::LeagueType == LeagueType::SpLeague2; }

}    // namespace

std::uint32_t LeagueSpecialEntryBaseObj::explanation() const {
    constexpr std::uint32_t ONE_DAY = 27, DAYS = 28;
    return hasDays() ? DAYS : ONE_DAY;
}

Routine LeagueSpecialEntryBaseObj::fill(std::uint32_t, bool) {
    const auto days = Work::Mode().SpLeague2();
    const auto date = [](DateTime day) { return Util::GetDateString(day, GetText("TXT_LL__00065")); };
    const DateTime start = SpLeagueWork().StartDate;
    _txtPrecondition->SetText(hasDays() ? days.SpecialCardTitle() : GetText("TXT_LL__00041"));
    // The first day counts, so the last one lies MaxDay - 1 days after the start: with MaxDay 3, 2
    // * 86400 = 172800 seconds are added, and a start on the 1st gives the 3rd.
    _txtGameSchedule->SetText(hasDays() ? Format(GetText("TXT_LL__00008"), date(start), date(start.AddSeconds(86400. * (days.MaxDay() - 1)))) : GetText("TXT_LL__00044"));

    // This count steers the three objects below. With 0 the OK line is shown; with 3 the NG line
    // names the 3, and the target player button appears beside it.
    const std::size_t strangers = menu::league::UnadaptedCards(LeagueDataManager::LeagueType).size();
    _txtConditionOk->Owner()->SetActive(!strangers);
    _txtConditionOk->SetText(GetText("TXT_LL__00002"));
    _txtConditionNg->Owner()->SetActive(strangers);
    _txtConditionNg->SetText(Format(GetText("TXT_LL__00053"), strangers));
    _objBtnTargetPlayer->SetActive(strangers);
    showEntered();
    showAgenda();
    // Comes after the texts are set, so that the check sees what the scroll view finally holds.
    co_await ScrollFit::checkScrollSize(_scrPrecondition);
}

// Reads IsEntry from the work data, so after an entry it has to run when the reply has come in, as
// doEntry() does.
void LeagueSpecialEntryBaseObj::showEntered() {
    const bool isEntry = SpLeagueWork().IsEntry;
    _objBtnEntry->SetActive(!isEntry);
    _objEntryComp->SetActive(isEntry);
}

void LeagueSpecialEntryBaseObj::showAgenda() {
    if (hasDays()) return menu::league::SpLeague2WorkEx::SetAgenda({_before, _beforeText}, {_now, _nowText}, {_after, _afterText});
    const auto league = SpLeagueWork();
    const bool isOver = league.State == menu::league::State::FINISHED && league.IsRewardReceived, isNow = league.State == menu::league::State::IN_PLAY;
    const std::string agenda = menu::league::SectionLeague::Read().Agenda();
    // What is neither over nor running falls to _before, so exactly one of the three objects is
    // on. That is why the same text can go to all three below.
    _before->SetActive(!isOver && !isNow);
    _now->SetActive(isNow);
    _after->SetActive(isOver);
    for (auto text : {_beforeText, _nowText, _afterText}) text->SetText(agenda);
}

// ---- The entry -----------------------------------------------------------------------------------------------------

void LeagueSpecialEntryBaseObj::OnClickEntry() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    Start(doEntry());
}

Routine LeagueSpecialEntryBaseObj::doEntry() {
    // Both holds belong to the coroutine and are given back at whichever co_return ends it.
    const auto busy = _busy.Take(), still = MenuManager::TakeNonInteractable();
    const auto ask = [](DialogManager::Message message) { return DialogManager::Instance()->Ask(std::move(message)); };
    const auto days = Work::Mode().SpLeague2();
    // Asked twice, before and after the question, as the clock goes on while the dialog is open.
    // The end moment itself is already too late; a league without days has no such limit here.
    const auto isTooLate = [days] { return hasDays() && days.EntryEndDt() <= HxTime::GetNowJST(); };

    using Template = DialogManager::TemplateType;
    constexpr int YES = 1, HEIGHT = 300;
    const std::size_t strangers = menu::league::UnadaptedCards(LeagueDataManager::LeagueType).size();
    DialogManager::Message question{.message = GetText("TXT_LL__00048"), .templ = Template::CancelOk, .title = GetText("TXT_LL__00006"), .backKey = 0, .height = HEIGHT};
    // Unadapted cards don't bar the entry. They change the text and the template of the question,
    // and YES has to stay the right answer for both templates.
    if (strangers) question.message = Format(GetText("TXT_LL__00054"), strangers), question.templ = Template::NoYes;
    if (!isTooLate() && co_await ask(std::move(question)) != YES) co_return;
    if (isTooLate()) {                                 // already, or while he thought
        co_await ask({.message = GetText("TXT_LL__00058")});
        co_return go(SceneManager::Action::Reset, SceneNames::kHome);
    }

    const Net::CommandResult reply = hasDays() ? co_await Net::Request(Net::Mode::SpLeague2::Entry{}) : co_await Net::Request(Net::Mode::SpLeague::Entry{});
    // Copied before the awaits that follow, since the rewards are shown after them.
    const auto popup = DeepCopy(Work::Result().Mode().SpLeague2().Entry().RewardPopup());
    if (reply.HasError) co_return;
    if (hasDays() && SpLeagueWork().IsEntry) co_await ask({.message = Format(GetText("TXT_LL__00063"), days.JoinStartDay()), .title = GetText("TXT_LL__00064")});
    // A reply without an error isn't enough: the work data must also say that the player has
    // entered before the buttons change.
    if (!co_await IsOpen() || !SpLeagueWork().IsEntry) co_return;
    showEntered();
    if (!popup.Exists()) co_return;
    co_await AfterMatch::ShowRewards(popup);
    // If the league has begun by now, the player goes straight on to its main screen. Otherwise he
    // stays here and sees that he has entered.
    if (days.LeagueStartDt() <= HxTime::GetNowJST()) go(SceneManager::Action::Ahead, SceneNames::kLeagueMain);
}

void LeagueSpecialEntryBaseObj::OnClickBack() {
    if (IsBusy()) return;
    Play(SoundManager::SE_CANCEL);
    go(SceneManager::Action::Reset, SceneNames::kHome);
}
