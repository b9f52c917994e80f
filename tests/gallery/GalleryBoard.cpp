/*
 * Connects the gallery's widgets with one another and with the footer, which OnTell writes.
 * OnStart registers the callbacks, sets up the touch areas and fills the list. Pages and tabs
 * follow each other through showPage and OnTab; each moves the other side only if its index
 * differs, and so the two don't chase one another.
 */
#include "tests/gallery/GalleryBoard.h"

#include "client/common/widgets/NumberPlate.h"
#include "client/common/widgets/buttons/ButtonScroll.h"
#include "client/common/widgets/buttons/ButtonSpriteChanger.h"
#include "client/common/widgets/buttons/ButtonToggle.h"
#include "client/common/widgets/lists/SnapScrollRect.h"
#include "client/common/widgets/moving/SimpleAnimation.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

STORED(GalleryBoard, _told, _pages, _banners, _tabs, _plates, _gauge, _row, _dots, _list, _tweens, _touches)
HANDLERS(GalleryBoard, OnTell, OnTab, OnTournament, OnStar, OnCount, OnPlay)

void GalleryBoard::OnStart() {
    _pages->OnPageIndexChanged.Add({this, &GalleryBoard::showPage});
    _banners->OnPageIndexChanged.Add({this, &GalleryBoard::showBanner});
    // No page change has been reported yet, so the first dot is lit by hand.
    showBanner(0);
    // Sends the touch messages to this object, where the On... methods below receive them.
    for (const auto touch : _touches) touch->NotifyTarget = Owner();
    _touches.at(0)->Longtouch().Enable = true;
    _touches.at(1)->Repeat().Enable = true;
    for (const auto plate : _plates) plate->SetDispNum(1234);

    for (int i = 1; i <= 40; ++i) {
        // Each row is a copy of _row, filled before it is switched on. The values run from 98 down
        // to 59.
        const auto row = Spawn(*_row, _list->Content());
        const std::string name = "選手 " + std::to_string(i);
        row->Find("Name")->Get<Text>()->SetText(name);
        row->Find("Value")->Get<Text>()->SetText(std::to_string(99 - i));
        row->SetActive(true);
        // The name is captured by copy, since the loop's variable is gone by the time of a tap.
        row->Get<ButtonScroll>()->AddClickEvent({this, [=, this] { OnTell(name + "をタップ"); }});
    }
}

void GalleryBoard::OnTell(std::string what) { _told->SetText(std::move(what)); }
void GalleryBoard::OnClicked(Ref<Object> sender) { OnTell(sender->Name() + ": click"); }
void GalleryBoard::OnLongTouched(Ref<Object> sender) { OnTell(sender->Name() + ": long touch"); }
void GalleryBoard::OnRepeated(Ref<Object> sender, std::uint64_t count) {
    sender->GetFirstBelow<NumberPlate>()->SetDispNum(std::int64_t(count));
}
void GalleryBoard::OnStar(bool on) { OnTell(on ? "star on" : "star off"); }

void GalleryBoard::showPage(int page) {
    if (page != _tabs->GetIndexActive()) _tabs->ChangeButton(page);
}

void GalleryBoard::OnTab() {
    const int page = _tabs->GetIndexActive();
    OnTell("page " + std::to_string(page + 1));
    if (page != _pages->PageIndexH()) _pages->SetPageTargetH(page);
}

void GalleryBoard::OnTournament() {
    Owner()->FindBelow("Tournament")->Get<ButtonSpriteChanger>()->SetSprite(ButtonSpriteChanger::TYPE::TOURNAMENT);
    OnTell("tournament");
}

void GalleryBoard::OnCount() {
    // Adds to the goal and not to the number on show, so two quick taps make 100000.
    for (const auto plate : _plates) plate->SetGoalNum(plate->GoalNum() + 50000, 1);
    _plates.at(1)->StartExpandAnime(false);
    const float width = _gauge->Parent()->Place().Size().x, height = _gauge->Place().Size().y;
    using namespace SimpleAnimation;
    // Grows from 60 to four fifths of the parent's width, so a parent of 500 gives 400. Each tap
    // starts from 60 again.
    Start(ChangeSize(EaseType::easeOutCubic, _gauge, 1, {60, height}, {width * 0.8f, height}, 0, true, dicSEAnimLevelDefault));
}

void GalleryBoard::OnPlay() {
    _tweens->Run(true, true);
    OnTell("playing");
}

void GalleryBoard::showBanner(int page) {
    const auto dots = _dots->GetBelow<Image>();
    // A page without a dot leaves them all dark.
    for (int i = 0; i < int(dots.size()); ++i) dots[std::size_t(i)]->SetColor(ToColor(i == page ? "#2fd68a" : "#3a4f86"));
}
