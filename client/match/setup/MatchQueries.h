// Small questions about the current match, for the screens around it.
#pragma once

#include "client/common/widgets/buttons/ButtonSpriteChanger.h"
#include "client/match/setup/StartInfo.h"
#include "client/sound/Sound.h"
#include "client/workdata/enums/Tm2.h"

namespace MatchDataManager {

bool IsWatch();                                    // the player looks on
bool IsDecidingMatch();                            // the title can be won
bool IsFirstMatch();                               // of those that lead there
bool IsNPCMatch();                                 // of the VS mode, against a computer team
bool IsStampEnable();
bool IsRivalSecret();                              // how strong the opponent is isn't told
constexpr char SECRET[] = "?????";                 // in place of each such number
bool IsDispFullPowerIcon();                        // it costs more than it has to

ButtonSpriteChanger::TYPE GetButtonType();          // of all that lead on
Qm::SoundManager::BGM_TYPE GetBgmTypePlayBack();

// Until the other player is there, too.
bool IsDispTimeOut();                              // the screen tells how long he's waited for
float GetTimeWait(int count);                      // so many seconds, where the server doesn't say it; less from the second time on

bool IsDispTips();
std::vector<std::uint32_t> CreateMatchTipsIds();
std::string GetChatRoomId();                       // where the match's stamps are sent to

// Of the screen before the match.
std::string GetNoticeMatchBefore();
std::string GetTextMatchInfoBottom(SIDE side);     // below a team's name
bool isDispSideImageMatchBefore();                 // home and away are told apart
Color GetBpTextColor();
Routine SetBgMatchBefore();

Routine SetBgMatchGetExp();                        // of the screen that tells what was learnt

// How strong the opponent is for this player, in the tournament. NONE while a part of a team can't be compared.
CSDEF::TM2::MATCH_POWER_GAP GetGap();
inline CSDEF::TM2::MATCH_POWER_GAP debugTmPowerGap{};      // shown in its place, for developers

std::string GetRivision();                         // of the build; nothing if nobody has noted it

bool CheckChallengeTextCardFilter(CSDEF::MATCH::CHALLENGE_CAT target);         // such a challenge may name the cards that count

}    // namespace MatchDataManager
