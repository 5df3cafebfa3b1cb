/*
 * Binds the three settings to their names and marks each as required.
 */
#include "game/save/SaveSettings.h"

#include "velmora/base/records/Members.h"

namespace critters {

void SaveSettings::List(Members& m) {
	m("Key", key).Required()("StartVector", iv).Required()("SigningSecret", signingSecret).Required();
}

} // namespace critters
