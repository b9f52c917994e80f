/*
 * Shows both teams, the price and a notice before a match and leads on from there: into the match,
 * back, to the rewards or to a formation. Setup fills the screen from startInfo and starts a
 * routine that renews the price. The ways out ask isFree first, and those that wait hold _busy,
 * which also halts the price and the button's updates. The kit chosen on screen is written to
 * startInfo before a start or a look at a formation, so that it outlives this screen.
 */
#include "client/match/setup/MatchBeforeBaseObj.h"

#include "client/common/DrxCommon.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/ScreenBlock.h"
#include "client/framework/ui/MenuManager.h"
#include "client/match/MatchFormationManager.h"
#include "client/match/scene/Match3DManager.h"
#include "client/match/setup/EpReward.h"
#include "client/match/setup/MatchQueries.h"
#include "client/match/setup/MatchStartButtonObj.h"
#include "client/match/setup/TeamPanels.h"
#include "client/profile/TeamInfoObj.h"
#include "client/sound/Sound.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"

STORED(MatchBeforeBaseObj, _teamLeft, _teamRight, _formationUniformLeft, _formationUniformRight, _startButton, _epRewardButton, _objNotice,
       _objTm2Notice, _txtNotice)
HANDLERS(MatchBeforeBaseObj, OnClickStart, OnClickPageBack, OnClickPageReward)

using namespace Qm;
using MatchDataManager::startInfo, MatchDataManager::SIDE;

constexpr float NOTICE_HEIGHT = 37;

// Meant to run once: it starts the price routine and, with a notice, moves the start button from
// where it stands, so a second call would do both again.
void MatchBeforeBaseObj::Setup() {
    show(startInfo.Left(), _teamLeft, _formationUniformLeft);
    show(startInfo.Right(), _teamRight, _formationUniformRight);
    showPrice();
    Start(keepPrice());
    const std::string notice = MatchDataManager::GetNoticeMatchBefore();
    _txtNotice->SetText(notice);
    _objNotice->SetActive(!notice.empty());
    if (!notice.empty()) _startButton->Place().SetPosition(_startButton->Place().Position() - Vec3{0, NOTICE_HEIGHT, 0});
    _objTm2Notice->SetActive(MatchDataManager::CurrentMode().isTournament);
    _epRewardButton->SetActive(MatchDataManager::GetEpRewardGroupId() != 0);
    OnUpdate();
}

void MatchBeforeBaseObj::showPrice() { _startButton->Init(startInfo.costType, startInfo.costValue, MatchDataManager::IsDispFullPowerIcon()); }

// The server takes what it costs at that moment.
Routine MatchBeforeBaseObj::keepPrice() {
    while (true) {
        co_await Seconds(1);
        // _busy is asked first, so the cost isn't renewed while a start is running. The button is
        // set up anew only if RenewCost says so.
        if (_busy.IsFree() && MatchDataManager::RenewCost()) showPrice();
    }
}

void MatchBeforeBaseObj::show(SIDE side, Ref<TeamInfoObj> plate, Ref<FormationUniformObj> deck) {
    const auto& team = startInfo.Team(side);
    const bool isOwn = side == startInfo.Left();
    plate->Show({side, team.teamName, team.emblemId, team.badgeId, MatchDataManager::GetTextMatchInfoBottom(side), team.isNPC,
                 MatchDataManager::isDispSideImageMatchBefore()});
    // Only the player's own kit can be changed here, and only in a tournament.
    const bool canChange = isOwn && MatchDataManager::CurrentMode().isTournament;
    MatchDataManager::ShowDeck(deck, side, {this, isOwn ? &MatchBeforeBaseObj::OnClickIconFormationLeft : &MatchBeforeBaseObj::OnClickIconFormationRight},
                               IconState::CLICK_ENABLE, canChange ? IconState::CLICK_ENABLE : IconState::CLICK_DISABLE);
}

// One thing at a time, and nothing while the screen is being left. Who asks for two ways out at once may stay.
bool MatchBeforeBaseObj::isFree() const { return _busy.IsFree() && SceneManager::Instance()->IsSettled(); }

// Stamina comes back while the screen stands.
void MatchBeforeBaseObj::OnUpdate() {
    if (_busy.IsFree()) _startButton->UpdateObj(DrxCommon::GetUserParamValue(startInfo.costType));
}

void MatchBeforeBaseObj::OnClickStart() {
    if (isFree() && Pointers::TouchCount() <= 1) Start(startProc());
}

// Both guards live until this routine ends. After a successful start that is the arrival of the
// match scene; after a refused one they go at once, and the player can try again.
Routine MatchBeforeBaseObj::startProc() {
    const auto busy = _busy.Take();
    const auto blocked = BlockScreens();
    if (co_await start()) co_await SceneManager::Instance()->Arrival(SceneNames::kMatchInGame);    // nobody calls it off any more
}

// The one that the player has chosen.
void MatchBeforeBaseObj::keepKit() { startInfo.Team(startInfo.Left()).uniformSide = _formationUniformLeft->GetUniformSide(); }

// CanStart may wait, so the kit is read only after it, and it is in startInfo before StartMatch is
// called.
Answer<bool> MatchBeforeBaseObj::start() {
    if (!co_await MatchDataManager::CanStart()) co_return false;
    Tonvi::AudioManager::Play(SoundManager::SE_MATCH_START);
    keepKit();
    co_return co_await MatchDataManager::StartMatch(startInfo.Team(startInfo.Left()).deckId, MatchDataManager::GetDefaultUniformSide(startInfo.Left()));
}

void MatchBeforeBaseObj::OnClickPageBack() {
    if (!isFree()) return void(Tonvi::AudioManager::Play(SoundManager::SE_NG));
    if (const auto match = Match3DManager::Instance()) match->Reset();
    Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
    SceneManager::Instance()->RequestScene(SceneManager::Action::Back);
}

// It lies over this screen, which waits until it has gone again.
Routine MatchBeforeBaseObj::OnClickPageReward() {
    if (!isFree()) co_return;
    const auto busy = _busy.Take();
    const auto still = Owner()->GetAbove<TransitionLeader>()->TakeNonInteractable();
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    const auto scenes = SceneManager::Instance();
    // Without an active scene the path counts as empty, and the name isn't found in it.
    const auto isOver = [=] { return scenes->GetActiveScenePath().value_or("").find(SceneNames::kEPRewardExplain) != std::string::npos; };
    scenes->RequestScene(SceneManager::Action::Ahead, {}, SceneNames::kEPRewardExplain);
    co_await Until([=] { return scenes->IsSettled(); });
    // The rewards count as open while their name is in the active path, so this wait ends when
    // they are gone and the change of scenes is over. Until then busy and still are held, and
    // nothing else can begin here.
    co_await Until([=] { return scenes->IsSettled() && !isOver(); });
}

void MatchBeforeBaseObj::openFormation(SIDE side, bool canEdit) {
    if (!isFree()) return;
    // MatchBeforeController::begin reads this side when the screen is built again, and in a
    // tournament puts it back after Init.
    keepKit();
    MenuManager::Instance()->SetBarsActive(false);
    MatchFormationManager::SetInfo(MatchDataManager::GetMatchType(), side, canEdit);
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, SceneNames::kFormationMain);
}

// Leaving by the footer is refused while something else runs, whatever scene is asked for.
void MatchBeforeBaseObj::OnClickButtonFooter(std::string, std::function<void(bool)> answer) {
    answer(isFree());
}
