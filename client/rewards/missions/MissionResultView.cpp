/*
 * Shows a result or an error over the mission screen and holds the calling routine until the
 * player closes it. Each routine fills its texts, switches its own root on and the other off, then
 * waits. The close handlers only switch a root off, which ends the wait, and the routine then
 * hides the whole object.
 */
#include "client/rewards/missions/MissionResultView.h"

#include "client/sound/Sound.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

using namespace Qm;

STORED(MissionResultView, _errorRoot, _resultRoot, _errorText, _titleText, _bulkText, _addedText, _bulkList)
HANDLERS(MissionResultView, OnClickCloseMessage, OnClickCloseErrorMessage)

constexpr std::size_t LINES_WITHOUT_BAR = 4;
constexpr double SE_DELAY = 0.2;

Routine MissionResultView::ShowError(std::string text) {
    Tonvi::AudioManager::Play(SoundManager::SE_NG);
    _errorText->SetText(text);
    _resultRoot->SetActive(false);
    _errorRoot->SetActive(true);
    Owner()->SetActive(true);
    co_await Until([this] { return !_errorRoot->IsOn(); });
    Owner()->SetActive(false);
}

Routine MissionResultView::ShowResult(std::string title, std::vector<std::string> lines, std::string added) {
    _titleText->SetText(title);
    std::string all;
    // The break goes in front of a line once there is text before it, so "a" and "b" give two rows
    // without an empty one at the end.
    for (auto& line : lines) all += (all.empty() ? "" : "\n") + line;
    _bulkText->SetText(all);
    const bool scrolls = lines.size() > LINES_WITHOUT_BAR;
    _bulkList->SetVertical(scrolls);
    if (const auto bar = _bulkList->VerticalBar()) bar->Owner()->SetActive(scrolls);
    _addedText->SetText(added);
    _addedText->SetEnabled(!added.empty());

    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    _errorRoot->SetActive(false);
    _resultRoot->SetActive(true);
    Owner()->SetActive(true);
    // Keeps the two sounds apart. If the player closes the window meanwhile, the second one still
    // plays and the wait below ends at once.
    co_await Seconds(SE_DELAY);
    Tonvi::AudioManager::Play(SoundManager::SE_ITEM_GET);
    co_await Until([this] { return !_resultRoot->IsOn(); });
    Owner()->SetActive(false);
}

void MissionResultView::OnClickCloseMessage() {
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    _resultRoot->SetActive(false);
}

void MissionResultView::OnClickCloseErrorMessage() {
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    _errorRoot->SetActive(false);
}
