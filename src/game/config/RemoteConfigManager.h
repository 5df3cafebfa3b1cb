#pragma once

#include "engine/tasks/Task.h"

#include <string>
#include <vector>

class RemoteConfig;
struct DataRepositoryAsset;

namespace Velmora {
class IConfiguration;
class Scopes;
} // namespace Velmora

// Chooses the data that the game plays by, once for each start: one of the shipped data sets, with what the
// configuration service sends merged over it. Whatever goes wrong, the game starts. A data set is known by the address
// of its file and read afresh, so that nothing merged outlives a restart; "default" must be among them.
class RemoteConfigManager : public Owned {
public:
	static constexpr const char* DefaultCalibrationKey = "default";
	static constexpr const char* TournamentCalibrationKey = "newcritters";
	// The preference that decides against the service.
	static constexpr const char* OverridePreference = "calibration_override";

	explicit RemoteConfigManager(std::vector<std::string> dataSources) : dataSources(std::move(dataSources)) {}

	static std::shared_ptr<DataRepositoryAsset> ReadDataSet(const std::string& address);

	Task<std::shared_ptr<RemoteConfig>> GetRemoteConfiguration(
		std::shared_ptr<Velmora::IConfiguration> configuration, CancellationToken cancellation);
	// The one chosen last.
	const std::string& dataSet() const { return dataSet_; }

private:
	std::shared_ptr<RemoteConfig> Merge(const Velmora::Scopes& scopes, std::string key);
	std::shared_ptr<RemoteConfig> ConfigurationOver(const std::string& dataSet);
	std::string ChooseDataSet(const std::string& key) const;
	bool Has(const std::string& key) const;

	const std::vector<std::string> dataSources;
	std::string dataSet_;
};
