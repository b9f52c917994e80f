/*
 * Loads and plays a treasure box animation with the reward's picture in it, then shows the name
 * and closes after a while. Open and PreLoad both pass through begin, which throws while a routine
 * still holds _busy, and then start a routine of their own. PreLoad's only loads the animation,
 * and messages stay off from then on; Open's loads, plays, shows the message and waits.
 */
#include "client/store/rewards/StrongBoxPopup.h"

#include "client/assets/pictures/RewardAgents.h"
#include "client/common/rewards/ItemUtil.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/sound/Sound.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using Qm::SoundManager;
using Tonvi::AudioManager::Play;

STORED(StrongBoxPopup, _root, _messageRoot, _animeRoot, _itemName, _itemNum)
STORED(StrongBoxPopupShort)

void StrongBoxPopup::OnCreated() {
    _root->SetActive(false);
    _animeRoot->Reached.Add({this, &StrongBoxPopup::onStage});
}

void StrongBoxPopup::onStage(const std::string& stage) {
    if (stage == "treIcon") Play(SoundManager::SE_ITEM_GET);
}

void StrongBoxPopup::begin() {
    if (IsBusy()) throw std::logic_error("宝箱ポップアップは既にオープンされている");
    _isOpened = true;
    _isSkipped = false;
    _messageRoot->SetActive(false);
    ++_showings;
}

void StrongBoxPopup::Open(Content content) {
    begin();
    _itemName->SetText(Qm::ItemUtil::GetRewardName(content.cate1, content.cate2, content.cate3, 0, content.num));
    _itemNum->SetText(content.cate1 == CSDEF::REWARD::CATE::MONEY ? "" : Format("x{0}", content.num));
    Start(run(content));
}

void StrongBoxPopup::PreLoad(bool isShortType) {
    begin();
    NoMessage = true;
    Start(load(isShortType));
}

Routine StrongBoxPopup::load(bool isShortType) {
    const auto busy = _busy.Take();
    const std::string name = isShortType ? "Match_ani_exct_trebox02" : "Match_ani_exct_trebox01";
    co_await _animeRoot->Load("qm/menu/menu_common", name + "_vanim", name + "_info");
    // Preloading alone leaves the root off, so the popup, which begin has marked as opened, is
    // closed again.
    if (!_root->IsOn()) Close();
}

Routine StrongBoxPopup::run(Content content) {
    const int showing = _showings;
    {
        // Held only to the end of this block: once the message has had its time the popup is free
        // for the next Open, though it may still be waiting to close.
        const auto busy = _busy.Take();
        const auto icon = co_await Qm::TextureLoader::LoadPicture<Texture>(Qm::TextureLoader::IconAgent::Find(content.cate1, content.cate2, content.cate3));
        // On before load is awaited, since load closes the popup if it finds the root off.
        _root->SetActive(true);
        co_await load(content.isShortType);
        _animeRoot->SetPicture("trebox_icon", icon);
        for (auto clip : {"_root.trebox1", "_root.trebox2"}) _animeRoot->ShowFrame(clip, int(content.box));
        if (!content.isShortType) Play(SoundManager::SE_BOX_DROP);
        _isAnimating = true;
        co_await _animeRoot->Wait("treEnd");
        _isAnimating = false;
        if (!NoMessage) {
            _messageRoot->SetActive(true);
            Play(SoundManager::SE_WINDOW_OPEN);
            if (!_isSkipped) co_await Seconds(content.messageSec);
        }
    }
    if (content.closeSec < 0) co_return;
    co_await Seconds(content.closeSec);
    // If showing 1 waits here and a new Open makes _showings 2, the late routine leaves the newer
    // popup alone.
    if (showing == _showings) Close();
}

void StrongBoxPopup::Close() {
    _isOpened = false;
    _root->SetActive(false);
}

void StrongBoxPopup::Skip() {
    // Only the first call during the animation jumps ahead. It also spares the wait of messageSec,
    // though the message itself still appears.
    if (_isAnimating && !std::exchange(_isSkipped, true)) _animeRoot->PlayFrom("boxEnd");
}
