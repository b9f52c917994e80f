/*
 * Fills a window with one tip and carries it through opening, display and closing in a coroutine.
 * Open refuses a second tip while _showing is held, and Cancel only raises a flag that the
 * coroutine looks at while it waits. The static methods choose ids from the tips table that Open
 * can look up.
 */
#include "client/framework/ui/TipsWindow.h"

#include "client/framework/dialog/WindowAction.h"
#include "client/framework/text/Kinsoku.h"
#include "client/framework/util/Draws.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/match/setup/MatchMode.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using Constants::Menu::Tips::CondFlags;
using Qm::MasterData;
using Qm::SoundManager;

STORED(TipsWindow, _windowAction, _basePlate, _hexPlate, _titleText, _msgText, _msgKinsoku, _plateList)

void TipsWindow::OnCreated() {
    _windowAction->Owner()->SetActive(false);
    // Sends the back key here, to OnBackKeyRecieved.
    if (auto popup = _windowAction->Owner()->Get<PopupBase>()) popup->SetBackKeyMessageTransferObject(Owner());
}

void TipsWindow::Open(std::uint32_t tipsId, Callback<> callback) {
    const auto tip = MasterData::Tips[tipsId];
    Open(std::string(tip.Title()), std::string(tip.Message()), PlateType(tip.PlateType()), callback);
}

void TipsWindow::Open(const std::string& title, const std::string& message, PlateType type, Callback<> callback) {
    if (IsBusy()) {
        Log("動作中に再度オープンしようとしています");
        return;
    }
    // A Cancel left from an earlier tip would otherwise close this one early.
    _reqCancel = false;
    _type = type;
    // A type without a plate keeps the sprites of the tip before.
    if (std::size_t(type) < _plateList.size()) {
        _basePlate->SetSprite(_plateList[std::size_t(type)].baseSpr);
        _hexPlate->SetSprite(_plateList[std::size_t(type)].hexSpr);
    }
    _titleText->SetText(title);
    if (_msgKinsoku && _msgKinsoku->IsEnabled()) _msgKinsoku->SetText(message);
    else _msgText->SetText(message);
    Start(show(callback));
}

Routine TipsWindow::show(Callback<> callback) {
    auto showing = _showing.Take();
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_OPEN);
    _windowAction->Open();
    co_await Until([this] { return !_windowAction->IsBusy(); });
    // Counted from the end of the opening; a Cancel given during the opening also takes effect
    // only after it.
    const double end = World::Time() + DISP_SEC;
    co_await Until([this, end] { return _reqCancel || World::Time() >= end; });
    Tonvi::AudioManager::Play(SoundManager::SE_WINDOW_CLOSE);
    _windowAction->Close();
    co_await Until([this] { return !_windowAction->IsBusy(); });
    // Let go first, so that the callback can open the next tip.
    showing = {};
    callback();
}

void TipsWindow::OnBackKeyRecieved() { Tonvi::AudioManager::Play(SoundManager::SE_NG); }

// ---- Which tips ----------------------------------------------------------------------------------------------------

std::vector<std::uint32_t> TipsWindow::CreateMatchTipsIds() {
    const auto flag = MatchDataManager::CurrentMode().tips();
    std::uint32_t level = Qm::WorkData::Work::User().Level();
    if (flag == CondFlags::Tutorial) level = std::max(level, 1u);
    std::vector<std::uint32_t> ids;
    // The upper level is left out: a tip for 5 to 10 is shown at levels 5 to 9.
    for (auto tip : MasterData::Tips)
        if (tip.LevelLower() <= level && level < tip.LevelUpper() && (tip.CondFlags() & std::uint64_t(flag)))
            ids.push_back(std::uint32_t(tip.Id()));
    return Qm::Util::Shuffle(ids);
}

std::vector<std::uint32_t> TipsWindow::CreateCustomTipsIds(std::vector<std::uint32_t> ids, bool isShuffle) {
    // Open looks an id up without asking whether it exists. Duplicates stay, and without shuffling
    // so does the order.
    std::erase_if(ids, [](auto id) { return id == 0 || !MasterData::Tips.Exists(id); });
    return isShuffle ? Qm::Util::Shuffle(ids) : ids;
}
