// How the game talks to its server: one command at a time.
//
//     #include "client/net/commands/User.h"
//
//     CommandResult reply = co_await Request(Net::User::SetDeckName{.DeckId = 3, .DeckName = name});
//     if (reply.HasError) co_return;       // the player has been told
//     refresh();                           // the work data has what the reply brought
#pragma once

#include "client/net/Command.h"
#include "client/net/CommandResult.h"

namespace Qm::Net {

// Always ends, with a result: also after each button of the error dialog that leaves it for good, and at once if another
// command is under way. The mask keeps the player from touching the screen meanwhile. The command itself goes on if the
// caller is gone.
Answer<CommandResult> Request(RequestData request, bool isMask = true, bool dispErrorDialog = true);

// The same once no other command is under way: where polls and what the player does may meet.
Answer<CommandResult> RequestInTurn(RequestData request, bool isMask = true, bool dispErrorDialog = true);

// The same for those who don't wait, such as polls: the callback gets the result in a later frame.
void Request(RequestData request, Callback<CommandResult> callback, bool isMask = true, bool dispErrorDialog = true);

bool IsBusy();     // a command is under way
Routine Idle();    // until none is

}    // namespace Qm::Net
