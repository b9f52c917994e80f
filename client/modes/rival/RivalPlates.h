// What the screens of a rival show line by line: both teams, what he asks for, and what was in his boxes.
#pragma once

#include "client/Client.h"
#include "client/workdata/enums/Team.h"

namespace engine { class CanvasGroup; class Image; class Text; }
namespace StrongBoxes { struct Drawn; }
class ImageSelecter;
class TweenManager;

class RivalMatchTeamInfoObj : public Component {
    COMPONENT(RivalMatchTeamInfoObj, Component)

    Ref<Image> _emblem;
    Ref<Text> _teamName, _teamLv;
    Ref<Object> _teamBonus;                            // in place of the level
    Ref<Object> _state;                                // nobody is there

public:
    struct DataTeam {
        std::uint32_t emblemId = 0;
        std::string teamName;
        CSDEF::TEAM::SIDE side{};
        std::uint32_t rivalLv = 0;
        bool isBonus = false;
    };
    void Show(const DataTeam& team);
};

// A challenge with its points, or a mark if it was missed.
class RivalMatchMissionInfo : public Component {
    COMPONENT(RivalMatchMissionInfo, Component)

    Ref<ImageSelecter> _imgSelDifficult;
    Ref<Text> _txtMissionDetail, _txtMissionPt;
    Ref<CanvasGroup> _cgMissionItem;
    Ref<TweenManager> _tmMissionItem;
    Ref<Object> _objImageFailed;

    std::uint32_t _point = 0;

public:
    void SetupMissionInfo(std::uint32_t missionId, bool isClear);      // 0: the row stays empty
    void Hide();
    void Appear();
    std::uint32_t Point() const { return _point; }     // that it has brought
};

class RivalMatchTreasureTextInfo : public Component {
    COMPONENT(RivalMatchTreasureTextInfo, Component)

    Ref<Text> _txtItemName, _txtItemSend;

public:
    void Setup(const StrongBoxes::Drawn& reward);
};
