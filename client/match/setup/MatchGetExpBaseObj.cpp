/*
 * Shows the result of a match and what was learnt in it. Setup compares the user's data from
 * before and after the match and fills the gauges, the score and the campaigns. Play then lets the
 * gauges grow one after the other and shows the next button last. From there the taps go through
 * the formations, and when none is left, the next tap changes the scene. Setup has to come before
 * Play.
 */
#include "client/match/setup/MatchGetExpBaseObj.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/common/events/CommonCampaignInfo.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/framework/ui/SpinnerManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Gacha.h"
#include "client/match/setup/EpReward.h"
#include "client/match/setup/MatchGetExpGauges.h"
#include "client/match/setup/MatchGetExpLevelUpPopObj.h"
#include "client/match/setup/MatchQueries.h"
#include "client/match/setup/ResultInfo.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/EndMatch.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(MatchGetExpBaseObj, _txtResult, _txtScore, _txtShootout, _emblems, _gaugeUser, _gaugePlayer, _levelUpPop, _simpleText, _nextButton, _nextButtonLook, _campaign)
HANDLERS(MatchGetExpBaseObj, OnClickButtonNext)

using namespace Qm;
using MatchDataManager::startInfo;
using WorkData::Work;

namespace {

// What is missing on either side has gained nothing.
std::uint64_t gained(const auto& before, const auto& after) {
    // The numbers are unsigned, so a loss has to be caught before the subtraction: 120 to 150
    // gives 30, while 150 to 120 gives 0 and not a huge number.
    return before.Exists() && after.Exists() && after.Exp() > before.Exp() ? after.Exp() - before.Exp() : 0;
}

}    // namespace

void MatchGetExpBaseObj::Setup() {
    _before = MatchDataManager::reported.before.User(), _after = MatchDataManager::reported.after.User();
    _formationIds = MatchDataManager::GetTFormationIdsForExp();
    std::vector<MatchGetExpGaugePlayerElementObj::Card> cards;
    for (const auto each : MatchDataManager::GetUserCardIdsForExp()) {
        const auto before = _before.Cards()[each.UserCardId()], after = _after.Cards()[each.UserCardId()];
        // The card is shown as it is after the match, but its experience is the old one, as the
        // gauge starts there and grows by the gain.
        cards.push_back({after.CardId(), after.LbCnt(), after.IsKira(), before.Exp(), gained(before, after)});
    }
    const bool isSummedUp = MatchDataManager::CurrentMode().sumsUpExp;
    _simpleText->Owner()->Parent()->SetActive(isSummedUp);
    _gaugePlayer->Owner()->SetActive(!isSummedUp);
    if (isSummedUp) {
        std::uint64_t most = 0;
        // The gains aren't added up. The largest one of a single card is shown: 30, 45 and 20 give
        // 45, and no cards give 0.
        for (auto& card : cards) most = std::max(most, card.expAdd);
        _simpleText->SetText(Format(TextResources::GetText("TXT_NB__00092"), most));
    } else {
        _gaugePlayer->Setup(cards);
    }
    _gaugeUser->SetDataUser(_before.Exp(), gained(_before, _after));
    _levelUpPop->Owner()->SetActive(false);
    // Play shows it at its end. Until then the back key does nothing here either, as it asks
    // whether the button is active.
    _nextButton->SetActive(false);
    if (_nextButtonLook) _nextButtonLook->SetSprite(MatchDataManager::GetButtonType());
    showResult();
    showCampaigns();
}

void MatchGetExpBaseObj::showResult() {
    using enum CSDEF::MATCH::RESULT;
    const auto result = MatchDataManager::Current.result;
    // Whatever is neither WIN nor LOSE reads as a draw, and a draw has the same colour as a
    // defeat.
    _txtResult->SetText(TextResources::GetText(result == WIN ? "TXT_NB__RESULT_WIN" : result == LOSE ? "TXT_NB__RESULT_LOSE" : "TXT_NB__RESULT_DRAW"));
    _txtResult->SetColor(result == WIN ? Color::Bytes(255, 197, 61) : Color::Bytes(159, 179, 221));
    // The player may be the home or the away team, so the score and the emblems go by this order,
    // with the left side at 0.
    const MatchDataManager::SIDE sides[]{startInfo.Left(), startInfo.Right()};
    const auto statsOf = [&](int i) -> auto& { return MatchDataManager::resultInfo.teamResultInfo[std::size_t(sides[i])].teamStats; };
    const auto &left = statsOf(0), &right = statsOf(1);
    _txtScore->SetText(Format("{0} - {1}", int(left.uScore), int(right.uScore)));
    // Equal numbers, 0 and 0 included, are taken as no shootout, and the text stays empty.
    _txtShootout->SetText(left.uPKMatchScore == right.uPKMatchScore ? "" : Format("PK {0} - {1}", int(left.uPKMatchScore), int(right.uPKMatchScore)));
    // sides has two entries, so _emblems must not hold more than two images.
    for (std::size_t i = 0; i < _emblems.size(); ++i) ShowPicture(_emblems[i], TextureLoader::EmblemAgent::Load(startInfo.Team(sides[i]).emblemId, true));
}

// Those that made it more.
void MatchGetExpBaseObj::showCampaigns() {
    constexpr std::uint32_t USER_EXP = 5, CARD_EXP = 10;
    std::vector<std::uint32_t> ids;
    for (const auto id : WorkData::WorkUtil::GetUintValues(MatchDataManager::reported.after.Result().EndMatch().CampaignIds()))
        if (const auto kind = MasterData::Campaign[id].CampaignCat(); kind == USER_EXP || kind == CARD_EXP) ids.push_back(id);
    _campaign->Owner()->SetActive(!ids.empty());
    if (!ids.empty()) _campaign->setCampaignInfo(ids, Alignment::MIDDLE_CENTER, false);
}

Routine MatchGetExpBaseObj::Play() {
    co_await _gaugeUser->Play();
    // Setup has switched the cards off if the matches are summed up, and then they are passed
    // over.
    if (_gaugePlayer->Owner()->IsActive()) co_await _gaugePlayer->Play();
    if (_gaugeUser->LevelBefore() < _gaugeUser->LevelAfter()) co_await _levelUpPop->Play(_gaugeUser->LevelBefore(), _gaugeUser->LevelAfter());
    _nextButton->SetActive(true);
}

// Each tap tells of one formation, and the last one leads on.
Routine MatchGetExpBaseObj::OnClickButtonNext() {
    if (!_busy.IsFree() || _isLeaving || SpinnerManager::Instance()->IsBusy()) co_return void(Tonvi::AudioManager::Play(SoundManager::SE_NG));
    const auto busy = _busy.Take();
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    if (_formationIndex < _formationIds.size()) {
        // The index moves on before the dialog opens. A formation that is missing before or after
        // the match shows nothing, but uses up its tap.
        const auto id = _formationIds[_formationIndex++];
        const auto before = _before.Formations()[id], after = _after.Formations()[id];
        if (before.Exists() && after.Exists()) co_await DialogManager::Instance()->ShowTacticalFormation(before, after);
        co_return;
    }
    // busy is released when this routine ends, while the scene may still be changing. The flag
    // stays set, so no later tap asks for a scene again.
    _isLeaving = true;
    const auto next = MatchDataManager::GetNextSceneFromMatchGetExp();
    SceneManager::Instance()->RequestScene(next.Action, next.Name);
}
