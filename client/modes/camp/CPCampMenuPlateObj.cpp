/*
 * Shows one item of the shop. Setup fills in what stays the same, from the practice table or from
 * the reward itself; CheckHaveCoinNum sets what changes with coins and purchases. Setup has to
 * come first, because the check looks up the item by the id kept there.
 */
#include "client/modes/camp/CPCampMenuPlateObj.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/Constants.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Store.h"
#include "client/modes/camp/CPCommon.h"
#include "client/store/coins/CoinStoreCommon.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

STORED(CPCampMenuPlateObj, _button, _baseImage, _priceBaseImage, _iconImage, _nameText, _explainText, _restText, _prefixText, _priceText, _prefix, _alertText,
       _soldOutMask)
HANDLERS(CPCampMenuPlateObj, OnPlateClicked)

using namespace Qm;
using CSDEF::CAMP::PRACTICE_CAT;

void CPCampMenuPlateObj::Setup(std::uint32_t itemId, Callback<std::uint32_t> onClicked) {
    _itemId = itemId;
    _onClicked = std::move(onClicked);
    const auto item = MasterData::CoinStoreItem[itemId];
    // For this category RewardCat2 is the key of a practice, not of a thing to own.
    if (item.RewardCat1() == CSDEF::REWARD::CATE::CAMP) {
        const auto practice = MasterData::CoinStorePracticeItem[item.RewardCat2()];
        _nameText->SetText(practice.Name());
        _explainText->SetText(practice.Desc());
        _baseImage->SetValue(practice.PracticeCat() == PRACTICE_CAT::SENSE_LOTTERY ? 1 : practice.PracticeCat() == PRACTICE_CAT::SKILL_UP ? 2 : 0);
        // The number is padded to four digits: 7 gives CP_ico_practice_0007.
        ShowPicture(_iconImage, TextureLoader::AgentBase::Load(CPCommon::BUNDLE_PATH, Format("CP_ico_practice_{0:d4}", item.RewardCat2())));
    } else {
        _nameText->SetText(CoinStoreCommon::GetPurchaseItemName(itemId));
        // False and true serve as picture 0 and 1: 1 if the item has a plate name.
        _baseImage->SetValue(!item.PlateName().empty());
        ShowPicture(_iconImage, TextureLoader::IconAgent::Load(item.RewardCat1(), item.RewardCat2(), item.RewardCat3()));
    }
    _prefix->SetActive(!item.PrefixText().empty());
    _prefixText->SetText(item.PrefixText());
    _priceText->SetText(std::to_string(item.Price()));
}

void CPCampMenuPlateObj::CheckHaveCoinNum(std::uint32_t totalCoinNum) {
    const int rest = CoinStoreCommon::GetExchangeTimeNum(_itemId);         // -1: no limit
    _soldOut = rest == 0;
    // Sold out goes before short of coins, so the two marks never show together. At a price of 30,
    // 20 coins are short with a rest of 2 or -1, but not with 0; exactly 30 are enough.
    const bool isShort = !_soldOut && totalCoinNum < MasterData::CoinStoreItem[_itemId].Price();
    _restText->SetText(rest > 0 ? Format(TextResources::GetText("TXT_ST__00068"), rest) : "");
    _priceBaseImage->SetValue(isShort);
    _priceText->SetColor(isShort ? Constants::Menu::Common::DEFAULT_MINUS_VALUE_COLOR : Color());
    _alertText->SetActive(isShort);
    _soldOutMask->SetActive(_soldOut);
    // Being short of coins doesn't lock the button, only being sold out does.
    _button->SetEnabled(!_soldOut);             // it keeps its look below the stamp
}
