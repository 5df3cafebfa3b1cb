#pragma once

#include "velmora/platform/html/css/CssProperty.h"
#include "velmora/platform/html/css/CssValueParser.h"
#include "velmora/platform/html/drawing/Geometry.h"

#include <array>
#include <memory>
#include <set>
#include <string>

namespace velmora::Html {

class CssBox;
struct CssBlock;

// What boxes need from the container that displays them. Null for a box tree that is only read.
class IBoxContainer {
public:
	virtual ~IBoxContainer() = default;
	// Fixed boxes are positioned relative to it.
	virtual RSize pageSize() const = 0;
	virtual void AddHoverBox(CssBox& box, const CssBlock& block) = 0;
};

// The interned value of every CSS property, indexed by CssProperty.
using StyleValues = std::array<const std::string*, CssPropertyCount>;
// Copy-on-write: only a sole owner may modify it.
using SharedStyle = std::shared_ptr<StyleValues>;

// The data shared by all boxes of one tree. It owns their texts, so that boxes hold only views and the page is never
// copied piecemeal. Each distinct style is stored once (style sharing), which saves most of the memory of a large page.
// Different trees share nothing, so they can be built on different threads.
class BoxDocument {
public:
	explicit BoxDocument(CssValueParser values, IBoxContainer* container = nullptr);

	// Returns an equal text or style that lives as long as this document.
	const std::string& Intern(std::string_view text);
	SharedStyle Intern(const SharedStyle& style) { return *styles.insert(style).first; }
	const SharedStyle& initialStyle() const { return initialStyle_; }

	const CssValueParser values;
	IBoxContainer* const container;

private:
	struct StyleOrder {
		bool operator()(const SharedStyle& one, const SharedStyle& other) const;
	};

	std::set<std::string, std::less<>> texts;
	std::set<SharedStyle, StyleOrder> styles;
	const SharedStyle initialStyle_;
};

} // namespace velmora::Html
