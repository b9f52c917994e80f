// What a match shows of its teams, players, cards and users. It's filled before the match; pictures come in as they are
// loaded. It doesn't know how the match goes.
#pragma once

#include "client/match/playback/PlayerID.h"
#include "client/workdata/enums/Card.h"
#include "client/workdata/enums/Match3d.h"
#include "client/workdata/enums/Reward.h"
#include "client/workdata/enums/Spskill.h"
#include "client/workdata/enums/Vs.h"
#include "engine/asset/Asset.h"

#include <map>

namespace engine {
class Sprite;
class Texture;
}

namespace match::data {

// Who takes part with players of his own.
struct MatchAccountData {
    UserID ID;
    std::string AccountName;
    match::PlayerID PlayerID;                      // the first of his on the pitch
    bool IsValid() const { return ID.ID != 0; }
};

struct MatchCardData {
    match::CardID ID;
    std::string PlayerName, PlayerShortName;
    std::uint32_t Grade = 0, CardID = 0;           // the card that is shown
    std::shared_ptr<Texture> BGImage, PlayerImage;
    std::shared_ptr<Sprite> CutinImage;
    CSDEF::CARD::FOOT DominantFoot{};
    std::vector<GoalDemoID> GoalDemos;
};

struct MatchPlayerData {
    match::UserID UserID;                          // whose card he is; one team may have cards of several users
    match::CardID CardID;                          // others may have the same one
    int UniformNumber = 0;
    CSDEF::CARD::ROLE4 PositionClass{};
    CSDEF::CARD::ROLE Position{};
    std::vector<SenseID> Senses;
    GlitterID Glitter;
    std::uint64_t Exp = 0;
    std::uint32_t LbCnt = 0;
    bool IsDebuff = false;
    MatchAccountData AccountData;                  // from here on by Optimize
    std::shared_ptr<MatchCardData> CardData;
};

struct MatchChallengeTeamData {
    ChallengeID ID;
    std::uint32_t ApBase = 0, ApRate = 0;          // percent
    int GetAp() const;
    bool IsItem() const { return ApRate != 0; }
};

struct MatchTeamData {
    std::vector<MatchPlayerData> PlayersData;      // by number
    std::string TeamName;
    std::uint32_t EmblemID = 0;
    std::shared_ptr<Sprite> Emblem1;
    MatchChallengeTeamData ChallengeData;
};

struct MatchStampData { StampID ID; std::shared_ptr<Sprite> Image1, Image2; };
struct MatchSkillData {
    SkillID ID;
    std::string SkillName;
    CSDEF::SPSKILL::RANK Rank{};
    CSDEF::SPSKILL::CATEGORY Category{};
};
struct MatchSenseData { SenseID ID; std::string SenseName; int Rank = 0, Type = 0; std::shared_ptr<Sprite> Image1; };
struct MatchGlitterData { match::GlitterID ID; std::int64_t GlitterID = 0; std::shared_ptr<Sprite> Image1; };
struct MatchChallengeData {
    ChallengeID ID;
    int SealID = 0;
    CSDEF::VS::CHALLENGE_CAT Category{};
    int Norma = 0;
    std::shared_ptr<Sprite> Image1;
    std::string Name;
    bool IsFasterWin = false;
};
struct MatchGoalDemoData {
    GoalDemoID ID;
    CSDEF::MATCH3D::GOALDEMO_CONDITION Condition{};
    std::string Name;
    std::shared_ptr<Asset> CutScene;
};
struct MatchExcitementPointNormaData { int Point = 0; CSDEF::REWARD::BOX BoxType{}; };

class MatchData {
public:
    match::UserID UserID;                          // whose phone this is, and his side
    defines::Side OurTeamSide = defines::Side::Home;
    std::vector<MatchExcitementPointNormaData> ExcitementPointNorma;
    int MaxExcitementPoint = 0;
    std::array<MatchTeamData, defines::SIDE_NUM> TeamsData;
    std::vector<StampID> StampPackage;             // the stamps that he can send
    std::vector<MatchAccountData> AccountData;
    std::vector<std::shared_ptr<MatchCardData>> CardData;
    std::vector<MatchStampData> StampData;
    std::vector<MatchSkillData> SkillData;
    std::vector<MatchSenseData> SenseData;
    std::vector<MatchGlitterData> GlitterData;
    std::vector<MatchChallengeData> ChallengeData;
    std::vector<MatchGoalDemoData> GoalDemoData;
    bool IsCampMission = false;
    int campMissionNormaScore = 0;

    void Optimize();                               // links players, cards and users, once all is filled in

    // What an id stands for. Of an unknown one there is a record with nothing but the id; of an unknown user not even that.
    const MatchPlayerData& GetPlayerData(PlayerID id) const { return TeamsData.at(std::size_t(id.Side)).PlayersData.at(std::size_t(id.No)); }
    bool IsContainData(PlayerID id) const { return id.IsValid() && std::size_t(id.No) < TeamsData.at(std::size_t(id.Side)).PlayersData.size(); }
    MatchAccountData GetAccountData(match::UserID id) const;
    MatchAccountData MyAccountData() const { return GetAccountData(UserID); }
    std::shared_ptr<MatchCardData> GetCardData(CardID id) const;
    std::shared_ptr<MatchCardData> FindCardOf(PlayerID id) const { return IsContainData(id) ? GetPlayerData(id).CardData : nullptr; }    // may be none
    MatchSkillData GetSkillData(SkillID id) const;
    MatchSenseData GetSenseData(SenseID id) const;
    MatchStampData GetStampData(StampID id) const;
    MatchChallengeData GetChallengeData(ChallengeID id) const;
    MatchGoalDemoData GetGoalDemoData(GoalDemoID id) const;
    MatchGlitterData GetGlitterData(GlitterID id) const;    // id 0 is no glitter

    // Pictures that have been loaded. Of an unknown id they are dropped.
    void ReplaceCardPlayerImage(CardID id, std::shared_ptr<Texture> image);
    void ReplaceCardBGImage(CardID id, std::shared_ptr<Texture> image);
    void ReplaceCardCutinImage(CardID id, std::shared_ptr<Sprite> image);
    void ReplaceSenseImage(SenseID id, std::shared_ptr<Sprite> image);
    void ReplaceChallengeImage(ChallengeID id, std::shared_ptr<Sprite> image);
    void ReplaceGlitterImage(GlitterID id, std::shared_ptr<Sprite> image);
    void ReplaceStampImage(StampID id, std::shared_ptr<Sprite> image);
    void ReplaceGoalDemoScene(GoalDemoID id, std::shared_ptr<Asset> cutScene);
    void ReplaceTeamEmblemImage(defines::Side side, std::shared_ptr<Sprite> image);
    void ClearResources(PlayerID leaving);         // lets go of his card's pictures, unless another player has that card

private:
    std::map<CardID, int> _cardUsers;
};

}    // namespace match::data
