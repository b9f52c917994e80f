/*
 * Plays the results of the cup as one sequence: the day's points and rank, the honour for a
 * winner, the final table, then the reward or top scene. Setup() fills the texts and loads the
 * film, and play() starts once the scene has appeared and awaits each part before the next. The
 * film reports its stages to onFilm(), which uncovers the rank and the ribbon in step with it.
 * Marks are saved through LocalManager along the way, and they decide whether the top page sends
 * him here again. The day's data may be missing, so each user of it tests for that.
 */
#include "client/modes/tm2/DaysResultBaseObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/modes/tm2/Cup.h"
#include "client/modes/tm2/DaysResultChampObj.h"
#include "client/modes/tm2/RankRows.h"
#include "client/modes/tm2/dialogs/Dialogs.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/anim/Animator.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;
using TextureLoader::BadgeAgent;

namespace tm2 {

// What is heard while the champion is shown: his states call it.
struct TM2AnimSoundController : Component {
    // The handlers are known by name, so a method that is renamed or added has to be changed in
    // the HANDLERS list below as well.
    COMPONENT(TM2AnimSoundController, Component)

    void Champ_BGM_1() { SoundManager::PlayBgm(SoundManager::BGM_TYPE::TMFinalist); }
    void Champ_SE_1() { Tonvi::AudioManager::Play(SoundManager::SE_GC_FLASH1); }
    void Champ_SE_2() { Tonvi::AudioManager::Play(SoundManager::SE_TM_SLIDE_IN01); }
    void Champ_SE_3() { Tonvi::AudioManager::Play(SoundManager::SE_GC_MOVE1); }
    void Champ_SE_4() { Tonvi::AudioManager::Play(SoundManager::SE_RTG_RANK_HIT01); }
};

STORED(TM2AnimSoundController)
HANDLERS(TM2AnimSoundController, Champ_BGM_1, Champ_SE_1, Champ_SE_2, Champ_SE_3, Champ_SE_4)
STORED(DaysResultBaseObj, _Score, _TxtTitle, _TxtScoreTotal, _TxtScores, _film, _TxtRank, _ObjRibbonTxt, _Final, _emblem, _txtClubName, _txtUserName, _txtTotalScore, _Champ)

Answer<bool> DaysResultBaseObj::Setup() {
    // All start hidden, so nothing shows before its turn; playDay(), playChampion() and onFilm()
    // switch them on.
    for (auto later : {_Score->Owner(), _TxtRank->Owner(), _ObjRibbonTxt, _Final->Owner()}) later->SetActive(false);
    if (const auto day = DataManager::GetDaysResultData()) {
        _TxtTitle->SetText(Format(GetText("TXT_TM__00383"), day->Day));
        // The number of text fields sets the count, so Scores must have at least as many entries
        // as the layout has fields.
        for (std::size_t i = 0; i < _TxtScores.size(); ++i) _TxtScores[i]->SetText(std::to_string(day->Scores[i]));
        _TxtScoreTotal->SetText(std::to_string(day->TotalScore));
        _TxtRank->Show(day->Rank);

        const std::uint32_t club = DataManager::GetModeWork().User().ClubId();
        ShowPicture(_emblem, BadgeAgent::Load(BadgeAgent::ConvertBadgeIdFromClubIdAndGrade(club, BadgeAgent::TYPE_CLUB_BADGE_GRADE::GOLD), true));
        _txtClubName->SetText(MasterData::LeagueTeam[club].TeamName());
        _txtUserName->SetText(WorkData::Work::User().UserName());
        _txtTotalScore->SetText(std::to_string(day->TotalScore));

        // Two films share the same stage names, one for who goes on and one for who doesn't.
        // Whether loading worked isn't looked at, since playDay() shows the rank and ribbon at the
        // end in either case.
        const std::string film = day->IsClear ? "Match_ani_champ_tofinal" : "Match_ani_champ_notfinal";
        (void)co_await _film->Load("qm/menu/match/tm2/days_result/qm_menu_match_tm2_days_result_base", film + "_vanim", film + "_info");
        _film->Rest();
        _film->Reached.Add({this, &DaysResultBaseObj::onFilm});
    }
    // Outside the test for the day: the final table can be due also when there is no result of his
    // own.
    co_await _Champ->Setup();
    co_return co_await ResultPage::Setup();
}

// Who goes on hears so.
void DaysResultBaseObj::onFilm(const std::string& stage) {
    // Asked for again, because the film calls this long after Setup() has returned. Other stage
    // names pass without effect.
    const auto day = DataManager::GetDaysResultData();
    if (stage == "toFinalStrt" && day && day->IsClear) SoundManager::PlayBgm(SoundManager::BGM_TYPE::TMFinalist);
    if (stage == "toFinalNum") _TxtRank->Owner()->SetActive(true);
    if (stage == "toFinalTxt") _ObjRibbonTxt->SetActive(true);
}

Routine DaysResultBaseObj::play() {
    const auto day = DataManager::GetDaysResultData();
    // Without a rank or without points there is nothing to show of the day, and the sequence goes
    // straight on to the marks.
    if (day && day->Rank && day->TotalScore) {
        co_await playDay();
        // Being first on an earlier day isn't enough; the honour is for rank 1 once the cup has
        // ended.
        if (day->Rank == 1 && DataManager::GetState() == STATE::END) co_await playChampion();
    }
    // A day that is due counts as seen also when its result hasn't come, or the cup would lead here for ever.
    LocalManager::SaveDispDayResult(std::max(day ? day->Day : 0, LocalManager::GetDayDispDayResult()), true);
    // The mark is set only after Play() has run through, so a show that was broken off comes again
    // next time. The gift hangs on the same condition and thus appears along with it, not on every
    // visit.
    if (LocalManager::IsNeccessaryDispChamp()) {
        co_await _Champ->Play(Owner()->Get<ResultPage>());
        LocalManager::SaveDispChamp(true);
        if (DataManager::GetGiftNum()) co_await Dialogs::Show(DIALOG::GIFT);
    }
    RequestScene(SceneManager::Action::Follow, DataManager::IsGachaEnable() ? SceneNames::kTM2Reward : SceneNames::kTM2Top);
}

Routine DaysResultBaseObj::playDay() {
    _Score->Owner()->SetActive(true);
    // The animation starts with the object being switched on. Its state "shown" says that the
    // points have come in, and only then may the film begin.
    co_await Until([this] { return _Score->State() == "shown"; });
    co_await _film->Play("toFinalEnd", 2);
    for (auto last : {_TxtRank->Owner(), _ObjRibbonTxt}) last->SetActive(true);    // also without the film
    co_await WaitForOk();
    _Score->Owner()->SetActive(false);
}

Routine DaysResultBaseObj::playChampion() {
    constexpr double PAUSE = 1;
    _Final->Owner()->SetActive(true);
    co_await Until([this] { return _Final->State() == "stay"; });
    // First the tap, then one more second before the picture goes, so it doesn't vanish under the
    // finger.
    co_await WaitForTap(true);
    co_await Seconds(PAUSE);
    _Final->Owner()->SetActive(false);
}

}    // namespace tm2
