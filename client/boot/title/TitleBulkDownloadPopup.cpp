/*
 * Offers a choice between loading now and not loading; the size block stays hidden from Setup()
 * until ShowDownloadSize() fills it in and shows it.
 */
#include "client/boot/title/TitleBulkDownloadPopup.h"

#include "client/framework/text/TextResources.h"
#include "client/sound/Sound.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

using namespace Qm;

STORED(TitleBulkDownloadPopup, RootDownloadSize, TextDownloadSize, TextDownloadMessage, CalcDownloadSize)
HANDLERS(TitleBulkDownloadPopup, OnClickBtnNoLoad, OnClickBtnLoadNow)

void TitleBulkDownloadPopup::Setup() {
    TitlePopupBase::Setup();
    RootDownloadSize->SetActive(false);
}

// Does nothing when CalcDownloadSize is set, so the size block stays as it is. A negative size
// from the server is shown as 0.
void TitleBulkDownloadPopup::ShowDownloadSize(int downloadSizeFromServer) {
    if (CalcDownloadSize) return;
    TextDownloadMessage->SetText(TextResources::GetText("TXT_TITLE__EST_DATASIZE1"));
    TextDownloadSize->SetText(Format(TextResources::GetText("TXT_TITLE__EST_DATASIZE2"), std::max(downloadSizeFromServer, 0)));
    RootDownloadSize->SetActive(true);
}

void TitleBulkDownloadPopup::OnClickBtnNoLoad() { answer(int(Type::NoLoad), SoundManager::SE_OK); }
void TitleBulkDownloadPopup::OnClickBtnLoadNow() { answer(int(Type::LoadNow), SoundManager::SE_OK); }
