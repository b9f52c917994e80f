// The scenes of the leagues.
#include "client/assets/pictures/Agent.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/BgManager.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/modes/common/CardRanking.h"
#include "client/modes/league/LeagueBody.h"
#include "client/modes/league/LeagueRequests.h"
#include "client/net/HxTime.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpLeague.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

using namespace Qm;
using namespace LeagueDataManager;
using CSDEF::LEAGUE::CARD_RANKING_CAT;

constexpr char LEAGUE_MAIN_BUNDLE[] = "qm/menu/league/league_main", LEAGUE_SUB_BUNDLE[] = "qm/menu/league/league_main_sub";    // the second one is that of the special leagues

namespace {

// Needs a finished Fetch or the category kept from one, since that chooses the picture.
Routine showGround() {
    constexpr struct { const char *bundle, *picture; } GROUNDS[] = {
        {"qm/menu/league/bg/lgue_bg_vtq_0004_specialleague_etc", "lgue_bg_VTQ_0004_specialleague_etc"}, {"qm/menu/league/bg/lgue_bg_vtq_0001_etc", "lgue_bg_VTQ_0001_etc"},
        {"qm/menu/league/bg/lgue_bg_vtq_0002_gpx_etc", "lgue_bg_VTQ_0002_gpx_etc"}, {"qm/menu/league/bg/lgue_bg_vtq_0003_openleague_etc", "lgue_bg_VTQ_0003_openleague_etc"}};
    // The pictures stand in the order of CAT's values, beginning with NONE for the special
    // leagues. A kind that is added to CAT needs its picture at the same place; values unknown to
    // CAT have been turned into NORMAL by the fetch.
    const auto& [bundle, picture] = GROUNDS[std::size_t(_targetLeagueCategory)];
    BgManager::Instance()->SetBg(co_await TextureLoader::AgentBase::Load(std::string(bundle), std::string(picture)), false, false, BgManager::Id::Basic);
}

}    // namespace

// All leagues share it. Who can't see the one that is chosen is led elsewhere.
struct LeagueMainController : PlainScreen {
    COMPONENT(LeagueMainController, PlainScreen)

    const char* _instead = SceneNames::kHome;

    // The checks go from cheap to costly: level and entry are known without a request, the rest
    // needs the fetched league. leave() goes to _instead, so a refusal that should lead anywhere
    // but home has to set it before it returns false.
    Answer<bool> begin() override {
        const auto kind = LeagueDataManager::LeagueType;
        const auto level = kind == LeagueType::League ? WorkData::Work::Mode().League().UnlockUserLevel() : SpLeagueWork().UnlockUserLevel;
        if (WorkData::Work::User().Level() < level) co_return false;
        const bool mustEnter = kind == LeagueType::SpLeague2 && !SpLeagueWork().IsEntry;
        if (mustEnter) _instead = SceneNames::kLeagueSpecialEntry;
        // Whoever still has to enter is sent to the entry without a fetch. If the fetch itself
        // fails, _instead is still home, which is also where IsOpen leads.
        if (mustEnter || !co_await Fetch()) co_return false;
        // Asked only after the fetch, so that the decision rests on the new data.
        if (const char* scene = LeagueBody::SceneInstead()) {
            _instead = scene;
            co_return false;
        }
        // From here on nothing refuses the player any more, so music and ground don't change for a
        // screen that he won't see.
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        co_await showGround();
        // Both special leagues take the second bundle, but only the second of them names its
        // object there.
        co_return co_await show(kind == LeagueType::League ? LEAGUE_MAIN_BUNDLE : LEAGUE_SUB_BUNDLE, kind == LeagueType::SpLeague2 ? "LeagueSpecialMainObj" : "");
    }
    void leave() override { SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, _instead); }
};

STORED(LeagueMainController)

// Leads to the league once the player has entered it, and he comes here until then.
struct LeagueSpecialEntryController : PlainScreen {
    COMPONENT(LeagueSpecialEntryController, PlainScreen)

    Answer<bool> begin() override {
        // The order is needed: selectSpLeague sets LeagueType, and both Fetch and SpLeagueWork go
        // by it.
        if (!co_await selectSpLeague() || !co_await Fetch()) co_return false;
        const auto league = SpLeagueWork();
        using menu::league::State;
        // Relies on the order of the states: from LAST_SEC_FINISHED on, a player without a rank
        // took no part and has nothing to see here. With a rank he still gets in.
        if (league.State == State::NONE || (league.State >= State::LAST_SEC_FINISHED && !league.Rank)) co_return false;
        // Before the player has entered, nothing in this league can have been seen, so the flags
        // on the device start afresh. After the entry they must stay, or results already seen
        // would be covered again.
        if (league.LeagueType == LeagueType::SpLeague2 && !league.IsEntry) LocalSaveData::ResetSpLeague2Flags(league.LeagueId);
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        co_await showGround();
        co_return co_await show(LEAGUE_SUB_BUNDLE);
    }
    void leave() override { SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, SceneNames::kHome); }

    // The first that there is.
    static Answer<bool> selectSpLeague() {
        // The first league that exists decides alone. If it refuses the player, the other one
        // isn't tried.
        for (const auto kind : {LeagueType::SpLeague, LeagueType::SpLeague2}) {
            const auto league = menu::league::ReadLeague(kind);
            if (!league.Exists) continue;
            std::string refusal;
            // The kind is switched only if the level suffices; otherwise LeagueType stays as it
            // was for the other screens.
            if (WorkData::Work::User().Level() < league.UnlockUserLevel) refusal = Format(TextResources::GetText("TXT_LL__00039"), league.UnlockUserLevel);
            else LeagueDataManager::LeagueType = kind;
            // A refusal because of the level goes first and isn't overwritten. The end itself is
            // already too late: with an end at 12:00:00, entry is refused at exactly that second.
            if (refusal.empty() && kind == LeagueType::SpLeague2 && WorkData::Work::Mode().SpLeague2().EntryEndDt() <= HxTime::GetNowJST()) refusal = TextResources::GetText("TXT_LL__00058");
            if (refusal.empty()) co_return true;
            const auto room = SpinnerManager::MakeRoom();
            co_await DialogManager::Instance()->Ask({.message = refusal});
            co_return false;
        }
        // Without any special league there is no message; the false alone leads away.
        co_return false;
    }
};

STORED(LeagueSpecialEntryController)

// The best scorers of a grand prix alone, as the league has told of them last.
struct LeaguePlayerRankingController : PlainScreen {
    COMPONENT(LeaguePlayerRankingController, PlainScreen)

    Answer<bool> begin() override {
        // Nothing is fetched here. The category and the lists are those that the last fetch has
        // kept, so without a grand prix before there is nothing to show.
        if (_targetLeagueCategory != CSDEF::LEAGUE::CAT::GP) co_return false;
        co_await showGround();
        co_return co_await show(LEAGUE_MAIN_BUNDLE);
    }
};

struct LeaguePlayerRankingBaseObj : Component, PlainBody {
    COMPONENT(LeaguePlayerRankingBaseObj, Component)

    Ref<CardRanking> _cards;

protected:
    // Read by Setup, so a derived class has to change it before it calls the Setup of this one.
    CARD_RANKING_CAT _by = CARD_RANKING_CAT::SCORER;

public:
    Answer<bool> Setup() override {
        // If no list has come for this category, the access by key creates an empty one, and that
        // is shown.
        co_await _cards->Show(_by, _userCardRankingWork[_by]);
        co_return true;
    }
    void OnClickBackButton() override {
        // Ignores taps while the screen is busy, so that the way back isn't requested twice.
        if (IsBusy()) return;
        Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
        go(SceneManager::Action::Back);
    }
};

STORED(LeaguePlayerRankingController)
STORED(LeaguePlayerRankingBaseObj, _cards)
HANDLERS(LeaguePlayerRankingBaseObj, OnClickBackButton)

// The same for the mirrored season, which may ask for other lists: `open PravelPlayerRanking by=ASSIST`.
struct PravelPlayerRankingController : LeaguePlayerRankingController {
    COMPONENT(PravelPlayerRankingController, LeaguePlayerRankingController)
};

// Differs from its base only in the choice of the list; the stored cards and the back button are
// inherited.
struct PravelPlayerRankingBaseObj : LeaguePlayerRankingBaseObj {
    COMPONENT(PravelPlayerRankingBaseObj, LeaguePlayerRankingBaseObj)

    Answer<bool> Setup() override {
        co_await SceneManager::Instance()->Arrival("PravelPlayerRanking");     // until then the options are those of the screen before
        const auto asked = SceneManager::Instance()->GetActiveSceneOptions().GetValue("by", std::string());
        // "ASSIST" chooses the assists. A missing or unknown name gives no value, and the scorers
        // stay.
        _by = ToEnum<CARD_RANKING_CAT>(asked).value_or(_by);
        // Comes last, because the base shows the list that _by names at that moment.
        co_return co_await LeaguePlayerRankingBaseObj::Setup();
    }
};

STORED(PravelPlayerRankingController)
STORED(PravelPlayerRankingBaseObj)
