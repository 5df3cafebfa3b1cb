#include "game/save/SaveSettings.h"

#include "base/Members.h"

void SaveSettings::List(Members& m) {
	m("Key", key).Required()("StartVector", startVector).Required()("SigningSecret", signingSecret).Required();
}
