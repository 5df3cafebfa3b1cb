#pragma once

#include "platform/html/css/CssValueParser.h"
#include "platform/html/drawing/Geometry.h"

#include <set>
#include <string>

namespace Velmora::Html {

class CssBox;
struct CssBlock;

// What boxes ask of the container that lays them out. A tree that is only read has none.
class IBoxContainer {
public:
	virtual ~IBoxContainer() = default;
	// Fixed boxes are placed against it.
	virtual RSize pageSize() const = 0;
	virtual void AddHoverBox(CssBox& box, const CssBlock& block) = 0;
};

// What the boxes of one tree share. It owns their texts, so a box holds only views: the page is never copied piece by
// piece, and inheriting a value costs no allocation. Trees share nothing, so they may be built on several threads.
class BoxDocument {
public:
	explicit BoxDocument(CssValueParser values, IBoxContainer* container = nullptr)
		: values(values), container(container) {}

	// String interning: a view of an equal text that lives as long as this document.
	std::string_view Intern(std::string_view text) {
		const auto known = texts.find(text);
		return known != texts.end() ? *known : *texts.emplace(text).first;
	}

	const CssValueParser values;
	IBoxContainer* const container;

private:
	std::set<std::string, std::less<>> texts;
};

} // namespace Velmora::Html
