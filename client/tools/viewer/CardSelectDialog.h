// Asks for a card: by its id, or by season and club.
#pragma once

#include "client/Client.h"

namespace engine {
class InputField;
class Text;
}

namespace model_viewer {

class CardSelectDialog : public Component {
    COMPONENT(CardSelectDialog, Component)

public:
    enum class SearchMode { CardId, Filter };

private:
    Ref<InputField> _seasonField, _clubField, _cardField;
    std::vector<Ref<Object>> _modeObjects;             // the fields of each way to search
    Ref<Text> _warningText;

    std::size_t _mode = 0;
    int _frame = 0;                                    // the warning fades with it

    void OnUpdate() override;
    void OnClickMode(int step);
    void OnClickYes();
    void OnClickNo() { Owner()->SetActive(false); }

public:
    Callback<> Searched;

    void Open(bool hasFoundNothing = false);
    SearchMode Mode() const { return SearchMode(_mode); }
    std::uint32_t CardId() const;                      // 0: nothing that could be read
    std::uint32_t SeasonId() const;
    std::uint32_t ClubId() const;
};

}    // namespace model_viewer
