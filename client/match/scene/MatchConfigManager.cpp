#include "client/match/scene/MatchConfigManager.h"

#include "client/boot/LocalSaveData.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Match.h"
#include "client/master/tables/Profile.h"
#include "client/match/MatchDataManager.h"
#include "client/match/setup/Teams.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"

namespace Qm {

STORED(MatchConfigManager)

using CSDEF::MATCH::TYPE;
using MatchDataManager::startInfo;
using match::defines::Side;

namespace {

void setPlaybackConfig(match::MatchPlaybackConfig& config) {
    if (!startInfo.matchSetting) return;
    const auto setting = MasterData::MatchSetting[*startInfo.matchSetting];
    const TYPE type = MatchDataManager::GetMatchType();
    const bool isCamp = type == TYPE::CAMP;
    const auto panel = [&](std::initializer_list<const char*> names, bool on) {
        for (const char* name : names) config.Set(on, {"match", "panel", name, "enable"});
    };
    config.Set(setting.DemoSkipOn(), "match/playback/EnableDemoSkip");
    config.Set(float(setting.PlayBackSpeed()) / 100, "match/playback/PlaybackSpeed");
    config.Set(float(setting.PlayBackSpeedMin()) / 100, "match/playback/PlaybackSpeedMin");
    panel({"ExcitementPoint"}, !setting.EpVsOn() && !isCamp);
    panel({"ExcitementPointVS"}, setting.EpVsOn() && !isCamp);
    panel({"ExcitementPointOur"}, setting.EpOurOn());
    panel({"ExcitementPointTheir"}, setting.EpTheirOn());
    panel({"ExcitementPointRanking"}, setting.EpRankingOn());
    config.Set(type == TYPE::TOURNAMENT2 && !MatchDataManager::Current.replayId, "match/panel/ExcitementPointVS/SperiorityEffect");
    panel({"Challenge"}, type == TYPE::VS_MODE);
    config.Set(setting.MyPlayerMarkerOn(), "match/panel/Rader/EnableMyPlayerMarker");
    panel({"StampSender"}, setting.StampSenderOn());
    panel({"StampPanel"}, setting.StampPanelOn());
    config.Set(setting.StampRoleOn(), "match/panel/StampPanel/ShowRole");
    panel({"SpeedCtrl"}, setting.SpeedCtrlOn());
    config.Set(int(setting.LabelType()), "match/panel/PlayerLabel/LabelType");
    config.Set(int(setting.MyLabelType()), "match/panel/PlayerLabel/MyLabelType");
    panel({"SwitchCamera"}, setting.SwitchCamera());
    const bool isVs = type == TYPE::VS_MODE, isTutorial = type == TYPE::TUTORIAL, isPlain = !isCamp && !isVs;
    panel({"Radar"}, isPlain);
    panel({"Option", "Formation"}, isPlain && !isTutorial);
    panel({"RadarVS", "OptionVS", "FormationVS"}, isVs);
    panel({"RadarCamp", "OptionCamp", "FormationCamp"}, isCamp);
    config.Set(!isCamp, "match/sound/EnableCheer");
    config.Set(!isCamp, "match/sound/EnableVoice");
    panel({"PlayerLabelCtrl"}, setting.LabelType() == CSDEF::MATCH3D::PLAYER_LABEL_TYPE::PLAYER_NAME_AND_TEAM_NAME);
    config.Set(true, "match/resume/EnableRecord");
    config.Set(setting.ResumeOn(), "match/resume/EnableResume");
    panel({"PlayerCursor"}, setting.PlayerCursorOn());
    config.Set(int(setting.MatchStartSyncOn()), "match/playback/SyncMode");
    config.Set(setting.MultiEpGaugeOn(), "match/ExcitementPoint/MultiGage");
    config.Set(setting.WatchModeOn(), "match/playback/WatchMode");
    for (const char* path : {"match/graphics/UniformQuality", "match/graphics/PitchQuality"}) config.Set(int(LocalSaveData::LoadMatchGraphic()), path);
    for (const char* demo : {"OurMemberChange", "TheirMemberChange", "InjuryLight", "YellowCard"}) config.Set(setting.DemoOn(), {"match", "demo", demo});
    config.Set(setting.AllowBackKey(), "match/playback/AllowBackKey");
    config.Set(isCamp, "match/playback/MayInterrupt");
    const std::string retire(setting.RetireDialog3dBody());
    if (retire.find_first_not_of(" \t\r\n") != std::string::npos) config.Set(retire, "match/dialog/retire/message0");
}

// The number of the scene with which a card's player is glad about his goals; 0 if he has none of his own.
std::int64_t goalDemoOf(const MasterCard& card, std::vector<match::data::MatchGoalDemoData>& demos) {
    const std::string name(card.GoalDemoName());
    if (name.empty()) return 0;
    const auto found = std::ranges::find_if(demos, [&](auto& demo) { return demo.Name == name && demo.Condition == card.GoalDemoCond(); });
    if (found != demos.end()) return found->ID.ID;
    const auto id = std::int64_t(demos.size()) + 1;
    demos.push_back({match::GoalDemoID(id), card.GoalDemoCond(), name});
    return id;
}

void setMatchData(match::data::MatchData& data) {
    const auto user = WorkData::Work::User();
    const TYPE type = MatchDataManager::GetMatchType();
    const bool hasManyUsers = type == TYPE::PLAY22 || type == TYPE::LEGION;
    data.UserID = match::UserID(std::int64_t(user.UserId()));
    data.OurTeamSide = startInfo.isHome ? Side::Home : Side::Away;
    data.MaxExcitementPoint = hasManyUsers ? 10000 : 30000;
    for (const auto stamp : user.StampIds()) data.StampPackage.push_back(match::StampID(stamp.Id()));
    for (const auto stamp : MasterData::Stamp) data.StampData.push_back({match::StampID(stamp.Id()), nullptr, nullptr});
    data.ChallengeData.emplace_back();
    for (std::size_t side = 0; side < startInfo.teamInfo.size(); side++) {
        const auto& info = startInfo.teamInfo[side];
        auto& team = data.TeamsData[side];
        team.TeamName = info.teamName;
        team.EmblemID = info.emblemId;
        if (info.vsChallenge) {
            const auto row = MasterData::VsChallenge[info.vsChallenge->id];
            const match::ChallengeID id(info.vsChallenge->id);
            team.ChallengeData = {id, info.vsChallenge->apBase, info.vsChallenge->apRate};
            data.ChallengeData.push_back({id, row.VsSealId(), row.VsChallengeCat(), row.NormaValue(), nullptr,
                                          Format(row.Name(), row.NormaValue()), row.IsFasterWin()});
        }
        const auto numbers = MatchDataManager::GetTeamUniqueUniformNumber(info);
        for (auto& card : info.matchCardList) {
            const match::CardID id(card.cardId);
            match::data::MatchPlayerData player;
            player.UserID = match::UserID(hasManyUsers ? std::int64_t(card.userId) : 0);
            player.CardID = id;
            player.PositionClass = card.role4Formation;
            player.Position = card.posRole;
            for (const auto knack : card.knackIds) if (knack) player.Senses.emplace_back(knack);
            player.Glitter = match::GlitterID(card.isKira);
            player.Exp = card.exp, player.LbCnt = card.lbCnt, player.IsDebuff = card.isDebuff;
            team.PlayersData.push_back(std::move(player));
            data.AccountData.push_back({match::UserID(std::int64_t(card.userId)), card.userTeamName, {}});

            auto shown = std::make_shared<match::data::MatchCardData>();
            shown->ID = id;
            shown->CardID = card.cardId;
            shown->PlayerName = card.name, shown->PlayerShortName = card.nameShort;
            const auto number = numbers.find(&card);
            shown->UniformNumber = number == numbers.end() ? 0 : int(number->second);
            shown->Grade = card.grade;
            const auto row = MasterData::Card[card.cardId];
            shown->DominantFoot = CSDEF::CARD::FOOT(row.StrongerLegId());
            if (const auto demo = goalDemoOf(row, data.GoalDemoData)) shown->GoalDemos.emplace_back(demo);
            data.CardData.push_back(std::move(shown));
        }
    }
    for (auto skill : MasterData::CardSpSkill)
        data.SkillData.push_back({match::SkillID(skill.Id()), skill.SpSkillName(), CSDEF::SPSKILL::RANK(skill.SpSkillRank()),
                                  CSDEF::SPSKILL::CATEGORY(skill.SpSkillCat())});
    for (auto sense : MasterData::CardKnack)
        data.SenseData.push_back({match::SenseID(sense.Id()), sense.CardKnackName(), int(sense.CardKnackRank()), 0, nullptr});
    data.GlitterData.push_back({match::GlitterID(1), 1, nullptr});
}

// What it has chosen; else home plays in its club's first kit, away in the second one of its own.
MatchDataManager::Kit kitOf(const MatchDataManager::TeamInfo& team, std::size_t side) {
    if (const auto& worn = team.WornKit(); MasterData::Uniform.Exists(worn.uniformId)) return worn;
    const auto club = MasterData::LeagueTeam[MasterData::LeagueTeam.Exists(team.emblemId) ? team.emblemId : std::uint32_t(side) + 1];
    return {.uniformId = side == 0 ? club.TeamUniformHome() : club.TeamUniformAway()};
}

void setModels(match::MatchConfig& config, const MatchConfigManager::KeeperColors& keeperColors) {
    for (std::size_t side = 0; side < config.Players.size(); side++) {
        const auto& team = startInfo.teamInfo[side];
        const auto kit = kitOf(team, side);
        for (auto& player : config.MatchData->TeamsData[side].PlayersData) {
            const auto shown = config.MatchData->GetCardData(player.CardID);
            const std::size_t place = config.Players[side].size();
            const bool isKeeper = player.PositionClass == CSDEF::CARD::ROLE4::GK;
            config.Players[side].push_back({.CardId = shown ? shown->CardID : 0, .UniformId = kit.uniformId, .SocksUniformId = kit.socksUniformId,
                                            .MainColorId = isKeeper ? keeperColors[side] : kit.mainColorId,
                                            .SubColorId = isKeeper ? keeperColors[side] : kit.subColorId, .IsKeeper = isKeeper, .IsCaptain = place == team.idxCP,
                                            .UniformNumber = shown ? std::uint32_t(shown->UniformNumber) : 0});
        }
    }
    if (!startInfo.matchSetting) return;
    const auto setting = MasterData::MatchSetting[*startInfo.matchSetting];
    config.Stadium = {.PeriodOfTime = setting.PeriodOfTime(), .BillboardTexture = std::string(setting.Billboard()), .PitchMaterial = std::string(setting.PitchMaterial())};
    config.BallID = setting.BallId();
}

}    // namespace

std::shared_ptr<match::MatchConfig> MatchConfigManager::SetMatchConfig(const KeeperColors& keeperColors) {
    const auto config = std::make_shared<match::MatchConfig>();
    setPlaybackConfig(*config->PlaybackConfig);
    setMatchData(*config->MatchData);
    setModels(*config, keeperColors);
    using enum SoundManager::BGM_TYPE;
    config->BGMData = {MatchCommon, ReplayDemo, ChantHalf, ChantWin};
    config->AIVersion = startInfo.AIVersion;
    config->AI.Setup();
    return config;
}

}    // namespace Qm
