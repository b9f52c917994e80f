/*
 * Shows the extra task of both teams in a versus match, with the points it brings. Init writes the
 * texts, hides them and loads the animation, whose events bring them out, the left side first and
 * then the right. setMarks puts the small pictures within the animation into the state that fits
 * each challenge. PlayVanim shows what Init has prepared.
 */
#include "client/assets/VanimLoader.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/text/TextResources.h"
#include "client/master/MasterData.h"
#include "client/master/tables/Match.h"
#include "client/match/playback/MatchData.h"
#include "client/match/scene/start/VanimMatchScreen.h"
#include "engine/text/Format.h"
#include "engine/ui/Text.h"

STORED(VanimMatchScreenVsChallenge, vanim, L, R, objL, tweenManagerR)

using MatchDataManager::IsMatchCorrect;
using Qm::MasterData;

void VanimMatchScreenVsChallenge::Side::SetUp(const VsChallenge& challenge, const char* name) const {
    const auto row = MasterData::VsChallenge[challenge.id];
    // Built just to work out the points and whether they are paid in items, by the same rules as
    // in the match data.
    const match::data::MatchChallengeTeamData worth{match::ChallengeID(challenge.id), challenge.apBase, challenge.apRate};
    const std::string points = Format("+{0}", worth.GetAp());
    // A factor below 2 multiplies nothing worth telling, so the text stays empty.
    textFullBp->SetText(challenge.fullBp >= 2 ? std::to_string(challenge.fullBp) : "");
    textName->SetText(Qm::TextResources::GetText(name));
    textContent->SetText(Format(row.Name(), row.NormaValue()));
    // The same points go into one of two texts, and the other is emptied.
    textAp->SetText(worth.IsItem() ? "" : points);
    textApItem->SetText(worth.IsItem() ? points : "");
}

// Takes the challenges by value: they are used again after the wait for the animation, when a
// caller's references might have ended.
Routine VanimMatchScreenVsChallenge::Init(VsChallenge challengeL, VsChallenge challengeR) {
    L.SetUp(challengeL, "TXT_VM__00048");
    R.SetUp(challengeR, "TXT_VM__00049");
    for (const auto& texts : {objL, tweenManagerR->Owner()}) texts->SetActive(false);
    const std::string name = IsMatchCorrect() ? "Match_ani_parm_preview4" : "Match_ani_parm_preview2";
    _vanim = co_await VanimLoader::Create(vanim, "qm/menu/match/vs/vs_mode_main_sub", name + "_vanim", name + "_info");
    if (_vanim) {
        _vanim->OnEvent("bonusTxt1").Add({this, [this](auto...) { objL->SetActive(true); }});
        _vanim->OnEvent("bonusTxt2").Add({this, [this](auto...) { showRight(); }});
        setMarks(challengeL, challengeR);
    } else {
        // Without an animation its events would never come, so both sides' texts are shown at
        // once.
        objL->SetActive(true), showRight();
    }
    vanim->SetActive(false);
}

// Seals, wristbands of those who pay with items, and full power. The animation for handicaps knows them by labels, the other
// one by frames.
void VanimMatchScreenVsChallenge::setMarks(const VsChallenge& left, const VsChallenge& right) {
    constexpr int SEALS = 5;
    const bool isCorrect = IsMatchCorrect();
    if (isCorrect) _vanim->GoToAndPlay("_root.mc_preview", "preview02");
    for (const auto& [number, challenge] : {std::pair(1, left), {2, right}}) {
        const auto mark = [&, number = number](const char* clip, const char* label, int value) {
            const std::string path = Format(isCorrect ? "_root.mc_preview.preview.{0}{1}" : "_root.{0}{1}", clip, number);
            if (isCorrect) _vanim->GoToAndStop(path, label + std::to_string(value));
            else _vanim->GoToAndStop(path, value);
        };
        const int seal = SEALS - MasterData::VsChallenge[challenge.id].VsSealId();
        // The seals count backwards. Id 1 gives 5 - 1 = 4, which is label "stmp4" or, as frames
        // start at 1, frame 5. Id 5 gives "stmp0" or frame 1.
        mark("stamp", "stmp", isCorrect ? seal : seal + 1);
        // State 1 is the one with the mark and 2 the one without, here and for full power.
        mark("misanga", "misa_", challenge.apRate ? 1 : 2);
        mark("fullpower", "full_", challenge.fullBp < 2 ? 2 : 1);
    }
}

// Reached through the second event, or straight from Init if there is no animation.
void VanimMatchScreenVsChallenge::showRight() {
    tweenManagerR->Owner()->SetActive(true);
    tweenManagerR->Run(true, true);
}

void VanimMatchScreenVsChallenge::PlayVanim() {
    vanim->SetActive(true);
    // The animation for handicaps has to be sent on from its root; the other one needs no more
    // than to be active.
    if (_vanim && IsMatchCorrect()) _vanim->GoToAndPlay(Vanim::ROOT, 2);
}
