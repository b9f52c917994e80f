/*
 * Runs the screen of the special matches, which has two pages: a list of groups, and the matches
 * of the group that was tapped. init() builds the list and, if _viewPageNumber names a group that
 * is still open, goes on to the second page through initDifficult(). Taps check IsBusy() before
 * they do anything, and whether a group is open is asked again at each tap, as its time can run
 * out while the page is shown.
 */
#include "client/modes/sp_match/SPMatchBaseObj.h"

#include "client/common/events/ScrollFit.h"
#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/task/TaskSet.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/BgManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Stage.h"
#include "client/match/MatchDataManager.h"
#include "client/match/setup/ResultInfo.h"
#include "client/modes/sp_match/SPMatchDifficultPage.h"
#include "client/options/FirstExplainManager.h"
#include "client/sound/Sound.h"
#include "client/store/items/ItemListCommon.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

using namespace Qm;
using Tonvi::AudioManager::Play;

struct SPMatchController : PlainScreen {
    COMPONENT(SPMatchController, PlainScreen)

    Answer<bool> begin() override {
        BgManager::Instance()->SetBg(BgManager::Id::Basic);
        SoundManager::PlayBgm(SoundManager::BGM_TYPE::MainMenu);
        MatchDataManager::GoOn();
        return show(SP_MATCH_MAIN_BUNDLE);
    }
};

STORED(SPMatchController)
STORED(SPMatchBaseObj, _cvgTop, _objFirstView, _objItemNum, _objSecondView, _txtTitle, _txtItemNum, _scrFirst, _objLoopItemFirst, _objOpenItemAnime)
HANDLERS(SPMatchBaseObj, OnClickBackButton, OnClickItemList)

constexpr std::uint32_t EXPLANATION_OF_SKILL = 6, EXPLANATION_OF_OTHERS = 7;

Answer<bool> SPMatchBaseObj::Setup() {
    _objOpenItemAnime->Reached.Add({this, &SPMatchBaseObj::onKeyStage});
    co_await init();
    co_return true;
}

void SPMatchBaseObj::OnAppearSceneEnd() {
    flicker();
    Start(firstExplainProc());
}

Routine SPMatchBaseObj::firstExplainProc() {
    // Held until the explanation is closed, so that taps on the page behind it are ignored.
    const auto busy = _busy.Take();
    co_await FirstExplainManager::ShowExplain(IsSkill() ? EXPLANATION_OF_SKILL : EXPLANATION_OF_OTHERS);
}

// ---- The pages -------------------------------------------------------------------------------------------------------

void SPMatchBaseObj::showPage(bool isFirst) {
    _objFirstView->SetActive(isFirst);
    _objItemNum->SetActive(isFirst);
    _objSecondView->Owner()->SetActive(!isFirst);
}

void SPMatchBaseObj::flicker() {
    // The rows exist while the second page is shown, too, but there is nothing to see of them
    // then.
    if (_objFirstView->IsActive()) for (const auto group : _groups) group->Flicker();
}

Routine SPMatchBaseObj::init(std::uint32_t animeTargetId) {
    const auto busy = _busy.Take();
    // Invisible while the rows are replaced and their pictures load, so that a half-built list
    // isn't seen. Alpha returns to 1 at the end.
    _cvgTop->SetAlpha(0);
    showPage(true);
    _txtTitle->SetText(TextResources::GetText(IsSkill() ? "TXT_SM__00001" : "TXT_GM__00001"));
    _txtItemNum->SetText(std::to_string(SpecialMatches::KeyCount()));
    for (const auto old : _scrFirst->Content()->Children()) Destroy(old);
    _groups.clear();
    TaskSet pictures(this);
    for (const auto& group : SpecialMatches::GroupsOf(_viewPageType)) {
        const auto row = _groups.emplace_back(Spawn(*_objLoopItemFirst->Owner(), _scrFirst->Content())->Get<SPMatchInfo>());
        row->Owner()->SetActive(true);
        // The rows are set up side by side and awaited together below, before the scroll size is
        // checked. The row is captured by value, as the variable ends with each pass of the loop.
        pictures.StartTask(row->Setup(group, this, {this, [=, this] { onClickSpMatch(row); }}));
        if (group.id == animeTargetId) row->Cover();
    }
    co_await pictures.Wait();
    co_await ScrollFit::checkScrollSize(_scrFirst);
    // The list has been built even if the second page comes up at once. That is why the back
    // button can return to it with showPage() alone.
    if (_viewPageNumber > 0 && SpecialMatches::OpenUntil(std::uint32_t(_viewPageNumber))) co_await initDifficult(std::uint32_t(_viewPageNumber));
    _cvgTop->SetAlpha(1);
}

Routine SPMatchBaseObj::initDifficult(std::uint32_t groupId) {
    const auto busy = _busy.Take();
    _cvgTop->SetAlpha(0);
    showPage(false);
    co_await _objSecondView->Init(groupId, {this, &SPMatchBaseObj::onClickSelectMatch});
    _cvgTop->SetAlpha(1);
}

// ---- Taps ------------------------------------------------------------------------------------------------------------

Routine SPMatchBaseObj::resetTapButtons() {
    // Keeps the screen busy for a moment after a tap, even if what the tap started ends at once,
    // so a quick second tap is dropped. Callers check IsBusy() first, since it holds from this
    // start on.
    constexpr double SECONDS = 0.2;
    const auto busy = _busy.Take();
    co_await Seconds(SECONDS);
}

void SPMatchBaseObj::onClickSpMatch(Ref<SPMatchInfo> row) {
    if (IsBusy()) return;
    Start(resetTapButtons());
    const auto id = row->Group().id;
    // An open group shows its matches. One that is closed but not covered makes the list be built
    // anew. A covered one asks for confirmation if there is a key; without a key nothing happens,
    // not even a sound.
    if (SpecialMatches::OpenUntil(id)) {
        Play(SoundManager::SE_OK);
        _viewPageNumber = int(id);
        Start(initDifficult(id));
    } else if (!row->IsCovered()) {
        Start(init());                             // its time is over since
    } else if (SpecialMatches::KeyCount()) {
        Play(SoundManager::SE_OK);
        Start(doConfirm(id));
    }
}

void SPMatchBaseObj::onClickSelectMatch(std::uint32_t matchId) {
    if (IsBusy()) return;
    Start(resetTapButtons());
    Play(SoundManager::SE_OK);
    // The group may have closed since its page was opened. Then no match is chosen, and clearing
    // the page number makes init() stay at the list.
    if (SpecialMatches::OpenUntil(MasterData::SpMatch[matchId].SpMatchGroupId())) {
        MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::SPECIAL_MATCH, .matchId = matchId});
        go(SceneManager::Action::Ahead, SceneNames::kMatchBefore);
    } else {
        _viewPageNumber = 0;
        Start(init());
    }
}

void SPMatchBaseObj::OnClickBackButton() {
    if (IsBusy()) return;
    Start(resetTapButtons());
    Play(SoundManager::SE_CANCEL);
    // On the list this leaves the scene; on the second page it returns to the list, and the
    // cleared number keeps a later init() from opening that group again.
    if (_objFirstView->IsActive()) return go(SceneManager::Action::Back);
    _viewPageNumber = 0;
    showPage(true);
}

void SPMatchBaseObj::OnClickItemList() {
    if (IsBusy()) return;
    Play(SoundManager::SE_OK);
    ItemListCommon::SetDefaultTab(ItemListCommon::TAB::Consumption);
    SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, {}, SceneNames::kItemListTop);
}
