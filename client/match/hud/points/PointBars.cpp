/*
 * Draws the bars for excitement points: one that fills up past reward boxes, and one that is
 * shared between two teams. Both begin with what the match statistics already hold and then listen
 * to the event hub. The events mostly just store new totals, and OnUpdate lets the displayed
 * values run after them; while a match is being resumed, the numbers jump instead. The half-time
 * anchor finds either bar through their common base class, moves it for as long as the anchor
 * lives and then puts it back.
 */
#include "client/match/hud/points/PointBars.h"

#include "client/match/MatchResume.h"
#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/presentation/MatchSoundMan.h"
#include "engine/anim/Animator.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"

namespace match::panel {

using defines::TeamTarget;

STORED(MatchPanelExcitementPointBarComponentBase)

void PointTexts::Rest(int points) const {
    Resting->SetText(std::to_string(points));
    Resting->Owner()->SetActive(true);
    Changing->Owner()->SetActive(false);
}

// The text is written before its object is switched on, so an old number doesn't appear. Rest()
// and Count() each switch the other text off, which leaves one of the two visible.
void PointTexts::Count(int points) const {
    Changing->SetText(std::to_string(points));
    Changing->Owner()->SetActive(true);
    Resting->Owner()->SetActive(false);
}

// The active object itself is the state. Switching it anywhere but in Rest() and Count() would
// mislead the bars, which ask here whether they still have to come to rest.
bool PointTexts::IsCounting() const { return Changing->Owner()->IsOn(); }

namespace {

// Of a whole match: the bars of a second half go on with them.
int earnedSoFar(defines::Side side) {
    const auto& stats = MatchCommon::Common().Stats;
    return stats ? stats->TeamStats[std::size_t(side)].ExcitementPoint : 0;
}

}    // namespace

// ---- Rewards on the way --------------------------------------------------------------------------------------------

STORED(MatchPanelExcitementPointNormaComponent, NormaPoint, BoxImage, BoxImages)

void MatchPanelExcitementPointNormaComponent::SetNormaPoint(const data::MatchExcitementPointNormaData& norma) {
    NormaPoint->SetText(std::to_string(norma.Point));
    // A kind outside the list gets no sprite, and the image is then disabled. A negative value
    // becomes a huge one in the cast and is caught by the same comparison.
    const auto kind = std::size_t(norma.BoxType);
    BoxImage->SetSprite(kind < BoxImages.size() ? BoxImages[kind] : nullptr);
    BoxImage->SetEnabled(BoxImage->GetSprite() != nullptr);
}

void MatchPanelExcitementPointNormaComponent::SetNormaPointVisible(bool visible) { NormaPoint->Owner()->SetActive(visible); }

// isHeard is false for rewards that had been reached before the bar was drawn for the first time,
// or that are caught up with while resuming.
void MatchPanelExcitementPointNormaComponent::Achieve(bool isHeard) {
    if (const auto animator = Owner()->Get<Animator>()) animator->SetTrigger("Achieve");
    if (isHeard) sound::MatchSoundMan::PlaySE("se_sm_ex_norm_01", true);
}

STORED(MatchPanelExcitementPointGageComponent, Norma, UpperGage, NormaGage, Points, MaxPointText, DeltaPointSpeed, MinChangingPointDisplayTime)

void MatchPanelExcitementPointGageComponent::OnStart() {
    if (!MatchCommon::Common().Data || !Norma) return;
    const auto& data = *MatchCommon::Common().Data;
    _most = data.MaxExcitementPoint;
    // Has to be read before the first draw(), which changes the size; later widths are all
    // fractions of this one.
    _fullSize = UpperGage->Place().Size();
    MaxPointText->SetText(std::to_string(_most));
    const float left = UpperGage->Place().Area().min.x;
    int last = -1;
    for (auto& norma : data.ExcitementPointNorma) {
        // The points may not fall from one entry to the next, as draw() looks only at the first
        // box left. The list ends at the first drop: of 1000, 3000, 0, 0 the first two get a box.
        if (norma.Point < std::exchange(last, norma.Point)) break;
        const auto box = Spawn(*Norma, NormaGage);
        // With 10000 at most and a bar 400 wide, a reward at 2500 stands 100 from the left edge.
        // The lower limit of 1 avoids a division by zero.
        box->Place().SetPosition({left + _fullSize.x * float(norma.Point) / float(std::max(1, _most)), 0});
        _normas.push_back({norma.Point, box->Get<MatchPanelExcitementPointNormaComponent>()});
        _normas.back().box->SetNormaPoint(norma);
        // Only the nearest reward shows its number; draw() passes this on to the next box when one
        // is reached.
        _normas.back().box->SetNormaPointVisible(_normas.size() == 1);
    }
    if (_normas.size() == 1) MaxPointText->Owner()->SetActive(false);    // its own number stands there
    _earned = earnedSoFar(TeamTargetEx::GetSide(TeamTarget::Our));
    // _shown is still -1 here, which draw() takes as a first drawing: rewards already reached are
    // marked without their sound.
    draw(_earned);
    Points.Rest(_earned);

    MatchEventMan::GetInstance()->OnExcitementPointGet.Add({this, [this](PlayerID player, int point, int, CSDEF::MATCH::EP_KIND) {
        if (player.Side != TeamTargetEx::GetSide(TeamTarget::Our)) return;
        // The event brings a gain, not a total, so it is added up here; OnUpdate does the
        // counting.
        _earned += point;
        if (MatchResume::IsResuming()) {               // silently
            // Makes draw() treat this as a first drawing, so that rewards passed while resuming
            // stay silent.
            _shown = -1;
            draw(_earned);
            return Points.Rest(_earned);
        }
        // Each gain moves this on, so the counting text stays until the time has passed since the
        // last one.
        _changingUntil = MatchTime::time + MinChangingPointDisplayTime;
    }});
}

void MatchPanelExcitementPointGageComponent::OnUpdate() {
    if (_shown != _earned) {
        // With 9000 at most and 3 seconds this is 3000 points a second, about 50 in a frame of
        // 1/60 s. The step below is at least 1, or short frames would round to 0 and the bar would
        // stand still.
        const float speed = float(_most) / (DeltaPointSpeed > 0 ? DeltaPointSpeed : 1);
        draw(std::min(_earned, _shown + std::max(1, int(float(MatchTime::deltaTime) * speed))));
        Points.Count(_shown);
    } else if (Points.IsCounting() && _changingUntil <= MatchTime::time) {
        Points.Rest(_shown);
    }
}

void MatchPanelExcitementPointGageComponent::draw(int shown) {
    // Rewards are compared with the capped value, while _shown keeps the real one, as the number
    // may go on beyond a full bar. A negative value before means that nothing was drawn yet.
    const int full = std::max(1, _most), drawn = std::min(shown, full), before = std::exchange(_shown, shown);
    if (shown >= full) {
        MaxPointText->Owner()->SetActive(false);
        // Triggers on the way over the limit: with 1000 at most, a step from 980 to 1010 does it,
        // and the next from 1010 doesn't.
        if (const auto animator = Owner()->Get<Animator>(); animator && before < full) animator->SetTrigger("GageMax");
    }
    UpperGage->Place().SetSize({_fullSize.x * float(drawn) / float(full), _fullSize.y});
    // One step can pass several rewards. With boxes at 100, 200 and 500, drawing 250 achieves and
    // removes two; 500 then shows its number and, as the last one, replaces the text of the
    // maximum.
    while (!_normas.empty() && _normas.front().point <= drawn) {
        _normas.front().box->Achieve(before >= 0);
        _normas.front().box->SetNormaPointVisible(false);
        _normas.erase(_normas.begin());
        if (!_normas.empty()) _normas.front().box->SetNormaPointVisible(true);
        if (_normas.size() == 1) MaxPointText->Owner()->SetActive(false);
    }
}

// ---- One team against the other ------------------------------------------------------------------------------------

STORED(MatchPanelExcitementPointVSComponent, GageArea, CenterMark, Sides, DeltaPoint, AchillesTarget, MinPercentDelta, MinPercentScale,
       MinPercentScalePercent, MaxPercentScale, MaxPercentScalePercent, MinPercent, MaxPercent, GagePercentTexts, MinChangingPointDisplayTime)

void MatchPanelExcitementPointVSComponent::OnStart() {
    const auto& config = MatchCommon::Common().Config;
    _showsLead = config && config->GetBool(false, "match/panel/ExcitementPointVS/SperiorityEffect");
    // Five texts from 0 to 100 give 4 steps and so 0, 25, 50, 75 and 100%. Counting at least two
    // texts keeps a single one from dividing by zero; it shows MinPercent.
    const auto steps = float(std::max<std::size_t>(2, GagePercentTexts.size()) - 1);
    for (std::size_t i = 0; i < GagePercentTexts.size(); ++i)
        GagePercentTexts[i]->SetText(std::to_string(int(Mix(MinPercent, MaxPercent, float(i) / steps))) + "%");
    for (std::size_t i = 0; i < Sides.size(); ++i) {
        // Index 0 is ours and 1 is theirs, in _points as in Sides.
        _points[i].total = earnedSoFar(TeamTargetEx::GetSide(i == 0 ? TeamTarget::Our : TeamTarget::Their));
        _points[i].shown = float(_points[i].total);
        Sides[i].Points.Rest(_points[i].total);
    }
    MatchEventMan::GetInstance()->OnTeamExcitementPointChanged.Add({this, [this](defines::Side side, int total) {
        const std::size_t index = side != TeamTargetEx::GetSide(TeamTarget::Our);
        auto& points = _points[index];
        // This event carries the whole total, so it replaces the old one instead of being added.
        points.total = total;
        if (MatchResume::IsResuming()) {
            points.shown = float(total);
            return Sides.at(index).Points.Rest(total);
        }
        points.changingUntil = MatchTime::time + MinChangingPointDisplayTime;
    }});
}

// What was earned while it was hidden doesn't count up.
void MatchPanelExcitementPointVSComponent::OnEnabled() {
    for (std::size_t i = 0; i < Sides.size(); ++i) {
        _points[i].shown = float(_points[i].total);
        Sides[i].Points.Rest(_points[i].total);
    }
}

void MatchPanelExcitementPointVSComponent::OnUpdate() {
    // Sides has to hold exactly two entries: at() throws for a missing one, and _points has room
    // for two.
    count(0);
    count(1);
    const int ours = _points[0].total, theirs = _points[1].total;
    // Without any points both teams get half. The goal comes from the totals, not from the numbers
    // still counting: 300 against 100 is 0.75 at once, and move() brings the bar there.
    if (const float goal = ours + theirs < 1 ? 0.5f : float(ours) / float(ours + theirs); goal != _share) move(goal);
    CenterMark->Place().SetAnchoredPosition({_share * GageArea->Place().Size().x, 0});
    // Who is ahead is never told less than he has. A whole percentage may be a little off as a float.
    constexpr float TOLERANCE = 0.001f;
    const float exact = Mix(MinPercent, MaxPercent, _share);
    // With 0 to 100 and two thirds ours, 66.67 is rounded up to 67 and leaves them 33. With one
    // third ours, 33.33 is rounded down to 33 and leaves them 67. Without the tolerance, 70.00001
    // would become 71.
    const int percent = int(ours > theirs ? std::ceil(exact - TOLERANCE) : std::floor(exact + TOLERANCE));
    draw(0, _share, percent);
    draw(1, 1 - _share, int(MaxPercent) - percent);
}

void MatchPanelExcitementPointVSComponent::count(std::size_t index) {
    auto& points = _points[index];
    const auto& texts = Sides.at(index).Points;
    // Kept as a float, since a short frame may add less than one point: 800 a second is 0.8 in a
    // millisecond.
    const float now = std::min(float(points.total), points.shown + float(DeltaPoint) * float(MatchTime::deltaTime));
    // Rest() has to wait for two things: a frame in which the value no longer changes, and the end
    // of the minimum display time.
    if (now != std::exchange(points.shown, now)) texts.Count(int(now));
    else if (texts.IsCounting() && points.changingUntil <= MatchTime::time) texts.Rest(int(now));
}

// Most of the way at once, and the rest not too slowly.
void MatchPanelExcitementPointVSComponent::move(float goal) {
    const float seconds = float(MatchTime::deltaTime), before = _share;
    if (AchillesTarget > 0) {
        // The power makes the easing independent of the frame rate: with 0.02, a second takes the
        // share from 0.5 to 0.745 on the way to 0.75. Easing alone would hardly ever arrive, so
        // below 4% a second, about 0.01 from the goal, it goes on evenly, and the clamp keeps it
        // from overshooting.
        const float eased = goal - (goal - _share) * std::pow(AchillesTarget, seconds), least = seconds * MinPercentDelta / 100;
        _share = std::abs(eased - _share) >= least ? eased : _share + std::clamp(goal - _share, -least, least);
    } else {
        _share = goal;
    }
    const auto animator = Owner()->Get<Animator>();
    // Only crossing the middle triggers, and exactly half doesn't count as our lead: 0.5 to 0.6 is
    // a gain, 0.6 to 0.5 a reduction, 0.5 to 0.4 neither.
    if (!_showsLead || !animator || (before > 0.5f) == (_share > 0.5f)) return;
    for (const char* trigger : _share > 0.5f ? std::array{"Gain", "Gain2"} : std::array{"Reduce", "Reduce2"}) animator->SetTrigger(trigger);
}

void MatchPanelExcitementPointVSComponent::draw(std::size_t index, float share, int percent) {
    const auto& side = Sides.at(index);
    const Vec2 area = GageArea->Place().Size(), size{std::max(1.f, share * area.x), area.y};
    side.Gage->Place().SetSize(size);
    if (side.EffectGage) side.EffectGage->Place().SetSize(size);
    side.PercentText->SetText(std::to_string(percent) + "%");
    // With the defaults, 40% and less give a scale of 0.91, 80% and more 1.27, and 60% lies
    // halfway at 1.09. The lower limit of 1 keeps equal bounds from dividing by zero.
    const float part = (float(percent) - MinPercentScalePercent) / std::max(1.f, MaxPercentScalePercent - MinPercentScalePercent);
    const float scale = Mix(MinPercentScale, MaxPercentScale, std::clamp(part, 0.f, 1.f));
    (side.PercentScaler ? side.PercentScaler : side.PercentText->Owner())->Place().SetScale({scale, scale, 1});
}

// ---- Half time -----------------------------------------------------------------------------------------------------

STORED(MatchPanelExcitementPointHalfTimeAnchorComponent)

void MatchPanelExcitementPointHalfTimeAnchorComponent::OnStart() {
    MatchPanelMan::SetVisible(PanelLayer::ExcitementPointPanel, true);
    const auto root = MatchCommon::Common().RootTransform;
    const auto bar = root ? root->GetFirstBelow<MatchPanelExcitementPointBarComponentBase>() : nullptr;
    if (!bar) return;
    _bar = bar->Owner();
    // The layout is brought up to date first, so that the position remembered for the way back is
    // the settled one.
    MatchPanelMan::UpdateUILayout();
    _before = _bar->Place().WorldPosition();
    const auto parent = _bar->Parent();
    // The bar goes below the anchor only for as long as the layout needs to place it there. It
    // then returns to its own parent but keeps the place in the world that it has just been given.
    _bar->SetParent(Owner(), Keep::LOCAL);
    MatchPanelMan::UpdateUILayout();
    Layout::Rebuild(Owner());
    _bar->SetParent(parent, Keep::WORLD);
    // As the bar is back under its own parent, it needs a canvas of its own, ordered one above the
    // page, to lie in front of it.
    _front = _bar->Add<Canvas>();
    if (const auto page = Owner()->GetAbove<Canvas>()) _front->SetOrder(page->Order() + 1);
}

// The parent was already restored in OnStart, so only the position and the added canvas are left
// to undo. Without a bar nothing was changed.
void MatchPanelExcitementPointHalfTimeAnchorComponent::OnDestroyed() {
    if (!_bar) return;
    _bar->Place().SetWorldPosition(_before);
    Destroy(_front);
}

}    // namespace match::panel
