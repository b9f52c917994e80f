// Scenes for one shared widget or service each.
#include "client/common/widgets/NumberPlate.h"
#include "client/common/widgets/moving/TweenManager.h"
#include "client/framework/text/TextResources.h"
#include "client/tools/TestScreen.h"
#include "engine/text/Number.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"

// Starts all of its tweens at once.
class TweenTest : public tools::TestScreen {
    COMPONENT(TweenTest, TestScreen)

    std::vector<Ref<TweenManager>> tweens;

    void OnStart() override { for (const auto tween : tweens) tween->Run(true, true); }
};

STORED(TweenTest, tweens)

// A number that is shown at once, or counted to. What is no number changes nothing.
class NumTest : public tools::TestScreen {
    COMPONENT(NumTest, TestScreen)

    Ref<InputField> _inNum;
    Ref<NumberPlate> _outNum;

    int _numValue = 0;

    int read() { return _numValue = ReadNumber<int>(_inNum->GetText()).value_or(_numValue); }
    void OnStart() override { _outNum->SetDispNum(_numValue); }
    void OnButtonSetDispClicked() { _outNum->SetDispNum(read()); }
    void OnButtonSetGoalClicked() { _outNum->SetGoalNum(read(), NumberPlate::DEFAULT_ANIME_TIMER_SEC); }
};

STORED(NumTest, _inNum, _outNum)
HANDLERS(NumTest, OnButtonSetDispClicked, OnButtonSetGoalClicked)

// Any text of the game by its id.
class MultiLangController : public tools::TestScreen {
    COMPONENT(MultiLangController, TestScreen)

    Ref<InputField> m_InputKey;
    Ref<Text> m_OutputText;

    void OnConvButtonClicked() { m_OutputText->SetText(Qm::TextResources::GetText(m_InputKey->GetText())); }
};

STORED(MultiLangController, m_InputKey, m_OutputText)
HANDLERS(MultiLangController, OnConvButtonClicked)
