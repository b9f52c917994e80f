/*
 * Fills the widgets of single cards and of a whole deck. FormationMainFormationInfo::Show walks
 * the list of cards, gets or spawns a widget for each place through cardAt, puts the starters
 * where the formation's row says, and hands each widget a Place. setCardData turns that Place into
 * texts, colours and marks, or leaves it to showEmpty when the card id is 0. The widget keeps its
 * Place, so Redraw can fill it again after dragCardStart has blanked it.
 */
#include "client/deck/DeckCards.h"

#include "client/cards/views/CardView.h"
#include "client/common/cards/CardNames.h"
#include "client/common/cards/CardRole.h"
#include "client/common/cards/Nationality.h"
#include "client/common/cards/UserDeck.h"
#include "client/common/cards/parts/OverSeaIcon.h"
#include "client/deck/CardDetail.h"
#include "client/deck/DeckRules.h"
#include "client/deck/FormationDataManager.h"
#include "client/master/ExMasterCard.h"
#include "client/master/ExMasterCardKnack.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Formation.h"
#include "client/match/MatchFormationManager.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using CSDEF::CARD::ROLE;
using CSDEF::CARD::ROLE4;
using Qm::MasterData;
using namespace FormationDataManager;

STORED(FormationMainCardInfo, _objCardView, _imgFrame, _objEffectCLB, _objSelected, _objDisabled, _objParamDown, _objParamUp, _objFavorite,
       _objNotFavorite, _objSpLeagueOk, _objSpLeagueNg, _objSpecialCardIcon, _objCardInfo, _objCaptain, _objOversea, _txtPosition, _txtName,
       _txtLevel, _txtTotalParam, _txtTotalEtc)
STORED(FormationMainFormationInfo, _card, _benchCard, _objBackEffect)

Color FormationDataManager::GetRoleColor(ROLE4 role) {
    switch (role) {
        case ROLE4::GK: return ToColor("#ffdc00");
        case ROLE4::DF: return ToColor("#00aaff");
        case ROLE4::MF: return ToColor("#32e600");
        case ROLE4::FW: return ToColor("#ff3200");
        default: return ToColor("#ffffff");
    }
}

// The place counts from 0 and must lie within the formation's columns. A row with 150 across and
// 176 along gives 150 / 15 = 10 and 176 / 17.6 + 13 = 23.
Vec2 FormationDataManager::PlaceOnPitch(std::uint32_t formationId, std::size_t place) {
    constexpr float ACROSS = 1 / 15.f, ALONG = 1 / 17.6f, UP = 13;    // from the formation's units to the pitch as it is drawn
    const auto formation = MasterData::Formation[formationId];
    return {float(formation.GetDispXs()[place]) * ACROSS, float(formation.GetDispYs()[place]) * ALONG + UP};
}

// Club 0 means no club and gives false before any sense is looked at; otherwise one sense that
// gains from the club is enough.
bool FormationDataManager::isCardParamUp(const LocalCardData::LocalCard& card, std::uint32_t clubId) {
    return clubId && std::ranges::any_of(ExCardWork::getKnackIds(card.UserCardData()), [&](auto id) {
        return ExMasterCardKnack::isKnackParamUp(MasterData::CardKnack[id], card.MasterCardData(), clubId);
    });
}

namespace {

// A reference that isn't set is passed over, so callers can switch marks that a layout doesn't
// have.
void show(Ref<Object> object, bool on) { if (object) object->SetActive(on); }

}    // namespace

Ref<Object> FormationMainCardInfo::Effect() const { return _objEffectCLB->Owner(); }
void FormationMainCardInfo::SetSelected(bool on) { show(_objSelected, on); }
void FormationMainCardInfo::SetDisabled(bool on) { show(_objDisabled, on); }

// The frame and the text still tell which role is wanted here, but the frame is seen only on the
// pitch. The marks for selected and disabled are left as they are, since SetSelected and
// SetDisabled alone govern them.
void FormationMainCardInfo::showEmpty(ROLE role, bool isOnPitch) {
    _objEffectCLB->SetEnabled(false);
    for (const auto mark : {_objParamDown, _objParamUp, _objFavorite, _objNotFavorite, _objSpLeagueOk, _objSpLeagueNg,
                            _objSpecialCardIcon, _objCaptain})
        show(mark, false);
    if (_objOversea) _objOversea->SetDisp(OverSeaIcon::GLOBAL_TYPE::NONE);
    _objCardView->Clear();
    _imgFrame->SetColor(GetRoleColor(Qm::CardUtil::TransRoleToRole4(role)));
    _txtPosition->SetText(std::string(NameOf(role)));
    _imgFrame->Owner()->SetActive(isOnPitch);
    _txtLevel->Owner()->Parent()->SetActive(false);
}

// The stored Place isn't touched, so TargetUserCardId still names the lifted card and Redraw can
// bring it back.
void FormationMainCardInfo::dragCardStart() {
    showEmpty(ROLE::NONE, false);
    show(_objCardInfo, false);
    _objCardView->getImageObject()->Owner()->SetActive(false);
}

// Positions count from 1 and the list from 0, so position 12 reads index 11. Position 0 gives card
// id 0 without reading the list.
FormationMainCardInfo::Place FormationMainCardInfo::Place::Of(const DeckData& deck, int posNumber) {
    return {.userCardId = posNumber ? deck.DeckUserCardIds.at(std::size_t(posNumber - 1)) : 0, .posNumber = posNumber,
            .formationId = deck.FormationId, .deckId = deck.DeckId, .clubId = deck.ClubId};
}

void FormationMainCardInfo::setCardData(const Place& place) {
    // Kept before the early return below, so that an empty place too answers PosNumber and can be
    // redrawn.
    _place = place;
    // dragCardStart may have hidden the picture, and showEmpty doesn't bring it back, so this
    // comes before the two cases part.
    _objCardView->getImageObject()->Owner()->SetActive(true);
    // Bench numbers, 0 and -1 all fall outside and get ROLE::NONE; position 1 takes the role at
    // index 0.
    const bool isOnPitch = place.posNumber >= 1 && place.posNumber <= int(STARTERS);
    const ROLE role = isOnPitch ? LocalCardData::RoleAt(place.formationId, std::size_t(place.posNumber - 1)) : ROLE::NONE;
    show(_objCardInfo, place.userCardId != 0);
    if (!place.userCardId) return showEmpty(role, isOnPitch);

    const auto& card = LocalCardData::CardOf(place.userCardId);
    const auto& work = card.UserCardData();
    const auto row = card.MasterCardData();
    // The first total counts the values that hold in this deck, the second leaves the deck out.
    // With 5100 against 5000 the text turns blue.
    const auto now = card.PosTotalParamData(role, getValueDeckId(work, place.deckId)), prev = card.PosTotalParamData(role);
    _txtTotalParam->SetText(std::to_string(now));
    changeParamTextColor(_txtTotalParam, now, prev);
    const auto level = InForce(work, place.deckId, [](auto values) { return values.Level(); });
    // showEmpty hides this parent, so a widget that was empty before needs it switched on again.
    _txtLevel->Owner()->Parent()->SetActive(true);
    _txtLevel->SetText(Format("{0}", level));
    changeParamTextColor(_txtLevel, level, work.Level());
    if (_txtName) _txtName->SetText(std::string(row.CardNickName()));
    // On the pitch the text names the role of the place, while the frame keeps the colour of the
    // card's own position. A midfielder put in a defender's place reads as a defender but stays
    // green.
    _txtPosition->SetText(std::string(isOnPitch ? NameOf(role) : NameOf(row.PosCatId())));
    _imgFrame->SetColor(GetRoleColor(row.PosCatId()));
    _imgFrame->Owner()->SetActive(true);
    // An opponent's card shows the picture that DisguiseCardId picks, and the test for isEnemy
    // comes first, so its IsKira is not even asked for.
    const auto pictureId = place.isEnemy ? Qm::CardUtil::DisguiseCardId(card.CardId(), true) : card.CardId();
    _objCardView->SetMasterCard(pictureId, !place.isEnemy && InForce(work, place.deckId, [](auto values) { return values.IsKira(); }));

    // A card without rules for this deck counts as satisfied, but both league marks also ask for
    // hasRules, so it shows neither.
    const bool hasRules = card.ExistCorrectsParam(place.deckId), isSatisfied = !hasRules || IsSatisfied(work, place.deckId, place.isEnemy);
    // Only a starter with a real role can be marked down, and any aptitude other than GOOD is
    // enough.
    const bool isDown = isOnPitch && role != ROLE::NONE && card.PosApt(role) != CSDEF::CARD::ROLE_APPROPRIATENESS::GOOD;
    show(_objCaptain, place.isCaptain);
    show(_objParamDown, isDown);
    show(_objParamUp, isCardParamUp(card, place.clubId));
    show(_objSpLeagueOk, hasRules && isSatisfied);
    show(_objSpLeagueNg, hasRules && !isSatisfied);
    show(_objSpecialCardIcon, !place.isEnemy && checkSpCard(work, place.deckId));
    const Color bond = ExMasterCard::GetEffectClbColor(row, place.clubId);
    _objEffectCLB->SetColor(bond);
    // The glow needs all three: a colour that isn't fully transparent, a card of one's own side,
    // and a sense with the club link bonus.
    _objEffectCLB->SetEnabled(bond.a > 0 && !place.isEnemy && ExCardWork::hasClubLinkBonusKnack(work));
    if (_objOversea) {
        // The deck id says nothing about an opponent, so there the type of the match's card data
        // decides. Where overseas cards don't count, such a card is shown as JAPAN; NONE is left
        // to empty places.
        const bool isCounted = place.isEnemy ? MatchFormationManager::GetLocalCardDataInfo().dataType == LocalCardData::DATA_TYPE::PRAVEL : Qm::UserDeck::isPravelDeck(place.deckId);
        _objOversea->SetDisp(isCounted && Qm::CardUtil::IsOverSea(card.CardId()) ? OverSeaIcon::GLOBAL_TYPE::GLOBAL : OverSeaIcon::GLOBAL_TYPE::JAPAN);
    }

    // In lists sorted by anything else both marks go off, not just the one that doesn't apply.
    const bool isByFavorites = place.sort == Constants::Card::SORT::FAVORITE;
    show(_objFavorite, isByFavorites && work.Locked());
    show(_objNotFavorite, isByFavorites && !work.Locked());
    if (!_txtTotalEtc) return;
    const auto etc = getSortEtcText(place.sort, card, place.deckId);
    _txtTotalEtc->SetText(etc.text);
    changeParamTextColor(_txtTotalEtc, etc.now, etc.prev);
    _txtTotalParam->Owner()->SetActive(etc.text.empty());    // one line for both
}

// Adds at most one widget per call, at the end of the list, so places must be asked for in rising
// order from 0, as Show does. Widgets that exist are used again.
Ref<FormationMainCardInfo> FormationMainFormationInfo::cardAt(std::size_t place) {
    if (place >= _objMainCards.size()) {
        const auto original = place < STARTERS ? _card : _benchCard;
        const auto copy = Spawn(*original->Owner(), original->Owner()->Parent());
        const auto card = copy->Get<FormationMainCardInfo>();
        copy->SetActive(true);
        _objMainCards.push_back(card);
        if (place < STARTERS) {
            copy->SetSiblingIndex(1);                  // who stands nearer covers the others
            // From here on the glow no longer moves with its card, which is why Show has to place
            // both.
            card->Effect()->SetParent(_objBackEffect, Keep::LOCAL);
        }
    }
    return _objMainCards[place];
}

// The place is taken by value and serves as a form: id, number and captain are written anew for
// each card, and the rest goes to all of them unchanged.
void FormationMainFormationInfo::Show(const UserCardIds& cards, std::uint64_t captain, FormationMainCardInfo::Place place) {
    for (std::size_t i = 0; i < cards.size(); ++i) {
        const auto card = cardAt(i);
        // Bench cards get no position here and stay where their parent puts them.
        if (i < STARTERS) {
            const Vec2 at = PlaceOnPitch(place.formationId, i);
            card->Owner()->Place().SetAnchoredPosition(at);
            card->Effect()->Place().SetAnchoredPosition(at);
        }
        place.userCardId = cards[i];
        place.posNumber = int(i) + 1;
        // Captain 0 means there is none; without the first test every empty place, whose id is 0
        // as well, would be marked.
        place.isCaptain = captain && cards[i] == captain;
        card->setCardData(place);
    }
}
