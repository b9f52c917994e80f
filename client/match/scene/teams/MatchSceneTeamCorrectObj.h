// Before a match with a handicap: both teams are compared in four ways, and some players of the weaker one play below their strength.
#pragma once

#include "client/match/scene/MatchSceneObj.h"
#include "client/match/setup/StartInfo.h"

namespace engine { class Image; class Sprite; class Text; }
class TweenManager;

namespace MatchScene {

class MatchSceneTeamCorrectTeamObj : public Component {
    COMPONENT(MatchSceneTeamCorrectTeamObj, Component)

    using Kind = Qm::MatchCorrectUtil::Kind;

    Ref<Object> _Head;                                 // emblem and name
    Ref<Text> _TextTeam;
    Ref<Image> _ImageEmblem;
    std::vector<Ref<Text>> _Texts;                     // by kind
    std::vector<Ref<Image>> _Marks;                    // whether it has won there
    std::vector<std::shared_ptr<Sprite>> _Sprites;     // won, even, lost
    std::vector<Color> _Colors;                        // grey, and those of the ratings C, B, A and S

    MatchDataManager::SIDE _Side{};
    bool _bTotalParaSecretMode = false;

    const Qm::MatchCorrectUtil::Info& info() const { return (*MatchDataManager::startInfo.matchCorrectDataInfo)[_Side == MatchDataManager::SIDE::AWAY]; }
    void roll(Kind kind, std::uint32_t step);

public:
    void SetUp(MatchDataManager::SIDE side, bool isSecret);
    Routine CountUp(Kind kind);                        // ends with the team's own value
    void ShowValue(Kind kind);
    void SetParaGrayFont();
    void SetTeamNameOff() { _Head->SetActive(false); }
};

class MatchSceneTeamCorrectObj : public MatchSceneObj {
    COMPONENT(MatchSceneTeamCorrectObj, MatchSceneObj)

    Ref<MatchSceneTeamCorrectTeamObj> _TeamUser, _TeamRival;
    Ref<TweenManager> _Rows, _Win, _Lose;

    Routine PlayScene() override;
    Routine judge();

public:
    Routine Init(Config config) override;
};

}    // namespace MatchScene
