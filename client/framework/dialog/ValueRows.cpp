/*
 * Writes ready-made texts into the rows of a change; the callers do the formatting. Layouts may
 * leave out the after text and the arrow of a name row.
 */
#include "client/framework/dialog/ValueRows.h"

#include "client/framework/ui/ShowSprite.h"
#include "engine/ui/Text.h"

STORED(NameBeforeAfterValue, _name, _before, _after, _arrow)
STORED(IconBeforeAfterValue, _icon, _before, _after)

void NameBeforeAfterValue::Set(const std::string& name, const std::string& before, const std::string& after) {
    _name->SetText(name);
    _before->SetText(before);
    if (_after) _after->SetText(after);
}

void NameBeforeAfterValue::SetArrow(bool shown) {
    if (_arrow) _arrow->SetActive(shown);
}

// Both sides meet at one anchor: with 0.4, the name's right anchor and the left anchor of the
// values' parent both become 0.4. The y anchors stay.
void NameBeforeAfterValue::SetBorder(float anchorX) {
    Placement& name = _name->Owner()->Place();
    Placement& values = _before->Owner()->Parent()->Place();
    name.SetAnchors(name.AnchorMin(), {anchorX, name.AnchorMax().y});
    values.SetAnchors({anchorX, values.AnchorMin().y}, values.AnchorMax());
}

void IconBeforeAfterValue::Set(std::shared_ptr<Sprite> icon, const std::string& before, const std::string& after) {
    Qm::ShowSprite(_icon, std::move(icon));
    _before->SetText(before);
    _after->SetText(after);
}
