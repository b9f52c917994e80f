// The day's special cards, and those of all days as far as they are known. Those that the player owns are lit.
#pragma once

#include "client/modes/tm2/dialogs/Dialogs.h"

namespace engine { class Image; class ScrollView; class Text; }

namespace tm2 {

class DialogSpecialCardsObj : public Component {
    COMPONENT(DialogSpecialCardsObj, Component)

    Ref<Text> _TxtTitle;
    std::vector<Ref<Image>> _ImgCards;                     // each in its frame
    std::vector<Ref<Object>> _ObjCardLights;
    Ref<Object> _ObjLight;                                 // it's today
    std::vector<std::uint32_t> _CardIds;

    void OnClickCard(int slot);
    Routine ShowCardDetail(std::uint32_t cardId);

public:
    void Init(std::uint32_t day, std::vector<std::uint32_t> cardIds, bool isToday);    // without cards it has empty frames
};

class DialogSpecialObj : public DialogBaseObj {
    COMPONENT(DialogSpecialObj, DialogBaseObj)

public:
    // A block is shown if it belongs to something that the dialog was opened for, and to a day with such cards, or without any.
    enum DISP_FLAG : std::uint32_t { TYPE_CARD_ABS = 1, TYPE_CARD_PRE = 2, TYPE_SUB = 4, TYPE_MAIN = 8 };

private:
    struct Content {
        std::uint32_t DispFlag = 0;
        Ref<Object> Obj;
        RECORD(DispFlag, Obj)
    };

    std::vector<Content> _Contents;
    Ref<DialogSpecialCardsObj> _CardsToday, _CardsDay;     // the second one is there for each day
    Ref<Object> _days;

    Routine Setup() override;
};

}    // namespace tm2
