// What a duel brings: which panels the film shows, points that add up whatever the window has room for, and the rank on its drums.
#include "client/common/widgets/NumberPlate.h"
#include "client/modes/common/PointCount.h"
#include "client/modes/jewel/JDCommon.h"
#include "client/modes/jewel/JDRankDrumPlateObj.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Jd.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"
#include "tests/engine/InWorld.h"

using Qm::WorkData::WorkUtil::LoadDebug;

namespace {

TEST(JewelGain, ShowsEachPanelAsItWasAndTheWonOneByItsKind) {
    using Reward = Qm::WorkData::Result::Mode::Jd::Jd::EndMatch::JewelRewardWork;
    // Panel 0 is had and 1 isn't. Index 9 lies beyond the seven panels and must be skipped rather
    // than written.
    const std::string had = R"("BeforeHasJewels":{"0":{"Index":0,"Value":true},"1":{"Index":1,"Value":false},"9":{"Index":9,"Value":true}})";
    const std::string six = R"("BeforeHasJewels":{"0":{"Index":0,"Value":true},"1":{"Index":1,"Value":true},"2":{"Index":2,"Value":true},)"
                            R"("3":{"Index":3,"Value":true},"4":{"Index":4,"Value":true},"5":{"Index":5,"Value":true}})";
    struct Case { std::string reply; int jewel; const char* panels; bool isComplete; };
    // In the string of panels, 0 is missing and 1 is had. The won one is 2 if new or 3 if had
    // before, and 4 or 5 for the second kind. An index of -1 or 7 wins nothing and leaves all
    // panels at 0, even the one that was had. The set is complete only when the won jewel fills
    // the last gap, so winning panel 5 a second time with six had doesn't count.
    for (auto& [reply, jewel, panels, isComplete] :
         {Case{"{}", -1, "0000000", false}, {R"({"JewelIndex":-1,)" + had + "}", -1, "0000000", false}, {R"({"JewelIndex":7,)" + had + "}", -1, "0000000", false},
          {R"({"JewelCat":1,"JewelIndex":1,)" + had + "}", 1, "1200000", false}, {R"({"JewelCat":1,"JewelIndex":0,)" + had + "}", 0, "3000000", false},
          {R"({"JewelCat":2,"JewelIndex":1,)" + had + "}", 1, "1400000", false}, {R"({"JewelCat":2,"JewelIndex":0,)" + had + "}", 0, "5000000", false},
          {R"({"JewelCat":1,"JewelIndex":5,)" + six + "}", 5, "1111130", false}, {R"({"JewelCat":1,"JewelIndex":6,)" + six + "}", 6, "1111112", true}}) {
        const auto gain = JDCommon::JewelGain::Of(LoadDebug<Reward>(reply));
        std::string shown;
        for (auto panel : gain.panels) shown += std::to_string(int(panel));
        EXPECT_EQ(std::tuple(gain.jewel, shown, gain.isComplete), std::tuple(jewel, std::string(panels), isComplete)) << reply;
    }
}

// Holds a window with two rows, a sum and a total, whose counting starts in SetUp. Each test then
// only lets frames pass or taps.
struct CountedPoints : InWorld {
    Ref<Object> window;
    Ref<TapToSkip> skip;
    Running counting;

    void SetUp() override {
        InWorld::SetUp();
        // This piece closes one Object more than it opens: the row's own opening tag, with its
        // name, is added where the window is put together.
        const std::string row = R"(<PointRow nameText='Name' pointNumber='Number' line='Line'/><Object name='Line'><CanvasGroup/></Object>
                                   <Object name='Name'><Text/></Object><Object name='Number'><Text/><NumberPlate/></Object></Object>)";
        window = NewObject("Screen");
        window->Attach(MakeTree(ReadLayout("<Object name='Window'><PointCount window='.' rows='Row1; Row2' sum='Sum' total='Total'/><WindowAction/><Object name='Row1'>" + row +
                                           "<Object name='Row2'>" + row + "<Object name='Sum'>" + row + "<Object name='Total'>" + row + "</Object>")));
        skip = window->Add<TapToSkip>();
        const auto points = window->GetFirstBelow<PointCount>(Among::ALL);
        // Three points come for two rows, so the 7 has no row of its own but must still be in the
        // sum: 100 + 50 + 7 = 157. The 1000 is the total handed over separately and isn't added up
        // from them.
        points->Setup(LoadDebug<Qm::WorkData::WorkNodeDic<Qm::WorkData::Common::StrKeyAndValueWork>>(
            R"({"0":{"DispString":{"Str":"A"},"Value":100},"1":{"DispString":{"Str":"B"},"Value":50},"2":{"DispString":{"Str":"C"},"Value":7}})"), 1000);
        counting = skip->Start(points->Play(skip));
    }
    // Gives a dash for a row that isn't shown yet, so one string tells both how far the count has
    // come and what it says.
    std::string shown() const {
        std::string all;
        for (auto row : {"Row1", "Row2", "Sum", "Total"}) {
            const auto object = window->Find("Window")->Find(row);
            all += object->IsOn() ? object->Find("Number")->Get<Text>()->GetText() + " " : "- ";
        }
        return all;
    }
};

TEST_F(CountedPoints, ComeLineByLineAndAddUpAll) {
    Frames(16 + 20);
    EXPECT_EQ(shown(), "- - - - ");
    Frames(64);
    // The first row is there, but its number may still be counting up, so only the fact that it's
    // shown is checked, and then that the others aren't.
    EXPECT_EQ(shown().substr(0, 2) == "- ", false);
    EXPECT_EQ(shown().substr(shown().find(' ')), " - - - ");
    Frames(64 * 6);
    EXPECT_FALSE(counting);
    EXPECT_EQ(shown(), "100 50 157 1000 ");
}

TEST_F(CountedPoints, AreAllThereAfterOneTap) {
    // A tap during the opening must be forgotten, or it would skip the count before anybody has
    // seen it.
    skip->Tap();
    Frames(10);
    EXPECT_FALSE(skip->IsAsked()) << "the window still opens";
    Frames(50);
    // Now that the window is open, one tap finishes all rows at once, and the routine ends within
    // two frames.
    skip->Tap();
    Frames(2);
    EXPECT_FALSE(counting);
    EXPECT_EQ(shown(), "100 50 157 1000 ");
}

// Three wheels, of which each turns until it stands still.
struct RankDrums : InWorld {
    Ref<Object> plate;
    Ref<TapToSkip> skip;

    void SetUp() override {
        InWorld::SetUp();
        std::string wheels;
        for (auto name : {"A", "B", "C"})
            wheels += Format(R"(<Object name='{0}'><JDRankDrumNum numValueText='Value' blurEffect='Strip' stopTween='.'/><TweenManager programTrigger='true'/>
                                <Object name='Value'><Text/></Object><Object name='Strip'><Image/><ImageSelecter spriteList='a'/></Object></Object>)", name);
        // The wheels are handed over from the last digit to the first, the order in which they
        // stop, while the objects A, B and C stand from left to right.
        plate = NewObject("Screen");
        plate->Attach(MakeTree(ReadLayout(R"(<Object name='Plate'><JDRankDrumPlateObj nums='C; B; A' flashTween='.' hanabiParticle='.'/>
            <TweenManager programTrigger='true'/><ParticleSystem playsAtOnce='false'/>)" + wheels + "</Object>")));
        skip = plate->Add<TapToSkip>();
        skip->Allow(true);
    }
    Running play(std::uint32_t rank) { return skip->Start(plate->GetFirstBelow<JDRankDrumPlateObj>()->Play(rank, skip)); }
    // A wheel hides its value while it turns, which is read as a question mark.
    std::string shown() const {
        std::string all;
        for (auto name : {"A", "B", "C"}) {
            const auto value = plate->Find("Plate")->Find(name)->Find("Value");
            all += value->IsOn() ? value->Get<Text>()->GetText() : "?";
        }
        return all;
    }
};

TEST_F(RankDrums, StopFromTheLastDigitOnOrAllAtOnceAfterATap) {
    Running rolling = play(42);
    // With 42 on three wheels, the last one shows its 2 by frame 40 and all stand still by frame
    // 60, with a 0 in front.
    Frames(30);
    EXPECT_EQ(shown(), "???");
    Frames(10);
    EXPECT_EQ(shown().back(), '2');
    Frames(20);
    EXPECT_EQ(shown(), "042");
    EXPECT_FALSE(rolling);

    const auto drums = plate->GetFirstBelow<JDRankDrumPlateObj>();
    // Set shows a rank at once, without rolling, as long as no wheel is turning.
    drums->Set(7);
    EXPECT_EQ(shown(), "007");
    // 1284 needs four digits. Three wheels can show 999 at most, so the rank is capped there and
    // not cut to its last digits.
    rolling = play(1284);
    Frames(5);
    // A Set while the wheels turn must neither stop them nor change what they come to: after the
    // tap they show 999, not 008.
    drums->Set(8);
    EXPECT_EQ(shown(), "???") << "it's still rolling";
    skip->Tap();
    Frames(2);
    EXPECT_EQ(shown(), "999") << "it has no more digits";
    EXPECT_FALSE(rolling);
}

}    // namespace
