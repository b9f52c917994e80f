// Sound tables as XML: an element for each master, category or label, whose first child is its name.
#include "client/sound/AudioManager.h"
#include "client/sound/SettingsFields.h"
#include "client/sound/SoundLibrary.h"
#include "engine/data/Xml.h"
#include "engine/object/Log.h"
#include "engine/text/Characters.h"

#include <charconv>
#include <ranges>

namespace Tonvi {

namespace {

using engine::XmlElement;
using Status = AudioDefine::LOAD_XML_STATUS;

// The same in every language; blanks around it don't matter.
template <class T>
void parse(T& number, std::string_view text) {
    const auto first = text.find_first_not_of(" \t\r\n+"), last = text.find_last_not_of(" \t\r\n");
    if (first != text.npos) text = text.substr(first, last - first + 1);
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(double(number)))
        throw std::invalid_argument("no number in a sound table: " + std::string(text));
}

void read(std::string& value, const std::string& text) { value = text; }
void read(float& value, const std::string& text) { parse(value, text); }
void read(int& value, const std::string& text) { parse(value, text); }
void read(BEHAVIOR& value, const std::string& text) { if (auto known = engine::ToEnum<BEHAVIOR>(text)) value = *known; }

void read(bool& value, std::string text) {
    std::erase_if(text, [](unsigned char c) { return std::isspace(c); });
    text = engine::ToLower(std::move(text));
    if (text != "true" && text != "false") throw std::invalid_argument("neither true nor false in a sound table: " + text);
    value = text == "true";
}

// One name a line.
void read(std::vector<std::string>& value, const std::string& text) {
    value.clear();
    for (auto line : text | std::views::split('\n')) value.emplace_back(line.begin(), line.end());
}

template <class Settings>
void read(Settings& settings, const XmlElement& child) {
    if (child.text.empty()) return;
    for (auto& field : FieldsOf<Settings>())
        if (field.element == child.name) std::visit([&](auto at) { read(settings.*at, child.text); }, field.at);
}

// What is known under the name that the element begins with, or new settings of that name. None if it doesn't begin so.
template <class Settings>
std::optional<Settings> begin(const XmlElement& element, const auto& registry) {
    if (element.children.empty() || element.children.front().name != FieldsOf<Settings>().front().element) return {};
    const std::string& name = element.children.front().text;
    if (name.empty()) return {};
    Settings settings;
    if (const auto known = registry.Find(name)) {
        if constexpr (std::same_as<Settings, AudioLabelSettings>) settings = *known->Settings;
        else settings = *known;
    }
    read(settings, element.children.front());
    return settings;
}

void loadMaster(SoundLibrary& library, const XmlElement& element) {
    auto master = begin<AudioMasterSettings>(element, library.Masters);
    const bool hasMore = element.children.size() > 1;
    if (!master || (hasMore && element.children[1].name != "Volume")) return;
    if (hasMore) read(*master, element.children[1]);
    library.Define(*master);
}

void loadCategory(SoundLibrary& library, const XmlElement& element) {
    auto category = begin<AudioCategorySettings>(element, library.Categories);
    if (!category) return;
    for (auto& child : element.children) read(*category, child);
    library.Define(*category);
}

void loadLabel(SoundLibrary& library, const XmlElement& element, int loadId) {
    auto label = begin<AudioLabelSettings>(element, library.Labels);
    if (!label) return;
    label->loadId = loadId;
    for (auto& child : element.children) read(*label, child);
    const auto isFile = [](auto& child) { return child.name == "FileName" && !child.text.empty(); };
    if (std::ranges::any_of(element.children, isFile)) library.Define(*label);
    else library.Forget(label->name);
}

// Whether it went well. If not, what was loaded before stays.
bool attempt(SoundLibrary& library, auto load) {
    try {
        load();
        return true;
    } catch (const std::exception& error) {
        engine::LogAs(engine::Severity::WARNING, std::string("sound table: ") + error.what());
        library.XmlStatus = Status::ERROR;
        return false;
    }
}

// Reads the document and hands it on, unless another load is under way.
bool start(const std::string& xml, std::string_view schema, auto load) {
    auto* library = SoundLibrary::Running();
    if (!library || library->XmlStatus == Status::LOADING) return false;
    library->XmlStatus = Status::LOADING;
    attempt(*library, [&] { load(*library, engine::ParseXml(xml, schema)); });
    return true;
}

bool loadAll(const std::string& xml, std::string_view schema, std::string_view element, void (*load)(SoundLibrary&, const XmlElement&)) {
    return start(xml, schema, [=](SoundLibrary& library, const XmlElement& document) {
        for (auto* each : document.FindAll(element)) load(library, *each);
        library.XmlStatus = Status::FINISH;
    });
}

}    // namespace

engine::Routine SoundLibrary::LoadLabels(engine::XmlElement document, int loadId) {
    constexpr int LABELS_A_FRAME = 30;
    int index = 0;
    for (auto* element : document.FindAll("LabelSet")) {
        if (!attempt(*this, [&] { loadLabel(*this, *element, loadId); })) co_return;
        if (index++ % LABELS_A_FRAME == 0) co_await engine::NextFrame;
    }
    AudioManager::UpdateRandomSourceInfoAll();
    XmlStatus = Status::FINISH;
}

bool AudioManager::LoadMasterXml(const std::string& xml, Name schema) { return loadAll(xml, schema, "MasterSet", loadMaster); }
bool AudioManager::LoadCategoryXml(const std::string& xml, Name schema) { return loadAll(xml, schema, "CategorySet", loadCategory); }
bool AudioManager::LoadLabelXml(int loadId, const std::string& xml, Name schema) {
    return start(xml, schema, [=](SoundLibrary& library, XmlElement document) {
        library.Start(library.LoadLabels(std::move(document), loadId));
    });
}

AudioDefine::LOAD_XML_STATUS AudioManager::GetLoadXmlStatus() {
    return SoundLibrary::Running() ? SoundLibrary::Running()->XmlStatus : Status::ERROR;
}

}    // namespace Tonvi
