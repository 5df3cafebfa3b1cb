/*
 * Holds an element's name and attributes, with attribute lookups going through FindAttribute.
 */
#include "velmora/platform/html/boxes/HtmlTag.h"

#include "velmora/platform/html/ArgChecker.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

HtmlTag::HtmlTag(std::string name, bool isSingle, HtmlAttributes attributes)
	: name_(std::move(name)), isSingle_(isSingle), attributes_(std::move(attributes)) {
	ArgChecker::AssertArgNotNullOrEmpty(name_, "name");
}

const std::string* HtmlTag::FindAttribute(std::string_view name) const {
	// Stored names are in lower case, so the requested name is lowered to match.
	return attributes_.empty() ? nullptr : attributes_.Find(Lower(name));
}

// The result views the stored value or the caller's default, and must not outlive it.
std::string_view HtmlTag::TryGetAttribute(std::string_view name, std::string_view defaultValue) const {
	const std::string* value = FindAttribute(name);
	return value ? *value : defaultValue;
}

} // namespace velmora::Html
