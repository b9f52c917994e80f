// The tournaments that the player was in, each with its three best days when it's tapped.
#include "client/assets/pictures/PackAgents.h"
#include "client/framework/text/TextResources.h"
#include "client/framework/ui/ShowPicture.h"
#include "client/modes/tm2/Requests.h"
#include "client/modes/tm2/dialogs/Dialogs.h"
#include "client/workdata/WorkData.h"
#include "client/workdata/nodes/Common.h"
#include "client/workdata/nodes/Roots.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

using namespace Qm;
using TextResources::GetText;

namespace tm2 {

// One row of the list. Init must fill it before it is shown; afterwards taps only fold its best
// days in and out.
class DialogHistoryElementObj : public Component {
    COMPONENT(DialogHistoryElementObj, Component)

    Ref<Text> _TxtTitle, _TxtRank, _TxtScore;
    Ref<Image> _ImgMemento;
    Ref<Object> _objBestEp, _objFold;
    std::vector<Ref<Text>> _txtScores;

    void OnBtnClick() {
        _objBestEp->SetActive(!_objBestEp->IsOn());
        // Read after the switch: the mark is turned upside down while the days are open and
        // upright while they are closed.
        _objFold->Place().SetScale({1, _objBestEp->IsOn() ? -1.f : 1.f, 1});
    }

public:
    void Init(const WorkData::Result::Mode::Tm2::GetUserHistory::UserHistoryWork& cup);
};

// Setup blanks the dialog, and Fill adds the rows when the server has answered. Rows are copies of
// _ObjElement, which itself stays a pattern.
class DialogHistoryObj : public DialogBaseObj {
    COMPONENT(DialogHistoryObj, DialogBaseObj)

    Ref<ScrollView> _list;
    Ref<DialogHistoryElementObj> _ObjElement;
    Ref<Text> _TxtScoreBest;
    Ref<Object> _ObjNonData;

    Routine Setup() override;
    Routine Fill() override;
};

STORED(DialogHistoryElementObj, _TxtTitle, _TxtRank, _TxtScore, _ImgMemento, _objBestEp, _objFold, _txtScores)
HANDLERS(DialogHistoryElementObj, OnBtnClick)
STORED(DialogHistoryObj, _list, _ObjElement, _TxtScoreBest, _ObjNonData)

void DialogHistoryElementObj::Init(const WorkData::Result::Mode::Tm2::GetUserHistory::UserHistoryWork& cup) {
    constexpr std::uint32_t SPECIAL = 999;
    constexpr int JANUARY = 73;                            // of the texts for months
    const DateTime date = cup.QualifiersStartDt();
    // The months' texts are numbered in a row, so January gives TXT_CM__00073 and December
    // TXT_CM__00084. The number has two digits in every month, which is why the zeros before it
    // can be fixed.
    const std::string title = GetText("TXT_CM__000" + std::to_string(JANUARY + date.Month() - 1)) + " " + std::to_string(date.Year());
    _TxtTitle->SetText(cup.TmId() == SPECIAL ? Format(GetText("TXT_TM__00350"), title) : title);
    // A rank or score of 0 means that there is none, and dashes stand for it.
    _TxtRank->SetText(cup.BestRank() ? std::to_string(cup.BestRank()) : "---");
    _TxtScore->SetText(cup.BestTotalEpHiScore() ? std::to_string(cup.BestTotalEpHiScore()) : "---");
    ShowPicture(_ImgMemento, TextureLoader::EmblemAgent::Load(cup.ClubId(), false));
    _objBestEp->SetActive(false);
    // The server's best days count from 1, the texts from 0: the first text takes entry 1.
    for (std::size_t i = 0; i < _txtScores.size(); ++i) _txtScores[i]->SetText(std::to_string(cup.TopThreeDailyTotalScore()[i + 1].Value()));
}

Routine DialogHistoryObj::Setup() {
    _TxtScoreBest->SetText("");
    _ObjNonData->SetActive(false);
    co_return;
}

// The one that still runs isn't history yet.
Routine DialogHistoryObj::Fill() {
    const auto history = co_await ApiManager::GetUserHistory();
    bool isEmpty = true;
    for (const auto cup : history.UserHistories()) {
        // Both id and number must agree, as a running tournament may share its id with an earlier
        // one. Once its final results are being confirmed it is listed too.
        const auto now = WorkData::Work::Mode().Tm2().Taikais()[cup.TmId()];
        if (now.Exists() && now.TmNo() == cup.TmNo() && now.TmState() != CSDEF::TM2::STATE::FINALS_RESULT_CONFIRMATION) continue;
        const auto row = Spawn(*_ObjElement->Owner(), _list->Content());
        row->Get<DialogHistoryElementObj>()->Init(cup);
        // Switched on only after Init, so a copy of a hidden pattern doesn't appear with its
        // placeholder texts.
        row->SetActive(true);
        isEmpty = false;
    }
    if (history.Exists()) _TxtScoreBest->SetText(std::to_string(history.BestEpHiScoreOfAll()));
    // The note that there is no data needs an answer: if the request failed, neither the note nor
    // a best score appears. A history that holds only the running tournament counts as empty.
    _ObjNonData->SetActive(isEmpty && history.Exists());
}

}    // namespace tm2
