// Cards as they stand in a deck: on the pitch, on the bench, among the reserves.
#pragma once

#include "client/common/cards/CardFilter.h"
#include "client/deck/DeckPanels.h"

class CardView;
class OverSeaIcon;
namespace FormationDataManager { struct DeckData; }

// One card, or an empty place.
class FormationMainCardInfo : public Component {
    COMPONENT(FormationMainCardInfo, Component)

    Ref<CardView> _objCardView;
    Ref<Image> _imgFrame, _objEffectCLB;
    Ref<Object> _objSelected, _objDisabled, _objParamDown, _objParamUp, _objFavorite, _objNotFavorite, _objSpLeagueOk,
        _objSpLeagueNg, _objSpecialCardIcon, _objCardInfo, _objCaptain;
    Ref<OverSeaIcon> _objOversea;
    Ref<Text> _txtPosition, _txtName, _txtLevel, _txtTotalParam, _txtTotalEtc;

    void showEmpty(CSDEF::CARD::ROLE role, bool isOnPitch);

public:
    struct Place {
        std::uint64_t userCardId = 0;              // 0: nobody stands there
        int posNumber = -1;                        // from 1 on; behind the eleven comes the bench, and reserves have none
        std::uint32_t formationId = 0, deckId = 0, clubId = 0;
        bool isCaptain = false;
        Constants::Card::SORT sort{};              // what else is told of it, in lists that are sorted by that
        bool isEnemy = false;

        static Place Of(const FormationDataManager::DeckData& deck, int posNumber);    // who stands there; 0: nowhere
    };
    void setCardData(const Place& place);
    void dragCardStart();                          // it is lifted: only its place is left, until Redraw
    void Redraw() { setCardData(Place(_place)); }
    std::uint64_t TargetUserCardId() const { return _place.userCardId; }
    int PosNumber() const { return _place.posNumber; }
    Ref<Object> Effect() const;                    // the glow of who likes the club
    void SetSelected(bool on);
    void SetDisabled(bool on);

private:
    Place _place;
};

// A whole deck. The formation's row says where the eleven stand.
class FormationMainFormationInfo : public Component {
    COMPONENT(FormationMainFormationInfo, Component)

    Ref<FormationMainCardInfo> _card, _benchCard;  // that all are copies of
    Ref<Object> _objBackEffect;                    // where the glows of the eleven lie, behind all cards
    std::vector<Ref<FormationMainCardInfo>> _objMainCards;

    Ref<FormationMainCardInfo> cardAt(std::size_t place);

public:
    // The place says what all have in common.
    void Show(const FormationDataManager::UserCardIds& cards, std::uint64_t captain, FormationMainCardInfo::Place place);
    const std::vector<Ref<FormationMainCardInfo>>& Cards() const { return _objMainCards; }
};

namespace FormationDataManager {

Color GetRoleColor(CSDEF::CARD::ROLE4 role);
Vec2 PlaceOnPitch(std::uint32_t formationId, std::size_t place);               // from the middle of the picture BackGround/pitch
bool isCardParamUp(const LocalCardData::LocalCard& card, std::uint32_t clubId);    // a sense of it likes the club

}    // namespace FormationDataManager
