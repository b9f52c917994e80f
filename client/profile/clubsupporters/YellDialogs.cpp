/*
 * Runs three windows on one base: one switches automatic yells on or off, one sends a chosen
 * number of points for a match, and one shows what a yell has brought. Each Open fills in its
 * texts and then starts show, which plays its sounds after the window has appeared. Handlers that
 * send or close ask takesTouches first. The two that send hold _sending until the window has
 * closed, so a second tap meanwhile does nothing. The back key takes the path of the OK button.
 */
#include "client/profile/clubsupporters/YellDialogs.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/buttons/ButtonAction.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/profile/clubsupporters/ClubSupportersDataManager.h"
#include "client/sound/Sound.h"
#include "client/store/AmountSelect.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/ui/Text.h"

using namespace Qm;
using namespace ClubSupportersDataManager;
using TextResources::GetText;
using WorkData::Work;

STORED(YellDialog)
STORED(ClubSupportersInitDialogObj, _yesOn, _yesOff, _noOn, _noOff, _txtSubMessage, _txtOk, _txtCancel, _txtOn, _txtOnGray, _txtOff, _txtOffGray)
STORED(ClubSupportersSendYellPopup, _txtYellLevel, _txtYellEffect, _itemIcon, _amount, _changeButton)
STORED(ClubSupportersResultYellDialog, _txtYellLevel, _txtYellEffect, _txtUserYellNum, _txtTotalYellNum, _itemIcon)
HANDLERS(ClubSupportersInitDialogObj, OnClickYesOffButton, OnClickNoOffButton, OnClickOK, OnClickCancel)
HANDLERS(ClubSupportersSendYellPopup, OnClickOkButton, OnClickCancelButton)
HANDLERS(ClubSupportersResultYellDialog, OnClickOkButton)

Routine YellDialog::show(std::vector<const char*> sounds) {
    // The list comes by value because the caller's temporary is gone by the time appear lets this
    // coroutine go on.
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    co_await appear();
    for (auto sound : sounds) Tonvi::AudioManager::Play(sound);
}

// A tap while the window moves or a command is under way is dropped before the sound, so nothing
// is heard for a tap without effect.
void YellDialog::leave(const char* sound) {
    if (!takesTouches()) return;
    Tonvi::AudioManager::Play(sound);
    Start(close());
}

// ---- Automatic yells -----------------------------------------------------------------------------------------------

void ClubSupportersInitDialogObj::Open() {
    fill({.title = GetText("TXT_TM__00442"), .message = GetText("TXT_TM__00443")});
    // The normal and the gray label of a choice share one text id, so both ids stand here twice.
    for (auto [text, id] : {std::pair(_txtSubMessage, "TXT_TM__00444"), {_txtOk, "TXT_TM__00017"}, {_txtCancel, "TXT_TM__00020"}, {_txtOn, "TXT_TM__00445"},
                            {_txtOnGray, "TXT_TM__00445"}, {_txtOff, "TXT_TM__00446"}, {_txtOffGray, "TXT_TM__00446"}})
        text->SetText(GetText(id));
    // Has to come before updateNoticeButton, which draws from this flag.
    _isAutoYell = Work::Mode().ClubSupporters().IsAutoYell();
    updateNoticeButton();
    Start(show({SoundManager::SE_ITEM_GET}));
}

// One object of each pair is active. With _isAutoYell true these are _yesOn and _noOff, which
// leaves only "no" to be tapped; with false it is the reverse.
void ClubSupportersInitDialogObj::updateNoticeButton() {
    _yesOn->SetActive(_isAutoYell);
    _yesOff->SetActive(!_isAutoYell);
    _noOn->SetActive(!_isAutoYell);
    _noOff->SetActive(_isAutoYell);
}

// Changes the window's own flag only; nothing goes to the server before OnClickOK.
void ClubSupportersInitDialogObj::choose(bool isAutoYell) {
    _isAutoYell = isAutoYell;
    Tonvi::AudioManager::Play(SoundManager::SE_SWITCH);
    updateNoticeButton();
}

Routine ClubSupportersInitDialogObj::OnClickOK() {
    if (!takesTouches()) co_return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    if (_isAutoYell == Work::Mode().ClubSupporters().IsAutoYell()) co_return;
    // Lives until the coroutine ends, so takesTouches refuses taps during the request and during
    // close.
    const auto sending = _sending.Take();
    std::ignore = co_await Net::Request(Net::Mode::ClubSupporters::InitAutoYell{.IsAutoYell = _isAutoYell});    // who opened this shows what holds now
    co_await close();
}

void ClubSupportersInitDialogObj::OnClickCancel() { leave(SoundManager::SE_CANCEL); }

// ---- A yell --------------------------------------------------------------------------------------------------------

void ClubSupportersSendYellPopup::Open(std::uint32_t clubId, std::uint32_t matchId, std::uint32_t yellPt, std::uint32_t yellLevel,
                                       std::uint32_t yellEffect) {
    fill({.title = GetText("TXT_CS__YELL_TITLE")});
    // Cleared at each opening, or cancelling after an earlier success would still leave IsOk true.
    _isOk = false;
    _matchId = matchId;
    _txtYellLevel->SetText(LevelText(yellLevel));
    _txtYellEffect->SetText(EffectText(yellEffect));
    // The cap keeps the amount within the int that OnClickOkButton casts it to: 1,200,000,000
    // points are offered as 999,999,999.
    _amount->Setup(std::min(yellPt, MAX_CHANGE_TIME), 1, {this, &ClubSupportersSendYellPopup::showChange});
    ShowPicture(_itemIcon, TextureLoader::EmblemAgent::Load(clubId, false));
    Start(show());
}

void ClubSupportersSendYellPopup::showChange() { _changeButton->SetEnableRepeat(_amount->Num() > 0); }

Routine ClubSupportersSendYellPopup::OnClickOkButton() {
    if (!takesTouches()) co_return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    const std::uint32_t points = _amount->Num();
    // Tested here as well as in showChange, because the back key gets here without the button.
    if (!points) co_return;
    const auto sending = _sending.Take();
    const Net::CommandResult reply = co_await Net::Request(Net::Mode::ClubSupporters::DoYellToClub{.MatchId = int(_matchId), .YellNum = int(points)});
    // Set before close, so the outcome is known once the window is gone. A failed request closes
    // it too, with IsOk false.
    _isOk = !reply.HasError;
    co_await close();
}

void ClubSupportersSendYellPopup::OnClickCancelButton() { leave(SoundManager::SE_CANCEL); }

// ---- What it has brought -------------------------------------------------------------------------------------------

void ClubSupportersResultYellDialog::Open(std::uint32_t clubId, const WorkData::Result::Mode::ClubSupporters::YellWork& yell) {
    // Everything needed from yell is read before Start, and show gets only the sounds, so the
    // reference need not outlive this call.
    fill({.title = GetText("TXT_CS__YELL_DONE")});
    _txtYellLevel->SetText(LevelText(yell.YellLevel()));
    _txtYellEffect->SetText(EffectText(yell.YellLevelBuff(), "%"));
    _txtUserYellNum->SetText(Format("{0}回", yell.UserYellNum()));
    _txtTotalYellNum->SetText(Format("総エール：{0}", yell.ClubYellNum()));
    ShowPicture(_itemIcon, TextureLoader::EmblemAgent::Load(clubId, false));
    Start(show({SoundManager::SE_ITEM_GET, SoundManager::SE_GC_GHEER2}));
}

void ClubSupportersResultYellDialog::OnClickOkButton() { leave(SoundManager::SE_OK); }
