// The dialogs of the card encyclopedia. After an answer they ask their caller once a frame whether to stay open.
#pragma once

#include "client/framework/dialog/ChoiceDialog.h"

// A card as the tables have it.
class DTDialogDetailObj : public ChoiceDialog {
    COMPONENT(DTDialogDetailObj, ChoiceDialog)

public:
    enum Button { OK = 0, SAME_PLAYER = 1 };
    using CloseTest = std::function<bool(int button)>;    // true: stay open

    void SetUp(std::uint32_t cardId, bool isGet, CloseTest test, bool isDirectory);

private:
    CloseTest _test;
    bool staysOpen() override { return _test && _test(GetChoice()); }
};

// Which season and club the encyclopedia shows.
class DTSelectMenuObj : public ChoiceDialog {
    COMPONENT(DTSelectMenuObj, ChoiceDialog)

public:
    using CloseTest = std::function<bool(std::uint32_t division, std::uint32_t seasonId, std::uint32_t clubId)>;

    void SetUp(std::uint32_t seasonId, std::uint32_t clubId, CloseTest test, std::vector<std::uint32_t> seasons);

private:
    std::uint32_t _seasonId = 0, _clubId = 0;
    CloseTest _test;
    bool staysOpen() override;
};
