/*
 * Gives the providers a common form for log messages, errors, timestamps and parsed files. The
 * specific errors are built by SourceError, which takes its text from SourceMessage, so a change
 * to the prefix reaches all of them.
 */
#include "velmora/platform/configuration/providers/IConfigurationProvider.h"

#include "velmora/base/text/Format.h"
#include "velmora/base/time/DateTime.h"

namespace velmora::Configuration {

std::string SourceMessage(ConfigSource source, std::string_view text) {
	return Format("[Configuration][Source={0}] {1}", source, text);
}

// DiskCache with the text "Directory not found" gives the message
// "[Configuration][Source=DiskCache] Directory not found" and the provider name "DiskCache".
ErrorMetadata SourceError(ConfigSource source, ConfigurationErrorType type, std::string_view text, std::string scope) {
	return {SourceMessage(source, text), type, std::move(scope), NameOf(source)};
}

GetScopesResponse NoScopesResponse(ConfigSource source) {
	return GetScopesResponse(
		SourceError(source, ConfigurationErrorType::InvalidScopeArgument, ConfigurationConstants::NoScopesMessage));
}

ErrorMetadata FileNotFoundError(ConfigSource source, const std::string& scope, const std::string& fileName) {
	return SourceError(source, ConfigurationErrorType::FileNotFound, "File not found. FileName:" + fileName, scope);
}

// Only the text of the failure is kept, inside the message; the exception itself is not passed on.
ErrorMetadata DeserializationError(
	ConfigSource source, ConfigurationErrorType type, const std::string& scope, const std::exception_ptr& failure) {
	return SourceError(
		source, type, Format("Scope '{0}' deserialization Failed. Exception: {1}", scope, TextOf(failure)), scope);
}

std::int64_t ConfigurationTimestamp() { return DateTime::UtcNow().unixSeconds(); }

JsonValue ParseObject(std::string_view text) {
	constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
	// Text editors may put this UTF-8 mark before the JSON. It is not part of the JSON grammar, so
	// it is cut off before parsing.
	if (text.starts_with(byteOrderMark)) text.remove_prefix(byteOrderMark.size());
	JsonValue json = JsonValue::Parse(text);
	// An array such as [1] is valid JSON but has no named members, so it is refused.
	if (!json.IsObject()) throw JsonException(Format("expected an object, found {0}", json.kindText()));
	return json;
}

} // namespace velmora::Configuration
