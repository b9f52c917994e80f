// The supporters: whom the player supports, who supports the player, and a search by the number that each player has.
#pragma once

#include "client/profile/supporters/SupportWindowUserPlate.h"

class SupporterMainScrollRect;
namespace engine { class Button; class CanvasGroup; class InputField; class Slider; }

class SupporterMainBaseObj : public Component, public SupportWindowUserPlate::ISupportWindowPlateNotify {
    COMPONENT(SupporterMainBaseObj, Component)

    Ref<SupporterMainScrollRect> _supportList, _supporterList;
    Ref<Object> _supportOn, _supporterOn;
    Ref<Button> _supportOff, _supporterOff;
    Ref<Image> _itemIcon;
    Ref<Text> _txtPlayerId, _txtLoginBonus, _txtMutualNum, _txtSupportNum, _txtSupporterNum, _txtEmpty;
    Ref<Slider> _loginBonus;
    Ref<InputField> _ipfSearch;
    Ref<CanvasGroup> _top;

    bool _bSupport = true;
    Counted _busy;
    Counted::Hold _leaving;

    void OnUpdate() override;
    void showTab();
    void switchTab(bool isSupport);
    void showNumbers();
    Routine showLists();
    Routine search(Counted::Hold busy);
    Routine support(std::uint64_t userId, Counted::Hold busy);

    void OnClickSupportOff() { switchTab(true); }
    void OnClickSupporterOff() { switchTab(false); }
    void OnClickCopy();
    void OnClickSearch();
    void OnValueChangeSearchText();
    void OnClickHelp();

public:
    Routine Init(Ref<Object> plateBlueprint);
    Routine Explain();                                 // the first time
    bool IsBusy() const { return !_busy.IsFree(); }
    void OnClickBack();
    void OnPlateButtonClickedNotify(std::uint64_t userId) override;

    static std::string CleanPlayerId(const std::string& written);    // digits and dashes, also from wide digits
    static std::string ToPlayerId(const std::string& written);       // "100-000-001"; empty if it isn't one
};
