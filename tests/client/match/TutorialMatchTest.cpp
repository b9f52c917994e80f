// The tutorial's match as the tables name it.
#include "client/master/MasterData.h"
#include "client/master/tables/CardSkill.h"
#include "client/match/ComputeMatch.h"
#include "client/match/engine/MatchAIAnimationDB.h"
#include "client/match/setup/StartInfo.h"
#include "engine/device/Files.h"
#include "tests/client/master/MasterTables.h"
#include "tests/client/match/Motions.h"

using DravoAIQueue::Opcode;
using Qm::MasterData;

namespace {

// Skills in their order: whether each is one of rank A that a sense of rank A helps.
struct Skills : match::ai::IAIParser {
    std::vector<bool> areCutIns;

    void Abort(double) override {}
    void Parse(match::ai::AIMatchInfo& info) override {
        const auto& words = info.MessageQueue.aique;
        bool isRankA = false;
        // An opcode is followed by its operands, so the step is one more than their number: from
        // word 10 with two operands to word 13. A plain step of one would take operands for
        // opcodes.
        for (std::size_t i = 0; words[i].GetOpcode() != Opcode::OPCODE_END; i += 1 + std::size_t(words[i].GetOprandNum())) {
            if (words[i].GetOpcode() == Opcode::SPSKILL_EFFECT_START) {
                // The rank is the second operand. It is remembered until the next skill starts, so
                // a knack counts for the skill that started last.
                isRankA = words[i + 2].value == int(CSDEF::SPSKILL::RANK::A);
                areCutIns.push_back(false);
            }
            // Because isRankA is asked first, back() is reached only after a skill was added.
            if (words[i].GetOpcode() == Opcode::KNACK_EFFECT && isRankA && MasterData::CardKnack[words[i + 1].value].CardKnackRank() == 4) areCutIns.back() = true;
        }
    }
};

struct TutorialMatch : MasterTables {};

}    // namespace

TEST_F(TutorialMatch, HasTheSkillsThatAreExplained) {
    // The name of a table is its file's name without the extension. A name with another dot in it,
    // such as a.b.tsv, is passed over.
    for (auto& file : std::filesystem::directory_iterator("content/master"))
        if (const auto name = file.path().stem().string(); file.path().extension() == ".tsv" && name.find('.') == name.npos) use(name, Files::Read(file.path()).value());
    // The type is set first, then the start info is made for it, and data is set up after that.
    // AIVersion is still read from the start info below, so Clear waits until the match is
    // computed.
    MatchDataManager::SetMatchType({.type = CSDEF::MATCH::TYPE::TUTORIAL});
    ASSERT_TRUE(MatchDataManager::SetInfoForStartMatch());
    DravoInterface::drvInitData data;
    data.Setup();
    Skills skills;
    const auto motions = Motions::Open("qm/ma/mama")->Load<match::ai::MatchAIAnimationDB>("AnimDB");
    match::ComputeMatch(data, MatchDataManager::startInfo.AIVersion, motions.get(), &skills);
    MatchDataManager::Clear();
    // Searching backwards finds the last cut-in, and counting on from there counts the ordinary
    // skills before it. With false, false, true, false that makes 2, as the one after it is left
    // out. Without a cut-in the count is 0 and the test fails.
    const auto lastCutIn = std::find(skills.areCutIns.rbegin(), skills.areCutIns.rend(), true);
    EXPECT_GE(std::count(lastCutIn, skills.areCutIns.rend(), false), 5) << "ordinary ones are explained first";
}
