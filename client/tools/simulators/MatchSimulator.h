// Matches that the server has kept are computed again, once each, and shown beside what was reported.
#pragma once

#include "client/tools/PagedScreen.h"
#include "client/tools/simulators/RecordedMatch.h"

namespace engine { class InputField; }

namespace match_simulator {

struct SharedParam {
    std::vector<tools::RecordedMatch> matches;
    std::vector<std::optional<DravoInterface::drvResultData>> results;         // one for each; none: it wasn't computed
    std::size_t matchIndex = 0;                        // that is shown

    void Take(std::vector<tools::RecordedMatch> recorded);
    void Step(int step);                               // to the next or last one, around the ends
    std::string Computed() const;                      // as the page of results writes them
    std::string Reported() const;
};

class MatchSimulatorController : public tools::PagedScreen {
    COMPONENT(MatchSimulatorController, PagedScreen)

public:
    SharedParam Shared;
};

// Whose matches, and of which kind; or one by its number.
class SimulatorSettingView : public tools::ViewBase {
    COMPONENT(SimulatorSettingView, ViewBase)

    Ref<InputField> _userIdInput, _matchSettingIdInput, _logIdInput;
    Ref<Text> _modeText;
    std::vector<Ref<Object>> _modePages;
    Ref<tools::FadingNote> _error;
    Ref<tools::BusyRing> _loading;

    std::int32_t _userId = 0, _matchSettingId = 0, _logId = 0;
    std::size_t _mode = 0;

    void OnStart() override { showMode(); }
    void OnEdit();
    void OnClickMode();
    void showMode();
    Routine OnClickGameStart();

public:
    std::string GetHeaderText() override { return "試合設定"; }
};

class SimulatorMatchView : public tools::ViewBase {
    COMPONENT(SimulatorMatchView, ViewBase)

    Ref<tools::FadingNote> _error;
    Ref<tools::BusyRing> _loading;

    Routine run();

public:
    void OnChange() override { Start(run()); }
};

class SimulatorResultView : public tools::ViewBase {
    COMPONENT(SimulatorResultView, ViewBase)

    Ref<Text> _clientText, _serverText, _matchIndexText, _userIdText, _matchSettingIdText, _logIdText;

    void OnClickMatch(int step);

public:
    void OnChange() override;
    std::string GetHeaderText() override { return "試合結果"; }
};

}    // namespace match_simulator
