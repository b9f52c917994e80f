/*
 * Draws the cells of the card list with far fewer drawn faces than cells. A CardListItemObj keeps
 * the card's id, sort value and marks, and a CardListItemFace draws them while the cell is in
 * sight. On each late update CardListViewRectUpdate takes faces from cells that have left the view
 * and gives them to those that have come in. A cell without a face only stores its changes; Show
 * draws them all when a face arrives.
 */
#include "client/cards/views/CardListItemObj.h"

#include "client/common/DrxCommon.h"
#include "client/common/cards/CardParams.h"
#include "client/common/cards/OwnCard.h"
#include "client/common/cards/parts/RarityStar.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/deck/DeckCards.h"
#include "client/deck/FormationDataManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/util/Texts.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/Item.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using Constants::Card::SORT;
using Qm::TextResources::GetText;

STORED(CardListItemObj)
STORED(CardListItemFace, _cardView, _imgPosition, _txtPosition, _textSingleCenter, _textTwinLeft, _textTwinRight, _rarityStar, _favicon,
       _activeFrame, _maskImage, _lockImage, _exclamationImage, _checkImage, _foot, _touchEx)
STORED(CardListViewRectUpdate, _content, _face)

// ---- The place -------------------------------------------------------------------------------------------------------

void CardListItemObj::Setup(std::uint64_t userCardId, SORT sort, CardViewType type) {
    _userCardId = userCardId;
    _sortType = sort;
    _type = type;
    // A cell may be set up again for another card, so the choice and mask of the one before are
    // cleared. The other marks stay until SetMarks.
    _marks.isSelect = _marks.isMask = false;
    if (_face) _face->Show(this);
}

void CardListItemObj::SetSortType(SORT sort) {
    if (_sortType == sort) return;
    _sortType = sort;
    // Only the value below the card depends on the sort, so the picture isn't loaded again.
    Reflesh();
}

void CardListItemObj::Reflesh() {
    if (_face) _face->ShowValue(*this);
}

void CardListItemObj::SetMarks(const CardMarks& marks) {
    // Equal marks end here, so setting them on the whole list redraws only the cells that changed.
    if (_marks == marks) return;
    _marks = marks;
    if (_face) _face->ShowMarks(marks);
}

void CardListItemObj::OnClicked(Ref<Object>) {
    // Passes the cell itself, not the face, since the face may soon belong to another cell.
    if (NotifyTarget) Send(NotifyTarget, &IEventNotify::OnClickCard, Ref<CardListItemObj>(this));
}

void CardListItemObj::OnLongTouched(Ref<Object>) {
    if (NotifyTarget) Send(NotifyTarget, &IEventNotify::OnLongTouchCard, Ref<CardListItemObj>(this));
}

// ---- What is seen ----------------------------------------------------------------------------------------------------

namespace {

// What stands below a card: one text, a label with its value, or one of the two signs.
struct Value {
    std::string label, text;
    bool isStars = false, isFavorite = false;
};

// Chooses what stands below the card for a sort. RARITY and FAVORITE give a sign instead of words.
// A result with neither text nor sign makes ShowValue hide the foot.
Value valueOf(const Qm::WorkData::Common::CardWork& card, SORT sort) {
    using enum SORT;
    using CSDEF::CARD::PARAM;
    const auto row = Qm::MasterData::Card[card.CardId()];
    const auto number = [](auto value) { return ToText(FormatValue(value)); };
    const auto param = [&](const char* textId, PARAM kind) {
        return Value{GetText(textId), number(Qm::CardUtil::GetParamsDic(card.UserCardId())[kind])};
    };
    switch (sort) {
        case RARITY: return {.isStars = true};
        case GRADE: return {"GRADE", number(row.CardGrade())};
        case STASUB: {
            // A card in the reserve is in no deck and gets an empty text, so only cards in use
            // carry a foot here.
            const auto place = ExUserWork::GetCardCategoryInDeck(Qm::WorkData::Work::User(), card.UserCardId());
            return {"", place == Constants::Card::CATEGORY::RESERVE ? "" : GetText("TXT_CARD_INFO__DECKUSED")};
        }
        case LEVEL: return {"", "Lv." + number(card.Level())};
        case TOTAL: return {"Total", number(Qm::CardUtil::GetParamsTotal(card.UserCardId()))};
        case OFFENCE: return param("TXT_CARD_PARAM__OFFENCE", PARAM::OFFENSE);
        case DEFENCE: return param("TXT_CARD_PARAM__DEFENCE", PARAM::DEFENSE);
        case POWER: return param("TXT_CARD_PARAM__POWER", PARAM::POWER);
        case TECHNIQUE: return param("TXT_CARD_PARAM__TECHNIQUE", PARAM::TECHNIQUE);
        case SPEED: return param("TXT_CARD_PARAM__SPEED", PARAM::SPEED);
        case STAMINA: return param("TXT_CARD_PARAM__STAMINA", PARAM::STAMINA);
        case POSITION: return {"", row.PosCatId() == CSDEF::CARD::ROLE4::NONE ? "" : std::string(NameOf(row.PosCatId()))};
        case TYPE: return {"", DrxCommon::getCardTypeText(row.CardType())};
        case LBCNT:
        // Both limit break sorts show the same number and differ only in the order they stand for.
        case LBPOSSIBLE: return {GetText("TXT_PC__00003"), number(card.KnackAddCnt())};
        case BORN: return {"", Qm::Util::GetDateString(row.BirthD())};
        case FAVORITE: return {.isFavorite = true};
        default: return {};
    }
}

}    // namespace

void CardListItemFace::OnCreated() { _touchEx->Longtouch().Enable = true; }

void CardListItemFace::Show(Ref<CardListItemObj> cell) {
    // Touches go to the cell that has the face now. This has to be set each time, or a reused face
    // would report to the cell it came from.
    _touchEx->NotifyTarget = cell->Owner();
    // The face may have been taken away in the middle of a touch, and that press must not carry
    // over to the new cell.
    _touchEx->Pressed = false;
    _cardView->SetType(cell->CardType());
    _cardView->SetDisp(false);                     // the card that had this face before isn't seen again
    _cardView->SetCard(cell->UserCardId());
    const bool isCard = cell->CardType() == CardViewType::CARD;
    _imgPosition->Owner()->SetActive(isCard);
    if (isCard) {
        // Only a real card has a position, so the master row is looked up for no other type.
        const auto role = Qm::MasterData::Card[Qm::CardUtil::GetCardId(cell->UserCardId())].PosCatId();
        _imgPosition->SetColor(FormationDataManager::GetRoleColor(role));
        _txtPosition->SetText(role == CSDEF::CARD::ROLE4::NONE ? "" : std::string(NameOf(role)));
    }
    ShowValue(*cell);
    ShowMarks(cell->Marks());
}

void CardListItemFace::ShowValue(const CardListItemObj& cell) {
    const auto card = Qm::CardUtil::GetUserCard(cell.UserCardId());
    Value value;
    if (cell.CardType() == CardViewType::UNIVERSAL_GLORY_CARD) {
        // For this type the cell's id is an item id, not a user card's, so the number owned comes
        // from the items. With none owned the text stays empty and the foot is hidden.
        const auto have = Qm::ItemUtil::GetRewardHaveNum(Qm::ItemUtil::CATE::ITEM, std::uint32_t(CSDEF::ITEM::CATE::UNIVERSAL_GLORY),
                                                         std::uint32_t(cell.UserCardId()));
        if (have.num) value.text = "x " + std::to_string(have.num);
    } else if (card.Exists()) {
        value = valueOf(card, cell.SortType());
        _cardView->SetKira(card.IsKira());
    }
    // A label moves the value to the right half: GRADE fills left and right, while LEVEL has no
    // label and stands in the middle. The texts not in use are emptied, as a reused face may still
    // hold old ones.
    const bool isTwin = !value.label.empty();
    _foot->SetActive(!value.text.empty() || value.isStars || value.isFavorite);
    _textSingleCenter->SetText(isTwin ? "" : value.text);
    _textTwinLeft->SetText(value.label);
    _textTwinRight->SetText(isTwin ? value.text : "");
    _rarityStar->Owner()->SetActive(value.isStars);
    if (value.isStars) _rarityStar->SetCardRarity(card.CardId(), card.IsKira());
    _favicon->Owner()->SetActive(value.isFavorite);
    // Set even while the icon is hidden; the card's Locked state decides between the two colours.
    _favicon->SetColor(ToColor(card.Locked() ? "#ffc53d" : "#35508f"));
}

void CardListItemFace::ShowMarks(const CardMarks& marks) {
    _activeFrame->SetActive(marks.isSelect);
    _checkImage->SetActive(marks.isCheck);
    _maskImage->SetActive(marks.isMask);
    _lockImage->SetActive(marks.isLock);
    _exclamationImage->SetActive(marks.isExclamation);
}

void CardListViewRectUpdate::OnLateUpdate() {
    const auto& content = _content->Place();
    // Seen from the content's upper edge, where its cells are placed from.
    const float top = content.AnchoredPosition().y, bottom = top + Place().Size().y;
    const float upper = content.Area().max.y;
    std::vector<Ref<CardListItemObj>> arrived;
    _content->EachChild([&](Object& child) {
        const auto cell = child.Get<CardListItemObj>();
        if (!cell) return;
        // Turns the cell's upward y into a distance down from the upper edge. half is the full
        // height, so a cell gets its face half a cell early: one 100 high, with its middle at
        // 1190, already counts in a view ending at 1100, since 1190 - 100 is less.
        const float middle = upper - child.Place().Position().y, half = child.Place().Size().y;    // with some room around
        const bool isInView = child.IsActive() && middle + half > top && middle - half < bottom;
        // Nothing to do if the cell has a face and needs one, or has none and needs none. That is
        // the usual case, so a still list costs only this check.
        if (isInView == bool(cell->_face)) return;
        // Arriving cells wait until the loop is over, so that faces given up by cells later in the
        // order can still be used for them.
        if (isInView) return arrived.push_back(cell);
        // The cell forgets the face at once, so later changes to its marks or value can't draw on
        // another card's face. An inactive cell gives its face up too.
        const auto face = std::exchange(cell->_face, nullptr);
        face->Owner()->SetActive(false);
        _spare.push_back(face);
    });
    for (const auto cell : arrived) {
        Ref<CardListItemFace> face;
        while (!face && !_spare.empty()) face = _spare.back(), _spare.pop_back();
        if (face) face->Owner()->SetParent(cell->Owner(), Keep::LOCAL);
        else face = Spawn(*_face->Owner(), cell->Owner())->Get<CardListItemFace>();
        face->Owner()->SetActive(true);
        cell->_face = face;
        // Draws everything anew, since the face may still show its former card and the cell may
        // have changed while it had none.
        face->Show(cell);
    }
}
