#include "client/profile/SupporterPopups.h"

#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/workdata/nodes/ClubSupporters.h"
#include "engine/text/Format.h"

using Qm::TextResources::GetText;

STORED(ClubSupportersInitDialogObj)
STORED(ClubSupportersResultYellDialog)
STORED(ClubSupportersSendYellPopup)

namespace {

std::string clubName(std::uint32_t clubId) { return std::string(Qm::MasterData::LeagueTeam[clubId].TeamName()); }

}    // namespace

void ClubSupportersInitDialogObj::Open() {
    open({.title = GetText("TXT_CS__YELL_TITLE"), .message = GetText("TXT_CS__YELL_FIRST")});
}

void ClubSupportersResultYellDialog::Open(std::uint32_t clubId, const Qm::WorkData::Result::Mode::ClubSupporters::YellWork& yell) {
    const auto text = Format(GetText("TXT_CS__YELL_RESULT"), yell.YellLevel(), yell.YellLevelBuff() / 10.0, yell.UserYellNum(),
                             yell.ClubYellNum());
    open({.title = GetText("TXT_CS__YELL_TITLE"), .message = clubName(clubId) + "\n" + text});
}

void ClubSupportersSendYellPopup::Open(std::uint32_t clubId, std::uint32_t, std::uint32_t yellPt, std::uint32_t yellLevel,
                                       std::uint32_t yellEffect) {
    const auto text = Format(GetText("TXT_CS__YELL_SEND"), yellPt, yellLevel, yellEffect / 10.0);
    open({.title = GetText("TXT_CS__YELL_TITLE"), .message = clubName(clubId) + "\n" + text, .isQuestion = true});
}
