/*
 * Leads a new player through the story, the tutorial match and the pages for his club to an
 * account, and from there to the bulk download. init chooses the entry point from the saved
 * progress. narrate shows one text and OnClickNext decides what follows it: the next text, the
 * match, the club pages or, once there is an account, getUser. keep stores each step reached, so
 * that a restart can pick up from it. doTutorialMatch, createUser and getUser hold _busy while
 * they run, and OnClickNext ignores taps until it is free.
 */
#include "client/options/tutorial/TutorialMainBaseObj.h"

#include "client/boot/BulkDownload.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/Kinsoku.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/FadeManager.h"
#include "client/framework/util/Device.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/match/MatchDataManager.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Systems.h"
#include "client/net/commands/User.h"
#include "client/options/OptionLanguageBaseObj.h"
#include "client/options/TutorialDataManager.h"
#include "client/platform/Platform.h"
#include "client/profile/ChoiceList.h"
#include "client/profile/NameInput.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/storage/UserSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Systems.h"
#include "engine/data/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"

using namespace Qm;
using TutorialDataManager::TUTORIAL_FLAGS;
using Saved = LocalSaveData;

STORED(TutorialMainBaseObj, _cvgTop, _windows, _texts, _marks, _pictures, _objTapNextButton, _objTeamSetting, _pages, _masks, _objPrev, _objOkNext,
       _txtOkNext, _name, _imgSelectClubSetting, _clubs, _players, _imgConfirmEmblemIcon,
       _txtConfirmTeamNameLong, _txtTeamName, _txtTeamInfo)
HANDLERS(TutorialMainBaseObj, OnClickNext, OnClickOkNext, OnClickPrev, OnClickDivision, OnClickWarning)

namespace {

// These are indices into _windows, _texts and _marks, so all three lists must have this order.
enum Window { STORY, PICTURES, CLUB };

// Where nothing was chosen yet, a new player's club looks like one of those that the game has for this.
void chooseDefaultTeam() {
    const auto& teams = MasterData::DefaultTeamSetting.GetKeys();
    if (teams.empty()) return;
    const auto team = MasterData::DefaultTeamSetting[teams[std::size_t(Random::Shared().Next(0, int(teams.size())))]];
    // Emblem and kits are tested separately. The home kit stands for all eight values of the kits:
    // if it has been chosen, none of them is touched, so that a default doesn't mix with a choice.
    if (Saved::LoadTeamEmblemId() < 0) Saved::SaveTeamEmblemId(int(team.EmblemId()));
    if (Saved::LoadHomeUniformId() >= 0) return;
    Saved::SaveHomeUniformId(int(team.HomeUniformId()));
    Saved::SaveHomeSocksId(int(team.HomeSocksUniformId()));
    Saved::SaveHomeUniformMainColorId(int(team.HomeMainColorId()));
    Saved::SaveHomeUniformSubColorId(int(team.HomeSubColorId()));
    Saved::SaveAwayUniformId(int(team.AwayUniformId()));
    Saved::SaveAwaySocksId(int(team.AwaySocksUniformId()));
    Saved::SaveAwayUniformMainColorId(int(team.AwayMainColorId()));
    Saved::SaveAwayUniformSubColorId(int(team.AwaySubColorId()));
}

}    // namespace

// What each step of the story shows: its window, its text and, for PICTURES, the index of the
// picture. MatchImage3 shows _pictures[2], for instance. A step without an entry changes nothing
// on the screen.
const TutorialMainBaseObj::Narration TutorialMainBaseObj::NARRATIONS[] = {
    {TutorialText::Start, STORY, "TXT_TU__00001"},          {TutorialText::MatchImage1, PICTURES, "TXT_TU__00049", 0},
    {TutorialText::MatchImage2, PICTURES, "TXT_TU__00050", 1}, {TutorialText::MatchImage3, PICTURES, "TXT_TU__00051", 2},
    {TutorialText::MatchImage4, PICTURES, "TXT_TU__00052", 3}, {TutorialText::GoMatch1, STORY, "TXT_TU__00002"},
    {TutorialText::GoMatch2, STORY, "TXT_TU__00053"},       {TutorialText::GoMatch3, STORY, "TXT_TU__00055"},
    {TutorialText::TeamSetting, CLUB, "TXT_TU__00012"},     {TutorialText::GoMovie, STORY, "TXT_TU__00034"}};

// Memory and device are set together, as the handlers go by _nowProgress and init by the saved
// value.
void TutorialMainBaseObj::keep(PROGRESS step) {
    _nowProgress = step;
    Saved::SaveTutorialProgress(step);
}

Routine TutorialMainBaseObj::init(std::shared_ptr<Sprite> ground) {
    _spriteTutorialBg = std::move(ground);
    _nowProgress = Saved::LoadTutorialProgress();
    _clubs->Tapped.Add({this, &TutorialMainBaseObj::onClub});
    showSetting(false);
    // Past EMBLEM the account exists, so only the end is left. From MATCH to EMBLEM the match is
    // over and the club pages begin again at the name, filled in with the saved one. Before that
    // the story starts from the beginning.
    if (_nowProgress > PROGRESS::EMBLEM) {
        narrate(TutorialText::GoMovie);
    } else if (_nowProgress >= PROGRESS::MATCH) {
        co_await TutorialDataManager::setTutorialFlags(TUTORIAL_FLAGS::FLAG1);
        _name->SetName(Saved::LoadUserName());
        narrate(TutorialText::TeamSetting);
    } else {
        chooseDefaultTeam();
        narrate(TutorialText::Start);
    }
}

void TutorialMainBaseObj::showSetting(bool on) {
    _objTeamSetting->SetActive(on);
    // Switching it off leaves the windows hidden; the narrate that follows opens the right one.
    if (on) for (const auto window : _windows) window->SetActive(false);
}

void TutorialMainBaseObj::narrate(TutorialText now) {
    // Set before the search, so that the step counts even when the table has no entry for it.
    _progressTutorialText = now;
    const auto found = std::ranges::find(NARRATIONS, now, &Narration::now);
    if (found == std::end(NARRATIONS)) return;
    const auto window = std::size_t(found->window);
    for (std::size_t i = 0; i < _windows.size(); ++i) _windows[i]->SetActive(i == window);
    for (std::size_t i = 0; i < _pictures.size(); ++i) _pictures[i]->SetActive(int(i) == found->picture);
    _texts[window]->SetText(TextResources::GetText(found->text));
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    // A reading still under way would otherwise bring up its own mark and allow a tap too early
    // for the new text.
    _reading.Stop();
    _reading = Start(waitReadText(_marks[window]));
}

// Each text stays for as long as it takes to read a line of it.
Routine TutorialMainBaseObj::waitReadText(Ref<Object> mark) {
    constexpr double READING = 2;
    for (const auto each : _marks) each->SetActive(false);
    _objTapNextButton->SetActive(false);
    // While the top group is fully transparent nobody can read, so the two seconds begin only once
    // it shows.
    co_await Until([this] { return _cvgTop->Alpha() > 0; });
    co_await Seconds(READING);
    mark->SetActive(true);
    _objTapNextButton->SetActive(true);
}

void TutorialMainBaseObj::OnClickNext() {
    if (!_busy.IsFree()) return;
    // Taps stay off until waitReadText allows them again, so one text can't be skipped by a double
    // tap.
    _objTapNextButton->SetActive(false);
    for (const auto mark : _marks) mark->SetActive(false);
    // Once there is an account, progress decides and not the text. After a failed getUser the next
    // tap therefore tries it again.
    if (_nowProgress >= PROGRESS::CONFIRM) {
        Start(getUser());
        return;
    }
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    switch (_progressTutorialText) {
        case TutorialText::None: case TutorialText::GoMovie: break;
        case TutorialText::GoMatch1:
            BgManager::Instance()->SetBg(BgManager::Id::MatchBefore, true);
            narrate(TutorialText::GoMatch2);
            break;
        case TutorialText::GoMatch3:
            // GoMatch4 has no text; it only marks that the match is being started. If that fails,
            // doTutorialMatch goes back to GoMatch3.
            _progressTutorialText = TutorialText::GoMatch4;
            Start(doTutorialMatch());
            break;
        case TutorialText::TeamSetting:
            showSetting(true);
            ChangeSettingWindowByMode(PROGRESS::MATCH);
            break;
        // The other texts simply follow one another, so TutorialText must keep them in the order
        // in which they are told.
        default: narrate(TutorialText(int(_progressTutorialText) + 1));
    }
}

Routine TutorialMainBaseObj::doTutorialMatch() {
    const auto busy = _busy.Take();
    _windows[STORY]->SetActive(false);
    // The quality has to be settled before the match is drawn. On failure the last text opens
    // again, and a tap on it makes a new attempt.
    if (!co_await TutorialDataManager::ChooseGraphics()) {
        narrate(TutorialText::GoMatch3);
        co_return;
    }
    MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::TUTORIAL});
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kMatchInGame);
}

// The last page stays until there is an account.
Routine TutorialMainBaseObj::createUser() {
    // The test of the progress keeps a second tap from creating another account after the first
    // has succeeded.
    if (!_busy.IsFree() || _nowProgress >= PROGRESS::CONFIRM) co_return;
    const auto busy = _busy.Take();
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    co_await TutorialDataManager::setTutorialFlags(TUTORIAL_FLAGS::FLAG2);
    const auto id = [](int saved) { return std::uint32_t(std::max(saved, 0)); };
    const auto language = Saved::LoadLanguage();
    const Net::CommandResult reply = co_await Net::Request(Net::User::CreateUser{
        .TeamName = Saved::LoadTeamNameLong(), .UserName = Saved::LoadUserName(), .Division = Saved::LoadLeagueDivision(), .EmblemId = Saved::LoadTeamEmblemId(),
        .HomeUniformId = id(Saved::LoadHomeUniformId()), .HomeSocksUniformId = id(Saved::LoadHomeSocksId()),
        .HomeMainColorId = id(Saved::LoadHomeUniformMainColorId()), .HomeSubColorId = id(Saved::LoadHomeUniformSubColorId()),
        .AwayUniformId = id(Saved::LoadAwayUniformId()), .AwaySocksUniformId = id(Saved::LoadAwaySocksId()),
        .AwayMainColorId = id(Saved::LoadAwayUniformMainColorId()), .AwaySubColorId = id(Saved::LoadAwayUniformSubColorId()),
        .GraphicMatch = int(Saved::LoadMatchGraphic()), .GraphicCard = int(Saved::LoadCardGraphic()),
        .LanguageVoiceId = int(OptionLanguageBaseObj::GetDefaultAnnouncerId()), .Idfa = Util::GetAdId(), .LanguageText = int(language)});
    // The progress is still EMBLEM and the page still open, so the player can press OK again with
    // the same saved choices.
    if (reply.HasError) co_return;
    // Comes before narrate, because OnClickNext needs CONFIRM to go on to getUser.
    keep(PROGRESS::CONFIRM);
    Saved::SaveLanguage(language);
    BgManager::Instance()->SetBg(_spriteTutorialBg, true, true, BgManager::Id::Basic);
    showSetting(false);
    narrate(TutorialText::GoMovie);
}

Routine TutorialMainBaseObj::getUser() {
    const auto busy = _busy.Take();
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // END is stored before the request below, so the completion isn't reported a second time when
    // the request fails and is repeated.
    if (_nowProgress != PROGRESS::END) AdManager::TutorialComplete(UserSaveData::LoadPlayerId());
    keep(PROGRESS::END);
    const Net::CommandResult user = co_await Net::Request(Net::User::GetMyInfo{});
    if (user.HasError) {
        narrate(TutorialText::GoMovie);
        co_return;
    }
    // The reply isn't looked at: a failure here doesn't keep the player from going on.
    [[maybe_unused]] const auto time = co_await Net::Request(Net::Systems::SyncTime{});
    HxTime::SyncServerTime();
    FadeManager::StartFade({1, 1, 1, 1}, FadeManager::DEFAULT_FADE_SEC);
    // Waits as long as the fade lasts, so that the scene isn't changed before the screen is white.
    co_await Seconds(FadeManager::DEFAULT_FADE_SEC);
    // Uses up the reservation: if a download was reserved, MovieOnlyMode becomes false and the
    // reservation is cleared; if not, it becomes true. This has to be set before the scene is
    // requested.
    BulkDownload::MovieOnlyMode = !std::exchange(BulkDownload::IsExecReserved, false);
    SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kBulkDownload);
}
