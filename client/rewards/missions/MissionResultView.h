// Over the mission screen: what was received at once, or why nothing was.
#pragma once

#include "client/Client.h"

namespace engine { class ScrollView; class Text; }

class MissionResultView : public Component {
    COMPONENT(MissionResultView, Component)

    Ref<Object> _errorRoot, _resultRoot;
    Ref<Text> _errorText, _titleText, _bulkText, _addedText;
    Ref<ScrollView> _bulkList;

    void OnClickCloseMessage();
    void OnClickCloseErrorMessage();

public:
    // Both last until the player has closed them.
    Routine ShowError(std::string text);
    Routine ShowResult(std::string title, std::vector<std::string> lines, std::string added);
};
