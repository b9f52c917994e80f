// What developers look at cards with.
#include "client/cards/views/CardTests.h"
#include "client/cards/views/CardView.h"
#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "engine/asset/Pack.h"
#include "engine/asset/Resources.h"
#include "engine/data/Json.h"
#include "engine/ui/InputField.h"
#include "tests/engine/InWorld.h"

namespace {

// Spawns layouts written in the tests, together with the card lists that the components look for
// in the resources.
struct CardTests : InWorld {
    // The lists are numbered 0001 and 0003, with a gap between them. The first mixes line ends and
    // holds a blank line, a word and a negative number, so that reading it has to cope with all of
    // these.
    Ref<Object> spawn(const std::string& layout) {
        const auto pack = Pack::Read(Pack::Write({{"A.layout", ToJson(ReadLayout(layout))}, {"cardpack_id_list_0001.txt", "7\r\n\nx\n-3\n"},
                                                  {"cardpack_id_list_0003.txt", "9"}}));
        Resources::Use(pack);
        return Spawn(*pack->Load<Blueprint>("A"));
    }
    // The resources are shared by the whole program, so the pack must not stay in use for the next
    // test.
    void TearDown() override { Resources::Use(nullptr); }
};

TEST_F(CardTests, TouchesOfIconsAreLogged) {
    const auto test = spawn(R"(<Object name="Icon"><CardIconTest ExecTest="true"/></Object>)")->Get<CardIconTest>();
    Frames(2);
    test->OnClicked(test->Owner());
    test->OnLongTouched(test->Owner());
    test->OnRepeated(test->Owner(), 3);
    EXPECT_EQ(Told(), "[Icon(Clone)] からクリック通知受信 [Icon(Clone)] から長押し通知受信 [Icon(Clone)] からリピート通知受信: 3回目 ");
}

TEST_F(CardTests, ListsTellWhichPackHasACard) {
    const auto test = spawn(R"(<Object><CardPackTest numField="Number" imageId="5"/><Object name="Number"><InputField/></Object></Object>)");
    Frames(1);
    // The 4 counts lines, with the blank one and "x" among them.
    EXPECT_EQ(Told(), "cardpack_id_list_0001: 4 ");           // the second is missing, so the third isn't asked for
    // Only 9 gets a message, as it stands solely in the third list, which was never read. 5 is the
    // image already set, "x" is no number, and -3 stands in the first list.
    for (const char* number : {"5", "x", "-3", "9"}) {
        test->Find("Number")->Get<InputField>()->SetText(number);
        test->Get<CardPackTest>()->OnChangeButtonClicked();
    }
    EXPECT_EQ(Told(), "Card not packing: 9 ");
}

}    // namespace
