/*
 * Parses rich text in one pass into characters, styles and links. The reader alternates between
 * tags and the plain text up to the next '<'. Opening or closing a tag changes the stack of open
 * tags, RestyleFrom then merges their changes anew, and the resulting style number is put on the
 * characters that follow. A tag that is refused consumes nothing and is read again as text.
 */
#include "velmora/engine/text/TextTags.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/text/Characters.h"
#include "velmora/engine/text/TextStyles.h"

#include <algorithm>

namespace velmora {

namespace {

struct OpenTag {
	// A view into the parsed text, which must outlive the reader.
	std::string_view name;
	TextStyle change;
	std::uint16_t style = 0; // with the tags around it
};

// Only so many are compared with a new one, which keeps the reading linear.
constexpr std::ptrdiff_t RecentStyles = 16;

// Closing a tag searches those that are open and restyles the inner ones, so their number is limited as well.
constexpr std::size_t MaxOpenTags = 64;

class TagReader {
public:
	// The result must already hold the label's style at index 0, on which all others build.
	TagReader(std::string_view text, StyledText& result) : rest(text), result(result) {}

	void Read() {
		while (!rest.empty()) {
			if (rest.front() == '<' && ReadTag()) continue;
			// The search skips the first character, so a '<' that began no tag is taken as text
			// and the loop always advances.
			const auto next = std::min(rest.find('<', 1), rest.size());
			ForEachCharacter(
				rest.substr(0, next), [this](char32_t code) { result.characters.push_back({code, style, false}); });
			rest.remove_prefix(next);
		}
	}

private:
	// False when this is no tag.
	bool ReadTag() {
		const auto end = rest.find_first_of("<>", 1);
		// In "1 < 2 <b>" the first '<' meets another one before any '>', so it is text, and the
		// <b> is still found.
		if (end == std::string_view::npos || rest[end] == '<') return false;
		const std::string_view tag = rest.substr(1, end - 1);
		if (!(tag.starts_with('/') ? Close(tag.substr(1)) : Open(tag))) return false;
		rest.remove_prefix(end + 1);
		return true;
	}

	bool Open(std::string_view tag) {
		const auto equals = tag.find('=');
		const std::string_view name = tag.substr(0, equals);
		std::string_view value = equals == std::string_view::npos ? std::string_view() : tag.substr(equals + 1);
		if (value.size() >= 2 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
		if (name == "sprite") return AddIcon(value);

		TextStyle change;
		if (!ReadChange(name, value, change)) return false;
		if (open.size() == MaxOpenTags) LeaveOutermostOpen();
		open.push_back({name, change});
		RestyleFrom(open.size() - 1);
		return true;
	}

	bool ReadChange(std::string_view name, std::string_view value, TextStyle& change) {
		// A value makes it no tag: <b=1> is shown as text.
		if (name == "b") return change.bold = value.empty();
		if (name == "i") return change.italic = value.empty();
		// The optional needs a value to parse into. If that fails, the caller drops the whole
		// change.
		if (name == "color") return TryParse(value, change.color.emplace());
		if (name == "mark") return TryParse(value, change.mark.emplace());
		// Zero is refused, since in a style it stands for the label's size.
		if (name == "size")
			return value.ends_with('%') ? ReadShare(value, change.sizeShare)
										: TryParse(value, change.size) && change.size > 0;
		if (name == "link" && !value.empty()) {
			change.link = static_cast<int>(result.links.size());
			result.links.emplace_back(value);
			return true;
		}
		// The first lookup may parse the style sheet with a reader of its own, within this one.
		if (name != "style") return false;
		// An unknown style changes nothing, yet its tags do not show.
		if (const TextStyle* found = TextStyles::Find(value)) change = *found;
		return true;
	}

	static bool ReadShare(std::string_view value, float& share) {
		if (!TryParse(value.substr(0, value.size() - 1), share) || share <= 0) return false;
		// "120%" becomes 1.2.
		share /= 100;
		return true;
	}

	bool AddIcon(std::string_view value) {
		std::uint32_t number = 0;
		if (!TryParse(value, number)) return false;
		result.characters.push_back({static_cast<char32_t>(number), style, true});
		return true;
	}

	bool Close(std::string_view name) {
		constexpr std::string_view names[] = {"color", "mark", "link", "style", "size", "b", "i"};
		// An unknown name is shown as text, while a known one with no open tag vanishes without
		// effect.
		if (std::ranges::find(names, name) == std::end(names)) return false;
		const auto last = std::find_if(
			open.rbegin(), open.rend(), [&](const OpenTag& tag) { return tag.name == name; });
		if (last == open.rend()) return true;
		// Turns the reverse iterator into a forward one to the same tag. After <b><i>, closing b
		// removes the first entry, and i is restyled to be only italic.
		const auto inner = open.erase(std::next(last).base());
		RestyleFrom(static_cast<std::size_t>(inner - open.begin()));
		return true;
	}

	void LeaveOutermostOpen() {
		// This style already includes all tags dropped before, and the remaining ones were built
		// on it, so none needs restyling.
		unclosedStyle = open.front().style;
		open.erase(open.begin());
	}

	void RestyleFrom(std::size_t first) {
		// When the innermost tag was closed, the loop has nothing to do and this alone returns to
		// the surrounding style.
		style = first == 0 ? unclosedStyle : open[first - 1].style;
		for (std::size_t i = first; i < open.size(); ++i) {
			// A copy, because NumberOf may grow the vector and move its elements.
			TextStyle sum = result.styles[style];
			sum.Add(open[i].change);
			style = open[i].style = NumberOf(sum);
		}
	}

	std::uint16_t NumberOf(const TextStyle& wanted) {
		auto& styles = result.styles;
		const auto known = std::find(styles.end() - std::min(RecentStyles, std::ssize(styles)), styles.end(), wanted);
		if (known != styles.end()) return static_cast<std::uint16_t>(known - styles.begin());
		// Numbers have 16 bits. Once all 65536 are taken, a new combination keeps the style around
		// it.
		if (styles.size() > UINT16_MAX) return style;
		styles.push_back(wanted);
		return static_cast<std::uint16_t>(styles.size() - 1);
	}

	std::string_view rest;
	StyledText& result;
	std::vector<OpenTag> open;
	std::uint16_t unclosedStyle = 0; // of the tags that can no longer be closed
	std::uint16_t style = 0;
};

void Clear(StyledText& text) {
	text.characters.clear();
	// Keeps the memory of earlier texts for reuse.
	text.styles.resize(1);
	text.styles[0] = {};
	text.links.clear();
}

} // namespace

void TextStyle::Add(const TextStyle& inner) {
	if (inner.color) color = inner.color;
	if (inner.mark) mark = inner.mark;
	if (inner.size > 0) {
		size = inner.size;
		// Shares multiply, so 120% within 50% gives 0.6, but a fixed size starts over. The reset
		// must come before the multiplication, as a change may hold both.
		sizeShare = 1;
	}
	sizeShare *= inner.sizeShare;
	if (inner.link >= 0) link = inner.link;
	bold |= inner.bold;
	italic |= inner.italic;
}

void ReadTags(std::string_view text, StyledText& result) {
	Clear(result);
	TagReader(text, result).Read();
}

void ReadPlain(std::string_view text, StyledText& result) {
	Clear(result);
	ForEachCharacter(text, [&](char32_t code) { result.characters.push_back({code, 0, false}); });
}

} // namespace velmora
