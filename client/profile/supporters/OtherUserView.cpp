/*
 * Fills one view with another user's name, level, emblem, badge and main card, all read from the
 * record during the call.
 */
#include "client/profile/supporters/OtherUserView.h"

#include "client/assets/pictures/PackAgents.h"
#include "client/cards/views/CardView.h"
#include "client/common/cards/CardNames.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/workdata/nodes/Card.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;

STORED(OtherUserView, _cardView, _emblem, _badge, _name, _level)

void OtherUserView::Show(const WorkData::Common::OtherUserWork& user) {
    _name->SetText(user.UserName());
    _level->SetText(Format(TextResources::GetText("TXT_SL__00038"), user.UserLevel()));
    ShowPicture(_emblem, TextureLoader::EmblemAgent::Load(user.EmblemId(), false));
    // Id 0 means no badge. The sprite is then emptied, since a view that is used again would
    // otherwise keep the badge of the user before.
    if (const auto badge = user.BadgeId()) ShowPicture(_badge, TextureLoader::BadgeAgent::Load(badge, true));
    else ShowSprite(_badge, {});
    _cardView->SetMasterCard(CardUtil::DisguiseCardId(user.MainCard().CardId(), true), user.MainCard().IsKira());
}

// Empties the card alone; texts and pictures stay until the next Show.
void OtherUserView::Clear() { _cardView->Clear(); }
