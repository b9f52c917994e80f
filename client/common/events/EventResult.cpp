/*
 * Shows the final rewards of an event in up to two windows, one after the other, and reuses the
 * same popup for both. Show sorts the rewards by IsMail, lets fill rebuild the content while the
 * window is closed, then opens it and waits for the closing.
 */
#include "client/common/events/EventResult.h"

#include "client/common/events/EventRewards.h"
#include "client/framework/text/TextResources.h"
#include "client/sound/Sound.h"
#include "engine/ui/Text.h"

STORED(EventResultPopup, _base, _rankValue, _sendText, _line)

Routine EventResultPopup::Show(std::uint32_t lastRank, std::vector<EventCommon::RewardData> rewards, std::string directTextId, std::string mailTextId) {
    for (const bool isMail : {true, false}) {
        std::vector<EventCommon::RewardData> group;
        for (auto& reward : rewards) if (reward.IsMail == isMail) group.push_back(reward);
        // A group without rewards is skipped, so with no rewards at all no window opens.
        if (group.empty()) continue;
        fill(lastRank, group, isMail ? mailTextId : directTextId);
        open();
        co_await Until([this] { return !isMoving(); });
        Tonvi::AudioManager::Play(Qm::SoundManager::SE_ITEM_GET);
        co_await closing();
    }
}

void EventResultPopup::fill(std::uint32_t lastRank, const std::vector<EventCommon::RewardData>& rewards, const std::string& sendTextId) {
    constexpr float MIN_HEIGHT = 600, LINE_HEIGHT = 40;
    _rankValue->SetText(std::to_string(lastRank));
    _sendText->SetText(Qm::TextResources::GetText(sendTextId));
    // Three rewards give 600 + 40 * 3 = 720.
    _base->Place().SetHeight(MIN_HEIGHT + LINE_HEIGHT * float(rewards.size()));
    // The exchange empties _lines at once, so the new lines don't mix with destroyed ones.
    for (auto& old : std::exchange(_lines, {})) Destroy(old);
    for (auto& reward : rewards) {
        const auto line = _lines.emplace_back(Spawn(*_line->Owner(), _line->Owner()->Parent()));
        line->SetActive(true);
        line->Get<EventRewardLine>()->Show(reward);
    }
}
