/*
 * Looks up the text of a key and writes it to one target, at start and whenever the key changes.
 */
#include "client/common/labels/TextReplace.h"

#include "client/framework/text/Kinsoku.h"
#include "client/framework/text/TextResources.h"
#include "engine/ui/Text.h"

STORED(TextReplace, _targetText, _targetKinsoku, _textKey, _useBundle)

void TextReplace::OnCreated() {
    // A target that was set by hand turns the search off for both.
    if (_targetText || _targetKinsoku) return;
    _targetKinsoku = Owner()->Get<Kinsoku>();
    _targetText = Owner()->Get<Text>();
}

void TextReplace::SetTextKey(std::string key) {
    if (key == _textKey) return;
    _textKey = std::move(key);
    show();
}

void TextReplace::show() {
    // While disabled, a new key is stored but not shown.
    if (!IsEnabled() || !(_targetText || _targetKinsoku)) return;
    const std::string text = Qm::TextResources::GetText(_textKey, _useBundle);
    if (_targetKinsoku) _targetKinsoku->SetText(text);
    else _targetText->SetText(text);
}
