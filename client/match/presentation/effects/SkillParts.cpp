// Parts of effects that know whose skill they show.
#include "client/match/hud/cards/PlayerCard.h"
#include "client/match/playback/MatchCommon.h"
#include "client/match/playback/MatchData.h"
#include "client/match/playback/MatchStats.h"
#include "client/match/playback/MatchUtil.h"
#include "client/match/playback/Pitch.h"
#include "client/match/playback/stage/MatchStageMan.h"
#include "client/match/presentation/effects/MatchSkillMan.h"
#include "client/model3d/animation/Skeleton.h"
#include "engine/model/MeshRenderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace match::effect {

namespace {

// An effect that no skill has brought belongs to the player on whom it stands.
PlayerID playerAbove(Ref<Object> effect) {
    // Starts with the effect itself and goes up, so the nearest player wins. It relies on players'
    // objects bearing the names that Util::PlayerName gives. Where none is found, the result isn't
    // valid, and callers must ask.
    for (auto above = effect; above; above = above->Parent())
        for (int i = 0; i < defines::SIDE_NUM * defines::MEMBER_NUM; ++i)
            if (const auto player = PlayerID::OfIndex(i); above->Name() == Util::PlayerName(player)) return player;
    return {};
}

// How often an interval has passed since then.
int ticksSince(double start, float interval) { return interval > 0 ? int((MatchTime::time - start) / double(interval)) : 0; }

}    // namespace

// ---- What is left behind -------------------------------------------------------------------------------------------

// Leaves copies of the player, as he stands at that moment, that fade.
class MatchEffectAfterImageComponent : public Component, public skill::ISkillPart {
    // OnUpdate decides when a copy is due and whose it is, leave makes it and gives it his pose,
    // and the updater passed to CreateAfterImage then shows, colours and ends it.
    COMPONENT(MatchEffectAfterImageComponent, Component)

    std::shared_ptr<Blueprint> AfterImage;             // a body on his bones
    // Names the bones whose pose is copied. Without it no copies are left.
    std::shared_ptr<anim3d::Anim3DHrc> AfterImageSkeleton;
    // Seconds between copies; at 0 or below ticksSince stays at 0.
    float AfterImageIntervalTime = 0.1F;
    Color StartColor, EndColor;
    float StartTime = 0, FadeTime = 0.5F;              // unseen until then; gone after that

    // Told by SetSkill; as long as it isn't valid, the player is looked for above the effect.
    PlayerID _player;
    double _startTime = 0;
    int _tick = 0;

    void OnEnabled() override { _startTime = MatchTime::time; }
    void OnUpdate() override {
        const int tick = ticksSince(_startTime, AfterImageIntervalTime);
        // Leaves at most one copy a frame: if a long frame takes the count from 0 to 3, that is
        // still one, since the player has only one pose to copy.
        if (std::exchange(_tick, tick) == tick) return;
        const PlayerID player = _player.IsValid() ? _player : playerAbove(Owner());
        const auto person = player.IsValid() ? MatchCommon::Common().Stats->FindPlayer(player) : Ref<Object>();
        if (person && AfterImageSkeleton) leave(person);
    }

    void leave(Ref<Object> person) const {
        // Takes copies of the settings rather than this, because the image may outlast the effect
        // that left it. Each image has its own time, which starts at 0.
        const auto look = [=, start = StartColor, end = EndColor, from = double(StartTime), to = double(FadeTime), time = 0.0](Ref<Object> image, double seconds) mutable {
            time += seconds;
            // Must search inactive objects too, since the image is switched off until its start
            // time is reached.
            const auto body = image->GetFirstBelow<MeshRenderer>(Among::ALL);
            if (!body || time >= to) return false;
            if (time >= from) image->SetActive(true);
            for (auto& material : body->OwnMaterials()) {
                material->Shader = "Particles/Additive";       // whatever he wears, this is light
                // With a StartTime of 0 and a FadeTime of 0.5, an image 0.25 s old has a share of
                // 0.5, halfway between the two colours.
                material->Colors[std::string(Material::COLOR)] = Mix(start, end, float((time - from) / to));
            }
            return true;
        };
        const auto image = MatchEffectMan::CreateAfterImage(AfterImage, look);
        if (!image) return;
        // Stays hidden until the updater has run, so it's never seen before it has its pose and
        // colour.
        image->SetActive(false);
        // Bones are matched by name, and one that either body lacks is left as it is. Moving a
        // bone takes along those below it, so the list must name parents before their children.
        for (auto& bone : AfterImageSkeleton->Hrc) {
            const auto from = person->FindBelow(bone.Name), to = image->FindBelow(bone.Name);
            if (!from || !to) continue;
            // World places are needed, because the image stands below the match's root and not
            // below the player.
            to->Place().SetWorldPosition(from->Place().WorldPosition());
            to->Place().SetWorldRotation(from->Place().WorldRotation());
            to->Place().SetScale(from->Place().Scale());
        }
    }

public:
    void SetSkill(SkillID, PlayerID player) override { _player = player; }
};
STORED(MatchEffectAfterImageComponent, AfterImage, AfterImageSkeleton, AfterImageIntervalTime, StartColor, EndColor, StartTime, FadeTime)

// Leaves things where it comes by, which go by themselves.
class MatchEffectFootprintComponent : public Component {
    // Works by counting intervals since it was enabled, like the after-images above, but copies
    // only its own place and rotation.
    COMPONENT(MatchEffectFootprintComponent, Component)

    std::shared_ptr<Blueprint> Footprint;
    float FootprintIntervalTime = 0.2F;

    double _startTime = 0;
    int _tick = 0;

    void OnEnabled() override { _startTime = MatchTime::time; }
    void OnUpdate() override {
        const int tick = ticksSince(_startTime, FootprintIntervalTime);
        // However many intervals a frame has covered, one print is enough, as all would lie on the
        // same spot.
        if (std::exchange(_tick, tick) == tick) return;
        // This updater never ends the print, so its end is up to the IUpdatable parts in its own
        // blueprint.
        const auto print = MatchEffectMan::CreateAfterImage(Footprint, [](Ref<Object>, double) { return true; });
        if (!print) return;
        print->Place().SetWorldPosition(Place().WorldPosition());
        print->Place().SetWorldRotation(Place().WorldRotation());
    }
};
STORED(MatchEffectFootprintComponent, Footprint, FootprintIntervalTime)

// ---- Who it is -----------------------------------------------------------------------------------------------------

// His card, with its pictures as soon as they are there.
class MatchEffectCardPlayerComponent : public Component, public skill::ISkillPart {
    COMPONENT(MatchEffectCardPlayerComponent, Component)

    Ref<model3d::Card3DComponent> Card;

    PlayerID _player;

    // Only for an effect that no skill has brought. If SetSkill came first, _player is valid and
    // show has already been started.
    void OnStart() override { if (!_player.IsValid() && (_player = playerAbove(Owner())).IsValid()) Start(show()); }

    // Tries again each frame until the card takes the player's picture. If he has a glitter, it
    // waits for that image as well and then sets the card a second time.
    Routine show() {
        while (!panel::SetPlayerImage(Card, _player)) co_await NextFrame;
        const auto& data = *MatchCommon::Common().Data;
        if (!data.IsContainData(_player)) co_return;
        // Copied, so that it can still be used after the waits below, whatever becomes of the data
        // it was read from.
        const GlitterID glitter = data.GetPlayerData(_player).Glitter;
        if (!glitter.ID) co_return;
        while (!MatchCommon::Common().Data->GetGlitterData(glitter).Image1) co_await NextFrame;
        panel::SetPlayerImage(Card, _player);
    }

public:
    void SetSkill(SkillID, PlayerID player) override {
        _player = player;
        Start(show());
    }
};
STORED(MatchEffectCardPlayerComponent, Card)

// His picture. For the other team all of it is turned round, and what must be read is turned back.
class MatchEffectSkillCutInComponent : public Component, public skill::ISkillPart {
    COMPONENT(MatchEffectSkillCutInComponent, Component)

    Ref<engine::Image> Image, BG;
    // These are given the same scale as the whole: -1 times -1 is 1, so their content reads the
    // right way round again.
    std::vector<Ref<Object>> ExcludeTransforms;
    bool Mirror = false;

    // Whether the position is turned round at present. It must outlast a single use, because the
    // pool hands the same object out again, perhaps for the other team.
    bool _isMirrored = false;

    void mirror() {
        // The position is turned only when the side changes. From x = 200, a skill of the other
        // team gives -200, a second one leaves it there, and one of ours brings back 200. The
        // scale needs no such care, as it's set outright.
        if (std::exchange(_isMirrored, Mirror) != Mirror) {
            const Vec3 at = Place().Position();
            Place().SetPosition({-at.x, at.y, at.z});
        }
        const Vec3 scale{Mirror ? -1.F : 1.F, 1, 1};
        Place().SetScale(scale);
        for (const auto each : ExcludeTransforms) if (each) each->Place().SetScale(scale);
    }

public:
    // Sets Mirror anew for each skill, so the stored value doesn't matter once a skill has been
    // told.
    void SetSkill(SkillID, PlayerID player) override {
        Mirror = player.Side != TeamTargetEx::GetSide(defines::TeamTarget::Our);
        mirror();
        const auto& data = MatchCommon::Common().Data;
        const auto card = data ? data->FindCardOf(player) : nullptr;
        if (Image && card) Image->SetSprite(card->CutinImage);
        // Without a cut-in picture the background goes too, or it would stand there empty. Both
        // are switched on again when a later player has one.
        for (const auto each : {Image, BG}) if (each) each->SetEnabled(card && card->CutinImage);
    }
};
STORED(MatchEffectSkillCutInComponent, Image, BG, ExcludeTransforms, Mirror)

class MatchEffectSkillNameComponent : public Component, public skill::ISkillPart {
    COMPONENT(MatchEffectSkillNameComponent, Component)

    Ref<Text> Label;

public:
    // Sets the text each time, since a reused effect may still bear the name of another skill.
    void SetSkill(SkillID skill, PlayerID) override {
        const auto& data = MatchCommon::Common().Data;
        if (Label) Label->SetText(data ? data->GetSkillData(skill).SkillName : "");
    }
};
STORED(MatchEffectSkillNameComponent, Label)

}    // namespace match::effect
