/*
 * Shows the popup for a new level and holds its caller until the player has closed it. Play fills
 * three before-and-after rows from the level table, lets the animation run and then waits for
 * _isOver. OnClickButtonOK sets that flag, for the button as for the back key. Nothing sets it
 * back, so one object serves for one showing.
 */
#include "client/match/setup/MatchGetExpLevelUpPopObj.h"

#include "client/common/Constants.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/platform/AchievementManager.h"
#include "client/sound/Sound.h"
#include "engine/ui/Text.h"

STORED(MatchGetExpLevelUpPopObj, _matchLevelUpPopObj, _panel, _button, _itemLv, _itemGp, _itemFollow)
HANDLERS(MatchGetExpLevelUpPopObj, OnClickButtonOK)

using Qm::MasterData;

Routine MatchGetExpLevelUpPopObj::Play(std::uint32_t levelBefore, std::uint32_t levelAfter) {
    const auto before = MasterData::UserLevel[levelBefore], after = MasterData::UserLevel[levelAfter];
    const auto tell = [](const ItemElm& item, std::uint32_t from, std::uint32_t to) {
        item.beforeVal->SetText(std::to_string(from));
        item.afterVal->SetText(std::to_string(to));
        // A maximum of 30 at both levels hides its row; 30 and 31 show it.
        item.rootObj->SetActive(from != to);
    };
    tell(_itemLv, before.UserLevel(), after.UserLevel());
    tell(_itemGp, before.MaxGp(), after.MaxGp());
    tell(_itemFollow, before.MaxSupportNum(), after.MaxSupportNum());
    _panel->SetActive(false);
    _button->SetActive(false);
    Owner()->SetActive(true);

    const auto film = _matchLevelUpPopObj->Add<StageAnimation>();
    std::ignore = co_await film->Load("qm/menu/match/common/menu_match_common_sub", "Match_ani_nrml_levelup_vanim", "Match_ani_nrml_levelup_info");
    // Added before film->Play, because the stage is passed while that runs.
    film->Reached.Add({this, [this](const std::string& stage) { if (stage == "lvupTxt1") _panel->SetActive(true); }});
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_LEVEL_UP2);
    co_await film->Play("lvupEnd");
    Qm::AchievementManager::Report(Constants::Achievement::CATEGORY::LEVEL_USER);
    // Brings the panel in any case, even if lvupTxt1 wasn't reported. The button comes only now,
    // and the back key asks for it, so neither can close the popup during the animation.
    _panel->SetActive(true);
    _button->SetActive(true);
    co_await Until([this] { return _isOver; });
    Owner()->SetActive(false);
}

void MatchGetExpLevelUpPopObj::OnClickButtonOK() {
    // The exchange sets the flag and gives its old value, so a second press ends here without a
    // sound. While the spinner is busy the flag stays untouched.
    if (Qm::SpinnerManager::Instance()->IsBusy() || std::exchange(_isOver, true)) return;
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_OK);
}
