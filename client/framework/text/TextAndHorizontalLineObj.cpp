/*
 * Tries each frame to find the label's text and, once there is one, sets the group's spacing from
 * its length and stops trying.
 */
#include "client/framework/text/TextAndHorizontalLineObj.h"

#include "client/common/labels/TextReplace.h"
#include "client/framework/text/TextResources.h"
#include "engine/text/Characters.h"
#include "engine/ui/LineGroup.h"
#include "engine/ui/Text.h"

STORED(TextAndHorizontalLineObj, _layoutGroup, _labelText)

// The text may come later than the heading.
void TextAndHorizontalLineObj::OnUpdate() {
    const auto replace = !_setting && _labelText ? _labelText->Owner()->Get<TextReplace>() : nullptr;
    if (!replace || !Qm::TextResources::IsExistKey(replace->TextKey())) return;
    const auto length = CountCharacters(Qm::TextResources::GetText(replace->TextKey()));
    if (length == 0) return;
    // Five units per character and five more, so 4 characters give a spacing of 25.
    _layoutGroup->SetSpacing(float(length) * 5 + 5);
    _setting = true;
}
