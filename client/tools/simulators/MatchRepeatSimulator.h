// Matches that the server has kept are computed many times in a row: each time they must end the same way. One that doesn't is written to
// files, with what the match AI was told and both results.
#pragma once

#include "client/tools/PagedScreen.h"
#include "client/tools/simulators/RecordedMatch.h"

#include <filesystem>

namespace engine { class InputField; }

namespace match_repeat_simulator {

using DravoInterface::drvResultData;

bool AreSame(const drvResultData& one, const drvResultData& other);

std::filesystem::path GetSaveDirectory();
// Writes them into a folder named after the time, and says which match it was, and if they can't be written.
std::string Save(const tools::RecordedMatch& match, const std::string& index, const drvResultData& baseData, const drvResultData& resultData);

struct SharedParam {
    std::vector<tools::RecordedMatch> matches;         // that are registered
    std::int32_t matchCount = 0;                       // how often each is computed
    bool IsValid() const { return !matches.empty() && matchCount > 0; }
};

class MatchRepeatSimulatorController : public tools::PagedScreen {
    COMPONENT(MatchRepeatSimulatorController, PagedScreen)

public:
    SharedParam Shared;
};

class RepeatSettingView : public tools::ViewBase {
    COMPONENT(RepeatSettingView, ViewBase)

    Ref<InputField> _logIdInput, _matchCountInput, _userIdInput, _categoryIdInput;
    Ref<Text> _searchResultLabel, _registeredLabel;

    std::int32_t _logId = 0, _userId = 0, _categoryId = 1;

    void OnStart() override;
    void OnEdit();
    void showRegistered();
    Routine OnClickSearchLogId();
    Routine OnClickRegister();
    void OnClickClear();
    void OnClickMatch();

public:
    std::string GetHeaderText() override { return "試合設定"; }
};

class RepeatMatchView : public tools::ViewBase {
    COMPONENT(RepeatMatchView, ViewBase)

    Ref<Text> _messageLabel, _errorsLabel, _logIdLabel, _userIdLabel, _categoryIdLabel, _indexLabel;

    Running _run;
    bool _suspend = false;

    Routine run();
    Answer<bool> repeat(tools::RecordedMatch match, std::int32_t count);        // false: that's all
    void OnClickSuspend() { _suspend = true; }

public:
    void OnChange() override;
    bool OnBack() override;
    std::string GetHeaderText() override { return "試合画面"; }
};

}    // namespace match_repeat_simulator
