/*
 * Lights the icons of the jewels in a list, either at once or in an entrance where each grows from
 * nothing. Both ways first stop an entrance that still runs, so two never work on the icons
 * together.
 */
#include "client/modes/jewel/JDGemCaseObj.h"

#include "client/sound/Sound.h"
#include "engine/anim/Motion.h"

STORED(JDGemCaseObj, _gemIcons)

void JDGemCaseObj::Show(const JDCommon::Jewels& jewels) {
    _entry.Stop();
    for (std::size_t i = 0; i < _gemIcons.size(); ++i) _gemIcons[i]->SetActive(i < jewels.size() && jewels[i]);
}

void JDGemCaseObj::Enter(const JDCommon::Jewels& jewels) {
    Show({});
    _entry = Start(enter(jewels));
}

Routine JDGemCaseObj::enter(JDCommon::Jewels jewels) {
    // The pause follows index 1 and index 4 even where that jewel is missing, so seven icons come
    // in as rows 0-1, 2-4 and 5-6.
    constexpr double GEM_SETUP_LINE_WAIT_SEC = 0.2, GROW_SEC = 0.4;
    constexpr std::size_t ENDS_OF_ROWS[] = {1, 4};
    if (std::ranges::count(jewels, true)) Tonvi::AudioManager::Play(Qm::SoundManager::SE_RTG_RANK_FLASH01);
    for (std::size_t i = 0; i < std::min(jewels.size(), _gemIcons.size()); ++i) {
        if (jewels[i]) {
            _gemIcons[i]->SetActive(true);
            Scale(_gemIcons[i], Way::FROM, {.x = 0, .y = 0}, {.seconds = GROW_SEC, .ease = "easeOutBack"});
        }
        if (std::ranges::count(ENDS_OF_ROWS, i)) co_await Seconds(GEM_SETUP_LINE_WAIT_SEC);
    }
}
