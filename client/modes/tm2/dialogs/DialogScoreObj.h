// The player's own scores: the three days that count, or all days with their best matches; and what the next best score brings.
#pragma once

#include "client/modes/tm2/dialogs/Dialogs.h"

namespace engine { class Image; class ScrollView; class Text; }

namespace tm2 {

class DialogScoreObj : public DialogBaseObj {
    COMPONENT(DialogScoreObj, DialogBaseObj)

    std::vector<Ref<Text>> _TxtScores;
    Ref<Text> _TxtScoreTotal, _TxtScoreBest, _TxtScoreNext, _TxtRewardNumNext;
    Ref<Image> _ImgRewardNext;
    Ref<Object> _ObjRewardNext;

    void OnClickReward();

protected:
    Routine Setup() override;
};

// A day: its score, and its three best matches.
class DialogResultElementObj : public Component {
    COMPONENT(DialogResultElementObj, Component)

    Ref<Text> _TxtDay, _TxtScore;
    std::vector<Ref<Text>> _txtScores;
    Ref<Object> _focus;                                // there are points

public:
    void Init(std::uint32_t position, std::uint32_t day);
};

class DialogResultObj : public DialogScoreObj {
    COMPONENT(DialogResultObj, DialogScoreObj)

    Ref<ScrollView> _list;
    Ref<DialogResultElementObj> _ObjElement;
    Ref<Text> _txtRank;

    Routine Setup() override;
};

}    // namespace tm2
