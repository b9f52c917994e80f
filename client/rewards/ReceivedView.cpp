#include "client/rewards/ReceivedView.h"

#include "client/framework/ui/ShowSprite.h"
#include "client/sound/Sound.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

using namespace Qm;

STORED(ReceivedView, _error, _got, _single, _errorText, _titleText, _singleText, _listText, _addedText, _icon, _list)
HANDLERS(ReceivedView, OnClickClose)

constexpr std::size_t LINES_WITHOUT_SCROLLING = 4;
constexpr double SE_DELAY = 0.2;
constexpr float HEIGHT = 540, HEIGHT_TO_SCROLL = 890;    // so that a long list shows that it goes on

Routine ReceivedView::ShowError(std::string text) {
    Tonvi::AudioManager::Play(SoundManager::SE_NG);
    _errorText->SetText(text);
    co_await open(_error);
}

Routine ReceivedView::ShowOne(std::string title, std::shared_ptr<Sprite> icon, std::string text) {
    _got->Place().SetHeight(HEIGHT);
    ShowSprite(_icon, std::move(icon));
    _singleText->SetText(text);
    co_await openGot(std::move(title), true, "");
}

Routine ReceivedView::ShowList(std::string title, std::vector<std::string> lines, std::string added) {
    std::string all;
    for (auto& line : lines) all += (all.empty() ? "" : "\n") + line;
    _listText->SetText(all);
    const bool scrolls = lines.size() > LINES_WITHOUT_SCROLLING;
    _got->Place().SetHeight(scrolls ? HEIGHT_TO_SCROLL : HEIGHT);
    _list->SetNormalizedPosition({0, 1});
    _list->SetVertical(scrolls);
    if (const auto bar = _list->VerticalBar()) bar->Owner()->SetActive(scrolls);
    co_await openGot(std::move(title), false, std::move(added));
}

Routine ReceivedView::openGot(std::string title, bool isSingle, std::string added) {
    _titleText->SetText(title);
    _addedText->SetText(added);
    _single->SetActive(isSingle);
    _list->Owner()->SetActive(!isSingle);
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    Tonvi::AudioManager::Play(SoundManager::SE_ITEM_GET, SE_DELAY);
    co_await open(_got);
}

Routine ReceivedView::open(Ref<Object> window) {
    for (auto each : {_error, _got}) each->SetActive(each == window);
    Owner()->SetActive(true);
    co_await Until([this] { return !IsOpen(); });
}

void ReceivedView::OnClickClose() {
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    Owner()->SetActive(false);
}
