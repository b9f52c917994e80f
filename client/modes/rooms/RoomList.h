// The rooms that others have made, as the server lists them.
#pragma once

#include "client/framework/scene/PlainScreen.h"
#include "client/modes/rooms/RoomPlate.h"

class RoomList : public Component, public Qm::PlainBody {
    COMPONENT(RoomList, Component)

    Ref<Object> _content, _emptyText;
    Ref<TBnxRoomPlateObj> _blueprint;
    std::vector<Ref<Object>> _rooms;

    Routine search();
    Routine OnUpdateButtonClicked();

protected:
    Routine refresh();
    void add(std::uint64_t hostUserId, const TBnxRoomPlateObj::Room& room, Callback<> enter);

    virtual Answer<bool> ask() = 0;                // false: the list stays as it is
    virtual void list() = 0;                       // adds each

public:
    Answer<bool> Setup() override;
    void OnAppearSceneEnd() override { Start(search()); }
    void OnClickBackButton() override;
};
