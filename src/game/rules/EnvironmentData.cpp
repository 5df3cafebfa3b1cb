#include "game/rules/EnvironmentData.h"

#include "game/rules/GameSettings.h"
#include "velmora/engine/device/Preferences.h"

namespace critters {

EnvironmentData EnvironmentData::Local() { return {"localhost", 3250, "dev-stack"}; }

EnvironmentData EnvironmentData::Stag() { return {GameSettings::Current().stagingGameServer, 3250, "dev-stack"}; }

EnvironmentData EnvironmentData::Prod() { return {GameSettings::Current().productionGameServer, 3250, "green-stack"}; }

EnvironmentData EnvironmentData::ReadEnv(const EnvironmentData& fallback) {
	Preferences& preferences = Preferences::Current();
	return {preferences.GetText(UrlPreference, fallback.metagameUrl),
		preferences.GetInteger(PortPreference, fallback.metagamePort),
		preferences.GetText(StackPreference, fallback.metagameStack)};
}

void EnvironmentData::SaveEnv(const EnvironmentData& data) {
	Preferences& preferences = Preferences::Current();
	preferences.SetText(UrlPreference, data.metagameUrl);
	preferences.SetInteger(PortPreference, data.metagamePort);
	preferences.SetText(StackPreference, data.metagameStack);
}

} // namespace critters
