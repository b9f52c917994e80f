/*
 * Makes extra rows for the body of a message dialog and picks a dialog size from a message. Each
 * row is spawned from a layout, filled through the component that the layout carries, and returned
 * as an object. Overloads that take numbers turn them into text first. If a layout can't be
 * loaded, the empty reference is passed on in place of a row.
 */
#include "client/framework/dialog/MessageDialog.h"

#include "client/framework/dialog/ValueRows.h"
#include "client/framework/text/FontManager.h"
#include "client/framework/text/Kinsoku.h"
#include "client/framework/ui/ShowSprite.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/Resources.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"

namespace MessageDialog {

namespace {

template <class T = Component>
Ref<T> makeRow(const std::string& layout) {
    const auto blueprint = Resources::Load<Blueprint>("UI/BasicMessageDialog/" + layout);
    return blueprint ? Spawn(*blueprint)->Get<T>() : Ref<T>();
}

// An empty reference has to be caught here, since it has no owner to ask for.
Ref<Object> ownerOf(Ref<Component> row) { return row ? row->Owner() : Ref<Object>(); }

Ref<Object> valueRow(const std::string& layout, const std::string& name, const std::string& before, const std::string& after) {
    const auto row = makeRow<NameBeforeAfterValue>(layout);
    if (row) row->Set(name, before, after);
    return ownerOf(row);
}

}    // namespace

Ref<Object> CreateAddItem(std::string name, std::string before, std::string after) {
    return valueRow("NameBeforeAfterValue", name, before, after);
}

Ref<Object> CreateAddItem(std::string name, std::string before, std::string after, bool dispArrow) {
    const auto row = valueRow("NameBeforeAfterValue2", name, before, after);
    // valueRow hands back the object, so the component has to be fetched again to set the arrow.
    if (row) row->Get<NameBeforeAfterValue>()->SetArrow(dispArrow);
    return row;
}

Ref<Object> CreateAddItem(std::string name, std::int64_t before, std::int64_t after) {
    return CreateAddItem(name, std::to_string(before), std::to_string(after));
}

Ref<Object> CreateAddItem(std::string name, std::int64_t before, std::int64_t after, bool dispArrow) {
    return CreateAddItem(name, std::to_string(before), std::to_string(after), dispArrow);
}

Ref<Object> CreateAddItem(std::string name, std::string text) { return valueRow("NameTextValue", name, text, ""); }

Ref<Object> CreateAddItem(std::string text, Alignment align, bool kinsoku) {
    const auto row = makeRow<TextMultiLang>("AppendText");
    if (!row) return {};
    row->SetAlign(align);
    if (kinsoku) GetOrAdd<Kinsoku>(row->Owner())->SetText(text);
    else row->SetText(text);
    return row->Owner();
}

Ref<Object> CreateAddItem(std::shared_ptr<Sprite> sprite) {
    const auto row = makeRow<Image>("AppendImage");
    if (row) Qm::ShowSprite(row, sprite);
    return ownerOf(row);
}

Ref<Object> CreateAddItem(std::shared_ptr<Sprite> sprite, std::string before, std::string after) {
    const auto row = makeRow<IconBeforeAfterValue>("IconBeforeAfterValue");
    if (row) row->Set(sprite, before, after);
    return ownerOf(row);
}

Ref<Object> CreateAddItem(std::shared_ptr<Sprite> sprite, std::int64_t before, std::int64_t after) {
    return CreateAddItem(sprite, std::to_string(before), std::to_string(after));
}

Ref<Object> CreateAddItem(std::uint32_t lineSpace) {
    const auto row = makeRow<LayoutElement>("LayoutEmptyLine");
    // A height in layout units, not a number of lines: 20 asks for at least 20 units.
    if (row) row->SetMinHeight(float(lineSpace));
    return ownerOf(row);
}

SizeType GetDialogSizeFromMessage(std::string_view message) {
    // Only line breaks count, not lines that wrap. Two breaks make 3 lines and give Small, three
    // make 4 and give Default, ten make 11 and give Large. An empty message counts as one line.
    const auto lines = std::ranges::count(message, '\n') + 1;
    return lines <= SMALL_SIZE_LINE_NUM ? SizeType::Small : lines <= LARGE_SIZE_LINE_NUM ? SizeType::Default : SizeType::Large;
}

Ref<Object> AlignNaV(Ref<Object> row, float anchorX) {
    // A row without these values, or no row at all, comes back as it was, so the call can be
    // wrapped around CreateAddItem.
    if (auto values = row ? row->Get<NameBeforeAfterValue>() : nullptr) values->SetBorder(anchorX);
    return row;
}

}    // namespace MessageDialog
