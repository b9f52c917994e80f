#include "client/framework/scene/ScreenBlock.h"

#include "client/framework/scene/TransitionLeader.h"
#include "client/framework/ui/MenuManager.h"

namespace Qm {

namespace {

int blocks = 0;

// The menus come back with the last of several blocks.
struct Block {
    std::vector<TransitionLeader::Hold> leaders;

    Block() {
        ++blocks;
        if (auto menu = MenuManager::Instance()) menu->SetInteractable(false);
        for (auto leader : FindAll<TransitionLeader>()) leaders.push_back(leader->TakeNonInteractable());
    }
    ~Block() {
        if (--blocks > 0) return;
        if (auto menu = MenuManager::Instance()) menu->SetInteractable(true);
    }
};

}    // namespace

std::shared_ptr<void> BlockScreens() { return std::make_shared<Block>(); }

}    // namespace Qm
