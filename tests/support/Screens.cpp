/*
 * Makes ToldScreen known to layouts and to the scene messages.
 */
#include "tests/support/Screens.h"

STORED(ToldScreen)
MESSAGES(ToldScreen, OnAppearSceneStart, OnAppearSceneEnd, OnDisappearSceneStart, OnDisappearSceneEnd)
