/*
 * Turns a text into characters that each carry the number of a style. TagReader goes through the
 * text once: opening and closing tags change the list of open ones, from which Restyle works out
 * the present style, and whatever is no tag becomes characters in that style. Both entry points
 * clear the result first, so that a StyledText can be filled again.
 */
#include "engine/text/TextTags.h"

#include "base/text/Numbers.h"
#include "base/text/Text.h"
#include "engine/text/Characters.h"
#include "engine/text/TextStyles.h"

#include <algorithm>

namespace {

// The name is a view into the text being read, which must outlive the reader.
struct OpenTag {
	std::string_view name;
	TextStyle change;
};

class TagReader {
public:
	TagReader(std::string_view text, StyledText& result) : rest(text), result(result) {}

	void Read() {
		while (!rest.empty()) {
			if (rest.front() == '<' && ReadTag()) continue;
			// The search starts at 1 because a '<' in front has just proved to be no tag and goes
			// out as a letter; from 0 the loop would never move on.
			const auto next = std::min(rest.find('<', 1), rest.size());
			ForEachCharacter(
				rest.substr(0, next), [this](char32_t code) { result.characters.push_back({code, style, false}); });
			rest.remove_prefix(next);
		}
	}

private:
	// False when this is no tag.
	bool ReadTag() {
		const auto end = rest.find('>');
		if (end == std::string_view::npos) return false;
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
		// A refused tag may have set part of the change; that is dropped and the tag shows as
		// letters.
		if (!ReadChange(name, value, change)) return false;
		open.push_back({name, change});
		Restyle();
		return true;
	}

	bool ReadChange(std::string_view name, std::string_view value, TextStyle& change) {
		// With a value, as in b=1, it is no tag.
		if (name == "b") return change.bold = value.empty();
		if (name == "i") return change.italic = value.empty();
		if (name == "color") return TryParse(value, change.color.emplace());
		if (name == "mark") return TryParse(value, change.mark.emplace());
		if (name == "size")
			return value.ends_with('%') ? ReadShare(value, change.sizeShare)
										: TryParse(value, change.size) && change.size > 0;
		if (name == "link" && !value.empty()) {
			// The index that the next line fills. The same id used twice gets two numbers.
			change.link = static_cast<int>(result.links.size());
			result.links.emplace_back(value);
			return true;
		}
		if (name != "style") return false;
		// An unknown style changes nothing, yet its tags do not show.
		if (const TextStyle* found = TextStyles::Find(value)) change = *found;
		return true;
	}

	static bool ReadShare(std::string_view value, float& share) {
		// 120% becomes 1.2; zero and negative shares are refused.
		if (!TryParse(value.substr(0, value.size() - 1), share) || share <= 0) return false;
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
		if (std::ranges::find(names, name) == std::end(names)) return false;
		const auto last = std::find_if(
			open.rbegin(), open.rend(), [&](const OpenTag& tag) { return tag.name == name; });
		// Nothing of this name is open, yet the closing tag is swallowed.
		if (last == open.rend()) return true;
		// The base of a reverse iterator lies one element further on, hence std::next. Tags opened
		// later stay open: after b, i, /b the text is still italic.
		open.erase(std::next(last).base());
		Restyle();
		return true;
	}

	// Adds up from the outermost tag to the innermost. With nothing open the sum equals style 0,
	// the label's own.
	void Restyle() {
		TextStyle sum;
		for (const OpenTag& tag : open) sum.Add(tag.change);
		const auto known = std::ranges::find(result.styles, sum);
		// Taken before push_back, which may invalidate the iterator; for a new style this is the
		// index that it is about to get.
		style = static_cast<std::uint16_t>(known - result.styles.begin());
		if (known == result.styles.end()) result.styles.push_back(sum);
	}

	std::string_view rest;
	StyledText& result;
	std::vector<OpenTag> open;
	std::uint16_t style = 0;
};

void Clear(StyledText& text) {
	text.characters.clear();
	text.styles.resize(1);
	text.styles[0] = {};
	text.links.clear();
}

} // namespace

void TextStyle::Add(const TextStyle& inner) {
	if (inner.color) color = inner.color;
	if (inner.mark) mark = inner.mark;
	// A size in units discards the shares around it: 40 within 120% is 40, and 50% within that
	// gives 20.
	if (inner.size > 0) {
		size = inner.size;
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
