/*
 * Shows the coach for an action: figure, face, balloon and words. SetAction ignores a repeated
 * action and otherwise lets show set the widgets. For strong actions OnUpdate then keeps the
 * flames flickering and the balloon shaking, steered by the _isStrong that show has left behind.
 */
#include "client/modes/sets/RDOssanNavigatorObj.h"

#include "client/common/widgets/ImageSelecter.h"
#include "client/framework/text/TextResources.h"
#include "engine/data/Random.h"
#include "engine/ui/Text.h"

STORED(RDOssanNavigatorObj, _figure, _base, _face, _dischargeEffect, _waveEffects, _baloon, _voice)

namespace {

using enum OssanAction;

constexpr std::string_view AS_CHICKEN = "_Hiyoko";

bool isStrong(OssanAction action) {
    constexpr OssanAction STRONG[] = {NextDetermination, Kickoff, MatchResultGreatWin, MatchResultGreatWin_Hiyoko, SetsResultPerfect, ActivateDetermination,
                                      LevelConfirmAdvanced, LevelConfirmSpecial, Attention02};
    return std::ranges::find(STRONG, action) != std::end(STRONG);
}

bool isChicken(OssanAction action) { return action == SetsResultChicken || std::string_view(NameOf(action)).ends_with(AS_CHICKEN); }

}    // namespace

// Both variants of an action share one text: MatchResultGreatWin_Hiyoko looks up
// TXT_RD__VOICE_MatchResultGreatWin.
std::string RDOssanNavigatorObj::TextOf(Action action) {
    std::string_view name = NameOf(action);
    if (name.ends_with(AS_CHICKEN)) name.remove_suffix(AS_CHICKEN.size());
    return "TXT_RD__VOICE_" + std::string(name);
}

void RDOssanNavigatorObj::SetAction(Action action) {
    if (action == _action) return;
    _action = action;
    show();
}

void RDOssanNavigatorObj::show() {
    constexpr int NORMAL = 0, STRONG = 1, CHICKEN = 2, NONE = -1;
    _figure->SetActive(_action != None);
    // Leaves _isStrong as it was, which is why OnUpdate has to ask for None itself.
    if (_action == None) return;
    const bool wasStrong = std::exchange(_isStrong, isStrong(_action));
    _base->SetValue(_isStrong ? STRONG : NORMAL);
    // Chicken goes before strong: MatchResultGreatWin_Hiyoko is both, and gets the chicken face on
    // the strong base.
    _face->SetValue(isChicken(_action) ? CHICKEN : _isStrong ? STRONG : NORMAL);
    _baloon->SetValue(_isStrong ? STRONG : NORMAL);
    _voice->SetText(Qm::TextResources::GetText(TextOf(_action)));
    for (auto& wave : _waveEffects) wave->SetActive(!_isStrong);
    if (_isStrong == wasStrong) return;                // the flames go on
    _dischargeEffect->SetValue(_isStrong ? 0 : NONE);
    tremble({});
}

void RDOssanNavigatorObj::OnUpdate() {
    constexpr double FLAME_SEC = 0.08;
    if (!_isStrong || _action == None || (_shown += World::Delta()) < FLAME_SEC) return;
    _shown = 0;
    auto& random = engine::Random::Shared();
    const int count = _dischargeEffect->MaxValue(), next = random.Next(0, count);
    // If the same picture is drawn again, the next one is taken, so that the flame visibly
    // changes.
    _dischargeEffect->SetValue(next == _dischargeEffect->Value() ? (next + 1) % count : next);

    // To one of the two other places of each axis.
    const auto other = [&](float now) { return float((int(now) + 1 + random.Next(1, 3)) % 3 - 1); };
    // An axis is at -1, 0 or 1. From 1, a step of 1 leads to -1 and a step of 2 to 0.
    tremble({other(_trembled.x), other(_trembled.y)});
}

void RDOssanNavigatorObj::tremble(Vec2 by) {
    constexpr float STEP = 1;
    auto& place = _baloon->Owner()->Place();
    // Kept from the first call, before any shift, so that the shifts don't add up.
    if (!_voiceBase) _voiceBase = place.AnchoredPosition();
    _trembled = by;
    place.SetAnchoredPosition(*_voiceBase + by * STEP);
}
