/*
 * Keeps a record of who holds each place in both teams, and opens the window on a copy of one
 * side's record. Match events change the records whether the window is open or not; what happens
 * while it is open shows at the next opening or change of side. _IsOpen is set before the window
 * starts to open, and refuses further requests until it has closed.
 */
#include "client/match/scene/formation/MatchSceneDialogFormationObj.h"

#include "client/match/playback/MatchEventMan.h"
#include "client/match/scene/EventManager.h"
#include "client/match/scene/formation/MatchSceneDialogFormationDialogObj.h"
#include "engine/device/Input.h"

namespace MatchScene {

STORED(MatchSceneDialogFormationObj, _Dialog)
HANDLERS(MatchSceneDialogFormationObj, OnClickClose, OnClickChange)

using match::PlayerID;

Routine MatchSceneDialogFormationObj::Init(Config config) {
    co_await MatchSceneObj::Init(std::move(config));
    // At the start place and number are the same, 0 to 10. Substitutions later change the number,
    // but the place stays.
    for (auto& team : _Players) for (std::size_t place = 0; place < team.size(); ++place) team[place] = {int(place)};
    // Events are listened to only after this, since some of their handlers use the window at once.
    co_await _Dialog->Init();
    listen();
}

void MatchSceneDialogFormationObj::listen() {
    const auto hub = match::MatchEventMan::GetInstance();
    hub->OnJudgeFoulCard.Add({this, [this](PlayerID player, CSDEF::PLAYER::WARNING card) {
        if (const auto found = find(player); found && card != CSDEF::PLAYER::WARNING::NONE) found->Warning = card;    // a foul without one takes none back
    }});
    hub->OnJudgeInjury.Add({this, [this](PlayerID player, CSDEF::PLAYER::INJURY injury) { if (const auto found = find(player)) found->Injury = injury; }});
    // The newcomer takes over the place with a fresh record. If 13 comes in for 9, the place of 9
    // now holds 13, without the booking or injury of 9.
    hub->OnPlayerChanged.Add({this, [this](Side side, int in, int out) { if (const auto found = find({side, out})) *found = {in}; }});
    hub->OnShowFormation.Add({this, &MatchSceneDialogFormationObj::Open});
    hub->OnShowFormation2.Add({this, [this] { Open(MatchDataManager::startInfo.isHome ? Side::Away : Side::Home); }});
    hub->OnInplayStarted.Add({this, [this](PlayerID, CSDEF::MATCH::SETPLAY) { _Dialog->SetInplay(true); }});
    hub->OnOutOfPlayStarted.Add({this, [this](match::playback::OutOfPlayCause) { _Dialog->SetInplay(false); }});
    EventManager::GetInstance()->OnScenePlayed.Add({this, &MatchSceneDialogFormationObj::OnScenePlayed});
    EventManager::GetInstance()->OnCloseFormationDialogForPushedBackKey.Add({this, &MatchSceneDialogFormationObj::closeByMatch});
}

// Searches by number, not by place. It gives null for a player who holds no place now, such as one
// who has been replaced, so callers have to check.
DicPlayer* MatchSceneDialogFormationObj::find(PlayerID player) {
    auto& team = _Players.at(std::size_t(player.Side));
    const auto found = std::ranges::find(team, player.No, &DicPlayer::No);
    return found == team.end() ? nullptr : &*found;
}

// ---- Opening -------------------------------------------------------------------------------------------------------

void MatchSceneDialogFormationObj::Open(Side side) {
    if (_IsOpen || _Dialog->IsOpen() || _Dialog->IsOpenProcess()) return;      // also while it closes
    _IsOpen = true;
    Start(OpenDialog(side));
}

Routine MatchSceneDialogFormationObj::show(Side side) {
    _OpenSide = side;
    _Dialog->SetData({_Players[std::size_t(side)].begin(), _Players[std::size_t(side)].end()}, side);
    co_await _Dialog->Open({});
}

// Where the server lets handicaps be, it has buttons to close it and to look at the other team. Elsewhere any touch closes it.
Routine MatchSceneDialogFormationObj::OpenDialog(Side side) {
    co_await show(side);
    // Asked again because the match may have closed the window while it was opening. A wait
    // started then would be left over.
    if (_IsOpen && !Qm::MatchCorrectUtil::IsEnable()) _tap = Start(closeByTap());
}

Routine MatchSceneDialogFormationObj::closeByTap() {
    co_await Until([] { return Input::WentDown(); });
    OnClickClose();
}

void MatchSceneDialogFormationObj::OnClickChange() {
    if (!_IsOpen || _Dialog->IsOpenProcess() || _closing) return;
    // Closes only the window, so _IsOpen stays true during the change and no other request gets in
    // between.
    _Dialog->CloseImmidiate();
    Start(show(_OpenSide == Side::Home ? Side::Away : Side::Home));
}

// ---- Closing -------------------------------------------------------------------------------------------------------

void MatchSceneDialogFormationObj::OnClickClose() { if (_IsOpen && !_closing) _closing = Start(CloseDialog()); }

// The flag falls only when the window has gone, so Open is refused until then.
Routine MatchSceneDialogFormationObj::CloseDialog() {
    co_await _Dialog->Close(true);
    _IsOpen = false;
}

// Unlike CloseDialog it drops the flag at once, so a second event that arrives during the closing
// does nothing. The wait for a touch ends too, as there is nothing left for it to close.
void MatchSceneDialogFormationObj::closeByMatch() {
    if (!std::exchange(_IsOpen, false)) return;
    _tap.Stop();
    Start(_Dialog->Close(true));
}

void MatchSceneDialogFormationObj::OnScenePlayed(SCENE scene) {
    // Relies on the order of the enum: both ends and all scenes between them close the window.
    if (scene >= SCENE::PLAYBACK_1ST && scene <= SCENE::END) closeByMatch();
}

void MatchSceneDialogFormationObj::CloseImmidiate() {
    _tap.Stop();
    _closing.Stop();                                   // or its end would come to the next one that is opened
    _Dialog->CloseImmidiate();
    _IsOpen = false;
}

}    // namespace MatchScene
