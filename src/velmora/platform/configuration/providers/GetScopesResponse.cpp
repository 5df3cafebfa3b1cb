/*
 * Collects scopes by name and errors in order of arrival, so that the results of several providers
 * can be merged.
 */
#include "velmora/platform/configuration/providers/GetScopesResponse.h"

#include "velmora/base/text/Format.h"

namespace velmora::Configuration {

void GetScopesResponse::SetScope(ConfigScope scope) {
	// Copied first, because the move in the next statement may empty the scope before its name is
	// read.
	const std::string name = scope.scopeName;
	scopes.Set(name, std::move(scope));
}

void GetScopesResponse::Append(const GetScopesResponse& other) {
	// On equal names the other response's scope wins.
	for (const auto& [name, scope] : other.scopes) SetScope(scope);
	errors_.insert(errors_.end(), other.errors_.begin(), other.errors_.end());
}

std::string GetScopesResponse::ErrorMessages() const {
	std::vector<std::string> lines;
	for (const ErrorMetadata& error : errors_) lines.push_back(Format("[{0}:'{1}']", error.errorType, error.message));
	return Join(lines, "\n");
}

} // namespace velmora::Configuration
