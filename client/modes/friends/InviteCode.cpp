/*
 * Takes a room's code in from a guest and hands it out for a host. The code has two shapes: bare
 * digits for typing, for the view and for the link, and "123-456" for entering the room and for
 * messages. A guest's digits gather in one string, which is drawn again after each change and gets
 * its hyphen back only on entry. The host's popup reads the code from the work data whenever it
 * needs it and leaves the opening to supporters to a callback. On both sides a hold on the busy
 * counter spans the waiting steps.
 */
#include "client/modes/friends/InviteCode.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/modes/friends/FriendBattle.h"
#include "client/net/ServerUrl.h"
#include "client/platform/SNSLink.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Fm.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Systems.h"
#include "client/workdata/nodes/User.h"
#include "engine/device/Clipboard.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;

namespace {

// The entry below puts the hyphen after the third digit, so another length would need a change
// there too.
constexpr std::size_t DIGITS = 6;

// Works on its own copy. "123-456" becomes "123456", and a code without a hyphen comes back as it
// was.
std::string digitsOf(std::string code) {
    std::erase(code, '-');
    return code;
}

std::string roomCode() { return Work::Mode().Fm().Room().InviteCode(); }

}    // namespace

STORED(InviteCodeView, _digits)

void InviteCodeView::Show(const std::string& code) {
    const std::string digits = digitsOf(code);
    // Runs over the places and not over the code, so a short code leaves blanks: "12" in six
    // places shows 1, 2 and four underscores. Digits beyond the last place are not shown.
    for (std::size_t i = 0; i < _digits.size(); ++i) _digits[i]->SetText(i < digits.size() ? digits.substr(i, 1) : "_");
}

// ---- Typed by a guest ----------------------------------------------------------------------------------------------

STORED(FBInputCodeBaseObj, _code, _buttonEntry)
HANDLERS(FBInputCodeBaseObj, OnClickButtonDigit, OnClickButtonDelete, OnClickButtonClear, OnClickButtonPaste, OnClickButtonEntry, OnClickBackButton)

Answer<bool> FBInputCodeBaseObj::Setup() {
    show();
    co_return true;
}

// To be called after every change of the typed digits, or the view and the entry button fall
// behind them.
void FBInputCodeBaseObj::show() {
    _code->Show(_typed);
    _buttonEntry->SetInteractable(_typed.size() == DIGITS);
}

void FBInputCodeBaseObj::OnClickButtonDigit(int digit) {
    if (IsBusy() || _typed.size() == DIGITS) return;
    Play(SoundManager::SE_OK);
    // The digit must lie between 0 and 9: 7 gives '7', but 10 would give ':'.
    _typed += char('0' + digit);
    show();
}

void FBInputCodeBaseObj::OnClickButtonDelete() {
    // The check for empty is needed, as pop_back() on an empty string is undefined.
    if (IsBusy() || _typed.empty()) return;
    Play(SoundManager::SE_CANCEL);
    _typed.pop_back();
    show();
}

void FBInputCodeBaseObj::OnClickButtonClear() {
    if (IsBusy() || _typed.empty()) return;
    Play(SoundManager::SE_CANCEL);
    _typed.clear();
    show();
}

Routine FBInputCodeBaseObj::OnClickButtonPaste() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    const std::string code = FBDataManager::FindCode(Clipboard::Get());
    // Without a code in the clipboard the digits typed so far stay; a code that is found replaces
    // them all.
    if (code.empty()) co_return co_await DialogManager::Instance()->Tell("TXT_FB__00018", "TXT_FB__00083");
    _typed = digitsOf(code);
    show();
}

// What was typed stays, so that it can be corrected.
Routine FBInputCodeBaseObj::OnClickButtonEntry() {
    if (IsBusy() || _typed.size() != DIGITS) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_SELECT);
    // The hyphen goes into a copy: "123456" is sent as "123-456". The length check above also
    // keeps insert() within the string, as a position past its end throws.
    if (co_await FBDataManager::EnterRoom(std::string(_typed).insert(3, "-"))) go(SceneManager::Action::Ahead, SceneNames::kFBMatchBefore);
}

void FBInputCodeBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    Play(SoundManager::SE_CANCEL);
    go(SceneManager::Action::Follow, FBDataManager::GetCallbackScene());
}

// ---- Handed on by the host -----------------------------------------------------------------------------------------

STORED(FBInviteSelectBaseObj, _code)
HANDLERS(FBInviteSelectBaseObj, OnClickButtonSNSCopy, OnClickButtonSNSShare, OnClickButtonSupporter)

void FBInviteSelectBaseObj::Open(Callback<CSDEF::USER::SUPPORTER_STATE> unlock) {
    // While the popup is open a second call changes nothing, and the first callback stays in
    // force.
    if (IsOpened()) return;
    _unlock = std::move(unlock);
    _code->Show(roomCode());
    open({});
}

void FBInviteSelectBaseObj::Close() {
    if (IsOpened()) Start(close());
}

// Static and without a hold of its own, so it works without an open popup; whoever calls it has to
// keep other clicks out meanwhile.
Routine FBInviteSelectBaseObj::Copy() {
    SNSLink::CopyClipboard(Format(GetText("TXT_FB__00040"), roomCode()));
    co_await DialogManager::Instance()->Ask({.message = GetText("TXT_FB__00037"), .height = 300});
}

Routine FBInviteSelectBaseObj::OnClickButtonSNSCopy() {
    if (!_busy.IsFree()) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    co_await Copy();
}

// The link leads to a page that opens the game with the code.
Routine FBInviteSelectBaseObj::OnClickButtonSNSShare() {
    if (!_busy.IsFree()) co_return;
    const auto busy = _busy.Take();
    Play(SoundManager::SE_OK);
    if (Work::Systems().IsFalsedSnsFeatures()) co_return co_await DialogManager::Instance()->Tell("TXT_FB__00036", "TXT_FB__00072");
    // The link carries the bare digits, while the message around it also shows the code with its
    // hyphen.
    const std::string link = Format("https://{0}/{1}/{2}", Net::ServerUrl::ApiHost.value_or(""), int(Work::User().Option().LanguageText()), digitsOf(roomCode()));
    SNSLink::OpenListWindow(Format(GetText("TXT_FB__00071"), roomCode(), link));
}

// Takes no hold and leaves the popup open; what follows is up to the callback.
void FBInviteSelectBaseObj::OnClickButtonSupporter(int state) {
    if (_busy.IsFree()) _unlock(CSDEF::USER::SUPPORTER_STATE(state));
}
