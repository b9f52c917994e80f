// What the events of all modes have in common: phases, rewards for points, and the pop-ups that tell of rewards.
#pragma once

#include "client/Client.h"
#include "client/common/events/RewardData.h"
#include "client/framework/dialog/MessageDialog.h"
#include "client/framework/scene/SceneManager.h"
#include "client/workdata/enums/Match.h"
#include "engine/text/DateTime.h"

#include <optional>
#include <string>
#include <vector>

namespace Qm::WorkData { template <class T> struct WorkNodeDic; }
namespace Qm::WorkData::Result::Common { struct RewardPopupWork; }

namespace EventCommon {

constexpr char INVALID_RANK[] = "---", INVALID_POINT[] = "---";
constexpr std::uint32_t INFINITY_RANK_VALUE = 99999999;
constexpr int MAX_TOP_RANKER_NUM = 10;

// Matches are played, then points are counted, then rewards are given. A phase ends with the moment that ends it.
enum class State { None, Event, Aggregate, Reward };

// The days of an event; none at all, if there isn't one. Each mode tells its own.
struct Days {
    DateTime start, matchEnd, end, rewardEnd;
    DateTime announced = {};                       // it's prepared from then on; most aren't

    bool IsPreparedAt(DateTime time) const { return announced != DateTime() && announced <= time && time <= start; }
    State At(DateTime time) const;
    State Now() const;
    std::string GetLimitText(State state) const;   // "3 days left", to the end of that phase; empty once all is over
};

// Screens of an event ask this before they go on. If no matches are played now, the player is told so, by these texts, and led away.
Answer<bool> IsOnOrLeave(State state, std::string titleId, std::string messageId, Qm::SceneManager::Action action = Qm::SceneManager::Action::Follow,
                         std::string scene = "MainHome", MessageDialog::Option option = MessageDialog::Option::Default());

Routine TellItIsOver();                            // to who opens the first screen of an event that isn't on any more

CSDEF::MATCH::RESULT GetReverseMatchResult(CSDEF::MATCH::RESULT srcResult);    // for the other side

// The next reward for who has so many points, and what is missing to it.
struct NextReward {
    std::optional<RewardData> reward;
    std::uint64_t restPoint = 0;
};
NextReward GetNextPointRewardData(std::uint32_t rewardGroupId, std::uint64_t havePoint);

// For groups whose repeating rewards count like the others, by their first value.
NextReward GetNextPlainPointRewardData(std::uint32_t rewardGroupId, std::uint32_t havePoint);

// One dialog after the other for what a reply tells. The messages say where the rewards went; without them it's the usual ones.
Routine ShowRewardPopupsProc(Qm::WorkData::WorkNodeDic<Qm::WorkData::Result::Common::RewardPopupWork> resPopups,
                             std::string msgDirect = {}, std::string msgMail = {});

// Fills these decks of the player with the best cards and saves them. With exclude none takes cards of decks that share none.
Routine AutoSetDecks(std::vector<std::uint32_t> deckIds, bool exclude);

}    // namespace EventCommon
