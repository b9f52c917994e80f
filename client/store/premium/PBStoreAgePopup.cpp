/*
 * Opens the age question, waits until it has closed, and reads the pushed button's id as the
 * AGE_STATE value.
 */
#include "client/store/premium/PBStoreAgePopup.h"

#include "client/framework/text/TextResources.h"

STORED(PBStoreAgePopup)

Answer<PBStorePurchase::AGE_STATE> PBStoreAgePopup::Ask() {
    open({.title = Qm::TextResources::GetText("TXT_ST__00020"), .message = Qm::TextResources::GetText("TXT_ST__AGE"), .isQuestion = true});
    co_await closing();
    co_return PBStorePurchase::AGE_STATE(PushedButtonId());
}
