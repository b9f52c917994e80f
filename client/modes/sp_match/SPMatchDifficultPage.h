// The difficulties of a group of special matches: what each costs, and what for the cards it can bring.
#pragma once

#include "client/modes/sp_match/SPMatchRows.h"

namespace engine { class ScrollView; }

class SPMatchDifficultPage : public Component {
    COMPONENT(SPMatchDifficultPage, Component)

    Ref<Text> _txtGroupName, _txtLimitTime;
    Ref<Image> _imgHeader;
    Ref<CommonCampaignInfo> _objCampaign;
    Ref<ScrollView> _scrSecond;
    Ref<Object> _objLoopTopSecond;
    Ref<SPMatchDifficultInfo> _objLoopItemSecond;
    Ref<Object> _objItemListTop, _objItemListLoopTop;      // what the player has of it
    Ref<SPMatchItemInfo> _objItemListLoopItem;

    Running _corDifficultLimitTime;

    void showItemList(std::uint32_t groupId);

public:
    Routine Init(std::uint32_t groupId, Callback<std::uint32_t> chosen);       // of one that is open
};
