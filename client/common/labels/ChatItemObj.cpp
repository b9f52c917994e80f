/*
 * Fills a chat row with its text and picture. The height follows from the text at once, while the
 * picture may arrive later, when the row has already been given another message.
 */
#include "client/common/labels/ChatItemObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/framework/ui/ShowSprite.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Text.h"

STORED(ChatItemObj, _iconImage, _msgText)

void ChatItemObj::Set(std::string msgText, std::uint32_t cardId) {
    setMessage(std::move(msgText));
    setCard(cardId);
}

void ChatItemObj::setMessage(std::string text) {
    constexpr float MARGIN = 32;
    _msgText->SetText(std::move(text));
    const auto element = Owner()->Get<LayoutElement>();
    // Measured after the new text is set: a text of 100 gives 132, unless the layout's minimum is
    // greater.
    Place().SetHeight(std::max(_msgText->PreferredHeight() + MARGIN, element ? element->MinHeight() : 0));
}

void ChatItemObj::setCard(std::uint32_t cardId) {
    // The id is stored before the check, so a card of 0 also makes a picture still on its way out
    // of date.
    if (std::exchange(_loadingCardId, cardId) == cardId && cardId) return;
    if (!cardId) return Qm::ShowSprite(_iconImage, nullptr);
    const auto show = [=, this](std::shared_ptr<Sprite> picture) {
        if (_loadingCardId != cardId) return;          // the row shows another message by now
        _loadingCardId = 0;
        Qm::ShowSprite(_iconImage, std::move(picture));
    };
    Qm::TextureLoader::CardAgent::ExecSprite({this, show}, cardId, CSDEF::CARD::SIZE::MIDDLE);
}
