// Opens the leagues as if they were chosen, shows how a day of the second special league may end, and has ways into the events.
#include "client/assets/pictures/Agent.h"
#include "client/common/events/EventCommon.h"
#include "client/deck/DeckParam.h"
#include "client/deck/LocalCardData.h"
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/match/setup/EpReward.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/league/LeagueFilms.h"
#include "client/modes/league/LeagueRequests.h"
#include "client/modes/rival/RivalMatch.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/tools/SignIn.h"
#include "client/tools/TestScreen.h"
#include "client/tools/scenes/Previews.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Deck.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpLeague.h"
#include "engine/data/Json.h"
#include "engine/ui/Dropdown.h"

using namespace Qm;
using WorkData::Work;

// Sets up the shared state that the leagues and events read, then opens them. A league is mounted
// into this screen in place of the buttons, and going back removes it; the events are separate
// scenes that are requested by name. The routines for signing in, loading a league and setting
// decks hold _busy while they run, and handlers that start further work or change the scene ask it
// first. Each handler writes its data before it opens anything.
class DastelController : public tools::TestScreen {
    COMPONENT(DastelController, TestScreen)

    Ref<Dropdown> _dropdownPrevSpDiv, _dropdownNextSpDiv, _dropdownRS, _dropdownRivalMatch;
    Ref<LeagueFilm> _film;
    Ref<Object> _objectButtonTop, _objectBlueprintTop; // all that can be chosen; in its place the league
    Ref<Text> _txtTotalParam;

    // Held through the object that Take returns, so it's free again when the routine that took it
    // ends, by whichever way.
    Counted _busy;

    void OnStart() override { Start(signIn()); }
    Routine signIn();                                  // all of it is the player's
    void OnClickLeague(int kind);                      // a category of the normal league, or 4 and 5 for the special ones
    Routine LeagueStart(std::string bundle, std::string body);
    void OnClickResetLeague();
    Routine OnClickSpLeagueResultVanim();
    Routine OnClickTest();
    Routine OnClickGoRisingStadium();
    void OnClickRival(std::string scene);
    void OnClickScene(std::string scene) { if (_busy.IsFree()) SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, scene); }
    void showButtons(bool on);
    void OnClickBack() override;
};

STORED(DastelController, _dropdownPrevSpDiv, _dropdownNextSpDiv, _dropdownRS, _dropdownRivalMatch, _film, _objectButtonTop, _objectBlueprintTop, _txtTotalParam)
HANDLERS(DastelController, OnClickLeague, OnClickResetLeague, OnClickSpLeagueResultVanim, OnClickTest, OnClickGoRisingStadium, OnClickRival, OnClickScene)

Routine DastelController::signIn() {
    // Taken until signing in is over, with or without success; until then the handlers that ask
    // IsFree do nothing.
    const auto busy = _busy.Take();
    [[maybe_unused]] const bool isIn = co_await tools::EnsureSignedIn();       // a failure has been told
}

void DastelController::showButtons(bool on) {
    _objectButtonTop->SetActive(on);
    // The parent is switched, not the object that the league is mounted in. What was mounted is
    // destroyed once the buttons are back, so the next league finds an empty place.
    _objectBlueprintTop->Parent()->SetActive(!on);
    if (on) for (const auto shown : _objectBlueprintTop->Children()) DestroyNow(shown);
}

void DastelController::OnClickBack() {
    // From the buttons the way back leaves the screen; from a league it leads to the buttons, but
    // not while the league is still loading.
    if (_objectButtonTop->IsOn()) return leave(SceneNames::kInitial);
    if (_busy.IsFree()) showButtons(true);
}

// ---- The leagues ---------------------------------------------------------------------------------------------------

void DastelController::OnClickLeague(int kind) {
    constexpr int SPECIAL = 4, SPECIAL_2 = 5;
    using enum LeagueType;
    if (!_busy.IsFree()) return;
    // Type and category are set before LeagueStart, because its Fetch is told neither. Kind 2
    // gives the normal league with category 2; kinds 4 and 5 give the special leagues with
    // category NONE.
    LeagueDataManager::LeagueType = kind == SPECIAL ? SpLeague : kind == SPECIAL_2 ? SpLeague2 : League;
    LeagueDataManager::_targetLeagueCategory = kind < SPECIAL ? CSDEF::LEAGUE::CAT(kind) : CSDEF::LEAGUE::CAT::NONE;
    // Both special leagues come from the same bundle and differ in the body; the first one shares
    // the body's name with the normal league.
    Start(LeagueStart(kind < SPECIAL ? "qm/menu/league/league_main" : "qm/menu/league/league_main_sub", kind == SPECIAL_2 ? "LeagueSpecialMainObj" : "LeagueMainBaseObj"));
}

Routine DastelController::LeagueStart(std::string bundle, std::string body) {
    const auto busy = _busy.Take();
    SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
    showButtons(false);
    // Mounting is tried after a successful fetch alone. If either fails, the buttons return, as
    // the screen would stay empty otherwise.
    if (!co_await LeagueDataManager::Fetch() || !co_await tools::MountScreen(_objectBlueprintTop, bundle, body)) showButtons(true);
}

// The home screen introduces them again, too.
void DastelController::OnClickResetLeague() {
    // The flags are kept by league: the normal one is found by its LeagueNo, the special ones by
    // their LeagueId.
    LocalSaveData::ResetLeagueFlags(LeagueDataManager::LeagueDataWork().LeagueNo);
    LocalSaveData::ResetSpLeagueFlags(menu::league::ReadLeague(LeagueType::SpLeague).LeagueId);
    LocalSaveData::ResetSpLeague2Flags(menu::league::ReadLeague(LeagueType::SpLeague2).LeagueId);
    LocalSaveData::SaveIsShowLeagueEnable(false);
    LocalSaveData::SaveIsShowSpLeagueEnable(false);
    // Empty values replace the entries that were shown last.
    LocalSaveData::SaveLastDispSpLeagueEntry({});
    LocalSaveData::SaveLastDispSpLeague2Entry({});
}

Routine DastelController::OnClickSpLeagueResultVanim() {
    // The lists must follow the order of DIV from BEGINNER on: the first entry is BEGINNER itself,
    // the third is two above it.
    const auto divisionOf = [](Ref<Dropdown> list) { return CSDEF::SP_LEAGUE::DIV(int(CSDEF::SP_LEAGUE::DIV::BEGINNER) + list->Value()); };
    // The film is told the same rank and wins each time; just the two divisions can be chosen.
    constexpr std::uint32_t RANK = 1, WINS = 9;
    co_await _film->Play(LeagueDataManager::FilmOfChange(divisionOf(_dropdownPrevSpDiv), divisionOf(_dropdownNextSpDiv), {RANK, WINS}));
}

// ---- Decks and events ----------------------------------------------------------------------------------------------

Routine DastelController::OnClickTest() {
    using CSDEF::DECK::ID;
    if (!_busy.IsFree()) co_return;
    // Nothing is awaited between the check and this line, so a second press can't slip in. It's
    // held until the decks are set.
    const auto busy = _busy.Take();
    _txtTotalParam->SetText(std::to_string(LocalCardData::TotalOf(FormationDataManager::getDeckParamByUserWork(std::uint32_t(ID::NORMAL_5)))));
    co_await EventCommon::AutoSetDecks({std::uint32_t(ID::EVENT_1), std::uint32_t(ID::EVENT_2), std::uint32_t(ID::EVENT_3)}, true);
}

// Stronger bosses have a stadium of their own.
Routine DastelController::OnClickGoRisingStadium() {
    // The fourth choice, index 3, gives ground 2 and so "Rgst_img_TAB_0002_stadiumbg_etc". The
    // remainder keeps the index inside the table if the list has more entries.
    constexpr int GROUNDS[] = {1, 2, 3, 2, 3};
    const auto ground = Format("Rgst_img_TAB_000{0}_stadiumbg_etc", GROUNDS[std::size_t(_dropdownRS->Value()) % std::size(GROUNDS)]);
    const auto picture = co_await Assets::Load<Sprite>("qm/menu/match/rs/rising_stadium_main", ground);
    // Without a picture the background stays as it is, and the scene is requested all the same.
    if (picture) BgManager::Instance()->SetBg(picture, true, false, BgManager::Id::Basic);
    OnClickScene(SceneNames::kRisingStadiumBossBattle);
}

// He has just appeared, and a match against him was reported.
void DastelController::OnClickRival(std::string scene) {
    if (!_busy.IsFree()) return;
    // The rival's number 1 appears three times and has to agree: as EnemyId, as the key in Enemys
    // and as EncountRivalId. The stage counts from 1, so the first entry of the list is stage 1.
    const Data::Table rival{{"EnemyId", 1}, {"StageId", _dropdownRivalMatch->Value() + 1}};
    Work::Import(Data::Table{{"Mode", Data::Table{{"RivalMatch", Data::Table{{"Enemys", Data::Table{{"1", rival}}}}}}}});
    RivalMatchDataManager::EncountRivalId = 1;
    EPRewardLottery::SwitchData.matchType = CSDEF::MATCH::TYPE::RIVAL_MATCH;
    // Stands in for the report of a finished match: five challenges, three of them marked as
    // cleared, and 3000 EP with four rewards, two of which carry IsMail. It's filled in before the
    // scene is requested, so that it's there when the scene opens.
    MatchDataManager::reported.after.UpdateWork(engine::ParseJson(R"({"Result": {"Mode": {"RivalMatch": {"EndMatch": {
        "Challenges": {"1": {"ChallengeId": 1, "IsClear": true}, "2": {"ChallengeId": 2, "IsClear": true}, "3": {"ChallengeId": 11},
                       "4": {"ChallengeId": 7, "IsClear": true}, "5": {"ChallengeId": 3}},
        "EpReward": {"Ep": 3000, "EpRewardId": 542, "EpRewardDetails": {
            "1": {"Reward": {"RewardCat1": 2, "RewardValue": 500}}, "2": {"Reward": {"RewardCat1": 4, "RewardCat2": 3, "RewardCat3": 1, "RewardValue": 2, "IsMail": true}},
            "3": {"Reward": {"RewardCat1": 9, "RewardValue": 1, "IsMail": true}}, "4": {"Reward": {"RewardCat1": 2, "RewardValue": 2000}}}}}}}}})"));
    OnClickScene(std::move(scene));
}
