/*
 * Turns text cells of an NPC row into uniforms and cards. Uniforms are loaded anew at each call,
 * while the cards are kept by row. An empty cell gives a default node, and so does one that fails
 * to load, with a warning, so a bad cell doesn't cost the others.
 */
#include "client/master/MasterList.h"
#include "client/master/tables/Match.h"
#include "client/workdata/WorkUtil.h"
#include "client/workdata/nodes/Card.h"
#include "client/workdata/nodes/Common.h"
#include "engine/object/Log.h"

namespace Qm {

using WorkData::Common::CardWork;
using WorkData::Common::UniformWork;

namespace {

constexpr int POSITIONS = 18;

template <class T>
T nodeOf(std::string_view cell, std::int32_t npc) {
    if (cell.empty()) return {};
    try {
        return WorkData::WorkUtil::LoadDebug<T>(cell);
    } catch (const std::exception& error) {
        engine::LogAs(engine::Severity::WARNING, "MasterNpc " + std::to_string(npc) + ": " + error.what());
        return {};
    }
}

}    // namespace

UniformWork MasterNpc::NpcUniformJs() const {
    static constinit MasterColumn column{"npc_uniform_js"};
    return nodeOf<UniformWork>(get_text(column), Id());
}

UniformWork MasterNpc::NpcUniform2Js() const {
    static constinit MasterColumn column{"npc_uniform2_js"};
    return nodeOf<UniformWork>(get_text(column), Id());
}

const std::vector<CardWork>& MasterNpc::GetPosNpcCardParams() const {
    static KeptByRow<std::vector<CardWork>> kept;
    return kept.Of(Id(), [this] {
        std::vector<CardWork> cards;
        // Empty cells add a default card too, so there are 18 entries and position p is at index p
        // - 1.
        for (int position = 1; position <= POSITIONS; ++position) {
            const std::string name = "pos" + std::to_string(position) + "_npc_card_params_js";
            // Not static as above: a static one would be made once and keep the name of the first
            // position.
            MasterColumn column{name.c_str()};
            cards.push_back(nodeOf<CardWork>(get_text(column), Id()));
        }
        return cards;
    }, Exists());
}

}    // namespace Qm
