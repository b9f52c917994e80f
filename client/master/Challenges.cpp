/*
 * Turns a challenge into the text that players read, by using its name as a pattern and its norm
 * values as the arguments. Two of the three kinds go through textOf, which can put a name in the
 * place of the first value; the third has three plain numbers.
 */
#include "client/master/Challenges.h"

#include "client/framework/text/TextResources.h"
#include "client/master/tables/Stage.h"
#include "engine/text/Format.h"

namespace Qm {

using CSDEF::MATCH::CHALLENGE_CAT;

namespace {

// The first value of these is a group of cards, which has a name.
bool asksForCards(CHALLENGE_CAT category) {
    return category == CHALLENGE_CAT::SERIES_IN_DECK_COUNT || category == CHALLENGE_CAT::TYPE_IN_DECK_COUNT_WIN ||
           category == CHALLENGE_CAT::TYPE_IN_DECK_SKILL_COUNT;
}

// The category comes as an argument because the two kinds have differently named getters for it.
std::string textOf(const auto& challenge, CHALLENGE_CAT category) {
    std::string first = std::to_string(challenge.NormaValue1());
    // The number is padded to seven digits to make the key of the text: 12 becomes
    // _CARD_FILTER__0000012.
    if (asksForCards(category)) first = TextResources::GetText(Format("_CARD_FILTER__{0:d7}", challenge.NormaValue1()));
    return Format(challenge.Name(), first, challenge.NormaValue2(), challenge.NormaValue3(), challenge.NormaValue4(),
                  challenge.NormaValue5());
}

}    // namespace

std::string ChallengeText(const MasterCmChallenge& challenge) {
    return Format(challenge.Name(), challenge.NormaValue1(), challenge.NormaValue2(), challenge.NormaValue3());
}
std::string ChallengeText(const MasterJwChallenge& challenge) { return textOf(challenge, challenge.JwChallengeCat()); }
std::string ChallengeText(const MasterRivalMatchChallenge& challenge) { return textOf(challenge, challenge.ChallengeCat()); }

}    // namespace Qm
