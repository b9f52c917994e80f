// The picture that a player's body wears: his kit, his skin below it, his number, and the captain's armband.
#pragma once

#include "client/model3d/mount/MountMan.h"
#include "client/model3d/player/PlayerModelConfig.h"
#include "engine/render/Texture.h"

namespace model3d {

// What is missing is left out. One is made at a time.
Answer<std::shared_ptr<Texture>> CreateUniformTexture(PlayerModelConfig player, mount_man::Priority priority);

// The same picture with the captain's armband, which each kit has in its upper left corner.
std::shared_ptr<Texture> WithCaptainMark(const std::shared_ptr<Texture>& uniform);

}    // namespace model3d
