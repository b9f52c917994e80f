/*
 * Keeps which way to search is chosen and what is typed, and leaves the search itself to whoever
 * has set Searched. Yes closes the dialog before it calls Searched, so that the callback can open
 * it again with the warning. The warning's opacity is the frame counter, which OnUpdate runs down.
 */
#include "client/tools/viewer/CardSelectDialog.h"

#include "client/tools/viewer/Widgets.h"
#include "engine/text/Number.h"
#include "engine/ui/InputField.h"

namespace model_viewer {

STORED(CardSelectDialog, _seasonField, _clubField, _cardField, _modeObjects, _warningText)
HANDLERS(CardSelectDialog, OnClickMode, OnClickYes, OnClickNo)

namespace {

constexpr int SEEN = 255;

std::uint32_t read(Ref<InputField> field) { return ReadNumber<std::uint32_t>(field->GetText()).value_or(0); }

}    // namespace

std::uint32_t CardSelectDialog::CardId() const { return read(_cardField); }
std::uint32_t CardSelectDialog::SeasonId() const { return read(_seasonField); }
std::uint32_t CardSelectDialog::ClubId() const { return read(_clubField); }

void CardSelectDialog::Open(bool hasFoundNothing) {
    _frame = hasFoundNothing ? SEEN : 0;
    Owner()->SetActive(true);
    // Step 0 is there to bring the visible fields in line with the mode kept.
    OnClickMode(0);
}

void CardSelectDialog::OnClickMode(int step) {
    _mode = Around(_mode, step, _modeObjects.size());
    for (std::size_t i = 0; i < _modeObjects.size(); ++i) _modeObjects[i]->SetActive(i == _mode);
}

void CardSelectDialog::OnClickYes() {
    Owner()->SetActive(false);
    Searched();
}

void CardSelectDialog::OnUpdate() {
    // From 255 the warning is gone after 64 updates.
    constexpr int STEP = 4;
    _frame = std::max(0, _frame - STEP);
    _warningText->SetAlpha(float(_frame) / SEEN);
}

}    // namespace model_viewer
