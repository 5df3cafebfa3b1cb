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

OrderedMap<std::string, JsonValue> ValuesOf(const Scopes& scopes) {
	OrderedMap<std::string, JsonValue> values;
	for (const std::string& name : scopes.ScopesFound()) values.Set(name, scopes.GetConfigScope(name)->rawScope);
	return values;
}

// A scope that cannot be read chooses nothing.
std::string ChosenKey(const Scopes& scopes, std::string storedKey) {
	const auto* calibration = scopes.GetConfigScope(RemoteConfig::CalibrationScope);
	if (!calibration) return storedKey;
	try {
		return FromJson<CalibrationData>(calibration->rawScope).calibrationKey;
	} catch (const std::exception&) {
		AppLogger::Exception(std::current_exception());
		return storedKey;
	}
}

} // namespace

Task<std::shared_ptr<RemoteConfig>> RemoteConfigManager::GetRemoteConfiguration(
	std::shared_ptr<IConfiguration> configuration, CancellationToken cancellation, bool onlyShipped) {
	const auto shipped = co_await FetchScopes(configuration, cancellation, true);
	const auto fetched = onlyShipped ? shipped : co_await FetchScopes(configuration, cancellation, false);
	cancellation.ThrowIfCancelled();
	std::string storedKey = LocalPersistencePlayer::calibrationKey();
	if (IsBlank(storedKey)) storedKey = DefaultCalibrationKey;
	if (!fetched) AppLogger::Error("Failed to fetch remote config scopes, returning stored");
	dataSet_ = fetched ? ChooseDataSet(*fetched, storedKey) : KnownOrDefault(storedKey);

	const auto config = std::make_shared<RemoteConfig>(ReadDataSet(dataSet_));
	// The shipped values hold where the service sends nothing, or what cannot be read.
	if (shipped) config->SetScopes(ValuesOf(*shipped));
	if (fetched && fetched != shipped) config->SetScopes(ValuesOf(*fetched));
	co_return config;
}

std::shared_ptr<DataRepositoryAsset> RemoteConfigManager::ReadDataSet(const std::string& address) {
	return std::make_shared<DataRepositoryAsset>(ReadShipped<DataRepositoryAsset>(address));
}

std::string RemoteConfigManager::ChooseDataSet(const Scopes& scopes, const std::string& storedKey) const {
	std::string key = ChosenKey(scopes, storedKey);
	if (key == OldTournamentKey) key = Defines::TournamentCalibration;
	LocalPersistencePlayer::SetCalibrationKey(key);

	std::string override = Preferences::Current().GetText(Defines::CalibrationOverridePreference);
	if (override == OldTournamentKey) {
		AppLogger::BreadCrumb("Remapping calibration override from test to newcritters", "GetRemoteConfiguration");
		override = Defines::TournamentCalibration;
	}
	if (IsBlank(override)) return KnownOrDefault(key);
	if (!Has(override)) Log::Error("Calibration override key not found in repositories: " + override);
	return KnownOrDefault(override);
}

std::string RemoteConfigManager::KnownOrDefault(const std::string& key) const {
	return Has(key) ? key : DefaultCalibrationKey;
}

bool RemoteConfigManager::Has(const std::string& key) const { return std::ranges::count(dataSources, key) > 0; }

} // namespace critters
