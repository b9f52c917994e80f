// The stages of the first road, and the opponents of the one that was chosen: each is a list in which the last one stands first.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/framework/scene/SceneNames.h"

namespace Qm::WorkData::Mode::Cm { struct SecWork; struct StageWork; }
namespace engine { class Image; class ScrollView; class Slider; class Text; }

// A stage, or an opponent.
class ChampRoadRow : public Component {
    // The same row class serves stages and opponents: which Setup overload is called decides which
    // it becomes.
    COMPONENT(ChampRoadRow, Component)

    Ref<Image> _imgIcon, _imgReward;
    Ref<Text> _txtStage, _txtName, _txtValue, _txtItemNum, _txtCompNum;
    Ref<Slider> _progress;                         // of a stage
    Ref<Object> _imgNew, _imgClear, _imgGetIcon;

    void showReward(std::uint32_t rewardId, bool isTaken);

public:
    void Setup(const Qm::WorkData::Mode::Cm::StageWork& stage);
    // A section is passed together with its stage's id here, whereas the overload for a stage
    // needs nothing besides the stage.
    void Setup(std::uint32_t stageId, const Qm::WorkData::Mode::Cm::SecWork& section);
};

// Back is handled once for both lists: OnClickBackButton() only passes on to onClickBackScene(),
// and a derived list names its destination through backScene().
class ChampRoadList : public Component, public Qm::PlainBody {
    COMPONENT(ChampRoadList, Component)

    Ref<ScrollView> _list;
    Ref<ChampRoadRow> _row;

protected:
    // Pure, so that no list can be made without saying where back leads.
    virtual const char* backScene() const = 0;
    Ref<ChampRoadRow> add(Callback<> clicked);

public:
    void OnClickBackButton() override { onClickBackScene(); }
    void onClickBackScene();
};

class CRSelectLeagueBaseObj : public ChampRoadList {
    COMPONENT(CRSelectLeagueBaseObj, ChampRoadList)

    const char* backScene() const override { return Qm::SceneNames::kMatchMenu; }
    // The id must be stored in CRDataManager::SelectStageId before the scene changes, as the
    // request for kCRHome doesn't carry it.
    void onClickSelectLeague(std::uint32_t stageId);

public:
    // The answer is false if there is no stage to list.
    Answer<bool> Setup() override;
};

class CRHomeBaseObj : public ChampRoadList {
    COMPONENT(CRHomeBaseObj, ChampRoadList)

    Ref<Text> _objTextStage, _objTextMatchNum, _objTextConsumeGp;

    // One step back is the list of stages, not the match menu.
    const char* backScene() const override { return Qm::SceneNames::kCRSelectLeague; }
    void onClickSelectNpc(std::uint32_t npcId, std::uint32_t section);

public:
    Answer<bool> Setup() override;
};
