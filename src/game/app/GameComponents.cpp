#include "game/app/GameComponents.h"

void RegisterGameComponents() {}
