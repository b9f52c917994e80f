/*
 * Turns a record for the match AI into a full match config, and plays a match from such a config.
 * MatchConfigOf fills in panels, teams, cards and master data, then the kits. PlayMatch hangs a
 * match component below the parent and leads the stage manager through a fixed list of stages. Its
 * waits also watch for the match ending early; if that happens before the last stage, the caller
 * gets no result.
 */
#include "client/tools/PlainMatch.h"

#include "client/framework/ui/SpinnerManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/CardSkill.h"
#include "client/master/tables/Match.h"
#include "client/match/MatchResume.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchComponent.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/profile/UniformColorChecker.h"

namespace tools {

using namespace match::data;
using match::stage::MatchStageMan;
using Qm::MasterData;

namespace {

constexpr std::uint32_t CLUBS[]{1, 2};                 // whose kits and emblems the teams have

void setPlayback(match::MatchPlaybackConfig& config) {
    for (const auto& [panel, on] : std::initializer_list<std::pair<const char*, bool>>{
             {"Option", true}, {"Formation", true}, {"SwitchCamera", true}, {"SpeedCtrl", true}, {"ExcitementPointVS", false}, {"PlayerCursor", true},
             {"OptionVS", false}, {"FormationVS", false}, {"RadarVS", false}, {"OptionCamp", false}, {"FormationCamp", false}, {"RadarCamp", false},
             {"Challenge", true}})
        config.Set(on, {"match", "panel", panel, "enable"});
    config.Set(int(CSDEF::MATCH3D::PLAYER_LABEL_TYPE::PLAYER_NAME_AND_TEAM_NAME), "match/panel/PlayerLabel/LabelType");
    config.Set(2.f, "match/playback/PlaybackSpeed");
}

// Every card stands for an account of its own, which has its name.
void setTeam(MatchData& data, const DravoInterface::drvInitData& record, int side) {
    auto& team = data.TeamsData[std::size_t(side)];
    team.TeamName = side == 0 ? "ホームチーム" : "あうぇいチーム";
    team.EmblemID = CLUBS[side];
    team.ChallengeData = {match::ChallengeID(1), 300, 0};
    const auto& places = record.aFormation[std::size_t(side)].aeRole;
    for (int no = 0; no < DravoInterface::MEMBER_MAX; ++no) {
        // One index serves the record, the user ID and the account, so PlayersData and AccountData
        // match up by it.
        const int index = DravoInterface::PlayerIndex(side, no);
        const auto& player = record.aCardPlayer[std::size_t(index)];
        const auto card = MasterData::Card[player.uCardID];
        const match::CardID id(player.uCardID);
        // Whoever has no entry in aeRole gets NONE, instead of a read past its end.
        const auto place = std::size_t(no) < places.size() ? places[std::size_t(no)] : CSDEF::CARD::ROLE::NONE;
        team.PlayersData.push_back({.UserID = match::UserID(index), .CardID = id, .UniformNumber = int(card.CardNumber()), .PositionClass = player.eRole4, .Position = place,
                                    .Senses = std::vector<match::SenseID>(4)});
        data.AccountData.push_back({match::UserID(index), card.CardNickName(), {}});
        data.CardData.push_back(std::make_shared<MatchCardData>(MatchCardData{
            .ID = id, .PlayerName = card.CardFullName(), .PlayerShortName = card.CardNickName(),
            .Grade = card.CardGrade(), .CardID = player.uCardID, .DominantFoot = CSDEF::CARD::FOOT(player.uStrongerLeg)}));
    }
}

void setData(MatchData& data, const DravoInterface::drvInitData& record) {
    constexpr int STEPS = 10, STEP = 1000;
    data.UserID = match::UserID(211);
    data.ExcitementPointNorma.push_back({1});
    // With the 1 before it the list runs 1, 1000, 2000 and so on to 10000: eleven entries, the
    // last of them equal to MaxExcitementPoint.
    for (int step = 1; step <= STEPS; ++step) data.ExcitementPointNorma.push_back({step * STEP});
    data.MaxExcitementPoint = STEPS * STEP;
    for (int side = 0; side < DravoInterface::SIDE_NUM; ++side) setTeam(data, record, side);
    for (const auto skill : MasterData::CardSpSkill)
        data.SkillData.push_back({match::SkillID(skill.Id()), skill.SpSkillName(), CSDEF::SPSKILL::RANK(skill.SpSkillRank()), CSDEF::SPSKILL::CATEGORY(skill.SpSkillCat())});
    for (const auto sense : MasterData::CardKnack) data.SenseData.push_back({match::SenseID(sense.Id()), sense.CardKnackName(), int(sense.CardKnackRank())});
    data.GlitterData.push_back({match::GlitterID(1)});
    data.ChallengeData.emplace_back();
}

}    // namespace

// Takes the record as a shared pointer by value, which keeps it alive while the routine waits for
// the keepers' colours.
Answer<std::shared_ptr<match::MatchConfig>> MatchConfigOf(std::shared_ptr<const DravoInterface::drvInitData> record) {
    const auto config = std::make_shared<match::MatchConfig>();
    config->BallID = 18;
    config->Stadium = {.PeriodOfTime = CSDEF::MATCH3D::PERIOD_OF_TIME::NONE, .BillboardTexture = "orvane"};
    config->AI = *record;
    config->AIVersion = 1;
    // PlaybackConfig and MatchData are written to at once, so a new MatchConfig has to bring both
    // with it.
    setPlayback(*config->PlaybackConfig);
    setData(*config->MatchData, *record);

    const UniformColorChecker::WornKit kits[]{{MasterData::LeagueTeam[CLUBS[0]].TeamUniformHome()}, {MasterData::LeagueTeam[CLUBS[1]].TeamUniformAway()}};
    for (int side = 0; side < DravoInterface::SIDE_NUM; ++side) {
        // Asked once for each side, with its own kit first and the opponent's second: for side 1
        // that is kits[1], then kits[0].
        const auto keeperColor = co_await UniformColorChecker::GetColorIdCustomGK(kits[side], kits[1 - side], side == 0);
        for (int no = 0; no < DravoInterface::MEMBER_MAX; ++no) {
            const auto& player = record->aCardPlayer[std::size_t(DravoInterface::PlayerIndex(side, no))];
            const bool isKeeper = player.eRole4 == CSDEF::CARD::ROLE4::GK;
            // Only keepers carry the colour found above; the others pass 0 for both colours.
            const auto color = isKeeper ? keeperColor : 0;
            config->Players[std::size_t(side)].push_back(
                {.CardId = player.uCardID, .UniformId = kits[side].uniformId, .MainColorId = color, .SubColorId = color, .IsKeeper = isKeeper,
                 .IsCaptain = bool(player.uTeamRole & DravoInterface::CardPlayer::CAPTAIN)});
        }
    }
    co_return config;
}

Answer<std::optional<DravoInterface::drvResultData>> PlayMatch(Ref<Object> parent, std::shared_ptr<match::MatchConfig> config) {
    // Counted for as long as the routine lives. It is declared before hold, so on the way out the
    // match object is destroyed first and the count drops after it.
    const auto isPlain = PlainMatches.Take();
    match::MatchResume::SetShown(true);
    match::MatchResume::Clear();
    std::optional<DravoInterface::drvResultData> result;
    const auto object = NewObject("match_component_obj", parent);
    // Destroys the match on every way out, also when the routine is stopped in the middle of a
    // wait. The check covers an object that has already gone.
    const std::shared_ptr<void> hold(nullptr, [object](void*) { if (object) DestroyNow(object); });
    const auto match = object->Add<match::MatchComponent>();
    match->MatchConfig = config;
    // A stage manager that isn't there yet doesn't count as an end, since the match may still be
    // starting.
    const auto hasEnded = [=] { return !match || !match->IsAlive() || (MatchStageMan::Instance() && MatchStageMan::Instance()->HasLeft()); };
    auto spinner = Qm::SpinnerManager::Take(Qm::SpinnerManager::PosType::RightBottom, true);
    // Without hasEnded here, a match that dies while it loads would leave the routine and its
    // spinner waiting for ever.
    co_await Until([=] { return hasEnded() || (MatchStageMan::Instance() && MatchStageMan::Instance()->Initialized); });
    spinner = nullptr;
    if (const auto stages = MatchStageMan::Instance()) stages->SetRetireStage({"MatchQuit", {}, {}});    // its menu leads out, too

    struct Stage { bool hasBegun = false, isOver = false; };
    // MatchPlayback stands here twice, once for each half.
    for (const std::string id : {"Blank", "MatchPlayback", "MatchPlayback", "MatchQuit"}) {
        // An end during either half is noticed here and gives no result. After MatchQuit there is
        // no further pass, so an end during that stage still returns the stats taken below.
        if (hasEnded()) co_return std::nullopt;
        if (id == "MatchQuit") result = match::MatchCommon::Common().Stats->Stats;         // it goes with the match
        // Shared with both callbacks, so the flags stay valid even if one is called after this
        // pass or the whole routine has gone.
        const auto stage = std::make_shared<Stage>();
        const auto stages = MatchStageMan::Instance();
        stages->SetNextStage({id, [=] { stage->hasBegun = true; }, [=] { stage->isOver = true; }});
        // Blank only has to begin; the other stages are waited for until they are over.
        co_await Until([=] { return hasEnded() || stage->isOver || (id == "Blank" && stage->hasBegun); });
        if (id == "Blank" && !hasEnded()) stages->ChangeStage();    // it would stay for ever
    }
    co_return result;
}

}    // namespace tools
