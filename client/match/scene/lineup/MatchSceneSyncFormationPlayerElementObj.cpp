/*
 * Shows one card in stages. SetUp fills in everything but leaves the card and its sense icons
 * transparent; PlayCard then brings in the card, PlaySenseRank the icons of one rank, and PlayLb
 * sets off the glow. The stages share _Senses, where each entry belongs to the image with the same
 * index. Whoever plays them can wait for HasPicture, which turns true when the card view calls
 * back.
 */
#include "client/match/scene/lineup/MatchSceneSyncFormationPlayerElementObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/cards/CardLevel.h"
#include "client/common/cards/CardNames.h"
#include "client/common/widgets/moving/SimpleAnimation.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/ExMasterCard.h"
#include "client/master/ExMasterCardKnack.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Formation.h"
#include "engine/anim/Animator.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

namespace MatchScene {

STORED(MatchSceneSyncFormationPlayerElementObj, _CanvasGroup, _TextName, _CardView, _Animator, _ObjCard, _ImageSenses, _ObjParamDownArrow, _ObjEffectCLB, _LbEffectInfos)

using MatchDataManager::MatchCard;
using Qm::MasterData;
using SimpleAnimation::EaseType;

namespace {

constexpr std::uint32_t HIGHEST_RANK = 4;

// Comes in from a larger size.
Routine appear(Ref<Object> object, float seconds, float scale) {
    return SimpleAnimation::ChangeScale(EaseType::linear, object, seconds, {scale, scale, 1}, {1, 1, 1}, 0, false);
}

}    // namespace

// Goes through the ids once for each rank, so senses of equal rank keep their order: ranks 3, 1, 3
// come out as 1, 3, 3. Unknown ids and ranks outside 1 to 4 are left out.
std::vector<Sense> SensesByRank(std::span<const std::uint32_t> ids) {
    std::vector<Sense> senses;
    for (std::uint32_t rank = 1; rank <= HIGHEST_RANK; ++rank)
        for (const auto id : ids) if (MasterData::CardKnack.Exists(id) && MasterData::CardKnack[id].CardKnackRank() == rank) senses.push_back({rank, id});
    return senses;
}

void MatchSceneSyncFormationPlayerElementObj::SetUp(const MatchCard& card, std::uint32_t clubId, bool isUserCard) {
    _CanvasGroup->SetAlpha(0);
    const std::uint32_t shown = Qm::CardUtil::DisguiseCardId(card.cardId, !isUserCard);
    _TextName->SetText(Qm::CardUtil::DisguiseCardNickName(card.cardId, !isUserCard));
    _CardView->SetCardSize(CSDEF::CARD::SIZE::MIDDLE);
    _CardView->SetMasterCard(shown, card.isKira, {this, [this] { _hasPicture = true; }});
    if (_ObjParamDownArrow) _ObjParamDownArrow->SetActive(card.isDebuff);
    // The level is reckoned for the card that is shown, which may be a disguise. With no limit
    // breaks, or an id of 0, _LevelOver isn't touched; it starts at 0.
    if (card.lbCnt && shown) _LevelOver = Qm::CardUtil::GetLbCnt(shown, Qm::CardUtil::GetLevel(shown, card.exp, card.lbCnt));
    // Comes before the club effect, which looks through _Senses.
    setSenses(card);
    setClubEffect(card, clubId);
}

void MatchSceneSyncFormationPlayerElementObj::setSenses(const MatchCard& card) {
    for (const auto image : _ImageSenses) image->SetColor(image->GetColor().WithAlpha(0));
    _Senses = SensesByRank(card.knackIds);
    // Keeps every index valid for the images as well. The lowest ranks come first, so if there are
    // too many it's the highest that are cut.
    _Senses.resize(std::min(_Senses.size(), _ImageSenses.size()));
    for (std::size_t i = 0; i < _Senses.size(); ++i)
        Qm::ShowPicture(_ImageSenses[i], Qm::TextureLoader::SenseIconAgent::Load(_Senses[i].id, CSDEF::KNACK::SIZE::SMALL, true));
}

void MatchSceneSyncFormationPlayerElementObj::setClubEffect(const MatchCard& card, std::uint32_t clubId) {
    if (!_ObjEffectCLB) return;
    // Only a club sense among those kept calls for the colour. Otherwise it is fully transparent,
    // and the object is switched off below.
    const bool likesClubs = std::ranges::any_of(_Senses, [](auto& sense) { return ExMasterCardKnack::isClubNack(MasterData::CardKnack[sense.id]); });
    const Color color = likesClubs ? ExMasterCard::GetEffectClbColor(MasterData::Card[card.cardId], clubId) : Color{0, 0, 0, 0};
    _ObjEffectCLB->SetColor(color);
    _ObjEffectCLB->Owner()->SetActive(color.a > 0);
}

void MatchSceneSyncFormationPlayerElementObj::SlideCardIcon() {
    if (_Senses.empty()) return;
    // Half an icon's width: with icons 40 wide the card moves 20 to the left. The move is
    // relative, so a second call would shift it again. A sense that was kept implies at least one
    // image, so front() is valid.
    const Vec3 way{_ImageSenses.front()->Owner()->Place().Size().x / 2, 0, 0};
    _ObjCard->Place().SetPosition(_ObjCard->Place().Position() - way);
}

Routine MatchSceneSyncFormationPlayerElementObj::PlayCard(float timescale) {
    constexpr float SECONDS = 0.25f, START_SCALE = 1.5f;
    // Started without waiting, so that the card fades in and shrinks to its size at the same time.
    const Running fading = Start(SimpleAnimation::AlphaFade(EaseType::linear, _CanvasGroup, SECONDS * timescale, 0, 1, 0, false));
    co_await appear(Owner(), SECONDS * timescale, START_SCALE);
    co_await fading;
}

Routine MatchSceneSyncFormationPlayerElementObj::PlaySenseRank(std::uint32_t rank, float timescale) {
    constexpr float SECONDS[]{0.2f, 0.2f, 0.3f, 0.5f, 0.7f};
    const bool isHighest = rank == HIGHEST_RANK;
    // The rank is the index, so rank 3 takes 0.5 seconds at a timescale of 1; min keeps a higher
    // rank inside the table.
    const float seconds = SECONDS[std::min(rank, HIGHEST_RANK)] * timescale;
    std::vector<Running> playing;
    for (std::size_t i = 0; i < _Senses.size(); ++i) {
        if (_Senses[i].rank != rank) continue;
        const auto image = _ImageSenses[i];
        // The highest rank doesn't fade: its icon is there at once, at double size, and shrinks
        // into place.
        playing.push_back(Start(SimpleAnimation::AlphaFade(EaseType::linear, image, seconds, isHighest ? 1 : 0, 1, 0, false)));
        playing.push_back(Start(appear(image->Owner(), seconds, isHighest ? 2 : 1.5f)));
    }
    for (const auto each : playing) co_await each;
}

void MatchSceneSyncFormationPlayerElementObj::PlayLb() {
    if (!_Animator) return;
    // The first entry whose range holds the level wins, both ends included. With no match, or an
    // empty flag, the animator is left alone.
    const auto effect = std::ranges::find_if(_LbEffectInfos, [&](auto& each) { return each.IsAdequate(_LevelOver); });
    if (effect != _LbEffectInfos.end() && !effect->Flag.empty()) _Animator->SetValue(effect->Flag, 1);
}

Vec2 PlaceOfLineup(std::uint32_t formationId, std::size_t place, Vec2 pitch) {
    constexpr float UNIT = 10000, ACROSS = 0.8f, ALONG = 0.85f;
    const auto formation = MasterData::Formation[formationId];
    // The formation's units are ten-thousandths of the pitch, drawn in a little by the two
    // factors. An x of 5000 on a pitch 1000 wide gives 5000 × 0.8 × 1000 / 10000 = 400.
    return Vec2{float(formation.GetDispXs()[place]), float(formation.GetDispYs()[place])} * Vec2{ACROSS, ALONG} * pitch * (1 / UNIT);
}

}    // namespace MatchScene
