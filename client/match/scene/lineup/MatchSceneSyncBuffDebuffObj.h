// What skills and senses are worth to both teams: a row for each kind, the player's own team on the left.
#pragma once

#include "client/match/setup/StartInfo.h"

namespace engine { class Image; class Text; }

namespace MatchScene {

// One team's half of a row.
class MatchSceneSyncBuffDebuffInfoObj : public Component {
    COMPONENT(MatchSceneSyncBuffDebuffInfoObj, Component)

    Ref<Image> _BG;
    Ref<Text> _Text, _TextPoint;

public:
    void Setup(std::optional<std::uint32_t> count, std::uint32_t point);       // dull if it's worth nothing
    void SetSecret();
};

class MatchSceneSyncBuffDebuffObj : public Component {
    COMPONENT(MatchSceneSyncBuffDebuffObj, Component)

    std::vector<Ref<Object>> _Rows;                    // team skills, senses, club senses, and two of cheering
    std::vector<Ref<MatchSceneSyncBuffDebuffInfoObj>> _BuffDebuffLeft, _BuffDebuffRight;

public:
    void Init();                                       // none of them is seen yet
    Routine Play();                                    // they come one after the other
};

}    // namespace MatchScene
