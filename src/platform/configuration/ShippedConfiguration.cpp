/*
 * Answers from the catalogue of shipped JSON files alone; one readable scope makes the whole fetch
 * a success, and problems with the others are then dropped.
 */
#include "platform/configuration/ShippedConfiguration.h"

#include "base/Exception.h"
#include "engine/assets/Assets.h"

namespace Velmora {

Task<Result<Scopes>> ShippedConfiguration::FetchScopes(std::vector<std::string> scopes, GetScopesArguments) {
	Scopes::Map found;
	std::string problems;
	for (const auto& name : scopes) {
		if (!Catalogue::Has(name, ".json")) continue;
		try {
			found.Set(name, {name, JsonValue::Parse(Catalogue::Read(name, ".json")), ConfigSource::EngineJsonFiles});
		} catch (const JsonException& error) {
			problems += "[DeserializationFailedOnEngineJsonFile: " + name + ": " + error.what() + "]\n";
		}
	}
	if (!found.empty()) co_return Scopes(std::move(found));
	// Names without a file were skipped silently, so no problems here means none of them had one.
	if (problems.empty()) problems = "[ScopeNotFoundOnEngineJsonFiles]";
	co_return std::make_exception_ptr(Exception(problems));
}

} // namespace Velmora
