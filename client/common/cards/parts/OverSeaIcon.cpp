/*
 * Shows one of two icons for GLOBAL or ASIA, and switches its whole object off for the rest.
 */
#include "client/common/cards/parts/OverSeaIcon.h"

STORED(OverSeaIcon, objOverSea, objOverSea2)

void OverSeaIcon::SetDisp(GLOBAL_TYPE type) {
    _globalType = type;
    objOverSea->SetActive(type == GLOBAL_TYPE::GLOBAL);
    objOverSea2->SetActive(type == GLOBAL_TYPE::ASIA);
    Owner()->SetActive(type == GLOBAL_TYPE::GLOBAL || type == GLOBAL_TYPE::ASIA);
}
