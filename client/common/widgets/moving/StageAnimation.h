// A vector animation that stages what the server has decided. It tells of its stages, and lets things fall into numbered
// places. The screen goes on too if the animation doesn't come, or never gets there.
//
//     if (!co_await _stage->Load(BUNDLE, "Match_ani_champ_win_vanim", "Match_ani_champ_win_info")) ...
//     _stage->SetPicture("champ_emblem", emblem);
//     co_await _stage->Play("animeEnd");
//
// Events such as "seCall_se_s_box_drop_01" play their sounds.
#pragma once

#include "client/Client.h"
#include "engine/vanim/VanimClip.h"

#include <set>

namespace engine { class Texture; class Vanim; }

class StageAnimation : public Component {
    COMPONENT(StageAnimation, Component)

    Ref<Vanim> _vanim;
    std::string _name;
    std::set<std::string, std::less<>> _reached;

    void onEvent(Ref<Vanim> vanim, const std::string& event);

public:
    static constexpr char DROP_SLOT[] = "get_item_frame_";     // what the pictures of the places are called, before their numbers

    Event<const std::string&> Reached;

    Answer<bool> Load(std::string bundle, std::string animation, std::string settings);
    void SetPicture(std::string_view place, std::shared_ptr<Texture> picture);    // none leaves what is drawn there
    Routine Play(std::string end, int from = 1);       // until it tells of that stage; some rest in their first frame and begin in the next
    Routine Play(int drops, std::string end);          // the same, with things that fall into so many places
    Routine Wait(std::string stage);
    void ShowFrame(std::string_view clip, VanimClip::Frame frame);    // where a clip has a frame for each kind
    void PlayFrom(std::string_view label);
    void PlayClip(std::string_view clip, std::string_view label);    // one of several that run by themselves
    void Rest();                                       // in its first frame
    void Clear();
};
