// The present box: what waits for the player, the oldest first. One present or all of them are taken, and what they brought is
// told. Draws lead to screens of their own, and from there back into the box.
#pragma once

#include "client/common/events/RewardData.h"
#include "client/common/widgets/SimpleSceneObjectPool.h"

#include <optional>
#include <vector>

namespace engine { class Button; class Image; class Text; }
namespace Qm::WorkData::User { struct MailWork; }

class MailScrollRect;
class ReceivedView;

// A present in the list.
class MailBoxItemInfo : public Component {
    COMPONENT(MailBoxItemInfo, Component)

public:
    Ref<Text> _txtItemName, _txtItemNum, _txtLimitTime, _txtDescription, _txtGetDate;
    Ref<Object> _objTitle, _objLimit;                  // what a plain message has none of
    Ref<Image> _imgItemIcon;
    Ref<Button> _btnGetButton;
};

class MailBoxMainBaseObj : public Component {
    COMPONENT(MailBoxMainBaseObj, Component)

    using Reward = EventCommon::RewardData;

    Ref<MailScrollRect> _scrMail;
    Ref<Object> _objLoopItem, _objNothing;
    Ref<Text> _txtWarning, _txtAllMailNum;
    Ref<Button> _btnBulkGet;
    Ref<ReceivedView> _received;

    Ref<Object> _objParent;
    std::optional<SimpleSceneObjectPool> _pool;
    Counted _receiving;                                // one present, or all of them

    void OnCreated() override;
    void OnClickClose();

    // The list.
    void createMails();
    void fill(MailBoxItemInfo& row, const Qm::WorkData::User::MailWork& mail);

    // Taking them: MailReceiving.cpp
    void OnClickBulkGet();
    void OnClickGet(std::uint64_t mailId);
    Routine getItem(std::uint64_t mailId);
    Routine getItemBulk();
    Answer<bool> confirmDraw(Reward reward);
    Routine showFormations(std::vector<Reward> rewards);

public:
    void init(Ref<Object> parent);                     // opens it on that layer
    void CloseTopmost();                               // for the back key
};
