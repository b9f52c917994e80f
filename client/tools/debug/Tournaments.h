// What this device keeps of the tournaments, as developers change it.
#pragma once

void ClearTmCache();
void SetTmResult();    // the player was there every day, and hasn't seen any result yet
