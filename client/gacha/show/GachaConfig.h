// How draws are staged, as content/ says it: chances, speeds, sounds.
#pragma once

#include "engine/asset/Asset.h"
#include "engine/data/Enum.h"

#include <vector>

// Balls that flow past, one behind the other. Distances are metres.
struct GachaBallEmitterConfig {
    static constexpr float TotalDistance = 23.75f;     // of their way
    float Verocity = 5;                                // metres a second
    float EmitDistance = 1;                            // from one ball to the next
    bool UseBound = false;                             // they bounce

    float Lifetime() const { return TotalDistance / Verocity; }
    float PrewarmTime() const { return Lifetime(); }   // so long it has been going on when it is first seen
    float EmitRate() const { return EmitDistance / Verocity; }

    RECORD(Verocity, EmitDistance, UseBound)
};

// What is heard together under one name; of each list of labels one is drawn.
struct GachaSoundConfigs {
    struct GachaSoundLabels {
        std::vector<std::string> RandomLabels;
        RECORD(RandomLabels)
    };
    struct GachaSoundConfig {
        std::string Name;
        std::vector<GachaSoundLabels> Labels;
        RECORD(Name, Labels)
    };
    std::vector<GachaSoundConfig> Configs;
    RECORD(Configs)
};

// Who throws a shadow on the pitch.
ENUM(GachaShadows, None, Player, All)

// Chances are percentages.
struct GachaConfig : engine::Asset {
    GachaBallEmitterConfig BallEmitterConf;
    GachaSoundConfigs SingleSoundConfig, MultiSoundConfig;
    int HighGradeEffectBorder = 0;                     // cards of this grade may be announced; below 0 all of them
    float HighGradeEffectProb = 0;                     // and so often they are
    float KiraEffectProb = 0;                          // a shining card is kicked as a shining ball
    float TimeScaleOnSlow = 1;
    float WideSekibanCardNum = 10;                     // so many results need the wide tablet
    GachaShadows Shadows{};
    std::vector<float> BallRankupRate;                 // a card's ball begins as the one below it: by the card's rarity, from 0

    RECORD(BallEmitterConf, SingleSoundConfig, MultiSoundConfig, HighGradeEffectBorder, HighGradeEffectProb, KiraEffectProb, TimeScaleOnSlow,
           WideSekibanCardNum, Shadows, BallRankupRate)
};
