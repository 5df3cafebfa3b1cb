/*
 * Lists the completion flag, fail power and tutorial steps for saving.
 */
#include "game/save/storages/FtueStorage.h"

namespace critters {

void FtueStorage::List(Members& m) { m("FtueComplete", ftueComplete)("FailPower", failPower)("FtueSteps", ftueSteps); }

} // namespace critters
