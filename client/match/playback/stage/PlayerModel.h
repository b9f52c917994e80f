// The model on a player's object, as playback needs it.
#pragma once

namespace model3d {

class IPlayerModel {
public:
    virtual ~IPlayerModel() = default;
    virtual bool IsFinished() const = 0;           // it's there
    virtual bool IsBusy() const = 0;               // it's being made
    virtual void CreateAsync() = 0;                // begins to
    virtual void SetLOD(int level) = 0;            // 0 has all its details
    virtual void SetCaptainMark() = 0;
};

}    // namespace model3d
