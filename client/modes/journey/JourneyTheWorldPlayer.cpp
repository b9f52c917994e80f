/*
 * Puts the captain of the current deck on the map as a model that is drawn into a picture.
 * OnCreated finds his card and starts create, which builds and poses him before the picture is
 * switched on; until then it stays off. Hop and rise move only the picture, so they don't depend
 * on how far create has come.
 */
#include "client/modes/journey/JourneyTheWorldPlayer.h"

#include "client/home/players/HomePlayer.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/profile/KitPlayer.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/User.h"
#include "engine/anim/Tween.h"
#include "engine/render/RenderTarget.h"
#include "engine/ui/RawImage.h"

#include <cmath>
#include <numbers>

STORED(JourneyTheWorldPlayer, _picture, _template)

using Qm::WorkData::Work;

// He is built beside the map, which never waits for him.
void JourneyTheWorldPlayer::OnCreated() {
    _picture->SetEnabled(false);
    const auto deck = Work::User().Decks()[Work::User().CurrentDeckId()];
    const std::size_t captain = deck.CpPosIndex();
    const auto places = deck.GetPosUserCardIds();
    // CpPosIndex counts from 1, so captain 3 stands in places[2]. At 0, beyond the list or at a
    // place without a card no model is spawned, and the picture stays off.
    if (!captain || captain > places.size() || !places[captain - 1]) return;
    _model = Spawn(*_template)->Get<HomePlayer>();
    _model->Owner()->SetActive(true);
    _model->ShowIn({});
    _model->Start(create(places[captain - 1], captain == 1));
}

// Empty when OnCreated found no captain.
void JourneyTheWorldPlayer::OnDestroyed() { if (_model) Destroy(_model->Owner()); }

Routine JourneyTheWorldPlayer::create(std::uint64_t userCardId, bool isKeeper) {
    constexpr int WIDTH = 300, HEIGHT = 480;               // of the picture: he is 414 high, with his feet 40 above its lower edge
    const auto card = Qm::MasterData::Card[Work::User().Cards()[userCardId].CardId()];
    auto look = LookIn(Work::User().Team().HomeUniform(), isKeeper);
    look.CardId = std::uint32_t(card.Id());
    look.IsCaptain = true;
    co_await _model->Build(look);
    co_await _model->Move(HomePlayer::Motions().front(), card.StrongerLegId() == CSDEF::CARD::FOOT::LEFT);
    const auto picture = std::make_shared<RenderTarget>(WIDTH, HEIGHT);
    _model->ShowIn(picture);
    _picture->SetTexture(picture);
    _picture->SetEnabled(true);
}

void JourneyTheWorldPlayer::Hop() {
    // A hop that is still running would write the same position as the new one.
    StopTweens(Owner());
    TweenValue(Owner(), {.seconds = 0.35}, {this, &JourneyTheWorldPlayer::rise});
}

void JourneyTheWorldPlayer::rise(float part) {
    constexpr float HEIGHT = 60;
    // Half a sine: part 0 gives 0, part 0.5 the full 60 and part 1 again 0, so he lands where he
    // took off.
    _picture->Owner()->Place().SetAnchoredPosition({0, HEIGHT * std::sin(part * std::numbers::pi_v<float>)});
}
