// Has the cut-in shown that belongs to what happens.
#include "client/match/hud/MatchPanelMan.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchEventMan.h"
#include "client/match/playback/MatchStats.h"

namespace match::panel {

namespace {

struct MatchPanelCutInManConfig : MatchPanelConfig {
    std::string KickOff, Foul, Offside, ThrowIn, CornerKick, FreeKick, PenaltyKick, HalfTime, TimeUp, AdditionalTime, PenaltyShootout, GoalKick;
    RECORD_ON(MatchPanelConfig, KickOff, Foul, Offside, ThrowIn, CornerKick, FreeKick, PenaltyKick, HalfTime, TimeUp, AdditionalTime,
              PenaltyShootout, GoalKick)
};

// 45 * 60 = 2700. Additional time is announced when the time told is exactly this, whichever half
// it is.
constexpr int HALF_SECONDS = 45 * 60;

// Turns match events into ids of cut-ins and passes them to MatchPanelMan. The ids come from the
// config; an empty one, from the config or from a cause that has no cut-in, shows nothing.
class CutInManPanel : public IPanel {
public:
    explicit CutInManPanel(const MatchPanelCutInManConfig& config) : _config(config) {
        const auto hub = MatchEventMan::GetInstance();
        // The handlers capture this, so their holds are kept in the panel and go when it goes.
        _heard = {hub->OnSetplayStarted.Listen([this](PlayerID, CSDEF::MATCH::SETPLAY cause) { start(ofSetplay(cause)); }),
                  hub->OnOutOfPlayStarted.Listen([this](playback::OutOfPlayCause cause) { start(ofOutOfPlay(cause)); }),
                  hub->OnTimeChanged.Listen([this](defines::MatchHalf, int time) { if (time == HALF_SECONDS) start(_config.AdditionalTime); }),
                  hub->OnSkipStateChanged.Listen([this](bool skips) { _showCutIn = !skips; })};
        SetEnable(true);
    }

private:
    // What happens while the match skips is dropped, not shown afterwards.
    void start(const std::string& id) const {
        if (_showCutIn && !id.empty()) MatchPanelMan::ShowCutIn(id);
    }

    std::string ofSetplay(CSDEF::MATCH::SETPLAY cause) {
        using enum CSDEF::MATCH::SETPLAY;
        switch (cause) {
        case KICKOFF: return _config.KickOff;
        case THROWIN: return _config.ThrowIn;
        case CK: return _config.CornerKick;
        case GK: return _config.GoalKick;
        case FK_DIRECT: case FK_INDIRECT: return _config.FreeKick;
        case PK: return _config.PenaltyKick;
        // Only the first PK_MATCH gets an id. The flag is set even if start() then shows nothing
        // because of skipping.
        case PK_MATCH: return std::exchange(_penaltyShootoutShown, true) ? "" : _config.PenaltyShootout;
        default: return "";
        }
    }

    std::string ofOutOfPlay(playback::OutOfPlayCause cause) const {
        using enum playback::OutOfPlayCause;
        switch (cause) {
        case Foul: return _config.Foul;
        case Offside: return _config.Offside;
        case Timeup1stHalf: return _config.HalfTime;
        // A match that ended early by reaching its goal gets no time-up cut-in.
        case Timeup2ndHalf: return endedEarly() ? "" : _config.TimeUp;
        default: return "";
        }
    }

    // Some matches are over once their goal is reached.
    static bool endedEarly() {
        const auto& common = MatchCommon::Common();
        // Both are needed: the match must allow the interruption, which is off unless configured,
        // and the goal must be achieved.
        return common.Config->GetBool(false, "match/playback/MayInterrupt") && common.Stats->Stats.matchEndEvent.bAchieved;
    }

    const MatchPanelCutInManConfig _config;
    bool _showCutIn = true, _penaltyShootoutShown = false;
    std::vector<HubEvent<>::Hold> _heard;
};

// Its initialiser registers the config and its panel, so that CreatePanel() can find them by the
// config's class.
const bool KNOWN = AddPanel<MatchPanelCutInManConfig, CutInManPanel>();

}    // namespace

}    // namespace match::panel
