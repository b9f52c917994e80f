/*
 * Shows received rewards with icons, numbers and a message. Open() sums the rewards, adds a line
 * to the message for those that came by mail, sets the height and hands the list to run(). That
 * loads the icons side by side and lets the dialog appear, between two sounds, after the last one
 * is in place.
 */
#include "client/store/ItemGetDialog.h"

#include "client/assets/VanimLoader.h"
#include "client/assets/pictures/RewardAgents.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowSprite.h"
#include "client/sound/Sound.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using Qm::SoundManager;

STORED(ItemGetDialog, _rewardElmList, _rewards, _effectRoot, _msgAddText, _buttonImages, _buttonDefault, _buttonTournament)
HANDLERS(ItemGetDialog, OnOkButtonClicked)

namespace {

constexpr int LINE_HEIGHT = 30, MIN_HEIGHT = 550, MAX_HEIGHT = 1090;

// Counts line breaks plus one, so a break at the very end adds a line: "a\n" has 2.
int lineCount(const std::string& text) { return text.empty() ? 0 : int(std::ranges::count(text, '\n')) + 1; }

int heightFor(const std::string& message, const std::string& added) {
    // An added message alone sets the height, with 3 lines on top of its own. Two added lines make
    // 5, so 550 + 30 * 5 = 700; without them a message of two lines gives 610. An empty message
    // counts as one line, and from 18 lines on the height stays at 1090.
    const int lines = added.empty() ? lineCount(message) : lineCount(added) + 3;
    return std::min(MIN_HEIGHT + LINE_HEIGHT * std::max(lines, 1), MAX_HEIGHT);
}

}    // namespace

void ItemGetDialog::OnStart() {
    VanimLoader::CreateVanim(_effectRoot, "qm/menu/menu_common", "Obj_eff_item_get_focus01_vanim", "Obj_eff_item_get_focus01_info");
}

void ItemGetDialog::Open(const std::string& title, const std::string& message, const std::vector<RewardItem>& rewards,
                         bool isTournament, const std::string& addMessage) {
    if (IsOpened()) return Log("動作中に再度オープンしようとしています");
    auto kinds = RewardItem::Summed(rewards);
    std::string text = message;
    bool isFirst = true;
    for (auto& reward : kinds) {
        if (!reward.IsMail) continue;
        // Ends the line of the message before the first mail entry; the entries bring their own
        // line breaks.
        if (std::exchange(isFirst, false)) text += "\n";
        const std::string name = Qm::ItemUtil::GetRewardName(reward.Cat1, reward.Cat2, reward.Cat3);
        text += Format(Qm::TextResources::GetText("TXT_MB__00031"), name) + "\n";
    }
    fill({.title = title, .message = text, .isTournament = isTournament});
    Owner()->Place().SetHeight(float(heightFor(text, addMessage)));
    // The field for the added message may be missing in a dialog, though the height above counts
    // its lines anyway.
    if (_msgAddText) {
        _msgAddText->Owner()->SetActive(!addMessage.empty());
        _msgAddText->SetText(addMessage);
    }
    for (const auto& image : _buttonImages) image->SetSprite(isTournament ? _buttonTournament : _buttonDefault);

    // Searches the caller's message, not text, so the mail lines just added don't count. A Num of
    // 0 makes showIcon() leave the number empty.
    for (auto& reward : kinds) if (message.find(reward.GetRewardName(true)) != message.npos) reward.Num = 0;    // that has told how many
    // Kinds beyond the available places get no icon, but their mail lines are already in the text.
    // run() relies on this cut when it indexes the places.
    kinds.resize(std::min(kinds.size(), _rewardElmList.size()));
    _rewards->SetActive(!kinds.empty());
    // Hides what an earlier opening left; showIcon() turns on the places that are used.
    for (auto& place : _rewardElmList) place.root->SetActive(false);
    Start(run(std::move(kinds)));
}

// It opens once all icons are there.
Routine ItemGetDialog::run(std::vector<RewardItem> shown) {
    std::vector<Running> icons;
    // All are started before the first is awaited, so the wait is about as long as the slowest
    // icon, not the sum of them.
    for (std::size_t i = 0; i < shown.size(); ++i) icons.push_back(Start(showIcon(_rewardElmList[i], shown[i])));
    for (auto& icon : icons) co_await icon;
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    co_await appear();
    Tonvi::AudioManager::Play(SoundManager::SE_ITEM_GET);
}

// Place and reward are taken by value, so the coroutine has its own copies while it waits for the
// sprite.
Routine ItemGetDialog::showIcon(RewardElm place, RewardItem reward) {
    const auto sprite = co_await Qm::TextureLoader::IconAgent::Load(reward.Cat1, reward.Cat2, reward.Cat3);
    place.root->SetActive(true);
    Qm::ShowSprite(place.iconImg, sprite);
    place.numText->SetText(reward.Num ? std::to_string(reward.Num) : "");
}
