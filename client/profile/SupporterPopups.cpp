#include "client/profile/SupporterPopups.h"

#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/ClubSupporters.h"
#include "engine/text/Format.h"

using Qm::TextResources::GetText;

STORED(SupportConfirmPopup)
STORED(ClubSupportersInitDialogObj)
STORED(ClubSupportersResultYellDialog)
STORED(ClubSupportersSendYellPopup)

namespace {

std::string clubName(std::uint32_t clubId) { return std::string(Qm::MasterData::LeagueTeam[clubId].TeamName()); }

}    // namespace

void SupportConfirmPopup::Open(const Qm::WorkData::Common::OtherUserWork& user, bool isSupport, bool isTournament) {
    open({.title = GetText(isSupport ? "TXT_SL__SUPPORT_TITLE" : "TXT_SL__RELEASE_TITLE"),
          .message = Format("{0}\n{1}  Lv.{2}", user.TeamName(), user.UserName(), user.UserLevel()),
          .isQuestion = true,
          .isTournament = isTournament});
}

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
