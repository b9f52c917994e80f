// A club to choose, in any list of clubs: its emblem and its short name, in a frame while it's the chosen one.
#pragma once

#include "client/Client.h"

namespace engine {
class Button;
class Image;
class Text;
}

class TutorialMainEmblemInfo : public Component {
    COMPONENT(TutorialMainEmblemInfo, Component)

    Ref<Image> _imgEmblemIcon;
    Ref<Object> _objSelectFlame;
    Ref<Button> _btnSelectEmblem;
    Ref<Text> _txtTeamNameR;

    int _emblemId = 0;

    Routine load();

public:
    void init(int teamEmblemId) { _emblemId = teamEmblemId; }
    std::uint32_t clubId() const { return std::uint32_t(_emblemId); }
    void loadEmblemIcon();                             // nothing while it's hidden

    void SetName(std::string_view shortName);
    bool IsChosen() const { return _objSelectFlame->IsOn(); }
    void SetChosen(bool on) { _objSelectFlame->SetActive(on); }
    Ref<Button> SelectButton() const { return _btnSelectEmblem; }
};
