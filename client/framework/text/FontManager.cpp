/*
 * Shares one loaded font among the texts. useFont names the last font that loaded, and comparing
 * it with the name for the current language decides whether to load again.
 */
#include "client/framework/text/FontManager.h"

#include "client/storage/LocalSaveData.h"
#include "engine/asset/Resources.h"
#include "engine/text/Font.h"

using namespace engine;

STORED(TextMultiLang, AutoReplaceFont)
STORED(TextMultiManager)

namespace {

constexpr const char* baseFont[] = {"Font_JPN", "Font_JPN", "Font_ENG", "Font_KOR", "Font_CHS", "Font_CHT"};    // by language

std::string useFont = "Default";
std::shared_ptr<Font> font;

std::shared_ptr<Font> loadFont(const std::string& name) {
    auto found = Resources::Load<Font>("Font/" + name);
    // The name changes only on success, so a font that wasn't found is tried again at the next
    // call.
    if (found) useFont = name;
    else Log("Font [ " + name + " ] is not found.");
    return found;
}

const char* fontOfLanguage() { return baseFont[std::size_t(Qm::LocalSaveData::LoadLanguage())]; }

}    // namespace

bool FontManager::ReplaceTargetObject(Ref<Object> textObject) {
    const std::string name = fontOfLanguage();
    if (useFont != name) font = {};
    if (!font) font = loadFont(name);
    // The fallback leaves its own name in useFont, so a different font for the language is looked
    // for again next time.
    if (!font) font = loadFont(baseFont[1]);
    const auto text = font && textObject ? textObject->Get<Text>() : nullptr;
    if (text) text->SetFont(font);
    return bool(text);
}

bool FontManager::ReplaceFont() {
    if (const std::string name = fontOfLanguage(); name != useFont) font = loadFont(name);
    // Without a font the texts keep the one they have.
    if (!font) return false;
    for (auto text : Text::All()) text->SetFont(font);
    return true;
}

void TextMultiLang::OnStart() {
    if (AutoReplaceFont) FontManager::ReplaceTargetObject(Owner());
}
