#include "client/formation/FollowButton.h"

#include "client/framework/dialog/DialogManager.h"
#include "client/framework/text/TextResources.h"
#include "client/net/Net.h"
#include "client/net/commands/User.h"
#include "client/sound/Sound.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Pravel.h"
#include "client/workdata/nodes/Roots.h"
#include "client/workdata/nodes/Supporter.h"
#include "client/workdata/nodes/User.h"
#include "engine/ui/Button.h"

using Qm::DialogManager;
using Qm::TextResources::GetText;
using Qm::WorkData::Work;
using Qm::WorkData::Common::OtherUserWork;

STORED(FollowButton, _button)
HANDLERS(FollowButton, OnClickFollowUser)

bool IsSupportEnable(std::uint64_t userId) {
    using enum CSDEF::USER::SUPPORTER_STATE;
    const auto supporters = Work::Mode().Supporter();
    if (userId == Work::User().UserId()) return false;
    for (auto id : supporters.SupportUserIds()) if (id.Value() == userId) return false;
    const auto state = supporters.Users()[userId].SupporterState();
    return state != SUPPORT && state != BOTH;
}

OtherUserWork FollowButton::Opponent() { return Work::Result().Mode().Pravel().OtherUser(); }
void FollowButton::Setup() { _button->SetInteractable(IsSupportEnable(Opponent().UserId())); }

void FollowButton::OnClickFollowUser() {
    Tonvi::AudioManager::Play(Qm::SoundManager::SE_OK);
    Start(OpenSupportWindow(Opponent()));
}

Routine FollowButton::OpenSupportWindow(OtherUserWork user) {
    const auto dialogs = DialogManager::Instance();
    const std::uint64_t userId = user.UserId();
    if (!IsSupportEnable(userId)) {
        co_await dialogs->Tell("TXT_SL__00020", userId == Work::User().UserId() ? "TXT_TM__00149" : "TXT_TM__00150");
        co_return;
    }
    const auto isAgreed = std::make_shared<bool>();
    co_await dialogs->ShowSupportConfirm(user, true, {this, [isAgreed](int button) { *isAgreed = button == 1; }}, false, true);
    if (!*isAgreed) co_return;
    _button->SetInteractable(false);
    const auto reply = co_await Qm::Net::Request(Qm::Net::User::DoSupport{.UserId = userId});
    if (reply.HasError) _button->SetInteractable(true);
    else co_await dialogs->Tell("TXT_SL__00042", "TXT_SL__00043");
}
