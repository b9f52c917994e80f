// Loads vector animations with their pictures, from a bundle or, without one, from what comes with the game:
//
//     VanimLoader::CreateVanim(_root, "qm/menu/menu_common", "Obj_ani_star_vanim", "Obj_ani_star_info", 0, {}, {this, &Popup::OnStar});
//
// As a component it does this for an animation that stands in stored data.
#pragma once

#include "client/Client.h"
#include "engine/vanim/Vanim.h"

class VanimLoader : public Component {
    COMPONENT(VanimLoader, Component)

public:
    using Textures = std::map<std::string, std::shared_ptr<Texture>, std::less<>>;
    using PreLoad = Callback<int, Textures&>;          // may change the pictures
    using OnLoad = Callback<int, Ref<Vanim>>;          // none if there is no such animation

    // Of the height of its parent, unless one is given.
    static void CreateVanim(Ref<Object> parent, std::string bundle, std::string animation, std::string settings, int id = 0,
                            PreLoad preLoad = {}, OnLoad onLoad = {}, std::uint32_t height = 0);
    static Answer<Ref<Vanim>> Create(Ref<Object> parent, std::string bundle, std::string animation, std::string settings);    // the same, to wait for
    static Answer<bool> LoadInto(Ref<Vanim> vanim, std::string bundle, std::string animation, std::string settings,
                                 int id = 0, PreLoad preLoad = {});

    // For who starts it later, perhaps more than once. Its path is empty if there is no such animation.
    static Answer<Vanim::Source> LoadSource(std::string bundle, std::string animation, std::string settings, int id = 0,
                                            PreLoad preLoad = {});

    // In all animations of that name that are played.
    static void ReplaceTexture(std::string_view animation, std::string_view picture, std::shared_ptr<Texture> texture);

    Event<> Loaded;                                    // the animation of this component

private:
    std::string _bundle, _vanim_name, _info_name;
    std::uint32_t _height = 0;
    Ref<Vanim> _vanim_obj;

    void OnStart() override;
    Routine load();
};
