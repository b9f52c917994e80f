// The map of a world: islands in a sea, a stage on each of them, and a dotted way from each stage to the next. The layout of a world
// tells where they lie.
#pragma once

#include "client/modes/journey/JourneyTheWorldDataManager.h"

namespace engine { class Image; class Sprite; }
class JourneyTheWorldStageInfo;

// A way is white until the stage to which it leads is found.
class JourneyTheWorldWay : public Component {
    COMPONENT(JourneyTheWorldWay, Component)

    Ref<Image> _dot;
    Color _open, _closed;

    std::vector<Ref<Image>> _dots;

public:
    void Lay(Vec2 from, Vec2 to);
    void SetOpen(bool isOpen);
    Routine Open();                                    // dot by dot
};

class JourneyTheWorldWorldBlueprint : public Component {
    COMPONENT(JourneyTheWorldWorldBlueprint, Component)

    std::vector<Vec2> _places;                         // of the stages, on a screen of 720 x 1280 from its upper left
    std::vector<std::shared_ptr<Sprite>> _isles;
    Ref<Image> _isle;
    Ref<JourneyTheWorldWay> _way;
    Ref<JourneyTheWorldStageInfo> _stage;
    Ref<Object> _objStageLastItem;                     // what the last stage gives who wins it for the first time
    Ref<Image> _imgStageLastItemIcon;

    std::vector<Ref<JourneyTheWorldStageInfo>> _lstStageObject;
    std::vector<Ref<JourneyTheWorldWay>> _ways;        // from the first stage on

    void OnCreated() override;
    Vec2 placeOf(std::size_t stage) const;
    Ref<JourneyTheWorldStageInfo> stageOf(std::uint32_t stageId) const;            // none if the map has no place for it
    Ref<JourneyTheWorldWay> wayTo(std::uint32_t stageId) const;                    // none leads to the first one
    void showLastItem(JourneyTheWorldDataManager::Spot last);

public:
    void SetUpStage(std::uint32_t worldId, Callback<std::uint32_t> onSelected);    // with the number of the stage

    void ChangeParent(Ref<Object> player, std::uint32_t stageId);
    void HideStage(std::uint32_t stageId);             // as if it weren't found yet
    Routine ShowWay(std::uint32_t stageId);
    void FindStage(std::uint32_t stageId);
};
