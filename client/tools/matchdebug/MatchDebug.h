// What match code may call to show markers, lines, labels and times over a match. Nothing of it is built in: any arguments
// do, and nothing happens.
#pragma once

#include "client/Client.h"

namespace engine { class Material; }

namespace match {

namespace debug {

ENUM(LabelAlign, Center, Up, Down, Left, Right)
enum class LogTarget {};

struct Nothing { constexpr void operator()(auto&&...) const {} };

inline constexpr Nothing Init, Quit, DumpObjects, DrawGUILog, EditLogEnabled, QuitMarker, EditMarkerEnabled, InitTick,
    SetAABB, SetArrow, Assert, If, SetLabelCursor, Label, Image, SetDrawGUILogEnabled, Log, Warning, Error, SetLogEnabled,
    SetMarker, SetLine, SetSideLine, EnableMultiView, SetTick, AddTick, Tick, SetZigZag;

}    // namespace debug

ENUM(BlendMode, Opaque, Cutout, Fade, Transparent)

namespace debugMaterialEx {

void SetBlendMode(Material& material, BlendMode mode);

}    // namespace debugMaterialEx

}    // namespace match
