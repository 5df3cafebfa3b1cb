#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/configuration/Scopes.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/core/networking/HttpFields.h"

#include <functional>

namespace velmora {

struct GetScopesArguments {
	CancellationToken cancellationToken = {};
	std::optional<std::int32_t> timeoutInSeconds = {}; // for the remote service; by default that of the options
	HttpFields appFilters = {}; // targeting filters; they override the platform's own
	bool saveInDiskDisabled = false;
};

// Remote configuration: settings that can be changed without an app update. They are grouped into scopes, each a JSON
// object.
class IConfiguration {
public:
	virtual ~IConfiguration() = default;

	// Asks the remote service, then the disk cache, then the shipped files, each for the scopes still missing. Succeeds
	// if at least one scope was found, so check each of them. A failure's message lists every cause with its
	// ConfigurationErrorType.
	virtual Task<Result<Scopes>> FetchScopes(std::vector<std::string> scopes, GetScopesArguments args) = 0;
	// Uses this source only.
	virtual Task<Result<Scopes>> FetchScopes(
		std::vector<std::string> scopes, ConfigSource configSource, GetScopesArguments args) = 0;
	// Deletes the cached scopes of this account and environment.
	virtual Task<> CleanDiskCache() = 0;

	// Deprecated interface: fetch from the service into memory, then read with Get. An empty scope name means the
	// default scope.
	virtual void FetchManyFromRemote(std::function<void(const Result<>&)> finished,
		std::vector<std::string> scopes = {}, HttpFields appFilters = {}) = 0;
	// A scope that cannot be parsed as T gives a default T.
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
	// Returns false when the scope was not fetched through the deprecated functions, or cannot be parsed as this type.
	virtual bool GetByType(const TypeDescriptor& type, void* value, const std::string& scope) const = 0;

protected:
	virtual void FetchScopeFromRemote(
		std::function<void(const Result<ConfigScope>&)> finished, std::string scope, HttpFields appFilters) = 0;
};

} // namespace velmora
