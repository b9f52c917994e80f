// What each kind of match does differently: one row for each, in the folder of its mode, as client/modes/jewel/JewelMatch.cpp has it.
// ModeRow.h has what they are written with.
#pragma once

#include "client/common/Constants.h"
#include "client/deck/LocalCardData.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/master/MasterData.h"
#include "client/match/setup/StartInfo.h"
#include "client/net/CommandResult.h"
#include "client/sound/Sound.h"
#include "client/workdata/enums/Deck.h"
#include "client/workdata/enums/Tm2.h"

namespace Qm::Net::Match { struct EndMatch; }
namespace Qm::WorkData::Common { struct CampaignWork; }

namespace MatchDataManager {

using Constants::Menu::Tips::CondFlags;

struct SceneInfo {
    std::string Name;
    Qm::SceneManager::Action Action = Qm::SceneManager::Action::Ahead;
};

// What a mode answers: always the same, or what is true at the moment of the question.
template <class T> class Says {
    using Now = T (*)();
    T _always{};
    Now _now = nullptr;

public:
    Says() = default;
    template <class... Parts> requires (std::is_constructible_v<T, Parts...> && !(std::is_convertible_v<Parts, Now> || ...))
    Says(Parts... parts) : _always(std::move(parts)...) {}
    template <class Function> requires std::is_convertible_v<Function, Now>
    Says(Function now) : _now(now) {}

    T operator()() const { return _now ? _now() : _always; }
};

// Where home and away are told apart.
struct Sides { bool before = true, opening = true, score = true; };
constexpr Sides NOWHERE{false, false, false};

// What a challenge asks for, and how much of it.
struct Challenge {
    CSDEF::MATCH::CHALLENGE_CAT category{};
    std::array<std::int64_t, 3> norms{};
};

struct MatchMode {
    CSDEF::MATCH::TYPE type{};

    // What kind of match it is, for all that looks or goes differently in those.
    bool isTournament = false;                     // screens and buttons look like the tournament's, and the player chooses his kit
    bool isVersus = false;                         // each team has a challenge of its own, which the match's panels show
    bool isTraining = false;                       // without a crowd and points, and it may be broken off
    bool isLesson = false;                         // the player is led through it, and no server knows of it

    // Before the match.
    void (*setInfo)(StartInfo& info) = nullptr;    // name, cost and the player's side, as far as they are known before the server has answered
    CSDEF::DECK::CAT decks = CSDEF::DECK::CAT::NORMAL;     // which of the player's the formation screen offers
    TeamInfo (*ownTeam)() = nullptr;               // both teams until then. Those of other modes are seen in the match only
    TeamInfo (*rival)() = nullptr;
    void (*addToTeam)(TeamInfo& team, const Qm::WorkData::Result::StartMatch::MatchTeamWork& answer) = nullptr;    // what the server tells of its teams only
    void (*lookIntoRoom)() = nullptr;              // who plays may change until it begins: takes what the server has said last
    Routine (*stayInRoom)() = nullptr;             // while the player is at his decks: who isn't heard of has left
    Says<bool> isPrepared = false;                 // its teams stay as they are
    Says<bool> isHost = false;                     // the player's team is the first one, whatever the server says
    Says<LocalCardData::DATA_TYPE> rivalDeck;      // whose cards are shown with the opponent's formation
    bool playsForClub = false;                     // and it has the emblem of its club, not of its player
    Says<std::vector<std::uint32_t>> challenges;   // what the player is asked for besides winning
    std::optional<Challenge> (*challenge)(std::uint32_t id) = nullptr;         // one of them
    bool checksKits = false;                       // the screen before the match sees to it that they can be told apart
    Says<Sides> tellsSides;
    bool showsBadges = false;                      // the opponent's, too
    std::string (*belowName)(const TeamInfo& team) = nullptr;
    Says<std::string> notice;                      // above the button that starts it
    Says<Color> costColor;                         // on that button
    Routine (*showGround)() = nullptr;             // behind it all, if it's the mode's own
    Says<CondFlags> tips = CondFlags::Other;
    std::vector<std::uint32_t> ownTips = {};       // in place of those
    Says<bool> isOpen = true;                      // who comes too late is led back

    // How that screen asks the server for the match. Others are started by the screens of their modes.
    Answer<Qm::Net::CommandResult> (*start)(std::uint32_t deckId, CSDEF::UNIFORM::SIDE side) = nullptr;
    void (*resume)(const Qm::WorkData::Result::StartMatch::StartMatchWork& match) = nullptr;       // what the mode has to know of one that was interrupted

    // In the match.
    Says<bool> isWatched = false;                  // the player looks on
    Says<bool> isFirst = false, isDeciding = false;        // of a row of matches; the title can be won
    Says<bool> isRivalSecret = false;              // how strong the opponent is isn't told
    Says<CSDEF::TM2::MATCH_POWER_GAP> gap;         // how strong the opponent is for this player
    Says<Qm::SoundManager::BGM_TYPE> music = Qm::SoundManager::BGM_TYPE::MatchCommon;
    bool hasCheering = false;                      // what supporters add to a team is told
    std::string (*chatRoom)() = nullptr;           // where its stamps are sent to; without it nobody else is there
    std::array<float, 2> waits{};                  // so many seconds for the others, if the server doesn't say it: the first time, and later
    Says<bool> tellsTimeOut = false;               // the time for which the others are waited for is counted down
    const char* afterTimeOut = "";                 // the screen to which it leads if they don't come

    // What its end tells the server, and brings.
    bool bringsOneCard = false;                    // many users play together, each with a card of his own
    Says<bool> isForFun = false;                   // nothing is learnt or earned
    void (*addToReport)(Qm::Net::Match::EndMatch& report) = nullptr;
    const char* result = "";                       // where the server tells of it, below Result > Mode
    bool hasEpReward = false;                      // its points are drawn with
    Says<std::uint32_t> epRewardGroup;             // 0: points bring no draws
    Qm::WorkData::WorkNodeDic<Qm::WorkData::Common::CampaignWork> (*campaigns)() = nullptr;        // that may change them
    bool sumsUpExp = false;                        // what players have learnt is told in one line, not for each
    Routine (*showGroundAfter)() = nullptr;        // behind what is told after it, if it's the mode's own

    // Which way it leads.
    Says<const char*> beforeFormation = Qm::SceneNames::kHome;         // from where the decks were opened
    Says<const char*> afterRetired = Qm::SceneNames::kHome;
    Says<SceneInfo> afterMatch{Qm::SceneNames::kMatchGetExp}, afterGetExp{Qm::SceneNames::kEPRewardLottery};
    SceneInfo afterNoEpReward;                     // in place of afterGetExp where points have brought nothing; without it, afterEpReward
    Says<const char*> afterEpReward = Qm::SceneNames::kMatchMenu;
};

struct ModeRow { explicit ModeRow(MatchMode mode); };        // makes it known

const MatchMode& ModeOf(CSDEF::MATCH::TYPE type);    // an empty one for what isn't a match
inline const MatchMode& CurrentMode() { return ModeOf(Current.type); }

}    // namespace MatchDataManager
