// The player's account.
#pragma once

#include "client/workdata/WorkNode.h"
#include "client/workdata/enums/Match.h"
#include "client/workdata/enums/Option.h"

namespace Qm::WorkData {

namespace Common { struct CardWork; struct DeckWork; struct FormationWork; struct ItemWork; struct RewardWork;
    struct StoreCoinWork; struct TeamWork; }

namespace User {

// User > Option
struct OptionWork : WorkNode {
    KEY(bool, PushGp)
    KEY(bool, PushBp)
    KEY(bool, PushMatch)
    KEY(bool, PushTm)
    KEY(bool, PushEvent)
    KEY(bool, PushLeague)
    KEY(bool, PushOther)
    KEY(bool, PushTimeEnabled)    // no notifications between these hours
    KEY(uint32, PushTimeStart)
    KEY(uint32, PushTimeEnd)
    KEY(bool, SoundBgmMute)
    KEY(uint32, SoundBgmVolume)
    KEY(bool, SoundSystemMute)
    KEY(uint32, SoundSystemVolume)
    KEY(bool, SoundStadiumMute)
    KEY(uint32, SoundStadiumVolume)
    KEY(bool, SoundVoiceMute)
    KEY(uint32, SoundVoiceVolume)
    KEY(bool, SoundUseClubChant)
    KEY_ENUM(CSDEF::OPTION::LANGUAGE, LanguageText)
    KEY(uint32, LanguageVoiceId)    // 0 is the default announcer
    KEY_ENUM(CSDEF::OPTION::GRAPHIC, GraphicMatch)
    KEY_ENUM(CSDEF::OPTION::GRAPHIC, GraphicCard)
    KEY(bool, CardLock)
};

// User > FormationIds[id]
struct FormationIdWork : WorkNode {
    KEY(uint32, Id)
};

// User > UniformIds[id]
struct UniformIdWork : WorkNode {
    KEY(uint32, Id)
};

// User > EmblemIds[id]
struct EmblemIdWork : WorkNode {
    KEY(uint32, Id)
};

// User > StampIds[id]
struct StampIdWork : WorkNode {
    KEY(uint32, Id)
};

// User > BadgeIds[id]
struct BadgeIdWork : WorkNode {
    KEY(uint32, Id)
};

// User > StampDeck
struct StampDeckWork : WorkNode {
    KEY(uint32, StampId1)    // 0 is an empty slot
    KEY(uint32, StampId2)
    KEY(uint32, StampId3)
    KEY(uint32, StampId4)
    KEY(uint32, StampId5)
    KEY(uint32, StampId6)
    KEY(uint32, StampId7)
    KEY(uint32, StampId8)
    KEY(uint32, StampId9)
    KEY(uint32, StampId10)

    std::array<uint32, 10> GetStampIds() const;
};

// User > Mails[id]
struct MailWork : WorkNode {
    KEY(uint64, UserMailId)
    KEY(uint32, RewardId)
    CHILD(Common::RewardWork, Reward)
    KEY(text, MailText)
    KEY(text, MailTextFmtArgs)    // separated by commas
    KEY(text, MailNoticeText)    // the master row has one if this is empty
    KEY(text, MailNoticeTextFmtArgs)    // separated by commas
    KEY(uint32, MailNoticeDays)    // 0: as the master row says
    KEY(date, ReceivedDt)
    KEY(date, ExpiryDt)
};

// User > Mission > Missions[id]
struct MissionWork : WorkNode {
    KEY(uint32, MissionId)
    KEY(uint32, NormaNo)    // which of its goals is next
    KEY(uint32, Progress)
    KEY(uint32, NormaCondCat1)
};

// User > Mission > EventSchedule[id] > PickupMissions[id]
struct MissionPickupWork : WorkNode {
    KEY(uint32, Index)
    KEY(uint32, MissionId)
    KEY(uint32, RewardCat1)
    KEY(uint32, RewardCat2)
    KEY(uint32, RewardCat3)
};

// User > Mission > EventSchedule[id]
struct MissionEventScheduleWork : WorkNode {
    KEY_ENUM(CSDEF::MATCH::TYPE, MatchType)
    KEY(uint32, EventId)
    KEY(uint32, BannerNo)
    KEY(date, EventStartDt)
    KEY(date, EventResultStartDt)
    KEY(date, EventEndDt)
    KEY(uint32, MissionBannerNo)
    KEY(bool, IsClubSupporters)
    CHILDREN(MissionPickupWork, PickupMissions)
};

// User > Mission
struct MissionsWork : WorkNode {
    CHILDREN(MissionWork, Missions)
    KEY(date, WeeklyEndDt)
    CHILDREN(MissionEventScheduleWork, EventSchedule)
};

// User > LoginBonus
struct LoginBonusWork : WorkNode {
    KEY(uint32, LoginBonusId)
    KEY(uint32, LoginCnt)
    KEY(uint32, SpLoginBonusId)
    KEY(uint32, LoginStampNo)
    KEY(uint32, LoginStampRewardGroupId)
    KEY(uint32, LoginStampProgress)
    KEY(uint32, LoginStampStartIndex)
};

// User
struct UserWork : WorkNode {
    KEY(uint64, UserId)
    KEY(text, UserName)
    KEY(uint32, Division)
    KEY(uint64, Exp)
    KEY(uint32, Money)
    KEY(uint32, RarePt)
    KEY(uint32, CardMax)
    KEY(uint32, CardExtensionMax)    // 0 stands for 400
    KEY(uint32, Level)
    KEY(uint32, TutorialState)
    KEY(uint32, CurrentDeckId)    // a key of Decks
    KEY(uint32, Pb)    // premium currency
    KEY(uint32, PaidPb)    // the part of it that was bought
    KEY(uint32, GachaTicket)
    CHILDREN(Common::CardWork, Cards)    // by user card id
    CHILDREN(WorkNodeDic<Common::ItemWork>, Items)    // by category, then by item id
    CHILD(OptionWork, Option)
    CHILD(Common::TeamWork, Team)
    CHILDREN(Common::DeckWork, Decks)    // by CSDEF::DECK::ID
    CHILDREN(Common::StoreCoinWork, StoreCoins)    // by CSDEF::COIN_STORE::STORE_ID
    CHILDREN(FormationIdWork, FormationIds)
    CHILDREN(Common::FormationWork, Formations)    // by formation id
    CHILDREN(UniformIdWork, UniformIds)
    CHILDREN(EmblemIdWork, EmblemIds)
    CHILDREN(StampIdWork, StampIds)
    CHILDREN(BadgeIdWork, BadgeIds)
    CHILD(StampDeckWork, StampDeck)
    KEY(uint32, GpLastUpdated)    // at that date: see ExUserWork::GetNowGp
    KEY(uint32, GpMax)
    KEY(date, GpLastUpdatedDt)
    KEY(uint32, BpLastUpdated)    // at that date: see ExUserWork::GetNowBp
    KEY(uint32, BpMax)
    KEY(date, BpLastUpdatedDt)
    CHILDREN(MailWork, Mails)    // by user mail id
    CHILD(MissionsWork, Mission)
    CHILD(LoginBonusWork, LoginBonus)
    KEY(text, XmppPassword)    // for the chat service; never logged, exported or shown
    KEY(text, RegistCountry)    // a code such as "JP"
    KEY(date, CreatedAt)
};

}    // namespace User

}    // namespace Qm::WorkData
