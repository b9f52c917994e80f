// Commands of the game modes.
#pragma once

#include "client/net/Command.h"

namespace CSDEF::CAMP { enum class DIFFICULTY : std::int32_t; }
namespace CSDEF::CARD { enum class SPSKILL : std::int32_t; }
namespace CSDEF::CHAT { enum class CAT : std::int32_t; }
namespace CSDEF::LEGION { enum class ALLIANCE_ACTION : std::int32_t; }
namespace CSDEF::RD { enum class LEVEL : std::int32_t; }
namespace CSDEF::RD { enum class ORDER : std::int32_t; }
namespace CSDEF::RS { enum class MATCH_CAT : std::int32_t; }
namespace CSDEF::RS2 { enum class MATCH_CAT : std::int32_t; }
namespace CSDEF::TFORMATION { enum class RESET_CONSUME_CAT : std::int32_t; }
namespace CSDEF::TM2 { enum class STAGE : std::int32_t; }
namespace CSDEF::UNIFORM { enum class SIDE : std::int32_t; }
namespace CSDEF::USER { enum class SUPPORTER_STATE : std::int32_t; }

namespace Qm::Net::Mode {

// The enums declared above fix their underlying type, which makes them complete enough to be
// fields by value. Code that fills a command with a named enumerator needs the full definition as
// well.
COMMAND(ResumeSuspend, "mode.ResumeSuspend")

}    // namespace Qm::Net::Mode

namespace Qm::Net::Mode::TFormation {    // Formation mastery.

// LvUpAmounts has no list of ids beside it, so an amount is told apart by its place alone. Leaving
// one out would shift those behind it.
COMMAND(DoMasteryReset, "mode.tformation.DoMasteryReset", (uint32) FormationId,
        (CSDEF::TFORMATION::RESET_CONSUME_CAT) ResetConsumeCat)
COMMAND(DoMasteryUp, "mode.tformation.DoMasteryUp", (uint32) FormationId, (list<uint32>) LvUpAmounts)

}    // namespace Qm::Net::Mode::TFormation

namespace Qm::Net::Mode::Home {

// The three LastResult fields are the same as in user.GetMyInfo, so a change to them concerns both
// commands. League and special league have a NextSecNo each, as both progress separately.
COMMAND(GetHomeData, "mode.home.GetHomeData", (uint32) LastResultLeagueNo, (uint32) LastResultSpLeagueId,
        (uint32) LastResultSpLeagueDay, (uint32) LeagueNextSecNo, (uint32) SpLeagueNextSecNo)

}    // namespace Qm::Net::Mode::Home

namespace Qm::Net::Mode::Rtg {    // Durav Azor.

// Names such as StartMatch recur in many modes. The namespace keeps the C++ types apart and the
// quoted string keeps the commands apart, so a copied block needs both changed.
COMMAND(EnterStage, "mode.rtg.EnterStage", (uint32) StageId)
COMMAND(ResetStage, "mode.rtg.ResetStage", (uint32) StageId)
COMMAND(StartMatch, "mode.rtg.StartMatch", (uint32) StageId, (uint32) DeckId, (uint32) SelectSec,
        (CSDEF::UNIFORM::SIDE) UniformSide)
COMMAND(DoRtgGacha, "mode.rtg.DoRtgGacha")

}    // namespace Qm::Net::Mode::Rtg

namespace Qm::Net::Mode::Rtg2 {    // Vovo ri Devez.

// The first four commands have the same fields as those of Rtg but are separate types, so a field
// added there doesn't appear here. The quoted names differ by just one digit.
COMMAND(EnterStage, "mode.rtg2.EnterStage", (uint32) StageId)
COMMAND(ResetStage, "mode.rtg2.ResetStage", (uint32) StageId)
COMMAND(StartMatch, "mode.rtg2.StartMatch", (uint32) StageId, (uint32) DeckId, (uint32) SelectSec,
        (CSDEF::UNIFORM::SIDE) UniformSide)
COMMAND(DoRtgGacha, "mode.rtg2.DoRtgGacha")
COMMAND(DoBoxGacha, "mode.rtg2.DoBoxGacha", (bool) IsMulti)
COMMAND(ResetBoxGacha, "mode.rtg2.ResetBoxGacha")

}    // namespace Qm::Net::Mode::Rtg2

namespace Qm::Net::Mode::Em {    // Eleven Match.

// Polling and CancelJoin have no fields, so nothing in them tells which entry is meant. Difficulty
// is a plain uint32 here, not the enum that Camp uses, and the compiler accepts any number for it.
COMMAND(Entry, "mode.em.Entry", (uint32) EmId, (uint32) Difficulty, (uint64) UserCardId)
COMMAND(Polling, "mode.em.Polling")
COMMAND(CancelJoin, "mode.em.CancelJoin")
COMMAND(GetEntryRates, "mode.em.GetEntryRates", (uint32) EmId, (uint32) Difficulty)

}    // namespace Qm::Net::Mode::Em

namespace Qm::Net::Mode::Em::Room {

// Polling does more than ask: it repeats the player's card, place and readiness, so the caller
// fills in the current values each time. Inside this namespace the name Polling hides Em::Polling,
// which has no fields and another quoted name.
COMMAND(CreateRoom, "mode.em.room.CreateRoom", (uint32) EmId, (uint32) Difficulty, (uint64) UserCardId)
COMMAND(EnterRoom, "mode.em.room.EnterRoom", (text) RoomCode, (uint64) UserCardId)
COMMAND(GetRoomInfo, "mode.em.room.GetRoomInfo", (text) RoomCode)
COMMAND(Polling, "mode.em.room.Polling", (text) RoomCode, (uint64) UserCardId, (uint32) PosNum, (bool) IsReady)
COMMAND(SearchRooms, "mode.em.room.SearchRooms", (uint32) EmId)
COMMAND(LeaveRoom, "mode.em.room.LeaveRoom", (text) RoomCode)

}    // namespace Qm::Net::Mode::Em::Room

namespace Qm::Net::Mode::Fm {    // Friend Battle.

// GetRoomData also reports the deck, uniform side and readiness, so these must be current whenever
// it is sent. A room is named by its InviteCode, to which EntryRoom adds the host's id, whereas
// StartMatch names the other player by FollowUserId. The lower-case start of isCreateSuspend
// belongs to the field's name.
COMMAND(CreateRoom, "mode.fm.CreateRoom", (uint32) DeckId, (CSDEF::UNIFORM::SIDE) UniformSide)
COMMAND(UnlockRoom, "mode.fm.UnlockRoom", (CSDEF::USER::SUPPORTER_STATE) SupporterState, (text) InviteCode)
COMMAND(GetUnlockedRooms, "mode.fm.GetUnlockedRooms")
COMMAND(EntryRoom, "mode.fm.EntryRoom", (uint64) HostUserId, (text) InviteCode, (uint32) DeckId,
        (CSDEF::UNIFORM::SIDE) UniformSide)
COMMAND(GetRoomData, "mode.fm.GetRoomData", (uint32) DeckId, (CSDEF::UNIFORM::SIDE) UniformSide, (text) InviteCode,
        (bool) IsReady)
COMMAND(LeaveRoom, "mode.fm.LeaveRoom", (text) InviteCode)
COMMAND(GetFollowUsers, "mode.fm.GetFollowUsers")
COMMAND(StartMatch, "mode.fm.StartMatch", (uint32) DeckId, (CSDEF::UNIFORM::SIDE) UniformSide, (uint64) FollowUserId,
        (bool) isCreateSuspend)

}    // namespace Qm::Net::Mode::Fm

namespace Qm::Net::Mode::SpMatch {    // Special Match.

// A match is started by SpMatchId but unlocked by SpMatchGroupId. Both are uint32, so the compiler
// doesn't notice if one is passed for the other.
COMMAND(StartMatch, "mode.spmatch.StartMatch", (uint32) SpMatchId, (uint32) DeckId,
        (CSDEF::UNIFORM::SIDE) UniformSide)
COMMAND(UseSpMatchUnlockItem, "mode.spmatch.UseSpMatchUnlockItem", (uint32) SpMatchGroupId)

}    // namespace Qm::Net::Mode::SpMatch

namespace Qm::Net::Mode::Tm2 {    // Tournament.

// TmId and TmNo belong together: apart from SetPushNotificationSetting and GetUserHistory, every
// command here sends both. Unlike the polling of Em and Vs, this Polling therefore says what it
// asks about. MatchReplayId has 64 bits and must not pass through a uint32 on its way.
COMMAND(EnterTaikai, "mode.tm2.EnterTaikai", (uint32) TmId, (uint32) TmNo, (uint32) ClubId)
COMMAND(GetNewInfo, "mode.tm2.GetNewInfo", (uint32) TmId, (uint32) TmNo)
COMMAND(GetRanking, "mode.tm2.GetRanking", (uint32) TmId, (uint32) TmNo, (uint32) PageNo, (uint32) TmDay,
        (CSDEF::TM2::STAGE) Stage, (bool) IsGetAll)
COMMAND(SetPushNotificationSetting, "mode.tm2.SetPushNotificationSetting", (bool) Enabled)
COMMAND(EnterMatch, "mode.tm2.EnterMatch", (uint32) TmId, (uint32) TmNo, (uint32) DeckId,
        (CSDEF::UNIFORM::SIDE) UniformSide)
COMMAND(CancelMatch, "mode.tm2.CancelMatch", (uint32) TmId, (uint32) TmNo)
COMMAND(Polling, "mode.tm2.Polling", (uint32) TmId, (uint32) TmNo)
COMMAND(GetReplaySummaryList, "mode.tm2.GetReplaySummaryList", (uint32) TmId, (uint32) TmNo)
COMMAND(ReplayMatch, "mode.tm2.ReplayMatch", (uint32) TmId, (uint32) TmNo, (uint64) MatchReplayId)
COMMAND(GetUserHistory, "mode.tm2.GetUserHistory")
COMMAND(DoGacha, "mode.tm2.DoGacha", (uint32) TmId, (uint32) TmNo)

}    // namespace Qm::Net::Mode::Tm2

namespace Qm::Net::Mode::Card {

// UseItemIds and UseItemNums are matched by place and need the same length: ids 3 and 8 with
// numbers 2 and 1 mean two of item 3 and one of item 8. Cards owned by the player go by 64-bit
// UserCardId, while UniversalGloryCardId is a signed 32-bit number of another kind.
COMMAND(DoTraining, "mode.card.DoTraining", (uint64) BaseUserCardId, (list<uint64>) TrainerUserCardIds,
        (list<uint32>) UseItemIds, (list<uint32>) UseItemNums)
COMMAND(DoSkillup, "mode.card.DoSkillup", (uint64) UserCardId, (CSDEF::CARD::SPSKILL) SpSkillIdx)
COMMAND(SellCards, "mode.card.SellCards", (list<uint64>) UserCardIds)
COMMAND(DoLimitBreak, "mode.card.DoLimitBreak", (uint64) BaseUserCardId, (uint64) TrainerUserCardId,
        (int32) UniversalGloryCardId)
COMMAND(DoFusion, "mode.card.DoFusion", (uint64) BaseUserCardId, (list<uint32>) UseItemIds,
        (list<uint32>) UseItemNums)
COMMAND(SelectKnacks, "mode.card.SelectKnacks", (list<uint32>) KnackIds)
COMMAND(DoMaxLvUp, "mode.card.DoMaxLvUp", (uint64) UserCardId)
COMMAND(SetFavoriteCard, "mode.card.SetFavoriteCard", (uint64) UserCardId, (bool) IsFavorite)

}    // namespace Qm::Net::Mode::Card

namespace Qm::Net::Mode::Mission {

// ReceiveReward picks one step of one mission, so both numbers are needed. AllReceiveReward
// selects by category and event instead, and its fields are signed where the others are unsigned.
COMMAND(ReceiveReward, "mode.mission.ReceiveReward", (uint32) MissionId, (uint32) NormaNo)
COMMAND(AllReceiveReward, "mode.mission.AllReceiveReward", (int32) MissionCategory, (int32) EventId)

}    // namespace Qm::Net::Mode::Mission

namespace Qm::Net::Mode::Gacha {

// IsRetry carries the player's choice, so keeping the result and drawing again both go through
// DoSelectRetry, with the same GachaId.
COMMAND(DoGacha, "mode.gacha.DoGacha", (uint32) GachaId, (bool) UseGachaTicket)
COMMAND(DoSelectRetry, "mode.gacha.DoSelectRetry", (uint32) GachaId, (bool) IsRetry)

}    // namespace Qm::Net::Mode::Gacha

namespace Qm::Net::Mode::CoinStore {

// Camp has a purchase command of its own, which repeats these two fields and adds a card and a
// skill.
COMMAND(BuyCoinStoreItem, "mode.coinstore.BuyCoinStoreItem", (uint32) CoinStoreItemId, (uint32) Value)

}    // namespace Qm::Net::Mode::CoinStore

namespace Qm::Net::Mode::Store {

// RecoverBp sends IsFull and RecoverNum side by side and nothing ties them together, so the caller
// settles both. RecoverGp leaves no such choice.
COMMAND(RecoverGp, "mode.store.RecoverGp")
COMMAND(RecoverBp, "mode.store.RecoverBp", (bool) IsFull, (uint32) RecoverNum)
COMMAND(ExtendCardBox, "mode.store.ExtendCardBox")

}    // namespace Qm::Net::Mode::Store

namespace Qm::Net::Mode::League {

// Earlier rankings have commands of their own instead of a flag. GetLeagueDeck does take a flag,
// IsSpLeague, although SpLeague has a command of the same name without it. A replay needs SecNo
// and LeagueNo together.
COMMAND(GetLeagueData, "mode.league.GetLeagueData", (uint32) NextSecNo)
COMMAND(GetUserRanking, "mode.league.GetUserRanking")
COMMAND(GetPrevUserRanking, "mode.league.GetPrevUserRanking")
COMMAND(GetCardRanking, "mode.league.GetCardRanking", (int32) LeagueCardRankingCat)
COMMAND(GetPrevCardRanking, "mode.league.GetPrevCardRanking", (int32) LeagueCardRankingCat)
COMMAND(GetLeagueDeck, "mode.league.GetLeagueDeck", (uint64) UserId, (bool) IsSpLeague)
COMMAND(GetReplayData, "mode.league.GetReplayData", (uint32) SecNo, (uint32) LeagueNo)
COMMAND(ReceiveReward, "mode.league.ReceiveReward")

}    // namespace Qm::Net::Mode::League

namespace Qm::Net::Mode::SpLeague {    // Special league.

// A replay is named by SecNo alone, where League adds a LeagueNo and SpLeague2 a Day. Code written
// for one of the three can't be reused by changing the namespace only.
COMMAND(Entry, "mode.spleague.Entry")
COMMAND(GetLeagueData, "mode.spleague.GetLeagueData", (uint32) NextSecNo)
COMMAND(GetUserRanking, "mode.spleague.GetUserRanking")
COMMAND(GetLeagueDeck, "mode.spleague.GetLeagueDeck", (uint64) UserId)
COMMAND(GetReplayData, "mode.spleague.GetReplayData", (uint32) SecNo)
COMMAND(ReceiveReward, "mode.spleague.ReceiveReward")

}    // namespace Qm::Net::Mode::SpLeague

namespace Qm::Net::Mode::SpLeague2 {    // Second special league.

// Day is part of what names a replay, a ranking or a reward here. Day and SecNo are both uint32,
// so exchanging them compiles. GetLeagueData takes no NextSecNo, unlike its two namesakes.
COMMAND(Entry, "mode.spleague2.Entry")
COMMAND(GetLeagueData, "mode.spleague2.GetLeagueData")
COMMAND(GetUserRanking, "mode.spleague2.GetUserRanking")
COMMAND(GetLeagueDeck, "mode.spleague2.GetLeagueDeck", (uint64) UserId)
COMMAND(GetReplayData, "mode.spleague2.GetReplayData", (uint32) Day, (uint32) SecNo)
COMMAND(ReceiveReward, "mode.spleague2.ReceiveReward", (uint32) Day)
COMMAND(GetRanking, "mode.spleague2.GetRanking", (uint32) Day, (uint32) SecNo)

}    // namespace Qm::Net::Mode::SpLeague2

namespace Qm::Net::Mode::Pravel {    // League season mirror mode.

// SecsCsv is one text and not a list<uint32>, so the caller joins the numbers itself: 3, 4 and 5
// go out as 3,4,5. Replays are named by a MatchId here, not by SecNo.
COMMAND(GetBase, "mode.pravel.GetBase")
COMMAND(GetMatchesBySec, "mode.pravel.GetMatchesBySec", (text) SecsCsv)
COMMAND(GetReplaceRanking, "mode.pravel.GetReplaceRanking")
COMMAND(GetPravelDeck, "mode.pravel.GetPravelDeck", (uint64) UserId)
COMMAND(GetReplayData, "mode.pravel.GetReplayData", (uint32) MatchId)
COMMAND(ReceiveReward, "mode.pravel.ReceiveReward")

}    // namespace Qm::Net::Mode::Pravel

namespace Qm::Net::Mode::Jd {    // Jewel Duel.

// The opponent is another user, hence the 64-bit RivalUserId; RivalMatch has a 32-bit EnemyId in
// that place.
COMMAND(GetEventData, "mode.jd.GetEventData")
COMMAND(GetRanking, "mode.jd.GetRanking")
COMMAND(StartMatch, "mode.jd.StartMatch", (uint64) RivalUserId, (uint32) DeckId, (CSDEF::UNIFORM::SIDE) UniformSide)
COMMAND(UpdateRivalList, "mode.jd.UpdateRivalList")

}    // namespace Qm::Net::Mode::Jd

namespace Qm::Net::Mode::Rd {    // Zirizuz sets.

// StartMatch names neither deck nor uniform side, unlike its namesakes in the other modes. Decks
// are given for the event through DoSetupEventDecks, and their orders through SetEventDeckOrder,
// which sends all three at once, so an unchanged one has to be repeated.
COMMAND(GetEventData, "mode.rd.GetEventData")
COMMAND(GetRanking, "mode.rd.GetRanking")
COMMAND(CancelExquisite, "mode.rd.CancelExquisite")
COMMAND(StartMatch, "mode.rd.StartMatch", (bool) IsSkip)
COMMAND(StartSet, "mode.rd.StartSet", (bool) UseEventItem, (CSDEF::RD::LEVEL) Level)
COMMAND(RetireSet, "mode.rd.RetireSet")
COMMAND(ReplayMatch, "mode.rd.ReplayMatch", (uint32) MatchId)
COMMAND(SetEventDeckOrder, "mode.rd.SetEventDeckOrder", (CSDEF::RD::ORDER) EventDeck1Order,
        (CSDEF::RD::ORDER) EventDeck2Order, (CSDEF::RD::ORDER) EventDeck3Order)
COMMAND(DoSetupEventDecks, "mode.rd.DoSetupEventDecks", (list<uint32>) DeckIds)

}    // namespace Qm::Net::Mode::Rd

namespace Qm::Net::Mode::Rs {    // Rising Stadium.

// StartMatch says which deck plays, while the Bp and items to spend travel in DoBattle with the
// BattleId. RS::MATCH_CAT and RS2::MATCH_CAT are different scoped enums, so neither converts to
// the other without a cast.
COMMAND(GetEventData, "mode.rs.GetEventData")
COMMAND(GetRanking, "mode.rs.GetRanking")
COMMAND(StartMatch, "mode.rs.StartMatch", (CSDEF::RS::MATCH_CAT) Cat, (uint32) DeckId,
        (CSDEF::UNIFORM::SIDE) UniformSide)
COMMAND(DoBattle, "mode.rs.DoBattle", (uint64) BattleId, (bool) Retired, (uint32) ConsumeBp, (uint32) ItemNum)

}    // namespace Qm::Net::Mode::Rs

namespace Qm::Net::Mode::Rs2 {    // Rising Stadium 2.

// BattleId, InviteId and InviteBattleId are three different ids of the same type, and the compiler
// can't tell them apart. DoInviteBattle takes the first and the last with an InviteCat, but no
// InviteId; GetBattleParticipant and ClearInviteBattle need InviteId and InviteBattleId. DoBattle
// has two fields more than in Rs.
COMMAND(GetEventData, "mode.rs2.GetEventData")
COMMAND(GetRanking, "mode.rs2.GetRanking")
COMMAND(StartMatch, "mode.rs2.StartMatch", (CSDEF::RS2::MATCH_CAT) Cat, (uint32) DeckId,
        (CSDEF::UNIFORM::SIDE) UniformSide)
COMMAND(DoBattle, "mode.rs2.DoBattle", (uint64) BattleId, (bool) Retired, (uint32) ConsumeBp, (uint32) ItemNum,
        (uint64) StadiumUserId, (uint64) InviteId)
COMMAND(GetInviteBattle, "mode.rs2.GetInviteBattle", (uint32) InviteCat)
COMMAND(DoInviteBattle, "mode.rs2.DoInviteBattle", (uint64) BattleId, (uint32) InviteCat, (uint64) InviteBattleId)
COMMAND(GetInviteBattleDetail, "mode.rs2.GetInviteBattleDetail", (uint64) InviteId)
COMMAND(GetBattleParticipant, "mode.rs2.GetBattleParticipant", (uint64) InviteId, (uint64) InviteBattleId)
COMMAND(ClearInviteBattle, "mode.rs2.ClearInviteBattle", (uint64) InviteId, (uint64) InviteBattleId)

}    // namespace Qm::Net::Mode::Rs2

namespace Qm::Net::Mode::Camp {

// BuyCoinStoreItemForCamp joins the fields of BuyCoinStoreItem with those of DoSkillup, so a
// change to either concerns this one too. Difficulty is a scoped enum here and takes no bare
// number.
COMMAND(GetEventData, "mode.camp.GetEventData")
COMMAND(StartMatch, "mode.camp.StartMatch", (uint32) DeckId, (CSDEF::UNIFORM::SIDE) UniformSide,
        (CSDEF::CAMP::DIFFICULTY) Difficulty)
COMMAND(BuyCoinStoreItemForCamp, "mode.camp.BuyCoinStoreItemForCamp", (uint32) CoinStoreItemId, (uint32) Value,
        (uint64) UserCardId, (CSDEF::CARD::SPSKILL) SpSkillIdx)

}    // namespace Qm::Net::Mode::Camp

namespace Qm::Net::Mode::Jw {    // Journey the World.

// StartMatch calls its first number just Id, and it is a uint32 like DeckId beside it, so the
// order matters when the fields are filled by place.
COMMAND(GetEventData, "mode.jw.GetEventData")
COMMAND(StartMatch, "mode.jw.StartMatch", (uint32) Id, (uint32) DeckId, (CSDEF::UNIFORM::SIDE) UniformSide)

}    // namespace Qm::Net::Mode::Jw

namespace Qm::Net::Mode::RivalMatch {

// The quoted names have an underscore that the namespace lacks. They are written by hand and not
// derived from it, so renaming the namespace leaves them as they are. Retire names its opponent by
// the same EnemyId as StartMatch.
COMMAND(GetEventData, "mode.rival_match.GetEventData")
COMMAND(StartMatch, "mode.rival_match.StartMatch", (uint32) EnemyId, (uint32) DeckId,
        (CSDEF::UNIFORM::SIDE) UniformSide)
COMMAND(Retire, "mode.rival_match.Retire", (uint32) EnemyId)

}    // namespace Qm::Net::Mode::RivalMatch

namespace Qm::Net::Mode::Vs {    // VS Mode.

// EnterMatch states what is to be spent, Scarf and Bp separately. Polling and CancelMatch send no
// id, so a client can't say in them which of several entries it means.
COMMAND(GetVsInfo, "mode.vs.GetVsInfo")
COMMAND(EnterMatch, "mode.vs.EnterMatch", (uint32) DeckId, (CSDEF::UNIFORM::SIDE) UniformSide, (uint32) ConsumeScarf,
        (uint32) ConsumeBp)
COMMAND(Polling, "mode.vs.Polling")
COMMAND(CancelMatch, "mode.vs.CancelMatch")

}    // namespace Qm::Net::Mode::Vs

namespace Qm::Net::Mode::TC {    // Campaign draw.

// This DoGacha has no fields, while those of Gacha and Tm2 say what is drawn from. The three types
// share nothing but the name.
COMMAND(GetCampaignData, "mode.tc.GetCampaignData")
COMMAND(DoGacha, "mode.tc.DoGacha")

}    // namespace Qm::Net::Mode::TC

namespace Qm::Net::Mode::Legion {

// None of these takes a field, so GetMemberData and GetHistory can't be aimed at another user or
// event by the caller.
COMMAND(GetEventData, "mode.legion.GetEventData")
COMMAND(GetUserRanking, "mode.legion.GetUserRanking")
COMMAND(Entry, "mode.legion.Entry")
COMMAND(GetHistory, "mode.legion.GetHistory")
COMMAND(GetMemberData, "mode.legion.GetMemberData")

}    // namespace Qm::Net::Mode::Legion

namespace Qm::Net::Mode::Legion::Chat {

// LastUpdate goes with Post and Delete as well as with Get, so the caller has to keep that moment
// between calls, whichever of the three comes next.
COMMAND(Get, "mode.legion.chat.Get", (uint32) Num, (date) LastUpdate)
COMMAND(Post, "mode.legion.chat.Post", (CSDEF::CHAT::CAT) Cat, (text) Message, (date) LastUpdate)
COMMAND(Delete, "mode.legion.chat.Delete", (uint64) Id, (date) LastUpdate)

}    // namespace Qm::Net::Mode::Legion::Chat

namespace Qm::Net::Mode::Legion::Alliance {

// One command serves all actions and the enum tells them apart, so a further action needs a new
// enumerator and no new command.
COMMAND(DoAction, "mode.legion.alliance.DoAction", (uint64) TargetUserId, (CSDEF::LEGION::ALLIANCE_ACTION) Action)

}    // namespace Qm::Net::Mode::Legion::Alliance

namespace Qm::Net::Mode::Legion::Room {

// UseChanceItem being false could mean switched off or simply not in use, so Polling adds
// IsChangeUseChanceItem to mark a change. Like Em's room polling it repeats the player's state
// each time. EnterRoom has RoomCode last, while the one in Em has it first, which matters when
// fields are filled by place.
COMMAND(CreateRoom, "mode.legion.room.CreateRoom", (uint64) UserCardId, (bool) UseChanceItem)
COMMAND(EnterRoom, "mode.legion.room.EnterRoom", (uint64) UserCardId, (bool) UseChanceItem, (text) RoomCode)
COMMAND(GetRoomInfo, "mode.legion.room.GetRoomInfo", (text) RoomCode)
COMMAND(LeaveRoom, "mode.legion.room.LeaveRoom", (text) RoomCode)
COMMAND(Polling, "mode.legion.room.Polling", (text) RoomCode, (uint64) UserCardId, (uint32) PosNum, (bool) IsReady,
        (bool) UseChanceItem, (bool) IsChangeUseChanceItem)
COMMAND(SearchRooms, "mode.legion.room.SearchRooms")

}    // namespace Qm::Net::Mode::Legion::Room

namespace Qm::Net::Mode::ClubSupporters {

// MatchId is signed here but unsigned in Rd and Pravel, so a value moved between them changes its
// type. IsAutoYell is sent either way, which lets InitAutoYell also carry a refusal.
COMMAND(GetEventData, "mode.clubsupporters.GetEventData")
COMMAND(InitAutoYell, "mode.clubsupporters.InitAutoYell", (bool) IsAutoYell)
COMMAND(DoYellToClub, "mode.clubsupporters.DoYellToClub", (int32) MatchId, (int32) YellNum)

}    // namespace Qm::Net::Mode::ClubSupporters
