// What only servers for developers take: `vmard-server --developer`. They act on whoever sends them, but for SuperSignIn.
//
//     CommandResult reply = co_await Request(Net::DebugDrxs2::User::AddMoney{.AddValue = 10'000});
#pragma once

#include "client/net/commands/Debug.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/CoinStore.h"
#include "client/workdata/enums/Reward.h"
#include "client/workdata/nodes/User.h"

namespace Qm::Net::DebugDrxs2 {

namespace Account {

// COMMAND takes the type's name, the name that the server knows and then the fields, each with its
// type in brackets. The text has to match the server's spelling, as the compiler can't check it.
COMMAND(SuperSignIn, "debug.account.SuperSignIn", (int32) user_id)

}    // namespace Account

namespace Gacha {

// GachaId is unsigned, unlike most of the ids here, so a signed variable needs a cast inside
// braces.
COMMAND(DoDebugGacha, "debug.gacha.DoDebugGacha", (uint32) GachaId, (bool) IsWrite)

}    // namespace Gacha

namespace Match {

// Some fields here begin with a small letter, such as num and stageId, and callers have to write
// them just so. What is known of an ended match can be asked for by user and category, or by the
// id of its log alone.
COMMAND(AddVrBoxGachaTicket, "debug.match.AddVrBoxGachaTicket", (int32) num)
COMMAND(DebugStartMiniMatchSim, "debug.match.DebugStartMiniMatchSim", (int32) HomeId, (int32) AwayId, (bool) IsHomeNpc, (bool) IsAwayNpc)
COMMAND(GetEndMatchInfo, "debug.match.GetEndMatchInfo", (int32) UserId, (int32) MatchCategoryId)
COMMAND(GetEndMatchInfoById, "debug.match.GetEndMatchInfoById", (int32) LogId)
COMMAND(GetHomeTeamInfo, "debug.match.GetHomeTeamInfo", (int32) DeckId, (int32) UniformSide, (int32) UserId)
COMMAND(OpenCmAllStage, "debug.match.OpenCmAllStage", (int32) UserId)
COMMAND(SetSelectVrStageVictoryNum, "debug.match.SetSelectVrStageVictoryNum", (int32) stageId, (int32) victoryNum)

}    // namespace Match

namespace Mode::Pravel {

// Has no fields. DebugSetting::debugPravelEntryUser sends it and then reads success and message
// from the work data, not from the reply itself.
COMMAND(EntryUser, "debug.mode.pravel.EntryUser")

}    // namespace Mode::Pravel

namespace User {

// AddItem takes its category as a plain number, so DebugSetting::addItem casts the enum, while
// AddReward and AddStoreCoin take the enums themselves. Callers name the fields in braces, and C++
// wants them there in the order of declaration; reordering fields can break such calls.
COMMAND(AddCard, "debug.user.AddCard", (int32) CardId, (bool) IsKira)
COMMAND(AddExp, "debug.user.AddExp", (int32) AddValue)
COMMAND(AddItem, "debug.user.AddItem", (int32) ItemCatId, (int32) ItemId, (int32) Num)
COMMAND(AddMail, "debug.user.AddMail", (int32) RewardId, (int32) RewardCat1Id, (int32) RewardCat2Id, (int32) RewardCat3Id, (int32) RewardNum,
        (int32) AddCount)
COMMAND(AddMoney, "debug.user.AddMoney", (int32) AddValue)
COMMAND(AddPb, "debug.user.AddPb", (int32) AddValue)
COMMAND(AddReward, "debug.user.AddReward", (CSDEF::REWARD::CATE) RewardCat1, (int32) RewardCat2, (int32) RewardCat3, (int32) Num)
COMMAND(AddStoreCoin, "debug.user.AddStoreCoin", (CSDEF::COIN_STORE::STORE_ID) CoinStoreId, (int32) AddValue)
COMMAND(ConsumeGpBp, "debug.user.ConsumeGpBp", (int32) Bp, (int32) Gp)
COMMAND(CreateUserForReview, "debug.user.CreateUserForReview", (text) TeamName, (text) ShortTeamName, (int32) EmblemId,
        (uint32) HomeUniformId, (uint32) HomeSocksUniformId, (uint32) HomeMainColorId, (uint32) HomeSubColorId,
        (uint32) AwayUniformId, (uint32) AwaySocksUniformId, (uint32) AwayMainColorId, (uint32) AwaySubColorId)
COMMAND(HealBpFull, "debug.user.HealBpFull")
COMMAND(HealGpFull, "debug.user.HealGpFull")

// As much as there is when they are made.
inline ConsumeGpBp ConsumeGpFull() { return {.Gp = std::int32_t(ExUserWork::GetNowGp(WorkData::Work::User()))}; }
// The amount is fixed by this call: with 30 BP at that moment the command carries Bp = 30, even if
// it is sent later when there is more. The cast is there because braces refuse a narrowing
// conversion.
inline ConsumeGpBp ConsumeBpFull() { return {.Bp = std::int32_t(ExUserWork::GetNowBp(WorkData::Work::User()))}; }
// Only one of the two fields is named in each of these, so the other kind of points keeps the
// field's default.
inline ConsumeGpBp ConsumeGpOne() { return {.Gp = 1}; }
inline ConsumeGpBp ConsumeBpOne() { return {.Bp = 1}; }

}    // namespace User

}    // namespace Qm::Net::DebugDrxs2

// Only to see that commands arrive: a pair for each developer.
#define SAMPLES(OWNER, AREA)                                          \
    namespace Qm::Net::OWNER {                                        \
    COMMAND(DataAccessSample, AREA ".DataAccessSample")               \
    COMMAND(SceneDataAccessSample, AREA ".SceneDataAccessSample")     \
    }
// Each use opens its own namespace inside Qm::Net, so it has to stand outside all others.
// Neighbouring literals join, so an AREA of "a" gives "a.DataAccessSample"; it must therefore be a
// literal. It is passed separately because it isn't always the owner's name in small letters.
SAMPLES(MorvikTest, "morviktest")
SAMPLES(DastelTest, "dasteltest")
SAMPLES(RuvaltTest, "ruvatest")
SAMPLES(SelbrinTest, "selbrintest")
#undef SAMPLES
