/*
 * Builds the header and footer on the Menu canvas, shows, tints and marks them, and turns footer
 * taps into scene requests. Setup starts one routine for each bar, and the bars stay hidden until
 * they are set active. A tap runs through OnChangeScene and changeScene to changeSceneProc, which
 * waits for permission and then either requests the scene or gives the present one its touches
 * back. Touches depend on three canvas groups: one for each bar, and the root group above both,
 * which the counted holds and EnableSceneTransitionControl switch.
 */
#include "client/framework/ui/MenuManager.h"

#include "client/assets/Assets.h"
#include "client/cards/list/CardListCommon.h"
#include "client/framework/StartingOver.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/CanvasManager.h"
#include "client/framework/ui/CanvasSetupManager.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/master/Master.h"
#include "client/net/HxTime.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/CardGrowth.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Em.h"
#include "client/workdata/nodes/RoadToGlory.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/SpMatch.h"
#include "client/workdata/nodes/User.h"
#include "engine/asset/Blueprint.h"
#include "engine/text/Compare.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace Qm {

STORED(MenuManager)

[[maybe_unused]] const bool JOINED = StartingOver::Join(StartingOver::SHOWN, [] { MenuManager::Instance()->Release(); });

namespace {

constexpr char FOOTER_BUNDLE_NAME[] = "qm/menu/menu_footer", FOOTER_ASSET_NAME[] = "FooterRoot";
constexpr char HEADER_BUNDLE_NAME[] = "qm/menu/menu_header", HEADER_ASSET_NAME[] = "HeaderRoot";
constexpr char FOOTER_MARKER_TAG[] = "FooterInfoMarker";

// Where each footer button leads.
constexpr std::pair<std::string_view, const char*> TARGETS[] = {
    {"Button_home", SceneNames::kHome},           {"Button_matchselect", SceneNames::kMatchMenu},
    {"Button_card", SceneNames::kCardListTop},    {"Button_gacha", SceneNames::kGachaMenu},
    {"Button_formation", SceneNames::kFormationMain}};

bool has(const std::string& text, std::string_view part) { return text.find(part) != std::string::npos; }

// Both ends belong to the period.
bool isOn(const auto& period, DateTime now) { return period.StartDt() <= now && now <= period.EndDt(); }
bool anyIsOn(const auto& campaigns, DateTime now) {
    for (auto campaign : campaigns)
        if (isOn(campaign, now)) return true;
    return false;
}

bool isMatchCampaignOn(DateTime now) {
    const auto mode = WorkData::Work::Mode();
    if (anyIsOn(mode.RoadToGlory().Campaigns(), now) || anyIsOn(mode.RoadToGlory().EventCampaigns(), now)) return true;
    // A match counts only while it is running itself and one of its campaigns is too; the groups
    // further down are judged by their campaigns alone.
    for (auto match : mode.Em().Matches())
        if (isOn(match, now) && anyIsOn(match.Campaigns(), now)) return true;
    for (auto group : mode.SpMatch().SkillAndGuerrillaMatchGroups())
        if (anyIsOn(group.Campaigns(), now)) return true;
    return false;
}

// The footer's buttons, and what lights up on them.
void eachButton(Ref<Object> footer, auto visit) {
    // Without a footer or its Button_base nothing is visited, so callers need no check of their
    // own.
    if (const auto base = footer ? footer->Find("Button_base") : nullptr)
        for (auto button : base->Children()) visit(button);
}
void eachHighlight(Ref<Object> button, auto visit) {
    for (auto child : button->Children())
        if (has(child->Name(), "_on")) visit(child);
}

}    // namespace

void MenuManager::OnCreated() {
    if (!SetupUniqueComponent()) return;
    if (const auto canvas = CanvasManager::GetCanvas(CanvasManager::CANVAS_ID::Menu)) mRootCanvasGroup = canvas->Get<CanvasGroup>();
}

// ---- The bars come and go ------------------------------------------------------------------------------------------

void MenuManager::Setup() {
    // The bars are made independently of each other. Setting a bar active before it has been made
    // does nothing and isn't remembered.
    Start(setupHeaderProc());
    Start(setupFooterProc());
}

void MenuManager::Release() {
    Destroy(std::exchange(mHeader, {}));
    Destroy(std::exchange(mFooter, {}));
    // These point into the footer that was just destroyed.
    mFooterMarker.clear();
}

Routine MenuManager::setupHeaderProc() {
    const auto canvas = CanvasManager::GetCanvas(CanvasManager::CANVAS_ID::Menu);
    if (!canvas) co_return;
    // The old header goes before the load begins, so there is none while it runs, and none
    // afterwards if it fails.
    Destroy(std::exchange(mHeader, {}));
    const auto blueprint = co_await Assets::LoadBlueprint(HEADER_BUNDLE_NAME, HEADER_ASSET_NAME);
    if (!blueprint) co_return;
    mHeader = Spawn(*blueprint, canvas);
    mHeaderCanvasGroup = mHeader->Get<CanvasGroup>();
    mHeader->SetActive(false);
    CanvasSetupManager::HeaderSetup(canvas, mHeader);
}

// A footer that stands in the common scene itself is the template then.
Routine MenuManager::setupFooterProc() {
    const auto canvas = CanvasManager::GetCanvas(CanvasManager::CANVAS_ID::Menu);
    if (!canvas) co_return;
    mFooterMarker.clear();
    Destroy(std::exchange(mFooter, {}));
    if (const auto stored = canvas->Find(FOOTER_ASSET_NAME)) {
        makeFooter(*stored, canvas);
        // mFooter holds only the copy, so Release doesn't destroy the stored one. It is hidden
        // here so that it doesn't show beside the copy.
        stored->SetActive(false);
    } else if (const auto blueprint = co_await Assets::LoadBlueprint(FOOTER_BUNDLE_NAME, FOOTER_ASSET_NAME)) {
        makeFooter(blueprint->Top(), canvas);
    }
}

void MenuManager::makeFooter(const Object& blueprint, Ref<Object> canvas) {
    mFooter = Spawn(blueprint, canvas);
    mFooterCanvasGroup = mFooter->Get<CanvasGroup>();
    // Markers are found by their tag, wherever they sit in the footer; their names matter only to
    // UpdateFooterMarker.
    mFooter->Visit(Among::ALL, [this](Object& object) {
        if (object.Tag == FOOTER_MARKER_TAG) mFooterMarker.push_back(&object);
        return false;
    });
    for (auto marker : mFooterMarker) marker->SetActive(false);
    mFooter->SetActive(false);
    // The callback keeps a copy of the object's name, which is the key into TARGETS. Renaming a
    // button in the asset therefore changes where it leads.
    for (auto button : mFooter->GetBelow<Button>(Among::ALL))
        button->Clicked.Add(Callback<>(this, [this, name = button->Owner()->Name()] { onClickFooterButton(name); }));
    CanvasSetupManager::FooterSetup(canvas, mFooter);
}

// ---- Leading to other screens --------------------------------------------------------------------------------------

void MenuManager::onClickFooterButton(const std::string& name) {
    // The whole name has to match, capitals included: "Button_card" leads to kCardListTop, and a
    // name that isn't in the table to kSceneSelecter.
    const auto target = std::ranges::find(TARGETS, name, [](auto& each) { return each.first; });
    OnChangeScene(SceneManager::Action::Reset, target == std::end(TARGETS) ? SceneNames::kSceneSelecter : target->second);
}

void MenuManager::OnChangeScene(SceneManager::Action action, std::string scene) {
    // This asks about the footer even when the header makes the request. It stands before the
    // sound, so a dropped request is silent.
    if (!IsInteractable()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    changeScene(action, std::move(scene));
}

void MenuManager::changeScene(SceneManager::Action action, std::string scene) {
    const auto scenes = SceneManager::Instance();
    const ScenePath now = scenes->GetActiveScenePath();
    if (scene.empty() || scene == now || scene == SceneUtil::SplitConnectPath(now).second) return;    // also as one over another
    MainHomeBaseObj::IsShowMenuDefault = false;
    // From here the present scene takes no touches until changeSceneProc is refused. The early
    // return has to stay above this line, or nothing would give them back.
    scenes->SetActiveSceneCanvasGroupInteractable(false);
    Start(changeSceneProc(action, std::move(scene)));
}

Routine MenuManager::changeSceneProc(SceneManager::Action action, std::string scene) {
    const bool mayChange = co_await TransitionLeader::ExecBeforeChangeScene(scene);
    const auto scenes = SceneManager::Instance();
    if (mayChange) {
        scenes->RequestScene(action, scene);
    } else {
        // Undoes the lock from changeScene. With permission the scene that is being left stays
        // locked.
        scenes->SetActiveSceneCanvasGroupInteractable(true);
        scenes->RequestCancel();
    }
}

// ---- What they show ------------------------------------------------------------------------------------------------

void MenuManager::UpdateFooterMarker() {
    const DateTime now = HxTime::GetNowJST();
    const bool match = isMatchCampaignOn(now), card = CardListCommon::IsProgressCampaign(now);
    // Each marker is set either way, so one goes out again at the first call after its campaign
    // has ended.
    for (auto marker : mFooterMarker)
        marker->SetActive((match && EqualIgnoringCase(marker->Name(), "Match")) || (card && EqualIgnoringCase(marker->Name(), "Card")));
}

void MenuManager::setFooterOnDisplay(const std::string& scene) {
    eachButton(mFooter, [&](Ref<Object> button) {
        // A part of the name is enough: for "home" both "home_on" and "home_on_txt" light up, and
        // the other highlights go out. An empty scene would light them all.
        eachHighlight(button, [&](Ref<Object> highlight) { highlight->SetActive(has(highlight->Name(), scene + "_on")); });
    });
}

void MenuManager::SetHeaderActive(bool on) {
    if (mHeader) mHeader->SetActive(on);
    updateHeaderInteractable();
}

void MenuManager::SetFooterActive(bool on) {
    // The tint is renewed only when the footer changes between hidden and shown, so a new club
    // colour waits for the next change.
    if (mFooter && on != mFooter->IsActive()) {
        mFooter->SetActive(on);
        tintFooter();
    }
    // Needed after the footer too, because the header's touches depend on it.
    updateHeaderInteractable();
}

// In the colour of the player's club, as strongly as each picture is drawn.
void MenuManager::tintFooter() {
    const auto team = WorkData::Work::User().Team();
    // Without a club the pictures keep the colours they have.
    if (!team.Exists()) return;
    const Color color = Master::TeamColor(team.EmblemId());
    const auto tint = [color](Ref<Object> object) {
        if (const auto image = object->Get<Image>()) image->SetColor({color.r, color.g, color.b, image->GetColor().a});
    };
    eachButton(mFooter, [&](Ref<Object> button) {
        tint(button);
        eachHighlight(button, [&](Ref<Object> highlight) {
            // "home_on" is tinted, while "home_on_txt" keeps its own colour.
            if (!has(highlight->Name(), "_txt")) tint(highlight);
        });
    });
}

// ---- Touches -------------------------------------------------------------------------------------------------------

bool MenuManager::IsInteractable() const { return IsFooterActive() && mFooterCanvasGroup && mFooterCanvasGroup->AllInteractable(); }

void MenuManager::SetInteractable(bool on) {
    if (mFooterCanvasGroup) mFooterCanvasGroup->SetInteractable(on);
    updateHeaderInteractable();
}

// Holds count for the canvas of both bars: what a screen has set for the bars themselves is the same after them.
Counted::Hold MenuManager::TakeNonInteractable() {
    static int holds = 0;
    const auto menu = Instance();
    const auto bars = menu ? menu->mRootCanvasGroup : Ref<CanvasGroup>();
    // Without a canvas group the hold is empty and the count stays untouched, as nothing would
    // lower it again.
    if (!bars) return {};
    ++holds;
    bars->SetInteractable(false);
    // A shared pointer made from null still runs its deleter when the last copy goes, but it reads
    // as false in a condition. With two holds, the first to go leaves a count of 1 and the bars
    // stay locked.
    return {nullptr, [bars](const void*) {
        if (--holds == 0 && bars) bars->SetInteractable(true);
    }};
}

void MenuManager::EnableSceneTransitionControl(bool on) {
    // This is another switch than the one the holds use, so neither undoes the other.
    if (mRootCanvasGroup) mRootCanvasGroup->SetBlocksTouches(on);
}

// The header is never touchable without a footer that is.
void MenuManager::updateHeaderInteractable() {
    // The result is stored in the group, so this has to run after each change to either bar's
    // visibility or to the footer's own setting.
    if (mHeaderCanvasGroup) mHeaderCanvasGroup->SetInteractable(IsHeaderActive() && IsFooterActive() && mFooterCanvasGroup && mFooterCanvasGroup->Interactable());
}

}    // namespace Qm
