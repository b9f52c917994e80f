/*
 * Copies its fields into the material on each late update, so values that other code sets there
 * for these layers or the mask colour are overwritten.
 */
#include "client/common/widgets/MaskedMultiTexComponent.h"

STORED(MaskedMultiTexComponent, MainTexOffset, SubTexOffset, MainTexScale, SubTexScale, MaskColor, Material)
STORED(MaskedMultiTexComponentPravel)

void MaskedMultiTexComponent::OnLateUpdate() {
    if (!Material) return;
    auto& main = Material->Layers[std::string(engine::Material::MAIN)];
    main.offset = MainTexOffset;
    main.scale = MainTexScale;
    auto& sub = Material->Layers["_SubTex"];
    sub.offset = SubTexOffset;
    sub.scale = SubTexScale;
    Material->Colors["_MaskColor"] = MaskColor;
}
