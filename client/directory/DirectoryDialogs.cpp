/*
 * Fills two choice dialogs and leaves it to the caller's test whether an answer closes them. SetUp
 * stores the test and builds the buttons; staysOpen later passes on the chosen button's number,
 * and true keeps the dialog up.
 */
#include "client/directory/DirectoryDialogs.h"

#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Match.h"

using Qm::TextResources::GetText;

STORED(DTDialogDetailObj)
STORED(DTSelectMenuObj)

void DTDialogDetailObj::SetUp(std::uint32_t cardId, bool, CloseTest test, bool isDirectory) {
    _test = std::move(test);
    const auto card = Qm::MasterData::Card[cardId];
    std::vector<Choice> choices{{OK, GetText("TXT_SYS__OK")}};
    if (isDirectory) choices.push_back({SAME_PLAYER, GetText("TXT_DT__SAME_PLAYER")});
    setContent(std::string(card.CardNickName()), std::string(card.CardFullName()), choices);
}

void DTSelectMenuObj::SetUp(std::uint32_t seasonId, std::uint32_t clubId, CloseTest test, std::vector<std::uint32_t> seasons) {
    _seasonId = seasonId;
    _clubId = clubId;
    _test = std::move(test);
    std::vector<Choice> choices;
    for (auto season : seasons)
        choices.push_back({int(season), std::to_string(Qm::MasterData::LeagueSeasonYear[season].SeasonYear())});
    choices.push_back({0, GetText("TXT_SYS__CANCEL")});
    setContent(GetText("TXT_DT__SEASON"), "", choices);
}

bool DTSelectMenuObj::staysOpen() {
    constexpr std::uint32_t FIRST_DIVISION = 1;
    // Cancel has the choice 0 and so falls back to the season from SetUp. If that was 3, cancel
    // passes 3 and the button of season 4 passes 4. Without a test the dialog closes.
    return _test && _test(FIRST_DIVISION, GetChoice() ? std::uint32_t(GetChoice()) : _seasonId, _clubId);
}
