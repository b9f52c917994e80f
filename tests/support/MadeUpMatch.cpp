/*
 * Sets up what the display of a match reads, without a match being played: two made-up teams, the
 * real packs with their tables, and objects for the players, the ball and the camera. The
 * constructor fills the shared MatchCommon first, then starts the panel manager, and creates the
 * stage manager last. Show adds single panels on demand. The destructor goes the other way, so
 * that panels and stages are gone before the shared data is.
 */
#include "tests/support/MadeUpMatch.h"

#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "engine/asset/Bundles.h"
#include "engine/asset/Resources.h"
#include "engine/render/Camera.h"
#include "engine/render/Sprite.h"

using namespace match;
using namespace match::data;
using panel::MatchPanelMan;

namespace {

std::shared_ptr<MatchData> makeTeams() {
    const auto data = std::make_shared<MatchData>();
    data->UserID = UserID(1);
    data->AccountData = {{UserID(1), "あおい", {}}, {UserID(2), "ミナト", {}}};
    const char* const teams[]{"青葉港", "紅ヶ丘"};
    const char* const names[]{"錨谷", "砂走", "鷹城", "ヴァイス", "泉", "月野", "灯台", "緋村崎", "青井 陸"};
    using enum CSDEF::CARD::ROLE;
    const CSDEF::CARD::ROLE roles[]{GK, CB, CB, LSB, RSB, DMF, CMF, CMF, LWG, ST, RWG};
    // Runs over both sides in one go; OfIndex splits the index into a side and a number within it.
    for (int i = 0; i < defines::SIDE_NUM * defines::MEMBER_NUM; ++i) {
        const auto id = PlayerID::OfIndex(i);
        // Steps of 4 through 9 names share no factor, so any nine members in a row have different
        // ones: indices 0, 1 and 2 take names 8, 3 and 7.
        const std::string name = names[(i * 4 + 8) % 9];
        const auto card = std::make_shared<MatchCardData>(MatchCardData{.ID = CardID(i + 1), .PlayerName = name, .PlayerShortName = name, .Grade = 5});
        data->CardData.push_back(card);
        auto& team = data->TeamsData[std::size_t(id.Side)];
        team.TeamName = teams[int(id.Side)];
        team.Emblem1 = Resources::Load<Sprite>("ui/ball");
        // Side 0 belongs to user 1 and side 1 to user 2, matching the accounts above. Numbers from
        // 11 on start over in the roles, so number 11 is a GK again, with 12 on the shirt.
        team.PlayersData.push_back({.UserID = UserID(1 + int(id.Side)), .CardID = card->ID, .UniformNumber = id.No + 1, .Position = roles[id.No % 11]});
    }
    data->Optimize();
    return data;
}

}    // namespace

MadeUpMatch::MadeUpMatch() {
    Resources::Open();
    for (const char* name : {"3d/3dan", "ma/ma2d", "ma/mama"}) Bundles::Add(_packs.emplace_back(Pack::Open(Resources::Folder() / "bundles/Android/qm" / name)));
    // The tables are taken from the last pack opened, so ma/mama has to stay at the end of the
    // list.
    const auto& tables = _packs.back();
    MatchCommon::Init();
    auto& common = MatchCommon::Common();
    common.RootTransform = NewObject("match");
    common.PanelDB = tables->Load<Store>("PanelDB");
    common.EffectDB = tables->Load<Store>("EffectDB");
    common.SkillEffectDB = tables->Load<Store>("SkillEffectDB");
    common.Config = std::make_shared<MatchPlaybackConfig>();
    common.Data = makeTeams();
    common.Stats = std::make_shared<stats::MatchStats>();
    // Every member has data, but only numbers 0 to 10 of each side get an object on the pitch.
    for (int i = 0; i < defines::SIDE_NUM * defines::MEMBER_NUM; ++i)
        if (const auto id = PlayerID::OfIndex(i); id.No < 11) NewObject(Util::PlayerName(id), common.RootTransform);
    NewObject("ball", common.RootTransform);
    common.Camera = NewObject("camera", common.RootTransform)->Add<Camera>();
    common.Camera->Order = -1;
    common.Camera->IsOrthographic = false;
    common.Camera->Place().SetPosition({-70, 40, 0});
    common.Camera->Place().LookAt({});
    MatchPanelMan::Init();
    MatchPanelMan::Setup(*tables->Load<Store>("PanelMan")->Find<panel::MatchPanelManConfig>("PanelMan"));
    _man = NewObject("stages")->Add<stage::MatchStageMan>();
    _man->IsPlaying = true;
}

MadeUpMatch::~MadeUpMatch() {
    // The panel manager was given bare pointers to these panels, which are owned here.
    _panels.clear();
    MatchPanelMan::Quit();
    if (_man) DestroyNow(_man->Owner());
    MatchCommon::Quit();
}

// Gives null if no panel can be made for the id. Otherwise the panel stays owned here, and the
// pointer holds until this object goes, even when more panels are shown.
panel::IPanel* MadeUpMatch::Show(const std::string& id) {
    auto panel = panel::MatchPanel::CreatePanel(id);
    if (!panel) return nullptr;
    MatchPanelMan::AddPanel(panel::PanelLayer::HUD, panel.get());
    return _panels.emplace_back(std::move(panel)).get();
}
