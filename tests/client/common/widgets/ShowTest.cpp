/*
 * Checks small helpers that show, copy or hand out objects. Each check builds a little layout or
 * pool, calls the helper and reads the result from the objects themselves, or from the text that
 * listeners add to. Two kinds of listeners matter: handlers named in a layout, which ValueListener
 * stands for, and functions added by code.
 */
#include "tests/client/common/widgets/WithWidgets.h"

#include "client/common/widgets/Extensions.h"
#include "client/common/widgets/ImageSelecter.h"
#include "client/common/widgets/ObjectImitator.h"
#include "client/common/widgets/SimpleSceneObjectPool.h"

class ValueListener : public Component {
    COMPONENT(ValueListener, Component)
public:
    // Named in the layout as changed="OnValue", so the word "stored" in the record tells it from a
    // listener that code added.
    void OnValue(bool on) { told += on ? "stored:on " : "stored:off "; }
};
STORED(ValueListener)
HANDLERS(ValueListener, OnValue)

namespace {

using ShowTest = WithWidgets;

TEST_F(ShowTest, SelecterFindsPicturesByNumberAndName) {
    // Static, so that the lookup below can reach the list without capturing it. The layout names
    // pictures by their index here, "0; 1; 2", and the two called silver show that the first match
    // wins.
    static std::vector<std::shared_ptr<Sprite>> sprites;
    for (const char* name : {"bronze", "silver", "silver"}) (sprites.emplace_back(std::make_shared<Sprite>(Texture::White())))->Name = name;
    FindAsset = [](const std::string& name, std::string_view) -> std::shared_ptr<Asset> { return sprites.at(std::size_t(std::stoi(name))); };
    const auto object = Make(R"(<Object name="I"><Image/><ImageSelecter spriteList="0; 1; 2" value="1"/></Object>)");
    const auto selecter = object->Get<ImageSelecter>();
    EXPECT_EQ(selecter->StringValue(), "silver");

    // An unknown or empty name gives -1 and switches the image off; a known one switches it on
    // again.
    struct { const char* name; int value; } const cases[] = {{"bronze", 0}, {"silver", 1}, {"gold", -1}, {"", -1}};
    for (auto& [name, value] : cases) {
        selecter->SetStringValue(name);
        EXPECT_EQ(selecter->Value(), value) << name;
        EXPECT_EQ(object->Get<Image>()->IsEnabled(), value >= 0) << name;
    }
    selecter->SetValue(5);
    EXPECT_EQ(selecter->StringValue(), std::nullopt);
}

TEST_F(ShowTest, QuietValueReachesOnlyWhatCodeAdded) {
    const auto toggle = Make(R"(<Object name="T"><Toggle changed="OnValue"/><ValueListener/></Object>)")->Get<Toggle>();
    toggle->Changed.Add({canvas, [](bool on) { told += on ? "on " : "off "; }});
    ExtToggle::SetValueNoEvent(toggle, true);
    EXPECT_EQ(Told(), "on ");
    // The ordinary setter reaches both kinds, the stored handler first.
    toggle->SetOn(false);
    EXPECT_EQ(Told(), "stored:off off ");
}

TEST_F(ShowTest, ImitatorFollows) {
    const auto top = Make(R"(<Object name="Top"><Object name="Lead" rect="center 10x10 10 0"><Image color="#ffffff80"/></Object>
        <Object name="Own" rect="center 10x10"><Image/><ObjectImitator imitateTarget="Lead" targetOffset="0 5 0"/></Object></Object>)");
    // Lead moves from 10 to 12, and the imitator takes on that difference of 2, not the position,
    // plus its offset of 5 upwards. The alpha 0x80 is 128 / 255, about 0.5.
    top->Find("Lead")->Place().SetPosition({12, 0, 0});
    Frames(1);
    const auto own = top->Find("Own");
    EXPECT_EQ(own->Place().Position(), Vec3(2, 5, 0));
    EXPECT_NEAR(own->Get<Image>()->GetColor().a, 0.5, 0.01);
}

TEST_F(ShowTest, PoolHandsOutWhatItTookBack) {
    const auto original = NewObject("Row", canvas);
    SimpleSceneObjectPool pool(original);
    const auto first = pool.Pop(), second = pool.Pop();
    // The original wasn't handed out by the pool, so it isn't taken.
    EXPECT_FALSE(pool.Push(original));
    EXPECT_TRUE(pool.Push(first));
    EXPECT_TRUE(pool.Push(first));                         // once more does no harm
    EXPECT_FALSE(first->IsActive());
    EXPECT_EQ(pool.Pop(), first);
    // Had the second Push() stored the object twice, it would come out here again for two users at
    // once.
    EXPECT_NE(pool.Pop(), first);
    pool.PushAll();
    EXPECT_FALSE(second->IsActive());
    pool.Dispose();
    // The references turn empty once the frame has passed.
    Frames(1);
    EXPECT_FALSE(first || second);
}

}    // namespace
