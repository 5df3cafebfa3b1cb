#pragma once

#include "velmora/engine/tasks/Task.h"

#include <string>
#include <vector>

namespace velmora {
class IConfiguration;
class Scopes;
} // namespace velmora

namespace critters {

class RemoteConfig;
struct DataRepositoryAsset;

// Selects the game's data at each start: one of the shipped data sets, with the values of the configuration service
// merged into it. Errors never prevent the start; what is wrong stays as it was shipped. A data set is identified by
// the address of its file. "default" must be one of them.
class RemoteConfigManager : public Owned {
public:
	static constexpr const char* DefaultCalibrationKey = "default";

	explicit RemoteConfigManager(std::vector<std::string> dataSources) : dataSources(std::move(dataSources)) {}

	static std::shared_ptr<DataRepositoryAsset> ReadDataSet(const std::string& address);

	// If onlyShipped, the configuration service and its cached values are left out.
	Task<std::shared_ptr<RemoteConfig>> GetRemoteConfiguration(
		std::shared_ptr<IConfiguration> configuration, CancellationToken cancellation, bool onlyShipped = false);
	// The data set that was selected last.
	const std::string& dataSet() const { return dataSet_; }

private:
	std::string ChooseDataSet(const Scopes& scopes, const std::string& storedKey) const;
	std::string KnownOrDefault(const std::string& key) const;
	bool Has(const std::string& key) const;

	const std::vector<std::string> dataSources;
	std::string dataSet_;
};

} // namespace critters
