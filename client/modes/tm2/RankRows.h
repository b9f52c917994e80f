// Somebody in the cup's rankings.
#pragma once

#include "client/Client.h"
#include "client/workdata/nodes/Tm2.h"

namespace engine { class Image; class Text; }

namespace tm2 {

using RankingUserWork = Qm::WorkData::Result::Mode::Tm2::GetRanking::RankingUserWork;

// A plate, which may be tapped.
class RankUserPanelObj : public Component {
    COMPONENT(RankUserPanelObj, Component)

    Callback<> _callback;

    void OnClick() { if (_callback) _callback(); }

public:
    void Init(const RankingUserWork& user, bool isLit, Callback<> callback = {});
};

// A line among others.
class RankLineObj : public Component {
    COMPONENT(RankLineObj, Component)

    Ref<Text> _TxtRank, _TxtTeamName, _TxtEp;
    Ref<Image> _ImgEmblem;

public:
    void Show(const RankingUserWork& user, std::uint32_t emblemId);
};

// The player's own rank. The longer it is, the smaller: the last entry that it reaches counts.
class RankTextObj : public Component {
    COMPONENT(RankTextObj, Component)

    struct ScaleDatum {
        int Digit = 0;
        float Scale = 1;
        RECORD(Digit, Scale)
    };

    Ref<Text> _TxtRank;
    Ref<Object> _ObjUnit;
    std::vector<ScaleDatum> _DicScaleData;
    std::uint32_t _rank = 0;
    Running _count;

public:
    void Show(std::uint32_t rank);                     // 0: none. Another one than before is counted to
};

}    // namespace tm2
