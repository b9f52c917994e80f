// Pictures to choose from: badges, clubs, kits, socks, colours. One of them is in a frame. Each picture is loaded when it
// first comes into view.
//
//     _badges->Clear();
//     _badges->Add(0);
//     _badges->Add(id, name)->SetPictures(BadgeAgent::Load(id, true));
//     _badges->Choose(id);
#pragma once

#include "client/Client.h"

namespace engine {
class Button;
class Image;
class Sprite;
class Text;
}

class ChoiceEntry : public Component {
    COMPONENT(ChoiceEntry, Component)

    std::vector<Ref<Image>> _pictures;                 // from below
    Ref<Object> _frame, _loadingSign;
    Ref<Button> _button;
    Ref<Text> _txtName;

    using Picture = Answer<std::shared_ptr<Sprite>>;
    std::vector<Picture> _expected;
    Running _loading;

    void OnDestroyed() override { _loading.Stop(); }
    Routine load(std::vector<Picture> pictures);

public:
    std::uint32_t Id = 0;
    std::string Name;

    void Init(std::uint32_t id, std::string name);
    template <class... Loads> void SetPictures(Loads... loads) { (_expected.push_back(std::move(loads)), ...); }
    void SetColor(std::size_t picture, Color color);
    void SetChosen(bool on) { _frame->SetActive(on); }
    void LoadPictures();                               // the first time; one without any picture or name goes
    Ref<Button> TheButton() const { return _button; }
};

class ChoiceList : public Component {
    COMPONENT(ChoiceList, Component)

    Ref<Object> _item;                                 // that all are copies of
    std::vector<Ref<ChoiceEntry>> _entries;
    Ref<ChoiceEntry> _chosen;

    void OnEnabled() override { Start(loadSeen()); }
    Routine loadSeen();
    void onTap(Ref<ChoiceEntry> entry);

public:
    Event<Ref<ChoiceEntry>> Tapped;                    // also if it was the chosen one; it is now

    void Clear();
    Ref<ChoiceEntry> Add(std::uint32_t id, std::string name = {});
    void Choose(std::uint32_t id);                     // none if nobody has it
    Ref<ChoiceEntry> Chosen() const { return _chosen; }
    const std::vector<Ref<ChoiceEntry>>& Entries() const { return _entries; }
    bool Has(std::uint32_t id) const;
};
