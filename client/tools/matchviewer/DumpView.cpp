/*
 * Lets a developer choose a dump or a copy and puts it into Param(), which the other pages share.
 * A kind, 0 or 1, is the index of a list, its folder and its title. OnChange fills the lists once;
 * after that Select loads files into Param(), and Reflesh sets the widgets from Param() and
 * _dumpIndex. Changes stay in Param().mData, and hasUnsaved finds them by comparing with the file
 * of edits.
 */
#include "client/tools/matchviewer/DumpView.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/profile/ChoiceList.h"
#include "client/tools/matchviewer/Dumps.h"
#include "client/tools/matchviewer/MatchParam.h"
#include "engine/text/Number.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"

namespace match_viewer {

STORED(DumpView, _dumpList, _dumpNameLabel, _contentsNameLabel, _seedInput, _renameInput, _renameDialog, _copyButtons)
HANDLERS(DumpView, OnClickPage, OnClickCopy, OnClickDelete, OnClickRename, OnClickRenameYes, OnClickRenameNo, OnEditSeed)

namespace {

constexpr std::size_t ORIGIN = 0, COPIES = 1;
constexpr const char* CONTENTS_NAMES[]{"元データ", "編集データ"};

std::filesystem::path folderOf(std::size_t kind) { return kind == ORIGIN ? Dumps::GetAIPath() : Dumps::GetUserAIPath(); }

}    // namespace

void DumpView::OnChange() {
    // Only the first call fills the lists and adds the handlers; later ones just redraw, so a tap
    // isn't handled twice.
    if (!std::exchange(_isFilled, true)) {
        for (std::size_t kind = 0; kind < _dumpList.size(); ++kind) {
            _dumpList[kind]->Tapped.Add({this, &DumpView::OnClickDumpFile});
            fill(kind);
        }
        return selectLast();
    }
    Reflesh();
}

void DumpView::fill(std::size_t kind) {
    _dumpList[kind]->Clear();
    // Ids start at 1 because Reflesh passes 0 to Choose when nothing is to be marked.
    std::uint32_t id = 0;
    for (auto& name : Dumps::GetFiles(folderOf(kind))) _dumpList[kind]->Add(++id, name);
}

// What can't be read whole is not selected: its edits would be overwritten.
void DumpView::Select(std::size_t kind, const std::string& name) {
    auto& param = Param();
    const bool isOrigin = kind == ORIGIN;
    const auto record = Dumps::Load(folderOf(kind) / name);
    const auto edits = isOrigin || !record ? std::nullopt : Dumps::LoadEdits(name);
    // A dump needs only its record, a copy also its edits. If either can't be read, the former
    // name and data stay in Param(), so IsValid has to be asked before they are used.
    param.IsValid = record && (isOrigin || edits);
    if (param.IsValid) {
        param.IsOrigin = isOrigin;
        param.mSelectName = name;
        param.mRecord = record;
        param.mData = isOrigin ? MatchViewerData::Of(*record) : *edits;
    }
    Reflesh();
}

void DumpView::selectLast() {
    const auto& entries = _dumpList[_dumpIndex]->Entries();
    Param().IsValid = false;
    // Names are added in sorted order, so the last one of the played dumps is the newest.
    if (entries.empty()) Reflesh();
    else Select(_dumpIndex, entries.back()->Name);
}

void DumpView::Reflesh() {
    const auto& param = Param();
    for (std::size_t kind = 0; kind < _dumpList.size(); ++kind) {
        const auto& list = _dumpList[kind];
        list->Owner()->GetAbove<ScrollView>()->Owner()->SetActive(kind == _dumpIndex);
        // The kind is compared as well as the name, since a first copy bears the same name as its
        // dump.
        const bool hasSelected = param.IsValid && param.IsOrigin == (kind == ORIGIN);
        const auto selected = std::ranges::find(list->Entries(), param.mSelectName, [](auto& entry) { return entry->Name; });
        list->Choose(hasSelected && selected != list->Entries().end() ? (*selected)->Id : 0);
    }
    _contentsNameLabel->SetText(CONTENTS_NAMES[_dumpIndex]);
    _dumpNameLabel->SetText(param.IsValid ? param.mSelectName : "");
    _seedInput->SetText(std::to_string(param.IsValid ? param.mData.mSeed : 0));
    for (const auto button : _copyButtons) button->SetInteractable(param.IsValid && !param.IsOrigin);
}

bool DumpView::hasUnsaved() const {
    const auto& param = Param();
    // Edits that can't be read come back as none, which is unequal to any data, so they count as
    // unsaved. Changes to a dump itself never do.
    return param.IsValid && !param.IsOrigin && Dumps::LoadEdits(param.mSelectName) != param.mData;
}

Routine DumpView::OnClickDumpFile(Ref<ChoiceEntry> entry) {
    // Kind and name are taken before the wait, as the page may be turned or the list refilled
    // until the answer comes.
    const std::size_t kind = _dumpIndex;
    const std::string name = entry->Name;
    Reflesh();                                         // until it's answered the other one stays marked
    using Qm::DialogManager;
    if (hasUnsaved() && 1 != co_await DialogManager::Instance()->Ask(
            {.message = "保存していない変更があります。\n破棄してもよろしいですか？", .templ = DialogManager::TemplateType::NoYes})) co_return;
    Select(kind, name);
}

void DumpView::OnClickPage(int step) {
    // The size is added first so that a step of -1 doesn't fall below 0: from 0 it gives (0 + 2 -
    // 1) % 2 = 1.
    _dumpIndex = (_dumpIndex + _dumpList.size() + std::size_t(step)) % _dumpList.size();
    Reflesh();
}

bool DumpView::Copy(const std::string& newName) {
    const auto& param = Param();
    if (!param.IsValid) return false;
    // The data as it stands in Param() goes along, so the copy also has changes that weren't
    // saved, even a seed typed in while a dump was selected.
    const auto copy = Dumps::Copy(folderOf(param.IsOrigin ? ORIGIN : COPIES) / param.mSelectName, newName, param.mData);
    if (copy.empty()) return false;
    _dumpIndex = COPIES;
    fill(COPIES);
    Select(COPIES, copy);
    return true;
}

void DumpView::OnClickDelete() {
    if (!Param().IsValid || Param().IsOrigin) return;
    const bool isGone = Dumps::Delete(Param().mSelectName);
    fill(COPIES);
    // If the deletion failed, the selection stays and is only marked again, because fill has
    // cleared the list.
    if (isGone) selectLast();
    else Reflesh();
}

void DumpView::OnClickRename() { if (Param().IsValid && !Param().IsOrigin) _renameDialog->SetActive(true); }
void DumpView::OnClickRenameNo() { _renameDialog->SetActive(false); }

// A name that another copy has leaves the dialog open.
void DumpView::OnClickRenameYes() {
    // The old name is kept here because Copy selects the new copy and so replaces mSelectName.
    const std::string name = _renameInput->GetText(), old = Param().mSelectName;
    if (std::filesystem::path(name).stem().empty() || std::filesystem::exists(Dumps::GetUserEditPath() / Dumps::GetEditName(name))) return;
    _renameDialog->SetActive(false);
    // The old copy is deleted only after the new one exists, so a failure loses nothing. Copy
    // filled the list while the old one was still there, hence the second fill.
    if (!Copy(name)) return;
    Dumps::Delete(old);
    fill(COPIES);
    Reflesh();
}

void DumpView::OnEditSeed(std::string text) {
    // Text that isn't a number becomes 0, and Reflesh then shows that 0 in the field.
    Param().mData.mSeed = ReadNumber<std::uint32_t>(text).value_or(0);
    Reflesh();
}

}    // namespace match_viewer
