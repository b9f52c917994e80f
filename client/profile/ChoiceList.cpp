#include "client/profile/ChoiceList.h"

#include "client/framework/scene/ResidentManager.h"
#include "client/framework/ui/ShowSprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

STORED(ChoiceEntry, _pictures, _frame, _loadingSign, _button, _txtName)
STORED(ChoiceList, _item)

namespace {

// Both stand upright. Those that only touch overlap.
bool overlap(const Object& first, const Object& second) {
    const auto one = first.Place().WorldCorners(), two = second.Place().WorldCorners();
    constexpr int LOWER_LEFT = 0, UPPER_RIGHT = 2;
    return one[LOWER_LEFT].x <= two[UPPER_RIGHT].x && two[LOWER_LEFT].x <= one[UPPER_RIGHT].x
        && one[LOWER_LEFT].y <= two[UPPER_RIGHT].y && two[LOWER_LEFT].y <= one[UPPER_RIGHT].y;
}

}    // namespace

void ChoiceEntry::Init(std::uint32_t id, std::string name) {
    Id = id;
    Name = std::move(name);
    if (_txtName) _txtName->SetText(Name);
    SetChosen(false);
}

void ChoiceEntry::SetColor(std::size_t picture, Color color) { _pictures.at(picture)->SetColor(color); }

void ChoiceEntry::LoadPictures() {
    if (_expected.empty()) return;
    if (_loadingSign) _loadingSign->SetActive(true);
    _loading = Qm::ResidentManager::Instance()->Start(load(std::exchange(_expected, {})));    // goes on while the page is closed
}

Routine ChoiceEntry::load(std::vector<Picture> pictures) {
    bool isSeen = bool(_txtName);
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        const auto picture = co_await std::move(pictures[i]);
        Qm::ShowSprite(_pictures.at(i), picture);
        isSeen |= bool(picture);
    }
    if (_loadingSign) _loadingSign->SetActive(false);
    Owner()->SetActive(isSeen);
}

void ChoiceList::Clear() {
    for (auto& entry : _entries) Destroy(entry->Owner());
    _entries.clear();
    _chosen = nullptr;
}

Ref<ChoiceEntry> ChoiceList::Add(std::uint32_t id, std::string name) {
    const auto object = Spawn(*_item, Owner());
    object->SetName(_item->Name() + std::to_string(id));
    object->SetActive(true);
    const auto entry = object->Get<ChoiceEntry>();
    entry->Init(id, std::move(name));
    entry->TheButton()->Clicked.Add({this, [this, entry] { onTap(entry); }});
    _entries.push_back(entry);
    return entry;
}

bool ChoiceList::Has(std::uint32_t id) const { return std::ranges::find(_entries, id, [](auto& entry) { return entry->Id; }) != _entries.end(); }

void ChoiceList::Choose(std::uint32_t id) {
    const auto found = std::ranges::find(_entries, id, [](auto& entry) { return entry->Id; });
    if (_chosen) _chosen->SetChosen(false);
    _chosen = found == _entries.end() ? nullptr : *found;
    if (_chosen) _chosen->SetChosen(true);
}

void ChoiceList::onTap(Ref<ChoiceEntry> entry) {
    if (_chosen) _chosen->SetChosen(false);
    _chosen = entry;
    entry->SetChosen(true);
    Tapped(entry);
}

Routine ChoiceList::loadSeen() {
    const auto view = Owner()->GetAbove<ScrollView>()->Viewport();
    for (;; co_await NextFrame) {
        co_await EndOfFrame;                           // then all have their places
        for (auto& entry : std::vector(_entries)) if (entry && overlap(*view, *entry->Owner())) entry->LoadPictures();
    }
}
