/*
 * Puts the captain of deck 1 on the home screen as one of two card animations and loads the club's
 * pictures around it. startCardAnimation and setCardAnimeColor each ask Captain() and choose by
 * isRare, so that the animation being filled is also the one that takes the club's colours. An
 * animation is switched on only after its pictures have been awaited; without a captain both stay
 * hidden. The routines for emblem, name bar and background don't depend on the card.
 */
#include "client/home/HomeCard.h"

#include "client/assets/Assets.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/Extensions.h"
#include "client/framework/ui/BgManager.h"
#include "client/master/ExMasterLeagueTeam.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Match.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Text.h"

using namespace Qm;
using WorkData::Work;
using CSDEF::CARD::SIZE, CSDEF::CARD::FRAME_TYPE;

STORED(HomeCard, _cardAnime1, _cardAnime2, _cardAnime1CardImage, _cardAnime2CardImage, _cardAnime2CardImageBlur, _txtCardNameUp, _txtCardNameLeft,
       _txtGrade, _txtRole, _imgTeamIcon, _panelTeamEmblem1, _panelTeamEmblem2, _teamEmblem, _imgTeamCopyLight)

namespace {

constexpr std::uint32_t FEATURED_DECK = 1;

// Leans on the order of the enum: whatever stands after REGULAR_SILVER counts as rare.
bool isRare(FRAME_TYPE frame) { return frame > FRAME_TYPE::REGULAR_SILVER; }

bool has(const std::string& text, std::string_view part) { return text.find(part) != text.npos; }

void tint(Ref<Object> object, Color color) {
    // Only red, green and blue change; the image keeps its own transparency. A null object, or one
    // without an Image, is passed over.
    const auto image = object ? object->Get<Image>() : nullptr;
    if (image) image->SetColor({color.r, color.g, color.b, image->GetColor().a});
}

Ref<Object> firstBelow(Ref<Object> object) {
    // Null in, or no children, gives null out, so that calls can be nested without checks between
    // them.
    const auto children = object ? object->Children() : std::vector<Ref<Object>>();
    return children.empty() ? Ref<Object>() : children.front();
}

}    // namespace

void HomeCard::OnCreated() {
    for (auto animation : {_cardAnime1, _cardAnime2}) animation->SetActive(false);
}

HomeCard::Featured HomeCard::Captain() {
    const auto deck = Work::User().Decks()[FEATURED_DECK];
    const auto cards = deck.GetPosUserCardIds();
    const auto place = deck.CpPosIndex();
    // The place counts from 1, and 0 means no captain. With 11 cards, place 11 reads cards[10] and
    // place 12 gives an empty Featured.
    if (!place || place > cards.size()) return {};
    const auto cardId = Work::User().Cards()[cards[place - 1]].CardId();
    // A card unknown to the master data counts as no captain, so whoever gets an id other than 0
    // can look it up in MasterData::Card, as getCardImageForRare does.
    return MasterData::Card.Exists(cardId) ? Featured{cardId, MasterData::Card[cardId].FrameType()} : Featured();
}

// ---- The card ------------------------------------------------------------------------------------------------------

Routine HomeCard::startCardAnimation() {
    const Featured captain = Captain();
    if (!captain.cardId) co_return;
    if (isRare(captain.frame)) co_await getCardImageForRare(captain.cardId);
    else co_await getCardImage(captain.cardId);
    (isRare(captain.frame) ? _cardAnime2 : _cardAnime1)->SetActive(true);
}

Routine HomeCard::getCardImage(std::uint32_t cardId) {
    ShowSprite(_cardAnime1CardImage, co_await TextureLoader::CardAgent::Load(cardId, SIZE::LARGE));
}

Routine HomeCard::getCardImageForRare(std::uint32_t cardId) {
    const auto picture = co_await TextureLoader::CardAgent::Load(cardId, SIZE::HOME_FRONT);
    for (auto image : {_cardAnime2CardImage, _cardAnime2CardImageBlur}) ShowSprite(image, picture);
    const auto card = MasterData::Card[cardId];
    _txtCardNameUp->SetText(std::string(card.MypageNameUp()));
    _txtCardNameLeft->SetText(std::string(card.MypageNameLeft()));
    // Grade and role may be absent from the layout; the two names have to be there.
    if (_txtGrade) _txtGrade->SetText(std::to_string(card.CardGrade()));
    if (_txtRole) _txtRole->SetText(std::string(NameOf(card.PosCatId())));
}

// The layout says by their names which of its parts take which colour.
void HomeCard::setCardAnimeColor() {
    const auto club = MasterData::LeagueTeam[Work::User().Team().EmblemId()];
    const Color main = ExMasterLeagueTeam::GetTeamColor(club), sub = ExMasterLeagueTeam::GetTeamSubColor(club);
    const auto animation = isRare(Captain().frame) ? _cardAnime2 : _cardAnime1;
    if (!animation) return;
    for (auto part : animation->Children()) {
        const std::string& name = part->Name();
        if (has(name, "color_panel_")) tint(part, main);
        if (has(name, "team") && has(name, "line_team_")) tint(part, sub);
        // The image to colour lies two levels down, the first child of the first child. If either
        // is missing, tint gets null and does nothing.
        if (has(name, "team") && has(name, "teamcolor_texture_")) tint(firstBelow(firstBelow(part)), sub);
    }
}

// ---- The club ------------------------------------------------------------------------------------------------------

Routine HomeCard::getTeamEmblemImage() {
    using TextureLoader::EmblemAgent;
    // Read once before the first wait, so that all the pictures are of the same club even if the
    // player's data changes while they load.
    const auto emblem = Work::User().Team().EmblemId();
    const auto home = co_await EmblemAgent::Load(emblem, EmblemAgent::Form::HOME);
    for (auto image : {_panelTeamEmblem1, _panelTeamEmblem2}) ShowSprite(image, home);
    ShowSprite(_imgTeamIcon, co_await EmblemAgent::Load(emblem, EmblemAgent::Form::PENNANT));
    ShowSprite(_teamEmblem, co_await EmblemAgent::Load(emblem, EmblemAgent::Form::EXTRA_LARGE));
    ShowSprite(_imgTeamCopyLight, co_await EmblemAgent::Load(emblem, EmblemAgent::Form::LICENSE));
}

Routine HomeCard::getUserNameBarImage(Ref<Image> bar) {
    using TextureLoader::EmblemAgent;
    ShowSprite(bar, co_await EmblemAgent::Load(Work::User().Team().EmblemId(), EmblemAgent::Form::USER_NAME_BAR));
}

Routine HomeCard::getBgImage(std::string name) {
    // If no picture comes back, the present background stays.
    if (const auto picture = co_await Assets::Load<Sprite>("qm/home/main_home", name))
        BgManager::Instance()->SetBg(picture, false, false, BgManager::Id::Basic);
}
