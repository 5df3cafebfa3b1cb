#include "game/rules/Defines.h"

#include "game/rules/EnvironmentData.h"
#include "game/rules/GameSettings.h"
#include "velmora/engine/device/Preferences.h"

namespace critters {

velmora::KorvaneLogLevel Defines::KorvaneLogLevel() {
	using Level = velmora::KorvaneLogLevel;
	static const auto level = static_cast<Level>(
		Preferences::Current().GetInteger("korvane_log_level", static_cast<std::int32_t>(Level::Disable)));
	return level;
}

EnvironmentData& Defines::CurrentEnvironmentData() {
	static EnvironmentData data = EnvironmentData::ReadEnv(EnvironmentData::Local());
	return data;
}

const std::string& Defines::TournamentCode() { return GameSettings::Current().tournamentCode; }

const std::string& Defines::AuthenticationHost() { return GameSettings::Current().authenticationHost; }

const std::string& Defines::ConfigurationHost() { return GameSettings::Current().configurationHost; }

} // namespace critters
