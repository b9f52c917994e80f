/*
 * Leads the player from the closed envelope to the entry into the cup. The routine play runs
 * through the whole screen and waits twice for _step: OnPointerUp sets it to OPENED, and entry
 * sets it to ENTERED once the server has accepted. Between these, OnClick asks for the club and
 * OnBtnOk sends the entry. After it come a white flash, two dialogs if there is a gacha level, and
 * the cup's top screen.
 */
#include "client/modes/tm2/EntryBaseObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/tm2/Requests.h"
#include "client/modes/tm2/dialogs/Dialogs.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/anim/Animator.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;
using Tonvi::AudioManager::Play;

namespace tm2 {

STORED(EntryBaseObj, _AnimEnvelope, _objBefTapEff, _ObjInvitation, _ObjEntry, _CanvasGroupWhite, _TxtLetterBody, _ObjCheckDialog, _imgClubEmb, _txtClubName)
HANDLERS(EntryBaseObj, OnClick, OnBtnOk, OnBtnClubChange)

Answer<bool> EntryBaseObj::Setup() {
    const auto team = WorkData::Work::User().Team();
    _TxtLetterBody->SetText(TextResources::GetText("TXT_TM__00301"));
    _txtClubName->SetText(team.TeamName());
    ShowPicture(_imgClubEmb, TextureLoader::EmblemAgent::Load(team.EmblemId(), true));
    // Unseen and not tappable until play has opened the envelope.
    _ObjEntry->SetAlpha(0);
    _ObjEntry->SetInteractable(false);
    _CanvasGroupWhite->Owner()->SetActive(false);
    _ObjCheckDialog->SetActive(false);
    return BaseObj::Setup();
}

// ---- The letter ----------------------------------------------------------------------------------------------------

void EntryBaseObj::OnPointerUp(const PointerEvent&) {
    // Taps during loading, or once the envelope is open, change nothing.
    if (_step == Step::CLOSED) _step = Step::OPENED;
}

Routine EntryBaseObj::play() {
    constexpr double OPENS = 1, PAUSE = 0.5;
    _step = Step::CLOSED;
    co_await Until([this] { return _step == Step::OPENED; });
    _objBefTapEff->SetActive(false);
    Play(SoundManager::SE_RM_PAPER01);
    _AnimEnvelope->SetTrigger("open");
    co_await Seconds(OPENS);
    Play(SoundManager::SE_GAME_CLEAR);
    // Waits for the animator itself, as the opening may take longer than the second above.
    co_await Until([this] { return _AnimEnvelope->State() == "opened"; });
    co_await Seconds(PAUSE);
    _ObjEntry->SetAlpha(1);
    _ObjEntry->SetInteractable(true);
    co_await Until([this] { return _step == Step::ENTERED; });

    co_await Grounds::Set(BG::TOP, DataManager::GetStage());
    co_await playWhiteOut();
    // One dialog after the other, since each Show returns when its dialog has closed.
    if (DataManager::GetGachaLevel() != CSDEF::TM2::GACHA_LEVEL::NONE) {
        co_await Dialogs::Show(DIALOG::ENTRY);
        co_await Dialogs::Show(DIALOG::GACHA);
    }
    RequestScene(SceneManager::Action::Reset, SceneNames::kTM2Top);
}

Routine EntryBaseObj::playWhiteOut() {
    _CanvasGroupWhite->Owner()->SetActive(true);
    co_await fade(0, 1);
    // Switched off while the white covers everything, so nobody sees them vanish.
    for (auto seen : {_ObjInvitation, _ObjEntry->Owner()}) seen->SetActive(false);
    co_await fade(1, 0);
}

Routine EntryBaseObj::fade(float from, float to) {
    constexpr double SECONDS = 2;
    for (double start = World::Time(), part = 0; part < 1; co_await NextFrame) {
        // The limit of 1 makes the last step land exactly on the target, however long the frame
        // was. From 1 to 0, half a second gives a part of 0.25 and an alpha of 0.75.
        part = std::min(1., (World::Time() - start) / SECONDS);
        _CanvasGroupWhite->SetAlpha(std::lerp(from, to, float(part)));
    }
}

// ---- The entry -----------------------------------------------------------------------------------------------------

void EntryBaseObj::OnClick() {
    if (Accept()) _ObjCheckDialog->SetActive(true);
}

void EntryBaseObj::OnBtnOk() {
    if (Accept()) Start(entry());
}

// Who isn't taken, because the server can't be reached, finds the letter again. Who has read it for too long doesn't: it has no way back.
Routine EntryBaseObj::entry() {
    // Blocks further taps while the server is asked. On an error it's released as the routine
    // ends, so the player can try again.
    auto busy = Take();
    _ObjCheckDialog->SetActive(false);
    const Net::CommandResult reply = co_await ApiManager::EnterTaikai(WorkData::Work::User().Team().EmblemId());
    if (reply.HasError && !DataManager::IsEntryEnable()) RequestScene(SceneManager::Action::Reset, SceneNames::kMatchMenu);
    if (reply.HasError) co_return;
    LocalManager::ResetAll(DataManager::GetModeWork().Day());
    // Moved into the member, as the local hold would end with this routine while play still goes
    // on.
    _entered = std::move(busy);                            // nothing can be tapped any more
    _step = Step::ENTERED;
}

void EntryBaseObj::OnBtnClubChange() {
    if (Accept()) RequestScene(SceneManager::Action::Follow, SceneNames::kUserInfoMain);
}

void EntryBaseObj::OnClickBackButton() { Play(SoundManager::SE_NG); }

}    // namespace tm2
