/*
 * Chooses the look anew each time it is enabled, by the saved language. Both looks hold the same
 * text, so switching needs no new value.
 */
#include "client/common/labels/SwitchRestValue.h"

#include "client/storage/LocalSaveData.h"
#include "engine/ui/Text.h"

STORED(SwitchRestValue, _defaultObj, _switchObj, _defaultValueText, _switchValueText, _langList)

void SwitchRestValue::OnEnabled() {
    const auto language = Qm::LocalSaveData::LoadLanguage();
    // NONE keeps the default look, even if the list has it.
    show(language != CSDEF::OPTION::LANGUAGE::NONE && std::ranges::find(_langList, language) != _langList.end());
}

void SwitchRestValue::show(bool isSwitch) {
    _isSwitch = isSwitch;
    _defaultObj->SetActive(!isSwitch);
    _switchObj->SetActive(isSwitch);
}

// Either text would do, as SetText writes to both.
const std::string& SwitchRestValue::GetText() const { return _defaultValueText->GetText(); }

void SwitchRestValue::SetText(const std::string& text) {
    _defaultValueText->SetText(text);
    _switchValueText->SetText(text);
}
