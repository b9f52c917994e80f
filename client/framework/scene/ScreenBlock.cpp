/*
 * Joins a hold on the menus with one on each TransitionLeader found at that moment; leaders
 * created later are not covered.
 */
#include "client/framework/scene/ScreenBlock.h"

#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/MenuManager.h"

namespace Qm {

namespace {

struct Block {
    Counted::Hold menus = MenuManager::TakeNonInteractable();
    std::vector<TransitionLeader::Hold> leaders;

    Block() { for (auto leader : FindAll<TransitionLeader>()) leaders.push_back(leader->TakeNonInteractable()); }
};

}    // namespace

std::shared_ptr<void> BlockScreens() { return std::make_shared<Block>(); }

}    // namespace Qm
