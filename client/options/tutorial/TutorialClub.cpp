// How a new player's club comes about: his name, a league, one of its clubs, and a last look.
#include "client/assets/pictures/PackAgents.h"
#include "client/common/widgets/Extensions.h"
#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/Kinsoku.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/BgManager.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Card.h"
#include "client/master/tables/Match.h"
#include "client/options/tutorial/TutorialMainBaseObj.h"
#include "client/profile/ChoiceList.h"
#include "client/profile/Clubs.h"
#include "client/profile/KitPlayer.h"
#include "client/profile/NameInput.h"
#include "client/sound/Sound.h"
#include "client/storage/LocalSaveData.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

using namespace Qm;
using Saved = LocalSaveData;

namespace {

struct Kits { std::uint32_t home, away; };

// A club wears what it wore last.
Kits kitsOf(const MasterLeagueTeam& team, int season) {
    Kits kits{team.TeamUniformHome(), team.TeamUniformAway()};
    // Two passes: the first finds the latest season up to the given one, the second takes the kits
    // of that season. With kits of 2018, 2019 and 2021 and season 2020, those of 2019 are taken.
    // If there are none, the two ids from the team's own row stay.
    int latest = 0;
    const auto isOf = [&](const MasterTeamUniform& kit) { return std::uint32_t(kit.TeamId()) == std::uint32_t(team.Id()) && kit.SeasonYear() <= season; };
    for (const auto kit : MasterData::TeamUniform) if (isOf(kit)) latest = std::max(latest, kit.SeasonYear());
    for (const auto kit : MasterData::TeamUniform) {
        if (!isOf(kit) || kit.SeasonYear() != latest) continue;
        const auto id = std::uint32_t(kit.UniformId());
        // Number 1 is the home kit and 2 the away kit. Another number is logged and skipped, and a
        // side that isn't found keeps the id from the team's row.
        switch (MasterData::Uniform[id].UniformNo()) {
            case 1: kits.home = id; break;
            case 2: kits.away = id; break;
            default: LogError({}, std::to_string(id) + " UniformNo is not format, Please 1(home) or 2(away)");
        }
    }
    return kits;
}

}    // namespace

// The argument is the step already done, and the page shown is the one for what comes next: after
// MATCH the name, after TEAM_NAME the league, after UNIFORM the clubs, after EMBLEM the last look.
// Pages are counted from MATCH, so _pages has to follow the order of PROGRESS, and _masks needs an
// entry for each page.
void TutorialMainBaseObj::ChangeSettingWindowByMode(PROGRESS done) {
    using enum PROGRESS;
    const auto page = std::size_t(int(done) - int(MATCH));
    for (std::size_t i = 0; i < _pages.size(); ++i) {
        _pages[i]->SetActive(i == page);
        _masks[i]->SetActive(i != page);
    }
    _objPrev->Owner()->SetActive(done != MATCH);
    // The pages of leagues and clubs have no OK button: a tap on an entry there moves on by
    // itself.
    _objOkNext->Owner()->SetActive(done == MATCH || done == EMBLEM);
    _txtOkNext->SetText(TextResources::GetText(done == EMBLEM ? "TXT_TU__00033" : "TXT_TU__00025"));
    if (done == MATCH) BgManager::Instance()->SetBg(BgManager::Id::Basic, true);
    if (done == UNIFORM) showClubs();
    if (done == EMBLEM) ShowConfirm();
    keep(done);
}

// Leaves the present page. Besides the button, OnClickDivision and onClub call it, and they must
// have set their selection before, as it is saved here.
void TutorialMainBaseObj::OnClickOkNext() {
    using enum PROGRESS;
    if (!_busy.IsFree()) return;
    // createUser plays the sound itself, so this case returns before the one below.
    if (_nowProgress == EMBLEM) {
        Start(createUser());
        return;
    }
    Tonvi::AudioManager::Play(SoundManager::SE_OK);
    if (_nowProgress == MATCH) {
        Start(checkName());
    } else if (_nowProgress == TEAM_NAME) {
        Saved::SaveLeagueDivision(_selectLeagueDivision);
        ChangeSettingWindowByMode(UNIFORM);
    } else if (_nowProgress == UNIFORM) {
        Saved::SaveTeamEmblemId(_selectEmblemId);
        ChangeSettingWindowByMode(EMBLEM);
    }
}

void TutorialMainBaseObj::OnClickPrev() {
    using enum PROGRESS;
    // On the name page, the first one, there is nothing to go back to. From EMBLEM the way leads
    // to UNIFORM, one value less; what was saved on the later page stays until it is chosen again.
    if (!_busy.IsFree() || !_objTeamSetting->IsActive() || _nowProgress < TEAM_NAME || _nowProgress > EMBLEM) {
        Tonvi::AudioManager::Play(SoundManager::SE_NG);
        return;
    }
    Tonvi::AudioManager::Play(SoundManager::SE_CANCEL);
    ChangeSettingWindowByMode(PROGRESS(int(_nowProgress) - 1));
}

// ---- The name ------------------------------------------------------------------------------------------------------

Routine TutorialMainBaseObj::checkName() {
    // Held until the coroutine ends, so that neither OK nor back can change the page during the
    // check.
    const auto busy = _busy.Take();
    if (!co_await _name->Check()) co_return;
    Saved::SaveUserName(_name->Name());
    ChangeSettingWindowByMode(PROGRESS::TEAM_NAME);
}

Routine TutorialMainBaseObj::OnClickWarning() {
    co_await DialogManager::Instance()->Tell("TXT_TU__00041", "TXT_TU__00040");
}

// ---- League and club -----------------------------------------------------------------------------------------------

void TutorialMainBaseObj::OnClickDivision(int division) {
    if (_nowProgress != PROGRESS::TEAM_NAME) return;   // a second finger
    _selectLeagueDivision = division;
    OnClickOkNext();
}

void TutorialMainBaseObj::showClubs() {
    // The pictures are matched by name: one is shown if its name contains the number of the chosen
    // division.
    for (const auto picture : _imgSelectClubSetting->Children())
        picture->SetActive(picture->Name().find(std::to_string(_selectLeagueDivision)) != std::string::npos);
    Clubs::Offer(_clubs, _selectLeagueDivision);
}

void TutorialMainBaseObj::onClub(Ref<ChoiceEntry> entry) {
    if (!_busy.IsFree() || _nowProgress != PROGRESS::UNIFORM) return;
    // The entry's id is a key of LeagueTeam and is also saved as the emblem id. ShowConfirm relies
    // on this when it looks up the team by the saved emblem.
    const auto team = MasterData::LeagueTeam[entry->Id];
    const auto [home, away] = kitsOf(team, Clubs::CurrentSeason());
    _selectEmblemId = int(entry->Id);
    // Kits and name must be saved before OnClickOkNext, since that opens the last page, which
    // reads them back from the device.
    Saved::SaveHomeUniformId(int(home));
    Saved::SaveAwayUniformId(int(away));
    Saved::SaveTeamNameLong(std::string(team.TeamName()));
    OnClickOkNext();
}

// ---- A last look ---------------------------------------------------------------------------------------------------

void TutorialMainBaseObj::ShowConfirm() {
    // A negative value means that nothing was chosen. It becomes 0 here; converted directly, -1
    // would turn into 4294967295.
    const auto id = [](int saved) { return std::uint32_t(std::max(saved, 0)); };
    _players.at(0)->Show({.UniformId = id(Saved::LoadHomeUniformId()), .SocksUniformId = id(Saved::LoadHomeSocksId()),
                          .MainColorId = id(Saved::LoadHomeUniformMainColorId()), .SubColorId = id(Saved::LoadHomeUniformSubColorId())});
    _players.at(1)->Show({.UniformId = id(Saved::LoadAwayUniformId()), .SocksUniformId = id(Saved::LoadAwaySocksId()),
                          .MainColorId = id(Saved::LoadAwayUniformMainColorId()), .SubColorId = id(Saved::LoadAwayUniformSubColorId())});
    // The player can go back and choose another club, so an earlier load is stopped before it can
    // put its emblem over the new one.
    _loadingEmblem.Stop();
    _loadingEmblem = Start(loadEmblem());
    // This line shows the player's name; the club's own name goes into _txtTeamName.
    _txtConfirmTeamNameLong->SetText(Saved::LoadUserName());
    const auto team = MasterData::LeagueTeam[Saved::LoadTeamEmblemId()];
    _txtTeamName->SetText(std::string(team.TeamName()));
    _txtTeamInfo->SetText(std::string(team.TeamInfo()));
}

Routine TutorialMainBaseObj::loadEmblem() {
    ExtImage::SetSpriteAndEnabled(_imgConfirmEmblemIcon, co_await TextureLoader::EmblemAgent::Load(std::uint32_t(Saved::LoadTeamEmblemId()), true));
}
