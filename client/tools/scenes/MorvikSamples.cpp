// Small samples of how a screen reaches tables, server and work data.
#include "client/common/cards/parts/RarityStar.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/net/Net.h"
#include "client/tools/SignIn.h"
#include "client/tools/TestScreen.h"
#include "client/tools/debug/DebugCommands.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/User.h"
#include "engine/asset/BundleCache.h"
#include "engine/asset/BundleRequest.h"
#include "engine/data/Random.h"
#include "engine/text/Format.h"
#include "engine/ui/InputField.h"

#include <cmath>

using namespace Qm;
using tools::TestScreen;
using WorkData::Work;

// ---- Tables --------------------------------------------------------------------------------------------------------

class MorvikController : public TestScreen {
    COMPONENT(MorvikController, TestScreen)

    Ref<RarityStar> _rarity;

    void OnStart() override { OnClickEnable(); }
    // The upper bound is left out, so 1 to 5 stars come. OnStart calls this too, so that a rarity
    // is shown before the first click.
    void OnClickEnable() { _rarity->SetDirectRarity(std::uint32_t(Random::Shared().Next(1, 6)), false); }
};

STORED(MorvikController, _rarity)
HANDLERS(MorvikController, OnClickEnable)

class MorvikMasterTestController : public TestScreen {
    COMPONENT(MorvikMasterTestController, TestScreen)

    Ref<Text> _textResult;

    void OnClickedLoad();
};

STORED(MorvikMasterTestController, _textResult)
HANDLERS(MorvikMasterTestController, OnClickedLoad)

void MorvikMasterTestController::OnClickedLoad() {
    // All names go to the log, while the label shows just two of them.
    for (const auto card : MasterData::Card) Log(std::string(card.CardFullName()));
    const auto name = [](int id) { return MasterData::Card[id].CardFullName(); };
    const std::string title = TextResources::GetText("MORVIK_TEST_2__TITLE");
    // The ids 4 and 201 stand both in the text and in the calls of name(), so they have to be
    // changed in pairs.
    _textResult->SetText(Format("{0}<b>card id</b>: <color=red>4</color>\ncard name: {1}\n\ncard id: 201\ncard name: {2}\n\n", title, name(4), name(201)));
}

// ---- The server ----------------------------------------------------------------------------------------------------

class MorvikWebApiTestController : public TestScreen {
    COMPONENT(MorvikWebApiTestController, TestScreen)

    Ref<Text> _textResult;
    Counted _busy;

    // Shows what the work data hold before a click, so that the effect of the sign-in can be
    // compared with it.
    void OnStart() override { UpdateDisp(); }
    Routine OnClickedLoad();
    void UpdateDisp();
};

STORED(MorvikWebApiTestController, _textResult)
HANDLERS(MorvikWebApiTestController, OnClickedLoad)

Routine MorvikWebApiTestController::OnClickedLoad() {
    // A second click during the sign-in is dropped, not queued. The guard is given back when the
    // routine ends.
    if (!_busy.IsFree()) co_return;
    const auto busy = _busy.Take();
    // Signs in anew on each click, unlike the sample below, which only makes sure that it has been
    // done. The label is filled afterwards, because it reads the user from the work data.
    co_await tools::SignIn();
    UpdateDisp();
}

void MorvikWebApiTestController::UpdateDisp() {
    const auto user = Work::User();
    // {0} is used twice: at the top as the user's id, and at the end as the id "after", next to
    // {4}, the one from the tree Before.
    _textResult->SetText(Format("user_id : {0}\nteam_name : {1}\nexp : {2}\ncard count : {3}\nbefore : {4} after :{0}", user.UserId(), user.Team().TeamName(), user.Exp(),
                                user.Cards().Count(), Work::Before().User().UserId()));
}

class MorvikSceneDataAccessSampleController : public TestScreen {
    COMPONENT(MorvikSceneDataAccessSampleController, TestScreen)

    Ref<Text> _textResult;

    bool hasHeader() const override { return true; }
    Routine OnClickNet();
};

STORED(MorvikSceneDataAccessSampleController, _textResult)
HANDLERS(MorvikSceneDataAccessSampleController, OnClickNet)

Routine MorvikSceneDataAccessSampleController::OnClickNet() {
    // Without a sign-in the request isn't sent, and the label keeps its old text.
    if (!co_await tools::EnsureSignedIn()) co_return;
    const Net::CommandResult reply = co_await Net::Request(Net::MorvikTest::SceneDataAccessSample());
    // Only the error flag of the reply is looked at; the label says whether the call went through,
    // not what it brought.
    _textResult->SetText(reply.HasError ? "HasError" : "OK");
}

// ---- Values and screens --------------------------------------------------------------------------------------------

class MorvikWorkTestController : public TestScreen {
    COMPONENT(MorvikWorkTestController, TestScreen)

    Ref<Text> _textGp, _textMoney;

    // In the default rounding mode 2.5 becomes "2" and 3.5 becomes "4".
    static std::string whole(float value) { return std::to_string(std::lrint(value)); }    // halves go to the even neighbour
    void UpdateGpValue(float value) { _textGp->SetText(whole(value)); }
    void UpdateMoneyValue(float value) { _textMoney->SetText(whole(value)); }
};

STORED(MorvikWorkTestController, _textGp, _textMoney)
HANDLERS(MorvikWorkTestController, UpdateGpValue, UpdateMoneyValue)

class MorvikSceneMessageWindowController : public TestScreen {
    COMPONENT(MorvikSceneMessageWindowController, TestScreen)

    bool hasHeader() const override { return true; }
    // Goes Ahead and not by Reset, as the menu buttons of HomeController do. The names are plain
    // strings, so a misspelt one isn't noticed when this is compiled.
    void go(const char* scene) { SceneManager::Instance()->RequestScene(SceneManager::Action::Ahead, scene); }
    void OnClickDetailBtn() { go("MatchResultExpDetail"); }
    void OnClickComboBtn() { go("MatchResultSkillCombo"); }
};

STORED(MorvikSceneMessageWindowController)
HANDLERS(MorvikSceneMessageWindowController, OnClickDetailBtn, OnClickComboBtn)

// ---- Downloads -----------------------------------------------------------------------------------------------------

class Fiorn01Controller : public TestScreen {
    COMPONENT(Fiorn01Controller, TestScreen)

    static constexpr int VERSION = 0;

    Ref<InputField> m_InputField;                      // the address of a bundle
    Ref<Text> _textResult;
    Counted _busy;

    void ShowDialog(const std::string& message);
    // Asks with the same address and version as the download, as a bundle is looked up by both. It
    // doesn't look at _busy, so it also answers while a download runs.
    void OnClick_CheckCache() { ShowDialog(BundleCache::Has(m_InputField->GetText(), Hash128::Number(VERSION)) ? "true" : "false"); }
    Routine OnClick_Download();
};

STORED(Fiorn01Controller, m_InputField, _textResult)
HANDLERS(Fiorn01Controller, OnClick_CheckCache, OnClick_Download)

void Fiorn01Controller::ShowDialog(const std::string& message) {
    // The label keeps just the last message; the log keeps the earlier ones.
    Log("ShowDialog " + message);
    _textResult->SetText(message);
}

Routine Fiorn01Controller::OnClick_Download() {
    // One download at a time: further clicks do nothing until the request is done.
    if (!_busy.IsFree()) co_return;
    const auto busy = _busy.Take();
    // Lives in the routine's frame, which stays while it waits. The condition below can therefore
    // hold it by reference, but the request must not move into a narrower scope.
    BundleRequest request(m_InputField->GetText(), Hash128::Number(VERSION));
    co_await Until([&] { return request.IsDone(); });
}
