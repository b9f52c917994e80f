/*
 * Shows by a film which of two boxes has come up, then leads back to the top scene of the mode.
 * Setup picks the box and listens to the film before play loads it, and while it runs, onStage
 * turns its stages into what the navigator does.
 */
#include "client/modes/sets/RDGoGoChanceBaseObj.h"

#include "client/common/widgets/moving/StageAnimation.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/modes/common/TapToSkip.h"
#include "client/modes/sets/RDOssanNavigatorObj.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Rd.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"

STORED(RDGoGoChanceBaseObj, _vanimObj, _ossanObj, _touchReceiver, _touchScreenTextImage)

using namespace Qm;
using RDCommon::TreasureBoxId;

Answer<bool> RDGoGoChanceBaseObj::Setup() {
    // Whatever isn't Silber, zero included, counts as Gold, so there is a box to show in any case.
    _box = WorkData::Work::Mode().Rd().EventUser().GgChance() == std::uint32_t(TreasureBoxId::Silber) ? TreasureBoxId::Silber : TreasureBoxId::Gold;
    _touchScreenTextImage->SetActive(false);
    _vanimObj->Reached.Add({this, &RDGoGoChanceBaseObj::onStage});
    co_return true;
}

void RDGoGoChanceBaseObj::onStage(const std::string& stage) {
    if (stage == "chanceStrt") _ossanObj->SetAction(OssanAction::BoxChance01);
    if (stage == "txt2Strt") _ossanObj->SetAction(_box == TreasureBoxId::Silber ? OssanAction::BoxChance02 : OssanAction::BoxChance03);
}

Routine RDGoGoChanceBaseObj::play() {
    constexpr double BEFORE = 0.8;
    constexpr int HEIGHT = 300;
    {
        // The lock ends with this block: it covers the loading, but not the film, the dialog or
        // the wait for a tap.
        const auto busy = _busy.Take();
        co_await _vanimObj->Load(RDCommon::BUNDLE_PATH, "RD_ani_gogo_vanim", "RD_ani_gogo_info");
    }
    _vanimObj->Rest();
    co_await Seconds(BEFORE);
    _vanimObj->ShowFrame("_root.mc_box", _box == TreasureBoxId::Silber ? "fr_box1" : "fr_box2");
    _vanimObj->PlayFrom("strt_frame");
    co_await _vanimObj->Wait("tapScreen");
    // The answer is awaited first, so the tap isn't asked for while the dialog is open.
    co_await DialogManager::Instance()->Ask({.message = Format(TextResources::GetText("TXT_RD__00105"), RDCommon::GetTreasureBoxName(_box)), .height = HEIGHT});
    _touchScreenTextImage->SetActive(true);
    co_await _touchReceiver->WaitForTap();
    go(SceneManager::Action::Follow, SceneNames::kRDTop);
}
