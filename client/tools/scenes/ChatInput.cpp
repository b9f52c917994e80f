// The input of a chat: it grows with its lines, counts what may still be written, and made-up messages in every language fill it.
#include "client/common/widgets/NumberPlate.h"
#include "client/tools/TestScreen.h"
#include "client/workdata/enums/Option.h"
#include "engine/data/Random.h"
#include "engine/text/Characters.h"
#include "engine/ui/InputField.h"

class SceneTest00Controller : public tools::NestedScreen {
    COMPONENT(SceneTest00Controller, NestedScreen)

    using LANGUAGE = CSDEF::OPTION::LANGUAGE;

    Ref<InputField> _inputField;
    Ref<Object> _targetRect, _chatViewRect;            // the input's area, and all above it
    Ref<NumberPlate> _restCharaCount;
    Ref<Text> _message;
    int _minTextLineNum = 1, _maxTextLineNum = 5;

    float _initHeight = 0;
    int _setTextLineNum = 0;

    void OnStart() override;
    void OnInputFieldValueChanged(std::string text);
    void OnSubmitButtonClicked();
    void OnEntryTextChatItemButtonClicked(LANGUAGE language);

public:
    static std::string createRandomMsg(LANGUAGE language);
};

STORED(SceneTest00Controller, _inputField, _targetRect, _chatViewRect, _restCharaCount, _message, _minTextLineNum, _maxTextLineNum)
HANDLERS(SceneTest00Controller, OnInputFieldValueChanged, OnSubmitButtonClicked, OnEntryTextChatItemButtonClicked)

namespace {

struct LangInfo {
    CSDEF::OPTION::LANGUAGE Language;
    const char *SampleChars, *Separator, *LastChar;
    bool IsCamel = false;
};
constexpr LangInfo LANGUAGES[] = {
    {CSDEF::OPTION::LANGUAGE::JPN, "色は匂へど散りぬるを我が世たれぞ常ならむ有為の奥山今日越えて浅き夢見じ酔ひもせず", "、", "。"},
    {CSDEF::OPTION::LANGUAGE::ENG, "thequickbrownfoxjumpsoveralazydog", " ", ".", true},
    {CSDEF::OPTION::LANGUAGE::KOR, "아이우에오가기구게고사시스세소다지즈데도나니누네노하히후헤호마미무메모야유요라리루레로와이에오", " ", "."},
    {CSDEF::OPTION::LANGUAGE::CHS, "万与丑专业丛东丝丢两严丧个个丰临丸为丽举乃么义乌乐乔习乡书买乱了了争亏云亘亚产亩亲亵亿仂仄仅仆", "，", "。"},
    {CSDEF::OPTION::LANGUAGE::CHT, "萬與醜專業叢東絲丟兩嚴喪個箇豐臨汍為麗舉迺麽義烏樂喬習鄉書買亂暸瞭爭虧雲亙亞產畝親褻億扐庂僅僕", "，", "。"}};

}    // namespace

void SceneTest00Controller::OnStart() {
    _initHeight = _targetRect->Place().Size().y;
    OnInputFieldValueChanged("");
}

void SceneTest00Controller::OnInputFieldValueChanged(std::string text) {
    const auto label = _inputField->Label();
    const int lines = std::clamp(label->LineCount(), _minTextLineNum, _maxTextLineNum);
    if (lines != std::exchange(_setTextLineNum, lines)) {
        const float height = _initHeight + float(lines - _minTextLineNum) * label->FontSize() * label->LineSpacing();
        _targetRect->Place().SetHeight(height);
        _chatViewRect->Place().SetOffsets({_chatViewRect->Place().OffsetMin().x, height}, _chatViewRect->Place().OffsetMax());
    }
    _restCharaCount->SetDispNum(_inputField->CharacterLimit() - std::int64_t(CountCharacters(text)));
}

void SceneTest00Controller::OnSubmitButtonClicked() {
    if (_inputField->GetText().find_first_not_of(" \r\n\t") != std::string::npos) _inputField->SetText("");
}

void SceneTest00Controller::OnEntryTextChatItemButtonClicked(LANGUAGE language) {
    const std::string message = createRandomMsg(language);
    Log(message);
    _message->SetText(message);
}

// Half of them are one sentence, the others up to eight, a line each.
std::string SceneTest00Controller::createRandomMsg(LANGUAGE language) {
    constexpr int SHORTEST = 3, LONGEST = 8, SENTENCES = 8, WORDS = 5;
    const LangInfo& info = *std::ranges::find(LANGUAGES, language, &LangInfo::Language);
    auto& random = Random::Shared();
    auto letters = Characters(info.SampleChars);
    std::string message;
    for (int sentence = std::clamp(random.Next(0, 14) - 5, 1, SENTENCES); sentence; --sentence) {
        std::string line;
        for (int word = random.Next(1, WORDS + 1); word; --word) {
            for (std::size_t i = 0; i < letters.size(); ++i) std::swap(letters[i], letters[std::size_t(random.Next(int(i), int(letters.size())))]);
            if (!line.empty()) line += info.Separator;
            for (int i = random.Next(SHORTEST, LONGEST + 1); i; --i) line += letters[std::size_t(i)];
        }
        if (info.IsCamel) line[0] = char(std::toupper(line[0]));
        message += (message.empty() ? "" : "\r\n") + line + info.LastChar;
    }
    return message;
}
