/*
 * Run shows this object, starts play() and waits for it, then hides the object again. play()
 * builds matches from a copy of the record with the edits applied, and goes on until no settings
 * come back, a match ends without a value, or Back stops the routine.
 */
#include "client/tools/matchviewer/MatchView.h"

#include "client/match/playback/stage/MatchStageMan.h"
#include "client/tools/PlainMatch.h"
#include "client/tools/matchviewer/MatchParam.h"
#include "engine/device/Input.h"
#include "engine/ui/Text.h"

namespace match_viewer {

STORED(MatchView, _seedText)
HANDLERS(MatchView, Back)

Routine MatchView::Run() {
    Owner()->SetActive(true);
    _seedText->SetText(std::to_string(Param().mData.mSeed));
    _run = Start(play());
    co_await _run;
    Owner()->SetActive(false);
}

Routine MatchView::play() {
    // A copy, since ApplyTo writes into its target and mRecord is shared with the other pages.
    const auto record = std::make_shared<DravoInterface::drvInitData>(*Param().mRecord);
    const auto data = Param().mData;
    data.ApplyTo(*record);
    bool isWhole = true;
    while (isWhole) {                                  // with settings of its own each time
        const auto config = co_await tools::MatchConfigOf(record);
        if (!config) co_return;
        // ApplyTo lets mKira count in the parameters alone, so the look of the cards is set here,
        // on each new config.
        for (std::size_t side = 0; side < data.mTeams.size(); ++side)
            for (std::size_t no = 0; no < data.mTeams[side].mPlayers.size(); ++no)
                config->MatchData->TeamsData[side].PlayersData[no].Glitter = match::GlitterID(data.mTeams[side].mPlayers[no].mKira);
        isWhole = (co_await tools::PlayMatch(Owner(), config)).has_value();
    }
}

void MatchView::OnUpdate() {
    const auto stages = match::stage::MatchStageMan::Instance();
    _seedText->Owner()->SetActive(stages && stages->Initialized);
    if (Input::Fingers() >= 3) Back();
}

void MatchView::Back() {
    if (const auto stages = match::stage::MatchStageMan::Instance()) stages->Retire();
    _run.Stop();
}

}    // namespace match_viewer
