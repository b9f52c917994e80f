// After a match of a season on the second road: the player's place in the league before it and now, if it is another one, then what the
// points of the season have brought, and on.
#pragma once

#include "client/framework/scene/PlainScreen.h"

namespace engine { class Image; class Text; }
class StageAnimation;

// Two places in the league.
struct RankChange {
    std::uint32_t before = 0, after = 0;               // 0: nobody had a place yet
    bool IsUp() const { return !before || after < before; }

    static std::optional<RankChange> OfLastMatch();    // none if there is nothing to show: no change, or the season is over
};

class CR2AfterSeasonBaseObj : public Component, public Qm::PlainBody {
    COMPONENT(CR2AfterSeasonBaseObj, Component)

    Ref<StageAnimation> _board;
    Ref<Object> _plainBoard, _objOkButton;             // in place of the film if it doesn't come
    Ref<Text> _before, _after;
    Ref<Image> _imgStageBg;

    std::optional<RankChange> _change;
    bool _hasFilm = false, _isSeen = false;

    Routine show();
    Routine showBoard();
    void onReached(const std::string& stage);
    void onClickOkNext();
    void goOn();

public:
    Answer<bool> Setup() override;
    bool HasBars() const override { return false; }
    void OnAppearSceneEnd() override { Start(show()); }
    void OnClickBackButton() override {}               // nobody leaves it so
};
