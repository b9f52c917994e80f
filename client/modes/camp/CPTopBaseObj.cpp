/*
 * Runs the camp's top scene, from the first request to the choice of a match. Setup reads the
 * event state once and fills the screen from the data at hand; once the scene has appeared,
 * enter() asks the server, slides the plates in, and shows the bonus. The buttons do nothing while
 * IsBusy() holds. A chosen match is left in CPCommon::Match for the screens that follow, and on
 * the way out StartDisappearMatchPlate sends the plates off.
 */
#include "client/modes/camp/CPTopBaseObj.h"

#include "client/common/Constants.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/NumberPlate.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/StartingOver.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/match/MatchDataManager.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/platform/WebViewManager.h"
#include "client/sound/Sound.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Camp.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/ui/Text.h"

STORED(CPBonusTelopObj, _upper, _lower, _nameText, _explainText, _ground)
STORED(CPTopBaseObj, _plates, _disable, _campCoinPlate, _limitText, _limit, _animRoot, _anim, _bonusTelop)
HANDLERS(CPTopBaseObj, OnClickBackButton, OnMatchButtonClicked, OnCampMenuButtonClicked, OnHelpButtonClicked)

using namespace Qm;
using CSDEF::CAMP::BONUS_CAT;
using EventCommon::State;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;
using Action = SceneManager::Action;

namespace {

bool hasHelped = false;                                // once in a run of the game
// Nothing reads JOINED: it is there for its initialiser, which hands over the reset of hasHelped.
[[maybe_unused]] const bool JOINED = StartingOver::JoinAccount([] { hasHelped = false; });

// One safe screen width to the side, at the same height. Callers negate it for the other side.
Vec2 beyondTheScreen() { return {Constants::VirtualScreen::CalcSafeScreenWidth(), 0}; }

}    // namespace

// ---- The ribbon ----------------------------------------------------------------------------------------------------

void CPBonusTelopObj::Show(BONUS_CAT bonus) {
    const bool isBig = bonus == BONUS_CAT::BIG;
    Owner()->SetActive(bonus != BONUS_CAT::NONE);
    // Without a bonus the ribbon has just been hidden, and neither sound nor slide may follow.
    if (bonus == BONUS_CAT::NONE) return;
    _nameText->SetText(GetText(isBig ? "TXT_CAMP__00002" : "TXT_CAMP__00001"));
    _explainText->SetText(GetText(isBig ? "TXT_CAMP__00004" : "TXT_CAMP__00003"));
    _ground->SetValue(isBig);
    Play(SoundManager::SE_RM_CHALLENGE_IN01);
    // The halves start at opposite offsets and move at the same time. Neither slide is awaited, so
    // Show returns while they still run.
    Start(CPCommon::SlideIn({_upper}, -beyondTheScreen()));
    Start(CPCommon::SlideIn({_lower}, beyondTheScreen()));
}

// ---- What it shows -------------------------------------------------------------------------------------------------

Answer<bool> CPTopBaseObj::Setup() {
    // The plates stay off until enter() brings them in. Until then StartDisappearMatchPlate finds
    // the first one off and reports that there is nothing to slide out.
    for (auto& plate : _plates) plate.rect->SetActive(false);
    _animRoot->SetActive(false);
    _bonusTelop->Owner()->SetActive(false);
    // Read only here: every later decision of this screen uses the stored state, even if the event
    // ends while it is open.
    _state = CPCommon::GetEventState();
    _disable->SetActive(_state != State::Event);
    updateInfo();
    co_return true;
}

// Called by Setup with what is known so far, and again after a good reply from the server.
void CPTopBaseObj::updateInfo() {
    _limit->SetActive(_state != State::None);
    _limitText->SetText(CPCommon::GetEventDays().GetLimitText(_state));
    _campCoinPlate->SetDispNum(CoinStoreCommon::GetStoreCoinNum(CPCommon::STORE));
    for (std::size_t i = 0; i < _plates.size(); ++i) {
        // Plates count from 0 and difficulties from 1, so plate 0 shows match 1.
        const auto match = CPCommon::GetMatchWork(int(i) + 1);
        _plates[i].missionText->SetText(WorkData::WorkUtil::GetDispStr(match.MissionString()));
        _plates[i].consumeGpText->SetText(std::to_string(match.ConsumeGp()));
    }
}

// Leaves out plates whose match has no data, and keeps the order of the others. Before the first
// good reply the result may be empty.
std::vector<Ref<Object>> CPTopBaseObj::matches() const {
    std::vector<Ref<Object>> there;
    for (std::size_t i = 0; i < _plates.size(); ++i) if (CPCommon::GetMatchWork(int(i) + 1).Exists()) there.push_back(_plates[i].rect);
    return there;
}

// ---- What the server has to tell -----------------------------------------------------------------------------------

Answer<bool> CPTopBaseObj::getEventDataProc() {
    // With no event nothing is requested: the player is told first, and only then taken home.
    if (_state == State::None) {
        co_await EventCommon::TellItIsOver();
        go(Action::Reset, SceneNames::kHome);
        co_return false;
    }
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::Camp::GetEventData{});
    if (reply.HasError && _state == State::Event && matches().empty()) {       // the first visit has failed: there would be nothing to play
        go(Action::Back);
        co_return false;
    }
    // After an error with matches from an earlier reply, the screen goes on with those.
    if (!reply.HasError) updateInfo();
    co_return true;
}

Routine CPTopBaseObj::enter() {
    {
        // Both are held to the end of this inner block, over the request and the staging. The
        // block has to close before the help is opened below, as OnHelpButtonClicked does nothing
        // while the screen is busy.
        const auto busy = _busy.Take(), untilSeen = MenuManager::TakeNonInteractable();
        // Taken and cleared before the request, so the big staging is used up even if the request
        // leads the player away.
        const bool hasPlayed = std::exchange(CPCommon::EnableTopStaging, false);
        if (!co_await getEventDataProc()) co_return;
        if (_state == State::Event) {
            Play(SoundManager::SE_TM_SLIDE_IN01);
            co_await CPCommon::SlideIn(matches(), beyondTheScreen());
            const auto bonus = Work::Mode().Camp().User().BonusMode();
            // The staging needs a bonus and a match just played; the ribbon after it needs only
            // the bonus.
            if (bonus != BONUS_CAT::NONE && hasPlayed) co_await bonusStagingProc(bonus);
            _bonusTelop->Show(bonus);
        }
    }
    const auto user = Work::Mode().Camp().User();
    // The exchange stands last, so hasHelped is set only for a user who has data and has not
    // entered yet. On the next visit it yields true, and the help stays closed.
    if (user.Exists() && !user.Entered() && !std::exchange(hasHelped, true)) OnHelpButtonClicked();
}

Routine CPTopBaseObj::bonusStagingProc(BONUS_CAT bonus) {
    // If the animation can't be loaded, the staging is left out and enter() goes on to the ribbon.
    if (!co_await _anim->Load(CPCommon::BUNDLE_SUB_PATH, "Match_ani_Camp_Bigbonus_vanim", "Match_ani_Camp_Bigbonus_info")) co_return;
    _anim->ShowFrame("_root.mc_bonus", bonus == BONUS_CAT::BIG ? "fr_bonus1" : "fr_bonus0");
    _animRoot->SetActive(true);
    _anim->PlayFrom("strt_frame");
    co_await _anim->Wait("bonusEnd");
    _animRoot->SetActive(false);
    _anim->Clear();
}

// ---- Where it leads ------------------------------------------------------------------------------------------------

bool CPTopBaseObj::IsBusy() const { return PlainBody::IsBusy() || WebViewManager::IsWebViewOpen(); }

// The first plate speaks for all, as enter() slides them in together. They came from one side and
// leave by the other; the running slide is kept for IsBusyDisappearMatchPlate.
bool CPTopBaseObj::StartDisappearMatchPlate() {
    const auto there = matches();
    if (there.empty() || !there.front()->IsOn()) return false;
    Play(SoundManager::SE_TM_SLIDE_IN01);
    _leavingPlates = Start(CPCommon::SlideOut(there, -beyondTheScreen()));
    return true;
}

void CPTopBaseObj::OnClickBackButton() {
    if (!IsBusy()) go(Action::Back);
}

void CPTopBaseObj::OnMatchButtonClicked(int difficulty) {
    const auto match = CPCommon::GetMatchWork(difficulty);
    if (IsBusy() || !match.Exists()) return;
    Play(SoundManager::SE_OK);
    // Has to be filled before the scene changes: the price, the rival and the start request of the
    // match are all taken from here.
    CPCommon::Match = {.Difficulty = CSDEF::CAMP::DIFFICULTY(difficulty), .NpcId = match.NpcId(), .ConsumeGp = match.ConsumeGp()};
    MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::CAMP});
    go(Action::Ahead, SceneNames::kMatchBefore);
}

void CPTopBaseObj::OnCampMenuButtonClicked() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    go(Action::Ahead, SceneNames::kCPCampMenu);
}

void CPTopBaseObj::OnHelpButtonClicked() {
    if (!IsBusy()) WebViewManager::OpenWebViewSite(CPCommon::HELP_URL);
}
