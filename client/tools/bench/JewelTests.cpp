// The films of the jewel duel, with any jewels.
#include "client/assets/Assets.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/modes/common/TapToSkip.h"
#include "client/modes/jewel/JewelFilms.h"
#include "client/tools/bench/RuvaltController.h"
#include "engine/anim/Motion.h"
#include "engine/data/Random.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Toggle.h"

using namespace Qm;
using EventCommon::CATE;
using JDCommon::JewelGain;

// Each button loads the films anew, plays one of them in the bench's content and clears it again.
// Both go through Run, so only one plays at a time.
class JewelTests : public BenchTest {
    COMPONENT(JewelTests, BenchTest)

    std::vector<Ref<Toggle>> _jdGemHaveToggles;        // by jewel: it's owned already
    Ref<Dropdown> _jdGemGet;                           // the one that is won; the first option is none
    Ref<Toggle> _jdGemRandomToggle;                    // by chance
    Ref<Toggle> _jdSampleItemSetting, _jdSampleBgSetting;      // the box holds a thing, not points; on grounds of its own

    // Both films end with a tap.
    Answer<Ref<JewelFilms>> films() {
        // Loaded before Clear, so the old content stays until the new is there. If loading fails
        // the result is an empty reference, and both callers skip the film.
        const auto blueprint = co_await Assets::LoadBlueprint(JDCommon::BUNDLE_PATH, "JewelFilms");
        bench()->Clear();
        if (!blueprint) co_return {};
        const auto shown = Spawn(*blueprint, bench()->Content());
        shown->SetActive(false);                       // until it plays
        co_return shown->Get<JewelFilms>();
    }
    Routine jdGemVanimTestProc() {
        using enum JewelGain::Panel;
        // The first option gives -1, no jewel, and the second gives jewel 0. isComplete starts as
        // true because the loop can only take it away.
        JewelGain gain{.jewel = _jdGemGet->Value() - 1, .isComplete = true};
        const bool isRandom = _jdGemRandomToggle->IsOn(), ownsAll = std::ranges::all_of(_jdGemHaveToggles, &Toggle::IsOn);
        if (ownsAll) co_return void(co_await DialogManager::Instance()->Ask({.message = "全部所持状態はありえません\n一つは未所持の状態にしてください"}));
        if (gain.jewel < 0) co_return void(co_await DialogManager::Instance()->Ask({.message = "獲得Gemは必ず指定してください"}));
        // Goes by the panels, so there has to be a toggle for each of them.
        for (std::size_t i = 0; i < gain.panels.size(); ++i) {
            const bool isOwned = _jdGemHaveToggles[i]->IsOn();
            // With jewel 2 won, panel 2 is Get if it was missing and Overlap if it was owned, or
            // the Random kind of these; the other panels are Has or None.
            gain.panels[i] = int(i) != gain.jewel ? isOwned ? Has : None : isRandom ? isOwned ? RandomOverlap : RandomGet : isOwned ? Overlap : Get;
            // The won panel is never None. Winning the last missing jewel therefore leaves this
            // true, while a second missing one makes it false.
            gain.isComplete = gain.isComplete && gain.panels[i] != None;
        }
        // Next leaves out its upper bound, so this is 0 or 1: either 5 EB, highlighted, or 10,000
        // MONEY.
        const bool isGreat = Random::Shared().Next(0, 2) != 0;
        const EventCommon::RewardData reward{.Cat1 = isGreat ? CATE::EB : CATE::MONEY, .Num = isGreat ? 5u : 10'000u, .IsHighlight = isGreat};
        if (const auto shown = co_await films()) co_await shown->PlayPanels(gain, reward, 0, bench()->Touch());
        bench()->Clear();
    }
    Routine jdSampleExecProc() {
        const auto reward = _jdSampleItemSetting->IsOn() ? EventCommon::RewardData{.Cat1 = CATE::EMBLEM, .Cat2 = 1, .Num = 1} : EventCommon::RewardData{.Cat1 = CATE::JD, .Num = 300};
        if (const auto shown = co_await films()) co_await shown->PlayTreasure(reward, bench()->Touch(), _jdSampleBgSetting->IsOn());
        bench()->Clear();
    }
    void OnJDGemVanimTestButtonClicked() { bench()->Run(jdGemVanimTestProc()); }
    void OnJDSampleExecButtonClicked() { bench()->Run(jdSampleExecProc()); }
};

STORED(JewelTests, _jdGemHaveToggles, _jdGemGet, _jdGemRandomToggle, _jdSampleItemSetting, _jdSampleBgSetting)
HANDLERS(JewelTests, OnJDGemVanimTestButtonClicked, OnJDSampleExecButtonClicked)

// A jewel by chance, which drops into its place or lies there already.
class GemDropTest : public BenchTest {
    COMPONENT(GemDropTest, BenchTest)

    Ref<Toggle> _gemDropAnimeToggle, _gemDropMaskToggle, _gemDropCoverToggle;      // it comes in, nowhere beyond its place; that's seen behind it

    Routine gemDropTestProc() {
        const int jewel = Random::Shared().Next(0, JDCommon::MAX_JEWEL_NUM);
        const auto blueprint = co_await Assets::LoadBlueprint(JDCommon::BUNDLE_PATH, "JewelPlace");
        // Jewels count from 0 and their pictures from 1, so jewel 0 is "gem_1".
        const auto picture = co_await Assets::Load<Sprite>(JDCommon::BUNDLE_PATH, Format("gem_{0}", jewel + 1));
        // Both loads are over before the old content goes; if either failed, the bench stays
        // empty.
        bench()->Clear();
        if (!blueprint || !picture) co_return;
        const auto place = Spawn(*blueprint, bench()->Content()), held = place->Find("Held"), cover = place->Find("Empty");
        for (const auto part : {held, cover}) part->Get<Image>()->SetSprite(picture);
        cover->SetActive(_gemDropCoverToggle->IsOn());
        held->SetActive(true);
        // The ease of the motion overshoots full size before it settles, so the jewel is too large
        // for a moment; the mask cuts off what then lies outside the place.
        if (_gemDropMaskToggle->IsOn()) place->Add<RectMask>();
        if (_gemDropAnimeToggle->IsOn()) Scale(held, Way::FROM, {.x = 0, .y = 0}, {.seconds = 0.4, .ease = "easeOutBack"});
        // The motion isn't awaited: a tap within its 0.4 seconds already ends the test.
        co_await bench()->WaitForTouch();
        bench()->Clear();
    }
    void OnGemDropTestButtonClicked() { bench()->Run(gemDropTestProc()); }
};

STORED(GemDropTest, _gemDropAnimeToggle, _gemDropMaskToggle, _gemDropCoverToggle)
HANDLERS(GemDropTest, OnGemDropTestButtonClicked)
