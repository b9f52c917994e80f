#include "engine/asset/Blueprint.h"
#include "engine/asset/BundleRequest.h"
#include "engine/asset/LayoutFile.h"
#include "engine/asset/Pack.h"
#include "engine/data/Json.h"
#include "standin/server/GameServer.h"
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

// The frame in which a grid of cards asks for its pictures, none of which has been downloaded.
MEASURE(AskFor200Pictures, 5ms) {
    World world;
    const standin::GameServer server({});
    std::vector<std::unique_ptr<BundleRequest>> pictures;
    for (auto _ : state) {
        for (int i = 0; i < 200; ++i) pictures.push_back(std::make_unique<BundleRequest>(server.Api() + std::to_string(i)));
        world.Frame(0.016);
        state.PauseTiming();
        pictures.clear();
        state.ResumeTiming();
    }
}

}    // namespace
