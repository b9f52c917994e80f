// What a screen or a dialog of the cup shows in which situation. Layouts list it: the first entry that fits counts, and what an entry doesn't
// name may be anything.
//
//     <tm2::TextSelector strDefault=""><data><Item States="PERIOD" ID="TXT_TM__00501" Fact="PERIOD"/><Item ID="TXT_TM__00502"/></data></tm2::TextSelector>
//
//     Selector::SetAll(Owner());                      // all that stand on it and below, by how the cup stands now
//     Selector::SetAll(Owner(), {.Stage = stage});    // or as if it stood there
#pragma once

#include "client/Client.h"
#include "client/modes/tm2/Cup.h"

namespace engine { class Sprite; }

namespace tm2 {

// What texts have at their {0}, and what times are counted down to.
ENUM(FACT, NONE, DAY, NEXT_DAY, PERIOD, WINNING_STREAK)
ENUM(MOMENT, NONE, PERIOD_START, PERIOD_END, NEXT_DAY)

struct Situation {
    STATE State{};
    STAGE Stage{};
    CATEGORY Category{};

    static Situation Now();
};

struct Fitting {
    std::vector<STATE> States;
    std::vector<STAGE> Stages;
    std::vector<CATEGORY> Categories;
    RECORD(States, Stages, Categories)

    bool Fits(const Situation& situation) const;
};

class Selector : public Component {
    COMPONENT(Selector, Component)

protected:
    template <class T>
    static const T* find(const std::vector<T>& data, const Situation& situation) {
        const auto found = std::ranges::find_if(data, [&](auto& each) { return each.Fits(situation); });
        return found == data.end() ? nullptr : &*found;
    }

public:
    virtual void Set(const Situation&) {}
    static void SetAll(Ref<Object> root, const Situation& situation = Situation::Now());
};

// One of several objects.
class ObjectSelector : public Selector {
    COMPONENT(ObjectSelector, Selector)

    struct Datum : Fitting {
        Ref<Object> Obj;
        RECORD_ON(Fitting, Obj)
    };
    std::vector<Datum> _data;

public:
    void Set(const Situation& situation) override;
};

// The picture beside it. Without one that fits it can't be seen.
class ImageSelector : public Selector {
    COMPONENT(ImageSelector, Selector)

    struct Datum : Fitting {
        std::shared_ptr<Sprite> spr;
        RECORD_ON(Fitting, spr)
    };
    std::vector<Datum> _data;
    std::optional<float> _alpha;                       // as it's drawn

public:
    void Set(const Situation& situation) override;
};

// What the text beside it says.
class TextSelector : public Selector {
    COMPONENT(TextSelector, Selector)

    struct Datum : Fitting {
        std::string ID;
        FACT Fact{};
        RECORD_ON(Fitting, ID, Fact)
    };
    std::string _strDefault;
    std::vector<Datum> _data;

public:
    void Set(const Situation& situation) override;
};

// The colour of the text or picture beside it.
class FontSelector : public Selector {
    COMPONENT(FontSelector, Selector)

    struct Datum : Fitting {
        Color Tint;
        RECORD_ON(Fitting, Tint)
    };
    Color _colorDefault;
    std::vector<Datum> _data;

public:
    void Set(const Situation& situation) override;
};

// The button beside it can be tapped if any entry fits.
class ButtonEnabler : public Selector {
    COMPONENT(ButtonEnabler, Selector)

    std::vector<Fitting> _data;

public:
    void Set(const Situation& situation) override;
};

// The text beside it counts down.
class RestTimer : public Selector {
    COMPONENT(RestTimer, Selector)

    struct Datum : Fitting {
        MOMENT Moment{};
        RECORD_ON(Fitting, Moment)
    };
    std::vector<Datum> _data;
    Running _countDown;

public:
    void Set(const Situation& situation) override;
};

}    // namespace tm2
