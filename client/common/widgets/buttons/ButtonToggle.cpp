/*
 * Keeps a set of ButtonSwitch in step: a tapped one reports its index, and ChangeButton() turns
 * that one on and the others off.
 */
#include "client/common/widgets/buttons/ButtonToggle.h"

STORED(ButtonToggle, datas, onToggleChanged)

void ButtonToggle::Init() {
    _indexActive = 0;
    for (int i = 0; i < int(datas.size()); ++i) {
        const auto& [button, isActive] = datas[std::size_t(i)];
        // Empty entries are skipped but still counted, so an index is the place in datas.
        if (!button) continue;
        button->ChangeState(isActive ? ButtonSwitch::STATE::ON : ButtonSwitch::STATE::OFF);
        button->SetUpButtonToggle(i, {this, &ButtonToggle::ChangeButton});
    }
}

void ButtonToggle::ChangeButton(int index) {
    _indexActive = index;
    for (int i = 0; i < int(datas.size()); ++i)
        if (const auto button = datas[std::size_t(i)].buttonSwitch)
            button->ChangeState(i == index ? ButtonSwitch::STATE::ON : ButtonSwitch::STATE::OFF);
    // Comes last, so that listeners find the new index and the switches already changed.
    onToggleChanged.Call(this);
}
