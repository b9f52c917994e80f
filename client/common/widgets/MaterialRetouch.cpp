/*
 * Checks the shaders of the graphics below its object once, at the start. The name is changed in
 * the material itself, so whatever shares that material is affected too.
 */
#include "client/common/widgets/MaterialRetouch.h"

#include "engine/render/Material.h"
#include "engine/ui/Graphic.h"

STORED(MaterialRetouch)

void MaterialRetouch::OnStart() {
    for (const auto graphic : Owner()->GetBelow<Graphic>())
        if (const auto& material = graphic->GetMaterial()) material->Shader = GetShader(material->Shader);
}

std::string MaterialRetouch::GetShader(const std::string& shaderName) {
    if (Material::HasShader(shaderName)) return shaderName;
    Log("Shader:" + shaderName + " is not found.");
    return std::string(Material::PLAIN);
}
