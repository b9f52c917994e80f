#include "client/framework/text/Kinsoku.h"

#include "engine/ui/Text.h"

STORED(Kinsoku)

void Kinsoku::SetText(std::string text) { Owner()->Get<Text>()->SetText(std::move(text)); }
