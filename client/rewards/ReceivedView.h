// Over a screen that hands out presents: what was received, or why nothing was. Each waits until the player has closed it.
#pragma once

#include "client/Client.h"

namespace EventCommon { struct RewardData; }
namespace engine { class Image; class ScrollView; class Sprite; class Text; }

class ReceivedView : public Component {
    COMPONENT(ReceivedView, Component)

    Ref<Object> _error, _got, _single;                 // both windows; in the second one a single present, or the list
    Ref<Text> _errorText, _titleText, _singleText, _addedText;
    Ref<Image> _icon;
    Ref<ScrollView> _list;
    Ref<Object> _row;                                  // of the list: others are made like it
    std::vector<Ref<Object>> _rows;

    Routine open(Ref<Object> window);
    Routine openGot(std::string title, bool isSingle, std::string added);

public:
    Routine ShowError(std::string text);
    Routine ShowOne(std::string title, std::shared_ptr<Sprite> icon, std::string text);
    Routine ShowList(std::string title, std::vector<EventCommon::RewardData> rewards, std::string added = "");    // and a note below it

    bool IsOpen() const { return Owner()->IsOn(); }
    void OnClickClose();
};
