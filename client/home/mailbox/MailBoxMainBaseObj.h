// The present box: what waits for the player, the oldest first. One present or all of them are taken, and what they brought is
// told. Draws lead to screens of their own, and from there back into the box.
#pragma once

#include "client/common/widgets/SimpleSceneObjectPool.h"
#include "client/workdata/enums/Reward.h"

#include <optional>
#include <vector>

namespace engine { class Button; class Image; class ScrollView; class Text; }
namespace Qm::WorkData { template <class T> struct WorkNodeDic; }
namespace Qm::WorkData::Common { struct RewardWork; }
namespace Qm::WorkData::User { struct MailWork; }

class MailScrollRect;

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

public:
    struct Reward {
        CSDEF::REWARD::CATE cat1{};
        std::uint32_t cat2 = 0, cat3 = 0, num = 0;
    };

    void init(Ref<Object> parent);                     // opens it on that layer
    void CloseTopmost();                               // for the back key

private:
    Ref<MailScrollRect> _scrMail;
    Ref<Object> _objLoopItem, _objNothing;
    Ref<Text> _txtWarning, _txtAllMailNum;
    Ref<Button> _btnBulkGet;

    Ref<Object> _objMessageTop, _objMessageError, _objMessageGet, _objMessageGetSingle, _objMessageGetBulk;
    Ref<Text> _txtErrorMessage, _txtGetItemTitle, _txtGetItemSingle, _txtGetItemBulk;
    Ref<Image> _imgGetItemIcon;
    Ref<ScrollView> _scrBulkGet;

    Ref<Object> _objParent;
    std::optional<SimpleSceneObjectPool> _pool;
    Running _corLoadItemIcon;
    Counted _receiving;                                // one present, or all of them

    void OnCreated() override;
    void OnClickClose();

    // The list.
    void createMails();
    void fill(MailBoxItemInfo& row, const Qm::WorkData::User::MailWork& mail);
    struct Icon { Ref<Image> image; Reward reward; };
    Routine setItemIcons(std::vector<Icon> icons);
    Routine showIcon(Icon icon);

    // Taking them: MailReceiving.cpp
    void OnClickBulkGet();
    void OnClickCloseMessage();
    void OnClickCloseErrorMessage();
    void OnClickGet(std::uint64_t mailId);
    Routine getItem(std::uint64_t mailId);
    Routine getItemBulk();
    Answer<bool> confirmDraw(Reward reward);
    Answer<bool> leadToDraws();
    Routine showError(const char* textId);
    Routine showReceived(const char* titleId, Ref<Object> form);
    Routine showFormations(std::vector<Reward> rewards);
};

namespace MailBoxUtil {

// What a present brings: none for a plain message. The tables say it if the server doesn't.
std::optional<MailBoxMainBaseObj::Reward> RewardOf(const Qm::WorkData::User::MailWork& mail);

}    // namespace MailBoxUtil
