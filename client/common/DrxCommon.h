// Small questions that many screens ask, and work that lasts a while:
//
//     DrxCommon _drxCom;                              // of the screen
//     Start(_drxCom.showLimitTime(_txtRest, event.EndDt()));
//
// While one such routine runs, another one of its kind that is started for the same screen does nothing.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Reward.h"
#include "engine/text/Compare.h"
#include "engine/text/DateTime.h"

#include <map>
#include <vector>

namespace Constants::Menu::Match { enum class CostType : std::int32_t; }
namespace Qm::WorkData { template <class T> struct WorkNodeDic; }
namespace Qm::WorkData::Common { struct DatetimeRangeValueWork; struct RewardWork; }
namespace Qm::WorkData::Mode::RoadToGlory { struct TeamWork; }
namespace engine { class Sprite; class Text; class Vanim; }

class DrxCommon {
public:
    using CostType = Constants::Menu::Match::CostType;
    using CATE = CSDEF::REWARD::CATE;

    DrxCommon();

    // Times are those of Japan. Both ends belong to a period.
    static double getTsNow(DateTime dateTime);                     // seconds until then
    static std::string getLimitTimeString(DateTime end);           // how long that is, as players read it
    static bool IsWithinPeriod(DateTime start, DateTime end);      // now
    static bool IsWithinPeriod(DateTime start, DateTime end, DateTime target) { return start <= target && target <= end; }
    struct Period { DateTime StartDt, EndDt; };
    static std::optional<Period> IsWithinSchedule(
        const Qm::WorkData::WorkNodeDic<Qm::WorkData::Common::DatetimeRangeValueWork>& schedules);
    static int getAge(DateTime birthDate);
    static bool IsDispFest();                                      // a festival is on and the player knows what that is

    static std::string getCardTypeText(CSDEF::CARD::TYPE type);
    static std::string GetRewardName(const Qm::WorkData::Common::RewardWork& reward, bool bDispNum);
    static std::string GetRewardName(CATE rewardCat1, std::uint32_t rewardCat2, std::uint32_t rewardCat3,
                                     std::uint32_t rewardNum, std::uint64_t option = 0);
    static bool IsHighLightReward(std::uint32_t rewardProbGroupId, CATE cat1, std::uint32_t cat2, std::uint32_t cat3,
                                  std::uint32_t value);    // one of the group's prizes

    static std::uint32_t GetUserParamValue(CostType costType);
    static bool IsEnoughParam(CostType costType, std::uint32_t costValue);

    static bool IsMatchString(std::string_view target, std::string_view search) { return ContainsLoosely(target, search); }
    static bool IsNullOrWhiteSpace(std::string_view value);
    static std::string CleanName(std::string_view written);    // without marks of tags, and without characters that not every phone has
    static void SetInteractable(bool isActive, bool isMenu, bool isLeader);    // the bars, the screen

    // Keeps the text at the time that is left, until the end. The prefix is a pattern with a {0} for it. In the last
    // alertMin minutes it's red.
    Routine showLimitTime(Ref<Text> txtTarget, DateTime endDateTime, std::string prefix = {}, std::uint32_t alertMin = 0);

    // Emblems of teams, by the ids of their opponents. The player's own team has the id 0 in a list.
    using Emblems = std::map<std::uint32_t, std::shared_ptr<Sprite>>;
    Routine getEmblemSprites(Qm::WorkData::WorkNodeDic<Qm::WorkData::Mode::RoadToGlory::TeamWork> teams,
                             Callback<Emblems> callback);
    Routine getEmblemSprites(std::vector<std::uint32_t> teamIdList, Callback<Emblems> callback);

    // A vector animation that is loaded once, and then started as often as somebody likes. To play one once there is
    // VanimLoader::CreateVanim.
    Routine loadAnimeVanim(std::string bundleName, std::string vanimFile, std::string vanimInfo);
    Ref<Vanim> startAnimeVanim(Ref<Object> parent, int height) const;    // none before it has loaded

private:
    struct State;                                      // of its routines, which keep it
    static Routine load(std::shared_ptr<State> state, std::string bundle, std::string animation, std::string settings);

    std::shared_ptr<State> _state;
};
