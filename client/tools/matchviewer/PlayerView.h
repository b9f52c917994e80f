// One player of the match that is edited: his card, its level, skills and senses.
#pragma once

#include "client/tools/Views.h"

namespace engine { class InputField; }
class CardView;

namespace match_viewer {

// A skill or a sense, with the number of it that can be changed.
class SkillContent : public Component {
    COMPONENT(SkillContent, Component)

    Ref<Text> _titleLabel, _nameLabel;
    Ref<InputField> _input;

public:
    void Show(std::string title, std::string name, int value);
    std::string Typed() const;
};

class PlayerView : public tools::ViewBase {
    COMPONENT(PlayerView, ViewBase)

    Ref<CardView> _cardView;
    Ref<InputField> _cardIdInput, _cardLvInput, _LBInput;
    Ref<Object> _kiraCheckBox, _spSkillRoot, _senseRoot;
    Ref<Text> _spSkillButtonLabel, _senseButtonLabel;
    std::vector<Ref<SkillContent>> _spSkillList, _senseList;

    void OnEditCardId(std::string text);
    void OnEditCardLv(std::string text);
    void OnEditLB(std::string text);
    void OnEditSpSkill(int index);
    void OnEditSense(int index);
    void OnClickCheckBox();
    void OnClickSpSkill() { showSkills(true); }
    void OnClickSense() { showSkills(false); }
    void showSkills(bool on);                          // or senses

public:
    void OnChange() override;
    std::string GetHeaderText() override;
    bool OnBack() override { return GetViews()->BackView(); }
};

}    // namespace match_viewer
