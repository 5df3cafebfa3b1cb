#include "velmora/platform/configuration/remote/SingleError.h"

namespace velmora::Configuration {

namespace {

template<class Kind>
std::shared_ptr<const SingleError> ReadAs(const JsonValue& json) {
	return std::make_shared<Kind>(FromJson<Kind>(json));
}

} // namespace

std::shared_ptr<const SingleError> SingleError::Read(const JsonValue& json) {
	const auto plain = ReadAs<SingleError>(json);
	if (plain->type == RequestInfo::TypeUrl) return ReadAs<RequestInfo>(json);
	if (plain->type == ResourceInfo::TypeUrl) return ReadAs<ResourceInfo>(json);
	if (plain->type == BadRequest::TypeUrl) return ReadAs<BadRequest>(json);
	return plain;
}

void RequestInfo::List(Members& m) {
	SingleError::List(m);
	m("requestId", requestId);
}

std::string ResourceInfo::ToText() const {
	return "ResourceType = " + resourceType + "\nResourceName = " + resourceName + "\nOwner = " + owner +
		"\nDescription = " + description;
}

void ResourceInfo::List(Members& m) {
	SingleError::List(m);
	m("ResourceType", resourceType)("ResourceName", resourceName)("Owner", owner)("Description", description);
}

std::string BadRequest::ToText() const {
	if (fieldViolations.empty()) return {};
	std::string text = "Field violations:\n";
	for (const auto& [field, description] : fieldViolations) text += field + " = " + description + "\n";
	return text;
}

void BadRequest::List(Members& m) {
	SingleError::List(m);
	m("FieldViolations", fieldViolations);
}

} // namespace velmora::Configuration
