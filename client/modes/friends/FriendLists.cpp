/*
 * Lists the users whom the player can play and starts what follows when one is chosen. The base
 * class runs the search: it clears the rows, lets the derived class ask the server, turns the
 * reply into entries through found, and spawns a row with a plate for each. A tap on a row comes
 * to OnPlateButtonClickedNotify, which starts the derived play. One list enters the room of the
 * chosen host, the other asks for a match against a followed user. The order matters: found reads
 * the work data that ask has had filled.
 */
#include "client/modes/friends/FriendLists.h"

#include "client/assets/Assets.h"
#include "client/common/cards/UserDeck.h"
#include "client/deck/TeamSkills.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Formation.h"
#include "client/match/setup/StartInfo.h"
#include "client/modes/friends/FriendBattle.h"
#include "client/net/Net.h"
#include "client/net/commands/Mode.h"
#include "client/net/commands/User.h"
#include "client/options/FirstExplainManager.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Fm.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Supporter.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

using namespace Qm;
using CSDEF::MATCH::TYPE;
using WorkData::Work;
using enum SceneManager::Action;

STORED(FriendList, _list, _row, _nobody)

constexpr double SEARCHING_SEC = 3;                    // for which a search lasts at least

Answer<bool> FriendList::search() {
    constexpr int PLATES_AT_ONCE = 2;                  // in a frame
    // _rows is emptied at once, so no destroyed row stays in it during the waits below, and the
    // count for PLATES_AT_ONCE starts from zero.
    for (const auto& row : std::exchange(_rows, {})) Destroy(row);
    _row->SetActive(false);
    _nobody->SetActive(false);
    const auto plate = co_await Assets::LoadBlueprint("qm/menu/menu_common", "SupportWindowUserPlate");
    // Without the plate no row could be built, so the server isn't asked at all.
    if (!plate) co_return false;
    const bool isAnswered = co_await ask();
    if (isAnswered) _entries = found();                // else the last ones are listed again
    _list->SetNormalizedPosition({0, 1});
    // This goes by the entries and not by the answer: after a failed first search there are none
    // either, and it shows.
    _nobody->SetActive(_entries.empty());
    for (const auto& entry : _entries) {
        // The handler below keeps its own copy of the id, because _entries can be replaced by a
        // later search.
        const std::uint64_t id = entry.user.UserId();
        const auto row = _rows.emplace_back(Spawn(*_row, _list->Content()));
        row->SetActive(true);
        row->SetName("User" + std::to_string(id));
        // The text for the power is optional: a row without that child is filled all the same.
        if (const auto power = row->Find("DeckPower")) power->Get<Text>()->SetText(entry.power);
        if (const auto button = row->Get<Button>()) button->Clicked.Add({this, [this, id] {
            Tonvi::AudioManager::Play(SoundManager::SE_OK);
            OnPlateButtonClickedNotify(id);
        }});
        using enum SupportWindowUserPlate::PlateMode;
        const auto user = Spawn(*plate, row->Find("Place"));
        user->SetName("Plate");
        user->Get<SupportWindowUserPlate>()->Setup(Owner(), {All, SupportWindowUserPlate::ButtonMode::Join, entry.user}, false);
        // Building plates is spread over frames: with five entries it pauses after the second and
        // the fourth.
        if (_rows.size() % PLATES_AT_ONCE == 0) co_await NextFrame;
    }
    co_return isAnswered;
}

void FriendList::OnPlateButtonClickedNotify(std::uint64_t userId) {
    // play takes _busy itself, so this test is what keeps a second tap from starting another one.
    if (!IsBusy()) Start(play(userId));
}

// ---- Open rooms ----------------------------------------------------------------------------------------------------

STORED(FBRoomListBaseObj)
HANDLERS(FBRoomListBaseObj, OnClickButtonSearch, OnClickBackButton)

Answer<bool> FBRoomListBaseObj::ask() {
    const auto reply = co_await Net::RequestInTurn(Net::Mode::Fm::GetUnlockedRooms{});
    // The pause is added to the time of the request, and it comes after a failed one too.
    co_await Seconds(SEARCHING_SEC);
    co_return !reply.HasError;
}

std::vector<FriendList::Entry> FBRoomListBaseObj::found() {
    std::vector<Entry> hosts;
    // The entries are kept until the next search that succeeds, so they are copied out of the
    // reply. The power stays empty here.
    for (const auto host : DeepCopy(Work::Result().Mode().Fm().GetUnlockedRooms().OtherUsers())) hosts.push_back({host});
    return hosts;
}

Routine FBRoomListBaseObj::OnClickButtonSearch() {
    if (IsBusy()) co_return;
    const auto busy = _busy.Take();
    const auto leader = Owner()->GetAbove<TransitionLeader>();
    // Both holds last until the coroutine ends, so they cover the whole search, whether it
    // succeeds or not.
    const auto loading = leader->TakeLoading(), untilFound = leader->TakeNonInteractable();
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    // The result isn't needed, since search has already updated the list by itself.
    std::ignore = co_await search();
}

Routine FBRoomListBaseObj::play(std::uint64_t userId) {
    const auto busy = _busy.Take();
    // The host's id names the room in place of a code. If the room is gone, EnterRoom tells the
    // player and he stays on the list.
    if (co_await FBDataManager::EnterRoom("", userId)) go(Ahead, SceneNames::kFBMatchBefore);
}

void FBRoomListBaseObj::OnClickBackButton() {
    if (!IsBusy()) go(Back);
}

// ---- Followed users ------------------------------------------------------------------------------------------------

STORED(FBFollowMatchBaseObj, _isAscendingOrder)
HANDLERS(FBFollowMatchBaseObj, OnClickBackButton)

Answer<bool> FBFollowMatchBaseObj::ask() {
    constexpr std::size_t AT_ONCE = 40;                // that the server tells of
    if ((co_await Net::RequestInTurn(Net::User::GetSupportListCache{})).HasError) co_return false;
    co_await Seconds(SEARCHING_SEC);
    // The ids are read only after the list has been answered, as that request is what brings them
    // up to date.
    const auto ids = WorkData::WorkUtil::GetUlongValues(Work::Mode().Supporter().SupportUserIds());
    // 95 ids go out as 40, 40 and 15. Without ids the loop sends nothing.
    for (std::size_t first = 0; first < ids.size(); first += AT_ONCE) {
        const auto from = ids.begin() + std::ptrdiff_t(first);
        const std::vector<std::uint64_t> some(from, from + std::ptrdiff_t(std::min(AT_ONCE, ids.size() - first)));
        // One failed part fails the whole search, which then lists the last entries again rather
        // than a mixture.
        if ((co_await Net::RequestInTurn(Net::User::GetSupportListDetail{.UserIds = some})).HasError) co_return false;
    }
    co_return !(co_await Net::RequestInTurn(Net::Mode::Fm::GetFollowUsers{})).HasError;
}

std::vector<FriendList::Entry> FBFollowMatchBaseObj::found() {
    struct Followed { WorkData::Common::OtherUserWork user; std::uint32_t power; };
    std::vector<Followed> all;
    // The lookup may give a team that doesn't carry this id. Such users are left out, since there
    // is no team to play against.
    for (const auto id : WorkData::WorkUtil::GetUlongValues(Work::Mode().Supporter().SupportUserIds()))
        if (const auto team = Work::Mode().Fm().TeamPower()[id]; team.FollowUserId() == id)
            all.push_back({Work::Mode().Supporter().Users()[id], GetDeckParam(team.Team())});

    // valueOf is used as a projection, so a pointer to a member serves as well as a lambda. The
    // direction is decided here for all keys.
    const auto sortBy = [&](auto valueOf) {
        if (_isAscendingOrder) std::ranges::sort(all, std::ranges::less(), valueOf);
        else std::ranges::sort(all, std::ranges::greater(), valueOf);
    };
    // The stored number is cast without a test. One that fits no case leaves the users in the
    // order of the ids.
    switch (SortFilter(LocalSaveData::LoadFollowMatchSortFilterParam())) {
        case SortFilter::TeamTotalPower: sortBy(&Followed::power); break;
        case SortFilter::UserLevel: sortBy([](const Followed& one) { return one.user.UserLevel(); }); break;
        case SortFilter::LoginTime: sortBy([](const Followed& one) { return one.user.LastLoginDt(); }); break;
        case SortFilter::FavoriteClub: sortBy([](const Followed& one) { return one.user.EmblemId(); }); break;
        case SortFilter::UserName: sortBy([](const Followed& one) { return one.user.TeamName(); }); break;
        case SortFilter::FollowOrder: sortBy([](const Followed& one) { return one.user.SupporterNum(); }); break;
    }
    std::vector<Entry> entries;
    for (const auto& one : all) entries.push_back({one.user, "チーム総合力：" + std::to_string(one.power)});
    return entries;
}

std::uint32_t FBFollowMatchBaseObj::GetDeckParam(const WorkData::Result::StartMatch::MatchTeamWork& team) {
    const std::uint32_t formationId = ExMatchTeamWork::GetFormationId(team);
    // Both tests come before the cards are read, as the skills below need a formation that the
    // table knows.
    if (!team.Cards().Exists() || !MasterData::Formation.Exists(formationId)) return 0;
    const auto& cards = LocalCardData::getLocalCardData(team);
    // The skills are worked out for the whole team first, then asked for each place.
    const auto skills = LocalCardData::TeamSkillBonus::OfCards(LocalCardData::PlacesOf(cards.size()), formationId);
    std::uint32_t power = 0;
    // A card with a total of 500 and bonuses that add up to 20 counts for 520.
    for (const auto& [place, card] : cards) power += card.NowTotalParam() + LocalCardData::TotalOf(skills.For(place, card.NowParamData()));
    return power;
}

// The screen before the match asks again, with the deck that the player has chosen there.
Routine FBFollowMatchBaseObj::play(std::uint64_t userId) {
    // Who is busy has been tested by OnPlateButtonClickedNotify already.
    const auto busy = _busy.Take();
    MatchDataManager::SetMatchType({.type = TYPE::FRIEND});
    const auto reply = co_await Net::RequestInTurn(Net::Mode::Fm::StartMatch{.DeckId = UserDeck::GetMatchDefaultDeckId(TYPE::FRIEND),
        .UniformSide = MatchDataManager::GetDefaultUniformSide(MatchDataManager::SIDE::HOME), .FollowUserId = userId});
    if (reply.HasError) co_return;
    // It is stored only after the server has agreed, so a failed request leaves the last value.
    FBDataManager::followUserId = userId;
    go(Ahead, SceneNames::kMatchBefore);
}

void FBFollowMatchBaseObj::OnAppearSceneEnd() { FirstExplainManager::Explain(this, FBDataManager::FIRST_EXPLAIN_ID, _busy); }

void FBFollowMatchBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
    // It names its target instead of going back to wherever the player came from.
    go(Follow, SceneNames::kFBTop);
}
