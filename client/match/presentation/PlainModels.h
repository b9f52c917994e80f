// A pitch, a ball and figures made in code: they stand for models that a match doesn't have.
#pragma once

#include "client/Client.h"
#include "engine/data/Geometry.h"

namespace match::PlainModels {

void AddPitch(Ref<Object> root);
void AddBall(Ref<Object> ball);
void AddFigure(Ref<Object> player, Color shirt);    // on his bones

}    // namespace match::PlainModels
