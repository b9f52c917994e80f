// What the player's eleven and his substitutes have done in a match: their excitement points on one page, their deeds on another.
#pragma once

#include "client/match/scene/MatchSceneObj.h"
#include "client/match/setup/ResultInfo.h"

namespace engine { class Image; class Text; }
class ButtonSpriteChanger;
class CardView;
class SnapScrollRect;

namespace MatchScene {

// One player's row. A layout has what its page shows.
class MatchSceneStatsElementObj : public Component {
    COMPONENT(MatchSceneStatsElementObj, Component)

    Ref<CardView> _CardView;
    Ref<Image> _ImagePos, _ImageRank;                  // a medal for the first three
    Ref<Text> _TextName, _TextEP;
    std::vector<Ref<Text>> _TextCounts;                // skills, goals, shots, assists, pass cuts, tackles, saves
    Ref<Object> _ObjBgEven;

public:
    void SetUp(const MatchDataManager::PlayerResult& player, int no);
};

class MatchSceneStatsPageObj : public Component {
    COMPONENT(MatchSceneStatsPageObj, Component)

    Ref<Object> _ObjContent;
    Ref<MatchSceneStatsElementObj> _ObjElement;
    Ref<Text> _TextEPTotal;

public:
    void SetUp();
};

class MatchSceneStatsObj : public MatchSceneObj {
    COMPONENT(MatchSceneStatsObj, MatchSceneObj)

    std::vector<Ref<MatchSceneStatsPageObj>> _Pages;
    Ref<SnapScrollRect> _Snap;
    Ref<ButtonSpriteChanger> _ButtonSpriteChanger;

    void turnTo(int page);
    void OnClickButtonOK() { if (!IsOver()) EndByPlayer(); }
    void OnClickButtonToEP() { turnTo(0); }
    void OnClickButtonToDetail() { turnTo(1); }

public:
    Routine Init(Config config) override;
    void OnBackKeyRecieved() override { EndByPlayer(); }
};

}    // namespace MatchScene
