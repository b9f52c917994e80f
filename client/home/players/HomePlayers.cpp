/*
 * Shows the key players one at a time in a picture on the home screen. The first tap starts
 * change3dModel, a routine without an end that spawns the players, has them built in the
 * background and walks through them in a ring. Touches reach it through shared fields: a tap sets
 * _bChangeCardAnime, which the routine waits on, and a drag turns the player at _now. The list of
 * players is filled before the routines start to index it, and it isn't resized after that.
 */
#include "client/home/players/HomePlayers.h"

#include "client/cards/views/CardView.h"
#include "client/common/cards/CardRole.h"
#include "client/home/HomeCard.h"
#include "client/home/players/HomePlayer.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Formation.h"
#include "client/profile/KitPlayer.h"
#include "client/sound/Sound.h"
#include "client/workdata/ExDeckWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/render/RenderTarget.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

using namespace Qm;
using WorkData::Work;

STORED(HomePlayers, _template, _shown, _cards, _picture, _txtTitle, _next)

constexpr double SECONDS = 10;                         // for each of them
constexpr float DEGREES = 0.4f, FAR_APART = 5000;      // a pixel of a drag; units

void HomePlayers::OnDestroyed() {
    for (auto& each : _lst3dModeles) Destroy(each.player->Owner());
}

// ---- Who they are --------------------------------------------------------------------------------------------------

void HomePlayers::create3dModelDatas() {
    const auto user = Work::User();
    const auto deck = user.Decks()[user.CurrentDeckId()];
    const auto places = deck.GetPosUserCardIds();
    const auto roles = MasterData::Formation[ExDeckWork::GetFormationId(deck)].GetPosRoles();
    for (auto id : HomeCard::get3dTargetIds()) {
        // An id that isn't among the places gets the index places.size(). The check against
        // roles.size() below drops it, as long as the deck has no fewer places than the formation
        // has roles.
        const auto place = std::size_t(std::ranges::find(places, id) - places.begin());
        const bool isThere = std::ranges::any_of(_lst3dModeles, [&](auto& each) { return each.UserCardId == id; });
        if (!id || isThere || place >= roles.size()) continue;    // a team may lack players
        const auto player = Spawn(*_template, {});
        // The first player stands at height 5000, the second at 10000 and so on, because the list
        // grows only after the position is set.
        player->Place().SetPosition({0, FAR_APART * float(_lst3dModeles.size() + 1), 0});
        player->SetActive(true);
        player->Get<HomePlayer>()->ShowIn({});
        // The list is still empty while the first entry's fields are worked out, so IsCaptain is
        // true for the first player who passes the checks and for no later one.
        _lst3dModeles.push_back({.player = player->Get<HomePlayer>(), .UserCardId = id, .group = CardUtil::TransRoleToRole4(roles[place]),
                                 .IsCaptain = _lst3dModeles.empty(), .isLeftFooted = MasterData::Card[user.Cards()[id].CardId()].StrongerLegId() == CSDEF::CARD::FOOT::LEFT});
    }
}

Routine HomePlayers::create3dModels() {
    for (std::size_t slot = 0; slot < _lst3dModeles.size(); ++slot) co_await create3dModel(slot);
}

Routine HomePlayers::create3dModel(std::size_t slot) {
    const auto user = Work::User();
    // This is a copy, so the finished flag at the end has to be written through the slot.
    const MyPage3dModel model = _lst3dModeles[slot];
    auto look = LookIn(user.Team().HomeUniform(), user.Decks()[user.CurrentDeckId()].Pos1UserCardId() == model.UserCardId);
    look.CardId = user.Cards()[model.UserCardId].CardId();
    look.IsCaptain = model.IsCaptain;
    co_await model.player->Build(look);
    _lst3dModeles[slot].IsFinished = true;
}

// ---- One after the other -------------------------------------------------------------------------------------------

Routine HomePlayers::change3dModel() {
    create3dModelDatas();
    if (_lst3dModeles.empty()) co_return;
    // Not awaited: the first player can be shown as soon as he is built, while the others are
    // still in work.
    Start(create3dModels());
    const Vec2 size = _picture->Owner()->Place().Size();
    const auto target = std::make_shared<RenderTarget>(int(size.x), int(size.y));
    for (;; _now = (_now + 1) % _lst3dModeles.size()) {
        // The routine may reach a player before his build is done. Until then the one before him
        // stays in the picture.
        co_await Until([this] { return _lst3dModeles[_now].IsFinished; });
        const MyPage3dModel model = _lst3dModeles[_now];
        co_await model.player->Move(HomePlayer::Choose(model.group), model.isLeftFooted);
        show(target);
        // The tap that started the routine has set this flag too. Clearing it after show keeps
        // that tap, and those made during loading, from skipping the player who has just appeared.
        _bChangeCardAnime = false;
        const double end = World::Time() + SECONDS;
        co_await Until([=, this] { return _bChangeCardAnime || World::Time() >= end; });
    }
}

void HomePlayers::show(std::shared_ptr<RenderTarget> target) {
    for (auto card : _cards) card->SetActive(false);
    // One target serves all the players, so the one at _now gets it and the others get null.
    for (std::size_t i = 0; i < _lst3dModeles.size(); ++i) _lst3dModeles[i].player->ShowIn(i == _now ? target : nullptr);
    const MyPage3dModel& model = _lst3dModeles[_now];
    model.player->Turn(_angle = 0);
    _picture->SetTexture(target);
    _txtTitle->SetText(model.IsCaptain ? "キャプテン" : std::string(NameOf(model.group)));
    // Wraps like the loop does: after the last player comes the first, and a single player is
    // followed by himself.
    _next->SetCard(_lst3dModeles[(_now + 1) % _lst3dModeles.size()].UserCardId);
    _shown->SetActive(true);
}

// ---- Touches -------------------------------------------------------------------------------------------------------

void HomePlayers::OnPointerClick(const PointerEvent& event) {
    if (event.dragged) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    _bChangeCardAnime = true;
    // The exchange returns the old value, so the routine starts on the first tap alone. A second
    // one would move the same _now.
    if (!std::exchange(_bRunChange3dModel, true)) Start(change3dModel());
}

void HomePlayers::OnBeginDrag(const PointerEvent&) {
    _angleBefore = _angle;
}

void HomePlayers::OnDrag(const PointerEvent& event) {
    // show switches _shown on when there is an entry at _now. While it is off, a drag must not
    // index the list.
    if (!_shown->IsOn()) return;
    // Measured from where the finger went down, not from the last event: pressed at x 300 and now
    // at 200, he is turned 40 degrees on from _angleBefore.
    _angle = _angleBefore + (event.pressPosition.x - event.position.x) * DEGREES;
    _lst3dModeles[_now].player->Turn(_angle);
}
