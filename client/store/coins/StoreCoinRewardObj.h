// After a match: the coins that it has brought, reason by reason, while the player's own count up to what there is now.
#pragma once

#include "client/framework/dialog/PopupBase.h"

#include <cstdint>
#include <string>

namespace engine { class Image; class ScrollView; class Sprite; class Text; }
class NumberPlate;

class StoreCoinRewardObj : public PopupBase {
    COMPONENT(StoreCoinRewardObj, PopupBase)

public:
    struct ItemParam {
        enum class Type { Nonmal = 0, Title = 1 } type{};
        std::string text;
        int value = 0;
    };
    struct DataParam {
        std::uint32_t storeId = 0;                 // whose coins they are
        std::uint32_t height = 0;                  // of the list; 0: the usual one
        int initTotalValue = 0;                    // what the player had before
        std::string title = {};                    // else it's the coin's name
        std::vector<ItemParam> itemList = {};
    };

    void Open(DataParam data, Callback<> callbackOnBackKey = {});
    void Close();
    void Skip() { _skipRequest = IsBusy(); }       // shows all at once
    bool IsOpened() const { return _isOpened; }
    bool IsBusy() const { return !_busy.IsFree(); }    // still counting
    void OnBackKeyRecieved() override;

private:
    Ref<Object> _root, _rectList, _normalItemBlueprint, _titleItemBlueprint;
    Ref<ScrollView> _list;
    Ref<Text> _rewardListTitle;
    Ref<NumberPlate> _rewardTotalNum, _allTotalNum;
    Ref<Image> _rewardTotalIcon, _allTotalIcon, _titleBG, _frame;
    std::shared_ptr<Sprite> _frameNormal, _frameTournament, _iconSprite;

    DataParam _dataParam;
    Callback<> _callbackOnBackKey;
    Counted _busy;
    bool _isOpened = false, _skipRequest = false;
    double _nextSound = 0;

    void OnCreated() override;
    void OnUpdate() override;
    Routine mainControllProc();
    Routine countUp(ItemParam item);
    Routine pause(float seconds);
    Ref<Object> addRow(const Object& blueprint, const std::string& text);
};
