/*
 * Switches on the object at the chosen index and the others off, skipping empty entries.
 */
#include "client/common/widgets/ObjectSelecter.h"

STORED(ObjectSelecter, _objectList, _value)

void ObjectSelecter::SetValue(int value) {
    _value = value;
    for (int i = 0; i < int(_objectList.size()); ++i)
        if (const auto object = _objectList[std::size_t(i)]) object->SetActive(i == value);
}
