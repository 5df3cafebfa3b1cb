#pragma once

#include "engine/tasks/Task.h"
#include "platform/configuration/Scopes.h"
#include "platform/core/Result.h"
#include "platform/core/networking/HttpFields.h"

#include <functional>

namespace Velmora {

struct GetScopesArguments {
	CancellationToken cancellationToken = {};
	std::optional<std::int32_t> timeoutInSeconds = {}; // for the remote service; absent: that of the options
	HttpFields appFilters = {};                        // sent along; they replace the platform's of the same name
	bool saveInDiskDisabled = false;
};

// Remote configuration: settings that can change after an app has shipped.
class IConfiguration {
public:
	virtual ~IConfiguration() = default;

	// Asks the service, then the disk cache, then the shipped files, each for what is still missing. Succeeds when at
	// least one scope was found, so check each. A failure's message names every cause by its ConfigurationErrorType.
	virtual Task<Result<Scopes>> FetchScopes(std::vector<std::string> scopes, GetScopesArguments args) = 0;
	// The same from one source alone.
	virtual Task<Result<Scopes>> FetchScopes(
		std::vector<std::string> scopes, ConfigSource configSource, GetScopesArguments args) = 0;
	// Of this account in this environment.
	virtual Task<> CleanDiskCache() = 0;

	// The older way: fetch from the service alone into memory, and read from there later. Without a name, these mean
	// the default scope.
	virtual void FetchManyFromRemote(std::function<void(const Result<>&)> finished,
		std::vector<std::string> scopes = {}, HttpFields appFilters = {}) = 0;
	// A scope that does not fit T gives T's defaults.
	template<class T>
	void FetchFromRemote(
		std::function<void(const Result<T>&)> finished, std::string scope = {}, HttpFields appFilters = {}) {
		const auto convert = [finished = std::move(finished)](const Result<ConfigScope>& fetched) {
			if (!finished) return;
			finished(fetched.IsSuccessful() ? Result<T>(fetched.value().Parse<T>().value_or(T{}))
											: Result<T>(fetched.exception()));
		};
		FetchScopeFromRemote(convert, std::move(scope), std::move(appFilters));
	}
	template<class T>
	T Get(T defaultConfig = {}, const std::string& scope = {}) const {
		T value{};
		return GetByType(DescriptorOf<T>::descriptor, &value, scope) ? value : defaultConfig;
	}
	// False when the scope was not fetched in the older way, or does not fit the type.
	virtual bool GetByType(const TypeDescriptor& type, void* value, const std::string& scope) const = 0;

protected:
	virtual void FetchScopeFromRemote(
		std::function<void(const Result<ConfigScope>&)> finished, std::string scope, HttpFields appFilters) = 0;
};

} // namespace Velmora
