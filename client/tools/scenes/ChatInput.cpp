// The input of a chat: it grows with its lines, counts what may still be written, and made-up messages in every language fill it. Above it
// three users may have talked already.
#include "client/common/widgets/NumberPlate.h"
#include "client/tools/TestScreen.h"
#include "client/workdata/enums/Option.h"
#include "engine/data/Random.h"
#include "engine/text/Characters.h"
#include "engine/text/Format.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"

// Each change of the text leads to OnInputFieldValueChanged, which fits the heights of the input
// and the chat area to the number of lines and updates the count. OnStart measures the starting
// height first and then calls the same handlers, so that the screen begins in a consistent state.
// The label for messages is shared: the toggle fills it with the conversation or empties it, and
// the language buttons replace its text with a random message.
class SceneTest00Controller : public tools::NestedScreen {
    COMPONENT(SceneTest00Controller, NestedScreen)

    using LANGUAGE = CSDEF::OPTION::LANGUAGE;

    Ref<InputField> _inputField;
    Ref<Object> _targetRect, _chatViewRect;            // the input's area, and all above it
    Ref<NumberPlate> _restCharaCount;
    Ref<Text> _message;
    Ref<Toggle> _debugInitData;
    int _minTextLineNum = 1, _maxTextLineNum = 5;

    // Height of the area with the fewest lines; later heights are worked out from it, not from the
    // current one.
    float _initHeight = 0;
    // Begins at 0, below the default minimum of 1, so the first call sets the sizes.
    int _setTextLineNum = 0;

    static inline bool s_debugInitData = false;        // there is a conversation, also for who comes back

    void OnStart() override;
    void OnDebugDataToggleValueChanged(bool on);
    void OnInputFieldValueChanged(std::string text);
    void OnSubmitButtonClicked();
    void OnEntryTextChatItemButtonClicked(LANGUAGE language);

public:
    static std::string createRandomMsg(LANGUAGE language);
};

STORED(SceneTest00Controller, _inputField, _targetRect, _chatViewRect, _restCharaCount, _message, _debugInitData, _minTextLineNum, _maxTextLineNum)
HANDLERS(SceneTest00Controller, OnDebugDataToggleValueChanged, OnInputFieldValueChanged, OnSubmitButtonClicked, OnEntryTextChatItemButtonClicked)

namespace {

// SampleChars is split into letters for the words, Separator goes between words and LastChar ends
// each sentence.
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

// Indexed with UserId - 1, so it needs an entry for each user in CHAT.
constexpr const char* TEAMS[] = {"みなとイレブン", "FCひだまり", "星くずユナイテッド"};

struct ChatData {
    int UserId;                                        // from 1 on; the first one is the player
    const char* EntryDt;
    std::uint32_t StampId;
    const char* Message;
};
constexpr ChatData CHAT[] = {
    {2, "10:30", 0, "こんにちわ"},
    {1, "10:32", 0, "大事なことなので\r\n2回言いました\r\n\r\n大事なことなので\r\n2回言いました"},
    {2, "10:33", 110, ""},
    {3, "10:41", 0, "ワロタ"},
    {1, "11:01", 605, ""}};

}    // namespace

void SceneTest00Controller::OnStart() {
    // Measured before the handler below can change it.
    _initHeight = _targetRect->Place().Size().y;
    OnInputFieldValueChanged("");
    _debugInitData->SetOn(s_debugInitData);
    // Called directly, so the label is filled even if the toggle already had this value.
    OnDebugDataToggleValueChanged(s_debugInitData);
}

void SceneTest00Controller::OnDebugDataToggleValueChanged(bool on) {
    s_debugInitData = on;
    std::string chat;
    for (auto& said : CHAT)
        if (on) chat += Format("{0} {1}\n{2}\n", said.EntryDt, TEAMS[said.UserId - 1], said.StampId ? Format("[スタンプ {0}]", said.StampId) : said.Message);
    _message->SetText(chat);
}

void SceneTest00Controller::OnInputFieldValueChanged(std::string text) {
    const auto label = _inputField->Label();
    // Beyond the maximum the area stops growing; with the defaults, nine lines count as five.
    const int lines = std::clamp(label->LineCount(), _minTextLineNum, _maxTextLineNum);
    // Remembers the new count and compares the old one in one step, so typing within a line
    // doesn't touch the layout. Three lines with a minimum of one add two line heights to
    // _initHeight.
    if (lines != std::exchange(_setTextLineNum, lines)) {
        const float height = _initHeight + float(lines - _minTextLineNum) * label->FontSize() * label->LineSpacing();
        _targetRect->Place().SetHeight(height);
        // The lower edge of the chat area moves up to the new height, so that it ends where the
        // input begins; its other offsets stay.
        _chatViewRect->Place().SetOffsets({_chatViewRect->Place().OffsetMin().x, height}, _chatViewRect->Place().OffsetMax());
    }
    _restCharaCount->SetDispNum(_inputField->CharacterLimit() - std::int64_t(CountCharacters(text)));
}

void SceneTest00Controller::OnSubmitButtonClicked() {
    // Text of nothing but blanks and line breaks isn't taken as sent and stays in the field.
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
    // The language must be in LANGUAGES, as the result of the search is dereferenced at once.
    const LangInfo& info = *std::ranges::find(LANGUAGES, language, &LangInfo::Language);
    auto& random = Random::Shared();
    auto letters = Characters(info.SampleChars);
    std::string message;
    // The upper bound of Next is exclusive, so 0 to 13 less 5 gives -5 to 8. The seven values up
    // to 1 all end as one sentence, the other seven as 2 to 8.
    for (int sentence = std::clamp(random.Next(0, 14) - 5, 1, SENTENCES); sentence; --sentence) {
        std::string line;
        for (int word = random.Next(1, WORDS + 1); word; --word) {
            // Shuffles the whole sample by swapping each place with itself or a later one, so a
            // word doesn't use the same place of the sample twice.
            for (std::size_t i = 0; i < letters.size(); ++i) std::swap(letters[i], letters[std::size_t(random.Next(int(i), int(letters.size())))]);
            if (!line.empty()) line += info.Separator;
            // Counts down from the length to 1 and uses that as the index, so a sample needs at
            // least nine letters for the longest word.
            for (int i = random.Next(SHORTEST, LONGEST + 1); i; --i) line += letters[std::size_t(i)];
        }
        // Works on a single byte, which suits the English sample, the one entry with IsCamel. The
        // line can't be empty here, since it has at least one word.
        if (info.IsCamel) line[0] = char(std::toupper(line[0]));
        // The break comes before each sentence but the first, so the message doesn't end with an
        // empty line.
        message += (message.empty() ? "" : "\r\n") + line + info.LastChar;
    }
    return message;
}
