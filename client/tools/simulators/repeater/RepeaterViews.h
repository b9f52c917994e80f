// The pages of the repeater on which a run is prepared: its users, and the match setting.
#pragma once

#include "client/tools/Views.h"

namespace engine {
class InputField;
class Toggle;
}

namespace match_repeater {

// A user in the list.
class UserContent : public Component {
    COMPONENT(UserContent, Component)

    Ref<Text> _nameLabel;
    Ref<Toggle> _checkBox;

public:
    std::int32_t Id = 0;

    void Set(std::int32_t id);
    bool IsCheck() const;
    void Check();
};

class UserSettingView : public tools::ViewBase {
    COMPONENT(UserSettingView, ViewBase)

    Ref<UserContent> _contentBlueprint;
    Ref<InputField> _userIDInput, _setInput;
    Ref<Text> _logFolderLabel;
    Ref<Object> _restartButton;

    std::vector<Ref<UserContent>> _userList;

    void showUsers();
    void OnClickRegister();
    void OnClickAllSelect();
    void OnClickRelease();
    void OnClickRestart();
    void OnEditSet();

public:
    void OnChange() override;
    std::string GetHeaderText() override { return "ユーザー設定"; }
};

class MatchSettingView : public tools::ViewBase {
    COMPONENT(MatchSettingView, ViewBase)

    Ref<InputField> _matchSettingIDInput;
    Ref<Text> _pkMatchOnLabel, _redCardOnLabel, _injuryOnLabel, _memberChangeOnLabel;

    void OnEdit(std::string text);

public:
    void OnChange() override;
    bool OnBack() override;
    std::string GetHeaderText() override { return "MatchSettingID設定"; }
};

// While the teams are asked for.
class MatchBeforeView : public tools::ViewBase {
    COMPONENT(MatchBeforeView, ViewBase)

public:
    std::string GetHeaderText() override { return "試合チェック"; }
};

}    // namespace match_repeater
