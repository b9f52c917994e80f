// Whether everything that the game may need is loaded at once.
#pragma once

#include "client/boot/title/TitlePopupBase.h"

namespace engine { class Text; }

class TitleBulkDownloadPopup : public TitlePopupBase {
    COMPONENT(TitleBulkDownloadPopup, TitlePopupBase)

public:
    enum class Type { None = 0, NoLoad = 1, LoadNow = 2 };

    void Setup() override;
    void ShowDownloadSize(int downloadSizeFromServer);
    Type DownloadType() const { return Type(answer()); }

private:
    Ref<Object> RootDownloadSize;
    Ref<Text> TextDownloadSize, TextDownloadMessage;
    bool CalcDownloadSize = false;                 // another size than the server's is shown

    void OnClickBtnNoLoad();
    void OnClickBtnLoadNow();
    void OnClickBtnBack() override { OnClickBtnNoLoad(); }
};
