// Key-frame clips: what a person's bones do, 30 frames a second.
#pragma once

#include "client/Client.h"
#include "engine/asset/Asset.h"

#include <span>

namespace anim3d {

class Skeleton;

inline constexpr float FrameRate = 30, Second2Frame = 30, Frame2Second = 0.033333335f;

// The place of n among frame numbers that rise: the last one at or before it, else the first.
template <class T, class F = std::identity>
std::size_t FindKey(std::span<const T> keys, int n, F frameOf = {}) {
    const auto after = std::ranges::upper_bound(keys, n, {}, frameOf);
    return std::size_t(std::max<std::ptrdiff_t>(after - keys.begin() - 1, 0));
}

// Touches nothing but its own numbers and the pose, so that several threads may play the same clip.
//
// m_curveTableOffsets has a record for each bone, back to back: flags; with F_HAVE_ROT where the values of its turn begin,
// the number of keys and their frames; with F_HAVE_POS the same for x, y and z, where a beginning of 0 is a missing curve.
// Without keys there is a value for each frame.
class Anim3DCore {
public:
    static constexpr float Data2Rot = 3.0518509e-05f, Data2Pos = 0.01f;
    static constexpr int F_HAVE_ROT = 1, F_HAVE_POS = 2;

    int m_startFrame = 0, m_endFrame = 0;
    std::vector<std::uint16_t> m_curveTableOffsets;
    std::vector<std::int16_t> m_curveTable;            // one of these three has the values
    std::vector<float> m_curveTableFloat;
    std::vector<std::uint16_t> m_curveTableHalfFloat;
    std::vector<std::uint16_t> m_infoData;             // three lists, each behind its count
    std::uint16_t m_hitIndex = 0, m_cancelIndex = 0, m_blendStartIndex = 0;
    RECORD(m_startFrame, m_endFrame, m_curveTableOffsets, m_curveTable, m_curveTableFloat, m_curveTableHalfFloat, m_infoData,
           m_hitIndex, m_cancelIndex, m_blendStartIndex)

    std::string name;
    std::shared_ptr<const Skeleton> BindPose;          // of bones without curves; without it they stay as they are

    void Prepare();                                    // after its fields were filled; an error if they don't fit together

    int FrameCount() const { return m_endFrame; }
    float Length() const { return float(m_endFrame) * Frame2Second; }
    void Play(float seconds, Skeleton& pose) const;

    // When a foot or hand touches the ball, from when on the motion may be cut off, and when the next may fade in.
    int HitInfoCount() const { return m_infoData[m_hitIndex]; }
    int HitInfoStartFrame(int no) const { return info(m_hitIndex, 3 * no); }
    int HitInfoStopFrame(int no) const { return info(m_hitIndex, 3 * no + 1); }
    int HitInfoTargetNo(int no) const { return info(m_hitIndex, 3 * no + 2); }
    int CancelInfoCount() const { return m_infoData[m_cancelIndex]; }
    int CancelInfoFrame(int no) const { return info(m_cancelIndex, no); }
    int BlendStartInfoCount() const { return m_infoData[m_blendStartIndex]; }
    int BlendStartInfoFrame(int no) const { return info(m_blendStartIndex, no); }

private:
    int info(int list, int word) const { return m_infoData.at(std::size_t(list + 1 + word)); }
    void check() const;

    template <class Values> void applyFrames(float frame, int n, Skeleton& pose) const;    // between two frames
    template <class Values> void applyFrame(int n, Skeleton& pose) const;
    template <class Values> void choose();

    std::size_t _bones = 0;
    void (Anim3DCore::*_applyFrames)(float, int, Skeleton&) const = nullptr;
    void (Anim3DCore::*_applyFrame)(int, Skeleton&) const = nullptr;
};

// The stored clip. Whoever wants to change its notes changes a copy of the core.
struct Anim3D : Asset {
    std::shared_ptr<Anim3DCore> Core;
};

}    // namespace anim3d
