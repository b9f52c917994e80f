// The list of the match menu: copies of a few templates, which load side by side and come in one after the other.
#pragma once

#include "client/home/matchmenu/MTDataManager.h"

class MTListElementObj;

namespace engine { class ScrollView; }

class MTListScrollViewObj : public Component {
    COMPONENT(MTListScrollViewObj, Component)

    using TYPE_OBJECT = MTDataManager::TYPE_OBJECT;

    Ref<ScrollView> _scroll;
    Ref<Object> _objType3, _objType4, _objType5, _objType6, _objType7, _objType8, _objType9;    // the seventh is a gap at the end

    std::vector<Ref<Object>> _elements;

    void OnCreated() override;
    Ref<Object> templateOf(TYPE_OBJECT type) const;

public:
    void CreateElement(MTDataManager::Entry entry);
    Routine SetUpElement();
    void Clear();
};
