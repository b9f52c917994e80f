// Two lists that nothing leads to yet: leagues, and the sections of one. Chance says how many there are.
#include "client/assets/Assets.h"
#include "client/framework/scene/PlainScreen.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "engine/data/Random.h"
#include "engine/render/Sprite.h"
#include "engine/text/Format.h"
#include "engine/ui/Button.h"

using namespace Qm;
using Action = SceneManager::Action;

// Fills a list with copies of one plate. A subclass gives the least and the most number of plates
// and handles a click, which reaches it with the plate's number, counted from 1.
class RoadPlates : public Component, public PlainBody {
    COMPONENT(RoadPlates, Component)

    Ref<Object> _plate;

    virtual int least() const = 0;
    virtual int most() const = 0;
    virtual void onClickPlate(int id) = 0;

public:
    Answer<bool> Setup() override {
        // Next leaves out its upper bound, hence the one added: limits of 2 and 6 give 2 to 6
        // plates.
        const int count = Random::Shared().Next(least(), most() + 1);
        for (int id = 1; id <= count; ++id) {
            // Copies go under the template's own parent, so they are laid out where it stands.
            // Each is switched on by itself, which lets the template stay hidden.
            const auto plate = Spawn(*_plate, _plate->Parent());
            plate->SetActive(true);
            // The number is captured by value, as the loop variable is long gone when somebody
            // clicks.
            plate->Get<Button>()->Clicked.Add({this, [this, id] { onClickPlate(id); }});
        }
        co_return true;
    }
    void OnClickBackButton() override {
        if (!IsBusy()) go(Action::Back);
    }
};

struct ChampRoadLeagueBaseObj : RoadPlates {
    COMPONENT(ChampRoadLeagueBaseObj, RoadPlates)

    int least() const override { return 2; }
    int most() const override { return 6; }
    // A league only writes its number to the log and leads nowhere, so it needs no check for being
    // busy.
    void onClickPlate(int id) override { Log(Format("LeaguePlate clicked Id={0}", id)); }
};

struct ChampRoadSectionBaseObj : RoadPlates {
    COMPONENT(ChampRoadSectionBaseObj, RoadPlates)

    int least() const override { return 1; }
    int most() const override { return 3; }
    void onClickPlate(int id) override {
        // A click leaves the scene, so one that comes while the screen is busy must not start a
        // second change.
        if (IsBusy()) return;
        Log(Format("SectionPlate clicked Id={0}", id));
        // Puts the basic ground back in place of the road picture that RoadPlatesScreen has set,
        // before the next scene comes.
        BgManager::Instance()->SetBg(BgManager::Id::Basic, true);
        go(Action::Ahead, SceneNames::kMatchSkillCombo);
    }
};

struct RoadPlatesScreen : PlainScreen {
    COMPONENT(RoadPlatesScreen, PlainScreen)

    virtual const char* bundle() const = 0;
    // Sets the common road picture as the ground, then shows the body from the bundle that the
    // subclass names. If the picture can't be loaded, the ground stays as it is and the body is
    // shown all the same.
    Answer<bool> begin() override {
        if (const auto ground = co_await Assets::Load<Sprite>("qm/menu/match/champroad/champroad_common", "Match_img_Road_BGDither"))
            BgManager::Instance()->SetBg(ground, true, false, BgManager::Id::Basic);
        co_return co_await show(bundle());
    }
};

struct ChampRoadLeagueController : RoadPlatesScreen {
    COMPONENT(ChampRoadLeagueController, RoadPlatesScreen)
    const char* bundle() const override { return "qm/menu/match/champroad/champroad_league"; }
};

struct ChampRoadSectionController : RoadPlatesScreen {
    COMPONENT(ChampRoadSectionController, RoadPlatesScreen)
    const char* bundle() const override { return "qm/menu/match/champroad/champroad_section"; }
};

STORED(RoadPlates, _plate)
HANDLERS(RoadPlates, OnClickBackButton)
STORED(ChampRoadLeagueBaseObj)
STORED(ChampRoadSectionBaseObj)
STORED(RoadPlatesScreen)
STORED(ChampRoadLeagueController)
STORED(ChampRoadSectionController)
