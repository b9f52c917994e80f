/*
 * Leads new players through pages of explanation and tells them about their draw. In
 * DialogEntryObj, show draws the current page, and OnClick turns pages until the last, where the
 * base class takes over the click. DialogGachaObj only fills in its texts once.
 */
#include "client/modes/tm2/dialogs/DialogEntryObj.h"

#include "client/framework/text/TextResources.h"
#include "client/modes/tm2/Cup.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;

namespace tm2 {

STORED(DialogEntryObj, _entryBodyText1List, _nextLabel, _okLabel, _txtEntryBodyText1, _txtEntryFooterButtonText, _pictures)
STORED(DialogGachaObj, _TxtHeader, _TxtBody)

Routine DialogEntryObj::Setup() {
    show();
    co_return;
}

void DialogEntryObj::show() {
    _txtEntryBodyText1->SetText(GetText(_entryBodyText1List.at(_q1stRyPage)));
    // The button says next until the last page. The list needs at least one text, as at throws on
    // an empty one.
    _txtEntryFooterButtonText->SetText(_q1stRyPage + 1 == _entryBodyText1List.size() ? _okLabel : _nextLabel);
    for (std::size_t page = 0; page < _pictures.size(); ++page) _pictures[page]->SetActive(page == _q1stRyPage);
}

void DialogEntryObj::OnClick() {
    // With three pages, clicks on 0 and 1 turn the page and a click on 2 goes to the base class,
    // so the index never passes the end.
    if (_q1stRyPage + 1 == _entryBodyText1List.size()) return DialogBaseObj::OnClick();
    if (!Accept(SoundManager::SE_SELECT)) return;
    ++_q1stRyPage;
    show();
}

// Who is on the first level also hears how to reach the next one.
Routine DialogGachaObj::Setup() {
    const auto now = DataManager::GetGachaInfo(DataManager::GetGachaLevel()), next = DataManager::GetGachaInfoNext();
    // Emptied first, so that both texts stay blank if there is no draw to tell of.
    _TxtHeader->SetText(""), _TxtBody->SetText("");
    if (!now.Exists()) co_return;
    const bool isFirst = now.Level() == CSDEF::TM2::GACHA_LEVEL::LV1_PEARL && next.Exists();
    _TxtHeader->SetText(GetText(isFirst ? "TXT_TM__00174" : "TXT_TM__00175"));
    _TxtBody->SetText(isFirst ? Format(GetText("TXT_TM__00176"), now.Name(), next.FinalRankRangeBottom(), next.Name()) : Format(GetText("TXT_TM__00347"), now.Name()));
}

}    // namespace tm2
