/*
 * Fills the match menu for the kind of list in typeDisp and sees that one tap at a time is
 * followed. A tap takes the hold on _busy into _tap; it stays there when a scene is asked for, or
 * passes to the routine that rebuilds the list and ends with it. A tap on something that is over
 * leads through ChangeSchedule, which either rebuilds the list or goes back to the title.
 */
#include "client/home/matchmenu/MTHomeBaseObj.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/text/TextResources.h"
#include "client/home/matchmenu/MTListScrollViewObj.h"
#include "client/net/HxTime.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/enums/SpMatch.h"
#include "client/workdata/nodes/Systems.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;
using MTDataManager::TYPE_DISP;
using Action = SceneManager::Action;

STORED(MTHomeBaseObj, _txtHeading, _scrollView)
HANDLERS(MTHomeBaseObj, OnClickBack)

Routine MTHomeBaseObj::Init() {
    _leader = Owner()->GetAbove<TransitionLeader>();
    MTDataManager::typeDisp = TYPE_DISP::All;
    co_await UpdateObj(false);
}

Routine MTHomeBaseObj::UpdateObj(bool isDispLoad) {
    // Takes over the hold of the tap that led here, so that taps stay shut out until the new list
    // stands, and are let in again at the end.
    const auto busy = std::exchange(_tap, {});
    const auto loading = isDispLoad ? _leader->TakeLoading() : nullptr;
    _scrollView->Clear();
    if (MTDataManager::typeDisp == TYPE_DISP::All) CreateAll();
    if (MTDataManager::typeDisp == TYPE_DISP::SPECIAL) CreateSpecial();
    if (MTDataManager::typeDisp == TYPE_DISP::GENERAL) CreateGeneral();
    _txtHeading->SetText(GetText(MTDataManager::typeDisp == TYPE_DISP::SPECIAL ? "TXT_MT__00003" : "TXT_MT__00028"));
    const auto group = Owner()->Get<CanvasGroup>();
    // The list is invisible while its elements are set up, and appears when they are done.
    if (isDispLoad) group->SetAlpha(0);
    co_await _scrollView->SetUpElement();
    group->SetAlpha(1);
}

void MTHomeBaseObj::CreateAll() {
    // The calls are made in the order of the groups in the list: open events first, the standing
    // modes in the middle, closed ones last.
    CreateTM(Group::OPEN);
    CreateSPPresent(true);
    CreateEvents(Group::OPEN);
    CreateRtG(true);

    CreateCM();
    CreateVSMode();
    CreateEM();
    CreateSPGroup(CAT::SKILL);
    CreateSPGroup(CAT::GUERRILLA);
    CreateFM();

    CreateTM(Group::CLOSED);
    CreateSPPresent(false);
    CreateEvents(Group::CLOSED);
    CreateRtG(false);
}

void MTHomeBaseObj::CreateGeneral() {
    CreateTM(Group::OPEN);
    CreateCM();
    CreateVSMode();
    CreateEM();
    CreateSPAll();
    CreateFM();
}

void MTHomeBaseObj::CreateSpecial() {
    CreateSPPresent(true);
    CreateSPGroup(CAT::SKILL);
    CreateSPGroup(CAT::GUERRILLA);
}

void MTHomeBaseObj::add(MTDataManager::Entry entry) { _scrollView->CreateElement(std::move(entry)); }

// ---- Taps ----------------------------------------------------------------------------------------------------------

bool MTHomeBaseObj::IsEnableClick() const { return _busy.IsFree() && _leader && !_leader->IsLoading(); }

// After true the caller has to lead to a scene or to a routine that takes _tap over; otherwise the
// hold remains and no further tap is let in.
bool MTHomeBaseObj::begin() {
    if (!IsEnableClick()) return false;
    Tonvi::AudioManager::Play(SoundManager::SE_SELECT);
    _tap = _busy.Take();
    return true;
}

void MTHomeBaseObj::go(const char* scene) { SceneManager::Instance()->RequestScene(Action::Ahead, scene); }

void MTHomeBaseObj::goIf(bool isStillSo, const char* scene) {
    if (isStillSo) go(scene);
    else Start(ChangeSchedule());
}

// A new day begins at the title.
Routine MTHomeBaseObj::ChangeSchedule() {
    // The hold lies in this routine through the dialog and the rebuilding, in which UpdateObj
    // finds _tap empty.
    auto busy = std::exchange(_tap, {});
    co_await DialogManager::Instance()->Ask({.message = GetText("TXT_MT__00033"), .backKey = 0});
    if (HxTime::GetNowJST() <= WorkData::Work::Systems().NextDatelineDt()) co_return co_await UpdateObj(true);
    // Put back, since the local one would end with the routine and let taps in while the scene is
    // still changing.
    _tap = std::move(busy);
    SceneManager::Instance()->RequestScene(Action::Reset, SceneNames::kInitial);
}

void MTHomeBaseObj::OnClickBack() {
    if (!IsEnableClick()) return;
    _tap = _busy.Take();
    // Only the special list has a step back inside the menu, to the general one; from the others
    // the screen itself is left.
    if (MTDataManager::typeDisp != TYPE_DISP::SPECIAL) return SceneManager::Instance()->RequestScene(Action::Back);
    Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
    MTDataManager::typeDisp = TYPE_DISP::GENERAL;
    Start(UpdateObj(true));
}
