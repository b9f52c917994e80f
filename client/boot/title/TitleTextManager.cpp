/*
 * Looks texts up in a table from the resources, by key and then by language. The table is loaded
 * and parsed on each call. A missing asset, unreadable JSON, an unknown key or a missing language
 * ends in an empty string, not in an exception.
 */
#include "client/boot/title/TitleTextManager.h"

#include "client/storage/LocalSaveData.h"
#include "engine/asset/Resources.h"
#include "engine/asset/TextAsset.h"
#include "engine/data/Json.h"
#include "engine/object/Log.h"
#include "engine/ui/Text.h"

STORED(TitleTextManager)

void TitleTextManager::OnStart() {
    if (const auto text = Owner()->Get<Text>()) text->SetText(GetText(text->GetText()));
}

std::string TitleTextManager::GetText(std::string key) try {
    // Indexed by the language's number: 0 gives ENG just like 2.
    static constexpr const char* LANGUAGES[] = {"ENG", "JPN", "ENG", "KOR", "CHS", "CHT"};
    if (key == "TITLE_OSID") key = "TITLE_OS_ANDROID";
    const auto table = Resources::Load<TextAsset>("Title/title_text");
    if (!table) return {};
    std::map<std::string, std::map<std::string, std::string>> texts;
    Read(texts, ParseJson(table->Bytes));
    return texts[key][LANGUAGES[int(Qm::LocalSaveData::LoadLanguage())]];
} catch (const std::exception& error) {
    LogAs(Severity::WARNING, std::string("the title's texts can't be read: ") + error.what());
    return {};
}
