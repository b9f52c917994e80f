/*
 * Fills a list with a given number of copies of one template item, and takes the player back on a
 * tap.
 */
#include "client/rewards/missions/AcademyEventBaseObj.h"

#include "client/framework/scene/SceneManager.h"

STORED(AcademyEventBaseObj, _objLoopTop, _objLoopItem)
HANDLERS(AcademyEventBaseObj, onClickBackScene)

void AcademyEventBaseObj::loopItem(int count) {
    for (auto old : _objLoopTop->Children()) Destroy(old);
    // A count of 0 or less leaves the list empty.
    for (int i = 0; i < count; ++i) Spawn(*_objLoopItem, _objLoopTop)->SetActive(true);
}

void AcademyEventBaseObj::onClickBackScene() { Qm::SceneManager::Instance()->RequestScene(Qm::SceneManager::Action::Back); }
