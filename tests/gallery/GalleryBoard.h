// Answers what is touched in the gallery, and says it in the footer.
#pragma once

#include "client/Client.h"
#include "client/common/widgets/buttons/TouchEx.h"

class ButtonToggle;
class NumberPlate;
class SnapScrollRect;
class TweenManager;

namespace engine {
class ScrollView;
class Text;
}

// The three interfaces bring clicks, long touches and repeats from the touch areas, whose
// NotifyTarget is this component's object.
class GalleryBoard : public Component, public TouchEx::IClickMessage, public TouchEx::ILongTouchMessage,
                     public TouchEx::IRepeatMessage {
    COMPONENT(GalleryBoard, Component)

    Ref<Text> _told;
    Ref<SnapScrollRect> _pages, _banners;
    Ref<ButtonToggle> _tabs;
    // Needs at least two, as OnCount also animates the second.
    std::vector<Ref<NumberPlate>> _plates;
    // _row is the pattern for the list's rows, and _dots holds one image per banner.
    Ref<Object> _gauge, _row, _dots;
    Ref<ScrollView> _list;
    Ref<TweenManager> _tweens;
    // The order matters: the first takes long touches, the second repeats.
    std::vector<Ref<TouchEx>> _touches;

    void OnStart() override;
    void OnTell(std::string what);
    void OnTab();
    void OnTournament();
    void OnStar(bool on);
    void OnCount();
    void OnPlay();
    void showPage(int page);
    void showBanner(int page);

public:
    void OnClicked(Ref<Object> sender) override;
    void OnLongTouched(Ref<Object> sender) override;
    void OnRepeated(Ref<Object> sender, std::uint64_t count) override;
};
