#include "velmora/base/Version.h"

#include "velmora/base/text/TextReader.h"

namespace velmora {

std::string Version::ToText() const {
	std::string text = std::to_string(major_) + "." + std::to_string(minor_);
	for (const int number : {build_, revision_}) {
		if (number < 0) break;
		text += "." + std::to_string(number);
	}
	return text;
}

bool TryParse(std::string_view text, Version& value) {
	TextReader reader(text);
	int numbers[4] = {-1, -1, -1, -1};
	std::size_t count = 0;
	do {
		if (count == std::size(numbers) || !reader.Number(numbers[count++], 9)) return false;
	} while (reader.Take('.'));
	if (count < 2 || !reader.atEnd()) return false;
	value = Version(numbers[0], numbers[1], numbers[2], numbers[3]);
	return true;
}

} // namespace velmora
