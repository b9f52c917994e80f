// The cards that were drawn, and what came with them. As long as the player may draw again, this is where they choose.
#pragma once

#include "client/common/widgets/buttons/TouchEx.h"

#include <vector>

namespace engine { class Text; }
namespace GachaCommon { struct RewardItemElm; }

class ButtonSpriteChanger;
class CardView;

class GachaResultBaseObj : public Component, public TouchEx::ILongTouchMessage {
    COMPONENT(GachaResultBaseObj, Component)

    static constexpr float CARD_DISP_SCALE_FROM = 1.2f, CARD_DISP_SEC = 0.7f, CARDS_ALONE_SEC = 1;

    std::vector<Ref<Object>> _pageList;                // "PageSingle", "PageMulti"
    Ref<CardView> _cardSingle;
    std::vector<Ref<CardView>> _cardMulti;
    std::vector<Ref<ButtonSpriteChanger>> _buttonChanger;
    Ref<Object> _objButtonOK, _objButtonRetry, _objButtonDecide, _feast;
    Ref<Text> _textButtonRetry;

    std::vector<Ref<Object>> _newIconList;
    bool _isEnd = false;                               // everything has been shown, and buttons act
    Running _showing;
    Counted _clicked;
    Counted::Hold _left;                               // the screen goes

    void showCard(Ref<CardView> view, const GachaCommon::RewardItemElm* item);
    Routine cardDispProc();
    Routine bonusItemDispProc();
    Routine cardDetailPopupProc(std::uint64_t userCardId);
    bool takesClick() const;
    void leaveFor(const std::string& scene);

    Answer<bool> ask(const char* title, std::string message);
    Routine DoRetry();
    Routine DoDecide();
    void OnOkButtonClicked();
    void OnClickRetry();
    void OnClickDecide();

public:
    void Setup();
    void StartCardDisp();
    void OnLongTouched(Ref<Object> sender) override;
};
