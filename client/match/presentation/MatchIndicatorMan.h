// Shows that a match waits for something. Short waits aren't seen.
#pragma once

namespace match::MatchIndicatorMan {

void Show();
void Hide();
void UpdateDelta(float seconds);

}    // namespace match::MatchIndicatorMan
