#include "client/deck/DeckCards.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/cards/CardRole.h"
#include "client/common/cards/Nationality.h"
#include "client/common/cards/UserDeck.h"
#include "client/common/cards/parts/OverSeaIcon.h"
#include "client/deck/DeckRules.h"
#include "client/deck/FormationDataManager.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/ExMasterCard.h"
#include "client/master/ExMasterCardKnack.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Formation.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using CSDEF::CARD::ROLE;
using CSDEF::CARD::ROLE4;
using Qm::MasterData;
using namespace FormationDataManager;

STORED(FormationMainCardInfo, _objCardView, _imgFrame, _objSelected, _objEffectCLB, _objDisabled, _objParamDown, _objParamUp, _objFavorite,
       _objSpLeagueOk, _objSpLeagueNg, _objSpecialCardIcon, _objCardInfo, _objCaptain, _objOversea, _txtPosition, _txtName, _txtTotalParam)
STORED(FormationMainFormationInfo, _card, _benchCard)

Color FormationDataManager::GetRoleColor(ROLE4 role) {
    switch (role) {
        case ROLE4::GK: return ToColor("#ffdc00");
        case ROLE4::DF: return ToColor("#00aaff");
        case ROLE4::MF: return ToColor("#32e600");
        case ROLE4::FW: return ToColor("#ff3200");
        default: return ToColor("#ffffff");
    }
}

bool FormationDataManager::isCardParamUp(const LocalCardData::LocalCard& card, std::uint32_t clubId) {
    return clubId && std::ranges::any_of(ExCardWork::getKnackIds(card.UserCardData()), [&](auto id) {
        return ExMasterCardKnack::isKnackParamUp(MasterData::CardKnack[id], card.MasterCardData(), clubId);
    });
}

namespace {

void show(Ref<Object> object, bool on) { if (object) object->SetActive(on); }

}    // namespace

void FormationMainCardInfo::SetSelected(bool on) { show(_objSelected, on); }
void FormationMainCardInfo::SetDisabled(bool on) { show(_objDisabled, on); }

void FormationMainCardInfo::setCardData(const Place& place) {
    _targetUserCardId = place.userCardId;
    const bool isThere = place.userCardId, isOnPitch = place.posNumber >= 1 && place.posNumber <= int(STARTERS);
    const ROLE role = isOnPitch ? LocalCardData::RoleAt(place.formationId, std::size_t(place.posNumber - 1)) : ROLE::NONE;
    show(_objCardInfo, isThere);
    show(_objCaptain, isThere && place.isCaptain);
    if (!isThere) {
        for (const auto mark : {_objEffectCLB, _objParamDown, _objParamUp, _objFavorite, _objSpLeagueOk, _objSpLeagueNg, _objSpecialCardIcon})
            show(mark, false);
        if (_objOversea) _objOversea->SetDisp(OverSeaIcon::GLOBAL_TYPE::NONE);
        Qm::ShowPicture(_objCardView, Qm::TextureLoader::CardAgent::Load(0, CSDEF::CARD::SIZE::SMALL));
        _imgFrame->SetColor(GetRoleColor(Qm::CardUtil::TransRoleToRole4(role)));
        _txtPosition->SetText(std::string(NameOf(role)));
        _imgFrame->Owner()->SetActive(isOnPitch);
        return;
    }

    const auto& card = LocalCardData::CardOf(place.userCardId);
    const auto& work = card.UserCardData();
    const auto row = card.MasterCardData();
    const auto now = card.PosTotalParamData(role, getValueDeckId(work, place.deckId)), prev = card.PosTotalParamData(role);
    _txtTotalParam->SetText(Format("{0:N0}", now));
    changeParamTextColor(_txtTotalParam, now, prev);
    if (_txtName) _txtName->SetText(std::string(row.CardNickName()));
    _txtPosition->SetText(std::string(isOnPitch ? NameOf(role) : NameOf(row.PosCatId())));
    _imgFrame->SetColor(GetRoleColor(row.PosCatId()));
    _imgFrame->Owner()->SetActive(true);
    Qm::ShowPicture(_objCardView, Qm::TextureLoader::CardAgent::Load(card.CardId(), CSDEF::CARD::SIZE::SMALL));

    const bool hasRules = card.ExistCorrectsParam(place.deckId), isSatisfied = !hasRules || IsSatisfied(work, place.deckId);
    const bool isDown = isOnPitch && role != ROLE::NONE && card.PosApt(role) != CSDEF::CARD::ROLE_APPROPRIATENESS::GOOD;
    show(_objParamDown, isDown);
    show(_objParamUp, !isDown && isCardParamUp(card, place.clubId));    // both have one place, and the worse news counts
    show(_objSpLeagueOk, hasRules && isSatisfied);
    show(_objSpLeagueNg, hasRules && !isSatisfied);
    show(_objSpecialCardIcon, checkSpCard(work, place.deckId));
    show(_objFavorite, place.posNumber < 0 && work.Locked());
    show(_objEffectCLB, ExCardWork::hasClubLinkBonusKnack(work) && ExMasterCard::GetEffectClbColor(row, place.clubId).a > 0);
    if (_objOversea) {
        const bool isMarked = Qm::UserDeck::isPravelDeck(place.deckId) && Qm::CardUtil::IsOverSea(card.CardId());
        _objOversea->SetDisp(isMarked ? OverSeaIcon::GLOBAL_TYPE::GLOBAL : OverSeaIcon::GLOBAL_TYPE::JAPAN);
    }
}

Ref<FormationMainCardInfo> FormationMainFormationInfo::cardAt(std::size_t place) {
    if (place >= _objMainCards.size()) {
        const auto original = place < STARTERS ? _card : _benchCard;
        const auto copy = Spawn(*original->Owner(), original->Owner()->Parent());
        if (place < STARTERS) copy->SetSiblingIndex(0);    // who stands nearer covers the others
        copy->SetActive(true);
        _objMainCards.push_back(copy->Get<FormationMainCardInfo>());
    }
    return _objMainCards[place];
}

void FormationMainFormationInfo::Show(const UserCardIds& cards, std::uint32_t formationId, std::uint32_t deckId, std::uint32_t clubId,
                                      std::uint32_t captainPlace) {
    constexpr float ACROSS = 1 / 15.f, ALONG = 1 / 17.6f, UP = 13;    // from the formation's units to the pitch as it is drawn
    const auto formation = MasterData::Formation[formationId];
    for (std::size_t place = 0; place < cards.size(); ++place) {
        const auto card = cardAt(place);
        if (place < STARTERS)
            card->Owner()->Place().SetAnchoredPosition({float(formation.GetDispXs()[place]) * ACROSS, float(formation.GetDispYs()[place]) * ALONG + UP});
        card->setCardData({.userCardId = cards[place], .posNumber = int(place) + 1, .formationId = formationId, .deckId = deckId,
                           .clubId = clubId, .isCaptain = captainPlace == place + 1});
    }
}
