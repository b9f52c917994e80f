// The first page of the match viewer: which match is looked at. There are the dumps of matches, and copies of them to change.
#pragma once

#include "client/tools/Views.h"

namespace engine {
class Button;
class InputField;
}
class ChoiceEntry;
class ChoiceList;

namespace match_viewer {

class DumpView : public tools::ViewBase {
    COMPONENT(DumpView, ViewBase)

    std::vector<Ref<ChoiceList>> _dumpList;            // by kind
    Ref<Text> _dumpNameLabel, _contentsNameLabel;
    Ref<InputField> _seedInput, _renameInput;
    Ref<Object> _renameDialog;
    std::vector<Ref<Button>> _copyButtons;             // that need a selected copy

    std::size_t _dumpIndex = 0;                        // the kind that is seen
    bool _isFilled = false;

    void fill(std::size_t kind);
    void Select(std::size_t kind, const std::string& name);
    void selectLast();                                 // of what is seen
    bool hasUnsaved() const;
    bool Copy(const std::string& newName);
    void Reflesh();
    Routine OnClickDumpFile(Ref<ChoiceEntry> entry);
    void OnClickPage(int step);
    void OnClickCopy() { Copy(""); }
    void OnClickDelete();
    void OnClickRename();
    void OnClickRenameYes();
    void OnClickRenameNo();
    void OnEditSeed(std::string text);

public:
    void OnChange() override;
    std::string GetHeaderText() override { return "ダンプファイル選択"; }
};

}    // namespace match_viewer
