// Colours of an object's pictures and texts together with all below it, hidden ones too.
#pragma once

#include "client/Client.h"
#include "engine/data/Geometry.h"

void SetTreeColors(Ref<Object> top, Color image, Color text);
void BrightenTree(Ref<Object> top, float factor);      // red, green and blue, up to full light
