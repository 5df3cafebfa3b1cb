#include "velmora/platform/configuration/ConfigurationManager.h"

#include "velmora/engine/tasks/TaskGroups.h"
#include "velmora/engine/tasks/TimeLimit.h"
#include "velmora/platform/core/PlatformService.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

#include <algorithm>

namespace velmora::Configuration {

namespace {

using namespace ConfigurationConstants;
using ErrorType = ConfigurationErrorType;

Result<Scopes> ToResult(const GetScopesResponse& response) {
	if (response.configScopesMap().empty()) return std::make_exception_ptr(Exception(response.ErrorMessages()));
	return Scopes(response.configScopesMap());
}

// The scopes that the response lacks, without duplicates.
std::vector<std::string> Missing(const std::vector<std::string>& scopes, const GetScopesResponse& response) {
	std::vector<std::string> missing;
	for (const std::string& scope : scopes) {
		if (!response.configScopesMap().Contains(scope) && std::ranges::count(missing, scope) == 0)
			missing.push_back(scope);
	}
	return missing;
}

} // namespace

ConfigurationManager::ConfigurationManager(ConfigurationOptions options, Providers configurationProviders,
	std::shared_ptr<IDiskCacheWriter> diskCacheWriter, IPlatformLogger& platformLogger, IPlatformMetrics& metrics)
	: options(std::move(options)),
	  configurationProviders(std::move(configurationProviders)),
	  diskCacheWriter(std::move(diskCacheWriter)),
	  logger(platformLogger.Extend()->WithPrefix(PlatformServices::LogPrefix(PlatformService::Configuration))),
	  metrics(metrics) {}

void ConfigurationManager::Initialize() {
	if (!options.disableFetchOnInit)
		FetchManyFromRemote(options.initialized, {}, {});
	else if (options.initialized)
		options.initialized(Result<>::Success());
}

Task<Result<Scopes>> ConfigurationManager::FetchScopes(std::vector<std::string> scopes, GetScopesArguments args) {
	if (scopes.empty()) {
		logger->LogError(NoScopesMessage);
		co_return ToResult(GetScopesResponse({NoScopesMessage, ErrorType::InvalidScopeArgument}));
	}
	const Fetch fetch{"FetchScopes(scopes, args)", std::move(args), scopes.size(), true};
	GetScopesResponse response;
	for (std::size_t index = 0; index < configurationProviders.size() && !scopes.empty(); ++index) {
		if (const auto& provider = configurationProviders[index])
			response.Append(co_await TryGetScopesFrom(provider, scopes, fetch, provider->typeName()));
		else
			response.SetError({Format("Provider with index {0} not found", index), ErrorType::ProviderNotFound});
		scopes = Missing(scopes, response);
	}
	co_return ProcessResponse(std::move(response), fetch);
}

Task<Result<Scopes>> ConfigurationManager::FetchScopes(
	std::vector<std::string> scopes, ConfigSource configSource, GetScopesArguments args) {
	const std::string sourceName = NameOf(configSource);
	const auto provider = std::ranges::find_if(configurationProviders,
		[configSource](const auto& each) { return each && each->configSource() == configSource; });
	if (provider == configurationProviders.end()) {
		logger->LogError("Provider not found", {{"config_source", sourceName}});
		co_return ToResult(GetScopesResponse(
			{Format("Provider {0} not found", sourceName), ErrorType::ProviderNotFound, UnspecifiedScope, sourceName}));
	}
	const Fetch fetch{"FetchScopes(scopes, configSource, args)", std::move(args), scopes.size(),
		configSource == ConfigSource::Remote};
	co_return ProcessResponse(co_await TryGetScopesFrom(*provider, std::move(scopes), fetch, sourceName), fetch);
}

Task<GetScopesResponse> ConfigurationManager::TryGetScopesFrom(std::shared_ptr<IConfigurationProvider> provider,
	std::vector<std::string> scopes, Fetch fetch, std::string providerName) {
	const auto failed = [&](ErrorType type, const char* kind, const std::exception& failure) {
		return GetScopesResponse(
			{Format("[{0}] {1} Exception on 'GetScopesFrom'. Exception: {2}", fetch.signature, kind, failure.what()),
				type, UnspecifiedScope, providerName});
	};
	try {
		co_return co_await GetScopesFrom(provider, std::move(scopes), fetch.args);
	} catch (const TimeoutException& failure) {
		co_return failed(ErrorType::TimeoutException, "Timeout", failure);
	} catch (const std::exception& failure) {
		co_return failed(ErrorType::UnexpectedException, "Unexpected", failure);
	}
}

// Cancellation and timeout end only the wait. The provider continues, and its result is dropped.
Task<GetScopesResponse> ConfigurationManager::GetScopesFrom(
	std::shared_ptr<IConfigurationProvider> provider, std::vector<std::string> scopes, GetScopesArguments args) {
	CancellationSource waiting({lifetime.token(), args.cancellationToken});
	waiting.token().ThrowIfCancelled();
	const Task<GetScopesResponse> response = Until(provider->GetScopes(std::move(scopes), args), waiting.token());
	if (provider->configSource() != ConfigSource::Remote || response.isEnded()) co_return co_await response;

	const double seconds = args.timeoutInSeconds ? *args.timeoutInSeconds : double{options.defaultTimeoutInSeconds};
	const bool isInTime = co_await EndsWithin(seconds, response, waiting.token());
	waiting.Cancel();
	if (!isInTime) throw TimeoutException(Format("No response within {0} seconds.", seconds));
	co_return co_await response;
}

Result<Scopes> ConfigurationManager::ProcessResponse(GetScopesResponse response, const Fetch& fetch) {
	try {
		if (fetch.remoteProviderIncluded) metrics.CountOutcome(response, fetch.scopesRequested);
		metrics.CountFailures(response);
		if (!fetch.args.saveInDiskDisabled) SaveRemoteScopes(response);
	} catch (const std::exception& failure) {
		response.SetError(
			{Format("[{0}] Unexpected Exception on 'ProcessResponse'. Exception: {1}", fetch.signature, failure.what()),
				ErrorType::UnexpectedException});
	}
	return ToResult(response);
}

void ConfigurationManager::SaveRemoteScopes(const GetScopesResponse& response) {
	std::vector<ConfigScope> remoteScopes;
	for (const auto& [name, scope] : response.configScopesMap()) {
		if (scope.configSource == ConfigSource::Remote) remoteScopes.push_back(scope);
	}
	if (!remoteScopes.empty()) diskCacheWriter->SaveScopes(std::move(remoteScopes)).Forget();
}

void ConfigurationManager::FetchManyFromRemote(
	std::function<void(const Result<>&)> finished, std::vector<std::string> scopes, HttpFields appFilters) {
	if (scopes.empty()) scopes = {GetValidScopeName({})};
	FetchIntoMemory(std::move(scopes), std::move(appFilters), [finished](const Result<Scopes>& result) {
		if (finished) finished(result.IsSuccessful() ? Result<>::Success() : Result<>::Error(result.exception()));
	}).Forget();
}

void ConfigurationManager::FetchScopeFromRemote(
	std::function<void(const Result<ConfigScope>&)> finished, std::string scope, HttpFields appFilters) {
	scope = GetValidScopeName(scope);
	FetchIntoMemory({scope}, std::move(appFilters), [finished, scope](const Result<Scopes>& result) {
		if (!result.IsSuccessful()) return finished(result.exception());
		const ConfigScope* found = result.value().GetConfigScope(scope);
		if (!found)
			return finished(std::make_exception_ptr(Exception("The response lacks the scope '" + scope + "'.")));
		finished(*found);
	}).Forget();
}

Task<> ConfigurationManager::FetchIntoMemory(
	std::vector<std::string> scopes, HttpFields appFilters, std::function<void(const Result<Scopes>&)> finished) {
	Result<Scopes> result;
	try {
		result = co_await FetchScopes(
			std::move(scopes), ConfigSource::Remote, {.appFilters = std::move(appFilters), .saveInDiskDisabled = true});
		if (!result.IsSuccessful()) logger->LogWarning(TextOf(result.exception()));
	} catch (...) {
		// A cancellation has to be reported through the callback as well.
		result = Result<Scopes>::Error(std::current_exception());
	}
	for (const std::string& name : result.value().ScopesFound()) {
		if (const ConfigScope* scope = result.value().GetConfigScope(name)) cachedObject.Set(name, scope->rawScope);
	}
	finished(result);
}

bool ConfigurationManager::GetByType(const TypeDescriptor& type, void* value, const std::string& scope) const {
	const std::string name = GetValidScopeName(scope);
	const JsonValue* json = cachedObject.Find(name);
	if (!json) return false;
	try {
		ReadValue(type, value, *json);
		return true;
	} catch (const JsonException&) {
		logger->LogError(
			"Failed to deserialize cached configuration of scope '{0}'. Returning default config. Exception:\n{1}", {},
			{name, TextOf(std::current_exception())});
		return false;
	}
}

std::string ConfigurationManager::GetValidScopeName(const std::string& scope) const {
	if (!scope.empty()) return scope;
	const std::string defaultScope = options.defaultScope.value_or("");
	return defaultScope.empty() ? ScopeDefault : defaultScope;
}

} // namespace velmora::Configuration
