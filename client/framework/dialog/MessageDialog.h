// What the message dialog can show besides its message: looks, and extra rows for its body.
#pragma once

#include "client/Client.h"

#include "engine/text/TextLayout.h"

namespace engine { class Sprite; }

namespace MessageDialog {

constexpr int SMALL_SIZE_LINE_NUM = 3, LARGE_SIZE_LINE_NUM = 10;
constexpr float ALIGN_ANCHOR_X = 0.4f;

enum class SizeType { Default = 0, Small = 1, Large = 2, Full = 3 };

struct Option {
    bool valign = false;          // the body in the middle instead of at the top
    bool leftalign = false;
    float lineSpacing = 1;
    bool isTournament = false;

    static Option Empty() { return {}; }
    static Option Default() { return {.valign = true}; }
    static Option Spaced() { return {.valign = true, .lineSpacing = 1.2f}; }
    static Option SpacedLeft() { return {.valign = true, .leftalign = true, .lineSpacing = 1.2f}; }
};

// New rows, for DialogManager::Message::addContents. None if the layout is missing.
Ref<Object> CreateAddItem(std::string name, std::string before, std::string after);
Ref<Object> CreateAddItem(std::string name, std::string before, std::string after, bool dispArrow);
Ref<Object> CreateAddItem(std::string name, std::int64_t before, std::int64_t after);
Ref<Object> CreateAddItem(std::string name, std::int64_t before, std::int64_t after, bool dispArrow);
Ref<Object> CreateAddItem(std::string name, std::string text);
Ref<Object> CreateAddItem(std::string text, Alignment align, bool kinsoku);
Ref<Object> CreateAddItem(std::shared_ptr<Sprite> sprite);
Ref<Object> CreateAddItem(std::shared_ptr<Sprite> sprite, std::string before, std::string after);
Ref<Object> CreateAddItem(std::shared_ptr<Sprite> sprite, std::int64_t before, std::int64_t after);
Ref<Object> CreateAddItem(std::uint32_t lineSpace);

SizeType GetDialogSizeFromMessage(std::string_view message);    // by its lines

Ref<Object> AlignNaV(Ref<Object> row, float anchorX);    // where its name ends and its values begin; returns the row

}    // namespace MessageDialog
