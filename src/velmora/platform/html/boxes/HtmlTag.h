#pragma once

#include "velmora/base/collections/OrderedMap.h"

#include <string>

namespace velmora::Html {

// Decoded attribute values by lower-case name, in source order.
using HtmlAttributes = OrderedMap<std::string, std::string>;

// An HTML element's name and attributes. Attribute lookup is case-insensitive.
class HtmlTag {
public:
	// Throws ArgumentException for an empty name.
	HtmlTag(std::string name, bool isSingle, HtmlAttributes attributes = {});

	const std::string& name() const { return name_; } // in lower case
	// A void or self-closing element, which has no children.
	bool isSingle() const { return isSingle_; }
	const HtmlAttributes& attributes() const { return attributes_; }

	bool HasAttributes() const { return !attributes_.empty(); }
	bool HasAttribute(std::string_view name) const { return FindAttribute(name) != nullptr; }
	const std::string* FindAttribute(std::string_view name) const;
	std::string_view TryGetAttribute(std::string_view name, std::string_view defaultValue = {}) const;

	std::string ToText() const { return "<" + name_ + ">"; }

private:
	std::string name_;
	bool isSingle_;
	HtmlAttributes attributes_;
};

} // namespace velmora::Html
