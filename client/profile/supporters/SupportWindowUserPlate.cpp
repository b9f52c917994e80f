/*
 * Shows one user of a list with relation, league, last activity, tournament result and a button.
 * Setup fills in what stays fixed and ends in UpdateParam, which can be called again alone when
 * the relation changes. A tap on the button sends the user's id to the window given to Setup; the
 * plate itself changes nothing.
 */
#include "client/profile/supporters/SupportWindowUserPlate.h"

#include "client/assets/pictures/AtlasAgents.h"
#include "client/common/widgets/NumberPlate.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/tm2/MementoAgent.h"
#include "client/net/HxTime.h"
#include "client/profile/supporters/OtherUserView.h"
#include "client/profile/supporters/Supporting.h"
#include "client/sound/Sound.h"
#include "client/workdata/enums/League.h"
#include "client/workdata/enums/Tm2.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;
using namespace Qm::TextureLoader;

STORED(SupportWindowUserPlate, _user, _league, _relation, _frame, _tournament, _button, _tournamentRank, _lastSeen, _supporterNum, _buttonIcons, _frameDefault, _frameTournament, _memento)
HANDLERS(SupportWindowUserPlate, OnPlateButtonClicked)

std::string SupportWindowUserPlate::LastSeen(DateTime now, DateTime seen) {
    constexpr std::int64_t MINUTE = 60 * DateTime::SECOND, HOUR = 60 * MINUTE, MAX_DAYS = 999;
    // Whole units are counted, rounded down: 26 hours give 1 day, 90 minutes give 1 hour, 59
    // minutes stay minutes. Days stop at 999, and a time ahead of now gives 0 minutes.
    const std::int64_t away = now.Ticks - seen.Ticks;
    const auto [text, count] = away >= DateTime::DAY ? std::pair("TXT_SL__00002", std::min(away / DateTime::DAY, MAX_DAYS))
                             : away >= HOUR ? std::pair("TXT_SL__00001", away / HOUR)
                                            : std::pair("TXT_SL__00003", std::max<std::int64_t>(away / MINUTE, 0));
    return Format(TextResources::GetText(text), count);
}

void SupportWindowUserPlate::Setup(Ref<Object> window, const DataParam& data, bool isTournament) {
    const auto& user = data.userWork;
    _window = window;
    _userId = user.UserId();
    // Has to be set before UpdateParam, which chooses the relation icon by it.
    _isTournament = isTournament;
    _user->Show(user);
    _supporterNum->SetDispNum(user.SupporterNum());
    // The later of login and match counts as last seen.
    _lastSeen->SetText(LastSeen(HxTime::GetNowJST(), std::max(user.LastLoginDt(), user.LastMatchDt())));
    ShowPicture(_league, LeagueIconAgent::Load(CSDEF::LEAGUE::DIV(user.LeagueDivision())));
    // Needs a tournament id as well as the final stage; without both, the tournament part is
    // hidden and the rank left blank.
    const bool wasInFinal = user.LastTmId() && user.LastTmStage() == CSDEF::TM2::STAGE::FINAL;
    const auto memento = tm2::DataManager::GetMemento(tm2::STAGE::FINAL_FN, user.LastTmRank());
    _tournament->SetActive(wasInFinal);
    if (wasInFinal) ShowPicture(_memento, tm2::MementoAgent::Load(user.LastTmId(), user.LastTmNo(), memento, tm2::IMAGE::ICON));
    // In the final, rank 3 shows "3", and rank 0, no rank, shows "---".
    _tournamentRank->SetText(!wasInFinal ? "" : user.LastTmRank() ? std::to_string(user.LastTmRank()) : "---");
    // The frame is optional on a plate.
    if (_frame) _frame->SetSprite(isTournament ? _frameTournament : _frameDefault);
    UpdateParam(data, user.SupporterState());
}

void SupportWindowUserPlate::UpdateParam(const DataParam& data, CSDEF::USER::SUPPORTER_STATE state) {
    _state = state;
    ShowPicture(_relation, SupportStateIconAgent::Load(state, _isTournament));
    // Outside All, the button shows when mode and relation agree: Supporter with a supported user,
    // or NonSupporter with one who isn't. The comparison of two bools covers both cases.
    const bool hasButton = data.plateMode == PlateMode::All || (data.plateMode == PlateMode::Supporter) == Supporting::IsSupport(state);
    _button->SetActive(hasButton);
    // The icons must stand in the order of ButtonMode, so Join lights index 2. Without a button
    // all are off.
    for (std::size_t mode = 0; mode < _buttonIcons.size(); ++mode) _buttonIcons[mode]->SetEnabled(hasButton && mode == std::size_t(data.plateButtonMode));
}

void SupportWindowUserPlate::OnPlateButtonClicked() {
    // Without a receiver the tap is dropped before the sound.
    if (!_window || !_window->Get<ISupportWindowPlateNotify>()) return;
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    Send(_window, &ISupportWindowPlateNotify::OnPlateButtonClickedNotify, _userId);
}
