// Which packs of stamps are listed. What is switched here counts once the player has confirmed it.
#pragma once

#include "client/directory/StampPacks.h"
#include "client/framework/dialog/DialogBase.h"

// One pack, by the picture that stands for it. It is dark while it's off.
class SCDialogCategoryElementObj : public Component {
    COMPONENT(SCDialogCategoryElementObj, Component)

    Ref<Image> icon, button;
    Ref<Object> _mark;

    std::uint32_t _packId = 0;
    Callback<std::uint32_t, bool> _callback;
    bool _isActive = true;

    void OnClick();

public:
    void Init(std::uint32_t packId, Callback<std::uint32_t, bool> callback);    // told of each change by the player
    void SetPackActive(bool isActive);
};

class SCDialogCategoryObj : public DialogBase {
    COMPONENT(SCDialogCategoryObj, DialogBase)

    Ref<SCDialogCategoryElementObj> element;               // that all are copies of

    StampPacks::States _statePackBefore, _statePackAfter;  // confirmed, and as they are while it's open
    std::map<std::uint32_t, Ref<SCDialogCategoryElementObj>> _elements;

    void OpenPreProcess() override;
    void OnBackKey() override { OnClickButtonCancel(); }
    void setPack(std::uint32_t packId, bool isActive);
    void close(const char* sound);

    void OnClickButtonFilterAll(bool isActive);
    void OnClickButtonOK();
    void OnClickButtonCancel();

public:
    Routine Init(bool isSetParent = true) override;
    const StampPacks::States& GetStatePack() const { return _statePackBefore; }
    bool IsFilter() const;                                 // some are off
};
