/*
 * Fills a list with one row for each name, marks the selected one and reports each click to
 * whoever opened it. The choice is reported at once; the button that closes the list only hides
 * it.
 */
#include "client/options/OptionPicker.h"

#include "client/sound/Sound.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

using Qm::SoundManager;
namespace Audio = Tonvi::AudioManager;

STORED(OptionPicker, _list, _row)
HANDLERS(OptionPicker, OnClickDone)

void OptionPicker::Show(const std::vector<std::string>& names, int selected, Callback<int> onSelected) {
    Audio::Play(SoundManager::SE_WINDOW_OPEN);
    // Removes the rows of the previous Show(), so that the numbers below start at 0 again.
    for (const auto row : std::exchange(_rows, {})) Destroy(row);
    _onSelected = std::move(onSelected);
    Owner()->SetActive(true);
    for (int i = 0; i < int(names.size()); ++i) {
        const auto row = _rows.emplace_back(Spawn(*_row, _list->Content()));
        row->SetActive(true);
        row->FindBelow("Name")->Get<Text>()->SetText(names[std::size_t(i)]);
        row->Get<Button>()->Clicked.Add({this, [this, i] { select(i); }});
    }
    mark(selected);
    Start(scrollTo(selected));
}

void OptionPicker::select(int row) {
    Audio::Play(SoundManager::SE_SWITCH);
    mark(row);
    _onSelected(row);
}

void OptionPicker::mark(int selected) {
    // A number outside the rows, such as the size of the list, leaves them all unmarked.
    for (int i = 0; i < int(_rows.size()); ++i) _rows[std::size_t(i)]->FindBelow("Mark")->SetActive(i == selected);
}

// The rows have their places a frame later.
Routine OptionPicker::scrollTo(int row) {
    co_await NextFrame;
    // Position 1 is the top and 0 the bottom: of 24 rows, row 0 gives 1, row 23 gives 0 and row 6
    // about 0.74. If nothing is hidden there is no need to scroll.
    if (_list->Hidden().y > 0) _list->SetNormalizedPosition({0, 1 - float(row) / float(_rows.size() - 1)});
}

void OptionPicker::OnClickDone() {
    Audio::Play(SoundManager::SE_OK);
    Close();
}
