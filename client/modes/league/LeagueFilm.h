// What the end of a season, or of a day of the second special league, has brought: a film with the rank and the division, until the player
// has gone on. If the film doesn't come, the result is shown all the same.
#pragma once

#include "client/framework/dialog/PopupBase.h"
#include "engine/vanim/VanimClip.h"

namespace engine { class Text; class Texture; }
class StageAnimation;

class LeagueFilm : public PopupBase {
    COMPONENT(LeagueFilm, PopupBase)

public:
    using Frames = std::vector<std::pair<std::string, VanimClip::Frame>>;  // where clips have one for each kind
    struct Scene {
        std::string bundle, animation, settings;
        Frames frames = {};
        std::vector<std::pair<std::string, std::shared_ptr<Texture>>> pictures = {};
        std::string title, rank, result, before, after;        // texts; the last two are divisions
        Vec2 beforeAt = {}, afterAt = {};                      // how far these stand from their usual places
    };
    Routine Play(Scene scene);
    void OnClickRankOk();
    void OnBackKeyRecieved() override { OnClickRankOk(); }

private:
    Ref<StageAnimation> _vanimRankAnime;
    Ref<Object> _objScore, _objDivisions, _objGetRankOk;       // appear one after the other
    Ref<Text> _txtTitle, _txtRank, _txtResult, _txtDevPrev, _txtDevNext;
    Vec2 _placeOfPrev, _placeOfNext;

    void OnCreated() override;
    void onReached(const std::string& stage);
};
