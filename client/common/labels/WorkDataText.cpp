/*
 * Reads the value once, at start; later changes don't reach the text.
 */
#include "client/common/labels/WorkDataText.h"

#include "client/workdata/WorkData.h"
#include "engine/ui/Text.h"

STORED(WorkDataText, path)

void WorkDataText::OnStart() { Owner()->GetAbove<Text>()->SetText(Qm::WorkData::Work::Instance().GetStr(path)); }
