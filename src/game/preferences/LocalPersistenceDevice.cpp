#include "game/preferences/LocalPersistenceDevice.h"

#include "game/rules/AppDateTime.h"

namespace critters {

PlayerPrefsWrapper& LocalPersistenceDevice::Raw() {
	// Uses only the prefix of the keys.
	static PlayerPrefsWrapper raw("offline");
	return raw;
}

DateTime LocalPersistenceDevice::installDate() {
	if (!Raw().HasKey("InstallDate")) Raw().SetDate("InstallDate", AppDateTime::UtcNow());
	return Raw().GetDate("InstallDate");
}

} // namespace critters
