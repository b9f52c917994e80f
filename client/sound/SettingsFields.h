// The fields of the settings as the three kinds of sound tables store them.
#pragma once

#include "client/sound/AudioSettings.h"

#include <span>
#include <variant>

namespace Tonvi {

template <class Settings>
struct SettingsField {
    std::string_view key;        // in JSON
    std::string_view element;    // in XML
    std::variant<std::string Settings::*, std::vector<std::string> Settings::*, float Settings::*, int Settings::*,
                 bool Settings::*, BEHAVIOR Settings::*> at;
    int since = 1;               // the first version of binary tables that has it
};

// In the order of binary tables; the name comes first.
template <class Settings> std::span<const SettingsField<Settings>> FieldsOf();
template <> std::span<const SettingsField<AudioMasterSettings>> FieldsOf();
template <> std::span<const SettingsField<AudioCategorySettings>> FieldsOf();
template <> std::span<const SettingsField<AudioLabelSettings>> FieldsOf();

}    // namespace Tonvi
