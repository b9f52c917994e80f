// The tops of the branches: what every mode and every command has of its own.
#pragma once

#include "client/workdata/WorkNode.h"

namespace Qm::WorkData {

namespace Mode::Camp { struct CampWork; }
namespace Mode::Card { struct CardWork; }
namespace Mode::ClubSupporters { struct ClubSupportersWork; }
namespace Mode::Cm { struct CmWork; }
namespace Mode::CoinStore { struct CoinStoreWork; }
namespace Mode::Deck { struct DeckWork; }
namespace Mode::Em { struct EmWork; }
namespace Mode::Fm { struct FmWork; }
namespace Mode::Gachas { struct GachasWork; }
namespace Mode::Home { struct HomeWork; }
namespace Mode::Jd { struct JdWork; }
namespace Mode::Jw { struct JwWork; }
namespace Mode::League { struct LeagueWork; }
namespace Mode::Legion { struct LegionWork; }
namespace Mode::PbStore { struct PbStoreWork; }
namespace Mode::Pravel { struct PravelWork; }
namespace Mode::Rd { struct RdWork; }
namespace Mode::RivalMatch { struct RivalMatchWork; }
namespace Mode::RoadToGlory { struct RoadToGloryWork; }
namespace Mode::Rs { struct RsWork; }
namespace Mode::Rs2 { struct Rs2Work; }
namespace Mode::SpCardFilter { struct SpCardFilterWork; }
namespace Mode::SpLeague { struct SpLeague2Work; struct SpLeagueWork; }
namespace Mode::SpMatch { struct SpMatchWork; }
namespace Mode::Supporter { struct SupporterWork; }
namespace Mode::Tc { struct TcWork; }
namespace Mode::Tm2 { struct Tm2Work; }
namespace Mode::Vs { struct VsWork; }
namespace Result::Billing { struct BillingWork; }
namespace Result::Debug { struct DebugWork; }
namespace Result::Em { struct EmWork; }
namespace Result::EndMatch { struct EndMatchWork; }
namespace Result::Match { struct MatchWork; }
namespace Result::Mode { struct ResumeSuspendWork; }
namespace Result::Mode::Camp { struct CampWork; }
namespace Result::Mode::Card { struct CardWork; }
namespace Result::Mode::ClubSupporters { struct ClubSupportersWork; }
namespace Result::Mode::Cm { struct CmWork; }
namespace Result::Mode::Em { struct EmWork; }
namespace Result::Mode::Fm { struct FmWork; }
namespace Result::Mode::Gacha { struct GachaWork; }
namespace Result::Mode::Home { struct HomeWork; }
namespace Result::Mode::Jd { struct JdWork; }
namespace Result::Mode::Jw { struct JwWork; }
namespace Result::Mode::League { struct LeagueWork; }
namespace Result::Mode::Legion { struct LegionWork; }
namespace Result::Mode::Mission { struct MissionWork; }
namespace Result::Mode::Pravel { struct PravelWork; }
namespace Result::Mode::Rd { struct RdWork; }
namespace Result::Mode::RivalMatch { struct RivalMatchWork; }
namespace Result::Mode::Rs { struct RsWork; }
namespace Result::Mode::Rs2 { struct Rs2Work; }
namespace Result::Mode::Rtg { struct RtgWork; }
namespace Result::Mode::SpLeague { struct SpLeague2Work; struct SpLeagueWork; }
namespace Result::Mode::SpMatch { struct SpMatchWork; }
namespace Result::Mode::Store { struct StoreWork; }
namespace Result::Mode::Tc { struct TcWork; }
namespace Result::Mode::Tm2 { struct Tm2Work; }
namespace Result::Mode::Vs { struct VsWork; }
namespace Result::StartMatch { struct StartMatchWork; }
namespace Result::Systems { struct SystemsWork; }
namespace Result::User { struct UserWork; }

namespace Mode {

// Mode
struct ModeWork : WorkNode {
    // State of a mode hangs here, while the answers to its commands hang under Result > Mode: the
    // rival match's Enemys are below Mode > RivalMatch, but the challenges with IsClear are below
    // Result > Mode > RivalMatch > EndMatch. The two branches need not use the same name, as
    // RoadToGlory here is Rtg there. The child types are only declared in this header, so code
    // that reads a child's own keys must also include the header that defines it, such as
    // RoadToGlory.h. SpCardFilters is the one list; the others are single nodes.
    CHILD(RoadToGlory::RoadToGloryWork, RoadToGlory)
    CHILD(Em::EmWork, Em)
    CHILD(Fm::FmWork, Fm)
    CHILD(Supporter::SupporterWork, Supporter)
    CHILD(SpMatch::SpMatchWork, SpMatch)
    CHILD(Card::CardWork, Card)
    CHILD(Home::HomeWork, Home)
    CHILD(Gachas::GachasWork, Gacha)
    CHILD(CoinStore::CoinStoreWork, CoinStore)
    CHILD(League::LeagueWork, League)
    CHILD(SpLeague::SpLeagueWork, SpLeague)
    CHILD(SpLeague::SpLeague2Work, SpLeague2)
    CHILD(Vs::VsWork, Vs)
    CHILD(PbStore::PbStoreWork, PbStore)
    CHILD(Jd::JdWork, Jd)
    CHILD(Rd::RdWork, Rd)
    CHILD(Rs::RsWork, Rs)
    CHILDREN(SpCardFilter::SpCardFilterWork, SpCardFilters)
    CHILD(Camp::CampWork, Camp)
    CHILD(Jw::JwWork, Jw)
    CHILD(Deck::DeckWork, Deck)
    CHILD(Tc::TcWork, Tc)
    CHILD(Tm2::Tm2Work, Tm2)
    CHILD(Rs2::Rs2Work, Rs2)
    CHILD(RivalMatch::RivalMatchWork, RivalMatch)
    CHILD(Legion::LegionWork, Legion)
    CHILD(Cm::CmWork, Cm)
    CHILD(Pravel::PravelWork, Pravel)
    CHILD(ClubSupporters::ClubSupportersWork, ClubSupporters)
};

}    // namespace Mode

namespace Result::Mode {

// Result > Mode
struct ModeWork : WorkNode {
    // Type names are looked up from Result::Mode outwards, so Card::CardWork is the result type
    // and not the one that Mode > Card uses. Keep the forward declarations above complete: without
    // that of Result::Mode::Em, Em::EmWork would still compile but mean Result::Em::EmWork, the
    // child directly under Result. The list doesn't mirror the Mode branch one for one. Supporter,
    // CoinStore, PbStore, Deck and SpCardFilters have no child here, and ResumeSuspend, Store and
    // Mission have none there. ResumeSuspendWork needs no qualifier because it is declared in
    // Result::Mode itself.
    CHILD(Rtg::RtgWork, Rtg)
    CHILD(Fm::FmWork, Fm)
    CHILD(SpMatch::SpMatchWork, SpMatch)
    CHILD(Card::CardWork, Card)
    CHILD(Gacha::GachaWork, Gacha)
    CHILD(League::LeagueWork, League)
    CHILD(SpLeague::SpLeagueWork, SpLeague)
    CHILD(SpLeague::SpLeague2Work, SpLeague2)
    CHILD(ResumeSuspendWork, ResumeSuspend)
    CHILD(Store::StoreWork, Store)
    CHILD(Vs::VsWork, Vs)
    CHILD(Mission::MissionWork, Mission)
    CHILD(Em::EmWork, Em)
    CHILD(Home::HomeWork, Home)
    CHILD(Jd::JdWork, Jd)
    CHILD(Rd::RdWork, Rd)
    CHILD(Rs::RsWork, Rs)
    CHILD(Camp::CampWork, Camp)
    CHILD(Jw::JwWork, Jw)
    CHILD(Tc::TcWork, Tc)
    CHILD(Tm2::Tm2Work, Tm2)
    CHILD(Rs2::Rs2Work, Rs2)
    CHILD(RivalMatch::RivalMatchWork, RivalMatch)
    CHILD(Legion::LegionWork, Legion)
    CHILD(Cm::CmWork, Cm)
    CHILD(Pravel::PravelWork, Pravel)
    CHILD(ClubSupporters::ClubSupportersWork, ClubSupporters)
};

}    // namespace Result::Mode

namespace Result {

// Result
struct ResultWork : WorkNode {
    // Inside Result, Mode::ModeWork means the struct defined just above, not the state branch of
    // the same name outside Result. That struct has no forward declaration, so it must stay ahead
    // of this one. EndMatch and Em also exist at more than one depth, each with a type of its own:
    // Result > EndMatch is a different node from Result > Mode > Rs > EndMatch, and Result > Em
    // from Result > Mode > Em. Follow the whole path when choosing a type. The answer to a stadium
    // battle, for example, is reached by Result > Mode > Rs > DoBattle.
    CHILD(EndMatch::EndMatchWork, EndMatch)
    CHILD(StartMatch::StartMatchWork, StartMatch)
    CHILD(Em::EmWork, Em)
    CHILD(User::UserWork, User)
    CHILD(Mode::ModeWork, Mode)
    CHILD(Systems::SystemsWork, Systems)
    CHILD(Match::MatchWork, Match)
    CHILD(Billing::BillingWork, Billing)
    CHILD(Debug::DebugWork, Debug)
};

}    // namespace Result

}    // namespace Qm::WorkData
