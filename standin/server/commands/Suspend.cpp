// What a player left open when the game was closed: a match to play on, or a choice that is still to be made.
#include "client/workdata/enums/Suspend.h"
#include "standin/server/Command.h"

namespace standin {

namespace {

using enum CSDEF::SUSPEND::CAT;

void resumeSuspend(Call& call) {
    const Value match = call.Notes["Match"], knacks = call.Notes["KnackChoice"], draw = call.Notes["GachaChoice"], road = call.Notes["RoadDraw"];
    call.Result["Mode.ResumeSuspend.SuspendCat"] = int(match.Exists() ? MATCH : knacks.Exists() ? SELECT_KNACK : draw.Exists() ? GACHA : road.Exists() ? RTG_GACHA : NONE);
    if (match.Exists()) {
        call.Result["StartMatch"] = match["Reply"];
        if (match["Before"].Exists()) call.Result["EndMatch.IsEmptyResultError"] = false;               // it's over, and will tell what it has brought
        else if (match["Until"].Exists()) call.Result["Mode.ResumeSuspend.ExpiryDt"] = match["Until"];      // it counts for nothing after that
    } else if (knacks.Exists()) {
        call.Result["Mode.Card.DoLimitBreak"] = knacks;
    } else if (draw.Exists()) {
        const Value shown = call.Result["Mode.Gacha.DoGacha.GachaDisp"];
        shown = draw["Shown"];
        const bool isLate = engine::DateTime::Parse(draw["Until"].Text()) <= call.Now;
        shown["IsConfirmedRetryDlg"] = !isLate;
        shown["IsExpiredToRetry"] = isLate;
    } else if (road.Exists()) {
        call.Result["Mode.Rtg.EndMatch"] = road;
    }
}

}    // namespace

const Commands SUSPEND{
    {"mode.ResumeSuspend", resumeSuspend},
};

}    // namespace standin
