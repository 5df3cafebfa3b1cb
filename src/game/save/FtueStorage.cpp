#include "game/save/FtueStorage.h"

void FtueStorage::List(Members& m) { m("FtueComplete", ftueComplete)("FailPower", failPower)("FtueSteps", ftueSteps); }
