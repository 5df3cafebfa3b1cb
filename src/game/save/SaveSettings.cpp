#include "game/save/SaveSettings.h"

#include "base/records/Members.h"

void SaveSettings::List(Members& m) {
	m("Key", key).Required()("StartVector", iv).Required()("SigningSecret", signingSecret).Required();
}
