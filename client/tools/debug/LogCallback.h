// The game's log on the screen: each line in the colour of its severity, and opened by a touch with where it comes from. Beside it
// is what testers need at any moment: grants, the speed of the game, the other layout of its canvases.
#pragma once

#include "client/framework/scene/SingletonBehaviour.h"
#include "client/net/Command.h"
#include "engine/object/Log.h"

#include <deque>

namespace engine {
class Button;
class Image;
class InputField;
class Text;
}    // namespace engine

class LogNode;

class LogCallback : public SingletonBehaviour<LogCallback> {
    COMPONENT(LogCallback, Component)

    Ref<Object> DebugView, Content;
    Ref<LogNode> Node;                                 // what lines are copied from
    Ref<Button> DebugButton;
    Ref<Image> ImageBg;
    Ref<Text> _pauseLabel;
    Ref<InputField> InputPlayer, InputCoin, InputExp, InputPb;
    std::uint32_t defaultPlayer = 41;                  // what an empty field means
    std::int32_t defaultCoin = 10'000'000, defaultExp = 1000, defaultPb = 1000;

public:
    static constexpr std::size_t logMax = 128;

    void logClear();
    void bgChange();

    void OnClickDebug();
    void OnClickClose();
    void OnClickAdd();
    void OnClickGp();
    void OnClickCoin();
    void OnClickExp();
    void OnClickPb();
    void OnClickExpand(bool on);
    void OnClickBarColor();
    void OnClickPause();
    void OnClickTimeScale(float scale);
    Routine OnClickCopyADID();
    void OnClickCopyIDFA();

private:
    struct Line {
        std::string text;
        Severity severity;
    };

    std::deque<Line> _heard;                           // in this frame
    std::vector<Ref<LogNode>> nodeList;                // a ring: the oldest line makes room for the newest
    std::size_t index = 0;
    double timeScaleOnPause = 0;

    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override;

    static void LogCallbackHandler(std::string_view line);
    void add(const Line& line);
    Routine autoScroll();
    Routine grant(Qm::Net::RequestData request, std::string told);
};

// A line: its beginning, or all of it.
class LogNode : public Component {
    COMPONENT(LogNode, Component)

    Ref<Text> _text;
    Ref<Image> _ground;

    std::string _all;
    bool _isOpen = false;
    Color _color;

    void show();

public:
    static inline bool showDetail = false;             // one has been opened, so the list stays where it is

    void Show(const std::string& text, Severity severity);
    void OnClickNode();
};
