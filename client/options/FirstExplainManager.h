// Explains a screen to who sees it for the first time: up to five pages, each a message dialog.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"

namespace Qm {

class FirstExplainManager : public SingletonBehaviour<FirstExplainManager> {
    COMPONENT(FirstExplainManager, Component)

    struct PageInfo;

    Counted _isExec;

    void OnCreated() override { SetupUniqueComponent(); }

    Routine showExplainProc(std::uint32_t explainId);
    Routine showPage(PageInfo page, bool isLast);

public:
    static constexpr int MAX_ID = 512;
    static bool IsForceDisp();                                  // developers may want to see them each time

    // Ends when the last page has been closed, and at once if there is nothing to show.
    static Routine ShowExplain(std::uint32_t explainId);
    static void Explain(Ref<Component> screen, std::uint32_t explainId, Counted& busy);    // which is busy meanwhile
    static bool IsAlreadyDisp(std::uint32_t explainId);
    static void SetAlreadyDisp(std::uint32_t explainId);
    bool IsActive() const { return !_isExec.IsFree(); }
};

}    // namespace Qm
