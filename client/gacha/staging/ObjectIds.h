// What the cut scenes of a draw call by numbers: things that stand below Objects, and moments.
#pragma once

namespace gacha {

enum TrackTargetObjectId {
    RemovePlayerAndBallEmitter = 0,
    SekibanStart = 1001,                               // the tablets rise
    Flag = 1024,
    BallEmitterStart = 1102,
    BallKick = 1103,
    BallHit = 2001,
    Ball = 2004,                                       // the way of the one that was kicked
    BallBure = 3007,                                   // what flies beside it: one for each other result
    Card = 6001,
    Start2DAnim = 6091,                                // the grade is drawn
    End2DAnim = 6092,
    KiraBehindCard = 7002,
    SkipOn = 90000,
    StadiumDispOn = 90002,
    StadiumDispOff = 90003,
    SlowOn = 90005,
    SlowOff = 90006,
    CutInHighGrade = 90007,                            // the ball shines
    CutInKira = 90008,                                 // a card of a high grade is announced
    CutInEnd = 90009,
    PostEffectFishEyeOn = 90100,                       // what the lens does to the picture: the next number ends it
    PostEffectVignetteChromaticOn = 90102,
    PostEffectMotionBlurOn = 90104,
    PostEffectCameraMotionBlurOn = 90106,
    PostEffectCameraMotionBlurOff = 90107,
    AnimatorPlay = 99969,                              // a state of the staging, by its name
    SoundPlay = 99970,
    SoundStop = 99980,
    FadeOut = 99998,
    FadeIn = 99999,
};

}    // namespace gacha
