/*
 * Puts a yes-or-no question about one user into a popup and shows that user in it through
 * OtherUserView.
 */
#include "client/profile/supporters/SupportConfirmPopup.h"

#include "client/framework/text/TextResources.h"
#include "client/profile/supporters/OtherUserView.h"
#include "client/workdata/nodes/Card.h"

using Qm::TextResources::GetText;

STORED(SupportConfirmPopup, _user)

void SupportConfirmPopup::Open(const Qm::WorkData::Common::OtherUserWork& user, bool isSupport, bool isTournament) {
    // isSupport picks title and message together, so the two always speak of the same action.
    open({.title = GetText(isSupport ? "TXT_SL__00020" : "TXT_SL__00032"),
          .message = GetText(isSupport ? "TXT_SL__00033" : "TXT_SL__00031"),
          .isQuestion = true,
          .isTournament = isTournament});
    _user->Show(user);
}
