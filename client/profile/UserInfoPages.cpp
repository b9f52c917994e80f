/*
 * Lets the player choose a name, a badge, an emblem or a favourite club, one page for each. Open
 * starts from the work data, and the choice is then kept apart from it: in the name field, in a
 * list or in _selectEmblemId. HasChanges compares the two, and Save sends the choice to the server
 * and returns whether it was taken. The base class calls Save only after HasChanges was true, and
 * decides from the result whether the page closes.
 */
#include "client/profile/UserInfoPages.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/profile/ChoiceList.h"
#include "client/profile/Clubs.h"
#include "client/profile/NameInput.h"
#include "client/profile/UserInfoBaseObj.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Text.h"

#include <map>

using namespace Qm;
using Tonvi::AudioManager::Play;

STORED(UserInfoTeamName, _name)
STORED(UserInfoNationalFlag, _badges, _objNationalFlagHint, _objectHintBalloonCenterGuide, _txtNationalFlagHint, _nothing)
STORED(UserInfoEmblem, _emblems)
STORED(UserInfoFavoriteTeam, _objTeamSettingSelectDivision, _objTeamSettingSelectTeam, _selectFrames, _imgSelectClubSettings, _clubs)
HANDLERS(UserInfoFavoriteTeam, onClickFavoriteTeamSelectDivision)

// ---- The name ------------------------------------------------------------------------------------------------------

void UserInfoTeamName::Open() { _name->SetName(WorkData::Work::User().UserName()); }
bool UserInfoTeamName::HasChanges() const { return _name->Name() != WorkData::Work::User().UserName(); }

Answer<bool> UserInfoTeamName::Save() {
    // A name that fails the check is never sent, and false keeps the page open for another try.
    if (!co_await _name->Check()) co_return false;
    Play(SoundManager::SE_OK);
    const Net::CommandResult reply = co_await Net::Request(Net::User::SetUserName{.name = _name->Name()});
    co_return !reply.HasError;
}

// ---- The badge -----------------------------------------------------------------------------------------------------

void UserInfoNationalFlag::OnStart() { _badges->Tapped.Add({this, &UserInfoNationalFlag::onBadge}); }

// None comes first, then those that the player owns, in the order of the table.
void UserInfoNationalFlag::Open() {
    // The balloon goes first, because _named refers to an entry of the list that is about to be
    // cleared.
    name(nullptr);
    _badges->Clear();
    // Id 0 is the choice of no badge. It is added without a name, so a tap on it hides the
    // balloon.
    _badges->Add(0);
    // The key sorts by OrderNo, and a multimap keeps badges that share a number, where a map would
    // drop all but one. Numbers 5, 2, 5 come out as 2, 5, 5, the two fives in the order of the
    // table.
    std::multimap<std::uint32_t, MasterBadge> badges;
    for (const auto badge : MasterData::Badge)
        if (WorkData::Work::User().BadgeIds().ContainsKey(std::uint32_t(badge.Id()))) badges.emplace(badge.OrderNo(), badge);
    for (const auto& [order, badge] : badges) {
        const auto id = std::uint32_t(badge.Id());
        _badges->Add(id, std::string(badge.BadgeName()))->SetPictures(TextureLoader::BadgeAgent::Load(id, true));
    }
    _badges->Choose(WorkData::Work::User().Team().BadgeId());
    _nothing->SetActive(badges.empty());
}

// No chosen entry counts as no change. Save relies on this, since it uses Chosen() without a test
// of its own.
bool UserInfoNationalFlag::HasChanges() const { return _badges->Chosen() && _badges->Chosen()->Id != WorkData::Work::User().Team().BadgeId(); }

Answer<bool> UserInfoNationalFlag::Save() {
    const Net::CommandResult reply = co_await Net::Request(Net::User::SetUserBadgeId{.BadgeId = _badges->Chosen()->Id});
    co_return !reply.HasError;
}

void UserInfoNationalFlag::onBadge(Ref<ChoiceEntry> badge) {
    Play(SoundManager::SE_SWITCH);
    // A second tap on the badge whose name is shown hides the balloon again; the choice itself
    // isn't touched here.
    name(badge == _named || badge->Name.empty() ? nullptr : badge);
}

void UserInfoNationalFlag::name(Ref<ChoiceEntry> badge) {
    _named = badge;
    _objNationalFlagHint->SetActive(bool(badge));
    if (!badge) return;
    _txtNationalFlagHint->SetText(badge->Name);
    const auto& entry = badge->Owner()->Place();
    const Vec3 at = entry.WorldPosition(), centre = _objectHintBalloonCenterGuide->Place().WorldPosition();
    const bool isAtRight = at.x > centre.x, isAbove = at.y >= centre.y;
    const auto [lowerLeft, upperLeft, upperRight, lowerRight] = entry.WorldCorners();
    auto& place = _objNationalFlagHint->Place();
    // The balloon opens towards the guide's position. For a badge at the upper right the pivot is
    // (1, 1) and sits on the badge's lower right corner, so the balloon hangs below and reaches to
    // the left. For one at the lower left the pivot is (0, 0) on the upper left corner, and it
    // rises and reaches to the right.
    place.SetPivot({isAtRight ? 1.f : 0.f, isAbove ? 1.f : 0.f});
    place.SetWorldPosition(isAbove ? isAtRight ? lowerRight : lowerLeft : isAtRight ? upperRight : upperLeft);
    _objNationalFlagHint->SetAsLast();
}

// ---- The emblem ----------------------------------------------------------------------------------------------------

void UserInfoEmblem::Open() {
    std::vector<std::uint32_t> ids;
    for (const auto own : WorkData::Work::User().EmblemIds()) ids.push_back(own.Id());
    // Emblems that everybody has from the start follow the player's own, without repeating one.
    // With 7 and 3 owned and 3 and 9 given initially, the list is 7, 3, 9.
    for (const auto emblem : MasterData::Emblem)
        if (const auto id = std::uint32_t(emblem.Id()); emblem.HasInitially() && std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
    _emblems->Clear();
    for (const auto id : ids) _emblems->Add(id)->SetPictures(TextureLoader::EmblemAgent::Load(id, true));
    _emblems->Choose(WorkData::Work::User().Team().EmblemId());
}

bool UserInfoEmblem::HasChanges() const { return _emblems->Chosen() && _emblems->Chosen()->Id != WorkData::Work::User().Team().EmblemId(); }

Answer<bool> UserInfoEmblem::Save() {
    const Net::CommandResult reply = co_await Net::Request(Net::User::SetUserEmblem{.EmblemId = int(_emblems->Chosen()->Id)});
    co_return !reply.HasError;
}

// ---- The club ------------------------------------------------------------------------------------------------------

void UserInfoFavoriteTeam::OnStart() { _clubs->Tapped.Add({this, &UserInfoFavoriteTeam::onClub}); }

void UserInfoFavoriteTeam::Open() {
    _selectEmblemId = WorkData::Work::User().Team().EmblemId();
    showDivisions();
}

void UserInfoFavoriteTeam::showDivisions() {
    const auto division = MasterData::LeagueDivision[_selectEmblemId].Division();
    // Divisions count from 1 and the frames from 0, so division 2 lights frame 1. The division is
    // that of the club chosen on this page, which may not be saved yet.
    for (std::size_t i = 0; i < _selectFrames.size(); ++i) _selectFrames[i]->SetActive(i + 1 == division);
    _objTeamSettingSelectDivision->SetActive(true);
    _objTeamSettingSelectTeam->SetActive(false);
}

void UserInfoFavoriteTeam::onClickFavoriteTeamSelectDivision(int division) {
    if (Profile()->IsBusy()) return;
    Play(SoundManager::SE_OK);
    _objTeamSettingSelectDivision->SetActive(false);
    _objTeamSettingSelectTeam->SetActive(true);
    for (std::size_t i = 0; i < _imgSelectClubSettings.size(); ++i) _imgSelectClubSettings[i]->SetActive(int(i) + 1 == division);
    Clubs::Offer(_clubs, division);
    // The list must be filled before a club can be marked in it. _selectEmblemId outlives the
    // list, so looking into another division doesn't change the choice until a club is tapped.
    _clubs->Choose(_selectEmblemId);
}

void UserInfoFavoriteTeam::onClub(Ref<ChoiceEntry> club) {
    // exchange stores the new id and returns the old one, so the sound comes only with a real
    // change: from 4 to 9 it plays, on 9 again it doesn't.
    if (std::exchange(_selectEmblemId, club->Id) != club->Id) Play(SoundManager::SE_SWITCH);
}

bool UserInfoFavoriteTeam::StepBack() {
    // From the divisions there is no step left within the page, and false lets the profile go on
    // to Leave.
    if (!_objTeamSettingSelectTeam->IsOn()) return false;
    Play(SoundManager::SE_OK);
    showDivisions();
    return true;
}

bool UserInfoFavoriteTeam::HasChanges() const { return _selectEmblemId != WorkData::Work::User().Team().EmblemId(); }

Answer<bool> UserInfoFavoriteTeam::Save() {
    const Net::CommandResult reply = co_await Net::Request(Net::User::SetUserFavoriteTeam{.EmblemId = int(_selectEmblemId)});
    co_return !reply.HasError;
}
