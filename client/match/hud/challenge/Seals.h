// What all displays of challenges share.
#pragma once

#include "client/match/playback/PlayerID.h"

namespace engine {
class Image;
class Sprite;
class Text;
}
class TweenManager;

namespace match::panel {

bool HasChallenges();                                  // this match has

// Without a picture it keeps the drawn one.
void ShowPicture(Ref<Image> image, const std::shared_ptr<Sprite>& picture);

// What a challenge brings, in one of two colours: an item may raise it.
struct ChallengeReward {
    Ref<Text> TextAp, TextApItem;
    Ref<Object> Item;
    RECORD(TextAp, TextApItem, Item)

    void Show(defines::Side owner) const;
};

}    // namespace match::panel
