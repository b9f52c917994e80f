/*
 * Shows the points a player earns as a number over his head and takes it away once its animation
 * is over. The panel hears of points, skills and the on/off switch from the match's event hub;
 * show() decides whether a gain is displayed, and take() finds or spawns a number for it. From
 * then on the number follows its player by itself in each late update. Its stored player doubles
 * as the mark of being in use: Show() sets it and OnFinished() clears it, which lets take() hand
 * the number out again.
 */
#include "client/match/hud/points/PlayerPoints.h"

#include "client/match/hud/ObjectPanel.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/presentation/MatchSoundMan.h"
#include "engine/anim/Animator.h"
#include "engine/ui/Text.h"

namespace match::panel {

namespace {

constexpr float ROW_HEIGHT = 44;                       // of several numbers over one head

}    // namespace

STORED(MatchPanelExcitementPointPointComponent, Offset, PointText)
HANDLERS(MatchPanelExcitementPointPointComponent, OnFinished)

void MatchPanelExcitementPointPointComponent::Show(Ref<Object> player, int row, CountUp count, const std::shared_ptr<Blueprint>& effect, std::string_view trigger) {
    Owner()->SetAsLast();
    Owner()->SetActive(true);
    _player = player;
    _row = row;
    _count = count;
    // A count can begin at 0, so -1 makes the first pass differ from it and write the text.
    // Otherwise a reused number could keep the text of its last use.
    _shown = -1;
    if (effect) _effect = MatchPanelMan::AddToPlayer(*effect, player);
    Owner()->GetFirstBelow<Animator>()->SetTrigger(trigger);
    sound::MatchSoundMan::PlaySE("se_sm_ex_point_01");
    // Places and writes the number at once, so that it doesn't stand where its last use left it
    // until the next late update.
    OnLateUpdate();
}

void MatchPanelExcitementPointPointComponent::OnLateUpdate() {
    if (!_player) return;
    const Vec3 place = MatchPanelMan::WorldToUIScreenPoint(_player->Place().WorldPosition() + Offset);
    // Only with z above 0 does the projected point count as in view. Otherwise the position stays
    // as it was and the object above the text is switched off.
    const bool isSeen = place.z > 0;
    // Row 0 stands at the projected point itself, row 2 is moved by 2 * 44 = 88.
    if (isSeen) Place().SetPosition(Vec2(place) + Vec2(0, ROW_HEIGHT * float(_row)));
    PointText->Owner()->Parent()->SetActive(isSeen);
    if (const int now = _count.Now(); now != _shown) PointText->SetText(std::to_string(_shown = now));
}

// Switching the owner off leads to OnDisabled, which comes back here. The player and the effect
// are therefore emptied first, so that the second pass finds nothing to destroy. A number that is
// disabled from outside becomes free in the same way.
void MatchPanelExcitementPointPointComponent::OnFinished() {
    _player = {};
    if (_effect) Destroy(std::exchange(_effect, {}));
    Owner()->SetActive(false);
}

namespace {

struct MatchPanelExcitementPointPlayerPointConfig : MatchPanelConfig {
    std::shared_ptr<Blueprint> OurPoint, TheirPoint, OurPointEffect1, TheirPointEffect1;
    float MaxIncrementTime = 0.5f;                     // that a number counts
    int DeltaPoint1 = 400, DeltaPoint2 = 1200;         // a second, of small and of large ones
    RECORD_ON(MatchPanelConfig, OurPoint, TheirPoint, OurPointEffect1, TheirPointEffect1, MaxIncrementTime, DeltaPoint1, DeltaPoint2)
};

constexpr int SMALL = 499;                             // points at most
constexpr std::size_t MOST = 15;                       // numbers of a side
constexpr auto LAYER = PanelLayer::ExcitementPointPlayerLabel;

class ExcitementPointPlayerPointPanel : public IPanel {
public:
    explicit ExcitementPointPlayerPointPanel(const MatchPanelExcitementPointPlayerPointConfig& config) : _config(config) {
        const auto& match = MatchCommon::Common().Config;
        // Their numbers need both switches, ours as well as theirs; without a match config they
        // are shown.
        _showTheirs = !match || (match->GetBool(true, "match/panel/ExcitementPointOur/enable") && match->GetBool(true, "match/panel/ExcitementPointTheir/enable"));
        const auto hub = MatchEventMan::GetInstance();
        // The callbacks use this, so their holds are kept in a member that goes with the panel.
        // The flag for senses tells only of the latest skill, so a skill has to be announced
        // before its points arrive.
        _heard = {hub->OnExcitementPointGet.Listen([this](PlayerID player, int point, int, CSDEF::MATCH::EP_KIND kind) {
                      // The card of a skill shows what its senses brought.
                      if (kind != CSDEF::MATCH::EP_KIND::SKILL || !_hasLastSkillSenses) show(player, point);
                  }),
                  hub->OnExcitementPointEffectEnableChanged.Listen([this](bool on) { _isOn = on; }),
                  hub->OnSkillInvoked.Listen([this](PlayerID, SkillID, const std::vector<SenseID>& senses) { _hasLastSkillSenses = !senses.empty(); })};
        SetEnable(true);
    }
    ~ExcitementPointPlayerPointPanel() override {
        // The numbers were handed to the UI layer when they were spawned, so the panel has to
        // remove them itself.
        for (auto& side : _points) for (const auto point : side) if (point) Destroy(point->Owner());
    }

private:
    void show(PlayerID player, int point) {
        // 499 points still count at DeltaPoint1 with an effect and "GetPoint1"; 500 count at
        // DeltaPoint2 with "GetPoint2" and no effect.
        const bool isOurs = player.Side == TeamTargetEx::GetSide(defines::TeamTarget::Our), isSmall = point <= SMALL;
        const auto layer = MatchPanelMan::Layer(LAYER);
        // Points that arrive in such a moment are dropped, not kept for later.
        if (!_isOn || (!isOurs && !_showTheirs) || !layer || !layer->IsActive()) return;    // hidden ones would never end
        const auto object = MatchCommon::Common().Stats->FindPlayer(player);
        auto& points = _points[!isOurs];
        // The numbers already running over this player give the row of the new one: none gives row
        // 0, one gives row 1. This has to be counted before Show() makes the new number one of
        // them.
        const auto others = std::ranges::count_if(points, [&](const auto point) { return point && object && point->Player() == object; });
        const auto number = object ? take(points, isOurs ? _config.OurPoint : _config.TheirPoint) : nullptr;
        if (!number) return;
        const CountUp count{point, isSmall ? _config.DeltaPoint1 : _config.DeltaPoint2, _config.MaxIncrementTime, MatchTime::time};
        number->Show(object, int(others), count, !isSmall ? nullptr : isOurs ? _config.OurPointEffect1 : _config.TheirPointEffect1, isSmall ? "GetPoint1" : "GetPoint2");
    }

    using Points = std::vector<Ref<MatchPanelExcitementPointPointComponent>>;
    // Prefers a number that has no player, and spawns one only if all are busy. With 15 of a side
    // running, a further gain gets none and isn't shown. What is returned still counts as free
    // until Show() gives it a player.
    static Ref<MatchPanelExcitementPointPointComponent> take(Points& points, const std::shared_ptr<Blueprint>& blueprint) {
        for (const auto point : points) if (point && !point->Player()) return point;
        if (points.size() >= MOST || !blueprint) return {};
        const auto object = Spawn(*blueprint);
        MatchPanelMan::AddUI(LAYER, object);
        return points.emplace_back(object->Get<MatchPanelExcitementPointPointComponent>());
    }

    const MatchPanelExcitementPointPlayerPointConfig _config;
    std::array<Points, 2> _points;                     // ours, theirs
    bool _isOn = true, _showTheirs = true, _hasLastSkillSenses = false;
    std::vector<HubEvent<>::Hold> _heard;
};

// Initializing this constant is what registers the panel with its config type.
const bool KNOWN = AddPanel<MatchPanelExcitementPointPlayerPointConfig, ExcitementPointPlayerPointPanel>();

}    // namespace

}    // namespace match::panel
