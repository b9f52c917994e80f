// What the pages of the match viewer share while it's open.
#pragma once

#include "client/tools/matchviewer/MatchViewerData.h"

namespace match_viewer {

struct MatchParam {
    static inline std::unique_ptr<MatchParam> Instance;

    bool IsValid = false;                              // a dump is selected
    bool IsOrigin = false;                             // it's that of a match: nothing is stored with it
    std::string mSelectName;                           // its file
    std::shared_ptr<const DravoInterface::drvInitData> mRecord;                // what it holds
    MatchViewerData mData;                             // with all that has been changed since

    std::size_t mCurrentSide = 0, mSelectIconIndex = 0;                        // the team and the player that are edited

    MatchViewerData::Team& CurrentTeam() { return mData.mTeams.at(mCurrentSide); }
    MatchViewerData::Player& CurrentPlayer() { return CurrentTeam().mPlayers.at(mSelectIconIndex); }
    void Save() const;                                 // the edits of a copy
};

inline MatchParam& Param() { return *MatchParam::Instance; }

}    // namespace match_viewer
