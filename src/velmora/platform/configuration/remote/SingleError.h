#pragma once

#include "velmora/base/records/Record.h"

#include <memory>

namespace velmora::Configuration {

// A detail of an error response, as defined in google.rpc. This base class stands for unknown kinds.
struct SingleError {
	// Creates the class that matches the JSON member "@type".
	static std::shared_ptr<const SingleError> Read(const JsonValue& json);

	virtual ~SingleError() = default;
	virtual std::string ToText() const { return "No info for type " + type; }
	void List(Members& m) { m("@type", type); }

	std::string type;
};

struct RequestInfo : SingleError {
	static constexpr const char* TypeUrl = "type.googleapis.com/google.rpc.RequestInfo";

	std::string ToText() const override { return "RequestID = " + requestId; }
	void List(Members& m);

	std::string requestId;
};

struct ResourceInfo : SingleError {
	static constexpr const char* TypeUrl = "type.googleapis.com/google.rpc.ResourceInfo";

	ResourceInfo() { type = TypeUrl; }
	std::string ToText() const override;
	void List(Members& m);

	std::string resourceType;
	std::string resourceName;
	std::string owner;
	std::string description;
};

struct FieldViolation {
	std::string field;
	std::string description;

	void List(Members& m) { m("Field", field)("Description", description); }
};

struct BadRequest : SingleError {
	static constexpr const char* TypeUrl = "type.googleapis.com/google.rpc.BadRequest";

	std::string ToText() const override;
	void List(Members& m);

	std::vector<FieldViolation> fieldViolations;
};

} // namespace velmora::Configuration
