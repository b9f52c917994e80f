/*
 * Passes texts on to labels; the badge also hides its image while its text is empty, and applies
 * this to its initial text when created.
 */
#include "client/common/cards/parts/Preferred.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(PreferredBadge, _image, _text)
STORED(PreferredCampaign, _textObj)

void PreferredBadge::OnCreated() { SetText(GetText()); }
const std::string& PreferredBadge::GetText() const { return _text->GetText(); }

void PreferredBadge::SetText(std::string text) {
    // Has to come before the text is moved away in the next line.
    _image->SetEnabled(!text.empty());
    _text->SetText(std::move(text));
}

const std::string& PreferredCampaign::GetText() const { return _textObj->GetText(); }
void PreferredCampaign::SetText(std::string text) { _textObj->SetText(std::move(text)); }
