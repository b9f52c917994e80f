// The present box opens over the home screen. Here are places for it on screens of its own, to which nothing leads yet.
#include "client/framework/scene/BodyScreen.h"

struct MailBoxController : Qm::BodyScreen {
    COMPONENT(MailBoxController, BodyScreen)

    Answer<bool> begin() override {
        if (_root) co_await NextFrame;
        co_return true;
    }
};

struct MailBoxMainController : MailBoxController {
    COMPONENT(MailBoxMainController, MailBoxController)

    bool Enable() override { return false; }           // the box would say when it may be left
};

STORED(MailBoxController)
STORED(MailBoxMainController)
