/*
 * Shows the team with which a match is about to begin. Setup spawns a card for each entry in the
 * team's list and records in _flights where it starts, where it ends and how long it waits. play
 * turns these records into tweens and waits until land has counted _flying down to zero. Then it
 * goes on to the match, or back if the team was made up. Setup has to finish first, as play works
 * from what it has stored.
 */
#include "client/modes/rooms/OwnTeam.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/cards/CardNames.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/util/Device.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/match/scene/MatchReport.h"
#include "client/match/scene/lineup/MatchSceneSyncFormationPlayerElementObj.h"
#include "client/match/setup/ComputeResult.h"
#include "client/storage/ConfigManager.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/StartMatch.h"
#include "client/workdata/nodes/User.h"
#include "engine/anim/Tween.h"
#include "engine/data/Json.h"
#include "engine/data/Random.h"
#include "engine/device/Device.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

#include <numeric>

using namespace Qm;
using WorkData::Work;

STORED(TBOwnTeamDisplayCard, _cardView, _userName, _landed)
STORED(OwnTeam, _textTeamName, _imgTeamEmblem, _textCaution, _content, _cardEffect, _card)

void TBOwnTeamDisplayCard::Setup(std::uint32_t cardId, bool isKira, const std::string& userName) {
    _cardView->SetMasterCard(cardId, isKira);
    _userName->SetText(userName);
    _userName->Owner()->Parent()->SetActive(!userName.empty());
    _landed->SetActive(false);
}

void TBOwnTeamDisplayCard::Land() { _landed->SetActive(true); }

// A team of whoever comes, as if a match began with it.
static WorkData::Result::StartMatch::StartMatchWork madeUpMatch() {
    std::vector<std::uint32_t> ids, places(TeamRooms::PLACES);
    for (const auto card : MasterData::Card) if (ids.size() < places.size() && CardUtil::DisguiseCardId(card.Id(), true)) ids.push_back(card.Id());
    std::iota(places.begin(), places.end(), 1);
    std::ranges::shuffle(places, Random::Shared());
    // Both are indexes into ids. The range for helper is twice as wide, so about half the time it
    // hits no card and the team has no helper. If both fall on the same card, the player keeps it.
    const int own = Random::Shared().Next(0, int(places.size())), helper = Random::Shared().Next(0, 2 * int(places.size()));
    Data::Table cards;
    for (int i = 0; i < int(ids.size()); ++i) {
        Data::Table card{{"PosIndex", places[std::size_t(i)]}, {"Card", Data::Table{{"CardId", ids[std::size_t(i)]}}}};
        // A helper's card gets no User at all, which is how Setup recognises one.
        if (i == own || i != helper) card["User"] = Data::Table{{"UserId", i == own ? std::int64_t(Work::User().UserId()) : 0}, {"TeamName", Format("Dummy-{0:D2}", i)}};
        cards[std::to_string(i + 1)] = card;
    }
    const Data::Table team{{"TeamName", "チームほげほげ"}, {"EmblemId", Work::User().Team().EmblemId()}, {"FormationId", Random::Shared().Next(1, 3)}, {"Cards", cards}};
    return WorkData::WorkUtil::LoadDebug<WorkData::Result::StartMatch::StartMatchWork>(ToJson(Data::Table{{"IsHome", true}, {"HomeTeam", team}}));
}

// They begin side by side, in a row from the place at which the layout has one. Developers may open the screen without a match.
Answer<bool> OwnTeam::Setup() {
    constexpr float FIRST_CARD_SPACE = 4;
    constexpr double CARD_MOVE_DELAY_SEC = 0.05;
    constexpr Vec2 INIT_CARD_SIZE{56, 80}, LAST_CARD_SIZE{88, 124}, INIT_EFFECT_SIZE{74, 96}, LAST_EFFECT_SIZE{114, 148};
    _isPreview = !Work::Result().StartMatch().Exists();
    if (_isPreview && !Device::IsDevelopmentBuild) co_return false;
    if (!_isPreview) MatchDataManager::SetMatchType({.type = mode().match});   // the server has begun it: who stops here comes back to it
    const auto start = _isPreview ? madeUpMatch() : Work::Result().StartMatch();
    const auto team = start.IsHome() ? start.HomeTeam() : start.AwayTeam();
    // The formation's own node goes first, and the team's FormationId is used when that gives 0.
    // madeUpMatch fills in only the latter.
    const std::uint32_t formation = team.Formation().FormationId() ? team.Formation().FormationId() : team.FormationId();
    _textTeamName->SetText(team.TeamName());
    ShowPicture(_imgTeamEmblem, TextureLoader::EmblemAgent::Load(team.EmblemId(), false));
    _card->Owner()->SetActive(false);
    const Vec3 first = _card->Owner()->Place().Position();
    bool hasHelper = false;
    std::optional<Flight> own;
    for (const auto card : team.Cards()) {
        const bool isMine = card.User().Exists() && card.User().UserId() == Work::User().UserId();
        const std::uint32_t id = card.Card().CardId();
        const auto index = float(_flights.size());
        const auto object = Spawn(*_card->Owner(), _content);
        object->SetActive(true);
        object->Get<TBOwnTeamDisplayCard>()->Setup(isMine ? id : CardUtil::DisguiseCardId(id, true), card.Card().IsKira(), card.User().TeamName());
        // The row grows by 60 a card, 56 for the width and 4 for the gap: the card of index 2
        // starts 120 to the right of the first and waits 0.1 s. PosIndex counts from 1, hence the
        // minus.
        _flights.push_back({object, {first.x + index * (INIT_CARD_SIZE.x + FIRST_CARD_SPACE), first.y}, MatchScene::PlaceOfLineup(formation, card.PosIndex() - 1, _content->Place().Size()),
                            INIT_CARD_SIZE, LAST_CARD_SIZE, index * CARD_MOVE_DELAY_SEC});
        hasHelper |= !card.User().Exists();
        // The player's card wins wherever it comes in the list. Until then the first card holds
        // the place, so the effect has something to surround even if no card is the player's.
        if (isMine || !own) own = _flights.back();
    }
    _textCaution->SetActive(hasHelper);
    if (own) {
        // The copy keeps the card's path and delay and changes only the object and the sizes, so
        // the effect travels with the card.
        own->object = _cardEffect, own->small = INIT_EFFECT_SIZE, own->large = LAST_EFFECT_SIZE;
        _flights.push_back(*own);
    }
    for (const auto& flight : _flights) {
        flight.object->Place().SetPosition({flight.from.x, flight.from.y, 0});
        flight.object->Place().SetSize(flight.small);
    }
    co_return true;
}

// Runs at the end of each flight. The effect has no TBOwnTeamDisplayCard, so it's only counted.
void OwnTeam::land(Ref<Object> object) {
    if (const auto card = object->Get<TBOwnTeamDisplayCard>()) card->Land();
    --_flying;
}

Routine OwnTeam::play() {
    constexpr double BEFORE = 1, CARD_MOVE_TOTAL_SEC = 0.5, AFTER = 5;
    if (_isPreview) co_await Util::WaitTouchScreen(Owner());
    co_await Seconds(BEFORE);
    // Includes the effect, and is set before the first tween so that no landing is missed.
    _flying = int(_flights.size());
    for (const Flight& flight : _flights) {
        // Holds its own copy of the flight, as the tween still calls it when the loop has long
        // gone on.
        const auto move = [flight](float part) {
            const Vec2 at = Mix(flight.from, flight.to, part);
            flight.object->Place().SetPosition({at.x, at.y, 0});
            flight.object->Place().SetSize(Mix(flight.small, flight.large, part));
        };
        TweenValue(flight.object, {.seconds = CARD_MOVE_TOTAL_SEC, .ease = "easeOutCubic", .delay = flight.delay}, {this, move}, {this, [this, object = flight.object] { land(object); }});
    }
    co_await Until([this] { return _flying <= 0; });
    if (_isPreview) {
        co_await Util::WaitTouchScreen(Owner());
        co_return go(SceneManager::Action::Back);
    }
    co_await Seconds(AFTER);
    // If skipMatch returns true, the scene isn't changed from here. If it returns false, the match
    // is played as usual.
    if (!ConfigManager::Dev().IsMatchSkip || !co_await skipMatch()) go(SceneManager::Action::Ahead, SceneNames::kMatchInGame);
}

// For developers: its end is computed and reported, as if somebody had watched it. False if it has to be played.
Answer<bool> OwnTeam::skipMatch() {
    // Has to come first, since startMatchWork is dereferenced next. A step that fails returns
    // before anything is reported, so play can still start the match.
    if (!MatchDataManager::SetInfoForStartMatch()) co_return false;
    auto result = co_await MatchDataManager::ComputeResult(*MatchDataManager::startInfo.startMatchWork);
    if (!result) co_return false;
    MatchDataManager::resultInfo = *std::move(result);
    co_await MatchScene::ReportEnd({});
    co_return true;
}
