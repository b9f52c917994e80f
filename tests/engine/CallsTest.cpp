// Data, stored fields, and everything that one component may call on another.
#include "engine/Core.h"
#include "engine/text/DateTime.h"
#include "tests/engine/InWorld.h"

#include <deque>
#include <map>

namespace check {

// ---- Data ----------------------------------------------------------------------------------------------------------

enum class Rank : std::uint8_t { NONE, GOLD = 3 };

// Only the fields listed in RECORD are written and read, so a new field has to be added there as
// well.
struct Card {
    std::uint64_t id = 0;
    Rank rank = Rank::NONE;
    RECORD(id,rank)
};

// Brings together the kinds of fields that records can nest: optional values, lists, maps with
// text or number keys, other records and a date.
struct Deck {
    std::string name = "unnamed";
    std::optional<std::string> note;
    std::vector<bool> open;
    std::vector<Card> cards;
    std::map<std::string, float> bonus;
    std::unordered_map<int, Card> places;
    DateTime played;
    RECORD(name, note, open, cards, bonus, places, played)
};

TEST(Stored, RecordComesBackAsItWasWritten) {
    // The id needs more than 32 bits, which shows that numbers are not narrowed on the way.
    const Card card{1ull << 40, Rank::GOLD};
    const DateTime date(2016, 2, 29, 9, 5, 0);
    const Deck deck{"First", "", {true, false}, {card, {}}, {{"speed", 1.5f}}, {{-7, card}}, date};
    const Data data = Write(deck);
    Deck read;
    // Reading must replace a list and not add to it: of these five cards none may be left beside
    // the two that were written.
    read.cards.resize(5);
    Read(read, data);
    EXPECT_EQ(read.note, "");
    EXPECT_EQ(read.open, deck.open);
    EXPECT_EQ(read.cards.size(), 2);
    EXPECT_EQ(read.bonus, deck.bonus);
    EXPECT_EQ(read.places.at(-7).id, card.id);
    EXPECT_EQ(read.places.at(-7).rank, Rank::GOLD);
    EXPECT_EQ(read.played, date);

    // Keys that are absent leave their fields alone, so the name stays. A null empties an optional
    // field, and unknown keys are passed over.
    Read(read, Data::Table{{"note", {}}, {"unknown", 1}});
    EXPECT_EQ(read.name, "First");
    EXPECT_FALSE(read.note);

    // The id is unsigned, so -1 is refused instead of becoming a huge number.
    EXPECT_THROW(Read(read, Data::Table{{"cards", Data::List{Data::Table{{"id", -1}}}}}), std::out_of_range);
    // 2015 was no leap year, unlike the 2016 of the date above.
    EXPECT_THROW(Read(read, Data::Table{{"played", "2015-02-29"}}), std::invalid_argument);
}

// ---- Components ----------------------------------------------------------------------------------------------------

struct Row {
    std::optional<Ref<Object>> mark;
    short count = 0;
    RECORD(mark, count)
};

// An interface that is no component itself. Send can call its methods on the components of an
// object that implement it.
struct Closing {
    virtual void OnBackKey() = 0;
    virtual bool Close(int seconds) = 0;
};

// Writes each call into the shared text told, with the name of its owner, so the tests can compare
// which calls came and in what order.
class Screen : public Component, public Closing {
    COMPONENT(Screen, Component)

public:
    Ref<Object> inside, outside;
    std::map<std::string, std::vector<Row>> rows;
    // Not among the stored fields, so a copy starts again at 0.
    int running = 0;

    void Tell(std::string what) { told += Owner()->Name() + what + " "; }
    void OnBack(Ref<Object> sender) { Tell(" from " + sender->Name()); }
    // The first part runs at once when the routine is started, the second in the next frame.
    Routine OnAppear() { Tell("+appear"); co_await NextFrame; Tell("+appeared"); }
    void OnBackKey() override { Tell("+key"); }
    bool Close(int seconds) override { Tell("+close"); return seconds > 0; }
};
STORED(Screen, inside, outside, rows)
HANDLERS(Screen, OnBack)
MESSAGES(Screen, OnAppear, Tell)

class Faulty : public Screen {
    COMPONENT(Faulty, Screen)
public:
    // The tests leave inside empty for this class, so using it throws. That makes it a component
    // that fails on every call of Closing.
    void OnBackKey() override { inside->SetActive(true); }
    bool Close(int) override { return inside->IsActive(); }
};
STORED(Faulty)

struct Calls : InWorld {
    // Attaches a new object with this name at the top of the world and gives it one component.
    template <class T = Screen> Ref<T> Add(std::string name) {
        return world.Top()->Attach(std::make_unique<Object>(name))->template Add<T>();
    }
};

TEST_F(Calls, CopyPointsIntoItself) {
    auto original = Add("tree");
    auto tree = original->Owner(), leaf = tree->Attach(std::make_unique<Object>("leaf")), other = Add("other")->Owner();
    // References may be stored as the name of an object in the tree. 70000 is too large for a
    // short, which goes up to 32767.
    const Data row = Data::Table{{"mark", "leaf"}, {"count", 70000}};
    // Problems in stored data are told and do not stop the rest from being filled in.
    original->Fill(Data::Table{{"inside", "leaf"}, {"outside", other}, {"lost", 1},
                               {"rows", Data::Table{{"top", Data::List{row}}}}}, *tree);
    EXPECT_EQ(Told(), "check::Screen.lost: stored, but no field "
                      "check::Screen.rows: stored number is no short ");
    original->running = 5;

    auto copy = world.Top()->Attach(tree->Copy())->Get<Screen>();
    auto newLeaf = copy->Owner()->Find("leaf");
    EXPECT_TRUE(newLeaf && newLeaf != leaf);
    // References to objects inside the copied tree turn to their counterparts in the copy, while
    // those that lead out of it stay.
    EXPECT_TRUE(copy->inside == newLeaf && copy->outside == other);
    // The same goes for a reference deep inside a map, a list and an optional field.
    EXPECT_TRUE(copy->rows.at("top").at(0).mark == newLeaf);
    EXPECT_EQ(copy->running, 0);
}

namespace one { class Shop : public Component { COMPONENT(Shop, Component) }; STORED(Shop) }
namespace two { class Shop : public Component { COMPONENT(Shop, Component) }; STORED(Shop) }

TEST_F(Calls, ClassIsFoundByItsShortNameWhileThatIsUnique) {
    EXPECT_EQ(Class::Find("Screen"), &Screen::CLASS);
    EXPECT_EQ(Class::Find("two::Shop"), &two::Shop::CLASS);
    // A short name must match the whole last part, not just the end of it.
    EXPECT_EQ(Class::Find("hop"), nullptr);
    // When two classes share the short name, the error lists both instead of picking one.
    try { Class::Find("Shop"); } catch (const std::exception& error) { told = error.what(); }
    EXPECT_EQ(Told(), "Shop may be check::one::Shop or check::two::Shop");
}

TEST_F(Calls, WidgetsAndCodeCallDifferentOperations) {
    auto screen = Add<Faulty>("a");
    // Call reaches what HANDLERS lists and Send what MESSAGES lists. So OnAppear fails through
    // Call, and the OnBack that is sent leaves no trace in the text below.
    EXPECT_TRUE(screen->Call("OnBack", screen->Owner()));
    EXPECT_FALSE(screen->Call("OnAppear", {}));
    Send(screen->Owner(), "OnBack", screen->Owner());
    Send(screen->Owner(), "OnAppear");
    Frames(1);
    EXPECT_EQ(Told(), "a from a a+appear a+appeared ");
}

// ---- Callbacks -----------------------------------------------------------------------------------------------------

TEST_F(Calls, CallbackOfADestroyedScreenDoesNothing) {
    auto screen = Add("a");
    const Callback<std::string> operation(screen, &Screen::Tell);
    // The lambda holds a plain pointer. That works because the callback is bound to the screen and
    // does not run once the screen is destroyed.
    const auto tell = [screen = screen.Get()](std::string what) { screen->Tell(what); };
    const Callback<std::string> lambda(screen, tell);
    // Callbacks to the same method of the same screen are equal. One with a lambda equals only its
    // own copies, even if another is made from the same lambda.
    EXPECT_TRUE(operation == Callback<std::string>(screen, &Screen::Tell) && operation != lambda);
    EXPECT_TRUE(lambda == Callback(lambda) && lambda != Callback<std::string>(screen, tell));

    operation("1"), lambda("2");
    Callback<>(screen, &Screen::OnAppear)();
    EXPECT_EQ(Told(), "a1 a2 a+appear ");
    // Destroyed objects last until the frame is over, so the routine still gets to its second
    // part.
    Destroy(screen->Owner());
    Frames(1);
    operation("3"), lambda("4");
    EXPECT_FALSE(operation || lambda || Callback<>());
    EXPECT_EQ(Told(), "a+appeared ");
}

TEST_F(Calls, CallbackMayBeReplacedByWhatItCalls) {
    auto screen = Add("a");
    Callback<> action;
    // The action clears itself while it runs. Its lambda must stay alive until it returns, since
    // it still reads the answer, which is long enough to need memory of its own.
    action = {screen, [&, answer = std::string(40, '!')] { action = {}; told += answer; }};
    action();
    EXPECT_EQ(Told(), std::string(40, '!'));
}

TEST_F(Calls, EventGoesOnWhateverItsHandlersDo) {
    auto a = Add("a"), b = Add("b"), c = Add("c");
    Event<std::string> event;
    event.Add({a, &Screen::Tell});
    // This handler removes one that has already run, adds another and then throws. The error is
    // told, the third handler still runs, and c is first called with the next event.
    event.Add({b, [&](std::string) {
        event.Remove({a, &Screen::Tell});
        event.Add({c, &Screen::Tell});
        b->inside->SetActive(true);
    }});
    event.Add({b, &Screen::Tell});
    event("1");
    EXPECT_EQ(Told(), "a1 check::Screen.callback: engine::Object is missing b1 ");
    Destroy(b->Owner());
    Frames(1);
    // The first handler was removed, and both of b went with their object, so c alone is left.
    event("2");
    EXPECT_EQ(Told(), "c2 ");
}

// ---- Messages ------------------------------------------------------------------------------------------------------

// Closes one screen after the other, for ever.
class Closer : public Component {
    COMPONENT(Closer, Component)

public:
    std::deque<Ref<Object>> requests;

    Routine Serve() {
        for (;;) {
            co_await Until([this] { return !requests.empty(); });
            const auto screen = requests.front();
            // The request is taken out before the screen is called, so one that fails is not tried
            // again for ever.
            requests.pop_front();
            // Send gives false if the screen throws or no longer exists, and the loop goes on in
            // both cases.
            told += Send(screen, &Closing::Close, 1) ? "closed " : "failed ";
        }
    }
};
STORED(Closer)

TEST_F(Calls, ResidentLoopOutlivesFaultyScreens) {
    auto closer = Add<Closer>("loop");
    closer->Start(closer->Serve());
    auto gone = Add("gone")->Owner(), good = Add("good")->Owner();
    Destroy(gone);
    Frames(1);
    // A screen that throws, one already destroyed and one that works, all served by the same
    // routine.
    closer->requests = {Add<Faulty>("faulty")->Owner(), gone, good};
    Frames(3);
    EXPECT_EQ(Told(), "check::Faulty.check::Closing: engine::Object is missing failed "
                      "failed good+close closed ");
}

TEST_F(Calls, MessagesComeFromCallbacksAndOtherThreads) {
    const auto object = Add("a")->Owner();
    // Packs the receiver, the name and the argument into a callback. Calling it delivers the
    // message at once.
    const Callback<> callback = MessageTo(object, "Tell", std::string(" ended"));
    callback();
    // Posted messages find their object by name and wait for the next frame. One for an unknown
    // name is dropped silently.
    PostMessage("a", "Tell", " opened");
    PostMessage("nobody", "Tell", "");
    EXPECT_EQ(Told(), "a ended ");
    Frames(1);
    EXPECT_EQ(Told(), "a opened ");
    Destroy(object);
    Frames(1);
    callback();
    EXPECT_EQ(Told(), "");
}

TEST_F(Calls, MessageReachesEveryRunningComponent) {
    auto object = Add<Faulty>("a")->Owner();
    // The disabled component is skipped, and the error of the first does not keep the message from
    // the third.
    object->Add<Screen>()->SetEnabled(false);
    object->Add<Screen>();
    Send(object, &Closing::OnBackKey);
    EXPECT_EQ(Told(), "check::Faulty.check::Closing: engine::Object is missing a+key ");
}

}    // namespace check
