/*
 * Fills the plates of a set and moves them in. For teams and matches alike, Setup puts in the
 * contents and hides the parts, then FrameIn waits for pictures, calls SlideIn to show them and
 * lets a small icon appear last, so Setup has to come first. A match plate can later be stamped
 * with its result or made to beat, and the attention icon switches between coming in and beating.
 */
#include "client/modes/sets/RDMatchPlates.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/Constants.h"
#include "client/common/cards/CardNames.h"
#include "client/common/events/EventCommon.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/modes/sets/RDCommon.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/anim/Motion.h"
#include "engine/effect/ParticleSystem.h"
#include "engine/ui/Text.h"

STORED(RDMatchTeamPlateObj, _teams, _emblemIcons, _textNames, _vsIcon)
STORED(RDMatchOrderPlateObj, _order, _sides, _cardIcons, _matchResultIcons, _deckIcon, _tokkoIcon, _formationIcon, _orderIcon, _ps)
STORED(RDAttentionIconObj, _attentionTween, _heartBeatTween)

using Qm::SoundManager;
using Qm::WorkData::Work;
using Tonvi::AudioManager::Play;
using enum CSDEF::MATCH::RESULT;

Routine SlideIn(std::vector<Ref<Object>> sides) {
    constexpr double SLIDE_SEC = 0.25;
    const float way = Constants::VirtualScreen::CalcSafeScreenWidth();
    for (std::size_t i = 0; i < sides.size(); ++i) {
        sides[i]->SetActive(true);
        // The place from the layout is where each side ends; it starts one screen width away. With
        // a width of 1000 and x at 200, the first side comes from -800 and the second from 1200.
        const float x = sides[i]->Place().Position().x;
        Move(sides[i], Way::FROM, {.x = i ? x + way : x - way}, {.seconds = SLIDE_SEC, .ease = "easeOutBack"});
    }
    // The moves run on their own, so their time is waited out here and callers go on when the
    // sides have arrived.
    co_await Seconds(SLIDE_SEC);
}

namespace {

void appear(Ref<TweenManager> icon) {
    icon->Owner()->SetActive(true);
    icon->Run(true, true);
}

}    // namespace

// ---- The teams -----------------------------------------------------------------------------------------------------

void RDMatchTeamPlateObj::Setup(const RDRival& rival) {
    const auto team = Work::User().Team();
    _textNames[0]->SetText(team.TeamName());
    _textNames[1]->SetText(rival.User().TeamName());
    // Only the ids are kept, because loading has to be awaited and that is left to FrameIn.
    _emblemIds = {team.EmblemId(), rival.User().EmblemId()};
    for (auto& side : _teams) side->SetActive(false);
    _vsIcon->Owner()->SetActive(false);
}

Routine RDMatchTeamPlateObj::FrameIn() {
    for (std::size_t i = 0; i < _emblemIds.size(); ++i) {
        // An id of 0 loads nothing. Both emblems are dealt with before the sound and the slide, so
        // neither pops in on the way.
        const auto emblem = _emblemIds[i] ? co_await Qm::TextureLoader::EmblemAgent::Load(_emblemIds[i], true) : nullptr;
        _emblemIcons[i]->SetSprite(emblem);
        _emblemIcons[i]->SetEnabled(bool(emblem));     // some teams have none
    }
    Play(SoundManager::SE_LB_CUTIN);
    co_await SlideIn(_teams);
    Play(SoundManager::SE_RTG_RANK_HIT01);
    appear(_vsIcon);
}

// ---- A match -------------------------------------------------------------------------------------------------------

void RDMatchOrderPlateObj::Setup(const RDRival& rival, CSDEF::MATCH::RESULT result, bool isSelect) {
    const auto deckId = Work::Mode().Rd().EventUser().DeckIds()[_order].Value();
    // If the deck isn't found, a default DeckInfo stands in, so the plate can still be filled.
    const auto captain = RDCommon::GetDeckInfo(deckId).value_or(RDCommon::DeckInfo());
    const auto rivalCard = rival.MainCards()[_order];
    const auto cards = Work::User().Decks()[deckId].GetPosUserCardIds();
    const Callback<> onLoaded(this, [this] { --_loading; });
    // Counted before the pictures are asked for: if one reported back at once, setting the number
    // afterwards would undo that, and FrameIn would wait its full time.
    _loading = int(_cardIcons.size());
    _cardIcons[0]->SetMasterCard(captain.cardId, captain.isKira, onLoaded);
    _cardIcons[1]->SetMasterCard(Qm::CardUtil::DisguiseCardId(rivalCard.CardId(), true), rivalCard.IsKira(), onLoaded);
    _deckIcon->SetValue(RDCommon::ConvSeqNoFromEventDeckId(deckId));
    // Empty positions hold 0 and are passed over before the lookup. One card with the bonus in
    // this very deck is enough.
    _tokkoIcon->SetActive(std::ranges::any_of(cards, [&](auto card) { return card && Work::User().Cards()[card].Corrects()[deckId].IsSp(); }));
    _formationIcon->SetActive(isSelect);
    show(result);
    for (auto& side : _sides) side->SetActive(false);
    _orderIcon->Owner()->SetActive(false);
}

void RDMatchOrderPlateObj::show(CSDEF::MATCH::RESULT result) {
    // Any result but a win or a loss gives -1, neither of the two pictures. The rival's icon gets
    // the reversed result, so a win puts 0 on the left and 1 on the right.
    const auto pictureOf = [](auto shown) { return shown == WIN ? 0 : shown == LOSE ? 1 : -1; };
    _matchResultIcons[0]->SetValue(pictureOf(result));
    _matchResultIcons[1]->SetValue(pictureOf(EventCommon::GetReverseMatchResult(result)));
}

Routine RDMatchOrderPlateObj::FrameIn() {
    constexpr double LONGEST = 3;                      // a picture may not come
    // The end is fixed once, when the wait begins, so after three seconds the plate comes in with
    // whatever has loaded.
    co_await Until([this, end = World::Time() + LONGEST] { return _loading <= 0 || World::Time() > end; });
    co_await SlideIn(_sides);
    _ps->Play();
    appear(_orderIcon);
}

Routine RDMatchOrderPlateObj::SetMatchResult(CSDEF::MATCH::RESULT result) {
    constexpr double STAMP_SEC = 0.25, AFTER = 0.2;
    constexpr float LARGE = 2.4f;
    Play(result == WIN ? SoundManager::SE_RM_CHALLENGE_CLEAR : SoundManager::SE_RM_CHALLENGE_FAIL01);
    show(result);
    // The icons already carry the new result and shrink from 2.4 times their size, like a stamp
    // coming down. The particles follow after the same 0.25 seconds, when it lands.
    for (auto& icon : _matchResultIcons) Scale(icon->Owner(), Way::FROM, {.x = LARGE, .y = LARGE}, {.seconds = STAMP_SEC, .ease = "easeInQuad"});
    co_await Seconds(STAMP_SEC);
    _ps->Play();
    co_await Seconds(AFTER);
}

// Started rather than awaited, since beat loops for ever and a caller would never get past it.
void RDMatchOrderPlateObj::StartHeartbeat() { Start(beat()); }

Routine RDMatchOrderPlateObj::beat() {
    constexpr float LARGER = 1.02f;
    constexpr double SECONDS = 0.5;                    // in each direction
    // A tween still at work on the plate would pull against the new one.
    StopTweens(Owner());
    Scale(Owner(), Way::TO, {.x = LARGER, .y = LARGER}, {.seconds = SECONDS, .ease = "easeInOutSine", .loop = Loop::PING_PONG});
    for (;;) {
        // Out and back takes 2 * 0.5 = 1 second, so the particles burst each time the plate is
        // back at its own size.
        co_await Seconds(2 * SECONDS);
        _ps->Play();
    }
}

// ---- The one that is shown -----------------------------------------------------------------------------------------

void RDAttentionIconObj::StartHeartBeat() {
    Owner()->SetActive(true);
    _heartBeatTween->Run(true, true);
}

Routine RDAttentionIconObj::StartAttention() {
    Owner()->SetActive(true);
    _attentionTween->Run(true, true);
    // Awaited to the end, so that the caller can let the mark arrive before it starts to beat.
    co_await Until([this] { return !_attentionTween->CheckMoving(); });
}
