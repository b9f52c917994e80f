/*
 * Measures posing 22 skeletons, each blended from two motion clips. Clips are made from the
 * content's motion tables, read and prepared before the timed loop, which then only plays and
 * blends.
 */
#include "client/model3d/animation/Anim3DPlayer.h"
#include "engine/data/Json.h"
#include "standin/content/SourceFile.h"
#include "standin/content/models/Motion.h"
#include "tests/bench/Measure.h"

using namespace anim3d;

namespace {

// As in a match where everybody goes over from one motion to the next.
MEASURE(Pose22PlayersFromTwoClipsEach, 0.1ms) {
    const std::string folder = "content/models/";
    const content::Mover mover(content::Shape(content::ReadSource(folder + "person.shape.xml"), .4f), "boots");
    std::vector<Anim3DCore> clips;
    for (content::Rows row(content::ReadSource(folder + "motions.tsv")); row.Next();) {
        Read(clips.emplace_back(), ParseJson(content::MakeClip(row, content::ReadSource(folder + "motions/" + row.Text("keys") + ".motion.tsv"), mover)));
        clips.back().Prepare();
    }
    const Hierarchy hierarchy(mover.bones.size());
    std::vector<Skeleton> poses(22, Skeleton(hierarchy));
    Skeleton other(hierarchy);
    float time = 0;
    for (auto _ : state) {
        // Steps of 1/60 up to .6 go through about 36 different times before they repeat.
        time = Wrap(time + 1 / 60.f, .6f);
        for (std::size_t i = 0; i < poses.size(); ++i) {
            clips[i].Play(time, poses[i]);
            // The last pose, 21, plays clips 21 and 22, so the table must hold at least 23
            // motions. One spare skeleton serves all, since it's blended in before the next pose
            // overwrites it.
            clips[i + 1].Play(time, other);
            poses[i].Blend(other, poses[i], .3f);
        }
        benchmark::DoNotOptimize(poses.data());
    }
}

}    // namespace
