/*
 * Answers questions about time, rewards, stamina and names from the clock, the master data and the
 * player's work data, and runs the jobs that take longer. The jobs of one DrxCommon share a State
 * in which each kind has its own counter: a routine that finds its counter taken ends at once,
 * otherwise it holds the counter until it's done. A vector animation takes two steps, as
 * loadAnimeVanim fills the source from which startAnimeVanim builds objects.
 */
#include "client/common/DrxCommon.h"

#include "client/assets/VanimLoader.h"
#include "client/assets/pictures/PackAgents.h"
#include "client/common/Constants.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/framework/util/Texts.h"
#include "client/master/CardFilters.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Gacha.h"
#include "client/master/tables/Match.h"
#include "client/net/HxTime.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Home.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Characters.h"
#include "engine/ui/Text.h"

using Qm::HxTime;
using Qm::MasterData;
using Qm::TextResources::GetText;
using Qm::WorkData::Work;

struct DrxCommon::State {
    Counted limitTime, emblems, npcEmblems, vanim;     // one at a time of each kind
    Vanim::Source source;
};

DrxCommon::DrxCommon() : _state(std::make_shared<State>()) {}

// Negative once the time has passed, which is how limitTime knows that it's over.
double DrxCommon::getTsNow(DateTime dateTime) { return dateTime.SecondsSince(HxTime::GetNowJST()); }
std::string DrxCommon::getLimitTimeString(DateTime end) { return Qm::Util::GetRestTimeString(getTsNow(end)); }
bool DrxCommon::IsWithinPeriod(DateTime start, DateTime end) { return IsWithinPeriod(start, end, HxTime::GetNowJST()); }
int DrxCommon::getAge(DateTime birthDate) { return Qm::AgeAt(HxTime::GetNowJST(), birthDate); }

// If several periods include the present, the first in the order of the schedules is returned.
std::optional<DrxCommon::Period> DrxCommon::IsWithinSchedule(
    const Qm::WorkData::WorkNodeDic<Qm::WorkData::Common::DatetimeRangeValueWork>& schedules) {
    for (auto period : schedules)
        if (IsWithinPeriod(period.StartDt(), period.EndDt())) return Period{period.StartDt(), period.EndDt()};
    return std::nullopt;
}

bool DrxCommon::IsDispFest() {
    // Until the beginners' explanation is marked as seen in the local save data, no festival is
    // shown, whatever the schedule says.
    if (!Qm::LocalSaveData::LoadFirstExplainFlag(Constants::FirstExplain::BEGGINER_EXPLAIN_ID)) return false;
    for (auto day : Work::Mode().Home().HomeSchedule())
        if (day.ProcCat() == CSDEF::HOME::PROC_CAT::FEST && IsWithinPeriod(day.StartDt(), day.EndDt())) return true;
    return false;
}

std::string DrxCommon::getCardTypeText(CSDEF::CARD::TYPE type) {
    // NONE and values without a name give an empty text instead of a key that ends after the
    // underscores.
    const std::string_view name = type == CSDEF::CARD::TYPE::NONE ? "" : NameOf(type);
    return name.empty() ? "" : GetText("TXT_CARD_TYPE__" + std::string(name));
}

std::string DrxCommon::GetRewardName(const Qm::WorkData::Common::RewardWork& reward, bool bDispNum) {
    // A number of 0 tells the other overload to leave the number out.
    return GetRewardName(reward.RewardCat1(), reward.RewardCat2(), reward.RewardCat3(), bDispNum ? reward.RewardValue() : 0);
}

std::string DrxCommon::GetRewardName(CATE rewardCat1, std::uint32_t rewardCat2, std::uint32_t rewardCat3,
                                     std::uint32_t rewardNum, std::uint64_t option) {
    // Uniforms leave here, so their name comes without a number even if one is given.
    if (rewardCat1 == CATE::UNIFORM) return MasterData::Uniform[rewardCat2].UniformName();
    const std::string name = Qm::ItemUtil::GetRewardName(rewardCat1, rewardCat2, rewardCat3, option);
    if (!rewardNum || name.empty()) return name;
    // How the number is added depends on the kind: 300 of MONEY puts "300" before the name, the
    // default puts a formatted number after it, and emblems, stamps and store coins show none.
    // Cards take their full name from the master data instead of the one found above.
    switch (rewardCat1) {
        case CATE::EMBLEM: case CATE::STAMP: case CATE::STORE_COIN: return name;
        case CATE::MONEY: return std::to_string(rewardNum) + name;
        case CATE::CARD: return MasterData::Card[rewardCat2].CardFullName() + Format(GetText("TXT_NB__00056"), rewardNum);
        default: return name + " " + Format(GetText("TXT_NB__00056"), rewardNum);
    }
}

bool DrxCommon::IsHighLightReward(std::uint32_t rewardProbGroupId, CATE cat1, std::uint32_t cat2, std::uint32_t cat3,
                                  std::uint32_t value) {
    // All five values have to be equal, the number too: the same item in another amount isn't a
    // match.
    for (auto prize : MasterData::RewardProb)
        if (prize.RewardProbGroupId() == rewardProbGroupId && prize.RewardCat1Id() == std::uint32_t(cat1) &&
            prize.RewardCat2Id() == cat2 && prize.RewardCat3Id() == cat3 && prize.RewardNum() == value) return true;
    return false;
}

std::uint32_t DrxCommon::GetUserParamValue(CostType costType) {
    switch (costType) {
        case CostType::BP: return ExUserWork::GetNowBp(Work::User());
        case CostType::GP: return ExUserWork::GetNowGp(Work::User());
        default: return 0;
    }
}

bool DrxCommon::IsEnoughParam(CostType costType, std::uint32_t costValue) {
    // Other types are turned away first, because GetUserParamValue gives 0 for them and a cost of
    // 0 would then seem to be covered.
    if (costType == CostType::BP || costType == CostType::GP) return GetUserParamValue(costType) >= costValue;
    Log(Format("costType is not set in IsEnoughParam:{0}", costType));
    return false;
}

// Goes by code points, not bytes, so that wide spaces such as U+3000 count. U+2000 to U+200A are
// tested as a range. An empty text counts as blank.
bool DrxCommon::IsNullOrWhiteSpace(std::string_view value) {
    constexpr std::u32string_view SPACES = U" \t\n\v\f\r\u0085\u00A0\u1680\u2028\u2029\u202F\u205F\u3000";
    while (!value.empty()) {
        const auto [letter, length] = FirstCodePoint(value);
        if (SPACES.find(letter) == SPACES.npos && (letter < 0x2000 || letter > 0x200A)) return false;
        value.remove_prefix(std::size_t(length));
    }
    return true;
}

std::string DrxCommon::CleanName(std::string_view written) {
    std::string clean;
    while (!written.empty()) {
        const auto [letter, length] = FirstCodePoint(written);
        // Only the brackets go, not what is between them: "<b>Ace</b>" becomes "bAce/b".
        // Characters from U+10000 on, which include many emoji, are dropped, and the others keep
        // their bytes.
        if (letter != '<' && letter != '>' && letter < 0x10000) clean += written.substr(0, std::size_t(length));
        written.remove_prefix(std::size_t(length));
    }
    return clean;
}

void DrxCommon::SetInteractable(bool isActive, bool isMenu, bool isLeader) {
    if (isMenu) Qm::MenuManager::Instance()->SetInteractable(isActive);
    // Reaches the leaders that exist at this moment. One that is created later isn't affected.
    if (isLeader) for (auto leader : FindAll<TransitionLeader>()) leader->SetInteractable(isActive);
}

namespace {

using Emblems = DrxCommon::Emblems;

Routine limitTime(std::shared_ptr<Counted> busy, Ref<Text> text, DateTime end, std::string prefix, std::uint32_t alertMin) {
    if (!busy->IsFree()) co_return;
    const auto hold = busy->Take();
    const auto show = [&](double rest) {
        const std::string left = Qm::Util::GetRestTimeString(rest);
        text->SetText(prefix.empty() ? left : Format(prefix, left));
    };
    // An end that has already passed never enters the loop, so the text stays at this plain zero,
    // without the prefix.
    text->SetText(Qm::Util::GetRestTimeString(0));
    for (double rest = DrxCommon::getTsNow(end); rest > 0;) {
        show(rest);
        // With an alertMin of 10 the text turns red below 600 seconds. 0 switches that off.
        if (alertMin && rest < alertMin * 60.0) text->SetColor({1, 64 / 255.f, 64 / 255.f, 1});
        co_await Seconds(1);
        // The text may have gone with its screen during the second of waiting, so it's checked
        // before it's used again.
        if (!text) co_return;
        rest = DrxCommon::getTsNow(end);
        if (rest <= 0) show(0);                        // the phone may have slept for hours
    }
}

struct Team { std::uint32_t id, emblemId; };

// One after the other.
Routine loadEmblems(std::shared_ptr<Counted> busy, std::vector<Team> teams, Callback<Emblems> callback) {
    // A call that comes while another is running ends here without calling back, so nobody may
    // wait for its callback.
    if (!busy->IsFree()) co_return;
    const auto hold = busy->Take();
    Emblems emblems;
    // An id that occurs twice is loaded once, with the emblem of its first team. An empty list
    // still calls back, with an empty map.
    for (const Team team : teams)
        if (!emblems.contains(team.id)) emblems[team.id] = co_await Qm::TextureLoader::EmblemAgent::Load(team.emblemId, true);
    callback(emblems);
}

}    // namespace

Routine DrxCommon::showLimitTime(Ref<Text> txtTarget, DateTime endDateTime, std::string prefix, std::uint32_t alertMin) {
    // Points to the counter but shares the ownership of the whole State, so the counter stays
    // valid even if the DrxCommon goes while the routine waits.
    return limitTime({_state, &_state->limitTime}, txtTarget, endDateTime, std::move(prefix), alertMin);
}

Routine DrxCommon::getEmblemSprites(Qm::WorkData::WorkNodeDic<Qm::WorkData::Mode::RoadToGlory::TeamWork> teams,
                                    Callback<Emblems> callback) {
    const std::uint32_t own = Work::User().Team().EmblemId();
    std::vector<Team> all;
    for (auto team : teams) {
        // The player's own team, and an opponent without a deck id, get the player's emblem. The
        // key in the result is the NpcId in either case.
        const std::uint32_t opponent = team.IsPlayer() ? 0 : MasterData::RgNpc[team.NpcId()].NpcDeckId();
        all.push_back({team.NpcId(), opponent ? MasterData::Npc[opponent].NpcEmblemId() : own});
    }
    return loadEmblems({_state, &_state->emblems}, std::move(all), std::move(callback));
}

Routine DrxCommon::getEmblemSprites(std::vector<std::uint32_t> teamIdList, Callback<Emblems> callback) {
    std::vector<Team> all;
    for (const auto id : teamIdList)
        all.push_back({id, id ? MasterData::Npc[id].NpcEmblemId() : Work::User().Team().EmblemId()});
    // Has a counter of its own, so a list of ids can load while the teams of the other overload
    // do.
    return loadEmblems({_state, &_state->npcEmblems}, std::move(all), std::move(callback));
}

Routine DrxCommon::loadAnimeVanim(std::string bundleName, std::string vanimFile, std::string vanimInfo) {
    // The routine is static and gets the State itself, so it doesn't touch this object after a
    // wait.
    return load(_state, std::move(bundleName), std::move(vanimFile), std::move(vanimInfo));
}

Routine DrxCommon::load(std::shared_ptr<State> state, std::string bundle, std::string animation, std::string settings) {
    if (!state->vanim.IsFree()) co_return;
    const auto hold = state->vanim.Take();
    // Set only when loading has finished. Until the first time, startAnimeVanim finds an empty
    // path and returns null.
    state->source = co_await VanimLoader::LoadSource(bundle, animation, settings);
}

Ref<Vanim> DrxCommon::startAnimeVanim(Ref<Object> parent, int height) const {
    if (_state->source.path.empty()) return nullptr;
    // Each call makes a new object from the same source, so several can play at once.
    const auto object = NewObject("Vanim", parent);
    object->Place().Fill();
    const auto vanim = object->Add<Vanim>();
    vanim->Load(_state->source);
    vanim->FitForHeight(height);
    return vanim;
}
