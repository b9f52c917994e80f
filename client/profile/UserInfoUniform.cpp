/*
 * Lets the player put together the home and the away kit from shirts, socks and two colours. Open
 * copies the current kits to _kits, and taps change that copy alone until Save sends it. After a
 * change show() brings the players, marks and lists in line with _kits and _side, so a handler
 * only has to alter these and call it. The lists must be filled before show() marks entries in
 * them. Shirt lists hold first kits, so ids are translated between a first kit and its second one
 * in both directions.
 */
#include "client/profile/UserInfoUniform.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/profile/ChoiceList.h"
#include "client/profile/Clubs.h"
#include "client/profile/KitPlayer.h"
#include "client/profile/UniformColorChecker.h"
#include "client/profile/UserInfoBaseObj.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace Qm;
using Agent = TextureLoader::UniformIconAgent;
using UniformColorChecker::GetColor;

STORED(UserInfoUniform, _players, _sideMarks, _txtTeamUniformNameInEdit, _tabs, _colorTabs, _lists, _colors, _objColorShade, _objSpecialSettingInfo,
       _btnUniformSave)
HANDLERS(UserInfoUniform, onClickSide, onClickTab, onClickColorTab)

namespace {

void playSwitch() { Tonvi::AudioManager::Play(SoundManager::SE_SWITCH); }

// Clubs have a first kit and a second one, whose row is the next. Lists show the first.
std::uint32_t neighbour(std::uint32_t uniformId, int step) {
    // A step of -1 becomes the largest unsigned value and the sum wraps round, so 12 gives 11.
    // From 0 it gives 4294967295, and the Exists test below has to turn that down.
    const std::uint32_t other = uniformId + std::uint32_t(step);
    // Neighbouring rows are a pair only if both exist and belong to the same team. If 10 and 11
    // share a team and 12 doesn't, the step up from 10 gives 11 and the one from 11 gives 0, for
    // no partner.
    const bool isPair = MasterData::Uniform.Exists(uniformId) && MasterData::Uniform.Exists(other)
                     && MasterData::Uniform[other].ZorTeamId() == MasterData::Uniform[uniformId].ZorTeamId();
    return isPair ? other : 0;
}
std::uint32_t awayKitOf(std::uint32_t uniformId) { return neighbour(uniformId, 1); }
std::uint32_t firstKitOf(std::uint32_t uniformId) {
    // A row numbered 1 is a first kit already and mustn't look back, even if the row before it has
    // the same team. Without a partner the kit stands for itself.
    const std::uint32_t before = MasterData::Uniform[uniformId].UniformNo() == 1 ? 0 : neighbour(uniformId, -1);
    return before ? before : uniformId;
}

}    // namespace

void UserInfoUniform::OnStart() {
    _lists.at(UNIFORM)->Tapped.Add({this, &UserInfoUniform::onUniform});
    _lists.at(SPECIAL)->Tapped.Add({this, &UserInfoUniform::onUniform});
    _lists[SOCKS]->Tapped.Add({this, &UserInfoUniform::onSocks});
    // Both colour lists share one handler, and the captured index tells it which colour to change:
    // 0 the main one, 1 the sub one.
    for (int which : {0, 1}) _colors[std::size_t(which)]->Tapped.Add({this, [this, which](Ref<ChoiceEntry> color) { onColor(which, color); }});
}

void UserInfoUniform::Open() {
    _kits = KitsOfUser();
    _side = HOME;
    fillLists();
    // The page opens on the tab that contains the home kit, which can be asked only after
    // fillLists.
    showTab(_lists[SPECIAL]->Has(firstKitOf(_kits[HOME].UniformId)) ? SPECIAL : UNIFORM);
    showColors(0);
    show();
    Start(waitForPlayers());
}

Routine UserInfoUniform::waitForPlayers() {
    // Saving has to wait until neither player is loading; the rest of the page can be used in the
    // meantime.
    _btnUniformSave->SetActive(false);
    co_await Until([this] { return std::ranges::none_of(_players, [](auto& player) { return player->IsLoading(); }); });
    _btnUniformSave->SetActive(true);
}

// ---- What there is to choose ---------------------------------------------------------------------------------------

void UserInfoUniform::fillLists() {
    for (auto& list : _lists) list->Clear();
    const auto user = WorkData::Work::User();
    const auto ofClub = Clubs::KitsFor(user.CreatedAt(), user.Team().EmblemId());
    const auto owned = user.UniformIds();
    for (const auto uniform : MasterData::Uniform) {
        const auto id = std::uint32_t(uniform.Id());
        if (uniform.IsCustomSocks()) _lists[SOCKS]->Add(id)->SetPictures(Agent::Load(id, Agent::CUSTOM::MAIN), Agent::Load(id, Agent::CUSTOM::SUB));
        // Socks have been added by now. What goes on to the shirt lists is a first kit that isn't
        // custom, and it lands in both lists if it is one of the club's and also owned.
        if (uniform.IsCustomUniform() || uniform.IsCustomSocks() || uniform.UniformNo() != 1) continue;
        if (ofClub.contains(id)) _lists[UNIFORM]->Add(id)->SetPictures(Agent::Load(id));
        if (owned.ContainsKey(id)) _lists[SPECIAL]->Add(id)->SetPictures(Agent::Load(id));
    }
    _objSpecialSettingInfo->SetActive(_lists[SPECIAL]->Entries().empty());
    for (auto& colors : _colors) {
        // The colours come from the master table alone and are added once. The other lists depend
        // on the player and his club, so they are built anew each time the page opens.
        if (!colors->Entries().empty()) continue;
        for (const auto color : MasterData::UniformColor) colors->Add(std::uint32_t(color.Id()))->SetColor(0, GetColor(std::uint32_t(color.Id())));
    }
}

void UserInfoUniform::show() {
    for (const auto side : {HOME, AWAY}) {
        // Both players are dressed again whichever side is edited, because a choice for the home
        // side can change the away kit as well.
        _players[side]->Show(_kits[side]);
        _sideMarks[side]->SetActive(side == _side);
    }
    const Kit& kit = _kits[_side];
    const std::uint32_t first = firstKitOf(kit.UniformId);
    // The list has no entry for a second kit, so its first kit is marked instead: an away side in
    // 11 marks 10.
    for (const auto tab : {UNIFORM, SPECIAL}) _lists[tab]->Choose(first);
    _lists[SOCKS]->Choose(kit.SocksUniformId);
    _colors[0]->Choose(kit.MainColorId);
    _colors[1]->Choose(kit.SubColorId);
    // The socks on offer are painted in the colours of the side being edited, so they have to
    // follow each change of colour or side.
    for (auto& socks : _lists[SOCKS]->Entries()) socks->SetColor(0, GetColor(kit.MainColorId)), socks->SetColor(1, GetColor(kit.SubColorId));
    _txtTeamUniformNameInEdit->SetText(std::string(MasterData::Uniform[kit.UniformId].UniformName()));
}

// What a tab leads to is there before the tab is on: it's silent then.
void UserInfoUniform::showTab(Tab tab) {
    for (std::size_t i = 0; i < _lists.size(); ++i) _lists[i]->Owner()->Parent()->SetActive(i == std::size_t(tab));
    _objColorShade->SetActive(tab == SPECIAL);
    _tabs[std::size_t(tab)]->SetOn(true);
}

void UserInfoUniform::showColors(std::size_t tab) {
    for (std::size_t i = 0; i < _colors.size(); ++i) _colors[i]->Owner()->Parent()->SetActive(i == tab);
    _colorTabs[tab]->SetOn(true);
}

// ---- Touches -------------------------------------------------------------------------------------------------------

void UserInfoUniform::onClickSide(int side) {
    if (side == _side) return;
    playSwitch();
    _side = Side(side);
    show();
}

void UserInfoUniform::onClickTab(int tab) {
    // A toggle that has just gone off is ignored, and so is one whose list is already visible. The
    // latter is the state in which showTab calls SetOn, so that call can't lead back into showTab.
    if (!_tabs[std::size_t(tab)]->IsOn() || _lists[std::size_t(tab)]->Owner()->Parent()->IsOn()) return;
    playSwitch();
    showTab(Tab(tab));
}

void UserInfoUniform::onClickColorTab(int tab) {
    if (!_colorTabs[std::size_t(tab)]->IsOn() || _colors[std::size_t(tab)]->Owner()->Parent()->IsOn()) return;
    playSwitch();
    showColors(std::size_t(tab));
}

// The away kit follows the home kit, if there is one that belongs to it.
void UserInfoUniform::onUniform(Ref<ChoiceEntry> uniform) {
    playSwitch();
    const std::uint32_t away = awayKitOf(uniform->Id);
    if (_side == HOME) _kits[HOME].UniformId = uniform->Id;
    // Take 10 with its second kit 11, and 20 without one. Tapping 10 on the home side sets home to
    // 10 and away to 11; on the away side it sets away to 11 and leaves home alone. Tapping 20 on
    // the home side leaves the away kit as it is, and on the away side that kit becomes 20 itself.
    if (away || _side == AWAY) _kits[AWAY].UniformId = away ? away : uniform->Id;
    show();
}

void UserInfoUniform::onSocks(Ref<ChoiceEntry> socks) {
    playSwitch();
    // Socks and colours belong to one side and, unlike shirts, don't carry over to the other.
    _kits[_side].SocksUniformId = socks->Id;
    show();
}

void UserInfoUniform::onColor(int which, Ref<ChoiceEntry> color) {
    playSwitch();
    (which ? _kits[_side].SubColorId : _kits[_side].MainColorId) = color->Id;
    show();
}

// ---- Keeping it ----------------------------------------------------------------------------------------------------

bool UserInfoUniform::HasChanges() const { return _kits != KitsOfUser(); }

Answer<bool> UserInfoUniform::Save() {
    const auto& [home, away] = _kits;
    // The request holds both kits in full, even if only one colour of one side has changed.
    const Net::CommandResult reply = co_await Net::Request(Net::User::SetUserUniform{
        .HomeUniformId = home.UniformId, .HomeSocksUniformId = home.SocksUniformId, .HomeMainColorId = home.MainColorId, .HomeSubColorId = home.SubColorId,
        .AwayUniformId = away.UniformId, .AwaySocksUniformId = away.SocksUniformId, .AwayMainColorId = away.MainColorId, .AwaySubColorId = away.SubColorId});
    co_return !reply.HasError;
}
