/*
 * Opens the question, waits until it has closed, and casts the pushed button's id, so button ids
 * and SelectType must agree.
 */
#include "client/store/premium/PBStoreBPSelectPopup.h"

#include "client/framework/text/TextResources.h"

STORED(PBStoreBPSelectPopup)

Answer<PBStoreBPSelectPopup::SelectType> PBStoreBPSelectPopup::Ask() {
    open({.title = Qm::TextResources::GetText("TXT_ST__00004"), .message = Qm::TextResources::GetText("TXT_ST__BP_SELECT"), .isQuestion = true});
    co_await closing();
    co_return SelectType(PushedButtonId());
}
