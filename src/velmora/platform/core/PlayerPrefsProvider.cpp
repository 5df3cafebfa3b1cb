#include "velmora/platform/core/PlayerPrefsProvider.h"

#include "velmora/engine/device/Preferences.h"

namespace velmora {

bool PlayerPrefsProvider::HasKey(const std::string& key) const { return Preferences::Current().Has(key); }
std::string PlayerPrefsProvider::GetString(const std::string& key) const { return Preferences::Current().GetText(key); }

void PlayerPrefsProvider::SetString(const std::string& key, const std::string& value) {
	Preferences::Current().SetText(key, value);
}

void PlayerPrefsProvider::SetInt(const std::string& key, std::int32_t value) {
	Preferences::Current().SetInteger(key, value);
}

std::int32_t PlayerPrefsProvider::GetInt(const std::string& key, std::int32_t defaultValue) const {
	return Preferences::Current().GetInteger(key, defaultValue);
}

void PlayerPrefsProvider::DeleteKey(const std::string& key) { Preferences::Current().Delete(key); }
void PlayerPrefsProvider::Save() { Preferences::Current().TrySave(); }

} // namespace velmora
