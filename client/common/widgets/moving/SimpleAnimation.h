// Short scripted animations of widgets: numbers that count, rectangles that move, pictures that fade. Each is a routine for
// one of the caller's components:
//
//     Start(SimpleAnimation::CountUpNumber(EaseType::easeOutQuad, _plate, 1, 0, score, 0.3f, true, dicSEAnimLevelDefault));
//
// It waits for its delay, goes from one value to the other, and with `canSkip` a tap takes it to the end. `dicSE` names the
// sounds at its start, while it runs and at its end.
#pragma once

#include "client/Client.h"
#include "engine/data/Enum.h"
#include "engine/data/Geometry.h"

#include <map>

class NumberPlate;

namespace engine {
class CanvasGroup;
class Image;
class Text;
}

namespace SimpleAnimation {

// Only the quadratic and cubic ones and easeInOutBack have a curve here, all others are linear.
ENUM(EaseType, linear, easeInSine, easeOutSine, easeInOutSine, easeInQuad, easeOutQuad, easeInOutQuad, easeInCubic,
     easeOutCubic, easeInOutCubic, easeInQuart, easeOutQuart, easeInOutQuart, easeInQuint, easeOutQuint, easeInOutQuint,
     easeInExpo, easeOutExpo, easeInOutExpo, easeInCirc, easeOutCirc, easeInOutCirc, easeInBack, easeOutBack,
     easeInOutBack, easeInElastic, easeOutElastic, easeInOutElastic, easeInBounce, easeOutBounce, easeInOutBounce)

enum class SE_TIMING { NONE, START, ANIM, END };
using SoundTable = std::map<SE_TIMING, std::vector<std::string>>;

extern const SoundTable dicSEAnimLevelDefault, dicSEAnimEpDefault;     // what gauges sound like while they fill

Routine CountUpNumber(EaseType type, Ref<Text> text, float timeAnim, std::uint32_t valueStart, std::uint32_t valueEnd,
                      std::string format, float delay, bool canSkip, SoundTable dicSE = {});      // "{0} pt", or nothing
Routine CountUpNumber(EaseType type, Ref<NumberPlate> numberPlate, float timeAnim, std::uint32_t valueStart,
                      std::uint32_t valueEnd, float delay, bool canSkip, SoundTable dicSE = {});
Routine ChangeSize(EaseType type, Ref<Object> rect, float timeAnim, Vec2 valueStart, Vec2 valueEnd, float delay,
                   bool canSkip, SoundTable dicSE = {});
Routine ChangeScale(EaseType type, Ref<Object> rect, float timeAnim, Vec3 valueStart, Vec3 valueEnd, float delay, bool canSkip);
Routine Move(EaseType type, Ref<Object> rect, float timeAnim, Vec3 valueStart, Vec3 valueEnd, float delay, bool canSkip,
             SoundTable dicSE = {});
Routine Rotate(EaseType type, Ref<Object> rect, float timeAnim, Vec3 valueStart, Vec3 valueEnd, float delay, bool canSkip,
               SoundTable dicSE = {});                     // degrees
Routine AlphaFade(EaseType type, Ref<Image> image, float timeAnim, float valueStart, float valueEnd, float delay,
                  bool canSkip, SoundTable dicSE = {});
Routine AlphaFade(EaseType type, Ref<CanvasGroup> canvasGroup, float timeAnim, float valueStart, float valueEnd, float delay,
                  bool canSkip);

// What these are made of.
using Values = std::vector<double>;
double Easing(EaseType type, double t, double d);          // after t of d seconds; goes on beyond the end
Routine CalcAnim(EaseType type, float timeAnim, Values valueStart, Values valueEnd,
                 std::function<void(const Values&)> callback, bool canSkip);
void PlaySE(SE_TIMING timing, const SoundTable& dicSE);
void StopSE(SE_TIMING timing, const SoundTable& dicSE);
void StopSEAll();                          // for screens that skip or leave an animation

}    // namespace SimpleAnimation
