/*
 * Resolves a text id once per Set, fills in the arguments, and gives the same string to the listed
 * widgets, held directly or found on objects.
 */
#include "client/framework/text/TextInfo.h"

#include "client/framework/text/TextResources.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

namespace Qm::TextInfo {

std::string Replace::str() const {
    const std::string text = TextResources::GetText(id);
    if (args.empty()) return text;
    std::vector<FormatValue> values;
    for (auto& arg : args) std::visit([&](auto& value) { values.emplace_back(value); }, arg);
    return FormatAll(text, values.data(), values.size());
}

void Replace::Set() const {
    const std::string text = str();
    for (auto object : objList)
        if (auto widget = object ? object->Get<Text>() : nullptr) widget->SetText(text);
    for (auto widget : textList)
        if (widget) widget->SetText(text);
}

void Replace::SetArgs(std::vector<Arg> newArgs) {
    if (!newArgs.empty()) args = std::move(newArgs);
}

void List::Set() const {
    // Runs in ascending order of the keys, so a widget listed under two of them ends with the text
    // of the later one.
    for (auto& [id, replace] : dic) replace.Set();
}

}    // namespace Qm::TextInfo
