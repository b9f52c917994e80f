/*
 * Fills a list with the stamps of the player's deck and opens or closes it on events. A tap on a
 * stamp goes out through EventManager, which MatchStampManager listens to, so the list itself
 * sends nothing. _isOpen keeps the sounds and animations in step, as several events may ask for
 * the same change.
 */
#include "client/match/scene/StampList.h"

#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/scene/EventManager.h"
#include "client/match/scene/MatchStampManager.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/anim/Animator.h"
#include "engine/asset/Blueprint.h"

namespace MatchScene {

using match::panel::MatchPanelMan;
using Qm::SoundManager;

STORED(MatchSceneStampElementObj)
HANDLERS(MatchSceneStampElementObj, OnClickStamp)

void MatchSceneStampElementObj::SetUp(std::uint32_t stampId) {
    _stampId = stampId;
    auto& binder = MatchPanelMan::Binder();
    // The binder is shared, so targets left by its last user must go before this stamp is bound.
    binder.ResetAllTarget();
    binder.SetTargetStamp(match::MatchCommon::Common().Data->UserID, match::StampID(stampId));
    binder.BindValue(Owner());
}

void MatchSceneStampElementObj::OnClickStamp() {
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    EventManager::GetInstance()->InvokeStampTapped(_stampId);
}

STORED(MatchSceneStampListObj, Slots, Stamp)
HANDLERS(MatchSceneStampListObj, OnCloseClicked)

void MatchSceneStampListObj::OnCreated() {
    EventManager::GetInstance()->OnStampOpened.Add({this, &MatchSceneStampListObj::open});
    EventManager::GetInstance()->OnStampClosed.Add({this, &MatchSceneStampListObj::OnCloseClicked});
    EventManager::GetInstance()->OnStampEnabledScene.Add({this, [this](bool on) { if (!on) OnCloseClicked(); }});
    match::MatchEventMan::GetInstance()->OnStampSendDisabled.Add({this, &MatchSceneStampListObj::OnCloseClicked});
    // Answers true only if the list was open and has now been closed; otherwise the back key isn't
    // claimed here.
    _back = MatchPanelMan::ListenToBack(match::panel::PanelLayer::OptionMenu, [this] { return _isOpen && (OnCloseClicked(), true); });
}

void MatchSceneStampListObj::open() {
    // The order matters: _isOpen is raised only once stamps are known to be enabled. If it was up
    // already, nothing is played again.
    if (!Qm::MatchStampManager::Instance()->IsEnable() || std::exchange(_isOpen, true)) return;
    // Filled at the first opening and kept for later ones. Empty places in the deck have id 0 and
    // get no element.
    if (Slots->Children().empty())
        for (const auto stamp : Qm::WorkData::Work::User().StampDeck().GetStampIds())
            if (stamp) Spawn(*Stamp, Slots)->Get<MatchSceneStampElementObj>()->SetUp(stamp);
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    Owner()->Get<Animator>()->SetTrigger("Open");
}

void MatchSceneStampListObj::OnCloseClicked() {
    // Several events lead here, even while the list is closed; only the first after an opening
    // plays the sound and the animation.
    if (!std::exchange(_isOpen, false)) return;
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_CLOSE);
    Owner()->Get<Animator>()->SetTrigger("Close");
}

}    // namespace MatchScene
