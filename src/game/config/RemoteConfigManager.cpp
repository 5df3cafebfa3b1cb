#include "game/config/RemoteConfigManager.h"

#include "game/config/RemoteConfig.h"
#include "game/logging/AppLogger.h"
#include "game/preferences/LocalPersistencePlayer.h"
#include "game/rules/Defines.h"
#include "game/rules/TimeLimit.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/assets/ShippedData.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/platform/configuration/IConfiguration.h"

#include <algorithm>

namespace critters {

namespace {

constexpr double FetchWait = 7; // seconds

// An old name of the tournament's data set.
constexpr std::string_view OldTournamentKey = "test";

struct CalibrationData {
	std::string calibrationKey;

	void List(Members& m) { m("CalibrationKey", calibrationKey); }
};

void LogFailure(const std::exception_ptr& failure) {
	if (!failure) return AppLogger::Error("Unknown error fetching remote config scopes", "GetRemoteConfiguration");
	const std::string message = Describe(failure).message;
	const bool isOffline = message.contains("InternetNotReachable") || message.contains("TimeoutException");
	if (isOffline)
		AppLogger::Warn(message, "GetRemoteConfiguration");
	else
		AppLogger::Exception(failure);
}

// Returns null if there is no response in time.
Task<std::shared_ptr<const Scopes>> FetchScopes(
	std::shared_ptr<IConfiguration> configuration, CancellationToken cancellation, bool onlyShipped) {
	try {
		const GetScopesArguments args{cancellation, Defines::RemoteConfigTimeoutInSeconds};
		const Task<Result<Scopes>> fetch = onlyShipped
			? configuration->FetchScopes(RemoteConfig::Scopes, ConfigSource::EngineJsonFiles, args)
			: configuration->FetchScopes(RemoteConfig::Scopes, args);
		if (!co_await EndsWithin(FetchWait, fetch, cancellation)) co_return nullptr;
		const Result<Scopes> result = fetch.result();
		if (result.IsSuccessful()) co_return std::make_shared<Scopes>(result.value());
		LogFailure(result.exception());
	} catch (const Cancelled&) {
		// The request timed out, or the caller cancelled it and will check the token.
	} catch (const std::exception&) {
		AppLogger::Exception(std::current_exception());
	}
	co_return nullptr;
}

} // namespace

Task<std::shared_ptr<RemoteConfig>> RemoteConfigManager::GetRemoteConfiguration(
	std::shared_ptr<IConfiguration> configuration, CancellationToken cancellation, bool onlyShipped) {
	const auto scopes = co_await FetchScopes(configuration, cancellation, onlyShipped);
	cancellation.ThrowIfCancelled();
	std::string storedKey = LocalPersistencePlayer::calibrationKey();
	if (IsBlank(storedKey)) storedKey = DefaultCalibrationKey;

	std::shared_ptr<RemoteConfig> config;
	if (scopes) {
		try {
			config = Merge(*scopes, storedKey);
		} catch (const std::exception&) {
			AppLogger::Exception(std::current_exception());
			storedKey = DefaultCalibrationKey;
		}
	} else {
		AppLogger::Error("Failed to fetch remote config scopes, returning stored");
	}
	co_return config ? config : ConfigurationOver(ChooseDataSet(storedKey));
}

std::shared_ptr<DataRepositoryAsset> RemoteConfigManager::ReadDataSet(const std::string& address) {
	return std::make_shared<DataRepositoryAsset>(ReadShipped<DataRepositoryAsset>(address));
}

std::shared_ptr<RemoteConfig> RemoteConfigManager::ConfigurationOver(const std::string& dataSet) {
	dataSet_ = dataSet;
	return std::make_shared<RemoteConfig>(ReadDataSet(dataSet));
}

std::shared_ptr<RemoteConfig> RemoteConfigManager::Merge(const Scopes& scopes, std::string key) {
	if (const auto* calibration = scopes.GetConfigScope(RemoteConfig::CalibrationScope)) {
		key = FromJson<CalibrationData>(calibration->rawScope).calibrationKey;
	}
	if (key == OldTournamentKey) key = Defines::TournamentCalibration;

	std::string dataSet = ChooseDataSet(key);
	std::string override = Preferences::Current().GetText(Defines::CalibrationOverridePreference);
	if (override == OldTournamentKey) {
		AppLogger::BreadCrumb("Remapping calibration override from test to newcritters", "GetRemoteConfiguration");
		override = Defines::TournamentCalibration;
	}
	if (!IsBlank(override)) {
		if (!Has(override)) Log::Error("Calibration override key not found in repositories: " + override);
		dataSet = ChooseDataSet(override);
	}

	const auto config = ConfigurationOver(dataSet);
	OrderedMap<std::string, JsonValue> found;
	for (const auto& name : scopes.ScopesFound()) found.Set(name, scopes.GetConfigScope(name)->rawScope);
	config->SetScopes(found);
	LocalPersistencePlayer::SetCalibrationKey(key);
	return config;
}

std::string RemoteConfigManager::ChooseDataSet(const std::string& key) const {
	return Has(key) ? key : DefaultCalibrationKey;
}

bool RemoteConfigManager::Has(const std::string& key) const { return std::ranges::count(dataSources, key) > 0; }

} // namespace critters
