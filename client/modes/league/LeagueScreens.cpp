// The scenes of the leagues.
#include "client/assets/pictures/Agent.h"
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/modes/league/LeagueBody.h"
#include "client/modes/league/LeagueRequests.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"

using namespace Qm;
using namespace LeagueDataManager;

constexpr char LEAGUE_MAIN_BUNDLE[] = "qm/menu/league/league_main", LEAGUE_SUB_BUNDLE[] = "qm/menu/league/league_main_sub";

// All leagues share it. Who can't see the one that is chosen is led elsewhere.
struct LeagueMainController : PlainScreen {
    COMPONENT(LeagueMainController, PlainScreen)

    const char* _instead = SceneNames::kHome;

    Answer<bool> begin() override {
        const auto kind = LeagueDataManager::LeagueType;
        const auto level = kind == LeagueType::League ? WorkData::Work::Mode().League().UnlockUserLevel() : SpLeagueWork().UnlockUserLevel;
        if (WorkData::Work::User().Level() < level) co_return false;
        const bool mustEnter = kind == LeagueType::SpLeague2 && !SpLeagueWork().IsEntry;
        if (mustEnter) _instead = SceneNames::kLeagueSpecialEntry;
        if (mustEnter || !co_await Fetch()) co_return false;
        if (const char* scene = LeagueBody::SceneInstead()) {
            _instead = scene;
            co_return false;
        }
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        co_await showGround();
        co_return co_await show(kind == LeagueType::SpLeague2 ? LEAGUE_SUB_BUNDLE : LEAGUE_MAIN_BUNDLE);
    }
    void leave() override { SceneManager::Instance()->RequestScene(SceneManager::Action::Reset, _instead); }

    Routine showGround() {
        constexpr struct { const char *bundle, *picture; } GROUNDS[] = {
            {"qm/menu/league/bg/lgue_bg_vtq_0004_specialleague_etc", "lgue_bg_VTQ_0004_specialleague_etc"}, {"qm/menu/league/bg/lgue_bg_vtq_0001_etc", "lgue_bg_VTQ_0001_etc"},
            {"qm/menu/league/bg/lgue_bg_vtq_0002_gpx_etc", "lgue_bg_VTQ_0002_gpx_etc"}, {"qm/menu/league/bg/lgue_bg_vtq_0003_openleague_etc", "lgue_bg_VTQ_0003_openleague_etc"}};
        const auto& [bundle, picture] = GROUNDS[std::size_t(_targetLeagueCategory)];
        BgManager::Instance()->SetBg(co_await TextureLoader::AgentBase::Load(std::string(bundle), std::string(picture)), false, false, BgManager::Id::Basic);
    }
};

STORED(LeagueMainController)
