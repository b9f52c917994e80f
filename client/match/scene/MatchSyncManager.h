// Lets a match begin at the moment that the server names, so that two players can watch it together. If that fails the match
// is played all the same, without what needs the other one.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"
#include "client/workdata/enums/Errors.h"

namespace Qm {

class MatchSyncManager : public SingletonBehaviour<MatchSyncManager> {
    COMPONENT(MatchSyncManager, Component)

    int _StepNo = 1;                                   // sent with each question
    bool _IsSync = false, _IsSyncFailed = false, _IsSyncNecessary = false;
    float _TimeInterval = 0;                           // seconds between two questions
    double _TimeLimit = 0, _Time = 0;                  // that the server grants for loading, and how much of it has gone
    bool _IsUpdateTime = false;
    Running _run;

    void OnCreated() override { SetupUniqueComponent(); }
    void OnStart() override;
    void OnUpdate() override;
    void OnErrorDialogSelected(CSDEF::ERRORS::ERROR_DIALOG_BTN_MODE button);
    Routine sync();
    Routine requestPolling();

public:
    Routine SetUp(bool isSyncNecessary);               // for a new match
    void Release();                                    // the match is left
    void StartSync();                                  // if this match needs it, and unless it runs
    bool IsSync() const { return _IsSync; }
    bool IsSycFailed() const { return _IsSyncFailed; }
    void OnSyncFailed() { _IsSyncFailed = true; }      // somebody else found out
    double GetTimeRest() const { return std::max(0.0, _TimeLimit - _Time); }
    double GetTimeLimit() const { return _TimeLimit; }
};

}    // namespace Qm
