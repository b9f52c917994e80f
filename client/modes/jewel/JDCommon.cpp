/*
 * Answers what the jewel duel's screens ask about the event's days, the jewels owned and what a
 * match has brought. The values are read afresh from the work data or from the reward passed in,
 * and nothing is kept here.
 */
#include "client/modes/jewel/JDCommon.h"

#include "client/assets/Assets.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/ui/BgManager.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Jd.h"
#include "client/workdata/nodes/Roots.h"

namespace JDCommon {

using Qm::WorkData::Work;

EventCommon::Days GetEventDays() {
    const auto duel = Work::Mode().Jd();
    return {duel.EventStartDt(), duel.EventMatchEndDT(), duel.EventEndDt(), duel.EventRewardEndDt()};
}

Answer<bool> IsOnOrLeave() {
    return EventCommon::IsOnOrLeave(GetEventState(), "TXT_JD__00026", "TXT_JD__00027", Qm::SceneManager::Action::Reset, Qm::SceneNames::kHome,
                                    MessageDialog::Option::SpacedLeft());
}

Routine SetBg() {
    using Qm::BgManager;
    // If loading fails, the ground stays as it was.
    const auto blueprint = co_await Qm::Assets::LoadBlueprint(BUNDLE_PATH, "JDBGObj");
    if (blueprint) BgManager::Instance()->SetBg(Spawn(*blueprint), true, false, BgManager::Id::Basic);
}

Jewels GetJewels() {
    Jewels jewels{};
    std::size_t i = 0;
    // Goes by position: missing entries stay false, and those beyond the seventh are dropped.
    for (const auto jewel : Work::Mode().Jd().User().HasJewels()) if (i < jewels.size()) jewels[i++] = jewel.Value();
    return jewels;
}

JewelGain JewelGain::Of(const Qm::WorkData::Result::Mode::Jd::Jd::EndMatch::JewelRewardWork& reward) {
    JewelGain gain;
    // Without a valid jewel the gain stays at its defaults: jewel -1, no panel lit, not complete.
    if (!reward.Exists() || reward.JewelIndex() < 0 || reward.JewelIndex() >= MAX_JEWEL_NUM) return gain;
    gain.jewel = reward.JewelIndex();
    for (const auto jewel : reward.BeforeHasJewels())
        if (jewel.Index() < gain.panels.size() && jewel.Value()) gain.panels[jewel.Index()] = Panel::Has;
    Panel& won = gain.panels[std::size_t(gain.jewel)];
    // Must be read before the panel is overwritten below.
    const bool hadIt = won == Panel::Has, isRandom = reward.JewelCat() == CSDEF::JD::JEWEL_CAT::RANDOM;
    won = isRandom ? hadIt ? Panel::RandomOverlap : Panel::RandomGet : hadIt ? Panel::Overlap : Panel::Get;
    // Jewels 0 to 5 owned and 6 won leaves no panel at None, so the set is complete; a duplicate
    // won with all seven owned counts as complete too.
    gain.isComplete = std::ranges::count(gain.panels, Panel::None) == 0;
    return gain;
}

}    // namespace JDCommon
