/*
 * Shows a single moving player, on the screen or drawn into a picture. OnCreated makes the model
 * and its motion component under the scaled body; Build then gives them the skeleton and the look,
 * and Move plays a motion, for which Choose can pick one that suits the role. Assets are waited
 * for, so Build and Move take effect some time after the call. Turning and hiding act on the body
 * above the model and don't touch the motion.
 */
#include "client/home/players/HomePlayer.h"

#include "client/assets/Assets.h"
#include "client/model3d/animation/Anim3DComponent.h"
#include "client/model3d/player/PlayerModelComponent.h"
#include "engine/data/Random.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTarget.h"

using CSDEF::CARD::ROLE4;

STORED(HomePlayer, _body, _camera)

namespace {

constexpr char BUNDLE[] = "qm/home/main_home", BONES[] = "person";
constexpr float SIZE = 230;                            // units a metre

constexpr ModelMotionFile MOTIONS[] = {
    {"tm_kickoff_loop_waist", true, ROLE4::FW, ROLE4::GK},
    {"tm_run_4_4", false, ROLE4::FW, ROLE4::MF},
    {"tm_pk_idle", false, ROLE4::FW},
    {"tm_dm_pfm_running_3_3_jumpUppercut", false, ROLE4::FW, ROLE4::GK},
    {"tm_run_3_3", false, ROLE4::FW, ROLE4::DF},
    {"tm_kickoff_loop_extend", true, ROLE4::MF},
    {"tm_fk_idle", false, ROLE4::MF},
    {"tm_dml_change_greatEffort_out", false, ROLE4::MF},
    {"tm_dml_pfm_run_3_3_run_jumpgutsR_guts", false, ROLE4::MF},
    {"tm_kickoff_loop_hop", true, ROLE4::DF},
    {"tm_dml_ent_kickoff02_stretch01", true, ROLE4::DF},
    {"tm_walk_1_1", false, ROLE4::DF},
    {"tm_sliding_3_0_045_parallel", false, ROLE4::DF},
    {"tm_gkmovemid_guard_0_0", false, ROLE4::GK},
    {"tm_gkgoalkick_idle_0_0", false, ROLE4::GK},
    {"tm_kickoff_loop_stretch", true, ROLE4::GK}};

}    // namespace

std::span<const ModelMotionFile> HomePlayer::Motions() { return MOTIONS; }

const ModelMotionFile& HomePlayer::Choose(ROLE4 group) {
    // Shared by all players and calls, so the same motion isn't chosen twice running, even for two
    // different players.
    static const ModelMotionFile* last = nullptr;
    std::vector<const ModelMotionFile*> fitting;
    // A motion fits if either of its roles does. GK stands in five rows of the table, so right
    // after one of them four are left to choose from.
    for (auto& motion : MOTIONS)
        if ((motion.group == group || motion.other == group) && &motion != last) fitting.push_back(&motion);
    if (fitting.empty()) throw std::invalid_argument("nobody plays there");
    // Remembers the choice and returns it in one step. The reference points into the constant
    // table and stays valid.
    return *(last = fitting[std::size_t(Random::Shared().Next(0, int(fitting.size())))]);
}

void HomePlayer::OnCreated() {
    const auto model = NewObject("Model", _body);      // as tall as he is; the body above him is in units
    _model = model->Add<model3d::PlayerModelComponent>();
    _motion = model->Add<anim3d::Anim3DTimeLineComponent>();
    _motion->Loop = true;
    // The model is in metres and the scale brings it to units: 1.8 metres become 414.
    _body->Place().SetScale({SIZE, SIZE, SIZE});
    Turn(0);
}

Routine HomePlayer::Build(model3d::PlayerLook look) {
    // The skeleton is loaded once and kept when the look changes. If it didn't come, Hrc stays
    // empty and the next Build tries again.
    if (!_motion->Hrc) {
        _motion->Hrc = co_await Qm::Assets::Load<anim3d::Anim3DHrc>(BUNDLE, BONES);
        if (_motion->Hrc) anim3d::AddBones(_motion->Hrc->Hrc, _model->Owner());    // also those that no part of him needs
    }
    _model->SetConfig(co_await model3d::PlayerModelAgent::GetModel(look));
    // Setting the look isn't the end of it; whoever waits for Build goes on only when the model is
    // complete.
    co_await Until([this] { return _model->IsFinished(); });
}

// One that doesn't come leaves him as he is.
Routine HomePlayer::Move(ModelMotionFile motion, bool isMirrored) {
    // The motion was passed by value, so this copy is still there after the wait, whatever the
    // caller has done with its own.
    const auto timeline = co_await Qm::Assets::Load<anim3d::Anim3DTimeLine>(BUNDLE, motion.FileName);
    if (!timeline) co_return;
    _motion->Anim = timeline;
    _motion->RootMotion = motion.IsRootMotion;
    _motion->Mirror = isMirrored;
    // Comes after all three settings, so that they are taken over together.
    _motion->SetDirty();
}

void HomePlayer::ShowBody(bool on) { _body->SetActive(on); }
// An empty picture switches off both the camera and the body, and leaves the other camera settings
// as they were.
void HomePlayer::ShowIn(std::shared_ptr<RenderTarget> picture) {
    _camera->SetEnabled(bool(picture));
    ShowBody(bool(picture));
    if (!picture) return;
    _camera->Clears = CameraClears::ALL;
    // With an alpha of 0, whatever the player doesn't cover stays transparent in the picture.
    _camera->Background = {0, 0, 0, 0};
    // Half the height of the picture, so 600 gives 300. The player thus keeps his size in pixels,
    // and a higher picture just shows more around him.
    _camera->OrthographicSize = picture->Size().y / 2;
    // Has to be last, as the move empties picture and its size is read above.
    _camera->Target = std::move(picture);
}

// The half turn is always added, so 0 means the basic stance and 90 ends up as 270. The angle is
// set, not added to the one before.
void HomePlayer::Turn(float degrees) { _body->Place().SetRotation(Quaternion::Euler({0, 180 + degrees, 0})); }
