/*
 * Chooses which league the home screen offers, fills its panel and answers a tap on it.
 * checkLeague hides all the panels, and one of the show methods then resets, fills and reveals the
 * fitting one, noting its kind in LeagueDataManager::LeagueType. A panel's notice text doubles as
 * its state: while there is text, a tap opens the notice for a few seconds, and without text it
 * leads to the league's scene, the same one for each kind. So a panel must be reset before it is
 * filled anew.
 */
#include "client/home/HomeLeague.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/home/MainHomePopupObj.h"
#include "client/net/HxTime.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpLeague.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;
using WorkData::Work, TextResources::GetText;
using CSDEF::LEAGUE::STATE;

STORED(MainHomeLeagueInfo, _objBadge, _objNoAccess, _objNotice, _imgDivision, _txtRank, _txtNotice)
STORED(HomeLeague, _normal, _gp, _open, _special, _special2)
HANDLERS(HomeLeague, OnClickPanel)

constexpr double NOTICE_SECONDS = 3;
constexpr char NO_RANK[] = "-", NO_BREAK_SPACE[] = "\u00a0";

// ---- A panel -------------------------------------------------------------------------------------------------------

void MainHomeLeagueInfo::Reset() {
    for (auto hidden : {_objBadge, _objNoAccess, _objNotice}) hidden->SetActive(false);
    _txtRank->SetText(NO_RANK);
    // Emptying the text also lifts the refusal, since IsRefused looks at nothing else.
    _txtNotice->SetText("");
}

void MainHomeLeagueInfo::Lock(std::string notice) {
    _objNoAccess->SetActive(true);
    Refuse(std::move(notice));
}

void MainHomeLeagueInfo::Refuse(std::string notice) {
    std::string text;
    // With no-break spaces the notice can't wrap at its blanks. Going byte by byte is harmless in
    // UTF-8, where a blank's value never occurs inside a longer character: "Lv 10" grows from 5
    // bytes to 6, and Japanese letters pass unchanged.
    for (char letter : notice) text += letter == ' ' ? std::string(NO_BREAK_SPACE) : std::string(1, letter);
    _txtNotice->SetText(text);
}

bool MainHomeLeagueInfo::IsRefused() const { return !_txtNotice->GetText().empty(); }

void MainHomeLeagueInfo::ShowRank(std::uint32_t rank, bool isSeen) {
    // A rank of 12 reads "12位" once seen; until then a fixed text stands in its place, and the
    // tween runs if the layout has one.
    _txtRank->SetText(isSeen ? std::to_string(rank) + "位" : GetText("TXT_LB__00062"));
    if (const auto tween = _txtRank->Owner()->Get<TweenManager>(); tween && !isSeen) tween->Run(true, true);
}

void MainHomeLeagueInfo::ShowDivision(Answer<std::shared_ptr<Sprite>> icon) { ShowPicture(_imgDivision, std::move(icon)); }

void MainHomeLeagueInfo::Appear() { Owner()->SetActive(true); }

void MainHomeLeagueInfo::InitSpLeague2() {
    const auto league = Work::Mode().SpLeague2();
    const DateTime now = HxTime::GetNowJST();
    using namespace menu::league::SpLeague2WorkEx;
    using CSDEF::SP_LEAGUE::DIV;
    Reset();
    // Too low a level ends it here, before the entry is looked at or a division picture is loaded.
    if (Work::User().Level() < league.UnlockUserLevel()) return Lock(Format(GetText("TXT_LL__00039"), league.UnlockUserLevel()));
    DIV division = DIV::NONE;
    if (league.IsEntry()) {
        const auto day = LastDay();
        ShowRank(league.Days()[day].Rank(), IsRankingDetermined(day));
        // Until the division is determined it stays NONE, so the picture doesn't give the result
        // away.
        if (IsDivisionDetermined(day)) division = league.Days()[day].PrevDiv();
        ShowBadge(league.IsExistReward());
    } else if (!league.NextDay() && league.State() >= CSDEF::SP_LEAGUE2::STATE::LAST_SEC_FINISHED) {
        // Tested before the entry period, because a finished league may be past that too, and the
        // first match decides the text. Unlike Lock, Refuse leaves the panel looking open.
        Refuse(GetText("TXT_LL__00040"));
    } else if (now < league.EntryStartDt() || now > league.EntryEndDt()) {
        Refuse(GetText("TXT_LL__00029"));
    }
    ShowDivision(TextureLoader::SpLeagueIconAgent::Load(division, false));
}

// ---- Which one it is -----------------------------------------------------------------------------------------------

// Its place is free for others while there is no league.
void HomeLeague::checkLeague() {
    const auto mode = Work::Mode();
    Owner()->SetActive(true);
    for (auto panel : panels()) panel->Owner()->SetActive(false);
    if (mode.League().Exists() || mode.SpLeague().Exists()) {
        LeagueDataManager::IsShowPrevResult = false;
        // The normal league unless the manager calls for a special one; of those, SpLeague goes
        // before SpLeague2.
        if (!LeagueDataManager::isSpLeagueShow()) showLeague();
        else if (mode.SpLeague().Exists()) showSpLeague();
        else showSpLeague2();
    }
    // Judged by the panels and not by the data, because a show method can leave without revealing
    // anything, for instance when the state is NONE.
    Owner()->SetActive(std::ranges::any_of(panels(), [](auto& panel) { return panel->Owner()->IsOn(); }));
}

void HomeLeague::showLeague() {
    const auto league = Work::Mode().League();
    if (!league.Exists()) return;
    const LeagueDataManager::LeagueDataWork shown;
    using CSDEF::LEAGUE::CAT;
    const struct { CAT cat; Ref<MainHomeLeagueInfo> panel; const char *level, *over; } KINDS[] = {
        {CAT::NORMAL, _normal, "TXT_LB__00040", "TXT_LB__00046"},
        {CAT::GP, _gp, "TXT_LB__00041", "TXT_LB__00047"},
        {CAT::OPEN, _open, "TXT_LB__00042", "TXT_LB__00048"}};
    for (auto& [cat, panel, level, over] : KINDS) {
        // A category that isn't in the table leaves every panel hidden.
        if (cat != shown.LeagueCat) continue;
        panel->Reset();
        if (Work::User().Level() < league.UnlockUserLevel()) {
            panel->Lock(Format(GetText(level), league.UnlockUserLevel()));
        } else if (!league.Rank() && (league.LeagueState() >= STATE::LAST_SEC_FINISHED || league.NextSecNo() > league.MaxSecNo())) {
            // No rank and nothing left to play: with a MaxSecNo of 10, a NextSecNo of 11 locks it
            // even before the state changes. A player with a rank still gets in.
            panel->Lock(GetText(over) + GetText("TXT_LB__00049"));
        } else {
            const auto last = league.LastResult();
            panel->ShowBadge(last.Exists() && !last.IsReceived() && last.Rank());
            // In the current league a rank counts from NextSecNo 2 on; at 1 the "-" from Reset
            // stays, unless the rank is that of the last result.
            if (shown.Rank && (shown.IsLastResult || shown.NextSecNo >= 2)) panel->ShowRank(shown.Rank, LeagueDataManager::checkAllShowMatch());
        }
        panel->ShowDivision(TextureLoader::LeagueIconAgent::Load(shown.Div));
        LeagueDataManager::LeagueType = LeagueType::League;
        panel->Appear();
    }
}

void HomeLeague::showSpLeague() {
    const auto league = Work::Mode().SpLeague();
    const auto state = league.SpLeagueState();
    if (state == STATE::NONE) return;
    LeagueDataManager::LeagueType = LeagueType::SpLeague;
    _special->Reset();
    if (Work::User().Level() < league.UnlockUserLevel()) {
        _special->Lock(Format(GetText("TXT_LL__00039"), league.UnlockUserLevel()));
    } else if (state >= STATE::LAST_SEC_FINISHED && (!league.IsEntry() || !league.Rank())) {
        _special->Lock(GetText("TXT_LL__00040"));
    } else if (league.Rank()) {
        // The reward is announced only in FINISHED, while the rank can show earlier.
        _special->ShowBadge(state == STATE::FINISHED && !league.IsReceived());
        _special->ShowRank(league.Rank(), LeagueDataManager::isAllMatchShown());
    }
    _special->Appear();
}

void HomeLeague::showSpLeague2() {
    if (!Work::Mode().SpLeague2().Exists() || Work::Mode().SpLeague2().State() == CSDEF::SP_LEAGUE2::STATE::NONE) return;
    LeagueDataManager::LeagueType = LeagueType::SpLeague2;
    _special2->InitSpLeague2();
    _special2->Appear();
}

// ---- A tap ---------------------------------------------------------------------------------------------------------

void HomeLeague::OnClickPanel() {
    for (auto panel : panels())
        if (panel->Owner()->IsOn()) return OnClickLeague(panel);
}

void HomeLeague::OnClickLeague(Ref<MainHomeLeagueInfo> target) {
    if (target->IsRefused()) {
        Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
        target->Notice()->SetActive(true);
        // A further tap while the notice is open starts a second routine, which finds the counter
        // taken and ends at once. So the notice closes 3 seconds after the first tap, however many
        // follow.
        Start(closeLeagueWindow(target->Notice()));
        return;
    }
    if (!Owner()->GetAbove<MainHomeBaseObj>()->TapButtons.Take()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kLeagueMain);
}

Routine HomeLeague::closeLeagueWindow(Ref<Object> notice) {
    if (!_bRunLeagueWindow.IsFree()) co_return;
    const auto running = _bRunLeagueWindow.Take();
    co_await Seconds(NOTICE_SECONDS);
    notice->SetActive(false);
}

bool HomeLeague::isLeagueTutorialActive(Ref<MainHomePopupObj> popup) {
    const auto league = Work::Mode().League();
    if (LocalSaveData::LoadIsShowLeagueEnable() || !league.Exists() || league.LeagueCat() == CSDEF::LEAGUE::CAT::NONE) return false;
    if (LeagueDataManager::isSpLeagueShow() || Work::User().Level() < league.UnlockUserLevel() || !popup->HasLeagueIntroduction()) return false;
    // Either there are still sections to play or the player already has a rank; otherwise there
    // would be nothing to introduce.
    return (league.LeagueState() <= STATE::COLLECT && league.NextSecNo() <= league.MaxSecNo()) || league.Rank();
}
