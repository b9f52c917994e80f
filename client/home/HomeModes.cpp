/*
 * Fills the home screen's panels for the tournament and for the mirrored season, and leads to
 * their scenes. Both checks read the first tournament through shownTaikai, the tournament's panel
 * to pick its mark and text, the season's to learn whether its own status may show. checkTaikai
 * loads the configuration that this reading needs, so it has to finish before CheckPravel. Each
 * panel keeps one running countdown, which it stops before writing a new text.
 */
#include "client/home/HomeModes.h"

#include "client/framework/scene/SceneManager.h"
#include "client/framework/scene/SceneNames.h"
#include "client/framework/text/TextResources.h"
#include "client/home/MainHomeBaseObj.h"
#include "client/home/matchmenu/MTDataManager.h"
#include "client/modes/tm2/Tournament.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Pravel.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Tm2.h"
#include "engine/ui/Text.h"

using namespace Qm;
using WorkData::Work, TextResources::GetText;
using Action = SceneManager::Action;

STORED(HomeTaikai, _objTaikaiComingSoon, _objTaikaiNormal, _objTaikaiCountDown, _objTaikaiFes, _txtTaikaiCountDown, _txtTaikaiStatus,
       _objTaikaiStatusRoot, _objTaikaiStatusRootSpecial)
HANDLERS(HomeTaikai, OnClickTaikaiResult, OnClickTaikaiPrev)
STORED(HomePravel, _objPravel, _objPravelStatusRoot, _txtPravelStatus)
HANDLERS(HomePravel, OnClickPravel)

namespace {

constexpr Color SPECIAL{1, 1, 183 / 255.f}, NORMAL{183 / 255.f, 218 / 255.f, 1};
constexpr std::uint32_t LAST_SECTION = 42;

std::optional<tm2::HomeData> shownTaikai() {
    for (auto taikai : Work::Mode().Tm2().Taikais()) {
        // Returns in the first round, so only the first tournament counts. Calling this also makes
        // it the current one in tm2::DataManager; with none, that id stays as it was.
        tm2::DataManager::Id = taikai.TmId();
        return tm2::ConfigManager::GetHomeData(taikai.TmId(), taikai.TmNo());
    }
    return {};
}

// One guard for the whole home screen, found by going up, so the part must lie below a
// MainHomeBaseObj.
TapGuard& guardOf(const Component& part) { return part.Owner()->GetAbove<MainHomeBaseObj>()->TapButtons; }

}    // namespace

// ---- The tournament ------------------------------------------------------------------------------------------------

void HomeTaikai::hideMarks() {
    for (auto mark : {_objTaikaiComingSoon, _objTaikaiNormal, _objTaikaiCountDown, _objTaikaiFes}) mark->SetActive(false);
}

Routine HomeTaikai::checkTaikai() {
    co_await tm2::ConfigManager::Load();
    const auto shown = shownTaikai();
    // Done after the wait, so the old marks stay up while the configuration loads. The countdown
    // is stopped before the texts are emptied, or it could write into them again.
    hideMarks();
    (void)_countDown.Stop();
    for (auto text : {_txtTaikaiCountDown, _txtTaikaiStatus}) text->SetText("");
    if (shown) {
        const auto tell = [&](Ref<Object> mark, Ref<Text> text) {
            mark->SetActive(true);
            text->SetText(GetText(shown->TextId));
            const char* fromThenOn = shown->State == tm2::STATE::PERIOD ? "TXT_TM__HOME_PAUSE" : MTDataManager::ON_NOW;
            // Without a date the plain text set above stays. With one, the countdown takes over
            // the same text and passes to fromThenOn when the time is up.
            if (shown->Date != DateTime()) _countDown = Start(MTDataManager::ShowTimeUntil(text, shown->Date, GetText(shown->TextId), fromThenOn));
        };
        if (shown->Icon == tm2::HOME_ICON::NORMAL) _objTaikaiNormal->SetActive(true);
        if (shown->Icon == tm2::HOME_ICON::STATUS) tell(_objTaikaiFes, _txtTaikaiStatus);
        if (shown->Icon == tm2::HOME_ICON::COUNT_DOWN) tell(_objTaikaiCountDown, _txtTaikaiCountDown);
    }
    const bool isSpecial = shown && shown->IsSpecial;
    _objTaikaiStatusRoot->SetActive(!isSpecial);
    _objTaikaiStatusRootSpecial->SetActive(isSpecial);
    _txtTaikaiStatus->SetColor(isSpecial ? SPECIAL : NORMAL);
}

void HomeTaikai::OnClickTaikaiResult() {
    if (!guardOf(*this).Take()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    for (auto taikai : Work::Mode().Tm2().Taikais()) {
        tm2::DataManager::SetOutFor(taikai.TmId());
        // Leaves with the first tournament; the dialog below is reached only when the list is
        // empty.
        return SceneManager::Instance()->RequestScene(Action::Ahead, SceneNames::kTM2Top);
    }
    Start(tm2::Dialogs::ShowLevelLimit());
}

void HomeTaikai::OnClickTaikaiPrev() {
    if (guardOf(*this).Take()) Start(tm2::Dialogs::ShowHistory());
}

// ---- The mirrored season -------------------------------------------------------------------------------------------

void HomePravel::OnCreated() { _objPravel->SetActive(false); }

Routine HomePravel::CheckPravel() {
    const auto pravel = Work::Mode().Pravel();
    if (!pravel.Schedule().IsOpen()) co_return;
    // Its state is told only once the tournament is over.
    const bool hasTaikai = Work::Mode().Tm2().Taikais().Exists();
    const auto shown = hasTaikai ? shownTaikai() : tm2::HomeData();
    // A tournament in any state but END hides the status, while the panel itself still appears.
    // Without one, the state of a default HomeData decides.
    const bool hasStatus = !shown || shown->State == tm2::STATE::END;
    _objPravel->SetActive(true);
    _objPravelStatusRoot->SetActive(hasStatus);
    if (!hasStatus) co_return;

    (void)_countDown.Stop();
    const auto end = pravel.Schedule().BatEndDate();
    if (end != DateTime()) _countDown = Start(MTDataManager::ShowTimeUntil(_txtPravelStatus, end, GetText("TXT_PRAVEL__00001"), "TXT_PRAVEL__00004"));
    const auto state = pravel.State();
    // Later lines overrule earlier ones. A Sec of 42 gives the text 00002, 43 gives 00003, and
    // FINISHED puts 00004 over either; a Sec of 0 sets nothing here.
    if (state.Sec()) _txtPravelStatus->SetText(GetText("TXT_PRAVEL__00002"));
    if (state.Sec() > LAST_SECTION) _txtPravelStatus->SetText(GetText("TXT_PRAVEL__00003"));
    if (state.State() == CSDEF::PRAVEL::STATE::FINISHED) _txtPravelStatus->SetText(GetText("TXT_PRAVEL__00004"));
}

void HomePravel::OnClickPravel() { SceneManager::Instance()->RequestScene(Action::Ahead, SceneNames::kPravelMain); }
