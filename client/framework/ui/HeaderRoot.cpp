/*
 * Reads the player's data anew on each update and writes it into the widgets of the header bar.
 * OnStart fills the level table that showLevel calculates with, and hooks up the areas that open
 * and close the experience balloon. OnUpdate takes the time once and hands it to showGp and
 * showBp, so both count from the same moment. The public statics IsHome and IsShowPb choose the
 * tap areas, and changeTapArea picks up a change on the next update.
 */
#include "client/framework/ui/HeaderRoot.h"

#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/MenuManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/net/HxTime.h"
#include "client/workdata/ExUserWork.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

using Qm::HxTime;
using Qm::TextResources::GetText;
using Qm::WorkData::Work;

STORED(HeaderRoot, _objBt1On, _objBt2On, _objBt3On, _objBt4On, _objBt5On, _objExpBalloon, _objTapExpMyPage, _objTapExp,
       _objTapPbMyPage, _objTapPb, _objTapPbImage, _txtNowLv, _txtNextLvExp, _txtNextLvExpSmall, _txtPbNum, _txtNowGc, _txtGcMax,
       _txtGcTime, _txtBtTime, _txtTime, _sldExp)
HANDLERS(HeaderRoot, onClickPbButton)

namespace {

constexpr Color COL_GP_LIMIT_OVER = Color::Bytes(0, 255, 222), COL_GP_OVER = Color::Bytes(230, 210, 24);
constexpr std::uint32_t BP_MAX = 5;

// Time left, at most what the widget has room for.
void showTime(Ref<Text> text, const char* format, ExUserWork::Countdown left, int maxMinutes) {
    // The seconds are cut together with the minutes: with a limit of 9, a time of 12:05 reads
    // 9:59, while 9:30 stays as it is.
    if (left.min > maxMinutes) left = {maxMinutes, 59};
    text->SetText(Format(format, left.min, left.sec));
}

}    // namespace

void HeaderRoot::OnStart() {
    LevelExpManager::Levels levels;
    for (auto level : Qm::MasterData::UserLevel) levels[level.UserLevel()] = level.ReqUserExp();
    // The table is handed over once; showLevel then passes in only the player's experience.
    _levelExpMng.SetLevelExpInfo(0, 0, std::move(levels));

    for (const auto area : {_objTapExpMyPage, _objTapExp}) {
        const auto touches = GetOrAdd<EventTrigger>(area);
        touches->Add(PointerKind::DOWN, {this, [this](const PointerEvent&) { onLvPointerDown(); }});
        // A finger can slide off the area before it is lifted, so leaving closes the balloon as
        // well.
        touches->Add(PointerKind::EXIT, {this, [this](const PointerEvent&) { onLvPointerExit(); }});
        touches->Add(PointerKind::UP, {this, [this](const PointerEvent&) { onLvPointerUp(); }});
    }
}

// A screen later, it doesn't begin with what it showed before.
void HeaderRoot::OnEnabled() {
    // _tapArea gets its first value in OnUpdate, so nothing is drawn here the first time, when the
    // level table may still be empty.
    if (_tapArea) OnUpdate();
}

// Setting an equal text costs nothing, so each frame simply shows what is.
void HeaderRoot::OnUpdate() {
    const DateTime now = HxTime::GetNowJST();
    changeTapArea();
    _txtTime->SetText(FormatDate(HxTime::TransLocal(now), "HH:mm"));
    _txtPbNum->SetText(std::to_string(Work::User().Pb()));
    showLevel();
    showGp(now);
    showBp(now);
}

void HeaderRoot::changeTapArea() {
    const TapArea wanted{IsHome, IsShowPb};
    // An empty _tapArea equals no value, so the first call sets the objects whatever the flags
    // are.
    if (_tapArea == wanted) return;
    _tapArea = wanted;
    _objTapExpMyPage->SetActive(IsHome);
    _objTapExp->SetActive(!IsHome);
    _objTapPbMyPage->SetActive(IsShowPb && IsHome);
    _objTapPb->SetActive(IsShowPb && !IsHome);
    _objTapPbImage->SetActive(IsShowPb);
}

void HeaderRoot::showLevel() {
    const auto user = Work::User();
    _levelExpMng.UpdateParam(user.Exp(), 0);
    _levelExpMng.Calculate();
    const auto toNext = _levelExpMng.expNowToNext;
    _txtNowLv->SetText(std::to_string(user.Level()));
    // A rest of 0 is taken as the highest level. The small text shows from 1 to 9999 and is hidden
    // from 10000 on.
    _txtNextLvExp->SetText(toNext ? Format(GetText("TXT_MY__00005"), toNext) : GetText("TXT_MY__LEVEL_MAX"));
    _txtNextLvExpSmall->SetText(Format(GetText("TXT_MY__00015"), toNext));
    _txtNextLvExpSmall->Owner()->SetActive(toNext && toNext < 10000);    // else it has no room, or there is no next one
    _sldExp->SetMin(float(_levelExpMng.expMin));
    _sldExp->SetMax(float(_levelExpMng.expMax));
    _sldExp->SetValue(float(_levelExpMng.expNow));
}

void HeaderRoot::showGp(const DateTime& now) {
    const auto user = Work::User();
    const auto gp = ExUserWork::GetNowGp(user, now), max = user.GpMax();
    // With a maximum of 50, a value of 101 takes the first colour, 51 to 100 the second, and 50 or
    // less the plain one.
    _txtNowGc->SetColor(gp > 2 * max ? COL_GP_LIMIT_OVER : gp > max ? COL_GP_OVER : Color());
    _txtNowGc->SetText(std::to_string(gp));
    _txtGcMax->SetText("/" + std::to_string(max));
    _txtGcTime->Owner()->SetActive(gp < max);
    if (gp < max) showTime(_txtGcTime, "{0}:{1:D2}", ExUserWork::GetNextGpTime(user, now), 9);
}

void HeaderRoot::showBp(const DateTime& now) {
    const auto user = Work::User();
    const auto bp = ExUserWork::GetNowBp(user, now);
    std::uint32_t point = 0;
    // With 3 points the positions 0, 1 and 2 are below bp, so the first three light up and the
    // last two go out.
    for (auto on : {_objBt1On, _objBt2On, _objBt3On, _objBt4On, _objBt5On}) on->SetActive(point++ < bp);
    _txtBtTime->Owner()->SetActive(bp < BP_MAX);
    if (bp < BP_MAX) showTime(_txtBtTime, "{0:D2}:{1:D2}", ExUserWork::GetNextBpTime(user, now), 99);
}

void HeaderRoot::onClickPbButton() {
    // OnChangeScene drops this request while the footer is hidden or can't be touched, so the
    // button depends on the footer too.
    Qm::MenuManager::Instance()->OnChangeScene(Qm::SceneManager::Action::Ahead, Qm::SceneNames::kPBStorePurchase);
}
