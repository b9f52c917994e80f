#include "client/modes/eleven/ElevenRooms.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/cards/CardNames.h"
#include "client/common/DrxCommon.h"
#include "client/common/events/CommonCampaignInfo.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Match.h"
#include "client/modes/eleven/Search.h"
#include "client/net/HxTime.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Em.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

using namespace Qm;
using enum SceneManager::Action;
using CSDEF::CARD::ROLE;
using TBElevenMatch::CurrentEmId, TBElevenMatch::CurrentMatch, TBElevenMatch::DIFFICULTY, TBElevenMatch::Found;
using TextResources::GetText;
using Tonvi::AudioManager::Play;
using WorkData::Work;
namespace Send = Net::Mode::Em;

STORED(TBnxCardSelectBaseObj, _campaign, _matchingPanel)
STORED(TBnxRoomPlateObj, _buttonBase, _lockRoot, _miniSpinner, _cardView, _hostEmblem, _hostCountry, _rivalEmblem, _hostName, _rivalName, _entryNum, _difficulty, _entryGauge)
STORED(TBnxRoomSelectBaseObj, _content, _emptyText, _blueprint)
HANDLERS(TBnxRoomSelectBaseObj, OnUpdateButtonClicked, OnClickBackButton)
STORED(TBnxLobbyBaseObj, _rivalTeamName, _difficulty, _matchingPanel)

namespace {

MasterNpc rivalOf(DIFFICULTY difficulty) { return MasterData::Npc[CurrentMatch().NpcIds()[std::uint32_t(difficulty)].Value()]; }

// A chip in bronze, silver or gold.
void showDifficulty(Ref<Text> text, DIFFICULTY difficulty) {
    const char* const colors[]{"#9fb3dd", "#d99a66", "#c9d6f2", "#ffc53d"};
    const auto index = std::size_t(difficulty) < std::size(colors) ? std::size_t(difficulty) : 0;
    text->SetText(index ? GetText("TXT_TB__DIFFICULTY_" + std::to_string(index)) : "");
    text->Owner()->Parent()->Get<Image>()->SetColor(ToColor(colors[index]));
}

}    // namespace

void ShowElevenCampaigns(Ref<CommonCampaignInfo> bar) {
    std::vector<WorkData::Common::CampaignWork> running;
    for (const auto campaign : CurrentMatch().Campaigns())
        if (MasterData::Campaign.Exists(campaign.CampaignId()) && DrxCommon::IsWithinPeriod(campaign.StartDt(), campaign.EndDt())) running.push_back(campaign);
    bar->Owner()->SetActive(!running.empty());
    bar->setCampaignInfo(running, Alignment::MIDDLE_LEFT, false);
}

// ---- The card ------------------------------------------------------------------------------------------------------

Answer<bool> TBnxCardSelectBaseObj::Setup() {
    _matchingPanel->Owner()->SetActive(false);
    if (!co_await TBElevenMatch::IsOnOrLeave()) co_return true;
    ShowElevenCampaigns(_campaign);
    co_return co_await CardChoice::Setup();
}

TBnxMarkerObj::Type TBnxCardSelectBaseObj::Rates::Of(ROLE wanted) const {
    std::uint32_t total = 0;
    for (auto& [role, rate] : rates) total += rate;
    const auto shareOf = [&](ROLE role) {
        const auto rate = rates.find(role), count = places.find(role);
        return total && rate != rates.end() && count != places.end() && count->second ? float(rate->second) / float(count->second) / float(total) : 0;
    };
    float most = 0;
    for (auto& [role, count] : places) most = std::max(most, shareOf(role));
    const int percent = most > 0 ? int(shareOf(wanted) / most * 100) : 0;
    using enum TBnxMarkerObj::Type;
    return percent <= low ? Empty : percent <= high ? Available : Crowded;
}

Routine TBnxCardSelectBaseObj::showFreePlaces() {
    if (!TBElevenMatch::IsRandomMatch) co_return co_await CardChoice::showFreePlaces();
    const auto reply = co_await Net::RequestInTurn(Send::GetEntryRates{.EmId = CurrentEmId, .Difficulty = std::uint32_t(TBElevenMatch::Difficulty)});
    if (reply.HasError) co_return;
    Rates rates;
    const auto answer = Work::Result().Mode().Em().GetEntryRates();
    for (const auto threshold : answer.RateThreshold()) {
        if (threshold.Index() == 1) rates.low = int(threshold.Value());
        if (threshold.Index() == 2) rates.high = int(threshold.Value());
    }
    if (rates.high < rates.low) std::swap(rates.low, rates.high);
    for (const auto rate : answer.RoleEntryRates()) rates.rates.emplace(rate.Role(), rate.Rate());
    for (const auto& place : _places) ++rates.places[place.spot.role];
    for (const auto& place : _places) place.marker->SetType(rates.Of(place.spot.role));
}

void TBnxCardSelectBaseObj::leaveRefused() { go(Follow, mode().top()); }

// Only a successful answer without a time to wait for is an entry.
Answer<bool> TBnxCardSelectBaseObj::join() {
    while (!_isCanceled) {
        const auto reply = co_await Net::RequestInTurn(Send::Entry{.EmId = CurrentEmId, .Difficulty = std::uint32_t(TBElevenMatch::Difficulty), .UserCardId = _userCardId});
        if (reply.HasError) co_return false;
        if (!Work::Result().Mode().Em().Exists()) co_return true;
        const DateTime next = Work::Result().Mode().Em().Entry().NextEntryAvailableDt();
        co_await Seconds(1);
        co_await Until([this, next] { return _isCanceled || HxTime::GetNowJST() >= next; });
    }
    co_return false;
}

Routine TBnxCardSelectBaseObj::enter() {
    if (!TBElevenMatch::IsRandomMatch) co_return co_await CardChoice::enter();
    _isCanceled = false;
    co_await _matchingPanel->Open({this, [this] { _isCanceled = true; }});
    const bool hasJoined = co_await join();
    const Found found = hasJoined ? co_await TBElevenMatch::WaitForMatch(_matchingPanel, 0, [this] { return _isCanceled; }) : Found::Cancel;
    co_await _matchingPanel->Close();
    if (hasJoined) co_await TBElevenMatch::StopWaiting(found);
    if (found == Found::Success) go(Ahead, mode().team);
    else go(Follow, mode().top());
}

// ---- Rooms of others -----------------------------------------------------------------------------------------------

void TBnxRoomPlateObj::Setup(const Room& room, Callback<> click) {
    constexpr std::size_t DIFFICULTIES = 3;
    static_assert(std::size_t(DIFFICULTY::HARD) == DIFFICULTIES);
    _buttonBase->Clicked.Add(std::move(click));
    _buttonBase->SetInteractable(!room.isLocked);
    _lockRoot->SetActive(room.isLocked);
    _miniSpinner->SetActive(true);
    _cardView->SetMasterCard(CardUtil::DisguiseCardId(room.hostCardId, true), room.isKira, {this, [this] { _miniSpinner->SetActive(false); }});
    _hostName->SetText(room.hostName);
    _rivalName->SetText(room.rivalName);
    _entryNum->SetText(Format("{0}/{1}", room.members, _entryGauge.size()));
    for (std::size_t i = 0; i < _entryGauge.size(); ++i) _entryGauge[i]->SetActive(i < room.members);
    showDifficulty(_difficulty, room.difficulty);
    ShowPicture(_hostCountry, TextureLoader::FlagIconAgent::Load(room.hostCountryId, CSDEF::OPTION::FLAGTYPE::SQUARE));
    ShowPicture(_hostEmblem, TextureLoader::EmblemAgent::Load(room.hostEmblemId, false));
    ShowPicture(_rivalEmblem, TextureLoader::EmblemAgent::Load(room.rivalEmblemId, false));
}

Answer<bool> TBnxRoomSelectBaseObj::Setup() {
    _blueprint->Owner()->SetActive(false);
    _emptyText->SetActive(false);
    co_return true;
}

Routine TBnxRoomSelectBaseObj::search() {
    if (IsBusy() || !co_await TBElevenMatch::IsOnOrLeave()) co_return;
    const auto busy = _busy.Take();
    const auto reply = co_await Net::RequestInTurn(Send::Room::SearchRooms{.EmId = CurrentEmId});
    if (!reply.HasError) show();
}

void TBnxRoomSelectBaseObj::show() {
    constexpr std::uint32_t FULL = 11;
    for (const auto& room : std::exchange(_rooms, {})) Destroy(room);
    for (const auto room : Work::Result().Mode().Em().Room().SearchRooms().FollowerRooms()) {
        const auto rival = rivalOf(room.Difficulty());
        const auto plate = _rooms.emplace_back(Spawn(*_blueprint->Owner(), _content));
        plate->SetActive(true);
        plate->SetName("Room" + std::to_string(room.HostUserId()));
        const auto enter = [this, way = TeamRooms::Way{false, std::string(room.RoomCode()), room.HostUserId()}, difficulty = room.Difficulty(), isFull = room.AssignedUserNum() >= FULL] {
            if (IsBusy()) return;
            Play(isFull ? SoundManager::SE_NG : SoundManager::SE_OK);
            if (isFull) return;
            TBElevenMatch::Room = way, TBElevenMatch::Difficulty = difficulty;
            go(Ahead, SceneNames::kTBCardSelect);
        };
        plate->Get<TBnxRoomPlateObj>()->Setup({.hostName = std::string(room.HostTeamName()), .rivalName = rival.NpcTeamName(), .hostCardId = std::uint32_t(room.HostCardId()),
            .hostEmblemId = room.HostEmblemId(), .hostCountryId = room.HostCountryId(), .rivalEmblemId = rival.NpcEmblemId(), .members = room.AssignedUserNum(),
            .isKira = room.IsHostCardKira(), .isLocked = !TBElevenMatch::GetLock(TBElevenMatch::MatchGroupId, room.Difficulty()).isOpen, .difficulty = room.Difficulty()}, {this, enter});
    }
    _emptyText->SetActive(_rooms.empty());
}

Routine TBnxRoomSelectBaseObj::OnUpdateButtonClicked() {
    if (IsBusy()) co_return;
    Play(SoundManager::SE_OK);
    co_await search();
}

void TBnxRoomSelectBaseObj::OnClickBackButton() {
    if (!IsBusy()) go(Back);
}

// ---- The lobby -----------------------------------------------------------------------------------------------------

Answer<bool> TBnxLobbyBaseObj::Setup() {
    _matchingPanel->Owner()->SetActive(false);
    _rivalTeamName->SetText(rivalOf(TBElevenMatch::Difficulty).NpcTeamName());
    showDifficulty(_difficulty, TBElevenMatch::Difficulty);
    return RoomLobby::Setup();
}

TeamRooms::Title TBnxLobbyBaseObj::question() const { return _isMatching ? TeamRooms::Title{"TXT_TB__00083", "TXT_TB__00084"} : RoomLobby::question(); }
void TBnxLobbyBaseObj::declined() { _matchingPanel->ResetCancel(); }

Routine TBnxLobbyBaseObj::begin() {
    _isMatching = true;
    co_await _matchingPanel->Open({this, [this] { Start(confirm()); }});
    const Found found = co_await TBElevenMatch::WaitForMatch(_matchingPanel, Work::Mode().Em().PollingIntervalSec(), [this] { return isLeaving(); });
    co_await closeQuestion();
    co_await _matchingPanel->Close();
    co_await TBElevenMatch::StopWaiting(found);
    if (found == Found::Success) exit(Ahead, mode().team);
    else exit(Follow, mode().top());
}
