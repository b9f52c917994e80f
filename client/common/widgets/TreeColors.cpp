/*
 * Walks the graphics of a tree and chooses by kind which to change; other kinds keep their colour,
 * and BrightenTree leaves sprite renderers alone.
 */
#include "client/common/widgets/TreeColors.h"

#include "engine/effect/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

void SetTreeColors(Ref<Object> top, Color image, Color text) {
    if (!top) return;
    for (const auto graphic : top->GetBelow<Graphic>(Among::ALL)) {
        if (graphic.As<Text>()) graphic->SetColor(text);
        else if (graphic.As<Image>() || graphic.As<SpriteRenderer>()) graphic->SetColor(image);
    }
}

void BrightenTree(Ref<Object> top, float factor) {
    if (!top) return;
    for (const auto graphic : top->GetBelow<Graphic>(Among::ALL)) {
        if (!graphic.As<Text>() && !graphic.As<Image>()) continue;
        const auto [r, g, b, a] = graphic->GetColor();
        // The cap can't be undone: 0.8 doubled stops at 1 and halves to 0.5, whereas 0.8 halved
        // and then doubled is 0.8 again.
        graphic->SetColor({std::min(r * factor, 1.f), std::min(g * factor, 1.f), std::min(b * factor, 1.f), a});
    }
}
