/*
 * Shows one of two windows, an error or what was received, and holds the caller until it's closed.
 * ShowOne and ShowList fill their part and meet in openGot, which sets the shared texts and plays
 * the sounds; ShowError goes straight to open. There the routine waits for the owner to be
 * switched off, which OnClickClose does.
 */
#include "client/rewards/ReceivedView.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/home/MailBoxUtil.h"
#include "client/sound/Sound.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

using namespace Qm;

STORED(ReceivedView, _error, _got, _single, _errorText, _titleText, _singleText, _addedText, _icon, _list, _row)
HANDLERS(ReceivedView, OnClickClose)

constexpr std::size_t LINES_WITHOUT_SCROLLING = 4;
// Sets the second sound apart from that of the opening window.
constexpr double SE_DELAY = 0.2;
constexpr float HEIGHT = 540, HEIGHT_OF_LIST = 620, HEIGHT_TO_SCROLL = 868;    // so that a long list shows that it goes on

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

Routine ReceivedView::ShowList(std::string title, std::vector<EventCommon::RewardData> rewards, std::string added) {
    // A single present without a note gets the larger view. With a note it stays in the list,
    // since ShowOne has no place for one.
    if (rewards.size() == 1 && added.empty()) {
        auto icon = co_await TextureLoader::IconAgent::Load(rewards[0].Cat1, rewards[0].Cat2, rewards[0].Cat3);
        co_return co_await ShowOne(std::move(title), std::move(icon), MailBoxUtil::GetLines(rewards).front());
    }
    // The rows of the last call go first, or they would stand above the new ones.
    for (auto row : std::exchange(_rows, {})) Destroy(row);
    for (auto& reward : rewards) {
        const auto row = Spawn(*_row, _row->Parent());
        // The picture's loading isn't awaited here, so the window needn't wait for all icons,
        // unlike the single present above.
        ShowPicture(row->GetFirstBelow<Image>(Among::ALL), TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3));
        row->GetFirstBelow<Text>(Among::ALL)->SetText(MailBoxUtil::GetLines({reward}).front());
        row->SetActive(true);
        _rows.push_back(row);
    }
    // Four rewards still fit without scrolling; the fifth brings the taller window and the bar.
    const bool scrolls = rewards.size() > LINES_WITHOUT_SCROLLING;
    _got->Place().SetHeight(scrolls ? HEIGHT_TO_SCROLL : HEIGHT_OF_LIST);
    _list->SetNormalizedPosition({0, 1});
    _list->SetVertical(scrolls);
    if (const auto bar = _list->VerticalBar()) bar->Owner()->SetActive(scrolls);
    co_await openGot(std::move(title), false, std::move(added));
}

Routine ReceivedView::openGot(std::string title, bool isSingle, std::string added) {
    _titleText->SetText(title);
    // Set even if it's empty, or the note of an earlier list would still be there.
    _addedText->SetText(added);
    _single->SetActive(isSingle);
    _list->Owner()->SetActive(!isSingle);
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    Tonvi::AudioManager::Play(SoundManager::SE_ITEM_GET, SE_DELAY);
    co_await open(_got);
}

Routine ReceivedView::open(Ref<Object> window) {
    for (auto each : {_error, _got}) each->SetActive(each == window);
    // Must come before the wait, which would end at once while the owner is off.
    Owner()->SetActive(true);
    co_await Until([this] { return !IsOpen(); });
}

void ReceivedView::OnClickClose() {
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    Owner()->SetActive(false);
}
