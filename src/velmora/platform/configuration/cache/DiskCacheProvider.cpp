/*
 * Answers a request for scopes from the encrypted files of the cache folder. GetScopes gives a
 * CacheReading its own copy of the folder and the parsed game version, and a worker then runs it
 * through the requested names. For each name it records a scope or an error, so one unreadable
 * file does not stop the others. Back from the worker, GetScopes writes the collected log lines
 * and returns the response.
 */
#include "velmora/platform/configuration/cache/DiskCacheProvider.h"

#include "velmora/base/Version.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora::Configuration {

namespace {

using enum ConfigurationErrorType;

constexpr ConfigSource Source = ConfigSource::DiskCache;

std::optional<Version> ParseVersion(std::string_view text) {
	Version version;
	return TryParse(text, version) ? std::optional(version) : std::nullopt;
}

// Reads the cache on a worker. Log lines are collected for the main thread.
struct CacheReading {
	void ProcessScopeResponse(const std::string& scope) {
		// The two specific handlers must stand before the one for Exception, because the first
		// that matches is taken. The folder can still be missing here, if it was deleted after the
		// check in GetScopes.
		try {
			Read(scope);
		} catch (const FolderNotFoundException&) {
			response.SetError(SourceError(Source, DirectoryNotFound, "Directory not found", scope));
		} catch (const FileNotFoundException&) {
			response.SetError(FileNotFoundError(Source, scope, scope));
		} catch (const Exception&) {
			response.SetError(
				DeserializationError(Source, DeserializationFailedOnDiskCache, scope, std::current_exception()));
		}
	}

	// Accepts two layouts. From {"rawScope": {"speed": 5}, "version": "1.2.0"} it takes only the
	// inner object, whereas {"speed": 5} is itself the scope. A file with just one of the two
	// members also counts as the second layout.
	void Read(const std::string& scope) {
		JsonValue file = folder.ReadEncrypted(scope);
		JsonValue* rawScope = file.Find(CacheFolder::RawScopeMember);
		const JsonValue* version = file.Find(CacheFolder::VersionMember);
		// Older versions stored the scope without a version.
		if (!rawScope || !version) return Accept(scope, std::move(file), "found");
		// Checked before the type of rawScope, so a file of another version is deleted even if its
		// scope is malformed.
		if (IsOfAnotherVersion(*version)) return Discard(scope);
		if (!rawScope->IsObject()) throw JsonException("expected an object", CacheFolder::RawScopeMember);
		Accept(scope, std::move(*rawScope), "found.");
	}

	// A stored version that cannot be parsed counts as the current one.
	bool IsOfAnotherVersion(const JsonValue& version) const {
		const std::optional<Version> stored = ParseVersion(TextOf(version));
		// With a current version of 1.5.0, a stored 1.4.0 gives true. If the current version could
		// not be parsed, it is empty and differs from every stored version that can be.
		return stored && stored != currentVersion;
	}

	void Accept(const std::string& scope, JsonValue json, const std::string& remark) {
		logLines.push_back(SourceMessage(Source, "scope '" + scope + "' " + remark));
		response.SetScope({scope, std::move(json), Source, ConfigurationTimestamp()});
	}

	void Discard(const std::string& scope) {
		// Recorded before the deletion, so that this error is kept even if the deletion throws.
		// ProcessScopeResponse then adds a second error for the scope.
		response.SetError(SourceError(Source, GameVersionDoesNotMatch,
			"Scope '" + scope + "' found but the game version does not match. To be deleted.", scope));
		folder.DeleteFile(scope);
	}

	CacheFolder folder;
	std::optional<Version> currentVersion;
	GetScopesResponse response = {};
	std::vector<std::string> logLines = {};
};

// Takes and returns the state by value, so that the worker and the main thread do not share it.
// Blank names are skipped without an error.
CacheReading ReadScopes(CacheReading reading, const std::vector<std::string>& scopes) {
	for (const std::string& scope : scopes) {
		if (!IsBlank(scope)) reading.ProcessScopeResponse(scope);
	}
	return reading;
}

} // namespace

Task<GetScopesResponse> DiskCacheProvider::GetScopes(std::vector<std::string> scopes, GetScopesArguments) {
	if (scopes.empty()) co_return NoScopesResponse(Source);
	// Checked here, so that a game without a cache does not wait for a worker.
	if (!folder.DirectoryExists())
		co_return GetScopesResponse(SourceError(Source, DirectoryNotFound, "Directory Not Found"));
	CacheReading reading = co_await RunOnPool(
		std::bind_front(&ReadScopes, CacheReading{folder, ParseVersion(gameVersion)}, std::move(scopes)));
	// Uses a member after the wait, so the provider must live until the task has ended.
	for (const std::string& line : reading.logLines) logger->LogInfo(line);
	co_return std::move(reading.response);
}

} // namespace velmora::Configuration
