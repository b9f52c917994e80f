// What players see once, or when their team has learnt: formations, explanations, the download, the card of log-in stamps.
#include "client/boot/BulkDownload.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Profile.h"
#include "client/options/FirstExplainManager.h"
#include "client/rewards/login/LongLoginBonusHomeBaseObj.h"
#include "client/storage/LocalSaveData.h"
#include "client/tools/SignIn.h"
#include "client/tools/bench/RuvaltController.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/User.h"
#include "engine/text/Format.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

using namespace Qm;
using WorkData::Work;

// A tactical formation that nobody owns: one to place points on, or how it has learnt. Who confirms them there spends those of his own
// formation of that kind, if he has it.
class TacticsFormTest : public BenchTest {
    COMPONENT(TacticsFormTest, BenchTest)

    static constexpr int SAMPLE = 9000, SHOWN_AS = 9;  // its place in the work data; the row that it looks like

    Ref<Object> _tacFormRankUpBlueprint;

    // Puts the row under its path, User, Formations and the key "9000", so callers give only the
    // fields of the entry.
    static void import(Data::Table formation) {
        Work::Import(Data::Table{{"User", Data::Table{{"Formations", Data::Table{{std::to_string(SAMPLE), std::move(formation)}}}}}});
    }
    // Every sample goes through the one entry SAMPLE, so the result is a deep copy: the next
    // sample and the deletion at the end write there again.
    static WorkData::Common::FormationWork sample(int bonus, int exp) {
        Data::Table levels;
        // Nine masteries, keyed "0" to "8" with the same number as Index; number 3 has the value
        // 2, the others 0.
        for (int i = 0; i < 9; ++i) levels[std::to_string(i)] = Data::Table{{"Index", i}, {"Value", i == 3 ? 2 : 0}};
        import({{"FormationId", SHOWN_AS}, {"CreatedDt", "2018-04-05 00:00:00"}, {"TFormation", Data::Table{{"MasteryLvs", levels}, {"BonusPt", bonus}, {"Exp", exp}}}});
        return DeepCopy(Work::User().Formations()[SAMPLE]);
    }
    Routine tacFormOpenDialogProc(bool hasLearnt) {
        if (!co_await tools::EnsureSignedIn()) co_return;
        // This one has to be taken first, as the second sample overwrites the entry: bonus 3 and
        // exp 2200 become 5 and 2900. If nothing was learnt, the dialog gets an empty optional.
        const auto before = sample(3, 2200);
        const auto after = hasLearnt ? std::optional(sample(5, 2900)) : std::nullopt;
        // The entry stays in the work data as long as the dialog is open, and is marked as deleted
        // once that has returned.
        co_await DialogManager::Instance()->ShowTacticalFormation(before, after);
        import({{"_isDelete", true}});
    }
    void OnTacFormOpenDialogButtonClicked(int type) { bench()->Run(tacFormOpenDialogProc(type == 1)); }

    // It goes with its last tween.
    Routine tacFormRankUpShow(Ref<Object> shown) {
        const auto tween = shown->Get<TweenManager>();
        tween->Run(true, true);
        // The reference is tested as well, since the object can be destroyed during the wait, by
        // the bench's Clear for one; the wait then ends instead of calling into nothing.
        co_await Until([tween] { return !tween || !tween->CheckMoving(); });
        if (shown) Destroy(shown);
    }
    // Goes round Run, so the bench doesn't count as busy meanwhile: a second click adds another
    // copy, and each removes itself. That's also why IsBusy is asked here.
    void OnTacFormRankUpButtonClicked() {
        if (bench()->IsBusy()) return;
        const auto shown = Spawn(*_tacFormRankUpBlueprint, bench()->Content());
        shown->SetActive(true);
        Start(tacFormRankUpShow(shown));
    }
};

STORED(TacticsFormTest, _tacFormRankUpBlueprint)
HANDLERS(TacticsFormTest, OnTacFormOpenDialogButtonClicked, OnTacFormRankUpButtonClicked)

class ExplainTest : public BenchTest {
    COMPONENT(ExplainTest, BenchTest)

    Ref<Dropdown> _firstExplainSelect;
    Ref<Toggle> _firstExplainReset;                      // players see it again

    std::vector<std::uint32_t> _ids;                   // by option

    // One pass fills both lists, so the number of an option is also the index of its id.
    void OnStart() override {
        std::vector<std::string> options;
        for (const auto row : MasterData::FirstExplain) {
            _ids.push_back(std::uint32_t(row.Id()));
            options.push_back(Format("{0}: {1}", row.Id(), TextResources::GetText(row.Title1())));
        }
        _firstExplainSelect->AddOptions(options);
    }
    Routine explainTestProc() {
        // The cast turns a negative value into a huge one, so this one comparison catches it as
        // well as an empty list.
        const auto chosen = std::size_t(_firstExplainSelect->Value());
        if (chosen >= _ids.size()) co_return;
        const auto id = _ids[chosen];
        // Both are read before the explanation opens: the flag is cleared on the next line, and a
        // toggle moved later no longer counts.
        const bool wasSeen = FirstExplainManager::IsAlreadyDisp(id), isReset = _firstExplainReset->IsOn();
        LocalSaveData::SaveFirstExplainFlag(id, false);
        co_await FirstExplainManager::ShowExplain(id);
        // Overrides whatever the flag holds by now. Seen before and no reset gives true; seen with
        // a reset, or not seen before, gives false.
        LocalSaveData::SaveFirstExplainFlag(id, wasSeen && !isReset);
    }
    void OnClick1stExplainTestButton() { bench()->Run(explainTestProc()); }
};

STORED(ExplainTest, _firstExplainSelect, _firstExplainReset)
HANDLERS(ExplainTest, OnClick1stExplainTestButton)

class BulkDownloadTest : public BenchTest {
    COMPONENT(BulkDownloadTest, BenchTest)

    Ref<Toggle> _bulkMovieOnly;

    // The mode belongs to no object of this scene, so the toggle comes up with the last choice.
    void OnStart() override { _bulkMovieOnly->SetOn(BulkDownload::MovieOnlyMode); }
    void OnClickBulkDownloadTestButton() {
        // Asked before the two settings are written, since LeaveFor refuses while a test runs and
        // they would be changed for nothing.
        if (bench()->IsBusy()) return;
        BulkDownload::DebugBackScene = true;
        BulkDownload::MovieOnlyMode = _bulkMovieOnly->IsOn();
        bench()->LeaveFor(SceneNames::kBulkDownload);
    }
};

STORED(BulkDownloadTest, _bulkMovieOnly)
HANDLERS(BulkDownloadTest, OnClickBulkDownloadTestButton)

class LoginStampTest : public BenchTest {
    COMPONENT(LoginStampTest, BenchTest)

    Ref<Toggle> _loginStampStampNoGroup;               // the second card
    Ref<Slider> _loginStampProgressSlider, _loginStampStartIndexSlider;
    Ref<Text> _loginStampProgressText, _loginStampStartIndexText;
    Ref<Toggle> _loginStampViewerMode;

    void OnStart() override { OnStampRangeValueChanged(); }
    // Cuts off fractions just as the button's handler does, so the labels name the numbers it
    // starts from: 12.7 reads 12.
    void OnStampRangeValueChanged() {
        _loginStampProgressText->SetText(Format("Prog:{0}/30", int(_loginStampProgressSlider->Value())));
        _loginStampStartIndexText->SetText(Format("StartIdx:{0}", int(_loginStampStartIndexSlider->Value())));
    }
    // The card can't have fewer stamps than it began with.
    void OnLongLoginTestButtonClicked() {
        if (bench()->IsBusy()) return;
        const auto start = std::uint32_t(_loginStampStartIndexSlider->Value());
        // With a start of 10, a progress of 10 or 7 becomes 11. It goes into the slider, and the
        // call below reads it from there again, so the two agree.
        if (std::uint32_t(_loginStampProgressSlider->Value()) <= start) _loginStampProgressSlider->SetValue(float(start + 1));
        LongLoginBonusHomeBaseObj::SetDebugParams(_loginStampStampNoGroup->IsOn() ? 2 : 1, std::uint32_t(_loginStampProgressSlider->Value()), start);
        LongLoginBonusHomeBaseObj::ViewerMode = _loginStampViewerMode->IsOn();
        bench()->LeaveFor(SceneNames::kLongLoginBonusHome);
    }
};

STORED(LoginStampTest, _loginStampStampNoGroup, _loginStampProgressSlider, _loginStampStartIndexSlider, _loginStampProgressText, _loginStampStartIndexText,
       _loginStampViewerMode)
HANDLERS(LoginStampTest, OnStampRangeValueChanged, OnLongLoginTestButtonClicked)
