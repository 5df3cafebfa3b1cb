/*
 * Stores each scope as an encrypted file that also names the game version, in the layout that
 * DiskCacheProvider reads. SaveScopes passes copies of the folder and the version to a worker,
 * where Save creates the folder if needed and calls TryWrite for each scope. The outcomes come
 * back in a SaveReport and are logged after the wait.
 */
#include "velmora/platform/configuration/cache/DiskCacheWriter.h"

#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/platform/configuration/providers/IConfigurationProvider.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora::Configuration {

namespace {

constexpr ConfigSource Source = ConfigSource::DiskCache;

// The worker's results, to be logged on the main thread.
struct SaveReport {
	bool isFolderNew = false;
	// One entry for each scope that was tried, in order. A null pointer means that it was written.
	std::vector<std::pair<std::string, std::exception_ptr>> failureByScope = {};
};

// Returns the failure instead of throwing it, so that Save goes on with the remaining scopes.
std::exception_ptr TryWrite(const CacheFolder& folder, const ConfigScope& scope, const std::string& gameVersion) {
	JsonValue file;
	file[CacheFolder::RawScopeMember] = scope.rawScope;
	// DiskCacheProvider compares this with the running game's version and deletes the file if they
	// differ.
	file[CacheFolder::VersionMember] = gameVersion;
	try {
		folder.WriteEncrypted(scope.scopeName, file);
		return nullptr;
	} catch (const Exception&) {
		return std::current_exception();
	}
}

SaveReport Save(const CacheFolder& folder, const std::vector<ConfigScope>& scopes, const std::string& gameVersion) {
	SaveReport report;
	try {
		report.isFolderNew = folder.CreateDirectoryIfNotExists();
	} catch (const FileException&) {
		// Writing the scopes fails as well, and is reported.
	}
	for (const ConfigScope& scope : scopes) {
		// A scope without JSON gets no entry in the report, so it is not logged either.
		if (!scope.rawScope.IsNull())
			report.failureByScope.emplace_back(scope.scopeName, TryWrite(folder, scope, gameVersion));
	}
	return report;
}

} // namespace

Task<> DiskCacheWriter::SaveScopes(std::vector<ConfigScope> configScopes) {
	// Without scopes, no worker is started and no folder is created.
	if (configScopes.empty()) co_return;
	const SaveReport report = co_await RunOnPool(std::bind_front(&Save, folder, std::move(configScopes), gameVersion));
	if (report.isFolderNew) logger->LogDebug("Created " + folder.directory());
	for (const auto& [scope, failure] : report.failureByScope) {
		if (failure)
			logger->LogError(SourceMessage(Source, "TryWriteEncoded Failed. Exception: " + TextOf(failure)));
		else
			logger->LogInfo(SourceMessage(Source, "Stored config of scope " + scope));
	}
}

Task<> DiskCacheWriter::DeleteDirectory() {
	// The lambda holds its own copy of the folder, so the worker does not touch the writer.
	co_await RunOnPool([folder = folder] { folder.DeleteDirectory(); });
	logger->LogInfo("[Configuration] Disk Cache Cleaned");
}

} // namespace velmora::Configuration
