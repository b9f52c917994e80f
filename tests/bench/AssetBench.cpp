#include "engine/asset/Blueprint.h"
#include "engine/asset/LayoutFile.h"
#include "engine/asset/Pack.h"
#include "engine/data/Json.h"
#include "tests/bench/Measure.h"

namespace {

constexpr char ROW[] = R"(<Object name="Row" rect="648x52"><Image color="#35508f60" touches="false"/>
    <Object name="Label" rect="fill 4 0 340 0"><Text size="22" align="middle-left" color="#9fb3dd"/></Object>
    <Object name="Value" rect="fill 300 0 4 0"><Text text="12,500" size="26" bold="true" align="middle-right" color="#f4f7ff"/></Object></Object>)";

// Its file is read, and its objects and components are made and filled.
MEASURE(LoadLayoutWith600Objects, 1.5ms) {
    World world;
    std::string xml = "<Object>";
    for (int i = 0; i < 200; ++i) xml += ROW;
    const auto pack = Pack::Read(Pack::Write({{"Screen.layout", ToJson(ReadLayout(xml + "</Object>"))}}));
    for (auto _ : state) {
        pack->Load<Blueprint>("Screen");
        pack->Forget("Screen");
    }
}

}    // namespace
