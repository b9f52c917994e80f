// Gives materials that came with downloaded content a shader that there is.
#pragma once

#include "client/Client.h"

class MaterialRetouch : public Component {
    COMPONENT(MaterialRetouch, Component)

    void OnStart() override;

public:
    static std::string GetShader(const std::string& shaderName);       // itself, or the plain one
};
